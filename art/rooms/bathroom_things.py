"""Things that only a bathroom has: its walls, its floor and its furniture. Built as in furniture.py.

Here, too, everything comes out of a sewing box: there is a thimble to bathe in, and a basin on a reel of thread.
"""
import numpy as np

from cloths import LEATHER
from furniture import bow, evening, feet, reel, thimble, window
from paint import blend
from palette import (BRASS, COCOA, CREAM, FLAME, GREEN, HONEY, ICE, ORANGE, RED, ROPE, SNOW, STEEL, TEAL, WOOD,
                     YELLOW)
from sewing import cushion
from shapes import TURN, lean, level, polar, ring, smooth, spikes
from stage import frame, lights, strips
from studio import ball, cord, cords, felt, gloss, glow, mesh
from upholstery import Y, Pad, block, leaf, moved, rounded, sheet, stitches, turned


class Bowl:
    """A long vessel. Its profile holds (height, distance in from the widest line); lift raises its right end."""

    def __init__(self, wide, deep, high, square=2.6, lift=0.0):
        self.half, self.high, self.square, self.lift = np.array((wide, deep)) / 2, high, square, lift

    def line(self, height, inset, around=96):
        a = np.linspace(0, TURN, around, endpoint=False)
        way = np.stack([np.cos(a), np.sin(a)], -1)
        way = np.sign(way) * np.abs(way) ** (2 / self.square)
        z = height * (1 + self.lift / self.high * np.clip(way[:, 0] * 0.7 + 0.3, 0, 1) ** 2)
        return np.column_stack([way * (self.half - inset), z])

    def skin(self, profile, colours, material=gloss):
        rings = [self.line(*spot) for spot in profile]
        n = len(rings[0])
        faces = [(i * n + a, i * n + (a + 1) % n, (i + 1) * n + (a + 1) % n, (i + 1) * n + a)
                 for i in range(len(rings) - 1) for a in range(n)]
        return mesh('bowl', np.concatenate(rings), faces, material(*colours))

    def water(self, height, inset):
        self.skin([(height, inset), (height, self.half[1] * 0.999)], ICE, felt)


# ------------------------------------------------------------------ walls and floor

def scales(wide, high, kinds, reach, upright, side=1, around=40):
    """Round pads that overlap like a fish's scales, in rows; kinds are their colours. They cover a floor, or a wall."""
    shares = 0.0, 0.45, 0.75, 0.88, 0.95, 0.985, 1.0
    a = np.linspace(0, TURN, around, endpoint=False)
    disc = np.concatenate([np.column_stack([np.cos(a) * share, np.sin(a) * share,
                                            np.full(around, 0.014 - 0.034 * share ** 14)])
                           for share in shares]) * (reach, reach, 1)
    disc[:, 2] -= 0.032 * disc[:, 1] / reach
    faces = np.array([(i * around + k, (i + 1) * around + k, (i + 1) * around + (k + 1) % around,
                       i * around + (k + 1) % around) for i in range(len(shares) - 1) for k in range(around)])
    spots = [[] for _ in kinds]
    for row in range(int(high / reach) + 3):
        for column in range(int(wide / reach / 2) + 2):
            kind = (column * 2 + row * 3 + column * row) % len(kinds)
            spots[kind].append(((2 * column + row % 2) * reach, row * reach))
    for places, colours in zip(spots, kinds):
        points = np.concatenate([disc + (x, v, 0) for x, v in places])
        x, v, out = points[:, 0].clip(0, wide), points[:, 1].clip(0, high), points[:, 2]
        points = np.column_stack([side * x, -out - 0.062, v] if upright else [x, v - wide, out - 0.04])
        mesh('scales', points, np.concatenate([faces[:, ::side if upright else 1] + k * len(disc)
                                               for k in range(len(places))]), felt(*colours))
    return sum(spots, [])


def scale_walls(wide, high, wall, dado, trim):
    """Walls of cloth above rows of scales."""
    for turn, side in ((0, 1), (90, -1)):
        with moved(turn=turn):
            strips(wide, high, 1.05, wall, side)
            reach, a = wide / 18, np.linspace(-np.pi, 0, 16)
            cords([np.column_stack([side * (x + reach * np.cos(a)).clip(0, wide), 0.032 * np.sin(a) - 0.05,
                                    (v + reach * np.sin(a)).clip(0, 0.92)])
                   for x, v in scales(wide, 0.92, (dado, blend(dado, trim, 0.5)), reach, True, side)], 0.009,
                  felt(*trim), closed=False)
            for z, thick in ((0.93, 0.10), (0.08, 0.16)):
                block((wide, 0.16, thick), LEATHER, (side * wide / 2, -0.08, z), soft=0.04, material=felt)
    frame(wide, high)
    lights(wide, high)


def wave_walls(wide, high, wall, waves, trim):
    """The sea, sewn in three rows, under the evening sky."""
    for turn, side in ((0, 1), (90, -1)):
        with moved(turn=turn):
            strips(wide, high, 1.2, wall, side)
            for row, (low, share) in enumerate(((0.98, 0.5), (0.70, 0.22), (0.42, 0.0))):
                x, t = np.meshgrid(np.linspace(0, wide, 240), np.linspace(0, 1, 16))
                crest = low + 0.13 * np.abs(np.sin(np.pi * (x / wide * 6 + row / 2))) ** 0.8
                net = sheet(side * x, -0.05 - 0.022 * row - 0.03 * np.sqrt(1 - t ** 6), t * crest,
                            blend(waves, trim, share))
                if side < 0:
                    net.data.flip_normals()
                cord(np.column_stack([side * x[0], np.full(240, -0.062 - 0.022 * row), crest[0]]), 0.022,
                     felt(*blend(waves, trim, share + 0.35)), closed=False)
            block((wide, 0.20, 0.16), LEATHER, (side * wide / 2, -0.08, 0.08), soft=0.04, material=felt)
    frame(wide, high)
    lights(wide, high)


def scale_floor(wide, one, two):
    scales(wide, wide, (one, blend(one, two, 0.5), one, two), wide / 10, False)


def wave_floor(wide, one, two, rows=13):
    """Padded waves, side by side."""
    broad = wide / rows
    x, t = np.meshgrid(np.linspace(0, wide, 200), np.linspace(0, 1, 30))
    for row in range(-1, rows + 1):
        y = (row + t) * broad + 0.07 * np.sin(x / wide * TURN * 4)
        strip = sheet(x, -y.clip(0, wide), -0.018 * np.abs(2 * t - 1) ** 5, (one, blend(one, two, 0.2))[row % 2])
        strip.data.flip_normals()


# ------------------------------------------------------------------ tubs

def foam(spots, colours=SNOW):
    for x, y, z, radius in spots:
        ball((x, y, z), radius, gloss(*colours))


def scallop(ribs=6):
    """The outline of a shell, and the seams between its ribs."""
    a = np.linspace(-1.22, 1.22, 200)
    fan = polar(0.92 + 0.07 * np.abs(np.cos(a / 1.22 * np.pi * (ribs + 1) / 2)) ** 0.7, a) * (1.04, 1.25)
    foot = [(0.30, -0.10), (0.30, -0.30), (-0.30, -0.30), (-0.30, -0.10)]
    ends = polar(1.02, np.linspace(-0.87, 0.87, ribs)) * (1.0, 1.18) - (0, 0.42)
    return smooth(np.concatenate([fan, foot]), 0.03) - (0, 0.42), [((0, -0.55), end, 0.5, 0.035) for end in ends]


def duck(place, turn, size=1.0):
    with moved(place, turn, size):
        Pad((0.24, 0.17, 0.13), YELLOW, (0, 0, 0.05), soft=0.064, puff=0.01, seams=())
        ball((-0.06, 0, 0.18), 0.075, gloss(*YELLOW))
        ball((-0.14, 0, 0.165), 0.034, gloss(*ORANGE), 0.6)
        with moved((0.12, 0, 0.10), tilt=(0, 40)):
            ball((0, 0, 0), 0.045, gloss(*YELLOW), 0.7)
        for y in (-0.058, 0.058):
            ball((-0.09, y, 0.20), 0.014, gloss(*COCOA))


def tap(place, reach=0.22, high=0.24, metal=BRASS, thick=0.032):
    """A tap that bends towards -y, between two buttons."""
    x, y, z = place
    arc = [(x, y - reach / 2 + reach / 2 * np.cos(a), z + high + reach / 2 * np.sin(a))
           for a in np.linspace(0, np.pi, 12)]
    cord([(x, y, z), *arc, (x, y - reach, z + high - 0.07)], thick, gloss(*metal), closed=False)
    for side in (-1, 1):
        turned(rounded([(0, 0), (0, 0.03), (0.07, 0.03), (0.07, 0.055), (0.11, 0.055), (0.11, 0)], 0.02), metal,
               (x + side * 0.13, y, z))


def slipper_tub(cloth, rim, metal=BRASS, wide=1.94, deep=1.04, high=0.62):
    """A padded tub with a high end to lean on. It stands on four brass balls."""
    for x in (-0.52, 0.52):
        for y in (-0.26, -0.74):
            ball((x, y, 0.085), 0.095, gloss(*metal))
    with moved((0, -deep / 2 - 0.02, 0.10)):
        tub = Bowl(wide, deep, high, lift=0.28)
        tub.skin(rounded([(0, 0.42), (0.0, 0.20), (0.22, 0.05), (0.50, 0.0), (high, 0.03)], 0.12), cloth)
        tub.skin(rounded([(high, 0.03), (high - 0.02, 0.12), (0.25, 0.17)], 0.02), rim)
        cord(tub.line(high, 0.055), 0.066, gloss(*rim))
        cord(tub.line(0.27, 0.028), 0.018, gloss(*cloth))
        tub.water(0.47, 0.07)
        foam([(-0.62, 0.16, 0.55, 0.15), (-0.40, -0.14, 0.55, 0.17), (-0.12, 0.14, 0.58, 0.19),
              (0.14, -0.16, 0.55, 0.16), (0.40, 0.10, 0.58, 0.19), (0.62, -0.10, 0.62, 0.14),
              (-0.64, -0.16, 0.52, 0.12)])
        duck((-0.16, -0.20, 0.62), 80, 1.3)
    tap((-0.30, -0.085, 0.73), 0.26, 0.18, metal)


def shell_tub(cloth, rim, metal=BRASS, wide=1.74, deep=0.98, high=0.56):
    """A tub with a scallop to lean against."""
    edge, ribs = scallop()
    with moved((wide / 2 - 0.10, -deep / 2 + 0.01, 0.70), -90, tilt=(80, 0), size=0.56):
        cushion(edge, 0.30, rim, ribs, piping=0.05)
    with moved((-0.04, -deep / 2 - 0.04, 0.06)):
        tub = Bowl(wide, deep, high, 2.1)
        tub.skin(rounded([(0, 0.5), (0.0, 0.24), (0.20, 0.08), (high, 0.02)], 0.14), cloth)
        tub.skin([(high, 0.03), (0.3, 0.15)], rim)
        cord(tub.line(high, 0.05), 0.066, gloss(*rim))
        cords([tub.line(z, i) for z, i in ((0.16, 0.105), (0.36, 0.035))], 0.030, gloss(*cloth))
        tub.water(0.45, 0.07)
        foam([(-0.56, 0.06, 0.52, 0.16), (-0.28, -0.14, 0.52, 0.16), (0.0, 0.14, 0.54, 0.18), (0.30, -0.12, 0.52, 0.17),
              (0.56, 0.06, 0.52, 0.15)])
        duck((0.02, -0.20, 0.56), 80, 1.25)
    for x in (-0.52, 0.52):
        ball((x, -0.82, 0.07), 0.08, gloss(*metal))


def thimble_tub(cloth, rim, metal=BRASS, radius=0.60, high=0.74):
    """A large thimble, with a reel as a step."""
    with moved((0, -radius - 0.03, 0)):
        turned(rounded([(0, 0), (0, radius * 0.84), (high * 0.84, radius * 0.95), (high * 0.85, radius * 1.03),
                        (high, radius * 1.03), (high, radius * 0.90), (0.3, radius * 0.86)], 0.035), cloth, around=96)
        cord(level(ring(radius * 0.965), high), 0.05, gloss(*rim))
        for row in range(4):
            z = high * (0.15 + 0.175 * row)
            r = radius * (0.84 + 0.11 * z / high / 0.84)
            for a in (np.arange(22) + row % 2 / 2) * TURN / 22:
                ball((r * np.cos(a), r * np.sin(a), z), 0.034, gloss(*rim), 1)
        turned([(high - 0.12, 0), (high - 0.12, radius * 0.9)], ICE, material=felt)
        foam([(-0.26, 0.10, high - 0.04, 0.18), (0.06, 0.22, high - 0.03, 0.18), (0.30, -0.02, high - 0.05, 0.17),
              (-0.20, -0.26, high - 0.05, 0.15), (0.12, -0.28, high - 0.05, 0.14)])
        duck((-0.02, -0.08, high + 0.07), 80, 1.25)
    with moved((-0.62, -1.02, 0)):
        reel(0.30, 0.19, HONEY, RED)


def wash_tub(cloth, rim, metal=WOOD):
    """An old tin tub that is too small, with a paper boat in it."""
    with moved((0, -0.52, 0)):
        tub = Bowl(1.24, 0.86, 0.42, 2.2)
        tub.skin(rounded([(0, 0.5), (0, 0.13), (0.42, 0.0)], 0.05), cloth, felt)
        tub.skin([(0.42, 0.0), (0.12, 0.14)], cloth, felt)
        cords([tub.line(0.42, 0.01), tub.line(0.26, 0.04)], 0.026, felt(*cloth))
        tub.water(0.33, 0.04)
        for side in (-1, 1):
            cord([(side * (0.60 + 0.11 * np.sin(a)), 0.13 * np.cos(a), 0.36) for a in np.linspace(0, np.pi, 12)], 0.026,
                 gloss(*metal), closed=False)
        boat((0.02, -0.02, 0.36), -40, CREAM, RED)
        for x, z, turn, colours in ((-0.28, 0.20, 10, YELLOW), (0.30, 0.15, -14, TEAL)):
            with moved((x, -0.385, z), tilt=(-14, turn)):
                block((0.20, 0.03, 0.17), colours, soft=0.012, material=felt)
                edge = np.array([(-0.08, -0.065), (0.08, -0.065), (0.08, 0.065), (-0.08, 0.065), (-0.08, -0.065)])
                stitches([(u, -0.02, v) for u, v in edge], CREAM, 0.006, 0.028, 0.018)


def boat(place, turn, paper, flag):
    """A boat of folded paper."""
    with moved(place, turn, tilt=(90, 0)):
        cushion(smooth([(-0.30, 0.13), (0.30, 0.13), (0.17, -0.05), (-0.17, -0.05)], 0.012), 0.10, paper, piping=0.008)
        cushion(smooth([(-0.14, 0.12), (0, 0.34), (0.14, 0.12)], 0.012), 0.08, paper, piping=0.008)
    with moved(place, turn):
        cord([(0, -0.02, 0.30), (0, -0.02, 0.46)], 0.008, gloss(*WOOD), closed=False)
        block((0.13, 0.012, 0.08), flag, (0.065, -0.02, 0.42), soft=0.005)


# ------------------------------------------------------------------ basins

def reel_basin(bowl, wood, thread, metal=BRASS):
    """A bowl on a great reel of thread."""
    with moved((0, -0.42, 0)):
        reel(0.66, 0.28, wood, thread)
        turned(rounded([(0, 0), (0, 0.20), (0.10, 0.36), (0.22, 0.40), (0.24, 0.36), (0.20, 0.34), (0.10, 0.20),
                        (0.08, 0)], 0.04), bowl, (0, 0, 0.66), around=72)
        cord(level(ring(0.385), 0.885), 0.036, gloss(*CREAM))
        turned([(0, 0), (0, 0.33)], ICE, (0, 0, 0.83), felt)
    tap((0, -0.06, 0.89), 0.26, 0.17, metal)


def chest_basin(bowl, wood, thread, metal=BRASS, wide=0.98, high=0.66):
    """A cupboard with quilted doors, and a bowl set into its top."""
    deep = 0.56
    feet([(x * (wide / 2 - 0.1), y) for x in (-1, 1) for y in (-0.10, -deep + 0.08)], height=0.10)
    Pad((wide, deep, high - 0.08), wood, (0, -deep / 2, high / 2 + 0.04), soft=0.06, puff=0.006)
    for side in (-1, 1):
        Pad((wide / 2 - 0.07, 0.07, high - 0.22), thread, (side * (wide / 4 - 0.005), -deep - 0.01, high / 2 + 0.03),
            soft=0.033, puff=(0, 0.02, 0), seams=(Y,), quilt=(Y, 2, 2, 0.018))
        ball((side * 0.065, -deep - 0.07, high / 2 + 0.05), 0.042, gloss(*metal))
    Pad((wide + 0.10, deep + 0.08, 0.10), CREAM, (0, -deep / 2 - 0.01, high + 0.04), soft=0.045, puff=0)
    with moved((0, -deep / 2 - 0.03, high + 0.08)):
        turned(rounded([(0, 0), (0, 0.18), (0.15, 0.30), (0.17, 0.27), (0.06, 0.15), (0.06, 0)], 0.03), bowl, around=72)
        cord(level(ring(0.285), 0.16), 0.028, gloss(*bowl))
        turned([(0, 0), (0, 0.25)], ICE, (0, 0, 0.11), felt)
    tap((0, -0.07, high + 0.08), 0.20, 0.22, metal, 0.026)


def cup_basin(bowl, wood, thread, metal=BRASS):
    """A giant's tea cup on a pincushion."""
    with moved((0, -0.42, 0)):
        for i in range(8):
            with moved((0, 0, 0.19), 45 * i):
                Pad((0.27, 0.38, 0.36), wood, (0, -0.19, 0), soft=0.13, puff=0.02, seams=())
        turned(rounded([(0, 0), (0, 0.40), (0.05, 0.44), (0.05, 0.30), (0.03, 0)], 0.015), thread, (0, 0, 0.37))
        turned(rounded([(0, 0), (0, 0.17), (0.05, 0.15), (0.22, 0.33), (0.42, 0.36), (0.42, 0.31), (0.28, 0.29),
                        (0.28, 0)], 0.04), bowl, (0, 0, 0.41), around=72)
        cord(level(ring(0.335), 0.83), 0.030, gloss(*thread))
        turned([(0, 0), (0, 0.30)], ICE, (0, 0, 0.76), felt)
        cord([(0.34 + 0.17 * np.sin(a), -0.05, 0.63 + 0.13 * np.cos(a)) for a in np.linspace(0, np.pi, 14)], 0.040,
             gloss(*bowl), closed=False)
    tap((0, -0.10, 0.84), 0.26, 0.20, metal)


def crate_basin(bowl, wood, thread, metal=STEEL):
    """A tin bowl on a box, and a leaking pipe that is mended with a bow."""
    with moved((0, -0.32, 0), 6):
        Pad((0.62, 0.48, 0.54), wood, (0, 0, 0.27), soft=0.02, puff=0.006, piping=0.01, material=felt)
        for z in (0.14, 0.38):
            block((0.66, 0.52, 0.10), wood, (0, 0, z), soft=0.02, material=felt)
        with moved((-0.06, -0.26, 0.27), tilt=(0, 12)):
            block((0.19, 0.03, 0.17), thread, soft=0.012, material=felt)
    turned(rounded([(0, 0), (0, 0.15), (0.13, 0.28), (0.15, 0.28), (0.13, 0.24), (0.04, 0.12), (0.04, 0)], 0.02), bowl,
           (-0.06, -0.34, 0.55), around=64)
    turned([(0, 0), (0, 0.22)], ICE, (-0.06, -0.34, 0.65), felt)
    a = np.linspace(0, np.pi / 2, 8)
    cord([(0.46, -0.08, 0), *np.column_stack([0.34 + 0.12 * np.cos(a), np.full(8, -0.08), 0.98 + 0.12 * np.sin(a)]),
          *np.column_stack([0.06 - 0.12 * np.sin(a), np.full(8, -0.08) - 0.06 * np.sin(a), 0.98 + 0.12 * np.cos(a)]),
          (-0.06, -0.14, 0.90)], 0.040, gloss(*metal), closed=False)
    bow((0.46, -0.14, 0.82), thread, 0.20)


# ------------------------------------------------------------------ mirrors

def glints(reach, height):
    """Two bands of light, which make a disc look like a mirror."""
    for at, half in ((-0.16, 0.15), (0.20, 0.06)):
        corners = (at - half, -1), (at - half, 1), (at + half, 1), (at + half, -1)
        line = lean([(side * np.sqrt(0.72 - off ** 2), off) for off, side in corners], -52) * reach
        mesh('glint', level(line, height), [range(4)], felt(*blend(STEEL, SNOW, 0.55)))


def glass(line_radius, place=(0, -0.05, 0), colours=STEEL):
    with moved(place, tilt=(90, 0)):
        turned([(0, 0), (0, line_radius), (0.01, line_radius), (0.016, 0)], colours, around=96)
        glints(line_radius, 0.02)


def hoop_mirror(wood, trim, radius=0.44):
    """A mirror in an embroidery hoop, with a bow."""
    glass(radius)
    with moved((0, -0.07, 0), tilt=(90, 0)):
        cord(level(ring(radius), 0), 0.058, gloss(*wood))
        cord(level(ring(radius - 0.065), 0.01), 0.022, gloss(*CREAM))
    bow((0, -0.12, radius + 0.03), trim, 0.40)


def flower_mirror(wood, trim, radius=0.28):
    """A mirror with eight padded petals."""
    a = np.linspace(0, TURN, 360, endpoint=False)
    petals = polar(0.62 + 0.36 * np.abs(np.cos(4 * a)) ** 0.7, a)
    folds = [(polar(0.3, b), polar(0.75, b), 0.3, 0.06) for b in (np.arange(8) + 0.5) * TURN / 8]
    with moved((0, -0.03, 0), tilt=(90, 0), size=0.54):
        cushion(smooth(petals, 0.03), 0.26, wood, folds, flat=0.14, piping=0.045)
    glass(radius, (0, -0.115, 0))
    with moved((0, -0.12, 0), tilt=(90, 0)):
        cord(level(ring(radius + 0.01), 0), 0.042, gloss(*trim))


def arch_mirror(wood, trim, wide=0.78, high=1.02):
    """A mirror with a round arch and little lamps."""
    a = np.linspace(0, np.pi, 24)
    half, foot = wide / 2, -high / 2
    top = high / 2 - half
    line = np.array([(-half, foot), (half, foot), *np.column_stack([half * np.cos(a), top + half * np.sin(a)])])
    with moved((0, -0.04, 0), tilt=(90, 0)):
        cushion(smooth(line * 1.13, 0.03), 0.12, wood, piping=0.03)
        cushion(smooth(line * 0.80, 0.02), 0.03, STEEL, piping=0.02).lift(0.10)
        with moved((0, 0.04, 0)):
            glints(half * 0.86, 0.135)
    arch = np.array([(half, foot + 0.2), *line[2:], (-half, foot + 0.2)]) * 0.93
    walk = np.concatenate([[0], np.cumsum(np.hypot(*np.diff(arch, axis=0).T))])
    for at in np.linspace(0, walk[-1], 9):
        ball((np.interp(at, walk, arch[:, 0]), -0.145, np.interp(at, walk, arch[:, 1])), 0.045, glow('#FFE9A0', 1.3))


def old_mirror(wood, trim):
    """A small mirror that hangs on a nail and is mended with a plaster."""
    cord([(-0.14, -0.03, 0.16), (0.02, -0.05, 0.36), (0.16, -0.03, 0.17)], 0.010, felt(*CREAM), closed=False)
    ball((0.02, -0.06, 0.36), 0.024, gloss(*STEEL))
    with moved((0, -0.03, 0), tilt=(0, 8)):
        block((0.50, 0.05, 0.40), wood, soft=0.02, material=felt)
        block((0.38, 0.03, 0.28), STEEL, (0, -0.025, 0), soft=0.012)
        for turn in (38, -46):
            with moved((0.09, -0.046, -0.05), tilt=(0, turn)):
                block((0.22, 0.015, 0.055), trim, soft=0.007, material=felt)


# ------------------------------------------------------------------ towels and bottles

def towel(place, wide, high, colours, trim=CREAM, thick=0.05):
    """A towel that hangs over a pole. Its front is longer than its back."""
    x, y, z = place
    Pad((wide, thick, high), colours, (x, y - 0.05, z - high / 2 + 0.04), soft=0.024, puff=(0, 0.012, 0), seams=(),
        material=felt)
    Pad((wide, thick, high * 0.6), colours, (x, y + 0.05, z - high * 0.3 + 0.04), soft=0.024, puff=0.004, seams=(),
        material=felt)
    Pad((wide + 0.006, 0.15, 0.07), colours, (x, y, z + 0.025), soft=0.034, puff=0.004, seams=(), material=felt)
    Pad((wide + 0.008, thick + 0.01, 0.07), trim, (x, y - 0.055, z - high + 0.14), soft=0.02, puff=0.004, seams=(),
        material=felt)


def roll(place, long, radius, colours, trim=CREAM):
    """A rolled-up towel, seen from its end."""
    with moved(place, tilt=(90, 0)):
        turned(rounded([(-long / 2, 0), (-long / 2, radius), (long / 2, radius), (long / 2, 0)], 0.03), colours,
               material=felt, around=32)
        a = np.linspace(0, 2.2 * TURN, 60)
        cord(level(polar(1, a) * (radius * (0.12 + 0.75 * a / a[-1]))[:, None], long / 2 + 0.002), 0.011, felt(*trim),
             closed=False)


def bottle(place, colours, high=0.24, radius=0.06, lid=CREAM):
    turned(rounded([(0, 0), (0, radius), (high * 0.62, radius), (high * 0.74, radius * 0.45), (high * 0.76, 0)], 0.025),
           colours, place, around=32)
    turned(rounded([(0, 0), (0, radius * 0.6), (high * 0.24, radius * 0.6), (high * 0.24, 0)], 0.012), lid,
           np.add(place, (0, 0, high * 0.74)), around=32)


def ladder(wood, one, two, wide=0.74, high=1.72):
    """A ladder that leans against the wall, with towels on its rungs."""
    with moved((0, -0.42, 0), tilt=(-12, 0)):
        for side in (-1, 1):
            block((0.09, 0.10, high), wood, (side * wide / 2, 0, high / 2), soft=0.04)
        for z in (0.28, 0.72, 1.16, 1.56):
            cord([(-wide / 2, 0, z), (wide / 2, 0, z)], 0.034, gloss(*wood), closed=False)
        towel((0.0, 0, 1.56), 0.52, 0.40, one)
        towel((-0.06, 0, 1.06), 0.44, 0.46, two)
    with moved((0.0, -0.30, 0)):
        turned(rounded([(0, 0), (0, 0.20), (0.30, 0.25), (0.30, 0.20), (0.2, 0)], 0.03), ROPE, material=felt)


def button_tower(wood, one, two, metal=BRASS):
    """Four great buttons on a pole."""
    turned([(0, 0.035), (1.56, 0.035)], metal, (0, -0.36, 0))
    ball((0, -0.36, 1.58), 0.07, gloss(*metal))
    for i, (z, r, colours) in enumerate(((0.05, 0.36, wood), (0.50, 0.34, one), (0.92, 0.31, wood), (1.28, 0.27, one))):
        turned(rounded([(0, 0), (0, r - 0.03), (0.03, r), (0.08, r), (0.085, r - 0.05), (0.05, r - 0.08), (0.05, 0)],
                       0.02), colours, (0, -0.36, z), around=72)
    for x, z, colours, trim in ((-0.15, 0.20, two, CREAM), (0.13, 0.20, CREAM, ROPE), (-0.01, 0.35, YELLOW, CREAM),
                                (-0.12, 0.63, CREAM, ROPE), (0.12, 0.63, two, CREAM)):
        roll((x, -0.40, z), 0.34, 0.105, colours, trim)
    bottle((-0.14, -0.42, 1.00), GREEN)
    bottle((0.02, -0.46, 1.00), ORANGE, 0.20, 0.07)
    bottle((0.16, -0.38, 1.00), YELLOW, 0.25, 0.055)


def clothes_line(wood, one, two):
    """A cord between two nails, with what hangs there to dry."""
    t = np.linspace(0, 1, 16)
    cord(np.column_stack([0.86 * t - 0.45, np.full(16, -0.10), 1.82 - 0.52 * t * (1 - t)]), 0.015, felt(*ROPE),
         closed=False)
    for x in (-0.45, 0.41):
        ball((x, -0.06, 1.82), 0.035, gloss(*STEEL))
    towel((-0.17, -0.10, 1.69), 0.36, 0.48, wood)
    with moved((-0.22, -0.19, 1.44), tilt=(0, 10)):
        block((0.17, 0.03, 0.15), two, soft=0.012, material=felt)
    sock((0.16, -0.11, 1.66), one, CREAM)


def sock(place, colours, trim):
    with moved(place, tilt=(90, 0)):
        cushion(smooth([(-0.08, 0.04), (0.08, 0.04), (0.08, -0.22), (0.20, -0.28), (0.20, -0.40), (-0.02, -0.40),
                        (-0.08, -0.30)], 0.025), 0.10, colours, piping=0.012, material=felt)
    block((0.19, 0.08, 0.07), trim, np.add(place, (0, -0.03, 0.02)), soft=0.025, material=felt)


# ------------------------------------------------------------------ plants

def boots(pot, green, bloom):
    """Tulips in rubber boots."""
    for x, y, turn, stems in ((-0.15, 0.02, -28, ((0, 0.76, -6), (0.03, 0.60, 12))),
                              (0.17, -0.08, 12, ((0, 0.68, 5),))):
        with moved((x, y, 0), turn):
            Pad((0.26, 0.50, 0.07), CREAM, (0, -0.08, 0.035), soft=0.03, puff=0, seams=())
            Pad((0.24, 0.46, 0.19), pot, (0, -0.09, 0.13), soft=0.09, puff=0.01, seams=())
            turned(rounded([(0.08, 0.10), (0.10, 0.125), (0.44, 0.135), (0.45, 0.155), (0.51, 0.155), (0.51, 0.12),
                            (0.3, 0.1)], 0.02), pot, (0, 0.03, 0))
            for i in range(4):
                with moved((0, 0.03, 0.36), 90 * i + 30, tilt=(24, 0)):
                    leaf(0.52, 0.15, 50, green)
            for along, high, slant in stems:
                with moved((along, 0.03, 0.36), tilt=(0, slant)):
                    cord([(0, 0, 0), (0, 0, high)], 0.022, gloss(*green), closed=False)
                    tulip(high, bloom)


def tulip(z, colours):
    for i in range(6):
        with moved((0, 0, z - 0.02), 60 * i, tilt=(26 - 12 * (i % 2), 0)):
            leaf(0.30, 0.21, -50, colours, thick=0.06, fine=12)


def palm(pot, green, bloom=None):
    """A trunk of rings, and long leaves that hang over."""
    thimble(pot)
    for i in range(6):
        turned(rounded([(0, 0), (0, 0.055), (0.11, 0.078), (0.12, 0)], 0.02), HONEY, (0.012 * i, 0, 0.28 + 0.115 * i))
    for i in range(8):
        with moved((0.07, 0, 0.94), 45 * i, tilt=((46, 20)[i % 2], 0)):
            leaf(0.62, 0.17, 95, green)


# ------------------------------------------------------------------ rugs

def lily_rug(colours, rim, motif, wide=1.75):
    """The leaf of a water lily, and its flower."""
    a = np.linspace(0.26, TURN - 0.26, 90)
    edge = smooth(np.concatenate([polar(0.97, a), [(0.0, 0.20)]]), 0.03)
    folds = [((0, 0.1), polar(0.85, b), 0.35, 0.035) for b in np.linspace(0.85, TURN - 0.85, 7)]
    with moved((0, 0, 0.012), 150, wide / 2):
        cushion(edge, 0.05, rim, piping=0.018, material=felt)
    with moved((0, 0, 0.035), 150, wide / 2):
        cushion(smooth(edge * 0.87 - (0, 0.012), 0.02), 0.06, colours, folds, piping=0.016, material=felt)
    with moved((0.34, -0.30, 0.092), 10, 0.30):
        cushion(spikes(8, 0.98, 0.55, 0.06), 0.12, motif, piping=0.04, material=felt)
    with moved((0.34, -0.30, 0.112), 30, 0.17):
        cushion(ring(0.6), 0.18, YELLOW, piping=0.06, material=felt)


def shell_rug(colours, rim, motif, wide=1.8):
    """A scallop, with seams for ribs."""
    edge, ribs = scallop()
    with moved((0, 0, 0.012), 140, wide / 2):
        cushion(edge, 0.05, rim, piping=0.022, material=felt)
    with moved((0, 0, 0.035), 140, wide / 2):
        cushion(edge * 0.88, 0.07, colours, ribs, piping=0.018, material=felt)


def cloud_rug(colours, rim, motif, wide=1.8):
    """A cloud, sewn of five puffs."""
    a, reach = np.linspace(0, TURN, 400, endpoint=False), np.zeros(400)
    puffs = (-0.56, -0.10, 0.38), (-0.16, 0.22, 0.46), (0.36, 0.14, 0.42), (0.62, -0.14, 0.33), (0, -0.22, 0.42)
    for u, v, r in puffs:
        along, off = u * np.sin(a) + v * np.cos(a), u * np.cos(a) - v * np.sin(a)
        reach = np.maximum(reach, np.where(np.abs(off) < r, along + np.sqrt(np.maximum(r * r - off * off, 0)), 0))
    edge = smooth(polar(reach, a), 0.015)
    folds = [((-0.36, -0.42), (-0.30, 0.02), 0.4, 0.035), ((-0.30, 0.02), (-0.46, 0.16), 0.4, 0.035),
             ((0.14, 0.40), (0.10, 0.08), 0.4, 0.035), ((0.34, -0.40), (0.40, -0.14), 0.4, 0.035),
             ((0.40, -0.14), (0.62, 0.08), 0.4, 0.035)]
    with moved((0, 0, 0.012), 40, wide / 2):
        cushion(edge, 0.06, rim, piping=0.022, material=felt)
    with moved((0, 0, 0.04), 40, wide / 2):
        cushion(edge * 0.86, 0.12, colours, folds, piping=0.018, material=felt)


# ------------------------------------------------------------------ windows

def button_window(wood, drape, trim, radius=0.70):
    """A large button as a window: the view is seen through its holes."""
    with moved((0, -0.05, 0), tilt=(90, 0)):
        turned([(0, 0), (0, radius * 0.94)], FLAME, material=evening)
    with moved((0, -0.055, 0), tilt=(90, 0), size=radius):
        cushion(ring(0.16, (0.34, 0.28)), 0.01, FLAME, piping=0.001, material=lambda *c: glow('#FFF6D0', 1.1))
        for colour, hill in (('#F79A78', [(-0.80, -0.14), (-0.3, -0.22), (0.3, -0.30), (0.80, -0.14), (0.5, -0.72),
                                          (-0.5, -0.72)]),
                             ('#9CC463', [(-0.75, -0.46), (-0.2, -0.40), (0.3, -0.52), (0.75, -0.42), (0.45, -0.74),
                                          (-0.45, -0.74)])):
            cushion(smooth(hill, 0.03), 0.01, FLAME, piping=0.001,
                    material=lambda *c, colour=colour: glow(colour, 0.95))
    holes = [ring(0.285, (x * 0.335, y * 0.335)) for x in (-1, 1) for y in (-1, 1)]
    with moved((0, -0.08, 0), tilt=(90, 0), size=radius):
        cushion(ring(0.96), 0.16, drape, holes=holes, piping=0.035)
        cord(level(ring(0.90), 0.07), 0.10, gloss(*drape))
    with moved((0, -0.11, 0), tilt=(90, 0), size=radius):
        for hole in holes:
            cord(level(hole, 0.03), 0.045, gloss(*trim))


def blind_window(wood, drape, trim, wide=1.16, high=1.24):
    """A padded blind, half drawn up, with a wavy edge."""
    window(wood, drape, trim, curtains=False, wide=wide, high=high)
    top = high / 2 + 0.12
    Pad((wide + 0.34, 0.22, 0.20), drape, (0, -0.16, top), soft=0.08, puff=(0, 0.02, 0.01))
    for i in range(3):
        Pad((wide + 0.16, 0.12 + 0.02 * i, 0.17), drape, (0, -0.17, top - 0.15 - 0.12 * i), soft=0.058,
            puff=(0, 0.02, 0), seams=())
    for i in range(6):
        x = (i - 2.5) * (wide + 0.14) / 6
        ball((x, -0.17, top - 0.47), 0.105, gloss(*drape), 1)
    cord([(0.42, -0.28, top - 0.5), (0.42, -0.28, top - 0.78)], 0.010, gloss(*trim), closed=False)
    ball((0.42, -0.28, top - 0.81), 0.045, gloss(*trim))
