"""Paints everything around and below the pieces: the board's frame and floor, and covers over any set of cells.

The game builds each from the tiles of one picture: the frame from 4 x 4 (game/match3/rendering/BorderMesh.h), a cover
from 5 x 4 (BorderTilemap.h). Every tile repeats its outermost pixels a few times, so that none bleeds into the next
when the picture is drawn small. Lengths are in pixels of a cell that is 110 wide.

python3 board.py
"""
import numpy as np
from PIL import Image, ImageChops

from paint import CONTENT, FINE, box, light, picture, rgb, step
from palette import AMBER, BRASS, CREAM, LINING, PLUM, SHADOW, SNOW, TEAL

CELL, RIM = 110, 26
OUTER, INNER = 12, 9  # radii of the frame's line where it turns towards the cells and away from them
LEFT, RIGHT, UP, DOWN = np.array(((-1, 0), (1, 0), (0, -1), (0, 1)))  # y grows downward


def turn_in(u, v, radius):
    """Returns how far places are outside a corner of the cells. u and v are the distances from its two sides."""
    return np.where(np.minimum(u, v) > -radius, np.hypot(np.maximum(u + radius, 0), np.maximum(v + radius, 0)) - radius,
                    np.maximum(u, v))


def turn_out(u, v, radius):
    """The same for a corner that points into the cells, such as the corners of a hole."""
    bent = (u + v) / 2 - radius + np.sqrt(np.maximum(2 * radius ** 2 - (u - v) ** 2, 0)) / 2
    return np.where(np.abs(u - v) < radius, bent, np.minimum(u, v))


# The frame's tiles by column and row: the sides on which there is no cell, and how the outline bends at a corner.
FRAME = {(0, 0): (LEFT, UP, turn_in), (3, 0): (RIGHT, UP, turn_in), (0, 3): (LEFT, DOWN, turn_in),
         (3, 3): (RIGHT, DOWN, turn_in), (1, 1): (RIGHT, DOWN, turn_out), (2, 1): (LEFT, DOWN, turn_out),
         (1, 2): (RIGHT, UP, turn_out), (2, 2): (LEFT, UP, turn_out)}
FRAME |= {(0, i): (LEFT,) for i in (1, 2)} | {(3, i): (RIGHT,) for i in (1, 2)}
FRAME |= {(i, 0): (UP,) for i in (1, 2)} | {(i, 3): (DOWN,) for i in (1, 2)}


def spread(low, high, pixels):
    """Returns the centres of the fine pixels, and of 8 pixels more at each end, which the slopes there need."""
    size = (high - low) / pixels / FINE
    return low + (np.arange(-8 * FINE, (pixels + 8) * FINE) + 0.5) * size


def finish(thing, rim):
    """Cuts off the pixels that spread() has added, and repeats the outermost of the others."""
    return Image.fromarray(np.pad(np.asarray(thing)[8:-8, 8:-8], ((rim, rim), (rim, rim), (0, 0)), 'edge'))


def frame(name, paint, size, offset, cell=128, rim=5):
    """Saves the tiles of a frame. paint(out, pixel) paints one; out is how far each place is outside the cells. size is
    the frame's width in cells, and offset the part of it that lies over the cells: borderSize and borderOffset in the
    templates of content/objects/board."""
    size, offset = size * CELL, offset * CELL
    whole = Image.new('RGBA', (4 * cell, 4 * cell))
    for (column, row), (*sides, turn) in ((place, (*piece, None) if len(piece) == 1 else piece)
                                          for place, piece in FRAME.items()):
        ways = sum(sides)
        x, y = np.meshgrid(*(spread(*((-offset, size - offset) if way > 0 else (offset - size, offset)), cell - 2 * rim)
                             for way in ways))
        out = [x * side[0] + y * side[1] for side in sides]
        out = turn(*out, OUTER if turn is turn_in else INNER) if turn else out[0]
        whole.paste(finish(paint(out, size / (cell - 2 * rim) / FINE), rim), (column * cell, row * cell))
    save(whole, name)


def save(whole, name):
    file = CONTENT / 'pictures' / 'board' / f'{name}.png'
    file.parent.mkdir(parents=True, exist_ok=True)
    whole.save(file, optimize=True)


def cushion(edge, colours, round_off, rise, pixel, shine=1.0):
    """Like paint.puff, for pixels of any size."""
    z = rise * round_off * np.sqrt(1 - (1 - np.clip(edge / round_off, 0, 1)) ** 2)
    return picture(light(z, colours, shine, pixel=pixel), np.clip(edge / pixel + 0.5, 0, 1))


def leather(out, pixel):
    """The board's frame: cream leather, with a brass cord along the cells."""
    thing = cushion(np.minimum(RIM - out, 2 + out), CREAM, RIM / 2 + 1, 0.9, pixel)
    thing.alpha_composite(cushion(np.minimum(5 - out, 4 + out), BRASS, 4.5, 0.9, pixel))
    return thing


def lit_cord(out, pixel):
    """The frame around cells that the player should look at."""
    thing = picture(np.broadcast_to(rgb(AMBER[1]), (*out.shape, 3)), 0.75 * np.exp(-(out / 9) ** 2))
    thing.alpha_composite(cushion(4.5 - np.abs(out), AMBER, 4.5, 0.9, pixel))
    return thing


def opening(out, pixel):
    """The edge of the hole that a tutorial cuts into the dark sheet over the board."""
    return shade(np.clip(0.5 - out / pixel, 0, 1))


def shade(strength):
    return picture(np.broadcast_to(rgb(SHADOW), (*strength.shape, 3)), strength)


def under_frame(out, pixel):
    return shade(0.65 * step(-14, 10, out) * (1 - step(14, 38, out)))


def under_board(out, pixel):
    return shade(0.6 * (1 - step(-20, 46, out)))


def floor():
    between, even, odd = (rgb(colour) for colour in LINING)
    size = 128  # enough for so plain a shape
    x, y = np.meshgrid(*[((np.arange(size * FINE) + 0.5) / size / FINE - 0.5) * CELL] * 2)
    tile = np.clip(box(x, y, CELL - 6, CELL - 6, 22) * size * FINE / CELL + 0.5, 0, 1)
    for name, colour in ('floor', odd), ('floor_dark', even):
        save(picture(between + (colour - between) * tile[..., None], np.ones_like(tile)), name)


def piece_box():
    """A box behind each piece, which some of the colour settings use. The game changes its hue."""
    size = 256
    x, y = np.meshgrid(*[((np.arange(size * FINE) + 0.5) / size / FINE - 0.5) * CELL] * 2)
    colours = '#641231', '#8F2347', '#BC4A6B'
    save(cushion(box(x, y, CELL - 8, CELL - 8, 22), colours, 10, 0.8, CELL / size / FINE, 0.3), 'piece_box')


# The tiles of a cover, for a quarter of a cell. What isn't covered next to it: nothing, the corner, the cell beside it,
# the cell above or below it, or both cells.
RULES = (lambda u, v: np.full_like(u, -CELL), lambda u, v: -np.hypot(u, v), lambda u, v: u, lambda u, v: v,
         lambda u, v: turn_in(u, v, 22))


def cover(name, paint, cell=96, rim=3):
    """Saves the tiles of a cover. paint(out, pixel, x, y) paints one; x and y start in the middle of the cell."""
    whole = Image.new('RGBA', (5 * cell, 4 * cell))
    for quarter in range(4):
        side, end = (-1, 1)[quarter % 2], (1, -1)[quarter // 2]
        x, y = np.meshgrid(*(spread(*sorted((0, way * CELL / 2)), cell - 2 * rim) for way in (side, end)))
        for column, rule in enumerate(RULES):
            out = rule(x * side - CELL / 2, y * end - CELL / 2)
            thing = paint(out, CELL / 2 / (cell - 2 * rim) / FINE, x, y)
            whole.paste(finish(thing, rim), (column * cell, (3 - quarter) * cell))
    save(whole, name)


def one_cell(name, of, cell=96, rim=3):
    """Saves a single covered cell, made of the corner tiles of a cover."""
    tiles = Image.open(CONTENT / 'pictures' / 'board' / f'{of}.png')
    half = cell - 2 * rim
    whole = Image.new('RGBA', (2 * half, 2 * half))
    for quarter in range(4):
        left, top = 4 * cell + rim, (3 - quarter) * cell + rim
        corner = tiles.crop((left, top, left + half, top + half))
        whole.paste(corner, (quarter % 2 * half, (1 - quarter // 2) * half))
    save(whole, name)


def pipes():
    """Saves both ends of a pipe in one picture: a piece that falls into the lower end comes out of the upper one."""
    of = CONTENT / 'pictures' / 'board'
    whole, ring = Image.open(of / 'pipe.png').convert('RGBA'), Image.open(of / 'pipe_ring.png').convert('RGBA')
    ring = ImageChops.multiply(ring, Image.new('RGBA', ring.size, TEAL[1]))
    whole.alpha_composite(ring)
    low = whole.crop(whole.getbbox())
    low = low.resize((256, 256 * low.height // low.width), Image.LANCZOS)
    pair = Image.new('RGBA', (256, 256))
    pair.paste(low, (0, 256 - low.height))
    pair.paste(low.transpose(Image.FLIP_TOP_BOTTOM), (0, 0))
    piece = Image.open(of / 'yellow.png').convert('RGBA').resize((132, 132), Image.LANCZOS)
    pair.alpha_composite(piece, (62, 62))
    save(pair, 'pipes')


def waves(x, y, *bumps):
    """Returns soft bumps that continue in the next cell without a seam: (waves across, waves down, shift, height)."""
    return sum(height * np.cos(2 * np.pi * (x * across + y * down) / CELL + shift) for across, down, shift, height in bumps)


def snow(out, pixel, x, y):
    edge = -out - 4 + waves(x, y, (2, 0, 0.6, 1.6), (0, 2, 0, 1.6))
    z = 20 * np.sqrt(1 - (1 - np.clip(edge / 24, 0, 1)) ** 2) + waves(x, y, (1, 1, 0.5, 1.5), (1, -2, 2, 1.0))
    return picture(light(z, SNOW, 0.5, pixel=pixel), np.clip(edge / pixel + 0.5, 0, 1))


def suds(out, pixel, x, y):
    """A film of soap, nearly transparent except at its rim."""
    edge = -out - 2
    film = cushion(edge, ('#A58BE0', '#E9E0FF', '#FFFFFF'), 12, 0.8, pixel)
    strength = (np.clip(edge / pixel + 0.5, 0, 1) * (0.10 + 0.55 * (1 - step(0, 9, edge)))).reshape(
        film.height, FINE, film.width, FINE).mean((1, 3))
    film.putalpha(Image.fromarray((strength * 255).astype('uint8')))
    return film


def hollow(ground, lip):
    """Returns a function that paints a hole with a lip around it. Its wall on the lamp's side is dark."""
    def paint(out, pixel, x, y):
        edge = -out - 7
        z = -20 * np.sqrt(1 - (1 - np.clip(edge / 22, 0, 1)) ** 2)
        thing = cushion(np.minimum(edge + 5, 3 - edge), lip, 4, 0.8, pixel)
        deep = picture(light(z, ground, 0, pixel=pixel), np.clip(edge / pixel + 0.5, 0, 1))
        deep.alpha_composite(thing)
        return deep
    return paint


if __name__ == '__main__':
    frame('frame', leather, 0.46, 0.12)
    frame('frame_shadow', under_frame, 0.5, 0.14, 32, 2)
    frame('board_shadow', under_board, 0.6, 0.18, 32, 2)
    frame('hint_frame', lit_cord, 0.36, 0.18, 64, 3)
    frame('opening', opening, 0.36, 0.18, 32, 2)
    floor()
    piece_box()
    cover('snow_cover', snow)
    one_cell('snow', 'snow_cover')
    pipes()
    cover('bubble_cover', suds)
    cover('buried_hole', hollow(('#1F0C26', '#2E1438', '#46234F'), PLUM))
    cover('belt_hole', hollow(('#1F0C26', '#2E1438', '#46234F'), BRASS))
