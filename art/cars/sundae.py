"""The sundae: a three-wheeler, wound up with a key, that carries an ice cream as tall as itself."""
import sys
from dataclasses import replace

import numpy as np

from fittings import band, both, head_lamp, old_wheel, seats, tail_lamp, tyre
from model import Car, pairs, save, shade
from shapes3d import (TURN, Skin, block, box2, cord, ellipsoid, facing, grid, lathe, meet, soften, stitches, stretch,
                      turn)
from treats import bell, cone, handlebar, key, keyhole, patch, pin, scoop, screen, stripes, sweet_hubs, tubs

FRONT, REAR, WHEEL, TRACK = -1.12, 0.84, 0.36, 0.76
CORNERS = [('Front', 1, (0, FRONT, WHEEL)), ('Left', 1, (TRACK, REAR, WHEEL)), ('Right', -1, (-TRACK, REAR, WHEEL))]
SIDES = (('Left', 1), ('Right', -1))
STAND = np.array([0, 0.78, 1.34])  # the cone's foot
MIXES = (('strawberry', 'pistachio', 'vanilla'), ('chocolate', 'vanilla', 'apricot'),
         ('blueberry', 'vanilla', 'strawberry'))  # the flavours of the scoops: left, right, top


# ---- three bodies and what is cut from them

def left(p):
    """As in roadster.py."""
    return np.stack([np.abs(p[:, 0]), p[:, 1], p[:, 2]], -1)


def upright(p):
    """Straightens the shield, which leans back."""
    return p - [0, 0.30, 0] * np.maximum(p[:, 2:] - 0.7, 0)


guard = Skin(lambda p: ellipsoid(left(p), (0, FRONT + 0.05, 0.54), (0.29, 0.56, 0.39), 2.3),
             (-0.32, -1.66, 0.13), (0.32, -0.48, 0.95), 0.07)  # over the front wheel
shield = Skin(lambda p: ellipsoid(upright(left(p)), (0, -0.66, 0.82), (0.62, 0.13, 0.52), 2.8),
              (-0.64, -0.82, 0.28), (0.64, -0.30, 1.36), 0.08)  # before the driver's legs
chest = Skin(lambda p: ellipsoid(left(p), (0, 0.78, 0.82), (0.82, 0.66, 0.54), 4.4),
             (-0.84, 0.10, 0.26), (0.84, 1.46, 1.38), 0.085)


def wheel(p, axle):
    return np.hypot(p[:, 1] - axle, p[:, 2] - WHEEL) - WHEEL - 0.06


def arch(p):
    return meet(wheel(p, REAR), 0.35 - np.abs(p[:, 0]))


def fender(p):
    return meet(0.30 - p[:, 2], -wheel(p, FRONT), p[:, 1] + 0.73, soft=0.04)


def inside(p):
    """The shield's back."""
    return -0.62 - upright(p)[:, 1]


def outside(p):
    return 0.004 - inside(p)


def counter(p):  # on the left side
    return meet(box2(p[:, 1], p[:, 2], (0.78, 1.06), (0.43, 0.13), 0.08), 0.2 - p[:, 0])


def box(p):
    return meet(0.33 - p[:, 2], -arch(p), -counter(left(p)), soft=0.04)


def even(line, step=0.075):
    """A closed line with its points at equal distances."""
    line = np.concatenate([line, line[:1]])
    walk = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(line, axis=0), axis=1))])
    at = np.linspace(0, walk[-1], round(walk[-1] / step), endpoint=False)
    return np.stack([np.interp(at, walk, line[:, i]) for i in range(3)], -1)


def hollow(line, deep):
    """The lining behind an opening in the left side."""
    middle = line.mean(0)
    back = line * [0, 1, 1] + [deep, 0, 0]
    rings = [line - [0.02, 0, 0], back, back * 0.02 + back.mean(0) * 0.98]
    inward = [middle - line, middle - line + [0.3, 0, 0], 0 * line + [1, 0, 0]]
    return grid(np.stack(rings), np.stack(inward), 'lining', True)


def well():
    """The inside of a wheel arch."""
    a = np.linspace(0.08, TURN / 2 - 0.08, 11)
    line = np.stack([0 * a + 3, REAR + 0.43 * np.cos(a), WHEEL + 0.43 * np.sin(a)], -1)
    return hollow(chest.at(line, (-1, 0, 0))[0] - [0.03, 0, 0], 0.40)


def canvas(skin, region, start):
    """A panel that players paint. All bodies share one paint sheet; start is the panel's place in it."""
    wide, long, high = skin.high - skin.low + 0.08
    made = skin.panel(region, 'canvas')
    return replace(made, uv=(made.uv * max(long + wide, 2 * high + wide) + start) / 6.2)


def quilt(p):
    """The area on the rear that has stitches around it."""
    return meet(box2(p[:, 0], p[:, 2], (0, 0.82), (0.56, 0.33), 0.22), 1 - p[:, 1])


def nose():
    edge, hem = even(shield.border(inside)[0]), even(guard.border(fender)[0])
    return [canvas(shield, outside, (0, 0)), canvas(guard, fender, (0, 3.7)), shield.seam(outside, 0.08),
            guard.seam(fender, 0.07), replace(shield.panel(inside, 'leather', puff=0.01), uv=None),
            cord(edge, 0.030, 'cream', True), cord(hem, 0.022, 'cream', True, 6)]


def ice_box():
    edge = even(chest.border(counter)[0], 0.085)
    step = 0.015 * chest.reach(counter, edge)[1]  # the niche is narrower than its opening, which hides its rim
    ledge = grid(np.stack([edge + step, edge - step]) - [0.045, 0, 0], np.tile([1.0, 0, 0], (2, len(edge), 1)),
                 'lining', True)
    niche = hollow(edge - step - [0.025, 0, 0], 0.36)
    arches = [cord(stretch(line, line[:, 2] > 0.38), 0.022, 'cream', sides=6)
              for line in map(even, chest.border(lambda p: meet(arch(p), 0.2 - p[:, 0]))[:1])]
    belt = even(chest.border(lambda p: 1.30 - p[:, 2])[0], 0.09)
    socket = [band(0.21, 0.03, 0.035, 'brass'), lathe([(0.2, 0.03), (0, 0.03)], 'lining', 20, 0)]
    return [canvas(chest, box, (2, 0)), stitches(*chest.blow(box, even(chest.border(quilt)[0]))),
            cord(belt, 0.026, 'cream', True, 6), *(s.moved(STAND) for s in socket),
            *both([niche, ledge, well(), *arches])]


def frame():
    rail = [(0, -0.66, 0.66), (0.10, -0.68, 0.34), (0.38, -0.52, 0.25), (0.44, 0.2, 0.29), (0.44, 1.30, 0.29)]
    fork = [(0, -0.62, 1.10), (0, -0.68, 0.86), (-0.16, -0.90, 0.80), (-0.22, FRONT, 0.62), (-0.22, FRONT, WHEEL)]
    bars = [cord([(-0.44, y, 0.29), (0, y, 0.29), (0.44, y, 0.29)], 0.045, 'red') for y in (0.15, 1.28)]
    axles = [cord([(-0.22, FRONT, WHEEL), (0, FRONT, WHEEL), (0.06, FRONT, WHEEL)], 0.035, 'steel'),
             cord([(x, REAR, WHEEL) for x in (0.08 - TRACK, 0, TRACK - 0.08)], 0.035, 'steel')]
    planks = [block((0.46, 0.085, 0.02), 'wood', 0.9).moved((0, y, 0.345)) for y in np.arange(4) * 0.185 - 0.44]
    return both([cord(soften(rail, 2), 0.055, 'red')]) + [cord(soften(fork, 2), 0.045, 'steel')] + bars + axles + planks


def build(car):
    by_hand = dict(confirmEachSubpart=True)
    car.part('Chassis', isDefault=True, suspendExploding=True)
    car.subpart('Frame', frame(), (0, 0, 1))

    rubber, kinds = tyre(WHEEL), sweet_hubs(WHEEL)
    worn, loose = old_wheel(WHEEL), old_wheel(WHEEL, False)
    car.part('OldWheels', isDefault=True, hideWhenAnyActive=['Wheels'])
    for corner, s, at in CORNERS:
        car.subpart('OldWheel' + corner, worn, (s, 0, 0), at, facing((s, 0, 0)))
    old = [*cone(look='rust', edge='rope', cords=4), *(s.moved((-0.03, 0, 1.02)) for s in scoop(0.42, 'faded')),
           *(s.moved((-0.20, -0.28, 1.26), facing((-0.5, -0.65, 0.55))) for s in patch())]
    old = [s.moved((-0.62, 0.42, 0.54), turn('y', 70)) for s in old]
    car.part('OldCone', isDefault=True, hideWhenAnyActive=['Body'])
    car.subpart('OldWaffle', old, (0, 0, 1))

    car.part('Wheels', (TRACK, REAR, WHEEL), groupIndex=0, explodeGroupIndex=1, **by_hand,
             variantGroupToShowAfterPurchase='Wheels')
    for corner, s, at in CORNERS:
        nut, way, view = [np.add(at, (0.12 * s, 0, 0))], facing((s, 0, 0)), 'Wheel' + corner
        car.subpart('WornWheel' + corner, loose, (0.7 * s, 0, 0), at, way, nuts=nut, removing=True, cameraName=view)
        car.subpart('Wheel' + corner, rubber, (0.7 * s, 0, 0), at, way, nuts=nut, variants=kinds, group='Wheels',
                    cameraName=view)

    car.part('Body', (0, 0.2, 1.0), groupIndex=1, explodeGroupIndex=2, **by_hand)
    car.subpart('WornCone', old, (0, 0, 0.9), removing=True, cameraName='Body')
    car.subpart('Nose', nose(), (0, -0.6, 0.8), cameraName='Body')
    car.subpart('Chest', ice_box(), (0, 0.4, 0.9), cameraName='Body')

    car.part('Paint', (0, 0, 1.2), groupIndex=2, explodeGroupIndex=2, variantGroupToShowAfterPurchase='Paint')
    car.sprayed('Paint', 'Nose', 'Chest')

    car.part('Seats', (0, -0.2, 0.9), groupIndex=3, explodeGroupIndex=3, **by_hand,
             variantGroupToShowAfterPurchase='Seats')
    foot = block((0.20, 0.17, 0.09), 'red', 0.5)
    covers = {name: [*(s.moved((0, 0, 0.06), scale=(1.25, 1, 1)) for s in shapes), foot]
              for name, shapes in seats().items()}
    car.subpart('Seat', [], (0, 0, 0.9), (0, -0.12, 0.44), np.eye(3), variants=covers, group='Seats',
                cameraName='Seats')
    car.subpart('Steering', handlebar(), (0, 0.1, 0.7), (0, -0.36, 1.38), np.eye(3), cameraName='Seats')
    car.subpart('Windscreen', screen(), (0, -0.4, 0.6), (0, -0.55, 1.27), facing((0, -1, 0.28)),
                cameraName='Windscreen')

    car.part('Icebox', (0.85, 0.74, 1.1), groupIndex=3, explodeGroupIndex=3, **by_hand)
    hinge = chest.at([(3, 0.78, 1.235)], (-1, 0, 0))[0][0] + [0.03, 0, 0]
    flap, ices = stripes(chest, 0.28, 1.28, 1.235, 0.88, ('berry', 'cream')), tubs(MIXES[0])
    for side, s in SIDES:
        view = 'Icebox' + side
        car.subpart('Tray' + side, ices, (0.8 * s, 0, 0), (s * 0.58, 0.78, 0.95), np.eye(3), cameraName=view)
        car.subpart('Flap' + side, flap if s > 0 else [f.mirrored() for f in flap], (0.8 * s, 0, 0.3),
                    hinge * [s, 1, 1], opens=('y', 75 * s, (s, 0, 0)), cameraName=view)

    car.part('Lamps', (0, -1.0, 1.05), groupIndex=3, explodeGroupIndex=3, **by_hand)
    at, out = (v[0] for v in shield.at([(0, -3, 1.02)], (0, 1, 0)))
    car.subpart('HeadLamp', head_lamp(), (0, -0.8, 0.1), at, facing(out), cameraName='HeadLamp')
    car.subpart('Bell', bell(), (0, 0, 0.7), (0.48, 1.20, 1.32), np.eye(3), cameraName='Bell')
    for side, s in SIDES:
        at, out = (v[0] for v in chest.at([(s * 0.62, 3, 0.58)], (0, -1, 0)))
        car.subpart('TailLamp' + side, tail_lamp(), (0, 0.8, 0.1), at, facing(out), cameraName='TailLamp' + side)

    car.part('Key', (0, 1.5, 0.84), groupIndex=4, explodeGroupIndex=4, **by_hand)
    hole = np.array([0, 1.43, 0.84])
    car.subpart('Keyhole', keyhole(), (0, 0.8, 0), hole, facing((0, 1, 0)), cameraName='Keyhole',
                nuts=[hole + [x, 0.05, 0] for x in (0.14, -0.14)])
    car.subpart('WindingKey', [s.moved(hole, facing((0, 1, 0))) for s in key()], (0, 0.7, 0), hole,
                opens=('y', 180, (0, 1, 0)), cameraName='Key')

    car.part('IceCream', (0, 0.74, 2.3), groupIndex=5, explodeGroupIndex=5, **by_hand,
             variantGroupToShowAfterPurchase='IceCream')
    car.subpart('Waffle', cone(), (0, 0, 0.9), STAND, np.eye(3), cameraName='IceCream')
    for i, (name, at, r, way) in enumerate((('ScoopLeft', (0.24, 0, 0.99), 0.37, (0.7, 0, 0.4)),
                                            ('ScoopRight', (-0.24, 0, 0.99), 0.37, (-0.7, 0, 0.4)),
                                            ('ScoopTop', (0, 0, 1.42), 0.36, (0, 0, 0.8)))):
        kinds = {mix[0]: scoop(r, mix[i]) for mix in MIXES}
        car.subpart(name, [], way, STAND + at, np.eye(3), variants=kinds, group='IceCream', cameraName='IceCream')
    car.subpart('Pin', pin(), (0, 0, 0.7), STAND + [0, 0, 1.80], np.eye(3), cameraName='IceCream')


CAMERAS = {  # degrees around and above, distance, the place looked at; the car's face is at 180
    'Standard': (145, 12, 11.6, (0, 0, 1.35)),
    'Exploded': (145, 17, 17, (0, 0, 1.6)),
    'Body': (145, 18, 12.5, (0, 0.2, 1.1)),
    'Seats': (115, 34, 7.5, (0, -0.2, 1.1)),
    'Windscreen': (140, 20, 7.5, (0, -0.6, 1.3)),
    'HeadLamp': (150, 12, 6, (0, -1.2, 1.0)),
    'Bell': (110, 16, 7.5, (0.2, 1.0, 1.6)),
    'Key': (35, 12, 6.5, (0, 1.7, 0.8)),
    'Keyhole': (35, 12, 5, (0, 1.6, 0.8)),
    'IceCream': (145, 10, 8.5, (0, 0.7, 2.3)),
    'WheelFront': (120, 12, 5.0, (0.4, FRONT, WHEEL)),
    'WheelLeft': (60, 12, 5.0, (1.0, REAR, WHEEL)),
    'WheelRight': (300, 12, 5.0, (-1.0, REAR, WHEEL)),
    **pairs('Icebox', 132, 14, 6.5, (1.1, 0.78, 1.0)),
    **pairs('TailLamp', 38, 12, 5.6, (0.5, 1.6, 0.7)),
}

if __name__ == '__main__':
    sundae = Car('Sundae', CAMERAS, Paint=('Standard', ('mint', 'rose', 'yellow'), 'canvas'),
                 Wheels=('Standard', ('red', 'yellow', 'green')), Seats=('Seats', ('leather', 'berry', 'tan')),
                 IceCream=('IceCream', [mix[0] for mix in MIXES]))
    build(sundae)
    if 'fast' not in sys.argv:
        shade()
    save('sundae.glb')
