"""Lays out screens from the game's own pictures and fonts, the way the game draws them, to judge them before they are
built. Places are the game's own: from the middle of the screen, y upward.

python3 screens.py FOLDER    (where the pictures of the screens go)
"""
import json
import sys
from pathlib import Path

import numpy as np
from PIL import Image, ImageFilter

from paint import BODY, CONTENT, TITLE, words
from palette import BROWN, CRIMSON, DIM, PINE, WARM, WHITE, WINE

WIDTH, HEIGHT = 1080, 1920


class Screen:
    def __init__(self, picture):
        self.ground = Image.open(CONTENT / 'pictures' / picture).convert('RGBA')

    def image(self, name, x, y, width=0, height=0):
        """A sprite in a rectangle, by default as large as it was made."""
        file = CONTENT / 'pictures' / f'{name}.png'
        note = json.loads(file.with_suffix('.json').read_text()) if file.with_suffix('.json').exists() else {}
        left, bottom, right, top = note.get('margin', (0, 0, 0, 0))
        sprite = Image.open(file).convert('RGBA')
        own = np.array((sprite.width - left - right, sprite.height - top - bottom))
        size = np.array((width or own[0], height or own[1]))
        scale = size / own
        if 'border' in note:  # corners shrink, all alike, where they don't fit
            low, high = np.add(note['border'][:2], note['border'][2:]) - (left + right, top + bottom)
            scale = np.repeat(min(1, size[0] / low, size[1] / high), 2)
            more = np.round(size / scale - own).astype(int)
            sprite = grow(sprite, more, note['border'], note.get('middle') == 'tile')
        sprite = sprite.resize([round(side) for side in sprite.size * scale], Image.LANCZOS)
        corner = (WIDTH / 2 + x, HEIGHT / 2 - y) - size / 2 - (left, top) * scale
        self.ground.alpha_composite(sprite, tuple(int(v) for v in np.round(corner)))

    def text(self, text, x, y, size, colour, line=None, width=0, drop=0, font=TITLE):
        words(self.ground, text, (WIDTH / 2 + x, HEIGHT / 2 - y), size, colour, line, width, drop, font)

    def dim(self):
        self.ground = self.ground.filter(ImageFilter.GaussianBlur(5))
        self.ground.alpha_composite(Image.new('RGBA', self.ground.size, DIM))


def grow(sprite, more, border, tiled):
    """A nine-slice picture that is so much larger; its middle is stretched, or repeated in whole tiles."""
    left, bottom, right, top = border
    across = cuts(sprite.width, more[0], left, right, tiled)
    down = cuts(sprite.height, more[1], top, bottom, tiled)
    result = Image.new('RGBA', (sprite.width + more[0], sprite.height + more[1]))
    for y, end_y, part_y, part_end_y in down:
        for x, end_x, part_x, part_end_x in across:
            part = sprite.resize((end_x - x, end_y - y), Image.BILINEAR, (part_x, part_y, part_end_x, part_end_y))
            result.paste(part, (x, y))
    return result


def cuts(length, more, first, last, tiled):
    """One side of it in stretches: start and end in the result, start and end in the sprite."""
    middle = length - first - last
    tiles = max(1, round((middle + more) / middle)) if tiled else 1
    places = [round(place) for place in np.linspace(first, length + more - last, tiles + 1)]
    return [(0, first, 0, first), *((a, b, first, length - last) for a, b in zip(places, places[1:]) if b > a),
            (length + more - last, length + more, length - last, length)]


def splash(progress):
    screen = Screen('title/splash.jpg')
    screen.image('title/logo', 0, 560)
    if progress < 1:
        screen.image('ui/bar', 0, -640, 640, 64)
        screen.image('ui/bar_fill', -312 + (48 + 576 * progress) / 2, -640, round(48 + 576 * progress), 48)
        screen.text('Loading', 0, -568, 48, WHITE, PINE, 6, 3)
    else:
        screen.image('ui/main_green', 0, -640, 620, 216)
        screen.text('Play', 0, -632, 132, WARM, PINE, 8, 5)
    screen.text('By playing you accept the terms of service', 0, -850, 32, WHITE, PINE, 4, font=BODY)
    return screen


def home():
    screen = Screen('title/home.jpg')
    screen.image('title/logo', 0, 560)
    for name, x in (('music', 322), ('sound', 454)):
        screen.image('ui/small_plum', x, 874)
        screen.image(f'icons/{name}', x, 874, 116, 116)
    screen.image('ui/main_green', 0, -640, 620, 216)
    screen.text('Play', 0, -632, 132, WARM, PINE, 8, 5)
    return screen


def question():
    """Dialog, as it asks for yes or no."""
    screen = home()
    screen.dim()
    screen.image('ui/dialog', 0, 0, 850, 538)
    screen.image('ui/round_plum', 0, 262)
    screen.image('icons/question', 0, 262, 150, 150)
    screen.text('Do you want to leave the game?', 0, 74, 44, BROWN, font=BODY)
    for text, x, button, line in (('No', -192, 'plum', WINE), ('Yes', 192, 'green', PINE)):
        screen.image(f'ui/button_{button}', x, -120, 350, 150)
        screen.text(text, x, -114, 84, WARM, line, 7, 4)
    return screen


def message():
    """TextDialog with its bar; a tap anywhere closes it."""
    screen = home()
    screen.dim()
    screen.image('ui/dialog', 0, 0, 850, 486)
    screen.text('Your room is getting cosy!', 0, 110, 44, BROWN, font=BODY)
    screen.image('ui/bar', 0, -10, 640, 64)
    screen.image('ui/bar_fill', -312 + 408 / 2, -10, 408, 48)
    screen.text('62%', 0, -8, 40, WHITE, WINE, 5, 2)
    screen.text('Tap to continue', 0, -130, 40, BROWN)
    return screen


def terms():
    """TermsOfServiceDialog."""
    screen = home()
    screen.dim()
    screen.image('ui/dialog', 0, 0, 902, 1006)
    screen.image('ui/button_red', 0, 492, 660, 150)
    screen.text('Welcome home!', 0, 498, 76, WARM, CRIMSON, 7, 4)
    screen.text('Before you play, please read', 0, 330, 42, BROWN, font=BODY)
    screen.text('and accept these two pages:', 0, 276, 42, BROWN, font=BODY)
    screen.image('ui/tray', 0, 60, 790, 310)
    for text, y in (('Terms of service', 130), ('Privacy policy', -10)):
        screen.image('ui/button_plum', 0, y, 730, 120)
        screen.image('icons/terms', -290, y, 110, 110)
        screen.text(text, 30, y + 2, 48, WHITE, WINE, 5, 2)
    screen.image('ui/main_green', 0, -235, 560, 196)
    screen.text('Accept', 0, -228, 104, WARM, PINE, 8, 5)
    screen.text('No, thank you', 0, -400, 44, BROWN)
    return screen


SCREENS = {'loading': lambda: splash(0.6), 'splash': lambda: splash(1), 'home': home, 'question': question,
           'message': message, 'terms': terms}

if __name__ == '__main__':
    folder = Path(sys.argv[1])
    folder.mkdir(parents=True, exist_ok=True)
    for name, lay_out in SCREENS.items():
        lay_out().ground.convert('RGB').save(folder / f'{name}.png')
