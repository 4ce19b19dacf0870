"""Makes the sunbeams in every room and the shadow of the house on the meadow (rays.webp and shadow.webp, next to the
rooms' folders), and a glow for each look of a lamp (ITEM_LOOK_light.webp, with its place in room.json).

The game adds this light to the picture, so it hides nothing. It ends at the edge of the room.

python3 light.py ROOM ...    (after take_room.py)
"""
import sys

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

from album import ROOMS, Album
from paint import rgb

ROOM = (1440, 1920)
COARSE = 4  # light has no edges: a quarter of the size is enough
WINDOW = np.array([(0.05, y, z) for y, z in ((-0.62, 2.2), (-1.62, 2.2), (-1.62, 1.08), (-0.62, 1.08))])
WAY = np.array((0.72, -0.40, -0.56))  # of the evening sun


def on_picture(camera, points):
    points = np.column_stack([points, np.ones(len(points))]) @ np.linalg.inv(camera['matrix']).T
    scale = ROOM[1] / 2 / np.tan(camera['angle'] / 2)
    return np.column_stack([ROOM[0] / 2 - points[:, 0] / points[:, 2] * scale,
                            ROOM[1] / 2 + points[:, 1] / points[:, 2] * scale])


def inside(album):
    """Returns how much of each pixel shows the room, from 0 to 1."""
    items = album.note()['items']
    shell = album.load('walls_0')
    if 'floor' in items:
        shell.alpha_composite(album.load('floor_0'))
    return np.asarray(shell.getchannel('A')) / 255


def shine(where, colour, strength, room):
    """Returns a picture of light in one colour. The game adds it to what is there."""
    share = where * strength * room
    picture = np.dstack([np.broadcast_to(rgb(colour), (*share.shape, 3)), share])
    picture = Image.fromarray((picture * 255 + 0.5).astype('u1'), 'RGBA')
    return picture.resize([size // COARSE for size in picture.size], Image.BOX)


def trimmed(picture):
    """Crops the empty borders, which would cost time to draw. Returns the picture and its place in the room's."""
    left, top, right, bottom = picture.getchannel('A').point(lambda a: 255 * (a > 2)).getbbox()
    place = [COARSE * x for x in (left, top, right - left, bottom - top)]
    return picture.crop((left, top, right, bottom)), place


def rays(album):
    camera, sum_ = album.note()['camera'], np.zeros(ROOM[::-1], 'f4')
    for share in np.linspace(0, 1, 24):
        veil = Image.new('L', ROOM)
        ImageDraw.Draw(veil).polygon([tuple(p) for p in on_picture(camera, WINDOW + WAY * 2.6 * share)], fill=255)
        sum_ += np.asarray(veil) * (0.055 * (1 - 0.75 * share))
    soft = Image.fromarray(sum_.clip(0, 255).astype('u1')).filter(ImageFilter.GaussianBlur(18))
    return shine(np.asarray(soft) / 255, '#FFC46A', 0.32, inside(album))


def shadow(album):
    """The shadow of the house. It is a tenth wider than the room on each side, because it is soft."""
    wide, high = ROOM[0] * 12 // 10, ROOM[1] * 12 // 10
    dark = Image.new('L', (wide, high))
    dark.paste(Image.fromarray((inside(album) * 0.55 * 255).astype('u1')), ((wide - ROOM[0]) // 2, (high - ROOM[1]) // 2))
    picture = Image.new('RGBA', dark.size, '#2A0F2E')
    picture.putalpha(dark.filter(ImageFilter.GaussianBlur(34)))
    return picture.resize((wide // COARSE, high // COARSE), Image.BOX)


def glow(album, place, radius=560):
    left, top, width, height = place
    x, y = np.meshgrid(np.arange(ROOM[0]), np.arange(ROOM[1]))
    far = np.hypot(x - left - width / 2, y - top - height * 0.22) / radius
    return shine(np.clip(1 - far, 0, 1) ** 1.7, '#FFA040', 0.4, inside(album))


for name in sys.argv[1:]:
    album = Album(name)
    note = album.note()
    facts = {key: value for key, value in note.items() if key != 'items'}
    lamp = note['items'].get('lamp')
    for look, measures in lamp['looks'].items() if lamp else ():
        if look == 'old':
            continue
        light, measures['light'] = trimmed(glow(album, measures['place']))
        album.save(f'lamp_{look}_light', light)
    if lamp:
        album.write_down(facts, 'lamp', lamp)
    if name == 'living':  # all rooms have the same walls, and the same window in them
        light, place = trimmed(rays(album))
        light.save(ROOMS / 'rays.webp', quality=90)
        print('content/scenes/Room.json places the rays by their middle:', place)
        shadow(album).save(ROOMS / 'shadow.webp', quality=90)
