"""Stuffing and buttons, which fly when a cushion bursts."""
from palette import BRASS, CREAM, FLUFF, GLEAM
from sewing import button, cushion
from shapes import ring, spikes
from studio import gloss


def fluff():
    def wool(*colours):
        return gloss(*colours, rough=0.9, coat=0, fill=0.35)
    for x, y, r in ((0.34, -0.30, 0.52), (-0.40, -0.24, 0.50), (0.06, 0.26, 0.64)):
        cushion(ring(r, (x, y)), r, FLUFF, piping=0.01, material=wool).lift(r * 0.4)


def loose_button():
    disc = cushion(ring(0.82), 0.5, CREAM, flat=0.22, piping=0.14)
    for x, y in ((-0.22, -0.22), (0.22, 0.22), (-0.22, 0.22), (0.22, -0.22)):
        button(disc, (x, y), 0.11, BRASS, 0.2)


def spark():
    cushion(spikes(4, 0.96, 0.22, 0.02), 0.3, GLEAM, piping=0.03)


PICTURES = {'fluff': fluff, 'loose_button': loose_button, 'spark': spark}
