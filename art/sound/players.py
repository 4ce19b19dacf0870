"""The players: each takes a section's chords and answers with notes.

Their parts are written as grids. A bar's signs share it evenly, '-' holds the sign before, '.' is silent, and bars
repeat until the section ends: '0 . 123 .' plucks the lowest voice, then the three others.
"""
from notes import BAR, Note, melody

PERCUSSION = {'tap': 38, 'swirl': 40, 'hat': 42, 'foot': 44, 'block': 77, 'shaker': 82}


def sing(text, bar=1, octave=0, force=0.6):
    """Plays a written melody, starting in the given bar of the section.

    Phrases end at rests. They get louder towards their highest note, and their last note is softer.
    """
    phrases = []
    for note in melody(text):
        if not phrases or phrases[-1][-1].start + phrases[-1][-1].length < note.start:
            phrases.append([])
        phrases[-1].append(note)

    def play(chords):
        notes, first = [], chords[0].start + (bar - 1) * BAR
        for phrase in phrases:
            low, high = min(note.pitch for note in phrase), max(note.pitch for note in phrase)
            for note in phrase:
                rise = 0.12 * (note.pitch - low) / max(high - low, 1)
                fall = 0.06 if note is phrase[-1] else 0
                notes.append(Note(first + note.start, note.length, note.pitch + 12 * octave, force + rise - fall))
        return notes
    return play


def grid(chords, pattern):
    """The signs that sound, as (start, length, chord, sign)."""
    bars = [bar.split() for bar in pattern.split('|')]
    start, end = chords[0].start, chords[-1].start + chords[-1].length
    for number in range(round((end - start) / BAR)):
        signs = bars[number % len(bars)]
        step = BAR / len(signs)
        for place, sign in enumerate(signs):
            if sign in '.-':
                continue
            held = 1
            while signs[place + held:place + held + 1] == ['-']:
                held += 1
            now = start + number * BAR + place * step
            yield now, held * step, next(c for c in reversed(chords) if c.start <= now), sign


def pluck(pattern, shift=0, force=0.5, ring=0):
    """Plays the chord's voices by number, 0 the lowest. A chord is spread, as fingers do it.

    Notes ring for `ring` beats at least, but never into the next chord.
    """
    def play(chords):
        return [Note(start + 0.02 * order, max(length, min(ring, chord.start + chord.length - start)),
                     chord.voices[int(voice)] + shift, force)
                for start, length, chord, voices in grid(chords, pattern) for order, voice in enumerate(voices)]
    return play


def bow(voices='0123', force=0.45):
    """Holds the chord's voices; one that stays in the next chord is not played again."""
    def play(chords):
        notes = []
        for voice in map(int, voices):
            for chord in chords:
                pitch = chord.voices[voice]
                if notes and notes[-1].pitch == pitch and notes[-1].start + notes[-1].length == chord.start:
                    notes[-1] = notes[-1]._replace(length=notes[-1].length + chord.length)
                else:
                    notes.append(Note(chord.start, chord.length, pitch, force))
        return notes
    return play


def bass(pattern, force=0.6):
    """R is the chord's bass note, 3 and 5 are above its root, > leads into the next chord from below.

    It leads by a half step, or by a whole one where that would rub against the chord that still sounds.
    """
    def play(chords):
        notes, hand = [], 41
        for start, length, chord, sign in grid(chords, pattern):
            fresh = start == chord.start
            tone = chord.bass if fresh else {
                'R': chord.bass,
                '3': chord.root + (3 if chord.has(chord.root + 3) else 4),
                '5': chord.root + (6 if chord.has(chord.root + 6) else 7),
                '>': chord.next_bass - (2 if chord.has(chord.next_bass) else 1)}[sign]
            pitch = min((pitch for pitch in range(33, 52) if (pitch - tone) % 12 == 0),
                        key=lambda pitch: abs(pitch - hand) + abs(pitch - 41) / 2)
            if fresh:
                hand = pitch
            notes.append(Note(start, length * 0.92, pitch, force if fresh else force - 0.08))
        return notes
    return play


def brushes(force=0.45, **patterns):
    """One grid for each way to touch the drum: x is a stroke, o a soft one."""
    return lambda chords: [Note(start, length, PERCUSSION[touch], force if sign == 'x' else force * 0.7)
                           for touch, pattern in patterns.items() for start, length, _, sign in grid(chords, pattern)]
