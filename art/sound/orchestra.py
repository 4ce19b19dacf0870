"""The instruments, and how people play written notes: never quite on the beat, and never twice with the same force."""
from typing import NamedTuple

import numpy as np

import desk
import midi


class Instrument(NamedTuple):
    program: int
    pan: float = 0         # -1 left, 1 right
    room: float = 0.2      # share that is sent to the room
    tone: dict = {}        # gain in dB by frequency, with a line from one to the next
    early: float = 0.005   # seconds from where a note begins to where the ear hears it
    breath: bool = False   # swells and fades within a note
    channel: int = 0


INSTRUMENTS = {
    'clarinet': Instrument(71, -0.15, 0.30, {90: -24, 150: 0, 900: 0, 1700: -10, 6000: -24}, 0.035, breath=True),
    'flute': Instrument(73, 0.20, 0.35, {150: -24, 250: 0, 3000: -2, 7000: -6, 12000: -12}, 0.035, breath=True),
    'strings': Instrument(49, 0.00, 0.40, {120: -24, 220: -2, 500: 0, 2500: -3, 6000: -9}, 0.15, breath=True),
    'celesta': Instrument(8, 0.30, 0.40, {150: -24, 250: 0, 3500: -2, 8000: -6}),
    'glockenspiel': Instrument(9, 0.35, 0.45, {300: -24, 500: 0, 4000: -4, 8000: -10}),
    'marimba': Instrument(12, -0.30, 0.25, {90: -24, 160: 0, 3000: -2, 8000: -8}),
    'guitar': Instrument(24, -0.25, 0.18, {90: -24, 140: -3, 300: -1, 3000: 0, 8000: -3}),
    'harp': Instrument(46, 0.30, 0.35, {90: -24, 160: 0, 4000: -2, 9000: -8}),
    'pizzicato': Instrument(45, 0.15, 0.30, {90: -24, 160: 0, 4000: -2, 9000: -6}, 0.03),
    'bass': Instrument(32, 0.00, 0.06, {32: -24, 50: -1, 100: 0, 400: 0, 900: 2, 3000: -2, 8000: -12}, 0.015),
    'brushes': Instrument(40, 0.10, 0.15, {60: -24, 200: -3, 3000: 0, 9000: -2, 15000: -9}, channel=midi.DRUMS),
}


def touch(name, pitches):
    """How much harder or softer each pitch is to be played, since the samples differ by up to 12 dB between pitches."""
    player = INSTRUMENTS[name]
    if player.channel == midi.DRUMS:
        return dict.fromkeys(pitches, 1)
    events, apart = [(0, midi.program(player.channel, player.program))], 1.5
    for place, pitch in enumerate(pitches):
        events.append((place * apart, midi.note_on(player.channel, pitch, 0.55)))
        events.append((place * apart + 0.6, midi.note_off(player.channel, pitch)))
    sound = desk.toned(midi.play(events), player.tone)
    starts = [round(place * apart * midi.RATE) for place in range(len(pitches))]
    heard = np.array([desk.loudness(sound[start:start + round(0.7 * midi.RATE)]) for start in starts])
    return dict(zip(pitches, desk.gain((np.median(heard) - heard) / 2)))  # the force counts twice, in dB


def perform(name, notes, time_of, chance):
    """Returns the samples of one player without any echo, and the seconds in them before the first beat."""
    player = INSTRUMENTS[name]
    channel, lead_in = player.channel, 0.5
    events, sounding = [(0, midi.program(channel, player.program))], {}
    touches = touch(name, sorted({note.pitch for note in notes}))
    for note in sorted(notes):
        start = lead_in + time_of(note.start) - player.early + chance.normal(0, 0.005)
        end = lead_in + time_of(note.start + note.length) - player.early + (0.03 if player.breath else 0)  # legato
        accent = {0: 0.03, 0.5: -0.04}.get(note.start % 1, 0) + (0.03 if note.start % 4 == 0 else 0)
        force = (note.force + accent + chance.normal(0, 0.025)) * touches[note.pitch]
        if note.pitch in sounding:
            events.append((min(start - 0.01, sounding[note.pitch]), midi.note_off(channel, note.pitch)))
        sounding[note.pitch] = end
        events.append((start, midi.note_on(channel, note.pitch, force)))
    events += [(end, midi.note_off(channel, pitch)) for pitch, end in sounding.items()]
    if player.breath:
        events += [(lead_in + seconds - player.early, midi.expression(channel, amount))
                   for seconds, amount in breaths(notes, time_of)]
    return midi.play(events), lead_in


def breaths(notes, time_of):
    """Yields the volume within notes. Long notes swell, short ones hardly do, and a chord swells as one."""
    ends = {note.start: note.start + note.length for note in sorted(notes)}
    for start, following in zip(sorted(ends), [*sorted(ends)[1:], np.inf]):
        end = min(ends[start], following)
        start, length = time_of(start), time_of(end) - time_of(start)
        for moment in np.arange(0, length, 0.03):
            yield start + moment, 0.74 + 0.24 * min(length, 1.2) / 1.2 * np.sin(np.pi * (moment / length) ** 0.7)
