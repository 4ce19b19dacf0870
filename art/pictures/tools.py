"""The hammers that players can use on the board."""
from palette import BRASS, CREAM, RED, STEEL, TEAL, WOOD
from sewing import cushion
from shapes import lean, spikes
from studio import gloss, lathe


def turned(colours, profile, degrees, place=(0, 0), height=0.0):
    """A turned body; place is where its axis starts, before the lean."""
    lathe(profile, gloss(*colours), degrees, (*lean([place], degrees)[0], height))


def hammer():
    lay = -35
    turned(WOOD, [(-0.98, 0), (-0.97, 0.10), (-0.90, 0.13), (-0.5, 0.115), (0.5, 0.09), (0.5, 0)], lay)
    turned(RED, [(-0.98, 0), (-0.985, 0.11), (-0.90, 0.145), (-0.42, 0.135), (-0.40, 0)], lay, height=0.02)
    head = [(-0.62, 0), (-0.62, 0.20), (-0.58, 0.25), (-0.40, 0.25), (-0.36, 0.19), (-0.20, 0.19),
            (0.20, 0.19), (0.36, 0.13), (0.64, 0.05), (0.66, 0)]
    turned(STEEL, head, lay + 90, (-0.50, 0), 0.1)
    turned(BRASS, [(-0.17, 0), (-0.17, 0.215), (0.17, 0.215), (0.17, 0)], lay + 90, (-0.50, 0), 0.1)


def power_hammer():
    lay = 35
    turned(WOOD, [(-1.0, 0), (-0.99, 0.10), (-0.92, 0.13), (-0.5, 0.115), (0.3, 0.10), (0.3, 0)], lay)
    turned(TEAL, [(-1.0, 0), (-1.005, 0.11), (-0.92, 0.145), (-0.46, 0.135), (-0.44, 0)], lay, height=0.02)
    block = [(-0.62, 0), (-0.62, 0.30), (-0.56, 0.35), (0.56, 0.35), (0.62, 0.30), (0.62, 0)]
    turned(RED, block, lay + 90, (-0.32, 0), 0.1)
    for end in (-1, 1):
        band = [(0.36, 0), (0.36, 0.37), (0.40, 0.39), (0.50, 0.39), (0.54, 0.37), (0.54, 0)]
        turned(BRASS, [(h * end, r) for h, r in band], lay + 90, (-0.32, 0), 0.1)
    place = lean([(0, 0.32)], lay)[0]
    cushion(lean(spikes(5, 0.27, 0.14, 0.02), lay) + place, 0.07, CREAM, piping=0.025).lift(0.45)


PICTURES = {'hammer': hammer, 'power_hammer': power_hammer}
