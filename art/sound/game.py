"""The music of a level: light feet on the road. Its phrases are short and leave the board room to speak."""
from piece import record
from players import bass, bow, brushes, pluck, sing

ROAD = 'C69 | G6/B | Am7 | Em7/G | Fmaj7 | Em7 | Dm7 | G9sus'
HILLS = 'Bbmaj7 | Am7 | Bbmaj7 | Am7 | Dm7 | Em7 | Fmaj7 | G9sus'
BRIDGE = 'Am7 | D9 | Am7 | D9 | Fmaj7 | Fm6 | C6/G | G9sus'
REST = 'Fmaj7 | G6 | Em7 | Am7 | Fmaj7 | G6 | C69 | G9sus'

SECTIONS = [
    (ROAD, {
        'guitar': sing('''re G4e C5e D5e E5q. D5e | ~h rh | re C5e E5e G5e ~q E5q | D5h rh
                        | re A4e C5e D5e E5q. C5e | B4q. G4e ~q rq | re A4e C5e D5e F5q. E5e | D5h rh'''),
        'marimba': pluck('0 . 2 1 . 3 . 2 | 0 . 2 1 . 3 2 .'),
        'bass': bass('R - . . 5 - . . | R - . R 5 - . .'),
        'brushes': brushes(shaker='x o x o x o x o', tap='. . . x'),
    }),
    (ROAD, {
        'guitar': sing('''re G4e C5e D5e E5q. G5e | ~h rh | re C5e E5e G5e ~q A5q | G5q. E5e ~q rq
                        | E5q. D5e C5q A4q | B4q. D5e ~q rq | F5q. E5e D5q C5q | D5h rh'''),
        'flute': sing('rh D5q B4q | rw | rw | rw | rh re B4e D5e G5e | ~h rh | rh C5q A4q', bar=2, force=0.45),
        'marimba': pluck('0 . 2 1 . 3 . 2 | 0 1 2 . 1 3 2 .'),
        'pizzicato': pluck('. . . 3 . . 2 .'),
        'bass': bass('R - . . 5 - . . | R - . R 5 - . >'),
        'brushes': brushes(shaker='x o x o x o x o', tap='. . . x', block='. . . . . . x . | . . . . . . . .'),
    }),
    (HILLS, {
        'flute': sing('''D5q. F5e A5h | G5q. E5e C5h | D5q. F5e A5q C6q | G5h. rq
                       | F5q. E5e D5q A4q | B4q D5q E5h | C5q. D5e E5q G5q | D5h. rq'''),
        'strings': bow(),
        'marimba': pluck('0 1 2 3 2 1 2 . | 0 1 2 3 . 1 2 .'),
        'bass': bass('R - - - - - 5 . | R - - - 5 - . >'),
        'brushes': brushes(shaker='x . o . x . o .', swirl='. x . x'),
    }),
    (ROAD, {
        'celesta': sing('''re E5e D5e C5e G4q. A4e | B4h rh | re C5e E5e D5e C5q. D5e | E5h rh
                         | re A4e C5e E5e D5e C5e A4q | G4q. B4e ~q rq | re F5e E5e D5e C5e A4e C5q | D5h rh''',
                        octave=1, force=0.45),
        'clarinet': sing('''E4h G4h | B4h. rq | C5h A4h | G4h. rq
                          | A4h C5h | B4h. rq | A4h F4h | G4h A4q rq''', force=0.45),
        'guitar': pluck('. . 123 . . 23 . . | . . 123 . . . 23 .', force=0.38),
        'marimba': pluck('0 . 2 1 . 3 . 2 | 0 . 2 1 . 3 2 .'),
        'bass': bass('R - . . 5 - . . | R - . R 5 - . >'),
        'brushes': brushes(shaker='x o x o x o x o', tap='. . . x', block='. . . . . . x . | . . . . . . . .'),
    }),
    (BRIDGE, {
        'pizzicato': sing('''A4e re C5e re E5q D5e C5e | D5e re C5e A4e F#4q rq
                           | A4e re C5e re E5q G5e E5e | F#5e re E5e C5e A4q rq'''),
        'flute': sing('A5h. E5q | Ab5h. F5q | G5h E5h | D5h. rq', bar=5, force=0.5),
        'strings': bow('012', force=0.4),
        'guitar': pluck('0 . 123 . . 12 . . | 0 . 123 . . . 23 .', force=0.38),
        'bass': bass('R - . R - 5 - . | R - . R 5 - > -'),
        'brushes': brushes(shaker='x . o o x . o .', block='x . . x . . . .'),
    }),
    (REST, {
        'clarinet': sing('''C5q. D5e C5q A4q | B4h. rq | G4q. A4e G4q E4q | A4h. rq
                          | C5q. D5e E5q C5q | D5q. E5e G5h | E5q. D5e C5q A4q | G4h rh'''),
        'strings': bow(),
        'guitar': pluck('0 1 2 3 2 1 2 . | 0 1 2 3 . . 2 .', force=0.4, ring=1.5),
        'celesta': sing('''rh re D5e G5e B5e | rw | rh re C5e E5e A5e | rw | rw
                         | rw | rh re D5e G5e A5e''', bar=2, force=0.4),
        'bass': bass('R - - - - - 5 . | R - - - - - - .'),
    }),
]

if __name__ == '__main__':
    record('game', SECTIONS, tempo=106, swing=0.02, seed=2, levels={
        'guitar': -2, 'flute': -1, 'clarinet': -4, 'celesta': -2, 'marimba': -5, 'bass': -3,
        'pizzicato': -4, 'strings': -10, 'brushes': -14})
