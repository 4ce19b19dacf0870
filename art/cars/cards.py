"""Makes the cards of cars, and a picture of each part that players buy, from pictures drawn by the game itself:
./check CardsOfCars saves them.

render.sh card CAR ...
"""
import sys
from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw

from paint import CONTENT, lay

CARDS, DRAWN = CONTENT / 'pictures/cars', CONTENT.parent / 'build/play/pictures'
PART = 384, 288  # with its shadow


def card(car):
    card = Image.open(DRAWN / f'card_{car}.png').convert('RGB')
    corners = Image.new('L', card.size)
    ImageDraw.Draw(corners).rounded_rectangle((0, 0, card.width - 1, card.height - 1), 60, 255)
    card.putalpha(corners)
    card.resize((900, 600), Image.LANCZOS).save(CARDS / f'{car}.webp', quality=88)


def cut_out(part):
    """Pixels that are the same over black and over white are solid; in the others the background shines through."""
    black, white = (np.asarray(Image.open(DRAWN / f'{part}_{ground}.png').convert('RGB')) / 255 for ground in (0, 1))
    alpha = 1 - (white - black).mean(-1, keepdims=True).clip(0, 1)
    layers = np.dstack([(black / np.maximum(alpha, 1e-3)).clip(0, 1), alpha])
    thing = Image.fromarray((layers * 255 + 0.5).astype('uint8'), 'RGBA')
    return thing.crop(thing.getchannel('A').getbbox())


def parts(car):
    drawn = sorted(DRAWN.glob(f'part_{car}_*_0.png')) or sys.exit(f'the game has drawn no part of {car}')
    (CARDS / car).mkdir(exist_ok=True)
    for file in drawn:
        thing = cut_out(file.name[:-6])
        thing.thumbnail((PART[0] - 30, PART[1] - 30), Image.LANCZOS)
        ground = Image.new('RGBA', PART)
        lay(ground, thing, np.array(PART) / 2 - (2, 5), (4, 10, 9, 0.5))
        ground.save(CARDS / car / f'{file.name[len(f"part_{car}_"):-6]}.webp', quality=90)


for car in sys.argv[1:]:
    card(car)
    parts(car)
