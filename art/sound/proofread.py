"""Checks the scores for things that disturb a listener: dissonant notes, notes outside the harmony, restless parts.

proofread.py [menu game]
"""
import sys
from importlib import import_module

from notes import BAR
from piece import write_out

NAMES = 'C Db D Eb E F F# G Ab A Bb B'.split()


def name(pitch):
    return f'{NAMES[pitch % 12]}{pitch // 12 - 1}'


def rubs(parts):
    """Half steps and minor ninths between notes that stand together for half a beat or more."""
    sounding = []
    for note, part in sorted((note, part) for part, played in parts.items() if part != 'brushes' for note in played):
        sounding = [(other, its) for other, its in sounding if other.start + other.length >= note.start + 0.5]
        for other, its in sounding:
            if note.length >= 0.5 and abs(note.pitch - other.pitch) in (1, 13):
                yield note.start, f'{part} {name(note.pitch)} rubs against {its} {name(other.pitch)}'
        sounding.append((note, part))


def strangers(parts, harmony):
    """Notes of a beat or more that are no tone of the chord under their middle."""
    for part, played in parts.items():
        for note in played:
            chord = next(c for c in reversed(harmony) if c.start <= note.start + note.length / 2)
            fifth = chord.root + 7
            if part != 'brushes' and note.length >= 1 and not chord.has(note.pitch) and (note.pitch - fifth) % 12:
                yield note.start, f'{part} {name(note.pitch)} is foreign to {chord.symbol}'


def habits(played, beats):
    pitches = [note.pitch for note in played]
    steps = [abs(after - before) for before, after in zip(pitches, pitches[1:])]
    return (f'{name(min(pitches)):>4} to {name(max(pitches)):4}{len(played) * BAR / beats:5.1f} notes a bar,'
            f'{steps.count(0) / len(steps):5.0%} repeated, leaps up to {max(steps)}')


for title in sys.argv[1:] or ('menu', 'game'):
    harmony, parts = write_out(import_module(title).SECTIONS)
    beats = harmony[-1].start + harmony[-1].length
    print(f'\n{title}, {beats / BAR:g} bars')
    for part, played in parts.items():
        print(f'  {part:12}{habits(played, beats)}')
    for start, remark in sorted([*rubs(parts), *strangers(parts, harmony)]):
        print(f'  bar {start // BAR + 1:2.0f}, beat {start % BAR + 1:.3g}: {remark}')
