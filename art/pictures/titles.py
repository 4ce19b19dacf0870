"""Finishes the title pictures: the modelled valley gets its sky, and the glow of what shines in it.

python3 titles.py    (after take.py)
"""
import numpy as np
from PIL import Image

from paint import CONTENT, WORKSHOP, lay, ramp, rgb, stamp
from palette import DUSK, SHADOW, SKY

WIDTH, HEIGHT = 1080, 1920
TITLE = CONTENT / 'pictures' / 'title'
X, Y = np.meshgrid(np.arange(WIDTH) + 0.5, np.arange(HEIGHT) + 0.5)


def splash():
    sun, radius = (330, 745), 120
    far = np.hypot(X - sun[0], Y - sun[1]) / radius
    sky = ramp(Y / 840, SKY, (0, 0.38, 0.72, 1))
    sky = lit(sky, '#FFF0B8', 0.8 * np.exp(-1.1 * np.maximum(far - 1, 0)))
    sky = lit(sky, '#FFFDF0', np.clip((1 - far) * radius, 0, 1) * (1.1 - 0.5 * far).clip(0, 1))
    valley, there = modelled('splash')
    return sky + (lit(valley, '#FFDC96', 0.5 * np.exp(-np.hypot(X - sun[0], (Y - sun[1]) * 1.4) / 330)) - sky) * there


def home():
    sky = ramp(Y / 1000, DUSK, (0, 0.42, 0.78, 1))
    sky = lit(sky, '#FFE9A8', 0.35 * np.exp(-(np.hypot(X - 170, Y - 640) / 190) ** 2))
    sky = with_stars(sky, ((60, 60, 30), (420, 40, 22), (560, 110, 34), (690, 60, 26), (1010, 230, 36), (930, 420, 24),
                           (36, 330, 26), (380, 640, 30), (620, 610, 22), (540, 700, 20), (40, 530, 20)))
    valley, there = modelled('home')
    grey = valley.mean(-1, keepdims=True)
    picture = sky + (grey + (valley - grey) * 1.2 - sky) * there
    for window in (391, 689):
        picture = lit(picture, '#FFC860', 0.42 * np.exp(-np.hypot(X - window, Y - 1165) / 95))
    return picture


def modelled(name):
    """Colours and opacity of a picture that take.py left."""
    picture = np.asarray(Image.open(WORKSHOP / f'{name}.png')).astype('float32') / 255
    return without_grain(picture[..., :3]), picture[..., 3:]


def without_grain(colour, reach=2, close=0.06):
    """Every pixel becomes the mean of those around it that are much like it, so that edges stay."""
    around = [(y, x) for y in range(-reach, reach + 1) for x in range(-reach, reach + 1)]
    rough = sum(np.roll(colour, place, (0, 1)) for place in around if max(map(abs, place)) < 2) / 9
    total = weights = 0
    for place in around:
        like = np.exp(-((np.roll(rough, place, (0, 1)) - rough) ** 2).sum(-1, keepdims=True) / close ** 2)
        total, weights = total + like * np.roll(colour, place, (0, 1)), weights + like
    return total / weights


def lit(colour, light, strength):
    return colour + (rgb(light) - colour) * strength[..., None]


def with_stars(sky, places):
    ground = Image.fromarray((sky * 255 + 0.5).astype('uint8')).convert('RGBA')
    spark = Image.open(CONTENT / 'pictures' / 'effects' / 'spark.png')
    for x, y, size in places:
        stamp(ground, spark.resize((size, size), Image.LANCZOS), (x, y))
    return np.asarray(ground)[..., :3] / 255


def logo():
    letters = Image.open(WORKSHOP / 'logo.png')
    ground = Image.new('RGBA', (letters.width + 80, letters.height + 80), SHADOW + '00')
    lay(ground, letters, np.array(ground.size) / 2, (0, 12, 12, 0.5))
    return ground.crop(ground.getchannel('A').point(lambda a: 255 * (a > 2)).getbbox())


if __name__ == '__main__':
    TITLE.mkdir(parents=True, exist_ok=True)
    for name, paint in (('splash', splash), ('home', home)):
        picture = Image.fromarray((paint().clip(0, 1) * 255 + 0.5).astype('uint8'))
        picture.save(TITLE / f'{name}.jpg', quality=90)
    logo().save(TITLE / 'logo.png', optimize=True)
    for size in (512, 128):
        icon = Image.open(WORKSHOP / 'icon.png').resize((size, size), Image.LANCZOS)
        icon.save(TITLE / f'icon_{size}.png', optimize=True)
