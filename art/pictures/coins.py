"""Coins and their containers. Everything is on a table, seen from a little above."""
import math

import numpy as np
from mathutils import Matrix

from blockers import basket
from palette import BRASS, COCOA, COIN, CREAM, PLUM, RED, TEAL, WOOD
from sewing import cushion
from shapes import box, smooth, spikes
from studio import Model, ball, cord, gloss, lathe, smaller

SLANT = math.radians(32)


class Table(Model):
    def lay(self, place, size, lean=(0, 0, 0), slant=SLANT):
        """Lays the model on its back. place is (right, up, near); lean tips it forward, spins it, and leans it left."""
        turn = Matrix.Identity(4)
        for degrees, axis in zip((lean[1], lean[0], lean[2]), 'YXZ'):
            turn = Matrix.Rotation(math.radians(degrees), 4, axis) @ turn
        frame = (Matrix.Rotation(slant, 4, 'X') @ Matrix.Translation(place) @ turn
                 @ Matrix.Rotation(-math.pi / 2, 4, 'X') @ Matrix.Scale(size, 4))
        self.stand(frame)


def money():
    """A coin that can be seen from all sides."""
    rim = [(0.10, 0), (0.10, 0.62), (0.11, 0.65), (0.17, 0.68),
           (0.185, 0.72), (0.185, 0.80), (0.16, 0.86), (0.10, 0.895)]
    profile = rim + [(-h, r) for h, r in rim[::-1]]
    lathe(profile, gloss(*COIN)).rotation_euler[0] = math.pi / 2
    for turn in (0, math.pi):
        star = cushion(spikes(5, 0.50, 0.28, 0.04), 0.12, COIN, piping=0.035)
        star.lift(0.10)
        for thing in star.things:
            thing.matrix_basis = Matrix.Rotation(turn, 4, 'Y') @ thing.matrix_basis


def coin(lean=(0, 0)):
    def build():
        side, up = (math.radians(a) for a in lean)
        frame = Matrix.Rotation(side, 4, 'Y') @ Matrix.Rotation(up, 4, 'X') @ Matrix.Scale(1.02, 4)
        Table(money).stand(frame)
    return build


def stack(piece, x, near, count, size, dice):
    """Lays count coins on top of each other."""
    for i in range(count):
        slip = dice.uniform(-0.05, 0.05, 2) * size
        piece.lay((x + slip[0], (i + 0.5) * 0.37 * size, near + slip[1]), size, (0, dice.uniform(0, 360), 0))


def heap(piece, low, wide, high, size, rows, near=0.0):
    """Lays coins in a heap. rows says how many lie in each row, from the top one, which is the furthest back."""
    dice = np.random.default_rng(5)
    for row, count in enumerate(rows):
        part = row / max(1, len(rows) - 1)
        reach = wide * (0.25 + 0.75 * part)
        for i in range(count):
            x = reach * (2 * (i + 0.5) / count - 1)
            y = low + high * (1 - part) - 0.25 * high * (x / wide) ** 2
            piece.lay((x, y, near + 0.30 * part + dice.uniform(0, 0.05)), size,
                      (dice.uniform(28, 62), dice.uniform(0, 360), -26 * x / wide + dice.uniform(-14, 14)))


def coins_few():
    piece, dice = Table(money), np.random.default_rng(2)
    stack(piece, -0.30, -0.10, 2, 0.50, dice)
    stack(piece, 0.42, 0.12, 1, 0.50, dice)
    piece.lay((0.12, 0.50, 0.30), 0.50, (62, 0, -14))


def coins_stacks():
    piece, dice = Table(money), np.random.default_rng(4)
    for x, near, count in ((-0.04, 0.30, 7), (-0.54, 0.75, 4), (0.52, 0.75, 5)):
        stack(piece, x, near, count, 0.38, dice)
    piece.lay((0.02, 0.36, 1.15), 0.40, (66, 0, 10))


def coins_purse():
    """A purse with a brass clasp that no longer closes."""
    piece = Table(money)
    heap(piece, 0.30, 0.46, 0.34, 0.31, (1, 3, 4), -0.4)
    line = smooth([(-0.60, 0.20), (0.60, 0.20), (0.92, -0.40), (0.62, -0.92), (-0.62, -0.92), (-0.92, -0.40)], 0.13)
    folds = [((x, 0.20), (x * 1.5, -0.28), 0.30, 0.045) for x in (-0.42, -0.21, 0, 0.21, 0.42)]
    body = cushion(line, 0.7, RED, folds, piping=0.05)
    body.lift(0.3)
    cushion(box(0.66, 0.10, 0.05, (0, 0.20)), 0.25, BRASS, piping=0.04).lift(0.85)
    for x in (-0.10, 0.10):
        ball((x, 0.36, 1.0), 0.12, gloss(*COIN))
    cushion(spikes(5, 0.25, 0.14, 0.02, (0, -0.42)), 0.12, CREAM, piping=0.03).lift(1.0)


def coins_basket():
    piece = Table(money)
    heap(piece, 0.24, 0.58, 0.46, 0.32, (1, 3, 4, 5), -0.6)
    weave = Model(basket)
    weave.put((0, -0.26, 0.55), 0.78)


def coins_chest(full=False):
    """An upholstered trunk with its lid open."""
    def build():
        piece = Table(money)
        lid = smooth([(-0.78, 0.16), (-0.72, 0.72), (0.72, 0.72), (0.78, 0.16)], 0.10)
        cushion(lid, 0.25, WOOD, piping=0.06).lift(-0.9)
        cushion(smooth([(-0.68, 0.16), (-0.62, 0.62), (0.62, 0.62), (0.68, 0.16)], 0.07), 0.1, PLUM).lift(-0.75)
        heap(piece, 0.06, 0.56, 0.60 if full else 0.34, 0.30, (1, 3, 4, 5) if full else (3, 5), -0.5)
        seams = [((x - 0.25, -0.02), (x + 0.25, -0.86), 0.16, 0.03) for x in (-0.5, 0, 0.5)]
        seams += [((x + 0.25, -0.02), (x - 0.25, -0.86), 0.16, 0.03) for x in (-0.5, 0, 0.5)]
        front = cushion(box(0.80, 0.46, 0.07, (0, -0.42)), 0.45, TEAL, seams, flat=0.36, piping=0.06)
        front.lift(0.6)
        for x in (-0.62, 0.62):
            strap = cushion(box(0.065, 0.46, 0.03, (x, -0.42)), 0.4, BRASS, flat=0.12, piping=0.025)
            strap.lift(0.95)
        cushion(box(0.86, 0.09, 0.04, (0, 0.02)), 0.3, BRASS, flat=0.12, piping=0.035).lift(0.95)
        lock = cushion(box(0.17, 0.19, 0.05, (0, -0.12)), 0.3, COIN, flat=0.16, piping=0.035)
        lock.lift(1.15)
        ball((0, -0.09, 1.33), 0.06, gloss(*COCOA), 0.3)
        cord([(0, -0.09, 1.34), (0, -0.20, 1.34)], 0.028, gloss(*COCOA), closed=False)
        if full:
            for x, near, tip in ((-0.70, 1.25, 58), (-0.38, 1.35, 14), (0.50, 1.35, 10), (0.74, 1.25, 60)):
                piece.lay((x, -0.02, near), 0.22, (tip, 40 * x, -14 * x))
    return build


PICTURES = {'coin': coin(), 'coin_turned': coin((48, 10)), 'coin_edge': coin((-64, -24)),
            'coins_few': coins_few, 'coins_stacks': coins_stacks,
            'coins_purse': smaller(coins_purse, 0.90, (0, -0.06, 0)),
            'coins_basket': smaller(coins_basket, 0.88, (0, -0.08, 0)), 'coins_chest': coins_chest(),
            'coins_hoard': smaller(coins_chest(full=True), 0.88, (0, -0.08, 0))}
