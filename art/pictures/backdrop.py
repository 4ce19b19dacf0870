"""The valley as it is seen behind a board: evening sky, padded hills, and the things of scenery.py on them. It is matt
and soft, so that it stays behind.

Places are those of a screen of 1080 x 1920; the picture shows what wider and higher screens see around it, too.

python3 backdrop.py    (after take.py)
"""
import numpy as np
from PIL import ImageFilter

from paint import CONTENT, hill, lay, load, sky, stamp
from palette import DUNE, FIELD, MEADOW, SUNNY

WIDTH, HEIGHT, LEFT, TOP = 1440, 2400, 180, 240  # of the picture, and what it shows beside and above the screen
CLOUDS = (250, 1010, 300), (170, 560, 318), (130, 24, 292), (210, -120, 200), (190, 1190, 150)
AFAR = (
    ('cottage', 150, 836, 352), ('poplar', 150, 944, 356), ('poplar', 120, 1006, 372), ('oak', 130, 730, 398),
    ('oak', 170, 70, 420), ('poplar', 130, 160, 440), ('oak', 150, 1150, 400), ('poplar', 150, -90, 410))
BUSHES = (
    (250, 36, 1560), (210, 1050, 1530), (230, -130, 1640), (250, 1200, 1620), (360, 60, 1900), (330, 1030, 1905),
    (230, 540, 1925), (330, 330, 2110), (360, 800, 2120), (380, -100, 2130), (380, 1200, 2120))


def backdrop():
    x, y = np.meshgrid(np.arange(WIDTH) - LEFT, np.arange(HEIGHT) - TOP)
    ground = sky(y / 1920, SUNNY, (0, 0.09, 0.17, 0.24), np.hypot(x - 255, y - 372) / 84, 84, 1.1)
    for size, x, y in CLOUDS:
        stamp(ground, load('padded_cloud', size), (x + LEFT, y + TOP))
    slope(ground, lambda t: 432 - 48 * np.sin(t * 5 + 0.3), DUNE, '#FFC48E', 2)
    slope(ground, lambda t: 452 + 40 * np.sin(t * 4.6 + 0.2), FIELD, '#FFBE7C', 4)
    for name, size, x, y in AFAR:
        lay(ground, load(name, size), (x + LEFT, y + TOP), (6, 6, 8, 0.35))
    slope(ground, lambda t: 1440 + 40 * np.sin(t * 5.2 + 0.8), MEADOW, '#D9C96A', 5)
    for size, x, y in BUSHES:
        lay(ground, load('bush', size), (x + LEFT, y + TOP), (8, 10, 10, 0.35))
    return ground.filter(ImageFilter.GaussianBlur(1.6))


def slope(ground, crest, colours, haze, rolls):
    hill(ground, crest((np.arange(WIDTH) - LEFT) / 1080) + TOP, colours, haze, 240, rolls)


if __name__ == '__main__':
    # So soft a picture needs no more than half of its pixels.
    backdrop().convert('RGB').reduce(2).save(CONTENT / 'pictures' / 'board' / 'backdrop.jpg', quality=92)
