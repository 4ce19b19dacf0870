"""Scraps from a sewing table, which rain down when a player wins."""
import numpy as np

from palette import BLUE, CREAM, GREEN, ORANGE, PURPLE, RED, YELLOW
from sewing import button, cushion
from shapes import box, lean, ring
from studio import gloss, mesh


def scrap(colours, kind):
    """Returns a function that models one scrap: a button, a patch, or a curled ribbon."""
    def build():
        if kind == 'disc':
            disc = cushion(ring(0.78), 0.5, colours, flat=0.2, piping=0.14)
            for x in (-0.2, 0.2):
                button(disc, (x, 0), 0.12, CREAM, 0.2)
        elif kind == 'patch':
            cushion(lean(box(0.62, 0.42, 0.06), 24), 0.3, colours, piping=0.07)
        else:
            t = np.linspace(-1, 1, 80)[:, None]
            across = np.array((-0.34, 0.34))
            x = across + 0.32 * np.sin(t * 5.5)
            y, z = t * 0.74 + across * 0.4, 0.32 * np.cos(t * 5.5) + across * 0
            number = np.arange(160).reshape(80, 2)
            faces = np.stack([number[1:, 0], number[1:, 1], number[:-1, 1], number[:-1, 0]], -1)
            mesh('curl', np.stack([x, y, z], -1).reshape(-1, 3), faces, gloss(*colours))
    return build


PICTURES = {'scrap_red': scrap(RED, 'patch'), 'scrap_yellow': scrap(YELLOW, 'disc'),
            'scrap_green': scrap(GREEN, 'curl'), 'scrap_blue': scrap(BLUE, 'patch'),
            'scrap_purple': scrap(PURPLE, 'curl'), 'scrap_orange': scrap(ORANGE, 'disc')}
