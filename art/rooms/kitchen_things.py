"""Things that only a kitchen has: its walls, its floor and its furniture. Built as in furniture.py.

Here too everything is sewn: plates and the backs of chairs are buttons, stools are reels, and a sink is a thimble.
"""
import numpy as np

import stage
from cloths import LEATHER
from furniture import crate, feet, flower, lit, thimble, window
from paint import blend
from palette import BLUE, BRASS, COCOA, CREAM, FLAME, GREEN, HONEY, ORANGE, PURPLE, RED, STEEL, TEAL, YELLOW
from sewing import cushion
from shapes import TURN, level, ring, smooth, spikes
from stage import frame, garland, mend, paper, strips
from studio import ball, cord, cords, felt, gloss, glow, mesh
from upholstery import Y, Z, Pad, block, moved, rounded, sheet, turned

HEART = smooth([(0, -0.9), (0.85, 0.05), (0.80, 0.60), (0.42, 0.78), (0, 0.45), (-0.42, 0.78), (-0.80, 0.60),
                (-0.85, 0.05)], 0.09)


# ------------------------------------------------------------------ walls and floor

def tiled_walls(wide, high, wall, tile, trim, flags=(RED, CREAM, TEAL, ORANGE, CREAM, GREEN)):
    """Plain cloth over three rows of padded tiles, and a line of pennants."""
    for turn, side in ((0, 1), (90, -1)):
        with moved(turn=turn):
            strips(wide, high, 1.3, wall, side)
            splash(wide, tile, trim, side)
            with garland():
                pennants(wide, high, flags, side)
    frame(wide, high)


def splash(wide, tile, trim, side, columns=10, rows=3):
    """Tiles as high as a stove, under a rail."""
    size = wide / columns
    for i in range(columns):
        for j in range(rows):
            Pad((size - 0.012, 0.08, size - 0.012), trim if j == rows - 1 else tile,
                (side * (i + 0.5) * size, -0.005, 0.14 + (j + 0.5) * size), soft=0.035, puff=(0, 0.012, 0), seams=(),
                material=felt, fine=8)
    for z, thick, front in ((0.19 + rows * size, 0.10, 0.07), (0.08, 0.16, 0.115)):  # the lower one as in paper()
        block((wide, 0.12, thick), LEATHER, (side * wide / 2, 0.06 - front, z), soft=0.04, material=felt)


def pennants(wide, high, flags, side, bows=3, each=5, deep=0.17, corner=0.06):
    """Little flags on a cord under the upper edge. In the corner, the cord continues along the other wall."""
    long = (wide - corner) / bows
    for bow in range(bows):
        t = np.linspace(0, 1, 24)
        x, z = side * (corner + (bow + t) * long), high - 0.15 - 4 * deep * t * (1 - t)
        cord(np.column_stack([x, np.full(24, -corner), z]), 0.014, felt(*CREAM), closed=False)
        ball((x[0], -corner, z[0]), 0.038, felt(*BRASS))
        for i in range(each):
            share = (i + 0.5) / each
            with moved((side * (corner + (bow + share) * long), -0.055, high - 0.16 - 4 * deep * share * (1 - share)),
                       tilt=(90, 0), size=0.17):
                cushion(smooth([(-0.62, 0), (0.62, 0), (0, -0.98)], 0.05), 0.16, flags[(i + bow * each) % len(flags)],
                        piping=0.04, material=felt)


def dotted_walls(wide, high, wall, dado, lace):
    """Cloth with dots over boards, under an edge of lace."""
    for turn, side in ((0, 1), (90, -1)):
        with moved(turn=turn):
            paper(wide, high, wall, dado, side, panels=12)
            for i in range(9):
                for j in range(5):
                    dot = ball((side * (i + 0.5) * wide / 9, -0.03, 1.10 + 0.30 * j + 0.15 * (i % 2)), 0.058,
                               felt(wall[1], wall[2], CREAM[2]), 0.25)
                    dot.rotation_euler = (np.pi / 2, 0, 0)
            for i in range(16):
                with moved((side * (i + 0.5) * wide / 16, -0.075, high - 0.10), tilt=(90, 0)):
                    cushion(smooth([(-0.11, 0), (0.11, 0), (0.11, -0.10), (0, -0.20), (-0.11, -0.10)], 0.03), 0.03,
                            lace, piping=0.008, material=felt)
    frame(wide, high)


def old_walls(wide, high, wall, dado):
    """As in stage.py, but one patch is elsewhere, because the stove's pipe is in its place."""
    stage.old_walls(wide, high, wall, dado, (((2.98, -0.035, 1.58), 0, (0, 14), 0.30, TEAL), stage.MENDS[1]))


def tiles(spots, sides, reach, turn, colours, wide, bulge=0.022):
    """Padded tiles. sides is the number of their corners. Whatever is outside the floor is cut off."""
    corners = np.radians(turn) + np.arange(sides + 1) * TURN / sides
    edge = np.stack([np.cos(corners), np.sin(corners)], -1)
    steps = np.linspace(0, 1, 8, endpoint=False)[:, None]
    edge = np.concatenate([a + (b - a) * steps for a, b in zip(edge[:-1], edge[1:])])
    shares = np.array([0.02, 0.5, 0.8, 0.88, 0.94, 0.98, 1.0])
    tile = np.concatenate([np.column_stack([edge * share * reach, np.full(len(edge), -bulge * share ** 12)])
                           for share in shares])
    around, faces = len(edge), []
    for i in range(len(shares) - 1):
        for a in range(around):
            b = (a + 1) % around
            faces.append((i * around + a, (i + 1) * around + a, (i + 1) * around + b, i * around + b))
    faces.append(tuple(range(around)))
    points = np.concatenate([tile + (*spot, 0) for spot in spots])
    points[:, 0], points[:, 1] = points[:, 0].clip(0, wide), points[:, 1].clip(-wide, 0)
    mesh('tiles', points, [[v + k * len(tile) for v in face] for k in range(len(spots)) for face in faces],
         felt(*colours))


def ground(wide, colours):
    x, y = np.meshgrid((0, wide), (0, wide))
    sheet(x, -y, np.full(x.shape, -0.021), colours).data.flip_normals()


def chequered_floor(wide, one, two, gap=LEATHER, count=8):
    """Tiles in two colours."""
    size = wide / count
    ground(wide, gap)
    for kind, colours in enumerate((one, two)):
        spots = [((i + 0.5) * size, -(j + 0.5) * size) for i in range(count) for j in range(count)
                 if (i + j) % 2 == kind]
        tiles(spots, 4, size * 0.985 / np.sqrt(2), 45, colours, wide)


def quilted_floor(wide, one, two, three, gap=LEATHER, reach=0.235):
    """Flowers of six-cornered patches, as in a quilt: every seventh patch has six around it."""
    ground(wide, gap)
    around = {0: (0, 0), 1: (1, 0), 6: (-1, 0), 3: (0, 1), 4: (0, -1), 5: (1, -1), 2: (-1, 1)}
    spots = [], [], []
    for q in range(-12, 30):
        for r in range(-3, 14):
            x, y = reach * np.sqrt(3) * (q + r / 2), -reach * 1.5 * r
            if -reach < x < wide + reach and -wide - reach < y < reach:
                kind = (q + 3 * r) % 7
                u, v = q - around[kind][0], r - around[kind][1]
                blooms = ((u + 3 * v) // 7 - (2 * u - v) // 7) % 3 == 0
                spots[(2 if kind == 0 else 1) if blooms else 0].append((x, y))
    for places, colours in zip(spots, (one, two, three)):
        tiles(places, 6, reach * 0.985, 30, colours, wide)


def old_floor(wide, one, two, gap=COCOA):
    """A chequered floor. Patches replace some missing tiles."""
    chequered_floor(wide, one, two, gap)
    for x, y, turn, size, colours in ((3.05, -2.11, 6, 0.46, YELLOW), (0.70, -3.05, -8, 0.44, TEAL)):
        with moved((x, y, 0.012), tilt=(-90, turn)):
            mend(size, colours)


# ------------------------------------------------------------------ stoves

def cooker(body, rim, hood, one, two, wide=1.34, deep=0.68, high=0.80):
    """A broad range under a hood; something is in the oven."""
    feet([(x * (wide / 2 - 0.14), y) for x in (-1, 1) for y in (-0.12, -deep + 0.10)], colours=BRASS)
    Pad((wide, deep, high - 0.10), body, (0, -deep / 2, high / 2 + 0.05), soft=0.08, puff=0.01)
    Pad((wide + 0.08, deep + 0.08, 0.10), rim, (0, -deep / 2 - 0.01, high + 0.03), soft=0.048, puff=0)
    Pad((wide + 0.02, 0.10, 0.26), body, (0, -0.05, high + 0.16), soft=0.045, puff=0.01)
    oven((0.27, -deep - 0.02, 0.35), body, rim)
    for z in (0.45, 0.23):
        Pad((0.44, 0.07, 0.20), body, (-0.39, -deep - 0.02, z), soft=0.033, puff=(0, 0.02, 0), seams=(Y,))
        ball((-0.39, -deep - 0.09, z), 0.04, gloss(*rim))
    for x in np.linspace(-0.50, 0.50, 5):
        knob = ball((x, -deep - 0.02, high - 0.13), 0.052, gloss(*rim), 0.7)
        knob.rotation_euler = (np.pi / 2, 0, 0)
    for x in (-0.34, 0.34):
        turned(rounded([(0, 0), (0, 0.20), (0.03, 0.20), (0.03, 0)], 0.01), COCOA, (x, -deep / 2 - 0.06, high + 0.07))
    kettle((-0.34, -deep / 2 - 0.06, high + 0.10), one)
    pot((0.34, -deep / 2 - 0.06, high + 0.10), two)
    canopy(hood, rim, wide)


def oven(place, body, rim):
    """A door with a warm window and a handle."""
    with moved(place):
        Pad((0.70, 0.08, 0.46), body, soft=0.038, puff=(0, 0.02, 0), seams=(Y,))
        with moved((0, -0.055, -0.03), tilt=(90, 0)):
            cushion(smooth([(-0.22, 0.11), (0.22, 0.11), (0.22, -0.13), (-0.22, -0.13)], 0.04), 0.03, FLAME,
                    piping=0.024, material=lambda *c: glow('#FFA22E', 1.0))
            cushion(smooth([(-0.15, -0.10), (-0.13, 0.02), (0, 0.05), (0.13, 0.02), (0.15, -0.10)], 0.03), 0.08, HONEY,
                    piping=0.01)
            cord(level(smooth([(-0.23, 0.12), (0.23, 0.12), (0.23, -0.14), (-0.23, -0.14)], 0.04), 0.01), 0.028,
                 gloss(*rim))
        cord([(-0.26, -0.05, 0.17), (-0.24, -0.12, 0.17), (0.24, -0.12, 0.17), (0.26, -0.05, 0.17)], 0.024,
             gloss(*BRASS), closed=False)


def canopy(hood, rim, wide, low=1.66, high=2.50):
    """The hood over the range, with its pipe."""
    def taper(points):
        share = 0.66 * (points[:, 2] / 0.34 + 0.5).clip(0, 1)
        points[:, 0] *= 1 - share
        points[:, 1] = 0.29 - (0.29 - points[:, 1]) * (1 - share)
        return points
    Pad((0.36, 0.24, high - low - 0.2), hood, (0, -0.13, (high + low) / 2 + 0.10), soft=0.06, puff=0.01, seams=())
    Pad((wide - 0.26, 0.54, 0.34), hood, (0, -0.29, low + 0.23), soft=0.05, puff=(0.05, 0.07, 0), warp=taper, seams=(),
        material=lambda *c: gloss(*c, rough=0.6, coat=0.25))
    Pad((wide - 0.18, 0.60, 0.12), rim, (0, -0.30, low + 0.03), soft=0.06, puff=(0, 0.01, 0))


def kettle(place, colours):
    with moved(place, 20):
        turned(rounded([(0, 0), (0, 0.15), (0.06, 0.185), (0.17, 0.14), (0.22, 0.05), (0.23, 0)], 0.05), colours)
        ball((0, 0, 0.245), 0.032, gloss(*CREAM))
        cord([(0.13, 0, 0.08), (0.22, 0, 0.13), (0.26, 0, 0.21)], 0.03, gloss(*colours), closed=False)
        cord([(0.15 * np.cos(a), 0, 0.17 + 0.17 * np.sin(a)) for a in np.linspace(0.3, np.pi - 0.3, 14)], 0.022,
             gloss(*HONEY), closed=False)


def pot(place, colours):
    with moved(place):
        turned(rounded([(0, 0), (0, 0.18), (0.20, 0.19), (0.21, 0.205), (0.235, 0.205), (0.28, 0.08), (0.29, 0)], 0.03),
               colours)
        ball((0, 0, 0.31), 0.038, gloss(*CREAM))
        for side in (-1, 1):
            cord([(side * (0.17 + 0.07 * np.sin(a)), 0.06 * np.cos(a), 0.15) for a in np.linspace(0, np.pi, 10)], 0.02,
                 gloss(*CREAM), closed=False)


def lidded(body, rim, lids):
    """A stove with four doors, two round lids, and a pipe."""
    wide, deep, high = 1.26, 0.68, 0.80
    block((wide - 0.08, deep - 0.10, 0.12), rim, (0, -deep / 2 + 0.02, 0.07), soft=0.03)
    Pad((wide, deep, high - 0.12), body, (0, -deep / 2, high / 2 + 0.05), soft=0.10, puff=0.01)
    Pad((wide + 0.06, deep + 0.06, 0.10), rim, (0, -deep / 2 - 0.01, high + 0.03), soft=0.048, puff=0)
    for x in (-0.29, 0.29):
        for z, tall in ((0.25, 0.22), (0.54, 0.28)):
            Pad((0.52, 0.08, tall), body, (x, -deep - 0.02, z), soft=0.038, puff=(0, 0.025, 0), seams=(Y,))
            ball((x * 0.35, -deep - 0.09, z), 0.04, gloss(*BRASS))
        ball((x, -deep / 2 - 0.05, high + 0.08), 0.25, gloss(*lids), 0.48)
        turned(rounded([(0, 0), (0, 0.27), (0.03, 0.27), (0.03, 0)], 0.012), COCOA, (x, -deep / 2 - 0.05, high + 0.06))
        ball((x, -deep / 2 - 0.05, high + 0.22), 0.042, gloss(*BRASS))
    cord([(-wide / 2 + 0.06, -deep - 0.03, high), (-wide / 2 + 0.08, -deep - 0.12, high),
          (wide / 2 - 0.08, -deep - 0.12, high), (wide / 2 - 0.06, -deep - 0.03, high)], 0.026, gloss(*BRASS),
         closed=False)
    bend = [(0, -0.14 + 0.16 * (1 - np.cos(a)), 1.96 + 0.16 * np.sin(a)) for a in np.linspace(0, np.pi / 2, 10)]
    cord([(0, -0.14, high), *bend], 0.10, gloss(*body), closed=False)
    for z in (0.90, 1.42):
        turned(rounded([(0, 0), (0, 0.125), (0.08, 0.125), (0.08, 0)], 0.02), rim, (0, -0.14, z))


def baker(body, rim, cap, one):
    """A round oven of padded bricks on a bench of tiles."""
    Pad((1.32, 0.82, 0.44), rim, (0, -0.43, 0.24), soft=0.08, puff=0.01, quilt=(Y, 5, 2, 0.02))
    angle, t = np.meshgrid(np.linspace(0, TURN, 361), np.linspace(0, 1, 100))
    row = np.floor(t * 4.5)
    across, up = (angle / TURN * 11 + row * 0.5) % 1, t * 4.5 % 1
    gap = np.minimum(np.minimum(across, 1 - across) * 0.34 * np.cos(np.pi / 2 * t), np.minimum(up, 1 - up) * 0.22)
    radius, high = np.cos(np.pi / 2 * t) ** 0.8, 0.76 * np.sin(np.pi / 2 * t)
    swell = 1 - 0.035 * np.exp(-gap / 0.022)
    sheet(0.60 * radius * swell * np.cos(angle), -0.43 + 0.38 * radius * swell * np.sin(angle), 0.44 + high * swell,
          body, gloss)
    arch = smooth([(-0.27, 0), (-0.27, 0.20), (-0.15, 0.38), (0.15, 0.38), (0.27, 0.20), (0.27, 0)], 0.05)
    with moved((0, -0.80, 0.46), tilt=(90, 0)):
        cushion(arch, 0.02, FLAME, piping=0.01, material=lambda *c: glow('#FF9A2E', 1.05))
        cushion(smooth([(-0.17, 0.02), (0, 0.28), (0.17, 0.02)], 0.04), 0.05, FLAME, piping=0.01,
                material=lambda *c: glow('#FFD65A', 1.1))
        for y, thick in ((-0.10, 0.055), (0.0, 0.062)):
            cord(level(arch, y), thick, gloss(*rim))
    turned(rounded([(0, 0), (0, 0.19), (0.30, 0.15), (0.30, 0)], 0.03), body, (0, -0.40, 1.12))
    turned(rounded([(0, 0), (0, 0.20), (0.09, 0.20), (0.10, 0.13), (0.06, 0.10), (0.06, 0)], 0.03), cap,
           (0, -0.40, 1.40))
    loaf((0.02, -0.83, 0.52), size=0.85)
    pot((0.49, -0.68, 0.46), one)


def loaf(place, turn=0, size=1.0):
    with moved(place, turn, size):
        Pad((0.36, 0.19, 0.15), HONEY, soft=0.07, puff=(0, 0, 0.03), seams=())
        for x in (-0.09, 0, 0.09):
            cord([(x - 0.03, -0.06, 0.088), (x, 0, 0.107), (x + 0.03, 0.06, 0.088)], 0.016, gloss(*CREAM), closed=False)


def iron_stove(body, mending):
    """An old stove with a mended door. Two blocks replace the foot that it has lost."""
    for x, y in ((-0.24, -0.22), (0.24, -0.22), (-0.24, -0.62)):
        turned(rounded([(0, 0), (0, 0.04), (0.16, 0.06), (0.16, 0)], 0.02), body, (x, y, 0))
    for i in range(2):
        with moved((0.24, -0.62, 0.04 + 0.08 * i), 14 * i - 8):
            block((0.24, 0.15, 0.075), (RED, ORANGE)[i], soft=0.02, material=felt)
    turned(rounded([(0, 0), (0, 0.30), (0.10, 0.37), (0.42, 0.37), (0.56, 0.30), (0.58, 0.36), (0.63, 0.36), (0.63, 0)],
                   0.04), body, (0, -0.42, 0.16), felt)
    cord([(0, -0.36, 0.75), (0, -0.36, 1.30), (0.03, -0.33, 1.38), (0.20, -0.22, 1.48), (0.24, -0.18, 1.56),
          (0.24, -0.18, 2.02), (0.24, -0.15, 2.11), (0.24, -0.08, 2.16), (0.24, 0.06, 2.17)], 0.085, felt(*body),
         closed=False)
    for z in (0.98, 1.72):
        turned(rounded([(0, 0), (0, 0.105), (0.07, 0.105), (0.07, 0)], 0.02), blend(body, CREAM, 0.35),
               (0.24 if z > 1.4 else 0, -0.18 if z > 1.4 else -0.36, z), felt)
    with moved((0, -0.80, 0.42), tilt=(0, 0)):
        Pad((0.34, 0.06, 0.28), body, soft=0.028, puff=(0, 0.01, 0), seams=(Y,), material=felt)
        with moved((0.02, -0.045, 0), tilt=(0, 12)):
            mend(0.19, mending)


def jar(place, bloom=RED, colours=STEEL):
    """A flower in a tin."""
    with moved(place):
        turned(rounded([(0, 0), (0, 0.07), (0.14, 0.07), (0.14, 0)], 0.015), colours)
        cord([(0, 0, 0.1), (0.01, 0, 0.24), (0.03, -0.02, 0.30)], 0.016, gloss(*GREEN), closed=False)
        with moved((0.03, -0.03, 0.32), tilt=(50, 0)):
            flower((0, 0, 0), 0.085, bloom)


# ------------------------------------------------------------------ sinks

SUDS = ('#1E86E0', '#62C2F8', '#C4EEFF')


def suds(place, wide, deep):
    for x, y, r in ((-0.30, 0.16, 0.085), (-0.14, 0.24, 0.07), (-0.36, -0.06, 0.06), (0.34, -0.20, 0.05)):
        ball(np.add(place, (x * wide, y * deep, 0.01)), r, gloss(*CREAM), 0.8)


def sink(cabinet, basin, tap, wide=1.10, deep=0.56, high=0.70):
    """A deep basin over two padded doors."""
    feet([(x * (wide / 2 - 0.12), y) for x in (-1, 1) for y in (-0.10, -deep + 0.08)], height=0.08)
    Pad((wide, deep, high - 0.10), cabinet, (0, -deep / 2, high / 2 + 0.03), soft=0.06, puff=0.005)
    for side in (-1, 1):
        Pad((wide / 2 - 0.07, 0.07, 0.36), cabinet, (side * (wide / 4 - 0.01), -deep - 0.01, 0.27), soft=0.033,
            puff=(0, 0.02, 0), seams=(Y,), quilt=(Y, 2, 2, 0.016))
        ball((side * 0.07, -deep - 0.08, 0.34), 0.036, gloss(*tap))
    Pad((wide + 0.06, deep + 0.04, 0.08), HONEY, (0, -deep / 2 - 0.01, high + 0.01), soft=0.035, puff=0)
    Pad((0.80, deep + 0.02, 0.26), basin, (0, -deep / 2 - 0.06, high - 0.03), soft=0.07, puff=0.006)
    rim = smooth([(-0.33, -0.19), (0.33, -0.19), (0.33, 0.19), (-0.33, 0.19)], 0.06)
    with moved((0, -deep / 2 - 0.07, high + 0.105)):
        cushion(rim, 0.006, SUDS, piping=0.004)
        cord(level(rim * 1.05, 0.016), 0.038, gloss(*basin))
        suds((0, 0, 0.02), 0.66, 0.38)
    faucet((0, -0.07, high + 0.05), tap)


def faucet(place, tap):
    with moved(place):
        cord([(0, 0, 0), (0, 0, 0.24)] + [(0, -0.12 + 0.12 * np.cos(a), 0.24 + 0.12 * np.sin(a))
                                           for a in np.linspace(0.3, np.pi, 10)] + [(0, -0.24, 0.19)], 0.034,
             gloss(*tap), closed=False)
        for x, colours in ((-0.17, RED), (0.17, BLUE)):
            turned(rounded([(0, 0), (0, 0.035), (0.09, 0.03), (0.09, 0)], 0.01), tap, (x, 0, 0))
            ball((x, 0, 0.11), 0.055, gloss(*colours), 0.6)


def thimble_sink(pump, basin, tap):
    """A great thimble under a pump."""
    with moved((0.14, -0.44, 0)):
        thimble(basin, 0.66, 0.36)
        turned([(0, 0), (0.0, 0.35)], SUDS, (0, 0, 0.62)).data.flip_normals()
        suds((0, 0, 0.63), 0.6, 0.6)
    with moved((-0.44, -0.30, 0), 12):
        turned(rounded([(0, 0), (0, 0.15), (0.06, 0.13), (0.08, 0.08), (0.66, 0.075), (0.68, 0.115), (0.98, 0.115),
                        (1.04, 0.05), (1.04, 0)], 0.03), pump)
        cord([(0, 0, 0.84), (0.20, -0.02, 0.86), (0.30, -0.03, 0.83), (0.33, -0.03, 0.74)], 0.05, gloss(*pump),
             closed=False)
        cord([(0, 0, 1.00), (-0.02, 0, 1.08), (-0.12, 0, 1.10), (-0.30, 0, 0.92)], 0.03, gloss(*tap), closed=False)
        ball((-0.31, 0, 0.90), 0.058, gloss(*tap))


def tub(wood, tin):
    """A bowl on a crate, and a pipe with a bandage."""
    with moved((0, -0.32, 0), 6):
        crate(wood, 0.66, 0.46, 0.42)
    turned(rounded([(0, 0), (0, 0.22), (0.17, 0.31), (0.20, 0.34), (0.20, 0.29), (0.12, 0.25), (0.12, 0)], 0.02), tin,
           (0, -0.33, 0.43))
    cord([(0.42, -0.33, 0), (0.42, -0.33, 0.96), (0.37, -0.33, 1.04), (0.06, -0.33, 1.04), (0, -0.33, 0.99),
          (0, -0.33, 0.93)], 0.034, felt(*tin), closed=False)
    cord([(0.42, -0.33, 0.66), (0.42, -0.33, 0.78)], 0.052, felt(*CREAM), closed=False)
    ball((0.20, -0.33, 1.10), 0.05, gloss(*RED), 0.5)
    ball((0, -0.33, 0.85), 0.028, gloss(*BLUE), 1.4)


# ------------------------------------------------------------------ shelves

def plate(place, radius, colours, lean=12):
    """A plate in the shape of a button."""
    with moved(place, tilt=(90 - lean, 0)):
        turned(rounded([(0, 0), (0, radius), (0.035, radius), (0.045, radius * 0.86), (0.022, radius * 0.70),
                        (0.022, 0)], 0.012), colours)
        for x, y in ((-1, -1), (1, -1), (-1, 1), (1, 1)):
            ball((x * radius * 0.24, y * radius * 0.24, 0.022), radius * 0.11, felt(*COCOA), 0.2)


def cup(place, colours, turn=0):
    with moved(place, turn):
        turned(rounded([(0, 0), (0, 0.05), (0.10, 0.07), (0.11, 0.07), (0.10, 0.055), (0.04, 0)], 0.012), colours)
        cord([(0.06 + 0.045 * np.sin(a), 0, 0.06 + 0.035 * np.cos(a)) for a in np.linspace(0, np.pi, 10)], 0.014,
             gloss(*colours), closed=False)


def preserve(place, colours, lid):
    """A jar of something sweet."""
    turned(rounded([(0, 0), (0, 0.085), (0.17, 0.085), (0.19, 0.06), (0.19, 0)], 0.025), colours, place)
    turned(rounded([(0, 0), (0, 0.085), (0.05, 0.08), (0.05, 0)], 0.02), lid, np.add(place, (0, 0, 0.18)))


def dresser(wood, doors, back, wide=0.98):
    """A dresser with plates above and padded doors below."""
    feet([(x * (wide / 2 - 0.12), y) for x in (-1, 1) for y in (-0.10, -0.36)], height=0.08)
    Pad((wide, 0.44, 0.62), wood, (0, -0.22, 0.38), soft=0.05, puff=0.005)
    Pad((wide + 0.08, 0.52, 0.08), wood, (0, -0.25, 0.71), soft=0.038, puff=0)
    for side in (-1, 1):
        Pad((wide / 2 - 0.07, 0.06, 0.44), doors, (side * (wide / 4 - 0.01), -0.45, 0.38), soft=0.028,
            puff=(0, 0.02, 0), seams=(Y,), quilt=(Y, 2, 2, 0.016))
        ball((side * 0.06, -0.51, 0.42), 0.036, gloss(*BRASS))
    block((wide - 0.06, 0.05, 1.0), back, (0, -0.03, 1.22), soft=0.02, material=felt)
    for side in (-1, 1):
        block((0.075, 0.27, 1.02), wood, (side * (wide / 2 - 0.04), -0.135, 1.22), soft=0.03)
    block((wide - 0.08, 0.27, 0.07), wood, (0, -0.135, 1.22), soft=0.028)
    Pad((wide + 0.08, 0.34, 0.10), wood, (0, -0.16, 1.74), soft=0.045, puff=0)
    for x, colours in ((-0.27, BLUE), (0, YELLOW), (0.27, RED)):
        plate((x, -0.11, 1.42), 0.132, colours)
    for x, colours in ((-0.24, ORANGE), (0.10, CREAM)):
        plate((x, -0.11, 0.90), 0.145, colours)
    cup((0.33, -0.16, 0.75), RED, -40)
    pot((0.16, -0.17, 1.79), ORANGE)
    preserve((-0.24, -0.17, 1.79), PURPLE, CREAM)


def swing(wood, doors, back, wide=1.0):
    """A shelf of three boards that hang on ropes from one peg."""
    top = 2.14
    for side in (-1, 1):
        for y in (-0.05, -0.30):
            cord([(0, -0.08, top), (side * (wide / 2 - 0.07), y, 1.66), (side * (wide / 2 - 0.07), y, 0.86)], 0.02,
                 gloss(*CREAM), closed=False)
    peg = turned(rounded([(0, 0), (0, 0.05), (0.10, 0.05), (0.11, 0.085), (0.15, 0.085), (0.15, 0)], 0.02), BRASS,
                 (0, 0, top))
    peg.rotation_euler = (np.pi / 2, 0, 0)
    for z in (0.88, 1.28, 1.66):
        block((wide, 0.36, 0.075), wood, (0, -0.18, z), soft=0.034)
        for side in (-1, 1):
            for y in (-0.05, -0.30):
                ball((side * (wide / 2 - 0.07), y, z - 0.055), 0.036, gloss(*doors), 0.8)
    for x, colours, lid in ((-0.30, RED, CREAM), (-0.08, YELLOW, TEAL), (0.14, GREEN, CREAM)):
        preserve((x, -0.17, 0.92), colours, lid)
    cup((0.33, -0.2, 0.92), BLUE, -40)
    pot((-0.20, -0.18, 1.31), TEAL)
    cup((0.10, -0.20, 1.32), YELLOW, -40)
    cup((0.32, -0.18, 1.32), RED, -40)
    loaf((-0.10, -0.18, 1.77), 8, 1.1)
    preserve((0.26, -0.18, 1.70), PURPLE, CREAM)


def crates(wood, back):
    """A shelf made of two crates on their sides."""
    for x, z, turn, wide in ((0, 0.27, 3, 0.86), (-0.05, 0.80, -5, 0.74)):
        with moved((x, -0.06, z), turn, tilt=(90, 0)):
            crate(wood, wide, 0.52, 0.38)
    cup((-0.22, -0.24, 0.06), STEEL, -40)
    plate((0.14, -0.16, 0.24), 0.15, back)
    preserve((-0.12, -0.24, 0.62), ORANGE, back)
    cup((0.10, -0.24, 1.07), RED, -40)


# ------------------------------------------------------------------ lamps, on an arm from the wall

def arm(metal, reach=0.36):
    """The arm of a wall lamp. Its end is at (0, -reach, 0)."""
    plate_ = turned(rounded([(0, 0), (0, 0.10), (0.05, 0.08), (0.05, 0)], 0.02), metal, (0, 0, 0.02))
    plate_.rotation_euler = (np.pi / 2, 0, 0)
    cord([(0, -reach / 2 * (1 - np.cos(a)), 0.14 * np.sin(a) - 0.02) for a in np.linspace(0, np.pi, 20)], 0.026,
         gloss(*metal), closed=False)


def cup_lamp(shade, metal, trim):
    """A lamp made of a cup, upside down."""
    arm(metal)
    with moved((0, -0.36, -0.40)):
        turned(rounded([(0, 0.30), (0.05, 0.30), (0.24, 0.20), (0.34, 0.12), (0.36, 0.12), (0.40, 0.05),
                        (0.40, 0)], 0.05), shade, material=lit)
        cord(level(ring(0.30), 0.0), 0.026, gloss(*trim))
        cord([(0.24 + 0.12 * np.sin(a), -0.02, 0.17 + 0.10 * np.cos(a)) for a in np.linspace(0, np.pi, 14)], 0.028,
             lit(*shade), closed=False)
        ball((0, 0, 0.03), 0.13, glow('#FFF3C4', 1.4))


def wool_lamp(shade, metal, trim):
    """A ball of wool that glows."""
    arm(metal)
    with moved((0, -0.36, -0.28)):
        ball((0, 0, 0), 0.235, lit(*shade))
        for lean, turn in ((20, 0), (70, 40), (-50, 80), (40, 130)):
            with moved(turn=turn, tilt=(lean, 0)):
                cords([level(ring(np.sqrt(0.245 ** 2 - z ** 2)), z) for z in np.linspace(-0.10, 0.10, 5)], 0.020,
                      lit(*shade))
        cord([(0.16 + 0.03 * np.sin(12 * t), -0.16, -0.12 - 0.36 * t) for t in np.linspace(0, 1, 24)], 0.020,
             gloss(*trim), closed=False)


def star_lamp(shade, metal, trim):
    arm(metal)
    cord([(0, -0.36, 0), (0, -0.36, -0.12)], 0.012, gloss(*metal), closed=False)
    for turn in (32, 212):
        with moved((0, -0.36, -0.38), turn, tilt=(90, 0), size=0.30):
            cushion(spikes(5, 1, 0.56, 0.07), 0.55, shade, piping=0.045, material=lit)
            ball((0, 0, 0.50), 0.15, gloss(*trim), 0.5)


def bulb(shade, metal):
    """A bulb on a knotted wire over a nail."""
    cord([(0, 0, 0.30), (0, -0.10, 0.33), (0.01, -0.12, 0.16), (-0.02, -0.12, 0.10), (0.02, -0.12, 0.04),
          (0, -0.12, -0.12)], 0.016, felt(*COCOA), closed=False)
    ball((0, -0.12, 0.08), 0.035, felt(*COCOA))
    turned(rounded([(0, 0), (0, 0.045), (0.09, 0.045), (0.09, 0)], 0.01), metal, (0, -0.12, -0.20))
    ball((0, -0.12, -0.27), 0.095, glow('#FFE9A0', 1.3))


# ------------------------------------------------------------------ windows

def awning_window(wood, drape, trim, wide=1.16, high=1.24):
    """A striped awning, and herbs on the sill."""
    window(wood, drape, trim, curtains=False)
    count = 7
    each = (wide + 0.40) / count
    with moved((0, -0.04, high / 2 + 0.28), tilt=(-38, 0)):
        for i in range(count):
            x, colours = (i - (count - 1) / 2) * each, (drape, trim)[i % 2]
            Pad((each, 0.08, 0.46), colours, (x, 0, -0.20), soft=0.038, puff=(0, 0.015, 0), seams=())
            with moved((x, 0, -0.42), tilt=(38, 0)):
                Pad((each, 0.07, 0.20), colours, (0, 0, -0.04), soft=0.034, puff=(0, 0.012, 0), seams=(), warp=tongue)
    cord([(-wide / 2 - 0.22, -0.05, high / 2 + 0.29), (wide / 2 + 0.22, -0.05, high / 2 + 0.29)], 0.035, gloss(*BRASS),
         closed=False)
    for x, bloom in ((-0.36, RED), (0.34, PURPLE)):
        herb((x, -0.17, -high / 2 + 0.03), bloom)


def tongue(points):
    """Rounds the lower end of a pad."""
    low = (0.5 - points[:, 2] / 0.20).clip(0, 1)
    points[:, 0] *= np.sqrt(1 - (0.96 * low ** 2.2) ** 2)
    return points


def herb(place, bloom, pot_colours=ORANGE):
    with moved(place):
        turned(rounded([(0, 0), (0, 0.06), (0.10, 0.08), (0.13, 0.085), (0.13, 0)], 0.015), pot_colours)
        for x, y, z, r in ((0, 0, 0.20, 0.085), (-0.07, -0.02, 0.17, 0.06), (0.07, 0.0, 0.18, 0.06)):
            ball((x, y, z), r, gloss(*GREEN))
        for x, z in ((-0.05, 0.22), (0.05, 0.19), (0.01, 0.27)):
            ball((x, -0.07, z), 0.026, gloss(*bloom))


def shutter_window(wood, drape, trim, wide=1.16, high=1.24):
    """Shutters with hearts, and flowers below."""
    window(wood, drape, trim, curtains=False)
    for side in (-1, 1):
        with moved((side * (wide / 2 + 0.22), -0.08, 0), side * 10):
            Pad((0.36, 0.09, high + 0.06), drape, soft=0.04, puff=(0, 0.015, 0), seams=(Y,), quilt=None)
            with moved((0, -0.055, 0.26), tilt=(90, 0), size=0.13):
                cushion(HEART, 0.25, trim, piping=0.06)
            for z in (-0.10, -0.22, -0.34, -0.46):
                block((0.26, 0.04, 0.07), drape, (0, -0.055, z), soft=0.018)
    Pad((wide + 0.02, 0.22, 0.18), HONEY, (0, -0.17, -high / 2 - 0.01), soft=0.05, puff=0.01)
    for i, x in enumerate(np.linspace(-0.44, 0.44, 5)):
        ball((x, -0.17, -high / 2 + 0.10), 0.10, gloss(*GREEN))
        with moved((x, -0.23, -high / 2 + 0.17), tilt=(45, 0)):
            flower((0, 0, 0), 0.072, (RED, YELLOW, PURPLE)[i % 3])


# ------------------------------------------------------------------ tables and chairs

def cloth_table(cloth, lace, wood):
    """A table with a cloth that hangs in folds, and a cake on it."""
    turned(rounded([(0, 0), (0, 0.26), (0.06, 0.24), (0.10, 0.07), (0.5, 0.07), (0.5, 0)], 0.03), wood)
    angle, t = np.meshgrid(np.linspace(0, TURN, 241), np.linspace(0, 1, 26))
    down = (t / 0.9).clip(0, 1)
    radius = 0.52 + 0.08 * down + 0.030 * down * np.cos(11 * angle)
    hang = sheet(radius * np.cos(angle), radius * np.sin(angle), 0.60 - (0.32 + 0.022 * np.cos(11 * angle)) * t ** 1.1,
                 cloth, lambda *c: gloss(*c, rough=0.6, coat=0.35))
    edge = np.column_stack([radius[-1] * np.cos(angle[-1]), radius[-1] * np.sin(angle[-1]),
                            0.28 - 0.022 * np.cos(11 * angle[-1])])
    cord(edge[:-1], 0.022, gloss(*lace))
    turned(rounded([(0, 0.50), (0.03, 0.535), (0.055, 0.50), (0.06, 0)], 0.03), cloth, (0, 0, 0.575),
           lambda *c: gloss(*c, rough=0.6, coat=0.35), 72)
    with moved((0, 0, 0.625), 15, 0.44):
        cushion(spikes(12, 0.98, 0.84, 0.06), 0.05, lace, piping=0.02, material=felt)
    cake((0, 0, 0.655))
    return hang


def cake(place):
    with moved(place):
        turned(rounded([(0, 0), (0, 0.10), (0.02, 0.04), (0.06, 0.04), (0.07, 0.23), (0.095, 0.23), (0.095, 0)], 0.012),
               BRASS, around=64)
        turned(rounded([(0, 0), (0, 0.17), (0.16, 0.17), (0.16, 0)], 0.03), HONEY, (0, 0, 0.09))
        turned(rounded([(0, 0), (0, 0.18), (0.05, 0.18), (0.05, 0)], 0.03), CREAM, (0, 0, 0.20))
        turned(rounded([(0, 0), (0, 0.178), (0.03, 0.178), (0.03, 0)], 0.014), RED, (0, 0, 0.145))
        for a in np.arange(6) * TURN / 6:
            ball((0.12 * np.cos(a), 0.12 * np.sin(a), 0.265), 0.035, gloss(*RED))


def tart_table(cloth, lace, wood):
    """A table made of a large tart on a reel."""
    turned(rounded([(0, 0), (0, 0.28), (0.07, 0.28), (0.09, 0.13), (0.44, 0.13), (0.46, 0.28), (0.52, 0.28), (0.52, 0)],
                   0.025), wood)
    for i in range(8):
        turned(rounded([(0, 0.1), (0.0, 0.18), (0.042, 0.18), (0.042, 0.1)], 0.02), cloth, (0, 0, 0.10 + 0.042 * i))
    with moved((0, 0, 0.52), size=0.60):
        cushion(spikes(18, 0.98, 0.89, 0.035), 0.20, HONEY, flat=0.13, piping=0.05)
    turned(rounded([(0, 0), (0, 0.44), (0.035, 0.44), (0.035, 0)], 0.02), lace, (0, 0, 0.585), around=72)
    for turn in (0, 90):
        with moved((0, 0, 0.625), turn + 20):
            for x in (-0.24, 0, 0.24):
                reach = np.sqrt(0.44 ** 2 - x ** 2)
                cord([(x, -reach, -0.05), (x, -reach * 0.9, 0), (x, reach * 0.9, 0), (x, reach, -0.05)], 0.030,
                     gloss(*HONEY), closed=False)


def long_table(cloth, lace, wood):
    """A table with thick legs, a runner of patches, and a bowl of fruit."""
    for x in (-0.46, 0.46):
        for y in (-0.26, 0.26):
            turned(rounded([(0, 0), (0, 0.045), (0.12, 0.065), (0.14, 0.05), (0.40, 0.075), (0.54, 0.07), (0.54, 0)],
                           0.02), wood, (x, y, 0))
    block((1.0, 0.60, 0.11), wood, (0, 0, 0.50), soft=0.03)
    Pad((1.20, 0.78, 0.09), wood, (0, 0, 0.58), soft=0.043, puff=0)
    for i in range(5):
        for j in range(2):
            Pad((0.225, 0.225, 0.04), (cloth, lace)[(i + j) % 2], ((i - 2) * 0.23, (j - 0.5) * 0.23, 0.635), soft=0.019,
                puff=(0, 0, 0.008), seams=(), material=felt, fine=8)
    with moved((0, 0, 0.65)):
        turned(rounded([(0, 0), (0, 0.09), (0.03, 0.09), (0.05, 0.14), (0.15, 0.23), (0.16, 0.20), (0.08, 0.12),
                        (0.08, 0)], 0.015), BLUE)
        for x, y, z, colours in ((-0.09, -0.04, 0.16, ORANGE), (0.08, -0.07, 0.16, GREEN), (0.02, 0.10, 0.17, YELLOW),
                                 (0, -0.01, 0.25, RED)):
            ball((x, y, z), 0.088, gloss(*colours))


def crate_table(wood, cloth):
    """A table made of a crate, with a cloth on it."""
    with moved(turn=8):
        crate(wood, 0.80, 0.62, 0.46)
        block((0.88, 0.70, 0.05), wood, (0, 0, 0.48), soft=0.02, material=felt)
        with moved((0.02, 0, 0.515), tilt=(-90, 45)):
            mend(0.46, cloth)
        jar((0.02, 0.02, 0.52), YELLOW)


def pair(build, far=0.78):
    """Builds one at the left and one at the back of a table, so that nobody sits with their back to the viewer."""
    for place, turn in (((-far, 0, 0), 90), ((0, far, 0), 0)):
        with moved(place, turn):
            build()


def button_chairs(seat, back, wood):
    """Chairs with buttons as backs."""
    def chair():
        for x in (-0.16, 0.16):
            for y in (-0.15, 0.15):
                cord([(x * 0.9, y * 0.9, 0.34), (x * 1.15, y * 1.15, 0.03)], 0.034, gloss(*wood), closed=False)
            cord([(x * 0.8, 0.17, 0.34), (x * 0.8, 0.30, 0.62)], 0.034, gloss(*wood), closed=False)
        Pad((0.46, 0.44, 0.13), seat, (0, 0, 0.38), soft=0.062, puff=(0, 0, 0.03), tufts=(Z, 1, 1, 1, 0.04),
            studs=CREAM)
        with moved((0, 0.24, 0.72), tilt=(84, 0)):
            turned(rounded([(0, 0), (0, 0.23), (0.05, 0.26), (0.10, 0.24), (0.11, 0.19), (0.075, 0.16), (0.075, 0)],
                           0.02), back, (0, 0, -0.05), around=64)
            for x, y in ((-1, -1), (1, -1), (-1, 1), (1, 1)):
                ball((x * 0.055, y * 0.055, 0.026), 0.026, felt(*COCOA), 0.25)
    pair(chair)


def heart_chairs(seat, back, wood):
    def chair():
        for x in (-0.15, 0.15):
            for y in (-0.14, 0.14):
                turned(rounded([(0, 0), (0, 0.035), (0.34, 0.05), (0.34, 0)], 0.015), wood, (x, y, 0))
        turned(rounded([(0, 0), (0, 0.22), (0.05, 0.25), (0.11, 0.22), (0.13, 0)], 0.05), seat, (0, 0, 0.32))
        cord([(0, 0.16, 0.36), (0, 0.25, 0.44), (0, 0.27, 0.60)], 0.05, gloss(*wood), closed=False)
        for turn, y in ((0, 0.23), (180, 0.25)):
            with moved((0, y, 0.74), turn, tilt=(86, 0), size=0.27):
                cushion(HEART, 0.26, back, piping=0.07)
    pair(chair)


def reel_stools(seat, back, wood):
    """Stools made of reels, with a cushion."""
    def stool():
        turned(rounded([(0, 0), (0, 0.21), (0.05, 0.21), (0.06, 0.12), (0.32, 0.12), (0.33, 0.21), (0.38, 0.21),
                        (0.38, 0)], 0.02), wood)
        for i in range(6):
            turned(rounded([(0, 0.1), (0.0, 0.17), (0.04, 0.17), (0.04, 0.1)], 0.02), back, (0, 0, 0.07 + 0.042 * i))
        turned(rounded([(0, 0), (0, 0.20), (0.05, 0.25), (0.12, 0.20), (0.14, 0)], 0.06), seat, (0, 0, 0.37))
        ball((0, 0, 0.505), 0.035, gloss(*CREAM), 0.5)
    pair(stool, 0.88)


def pails(tin, pillow):
    """Pails that are turned over to sit on."""
    def pail():
        turned(rounded([(0, 0), (0, 0.22), (0.04, 0.22), (0.05, 0.205), (0.33, 0.165), (0.34, 0)], 0.02), tin,
               material=felt)
        Pad((0.32, 0.32, 0.07), pillow, (0, 0, 0.37), soft=0.034, puff=(0, 0, 0.02), material=felt)
    pair(pail, 0.82)
