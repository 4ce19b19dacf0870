"""The sound effects, each made for its event. Buttons and dialogs are here, the board is in board.py, a win in win.py,
Mia in mia.py, and cars are in garage.py.

A new one is a function and a line in the table at the end.

effects.py [name ...]

Notes are taken from C D E G A, which fit both pieces of music.
"""
import sys
from zlib import crc32

import numpy as np

import board
import desk
import garage
import mia
import win
from materials import brass, cloth, cushion, hertz, mix, played, wood
from midi import RATE


def button_press():
    """A lacquered cushion gives way, and its button taps the wood below."""
    return mix((0, cushion(260, 0.10)),
               (0.002, 0.5 * wood(620, 0.09)),
               (0.004, 0.12 * wood(2300, 0.03)))


def cancel_press():
    """The same cushion, let go: lower, softer, with the cloth sliding back."""
    return mix((0, cushion(200, 0.12)),
               (0.003, 0.35 * wood(415, 0.10)),
               (0.03, 0.5 * cloth(0.11, [1800, 700], [0, 1, 0])))


def button_fail():
    """Two dull knocks on felt: no."""
    return mix((0, 0.9 * cushion(170, 0.09)), (0, 0.8 * wood(hertz('E5'), 0.07)),
               (0.085, cushion(145, 0.11)), (0.085, 0.8 * wood(hertz('C5'), 0.08)))


def button_confirm():
    """A press stud snaps shut, and a marimba says yes."""
    return mix((0, 0.25 * wood(1900, 0.03)),
               (0.022, 0.2 * brass(2600, 0.06)), (0.022, 0.7 * cushion(240, 0.09)),
               (0.03, played('marimba', 'G4 C5', 0.075, 0.6)))


def fly_in():
    """A panel of quilted cloth sweeps in and settles on its cushion."""
    return mix((0, cloth(0.26, [600, 1800, 2600, 900], [0.2, 0.9, 1, 0])),
               (0.15, 0.7 * cushion(150, 0.16)),
               (0.17, 0.02 * brass(3100, 0.25)),
               (0.21, 0.25 * cloth(0.2, [900, 500], [0, 1, 0])))


def flip():
    """A swatch of fabric is turned over."""
    return mix((0, cloth(0.10, [900, 3200], [0.3, 1, 0.1])),
               (0.07, 0.45 * cushion(230, 0.09)),
               (0.075, 0.9 * cloth(0.13, [2600, 800], [1, 0.3, 0])))


def purchase_success():
    """Coins drop into a purse, its strings are drawn, and all is well."""
    drops = [0.075 * number + np.random.uniform(0, 0.02) for number in range(4)]
    return mix(*[(drop, 0.16 * brass(np.random.uniform(2300, 3400), 0.35)) for drop in drops],
               *[(drop + 0.01, 0.35 * cushion(210, 0.08)) for drop in drops],
               (0.34, played('celesta', 'C5 E5 G5 C6', 0.085, 0.6)),
               (0.34, played('pizzicato', 'C4 G4 E5', 0.085, 0.5)),
               (0.62, 0.3 * cloth(0.2, [900, 2500], [0, 1, 0])))


def gift_presented():
    """A parcel is swung in and set down, and a question hangs in the air."""
    return mix((0, 0.6 * cloth(0.24, [700, 2200, 1000], [0.2, 1, 0])),
               (0.19, cushion(130, 0.18)), (0.194, 0.5 * wood(260, 0.12)),
               (0.36, played('pizzicato', 'G4 C5 D5 G5', 0.1, 0.5)),
               (0.64, played('celesta', 'D5 G5 A5 D6', 0.07, 0.5)))


def gift_open():
    """The ribbon slips off, the lid pops, stuffing flies, stars come out."""
    return mix((0, 0.7 * cloth(0.08, [1500, 5200], [0.4, 1, 0.2])),
               (0.06, 1.1 * cushion(310, 0.1)), (0.06, 0.5 * wood(740, 0.08)),
               (0.08, 0.5 * cloth(0.4, [2500, 900], [1, 0.4, 0])),
               (0.11, played('harp', 'C4 G4 C5 E5 G5 C6', 0.035, 0.6)),
               (0.22, played('celesta', 'E5 G5 C6 E6 G6', 0.06, 0.6)),
               (0.40, played('glockenspiel', 'C6 G6', 0.12, 0.4)))


# Function, seconds (None: a loop), loudness in dB compared with a button's.
EFFECTS = [
    (button_press, 0.12, 0),
    (cancel_press, 0.15, 0),
    (button_fail, 0.2, 0),
    (button_confirm, 0.4, 0),
    (fly_in, 0.5, 0),
    (flip, 0.25, 1),
    (purchase_success, 1.4, 1),
    (gift_presented, 1.6, 1),
    (gift_open, 1.9, 2),
]


def finished(sound, seconds, louder):
    """Adds the echo of a small room, cuts the sound to length, and sets its loudness by its strongest moment."""
    if seconds:
        sound = desk.toned(np.pad(sound, ((0, RATE), (0, 0))), {20: -30, 60: 0})
        sound = (sound + 0.15 * desk.room(sound, 0.3))[:round(seconds * RATE)]
        left = seconds - np.arange(len(sound)) / RATE
        sound *= np.sin(np.pi / 2 * np.minimum(left / (0.3 * seconds), 1))[:, None] ** 2
    return desk.limited(sound * desk.gain(-20 + louder - desk.impact(np.pad(sound, ((0, RATE // 4), (0, 0))))), -6.5)


for make, seconds, louder, *notes in EFFECTS + board.EFFECTS + win.EFFECTS + mia.EFFECTS + garage.EFFECTS:
    if sys.argv[1:] and make.__name__ not in sys.argv[1:]:
        continue
    for number, note in enumerate(notes or [None], 1):
        name = f'{make.__name__}_{number}' if notes else make.__name__
        np.random.seed(crc32(name.encode()))
        desk.save('effects/' + name, finished(make(note) if notes else make(), seconds, louder))
