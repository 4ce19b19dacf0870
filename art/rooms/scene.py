"""Lays a room together as the game does. Writes its card, and a sheet of all its looks for whoever makes it.

render.sh does it after the pictures were taken.
"""
import sys

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

from album import ROOMS, Album
from paint import WORKSHOP, rgb
from palette import SHADOW, WHITE

ROOM, SIZE = (1440, 1920), (1440, 3200)
LIFT = (SIZE[1] - ROOM[1]) // 2
CARD = 0, LIFT + 300, 1440, LIFT + 1260  # what a card shows: the furniture, from wall to wall


class Scene:
    """A room with the looks that were chosen; what is missing stays as it was before."""

    def __init__(self, name, looks):
        self.album = Album(name)
        self.note = self.album.note()
        self.looks = {item: str(looks.get(item, 'old')) for item in self.note['items']}
        self.ground = Image.open(ROOMS / 'outside.jpg').convert('RGBA').resize(SIZE, Image.BICUBIC)
        shell = Image.new('RGBA', ROOM)
        for part in ('floor', 'walls'):
            if part in self.looks:
                shell.alpha_composite(self.album.load(f'{part}_{self.looks[part]}'))
        self.inside = np.zeros(SIZE[::-1], 'f4')
        self.inside[LIFT:LIFT + ROOM[1]] = np.asarray(shell.getchannel('A')) / 255
        under = Image.new('RGBA', SIZE, SHADOW)
        dark = Image.new('L', SIZE)
        dark.paste(shell.getchannel('A').point(lambda a: int(a * 0.55)), (0, LIFT + 46))
        under.putalpha(dark.filter(ImageFilter.GaussianBlur(34)))
        self.ground.alpha_composite(under)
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

    def on_screen(self, points):
        camera = self.note['camera']
        points = np.column_stack([points, np.ones(len(points))]) @ np.linalg.inv(camera['matrix']).T
        scale = ROOM[1] / 2 / np.tan(camera['angle'] / 2)
        return np.column_stack([ROOM[0] / 2 - points[:, 0] / points[:, 2] * scale,
                                LIFT + ROOM[1] / 2 + points[:, 1] / points[:, 2] * scale])

    def shine(self):
        """The light that hangs in the air: rays from the window, a glow around a lamp."""
        window = np.array([(0.05, y, z) for y, z in ((-0.62, 2.2), (-1.62, 2.2), (-1.62, 1.08), (-0.62, 1.08))])
        way = np.array((0.72, -0.40, -0.56))
        rays = np.zeros(SIZE[::-1], 'f4')
        for share in np.linspace(0, 1, 24):
            veil = Image.new('L', SIZE)
            ImageDraw.Draw(veil).polygon([tuple(p) for p in self.on_screen(window + way * 2.6 * share)], fill=255)
            rays += np.asarray(veil) * (0.055 * (1 - 0.75 * share))
        self.lighten(Image.fromarray(rays.clip(0, 255).astype('u1')).filter(ImageFilter.GaussianBlur(18)), '#FFC46A',
                     0.32)
        lamp = self.note['items'].get('lamp', {'looks': {}})['looks'].get(self.looks.get('lamp'))
        if lamp:
            left, top, width, height = lamp['place']
            x, y = np.meshgrid(np.arange(SIZE[0]), np.arange(SIZE[1]))
            far = np.hypot(x - left - width / 2, y - top - LIFT - height * 0.22) / 560
            self.lighten(Image.fromarray((255 * np.clip(1 - far, 0, 1) ** 1.7).astype('u1')), '#FFA040', 0.4)

    def lighten(self, where, colour, strength):
        """Adds light where the room is (the game blends it additively)."""
        ground = np.asarray(self.ground).astype('f4')
        share = np.asarray(where)[..., None] / 255 * strength * self.inside[..., None]
        ground[..., :3] += (255 - ground[..., :3]) * share * rgb(colour)
        self.ground = Image.fromarray(ground.clip(0, 255).astype('u1'), 'RGBA')


def dressed(name, look):
    """Everything in one look; what has no such look shows its first."""
    items = Album(name).note()['items']
    return Scene(name, {} if look == 'old' else
                 {item: look if str(look) in entry['looks'] else 0 for item, entry in items.items()})


if __name__ == '__main__':
    room = sys.argv[1]
    scenes = [dressed(room, look) for look in ('old', 0, 1, 2)]
    Album(room).save('card', scenes[1].ground.crop(CARD).convert('RGB').resize((900, 600), Image.LANCZOS))
    sheet = Image.new('RGB', (4 * 730 - 10, 940), WHITE)
    for i, scene in enumerate(scenes):
        part = scene.ground.crop((0, LIFT, ROOM[0], LIFT + 1880)).convert('RGB')
        sheet.paste(part.resize((720, 940), Image.LANCZOS), (730 * i, 0))
    WORKSHOP.mkdir(parents=True, exist_ok=True)
    sheet.save(WORKSHOP / f'{room}_looks.png')
