"""Writes the interface's pictures: panels, hollows, buttons in their states, bars, icons.

Each picture has a note for the game next to it, in pixels and in the order left, bottom, right, top. margin is how far
the picture (its shadow) reaches beyond the widget, and border is the part that keeps its size when the widget grows.
The note also says if the middle is repeated instead of stretched.

python3 kit.py    (after take.py)
"""
import json

import numpy as np
from PIL import Image

from paint import CONTENT, box, lay, load, puff, sheet, stamp
from palette import AMBER, BRASS, CREAM, GREEN, HONEY, LILAC, PLUM, PURPLE, RED, SHADOW, TEAL, TRAY, VIOLET
from widgets import (GAP, STITCH, awning, bead, disc, felt, hollow, knob, multiplier, panel, seal, sign, slider_knob,
                     sunk, switch, thread, tip, trimmed, trough)

ROOM = 80  # around a widget while it is drawn
SIGNS = ('cross', 'tick', 'play', 'back', 'turn', 'music', 'music_off', 'sound', 'sound_off', 'gear', 'coin', 'star',
         'plus', 'lock', 'question', 'terms')
COLOURS = {'green': GREEN, 'red': RED, 'plum': PLUM, 'teal': TEAL}
BUTTONS = (  # shape, colours, height, how much of an end keeps its size (0 for round ones), strength of the highlight
    ('main', ('green',), 216, 140, 1.0),
    ('button', ('green', 'red', 'plum'), 150, 100, 1.0),
    ('round', ('red', 'plum', 'green'), 150, 0, 0.5),
    ('small', ('plum', 'teal'), 116, 0, 0.5),
)


def save(width, height, painters, border=None, **facts):
    """Saves the pictures {name: painter}. All are cropped alike, so that they can replace each other."""
    sheets = {}
    for name, draw in painters.items():
        sheets[name] = Image.new('RGBA', (width + 2 * ROOM, height + 2 * ROOM), SHADOW + '00')
        draw(sheets[name], np.array((width, height)) / 2 + ROOM)
    seen = np.max([np.asarray(ground.getchannel('A')) for ground in sheets.values()], 0) > 2
    columns, rows = (np.flatnonzero(seen.any(axis)) for axis in (0, 1))
    left, top = (max(0, ROOM - int(line[0])) for line in (columns, rows))
    right, bottom = (max(0, int(line[-1]) + 1 - ROOM - size) for line, size in ((columns, width), (rows, height)))
    margin = left, bottom, right, top
    note = {'border': [a + b for a, b in zip(margin, border)]} if border else {}
    note |= {'margin': margin} if any(margin) else {}
    note |= facts
    for name, ground in sheets.items():
        file = CONTENT / 'pictures' / f'{name}.png'
        file.parent.mkdir(parents=True, exist_ok=True)
        ground.crop((ROOM - left, ROOM - top, ROOM + width + right, ROOM + height + bottom)).save(file, optimize=True)
        if note:
            file.with_suffix('.json').write_text(json.dumps(note) + '\n')


def together(*painters):
    """Returns a painter that draws with all of these, one over the other."""
    def draw(ground, centre):
        for painter in painters:
            painter(ground, centre)
    return draw


def long(height, cap):
    """Returns the border of a widget that only grows in width."""
    return cap, height // 2 - 1, cap, height // 2 - 1


def panels():
    """The middle of a sewn panel is repeated, so its corners and its middle hold whole stitches."""
    for name, radius, *look in (('panel', 60), ('panel_purple', 60, PURPLE, LILAC), ('dialog', 96)):
        bend = np.pi / 2 * (radius - 18)
        corner = radius + round(-bend % (STITCH + GAP) / 2 + (STITCH + GAP) / 2)
        size = 2 * corner + STITCH + GAP
        save(size, size, {f'ui/{name}': panel(size, radius, corner, *look)}, (corner,) * 4, middle='tile')
        if name == 'panel_purple':
            best = {'ui/panel_best': trimmed(size, radius, corner, *look)}
            save(size + 22, size + 22, best, (corner + 11,) * 4, middle='tile')
    save(72, 84, {'ui/panel_tip': tip(72, 84)})
    for name, colours in (('tray', TRAY), ('tray_plum', PLUM)):
        save(156, 156, {f'ui/{name}': hollow(156, 156, 56, colours)}, (76,) * 4)
    save(100, 100, {'ui/slot': hollow(100, 100, 32, VIOLET)}, (44,) * 4)
    save(116, 116, {'ui/field': hollow(116, 116, 36, TRAY)}, (56,) * 4)


def buttons():
    for shape, colours, height, cap, shine in BUTTONS:
        width = 2 * cap + 4 if cap else height
        states = {f'ui/{shape}_disabled': felt(width, height)}
        for name in colours:
            states[f'ui/{shape}_{name}'] = knob(COLOURS[name], width, height, shine)
            if (shape, name) != ('button', 'red'):  # players never press it: it is only a sign
                states[f'ui/{shape}_{name}_pressed'] = sunk(COLOURS[name], width, height)
        save(width, height, states, long(height, cap) if cap else None)
    save(74, 74, {'ui/badge_red': knob(RED, 74, 74), 'ui/badge_green': knob(GREEN, 74, 74)})
    save(78, 78, {'ui/badge_tick': together(knob(GREEN, 78, 78, 0.5), sign('tick', 58))})
    save(120, 52, {'ui/tag': knob(PLUM, 120, 52)}, long(52, 40))
    save(204, 204, {'ui/booster': knob(PLUM, 204, 204, 0.5, CREAM), 'ui/booster_pressed': sunk(PLUM, 204, 204, CREAM),
                    'ui/booster_chosen': knob(TEAL, 204, 204, 0.5, BRASS)})
    save(260, 260, {'ui/hoop': hoop(260)})
    save(224, 224, {'ui/moves': knob(RED, 224, 224)})
    save(250, 250, {'ui/moves_more': knob(RED, 250, 250, trim=BRASS)})


def hoop(size):
    """An embroidery hoop: two wooden rings, one inside the other, and the screw that holds them."""
    def draw(ground, centre):
        x, y = sheet(size, size)
        away = np.hypot(x, y)
        for radius, thick, colours in ((size / 2 - 11, 18, HONEY), (size / 2 - 31, 12, CREAM)):
            lay(ground, puff(thick / 2 - np.abs(away - radius), colours, thick / 2, 0.9, 0.6), centre, (3, 7, 6, 0.45))
        lay(ground, puff(box(*sheet(54, 30), 54, 30, 10), BRASS, 10, 0.9), (centre[0], centre[1] - size / 2 + 12),
            (2, 5, 4, 0.5))
    return draw


def swatches(size=172):
    """A cushion in two layers: the lower one is white and takes its colour in the game."""
    def layers(name):
        picture = np.asarray(load(f'swatch_{name}', size)) / 255
        return picture[..., :3], picture[..., 3:]

    def painter(colour, alpha, shadow):
        thing = Image.fromarray((np.dstack([colour, alpha]).clip(0, 1) * 255 + 0.5).astype('uint8'), 'RGBA')
        return lambda ground, centre: lay(ground, thing, centre, shadow) if shadow else stamp(ground, thing, centre)

    (black, solid), (white, _), (ring, round_it) = (layers(name) for name in ('black', 'white', 'ring'))
    light = black.max(-1, keepdims=True)  # what is bright on black: button, highlight, and a faint light all over
    save(size, size, {
        'ui/swatch': painter((white - black) / np.maximum(1 - light, 0.1), solid, (3, 9, 8, 0.5)),
        'ui/swatch_light': painter(black / np.maximum(light, 0.01), solid * (light - 0.14) / 0.86, None),
        'ui/swatch_chosen': painter(ring, round_it, None)})


def shop():
    width, roof = awning(135, 300)
    ground = Image.new('RGBA', (3 * width, 300), SHADOW + '00')
    roof(ground, np.array(ground.size) / 2)
    ground.crop((width, 0, 2 * width, 300)).save(CONTENT / 'pictures' / 'ui' / 'awning.png', optimize=True)
    save(150, 150, {'ui/seal': seal(RED, 150)})


def bars():
    save(160, 64, {'ui/bar': trough(160, 64)}, long(64, 40))
    save(100, 48, {'ui/bar_fill': bead(AMBER, 100, 48)}, long(48, 24))
    save(160, 72, {'ui/display': trough(160, 72, PLUM)}, long(72, 44))
    save(180, 84, {'ui/display_lives': trough(180, 84)}, long(84, 50))
    save(880, 140, {'ui/multiplier': multiplier()})
    save(120, 36, {'ui/slider': trough(120, 36)}, long(36, 24))
    save(60, 24, {'ui/slider_fill': bead(GREEN, 60, 24)}, long(24, 12))
    save(76, 76, {'ui/slider_knob': slider_knob(76)})
    save(148, 84, {'ui/switch_on': switch(True), 'ui/switch_off': switch(False)})


if __name__ == '__main__':
    panels()
    buttons()
    swatches()
    shop()
    bars()
    save(160, 160, {f'icons/{name}': sign(name, 120) for name in SIGNS})
    save(STITCH + GAP, 5, {'ui/thread': thread(5)})
    save(128, 128, {'ui/disc': disc(128, 1.5)})
    save(128, 128, {'ui/glow': disc(128, 64)})
    Image.new('RGB', (8, 8), '#FFFFFF').save(CONTENT / 'pictures' / 'ui' / 'white.png')
