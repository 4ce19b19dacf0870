"""The plants around the house, and the things in the sky above it."""
import numpy as np

from homestead import plain, satin
from palette import AMBER, CREAM, FIR, GLEAM, LEAF, MIST, MOSS, RED, WOOD
from pieces import moon
from sewing import cushion
from shapes import TURN, polar, smooth
from studio import ball, gloss, smaller


def leafy(balls, colours):
    for x, y, r, z in balls:
        ball((x, y, z), r, satin(*colours))


def tree():
    cushion(smooth([(-0.09, 0), (0.09, 0), (0.17, -0.96), (-0.17, -0.96)], 0.03), 0.3, WOOD, material=satin)
    leafy(((-0.48, -0.12, 0.34, 0.0), (0.48, -0.12, 0.34, 0.0), (0, -0.16, 0.38, 0.2), (-0.33, 0.26, 0.40, 0.1),
           (0.36, 0.26, 0.38, 0.05), (0.0, 0.50, 0.42, 0.0), (0.02, 0.16, 0.40, 0.32)), LEAF)
    for x, y, z in ((-0.40, 0.02, 0.50), (0.22, 0.40, 0.55), (0.42, -0.04, 0.42), (-0.04, -0.12, 0.66)):
        ball((x, y, z), 0.072, gloss(*RED))


def fir():
    cushion(smooth([(-0.08, -0.5), (0.08, -0.5), (0.11, -0.96), (-0.11, -0.96)], 0.03), 0.3, WOOD, material=satin)
    scallop = polar(1 / 3, np.radians(np.linspace(90, 270, 10))) * (1, 0.55)
    for i, (top, low, wide) in enumerate(((0.20, -0.72, 0.60), (0.58, -0.30, 0.50), (0.97, 0.14, 0.38))):
        hem = [scallop * wide + (x * wide, low) for x in (2 / 3, 0, -2 / 3)]
        skirt = smooth([(0.03, top), *np.concatenate(hem), (-0.03, top)], 0.045)
        cushion(skirt, 0.42, FIR, piping=0.035, material=satin).lift(0.12 * i)


def shrub():
    leafy(((-0.58, -0.30, 0.36, 0), (0.56, -0.30, 0.38, 0), (-0.10, -0.06, 0.54, 0.1), (0.22, -0.42, 0.40, 0.3),
           (-0.30, -0.46, 0.34, 0.35)), MOSS)
    for x, y, z, hue in ((-0.30, 0.16, 0.62, MIST), (0.12, -0.18, 0.74, CREAM), (-0.62, -0.24, 0.42, CREAM),
                         (0.60, -0.20, 0.44, MIST), (-0.26, -0.40, 0.74, MIST)):
        for a in np.arange(5) * TURN / 5:
            ball((*(polar(0.082, a) + (x, y)), z), 0.066, satin(*hue), 0.5)
        ball((x, y, z + 0.03), 0.052, satin(*AMBER), 0.5)


def cloud():
    for x, y, r in ((-0.66, -0.16, 0.24), (0.68, -0.16, 0.22), (0.36, 0.0, 0.34), (-0.34, 0.02, 0.32),
                    (0.02, 0.12, 0.42), (0.0, -0.18, 0.26)):
        ball((x, y, r * 0.3), r, plain(*MIST))


PICTURES = {'tree': smaller(tree, 0.95), 'fir': smaller(fir, 0.95), 'shrub': shrub, 'cloud': cloud,
            'moon': lambda: moon(GLEAM)}
