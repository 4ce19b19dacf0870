"""The large pictures of wins and gifts, which fill half of the screen."""
import numpy as np

from palette import COIN, CREAM, RED, YELLOW
from sewing import button, cushion
from shapes import box, fit, smooth, spikes
from studio import Model, cord, gloss


def bow(place, size, colours):
    """Two loops and a knot."""
    for side in (-1, 1):
        loop = smooth([(0.02, 0.10), (0.34, 0.50), (0.78, 0.44), (0.80, 0.06), (0.36, -0.10), (0.02, -0.08)], 0.07)
        fold = [(np.multiply((0.05, 0.02), (side * size, size)) + place,
                 np.multiply((0.48, 0.20), (side * size, size)) + place, 0.5, 0.05)]
        cushion(np.multiply(loop, (side * size, size)) + place, 0.32, colours, fold, piping=0.035).lift(0.62)
    cushion(box(0.15 * size, 0.16 * size, 0.05 * size, place), 0.25, colours, piping=0.035).lift(0.85)


def box_body(colours, trim, top):
    body = cushion(box(0.70, (top + 0.92) / 2, 0.06, (0, (top - 0.92) / 2)), 0.5, colours, flat=0.28, piping=0.055)
    band = cushion(box(0.17, (top + 0.92) / 2, 0.02, (0, (top - 0.92) / 2)), 0.3, trim, flat=0.08, piping=0.03)
    band.lift(0.27)
    for x in (-0.44, 0.44):
        button(body, (x, -0.42), 0.085, CREAM)


def box_lid(colours, trim):
    cushion(box(0.82, 0.17, 0.06, (0, 0.16)), 0.5, colours, flat=0.26, piping=0.055).lift(0.3)
    cushion(box(0.18, 0.18, 0.02, (0, 0.16)), 0.3, trim, flat=0.08, piping=0.03).lift(0.56)
    bow((0, 0.36), 0.66, trim)


def gift():
    box_body(RED, YELLOW, 0.1)
    box_lid(RED, YELLOW)


def gift_open():
    """A gift whose lid flies off. The screen draws what comes out of it."""
    cushion(box(0.66, 0.10, 0.05, (0, 0.06)), 0.1, COIN, piping=0.03).lift(-0.3)
    box_body(RED, YELLOW, 0.0)
    cushion(box(0.74, 0.05, 0.03, (0, 0.0)), 0.3, RED, piping=0.04).lift(0.3)
    Model(lambda: box_lid(RED, YELLOW)).put((0.30, 0.44, 0.4), 0.62, 24)


def star_big():
    """The star of the win, blown up tight."""
    body = cushion(fit(spikes(5, 1, 0.60, 0.085), 0.90), 0.66, YELLOW, piping=0.03)
    cord(body.edges()[0], 0.070, gloss(*COIN))


PICTURES = {'gift': gift, 'gift_open': gift_open, 'star_big': star_big}
