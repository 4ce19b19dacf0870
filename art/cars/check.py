"""Reads the cars' glTF files and checks that players can see and reach everything that there is to do.

    python3 check.py [roadster.glb] [all]     all: reports every piece, not only the bad ones

Each piece and nut is checked from its own camera, among the pieces that are there at that moment. Its seat, and the
place where it waits outside, must be on the screen, at least MARGIN from the edges, and nothing may hide them. A piece
that opens must cover a hole in the body, and no other piece may stick in it when it is open. The names, the extras, the
budgets and the exploded view are checked, too.
"""
import json
import os
import struct
import sys

import numpy as np

SCREENS, MARGIN = ((1080, 1920), (1080, 2400), (1440, 1920)), 70
LOWER = 96  # how far below the camera's middle the car stands, in pixels
SEEN = 0.5  # the share of a piece that must be visible
NUT, DRAG = 60, 200  # the least width of a nut's head, and the least way of a piece put on by hand, in pixels
MARKS = ('_nut', '_handle', '_variant', '_rotate', '_collider', '_ignore')
FLAGS = ('isDefault', 'confirmEachSubpart', 'removing', 'directControl', 'showAtStart', 'suspendExploding')
problems, told = [], 'all' in sys.argv


def say(good, text):
    if not good:
        problems.append(text)
    if told or not good:
        print('  ' if good else '! ', text)


def matrix(x, y, z, w):
    """The rotation matrix of a quaternion."""
    return np.array([[1 - 2 * (y * y + z * z), 2 * (x * y - w * z), 2 * (x * z + w * y)],
                     [2 * (x * y + w * z), 1 - 2 * (x * x + z * z), 2 * (y * z - w * x)],
                     [2 * (x * z - w * y), 2 * (y * z + w * x), 1 - 2 * (x * x + y * y)]])


class Node:
    def __init__(self, one, load):
        self.name, self.extras, self.parent = one['name'], one.get('extras', {}), None
        self.at = np.array(one.get('translation', (0, 0, 0)), float)
        self.turn = matrix(*one.get('rotation', (0, 0, 0, 1)))
        self.mesh, self.children = load(one['mesh']) if 'mesh' in one else None, []

    def world(self, p=(0, 0, 0)):
        p = np.asarray(p) @ self.turn.T + self.at
        return self.parent.world(p) if self.parent else p

    def below(self):
        return [self] + [n for child in self.children for n in child.below()]

    def triangles(self, look=0):
        """Returns the piece's triangles with the chosen look, in the car's space."""
        found = [n.world(n.mesh) for n in self.below() if n.mesh is not None and n.extras.get('index', look) == look]
        return np.concatenate(found) if found else np.zeros((0, 3, 3))


def read(path):
    with open(path, 'rb') as file:
        size, = struct.unpack('<12xI4x', file.read(20))
        tree, data = json.loads(file.read(size)), file.read()[8:]

    def numbers(index, kind, wide):
        """Reads an accessor. kind is the type of its numbers, except that whole numbers may take four bytes."""
        a = tree['accessors'][index]
        kind = '<u4' if a['componentType'] == 5125 else kind
        start = tree['bufferViews'][a['bufferView']].get('byteOffset', 0) + a.get('byteOffset', 0)
        return np.frombuffer(data, kind, a['count'] * wide, start).reshape(-1, wide)

    def load(mesh):
        parts = []
        for p in tree['meshes'][mesh]['primitives']:
            corners = numbers(p['indices'], '<u2', 1)
            parts.append(numbers(p['attributes']['POSITION'], '<f4', 3)[corners[:, 0]])
        return np.concatenate(parts).reshape(-1, 3, 3).astype(float)
    nodes = [Node(one, load) for one in tree['nodes']]
    for node, one in zip(nodes, tree['nodes']):
        node.children = [nodes[i] for i in one.get('children', ())]
        for child in node.children:
            child.parent = node
    return tree, numbers, next(n for n in nodes if n.parent is None), {n.name: n for n in nodes}


class View:
    def __init__(self, how):
        a, b = np.radians([how['startHorizontalAngle'], how['startVerticalAngle']])
        self.back = np.array([np.sin(a) * np.cos(b), np.sin(b), -np.cos(a) * np.cos(b)])
        self.eye = np.array(how['rotationCenter']) - how['cameraDistance'] * self.back
        self.right = np.cross([0, 1, 0], self.back) / np.cos(b)
        self.up, self.scale = np.cross(self.back, self.right), 960 / np.tan(np.radians(how['fov'] / 2))

    def place(self, p):
        """Places on the screen, in pixels from its middle."""
        p = np.asarray(p) - self.eye
        return np.stack([p @ self.right, p @ self.up], -1) * self.scale / -(p @ self.back)[..., None] - [0, LOWER]

    def blocked(self, points, triangles):
        """Tells which points the triangles hide."""
        hidden = np.zeros(len(points), bool)
        if not len(triangles):
            return hidden
        a, b, c = triangles[:, 0], triangles[:, 1] - triangles[:, 0], triangles[:, 2] - triangles[:, 0]
        q = self.eye - a
        side = np.cross(q, b)
        far = (c * side).sum(-1)
        for i, way in enumerate(points - self.eye):
            p = np.cross(way, c)
            area = (b * p).sum(-1)
            with np.errstate(divide='ignore', invalid='ignore'):
                u, v, t = (q * p).sum(-1) / area, side @ way / area, far / area
            hidden[i] = ((u >= 0) & (v >= 0) & (u + v <= 1) & (t > 0) & (t < 0.995)).any()
        return hidden


def room(view, points):
    """How far inside the narrowest screen the points lie, in pixels."""
    spots = view.place(np.reshape(points, (-1, 3)))
    return min((np.array(screen) / 2 - np.abs(spots)).min() for screen in SCREENS)


def front(view, triangles, count=60):
    """Returns some points of a body that the body itself doesn't hide."""
    middle, normal = triangles.mean(1), np.cross(triangles[:, 1] - triangles[:, 0], triangles[:, 2] - triangles[:, 0])
    size = np.linalg.norm(normal, axis=1)
    ahead = (normal * (view.eye - middle)).sum(-1) > 0
    pick = np.random.default_rng(1).choice(len(middle), count * 2, p=size * ahead / (size * ahead).sum())
    points = middle[pick]
    return points[~view.blocked(points, triangles)][:count]


def fits(piece, view, there):
    """Checks one piece with its nuts, at the moment when it is fitted."""
    offset, by_hand = np.array(piece.extras['offset']), piece.extras.get('directControl')
    handle = next((n for n in piece.children if n.name.endswith('_handle') and '_variant' not in n.name), piece)
    seat, own = handle.world(), piece.triangles()
    around = np.concatenate([n.triangles() for n in there if n is not piece] or [own[:0]])
    edge = room(view, [seat, seat + offset])
    spots = front(view, own)
    seen = 1 - view.blocked(spots, around).mean()
    out = 1 - view.blocked(spots + offset, around).mean()
    far = np.linalg.norm(np.subtract(*view.place([seat, seat + offset])))
    hidden = view.blocked(np.array([seat, seat + offset]), around).any()
    whole = (room(view, own), room(view, own + offset))
    say(edge >= MARGIN and not hidden and seen >= SEEN and (far >= DRAG or not by_hand),
        f'{piece.name:22} {edge:4.0f} px from the edge, seen {seen:4.0%}, outside {out:4.0%}, way {far:4.0f} px'
        f', whole piece {whole[0]:4.0f} and {whole[1]:4.0f} px inside' + (', handle hidden' if hidden else ''))
    way = offset / np.linalg.norm(offset)
    for nut in piece.children:
        if '_nut' not in nut.name:
            continue
        tip = nut.world()
        mouth, head = tip + way * 0.122, tip + way * 0.224  # where the nut goes in, and its head while it sticks out
        side = np.cross(way, view.back)
        rim = [head + s * 0.055 * side / np.linalg.norm(side) for s in (-1, 1)]
        wide = np.linalg.norm(np.subtract(*view.place(rim))) * 0.061 / 0.055
        edge = room(view, [tip, mouth, head])
        hidden = view.blocked(np.array([mouth, head, *rim]), np.concatenate([around, own])).any()
        say(edge >= MARGIN and not hidden and wide >= NUT,
            f'{nut.name:22} {edge:4.0f} px from the edge, {wide:3.0f} px wide' + (', hidden' if hidden else ''))


def build(car):
    """Puts the car together, piece by piece."""
    cameras = {how['settingsName']: View(how) for how in car.extras['cameraSettings']}
    parts = [part for part in car.children if '_' not in part.name]
    owned = [part for part in parts if part.extras.get('isDefault')]

    def shown(part):
        return not any(o.name in part.extras.get('hideWhenAnyActive', ()) for o in owned)

    def pieces(part):
        return [n for n in part.children if not any(mark in n.name.lower() for mark in (*MARKS, '_spray'))]
    for part in parts:
        if part in owned:
            continue
        view = cameras[part.extras.get('cameraName', 'Standard')]
        owned.append(part)
        there = [n for p in owned if p is not part and shown(p) for n in pieces(p) if not n.extras.get('removing')]
        mine = pieces(part)
        if part.extras.get('confirmEachSubpart'):
            there += [n for n in mine if n.extras.get('removing')]
        elif not any(n.name.endswith('_spray') for n in part.children):
            there += mine
        for piece in mine:
            if any(n.name.endswith('_spray') for n in part.children):
                continue
            view = cameras[piece.extras['cameraName']] if 'cameraName' in piece.extras else view
            fits(piece, view, there)
            if piece.extras.get('removing'):
                there.remove(piece)
            elif piece not in there:
                there.append(piece)
    whole = [n for p in owned if shown(p) for n in pieces(p) if not n.extras.get('removing')]
    return whole


def cuts(one, other):
    """Returns the places where the edges of one body go through the other."""
    found = []
    for edges, faces in ((one, other), (other, one)):
        i, j = np.nonzero(((edges.min(1)[:, None] <= faces.max(1)) & (edges.max(1)[:, None] >= faces.min(1))).all(-1))
        start, b, c = edges[i] - faces[j, :1], faces[j, 1] - faces[j, 0], faces[j, 2] - faces[j, 0]
        for k in range(3):
            way = start[:, k - 2] - start[:, k]
            p, q = np.cross(way, c), np.cross(start[:, k], b)
            with np.errstate(divide='ignore', invalid='ignore'):
                u, v, t = np.array([(start[:, k] * p).sum(-1), (way * q).sum(-1), (c * q).sum(-1)]) / (b * p).sum(-1)
            through = (u >= 0) & (v >= 0) & (u + v <= 1) & (t >= 0) & (t <= 1)
            found.append((edges[i, k] + way * t[:, None])[through])
    return np.concatenate(found)


def lids(whole):
    """Checks the parts that open, as seen from in front of their buttons."""
    for piece in whole:
        button = next((n for n in piece.children if n.name.endswith('_rotate')), None)
        if button is None:
            continue
        out, axis = button.turn[:, 2], np.array(piece.extras['rotateSettings']['axis'])
        if abs(axis @ out) > 0.7:
            continue  # it only turns, like a winding key
        shut, around = piece.triangles(), np.concatenate([n.triangles() for n in whole if n is not piece])
        view = View(dict(startHorizontalAngle=np.degrees(np.arctan2(out[0], -out[2])), cameraDistance=-5, fov=33,
                         startVerticalAngle=np.degrees(np.arcsin(out[1])), rotationCenter=shut.mean((0, 1))))
        hole = 1 - view.blocked(front(view, shut) - 0.1 * out, around).mean()
        angle = np.radians(piece.extras['rotateSettings']['outAngle']) * (1 if axis[0] else -1)  # the game mirrors x
        piece.turn = matrix(*axis * np.sin(angle / 2), np.cos(angle / 2))
        wide = piece.triangles()
        free = 1 - view.blocked(front(view, wide), around).mean()
        near = ((around.max(1) > wide.min((0, 1))) & (around.min(1) < wide.max((0, 1)))).all(-1)
        cut = cuts(wide, around[near])
        piece.turn = np.eye(3)
        say(hole >= 0.5 and free >= 0.9 and not len(cut),
            f'{piece.name:22} {hole:4.0%} of it covers a hole, {free:4.0%} of it is free once it is open'
            + (f', but something sticks in it at {cut.mean(0).round(2)}' if len(cut) else ''))


def apart(car, whole):
    """Checks the exploded view from all sides."""
    points = []
    for piece in whole:
        way = np.array(piece.extras['offset'], float)
        moved = 0 if piece.parent.extras.get('suspendExploding') else 0.95 * way / np.linalg.norm(way)
        points.append(piece.triangles().reshape(-1, 3)[::7] + moved)
    points, least = np.concatenate(points), {}
    cameras = {how['settingsName']: how for how in car.extras['cameraSettings']}
    for name, shape in (('Standard', np.concatenate([p.triangles().reshape(-1, 3)[::7] for p in whole])),
                        ('Exploded', points)):
        least[name] = 1e9
        for turn in range(0, 360, 10):
            view = View(dict(cameras[name], startHorizontalAngle=turn))
            least[name] = min(least[name], room(view, shape))
        say(least[name] > 0, f'{name} view, turned all around: {least[name]:.0f} px inside')


def islands(tree, numbers, named):
    """Checks that no two places of the body share one in the paint sheet, where a stroke would paint both."""
    share, texels, places = np.random.default_rng(1).dirichlet([1, 1, 1], 12), [], []
    for one in tree['nodes']:
        if one['name'].startswith('Spray') and 'mesh' in one:
            p = tree['meshes'][one['mesh']]['primitives'][0]  # the canvas
            corners = numbers(p['indices'], '<u2', 1).reshape(-1, 3)
            sheet = share @ numbers(p['attributes']['TEXCOORD_0'], '<f4', 2)[corners]
            body = share @ numbers(p['attributes']['POSITION'], '<f4', 3)[corners]
            texels.append(sheet.reshape(-1, 2) * 512 // 1 @ [1, 512])
            places.append(named[one['name']].world(body.reshape(-1, 3)))
    if not texels:
        return  # nothing of it is sprayed
    order = np.argsort(np.concatenate(texels))
    texels, places = np.concatenate(texels)[order], np.concatenate(places)[order]
    start = np.flatnonzero(np.diff(texels, prepend=-1))
    wide = (np.maximum.reduceat(places, start) - np.minimum.reduceat(places, start)).max(1)
    shared = (wide > 0.15).mean()
    say(shared < 0.002, f'{shared:.1%} of the paint sheet belongs to two places')


def records(tree, car, named):
    """Checks the names that the extras refer to, and the budgets."""
    cameras = {how['settingsName'] for how in car.extras['cameraSettings']}
    groups = {g['name']: len(g['variations']) for g in car.extras['variantGroups']}
    speak = dict(cameraName=cameras, groupName=groups, variantGroupToShowAfterPurchase=groups)
    for name, e in ((node.name, node.extras) for node in named.values()):
        unknown = [e[key] for key in speak if key in e and e[key] not in speak[key]]
        flags = [key for key in FLAGS if e.get(key, True) is not True]
        closed = 'rotateSettings' in e and not (e['rotateSettings']['enabled'] is True and name + '_rotate' in named)
        beyond = 'groupName' in e and e.get('index', 0) >= groups.get(e['groupName'], 9)
        if unknown or flags or closed or beyond:
            say(False, f'{name}: unknown {unknown}, not true {flags}, no button {closed}, no such look {beyond}')
    open_now = {}
    for part in car.children:
        if not part.extras.get('isDefault'):
            open_now[part.extras['groupIndex']] = open_now.get(part.extras['groupIndex'], 0) + 1
    say(max(open_now.values()) <= 3 and sorted(open_now) == list(range(len(open_now))), f'parts a group: {open_now}')
    say(True, f'{sum(open_now.values())} parts')
    corners = sum(tree['accessors'][p['indices']]['count'] for mesh in tree['meshes'] for p in mesh['primitives'])
    slots = max(len(mesh['primitives']) for mesh in tree['meshes'])
    say(corners // 3 <= 60000 and slots <= 6, f'{corners // 3} triangles, {slots} slots a mesh')


folder = os.path.join(os.path.dirname(os.path.abspath(__file__)), '../../content/models')
for path in [p for p in sys.argv[1:] if p != 'all'] or sorted(p for p in os.listdir(folder) if p.endswith('.glb')):
    tree, numbers, car, named = read(os.path.join(folder, path))
    if 'cameraSettings' not in car.extras:
        continue  # Mia, garage and tools
    print(path)
    records(tree, car, named)
    islands(tree, numbers, named)
    whole = build(car)
    lids(whole)
    apart(car, whole)
print(len(problems), 'problems')
sys.exit(bool(problems))
