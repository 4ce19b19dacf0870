"""The furniture that any room can have. Each function builds one thing. Its foot is at (0, 0, 0), its back at y = 0,
and it faces -y. For things on a wall, (0, 0, 0) is their middle.

The people of this house sew: a table is a button on a reel, a flower stands in a thimble, pictures hang in hoops.
"""
import numpy as np

from paint import blend
from palette import BLUE, BRASS, COCOA, CREAM, FLAME, GREEN, HONEY, ORANGE, PURPLE, RED, ROPE, STEEL, TEAL, WOOD, YELLOW
from pieces import car, house, moon, star, sun, tree
from sewing import cushion
from shapes import TURN, level, polar, ring, smooth, spikes
from studio import ball, cord, felt, gloss, glow, rgb
from upholstery import Y, Z, Pad, block, leaf, moved, rounded, sheet, stitches, turned


def feet(places, height=0.12, radius=0.05, colours=WOOD):
    for x, y in places:
        turned(rounded([(0, 0), (0, radius * 0.7), (height, radius), (height, 0)]), colours, (x, y, 0))


def pillow(place, colours, turn, trim=CREAM, size=0.44):
    with moved(place, turn, tilt=(-18, 0)):
        Pad((size, 0.17, size * 0.95), colours, soft=0.08, puff=(0.0, 0.07, 0.0), seams=(), tufts=(Y, -1, 1, 1, 0.035),
            studs=trim)


def reel(high, radius, wood, thread):
    """A reel of thread."""
    turned(rounded([(0, 0), (0, radius), (0.06, radius), (0.07, radius * 0.6), (high - 0.07, radius * 0.6),
                    (high - 0.06, radius), (high, radius), (high, 0)], 0.02), wood)
    count = max(2, round((high - 0.14) / 0.05))
    for i in range(count):
        turned(rounded([(0, radius * 0.4), (0, radius * 0.84), (0.05, radius * 0.84), (0.05, radius * 0.4)], 0.025),
               thread, (0, 0, 0.07 + (high - 0.14) / count * i))


def bow(place, colours, size):
    with moved(place, tilt=(90, 0), size=size):
        for side in (-1, 1):
            end = [(0, 0.02), (0.18, -0.04), (0.52, -0.66), (0.24, -0.58), (0.08, -0.70)]
            loop = [(0, 0.05), (0.34, 0.42), (0.82, 0.46), (0.84, -0.16), (0.40, -0.22)]
            cushion(smooth(end, 0.05) * (side, 1), 0.12, colours, piping=0.03)
            cushion(smooth(loop, 0.12) * (side, 1), 0.34, colours, [((0, 0), (side * 0.5, 0.1), 0.2, 0.08)],
                    piping=0.04)
        ball((0, 0.04, 0.22), 0.17, gloss(*colours))


def crate(wood, wide, deep, high, slats=3):
    """An empty crate of slats."""
    thick = 0.035
    block((wide - 0.04, deep - 0.04, thick), wood, (0, 0, thick), soft=0.012, material=felt)
    for i in range(slats):
        z = (i + 0.5) * high / slats
        for y in (-1, 1):
            block((wide, thick, high / slats - 0.03), wood, (0, y * (deep - thick) / 2, z), soft=0.014, material=felt)
        for x in (-1, 1):
            block((thick, deep, high / slats - 0.03), wood, (x * (wide - thick) / 2, 0, z), soft=0.014, material=felt)
    for x in (-1, 1):
        for y in (-1, 1):
            block((0.06, 0.06, high), blend(wood, WOOD, 0.5), (x * (wide / 2 - 0.05), y * (deep / 2 - 0.05), high / 2),
                  soft=0.015, material=felt)



# ------------------------------------------------------------------ seats

def sofa(cloth, one, two, trim=CREAM, wide=1.86):
    """Two seats, thick arms, a buttoned back."""
    deep, arm = 0.94, 0.30
    seat = wide - 2 * arm
    feet([(x * (wide / 2 - 0.14), y) for x in (-1, 1) for y in (-0.12, -deep + 0.1)])
    Pad((wide - 0.1, deep - 0.06, 0.26), cloth, (0, -deep / 2, 0.24), soft=0.07)
    Pad((seat + 0.12, 0.32, 0.78), cloth, (0, -0.17, 0.69), soft=0.14, puff=(0, 0.05, 0.06), seams=(Y,),
        tufts=(Y, -1, 4, 2, 0.06), studs=trim)
    for side in (-1, 1):
        Pad((seat / 2 - 0.005, deep - 0.24, 0.22), cloth, (side * seat / 4, -deep / 2 - 0.13, 0.46), soft=0.08,
            puff=(0, 0.02, 0.05))
        Pad((arm, deep + 0.02, 0.54), cloth, (side * (wide - arm) / 2, -deep / 2, 0.42), soft=0.14,
            puff=(0.02, 0.02, 0.05),
            seams=(Y,))
    pillow((-0.42, -0.46, 0.80), one, 16, trim)
    pillow((0.44, -0.46, 0.80), two, -18, trim)


def shell_sofa(cloth, one, two, trim=CREAM, wide=1.86):
    """A sofa with a back like a shell: upright rolls, the highest in the middle."""
    feet([(x * (wide / 2 - 0.2), y) for x in (-1, 1) for y in (-0.16, -0.78)], colours=BRASS)
    Pad((wide - 0.16, 0.84, 0.20), cloth, (0, -0.45, 0.22), soft=0.09)
    Pad((wide - 0.34, 0.72, 0.24), cloth, (0, -0.50, 0.42), soft=0.10, puff=(0, 0.02, 0.05))
    for i in range(-4, 5):
        a = i / 4
        high = 0.86 - 0.30 * a ** 2 - 0.10 * a ** 4
        with moved((a * (wide / 2 - 0.12), -0.13 - 0.42 * abs(a) ** 3, 0.16), 62 * a ** 3):
            Pad((0.27, 0.24, high), cloth, (0, 0, high / 2), soft=0.118, puff=0.01, seams=())
    pillow((-0.40, -0.44, 0.76), one, 16, trim)
    pillow((0.42, -0.44, 0.76), two, -18, trim)


def frame_sofa(cloth, one, two, trim=CREAM, wide=1.86, wood=HONEY):
    """Thick cushions in a frame of wood."""
    for side in (-1, 1):
        x = side * (wide / 2 - 0.06)
        for y, high in ((-0.08, 0.92), (-0.88, 0.62)):
            block((0.12, 0.12, high), wood, (x, y, high / 2), soft=0.04)
        block((0.17, 0.96, 0.09), wood, (x, -0.47, 0.65), soft=0.04)
    block((wide - 0.1, 0.10, 0.16), wood, (0, -0.88, 0.24), soft=0.04)
    block((wide - 0.1, 0.10, 0.16), wood, (0, -0.06, 0.86), soft=0.04)
    half = wide / 2 - 0.13
    for side in (-1, 1):
        Pad((half - 0.01, 0.82, 0.24), cloth, (side * half / 2, -0.50, 0.38), soft=0.09, puff=(0, 0.02, 0.05))
        with moved((side * half / 2, -0.20, 0.76), tilt=(-10, 0)):
            Pad((half - 0.01, 0.24, 0.56), cloth, soft=0.09, puff=(0, 0.05, 0.02), seams=(Y,),
                tufts=(Y, -1, 2, 1, 0.05), studs=trim)
    pillow((-0.46, -0.48, 0.74), one, 16, trim)
    pillow((0.48, -0.48, 0.74), two, -18, trim)


def old_sofa(cloth, mend, wide=1.85):
    """A worn sofa with patches. Books replace one of its feet."""
    feet([(x * (wide / 2 - 0.14), y) for x, y in ((-1, -0.12), (1, -0.12), (-1, -0.82))])
    for i, colours in enumerate((RED, BLUE, YELLOW)):  # books instead of the fourth foot
        with moved((wide / 2 - 0.16, -0.76, 0.02 + 0.04 * i), 12 * i):
            block((0.24, 0.17, 0.04), colours, soft=0.015)

    def sag(points):
        points[:, 2] -= 0.05 * np.exp(-((points[:, 0] - 0.15) / 0.35) ** 2)
        return points
    Pad((wide - 0.1, 0.86, 0.24), cloth, (0, -0.46, 0.24), soft=0.07, warp=sag, material=felt)
    Pad((wide - 0.4, 0.28, 0.60), cloth, (0, -0.16, 0.60), soft=0.13, puff=(0, 0.04, 0.02), seams=(Y,), warp=sag,
        material=felt)
    Pad((wide - 0.5, 0.66, 0.18), cloth, (0, -0.54, 0.43), soft=0.08, puff=(0, 0.02, 0.01), warp=sag, material=felt)
    for side in (-1, 1):
        Pad((0.25, 0.88, 0.46), cloth, (side * (wide / 2 - 0.13), -0.46, 0.36), soft=0.12, puff=0.02, seams=(Y,),
            material=felt)
    for x, y, z, turn, colours, tilt in ((-0.32, -0.352, 0.62, 8, mend, 0), (0.30, -0.60, 0.515, -12, TEAL, -90),
                                         (0.80, -0.915, 0.34, 6, YELLOW, 0)):
        with moved((x, y, z), tilt=(tilt, turn)):
            block((0.20, 0.02, 0.18), colours, soft=0.009, material=felt)
            edge = np.array([(-0.08, -0.07), (0.08, -0.07), (0.08, 0.07), (-0.08, 0.07), (-0.08, -0.07)])
            stitches([(u, -0.017, v) for u, v in edge], CREAM, 0.006, 0.028, 0.018)


def armchair(cloth, trim=CREAM, one=YELLOW):
    feet([(x * 0.30, y) for x in (-1, 1) for y in (-0.12, -0.74)])
    Pad((0.84, 0.80, 0.24), cloth, (0, -0.44, 0.23), soft=0.07)
    Pad((0.68, 0.28, 0.86), cloth, (0, -0.17, 0.68), soft=0.13, puff=(0, 0.05, 0.08), seams=(Y,),
        tufts=(Y, -1, 2, 2, 0.055), studs=trim)
    Pad((0.50, 0.64, 0.22), cloth, (0, -0.54, 0.44), soft=0.09, puff=(0, 0.02, 0.05))
    for side in (-1, 1):
        Pad((0.25, 0.84, 0.48), cloth, (side * 0.36, -0.45, 0.39), soft=0.118, puff=(0.02, 0.02, 0.05), seams=(Y,))
    pillow((0.0, -0.42, 0.70), one, 8, trim, 0.36)


def egg_chair(cloth, trim=CREAM, one=YELLOW):
    """A round armchair with a back that goes around its seat."""
    turned(rounded([(0, 0), (0, 0.30), (0.05, 0.28), (0.09, 0.07), (0.20, 0.07), (0.20, 0)], 0.04), BRASS,
           (0, -0.42, 0))
    for i in range(-3, 4):
        a = i / 3
        high = 0.84 - 0.34 * abs(a) ** 2
        with moved((0.38 * np.sin(a * 1.75), -0.46 + 0.34 * np.cos(a * 1.75), 0.17), -100 * a, tilt=(9, 0)):
            Pad((0.29, 0.20, high), cloth, (0, 0, high / 2), soft=0.098, puff=0.01, seams=())
    turned(rounded([(0, 0), (0, 0.40), (0.26, 0.43), (0.30, 0)], 0.09), cloth, (0, -0.46, 0.18))
    pillow((0.0, -0.38, 0.66), one, 8, trim, 0.36)


# ------------------------------------------------------------------ on the floor

def round_rug(colours, rim, motif, wide=2.3):
    """A star in the middle of rings."""
    base = turned(rounded([(0, 0), (0, 1.0), (0.03, 1.0), (0.034, 0)], 0.02), rim, material=felt, around=96)
    base.scale = (wide / 2, wide / 2, 1)
    for low, outer, inner, cloth in ((0.028, 0.90, 0.66, colours), (0.028, 0.64, 0, colours)):
        profile = rounded([(0, inner), (0.03, inner + 0.03), (0.03, outer - 0.03), (0, outer)], 0.05)
        turned(profile, cloth, (0, 0, low), felt, 96).scale = (wide / 2, wide / 2, 1)
    with moved((0, 0, 0.062), -20, wide / 2):
        cushion(spikes(5, 0.56, 0.30, 0.05), 0.07, motif, piping=0.018, material=felt)
    angle = np.linspace(0, TURN, 200)
    stitches(np.column_stack([polar(wide / 2 * 0.95, angle), np.full(200, 0.036)]), CREAM, 0.009, 0.06, 0.05)


def patch_rug(colours, rim, motif, wide=2.35, deep=1.75):
    """A quilt of squares with tassels."""
    block((wide, deep, 0.05), rim, (0, 0, 0.025), soft=0.024, material=felt)
    columns, rows = 5, 4
    side = ((wide - 0.16) / columns, (deep - 0.16) / rows)
    for i in range(columns):
        for j in range(rows):
            place = (i - (columns - 1) / 2) * side[0], (j - (rows - 1) / 2) * side[1], 0.045
            Pad((*np.multiply(side, 0.98), 0.05), (colours, motif, CREAM)[(i + 2 * j) % 3], place, soft=0.024,
                puff=(0, 0, 0.012), seams=(), material=felt, fine=10)
    for end in (-1, 1):
        for y in np.linspace(-deep / 2 + 0.06, deep / 2 - 0.06, 13):
            cord([(end * wide / 2, y, 0.02), (end * (wide / 2 + 0.09), y, 0.018)], 0.02, felt(*CREAM), closed=False)


def sun_rug(colours, rim, motif, wide=2.5):
    with moved((0, 0, 0.02), size=wide / 2):
        cushion(spikes(14, 0.98, 0.80, 0.035), 0.045, rim, piping=0.016, material=felt)
    with moved((0, 0, 0.04), size=wide / 2):
        cushion(ring(0.70), 0.05, colours, piping=0.018, material=felt)
    with moved((0, 0, 0.075), size=wide / 2):
        cushion(ring(0.40), 0.04, motif, piping=0.014, material=felt)


def button_table(top, reel, thread):
    """A great button on a reel of thread."""
    turned(rounded([(0, 0), (0, 0.25), (0.06, 0.25), (0.07, 0.15), (0.32, 0.15), (0.33, 0.25), (0.38, 0.25), (0.38, 0)],
                   0.02), reel)
    for i in range(7):
        turned(rounded([(0, 0.1), (0.0, 0.20), (0.036, 0.20), (0.036, 0.1)], 0.02), thread, (0, 0, 0.07 + 0.036 * i))
    turned(rounded([(0, 0), (0, 0.44), (0.05, 0.53), (0.14, 0.53), (0.15, 0.45), (0.07, 0.38), (0.07, 0)], 0.03), top,
           (0, 0, 0.37), around=72)
    for x, y in ((-1, -1), (1, -1), (-1, 1), (1, 1)):
        turned([(0, 0), (0, 0.05), (0.004, 0.05), (0.004, 0)], COCOA, (x * 0.10, y * 0.10, 0.443))
    tea((-0.20, 0.17, 0.445), CREAM)


def tea(place, colours):
    """A pot and a cup."""
    with moved(place, -25):
        turned(rounded([(0, 0), (0, 0.06), (0.06, 0.105), (0.12, 0.09), (0.15, 0.035), (0.16, 0)], 0.04), colours)
        ball((0, 0, 0.18), 0.024, gloss(*CREAM))
        cord([(0.09, 0, 0.06), (0.14, 0, 0.09), (0.16, 0, 0.14)], 0.018, gloss(*colours), closed=False)
        cord([(-0.085 - 0.055 * np.sin(a), 0, 0.08 + 0.05 * np.cos(a)) for a in np.linspace(0, np.pi, 12)], 0.012,
             gloss(*colours), closed=False)
    turned(rounded([(0, 0), (0, 0.035), (0.08, 0.065), (0.08, 0.05), (0.06, 0)], 0.01), colours,
           np.add(place, (0.36, -0.16, 0)))


def wood_table(top, reel, thread):
    """A round tray on three legs, with a cloth."""
    for a in np.radians((30, 150, 270)):
        cord([(0.30 * np.cos(a), 0.30 * np.sin(a), 0.36), (0.40 * np.cos(a), 0.40 * np.sin(a), 0.03)], 0.035,
             gloss(*reel), closed=False)
    turned(rounded([(0, 0), (0, 0.50), (0.08, 0.54), (0.08, 0)], 0.04), reel, (0, 0, 0.35), around=72)
    with moved((0, 0, 0.43), 15, 0.44):
        cushion(spikes(12, 0.96, 0.84, 0.05), 0.05, thread, piping=0.02, material=felt)
    tea((-0.18, 0.12, 0.455), top)


def pouf_table(top, reel, thread):
    """A pincushion in the shape of a tomato, with a tray on it."""
    for i in range(8):
        with moved((0, 0, 0.20), 45 * i):
            Pad((0.30, 0.50, 0.36), top, (0, -0.25, 0), soft=0.145, puff=0.02, seams=())
    with moved((0.0, 0, 0.385), 10, 0.40):
        cushion(spikes(6, 0.95, 0.42, 0.05), 0.14, thread, piping=0.03)
    turned(rounded([(0, 0), (0, 0.26), (0.05, 0.29), (0.05, 0.26), (0.02, 0.24), (0.02, 0)], 0.01), reel, (0, 0, 0.43))
    tea((-0.07, 0.05, 0.45), YELLOW)


def thimble(metal, height=0.36, radius=0.20):
    turned(rounded([(0, 0), (0, radius * 0.80), (height * 0.86, radius * 1.02), (height * 0.87, radius * 1.12),
                    (height, radius * 1.12),
                    (height, radius * 0.95), (height * 0.86, radius * 0.9), (height * 0.86, 0)], 0.02), metal)
    for row in range(4):
        for a in np.arange(14) * TURN / 14 + row % 2 * TURN / 28:
            z = height * (0.18 + 0.17 * row)
            r = radius * (0.80 + 0.22 * z / height / 0.86)
            ball((r * np.cos(a), r * np.sin(a), z), 0.016, gloss(*BRASS), 1)


def leafy_plant(pot, green, bloom=None):
    """Broad padded leaves in a thimble."""
    thimble(pot)
    for i, (turn, lean, size) in enumerate(((0, 30, 0.62), (72, 34, 0.56), (144, 30, 0.60), (216, 36, 0.58), (288, 32,
                                                                                                              0.60),
                                           (36, 12, 0.74), (156, 14, 0.80), (276, 13, 0.72), (200, 3, 0.88))):
        with moved((0, 0, 0.28), turn, tilt=(lean, 0)):
            leaf(size, 0.30, 62, green)


def cactus(pot, green, bloom=RED):
    """Round rolls with a flower on top."""
    thimble(pot)
    for x, z, r, high in ((0, 0.66, 0.17, 0.84), (-0.27, 0.78, 0.10, 0.34), (0.27, 0.92, 0.10, 0.36)):
        for i in range(7):
            with moved((x, 0, z), 360 / 7 * i):
                Pad((r * 0.92, r, high), green, (0, -r / 2, 0), soft=r * 0.44, puff=0.005, seams=())
    for x, z in ((-0.27, 0.66), (0.27, 0.80)):
        cord([(0, 0, z - 0.08), (x * 0.7, 0, z - 0.08), (x, 0, z)], 0.075, gloss(*green), closed=False)
    for x, z, size in ((0, 1.10, 0.13), (-0.27, 0.96, 0.07), (0.27, 1.11, 0.07)):
        flower((x, 0, z), size, bloom)


def flower(place, size, colours):
    for a in np.arange(5) * TURN / 5:
        ball(np.add(place, (size * 0.62 * np.cos(a), size * 0.62 * np.sin(a), 0)), size * 0.52, gloss(*colours), 0.7)
    ball(np.add(place, (0, 0, size * 0.25)), size * 0.42, gloss(*YELLOW), 0.8)


def little_tree(pot, green, bloom=ORANGE):
    """An orange tree, clipped to a ball."""
    thimble(pot)
    turned([(0.26, 0.045), (0.95, 0.035)], WOOD)
    for x, y, z, r in ((0, 0, 1.12, 0.30), (-0.18, -0.06, 1.0, 0.19), (0.19, -0.04, 1.02, 0.19), (0, -0.16, 0.98, 0.17),
                       (0.05, 0, 1.36, 0.17)):
        ball((x, y, z), r, gloss(*green))
    for x, y, z in ((-0.12, -0.27, 1.16), (0.16, -0.24, 1.22), (0.02, -0.31, 1.0), (-0.27, -0.18, 0.98),
                    (0.30, -0.14, 1.0), (0.03, -0.14, 1.46)):
        ball((x, y, z), 0.052, gloss(*bloom))


# ------------------------------------------------------------------ lamps

def shade_lamp(shade, pole):
    """A pleated shade on a pole."""
    turned(rounded([(0, 0), (0, 0.19), (0.05, 0.17), (0.07, 0.025), (1.20, 0.022), (1.20, 0)], 0.02), pole)
    for z in (0.30, 0.62, 0.94):
        ball((0, 0, z), 0.042, gloss(*pole), 0.8)
    angle, t = np.meshgrid(np.linspace(0, TURN, 145), np.linspace(0, 1, 14))
    radius = (0.33 - 0.15 * t) * (1 + 0.035 * np.cos(18 * angle))
    sheet(radius * np.cos(angle), radius * np.sin(angle), 1.10 + 0.42 * t, shade, lit)
    for z, r in ((1.10, 0.33), (1.52, 0.18)):
        cord(level(ring(r), z), 0.020, gloss(*CREAM))
    cord([(0.16, -0.2, 1.1), (0.16, -0.2, 0.96)], 0.006, gloss(*BRASS), closed=False)
    ball((0.16, -0.2, 0.94), 0.026, gloss(*RED))


def lit(dark, middle, light):
    """Cloth with a lamp behind it."""
    return gloss(dark, middle, light, rough=0.8, coat=0.1, fill=0.5)


def moon_lamp(shade, pole):
    """A moon that hangs from a bent pole."""
    turned(rounded([(0, 0), (0, 0.20), (0.05, 0.18), (0.07, 0)], 0.02), pole)
    hook = [(0, 0, 0.05), (0, 0, 1.5)] + [(0.16 - 0.16 * np.cos(a), 0, 1.5 + 0.16 * np.sin(a))
                                          for a in np.linspace(0.2, 2.7, 12)]
    cord(hook, 0.024, gloss(*pole), closed=False)
    cord([hook[-1], (0.31, 0, 1.42)], 0.007, gloss(*BRASS), closed=False)
    with moved((0.26, -0.03, 1.12), 40, tilt=(90, 0), size=0.36):
        moon(shade)


def bell_lamp(shade, pole):
    """Three bells of different height."""
    turned(rounded([(0, 0), (0, 0.19), (0.05, 0.17), (0.07, 0)], 0.02), pole)
    for turn, high, reach in ((-10, 1.50, 0.20), (235, 1.28, 0.22), (320, 1.02, 0.24)):
        with moved(turn=turn):
            arc = [(reach / 2 - reach / 2 * np.cos(a), 0, high + 0.10 * np.sin(a)) for a in np.linspace(0, 2.9, 14)]
            cord([(0, 0, 0.05), *arc], 0.017, gloss(*pole), closed=False)
            turned(rounded([(0, 0.21), (0.12, 0.17), (0.22, 0.07), (0.24, 0)], 0.06), shade, (reach, 0, high - 0.20),
                   lit)
            ball((reach, 0, high - 0.19), 0.08, glow('#FFF3C4', 1.4))


def bare_bulb(shade, pole):
    """A bulb on a broomstick in a bucket."""
    turned(rounded([(0, 0), (0, 0.12), (0.22, 0.16), (0.24, 0.17), (0.24, 0.13), (0.10, 0)], 0.02), STEEL)
    cord([(0, 0, 0.05), (0.06, 0, 1.15)], 0.022, gloss(*WOOD), closed=False)
    turned(rounded([(0, 0), (0, 0.03), (0.06, 0.03), (0.06, 0)], 0.01), COCOA, (0.06, 0, 1.14))
    ball((0.06, 0, 1.26), 0.075, glow('#FFE9A0', 1.3))


# ------------------------------------------------------------------ shelves

BOOKS = (RED, BLUE, YELLOW, GREEN, PURPLE, ORANGE, TEAL, CREAM)


def books(left, right, z, y, seed):
    """A row of books."""
    choose, x = np.random.default_rng(seed), left
    while x < right - 0.05:
        thick, high = choose.uniform(0.045, 0.075), choose.uniform(0.20, 0.28)
        Pad((thick, 0.18, high), BOOKS[choose.integers(len(BOOKS))], (x + thick / 2, y, z + high / 2), soft=0.014,
            puff=(0.004, 0, 0), seams=(), fine=3)
        x += thick + 0.004


def shelf(wood, back, wide=0.84, high=1.56):
    deep, board = 0.34, 0.075
    block((wide - 0.04, 0.04, high - 0.12), back, (0, -0.03, high / 2 + 0.03), soft=0.015, material=felt)
    for side in (-1, 1):
        block((board, deep, high), wood, (side * (wide - board) / 2, -deep / 2, high / 2 + 0.02), soft=0.03)
    floors = np.linspace(0.10, high - 0.02, 5)
    for z in floors:
        block((wide - (0 if z > high - 0.1 else board), deep + (0.05 if z > high - 0.1 else 0), board), wood,
              (0, -deep / 2, z), soft=0.03)
    half = wide / 2 - board
    fill_shelves(floors[:4] + board / 2, half, -0.2)
    top = high + 0.02
    turned(rounded([(0, 0), (0, 0.07), (0.10, 0.10), (0.14, 0.05), (0.18, 0.06), (0.18, 0)], 0.03), TEAL,
           (-0.22, -0.18, top))
    for turn in range(5):
        with moved((-0.22, -0.18, top + 0.14), 72 * turn, tilt=(38, 0)):
            leaf(0.26, 0.10, 50, GREEN)


def fill_shelves(floors, half, y):
    one, two, three, four = floors
    for x, colours in ((-half / 2, ROPE), (half / 2, ROPE)):  # baskets
        Pad((half - 0.03, 0.26, 0.22), colours, (x, y, one + 0.11), soft=0.05, puff=0.01, quilt=(Y, 5, 4, 0.014))
    books(-half, half * 0.25, two, y, 4)
    with moved((half * 0.62, y - 0.02, two + 0.12), tilt=(90, 0), size=0.125):
        house()
    books(-half * 0.1, half, three, y, 7)
    ball((-half * 0.55, y, three + 0.10), 0.10, gloss(*BLUE))
    cord([(-half * 0.55 + 0.10 * np.cos(a), y + 0.02, three + 0.1 + 0.10 * np.sin(a))
          for a in np.linspace(0, TURN, 30)], 0.012, gloss(*BRASS))
    books(-half, half * 0.1, four, y, 12)
    with moved((half * 0.58, y - 0.02, four + 0.115), tilt=(90, 0), size=0.12):
        star()


def house_shelf(wood, back, wide=0.84, high=1.30):
    """A doll's house full of books."""
    shelf_body(wood, back, wide, high)
    deep = 0.36
    for side in (-1, 1):
        with moved((side * 0.255, -deep / 2, high + 0.20), tilt=(0, side * 38)):
            Pad((0.74, deep + 0.08, 0.09), RED, soft=0.035, puff=(0, 0, 0.015), quilt=(Z, 5, 3, 0.014))
    Pad((0.13, 0.15, 0.30), RED, (0.27, -0.18, high + 0.40), soft=0.03, puff=0.005)
    with moved((0, -0.20, high + 0.15)):
        block((0.60, 0.05, 0.22), back, (0, 0.12, 0), soft=0.02, material=felt)
    with moved((0, -0.22, high + 0.17), tilt=(90, 0), size=0.13):
        sun()


def shelf_body(wood, back, wide, high):
    deep, board = 0.36, 0.075
    block((wide - 0.04, 0.04, high - 0.1), back, (0, -0.03, high / 2 + 0.03), soft=0.015, material=felt)
    for side in (-1, 1):
        block((board, deep, high), wood, (side * (wide - board) / 2, -deep / 2, high / 2 + 0.02), soft=0.03)
    floors = np.linspace(0.08, high, 5)
    for z in floors:
        block((wide - 0.02, deep, board), wood, (0, -deep / 2, z), soft=0.03)
    fill_shelves(floors[:4] + board / 2, wide / 2 - board, -0.2)


def boxes(wood, back):
    """Boxes that nobody has unpacked yet."""
    for x, y, z, size, turn, colours in ((-0.18, -0.30, 0, 0.46, 4, wood), (0.30, -0.34, 0, 0.40, -12, wood),
                                         (0.02, -0.30, 0.42, 0.38, 16, wood)):
        with moved((x, y, z), turn):
            Pad((size, size * 0.9, size * 0.86), colours, (0, 0, size * 0.43), soft=0.02, puff=0.008, piping=0.008,
                material=felt)
            block((size * 0.16, size * 0.92, size * 0.88), back, (0, 0, size * 0.43), soft=0.02, material=felt)
    with moved((0.02, -0.52, 0.62), 16, tilt=(90, 0), size=0.10):
        house()


# ------------------------------------------------------------------ on the wall

def hoops(wood, one, two):
    """Three hoops with embroidery."""
    for x, z, r, cloth, thing in ((-0.52, -0.04, 0.27, one, sun), (0.06, 0.10, 0.33, CREAM, car),
                                  (0.64, -0.06, 0.25, two, tree)):
        with moved((x, -0.02, z), tilt=(90, 0)):
            turned([(0, 0), (0, r), (0.02, r), (0.02, 0)], cloth, material=felt, around=72)
            cord(level(ring(r), 0.02), 0.030, gloss(*wood))
            block((0.07, 0.06, 0.05), BRASS, (0, r + 0.03, 0.02), soft=0.015)
            with moved((0, 0, 0.03), size=r * 0.66):
                thing()


def landscape(wood, one, two):
    """A sewn picture of the valley."""
    with moved((0, -0.03, 0), tilt=(90, 0)):
        block((1.30, 0.82, 0.05), one, soft=0.02, material=felt)
        with moved((0, 0, 0.03), size=0.62):
            cushion(ring(0.22, (-0.30, 0.16)), 0.10, YELLOW, piping=0.02)
            cushion(smooth([(-0.98, -0.02), (-0.4, 0.16), (0.3, -0.05), (0.98, 0.14), (0.98, -0.58), (-0.98, -0.58)],
                           0.03), 0.12, two, piping=0.02, material=felt)
        with moved((0, 0, 0.07), size=0.62):
            cushion(smooth([(-0.98, -0.24), (-0.2, -0.28), (0.4, -0.12), (0.98, -0.30), (0.98, -0.58), (-0.98, -0.58)],
                           0.03), 0.12, GREEN, piping=0.02, material=felt)
        with moved((0.30, 0.06, 0.09), size=0.17):
            house()
        for x, y, size in ((0, 1, (1.42, 0.12, 0.12)), (0, -1, (1.42, 0.12, 0.12)), (1, 0, (0.12, 0.94, 0.12)),
                           (-1, 0, (0.12, 0.94, 0.12))):
            block(size, wood, (x * 0.65, y * 0.41, 0.03), soft=0.045)


def mirror(wood, one, two):
    """A mirror in the middle of a sun."""
    with moved((0, -0.02, 0), tilt=(90, 0), size=0.56):
        cushion(spikes(16, 0.98, 0.72, 0.03), 0.16, wood, piping=0.03)
    with moved((0, -0.11, 0), tilt=(90, 0)):
        turned([(0, 0), (0, 0.30), (0.01, 0.30), (0.014, 0)], one, around=72)
        cord(level(ring(0.31), 0.01), 0.035, gloss(*two))


def window(wood, drape, trim, curtains=True, wide=1.16, high=1.24):
    """A window with a view of the valley in the evening."""
    sky = np.linspace(0, 1, 14)
    x, z = np.meshgrid((-wide / 2, wide / 2), (sky - 0.5) * high)
    sheet(x, np.full(x.shape, -0.035), z, FLAME, evening)
    with moved((0, -0.04, 0), tilt=(90, 0), size=0.60):
        cushion(ring(0.22, (0.30, 0.04)), 0.01, FLAME, piping=0.001, material=lambda *c: glow('#FFF6D0', 1.1))
        for line, colours in (([(-0.95, -0.46), (-0.3, -0.34), (0.4, -0.52), (0.95, -0.40), (0.95, -0.98),
                                (-0.95, -0.98)], '#F79A78'),
                              ([(-0.95, -0.66), (-0.2, -0.76), (0.5, -0.62), (0.95, -0.70), (0.95, -0.98),
                                (-0.95, -0.98)], '#9CC463')):
            cushion(smooth(line, 0.03), 0.01, FLAME, piping=0.001, material=lambda *c,
                    colours=colours: glow(colours, 0.95))
    for place, size in (((0, high / 2), (wide + 0.20, 0.12)), ((-wide / 2, 0), (0.12, high)),
                        ((wide / 2, 0), (0.12, high)),
                        ((0, 0), (0.06, high)), ((0, 0.08), (wide, 0.06))):
        block((size[0], 0.12, size[1]), wood, (place[0], -0.07, place[1]), soft=0.028)
    longer, deep = (0.12, 0.13) if curtains else (0.34, 0.26)  # curtains hang in front of the sill
    block((wide + longer, deep, 0.10), wood, (0, 0.01 - deep / 2, -high / 2 - 0.02), soft=0.04)
    if curtains:
        drapes(drape, trim, wide, high)


def evening(*colours):
    """The material of the evening sky, which shines by itself."""
    material = glow('#FFFFFF', 1.35)
    nodes, links = material.node_tree.nodes, material.node_tree.links
    place, split, ramp = (nodes.new('ShaderNode' + kind) for kind in ('NewGeometry', 'SeparateXYZ', 'ValToRGB'))
    height = nodes.new('ShaderNodeMapRange')
    height.inputs['From Min'].default_value, height.inputs['From Max'].default_value = 1.2, 2.35
    ramp.color_ramp.elements[0].color, ramp.color_ramp.elements[1].color = rgb('#FFE3A0'), rgb('#C86AA8')
    ramp.color_ramp.elements.new(0.5).color = rgb('#FFA57C')
    links.new(place.outputs['Position'], split.inputs[0])
    links.new(split.outputs['Z'], height.inputs['Value'])
    links.new(height.outputs[0], ramp.inputs[0])
    links.new(ramp.outputs[0], nodes['Principled BSDF'].inputs['Emission'])
    return material


def drapes(colours, trim, wide, high):
    """Two curtains, each tied back by a cord, under a padded board."""
    top, low = high / 2 + 0.16, -high / 2 - 0.34
    for side in (-1, 1):
        u, t = np.meshgrid(np.linspace(0, 1, 60), np.linspace(0, 1, 40))
        waist = np.exp(-((t - 0.62) / 0.20) ** 2)
        breadth = 0.46 * (1 - 0.62 * waist) + 0.02 * t
        outer = wide / 2 + 0.22
        x = side * (outer - u * breadth)
        folds = np.cos(u * TURN * 4.5) * 0.035 * (1 - 0.4 * waist)
        sheet(x if side > 0 else x, -0.17 + folds - 0.03 * waist, top + (low - top) * t, colours,
              lambda *c: gloss(*c, rough=0.6, coat=0.35))
        z = top + (low - top) * 0.62
        cord([(side * (outer - v), -0.20 - 0.06 * np.sin(v / 0.19 * np.pi), z + 0.05 * np.cos(v / 0.19 * np.pi))
              for v in np.linspace(0, 0.19, 10)], 0.022, gloss(*trim), closed=False)
    Pad((wide + 0.62, 0.22, 0.24), colours, (0, -0.16, top + 0.02), soft=0.07, puff=(0, 0.02, 0.01),
        quilt=(Y, 7, 1, 0.03))
    cord([(x, -0.27, top - 0.09) for x in np.linspace(-wide / 2 - 0.28, wide / 2 + 0.28, 3)], 0.02, gloss(*trim),
         closed=False)


def bare_window(wood, drape, trim):
    """A window without curtains. One pane is mended with a plaster."""
    window(wood, drape, trim, curtains=False)
    for turn in (40, -50):
        with moved((-0.27, -0.035, 0.34), tilt=(0, turn)):
            block((0.46, 0.02, 0.09), drape, soft=0.009, material=felt)


# ------------------------------------------------------------------ for sleeping

def bed(frame, quilt, trim, wide=1.62, long=1.95):
    """A buttoned headboard, a quilt of patches, two pillows."""
    feet([(x * (wide / 2 - 0.12), y) for x in (-1, 1) for y in (-0.14, -long + 0.06)])
    Pad((wide, long - 0.04, 0.24), frame, (0, -long / 2, 0.22), soft=0.08)
    Pad((wide + 0.08, 0.20, 1.02), frame, (0, -0.10, 0.64), soft=0.095, puff=(0, 0.04, 0.08), seams=(Y,),
        tufts=(Y, -1, 5, 3, 0.05), studs=trim)
    Pad((wide - 0.10, long - 0.22, 0.24), CREAM, (0, -long / 2 - 0.06, 0.42), soft=0.09, puff=(0, 0, 0.03))
    for x, turn in ((-0.37, 5), (0.37, -6)):
        with moved((x, -0.40, 0.60), turn, tilt=(24, 0)):
            Pad((0.62, 0.42, 0.17), CREAM, soft=0.08, puff=(0, 0, 0.05), seams=())
    columns, rows, deep = 5, 4, long - 0.86
    side = (wide - 0.04) / columns, deep / rows
    for i in range(columns):
        for j in range(rows):
            place = (i - (columns - 1) / 2) * side[0], -0.80 - (j + 0.5) * side[1], 0.575
            Pad((*np.multiply(side, 1.0), 0.09), (quilt, trim, CREAM)[(i + 2 * j) % 3], place, soft=0.042,
                puff=(0, 0, 0.015), seams=(), fine=10)
    Pad((wide + 0.02, 0.20, 0.13), trim, (0, -0.76, 0.60), soft=0.06, puff=(0, 0.01, 0.01))
    for end in (-1, 1):
        block((0.07, deep, 0.30), quilt, (end * (wide / 2 - 0.0), -0.80 - deep / 2, 0.46), soft=0.034)
    block((wide + 0.04, 0.07, 0.30), quilt, (0, -0.82 - deep, 0.46), soft=0.034)


def wardrobe(wood, doors, knobs, wide=1.0, high=1.72):
    """Two quilted doors with buttons for knobs, and a hat box on top."""
    feet([(x * (wide / 2 - 0.12), y) for x in (-1, 1) for y in (-0.10, -0.40)], height=0.10)
    Pad((wide, 0.50, high), wood, (0, -0.25, high / 2 + 0.07), soft=0.06, puff=0.005)
    Pad((wide + 0.10, 0.58, 0.10), wood, (0, -0.27, high + 0.08), soft=0.045, puff=0)
    for side in (-1, 1):
        Pad((wide / 2 - 0.07, 0.07, high - 0.22), doors, (side * (wide / 4 - 0.005), -0.51, high / 2 + 0.06),
            soft=0.033, puff=(0, 0.02, 0), seams=(Y,), quilt=(Y, 2, 5, 0.018))
        ball((side * 0.065, -0.58, high / 2 + 0.05), 0.045, gloss(*knobs))
    turned(rounded([(0, 0), (0, 0.19), (0.20, 0.19), (0.20, 0.215), (0.26, 0.215), (0.27, 0)], 0.02), doors,
           (0.16, -0.26, high + 0.13))
    cord(level(ring(0.195), 0.1) + (0.16, -0.26, high + 0.13), 0.02, gloss(*knobs))


def chest(wood, lid, knobs, wide=0.86):
    """A toy chest with a padded lid. Some toys look out of it."""
    Pad((wide, 0.50, 0.38), wood, (0, -0.27, 0.21), soft=0.05, puff=0.006)
    for x in (-0.28, 0.28):
        block((0.08, 0.53, 0.40), BRASS, (x, -0.27, 0.21), soft=0.03)
    with moved((0, -0.05, 0.40), tilt=(-52, 0)):
        Pad((wide + 0.04, 0.52, 0.14), lid, (0, -0.26, 0.07), soft=0.06, puff=(0, 0, 0.03), tufts=(Z, 1, 3, 1, 0.03),
            studs=knobs)
    for x, thing, size in ((-0.22, star, 0.17), (0.05, moon, 0.18), (0.27, car, 0.15)):
        with moved((x, -0.24, 0.52), tilt=(70, 0), size=size):
            thing()
