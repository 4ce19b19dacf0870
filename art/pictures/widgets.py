"""The parts of the interface. Each function returns a painter: draw(ground, centre)."""
import numpy as np
from PIL import Image, ImageDraw

from paint import FINE, blend, box, lay, load, picture, puff, rgb, sheet, stamp, step
from palette import (AMBER, BLUE, BRASS, COIN, CREAM, FELT, GREEN, LINING, PLUM, PURPLE, RED, SHADOW, THREAD, TRAY)

STITCH, GAP = 15, 11


def panel(size, radius, corner, colours=CREAM, thread=THREAD):
    """Leather with a sewn edge. Between its corners the light does not change, so that it can be repeated."""
    def draw(ground, centre):
        shape = box(*sheet(size, size), size, size, radius)
        leather = puff(shape, colours, 24, bow=0.08, level=1.02 - 2 * corner / size)
        lay(ground, leather, centre, (0, 10, 12, 0.45))
        stamp(ground, stitches(size - 36, radius - 18, corner - radius, thread), centre)
    return draw


def tip(width, height, colours=CREAM, rounding=9):
    """Turns a panel into a speech bubble: a point that hangs out from behind the lower edge."""
    def draw(ground, centre):
        x, y = sheet(width, height)
        slope = np.array((height, width / 2)) / np.hypot(height, width / 2)
        side = (height / 2 - y) * slope[1] - np.abs(x) * slope[0]  # into the triangle, whose point is below
        shape = np.minimum(side, y + height / 2) + 0.001 * y
        corner = rounding / slope[1]
        round_end = rounding - np.hypot(x, y - height / 2 + corner)
        shape = np.where(y > height / 2 - corner + rounding * slope[1], round_end, shape)
        lay(ground, puff(shape, colours, 14), centre, (0, 8, 9, 0.4))
    return draw


def trimmed(size, radius, corner, colours, thread, trim=BRASS, rim=11):
    """A panel with a metal edge, for the thing that players should notice first. rim is the width of the edge."""
    def draw(ground, centre):
        x, y = sheet(size + 2 * rim, size + 2 * rim)
        edge = box(x, y, size + 2 * rim, size + 2 * rim, radius + rim)
        lay(ground, puff(edge, trim, rim, 0.9, 0.4), centre, (0, 10, 12, 0.45))
        shape = box(*sheet(size, size), size, size, radius)
        stamp(ground, puff(shape, colours, 24, bow=0.08, level=1.02 - 2 * corner / size), centre)
        stamp(ground, stitches(size - 36, radius - 18, corner - radius, thread), centre)
    return draw


def stitches(size, radius, start, colour, thick=4, fine=3):
    """A sewn line along a rounded square. There is a gap at the distance start before and behind each bend."""
    turn, reach = np.linspace(0, np.pi / 2, 24), size / 2 - radius
    bends = [(x * reach + radius * np.cos(turn + a), y * reach + radius * np.sin(turn + a))
             for x, y, a in ((1, 1, 0), (-1, 1, np.pi / 2), (-1, -1, np.pi), (1, -1, -np.pi / 2))]
    path = np.concatenate([np.column_stack(bend) for bend in bends] + [np.column_stack(bends[0])[:1]])
    walk = np.concatenate([[0], np.cumsum(np.hypot(*np.diff(path, axis=0).T))])
    edge = size + 4 * thick
    thread = Image.new('L', (edge * fine, edge * fine))
    draw = ImageDraw.Draw(thread)
    for first in np.linspace(0, walk[-1], round(walk[-1] / (STITCH + GAP)), endpoint=False) - start + GAP / 2:
        along = (first + np.linspace(0, STITCH, 30)) % walk[-1]
        for x, y in zip(*(np.interp(along, walk, path[:, k]) + edge / 2 for k in (0, 1))):
            draw.ellipse([(v + s * thick / 2) * fine for s in (-1, 1) for v in (x, y)], 255)
    veil = Image.new('RGBA', (edge, edge), colour)
    veil.putalpha(thread.resize((edge, edge), Image.LANCZOS))
    return veil


def hollow(width, height, radius, colours):
    def draw(ground, centre):
        stamp(ground, puff(box(*sheet(width, height), width, height, radius), colours, 16, -0.7, shine=0), centre)
    return draw


def knob(colours, width, height, shine=1.0, trim=CREAM):
    """A button: a lacquered face in a ring."""
    rim, ring, face = ringed(width, height)

    def draw(ground, centre):
        lay(ground, puff(ring, trim, rim, 0.9, shine=0), centre, (0, 9, 9, 0.5))
        lay(ground, puff(face, colours, height * 0.26, 0.7, shine, 0.1), centre, (0, 2, 2, 0.5))
    return draw


def sunk(colours, width, height, trim=CREAM):
    """A button under the finger: lower and flatter, and the ring's shadow falls on its face."""
    rim, ring, face = ringed(width, height)
    dark, middle, _ = colours
    shaded = blend(CREAM, TRAY, 0.6) if trim is CREAM else trim

    def draw(ground, centre):
        centre = centre + (0, round(height * 0.035))
        lay(ground, puff(ring, shaded, rim, 0.9, shine=0), centre, (0, 3, 4, 0.5))
        stamp(ground, puff(face, (dark, *blend([middle], [dark], 0.3), middle), height * 0.2, 0.5, 0.35, 0.04), centre)
        stamp(ground, inner_shadow(face, height * 0.06), centre)
    return draw


def felt(width, height):
    """A button that can't be pressed: no lacquer, hardly a shadow."""
    rim, ring, face = ringed(width, height)

    def draw(ground, centre):
        lay(ground, puff(ring, CREAM, rim, 0.9, shine=0), centre, (0, 4, 5, 0.35))
        stamp(ground, puff(face, FELT, height * 0.2, 0.4, shine=0), centre)
    return draw


def trough(width, height, colours=LINING):
    """A hollow in a ring, for bars, sliders and displays."""
    rim, ring, face = ringed(width, height)

    def draw(ground, centre):
        lay(ground, puff(ring, CREAM, rim, 0.9, shine=0), centre, (0, 5, 6, 0.5))
        stamp(ground, puff(face, colours, height * 0.2, -0.5, shine=0), centre)
        stamp(ground, inner_shadow(face, height * 0.1), centre)
    return draw


def ringed(width, height):
    """Returns the width of a button's ring, the shape of the ring, and the shape of the face inside it."""
    rim = max(5, round(height * 0.06))
    x, y = sheet(width, height)
    return rim, box(x, y, width, height, height / 2), box(x, y, width - 2 * rim, height - 2 * rim, height / 2 - rim)


def inner_shadow(edge, reach):
    """The shadow that the rim of a hollow throws on its ground."""
    rim = np.roll(edge, (round(reach * FINE), round(reach * FINE / 2)), (0, 1))
    alpha = 0.5 * step(reach, -reach / 2, rim) * np.clip(edge * FINE + 0.5, 0, 1)
    return picture(np.broadcast_to(rgb(SHADOW), (*edge.shape, 3)), alpha)


def bead(colours, width, height):
    """Lacquer without a ring."""
    def draw(ground, centre):
        stamp(ground, puff(box(*sheet(width, height), width, height, height / 2), colours, height * 0.42, 0.8), centre)
    return draw


def slider_knob(size):
    """A cream button with its four holes."""
    def draw(ground, centre):
        disc = puff(box(*sheet(size, size), size, size, size / 2), CREAM, size * 0.3, 0.8, 0.8, 0.1)
        lay(ground, disc, centre, (0, 5, 5, 0.5))
        hole = round(size * 0.12)
        for place in ((-hole, -hole), (hole, hole), (-hole, hole), (hole, -hole)):
            dent = puff(box(*sheet(hole, hole), hole, hole, hole / 2), BRASS, 4, -0.7, 0)
            stamp(ground, dent, centre + np.multiply(place, 0.85))
    return draw


def switch(is_on, width=148, height=84):
    def draw(ground, centre):
        trough(width, height, GREEN if is_on else PLUM)(ground, centre)
        slider_knob(height - 12)(ground, centre + ((width - height) / 2 * (1 if is_on else -1), 0))
    return draw


def multiplier(width=880, height=140):
    """Five zones in a trough, the best one in the middle. They end where WinScreen changes the multiplier, if a pointer
    moves 840 pixels from end to end.
    """
    edges = -422, -209, -61, 61, 209, 422

    def draw(ground, centre):
        trough(width, height)(ground, centre)
        for left, right, colours in zip(edges, edges[1:], (BLUE, PURPLE, AMBER, PURPLE, BLUE)):
            w, h, middle = right - left - 6, 112, (left + right) / 2
            x, y = sheet(w, h)
            shape = box(x, y, w, h, 22)
            if abs(middle) > 300:  # round at the end of the trough
                out = np.sign(middle)
                shape = np.minimum(box(x + out * 60, y, w + 120, h, 56), box(x - out * 60, y, w + 120, h, 22))
            stamp(ground, puff(shape, colours, 26, 0.7, 0.5, 0.08), centre + (middle, 0))
    return draw


def seal(colours, size, rays=16):
    """A rosette on something special. The game writes the text on it."""
    x, y = sheet(size, size)
    far, turn = np.hypot(x, y), np.arctan2(y, x)

    def draw(ground, centre):
        lay(ground, puff(size * (0.47 + 0.03 * np.cos(rays * turn)) - far, COIN, size * 0.09, 0.9, 0.4), centre,
            (0, 5, 5, 0.5))
        lay(ground, puff(size * 0.38 - far, colours, size * 0.12, 0.7, 0.6, 0.1), centre, (0, 2, 2, 0.5))
    return draw


def awning(stripe, height, drop=30):
    """A red and a cream stripe of a shop's awning, with a scalloped edge. The awning continues to both sides and
    throws a shadow on whatever is below.
    """
    width, high = 2 * stripe, height - 2 * drop

    def draw(ground, centre):
        for i in range(-3, 4):
            x, y = sheet(stripe, high)
            shape = np.minimum(box(x, y + 300, stripe + 2, high + 600, stripe / 2), y + high / 2 + 2)
            lay(ground, puff(shape, (RED, CREAM)[i % 2], 24, 0.7, 0.5), centre + (i * stripe, -drop), (0, 12, 10, 0.45))
    return width, draw


def sign(name, size):
    def draw(ground, centre):
        lay(ground, load(name, size), centre, (3, 6, 5, 0.5))
    return draw


def thread(thick):
    """A stitch of a sewn line. White, to be tinted."""
    def draw(ground, centre):
        edge = box(*sheet(STITCH, thick), STITCH, thick, thick / 2)
        stamp(ground, picture(np.ones((*edge.shape, 3)), np.clip(edge * FINE + 0.5, 0, 1)), centre)
    return draw


def disc(size, blur):
    """White, to be tinted; blur is how far in from its edge it fades."""
    def draw(ground, centre):
        far = np.hypot(*sheet(size, size, 0))
        stamp(ground, picture(np.ones((*far.shape, 3)), step(size / 2, size / 2 - blur, far)), centre)
    return draw
