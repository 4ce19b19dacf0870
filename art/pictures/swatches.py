"""A cushion that takes any colour in the game. Its picture is taken in black and in white. From these two, kit.py works
out which part is tinted, and which is light on top."""
from palette import BRASS, CREAM
from sewing import button, cushion
from shapes import fit, level, smooth
from studio import cord, gloss

CORNERS = [(-1, 1), (0, 0.86), (1, 1), (0.86, 0), (1, -1), (0, -0.86), (-1, -1), (-0.86, 0)]
LINE = fit(smooth(CORNERS, 0.12), 0.88)


def pillow(*colours):
    return lambda: button(cushion(LINE, 0.55, colours, dent=((0, 0), 0.10, 0.16)), (0, 0), 0.15, CREAM, 0.8)


def ring():
    """The ring around the colour that is chosen."""
    cord(level(LINE, 0.01), 0.075, gloss(*BRASS))


PICTURES = {'swatch_black': pillow('#000000', '#000000', '#000000'),
            'swatch_white': pillow('#D6A8B4', '#FFFFFF', '#FFFFFF'), 'swatch_ring': ring}
