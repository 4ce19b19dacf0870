"""The sounds of a won stage.

Up to fifteen coins are heard within a quarter of a second, so each of them is no more than a tick.
"""
from materials import brass, cloth, cushion, hertz, mix, played, scattered, wood


def you_win_animation():
    """The ribbon with the news of the win unrolls."""
    return mix((0, 0.7 * cloth(0.3, [600, 1800, 3200], [0.3, 1, 0])), (0.16, 0.9 * cushion(190, 0.12)),
               (0.16, played('marimba', 'C5 E5 G5 C6', 0.075, 0.75)),
               (0.16, 0.7 * played('harp', 'C4 G4 E5', 0.05, 0.6)),
               (0.46, 0.8 * played('celesta', 'E6 G6 C7', 0.06, 0.55)),
               (0.46, 0.8 * played('pizzicato', 'C4 G4', 0.02, 0.7)))


def win_screen_start():
    """The star falls, lands on its cushion, and stuffing and scraps fly."""
    return mix((0, 0.8 * cloth(0.38, [3000, 1500, 600], [0.2, 1, 0.3])),
               (0.38, 1.5 * cushion(95, 0.32)), (0.38, 0.8 * cloth(0.3, [2300, 800], [1, 0.3, 0])),
               (0.40, played('harp', 'C4 G4 C5 E5 G5 C6 E6', 0.04, 0.65)),
               (0.42, 0.9 * played('strings', 'C4 G4 E5', 0.01, 0.5, 0.9)),
               (0.62, 0.8 * played('celesta', 'G5 C6 E6 G6', 0.08, 0.6)),
               (0.95, 0.6 * played('glockenspiel', 'C6 G6', 0.1, 0.4)))


def win_screen_receive():
    """Star and coins take off together."""
    return mix((0, 0.8 * cloth(0.5, [600, 1700, 3200], [0.2, 1, 0])), (0, 0.8 * cushion(230, 0.1)),
               (0.02, 0.8 * played('pizzicato', 'C5 E5 G5 C6', 0.06, 0.6)),
               (0.05, 0.1 * scattered(8, 0.3, lambda: brass(hertz('E6'), 0.12))))


def receive_star():
    """The star lands in its display."""
    return mix((0, 0.9 * cushion(220, 0.1)), (0, 0.25 * wood(hertz('C6'), 0.04)),
               (0.004, played('celesta', 'G5 C6 E6', 0.055, 0.6)),
               (0.06, 0.5 * played('glockenspiel', 'G6', force=0.4)))


def receive_coin():
    return mix((0, 0.5 * brass(hertz('E6'), 0.07)), (0, 0.35 * cushion(300, 0.04)))


# Function, seconds, loudness in dB compared with a button's.
EFFECTS = [
    (you_win_animation, 1.5, 2),
    (win_screen_start, 2.2, 2),
    (win_screen_receive, 0.7, -1),
    (receive_star, 0.8, 1),
    (receive_coin, 0.07, -11),
]
