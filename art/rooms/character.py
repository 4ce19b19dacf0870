"""The body of Mia, a rabbit who sews. Her moves are in acting.py.

She stands at (0, 0, 0), faces -y, and is 1.2 m high without her ears. She is one mesh with 28 bones and one picture of
colours. Each row of it has a material from shade to light, and the game's shader picks the colour by the angle to the
lamp.

render.sh mia
"""
import bpy
import numpy as np
from mathutils import Vector

import acting
import glb
from acting import BONES
from paint import WORKSHOP
from palette import COCOA, CREAM, YELLOW
from studio import cords, felt, gloss
from upholstery import Pad, leaf, moved, turned

FUR = ('#D69A7C', '#FADBBE', '#FFF1DE')
BLUSH = ('#E86A7C', '#FF9C9C', '#FFC2B4')
DENIM = ('#1C4FB4', '#2F86EE', '#74C4FF')


def oval(place, radii, colours, material=felt, around=18, tilt=(0, 0), turn=0):
    angle = np.linspace(0, np.pi, around // 2 + 1)
    with moved(place, turn, tilt=tilt):
        thing = turned(np.column_stack([-np.cos(angle), np.sin(angle)]), colours, (0, 0, 0), material, around)
        thing.scale = radii


def along(*bones, soft=0.09):
    """Returns a function that says how much each bone moves a point. The next bone takes over softly, within soft
    metres."""
    def weights(points):
        joints = [np.array(BONES[bone][1]) for bone in bones[1:]]
        ways = [np.subtract(BONES[bone][2], BONES[bone][1]) for bone in bones[1:]]
        shares = [np.ones(len(points))]
        for joint, way in zip(joints, ways):
            far = (points - joint) @ (way / np.linalg.norm(way))
            past = np.clip(far / soft + 0.5, 0, 1)
            past = past * past * (3 - 2 * past)
            shares.append(shares[-1] * past)
            shares[-2] = shares[-2] * (1 - past)
        return dict(zip(bones, shares))
    return weights


def limb(a, b, radii, colours, squash=(1, 1), around=16):
    """A stuffed tube with round ends."""
    a, b = np.array(a, float), np.array(b, float)
    long, count = np.linalg.norm(b - a), 9
    t = np.linspace(0, 1, count)
    thick = np.interp(t, np.linspace(0, 1, len(radii)), radii)
    start = [(-thick[0] * np.cos(v), thick[0] * np.sin(v)) for v in np.linspace(0, np.pi / 2, 5)[:-1]]
    end = [(long + thick[-1] * np.sin(v), thick[-1] * np.cos(v)) for v in np.linspace(0, np.pi / 2, 5)[1:]]
    thing = turned([*start, *zip(t * long, thick), *end], colours, a, felt, around, squash)
    thing.rotation_euler = Vector(b - a).to_track_quat('Z', 'Y').to_euler()


def parts():
    """Yields for each part the bones that move it, and the function that builds it."""
    yield along('hips', 'spine'), body
    yield 'spine', tape
    yield 'ribbon', ribbon
    yield 'head', face
    yield 'eyes', eyes
    yield 'lids', lids
    yield 'nose', lambda: oval((0, -0.322, 0.892), (0.034, 0.022, 0.025), BLUSH, gloss, 14)
    yield 'smile', smile
    yield 'mouth', mouth
    for side, name in ((1, 'left'), (-1, 'right')):
        yield f'{name}_brow', lambda: brow(side)
        yield f'{name}_tape', lambda: tape_end(side)
        yield along(f'{name}_ear', f'{name}_ear_tip', soft=0.18), lambda: ear(side)
        yield along(f'{name}_upper_arm', f'{name}_lower_arm'), lambda: arm(side)
        yield along(f'{name}_thigh', f'{name}_shin'), lambda: leg(side)
        yield f'{name}_foot', lambda: oval((side * 0.12, -0.045, 0.062), (0.088, 0.135, 0.066), FUR)


def pear(low, high, radius, heavy, steps=16):
    """The profile of something round that is broader below."""
    angle = np.linspace(0, np.pi, steps)
    return np.column_stack([low + (high - low) * (1 - np.cos(angle)) / 2,
                            radius * np.sin(angle) ** 0.8 * (1 + heavy * np.cos(angle))])


def body():
    turned(pear(0.23, 0.80, 0.228, 0.20, 18), FUR, around=24, material=felt)
    trousers = [(h, r) for h, r in pear(0.215, 0.78, 0.246, 0.27, 24) if h < 0.47]
    turned([*trousers, (0.485, 0.247), (0.50, 0.243), (0.512, 0.232), (0.505, 0.205)], DENIM, around=24, material=felt)
    with moved((0, -0.213, 0.545), tilt=(12, 0)):
        Pad((0.20, 0.035, 0.16), DENIM, soft=0.016, puff=(0, 0.012, 0), seams=(), material=felt, fine=3, bends=1)
    for side in (-1, 1):
        strap = [(side * 0.075, -0.215, 0.60), (side * 0.11, -0.165, 0.69), (side * 0.12, -0.02, 0.745),
                 (side * 0.10, 0.14, 0.66), (side * 0.07, 0.21, 0.50)]
        tubes([strap], 0.020, DENIM)
        oval((side * 0.072, -0.238, 0.60), (0.026, 0.014, 0.026), YELLOW, gloss, 12)
    oval((0, 0.25, 0.37), (0.085, 0.085, 0.085), CREAM, around=14)


def tubes(lines, radius, colours, material=felt, bends=1):
    thing = cords(lines, radius, material(*colours), closed=False)
    thing.data.bevel_resolution = bends
    return thing


def tape():
    """A tape measure, worn as a scarf."""
    angle = np.linspace(0, 2 * np.pi, 25)
    tubes([np.column_stack([0.19 * np.sin(angle), -0.185 * np.cos(angle) - 0.005, 0.705 - 0.022 * np.cos(angle)])],
          0.036, YELLOW)


def marks(places, way):
    """The lines of the tape measure. Every second one is longer."""
    tubes([[np.add(place, np.multiply(way, end)) for end in (0, 0.036 if i % 2 else 0.024)]
           for i, place in enumerate(places)], 0.0045, COCOA, bends=0)


def tape_end(side):
    long, lean = (0.27, -8) if side > 0 else (0.20, 10)
    with moved((side * 0.053, -0.243, 0.685), tilt=(3, lean)):
        Pad((0.072, 0.02, long), YELLOW, (0, -0.012, -long / 2), soft=0.008, puff=0, seams=(), material=felt,
            fine=2, bends=1)
        marks([(-0.030, -0.025, -h) for h in np.arange(0.05, long - 0.01, 0.032)], (1, 0, 0))


def ribbon():
    """The tape that she measures with."""
    with moved(BONES['ribbon'][1]):
        Pad((0.40, 0.014, 0.075), YELLOW, soft=0.006, puff=0, seams=(), material=felt, fine=1, bends=1)
        for side in (-1, 1):  # it is seen from both sides
            marks([(x, side * 0.0085, 0.034) for x in np.arange(-0.175, 0.18, 0.025)], (0, 0, -1))


def face():
    turned(pear(0.71, 1.21, 0.325, 0.13, 20), FUR, (0, 0, 0), felt, 28, (1, 0.86))
    for side in (-1, 1):
        oval((side * 0.052, -0.278, 0.842), (0.066, 0.040, 0.050), CREAM, around=14)
        oval((side * 0.215, -0.212, 0.855), (0.050, 0.016, 0.034), BLUSH, around=12, turn=side * 42)
    for x, lean in ((-0.018, -20), (0.024, 16)):  # a tuft between the ears
        with moved((x, -0.02, 1.17), tilt=(10, lean)):
            leaf(0.105, 0.085, 50, FUR, 0.04, felt, 4, 1)


def front(x, z):
    """Returns y of her face at (x, z), as face() builds it: of her muzzle where it is in front, else of her head."""
    low = 1 - (z - 0.71) / 0.25
    head = (0.325 * (1 - low * low) ** 0.4 * (1 + 0.13 * low)) ** 2 - x * x
    muzzle = 1 - ((abs(x) - 0.052) / 0.066) ** 2 - ((z - 0.842) / 0.050) ** 2
    return min(-0.86 * np.sqrt(max(head, 0)), -0.278 - 0.040 * np.sqrt(muzzle) if muzzle > 0 else 0)


def drawn(line, thick, colours):
    """A line on her face, through places (x, z)."""
    tubes([[(x, front(x, z) - 0.2 * thick, z) for x, z in line]], thick, colours)


def smile():
    for side in (-1, 1):
        line = [(0.004, 0.874), (0.006, 0.858), (0.012, 0.843), (0.026, 0.831), (0.046, 0.826), (0.066, 0.830),
                (0.084, 0.842), (0.096, 0.858)]
        drawn([(side * x, z) for x, z in line], 0.0075, COCOA)


def mouth():
    oval((0, -0.306, 0.818), (0.034, 0.018, 0.030), ('#7A1030', '#9C1C3C', '#B83A50'), around=14)
    oval((0, -0.316, 0.805), (0.022, 0.012, 0.014), BLUSH, around=10)


def brow(side):
    drawn([(side * (0.135 + d), 1.050 + 0.022 * np.cos(d * 45)) for d in (-0.034, -0.017, 0, 0.017, 0.034)], 0.010,
          ('#9A5A3C', '#B8764E', '#D49A6C'))


def eyes():
    for side in (-1, 1):
        with moved((side * 0.135, -0.256, 0.955), side * 22):
            oval((0, 0, 0), (0.053, 0.023, 0.070), ('#1A1030', '#2C1A48', '#5A3F86'), gloss, 18)
            oval((-0.016, -0.020, 0.027), (0.017, 0.008, 0.020), ('#FFFFFF',) * 3, felt, 10)
            oval((0.018, -0.020, -0.025), (0.009, 0.005, 0.010), ('#FFFFFF',) * 3, felt, 8)


def lids():
    """Her eyes when they are closed."""
    for side in (-1, 1):
        drawn([(side * 0.135 + x, 0.945 + 0.030 * np.cos(x * 30)) for x in np.linspace(-0.050, 0.050, 9)], 0.0095,
              COCOA)


def ear(side):
    a, b = (np.array(BONES[f"{'left' if side > 0 else 'right'}_ear{tip}"][k]) for tip, k in (('', 1), ('_tip', 2)))
    lean = np.degrees(np.arctan2(b[0] - a[0], b[2] - a[2]))
    with moved(a - (0, 0, 0.03), tilt=(0, lean)):
        long = np.linalg.norm(b - a) + 0.05
        for wide, deep, high, y, colours in ((0.185, 0.085, long, 0, FUR), (0.112, 0.03, long * 0.78, -0.042, BLUSH)):
            def taper(points, wide=wide, high=high):
                t = np.clip(points[:, 2] / high + 0.5, 0, 1)
                points[:, 0] *= 1.12 * np.sin(np.pi * (0.17 + 0.74 * t)) ** 0.8
                return points
            Pad((wide, deep, high), colours, (0, y, long / 2 + 0.005), soft=deep * 0.49, puff=(0, 0.006, 0), seams=(),
                warp=taper, material=felt, fine=(5, 2, 11), bends=1)


def arm(side):
    a, b = BONES['left_upper_arm'][1], BONES['left_lower_arm'][2]
    limb((side * a[0], 0, a[2]), (side * b[0], 0, b[2]), (0.058, 0.058, 0.062, 0.074), FUR)


def leg(side):
    limb((side * 0.12, 0, 0.34), (side * 0.12, 0, 0.08), (0.105, 0.10, 0.085, 0.075), FUR)
    limb((side * 0.12, 0, 0.35), (side * 0.12, 0, 0.22), (0.115, 0.112, 0.108), DENIM)


# ------------------------------------------------------------------ one mesh

def model():
    """Builds her as one mesh. Returns its data for the glTF file, and the material of each point."""
    parts_of = {name: [] for name in ('POSITION', 'NORMAL', 'JOINTS_0', 'WEIGHTS_0', 'order', 'paint')}
    names, count = list(BONES), 0
    for moves, build in parts():
        known = set(bpy.data.objects)
        build()
        bpy.context.view_layer.update()
        shapes = bpy.context.evaluated_depsgraph_get()
        for thing in [thing for thing in bpy.data.objects if thing not in known]:
            data = bpy.data.meshes.new_from_object(thing.evaluated_get(shapes))
            data.transform(thing.matrix_world)
            data.polygons.foreach_set('use_smooth', [True] * len(data.polygons))
            data.calc_loop_triangles()
            spots = np.array([vertex.co for vertex in data.vertices])
            share = {moves: np.ones(len(spots))} if isinstance(moves, str) else moves(spots)
            joints, weights = np.zeros((2, len(spots), 4))
            for i, (bone, part) in enumerate(share.items()):
                joints[:, i], weights[:, i] = names.index(bone), part
            parts_of['POSITION'].append(glb.upright(spots, 'translation'))
            parts_of['NORMAL'].append(glb.upright([vertex.normal for vertex in data.vertices], 'translation'))
            parts_of['JOINTS_0'].append(joints * (weights > 0))
            parts_of['WEIGHTS_0'].append(weights)
            parts_of['order'].append(np.array([face.vertices for face in data.loop_triangles]) + count)
            parts_of['paint'] += [thing.active_material] * len(spots)
            count += len(spots)
            bpy.data.objects.remove(thing)
    paints = parts_of.pop('paint')
    return {name: np.concatenate(values) for name, values in parts_of.items()}, paints


def colour_rows(paints, file):
    """Saves all her materials in one picture, so that one call draws her. Returns the place of each point in it."""
    kinds = list(dict.fromkeys(paints))
    ramps = []
    for paint in kinds:
        ramp = next(node for node in paint.node_tree.nodes if node.type == 'VALTORGB').color_ramp
        ramps.append([[c ** (1 / 2.2) for c in ramp.evaluate(x)[:3]] for x in (np.arange(64) + 0.5) / 64])
    ramps, which = np.unique(np.round(ramps, 3), axis=0, return_inverse=True)
    sheet = np.ones((len(ramps), 64, 4), 'float32')
    sheet[..., :3] = ramps
    sheet = sheet.repeat(4, 0)
    picture = bpy.data.images.new('colours', 64, len(sheet))
    picture.pixels.foreach_set(sheet.ravel())
    picture.filepath_raw, picture.file_format = str(file), 'PNG'
    picture.save()
    rows = which[[kinds.index(paint) for paint in paints]]
    return np.column_stack([np.full(len(rows), 0.66), 1 - (rows + 0.5) / len(ramps)])


if __name__ == '__main__':
    WORKSHOP.mkdir(parents=True, exist_ok=True)
    bpy.ops.wm.read_factory_settings(use_empty=True)
    mesh, paints = model()
    colours = WORKSHOP / 'mia_colours.png'
    mesh['TEXCOORD_0'] = colour_rows(paints, colours)
    print(len(mesh['POSITION']), 'places,', len(mesh['order']), 'triangles')
    acting.save(WORKSHOP / 'mia.glb', mesh, colours.read_bytes())
