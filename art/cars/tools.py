"""The player's tools: a screw, the screwdriver and the spray can."""
import numpy as np

from fittings import screw_head
from model import NUT, Car, node, save, shade
from shapes3d import TURN, ball, cord, facing, lathe, turn


def screw():
    """A screw along z, with its tip at the origin and its head above."""
    thread = lathe([(0, -0.005), (0.014, 0.01), (0.019, 0.03), (0.019, 0.075)], 'steel', 12, 1)
    winding = cord([(0.019 * np.cos(t), 0.019 * np.sin(t), 0.015 + 0.0095 * t / TURN)
                    for t in np.linspace(0, TURN * 6, 60)], 0.005, 'steel', sides=4)
    return [thread, winding, *screw_head(NUT - 0.042)]


def driver():
    """A screwdriver with its tip at the origin."""
    shaft = lathe([(0, 0), (0.010, 0.005), (0.016, 0.03), (0.018, 0.06), (0.018, 0.32), (0.03, 0.33)], 'steel', 14, 1)
    collar = lathe([(0.018, 0.31), (0.045, 0.315), (0.045, 0.35), (0.03, 0.36)], 'brass', 20, 1)
    grip = lathe([(0.03, 0.35), (0.05, 0.36), (0.062, 0.42), (0.05, 0.48), (0.068, 0.56), (0.07, 0.64), (0.055, 0.70),
                  (0, 0.71)], 'red', 24, 2, lambda a, r, h: r * (1 - 0.05 * np.cos(a * 6)**2 * (r > 0.04)))
    band = lathe([(0.055, 0.475), (0.062, 0.485), (0.062, 0.505), (0.055, 0.515)], 'cream', 24, 1)
    return [shaft, collar, grip, band]


def can():
    """A can that sprays along x, with its nozzle at the origin. Its band takes the chosen paint, as the car does."""
    tin = lathe([(0, -0.52), (0.105, -0.52), (0.115, -0.50), (0.115, -0.14), (0.105, -0.11), (0.05, -0.06),
                 (0.04, -0.05)], 'cream', 28, 1)
    band = lathe([(0.114, -0.43), (0.119, -0.42), (0.119, -0.22), (0.114, -0.21)], 'canvas', 28, 0)
    rims = [
        cord([(0.112 * np.cos(a), 0.112 * np.sin(a), h)
              for a in np.linspace(0, TURN, 29)[:-1]], 0.011, 'brass', True, 6) for h in (-0.51, -0.125)
    ]
    cap = lathe([(0.045, -0.055), (0.05, -0.045), (0.05, 0.0), (0.04, 0.025), (0, 0.03)], 'red', 18, 1)
    nozzle = cord([(0.03, 0, 0), (0.05, 0, 0), (0.065, 0, 0)], 0.014, 'steel', sides=8)
    star = ball(0.04, 'brass', 0.4, 12).moved((0.118, 0, -0.32), turn('y', 90))
    return [s.moved((-0.065, 0, 0)) for s in (tin, band, *rims, cap, nozzle, star)]


if __name__ == '__main__':
    tools = Car('Tools')
    tools.part('NutTemplate', screwInTransform='Nut', tailTransfrom='NutTail', headTransfrom='NutHead',
               rotationsTillLength=5)
    tools.subpart('Nut', screw())
    node('NutTail', tools.now)
    node('NutHead', tools.now, (0, 0, NUT))
    tools.part('ScrewdriverTemplate')  # placed and turned like the nut, so its tip is at the nut's head
    tools.subpart('Screwdriver', driver(), None, (0, NUT, 0), facing((0, 1, 0)))
    tools.part('SprayCanTemplate')
    tools.subpart('SprayCan', can())
    shade(far=0.1)
    save('tools.glb')
