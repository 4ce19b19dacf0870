"""Makes the cards of cars, of pictures that the game itself has drawn: ./check CardsOfCars leaves them.

render.sh card CAR ...
"""
import sys
from pathlib import Path

from PIL import Image, ImageDraw

HERE = Path(__file__).resolve().parent
CARDS = HERE.parents[1] / 'content/pictures/cars'

for car in sys.argv[1:]:
    card = Image.open(HERE.parents[1] / f'build/play/pictures/card_{car}.png').convert('RGB')
    corners = Image.new('L', card.size)
    ImageDraw.Draw(corners).rounded_rectangle((0, 0, card.width - 1, card.height - 1), 60, 255)
    card.putalpha(corners)
    CARDS.mkdir(parents=True, exist_ok=True)
    card.resize((900, 600), Image.LANCZOS).save(CARDS / f'{car}.webp', quality=88)
