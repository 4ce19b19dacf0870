"""Makes the small things that fly when something breaks, and the light around them. Bits of a kind are side by side in
one picture, and each particle shows one of them. White bits get their colour in the game.

python3 bits.py
"""
import numpy as np
from PIL import Image

from paint import CONTENT, FINE, light, picture, sheet, step
from palette import HONEY, ICE, ROPE, SLATE, SNOW, STEEL, STONE

SIZE = 64
LINT = ('#C9BFD8', '#FFFFFF', '#FFFFFF')  # white cloth and paper, with a pale lilac shade


def turned(x, y, degrees):
    a = np.radians(degrees)
    return x * np.cos(a) + y * np.sin(a), y * np.cos(a) - x * np.sin(a)


def polygon(x, y, corners):
    """Distance to the edge of a convex shape whose corners go round clockwise on the screen."""
    edge = np.full_like(x, np.inf)
    for (ax, ay), (bx, by) in zip(corners, corners[1:] + corners[:1]):
        length = np.hypot(bx - ax, by - ay)
        edge = np.minimum(edge, ((bx - ax) * (y - ay) - (by - ay) * (x - ax)) / length)
    return edge


def ring(sizes, width, height):
    """Returns corners around an ellipse. Each size says how far out one corner is; 1 is on the ellipse."""
    return [(np.cos(a) * s * width / 2, np.sin(a) * s * height / 2)
            for s, a in zip(sizes, np.arange(len(sizes)) * 2 * np.pi / len(sizes))]


def body(edge, colours, round_off, shine=1.0, clear=0.0):
    """Paints a shape as a cushion. clear is how transparent its middle is."""
    z = round_off * np.sqrt(1 - (1 - np.clip(edge / round_off, 0, 1)) ** 2)
    colour = light(z, colours, shine)
    alpha = np.clip(edge * FINE + 0.5, 0, 1) * (1 - clear * step(1, 9, edge))
    glint = colour.min(-1) > 0.97
    return picture(colour, np.where(glint, np.clip(edge * FINE + 0.5, 0, 1), alpha))


def splinter(x, y, chance):
    lean = chance.uniform(-5, 5)
    corners = [(-29, lean), (-16, -chance.uniform(6, 9)), (18, -chance.uniform(4, 8)), (29, -lean),
               (12, chance.uniform(5, 9)), (-20, chance.uniform(4, 7))]
    return body(polygon(x, y, corners), HONEY, 4, 0.4)


def straw(x, y, chance):
    bent = y + chance.uniform(-6, 6) * (1 - (x / 28) ** 2)
    return body(np.minimum(5.5 - np.abs(bent), 28 - np.abs(x)), ROPE, 5, 0.4)


def thread(x, y, chance):
    """A bent piece of rope with frayed ends."""
    across = np.abs(y - chance.uniform(-14, 14) * (0.5 - (x / 28) ** 2) - chance.uniform(-5, 5) * np.sin(x / 9))
    apart = step(12, 28, np.abs(x))
    slits = 1.6 * np.abs(across - 2.2 * apart) + 4 * (1 - apart)
    return body(np.minimum.reduce([3.8 + 2.4 * apart - across, slits, 28 - np.abs(x)]), ROPE, 4, 0.4)


def shard(x, y, chance):
    corners = [(-27, chance.uniform(-8, 8)), (chance.uniform(-12, 0), -chance.uniform(12, 20)),
               (28, chance.uniform(-6, 6)), (chance.uniform(-6, 8), chance.uniform(10, 18))]
    return body(polygon(x, y, corners), ICE, 5, 1.0, 0.55)


def crumb(colours, shine=0.5):
    def draw(x, y, chance):
        x, y = turned(x, y, chance.uniform(0, 360))
        return body(polygon(x, y, ring(chance.uniform(0.78, 1.05, 6), 50, 42)), colours, 9, shine)
    return draw


def link(x, y, chance):
    """A link of a chain. About half of them are broken open."""
    x, y = turned(x, y, chance.uniform(0, 180))
    edge = 5.5 - np.abs(np.hypot(np.maximum(np.abs(x) - 9, 0), y) - 14)
    gap = np.hypot(x - 20, y) - 11
    return body(np.minimum(edge, gap) if chance.random() < 0.5 else edge, STEEL, 5, 0.8)


def flake(x, y, chance):
    edge = np.full_like(x, -99)
    for _ in range(4):
        px, py = chance.uniform(-11, 11, 2)
        edge = np.maximum(edge, chance.uniform(11, 17) - np.hypot(x - px, y - py))
    return body(edge, SNOW, 10, 0.0)


def scrap(x, y, chance):
    """A scrap of cloth with a frayed edge."""
    x, y = turned(x, y, chance.uniform(0, 360))
    edge = polygon(x, y, ring(chance.uniform(0.7, 1.05, 5), 54, 44))
    fray = 0.7 * np.sin(np.arctan2(y, x) * 11 + chance.uniform(0, 6))
    return body(edge + fray, LINT, 5, 0.0)


def paper(x, y, chance):
    x, y = turned(x, y, chance.uniform(-25, 25))
    wave = y + 4 * np.sin(x / 12 + chance.uniform(0, 6))
    return body(np.minimum(22 - np.abs(x), chance.uniform(9, 14) - np.abs(wave)), LINT, 3, 0.0)


def row(name, draw, count=4):
    """Saves count bits of one kind, side by side. They look the same in every run."""
    chance = np.random.default_rng(sum(map(ord, name)))
    strip = Image.new('RGBA', (SIZE * count, SIZE))
    for i in range(count):
        strip.paste(draw(*sheet(SIZE - 4, SIZE - 4), chance), (SIZE * i, 0))
    save(name, strip)


def glow(name, width, height, strength):
    """Saves white light. strength(x, y) returns its opacity; x and y go from -1 to 1."""
    y, x = np.meshgrid(*((np.arange(size) + 0.5) / size * 2 - 1 for size in (height, width)), indexing='ij')
    sheet_ = np.full((height, width, 4), 255, 'uint8')
    sheet_[..., 3] = (np.clip(strength(x, y), 0, 1) * 255 + 0.5).astype('uint8')
    save(name, Image.fromarray(sheet_, 'RGBA'))


def save(name, image):
    image.save(CONTENT / 'pictures' / 'effects' / f'{name}.png', optimize=True)


def fall(r, soft=2.0):
    return np.clip(1 - r, 0, 1) ** soft


def glint(x, y):
    """A star of four fine rays."""
    cross = np.maximum(fall(np.abs(x)) * fall(np.abs(y) * 9, 1.5), fall(np.abs(y)) * fall(np.abs(x) * 9, 1.5))
    return 1.3 * cross + fall(np.hypot(x, y) * 2.6)


def ray(x, y):
    """A streak that fades in from the left and has a round head at the right."""
    return fall(np.hypot(np.clip(x - 0.6, 0, None) / 0.4, y), 1.6) * np.clip((x + 1) / 1.6, 0, 1) ** 1.5


def puff(x, y):
    """A ball of dust."""
    return 0.9 * step(0, 1, 1 - np.hypot(x, y))


BITS = {'splinters': splinter, 'straws': straw, 'threads': thread, 'shards': shard, 'crumbs': crumb(STONE),
        'chips': crumb(SLATE, 1.0),
        'links': link, 'flakes': flake, 'scraps': scrap, 'confetti': paper}
LIGHTS = {  # width, height, strength
    'glow': (64, 64, lambda x, y: fall(np.hypot(x, y))),
    'glint': (128, 128, glint),
    'ray': (128, 32, ray),
    'ring': (128, 128, lambda x, y: fall(np.abs(np.hypot(x, y) - 0.84) / 0.15, 1.4)),
    'puff': (64, 64, puff),
    'bolt': (32, 64, lambda x, y: fall(np.abs(y) * 3.6, 0.8) + 0.55 * fall(np.abs(y), 2)),
    'trail': (32, 64, lambda x, y: fall(np.abs(y), 1.2)),
}

if __name__ == '__main__':
    for kind, painter in BITS.items():
        row(kind, painter)
    for kind, facts in LIGHTS.items():
        glow(kind, *facts)
