"""Paints the surroundings of every room: the evening sky above, the meadow below. The picture is so soft that half the
resolution is enough.

render.sh outside.py    (after ../pictures/take.py, which models clouds, trees and bushes)
"""
import numpy as np
from PIL import ImageFilter

from album import ROOMS
from paint import hill, lay, load, sky, stamp
from palette import DUNE, MEADOW, SUNNY

WIDTH, HEIGHT = 1440, 3200  # the room's picture lies in its middle


def outside():
    x, y = np.meshgrid(np.arange(WIDTH), np.arange(HEIGHT))
    ground = sky(y / HEIGHT, SUNNY, (0.04, 0.17, 0.28, 0.36), np.hypot(x - 130, y - 880) / 130, 130, 0.8)
    for size, place in ((330, (1310, 700)), (200, (1000, 640)), (240, (330, 650)), (170, (400, 236)),
                        (190, (1090, 226))):
        stamp(ground, load('padded_cloud', size), place)
    across = np.arange(WIDTH) / WIDTH
    hill(ground, 960 - 40 * np.sin(across * 5 + 0.6), DUNE, '#FFC48E', 300, 2)
    for name, size, place in (('poplar', 250, (1370, 880)), ('poplar', 200, (1270, 905)), ('oak', 240, (60, 940))):
        lay(ground, load(name, size), place, (6, 6, 8, 0.35))
    hill(ground, 1240 + 30 * np.sin(across * 5.2 + 0.8), MEADOW, '#D9C96A', 300, 5)
    for size, place in ((330, (70, 2180)), (300, (1400, 2130)), (420, (180, 2560)), (400, (1300, 2540)),
                        (500, (60, 3080)), (460, (1390, 3060)), (300, (720, 3150))):
        lay(ground, load('bush', size), place, (8, 10, 10, 0.35))
    return ground.filter(ImageFilter.GaussianBlur(2.2))


if __name__ == '__main__':
    outside().convert('RGB').reduce(2).save(ROOMS / 'outside.jpg', quality=92)
