"""The roadster: an open car with padded seats."""
import sys

import numpy as np

from fittings import (air_filter, both, bottom, bumpers, circle, dial, engine, head_lamp, hubs, old_wheel, seats,
                      steering_wheel, tail_lamp, tyre, underside, well)
from model import Car, pairs, save, shade
from shapes3d import (TURN, Skin, across, ball, block, box2, cord, ellipsoid, facing, grid, join, meet, soften, stretch,
                      unit)

FRONT, REAR, WHEEL, TRACK = -0.88, 0.88, 0.40, 0.74  # axles, a wheel's radius, half the distance of a pair
SIDES = (('Left', 1), ('Right', -1))
CORNERS = [(end + side, s, (s * TRACK, y, WHEEL)) for end, y in (('Front', FRONT), ('Rear', REAR)) for side, s in SIDES]


# ---- the body and what is cut from it

def left(p):
    """Moves points of the right side to the left, so that one description serves both sides."""
    return np.stack([np.abs(p[:, 0]), p[:, 1], p[:, 2]], -1)


def hull(p):
    p = left(p)
    tub = ellipsoid(p, (0, 0.0, 0.60), (0.84, 1.36, 0.40), 2.9)
    nose = ellipsoid(p, (0, -0.66, 0.70), (0.54, 0.82, 0.35), 2.3)
    front = ellipsoid(p, (0.64, -0.90, 0.56), (0.31, 0.58, 0.42), 2.3)
    rear = ellipsoid(p, (0.66, 0.86, 0.60), (0.31, 0.62, 0.44), 2.3)
    return join(join(join(tub, nose, 0.12), front, 0.14), rear, 0.16)


skin = Skin(hull, (-0.97, -1.48, 0.15), (0.97, 1.48, 1.08), 0.075)


def above(p, low=0.62):
    return low - p[:, 2]


def bonnet(p):
    return meet(box2(p[:, 0], p[:, 1], (0, -0.89), (0.41, 0.38), 0.18), above(p))


def boot(p):
    return meet(box2(p[:, 0], p[:, 1], (0, 1.12), (0.42, 0.20), 0.14), above(p))


def cockpit(p):
    return meet(box2(p[:, 0], p[:, 1], (0, 0.22), (0.60, 0.56), 0.24), above(p))


def opening(p):  # for the left door
    return meet(box2(p[:, 1], p[:, 2], (0.01, 0.78), (0.29, 0.44), 0.14), 0.2 - p[:, 0])


def door(p):
    return meet(opening(p), -cockpit(p), above(p, 0.37), soft=0.015)


def arch(p, axle):
    return meet(np.hypot(p[:, 1] - axle, p[:, 2] - WHEEL) - 0.47, 0.35 - np.abs(p[:, 0]))


def mouth(p):
    return meet(box2(p[:, 0], p[:, 2], (0, 0.56), (0.33, 0.115), 0.11), p[:, 1] + 0.9)


def shell(p):
    gap = 0.006
    return meet(above(p, 0.33), gap - bonnet(p), gap - boot(p), -cockpit(p), gap - opening(left(p)), -arch(p, FRONT),
                -arch(p, REAR), -mouth(p), soft=0.04)


rim = soften(skin.border(cockpit)[0], 1, True)
in_door = (np.abs(rim[:, 1] - 0.01) < 0.28) & (np.abs(rim[:, 0]) > 0.45)


def trim(line, radius, look='cream', where=None, **how):
    """A cord along a line on the skin, or only along its longest stretch where `where` is true."""
    return cord(line if where is None else stretch(line, where), radius, look, where is None, **how)


def tub():
    """The lining of the cockpit: its walls and floor."""
    middle = np.array([0, 0.22, 0])
    rings = [(rim - middle) * [wide, wide, 0] + middle + [0, 0, low]
             for low, wide in ((0.55, 0.97), (0.42, 0.95), (0.36, 0.88), (0.35, 0.6), (0.35, 0.02))]
    points = np.stack([rim - [0, 0, 0.02], *rings])
    inward = np.cross(np.roll(points, -1, 1) - np.roll(points, 1, 1), np.gradient(points, axis=0))
    made = grid(points, inward * np.sign((inward * (middle + [0, 0, 0.7] - points)).sum()), 'lining', True)
    a, b, c = (made.points[made.corners[:, i]] for i in range(3))
    if (np.cross(b - a, c - a) * made.normals[made.corners[:, 0]]).sum() < 0:
        made.corners = made.corners[:, ::-1]
    return made


def bulkhead():
    """The wall behind the engine."""
    line = skin.border(lambda p: p[:, 1] + 0.37)[0]
    line = np.maximum(line - skin.normal(line) * 0.03, (-9, -9, 0.35))
    return grid(np.stack([line, 0 * line + [0, -0.37, 0.6]]), np.tile([0, -1.0, 0], (2, len(line), 1)), 'lining', True)


def bodywork():
    arches = [trim(line - skin.normal(line) * 0.02, 0.022, where=line[:, 2] > 0.39) for axle in (FRONT, REAR)
              for line in skin.border(lambda p: meet(arch(p, axle), 0.2 - p[:, 0]))[:1]]
    rocker = cord([(0.79, -0.44, 0.345), (0.815, 0, 0.34), (0.79, 0.46, 0.345)], 0.048, 'cream', sides=10)
    ribs = [cord(soften([(x, -1.26, 0.47), (x, -1.34, 0.56), (x, -1.27, 0.65)], 1), 0.020, 'cream', sides=6)
            for x in np.linspace(-0.27, 0.27, 9)]
    throat = block((0.36, 0.03, 0.16), 'lining', 0.6).moved((0, -1.20, 0.56))
    rolls = [trim(rim, 0.036, 'leather', ~in_door & (rim[:, 1] * end > 0), sides=10) for end in (-1, 1)]
    wells, sill = [well(skin, axle, WHEEL) for axle in (FRONT, REAR)], bottom((0.30, 0.77), (-0.40, 0.40), 0.34)
    return [skin.panel(shell, 'canvas'), *both([*wells, *arches, rocker, sill]), tub(), bulkhead(),
            bottom((-0.37, 0.37), (0.80, 1.34), 0.53), trim(skin.border(mouth)[0], 0.026), *ribs, throat, *rolls]


def left_door():
    at, out = (v[0] for v in skin.at([(3, 0.13, 0.72)], (-1, 0, 0)))
    grip = [at + out * (0.02 + h) + [0, y, 0] for y, h in ((-0.08, 0), (-0.06, 0.035), (0.06, 0.035), (0.08, 0))]
    return [
        skin.panel(door, 'canvas'),
        skin.seam(door, 0.07),
        trim(rim, 0.036, 'leather', in_door & (rim[:, 0] > 0), sides=10),
        cord(soften(grip, 1), 0.016, 'brass', sides=6)
    ]


def windscreen():
    t = np.sin(np.linspace(-1, 1, 21) * TURN / 4)
    foot = skin.at(np.stack([0.56 * t, -0.44 + 0.12 * t ** 2, 0 * t + 3], -1), (0, 0, -1))[0]
    rise = (1 - t ** 4) ** 0.5  # 0 at both ends, behind which the doors open
    top = foot + np.stack([-0.05 * t, 0.16 * rise, 0.33 * rise], -1)

    def pane(start, end, low, high, lean, look):
        """The glass between two columns and two heights."""
        height = np.linspace(low, high, 5)[:, None, None]
        points = foot[None, start:end] * (1 - height) + top[None, start + lean:end + lean] * height
        return grid(points - [0, 0.004 * lean, 0], points * 0 + unit(np.array([0, -0.9, 0.4])), look)
    return [cord(np.concatenate([foot, top[-2:0:-1]]), 0.022, 'cream', True), pane(0, 21, 0, 1, 0, 'glass'),
            pane(6, 9, 0.12, 0.92, 2, 'glint'), pane(10, 12, 0.12, 0.92, 2, 'glint')]


def soft_top():
    """The soft top, rolled up behind the seats."""
    x = np.linspace(-0.53, 0.53, 13)
    rolls = [cord(np.stack([x, y - 0.13 * (x / 0.55) ** 2, z - 0.05 * (x / 0.55) ** 4], -1), r, 'berry', sides=10)
             for y, z, r in ((0.86, 1.01, 0.080), (0.78, 1.08, 0.068), (0.90, 1.10, 0.058))]
    strap = [(0.3, 0.76, 0.93), (0.3, 0.66, 1.00), (0.3, 0.64, 1.15), (0.3, 0.82, 1.20), (0.3, 0.97, 1.16),
             (0.3, 0.94, 1.02), (0.3, 0.86, 0.94)]  # round the rolls, so that the boot can open
    return rolls + both([cord(soften(strap, 2), 0.022, 'leather', sides=6)])


# ---- the parts, in the order in which they are fitted

def build(car):
    up = (0, 0.88, 0.68)  # the direction of the body, and of the pieces that stay on it in the exploded view
    by_hand = dict(confirmEachSubpart=True)
    car.part('Chassis', isDefault=True, suspendExploding=True)
    planks = [block((0.40, 0.10, 0.015), 'wood', 0.9).moved((0, y, 0.31)) for y in (-0.25, -0.03, 0.19)]
    car.subpart('Frame', underside(FRONT, REAR, WHEEL, TRACK) + planks, (0, 0, 1))

    worn, loose, rubber, kinds = old_wheel(WHEEL), old_wheel(WHEEL, False), tyre(WHEEL), hubs(WHEEL)
    car.part('OldWheels', isDefault=True, hideWhenAnyActive=['Wheels'])
    for i, (corner, s, at) in enumerate(CORNERS):  # only the first still has its screw: one such wheel is enough
        car.subpart('OldWheel' + corner, loose if i else worn, (s, 0, 0), at, facing((s, 0, 0)))

    car.part('Engine', (0, -0.84, 0.9), groupIndex=0, suspendExploding=True, delaySubpartAnimation=0.2,
             cameraName='Engine')
    car.subpart('EngineBlock', engine(), (0, 0, 0.8), (0, -0.84, 0.55), np.eye(3))
    lid = np.array([0, -0.84, 0.78])
    car.subpart('EngineLid', air_filter(), (0, 0, 0.7), lid, np.eye(3), nuts=lid + circle(0.085, 0.075, 3),
                showNutTutorialHand=True)

    car.part('Wheels', (TRACK, FRONT, WHEEL), groupIndex=1, explodeGroupIndex=2, **by_hand,
             variantGroupToShowAfterPurchase='Wheels')
    for i, (corner, s, at) in enumerate(CORNERS):
        nut, way, view = [np.add(at, (0.12 * s, 0, 0))], facing((s, 0, 0)), 'Wheel' + corner
        car.subpart('WornWheel' + corner, loose, (0.7 * s, 0, 0), at, way, nuts=() if i else nut, removing=True,
                    cameraName=view)
        car.subpart('Wheel' + corner, rubber, (0.7 * s, 0, 0), at, way, nuts=nut, variants=kinds, group='Wheels',
                    cameraName=view)

    car.part('Body', (0, 0.2, 1.0), groupIndex=2, explodeGroupIndex=5, **by_hand)
    car.subpart('Shell', bodywork(), up, grip=(0.60, -0.74, 0.95), cameraName='Body')
    car.part('Hood', (0, -0.9, 1.05), groupIndex=3, explodeGroupIndex=6, **by_hand)
    star = ball(0.045, 'brass', 0.6, 12).moved(skin.at([(0, -1.20, 3)], (0, 0, -1))[0][0] + [0, 0, 0.02])
    car.subpart('HoodPanel', [skin.panel(bonnet, 'canvas'), skin.seam(bonnet, 0.075), star], (0, 0, 0.8),
                (0, -0.50, 1.06), opens=('x', -55, (0, -0.8, 0.6)), cameraName='Hood')
    car.part('Boot', (0, 1.1, 1.05), groupIndex=3, explodeGroupIndex=6, **by_hand)
    car.subpart('BootPanel', [skin.panel(boot, 'canvas'), skin.seam(boot, 0.07)], (0, 0.45, 0.65), (0, 0.91, 0.985),
                opens=('x', 55, (0, 0.9, 0.4)), cameraName='Boot')
    car.part('Doors', (0.9, 0, 0.8), groupIndex=3, explodeGroupIndex=4, **by_hand)
    panel, *trim = left_door()
    doors = [[panel, *trim], [skin.panel(across(door), 'canvas'), *(p.mirrored() for p in trim)]]
    for (side, s), one in zip(SIDES, doors):
        car.subpart('Door' + side, one, (0.7 * s, 0, 0.1),
                    (s * 0.86, -0.27, 0.6), opens=('z', 55 * s, (s, 0, 0)), cameraName='Door' + side)

    car.part('Paint', (0, 0, 1.2), groupIndex=4, explodeGroupIndex=5, variantGroupToShowAfterPurchase='Paint')
    car.sprayed('Paint', 'Shell', 'HoodPanel', 'BootPanel', 'DoorLeft', 'DoorRight')

    car.part('Seats', (0, 0.2, 0.9), groupIndex=5, suspendExploding=True, **by_hand,
             variantGroupToShowAfterPurchase='Seats')
    looks = seats()
    for side, s in SIDES:
        car.subpart('Seat' + side, [], (0, 0, 0.8), (s * 0.27, 0.20, 0.38), np.eye(3), variants=looks, group='Seats',
                    cameraName='Seats')

    car.part('Dashboard', (0.27, 0, 0.95), groupIndex=5, explodeGroupIndex=5, **by_hand)
    x = np.linspace(-0.50, 0.50, 9)
    board = cord(np.stack([x, -0.24 + 0.4 * x ** 2, 0 * x + 0.84], -1), 0.075, 'leather', sides=10)
    dials = [
        dial(look).moved((x, -0.17, 0.85), facing((0, 0.9, 0.35))) for x, look in ((0.0, 'brass'), (-0.15, 'cream'))
    ]
    car.subpart('DashboardPanel', [board, *dials], up, cameraName='Driver')
    car.subpart('SteeringWheel', steering_wheel(), up, (0.27, -0.02, 0.86), facing((0, 0.88, 0.47)),
                cameraName='Driver')

    car.part('Windscreen', (0, -0.3, 1.3), groupIndex=5, explodeGroupIndex=5, **by_hand)
    car.subpart('WindscreenPane', windscreen(), up, cameraName='Windscreen')

    car.part('Lamps', (0.62, -1.5, 0.75), groupIndex=6, explodeGroupIndex=6, **by_hand)
    for name, lamp, end, x, z in (('HeadLamp', head_lamp(), -1, 0.62, 0.70), ('TailLamp', tail_lamp(), 1, 0.64, 0.72)):
        for side, s in SIDES:
            at, out = (v[0] for v in skin.at([(s * x, 3 * end, z)], (0, -end, 0)))
            car.subpart(name + side, lamp, (0, 0.7 * end, 0.1), at, facing(out * [0.5, 1, 0.6] if end < 0 else out),
                        cameraName=name + side)

    car.part('Bumpers', (0, -1.5, 0.4), groupIndex=6, explodeGroupIndex=6, **by_hand,
             variantGroupToShowAfterPurchase='Bumpers')
    for name, end in (('Front', -1), ('Rear', 1)):
        car.subpart('Bumper' + name, [], (0, 0.7 * end, 0), (0, end * 1.5, 0.4),
                    nuts=[(x, end * 1.66, 0.42) for x in (0.34, -0.34)], variants=bumpers(skin, end), group='Bumpers',
                    cameraName='Bumper' + name)

    car.part('SoftTop', (0, 0.85, 1.1), groupIndex=7, explodeGroupIndex=6, **by_hand)
    car.subpart('SoftTopRolled', soft_top(), (0, 0.25, 0.7), cameraName='SoftTop')


CAMERAS = {  # degrees around and above, distance, the place looked at; the car's face is at 180
    'Standard': (145, 14, 11.4, (0, 0, 0.62)),
    'Exploded': (145, 17, 16.5, (0, 0, 0.95)),
    'Engine': (150, 34, 4.6, (0, -0.84, 0.95)),
    'Body': (145, 20, 12.5, (0, 0.3, 0.95)),
    'Hood': (155, 26, 7.5, (0, -0.7, 1.1)),
    'Boot': (30, 26, 7.5, (0, 1.0, 1.1)),
    'Seats': (145, 40, 5.8, (0, 0.1, 0.95)),
    'Driver': (55, 36, 6.2, (0.1, 0.2, 1.05)),
    'Windscreen': (145, 22, 7.5, (0, 0.1, 1.2)),
    'SoftTop': (35, 24, 7.5, (0, 0.8, 1.2)),
    'BumperFront': (149, 14, 6.4, (0.1, -1.6, 0.45)),
    'BumperRear': (31, 14, 6.4, (0.1, 1.6, 0.45)),
    **pairs('WheelFront', 140, 12, 5.0, (1.0, FRONT, WHEEL)),
    **pairs('WheelRear', 40, 12, 5.0, (1.0, REAR, WHEEL)),
    **pairs('Door', 135, 16, 7.0, (1.0, 0, 0.7)),
    **pairs('HeadLamp', 142, 12, 5.4, (0.55, -1.6, 0.7)),
    **pairs('TailLamp', 38, 12, 5.4, (0.55, 1.6, 0.7)),
}

if __name__ == '__main__':
    roadster = Car('Roadster', CAMERAS, Paint=('Standard', ('blue', 'red', 'teal'), 'canvas'),
                   Wheels=('Standard', ('gold', 'red', 'steel')), Seats=('Seats', ('leather', 'berry', 'tan')),
                   Bumpers=('BumperFront', ('cream', 'steel', 'berry')))
    build(roadster)
    if 'fast' not in sys.argv:
        shade()
    save('roadster.glb')
