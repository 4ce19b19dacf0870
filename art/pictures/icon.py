"""The application's icon: the house before the setting sun."""
from palette import CREAM, PLUM, YELLOW
from pieces import house, sun
from sewing import cushion
from shapes import box, level
from studio import Model, cord, gloss


def icon():
    edge = box(0.90, 0.90, 0.22)
    cushion(edge, 0.25, PLUM, flat=0.12, piping=0.02)
    cord(level(edge, 0), 0.085, gloss(*CREAM))
    Model(lambda: sun(YELLOW)).put((0, 0.06, 0.2), 0.80)
    Model(house).put((0, -0.04, 0.75), 0.60)


PICTURES = {'icon': icon}
