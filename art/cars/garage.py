"""The garage: a round sewing box with a padded wall. Things between the camera and the car are not drawn."""
from dataclasses import replace

import numpy as np

from fittings import spool
from model import Car, save, shade
from shapes3d import TURN, Shape, block, cord, facing, grid, lathe, soften, stitches, turn, unit

RADIUS, HIGH, DADO = 4.6, 10.0, 1.15
FELTS = ['felt ' + c for c in ('red', 'orange', 'yellow', 'green', 'blue', 'purple')]


def wall(low, high, columns, rows, look, deep, fine=(0, 0.05, 0.22, 0.78, 0.95)):
    """Pads around the room, buttoned down where they meet; fine says where the mesh of each pad has its points."""
    fine = np.asarray(fine)
    a = (np.arange(columns)[:, None] + fine).ravel() * TURN / columns
    h = np.append((np.arange(rows)[:, None] + fine).ravel(), rows)

    def place(a, h):
        puff = (np.abs(np.sin(a * columns / 2)) * np.abs(np.sin(np.pi * h))) ** 0.5
        r = RADIUS - deep * puff
        return np.stack([r * np.cos(a), r * np.sin(a), low + (high - low) * h / rows], -1)
    a, h = np.meshgrid(a, h)
    step = 0.01
    out = unit(np.cross(place(a, h + step) - place(a, h - step), place(a + step, h) - place(a - step, h)))
    made = grid(place(a, h), out, look, True)
    made.corners = made.corners[:, ::-1]
    return made


def knobs(columns, rows):
    """The buttons where the pads of the wall meet."""
    knob = lathe([(0.06, 0.02), (0.055, 0.06), (0.03, 0.08), (0, 0.085)], 'felt yellow', 10, 0)
    far = lathe([(0.06, 0.02), (0.045, 0.07), (0, 0.085)], 'felt yellow', 6, 0)
    ways = [np.array([-np.cos(a), -np.sin(a), 0]) for a in np.arange(columns) * TURN / columns]
    return [
        (knob if r < 5 else far).moved(-way * RADIUS + [0, 0, DADO + (HIGH - DADO) * r / rows], facing(way))
        for way in ways for r in range(1, rows)
    ]


def strips(shapes, count=12):
    """Cuts things that run around the room into upright pieces. The game leaves out those between camera and car.

    With fewer pieces, the end of the last one left out would be visible.
    """
    for i in range(count):
        cut = []
        for s in shapes:
            x, y, _ = s.points[s.corners].mean(1).T
            mine = s.corners[np.arctan2(y, x) * count // TURN % count == i]
            if len(mine):
                used, corners = np.unique(mine, return_inverse=True)
                cut.append(Shape(s.points[used], s.normals[used], corners.reshape(-1, 3), s.look))
        a = (i + 0.5) * TURN / count
        yield i, cut, (RADIUS * np.cos(a), RADIUS * np.sin(a), 0)


def ring(radius, height, count=72):
    a = np.linspace(0, TURN, count + 1)[:-1]
    return np.stack([radius * np.cos(a), radius * np.sin(a), np.full(count, height)], -1)


def glowing(upper, lower, look, low, high):
    """A flat figure between two lines in the xy plane, which glows brighter from low to high."""
    points = np.stack([np.column_stack([line, np.zeros(len(line))]) for line in (lower, upper)])
    made = grid(points, np.zeros_like(points) + [0, 0, 1], look)
    made.air = np.interp(made.points[:, 1], *zip(*sorted([(low, 0.0), (high, 1.0)])))
    return made


def window(radius=0.95):
    """Sunset over the valley, in a round frame; it faces z."""
    x = np.sin(np.linspace(-1, 1, 25) * TURN / 4) * radius
    arc = np.sqrt(np.maximum(radius ** 2 - x ** 2, 0))
    below = np.stack([x, -arc], -1)

    def land(top, look, low, high, height):
        return glowing(np.stack([x, np.clip(top, -arc, arc)], -1), below, look, low, high).moved((0, 0, height))
    disc = ring(0.30, 0, 24)[:, :2]
    sun = glowing(disc[:13], disc[[0, *range(23, 11, -1)]], 'sun', -0.3, 0.3).moved((0.2, -0.12, 0.01))
    bars = [
        cord([(-a * radius, -b * radius, 0.06), (0, 0, 0.06), (a * radius, b * radius, 0.06)], 0.035, 'frame', sides=6)
        for a, b in ((0, 1), (1, 0))
    ]
    return [
        land(arc, 'sky', 0.9, -0.3, 0), sun,
        land(-0.20 + 0.10 * np.cos(x * 3 + 1), 'hill', -0.8, 0, 0.02),
        land(-0.42 + 0.08 * np.sin(x * 4), 'meadow', -1.0, -0.3, 0.03), *bars,
        cord(ring(radius + 0.03, 0.04, 40), 0.10, 'frame', True, 8),
        cord(ring(radius - 0.06, 0.07, 40), 0.025, 'felt yellow', True, 6)
    ]


def shelf(looks):
    """Spools on a board; it faces z, up is y."""
    board = block((0.82, 0.04, 0.19), 'shelf', 0.6).moved((0, 0, 0.2))
    hangers = [
        cord([(x, -0.22, 0.02), (x, -0.05, 0.06), (x, -0.03, 0.3)], 0.025, 'felt yellow', sides=6) for x in (-0.6, 0.6)
    ]
    stand = turn('x', -90)
    things = [
        s.moved((x, 0.04, 0.2), stand) for x, look in zip((-0.58, -0.22, 0.14), looks)
        for s in spool(look, 0.30 + 0.10 * (x < -0.3))
    ]
    cloths = [
        block((0.19, 0.045, 0.15), look, 0.9).moved((0.56, 0.085 + 0.09 * i, 0.2))
        for i, look in enumerate(looks[::-1][:3])
    ]
    return [board, *hangers, *things, *cloths]


def pennants(start, end, z, looks):
    """Little flags on a string between two directions, in degrees."""
    a = np.radians(np.linspace(start, end, 25))
    sag = z - 0.45 * (1 - np.linspace(-1, 1, 25) ** 2)
    line = np.stack([(RADIUS - 0.25) * np.cos(a), (RADIUS - 0.25) * np.sin(a), sag], -1)
    made = [cord(line, 0.018, 'frame', sides=5)]
    for i, look in enumerate(looks):
        at = line[3 + i * 18 // (len(looks) - 1)]
        inward = unit(-at * [1, 1, 0])
        flag = np.array([(-0.17, 0.0), (0.17, 0.0), (0.12, -0.18), (0.0, -0.40), (-0.12, -0.18)])
        x, up = np.cross([0, 0, 1.0], inward), np.array([0, 0, 1.0])
        edge = at + flag[:, :1] * x + flag[:, 1:] * up
        middle = edge.mean(0) + inward * 0.05
        n = len(edge)
        points = np.concatenate([[middle], edge])
        normals = np.concatenate([[inward], unit(inward + (edge - middle) * 2.0)])
        corners = np.stack([np.zeros(n, int), np.roll(np.arange(n) + 1, -1), np.arange(n) + 1], -1)
        a_, b_, c_ = points[corners[0]]
        if np.cross(b_ - a_, c_ - a_) @ inward < 0:
            corners = corners[:, ::-1]
        made.append(Shape(points, normals, corners, look))
    return made


def on_wall(shapes, degrees, height):
    a = np.radians(degrees)
    way = np.array([-np.cos(a), -np.sin(a), 0])
    at = -way * (RADIUS - 0.30) + [0, 0, height]
    return [s.moved(at, facing(way, (0, 0, 1))) for s in shapes], at


def on_floor(shapes, degrees, radius):
    a = np.radians(degrees)
    at = np.array([radius * np.cos(a), radius * np.sin(a), 0])
    return [s.moved(at, turn('z', degrees)) for s in shapes], at


def tyres():
    rubber = lathe([(0.20, -0.11), (0.33, -0.12), (0.40, -0.07), (0.40, 0.07), (0.33, 0.12), (0.20, 0.11)], 'rubber',
                   24, 1)
    return [
        rubber.moved((dx, dy, 0.12 + 0.235 * i)) for i, (dx, dy) in enumerate(((0, 0), (0.04, -0.03), (-0.03, 0.02)))
    ]


def chest():
    body = block((0.30, 0.46, 0.20), 'felt red', 0.5).moved((0, 0, 0.22))
    lid = block((0.31, 0.47, 0.07), 'felt red', 0.9).moved((0, 0, 0.45))
    grip = cord(soften([(0, -0.16, 0.50), (0, -0.14, 0.62), (0, 0.14, 0.62), (0, 0.16, 0.50)], 1), 0.03, 'frame',
                sides=6)
    locks = [block((0.02, 0.05, 0.06), 'felt yellow', 0.6).moved((-0.31, y, 0.38)) for y in (-0.25, 0.25)]
    return [body, lid, grip, *locks]


def floor(radius=15):
    boards = []
    for x in np.arange(-radius + 0.6, radius, 0.6):
        half = np.sqrt(radius ** 2 - x ** 2)
        across, y = np.array([-0.30, -0.27, 0.27, 0.30]), np.array([-half, half])
        p = np.stack(np.broadcast_arrays(x + across[None], y[:, None], 0.0), -1)
        n = np.broadcast_to(unit(np.array([(-0.5, 0, 1), (0, 0, 1), (0, 0, 1), (0.5, 0, 1)])), p.shape)
        boards.append(replace(grid(p, n, 'boards'), air=np.ones(p.size // 3)))
    return boards


def podium():
    top = lathe([(2.14, 0.0), (2.12, 0.045), (1.95, 0.05), (1.5, 0.05), (0.8, 0.05), (0.0, 0.05)], 'rug', 56, 0)
    top.normals[:] = unit(top.normals * [1, 1, 3])
    return [
        top,
        cord(ring(2.12, 0.035), 0.065, 'frame', True, 8),
        stitches(ring(1.90, 0.052), [0, 0, 1], 'frame', 0.12, 0.09, 0.018),
        cord(ring(1.35, 0.045), 0.018, 'rug', True, 5)
    ]


if __name__ == '__main__':
    room = Car('Garage')
    room.part('Room')
    middle = (DADO + HIGH) / 2  # only tall screens show the part above it
    pads = [wall(DADO, middle, 24, 4, 'wall', 0.20), wall(0, DADO, 24, 1, 'dado', 0.16),
            wall(middle, HIGH, 24, 4, 'wall', 0.20, (0, 0.08, 0.5, 0.92))]
    for i, cut, at in strips(pads):
        room.subpart(f'Wall{i}', cut, at=at)
    room.subpart('Floor', floor() + podium())
    room.part('Trim')
    sides = [125 + 120 * i for i in range(3)]  # opposite the camera that looks at the car's front from its left
    flags = [s for middle in sides for s in pennants(middle - 32, middle + 32, 4.55, FELTS)]
    rails = [cord(ring(RADIUS - 0.08, height), 0.06, 'frame', True, 6) for height in (DADO, 0.06)]
    for i, cut, at in strips(rails + knobs(24, 8) + flags):
        room.subpart(f'Trim{i}', cut, at=at)
    for i, middle in enumerate(sides):
        room.part(f'Side{i}')
        for name, (shapes, at) in {'Window': on_wall(window(), middle, 2.75),
                                   'ShelfLeft': on_wall(shelf(FELTS[i:i + 3]), middle + 26, 2.35),
                                   'ShelfRight': on_wall(shelf(FELTS[3 - i:6 - i]), middle - 26, 2.05),
                                   'Tyres': on_floor(tyres(), middle + 22, 3.75),
                                   'Chest': on_floor(chest(), middle - 21, 3.8)}.items():
            room.subpart(f'{name}{i}', shapes, at=at)
    shade(rays=24, far=0.8)
    save('garage.glb')
