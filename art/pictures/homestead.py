"""The house that a player comes home to. Its colours are clean and strong, so that it stands out in its picture.

The garage is empty: the car is a piece (pieces.py), which the game drives there.
"""
import numpy as np

from palette import (BRASS, CREAM, CURTAIN, GLEAM, HONEY, LEAF, PLASTER, PLINTH, PURPLE, RED, ROPE, TEAL, TILE, TILE2,
                     YELLOW)
from sewing import cushion
from shapes import box, level, polar, ring, smooth
from studio import Model, ball, cord, cords, gloss, glow, lantern, smaller


def satin(*colours):
    """A material between lacquer and felt."""
    return gloss(*colours, rough=0.55, coat=0.35, fill=0.16)


def plain(*colours):
    return gloss(*colours, rough=0.9, coat=0, fill=0.2)


def pane(line, colour, strength=1.0, height=0.0):
    """A pane of glass with a lamp behind it."""
    cushion(line, 0.01, GLEAM, piping=0.001, material=lambda *_: glow(colour, strength)).lift(height)


def scale(colours):
    """A roof tile: a small cushion, round below."""
    low = polar(0.86, np.radians(np.linspace(90, 270, 24)))
    line = smooth([(-0.86, 0.86), (0.86, 0.86), *low], 0.06)
    return lambda: cushion(line, 0.34, colours, piping=0.06, material=satin)


def roof(left, right, low, high, slope, size):
    """A roof with rows of tiles between two slanted edges. slope is how far each edge leans in per unit of height."""
    kinds = [Model(scale(TILE)), Model(scale(TILE2))]
    inward = slope * (high - low)
    corners = [(left - 0.02, low), (left + inward, high), (right - inward, high), (right + 0.02, low)]
    cushion(smooth(corners, 0.03), 0.12, TILE, piping=0.03, material=satin)
    rows = int(round((high - low) / (size * 1.06)))
    for row in range(rows + 1):
        y = low + row * (high - low - 0.75 * size) / rows
        start, end = left + slope * (y - low) + size * 0.7, right - slope * (y - low) - size * 0.7
        places = (left + right) / 2 + (np.arange(-12, 13) + row % 2 / 2) * 1.74 * size
        for i, x in enumerate(np.unique(places.clip(start, end))):
            kinds[(i * 2 + row * 3) % 5 % 2].put((x, y - size * 0.1, 0.10 + 0.035 * row), size)
    for ends in (corners[:2], corners[2:], corners[1:3]):  # a thick cord along the edges
        cord(level(ends, 0.46), 0.036, satin(*CREAM), closed=False)
        for end in ends:
            ball((*end, 0.46), 0.040, satin(*CREAM))


def window():
    """A lit window with curtains, glazing bars, and a flower box in front of it."""
    edge = box(0.62, 0.74, 0.10, (0, 0.12))
    pane(edge, '#FFC23A', 1.05)
    pane(box(0.40, 0.42, 0.22, (0.02, 0.02)), '#FFF3B0', 1.25, 0.01)
    for side in (-1, 1):
        drape = [(0.62, 0.84), (0.06, 0.84), (0.30, 0.56), (0.46, 0.10), (0.50, -0.56), (0.62, -0.56)]
        cushion(smooth(np.multiply(drape, (side, 1)), 0.04), 0.12, CURTAIN, piping=0.02, material=plain).lift(0.04)
    for line, thick in ((edge, 0.095), ([(0, -0.60), (0, 0.84)], 0.045), ([(-0.6, 0.22), (0.6, 0.22)], 0.045)):
        cord(level(line, 0.16), thick, satin(*CREAM), closed=len(line) > 2)
    cushion(box(0.80, 0.17, 0.07, (0, -0.78)), 0.5, HONEY, flat=0.3, piping=0.05, material=satin).lift(0.3)
    for i, x in enumerate(np.linspace(-0.64, 0.64, 7)):
        ball((x, -0.58 + 0.05 * (i % 2), 0.45), 0.15, satin(*LEAF))
        hue = (RED, CREAM, PURPLE, YELLOW)[i % 4]
        ball((x + 0.02, -0.50 + 0.07 * (i % 2), 0.60), 0.105, satin(*hue))


def door():
    arch = polar(0.50, np.radians(np.linspace(-90, 90, 30))) + (0, 0.42)
    line = smooth([(0.50, -0.92), (-0.50, -0.92), *arch], 0.04)
    leaf = cushion(line, 0.3, TEAL, [((0, -0.9), (0, 0.1), 0.3, 0.04)], flat=0.2, piping=0.04, material=satin)
    cord(leaf.edges()[0], 0.10, satin(*CREAM))
    light = ring(0.21, (0, 0.38))
    pane(light, '#FFDC6A', 1.0, 0.24)
    cord(level(light, 0.27), 0.05, satin(*BRASS))
    ball((0.26, -0.26, 0.30), 0.085, gloss(*BRASS))


def awning():
    """Striped cloth with a scalloped edge."""
    for i, x in enumerate(np.linspace(-0.8, 0.8, 7)):
        wide = 0.8 / 6
        bow = polar(wide, np.radians(np.linspace(90, 270, 16))) * (1, 0.9) + (x, -0.30)
        strip = smooth([(x * 0.86 - wide * 0.86, 0.34), (x * 0.86 + wide * 0.86, 0.34), *bow], 0.02)
        cushion(strip, 0.12, (RED, CREAM)[i % 2], piping=0.03, material=satin).lift(0.01 * (i % 2))
    cushion(box(0.86, 0.07, 0.05, (0, 0.36)), 0.25, CREAM, piping=0.035, material=satin).lift(0.1)


def chimney():
    cushion(box(0.44, 0.72, 0.08, (0, -0.10)), 0.5, TILE, piping=0.08, material=satin)
    cushion(box(0.62, 0.17, 0.10, (0, 0.66)), 0.5, CREAM, piping=0.08, material=satin).lift(0.3)


def dormer():
    """A small gable with a round window."""
    front = smooth([(0, 0.72), (0.62, 0.05), (0.62, -0.74), (-0.62, -0.74), (-0.62, 0.05)], 0.05)
    cushion(front, 0.3, PLASTER, flat=0.16, piping=0.04, material=satin)
    light = ring(0.33, (0, -0.14))
    pane(light, '#FFD04E', 1.0, 0.22)
    cord(level(light, 0.26), 0.085, satin(*CREAM))
    for line in ([(0, -0.46), (0, 0.18)], [(-0.32, -0.14), (0.32, -0.14)]):
        cord(level(line, 0.26), 0.04, satin(*CREAM), closed=False)
    for side in (-1, 1):
        slope = smooth([(0, 0.98), (side * 0.98, 0.02), (side * 0.80, -0.16), (0, 0.66)], 0.05)
        cushion(slope, 0.3, TILE2, piping=0.06, material=satin).lift(0.3)


def garage():
    """The open garage, with its light on."""
    line = smooth([(-0.80, -0.94), (-0.80, 0.50), (-0.45, 0.80), (0.45, 0.80), (0.80, 0.50), (0.80, -0.94)], 0.06)
    pane(line, '#F08A2C', 0.9)
    pane(smooth([(-0.6, -0.9), (-0.55, 0.4), (0.55, 0.4), (0.6, -0.9)], 0.14), '#FFB84A', 0.95, 0.01)
    cord(level(line, 0.10), 0.10, satin(*CREAM))
    for y, high in ((0.66, 0.10), (0.46, 0.09)):
        cushion(box(0.62, high, 0.04, (0, y)), 0.2, TEAL, piping=0.03, material=satin).lift(0.04)


def stitches(line, thick=0.007, long=0.030, gap=0.022):
    """A sewn line through points (x, y, z)."""
    line = np.asarray(line, float)
    walk = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(line, axis=0), axis=1))])
    steps = np.linspace(0, long, 4)
    starts = np.arange(gap, walk[-1] - long, long + gap)
    threads = [np.stack([np.interp(start + steps, walk, axis) for axis in line.T], -1) for start in starts]
    cords(threads, thick, satin(*ROPE), closed=False)


def house():
    for x, y, half, high in ((-0.26, -0.40, 0.60, 0.48), (0.62, -0.52, 0.31, 0.36)):
        cushion(box(half, high, 0.04, (x, y)), 0.3, PLASTER, flat=0.14, piping=0.045, material=satin)
        cushion(box(half + 0.02, 0.045, 0.02, (x, -0.85)), 0.3, PLINTH, piping=0.03, material=satin).lift(0.05)
        left, right, top = x - half + 0.06, x + half - 0.06, y + high - 0.08
        stitches([(left, top, 0.17), (left, -0.76, 0.17), (right, -0.76, 0.17), (right, top, 0.17)])
    Model(chimney).put((0.08, 0.80, -0.2), 0.17)
    roof(-0.96, 0.44, 0.04, 0.74, 0.36, 0.082)
    roof(0.30, 0.98, -0.20, 0.12, 0.30, 0.072)
    Model(dormer).put((-0.26, 0.33, 0.55), 0.27)
    lit = Model(window)
    for x in (-0.60, 0.08):
        lit.put((x, -0.36, 0.22), 0.21)
        lantern((x, -0.36, 0.62), 2.2, '#FFA53C')
    Model(door).put((-0.26, -0.53, 0.24), 0.33)
    Model(awning).put((-0.26, -0.13, 0.55), 0.27)
    cushion(box(0.24, 0.04, 0.03, (-0.26, -0.89)), 0.2, CREAM, piping=0.03, material=satin).lift(0.4)
    Model(garage).put((0.64, -0.55, 0.2), 0.29)


PICTURES = {'house': smaller(house, 0.94, (-0.01, 0, 0))}
