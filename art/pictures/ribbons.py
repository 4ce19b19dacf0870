"""Ribbons for titles, with sewn edges and folded ends."""
import numpy as np

from palette import CREAM, PURPLE, RED, TEAL
from sewing import cushion
from shapes import level, smooth
from studio import cord, cords, gloss, mesh


def strip(line, colours, piping, height=0.0, tall=4):
    """A flat cushion. It is modelled taller and then squeezed, which gives it a finer mesh."""
    body = cushion(line * (1, tall), 0.30, colours, flat=0.09, piping=0.001)
    for thing in body.things:
        thing.scale[1], thing.location[2] = 1 / tall, height
    cord(level(line, height), piping, gloss(*colours))


def fold(corners, colours, height):
    """The back of a ribbon, in the shade."""
    deep = colours[0], colours[0], colours[1]
    mesh('fold', level(corners, height), [range(len(corners))], gloss(*deep, coat=0))


def banner(colours):
    """A ribbon for a title; its ends are folded behind it."""
    def bent(x, y):
        return np.column_stack([x, y + 0.022 * (1 - (x / 0.77) ** 2)])

    def build():
        for side in (-1, 1):
            tail = [(0.60, 0.10), (0.97, 0.10), (0.88, -0.045), (0.97, -0.19), (0.60, -0.19)]
            strip(smooth(np.multiply(tail, (side, 1)), 0.012), colours, 0.014, -0.25)
            fold(np.multiply([(0.59, -0.13), (0.77, -0.13), (0.59, -0.20)], (side, 1)), colours, -0.10)
        x = np.linspace(-0.77, 0.77, 60)
        strip(smooth(np.concatenate([bent(x, 0.150), bent(x, -0.150)[::-1]]), 0.018, 900), colours, 0.017)
        for y in (0.112, -0.112):
            stitches = [np.linspace(start, start + 0.021, 5) for start in np.arange(-0.72, 0.70, 0.0375)]
            cords([level(bent(x, y), 0.10) for x in stitches], 0.0055, gloss(*CREAM), closed=False)
    return build


def flag(colours):
    """A ribbon around the edge of a card: folded at the left, cut to a swallow's tail at the right."""
    def build():
        fold([(-0.965, -0.14), (-0.80, -0.14), (-0.80, -0.30)], colours, -0.10)
        line = [(-0.96, 0.20), (0.97, 0.20), (0.84, 0.015), (0.97, -0.17), (-0.96, -0.17)]
        strip(smooth(line, 0.016, 900), colours, 0.020)
    return build


PICTURES = {'banner_red': banner(RED), 'banner_purple': banner(PURPLE), 'flag_red': flag(RED), 'flag_teal': flag(TEAL)}
