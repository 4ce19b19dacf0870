"""Shows Mia at home: a sheet with two moments of every move, one with her on every seat, and a film, played as the game
plays it: she greets, shows, walks, hops onto the sofa, tries it and falls asleep.

render.sh moves.py living
"""
import sys
from functools import lru_cache

import numpy as np
from PIL import Image

from paint import WORKSHOP
from preview import MODEL, Character, Stage, blend
from scene import LIFT, Scene

BEAT, SPEED, SPIN, FADE = 15, 0.95, 360, 0.2  # pictures, metres and degrees a second; seconds from one move to the next
FLOOR, SOFA, CHAIR = ((3.05, -2.45, 0), 41), ((1.53, -0.92, 0.38), 0), ((1.20, -2.98, 0.38), 70)
FILM = [  # move, seconds, which way she faces, where she goes (walking, that tells how long it takes)
    ('Idle', 0.5, 41), ('Wave', 2.1, 41), ('Point', 2.6, 24), ('Walk', 0, 0, (3.02, -1.36, 0)),
    ('Walk', 0, 0, (1.98, -1.26, 0)), ('Idle', 0.4, 0), ('Hop', 1.0, 0, (1.98, -0.92, 0.38)), ('Bounce', 1.6, 0),
    ('Sit', 3.4, 0), ('Sleep', 3.0, 0)]
SHEET = [  # move, two of its moments, where
    ('Idle', 0.1, 2.2, FLOOR), ('Walk', 0.02, 0.34, FLOOR), ('Wave', 0.20, 1.02, FLOOR), ('Point', 0.18, 1.1, FLOOR),
    ('Talk', 0.35, 1.15, FLOOR), ('Think', 1.0, 2.4, FLOOR), ('Look', 0.9, 2.2, FLOOR), ('Cheer', 0.20, 0.56, FLOOR),
    ('Bend', 0.2, 0.8, FLOOR), ('Reach', 0.25, 1.3, FLOOR), ('Measure', 1.0, 2.5, FLOOR), ('Sniff', 0.9, 1.62, FLOOR),
    ('Shade', 0.9, 2.0, FLOOR), ('Admire', 0.9, 2.1, FLOOR), ('Dip', 0.6, 1.4, FLOOR), ('HopOff', 0.2, 0.36, CHAIR),
    ('Hop', 0.36, 0.64, SOFA), ('Bounce', 0.16, 0.44, SOFA), ('Sit', 0.2, 3.25, CHAIR), ('Sleep', 0.8, 4.0, CHAIR)]
SEATS = (0, SOFA), (1, SOFA), (2, SOFA), (0, CHAIR), (1, CHAIR)  # look, where
ITEMS = 'walls', 'rug', 'window', 'painting', 'shelf', 'lamp', 'sofa', 'plant', 'armchair', 'table'


@lru_cache
def stage(room, fine=2):
    return Stage(room, Character(MODEL), fine)


def together(scene, empty, place, turn, move, share, fine=2):
    """The room with her in it."""
    ground = empty.copy()
    ground.alpha_composite(stage(scene.album.folder.name, fine).draw(place, turn, move, share, scene.looks), (0, LIFT))
    return ground


def steps(mia):
    """Yields her place, her direction and her stance for each picture of the film."""
    place, turn, before = np.array(FLOOR[0], float), FLOOR[1], mia.stance('Idle', 0)
    for move, seconds, towards, *goal in FILM:
        start, goal = place, np.array(goal[0]) if goal else place
        if move == 'Walk':
            x, y, _ = goal - start
            seconds, towards = np.hypot(x, y) / SPEED, np.degrees(np.arctan2(x, -y))
        leap = mia.moves[move].get('extras', {}).get('leap', (0, seconds))
        for now in np.arange(0, seconds, 1 / BEAT):
            turn += np.clip((towards - turn + 180) % 360 - 180, -SPIN / BEAT, SPIN / BEAT)
            place = start + (goal - start) * np.clip((now - leap[0]) / (leap[1] - leap[0]), 0, 1)
            stance = mia.stance(move, now / mia.seconds(move) % 1)
            if move == 'Point':
                stance = mia.stance('Say', now / mia.seconds('Say') % 1, stance)
            if now < FADE:
                stance = blend(before, stance, (now + 1 / BEAT) / (FADE + 1 / BEAT))
            yield place, turn, stance
        before, place = stance, goal


def shot(scene, empty, move, second, place, turn, size):
    """Returns the part of the room around her, at a moment of a move."""
    seconds = stage(scene.album.folder.name).character.seconds(move)
    ground = together(scene, empty, place, turn, move, second / seconds)
    x, y = scene.on_screen([(*place[:2], place[2] + 0.86)])[0]
    part = ground.crop((int(x) - 204, int(y) - 290, int(x) + 204, int(y) + 290)).convert('RGB')
    return part.resize(size, Image.LANCZOS)


def moments(scene, empty, wide=232, high=330):
    sheet = Image.new('RGB', (8 * (wide + 6) + 24, 5 * (high + 10) - 10), '#FFFFFF')
    for i, (move, *seconds, where) in enumerate(SHEET):
        for k, second in enumerate(seconds):
            spot = (i % 4 * 2 + k) * (wide + 6) + i % 4 * 10, i // 4 * (high + 10)
            sheet.paste(shot(scene, empty, move, second, *where, (wide, high)), spot)
    sheet.save(WORKSHOP / 'mia-moves.png')


def seats(name, wide=280, high=398):
    """Saves a sheet that shows whether she fits on each seat."""
    sheet = Image.new('RGB', (5 * (wide + 6) - 6, 2 * (high + 6) - 6), '#FFFFFF')
    for i, (look, where) in enumerate(SEATS):
        scene = Scene(name, dict.fromkeys(ITEMS, 0) | {'sofa' if where is SOFA else 'armchair': look})
        empty = scene.ground
        for k, (move, second) in enumerate((('Sit', 3.2), ('Sleep', 0.8))):
            sheet.paste(shot(scene, empty, move, second, *where, (wide, high)), (i * (wide + 6), k * (high + 6)))
    sheet.save(WORKSHOP / 'mia-sits.png')


def film(scene, empty):
    pictures = []
    for place, turn, stance in steps(stage(scene.album.folder.name, 1).character):
        part = together(scene, empty, place, turn, stance, 0, 1).crop((230, LIFT + 400, 1400, LIFT + 1480))
        pictures.append(part.convert('RGB').resize((585, 540), Image.LANCZOS))
    pictures[0].save(WORKSHOP / 'mia-moves.webp', save_all=True, append_images=pictures[1:], duration=1000 // BEAT,
                     loop=0, quality=70, method=4)


if __name__ == '__main__':
    room = Scene(sys.argv[1], dict.fromkeys(ITEMS, 0))
    empty_room = room.ground
    moments(room, empty_room)
    seats(sys.argv[1])
    film(room, empty_room)
