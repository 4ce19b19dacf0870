"""Paints the valley where the game begins, twice: from afar on a sunny evening, and from the garden at nightfall.

Both pictures show the same land, with EYE at the same place. Enlarged around EYE, the first turns into the
second. Places and sizes are in pixels of the second one, from its upper left corner.

python3 valley.py    (after take.py; drive.py lets the car follow a road that was changed here)
"""
import numpy as np
from PIL import Image, ImageDraw, ImageFilter

from land import View, clean, colours, dusk, picture, plant, quilt, recolour, road, sized
from paint import CONTENT, lay, ramp, rgb, stamp, step
from palette import EVENING, FRESH, HEATH, MOOR, SUNNY, TURF

SCREEN, EYE, AFAR = (1440, 2400), (900, 1080), 0.3
HOUSE, SIZE, FOOT = (720, 1196), 990, 1612  # its middle, the side of its cell, where it meets the ground
LAMPS = (  # place in the cell of the house, reach to the side and up, strength
    (-0.574, -0.32, 0.17, 0.20, 1.0), (0.065, -0.32, 0.17, 0.20, 1.0), (-0.254, 0.275, 0.12, 0.12, 0.9),
    (-0.254, -0.42, 0.13, 0.22, 0.7), (0.59, -0.34, 0.22, 0.12, 0.8))
BEAMS = (-0.57, 0.12, 230), (0.07, 0.12, 230), (-0.25, 0.08, 260), (0.60, 0.20, 270)  # middle, half the width, reach

# Places and widths. The lane leads from the garage to the road, which passes the door and goes on out of the valley.
LANE = ((1013, 1582, 250), (1013, 1690, 256), (960, 1790, 262), (860, 1900, 262), (790, 2030, 250), (760, 2200, 250))
ROAD = ((596, 1582, 118), (602, 1700, 140), (660, 1850, 210), (760, 2010, 290), (740, 2200, 380), (700, 2400, 440),
        (820, 2530, 440), (1070, 2635, 440), (1250, 2735, 440), (1250, 2865, 450), (1070, 2970, 460), (800, 3010, 480),
        (450, 3060, 510), (-50, 3130, 550), (-700, 3230, 600), (-1400, 3400, 680), (-2100, 3700, 780),
        (-2900, 4130, 900), (-3700, 4680, 1050))

GREEN, BRIGHT, DRY, RIPE = (1, 1, 1), (1.30, 1.06, 0.75), (1.70, 1.06, 0.80), (2.10, 1.08, 1.00)
BEHIND_THE_HOUSE = (
    ('fir', 40, 1450, 620), ('fir', 1010, 1440, 540), ('fir', 1400, 1450, 580), ('tree', 205, 1520, 730),
    ('fir', 1190, 1500, 740))
IN_FRONT = (
    ('fir', -1900, 1500, 640), ('fir', -1660, 1560, 800), ('fir', -1380, 1590, 640), ('fir', 2300, 1600, 700),
    ('fir', 2620, 1700, 900), ('shrub', 215, 1640, 250), ('shrub', 1235, 1650, 250), ('shrub', 330, 1668, 150),
    ('shrub', 20, 1760, 300), ('shrub', 1420, 1770, 320), ('tree', -2050, 2000, 900), ('shrub', -1750, 2060, 420),
    ('shrub', 190, 2130, 330), ('shrub', 1270, 2150, 340), ('tree', 2300, 2300, 1000), ('shrub', 2000, 2360, 420),
    ('shrub', 60, 2400, 420), ('shrub', 1390, 2410, 430), ('shrub', 2100, 3300, 560), ('shrub', 2560, 3450, 800),
    ('shrub', -2000, 4500, 800), ('shrub', -1560, 4650, 560), ('shrub', 2450, 4500, 900), ('shrub', -1900, 5400, 1300),
    ('shrub', 2000, 5450, 900), ('shrub', 2500, 5500, 1300))


def sunny_sky(view):
    far = np.hypot(view.pixels[0] - 470, view.pixels[1] - 1010) / 110
    view.colour = ramp(view.pixels[1] / 1080, SUNNY, (0, 0.38, 0.72, 1))
    view.cover(rgb('#FFF0B8'), 0.8 * np.exp(-1.1 * np.maximum(far - 1, 0)))
    view.cover(rgb('#FFFDF0'), np.clip((1 - far) * 110, 0, 1) * (1.1 - 0.5 * far).clip(0, 1))


def night_sky(view):
    moon, spark = (420, 640), Image.open(CONTENT / 'pictures' / 'effects' / 'spark.png')
    far = np.hypot(view.pixels[0] - moon[0], view.pixels[1] - moon[1])
    glow = 0.34 * np.exp(-(far / 260) ** 2) + 0.20 * np.exp(-(far / 110) ** 2)
    view.colour = ramp(view.pixels[1] / 1380, EVENING, (0, 0.34, 0.66, 0.86, 1)) + rgb('#FFB48C') * glow[..., None]

    def shine(ground):
        for *place, size in ((860, 330, 34), (1010, 470, 26), (620, 520, 24), (250, 330, 28), (1180, 300, 30),
                             (740, 180, 28), (330, 130, 34), (1080, 90, 30), (90, 520, 30), (1370, 420, 28),
                             (560, 60, 24)):
            stamp(ground, spark.resize((size, size), Image.LANCZOS), place)
        stamp(ground, sized('moon', 180), moon)
    view.put(shine)


def land(view):
    def hills(x):
        """The land rises where the garden ends."""
        return step(800, 2600, np.abs(x - 720))

    quilt(view, lambda x: 1190 - 46 * np.sin(x / 215 + 1.1) - (330 + 130 * np.sin(x / 900)) * hills(x), HEATH, 46, 130,
          haze=0.5)
    quilt(view, lambda x: 1330 + 30 * np.sin(x / 240 + 2.2) - (180 + 160 * np.sin(x / 700 + 2)) * hills(x), MOOR, 46,
          130, 0.35)
    plant(view, BEHIND_THE_HOUSE)
    quilt(view, lambda x: 1485 + 16 * np.sin(x / 260 + 0.4) + 100 * hills(x), TURF, 62, 150, 0.6)
    quilt(view, lambda x: 2646 + 120 * np.sin(x / 900 + 0.8) - 0.12 * x, FRESH, 300, 560, behind=(1500, 900),
          fields=(GREEN, BRIGHT, GREEN, RIPE, DRY))
    quilt(view, lambda x: 4050 + 160 * np.sin(x / 1100 + 2.8), TURF, 420, 760, behind=(-200, 2400),
          fields=(GREEN, BRIGHT))
    road(view, LANE)
    road(view, ROAD)


def across(x):
    """Converts x from the cell of the house to the valley."""
    return HOUSE[0] + x * SIZE / 2


def beams(view):
    """Warm light that falls on the ground from the windows, the door and the garage."""
    veil = Image.new('L', SCREEN)
    for x, half, reach in BEAMS:
        left, right, away = across(x - half), across(x + half), 0.10 * x * SIZE
        shape = ((left, FOOT - 20), (right, FOOT - 20), (right + 50 + away, FOOT + reach),
                 (left - 50 + away, FOOT + reach))
        ImageDraw.Draw(veil).polygon([tuple(place) for place in view.at(shape)], 255)
    veil = np.asarray(veil.filter(ImageFilter.GaussianBlur(12 * view.zoom))) / 255
    beam = veil * np.exp(-np.maximum(view.y - FOOT, 0) / 230)
    halo = 0.25 * np.exp(-((view.x - HOUSE[0]) / 470) ** 2 - ((view.y - FOOT - 10) / 150) ** 2)
    view.colour = 1 - (1 - view.colour) * (1 - np.array((0.74, 0.62, 0.08)) * np.minimum(beam + halo, 1)[..., None])


def lamplight(view, wide=1.0):
    """Returns how much light of the windows reaches each place on the house."""
    u, v = (view.x - HOUSE[0]) / SIZE * 2, (HOUSE[1] - view.y) / SIZE * 2
    lamps = (power * np.exp(-((u - x) / a / wide) ** 2 - ((v - y) / b / wide) ** 2) for x, y, a, b, power in LAMPS)
    return view.night * np.minimum(sum(lamps), 1)[..., None]


def house(view):
    """Paints the house. At night its walls are dark, except where a lamp shines."""
    walls = Image.new('RGBA', SCREEN)
    stamp(walls, sized('house', SIZE * view.zoom), view.at(HOUSE))
    colour = dusk(colours(walls), 0.70 * view.night * (1 - 0.75 * lamplight(view)), '#B494EE')
    colour *= 1 + np.array((0.34, 0.16, -0.08)) * lamplight(view, 2.2)
    colour += np.array((0.12, 0.07, 0)) * lamplight(view) ** 3
    view.put(lambda ground: lay(ground, recolour(walls, colour), np.array(SCREEN) / 2, (10, 10, 12, 0.35)))


def afar():
    view = View(SCREEN, EYE, AFAR, night=0)
    sunny_sky(view)
    land(view)
    house(view)
    plant(view, IN_FRONT)
    far = np.hypot(view.pixels[0] - 470, (view.pixels[1] - 1010) * 1.3)
    view.cover(rgb('#FFDC96'), 0.5 * step(1050, 1120, view.pixels[1]) * np.exp(-far / 420))
    return view


def garden():
    view = View(SCREEN, EYE, 1, night=1)
    night_sky(view)
    land(view)
    beams(view)
    house(view)
    plant(view, IN_FRONT)
    view.colour = view.colour + np.array((0.12, 0.06, 0.01)) * lamplight(view, 2)
    return view


if __name__ == '__main__':
    TITLE = CONTENT / 'pictures' / 'title'
    # Players see this picture first, so it has to decode quickly: it is in parts, and the empty sky has few pixels.
    valley = picture(afar().colour).convert('RGB')
    for part, upper, lower, fewer in (('sky', 0, 880, 4), ('far', 880, 1640, 1), ('near', 1640, 2400, 1)):
        valley.crop((0, upper, SCREEN[0], lower)).reduce(fewer).save(TITLE / f'valley_{part}.jpg', quality=90)
    picture(garden().colour).convert('RGB').save(TITLE / 'home.jpg', quality=90)
    cloud = clean('cloud')
    cloud.crop(cloud.getbbox()).resize((340, 190), Image.LANCZOS).save(TITLE / 'cloud.png', optimize=True)
