"""The mixing desk: tone, place, room, loudness and levels, for sounds that are pairs of samples, left and right.

Everything treats a sound as a circle whose end runs into its start. A loop therefore has no seam: what still rings at
its end is heard at its beginning. A sound that is no loop needs silence at its end, as long as the room rings.
"""
import os
import subprocess
import tempfile

import numpy as np
from scipy import fft, io, ndimage, signal

from midi import RATE

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'content', 'sounds')

# How the ear weighs frequencies for loudness (ITU-R BS.1770), in dB.
EAR = {16: -16.5, 31: -8, 45: -4.7, 63: -2.7, 90: -1.4, 125: -0.7, 250: -0.2, 500: 0, 1000: 0.7, 1400: 1.8, 2000: 3.1,
       2800: 3.7, 4000: 4}


def decibels(ratio):
    return 20 * np.log10(np.maximum(ratio, 1e-9))


def gain(decibels):
    return 10 ** (np.asarray(decibels) / 20)


def wrap(sound, length, start=0):
    """Lays a longer sound around a circle; `start` is the sample that belongs at its beginning."""
    circle = np.zeros((length, 2))
    for begin in range(0, len(sound), length):
        piece = sound[begin:begin + length]
        circle[:len(piece)] += piece
    return np.roll(circle, -start, axis=0)


def toned(sound, curve):
    """Changes the tone. `curve` is {frequency: gain in dB}, with straight lines between them."""
    octaves = np.log2(np.maximum(fft.rfftfreq(len(sound), 1 / RATE), 1))
    response = gain(np.interp(octaves, np.log2(list(curve)), list(curve.values())))
    return fft.irfft(fft.rfft(sound, axis=0) * response[:, None], len(sound), axis=0)


def panned(sound, place):
    """Moves a sound to the left (-1) or to the right (1), and keeps its power."""
    angle = (place + 1) * np.pi / 4
    return sound * np.sqrt(2) * (np.cos(angle), np.sin(angle))


def room(sound, seconds=1.3):
    """A small wooden hall: noise that dies away, high sounds first, after a few early echoes from the walls."""
    chance = np.random.default_rng(7)
    time = np.arange(int(seconds * 1.5 * RATE)) / RATE
    answer = np.zeros((len(time), 2))
    for hertz, share in ((125, 0.9), (250, 1.0), (500, 1.0), (1000, 0.9), (2000, 0.7), (4000, 0.5), (8000, 0.3)):
        band = signal.butter(2, (hertz / 2 ** 0.5, hertz * 2 ** 0.5), 'band', fs=RATE, output='sos')
        noise = signal.sosfilt(band, chance.normal(size=answer.shape), axis=0)
        answer += noise * 10 ** (-3 * time / (seconds * share))[:, None]
    answer *= np.clip((time - 0.012) / 0.03, 0, 1)[:, None]
    answer /= np.sqrt((answer ** 2).sum(axis=0))
    for delay, side in ((0.011, 0), (0.017, 1), (0.023, 1), (0.029, 0)):
        answer[int(delay * RATE), side] += 0.35
    return fft.irfft(fft.rfft(sound, axis=0) * fft.rfft(answer, len(sound), axis=0), len(sound), axis=0)


def heard(sound, seconds):
    """The power that reaches the ear, averaged around each sample."""
    power = (toned(sound, EAR) ** 2).sum(axis=1)
    return ndimage.uniform_filter1d(power, round(seconds * RATE), mode='wrap')


def lufs(power):
    return -0.691 + 10 * np.log10(power + 1e-12)


def loudness(sound):
    """The loudness without the silent passages, which are 10 dB below the rest."""
    blocks = heard(sound, 0.4)[::RATE // 10]
    blocks = blocks[blocks > 1e-7]
    return lufs(blocks[blocks > blocks.mean() / 10].mean())


def impact(sound):
    """The loudness of the strongest eighth of a second, by which short sounds are judged."""
    return lufs(heard(sound, 0.125).max())


def levelled(sound, threshold=-21, ratio=2):
    """Makes loud passages a little softer. The gain follows the loudness of the second around each moment."""
    around = ndimage.uniform_filter1d(heard(sound, 1), RATE // 2, mode='wrap')
    excess = np.maximum(lufs(around) - threshold, 0)
    return sound * gain(-excess * (1 - 1 / ratio))[:, None]


def limited(sound, peak):
    """Lowers the volume for 10 ms wherever the sound, also between its samples, would exceed the peak (in dB)."""
    between = signal.resample(sound, 4 * len(sound)).reshape(len(sound), 4, 2)
    needed = np.minimum(gain(peak) / np.maximum(np.abs(between).max(axis=(1, 2)), 1e-9), 1)
    size = int(0.005 * RATE)
    return sound * ndimage.uniform_filter1d(ndimage.minimum_filter1d(needed, 2 * size + 1, mode='wrap'),
                                            size, mode='wrap')[:, None]


def save(name, sound, quality=4):
    """Writes content/sounds/NAME.ogg. The serial number is fixed, so that the same sound makes the same file."""
    path = os.path.join(CONTENT, name + '.ogg')
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with tempfile.TemporaryDirectory() as folder:
        wave = os.path.join(folder, 'sound.wav')
        io.wavfile.write(wave, RATE, sound.astype('float32'))
        subprocess.run(['oggenc', '-Q', '-q', str(quality), '-s', '1', '-o', path, wave],
                       check=True, capture_output=True)
