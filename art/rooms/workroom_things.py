"""Things that only the workroom has: its walls, its floor and its furniture. Built as in furniture.py.

Here the sewing itself is done, by people who are no taller than the machine: the tools are as large as the furniture.
"""
import numpy as np

from cloths import LEATHER
from furniture import bow, crate, feet, lit, pillow, reel, window
from paint import blend
from palette import (BLUE, BRASS, COCOA, CREAM, GREEN, HONEY, ORANGE, PURPLE, RED, STEEL, TEAL, WOOD, YELLOW)
from sewing import cushion
from shapes import TURN, level, polar, ring, smooth
from stage import frame, lights, mend, strips
from studio import ball, cord, cords, felt, gloss, glow, mesh
from upholstery import Y, Z, Pad, block, moved, rounded, sheet, stitches, turned

THREADS = RED, ORANGE, YELLOW, GREEN, TEAL, BLUE, PURPLE


# ------------------------------------------------------------------ walls and floor

def measured_walls(wide, high, wall, dado, tape):
    """Cloth in strips; a tape measure runs around as a rail."""
    for turn, side in ((0, 1), (90, -1)):
        with moved(turn=turn):
            strips(wide, high, 0.96, wall, side)
            for i in range(10):
                Pad((wide / 10 - 0.008, 0.08, 0.62), dado, (side * (i + 0.5) * wide / 10, -0.02, 0.45), soft=0.036,
                    puff=(0, 0.02, 0), seams=(), material=felt, fine=10)
            block((wide, 0.10, 0.20), tape, (side * wide / 2, -0.05, 0.84), soft=0.03, material=felt)
            marks = np.arange(0.125, wide, 0.125)
            for every, long, thick in ((1, 0.055, 0.008), (4, 0.10, 0.013)):
                cords([[(side * x, -0.101, 0.925), (side * x, -0.101, 0.925 - long)] for x in marks[every - 1::every]],
                      thick, felt(*COCOA), closed=False)
            block((wide, 0.13, 0.16), LEATHER, (side * wide / 2, -0.05, 0.08), soft=0.04, material=felt)
    frame(wide, high)
    lights(wide, high)


def buttoned_walls(wide, high, wall, dado, studs, step=0.0125, columns=7, low=0.95):
    """Walls padded like the back of an armchair: lozenges, with a button at each corner."""
    size = wide / columns
    for turn, side in ((0, 1), (90, -1)):
        with moved(turn=turn):
            x, z = np.meshgrid(np.arange(0, wide + step, step), np.arange(low - 0.1, high + step, step))
            u, v = x / size, (z - low) / size / 1.1
            puff = np.abs(np.sin(np.pi * (u + v)) * np.sin(np.pi * (u - v))) ** 0.4
            puff *= np.clip(np.minimum(high - 0.06 - z, z - 0.98) / 0.1, 0, 1)  # flat where something lies on it
            net = sheet(side * x, -0.05 * puff, z, wall)
            if side < 0:
                net.data.flip_normals()
            for row in range(1, 4):
                for column in range(columns + 1):
                    for half in (0, 0.5):
                        at = (column + half) * size, low + (row - half) * size * 1.1
                        if 0.1 < at[0] < wide - 0.1 and low + 0.1 < at[1] < high - 0.15:
                            stud = ball((side * at[0], -0.02, at[1]), 0.038, felt(*studs), 0.5)
                            stud.rotation_euler = (np.pi / 2, 0, 0)
            for i in range(6):
                Pad((wide / 6 - 0.01, 0.08, 0.74), dado, (side * (i + 0.5) * wide / 6, -0.02, 0.50), soft=0.035,
                    puff=(0, 0.03, 0), seams=(Y,), piping=0.010, material=felt)
            for at, thick in ((0.92, 0.12), (0.08, 0.16)):
                block((wide, 0.15, thick), LEATHER, (side * wide / 2, -0.05, at), soft=0.04, material=felt)
    frame(wide, high)
    lights(wide, high)


def woven_floor(wide, one, two, count=11, step=0.0125):
    """Broad ribbons, woven over and under each other."""
    x, y = np.meshgrid(np.arange(0, wide + step, step), np.arange(0, wide + step, step))
    u, v = x / wide * count, y / wide * count
    over = (np.floor(u) + np.floor(v)) % 2 == 0  # the one that runs along x is on top
    along, across = np.where(over, u, v) % 1 * 2 - 1, np.where(over, v, u) % 1 * 2 - 1
    ground = sheet(x, -y, -0.012 * along ** 4 - 0.045 * np.abs(across) ** 9, one)
    ground.data.flip_normals()
    ground.data.materials.append(felt(*two))
    ground.data.polygons.foreach_set('material_index', (~over[:-1, :-1]).astype(int).ravel())


def mat_floor(wide, mat, lines, count=10):
    """A mat to cut on, with a sewn grid."""
    step = 0.0125
    x, y = np.meshgrid(np.arange(0, wide + step, step), np.arange(0, wide + step, step))
    u, v = np.abs((x / wide * count) % 1 * 2 - 1), np.abs((y / wide * count) % 1 * 2 - 1)
    sheet(x, -y, -0.016 * np.maximum(u, v) ** 12, mat).data.flip_normals()
    for i in range(1, count):
        at = i * wide / count
        for line in ([(at, -0.05), (at, 0.05 - wide)], [(0.05, -at), (wide - 0.05, -at)]):
            stitches(level(line, -0.012), lines, 0.012 if i % 5 == 0 else 0.007, 0.075, 0.05)


# ------------------------------------------------------------------ sewing machines

def machine(body, wheel, thread, material=gloss):
    """A sewing machine without its table, 1.05 m long. Its needle stands at (-0.38, 0)."""
    Pad((1.06, 0.42, 0.13), body, (0, 0, 0.065), soft=0.06, puff=0.004, material=material)
    Pad((0.27, 0.30, 0.52), body, (0.32, 0, 0.36), soft=0.12, puff=0.01, seams=(), material=material)
    Pad((0.98, 0.28, 0.25), body, (-0.03, 0, 0.62), soft=0.12, puff=(0, 0.02, 0.02), seams=(Y,), material=material)
    Pad((0.25, 0.29, 0.38), body, (-0.38, 0, 0.54), soft=0.115, puff=0.01, seams=(), material=material)
    with moved((0.47, 0, 0.62), tilt=(0, 90)):
        turned(rounded([(0, 0), (0, 0.10), (0.04, 0.10), (0.04, 0.19), (0.11, 0.19), (0.11, 0.11), (0.09, 0)], 0.025),
               wheel, material=material)
        ball((0, 0, 0.10), 0.055, gloss(*BRASS), 0.5)
    turned([(0.14, 0.022), (0.40, 0.022)], STEEL, (-0.38, 0, 0))
    block((0.13, 0.16, 0.035), STEEL, (-0.38, -0.01, 0.15), soft=0.015)
    if thread:
        with moved((0.20, 0, 0.745)):
            reel(0.24, 0.10, CREAM, thread)
        cord([(0.12, -0.07, 0.88), (-0.14, -0.11, 0.78), (-0.36, -0.165, 0.68), (-0.38, -0.17, 0.48),
              (-0.38, -0.02, 0.24)], 0.010, gloss(*thread), closed=False)


def broad_machine(body, plate, metal):
    """A newer sewing machine, with a handle, and a plate full of buttons."""
    Pad((1.12, 0.44, 0.15), body, (0, 0, 0.075), soft=0.07, puff=0.004)
    Pad((0.40, 0.34, 0.56), body, (0.34, 0, 0.42), soft=0.13, puff=0.01, seams=())
    Pad((1.12, 0.34, 0.40), body, (0, 0, 0.64), soft=0.15, puff=(0.01, 0.02, 0.02), seams=(Y,))
    Pad((0.74, 0.05, 0.20), plate, (0.11, -0.185, 0.65), soft=0.024, puff=(0, 0.012, 0), seams=())
    for x, r, colours in ((-0.12, 0.065, RED), (0.08, 0.065, YELLOW), (0.32, 0.085, metal)):
        knob = ball((x, -0.21, 0.65), r, gloss(*colours), 0.5)
        knob.rotation_euler = (np.pi / 2, 0, 0)
    cord([(-0.16, 0, 0.82), (-0.14, 0, 0.96), (0.22, 0, 0.96), (0.24, 0, 0.82)], 0.038, gloss(*plate), closed=False)
    turned([(0.16, 0.024), (0.46, 0.024)], STEEL, (-0.40, 0, 0))
    block((0.14, 0.17, 0.035), STEEL, (-0.40, -0.01, 0.175), soft=0.015)


def flowing(line, left, right, colours, wave=0.03):
    """Cloth that lies along a line of (y, z), and waves where it hangs down."""
    line = np.array(line, float)
    walk = np.concatenate([[0], np.cumsum(np.hypot(*np.diff(line, axis=0).T))])
    t, u = np.meshgrid(np.linspace(0, 1, 70), np.linspace(0, 1, 50), indexing='ij')
    soft = np.array([np.convolve(np.pad(np.interp(np.linspace(0, walk[-1], 70), walk, axis), 4, 'edge'),
                                 np.full(9, 1 / 9), 'valid') for axis in line.T])
    hang = wave * np.clip(2 * t - 1, 0, 1) ** 1.5 * np.cos(u * TURN * 3)
    down, up = np.gradient(soft[0]), np.gradient(soft[1])
    far = np.hypot(down, up)
    x = left + (right - left) * (0.5 + (u - 0.5) * (1 - 0.12 * t))
    sheet(x, soft[0][:, None] + hang * (up / far)[:, None], soft[1][:, None] - hang * (down / far)[:, None], colours,
          lambda *c: gloss(*c, rough=0.7, coat=0.1))


def treadle_machine(body, trim, wood, cloth):
    """A sewing machine on a table. The feet drive it, with a wheel below."""
    block((1.56, 0.68, 0.09), wood, (0, -0.36, 0.60), soft=0.04)
    for side in (-1, 1):
        x = side * 0.64
        cords([[(x, -0.10, 0.57), (x, -0.22, 0.40), (x, -0.50, 0.22), (x, -0.62, 0.05)],
               [(x, -0.62, 0.57), (x, -0.50, 0.40), (x, -0.22, 0.22), (x, -0.10, 0.05)]], 0.040, gloss(*trim),
              closed=False)
        for y in (-0.10, -0.62):
            ball((x, y, 0.05), 0.055, gloss(*trim))
    cord([(-0.64, -0.36, 0.31), (0.64, -0.36, 0.31)], 0.030, gloss(*trim), closed=False)
    with moved((0.26, -0.44, 0.31), tilt=(90, 0)):
        cord(level(ring(0.225), 0), 0.038, gloss(*RED))
        cords([[(*polar(0.21, a), 0), (*polar(0.21, a + np.pi), 0)] for a in np.arange(3) * np.pi / 3], 0.020,
              gloss(*RED), closed=False)
        ball((0, 0, 0.02), 0.05, gloss(*trim))
    with moved((-0.22, -0.42, 0.13), tilt=(-10, 0)):
        Pad((0.50, 0.36, 0.05), trim, soft=0.024, puff=0.004, seams=())
    with moved((0.05, -0.33, 0.645)):
        machine(body, CREAM, YELLOW)
    flowing([(-0.14, 0.80), (-0.56, 0.81), (-0.62, 0.69), (-0.76, 0.68), (-0.77, 0.30)], -0.62, -0.06, cloth)


def cabinet_machine(body, doors, wood, cloth):
    """A sewing machine on a quilted cabinet."""
    wide, deep, high = 1.50, 0.66, 0.56
    feet([(x * (wide / 2 - 0.14), y) for x in (-1, 1) for y in (-0.10, -deep + 0.08)], height=0.10, colours=BRASS)
    Pad((wide, deep, high - 0.08), wood, (0, -deep / 2, high / 2 + 0.05), soft=0.07, puff=0.006)
    Pad((wide + 0.08, deep + 0.08, 0.09), wood, (0, -deep / 2 - 0.01, high + 0.04), soft=0.043, puff=0)
    Pad((0.84, 0.08, 0.38), doors, (-0.29, -deep - 0.01, 0.32), soft=0.036, puff=(0, 0.02, 0), seams=(Y,),
        quilt=(Y, 4, 2, 0.018))
    for z in (0.42, 0.22):
        Pad((0.50, 0.08, 0.18), doors, (0.42, -deep - 0.01, z), soft=0.036, puff=(0, 0.02, 0), seams=(Y,))
        ball((0.42, -deep - 0.08, z), 0.042, gloss(*BRASS))
    with moved((0.02, -deep / 2, high + 0.085)):
        broad_machine(body, CREAM, BRASS)
    flowing([(-0.12, 0.82), (-0.58, 0.83), (-0.64, 0.69), (-0.79, 0.68), (-0.80, 0.26)], -0.68, -0.14, cloth)


def plush_machine(body, top, wood, thread, cloth):
    """A sewing machine like a cushion. Its table is a button on a reel."""
    with moved((0, -0.62, 0)):
        reel(0.50, 0.36, wood, thread)
        turned(rounded([(0, 0), (0, 0.52), (0.05, 0.64), (0.13, 0.64), (0.14, 0.56), (0.09, 0.50), (0.09, 0)], 0.03),
               top, (0, 0, 0.47), around=96)
        line = smooth([(-0.92, -0.86), (0.92, -0.86), (0.92, 0.52), (0.66, 0.80), (-0.70, 0.80), (-0.92, 0.56),
                       (-0.92, -0.06), (-0.46, -0.06), (-0.42, 0.30), (0.30, 0.30), (0.30, -0.56), (-0.92, -0.56)],
                      0.06)
        for turn in (0, 180):
            with moved((0, 0, 1.03), turn, tilt=(90, 0), size=0.55):
                side = 1 if turn == 0 else -1
                cushion(line * (side, 1), 0.34, body, piping=0.05)
                ball((side * 0.60, -0.10, 0.26), 0.13, gloss(*CREAM), 0.4)
                ball((side * 0.60, 0.42, 0.26), 0.09, gloss(*YELLOW), 0.5)
        turned([(0.62, 0.024), (1.02, 0.024)], STEEL, (-0.38, 0, 0))
        with moved((0.55, 0, 1.16), tilt=(0, 90)):
            turned(rounded([(0, 0), (0, 0.17), (0.08, 0.17), (0.08, 0)], 0.03), CREAM)
            ball((0, 0, 0.08), 0.055, gloss(*BRASS), 0.5)
        flowing([(0.20, 0.76), (-0.24, 0.77), (-0.30, 0.645), (-0.64, 0.645), (-0.67, 0.30)], -0.50, -0.06, cloth)
        with moved((0.12, 0, 1.44)):
            reel(0.24, 0.10, CREAM, ORANGE)


def crank_machine(body, wood, trim):
    """An old sewing machine with a crank, mended with a patch and a bow."""
    for x, turn in ((-0.36, 4), (0.38, -7)):
        with moved((x, -0.38, 0), turn):
            crate(wood, 0.58, 0.48, 0.46)
    with moved((0, -0.38, 0.50), 2):
        block((1.42, 0.58, 0.07), WOOD, soft=0.02, material=felt)
    with moved((0.02, -0.36, 0.535)):
        machine(body, body, None, felt)
        cord([(0.60, 0, 0.62), (0.66, 0, 0.62), (0.66, -0.10, 0.78), (0.78, -0.10, 0.78)], 0.024, felt(*body),
             closed=False)
        ball((0.80, -0.10, 0.78), 0.05, gloss(*HONEY))
        with moved((0.02, -0.165, 0.62), tilt=(0, 12)):
            mend(0.20, trim)
        bow((-0.38, -0.19, 0.50), RED, 0.16)


# ------------------------------------------------------------------ lamps

def pin_lamp(shade, pillow, leaves):
    """Three great pins in a pincushion; their heads shine."""
    with moved((0, 0, 0.16)):
        for i in range(8):
            with moved(turn=45 * i):
                Pad((0.21, 0.29, 0.30), pillow, (0, -0.145, 0), soft=0.12, puff=0.01, seams=())
    with moved((0, 0, 0.315), size=0.22):
        cushion(smooth(polar(np.tile([0.95, 0.36], 6), np.arange(12) * TURN / 12), 0.05), 0.16, leaves, piping=0.04)
    for lean, turn, high, r in (((-2, 0), 0, 1.52, 0.17), ((13, 0), -20, 1.10, 0.14), ((10, 0), 130, 1.22, 0.14)):
        with moved((0, 0, 0.30), turn, tilt=lean):
            cord([(0, 0, 0), (0, 0, high - 0.30)], 0.020, gloss(*STEEL), closed=False)
            ball((0, 0, high - 0.30), r, lit(*shade))


def thimble_lamp(shade, pole):
    """A lamp with a thimble as its shade, on a long arm."""
    turned(rounded([(0, 0), (0, 0.21), (0.06, 0.19), (0.08, 0)], 0.02), pole)
    cord([(0, 0, 0.05), (-0.10, 0, 0.82)], 0.028, gloss(*pole), closed=False)
    ball((-0.10, 0, 0.84), 0.062, gloss(*pole))
    cord([(-0.10, 0, 0.84), (0.22, 0, 1.50)], 0.028, gloss(*pole), closed=False)
    ball((0.22, 0, 1.51), 0.062, gloss(*pole))
    with moved((0.24, -0.02, 1.50), tilt=(0, -28)):
        turned(rounded([(-0.44, 0.235), (-0.38, 0.245), (-0.37, 0.215), (-0.05, 0.16), (0, 0.10), (0.01, 0)], 0.04),
               shade, material=lit)
        for row, (z, r) in enumerate(((-0.30, 0.205), (-0.21, 0.19), (-0.12, 0.175))):
            for a in (np.arange(14) + row % 2 / 2) * TURN / 14:
                ball((r * np.cos(a), r * np.sin(a), z), 0.020, lit(*shade))
        ball((0, 0, -0.36), 0.15, glow('#FFF3C4', 1.4))


# ------------------------------------------------------------------ armchairs

def wing_chair(cloth, trim=CREAM, one=YELLOW):
    """An armchair with a high back and wings at its sides."""
    feet([(x * 0.30, y) for x in (-1, 1) for y in (-0.12, -0.74)])
    Pad((0.84, 0.80, 0.24), cloth, (0, -0.44, 0.23), soft=0.07)
    Pad((0.66, 0.26, 0.94), cloth, (0, -0.16, 0.74), soft=0.12, puff=(0, 0.05, 0.10), seams=(Y,),
        tufts=(Y, -1, 2, 3, 0.055), studs=trim)
    Pad((0.50, 0.64, 0.22), cloth, (0, -0.54, 0.44), soft=0.09, puff=(0, 0.02, 0.05))
    for side in (-1, 1):
        Pad((0.23, 0.84, 0.42), cloth, (side * 0.37, -0.45, 0.37), soft=0.11, puff=(0.02, 0.02, 0.05), seams=(Y,))
        with moved((side * 0.36, -0.28, 0.86), side * 24):
            Pad((0.15, 0.36, 0.54), cloth, soft=0.07, puff=(0.01, 0.03, 0.05), seams=(0,))
    pillow((0, -0.46, 0.68), one, 8, trim, 0.36)


def wound(place, radius, colours, turns=((18, 0), (74, 40), (-52, 80), (42, 130), (-20, 160)), thick=0.026):
    """A ball of wool."""
    with moved(place):
        ball((0, 0, 0), radius * 0.96, gloss(*colours))
        for lean, turn in turns:
            with moved(turn=turn, tilt=(lean, 0)):
                cords([level(ring(np.sqrt((radius * 1.01) ** 2 - z ** 2)), z)
                       for z in np.linspace(-0.42, 0.42, 7) * radius], thick, gloss(*colours))


def wool_chair(cloth, needles, one):
    """An armchair like a ball of wool, with two knitting needles behind its back."""
    with moved((0, -0.46, 0)):
        ball((0, 0, 0.24), 0.44, gloss(*cloth), 0.62)
        for lean, turn in ((0, 0), (14, 30), (-14, 100)):
            with moved((0, 0, 0.24), turn, tilt=(lean, 0)):
                cords([level(ring(0.45 * np.sqrt(1 - (z / 0.28) ** 2)), z) for z in np.linspace(-0.16, 0.16, 7)], 0.026,
                      gloss(*cloth))
        a = np.linspace(-0.25, np.pi + 0.25, 40)
        for i in range(5):  # the back: a skein
            r = 0.40 + 0.02 * (i % 2)
            cord([(r * np.cos(v), 0.06 + 0.18 * np.sin(v) + 0.045 * (i - 2), 0.44 + 0.44 * np.sin(v).clip(0) ** 0.8)
                  for v in a], 0.062, gloss(*cloth), closed=False)
        turned(rounded([(0, 0), (0, 0.30), (0.12, 0.31), (0.14, 0)], 0.06), one, (0, -0.08, 0.42))
        with moved((0, 0.19, 0.63), tilt=(80, 0)):
            turned(rounded([(0, 0), (0, 0.25), (0.10, 0.26), (0.13, 0)], 0.06), one)
        for side, colours in ((-1, needles), (1, needles)):
            cord([(-side * 0.16, 0.30, 0.30), (side * 0.40, 0.34, 1.16)], 0.024, gloss(*STEEL), closed=False)
            ball((side * 0.41, 0.34, 1.18), 0.062, gloss(*colours))


# ------------------------------------------------------------------ cutting tables

def scissors(size, blades=STEEL, handles=RED):
    """Open scissors that lie flat and point along y. Their pin is at (0, 0)."""
    with moved(size=size):
        for side in (-1, 1):
            with moved((0, 0, 0.03 * side), 16 * side):
                cushion(smooth([(-0.10, -0.20), (0.10, -0.20), (0.08, 0.60), (0.0, 0.98), (-0.06, 0.60)], 0.03), 0.08,
                        blades, piping=0.02)
                cord(level(ring(0.20, (0.14 * side, -0.52)) * (1, 1.15), 0.03), 0.065, gloss(*handles))
        ball((0, 0, 0.10), 0.07, gloss(*BRASS), 0.5)


def shears(x, high, blades, handles):
    """A pair of shears that stands on its rings and carries one end of a table."""
    for side in (-1, 1):
        cord([(x, side * 0.20, 0.19), (x + 0.02 * side, 0, high * 0.56), (x, -side * 0.26, high)], 0.042,
             gloss(*blades), closed=False)
        with moved((x, side * 0.23, 0.125), tilt=(0, 90)):
            cord(level(ring(0.088), 0), 0.038, gloss(*handles))
    pin = ball((x + 0.06, -0.01, high * 0.54), 0.045, gloss(*BRASS), 0.5)
    pin.rotation_euler = (0, np.pi / 2, 0)


def shears_table(wood, cloth, handles, wide=1.40, deep=0.86, high=0.52):
    """A table on two pairs of shears, with a shirt that is being cut out."""
    for x in (-0.50, 0.50):
        shears(x, high, STEEL, handles)
    block((wide, deep, 0.09), wood, (0, 0, high + 0.04), soft=0.04)
    top = high + 0.085
    rule = wide / 2 - 0.05
    block((wide - 0.04, 0.11, 0.03), YELLOW, (0, -deep / 2 + 0.075, top + 0.005), soft=0.012, material=felt)
    cords([[(x, -deep / 2 + 0.028, top + 0.022), (x, -deep / 2 + (0.09 if i % 4 == 0 else 0.06), top + 0.022)]
           for i, x in enumerate(np.arange(-rule, rule + 0.01, 0.0813))], 0.006, felt(*COCOA), closed=False)
    with moved((-0.22, 0.08, top), 6, 0.36):
        cushion(smooth([(-0.30, 0.72), (-0.12, 0.60), (0.12, 0.60), (0.30, 0.72), (0.96, 0.40), (0.80, 0.02),
                        (0.52, 0.14), (0.50, -0.80), (-0.50, -0.80), (-0.52, 0.14), (-0.80, 0.02), (-0.96, 0.40)],
                       0.035), 0.09, cloth, piping=0.025, material=felt)
        for y in (0.34, 0.0, -0.34):
            ball((0, y, 0.11), 0.07, gloss(*CREAM), 0.5)
    with moved((0.40, 0.06, top + 0.03), -28):
        scissors(0.30, STEEL, handles)


def reel_table(top, one, two, wide=1.36, deep=0.84, high=0.50):
    """A quilted top on four reels, and a bolt of cloth."""
    for i, (x, y) in enumerate(((-1, 1), (1, 1), (-1, -1), (1, -1))):
        with moved((x * (wide / 2 - 0.18), y * (deep / 2 - 0.17), 0)):
            reel(high, 0.15, HONEY, (one, two)[i % 2 ^ i // 2])
    Pad((wide, deep, 0.12), top, (0, 0, high + 0.05), soft=0.055, puff=(0, 0, 0.015), quilt=(Z, 6, 4, 0.014))
    with moved((0.0, 0.20, high + 0.21), 90, tilt=(90, 0)):
        turned(rounded([(-0.50, 0), (-0.50, 0.035), (-0.42, 0.035), (-0.42, 0.105), (0.42, 0.105), (0.42, 0.035),
                        (0.50, 0.035), (0.50, 0)], 0.02), one)
    flowing([(0.20, high + 0.32), (0.09, high + 0.30), (0.05, high + 0.16), (-0.40, high + 0.16), (-0.48, high + 0.14),
             (-0.48, high - 0.18)], -0.42, 0.42, one, 0.02)
    with moved((0.50, -0.18, high + 0.13), 20):
        scissors(0.24, STEEL, two)


def tape_table(tape, wood, cloth, radius=0.60, high=0.34, thick=0.20):
    """A tape measure, rolled up, on a reel; its end hangs down."""
    reel(high + 0.02, 0.34, wood, cloth)
    turned(rounded([(0, 0), (0, radius), (thick, radius), (thick, 0)], 0.035), tape, (0, 0, high), around=96)
    top, a = high + thick, np.linspace(1.2, 4 * TURN, 240)
    cord(level(polar(1, a) * (radius * a / a[-1])[:, None], top - 0.004), 0.016, gloss(*ORANGE), closed=False)
    with moved((0, 0, 0), 24):
        line = [(-radius + 0.03, top - 0.02), (-radius - 0.02, top - 0.03), (-radius - 0.03, top - 0.10),
                (-radius - 0.03, 0.12)]
        flowing(line, -0.17, 0.17, tape, 0)
        for i, z in enumerate(np.arange(0.18, top - 0.08, 0.06)):
            cord([(-0.14, -radius - 0.036, z), (-0.02 if i % 2 else -0.07, -radius - 0.036, z)], 0.010, felt(*COCOA),
                 closed=False)
        block((0.33, 0.05, 0.06), BRASS, (0, -radius - 0.03, 0.12), soft=0.02)
    with moved((0.16, 0.08, top + 0.03), -30):
        scissors(0.30, STEEL, RED)
    with moved((-0.24, 0.10, top)):
        reel(0.20, 0.09, CREAM, cloth)


def door_table(wood, cloth, tin):
    """An old door on two pails."""
    for x in (-0.44, 0.44):
        turned(rounded([(0, 0), (0, 0.20), (0.03, 0.21), (0.42, 0.16), (0.44, 0.16), (0.44, 0)], 0.015), tin, (x, 0, 0))
    with moved((0, 0, 0.475), 3):
        block((1.36, 0.78, 0.07), wood, soft=0.02, material=felt)
        for x in (-0.32, 0.32):
            Pad((0.52, 0.56, 0.03), blend(wood, CREAM, 0.15), (x, 0, 0.03), soft=0.013, puff=0.004, seams=(Z,),
                piping=0.01, material=felt)
        ball((-0.60, -0.02, 0.06), 0.045, gloss(*BRASS))
        with moved((0.30, -0.02, 0.05), tilt=(-90, 14)):
            mend(0.34, cloth)


# ------------------------------------------------------------------ for the thread

def thread_shelf(wood, back, trim, wide=1.02, deep=0.36, each=0.37):
    """A rainbow of reels under a round top."""
    radius, board = wide / 2 - 0.04, 0.08
    top = 0.08 + 3 * each

    def arch(points):
        turn, out = points[:, 0] / radius, radius + points[:, 2]
        return np.column_stack([out * np.sin(turn), points[:, 1], out * np.cos(turn)])
    Pad((np.pi * radius, deep, board), wood, (0, -deep / 2, top), soft=0.035, puff=0.003, seams=(), warp=arch)
    with moved((0, -0.03, 0), tilt=(90, 0)):
        a = np.linspace(0, np.pi, 24)
        line = [(-radius, 0.05), (radius, 0.05), *np.column_stack([radius * np.cos(a), top + radius * np.sin(a)])]
        mesh('back', level(line, 0.02), [range(len(line))], felt(*back))
    for side in (-1, 1):
        block((board, deep, top), wood, (side * radius, -deep / 2, top / 2 + 0.01), soft=0.035)
    for row in range(4):
        z = 0.08 + row * each
        block((wide - board, deep, 0.07), wood, (0, -deep / 2, z), soft=0.03)
        for column in range(3 if row < 3 else 0):
            with moved(((column - 1) * 0.285, -deep / 2 - 0.03, z + 0.035)):
                reel(0.27, 0.128, CREAM, THREADS[(column + 3 * row) % 7])
    wound((-0.13, -deep / 2 - 0.02, top + 0.19), 0.155, trim)
    wound((0.17, -deep / 2 - 0.02, top + 0.155), 0.12, YELLOW)


def reel_shelf(wood, one, two):
    """Boards on great reels, each shorter than the one below."""
    z = 0.04
    kinds = iter((RED, YELLOW, TEAL, PURPLE, ORANGE, GREEN))
    for wide, high, spots in ((1.06, 0.40, (-0.34, 0, 0.34)), (0.84, 0.36, (-0.22, 0.22)), (0.60, 0.32, (0,))):
        block((wide, 0.40, 0.075), wood, (0, -0.22, z), soft=0.035)
        for x in spots:
            with moved((x, -0.22, z + 0.035)):
                reel(high, 0.155, CREAM, next(kinds))
        z += high + 0.07
    block((0.44, 0.38, 0.075), wood, (0, -0.22, z), soft=0.035)
    wound((0, -0.22, z + 0.19), 0.17, one)


def old_reels(wood, ball_colours, trim):
    """A shelf made of two crates on their sides, with some thread and wool."""
    for x, z, turn, wide in ((0, 0.27, 3, 0.86), (-0.05, 0.80, -5, 0.74)):
        with moved((x, -0.06, z), turn, tilt=(90, 0)):
            crate(wood, wide, 0.52, 0.38)
    for x, z, colours in ((-0.20, 0.05, TEAL), (0.16, 0.57, trim)):
        with moved((x, -0.26, z)):
            reel(0.26, 0.11, CREAM, colours)
    wound((-0.12, -0.24, 1.20), 0.15, ball_colours)
    cord([(0.0, -0.33, 1.10), (0.10, -0.46, 1.05), (0.14, -0.48, 0.86), (0.10, -0.49, 0.70)], 0.020,
         gloss(*ball_colours), closed=False)


# ------------------------------------------------------------------ dress forms

def bust(colours, low=0.56, wide=0.20, squash=(1, 0.78)):
    """The padded body, from the hips to the neck."""
    turned(rounded([(0, 0), (0, wide * 0.95), (0.14, wide * 1.08), (0.34, wide * 0.70), (0.52, wide * 1.05),
                    (0.64, wide * 0.98), (0.70, wide * 0.42), (0.78, wide * 0.34), (0.78, 0)], 0.09), colours,
           (0, 0, low), around=64, squash=squash)


def stand(metal, high):
    for turn in (30, 150, 270):
        with moved(turn=turn):
            cord([(0, 0, 0.24), (0, -0.12, 0.18), (0, -0.24, 0.04)], 0.030, gloss(*metal), closed=False)
            ball((0, -0.25, 0.04), 0.045, gloss(*metal))
    turned([(0.15, 0.032), (high, 0.032)], metal)


def gown(cloth, body, sash):
    """A ball gown, nearly finished."""
    with moved((0, -0.34, 0)):
        stand(BRASS, 0.6)
        bust(body)
        angle, t = np.meshgrid(np.linspace(0, TURN, 181), np.linspace(0, 1, 24))
        radius = (0.15 + 0.25 * t ** 0.75) * (1 + 0.07 * t * np.cos(12 * angle))
        sheet(radius * np.cos(angle), radius * np.sin(angle) * 0.9, 0.88 - 0.62 * t, cloth, gloss).data.flip_normals()
        hem = 0.41 * (1 + 0.07 * np.cos(12 * angle[0]))
        cord(np.column_stack([hem * np.cos(angle[0]), 0.9 * hem * np.sin(angle[0]), np.full(181, 0.26)])[:-1], 0.035,
             gloss(*CREAM))
        cord(np.column_stack([ring(0.155) * (1, 0.8), np.full(120, 0.89)]), 0.038, gloss(*sash))
        bow((0, -0.17, 0.88), sash, 0.20)
        ball((0, 0, 1.37), 0.07, gloss(*BRASS))


def flared(points):
    points[:, 0] *= 0.95 - 0.60 * points[:, 2]
    return points


def coat(cloth, body, trim):
    """A coat with great buttons."""
    with moved((0, -0.30, 0)):
        reel(0.16, 0.24, HONEY, trim)
        turned([(0.15, 0.04), (0.7, 0.04)], HONEY)
        bust(body)
        Pad((0.50, 0.36, 0.74), cloth, (0, 0, 0.80), soft=0.15, puff=(0.02, 0.03, 0), seams=(), warp=flared)
        for side in (-1, 1):
            with moved((side * 0.27, -0.02, 0.90), tilt=(0, -side * 16)):
                Pad((0.16, 0.18, 0.50), cloth, soft=0.075, puff=0.01, seams=())
                Pad((0.18, 0.20, 0.09), trim, (0, 0, -0.22), soft=0.04, puff=0.005, seams=())
        for z in (0.66, 0.84, 1.02):
            button = ball((0, -0.215, z), 0.042, gloss(*trim), 0.5)
            button.rotation_euler = (np.pi / 2, 0, 0)
        cord(np.column_stack([ring(0.165) * (1, 0.85), np.full(120, 1.175)]), 0.042, gloss(*trim))
        ball((0, 0, 1.36), 0.07, gloss(*BRASS))


def sack_form(sack, wood, trim):
    """A sack of straw on a broomstick."""
    with moved((0, -0.30, 0)):
        turned(rounded([(0, 0), (0, 0.13), (0.20, 0.16), (0.22, 0.16), (0.22, 0)], 0.02), STEEL)
        turned([(0.1, 0.026), (1.30, 0.026)], wood)
        turned(rounded([(0, 0.03), (0.02, 0.16), (0.20, 0.215), (0.44, 0.17), (0.52, 0.06), (0.60, 0.11), (0.60, 0)],
                       0.07), sack, (0, 0, 0.58), felt, squash=(1, 0.8))
        cord(np.column_stack([ring(0.065), np.full(120, 1.10)]), 0.026, gloss(*trim))
        bow((0, -0.08, 1.10), trim, 0.17)
        with moved((0.05, -0.175, 0.80), tilt=(0, 12)):
            mend(0.16, TEAL)


# ------------------------------------------------------------------ windows

def satin(*colours):
    return gloss(*colours, rough=0.6, coat=0.35)


def swag_window(wood, drape, trim, wide=1.16, high=1.24):
    """Cloth that is hung up in three bows, with tassels."""
    window(wood, drape, trim, curtains=False, wide=wide, high=high)
    top, span = high / 2 + 0.20, wide + 0.44
    cord([(-span / 2 - 0.06, -0.17, top), (span / 2 + 0.06, -0.17, top)], 0.035, gloss(*trim), closed=False)
    for i in range(3):
        u, t = np.meshgrid(np.linspace(-1, 1, 40), np.linspace(0, 1, 40))
        drop = (0.06 + 0.34 * t) * (1 - u ** 2)
        folds = 0.05 * np.abs(np.sin(t * np.pi * 4)) + 0.05 * (1 - u ** 2)
        sheet((i - 1 + u / 2) * span / 3, -0.19 - folds, top - drop + 0.03, drape, satin)
    for side in (-1, 1):
        x, t = np.meshgrid(np.linspace(-0.11, 0.11, 30), np.linspace(0, 1, 30))
        sheet(side * span / 2 + x * (0.5 + 0.6 * t), -0.20 + 0.03 * np.cos(x * 90),
              top + 0.02 - (0.74 - 0.8 * side * x) * t, drape, satin)
    for i in range(4):
        x = (i - 1.5) * span / 3
        ball((x, -0.24, top), 0.062, gloss(*trim))
    for x in (-span / 6, span / 6):
        turned(rounded([(-0.20, 0), (-0.20, 0.050), (-0.05, 0.030), (0, 0.03), (0, 0)], 0.015), trim,
               (x, -0.25, top - 0.02))


def zip_window(wood, drape, trim, wide=1.16, high=1.24):
    """A curtain that is zipped up, half open."""
    window(wood, drape, trim, curtains=False, wide=wide, high=high)
    top, low = high / 2 + 0.10, -high / 2 + 0.04
    shut = 0.34                                      # where the slider is
    t = np.linspace(0, 1, 60)
    z = top + (low - top) * t
    gap = 0.50 * np.clip((shut - z) / (shut - low), 0, 1) ** 0.8
    for side in (-1, 1):
        u = np.linspace(0, 1, 40)[None]
        outer = wide / 2 + 0.10
        x = gap[:, None] + 0.02 + (outer - gap[:, None] - 0.02) * u
        fold = 0.03 * np.cos(u * TURN * 3) * t[:, None]
        sheet(side * x, -0.165 + fold, z[:, None] + 0 * u, drape, satin)
        edge = np.column_stack([side * (gap + 0.025), np.full(60, -0.18), z])
        cord(edge, 0.028, gloss(*CREAM), closed=False)
        walk = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(edge, axis=0), axis=1))])
        for at in np.arange(0.04 + 0.03 * (side > 0), walk[-1], 0.06):
            spot = [np.interp(at, walk, line) for line in edge.T]
            block((0.055, 0.03, 0.032), trim, (spot[0] - side * 0.022, -0.205, spot[2]), soft=0.012, fine=2)
    block((0.12, 0.05, 0.13), trim, (0, -0.22, shut), soft=0.022)
    with moved((0, -0.25, shut - 0.16), tilt=(90, 0)):
        cushion(smooth([(-0.05, 0.11), (0.05, 0.11), (0.075, -0.12), (-0.075, -0.12)], 0.02), 0.03, trim, piping=0.012)
    Pad((wide + 0.36, 0.20, 0.16), drape, (0, -0.15, top + 0.05), soft=0.07, puff=(0, 0.02, 0.01))
