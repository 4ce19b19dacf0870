"""How music is written down: notes, melodies as text, chords by symbol and the voices that lead from one to the next.

Times are in beats from the start of the piece, four to a bar. Pitches are semitones, 60 is C4.
"""
import re
from itertools import product
from typing import NamedTuple

BAR = 4
STEPS = {'C': 0, 'D': 2, 'E': 4, 'F': 5, 'G': 7, 'A': 9, 'B': 11}
BENDS = {'': 0, '#': 1, 'b': -1}
BEATS = {'w': 4, 'h': 2, 'q': 1, 'e': 1 / 2, 's': 1 / 4}

# What a chord's four accompanying voices play, in semitones above its root. The bass has the root.
CHORDS = {
    '6': (0, 4, 7, 9), '69': (2, 4, 7, 9), 'maj7': (2, 4, 7, 11),
    'm6': (0, 3, 7, 9), 'm7': (0, 3, 7, 10), 'm9': (2, 3, 7, 10), 'o7': (0, 3, 6, 9),
    '9': (2, 4, 7, 10), '13': (2, 4, 9, 10), '7b9': (1, 4, 7, 10), '9sus': (2, 5, 7, 10),
}
REGISTER = range(50, 70)  # D3 to A4, below the melodies


class Note(NamedTuple):
    start: float
    length: float
    pitch: int
    force: float = 0.5  # 0 to 1


class Chord(NamedTuple):
    start: float
    length: float
    symbol: str
    root: int      # semitones above C
    bass: int      # the same; differs from the root in 'F6/A'
    tones: tuple   # the four voices, semitones above C
    voices: tuple = ()   # their pitches from low to high
    next_bass: int = 0

    def has(self, pitch):
        return pitch % 12 in (self.root, self.bass, *self.tones)


def pitch(name):
    """Returns the pitch of a note such as 'F#5'. Octaves start at C."""
    return 12 * (int(name[-1]) + 1) + STEPS[name[0]] + BENDS[name[1:-1]]


def melody(text):
    """Reads 'C5h. D5q | rw': name, octave and length; r rests, ~ holds the note before. Each bar must be full."""
    notes, now = [], 0.0
    for bar in text.split('|'):
        bar_end = now + BAR
        for sign in bar.split():
            name, length, dot = re.fullmatch(r'([A-G][#b]?\d|r|~)([whqes])(\.?)', sign).groups()
            beats = BEATS[length] * (1.5 if dot else 1)
            if name == '~':
                notes[-1] = notes[-1]._replace(length=notes[-1].length + beats)
            elif name != 'r':
                notes.append(Note(now, beats, pitch(name)))
            now += beats
        if now != bar_end:
            raise ValueError(f'{now - bar_end:+} beats in bar "{bar.strip()}"')
    return notes


def chords(text, start=0.0):
    """Reads 'Fmaj7 | Am7 Abo7'. The chords of a bar share it evenly."""
    found = []
    for number, bar in enumerate(text.split('|')):
        symbols = bar.split()
        length = BAR / len(symbols)
        for place, symbol in enumerate(symbols):
            name, bend, kind, bass, bass_bend = re.fullmatch(r'([A-G])([#b]?)(\w+)/?([A-G]?)([#b]?)', symbol).groups()
            root = (STEPS[name] + BENDS[bend]) % 12
            found.append(Chord(start + number * BAR + place * length, length, symbol, root,
                               (STEPS[bass] + BENDS[bass_bend]) % 12 if bass else root,
                               tuple((root + tone) % 12 for tone in CHORDS[kind])))
    return found


def lead_voices(chords):
    """Gives every chord its voices so that all of them move as little as possible, round the loop's end too.

    A shortest path through all playable positions. Two laps are walked, and the second one is kept.
    """
    def positions(chord):
        octaves = [[pitch for pitch in REGISTER if pitch % 12 == tone] for tone in chord.tones]
        for voices in map(sorted, product(*octaves)):
            gaps = [above - below for below, above in zip(voices, voices[1:])]
            grinds = (voices[0] - chord.bass) % 12 == 1
            if min(gaps) > 1 and max(gaps) < 9 and gaps[0] > 2 and not grinds:
                yield tuple(voices)

    def effort(before, after):
        moves = [abs(a - b) for a, b in zip(before, after)]
        return sum(moves) + max(moves) + abs(sum(after) / 4 - 58) / 2

    paths = {voices: (0, [voices]) for voices in positions(chords[0])}
    for chord in [*chords[1:], *chords]:
        paths = {voices: min((cost + effort(path[-1], voices), [*path, voices]) for cost, path in paths.values())
                 for voices in positions(chord)}
    _, best = min(paths.values())
    following = [*chords[1:], chords[0]]
    return [chord._replace(voices=voices, next_bass=after.bass)
            for chord, after, voices in zip(chords, following, best[-len(chords):])]
