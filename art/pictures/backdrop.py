"""The valley as it is seen behind a board: evening sky, padded hills, and the things of scenery.py on them. It is matt
and soft, so that it stays behind.

Places are those of a screen of 1080 x 1920; the picture shows what wider and higher screens see around it, too.

python3 backdrop.py    (after take.py)
"""
import numpy as np
from PIL import Image, ImageFilter

from paint import CONTENT, lay, light, load, ramp, rgb, stamp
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
    ground = sky((255, 372), 84)
    for size, x, y in CLOUDS:
        stamp(ground, load('padded_cloud', size), (x + LEFT, y + TOP))
    hill(ground, lambda t: 432 - 48 * np.sin(t * 5 + 0.3), DUNE, '#FFC48E', 2)
    hill(ground, lambda t: 452 + 40 * np.sin(t * 4.6 + 0.2), FIELD, '#FFBE7C', 4)
    for name, size, x, y in AFAR:
        lay(ground, load(name, size), (x + LEFT, y + TOP), (6, 6, 8, 0.35))
    hill(ground, lambda t: 1440 + 40 * np.sin(t * 5.2 + 0.8), MEADOW, '#D9C96A', 5)
    for size, x, y in BUSHES:
        lay(ground, load('bush', size), (x + LEFT, y + TOP), (8, 10, 10, 0.35))
    return ground.filter(ImageFilter.GaussianBlur(1.6))


def sky(sun, radius):
    x, y = np.meshgrid(np.arange(WIDTH) - LEFT, np.arange(HEIGHT) - TOP)
    colour = ramp(y / 1920, SUNNY, (0, 0.09, 0.17, 0.24))
    far = np.hypot(x - sun[0], y - sun[1])[..., None] / radius
    colour += (rgb('#FFF0B8') - colour) * 0.8 * np.exp(-1.1 * np.maximum(far - 1, 0))
    colour += (rgb('#FFFDF0') - colour) * np.clip((1 - far) * radius, 0, 1) * (1.1 - 0.5 * far).clip(0, 1)
    return Image.fromarray((colour.clip(0, 1) * 255).astype('uint8')).convert('RGBA')


def hill(ground, crest, colours, haze, rolls):
    """Everything below the line crest, padded in rolls that follow it; haze lies on its far edge."""
    line = crest((np.arange(WIDTH) - LEFT) / 1080) + TOP
    top = int(line.min()) - 2
    edge = (np.arange(top, HEIGHT)[:, None] + 0.5 - line) / np.hypot(1, np.gradient(line))
    deep = edge.clip(0.01)
    z = 60 * np.sqrt(1 - (1 - np.clip(deep / 90, 0, 1)) ** 2) + rolls * np.abs(np.sin(deep ** 0.75 / 9)) ** 0.6
    colour = light(z, colours, shine=0, pixel=1)
    colour += (rgb(haze) - colour) * (0.75 * np.exp(-deep / 240))[..., None]
    paint = np.dstack([colour, np.clip(edge + 0.5, 0, 1)])
    stamp(ground, Image.fromarray((paint.clip(0, 1) * 255).astype('uint8')), (WIDTH / 2, top + len(paint) / 2))


if __name__ == '__main__':
    # So soft a picture needs no more than half of its pixels.
    backdrop().convert('RGB').reduce(2).save(CONTENT / 'pictures' / 'board' / 'backdrop.jpg', quality=92)
