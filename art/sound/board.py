"""The sounds of the board. Pieces sound like cloth and cushions, and every blocker sounds like its material.

Dozens of these are played in a minute, many at once. So they are short and soft at the edges, and the most frequent
ones are the quietest. Their notes are C D E G A, as everywhere.
"""
import numpy as np

from materials import brass, cloth, cushion, drop, hertz, ice, mix, played, scattered, steel, stone, whistle, wood


def between(low, high):
    """Returns a random number, so that no two splinters sound alike."""
    return np.random.uniform(low, high)


def one_of(notes):
    return hertz(np.random.choice(notes.split()))


# Pieces

def chip_swap():
    """Two lacquered cushions slide past each other."""
    return mix((0, cloth(0.13, [900, 2400, 1300], [0.3, 1, 0])), (0.07, 0.5 * cushion(230, 0.07)))


def chip_tap():
    """A finger sinks in, and just touches the wood."""
    return mix((0, cushion(220, 0.08)), (0, 0.4 * cloth(0.05, [1600, 900], [1, 0])), (0.002, 0.3 * wood(620, 0.05)))


def plain_match(note):
    """Cushions burst, and each burst of a cascade is a step up the scale."""
    return mix((0, 0.8 * cushion(hertz(note) / 2, 0.09)),
               (0, 0.55 * cloth(0.18, [3000, 1100], [1, 0.3, 0])),
               (0.004, played('marimba', note, force=0.75) * 1.1))


def collect_goal_start():
    """A piece is pulled off the board and flies up."""
    return mix((0, 0.6 * cloth(0.22, [700, 1500, 3000], [0.4, 1, 0])), (0.01, 0.6 * played('pizzicato', 'C5 G5', 0.06)))


def collect_goal(note):
    """A piece lands in its place on the panel: a press stud and a small bell."""
    return mix((0, 0.6 * cushion(260, 0.07)), (0, 0.2 * wood(hertz('G6'), 0.03)),
               (0.003, 0.8 * played('celesta', note, force=0.55)))


def goals_complete():
    """The last piece of a goal has arrived."""
    return mix((0, 0.5 * cushion(200, 0.1)), (0.02, played('marimba', 'C5 E5 G5 C6', 0.07, 0.7)),
               (0.02, 0.7 * played('celesta', 'E5 G5 C6 E6', 0.07, 0.6)), (0.30, 0.4 * played('harp', 'C6 G6', 0.06)))


def gingerbread_rescue():
    """The gingerbread man hops off the board and is safe."""
    return mix((0, 0.5 * cloth(0.12, [800, 2200], [0.3, 1, 0])), (0.11, 0.8 * cushion(180, 0.1)),
               (0.11, 0.3 * wood(hertz('C5'), 0.08)), (0.13, played('pizzicato', 'G4 C5 E5 G5', 0.075, 0.7)),
               (0.20, 0.6 * played('celesta', 'C6 E6', 0.1, 0.5)))


def collect_more_moves_start():
    return mix((0, 0.5 * cloth(0.25, [700, 2600], [0.3, 1, 0])), (0.01, played('harp', 'C5 E5 G5', 0.05, 0.6)))


def collect_more_moves():
    """The counter of moves is wound up."""
    ticks = [(0.05 * step, 0.4 * wood(hertz(note), 0.05)) for step, note in enumerate(('C6', 'D6', 'E6', 'G6'))]
    return mix(*ticks, (0.18, played('marimba', 'G5 C6', 0.08, 0.7)), (0.18, 0.5 * played('celesta', 'C6 G6', 0.08)))


def coin_collect_start():
    return mix((0, 0.4 * brass(hertz('A5'), 0.2)), (0, 0.35 * cloth(0.15, [1200, 3000], [0.3, 1, 0])))


def coin_collect():
    """A coin falls on coins."""
    return mix((0, 0.4 * brass(hertz('C6'), 0.25)), (0.035, 0.4 * brass(hertz('E6'), 0.3)),
               (0, 0.7 * cushion(240, 0.07)))


# Powerups

def create_powerup():
    """Cushions fly in and are sewn into something better, which pops into its place."""
    return mix((0, 0.5 * cloth(0.16, [900, 3200], [0.2, 1, 0])),
               (0.02, 0.8 * played('harp', 'C5 E5 G5', 0.04, 0.6)),
               (0.14, 0.9 * cushion(300, 0.1)), (0.14, 0.9 * played('marimba', 'C6', force=0.6)),
               (0.16, 0.45 * played('celesta', 'G5 C6', 0.05, 0.5)))


def fly_rocket():
    """A toy rocket takes off with a puff, and cuts the air as it flies past."""
    return mix((0, 1.1 * cushion(130, 0.14)), (0, 0.5 * cloth(0.1, [2200, 900], [1, 0])),
               (0.03, 1.3 * cloth(0.55, [500, 1900, 2600, 1500, 700], [0.2, 1, 0.8, 0.35, 0], 0.9)),
               (0.03, 0.14 * whistle('C5', 'A5', 0.4)))


def fly_cross_rockets():
    """Two rockets in different directions, one shortly after the other."""
    return mix((0, fly_rocket()), (0.07, 0.8 * fly_rocket()), (0, 0.7 * cushion(95, 0.25)))


def bomb_explode():
    """A thump in a feather bed, and the stuffing comes down."""
    return mix((0, 1.5 * cushion(78, 0.38)), (0, 0.9 * cushion(150, 0.2)),
               (0, 1.3 * cloth(0.18, [1900, 500], [1, 0.5, 0], 1.0)),
               (0.05, 0.5 * cloth(0.55, [1500, 500], [1, 0.35, 0])), (0.01, 0.4 * wood(hertz('C4'), 0.12)))


def missile_take_off():
    """A toy plane with a rubber band: the propeller whirrs up, and it climbs."""
    turns = np.cumsum(0.055 * 0.93 ** np.arange(26))
    whirr = [(turn, between(0.12, 0.2) * wood(hertz('G4') * (1 + number / 30), 0.03))
             for number, turn in enumerate(turns)]
    return mix((0, 0.8 * cushion(170, 0.1)), *whirr, (0.02, cloth(0.6, [500, 1200, 2600], [0.2, 1, 0])),
               (0.04, 0.16 * whistle('G4', 'G5', 0.5)))


def missile_land():
    """The toy plane's nose hits a cushion."""
    return mix((0, 1.1 * cushion(125, 0.2)), (0, 0.6 * wood(hertz('E4'), 0.09)),
               (0, 0.7 * cloth(0.22, [2400, 700], [1, 0.3, 0])))


def crackle(seconds, count):
    """Sparks: each a snap of cloth too short to be heard as such."""
    return scattered(count, seconds, lambda: cloth(between(0.004, 0.014), [between(1500, 4200)], [1, 0.2], 0.5))


def disco_ball_electricity():
    """Sparks run over the mirrors, above a chord that trembles."""
    return mix((0, 1.6 * crackle(0.9, 80)), (0.1, 1.2 * crackle(0.7, 45)),
               (0, 0.6 * played('celesta', 'C5 G5 E5 C6 G5 A5 E5 C6 G5', 0.07, 0.45)),
               (0, 0.07 * whistle('C4', 'C5', 0.8)))


def two_disco_balls_electricity():
    """Twice the sparks, until both burst after a second and a half."""
    return mix((0, 1.6 * crackle(0.9, 80)), (0.1, 1.2 * crackle(0.7, 45)), (0.55, 1.6 * crackle(0.95, 85)),
               (0, 0.6 * played('celesta', 'C5 G5 E5 C6 G5 A5 E5 C6 G5 D6 A5 E6 C6 G6 E6 A6 G6 C7 A6', 0.075, 0.45)),
               (0, 0.07 * whistle('C4', 'C5', 1.45)))


def disco_ball_explode():
    """The ball bursts softly, and its mirrors rain down on cloth."""
    return mix((0, 1.1 * cushion(105, 0.3)), (0, 0.6 * cloth(0.3, [2600, 900], [1, 0.3, 0])),
               (0.01, 0.32 * scattered(26, 0.6, lambda: ice(one_of('C6 D6 E6 G6 A6'), 0.2))),
               (0.01, 0.7 * played('harp', 'C6 G5 E5 C5', 0.05, 0.6)))


def hammer_start():
    """The hammer is swung through the air. It strikes a third of a second later."""
    return cloth(0.36, [500, 700, 1900], [0.1, 0.5, 1, 0], 0.8)


def hammer_hit():
    return mix((0, 1.2 * wood(hertz('G4'), 0.14)), (0, 0.25 * steel(hertz('G5'), 0.09)), (0, 0.6 * cushion(160, 0.12)),
               (0.01, 0.3 * scattered(9, 0.2, lambda: wood(between(700, 1500), 0.04))))


def power_hammer_hit():
    """A mallet: more weight, less edge."""
    return mix((0, 0.8 * cushion(90, 0.3)), (0, 0.9 * wood(hertz('C4'), 0.22)), (0, 1.0 * wood(hertz('G4'), 0.15)),
               (0.01, 0.6 * cloth(0.4, [1700, 500], [1, 0.3, 0])), (0.02, 0.5 * played('marimba', 'C4 G4', 0.03)))


# Blockers. Variations are for different numbers of layers: the more are left, the deeper the sound.

def break_box(note):
    """A board of the crate splits, and its splinters fall."""
    return mix((0, 0.9 * wood(hertz(note), 0.13)), (0.012, 0.7 * wood(hertz(note) * 1.5, 0.08)),
               (0, 0.5 * cushion(140, 0.1)), (0, 0.6 * cloth(0.05, [3000, 1600], [1, 0])),
               (0.02, 0.45 * scattered(9, 0.26, lambda: wood(between(600, 1700), 0.05))))


def break_basket(note):
    """Wicker creaks and breaks."""
    creak = [(0.018 * step, 0.3 * wood(hertz(note) * (1.6 + 0.08 * step), 0.03)) for step in range(7)]
    return mix(*creak, (0.05, 0.55 * wood(hertz(note), 0.08)), (0.05, 0.7 * cloth(0.16, [2600, 1300], [1, 0.4, 0])))


def break_net():
    """Ropes snap one after the other, and what they held drops."""
    snap = [(0.03 * number, 0.5 * cloth(0.025, [between(1800, 3000), 900], [1, 0.2])) for number in range(5)]
    return mix(*snap, (0, 0.6 * played('pizzicato', 'G3 D3', 0.05, 0.6)),
               (0.04, 0.8 * cloth(0.16, [2800, 1000], [1, 0.3, 0])), (0.1, 0.5 * cushion(190, 0.08)))


def break_chain(note):
    """The lock springs open, and the links slide off."""
    return mix((0, 0.6 * steel(hertz(note), 0.16)), (0, 0.6 * cushion(180, 0.07)), (0, 0.4 * wood(1100, 0.03)),
               (0.03, 0.26 * scattered(11, 0.26, lambda: steel(hertz(note) * between(1.0, 1.9), 0.08))))


def break_ice():
    """A crack runs through the pane, and it falls apart on cloth."""
    return mix((0, 0.5 * stone(hertz('A4'), 0.04)), (0, 0.55 * cloth(0.05, [4200, 2200], [1, 0])),
               (0.01, 0.4 * scattered(13, 0.26, lambda: ice(one_of('E6 G6 A6 C7'), 0.09))),
               (0.01, 0.5 * cushion(210, 0.08)))


def break_rock(note):
    """A rock cracks, and rubble rolls away."""
    return mix((0, 1.0 * stone(hertz(note), 0.1)), (0, 0.8 * cushion(100, 0.16)),
               (0, 0.5 * cloth(0.08, [1800, 700], [1, 0])),
               (0.03, 0.55 * scattered(14, 0.32, lambda: stone(between(280, 800), 0.05))))


def break_slate(note):
    """A thin tile snaps on felt."""
    return mix((0, 0.6 * stone(hertz(note), 0.07)), (0.016, 0.45 * stone(hertz(note) * 1.5, 0.05)),
               (0, 0.5 * cushion(170, 0.08)),
               (0.03, 0.3 * scattered(6, 0.16, lambda: stone(between(900, 1700), 0.03))))


def break_snow():
    """Powder bursts with a small pop; bubbles go the same way."""
    return mix((0, 0.8 * drop(hertz('E5'), 0.07)), (0, 0.7 * cloth(0.24, [2000, 900], [1, 0.35, 0])),
               (0.01, 0.5 * scattered(22, 0.16, lambda: cloth(0.01, [between(1200, 2600)], [1, 0.3]))))


def grow_bubble():
    """Another bubble is blown."""
    return mix((0, 0.8 * drop(hertz('C5'), 0.22)), (0.15, 0.5 * drop(hertz('G5'), 0.12)),
               (0, 0.25 * cloth(0.25, [500, 1100], [0.2, 1, 0])))


# Flowers and hats

def grow_flower(note):
    """A stem pushes up, a bud opens."""
    return mix((0, 0.5 * cloth(0.16, [700, 2200], [0.3, 1, 0])), (0.02, 0.4 * drop(hertz(note) / 2, 0.14)),
               (0.1, played('pizzicato', note, force=0.7)), (0.1, 0.4 * played('celesta', note, force=0.5)))


def flowers_fly():
    """All flowers are open, and fly off."""
    return mix((0, 0.6 * cushion(230, 0.1)), (0.02, played('pizzicato', 'C5 E5 G5 C6', 0.065, 0.7)),
               (0.1, 0.6 * played('celesta', 'G5 C6 E6', 0.08, 0.5)),
               (0.16, 0.5 * cloth(0.4, [900, 2600], [0.2, 1, 0])))


def bunny_out_of_hat():
    """A bunny pops out of a hat like a cork, and bounces."""
    return mix((0, 0.9 * drop(hertz('C4'), 0.1)), (0, 0.7 * cushion(230, 0.09)),
               (0.06, 0.35 * whistle('G4', 'E5', 0.2)), (0.08, 0.35 * cloth(0.16, [900, 2400], [0.4, 1, 0])),
               (0.2, 0.8 * played('pizzicato', 'E5 G5', 0.08, 0.6)))


# Function, seconds, loudness in dB compared with a button's, and the argument of each variation.
EFFECTS = [
    (chip_swap, 0.16, -4),
    (chip_tap, 0.1, -4),
    (plain_match, 0.4, -1, 'G4', 'A4', 'C5', 'D5', 'E5', 'G5', 'A5', 'C6', 'D6', 'E6'),
    (collect_goal_start, 0.3, -4),
    (collect_goal, 0.35, -2, 'G5', 'A5', 'C6', 'E5'),
    (goals_complete, 1.0, 1),
    (gingerbread_rescue, 0.8, 1),
    (collect_more_moves_start, 0.45, -2),
    (collect_more_moves, 0.7, 0),
    (coin_collect_start, 0.2, -5),
    (coin_collect, 0.35, -3),
    (create_powerup, 0.6, 0),
    (fly_rocket, 0.6, 0),
    (fly_cross_rockets, 0.75, 1),
    (bomb_explode, 0.7, 2),
    (missile_take_off, 0.65, -1),
    (missile_land, 0.35, 0),
    (disco_ball_electricity, 1.0, -1),
    (two_disco_balls_electricity, 1.6, -1),
    (disco_ball_explode, 0.9, 2),
    (hammer_start, 0.37, -4),
    (hammer_hit, 0.35, 1),
    (power_hammer_hit, 0.6, 3),
    (break_box, 0.4, -1, 'C5', 'A4', 'G4', 'E4'),
    (break_basket, 0.3, -2, 'A4', 'G4', 'E4'),
    (break_net, 0.3, -2),
    (break_chain, 0.4, -2, 'C6', 'A5', 'G5'),
    (break_ice, 0.4, -2),
    (break_rock, 0.45, 0, 'G4', 'E4', 'C4'),
    (break_slate, 0.28, -2, 'E5', 'C5', 'A4'),
    (break_snow, 0.3, -2),
    (grow_bubble, 0.3, -3),
    (grow_flower, 0.45, -1, 'C5', 'E5'),
    (flowers_fly, 0.75, 1),
    (bunny_out_of_hat, 0.5, 0),
]
