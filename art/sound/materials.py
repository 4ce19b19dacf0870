"""The materials of sound effects: cloth, cushions, wood, stone, ice, metal, air, and a few notes of the orchestra.

Every material gives pairs of samples, left and right, and draws on numpy's common random numbers, so that each take of
an effect comes out a little different.
"""
import numpy as np
from scipy import ndimage

import desk
import midi
from midi import RATE
from notes import pitch
from orchestra import INSTRUMENTS


def clock(seconds):
    return np.arange(round(seconds * RATE)) / RATE


def centred(samples):
    return np.repeat(samples[:, None], 2, axis=1)


def mix(*layers):
    """Each layer is (seconds from the start, sound)."""
    end = max(round(start * RATE) + len(sound) for start, sound in layers)
    result = np.zeros((end, 2))
    for start, sound in layers:
        first = round(start * RATE)
        result[first:first + len(sound)] += sound
    return result


def struck(hertz, modes, softness=0.0005):
    """A solid body: modes are (frequency ratio, seconds until it has lost 60 dB, share)."""
    time = clock(max(ring for _, ring, _ in modes))
    body = np.zeros(len(time))
    for ratio, ring, share in modes:
        swing = np.sin(2 * np.pi * hertz * ratio * np.random.uniform(0.995, 1.005) * time)
        body += share * swing * 10 ** (-3 * time / ring)
    return centred(body * np.minimum(time / softness, 1))


def hertz(name):
    """The frequency of a note such as 'G4'. Effects that sound like a note are tuned, so that they fit the music."""
    return 440 * 2 ** ((pitch(name) - 69) / 12)


def wood(hertz, ring=0.12):
    """A small block of limewood."""
    return struck(hertz, [(1, ring, 1), (2.76, ring * 0.5, 0.45), (5.4, ring * 0.25, 0.25), (8.9, ring * 0.12, 0.15)])


def brass(hertz, ring=0.5):
    """A coin or an eyelet; each partial beats with a twin, because stamped metal is never quite round."""
    modes = [(1, 1, 0.7), (1.73, 0.8, 0.6), (2.42, 0.6, 0.8), (3.31, 0.45, 0.5), (4.6, 0.3, 0.35), (6.1, 0.2, 0.2)]
    return struck(hertz, [(ratio * twin, ring * length, share / 2)
                          for ratio, length, share in modes for twin in (1, 1.004)])


def stone(hertz, ring=0.06):
    """A pebble: hardly a tone, and gone at once."""
    return struck(hertz, [(1, ring, 1), (1.47, ring * 0.8, 0.7), (2.09, ring * 0.6, 0.6), (3.4, ring * 0.3, 0.3)])


def ice(hertz, ring=0.14):
    """A splinter of ice, or a mirror tile."""
    return struck(hertz, [(1, ring, 1), (2.32, ring * 0.6, 0.4), (3.86, ring * 0.3, 0.2)], 0.001)


def steel(hertz, ring=0.16):
    """A link of a chain, which its neighbours keep from ringing."""
    return struck(hertz, [(1, ring, 1), (1.52, ring * 0.8, 0.7), (2.41, ring * 0.5, 0.5), (3.9, ring * 0.25, 0.25)])


def drop(hertz, seconds=0.09):
    """A bubble: the tone rises while it closes."""
    time = clock(seconds)
    swing = np.sin(2 * np.pi * np.cumsum(hertz * 2 ** (1.1 * (time / seconds) ** 1.5)) / RATE)
    return centred(swing * np.minimum(time / 0.004, 1) * 10 ** (-2.2 * time / seconds))


def air(seconds, hertz, width):
    """Air that streams evenly, as octaves around a frequency. Its end runs into its start."""
    length = round(seconds * RATE)
    octaves = np.log2(np.maximum(np.fft.rfftfreq(length, 1 / RATE), 20) / hertz)
    spectrum = np.fft.rfft(np.random.normal(size=(length, 2)), axis=0)
    return np.fft.irfft(spectrum * np.exp(-(octaves / width) ** 2)[:, None], length, axis=0)


def whistle(start, end, seconds):
    """Air over a pipe: a tone that trembles and glides from one note to another."""
    time = clock(seconds)
    glide = np.cumsum(np.geomspace(hertz(start), hertz(end), len(time))) / RATE
    swing = np.sin(2 * np.pi * glide + 0.8 * np.sin(2 * np.pi * 11 * time))
    return centred(swing * np.sin(np.pi * (time / seconds) ** 0.6) ** 2)


def scattered(count, seconds, make):
    """Many small hits, dense at first, softer and softer, and spread between left and right."""
    starts = np.sort(np.random.uniform(size=count) ** 1.6) * seconds
    return mix(*[(start, desk.panned(make() * np.random.uniform(0.4, 1) * (1 - 0.8 * start / seconds),
                                     np.random.uniform(-0.5, 0.5))) for start in starts])


def cushion(hertz=190, seconds=0.12):
    """Something soft lands or is pressed: a tone that gives way, and the air that leaves."""
    time = clock(seconds)
    sinking = hertz * (1 + 0.8 * np.exp(-time / 0.012))
    thump = np.sin(2 * np.pi * np.cumsum(sinking) / RATE) * np.minimum(time / 0.002, 1) * 10 ** (-2.5 * time / seconds)
    return centred(thump) + 0.5 * cloth(seconds, [hertz * 5, hertz * 2], [1, 0.3, 0])


def cloth(seconds, hertz, force, width=0.7):
    """Rubbed or moving cloth: noise whose colour and force follow lists of values, spread evenly over its length.

    The noise is cut into half octaves, each of which is heard while the colour passes by.
    """
    time = clock(seconds)
    along = time / seconds
    colour = np.interp(along, np.linspace(0, 1, len(hertz)), np.log2(hertz))
    loud = np.interp(along, np.linspace(0, 1, len(force)), force) * np.minimum(time / 0.002, 1)
    fibres = np.abs(ndimage.gaussian_filter1d(np.random.normal(size=len(time)), RATE / 900))
    fibres = 0.4 + 0.6 * fibres / fibres.mean()
    spectrum = np.fft.rfft(np.random.normal(size=(len(time), 2)), axis=0)
    octaves = np.log2(np.maximum(np.fft.rfftfreq(len(time), 1 / RATE), 20))
    sound = np.zeros((len(time), 2))
    for middle in np.arange(6.5, 14, 0.5):
        band = np.fft.irfft(spectrum * np.exp(-((octaves - middle) / 0.35) ** 2)[:, None], len(time), axis=0)
        near = np.exp(-((colour - middle) / width) ** 2)
        sound += band / (np.sqrt((band ** 2).mean()) + 1e-9) * near[:, None]
    return 0.2 * sound * (loud * fibres)[:, None]


def played(instrument, text, apart=0.08, force=0.6, ring=1.0):
    """Notes of the orchestra one after another, 'C5 E5 G5'; each rings on."""
    player = INSTRUMENTS[instrument]
    events = [(0, midi.program(0, player.program))]
    for place, name in enumerate(text.split()):
        start = place * apart * np.random.uniform(0.95, 1.05)
        events += [(start, midi.note_on(0, pitch(name), force)), (start + ring, midi.note_off(0, pitch(name)))]
    return desk.toned(midi.play(events), player.tone) * 4
