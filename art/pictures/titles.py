"""Finishes the game's name and its icon.

python3 titles.py    (after take.py)
"""
import numpy as np
from PIL import Image

from paint import CONTENT, WORKSHOP, lay
from palette import SHADOW


def logo():
    letters = Image.open(WORKSHOP / 'logo.png')
    ground = Image.new('RGBA', (letters.width + 80, letters.height + 80), SHADOW + '00')
    lay(ground, letters, np.array(ground.size) / 2, (0, 12, 12, 0.5))
    return ground.crop(ground.getchannel('A').point(lambda a: 255 * (a > 2)).getbbox())


if __name__ == '__main__':
    TITLE = CONTENT / 'pictures' / 'title'
    TITLE.mkdir(parents=True, exist_ok=True)
    logo().save(TITLE / 'logo.png', optimize=True)
    icon = Image.open(WORKSHOP / 'icon.png').resize((128, 128), Image.LANCZOS)
    icon.save(TITLE / 'icon_128.png', optimize=True)
