"""Things around a stage: hearts, the pointing hand, marks for hard stages."""
import numpy as np

from gifts import gift
from palette import BRASS, COCOA, CREAM, FADED, ORANGE, PLUM, PURPLE, RED, STEEL, YELLOW
from sewing import cushion, patch
from shapes import TURN, box, level, smooth
from signs import heart, heart_line
from studio import Model, ball, cord, felt, gloss, lathe


def heart_empty():
    """The place of a heart that was lost."""
    cushion(heart_line(), 0.10, FADED, piping=0.01, material=felt).lift(-0.2)
    cord(level(heart_line(), 0), 0.06, gloss(*FADED))


def heart_endless():
    """A heart with an infinity sign: unlimited lives for some time."""
    heart()
    t = np.linspace(0, TURN, 160, endpoint=False)
    eight = np.stack([0.50 * np.sin(t), 0.27 * np.sin(2 * t), 0.95 + 0.05 * np.cos(t)], -1) + (0, 0.10, 0)
    cord(eight, 0.095, gloss(*CREAM))


def hand():
    """A padded glove that points at what to tap."""
    def glove():
        palm = smooth([(-0.38, 0.12), (0.40, 0.14), (0.46, -0.46), (-0.30, -0.50)], 0.10)
        cushion(palm, 0.6, CREAM, piping=0.05)
        thumb = smooth([(-0.30, -0.42), (-0.66, 0.02), (-0.54, 0.20), (-0.26, 0.02)], 0.07)
        cushion(thumb, 0.3, CREAM, piping=0.045).lift(0.1)
        cushion(box(0.145, 0.50, 0.11, (-0.22, 0.42)), 0.4, CREAM, piping=0.045).lift(0.25)
        for x, y in ((0.06, 0.12), (0.26, 0.08), (0.43, 0.0)):
            cushion(box(0.125, 0.22, 0.09, (x, y)), 0.35, CREAM, piping=0.045).lift(0.35 - x * 0.2)
        cuff = cushion(box(0.46, 0.15, 0.06, (0.07, -0.66)), 0.5, RED, flat=0.3, piping=0.055)
        cuff.lift(0.3)
        ball((0.07, -0.66, 0.64), 0.075, gloss(*CREAM), 0.6)
    Model(glove).put((0.10, -0.06, 0), 0.95, -28)


def pin():
    """The pointer of a slider: a pin with a glass head."""
    lathe([(-0.96, 0), (-0.90, 0.035), (-0.2, 0.075), (0.3, 0.08), (0.3, 0)], gloss(*STEEL))
    ball((0, 0.48, 0), 0.42, gloss(*RED))


def film():
    """A screen with a play button: the sign for a video."""
    screen = cushion(box(0.86, 0.62, 0.12), 0.4, PLUM, flat=0.18, piping=0.075)
    cord(screen.edges()[0], 0.085, gloss(*CREAM))
    patch(screen, smooth([(-0.22, 0.34), (0.38, 0), (-0.22, -0.34)], 0.06), 0.14, CREAM, 0.05)


def arrow():
    """An arrow that points down."""
    way = [(-0.30, 0.82), (0.30, 0.82), (0.30, 0.02), (0.70, 0.02), (0, -0.84), (-0.70, 0.02), (-0.30, 0.02)]
    body = cushion(smooth(way, 0.07), 0.45, YELLOW, flat=0.30)
    cord(body.edges()[0], 0.075, gloss(*CREAM))


def hard():
    """A flame, the sign of a hard stage."""
    def tongue(size, place):
        side = [(0.02, 0.96), (0.42, 0.44), (0.40, 0.10), (0.60, 0.24), (0.70, -0.24), (0.44, -0.78), (0, -0.92),
                (-0.44, -0.78), (-0.70, -0.26), (-0.52, 0.28), (-0.34, 0.02), (-0.24, 0.46)]
        return smooth(np.multiply(side, size) + place, 0.07 * size)
    cushion(tongue(0.98, (0, 0)), 0.5, ORANGE, flat=0.34)
    cushion(tongue(0.56, (0, -0.30)), 0.3, YELLOW, piping=0.045).lift(0.34)


def nightmare():
    """A bat, the sign of a stage that is a nightmare."""
    wing = [(0.14, 0.20), (0.42, 0.48), (0.94, 0.42), (0.82, 0.10), (0.90, -0.26), (0.66, -0.12), (0.52, -0.42),
            (0.34, -0.16), (0.10, -0.34)]
    for side in (-1, 1):
        folds = [((top * side, 0.40), (end * side, low), 0.4, 0.035)
                 for top, end, low in ((0.40, 0.52, -0.4), (0.60, 0.84, -0.2))]
        cushion(smooth(wing, 0.03) * (side, 1), 0.25, PLUM, folds, piping=0.05)
    head = [(-0.34, 0.62), (-0.12, 0.34), (0.12, 0.34), (0.34, 0.62), (0.42, 0.10), (0.30, -0.36), (0, -0.52),
            (-0.30, -0.36), (-0.42, 0.10)]
    body = cushion(smooth(head, 0.06), 0.5, PURPLE)
    body.lift(0.3)
    for side in (-1, 1):
        ball(body.at([(0.16 * side, 0.06)])[0] + (0, 0, 0.28), 0.125, gloss(*CREAM), 0.6)
        ball(body.at([(0.13 * side, 0.03)])[0] + (0, 0, 0.37), 0.060, gloss(*COCOA), 0.6)
        fang = smooth([(0.05, -0.20), (0.17, -0.20), (0.11, -0.36)], 0.015) * (side, 1)
        cushion(fang, 0.1, CREAM, piping=0.02).lift(0.72)


def daily():
    """A page of a tear-off calendar with a gift: the sign of the daily gifts."""
    cushion(box(0.76, 0.78, 0.16, (0, -0.14)), 0.4, CREAM, flat=0.28, piping=0.055)
    cushion(box(0.82, 0.21, 0.13, (0, 0.56)), 0.45, RED, flat=0.25, piping=0.055).lift(0.25)
    for x in (-0.44, 0.44):
        cushion(box(0.085, 0.20, 0.075, (x, 0.74)), 0.35, BRASS, piping=0.035).lift(0.55)
    Model(gift).put((0, -0.27, 0.4), 0.56)


PICTURES = {'heart_empty': heart_empty, 'heart_endless': heart_endless, 'hand': hand, 'pin': pin, 'film': film,
            'arrow': arrow, 'hard': hard, 'nightmare': nightmare, 'daily': daily}
