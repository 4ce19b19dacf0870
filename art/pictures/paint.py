"""Paints flat things (panels, buttons, hills) in the light and lacquer of the modelled ones.

A shape is an array of distances to its edge, positive inside, in pixels, on a sheet twice as fine as the picture.
"""
from pathlib import Path

import numpy as np
from PIL import Image, ImageFilter

from palette import SHADOW

CONTENT = Path(__file__).resolve().parents[2] / 'content'
WORKSHOP = Path(__file__).resolve().parents[2] / 'build' / 'art'  # what take.py leaves there

FINE = 2
KEY = np.array((-0.50, -0.62, 0.61))  # towards the key light; y grows downward here
HALF = (KEY + (0, 0, 1)) / np.linalg.norm(KEY + (0, 0, 1))  # a surface that faces this way mirrors the lamp


def rgb(colour):
    return np.array([int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)])


def ramp(x, colours, places):
    return np.stack([np.interp(x, places, channel) for channel in np.array([rgb(c) for c in colours]).T], -1)


def blend(colours, others, share):
    """A material between two others."""
    mixed = [(rgb(a) * (1 - share) + rgb(b) * share) * 255 for a, b in zip(colours, others)]
    return ['#%02X%02X%02X' % tuple(int(channel + 0.5) for channel in colour) for colour in mixed]


def step(low, high, x):
    t = np.clip((x - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


def sheet(width, height, margin=2):
    """Returns x and y of every place on a sheet, in pixels from its middle."""
    w, h = ((size + 2 * margin) * FINE for size in (width, height))
    return np.meshgrid((np.arange(w) + 0.5 - w / 2) / FINE, (np.arange(h) + 0.5 - h / 2) / FINE)


def box(x, y, width, height, radius):
    dx, dy = np.abs(x) - width / 2 + radius, np.abs(y) - height / 2 + radius
    return radius - np.hypot(np.maximum(dx, 0), np.maximum(dy, 0)) - np.minimum(np.maximum(dx, dy), 0)


def light(z, colours, shine=1.0, bow=0.0, level=0.0, pixel=1 / FINE):
    """Returns the colours of a lit height field. bow curves it down towards its edges; level is the share in the middle
    that stays flat."""
    down, across = np.gradient(z, pixel)
    lean_y, lean_x = (np.interp(np.linspace(-1, 1, n), (-1, -level, level, 1), (-bow, 0, 0, bow)) for n in z.shape)
    normal = np.stack([lean_x - across, lean_y[:, None] - down, np.ones_like(z)], -1)
    normal /= np.linalg.norm(normal, axis=-1, keepdims=True)
    dark, middle, bright = colours
    colour = ramp(normal @ KEY, (dark, middle, bright), (0.15, 0.61, 1.0))
    return colour + (1 - colour) * (0.85 * shine * step(0.972, 0.988, normal @ HALF))[..., None]


def puff(edge, colours, round_off, rise=1.0, shine=1.0, bow=0.0, level=0.0):
    """A cushion: round over the first round_off pixels, level further in. A negative rise makes a hollow."""
    z = rise * round_off * np.sqrt(1 - (1 - np.clip(edge / round_off, 0, 1)) ** 2)
    return picture(light(z, colours, shine, bow, level), np.clip(edge * FINE + 0.5, 0, 1))


def picture(colour, alpha):
    """Turns the colours and the opacity of a fine sheet into a picture."""
    h, w = (size // FINE for size in alpha.shape)
    layers = np.dstack([colour * alpha[..., None], alpha]).reshape(h, FINE, w, FINE, 4).mean((1, 3))
    layers[..., :3] /= np.maximum(layers[..., 3:], 1e-6)
    return Image.fromarray((layers.clip(0, 1) * 255 + 0.5).astype('uint8'), 'RGBA')


def load(name, size=None):
    """Loads the picture of a modelled thing, in its own size or another."""
    thing = Image.open(WORKSHOP / f'{name}.png').convert('RGBA')
    return thing.resize((round(size), round(size)), Image.LANCZOS) if size else thing


def stamp(ground, thing, centre):
    """Draws a thing on the ground, with its middle at centre. Whatever lies beyond the border is cut off."""
    x, y = round(centre[0] - thing.width / 2), round(centre[1] - thing.height / 2)
    left, top = max(0, -x), max(0, -y)
    if left < thing.width and top < thing.height:
        ground.alpha_composite(thing, (max(0, x), max(0, y)), (left, top))


def lay(ground, thing, centre, shadow):
    """The same, with a soft shadow below it: (dx, dy, blur, strength)."""
    dx, dy, blur, strength = shadow
    size = thing.width + 6 * blur, thing.height + 6 * blur
    dark = Image.new('L', size)
    dark.paste(thing.getchannel('A').point(lambda a: int(a * strength)), (3 * blur, 3 * blur))
    veil = Image.new('RGBA', size, SHADOW)
    veil.putalpha(dark.filter(ImageFilter.GaussianBlur(blur)))
    stamp(ground, veil, (centre[0] + dx, centre[1] + dy))
    stamp(ground, thing, centre)


def sky(down, hues, places, far, radius, halo):
    """Paints an evening sky. down is how low each pixel is, in the unit of places. far is its distance from the sun, in
    radii of the sun."""
    colour = ramp(down, hues, places)
    far = far[..., None]
    colour += (rgb('#FFF0B8') - colour) * 0.8 * np.exp(-halo * np.maximum(far - 1, 0))
    colour += (rgb('#FFFDF0') - colour) * np.clip((1 - far) * radius, 0, 1) * (1.1 - 0.5 * far).clip(0, 1)
    return Image.fromarray((colour.clip(0, 1) * 255).astype('uint8')).convert('RGBA')


def hill(ground, line, colours, haze, reach, rolls):
    """Paints land below a line (a height for each column), padded in rolls that follow the line. Haze lies on its far
    edge; reach is how far down it goes.
    """
    top = int(line.min()) - 2
    edge = (np.arange(top, ground.height)[:, None] + 0.5 - line) / np.hypot(1, np.gradient(line))
    deep = edge.clip(0.01)
    z = 60 * np.sqrt(1 - (1 - np.clip(deep / 90, 0, 1)) ** 2) + rolls * np.abs(np.sin(deep ** 0.75 / 9)) ** 0.6
    colour = light(z, colours, shine=0, pixel=1)
    colour += (rgb(haze) - colour) * (0.75 * np.exp(-deep / reach))[..., None]
    paint = np.dstack([colour, np.clip(edge + 0.5, 0, 1)])
    stamp(ground, Image.fromarray((paint.clip(0, 1) * 255).astype('uint8')), (ground.width / 2, top + len(paint) / 2))
