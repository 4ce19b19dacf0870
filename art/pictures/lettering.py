"""Letters of the title font as lines that a cushion can be sewn along."""
from subprocess import check_output

import numpy as np
from fontTools.pens.recordingPen import DecomposingRecordingPen
from fontTools.ttLib import TTFont

from shapes import inside, smooth

SCALE = 1 / 480  # of the font's units; every letter fits into the cell, also a fifth taller


def letter(sign, soft=0.02):
    """Its parts, each a line and a list of holes; the place of the cell's middle in a line of text; its advance."""
    font = TTFont(check_output(['fc-match', '-f', '%{file}', 'Cherry Bomb'], text=True))
    glyphs, pen = font.getGlyphSet(), DecomposingRecordingPen(font.getGlyphSet())
    glyph = glyphs[font.getBestCmap()[ord(sign)]]
    glyph.draw(pen)
    lines = []
    for kind, points in pen.value:
        if kind == 'moveTo':
            lines.append([points[0]])
        elif kind == 'curveTo':  # this font has nothing else
            lines[-1] += bend(lines[-1][-1], *points)
    lines = [np.array(line) * SCALE for line in lines]
    middle = (np.min([line.min(0) for line in lines], 0) + np.max([line.max(0) for line in lines], 0)) / 2
    lines = [smooth(line - middle, soft) for line in lines]

    parts = [(line, []) for line in lines if not any(within(line, other) for other in lines)]
    for line, holes in parts:
        holes += [other for other in lines if within(other, line)]
    return parts, middle, glyph.width * SCALE


def bend(a, b, c, d, steps=12):
    """Points of a Bézier curve, without its start."""
    t, (a, b, c, d) = np.linspace(0, 1, steps + 1)[1:, None], np.array((a, b, c, d))
    return list((1 - t) ** 3 * a + 3 * t * (1 - t) ** 2 * b + 3 * t ** 2 * (1 - t) * c + t ** 3 * d)


def within(line, other):
    return line is not other and inside(other, *line[:1].T)[0]
