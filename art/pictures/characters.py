"""The creatures of a board and their homes: bunny, doll, monsters, hats, flowers."""
from functools import partial

import numpy as np

from palette import BLUE, BRASS, CLAY, COCOA, CREAM, FLUFF, GREEN, ORANGE, PURPLE, RED, ROSE, TEAL, YELLOW
from sewing import button, cushion, patch
from shapes import TURN, box, lean, polar, ring, smooth, spikes
from studio import Model, ball, cord, cut_away, gloss


def oval(width, height, centre=(0, 0), turn=0):
    return lean(ring(1) * (width, height), turn) + centre


def bunny():
    def ears():
        for side in (-1, 1):
            ear = cushion(oval(0.21, 0.52, (0.30 * side, 0.42), 10 * side), 0.3, FLUFF, piping=0.04, trim=COCOA)
            patch(ear, oval(0.07, 0.30, (0.30 * side, 0.44), 10 * side), 0.04, ROSE)
    Model(ears).put((0, 0, -0.4), 1)
    head = cushion(oval(0.72, 0.52, (0, -0.40)), 0.5, FLUFF, piping=0.04, trim=COCOA)
    for side in (-1, 1):
        button(head, (0.29 * side, -0.32), 0.10, COCOA, 0.6)
    button(head, (0, -0.48), 0.11, ROSE, 0.6)


def doll():
    """The buried figure that players dig up: a wooden doll."""
    side = [(0, 0.92), (0.30, 0.84), (0.42, 0.56), (0.34, 0.28),
            (0.52, 0.04), (0.62, -0.34), (0.52, -0.76), (0.30, -0.92)]
    body = cushion(smooth(side + [(-x, y) for x, y in side[:0:-1]], 0.08), 0.6, RED)
    patch(body, oval(0.25, 0.25, (0, 0.52)), 0.06, CREAM)
    for x in (-0.10, 0.10):
        button(body, (x, 0.54), 0.05, COCOA, 1.4)
    patch(body, oval(0.34, 0.36, (0, -0.40)), 0.08, YELLOW)
    cushion(spikes(5, 0.2, 0.12, 0.03, (0, -0.40)), 0.08, TEAL, piping=0.02).lift(0.66)


def monster(colours):
    """A monster with a big mouth, which eats pieces of its own colour."""
    angle = np.linspace(0, TURN, 480, endpoint=False)
    fur = polar(0.86 + 0.045 * np.abs(np.sin(8 * angle)), angle) * (1, 0.92) + (0, -0.10)

    def horns():
        for side in (-1, 1):
            horn = smooth([(0.30, 0.60), (0.62, 0.94), (0.70, 0.46)], 0.05) * (side, 1)
            cushion(horn, 0.2, BRASS, piping=0.05)
    Model(horns).put((0, 0, -0.3), 1)
    body = cushion(smooth(fur, 0.02), 0.6, colours)
    gape = smooth([(-0.56, -0.14), (0.56, -0.14), (0.42, -0.56), (0, -0.74), (-0.42, -0.56)], 0.07)
    patch(body, gape, 0.01, COCOA, 0.05)
    for x in (-0.28, 0.28):
        patch(body, smooth([(x - 0.13, -0.14), (x + 0.13, -0.14), (x, -0.38)], 0.03), 0.10, CREAM, 0.025)
        button(body, (x, 0.24), 0.24, CREAM, 0.6)
        ball(body.at([(x * 0.86, 0.20)])[0] + (0, 0, 0.12), 0.12, gloss(*COCOA), 0.6)


def hat(body, band, sign=None, is_front=False):
    """A conjurer's hat, upside down. What comes out of it is drawn between the whole hat and a second picture, which is
    only the front of the hat."""
    opening = oval(0.56, 0.15, (0, 0.12))
    side = [(0.52, 0.10), (0.50, -0.36), (0.62, -0.80), (0.34, -0.94)]
    crown = cushion(smooth(side + [(-x, y) for x, y in side[::-1]], 0.06), 0.4, body)
    sash = [(-0.52, -0.16), (0, -0.26), (0.52, -0.16), (0.53, -0.42), (0, -0.52), (-0.53, -0.42)]
    patch(crown, smooth(sash, 0.03), 0.06, band)
    cushion(opening, 0.01, COCOA).lift(0.35)
    cushion(oval(0.93, 0.33, (0, 0.10)), 0.25, body, holes=[opening], piping=0.055).lift(0.4)
    if sign is not None:
        cushion(sign, 0.1, CREAM, piping=0.03).lift(0.5)
    if is_front:
        brim = opening[30:91]  # its nearer half, from right to left
        cut_away([*brim, (-1.2, 0.12), (-1.2, 1.2), (1.2, 1.2), (1.2, 0.12)])


def flower():
    for angle in np.arange(5) * TURN / 5:
        cushion(ring(0.36, polar(0.50, angle)), 0.3, ROSE, piping=0.05)
    cushion(ring(0.30), 0.3, YELLOW, piping=0.05).lift(0.25)


def flower_stem():
    cord([(0.02, 0.96, 0), (-0.04, 0.2, 0), (0.03, -0.4, 0), (0, -0.96, 0)], 0.11, gloss(*GREEN), closed=False)
    for side, y in ((-1, -0.30), (1, 0.10)):
        leaf = smooth([(0, 0), (0.34, 0.06), (0.62, 0.36), (0.22, 0.34)], 0.05) * (side, 1) + (0, y)
        cushion(leaf, 0.2, GREEN, piping=0.05)


def flower_pot():
    """A window box with room for three flowers."""
    def earth():
        for x in (-0.54, 0, 0.54):
            cushion(oval(0.28, 0.20, (x, -0.24)), 0.3, COCOA)
    Model(earth).put((0, 0, -0.4), 1)
    trough = cushion(smooth([(-0.84, -0.30), (0.84, -0.30), (0.72, -0.92), (-0.72, -0.92)], 0.06), 0.4, CLAY, flat=0.25)
    cushion(box(0.92, 0.12, 0.07, (0, -0.30)), 0.3, CLAY, piping=0.05).lift(0.25)
    for x in (-0.42, 0, 0.42):
        button(trough, (x, -0.66), 0.09, CREAM)


def more_moves():
    """Looks like the counter of moves. The two arrows stand for a move, which swaps two pieces."""
    cushion(ring(0.86), 0.4, CREAM, flat=0.2, piping=0.08)
    cushion(ring(0.68), 0.5, RED, piping=0.04).lift(0.15)
    arrow = [(-0.46, 0.29), (0.08, 0.29), (0.08, 0.46), (0.46, 0.19), (0.08, -0.04), (0.08, 0.11), (-0.46, 0.11)]
    for turn in (0, 180):
        cushion(lean(smooth(arrow, 0.03) + (0, 0.05), turn), 0.2, CREAM, piping=0.04).lift(0.62)


BUNNIES = TEAL, RED
POWERUPS = RED, BRASS, spikes(5, 0.25, 0.13, 0.02, (0, -0.68))
MONSTERS = {'red': RED, 'orange': ORANGE, 'yellow': YELLOW, 'green': GREEN, 'blue': BLUE, 'purple': PURPLE}

PICTURES = {'bunny': bunny, 'buried_figure': doll, 'more_moves': more_moves,
            'flower': flower, 'flower_stem': flower_stem, 'flower_pot': flower_pot,
            'hat': partial(hat, *BUNNIES), 'hat_front': partial(hat, *BUNNIES, is_front=True),
            'hat_powerup': partial(hat, *POWERUPS), 'hat_powerup_front': partial(hat, *POWERUPS, is_front=True),
            **{f'monster_{name}': partial(monster, colours) for name, colours in MONSTERS.items()}}
