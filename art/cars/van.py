"""The van: a room on wheels. It is furnished before it has walls, and its roof is pulled up into a tent."""
import sys
from dataclasses import replace

import numpy as np

from fittings import (both, bottom, bumpers, head_lamp, hubs, pleats, quilt, spool, steering_wheel, tail_lamp, tufts,
                      tyre, underside, well)
from looks import LOOKS
from model import Car, pairs, save, shade
from shapes3d import (Skin, across, ball, block, box2, cord, ellipsoid, facing, grid, join, lathe, meet, pad, soften,
                      stitches, stretch, turn, unit)

FRONT, REAR, WHEEL, TRACK, BELT = -0.84, 0.84, 0.37, 0.72, 0.95
ROWS = (-0.70, 0.0, 0.70)  # the middles of the side windows
FLOOR, LIFT = 0.485, 0.47  # the height of the floor, and how far the roof comes up
SIDES = (('Left', 1), ('Right', -1))
LOOKS['canvas'] = (('#A8684A', '#DDAE7E', '#F7D9B0'), LOOKS['canvas'][1])  # darker, since cream parts aren't painted


# ---- the body and what is cut from it

def left(p):
    return np.stack([np.abs(p[:, 0]), p[:, 1], p[:, 2]], -1)


def hull(p):
    p = left(p)
    body = ellipsoid(p, (0, 0.02, 0.92), (0.84, 1.40, 0.70), 3.4)
    return join(body, ellipsoid(p, (0, 0, 0.58), (0.90, 1.46, 0.34), 3.4), 0.14)


skin = Skin(hull, (-0.92, -1.48, 0.2), (0.92, 1.48, 1.64), 0.07)


def arch(p, axle):
    return meet(np.hypot(p[:, 1] - axle, p[:, 2] - WHEEL) - 0.45, 0.35 - np.abs(p[:, 0]))


def pane(p, y):
    return meet(box2(p[:, 1], p[:, 2], (y, 1.27), (0.27, 0.17), 0.10), 0.2 - p[:, 0])


def windows(p):
    """The windows of the left side."""
    return np.min([pane(p, y) for y in ROWS], 0)


def front(p):
    return meet(box2(p[:, 0], p[:, 2], (0, 1.27), (0.56, 0.17), 0.12), p[:, 1] + 0.7)


def back(p):
    return meet(box2(p[:, 0], p[:, 2], (0, 1.27), (0.46, 0.15), 0.12), 0.7 - p[:, 1])


def hatch(p):
    """The opening in the roof."""
    return meet(box2(p[:, 0], p[:, 1], (0, 0.10), (0.50, 0.82), 0.22), 1.2 - p[:, 2])


def door(p):  # the left one; level() cuts it off above and below
    return meet(box2(p[:, 1], p[:, 2], (0, 0.695), (0.27, 0.355), 0.05), 0.2 - p[:, 0])


def level(shape, low, high):
    """Cuts a panel off straight at two heights. Its own round corners would leave a hole below the belt."""
    return replace(shape, points=np.clip(shape.points, (-9, -9, low), (9, 9, high)))


def lower(p):
    p = left(p)
    gap = 0.001 - box2(p[:, 1], p[:, 0], (0, 0.8), (0.27, 0.6), 0.01)  # the doors are as high as this panel
    return meet(0.33 - p[:, 2], p[:, 2] - BELT - 0.06, gap, -arch(p, FRONT), -arch(p, REAR), soft=0.04)


def upper(p):
    return meet(BELT + 0.024 - p[:, 2], -front(p), -back(p), -windows(left(p)), 0.006 - hatch(p), soft=0.02)


def curtain(y, side):
    """A curtain that is tied back to one side of its window."""
    line = soften([(3, y + side * far, z) for far, z in ((0.13, 1.40), (0.20, 1.31), (0.215, 1.24), (0.20, 1.14))], 1)
    return cord(skin.at(line, (-1, 0, 0))[0], [0.045, 0.045, 0.035, 0.028, 0.028, 0.035], 'berry', sides=6)


def bodywork():
    one = [skin.panel(lambda p, y=y: pane(p, y), 'pane', 0.015, 0.012) for y in ROWS]
    one += [curtain(y, side) for y in ROWS for side in (-1, 1)]
    one += [cord(stretch(line, line[:, 2] > 0.39), 0.022, 'roof', sides=6) for axle in (FRONT, REAR)
            for line in skin.border(lambda p: meet(arch(p, axle), 0.2 - p[:, 0]))[:1]]
    one += [cord([(0.82, -0.38, 0.34), (0.84, 0, 0.335), (0.82, 0.38, 0.34)], 0.05, 'roof')]
    one += [bottom((0.56, 0.80), (-0.38, 0.38), 0.36), bottom((0.35, 0.56), (-0.65, 0.65), 0.36)]
    one += [well(skin, axle, WHEEL, 0.46, 0.555) for axle in (FRONT, REAR)]
    at, out = (v[0] for v in skin.at([(0, -3, 0.74)], (0, 1, 0)))
    knob = [lathe([(0.13, 0), (0.135, 0.03), (0.115, 0.045), (0.095, 0.03), (0, 0.035)], 'brass', 24, 1)]
    knob += [ball(0.02, 'lining', 0.35, 8).moved((x, y, 0.036)) for x in (-0.035, 0.035) for y in (-0.035, 0.035)]
    return [level(skin.panel(lower, 'canvas'), 0, BELT), skin.panel(upper, 'roof', 0.015), *both(one),
            *(skin.panel(region, 'pane', 0.015, 0.012) for region in (front, back)),
            cord(skin.border(lambda p: BELT - p[:, 2])[0], 0.032, 'roof', True, 6),
            cord(skin.border(hatch, 0.03)[0][::2], 0.030, 'roof', True, 6), *(s.moved(at, facing(out)) for s in knob)]


def tent():
    """The lid of the hatch, and the striped cloth below it; modelled as they are when the roof is up."""
    lid = [skin.panel(hatch, 'canvas', 0.04, 0.02), skin.seam(hatch, 0.10, edge=0.04, puff=0.02)]
    edge = skin.border(hatch, -0.06)[0]
    walk = np.append(0, np.cumsum(np.linalg.norm(edge - np.roll(edge, -1, 0), axis=1)))
    spots = np.linspace(0, walk[-1], 61)[:-1]
    edge = np.stack([np.interp(spots, walk, np.append(edge[:, i], edge[0, i])) for i in range(3)], -1)
    out = np.cross(np.roll(edge, -1, 0) - np.roll(edge, 1, 0), [0, 0, 1.0])
    out = unit(out * np.sign((out * (edge - edge.mean(0))).sum()))
    height, belly = np.linspace(1.42, 1.555 + LIFT, 5), np.array([0, 0.022, 0.03, 0.022, 0])
    points = edge * [1, 1, 0] + out * belly[:, None, None] + height[:, None, None] * np.array([0, 0, 1.0])
    if np.cross(edge[1] - edge[0], [0, 0, 1]) @ out[0] < 0:
        points, out = points[:, ::-1], out[::-1]
    points, out = np.concatenate([points, points[:, :1]], 1), np.concatenate([out, out[:1]])
    cloth = [grid(points[:, i:i + 3], np.broadcast_to(out[i:i + 3], (5, 3, 3)), look)
             for i, look in zip(range(0, 60, 2), ('leather', 'berry') * 15)]
    light = [lathe([(0.15, -0.04), (0.15, 0.015), (0.13, 0.035), (0.11, 0.02)], 'leather', 24, 1),
             lathe([(0.12, 0.016), (0.07, 0.026), (0, 0.03)], 'lamp', 18, 0)]
    middle = 1.60 + LIFT / 2 - 0.02
    lights = [s.moved((0.455, y, middle), facing((1, 0, 0))) for y in (-0.26, 0.46) for s in light]
    ends = [s.moved((0, 0.10 + way * 0.775, middle), facing((0, way, 0))) for way in (-1, 1) for s in light]
    return [s.moved((0, 0, LIFT)) for s in lid] + cloth + both(lights) + ends


# ---- the room

def floor():
    """A floor of planks; the outer ones end at the wheels."""
    planks = [block((0.115, 1.16 if abs(x) < 0.3 else 0.38, 0.02), look, 0.6).moved((x, 0.01, FLOOR - 0.02))
              for x, look in zip(np.linspace(-0.48, 0.48, 5), ('wood', 'shelf') * 3)]
    beams = [block((0.05, 0.40, 0.07), 'shelf', 0.4).moved((x, 0.01, FLOOR - 0.10)) for x in (-0.44, 0.44)]
    return underside(FRONT, REAR, WHEEL, TRACK, 'gold') + planks + beams


def cushion(half, look, edge, pattern, at, tilt=0.0, thick=0.09):
    """A pad with its cord."""
    cloth, line = pad(*half, thick, look, pattern, cells=(28, 14) if pattern else (12, 8))
    return [s.moved(at, turn('x', tilt)) for s in (*cloth, cord(line[::2], 0.017, edge, True, 6))]


def bench():
    foot = block((0.46, 0.15, 0.08), 'wood', 0.4).moved((0, -0.52, FLOOR + 0.08))
    return [foot, *cushion((0.52, 0.20), 'tan', 'leather', pleats, (0, -0.54, FLOOR + 0.22), -6),
            *cushion((0.52, 0.24), 'tan', 'leather', pleats, (0, -0.32, FLOOR + 0.47), 76)]


def driving():
    at = np.array([0.25, -0.84, 1.04])
    column = cord([(0.25, -1.04, FLOOR), (0.25, -0.95, 0.78), at], 0.026, 'steel')
    return [column, *(s.moved(at, facing((0, 0.55, 0.8))) for s in steering_wheel(0.18)[:-1])]


def bed():
    box = block((0.50, 0.44, 0.12), 'wood', 0.25).moved((0, 0.72, FLOOR + 0.12))
    mattress = block((0.49, 0.43, 0.07), 'leather', 0.9).moved((0, 0.72, FLOOR + 0.30))
    mattress.air = np.full(len(mattress.points), 0.9)  # a baked shadow would show the blanket before it is there
    pillows = [s for x in (-0.24, 0.24)
               for s in cushion((0.20, 0.12), 'leather', 'thread', None, (x, 0.99, FLOOR + 0.42), 18, 0.07)]
    return [box, mattress, *pillows]


def blankets():
    return {name: cushion((0.50, 0.30), look, 'leather', pattern, (0, 0.58, FLOOR + 0.37), 0, 0.08)
            for name, look, pattern in (('quilt', 'sea', quilt), ('tufts', 'berry', tufts), ('pleats', 'plum', pleats))}


def kitchen():
    """A cupboard that looks to the left, and a kettle on it."""
    x, y, top = -0.36, -0.02, FLOOR + 0.42
    kettle = [lathe([(0, 0), (0.085, 0), (0.10, 0.03), (0.085, 0.10), (0.04, 0.13), (0, 0.135)], 'red', 16, 1),
              ball(0.018, 'brass', 1, 8).moved((0, 0, 0.145)),
              cord(soften([(0, -0.08, 0.08), (0, -0.08, 0.20), (0, 0.08, 0.20), (0, 0.08, 0.08)], 2), 0.012, 'brass',
                   sides=6),
              cord([(0.07, 0, 0.05), (0.12, 0, 0.08), (0.15, 0, 0.13)], [0.03, 0.022, 0.016], 'red', sides=8)]
    doors = [block((0.012, 0.10, 0.14), 'sea', 0.8).moved((x + 0.15, y + s * 0.115, FLOOR + 0.20)) for s in (-1, 1)]
    knobs = [ball(0.018, 'brass', 0.8, 8).moved((x + 0.17, y + s * 0.035, FLOOR + 0.25)) for s in (-1, 1)]
    return [block((0.15, 0.24, 0.20), 'wood', 0.3).moved((x, y, FLOOR + 0.20)),
            block((0.17, 0.26, 0.02), 'cream', 0.8).moved((x, y, top)), *doors, *knobs,
            *(s.moved((x, y - 0.09, top + 0.02), turn('z', 35)) for s in kettle),
            lathe([(0.03, 0), (0.045, 0.07), (0.04, 0.07), (0.028, 0.012), (0, 0.012)], 'yellow', 14, 1).moved(
                (x + 0.03, y + 0.14, top + 0.02))]


# ---- the parts, in the order in which they are fitted

def build(car):
    up, by_hand = (0, 0, 1), dict(confirmEachSubpart=True)
    car.part('Chassis', isDefault=True, suspendExploding=True)
    car.subpart('Floor', floor(), up)
    stands = [[s.moved((side * 0.45, y, 0)) for y, look in ((-0.22, 'felt red'), (0.22, 'felt blue'))
               for s in spool(look, 0.22, 0.15)] for _, side in SIDES]
    car.part('Stand', isDefault=True, hideWhenAnyActive=['Wheels'])
    for (side, s), shapes in zip(SIDES, stands):
        car.subpart('Stand' + side, shapes, up)

    car.part('Wheels', (TRACK, FRONT, WHEEL), groupIndex=0, explodeGroupIndex=2, **by_hand,
             variantGroupToShowAfterPurchase='Wheels')
    rubber, kinds = tyre(WHEEL), hubs(WHEEL)
    for end, y in (('Front', FRONT), ('Rear', REAR)):
        for side, s in SIDES:
            car.subpart('Wheel' + end + side, rubber, (0.7 * s, 0, 0), (s * TRACK, y, WHEEL), facing((s, 0, 0)),
                        variants={k: kinds[k] for k in ('star', 'button', 'spokes')}, group='Wheels',
                        cameraName='Wheel' + end + side)
    for (side, s), shapes in zip(SIDES, stands):  # once it has wheels, it needs no spools
        car.subpart('Spools' + side, shapes, (0.7 * s, 0, 0), removing=True, cameraName='Spools' + side)

    car.part('Bench', (0.25, -0.6, 0.9), groupIndex=1, suspendExploding=True, **by_hand)
    car.subpart('BenchSeat', bench(), (0, 0, 0.8), cameraName='Bench')
    car.subpart('SteeringWheel', driving(), (0, 0, 0.7), grip=(0.25, -0.84, 1.06), cameraName='Driver')
    car.part('Room', (0, 0.6, 0.9), groupIndex=1, suspendExploding=True, **by_hand,
             variantGroupToShowAfterPurchase='Blankets')
    car.subpart('Kitchen', kitchen(), (0, 0, 0.8), cameraName='Room')
    car.subpart('Bed', bed(), (0, 0, 0.8), cameraName='Room')
    car.subpart('Blanket', [], (0, 0, 0.7), variants=blankets(), group='Blankets', cameraName='Room')

    car.part('Body', (0, 0, 1.0), groupIndex=2, explodeGroupIndex=5, **by_hand)
    car.subpart('Shell', bodywork(), up, grip=(0.55, -1.15, 1.05), cameraName='Body')
    car.part('Doors', (0.9, 0, 0.7), groupIndex=3, explodeGroupIndex=4, **by_hand)
    low, high = 0.39, 0.916  # between the sill and the belt, which stay where they are when a door opens
    line = skin.border(lambda p: meet(door(p), low - p[:, 2], p[:, 2] - high), -0.06)[0]
    trim = [stitches(*skin.blow(door, line, 0.015))]
    at, out = (v[0] for v in skin.at([(3, -0.17, 0.76)], (-1, 0, 0)))
    grip = [at + out * (0.03 + h) + [0, y, 0] for y, h in ((-0.07, 0), (-0.05, 0.035), (0.05, 0.035), (0.07, 0))]
    trim.append(cord(soften(grip, 1), 0.016, 'brass', sides=6))
    for side, s in SIDES:
        panel = level(skin.panel(door if s > 0 else across(door), 'canvas', 0.015), low, high)
        car.subpart('Door' + side, [panel, *(p if s > 0 else p.mirrored() for p in trim)], (0.7 * s, 0, 0.1),
                    (s * 0.93, 0.27, 0.60), opens=('z', -80 * s, (s, 0, 0)), cameraName='Door' + side)
    car.part('Roof', (0, 0.1, 1.7), groupIndex=3, suspendExploding=True, **by_hand)
    corner = skin.at([(0.28, -0.42, 3)], (0, 0, -1))[0][0] + [0, 0, LIFT + 0.02]
    car.subpart('Tent', tent(), (0, 0, -LIFT), grip=tuple(corner), cameraName='Roof')  # it waits below and is pulled up

    car.part('Paint', (0, 0, 1.3), groupIndex=4, explodeGroupIndex=5, variantGroupToShowAfterPurchase='Paint')
    car.sprayed('Paint', 'Shell', 'DoorLeft', 'DoorRight', 'Tent', Tent=up)

    car.part('Lamps', (0.56, -1.5, 0.68), groupIndex=5, explodeGroupIndex=6, **by_hand)
    for name, lamp, end, x in (('HeadLamp', head_lamp(), -1, 0.56), ('TailLamp', tail_lamp(), 1, 0.62)):
        for side, s in SIDES:
            at, out = (v[0] for v in skin.at([(s * x, 3 * end, 0.68)], (0, -end, 0)))
            car.subpart(name + side, lamp, (0, 0.7 * end, 0.1), at, facing(out * [0.4, 1, 0.6]), cameraName=name + side)
    car.part('Bumpers', (0, -1.5, 0.4), groupIndex=5, explodeGroupIndex=6, **by_hand,
             variantGroupToShowAfterPurchase='Bumpers')
    for name, end in (('Front', -1), ('Rear', 1)):
        car.subpart('Bumper' + name, [], (0, 0.7 * end, 0), (0, end * 1.5, 0.4),
                    nuts=[(x, end * 1.66, 0.44) for x in (0.34, -0.34)], variants=bumpers(skin, end, 0.42),
                    group='Bumpers', cameraName='Bumper' + name)


CAMERAS = {  # as in roadster.py
    'Standard': (148, 14, 11.8, (0, 0, 0.9)),
    'Exploded': (148, 17, 16.5, (0, 0, 1.2)),
    'Bench': (148, 30, 6.4, (0, -0.5, 1.0)),
    'Driver': (52, 34, 6.0, (0.2, -0.6, 1.05)),
    'Room': (62, 36, 6.4, (0, 0.35, 1.0)),
    'Body': (148, 18, 13.0, (0, 0, 1.2)),
    'Roof': (135, 22, 6.8, (0, 0.1, 1.7)),
    'BumperFront': (149, 14, 6.4, (0.1, -1.6, 0.5)),
    'BumperRear': (31, 14, 6.4, (0.1, 1.6, 0.5)),
    **pairs('WheelFront', 140, 12, 5.6, (1.0, FRONT, WHEEL)),
    **pairs('WheelRear', 40, 12, 5.6, (1.0, REAR, WHEEL)),
    **pairs('Spools', 125, 12, 5.6, (0.9, 0, 0.3)),
    **pairs('Door', 135, 16, 7.0, (1.0, 0, 0.8)),
    **pairs('HeadLamp', 142, 12, 5.8, (0.55, -1.6, 0.75)),
    **pairs('TailLamp', 38, 12, 5.8, (0.55, 1.6, 0.75)),
}

if __name__ == '__main__':
    van = Car('Van', CAMERAS, Paint=('Standard', ('red', 'teal', 'yellow'), 'canvas'),
              Wheels=('Standard', ('red', 'gold', 'steel')), Blankets=('Room', ('sea', 'berry', 'plum')),
              Bumpers=('BumperFront', ('cream', 'steel', 'berry')))
    build(van)
    if 'fast' not in sys.argv:
        shade()
    save('van.glb')
