"""Reads the scores for what a listener would stumble over: notes that rub, wide leaps, parts without breath."""
import sys
from importlib import import_module
from itertools import combinations

from notes import BAR
from piece import write_out

NAMES = 'C Db D Eb E F F# G Ab A Bb B'.split()


def name(pitch):
    return f'{NAMES[pitch % 12]}{pitch // 12 - 1}'


def rubs(parts):
    """Half steps and minor ninths between notes that stand together for half a beat or more."""
    notes = sorted((note, part) for part, played in parts.items() if part != 'brushes' for note in played)
    for (first, one), (second, other) in combinations_in_reach(notes):
        together = min(first.start + first.length, second.start + second.length) - second.start
        if together >= 0.5 and abs(first.pitch - second.pitch) in (1, 13):
            yield second.start, f'{one} {name(first.pitch)} against {other} {name(second.pitch)}, {together:g} beats'


def combinations_in_reach(notes):
    for place, later in enumerate(notes):
        for earlier in notes[max(place - 80, 0):place]:
            if earlier[0].start + earlier[0].length > later[0].start:
                yield earlier, later


def strangers(parts, harmony, leads):
    """Notes of a beat or more that belong to no tone of their chord."""
    for part in leads:
        for note in parts.get(part, []):
            chord = next(c for c in reversed(harmony) if c.start <= note.start)
            if note.length >= 1 and not chord.has(note.pitch):
                yield note.start, f'{part} {name(note.pitch)} on {chord.symbol}, {note.length:g} beats'


def habits(played, beats):
    steps = [b.pitch - a.pitch for a, b in zip(played, played[1:])]
    sounding = sum(note.length for note in played)
    return (f'{name(min(n.pitch for n in played)):>4} to {name(max(n.pitch for n in played)):4}'
            f'{len(played) / beats * BAR:6.1f} notes a bar, sounds {sounding / beats:4.0%}, '
            f'repeats {steps.count(0) / max(len(steps), 1):4.0%}, widest leap {max(map(abs, steps), default=0)}')


for title in sys.argv[1:] or ('menu', 'game'):
    harmony, parts = write_out(import_module(title).SECTIONS)
    beats = harmony[-1].start + harmony[-1].length
    print(f'\n{title}: {beats / BAR:g} bars')
    for part, played in parts.items():
        print(f'  {part:12} {habits(played, beats)}')
    leads = [part for part in parts if part not in ('brushes', 'bass', 'strings', 'guitar')]
    for start, remark in sorted([*rubs(parts), *strangers(parts, harmony, leads)]):
        print(f'  bar {start // BAR + 1:2.0f}, beat {start % BAR + 1:<4g} {remark}')
