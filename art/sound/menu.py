"""The menu's music: strolling home in the evening, until the stars come out."""
from piece import record
from players import bass, bow, brushes, pluck, sing

HOME = 'Fmaj7 | Am7 Abo7 | Gm7 | C9 | Am7 | D7b9 | Gm7 C9 | F69'
FIELDS = 'Dm7 | G9 | Dm7 | G9 | Gm9 | Am7 | Bbmaj7 | C9sus C9'
STARS = 'Bbmaj7 | Bbm6 | F6/A | Abo7 | Gm7 | C9sus | F69 | Gm7 C9'

SECTIONS = [
    (HOME, {
        'clarinet': sing('''C5q. D5e C5q A4q | G4q. A4e F4h | Bb4q. C5e Bb4q G4q | E4q G4q D5h
                          | C5q D5e E5e G5q. E5e | Eb5q. D5e C5q A4q | Bb4q D5q C5e Bb4e G4q | F4h. rq'''),
        'guitar': pluck('0 - 123 . 1 - 123 . | 0 - 123 . 1 - 123 23'),
        'bass': bass('R - - . 5 - - . | R - - . 5 - . >'),
        'brushes': brushes(swirl='x - - -', tap='. x . x'),
    }),
    (HOME, {
        'celesta': sing('''C5q. D5e C5e A4e C5q | G4e A4e G4e F4e ~q rq | Bb4q. C5e Bb4e G4e Bb4q | E4e G4e Bb4e D5e ~h
                         | rq C5e D5e E5q G5q | Eb5e D5e C5e A4e Eb5q D5q | Bb4q D5e F5e E5e D5e Bb4q | A4q F4h rq''',
                        octave=1, force=0.5),
        'clarinet': sing('''rh C5q A4q | A4h Ab4h | G4h. F4q | E4h. rq
                          | rq E4q G4q A4q | F#4h A4h | Bb4h G4q E4q | A4h. rq''', force=0.37),
        'guitar': pluck('0 1 23 1 0 1 23 . | 0 1 23 1 0 2 3 1', ring=1),
        'pizzicato': pluck('. . 3 . . . 2 .', force=0.45),
        'bass': bass('R - - . 5 - - . | R - - 5 R - . >'),
        'brushes': brushes(swirl='x - - -', tap='. x . x', hat='. o . o . o . o'),
    }),
    (FIELDS, {
        'flute': sing('''rq A4q D5q E5q | F5q. E5e D5h | rq A4q D5q F5q | A5q. G5e E5h
                       | rq D5q G5q A5q | C6q. A5e G5h | A5q F5q D5q C5q | D5h E5q rq'''),
        'strings': bow(),
        'guitar': pluck('0 1 2 3 2 1 2 3 | 0 1 2 3 . 1 23 .', ring=1.5),
        'bass': bass('R - - - - - 5 . | R - - - 5 - . >'),
        'brushes': brushes(swirl='x - x -', foot='. x . x'),
    }),
    (HOME, {
        'clarinet': sing('''C5q. D5e C5e A4q G4e | ~q. A4e F4h | Bb4q. C5e Bb4e G4q. | E4q G4q D5h
                          | rq C5e D5e E5q G5q | Eb5q. D5e C5e A4q D5e | ~q Bb4q C5e Bb4e G4q | F4q. A4e C5h'''),
        'celesta': sing('''rh re B4e D5q | rw | rh re G4e Bb4e D5e | rw
                         | rh re D5e C5e A4e | rw | rh re F4e A4e C5e''', bar=2, octave=1, force=0.45),
        'strings': bow('012'),
        'guitar': pluck('0 - 123 . 1 - 123 23 | 0 - 123 . . 123 . 23'),
        'bass': bass('R - 3 - 5 - > - | R - - 5 R - > -'),
        'brushes': brushes(swirl='x - - -', tap='. x . x', hat='. o . o . o . o'),
    }),
    (STARS, {
        'celesta': sing('''D5h. F5e A5e | Db5h. F5e G5e | C5h. D5e F5e | B4h. D5e F5e
                         | Bb4h. D5e F5e | Bb4h. D5e G5e | A4h. C5e D5e | G4h rh'''),
        'clarinet': sing('rh rq G4e Bb4e', bar=8, force=0.5),
        'harp': pluck('0 1 2 3 . . . . | 0 1 2 3 . 2 . .', shift=12, force=0.45, ring=3),
        'strings': bow(),
        'bass': bass('R - - - - - - .'),
    }),
]

if __name__ == '__main__':
    record('menu', SECTIONS, tempo=92, swing=0.07, seed=1, levels={
        'clarinet': 0, 'flute': -1, 'celesta': -2, 'guitar': -6, 'bass': -4,
        'harp': -7, 'pizzicato': -9, 'strings': -9, 'brushes': -12})
