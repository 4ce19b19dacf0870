"""Paints land: sewn ground, padded roads, and the things on them, seen from near or far.

Places and sizes are in units of the land; a view says how many pixels one unit has.
"""
from functools import lru_cache

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

from paint import lay, light, load, rgb, stamp, step
from palette import PATH


class View:
    """A picture that is being painted. The point eye has the same place in the land and in the picture, at any zoom."""

    def __init__(self, size, eye, zoom, night):
        self.size, self.eye, self.zoom, self.night = size, np.array(eye), zoom, night
        self.pixels = np.meshgrid(*(np.arange(side) + 0.5 for side in size))
        self.x, self.y = (middle + (pixel - middle) / zoom for middle, pixel in zip(eye, self.pixels))
        self.colour = np.zeros((*self.x.shape, 3))

    def at(self, places):
        """Converts places of the land to pixels."""
        return self.eye + (np.asarray(places, float) - self.eye) * self.zoom

    def cover(self, colour, there):
        self.colour = self.colour + (colour - self.colour) * there[..., None]

    def put(self, draw):
        """Lets a function draw on the picture as it is so far."""
        ground = picture(self.colour)
        draw(ground)
        self.colour = colours(ground)


def picture(colour):
    return Image.fromarray((colour.clip(0, 1) * 255 + 0.5).astype('uint8')).convert('RGBA')


def colours(ground):
    return np.asarray(ground)[..., :3] / 255


def recolour(thing, colour):
    return Image.merge('RGBA', (*picture(colour).split()[:3], thing.getchannel('A')))


def dusk(colour, share, tint='#8FA2F6'):
    """Turns a colour from day to night, and keeps its strength."""
    cool = colour * (1 - share * (1 - rgb(tint)))
    grey = cool.mean(-1, keepdims=True)
    return np.clip(grey + (cool - grey) * (1 + 0.35 * share), 0, 1)


def quilt(view, crest, material, deep, wide, night=0.0, haze=0.0, behind=(720, 500),
          fields=((1, 1, 1),)):
    """Ground below a crest, sewn into pads that grow as they come nearer. Their seams run towards a point behind it.

    night is how dark it gets at night, and haze how much of the sky's colour it has at the crest. The colour of each
    pad is multiplied by one of the fields.
    """
    down, top = view.y - crest(view.x[0]), crest(np.arange(view.size[0])).mean()
    near = np.maximum(down, 0)
    row = 3 * np.log1p(near / deep / 3)
    column = (view.x - behind[0]) / (view.y - behind[1]) * (top - behind[1]) / wide
    pillow = np.sqrt(np.abs(np.sin(np.pi * row) * np.sin(np.pi * column)))
    z = 66 * np.sqrt(1 - (1 - np.clip(near / 60, 0, 1)) ** 2) + (5 + near / 55) * pillow - 0.12 * near
    colour = dusk(light(z, material, shine=0, pixel=1 / view.zoom), night * view.night)
    field = np.random.default_rng(5).integers(len(fields), size=(60, 200))
    colour = colour * np.array(fields)[field[row.astype(int) % 60, np.floor(column).astype(int) % 200]]
    colour = colour * (1 + np.array((0.26, 0.14, -0.10)) * (1 - view.night))
    colour += (rgb('#FFB98A') - colour) * (haze * np.exp(-near / 120))[..., None]
    view.cover(colour, np.clip(down * view.zoom + 0.5, 0, 1))


def road(view, way, slant=2):
    """Paints a padded road. way holds places and widths, from the far end to the near one.

    The ground is seen at a slant, so the road looks half as wide where it runs across the picture.
    """
    x, y, wide = curve(way)
    middle, wide = view.at(np.stack([x, y], -1)) * (1, slant), wide * view.zoom / 2
    ahead = np.gradient(middle, axis=0)
    steps = np.hypot(*ahead.T)
    walk = np.cumsum(steps / wide)
    edge, half, along = (np.full(view.x.shape, value, float) for value in (-1000, 1, 0))
    for (x, y), (u, v), reach, gone in zip(middle, ahead / steps[:, None], wide, walk):
        part = tuple(slice(*(max(0, round(place + side * (reach + 40) / shrunk)) for side in (-1, 1)))
                     for place, shrunk in ((y / slant, slant), (x, 1)))
        right, down = view.pixels[0][part] - x, slant * view.pixels[1][part] - y
        inside = reach - np.hypot(right, down)
        here = inside > edge[part]
        edge[part][here], half[part][here] = inside[here], reach
        along[part][here] = gone + (u * right + v * down)[here] / reach
    rim = half / 9
    pillow = np.abs(np.sin(np.pi * 0.675 * along)) ** 0.35
    z = step(0, 2.6, edge / rim - 1) * pillow * rim * 1.3 + np.sin(np.pi * np.clip(edge / rim, 0, 1)) * rim * 0.45
    view.cover(rgb('#0C3A4A'), 0.40 * np.exp(np.minimum(np.roll(edge, 6, 1), 0) / 10))
    view.cover(dusk(light(z, PATH, shine=0, pixel=1), 0.22 * view.night), np.clip(edge + 0.5, 0, 1))


def curve(way, fine=240):
    """Returns x, y and width of a soft line along the way, in fine steps from one place to the next."""
    steps = np.linspace(0, len(way) - 1, fine * (len(way) - 1) + 1)
    lines = [np.interp(steps, range(len(way)), values) for values in np.transpose(way)]
    for _ in range(3):
        lines = [np.convolve(np.pad(line, fine // 4, 'reflect', reflect_type='odd'),
                             np.ones(fine // 2 + 1) / (fine // 2 + 1), 'valid') for line in lines]
    return lines


@lru_cache
def clean(name):
    """Loads a modelled thing without its grain: every pixel becomes the mean of the similar pixels around it."""
    thing = load(name)
    colour = colours(thing)
    around = [(y, x) for y in range(-3, 4) for x in range(-3, 4)]
    rough = sum(np.roll(colour, place, (0, 1)) for place in around if max(map(abs, place)) < 2) / 9
    total = weights = 0
    for place in around:
        like = np.exp(-((np.roll(rough, place, (0, 1)) - rough) ** 2).sum(-1, keepdims=True) / 0.05 ** 2)
        total, weights = total + like * np.roll(colour, place, (0, 1)), weights + like
    return recolour(thing, total / weights)


def sized(name, size):
    return clean(name).resize((round(size), round(size)), Image.LANCZOS)


def plant(view, things):
    """Puts things (name, x, y, size) on the ground; their foot is at x, y. Their shadows lie to the lower right."""
    def draw(ground):
        for name, x, y, size in things:
            (x, y), size = view.at((x, y)), size * view.zoom
            if min(x, view.size[0] - x, view.size[1] - y) < -size:
                continue  # out of sight
            w, h = round(size * 1.4), round(size * 0.5)
            shadow = Image.new('L', (w, h))
            ImageDraw.Draw(shadow).ellipse([w * 0.16, h * 0.30, w * 0.86, h * 0.70], 115)
            veil = Image.new('RGBA', (w, h), '#06283C')
            veil.putalpha(shadow.filter(ImageFilter.GaussianBlur(size * 0.035)))
            stamp(ground, veil, (x + size * 0.07, y + size * 0.01))
            thing, foot = sized(name, size), 0.72 if name == 'shrub' else 0.90
            thing = recolour(thing, dusk(colours(thing), 0.16 * view.night))
            lay(ground, thing, (x, y - foot * size / 2), (8, 8, 10, 0.30))
    view.put(draw)
