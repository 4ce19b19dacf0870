"""The valley of the title pictures: a quilt of padded fields, and a road that leads home.

Places are in pixels of the screen, from its upper left corner; what is nearer lies higher.
"""
import numpy as np

from palette import BRASS, CREAM, DUNE, FIELD, GLEAM, GOLD, GROVE, LAWN, MEADOW, OLIVE, PEACH, TRAY
from pieces import car, moon
from scenery import bush, cloud, cottage, oak, poplar
from studio import Model, cords, evening, felt, lantern, mesh

WIDTH, HEIGHT = 1080, 1920
PIXEL = 2 / HEIGHT


def space(x, y, z):
    """Where a place of the screen is in the studio."""
    return np.stack(np.broadcast_arrays((x - WIDTH / 2) * PIXEL, (HEIGHT / 2 - y) * PIXEL, z * PIXEL), -1)


def cloth(x, y, z, colours):
    """A net of places, filled in."""
    number = np.arange(x.size).reshape(x.shape)
    faces = np.stack([number[1:, :-1], number[1:, 1:], number[:-1, 1:], number[:-1, :-1]], -1).reshape(-1, 4)
    return mesh('cloth', space(x, y, z).reshape(-1, 3), faces, felt(*colours))


class Hill:
    """Ground below a crest, sewn into pads. Its seams run along the crest and towards a point behind it."""
    fine = 16  # steps of the mesh across a pad

    def __init__(self, crest, low, colours, deep=40, wide=120, behind=(540, 300)):
        """low is the height at the crest; pads are so deep and wide there, and grow as they come nearer."""
        self.crest, self.low, self.behind = crest, low, behind
        self.deep, self.turn = deep, wide / (crest(540) - behind[1])
        most = np.ceil(660 / wide)
        columns = np.arange(-most, most + 1 / self.fine, 1 / self.fine)
        rows = np.arange(0, self.row(HEIGHT + 40 - crest(540)) + 1 / self.fine, 1 / self.fine)
        column, row = np.meshgrid(columns, rows)
        x, y = self.place(column, row)
        ground = cloth(x, y, self.height(x, y), colours[0])
        for more in colours[1:]:
            ground.data.materials.append(felt(*more))
        patches = np.random.default_rng(3).integers(len(colours), size=(int(rows[-1]) + 2, int(2 * most) + 2))
        patch = patches[np.floor(row).astype(int), np.floor(column + most).astype(int)]
        ground.data.polygons.foreach_set('material_index', patch[:-1, :-1].ravel())

    def row(self, down):
        """How many pads lie between the crest and a place so far below it."""
        return 3 * np.log1p(down / self.deep / 3)

    def place(self, column, row):
        down, x = 3 * self.deep * np.expm1(row / 3), np.full(row.shape, WIDTH / 2)
        for _ in range(20):  # the seam is straight, the crest is not
            y = self.crest(x) + down
            x = self.behind[0] + column * self.turn * (y - self.behind[1])
        return x, y

    def height(self, x, y):
        down = np.maximum(y - self.crest(x), 0)
        row, column = self.row(down), (x - self.behind[0]) / (y - self.behind[1]) / self.turn
        pillow = np.sqrt(np.abs(np.sin(np.pi * row) * np.sin(np.pi * column)))
        return self.top(x, y) - (7 + down / 40) * (1 - pillow)

    def top(self, x, y):
        """The height without the seams."""
        down = np.maximum(y - self.crest(x), 0)
        return self.low + 0.125 * down + 47 * np.sqrt(1 - (1 - np.clip(down / 60, 0, 1)) ** 2)


def stand(model, x, y, size, low, foot=0.92):
    """Sets something up on its foot."""
    model.put(space(x, y - foot * size / 2, low), size / 2 * PIXEL)


def road(hill, way, widths):
    """A padded strip on a hill, with cords at its sides and a seam in its middle. It may come from behind the crest.

    One sees the ground at a slant, so it looks half as wide where it runs across.
    """
    steps = np.linspace(0, len(way) - 1, 400)
    x, y, half = (np.interp(steps, range(len(way)), column) for column in (*np.transpose(way), np.divide(widths, 2)))
    for _ in range(4):
        x, y = (np.convolve(np.pad(v, 20, 'reflect', reflect_type='odd'), np.ones(41) / 41, 'valid') for v in (x, y))
    ahead, aside = np.gradient(y) * 2, np.gradient(x)
    across = np.linspace(-1, 1, 15)[:, None] * half / np.hypot(ahead, aside)
    xs, ys = x - across * ahead, y + across * aside / 2
    hidden = ys < hill.crest(xs) + 2
    ys = np.where(hidden, hill.crest(xs) + 2, ys)
    z = hill.top(xs, ys) + 3 + 0.1 * half * np.sqrt(np.abs(np.sin(np.linspace(-np.pi, np.pi, 15))))[:, None]
    cloth(xs, ys, z, TRAY)
    left, seam, right = (space(xs[i], ys[i], z[i] + 2)[~hidden[i]] for i in (0, 7, -1))
    cords([left, right], 5 * PIXEL, felt(*CREAM), closed=False)
    thread(seam, 3.5, BRASS, 30, 20)


def thread(line, thick, colours, stitch=15, gap=11):
    """Stitches along a line."""
    walk = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(line, axis=0), axis=1))]) / PIXEL
    starts = np.arange(gap, walk[-1] - stitch, stitch + gap)
    steps = np.linspace(0, stitch, 6)
    stitches = [np.stack([np.interp(start + steps, walk, axis) for axis in line.T], -1) for start in starts]
    cords(stitches, thick * PIXEL, felt(*colours), closed=False)


def splash():
    Hill(lambda x: 815 - 45 * np.sin(x / 210 + 0.3), 0, [DUNE, PEACH], 50, 130)
    middle = Hill(lambda x: 915 + 46 * np.sin(x / 230 + 0.2), 100, [FIELD, GOLD, OLIVE, GOLD], 46, 130)
    near = Hill(lambda x: 1175 + 50 * np.sin(x / 260 + 3.4), 260, [MEADOW, LAWN, GROVE], 60, 150)
    tall, wide = Model(poplar), Model(oak)
    for kind, x, y, size in ((tall, 930, 930, 250), (tall, 1010, 955, 210), (wide, 555, 1000, 190),
                             (wide, 110, 1020, 300), (tall, 232, 1010, 200)):
        stand(kind, x, y, size, middle.height(x, y))
    stand(Model(cottage), 760, 965, 340, middle.height(760, 965), 0.85)
    road(middle, [(760, 955), (757, 1000), (690, 1045), (540, 1070), (480, 1125), (560, 1190), (660, 1280)],
         [50, 54, 72, 90, 96, 104, 120])
    road(near, [(475, 1040), (480, 1105), (520, 1170), (700, 1225), (800, 1290),
                (740, 1370), (500, 1405), (240, 1450), (40, 1550), (-120, 1760)],
         [84, 92, 108, 134, 170, 196, 220, 244, 280, 330])
    stand(Model(car), 480, 1415, 230, near.height(480, 1400) + 20, 0.8)
    shrub, puff = Model(bush), Model(cloud)
    for x, y, size in ((30, 1570, 240), (1060, 1470, 260), (50, 1940, 360), (1040, 1940, 340)):
        stand(shrub, x, y, size, near.height(x, y) + 10, 0.7)
    for x, y, size in ((40, 650, 260), (1010, 665, 260), (545, 730, 150), (170, 110, 200), (910, 80, 230)):
        stand(puff, x, y, size, -100, 0)


def home():
    """Night falls, the car is parked, lamps are on."""
    evening()
    Hill(lambda x: 905 - 40 * np.sin(x / 190 + 1.3), 0, [DUNE, PEACH], 50, 130)
    middle = Hill(lambda x: 1010 + 36 * np.sin(x / 230 + 2.2), 100, [OLIVE, GOLD, LAWN], 46, 130)
    near = Hill(lambda x: 1170 + 26 * np.sin(x / 240 + 0.2), 260, [MEADOW, LAWN, GROVE], 60, 150)
    tall, wide = Model(poplar), Model(oak)
    for kind, x, y, size in ((tall, 1010, 1080, 260), (wide, 70, 1090, 280)):
        stand(kind, x, y, size, middle.height(x, y))
    for kind, x, y, size in ((tall, 905, 1225, 400), (wide, 130, 1260, 420), (tall, 1020, 1260, 320)):
        stand(kind, x, y, size, near.height(x, y))
    stand(Model(cottage), 540, 1290, 660, near.height(540, 1290) + 40, 0.85)
    road(near, [(540, 1270), (538, 1330), (470, 1420), (500, 1540), (660, 1680), (690, 1820), (600, 2000)],
         [92, 104, 140, 190, 250, 300, 360])
    stand(Model(car), 200, 1420, 250, near.height(200, 1420) + 30, 0.8)
    stand(Model(lambda: moon(GLEAM)), 170, 640, 170, -100, 0)
    shrub, puff = Model(bush), Model(cloud)
    for x, y, size in ((1010, 1440, 260), (30, 1600, 260), (30, 1930, 360), (1060, 1900, 330)):
        stand(shrub, x, y, size, near.height(x, y) + 10, 0.7)
    for x, y, size in ((20, 720, 260), (1010, 640, 280), (250, 90, 180)):
        stand(puff, x, y, size, -100, 0)
    for x in (391, 689):
        lantern(space(x, 1250, 560), 1.2, '#FFA53C')


PICTURES = {'splash': splash, 'home': home}
