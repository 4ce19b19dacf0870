"""Makes the cards of the cars, of pictures that the game itself has drawn: build/play/game_cars_tests leaves them, with
--gtest_filter='CardsOfCars*'.
"""
from pathlib import Path

from PIL import Image, ImageDraw

HERE = Path(__file__).resolve().parent
CARDS = HERE.parents[1] / 'content/pictures/cars'

for path in sorted((HERE.parents[1] / 'build/play/pictures').glob('card_*.png')):
    card = Image.open(path).convert('RGB')
    corners = Image.new('L', card.size)
    ImageDraw.Draw(corners).rounded_rectangle((0, 0, card.width - 1, card.height - 1), 60, 255)
    card.putalpha(corners)
    CARDS.mkdir(parents=True, exist_ok=True)
    card.resize((900, 600), Image.LANCZOS).save(CARDS / (path.stem.removeprefix('card_') + '.webp'), quality=88)
