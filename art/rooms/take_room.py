"""Takes the pictures of a room: its walls in every look, every item in every look on a clear ground, and their shadows.
All have the same camera and light, so that the game can lay them over each other.

Next to the pictures is a note, with everything in pixels of the room's picture, y downward: the place of each picture,
where it stands (pivot), where its button is (handle), and the polygons for the dashed line and for touches. It also has
a plain model of the room (boxes), which hides the character behind things. places.py adds where she stands and sits.

render.sh starts it with -- ROOM [item ...], with -- ROOM --glance LOOK [item ...] for a coarse picture of the whole
room, or with -- ROOM --places to measure again where people stand and sit, and keep the pictures.
"""
import os
import sys
import time
import tomllib
from contextlib import contextmanager
from importlib import import_module
from pathlib import Path

import bpy
import numpy as np
from mathutils import Vector
from PIL import Image, ImageChops, ImageDraw, ImageFilter

import cloths
import furniture
import palette
import stage
import studio
from album import Album
from outline import around
from paint import WORKSHOP
from places import HOME, places
from upholstery import moved

HERE = Path(__file__).resolve().parent
SHOT = WORKSHOP / f'shot_{os.getpid()}.png'
RAYS, SHADOW_RAYS = 24, 48


def colours(look):
    known = vars(palette) | vars(cloths)
    return {key: known[value] if isinstance(value, str) else value for key, value in look.items()}


def built(build):
    """Calls a function, and returns the objects that it has made."""
    known = set(bpy.data.objects)
    build()
    return [thing for thing in bpy.data.objects if thing not in known]


def models(name):
    """Returns all functions that build something for a room. Those for this room only are in a file of their own."""
    own = f'{name}_things'
    kits = [stage, furniture] + ([import_module(own)] if (HERE / f'{own}.py').exists() else [])
    return {model: build for kit in kits for model, build in vars(kit).items()}


def furnish(kit, item, look):
    look = dict(look)
    model = kit[look.pop('model', 'room')]
    size = {key: item[key] for key in ('wide', 'high') if key in item}
    with moved(item.get('place', (0, 0, 0)), item.get('turn', 0)):
        model(**size, **colours(look))


def looks(item):
    """Returns an item's looks by name. old is the look before anything is bought."""
    return ({'old': item['old']} if 'old' in item else {}) | {str(i): look for i, look in enumerate(item['looks'])}


def surface(part, item, walls):
    """Returns the note about a floor or walls. Their pictures have the size of the room's, and no shadow."""
    wide, high = walls['wide'], walls['high']
    line = {'floor': [(0, 0, 0), (wide, 0, 0), (wide, -wide, 0), (0, -wide, 0)],
            'walls': [(0, -wide, 0), (0, -wide, high), (0, 0, high), (wide, 0, high), (wide, 0, 0), (0, 0, 0)]}[part]
    line = on_screen(line)[:, :2].clip(0, (stage.WIDTH, stage.HEIGHT)).round().astype(int).tolist()
    look = {'place': [0, 0, stage.WIDTH, stage.HEIGHT], 'pivot': item['handle'], 'hit': line}
    return {'depth': ('floor', 'walls').index(part), 'boxes': [], 'looks': dict.fromkeys(looks(item), look),
            'handle': item['handle'], 'ground': [], 'stand': HOME}


def on_screen(points):
    """Converts points to pixels of the picture, and their distance from the camera."""
    camera = bpy.context.scene.camera
    points = np.array([camera.matrix_world.inverted() @ Vector(p) for p in points])
    scale = stage.HEIGHT / 2 / np.tan(camera.data.angle / 2)
    return np.column_stack([stage.WIDTH / 2 - points[:, 0] / points[:, 2] * scale,
                            stage.HEIGHT / 2 + points[:, 1] / points[:, 2] * scale, -points[:, 2]])


def corners(things):
    return np.array([thing.matrix_world @ Vector(corner) for thing in things for corner in thing.bound_box])


def boxes(things, least=0.1, flat=0.15):
    """Returns plain boxes around a thing's parts, which say where it hides the character. Flat things have none."""
    shapes = [corners([thing]) for thing in things if thing.type == 'MESH' and max(thing.dimensions) > least]
    return [shape.round(3).tolist() for shape in shapes if shape[:, 2].max() > flat]


def take(area=None, margin=6):
    """Renders an area (left, top, right, bottom), and returns the picture with the place of its upper left corner."""
    render = bpy.context.scene.render
    render.use_border = render.use_crop_to_border = area is not None
    left, top = 0, 0
    if area is not None:
        area = np.clip(np.array(area) + (-margin, -margin, margin, margin), 0, (stage.WIDTH, stage.HEIGHT) * 2)
        left, top, right, bottom = (int(v) // 4 * 4 for v in area)
        render.border_min_x, render.border_max_x = left / stage.WIDTH, right / stage.WIDTH
        render.border_min_y, render.border_max_y = 1 - bottom / stage.HEIGHT, 1 - top / stage.HEIGHT
    studio.take_picture(SHOT)
    picture = Image.open(SHOT).convert('RGBA')
    SHOT.unlink()
    return picture, left, top


def trim(picture, left, top):
    """Crops a picture to its visible part, and returns it with the place of that part."""
    box = picture.getchannel('A').point(lambda a: 255 * (a > 2)).getbbox()
    return picture.crop(box), [left + box[0], top + box[1], box[2] - box[0], box[3] - box[1]]


def show(things, camera=True, shown=True):
    for thing in things:
        thing.hide_render, thing.visible_camera = not shown, camera


@contextmanager
def standing(things, camera=True):
    """Shows things during a with block. Without camera, only their light and shadow are visible."""
    show(things, camera)
    yield
    show(things, shown=False)


@contextmanager
def shadows(shell):
    """Takes only the shadows on walls and floor during a with block. They are soft: a quarter of the size will do."""
    scene = bpy.context.scene
    plain = bpy.data.materials.get('plain') or bpy.data.materials.new('plain')
    for on, scale, rays in ((True, 25, SHADOW_RAYS), (False, 100, RAYS)):
        bpy.context.view_layer.material_override = plain if on else None
        scene.use_nodes, scene.render.resolution_percentage, scene.cycles.samples = not on, scale, rays
        for thing in shell:
            thing.is_shadow_catcher = thing.visible_camera = on
        if on:
            yield


def below_lamps(picture, left, top, end=2.45, fade=0.25):
    """Lets a shadow fade out on the upper part of the walls: it would dim the little lamps that some looks have."""
    veil = Image.new('L', (stage.WIDTH, stage.HEIGHT), 255)
    for light in np.linspace(255, 0, 26):
        high = end - fade * light / 255
        edge = on_screen([(0, -9, high), (0, 0, high), (9, 0, high)])[:, :2]
        ImageDraw.Draw(veil).polygon([*map(tuple, edge), (stage.WIDTH, 0), (0, 0)], round(light))
    veil = veil.crop((left, top, left + 4 * picture.width, top + 4 * picture.height)).resize(picture.size, Image.BOX)
    picture.putalpha(ImageChops.multiply(picture.getchannel('A'), veil))
    return picture


def tint(picture, blur=1.8, least=22, fade=24, strength=0.66):
    """Doubles the size of a shadow, gives it one colour, and removes its grain and the edge where its picture ends."""
    alpha = picture.getchannel('A').resize((2 * picture.width, 2 * picture.height), Image.BICUBIC)
    dark = np.asarray(alpha.filter(ImageFilter.GaussianBlur(blur))).astype('f4')
    dark = (dark - least).clip(0) * 255 / (255 - least) * strength
    rows, columns = (np.minimum(np.arange(n), np.arange(n)[::-1]).clip(0, fade) / fade for n in dark.shape)
    veil = Image.new('RGBA', dark.shape[::-1], palette.SHADOW)
    veil.putalpha(Image.fromarray((dark * rows[:, None] * columns).astype('u1')))
    return veil


class Room:
    """Everything that a room's file names, built but not shown yet. wanted limits it to some items."""

    def __init__(self, name, wanted, rays, only=None):
        self.plan = tomllib.loads((HERE / 'rooms' / f'{name}.toml').read_text())
        stage.open_stage(rays)
        bpy.context.scene.render.use_persistent_data = True
        bpy.context.scene.render.image_settings.compression = 0  # it is only read once
        kit = models(name)

        def build(thing, which=None):
            return {key: built(lambda: furnish(kit, thing, look)) for key, look in looks(thing).items()
                    if not which or key in which}
        self.shells = {part: build(self.plan[part], only or (wanted and part not in wanted and '0'))
                       for part in ('floor', 'walls') if part in self.plan}
        self.items = {item['name']: (item, build(item, only)) for item in self.plan['item']
                      if not wanted or item['name'] in wanted}
        for kinds in (*self.shells.values(), *(kinds for _, kinds in self.items.values())):
            for things in kinds.values():
                show(things, shown=False)
        for item in self.plan['item']:
            if item['name'] == 'window':
                stage.sunbeam(item['place'])
        stage.without_grain()
        bpy.context.view_layer.update()


def glance(name, look, wanted):
    """A coarse picture of the whole room, to look at while working on it."""
    room = Room(name, wanted, 10, (look, '0'))
    for kinds in room.shells.values():
        show(kinds.get(look, kinds['0']))
    for _, kinds in room.items.values():
        show(kinds.get(look, [] if look == 'old' else kinds['0']))
    bpy.context.scene.render.resolution_percentage = 60
    take()[0].save(WORKSHOP / f'{name}_{look}.png')
    print('Look at', WORKSHOP / f'{name}_{look}.png')


def photograph(name, wanted):
    """Pictures and notes of the whole room, or only of what is wanted."""
    start, album = time.time(), Album(name)
    room = Room(name, wanted, RAYS)
    print(f'{name}: built in {time.time() - start:.0f} s', flush=True)
    camera = bpy.context.scene.camera
    facts = {'width': stage.WIDTH, 'height': stage.HEIGHT, 'floor': room.plan['walls']['wide'],
             'camera': {'matrix': [list(row) for row in camera.matrix_world], 'angle': camera.data.angle,
                        'lamp': list(studio.KEY)}}
    for part, kinds in room.shells.items():
        if wanted and part not in wanted:
            continue
        for key, things in kinds.items():  # the other one gives light and shadow
            rest = [thing for other, kinds in room.shells.items() if other != part
                    for thing in kinds.get(key, kinds['0'])]
            with standing(rest, camera=False), standing(things):
                album.save(f'{part}_{key}', take()[0])
        album.write_down(facts, part, surface(part, room.plan[part], room.plan['walls']))
    shell = [thing for kinds in room.shells.values() for thing in kinds['0'] if 'garland' not in thing]
    depths = [item['name'] for item in room.plan['item']]
    for item, kinds in room.items.values():
        entry = {'depth': 10 + 10 * depths.index(item['name']), 'boxes': boxes(kinds['0']), 'looks': {}}
        for key, things in kinds.items():
            begin = time.time()
            with standing(shell, camera=False):
                entry['looks'][key] = portrait(album, f"{item['name']}_{key}", item['place'], things, shell)
            print(f"{item['name']} {key}: {time.time() - begin:.0f} s", flush=True)
        left, top, width, height = entry['looks']['0']['place']
        entry['handle'] = item.get('handle', [left + width // 2, top + height // 2])
        entry |= places(item, kinds, boxes)
        album.write_down(facts, item['name'], entry)
    for item, entry in album.note()['items'].items():  # a new item may stand behind older ones
        if item in depths:
            album.write_down(facts, item, entry | {'depth': 10 + 10 * depths.index(item)})
    print(f'{name}: {time.time() - start:.0f} s in all')


def walk_through(name):
    """Measures again where people stand and sit in a room, and keeps its pictures."""
    album = Album(name)
    note = album.note()
    room = Room(name, list(note['items']), 1)
    facts = {key: note[key] for key in ('width', 'height')} | {'floor': room.plan['walls']['wide'],
                                                               'camera': note['camera']}
    for part in room.shells:
        album.write_down(facts, part, note['items'][part] | {'ground': [], 'stand': HOME})
    for item, kinds in room.items.values():
        album.write_down(facts, item['name'], note['items'][item['name']] | places(item, kinds, boxes))


def portrait(album, name, place, things, shell):
    """Takes a thing and its shadow, and returns the measurements of both."""
    spots = on_screen(corners(things))
    area = (*spots[:, :2].min(0), *spots[:, :2].max(0))
    with standing(things):
        picture, spot = trim(*take(area))
        album.save(name, picture)
        with shadows(shell):
            show(things, camera=False)
            dark, left, top = take(np.add(area, (-100, -100, 240, 120)))
    dark, shade = trim(tint(below_lamps(dark, left, top)), left / 2, top / 2)
    album.save(f'{name}_shadow', dark)
    left, top, width, height = spot
    alpha, foot = picture.getchannel('A'), on_screen([place])[0]

    def line(reach, slack):
        return (around(alpha, reach, slack) + (left, top)).round().astype(int).tolist()
    return {'place': spot, 'shadow': [round(2 * v) for v in shade],
            'pivot': [round(left + width / 2), round(min(foot[1], top + height))],
            'outline': line(14, 5), 'hit': line(8, 12)}


if __name__ == '__main__':
    room_name, *rest = sys.argv[sys.argv.index('--') + 1:]
    WORKSHOP.mkdir(parents=True, exist_ok=True)
    if rest[:1] == ['--glance']:
        glance(room_name, rest[1], rest[2:])
    elif rest == ['--places']:
        walk_through(room_name)
    else:
        photograph(room_name, rest)
