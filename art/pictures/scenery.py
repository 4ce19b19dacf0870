"""Things in the valley behind a board. They are matt, so that they stay in the background."""
import numpy as np

from palette import CLOUD, CREAM, FLAME, GROVE, ROOF, WOOD
from sewing import cushion, patch
from shapes import TURN, polar, ring, smooth
from studio import ball, gloss


def felt(*colours):
    return gloss(*colours, rough=0.8, coat=0.15)


def cloud():
    for x, y, r in ((-0.55, -0.18, 0.34), (0.62, -0.22, 0.30), (0.28, 0.02, 0.42), (-0.14, 0.08, 0.50)):
        cushion(ring(r, (x, y)), r, CLOUD, piping=0.01, material=felt).lift(r * 0.3)


def oak():
    cushion(smooth([(-0.10, 0), (0.10, 0), (0.16, -0.95), (-0.16, -0.95)], 0.03), 0.2, WOOD, material=felt)
    for x, y, r in ((-0.36, -0.10, 0.36), (0.36, -0.08, 0.38), (0, 0.34, 0.52)):
        cushion(ring(r, (x, y)), r, GROVE, piping=0.01, material=felt).lift(r * 0.3)


def poplar():
    cushion(smooth([(-0.08, -0.4), (0.08, -0.4), (0.12, -0.95), (-0.12, -0.95)], 0.03), 0.2, WOOD, material=felt)
    crown = [(0, 0.98), (0.38, 0.2), (0.40, -0.45), (0, -0.68), (-0.40, -0.45), (-0.38, 0.2)]
    cushion(smooth(crown, 0.11), 0.5, GROVE, material=felt)


def bush():
    for x, y, r in ((-0.58, -0.30, 0.38), (0.56, -0.32, 0.38), (-0.08, -0.08, 0.56)):
        cushion(ring(r, (x, y)), r, GROVE, piping=0.01, material=felt).lift(r * 0.3)
    for x, y, z in ((-0.30, 0.14, 0.75), (0.16, -0.22, 0.8), (-0.60, -0.28, 0.6), (0.60, -0.20, 0.6)):
        for a in np.arange(5) * TURN / 5:
            ball((*(polar(0.075, a) + (x, y)), z), 0.062, felt(*CLOUD), 0.5)
        ball((x, y, z + 0.03), 0.05, felt(*FLAME), 0.5)


def cottage():
    cushion(smooth([(0.34, 0.9), (0.56, 0.9), (0.56, 0.2), (0.34, 0.2)], 0.02), 0.2, ROOF, material=felt)
    front = smooth([(-0.66, 0.2), (0.66, 0.2), (0.66, -0.85), (-0.66, -0.85)], 0.04)
    walls = cushion(front, 0.3, CREAM, flat=0.15, material=felt)
    for x in (-0.34, 0.34):
        window = smooth([(x - 0.15, -0.10), (x + 0.15, -0.10), (x + 0.15, -0.45), (x - 0.15, -0.45)], 0.03)
        patch(walls, window, 0.03, FLAME)
    cushion(smooth([(-0.55, 0.72), (0.55, 0.72), (0.95, 0.0), (-0.95, 0.0)], 0.07), 0.4, ROOF, material=felt).lift(0.2)


PICTURES = {'padded_cloud': cloud, 'oak': oak, 'poplar': poplar, 'bush': bush, 'cottage': cottage}
