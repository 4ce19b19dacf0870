"""Things that stand in the valley, all of felt."""
import numpy as np

from palette import BRASS, CLOUD, CREAM, FLAME, GROVE, RED, ROOF, TEAL, WOOD, YELLOW
from sewing import button, cushion, patch
from shapes import TURN, box, polar, ring, smooth
from studio import ball, cord, felt, glow


def cloud():
    for x, y, r in ((-0.55, -0.18, 0.34), (0.62, -0.22, 0.30), (0.28, 0.02, 0.42), (-0.14, 0.08, 0.50)):
        cushion(ring(r, (x, y)), r, CLOUD, piping=0.01, material=felt).lift(r * 0.3)


def oak():
    cushion(smooth([(-0.10, 0), (0.10, 0), (0.16, -0.95), (-0.16, -0.95)], 0.03), 0.2, WOOD, material=felt)
    for x, y, r in ((-0.36, -0.10, 0.36), (0.36, -0.08, 0.38), (0, 0.34, 0.52)):
        cushion(ring(r, (x, y)), r, GROVE, piping=0.01, material=felt).lift(r * 0.3)


def poplar():
    cushion(smooth([(-0.08, -0.4), (0.08, -0.4), (0.12, -0.95), (-0.12, -0.95)], 0.03), 0.2, WOOD, material=felt)
    crown = smooth([(0, 0.98), (0.38, 0.2), (0.40, -0.45), (0, -0.68), (-0.40, -0.45), (-0.38, 0.2)], 0.11)
    cushion(crown, 0.5, GROVE, material=felt)


def bush():
    for x, y, r in ((-0.58, -0.30, 0.38), (0.56, -0.32, 0.38), (-0.08, -0.08, 0.56)):
        cushion(ring(r, (x, y)), r, GROVE, piping=0.01, material=felt).lift(r * 0.3)
    for x, y, z in ((-0.30, 0.14, 0.75), (0.16, -0.22, 0.8), (-0.60, -0.28, 0.6), (0.60, -0.20, 0.6)):
        for a in np.arange(5) * TURN / 5:
            ball((*(polar(0.075, a) + (x, y)), z), 0.062, felt(*CLOUD), 0.5)
        ball((x, y, z + 0.03), 0.05, felt(*FLAME), 0.5)


def cottage():
    """A quilted roof, flowers, and a lamp on behind the windows."""
    cushion(box(0.13, 0.36, 0.03, (0.50, 0.54)), 0.3, ROOF, material=felt)
    cushion(box(0.17, 0.05, 0.03, (0.50, 0.89)), 0.3, ROOF, material=felt).lift(0.1)
    walls = cushion(box(0.74, 0.52, 0.04, (0, -0.36)), 0.3, CREAM, flat=0.15, material=felt)
    patch(walls, smooth([(-0.17, -0.86), (-0.17, -0.42), (0, -0.24), (0.17, -0.42), (0.17, -0.86)], 0.05), 0.06, TEAL)
    button(walls, (0.09, -0.60), 0.03, BRASS, 3)
    for x in (-0.45, 0.45):
        patch(walls, box(0.15, 0.19, 0.04, (x, -0.40)), 0.02, FLAME, 0.001, lambda *colours: glow(colours[1], 1.15))
        frame = [box(0.15, 0.19, 0.04, (x, -0.40)), [(x, -0.59), (x, -0.21)], [(x - 0.15, -0.40), (x + 0.15, -0.40)]]
        for line, thick in zip(frame, (0.035, 0.018, 0.018)):
            cord(walls.at(line) + (0, 0, 0.03), thick, felt(*WOOD), closed=len(line) > 2)
        cushion(box(0.20, 0.06, 0.03, (x, -0.66)), 0.2, WOOD, material=felt).lift(0.2)
        for flower, hue in zip(np.linspace(-0.14, 0.14, 4), (RED, CLOUD, YELLOW, RED)):
            ball((x + flower, -0.58, 0.42), 0.055, felt(*hue))
    eaves = smooth([(-0.60, 0.72), (0.60, 0.72), (0.98, -0.02), (-0.98, -0.02)], 0.06)
    rows = [((-0.98, y), (0.98, y), 0.14, 0.025) for y in (0.16, 0.34, 0.53)]
    seams = [((x * (1.0 - y / 2), y), (x * (0.91 - y / 2), y + 0.18), 0.10, 0.02)
             for i, y in enumerate((-0.02, 0.16, 0.34, 0.53)) for x in np.arange(-0.9, 1, 0.3) + i % 2 * 0.15]
    cushion(eaves, 0.45, ROOF, rows + seams, material=felt).lift(0.25)
