"""Things that lead pieces or stop them, and the carpet: walls, pipes, belts, arrows.

Belt, arrows and carpet are strips whose ends match, so that they can be repeated and can move.
"""
import numpy as np

from palette import BELT, BRASS, CARPET, COCOA, CREAM, GREEN, STEEL, TEAL, TREAD, YELLOW
from sewing import button, cushion, patch
from shapes import box, lean, level, ring, smooth
from studio import Model, cord, cords, daylight, felt, gloss, mesh


def wall(turn):
    """A wall between two cells: a bolster that looks like the board's frame."""
    beam = cushion(lean(box(0.96, 0.14, 0.08), turn), 0.3, CREAM, piping=0.05)
    for end in (-0.80, 0.80):
        button(beam, lean([(end, 0)], turn)[0], 0.07, BRASS)


WHITE = '#B8B8C4', '#F0F0F4', '#FFFFFF'  # to be tinted
MOUTH = ring(1) * (0.50, 0.10) + (0, -0.74)


def pipe():
    """A pipe that opens upwards. pipe_ring lies around its mouth and has the same colour at both ends of a pipe."""
    cushion(box(0.62, 0.16, 0.05, (0, -0.90)), 0.4, STEEL, piping=0.05)
    cushion(MOUTH, 0.01, COCOA).lift(0.3)


def pipe_ring():
    lip = ring(1) * (0.76, 0.19) + (0, -0.74)
    cushion(lip, 0.25, WHITE, holes=[MOUTH], piping=0.045, material=lambda *c: gloss(*c, fill=0.3)).lift(0.3)


def chevron(reach, thick, y, rise):
    line = [(-reach, 0), (0, rise), (reach, 0), (reach, -thick), (0, rise - thick), (-reach, -thick)]
    return smooth(line, 0.035) + (0, y)


def ground(colours):
    mesh('ground', [(-3, -3, -0.1), (3, -3, -0.1), (3, 3, -0.1), (-3, 3, -0.1)], [(0, 1, 2, 3)], felt(*colours))


def arrows(colours):
    """A strip of arrows that point up."""
    daylight()
    for y in (-0.5, 0.5):
        cushion(chevron(0.62, 0.24, y - 0.08, 0.38), 0.2, colours, piping=0.05, material=felt)


def belt():
    """A conveyor belt. Its ribs show the direction on both sides of a piece."""
    daylight()
    ground(BELT)
    rib = Model(lambda: cushion(chevron(0.97, 0.40, 0, 0.42), 0.16, TREAD, piping=0.02, material=felt))
    for y in range(-2, 3):
        rib.put((0, y, -0.02), 1)


def carpet():
    """Knitted: rows of stitches, each a pair of slanted loops."""
    daylight()
    columns, rows, legs = 5, 6, []
    wide, high = 2 / columns, 2 / rows
    for column in range(-1, columns + 1):
        for row in range(-2, rows + 2):
            x, y = -1 + (column + 0.5) * wide, -1 + (row + 0.5) * high
            for side in (-1, 1):
                t = np.linspace(0, 1, 12)
                legs.append(np.column_stack([x + side * wide * (0.10 + 0.30 * t), y + high * (t * 1.25 - 0.6),
                                             0.10 * np.sin(np.pi * t)]))
    cords(legs, 0.10, felt(*CARPET), closed=False)
    ground(CARPET)


def rug():
    """The sign of the goal to spread the carpet: a rug with fringes."""
    lay = -14
    for end in (-1, 1):
        for y in np.linspace(-0.42, 0.42, 6):
            cord(level(lean([(0.70 * end, y), (0.93 * end, y)], lay), 0), 0.065, gloss(*CREAM), closed=False)
    body = cushion(lean(box(0.74, 0.54, 0.05), lay), 0.3, [CARPET[0], '#C2407F', '#F58CB8'], flat=0.16)
    patch(body, lean(box(0.52, 0.33, 0.04), lay), 0.05, CREAM)
    patch(body, lean(smooth([(-0.36, 0), (0, 0.24), (0.36, 0), (0, -0.24)], 0.04), lay), 0.12, TEAL)
    button(body, (0, 0), 0.09, YELLOW)


PICTURES = {'wall_horizontal': lambda: wall(0), 'wall_vertical': lambda: wall(90), 'pipe': pipe, 'pipe_ring': pipe_ring,
            'ramp': lambda: arrows(BRASS), 'exit': lambda: arrows(GREEN), 'belt': belt,
            'carpet': carpet, 'rug': rug}
