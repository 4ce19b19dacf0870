"""Writes a car as one glTF, with the tree that the game expects: car / part / subpart / markers.

The game finds markers by name: _nut, _handle, _variant, _rotate. Data that is not a place (the way in, groups, cameras)
is stored as extras, named like the fields of the game's records, in the glTF's axes.

A new part of a car:
  1. Its shape: a function in fittings.py, of lathe, cord, pad, block and ball. Round things face z.
  2. In the car: car.part(name, handle, groupIndex=...), then car.subpart(name, shapes, way, pivot, turn, ...). The way
     sets the flight, the direction of the nuts and the exploded view: give neighbours different ones.
  3. Run check.py CAR.glb all. It tells how visible each piece and nut is, and how far a finger drags it.

A new car, copied from a similar one. Use the same name for its file, Car(...) and save(...).
  1. hull: a few ellipsoids, joined softly. Length 3, width 1.9: short, tall cars fit an upright screen best.
  2. Regions: rounded boxes and circles seen from the side, above or the front. skin.panel(region) cuts a cushion, seam
     stitches it, border gives the line for a cord. Leave 0.12 between openings.
  3. Wheels, lamps, seats and bumpers from fittings.py; skin.at finds their places.
  4. Several bodies: a Skin each, convex, and canvas(skin, region, start) gives each its place in the paint sheet.
  5. Surfaces that other pieces of the same part cover later have no baked shadows: see lit in treats.py. A piece that
     opens has no turn, because the game sets its rotation.
  6. Paint: bodies of the look 'canvas', and a part with car.sprayed(...), which replaces them.
  7. Cameras: Standard and Exploded, and one for each piece that is put on by hand.
"""
import json
import math
import os
import struct
import sys

import bpy
import numpy as np
from mathutils import Matrix, Vector
from mathutils.bvhtree import BVHTree

from looks import LOOKS

PLACES, MESHES, EXTRAS = {}, {}, {}
NUT = 0.112  # its length; the head takes the last 0.042


def rgb(colour):
    value = [int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)]
    return [c / 12.92 if c <= 0.04045 else ((c + 0.055) / 1.055) ** 2.4 for c in value]


def axes(v):
    """Converts Blender's axes to the glTF's: y is up, and the car looks along z."""
    return [round(float(c), 4) + 0.0 for c in (v[0], v[2], -v[1])]


def material(look):
    if look in bpy.data.materials:
        return bpy.data.materials[look]
    (shade, body, light), finish = LOOKS[look]
    made = bpy.data.materials.new(look)
    made.use_nodes = True
    made.use_backface_culling = not finish.get('both')
    shader = made.node_tree.nodes['Principled BSDF']
    shader.inputs['Base Color'].default_value = (*rgb(body), 1)
    shader.inputs['Roughness'].default_value = 0.15 + 0.75 * finish['soft']
    made['shade'], made['light'] = shade, light
    for name, value in finish.items():
        if name != 'both':
            made[name] = value
    return made


def colours(look):
    """The settings that a paint needs in the game."""
    return dict(zip(('shade', 'body', 'light'), LOOKS[look][0]), **LOOKS[look][1])


def camera(name, turn, rise, far, at):
    """A setting of the car's camera: degrees around (180 sees its face) and above, distance, the place looked at."""
    return dict(settingsName=name, cameraDistance=-far, verticalAngleRange=dict(min=0, max=45), fov=33,
                startVerticalAngle=rise, startHorizontalAngle=turn, horizontalAngleSpeed=0.2, verticalAngleSpeed=0.15,
                enableRotationCenter=True, rotationCenter=axes(at), changeAnglesAtStart=True)


def pairs(name, turn, rise, far, at):
    """The arguments of camera() for a piece of the left side and for its twin."""
    return {name + 'Left': (turn, rise, far, at), name + 'Right': (360 - turn, rise, far, (-at[0], *at[1:]))}


def group(name, camera_name, looks, replace=None):
    """Looks to choose from, each with its swatch. The looks of a paint replace the one named in replace."""
    return dict(name=name, cameraName=camera_name, variations=[
        dict(uiSpriteColor=LOOKS[look][0][1], **(dict(replace=replace, replaceWith=colours(look)) if replace else {}))
        for look in looks])


def node(name, parent=None, at=(0, 0, 0), turn=None, data=None, **extras):
    """Adds a node to the tree. at and the matrix turn are in the car's space."""
    made = bpy.data.objects.new(name, data)
    bpy.context.scene.collection.objects.link(made)
    made.parent = parent
    place = Matrix.Translation(Vector(at)) @ (Matrix.Identity(3) if turn is None else Matrix(turn.tolist())).to_4x4()
    PLACES[made.name] = place
    made.matrix_basis = (PLACES[parent.name].inverted() if parent else Matrix()) @ place
    EXTRAS[made.name] = extras
    return made


def body(name, shapes, at):
    """Makes one mesh of many shapes, with a slot for every look. at is its origin. The same shapes share a mesh."""
    key = id(shapes), tuple(at)
    if key in MESHES:
        return MESHES[key][0]
    slots = list(dict.fromkeys(s.look for s in shapes))
    start = np.cumsum([0] + [len(s.points) for s in shapes])
    corners = np.concatenate([s.corners + n for s, n in zip(shapes, start)])
    data = bpy.data.meshes.new(name)
    data.from_pydata((np.concatenate([s.points for s in shapes]) - at).tolist(), [], corners.tolist())
    for look in slots:
        data.materials.append(material(look))
    data.polygons.foreach_set('material_index', np.concatenate([[slots.index(s.look)] * len(s.corners)
                                                                for s in shapes]))
    data.polygons.foreach_set('use_smooth', [True] * len(corners))
    data.use_auto_smooth = True
    data.normals_split_custom_set_from_vertices(np.concatenate([s.normals for s in shapes]).tolist())
    if any(s.uv is not None for s in shapes):
        uv = np.concatenate([np.zeros((len(s.corners), 3, 2)) if s.uv is None else s.uv for s in shapes])
        data.uv_layers.new(name='paint').data.foreach_set('uv', uv.ravel())
    MESHES[key] = data, shapes
    return data


def looking(way):
    """The matrix that turns the game's forward axis to a direction."""
    back = -np.asarray(way, float) / np.linalg.norm(way)
    across = np.cross(back, [0, 0, 1.0])
    across = across / np.linalg.norm(across) if np.linalg.norm(across) > 0.01 else np.array([1.0, 0, 0])
    return np.stack([across, back, np.cross(across, back)], -1)


def surface(shapes, at=(0, 0, 0), turn=None):
    """Shapes to shoot rays at, in the car's space."""
    points, corners = [], []
    for s in shapes:
        corners += (s.corners + len(points)).tolist()
        points += (s.points if turn is None else s.points @ turn.T + at).tolist()
    return BVHTree.FromPolygons(points, corners)


class Car:
    """Builds a car. cameras holds the arguments of camera() by name, and groups those of group()."""

    def __init__(self, name, cameras={}, **groups):
        bpy.ops.wm.read_factory_settings(use_empty=True)
        self.cameras = cameras
        self.root = node(name)
        if cameras:
            EXTRAS[name] = dict(cameraSettings=[camera(key, *how) for key, how in cameras.items()],
                                variantGroups=[group(key, *how) for key, how in groups.items()])

    def part(self, name, handle=None, **info):
        """A part that players buy. Its button is at the handle; info holds fields of the game's part record."""
        self.now = node(name, self.root, **info)
        if handle is not None:
            node(name + '_handle', self.now, handle)

    def subpart(self, name, shapes, way=None, at=(0, 0, 0), turn=None, nuts=(), variants={}, group=None, opens=None,
                grip=None, **info):
        """A piece that flies in along way, with its pivot, the places of its nuts and the variants {name: shapes} of a
        group. In a part with confirmEachSubpart the player puts it on by hand and holds it at the grip.

        Shapes are given in the car's space, or in the subpart's own when there is a turn. opens is (axis, degrees, the
        way that its button faces); about y and z the degrees count backwards, since the game mirrors x.
        """
        origin = np.asarray(at, float) if turn is None else np.zeros(3)
        by_hand = EXTRAS[self.now.name].get('confirmEachSubpart')
        if by_hand:
            info = dict(directControl=True, **({} if info.get('removing') else dict(showAtStart=True)), **info)
        if opens:
            info['rotateSettings'] = dict(enabled=True, axis=axes(np.eye(3)['xyz'.index(opens[0])]), initialAngle=0,
                                          outAngle=opens[1])
        made = node(name, self.now, at, turn, body(name, shapes, origin) if shapes else None,
                    **(dict(offset=axes(way)) if way else {}), **info)
        first = [*shapes, *next(iter(variants.values()), [])]
        for i, place in enumerate(nuts):  # a nut that is in is flush; one that will come out shows its head
            out = Vector(way).normalized()
            hit = surface(first, at, turn).ray_cast(Vector(place) + out, -out)[0]
            node(f'{name}_nut{i + 1}', made, hit - out * (NUT - 0.042 if info.get('removing') else NUT + 0.008))
        for i, (kind, more) in enumerate(variants.items()):
            node(f'{name}_{kind}_variant', made, at, turn, body(f'{name}_{kind}', more, origin), groupName=group,
                 index=i)
        if by_hand:
            node(name + '_handle', made, grip or self.grasp(first, at, turn, info['cameraName']))
        if opens:
            node(name + '_rotate', made, at, looking(opens[2]))

    def grasp(self, shapes, at, turn, camera_name):
        """Returns the place where the camera sees the middle of a piece."""
        points = np.concatenate([s.points if turn is None else s.points @ turn.T + at for s in shapes])
        middle = Vector((points.min(0) + points.max(0)) / 2)
        a, b = np.radians(self.cameras[camera_name][:2])
        eye = Vector((np.sin(a) * np.cos(b), np.cos(a) * np.cos(b), np.sin(b))) * 9
        solid = surface(shapes, at, turn)
        return solid.ray_cast(middle + eye, -eye)[0] or solid.find_nearest(middle)[0]

    def sprayed(self, group, *names, **ways):
        """Adds the step in which a part is painted, and the painted subparts. They share the meshes of the bare ones.

        ways gives some of them another direction in the exploded view.
        """
        step = node(self.now.name + '_spray', self.now)
        for name in names:
            bare, place = bpy.data.objects[name], PLACES[name].translation
            EXTRAS[bare.parent.name]['hideWhenAnyActive'] = [self.now.name]
            node('Spray' + name, step, place, None, bare.data)
            kept = {key: value for key, value in EXTRAS[name].items() if key in ('offset', 'rotateSettings')}
            if name in ways:
                kept['offset'] = axes(ways[name])
            done = node('Painted' + name, self.now, place, None, bare.data, groupName=group, **kept)
            if name + '_rotate' in PLACES:
                made = node(f'Painted{name}_rotate', done, place)
                made.matrix_basis = bpy.data.objects[name + '_rotate'].matrix_basis


def shade(rays=40, far=0.9):
    """Bakes shadows into corners and gaps: the colour of a point says how much open air it sees.

    Red, green and blue count all parts that are fitted up to then, alpha only the piece itself.
    """
    bpy.context.view_layer.update()
    there = []  # (part, variant, object) in the order of fitting
    for number, part in enumerate(bpy.data.objects[name] for name in PLACES):
        if part.parent and not part.parent.parent:
            there += [(number, EXTRAS[o.name].get('index', 0), o) for o in part.children_recursive if o.type == 'MESH']
    gone = {o for _, _, o in there if 'removing' in EXTRAS[o.name] or
            {'isDefault', 'hideWhenAnyActive'} <= set(EXTRAS[o.parent.name])}

    def tree(objects):
        points, faces = [], []
        for o in objects:
            faces += [[i + len(points) for i in f.vertices] for f in o.data.polygons]
            points += [o.matrix_world @ v.co for v in o.data.vertices]
        return BVHTree.FromPolygons(points, faces)

    i = np.arange(rays) + 0.5
    z, a = np.sqrt(1 - i / rays), i * math.pi * (3 - 5 ** 0.5)
    dome = np.stack([np.sqrt(1 - z * z) * np.cos(a), np.sqrt(1 - z * z) * np.sin(a), z], -1)
    trees = {}
    for data, shapes in MESHES.values():
        number, look, o = next(t for t in there if t[2].data == data)
        number -= 'removing' in EXTRAS[o.name]  # it is removed before the other pieces of its part arrive
        if (number, look) not in trees:
            trees[number, look] = tree(t for n, variant, t in there if n <= number and t not in gone and (
                '_variant' not in t.name or variant == (look if n == number else 0)))
        normals = np.concatenate([s.normals for s in shapes])
        air = np.concatenate([np.full(len(s.points), -1.0) if s.air is None else s.air for s in shapes])
        seen = np.ones((len(normals), 4))
        for around, channel in ((trees[number, look], 0), (tree([o]), 3)):
            for k, vertex in enumerate(data.vertices):
                if air[k] >= 0:
                    seen[k] = air[k]
                    continue
                n = (o.matrix_world.to_3x3() @ Vector(normals[k])).normalized()
                start, dark = o.matrix_world @ vertex.co + n * 0.012, 0.0
                for way in dome @ np.array(n.to_track_quat('Z', 'Y').to_matrix()).T:
                    hit = around.ray_cast(start, way, far)[3]
                    if hit is not None:
                        dark += 1 - hit / far
                seen[k, channel] = 1 - dark / rays
        seen[:, 1] = seen[:, 2] = seen[:, 0]
        data.color_attributes.new('air', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', seen.ravel())


def finish(path):
    """Adds the extras, because Blender can't store true and false. Also puts the children, which the exporter sorts by
    name, back into the order in which they were made: it is the order of fitting."""
    with open(path, 'rb') as file:
        head, size, kind = file.read(12), *struct.unpack('<I4s', file.read(8))
        tree, rest = json.loads(file.read(size)), file.read()
    order = {name: i for i, name in enumerate(PLACES)}
    for one in tree['nodes']:
        if EXTRAS[one['name']]:
            one['extras'] = EXTRAS[one['name']]
        one.get('children', []).sort(key=lambda child: order[tree['nodes'][child]['name']])
    text = json.dumps(tree, separators=(',', ':')).encode()
    text += b' ' * (-len(text) % 4)
    with open(path, 'wb') as file:
        file.write(head[:8] + struct.pack('<II4s', 20 + len(text) + len(rest), len(text), kind) + text + rest)


def save(name):
    """Writes the glTF into the game's content and says what it holds."""
    path = os.path.join(os.path.dirname(os.path.abspath(__file__)), '../../content/models', name)
    bpy.ops.export_scene.gltf(filepath=path, export_format='GLB', export_extras=True, export_animations=False,
                              export_skins=False, export_morph=False)
    finish(path)
    meshes = [data for data, _ in MESHES.values()]
    print(name, len(meshes), 'meshes', sum(len(m.polygons)
                                           for m in meshes), 'triangles', os.path.getsize(path), 'bytes')
    if 'list' in sys.argv:
        for data in meshes:
            print(f'  {data.name:28}{len(data.polygons):6}')
