"""Mia's sounds: felt soles, cushions, and a voice without words. They are all softer than a button, because she walks
and talks while the player is thinking.
"""
from materials import cloth, cushion, mix, played


def mia_step(hertz):
    """A sole of felt on wood."""
    return mix((0, 0.8 * cushion(hertz, 0.06)), (0, 0.5 * cloth(0.05, [1100, 500], [1, 0.3, 0])),
               (0.05, 0.2 * cloth(0.07, [700, 1500], [0.2, 1, 0])))


def mia_sit(hertz):
    """A cushion gives way below her, and gets its air back."""
    return mix((0, cushion(hertz, 0.2)), (0, 0.5 * cloth(0.16, [900, 400], [1, 0.4, 0])),
               (0.14, 0.35 * cloth(0.24, [500, 1300], [0.2, 1, 0])))


def mia_land(hertz):
    """Both of her soles land, not quite at once."""
    return mix((0, cushion(hertz, 0.1)), (0.018, 0.8 * cushion(hertz * 1.15, 0.09)),
               (0, 0.5 * cloth(0.12, [1300, 500], [1, 0.4, 0])))


def mia_speak(line):
    """A small flute, each note as short as a syllable."""
    return played('flute', line, 0.12, 0.55, 0.09)


# Function, seconds, loudness in dB compared with a button's, and the argument of each variation.
EFFECTS = [
    (mia_step, 0.13, -14, 112, 122, 106, 130),
    (mia_sit, 0.4, -6, 105, 118, 95),
    (mia_land, 0.2, -7, 135, 122),
    (mia_speak, 0.65, -5, 'G5 E5', 'E5 G5 A5', 'A5 G5 E5 G5', 'C5 E5 D5', 'D5 G5 E5 A5', 'E5 D5 G5'),
]
