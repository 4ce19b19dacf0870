"""Puts a room together as the game does. Makes its card, and a sheet of all its looks for checking them.

render.sh calls this after taking the pictures.
"""
import sys

import numpy as np
from PIL import Image, ImageDraw

from album import ROOMS, Album
from paint import WORKSHOP
from palette import WHITE

ROOM, SIZE = (1440, 1920), (1440, 3200)
LIFT = (SIZE[1] - ROOM[1]) // 2
RAYS = 308, 308, 416, 992  # where content/scenes/Room.json has them
CARD = 0, LIFT + 300, 1440, LIFT + 1260  # what a card shows: the furniture, from wall to wall


class Scene:
    """A room with the chosen looks. Items without one have their old look."""

    def __init__(self, name, looks):
        self.album = Album(name)
        self.note = self.album.note()
        self.looks = {item: str(looks.get(item, 'old')) for item in self.note['items']}
        self.ground = Image.open(ROOMS / 'outside.jpg').convert('RGBA').resize(SIZE, Image.BICUBIC)
        shell = Image.new('RGBA', ROOM)
        for part in ('floor', 'walls'):
            if part in self.looks:
                shell.alpha_composite(self.album.load(f'{part}_{self.looks[part]}'))
        shadow = Image.open(ROOMS / 'shadow.webp').convert('RGBA')
        shadow = shadow.resize((ROOM[0] * 12 // 10, ROOM[1] * 12 // 10), Image.BICUBIC)
        self.ground.alpha_composite(shadow.crop((ROOM[0] // 10, 0, ROOM[0] * 11 // 10, shadow.height)),
                                    (0, LIFT + 46 - ROOM[1] // 10))
        self.ground.alpha_composite(shell, (0, LIFT))
        for item in self.note['items']:
            if item not in ('floor', 'walls'):
                self.put(item)
        self.shine()

    def put(self, item):
        look, entry = self.looks[item], self.note['items'][item]
        if look in entry['looks']:
            left, top, width, height = entry['looks'][look]['shadow']
            shadow = self.album.load(f'{item}_{look}_shadow').resize((width, height), Image.BICUBIC)
            self.ground.alpha_composite(shadow, (left, top + LIFT))
            left, top = entry['looks'][look]['place'][:2]
            self.ground.alpha_composite(self.album.load(f'{item}_{look}'), (left, top + LIFT))

    def shine(self):
        """Adds the light that light.py has made, as the game does, but never brighter than white."""
        self.lighten(Image.open(ROOMS / 'rays.webp').convert('RGBA'), RAYS)
        lamp = self.note['items'].get('lamp', {'looks': {}})['looks'].get(self.looks.get('lamp'), {})
        if 'light' in lamp:
            self.lighten(self.album.load(f"lamp_{self.looks['lamp']}_light"), lamp['light'])

    def lighten(self, light, place):
        left, top, width, height = place
        light = np.asarray(light.resize((width, height), Image.BICUBIC)).astype('f4') / 255
        ground = np.asarray(self.ground).astype('f4')
        part = ground[LIFT + top:LIFT + top + height, left:left + width, :3]
        part += (255 - part) * light[..., :3] * light[..., 3:]
        self.ground = Image.fromarray(ground.clip(0, 255).astype('u1'), 'RGBA')


def dressed(name, look):
    """Everything in one look. Things without that look show their first one."""
    items = Album(name).note()['items']
    return Scene(name, {} if look == 'old' else
                 {item: look if str(look) in entry['looks'] else 0 for item, entry in items.items()})


if __name__ == '__main__':
    room = sys.argv[1]
    scenes = [dressed(room, look) for look in ('old', 0, 1, 2)]
    card = scenes[1].ground.crop(CARD)
    corners = Image.new('L', card.size)
    ImageDraw.Draw(corners).rounded_rectangle((0, 0, card.width - 1, card.height - 1), 80, 255)
    card.putalpha(corners)
    Album(room).save('card', card.resize((900, 600), Image.LANCZOS))
    sheet = Image.new('RGB', (4 * 730 - 10, 940), WHITE)
    for i, scene in enumerate(scenes):
        part = scene.ground.crop((0, LIFT, ROOM[0], LIFT + 1880)).convert('RGB')
        sheet.paste(part.resize((720, 940), Image.LANCZOS), (730 * i, 0))
    WORKSHOP.mkdir(parents=True, exist_ok=True)
    sheet.save(WORKSHOP / f'{room}_looks.png')
