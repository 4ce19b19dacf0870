"""Finishes the things that a player wins and owns: each gets its shadow, and the largest size in which it is shown.
Also makes the days of the daily gifts, the scraps that rain down after a win, and the light behind its star.

python3 things.py    (after take.py)
"""
import numpy as np
from PIL import Image

from kit import save, together
from paint import CONTENT, lay, load, rgb, step

SIZES = {'coin': 128, 'coin_turned': 128, 'coin_edge': 128, 'star': 128, 'star_big': 640, 'heart': 96,
         'heart_endless': 160, 'gift': 440, 'gift_open': 440, 'hand': 240, 'pin': 160, 'film': 144,
         'arrow': 120, 'hard': 160, 'nightmare': 200, 'daily': 180, 'coins_few': 240, 'coins_stacks': 240,
         'coins_purse': 240, 'coins_basket': 240, 'coins_chest': 240, 'coins_hoard': 400}
DAYS = {  # a picture for each; (name, size, place)
    1: [('coin', 156, (0, 0))], 2: [('coins_few', 180, (0, 20))], 3: [('coins_stacks', 176, (0, 0))],
    4: [('coins_purse', 176, (0, 0))], 5: [('coins_basket', 176, (0, 0))], 6: [('coins_chest', 180, (0, 0))],
    7: [('coins_chest', 300, (-30, -14)), ('gift', 190, (88, 58))]}
SCRAPS = ('red', 'yellow', 'green', 'blue', 'purple', 'orange')
SCRAP = 96


def thing(name, width, place=(0, 0), deep=None):
    """Returns a painter for a thing and its shadow. The shadow grows with the width, or with deep."""
    def draw(ground, centre):
        picture = load(name)
        picture = picture.resize((width, round(width * picture.height / picture.width)), Image.LANCZOS)
        shadow = [round(max(low, part * (deep or width))) for low, part in ((2, 0.013), (4, 0.034), (4, 0.028))]
        lay(ground, picture, centre + place, (*shadow, 0.5))
    return draw


def rays(width=720, height=1400):
    """Paints the rays of light behind the star of a win, which is in their middle."""
    x, y = np.meshgrid(*((np.arange(size) + 0.5 - size / 2) * 2 for size in (width, height)))
    far, ray = np.hypot(x, y), step(-0.08, 0.08, np.sin(np.arctan2(y, x) * 9 + 0.5))
    colour = np.zeros((height, width, 3)) + rgb('#3D1090')
    for light, strength in (((0.21, 0.06, 0.26), ray * np.exp(-(far / 900) ** 2)),
                            ((0.55, 0.23, 0.16), (0.55 + 0.45 * ray) * np.exp(-(far / 420) ** 2)),
                            ((0.48, 0.50, 0.24), np.exp(-(far / 270) ** 2))):
        colour += strength[..., None] * light
    grain = np.random.default_rng(1).uniform(-0.5, 0.5, colour.shape)  # hides the steps of such a slow change of colour
    return Image.fromarray((colour.clip(0, 1) * 255 + grain).round().clip(0, 255).astype('uint8'))


if __name__ == '__main__':
    for name, size in SIZES.items():
        save(size, size, {f'things/{name}': thing(name, size)})
    for day, things in DAYS.items():
        size = 320 if day == 7 else 190
        save(size, size, {f'things/day_{day}': together(*(thing(*one) for one in things))})
    for name in ('heart', 'heart_empty'):  # a row of five, which the game fills from the left
        for size, apart, end in (62, 64, ''), (126, 134, '_big'):
            row = together(*(thing(name, size, (apart * place, 0)) for place in (-2, -1, 0, 1, 2)))
            save(apart * 5, apart, {f'things/{name.replace("heart", "hearts")}{end}': row})
    for colour in ('red', 'purple'):
        save(960, 200, {f'things/banner_{colour}': thing(f'banner_{colour}', 960, deep=360)})
    for colour in ('red', 'teal'):
        save(440, 96, {f'things/flag_{colour}': thing(f'flag_{colour}', 440, (0, 0), deep=200)})
    strip = Image.new('RGBA', (SCRAP * len(SCRAPS), SCRAP))
    for i, colour in enumerate(SCRAPS):
        strip.paste(load(f'scrap_{colour}', SCRAP), (SCRAP * i, 0))
    strip.save(CONTENT / 'pictures' / 'effects' / 'party.png', optimize=True)
    rays().save(CONTENT / 'pictures' / 'title' / 'win.jpg', quality=92)
