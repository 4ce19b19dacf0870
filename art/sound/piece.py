"""A piece of music: sections in a row, each with its chords and what every player does with them."""
import numpy as np
from scipy import fft

import desk
from midi import RATE
from notes import BAR, chords, lead_voices
from orchestra import INSTRUMENTS, perform

UPBEAT = 0.08  # seconds of the loop before its first beat, so that no attack is cut when it starts
AIR = {2500: 0, 7000: 3, 14000: 4}  # opens the mix after all instruments were darkened


def write_out(sections):
    """The piece's chords, and the notes of each instrument."""
    harmony, ends = [], []
    for symbols, _ in sections:
        harmony += chords(symbols, start=ends[-1] if ends else 0)
        ends.append(harmony[-1].start + harmony[-1].length)
    harmony = lead_voices(harmony)
    parts = {}
    for start, end, (_, players) in zip([0, *ends], ends, sections):
        here = [chord for chord in harmony if start <= chord.start < end]
        for name, play in players.items():
            parts.setdefault(name, []).extend(play(here))
    return harmony, parts


def record(name, sections, tempo, swing, levels, seed):
    """Plays, mixes and saves a loop. `levels` are the loudnesses of the instruments in dB, against each other."""
    harmony, parts = write_out(sections)
    beats = harmony[-1].start + harmony[-1].length
    length = fft.next_fast_len(round(beats * 60 / tempo * RATE))  # a few samples more make transforms 20 times faster

    def time_of(beat):
        """Second halves of beats come late by the swing, and the tempo breathes with every eight bars."""
        whole, part = divmod(beat, 1)
        swung = part * (1 + 2 * swing) if part < 0.5 else 1 - (1 - part) * (1 - 2 * swing)
        return (whole + swung + 0.03 * np.sin(beat * 2 * np.pi / (8 * BAR))) * length / RATE / beats

    dry, sent = np.zeros((length, 2)), np.zeros((length, 2))
    for order, (instrument, notes) in enumerate(parts.items()):
        sound, lead_in = perform(instrument, notes, time_of, np.random.default_rng((seed, order)))
        player = INSTRUMENTS[instrument]
        sound = desk.toned(desk.wrap(sound, length, start=round((lead_in - UPBEAT) * RATE)), player.tone)
        sound = desk.panned(sound * desk.gain(levels[instrument] - desk.loudness(sound)), player.pan)
        dry += sound
        sent += sound * player.room
    mix = desk.toned(dry + desk.room(sent), AIR)
    mix = desk.levelled(mix * desk.gain(-20 - desk.loudness(mix)))
    mix = desk.limited(mix * desk.gain(-20 - desk.loudness(mix)), peak=-4)
    desk.save('music/' + name, mix)
