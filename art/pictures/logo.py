"""The game's name: six cushions in the colours of the six pieces, with a house for the dot."""
from lettering import letter
from palette import BLUE, CREAM, GREEN, ORANGE, PLUM, PURPLE, RED, YELLOW
from pieces import HOUSE, house
from sewing import cushion
from shapes import fit, level, smooth
from studio import Model, cord, felt

TALL, SIZE = 1.2, 0.245
LETTERS = (  # colour, how far it is lifted, how far it leans (clockwise, in degrees)
    ('D', RED, 0.01, -6), ('o', ORANGE, -0.02, 4), ('m', YELLOW, 0.01, -3),
    ('i', GREEN, -0.03, 4), ('v', BLUE, 0.01, -4), ('o', PURPLE, 0.0, 6))


def border(line, reach=1.0):
    """A cream rim and a plum ground around something."""
    for thick, colours, top in ((0.17, CREAM, 0.05), (0.30, PLUM, -0.08)):
        cord(level(line, top - thick * reach), thick * reach, felt(*colours))
        cushion(line, 0.01, colours, piping=0.01, material=felt).lift(top - 0.1)


def pillow(parts, colours):
    def build():
        for line, holes in parts:
            cushion(line, 0.34, colours, holes=holes, piping=0.06)
            border(line)
    return build


def dot():
    house()
    border(fit(smooth(HOUSE, 0.07), 0.88), 1.6)


def logo():
    width = sum(letter(sign)[2] for sign, *_ in LETTERS)
    x = -width / 2
    for i, (sign, colours, lift, lean) in enumerate(LETTERS):
        parts, middle, advance = letter(sign)
        parts = [(line * (1, TALL), [hole * (1, TALL) for hole in holes]) for line, holes in parts]
        place = (x + middle[0]) * SIZE, middle[1] * TALL * SIZE + lift - 0.18, 0.02 * i
        if sign == 'i':
            parts.sort(key=lambda part: part[0].mean(0)[1])
            top = parts.pop()[0].mean(0) * SIZE
            Model(dot).put((place[0] + top[0] + 0.02, place[1] + top[1] + 0.075, place[2]), 0.145, 4)
        Model(pillow(parts, colours)).put(place, SIZE, lean)
        x += advance


PICTURES = {'logo': logo}
