"""Mia's moves. A move is a few poses, with the second at which she reaches each. Her ears and the ends of her tape
measure swing along by themselves.

render.sh acting.py [move ...]    makes all moves, or only some to try them out; character.py makes her body
"""
import sys

import numpy as np

import glb
from glb import PLACE, SIZE, TURN
from paint import WORKSHOP

BONES = {  # name: (parent, from, to)
    'root': (None, (0, 0, 0), (0, 0, 0.15)),
    'hips': ('root', (0, 0, 0.36), (0, 0, 0.50)),
    'spine': ('hips', (0, 0, 0.50), (0, 0, 0.72)),
    'head': ('spine', (0, 0, 0.72), (0, 0, 1.22)),
    'eyes': ('head', (0, -0.26, 0.95), (0, -0.26, 1.02)),
    'lids': ('head', (0, -0.26, 0.945), (0, -0.26, 1.02)),      # her closed eyes: two arcs, hidden in the head
    'nose': ('head', (0, -0.31, 0.890), (0, -0.31, 0.93)),
    'smile': ('head', (0, -0.32, 0.850), (0, -0.32, 0.90)),     # the line of her lips
    'mouth': ('head', (0, -0.295, 0.846), (0, -0.295, 0.79)),   # grows when it opens
    'ribbon': ('spine', (0, 0, 0.58), (0.2, 0, 0.58)),          # the tape between her paws, hidden in her body
}
for side, name in ((1, 'left'), (-1, 'right')):  # her own left and right
    BONES |= {
        f'{name}_brow': ('head', (side * 0.135, -0.243, 1.065), (side * 0.135, -0.243, 1.10)),
        f'{name}_ear': ('head', (side * 0.13, 0.02, 1.17), (side * 0.18, 0.02, 1.34)),
        f'{name}_ear_tip': (f'{name}_ear', (side * 0.18, 0.02, 1.34), (side * 0.225, 0.02, 1.52)),
        f'{name}_tape': ('spine', (side * 0.053, -0.243, 0.685), (side * 0.053, -0.243, 0.45)),
        f'{name}_upper_arm': ('spine', (side * 0.17, 0, 0.66), (side * 0.28, 0, 0.53)),
        f'{name}_lower_arm': (f'{name}_upper_arm', (side * 0.28, 0, 0.53), (side * 0.39, 0, 0.40)),
        f'{name}_thigh': ('hips', (side * 0.12, 0, 0.34), (side * 0.12, 0, 0.19)),
        f'{name}_shin': (f'{name}_thigh', (side * 0.12, 0, 0.19), (side * 0.12, 0, 0.06)),
        f'{name}_foot': (f'{name}_shin', (side * 0.12, 0, 0.06), (side * 0.12, -0.14, 0.04)),
    }
NAMES = list(BONES)
PARENT = [NAMES.index(bone[0]) if bone[0] else None for bone in BONES.values()]
HEAD, TAIL = (np.array([bone[end] for bone in BONES.values()], float) for end in (1, 2))
LOOK_UP = 13  # degrees: the room is seen from above, and she looks at the player


# ------------------------------------------------------------------ poses: ten numbers a bone (turn, place, size)

def times(a, b):
    """Combines two turns (quaternions): first b, then a."""
    (x, y, z, w), (i, j, k, l) = np.moveaxis(np.asarray(a, float), -1, 0), np.moveaxis(np.asarray(b, float), -1, 0)
    return np.stack([w * i + x * l + y * k - z * j, w * j - x * k + y * l + z * i, w * k + x * j - y * i + z * l,
                     w * l - x * i - y * j - z * k], -1)


def back(turn):
    return np.asarray(turn) * (-1, -1, -1, 1)


def between(a, b):
    """The shortest turn from one direction to another."""
    a, b = a / np.linalg.norm(a), b / np.linalg.norm(b)
    turn = np.array([*np.cross(a, b), 1 + a @ b])
    return turn / max(np.linalg.norm(turn), 1e-9)


def bone(nod=0, lean=0, turn=0, place=(0, 0, 0), size=(1, 1, 1)):
    """nod leans a bone forward, lean to her left, turn to her left; all as seen from her, in degrees."""
    spin = (0, 0, 0, 1)
    for axis, angle in enumerate(np.radians((nod, lean, turn)) / 2):
        one = np.zeros(4)
        one[axis], one[3] = np.sin(angle), np.cos(angle)
        spin = times(one, spin)
    return np.concatenate([spin, place, size])


def mirrored(move):
    x, y, z = move.get('place', (0, 0, 0))
    return move | {'lean': -move.get('lean', 0), 'turn': -move.get('turn', 0), 'place': (-x, y, z)}


def arm(side, paw, elbow=(0.5, 0.45, -0.8)):
    """Returns upper and lower arm for a paw at a place, as if her body stood upright. elbow is where it points."""
    shoulder, joint = np.array((side * 0.17, 0, 0.66)), np.array((side * 0.28, 0, 0.53))
    rest, paw = joint - shoulder, np.array((side * paw[0], *paw[1:]))
    long = np.linalg.norm(rest)
    way = paw - shoulder
    far = np.linalg.norm(way)
    way /= far
    lack = np.clip(far - 1.94 * long, 0, 0.24)  # out of reach: she lifts her shoulder, and her arm grows
    rise, upper = way * 0.4 * lack, long + 0.6 * lack
    far = min(far - 0.4 * lack, 0.995 * (upper + long))
    out = np.array((side * elbow[0], *elbow[1:]))
    out -= way * (out @ way)
    along = (upper ** 2 - long ** 2 + far ** 2) / 2 / far
    bend = way * along + out / np.linalg.norm(out) * np.sqrt(max(upper ** 2 - along ** 2, 0))
    first = between(rest, bend)
    second = times(back(first), between(rest, way * far - bend))
    return np.concatenate([first, rise, (1, 1, 1)]), np.concatenate([second, rest * (upper / long - 1), (1, 1, 1)])


def pose(start=None, **moves):
    """Returns a pose in which the named bones are moved. A name without a side moves both bones of a pair. paw is the
    place of a paw, or that place and the direction in which the elbow points."""
    out = np.tile(bone(), (len(NAMES), 1)) if start is None else start.copy()
    for name, move in moves.items():
        if name in BONES:
            out[NAMES.index(name)] = bone(**move)
            continue
        for side, which in ((1, 'left'), (-1, 'right')):
            if name in ('paw', f'{which}_paw'):
                places = arm(side, *(move if isinstance(move[0], tuple) else (move,)))
                for part, place in zip(('upper', 'lower'), places):
                    out[NAMES.index(f'{which}_{part}_arm')] = place
            elif not name.endswith('paw'):
                out[NAMES.index(f'{which}_{name}')] = bone(**(move if side > 0 else mirrored(move)))
    return out


def more(start, **moves):
    """Adds moves to those that a pose already has."""
    extra, out = pose(**moves), start.copy()
    out[:, TURN] = times(start[:, TURN], extra[:, TURN])
    out[:, PLACE] += extra[:, PLACE]
    out[:, SIZE] *= extra[:, SIZE]
    return out


def blend(a, b, share):
    """Returns a pose between a and b. share may differ from bone to bone."""
    share = np.broadcast_to(share, len(NAMES))[:, None]
    near = np.where((a[:, TURN] * b[:, TURN]).sum(1, keepdims=True) < 0, -1, 1)
    out = a * (1 - share) + b * share
    out[:, TURN] = a[:, TURN] * (1 - share) + b[:, TURN] * near * share
    out[:, TURN] /= np.linalg.norm(out[:, TURN], axis=1, keepdims=True)
    return out


AHEAD = {'head': 0.06, 'eyes': 0.08, 'lids': 0.08, 'root': 0.02}  # seconds: her head moves first, her paws last
EARLY = np.array([AHEAD.get(name, -0.05 if 'lower_arm' in name else 0) for name in NAMES])
EYES = np.isin(NAMES, ('eyes', 'lids'))  # they open and close at once
SOFT, RISE, FALL = (lambda s: s * s * (3 - 2 * s)), (lambda s: s * (2 - s)), (lambda s: s * s)


def through(t, *keys):
    """Returns her pose at second t. Each key is (second, pose, how she gets there: SOFT, or RISE and FALL to jump)."""
    seconds = np.array([key[0] for key in keys], float)
    now = t + EARLY * np.clip(min(t, seconds[-1] - t) / 0.2, 0, 1)
    part = np.clip(np.searchsorted(seconds, now, 'right') - 1, 0, len(keys) - 2)
    share = (now - seconds[part]) / (seconds[part + 1] - seconds[part])
    out = np.zeros((len(NAMES), 10))
    for i in np.unique(part):
        _, goal, pace = (*keys[i + 1], SOFT)[:3]
        out[part == i] = blend(keys[i][1], goal, np.where(EYES, np.clip(share * 5 - 2, 0, 1), pace(share)))[part == i]
    return out


def swing(t, beat, late=0.0):
    """Swings between -1 and 1. beat is the seconds for once to and fro."""
    return np.sin(2 * np.pi * (t - late) / beat)


def bump(t, middle, half):
    """Rises from 0 to 1 in the middle, and falls back to 0."""
    return np.cos(np.clip((t - middle) / half, -1, 1) * np.pi / 2) ** 2


# ------------------------------------------------------------------ her moves

def squat(low, wide=0):
    """Bent knees, with both soles on the floor."""
    knee = np.degrees(np.arccos(1 - low / 0.28))
    return dict(hips=dict(place=(0, 0, -low)), thigh=dict(nod=-knee, lean=-wide), shin=dict(nod=2 * knee, lean=wide),
                foot=dict(nod=-knee))


def raised(high, lean=0):
    """Raises a brow, which slides over her forehead."""
    return dict(place=(0, 0.65 * high, high), lean=lean)


HIDDEN = dict(lids=dict(place=(0, 0.024, 0)), ribbon=dict(size=(0.3, 0.3, 0.3)))
CLOSED = dict(mouth=dict(size=(0.6, 0.7, 0.05), place=(0, 0.01, 0)))
GLAD = dict(mouth=dict(size=(1.35, 1, 1.35), nod=10), smile=dict(size=(1.1, 1, 1.2)), brow=raised(0.018))
WONDER = dict(mouth=dict(size=(0.7, 1, 0.9)), smile=dict(size=(0.7, 1, 0.8)), brow=raised(0.026, -8),
              eyes=dict(size=(1.06, 1, 1.08)))
BEAMING = GLAD | dict(eyes=dict(size=(1, 1, 0.05), place=(0, 0.034, 0)), lids={})
ASLEEP = dict(eyes=BEAMING['eyes'], lids=dict(size=(1, 1, -1), place=(0, 0, -0.012)), brow=raised(-0.004))

HIP = (0.23, -0.08, 0.49), (1, 0.2, 0.3)  # a paw on her hip, and where the elbow points
SHUT = pose(**ASLEEP)
STAND = pose(**HIDDEN, upper_arm=dict(lean=14), lower_arm=dict(lean=10, nod=-16), ear=dict(lean=2),
             right_ear_tip=dict(nod=-16, lean=-66))
SIT = pose(STAND, **CLOSED, thigh=dict(nod=-82, turn=10), shin=dict(nod=62), foot=dict(nod=10), spine=dict(nod=-4),
           paw=(0.33, -0.03, 0.46))


def blink(now, t, *moments):
    shut = max(np.clip(1.5 - abs(t - moment) / 0.07, 0, 1) for moment in moments)
    return blend(now, SHUT, EYES * shut)


def breathe(now, t, beat=2.0, deep=1.0):
    air = deep * swing(t, beat)
    return more(now, spine=dict(size=(1 + 0.012 * air, 1 + 0.012 * air, 1 + 0.022 * air)),
                upper_arm=dict(lean=2.5 * air), head=dict(nod=1.5 * deep * swing(t, beat, beat / 10)))


def idle(t):
    """Breathes, looks to one side, then to the other, and blinks on the way; an ear twitches, and so does her nose.

    Between two looks hardly anything moves, so that the game seldom has to draw her again.
    """
    left, right = (more(STAND, spine=dict(lean=1.2 * side), hips=dict(lean=-1.2 * side),
                        head=dict(lean=3.5 * side, turn=9 * side)) for side in (1, -1))
    now = through(t, (0, STAND), (0.8, left), (5.6, left), (6.6, right), (11.0, right), (12.0, STAND))
    now = more(breathe(now, t, 4.0, 0.8), left_ear=dict(nod=16 * bump(t, 3.2, 0.1)),
               nose=dict(place=(0, 0, 0.006 * bump(t, 8.5, 0.5) * swing(t, 0.2))))
    return blink(now, t, 0.4, 6.1, 9.7)


def leg(high, ahead, up, tip):
    """Returns the turns of thigh, shin and foot. high is the height of the hip, ahead and up the place of the ankle.
    tip lifts the heel."""
    thigh, shin = 0.15, 0.13
    far = min(np.hypot(ahead, high - up), 0.2795)
    knee = np.arccos((thigh ** 2 + far ** 2 - shin ** 2) / 2 / thigh / far)
    bend = np.pi - np.arccos((thigh ** 2 + shin ** 2 - far ** 2) / 2 / thigh / shin)
    one, two = np.degrees((-np.arctan2(ahead, high - up) - knee, bend))
    return one, two, tip - one - two


def walk(t, beat=0.64, speed=0.95):
    """A bouncing step. While a foot is on the floor it stays there; her arms swing against it."""
    way, bounce, step = np.cos(2 * np.pi * t / beat), swing(t, beat) ** 2, speed * beat / 4
    now = more(STAND, root=dict(place=(0, 0, 0.045 * bounce - 0.045)),
               hips=dict(turn=-4 * way, lean=3 * swing(t, beat)),
               spine=dict(turn=12 * way, nod=6, lean=-4 * swing(t, beat),
                          size=(1 - 0.02 * bounce, 1 - 0.02 * bounce, 0.97 + 0.06 * bounce)),
               head=dict(turn=-7 * way, nod=-3 + 3 * swing(t, beat / 2, 0.05), lean=2 * swing(t, beat, 0.05)))
    for side, name in ((1, 'left'), (-1, 'right')):
        part = (t / beat + (0 if side > 0 else 0.5)) % 1 * 2
        if part < 1:  # on the floor
            heel = np.clip((part - 0.6) / 0.4, 0, 1) ** 1.5
            ahead, up = step * (1 - 2 * part), 0.062 + 0.045 * heel
            tip = 34 * heel - 12 * np.clip(1 - part / 0.15, 0, 1)
        else:
            part -= 1
            ahead, up = step * (2 * SOFT(part) - 1), 0.062 + 0.045 * (1 - part) ** 2 + 0.06 * np.sin(np.pi * part)
            tip = 34 - 46 * SOFT(part)
        one, two, three = leg(0.295 + 0.045 * bounce, ahead, up, tip)
        now = pose(now, **{f'{name}_thigh': dict(nod=one), f'{name}_shin': dict(nod=two),
                           f'{name}_foot': dict(nod=three),
                           f'{name}_upper_arm': dict(lean=side * 24, nod=38 * side * way),
                           f'{name}_lower_arm': dict(nod=-30 + 12 * side * way)})
    return now


def cheer(t):
    """Crouches, leaps with both arms up, lands softly."""
    crouch = pose(STAND, **squat(0.08, 6), **CLOSED, spine=dict(nod=14), head=dict(nod=6), paw=(0.36, 0.16, 0.50))
    leap = pose(STAND, **BEAMING, root=dict(place=(0, 0, 0.36)), spine=dict(nod=-6, size=(0.97, 0.97, 1.05)),
                head=dict(nod=-8, lean=5), thigh=dict(lean=-16, nod=-14), shin=dict(nod=48), foot=dict(nod=20),
                paw=(0.47, -0.06, 1.00))
    land = pose(leap, **squat(0.07, 8), **GLAD, root={}, spine=dict(nod=6), head=dict(nod=2), paw=(0.48, -0.08, 0.86))
    off = pose(STAND, **GLAD, root=dict(place=(0, 0, 0.10)), spine=dict(size=(0.96, 0.96, 1.07)), foot=dict(nod=30),
               paw=(0.42, -0.10, 0.66))
    return through(t, (0, STAND), (0.20, crouch), (0.30, off), (0.54, leap, RISE),
                   (0.78, pose(leap, root={}, thigh={}, shin={}, foot={}), FALL), (0.90, land, RISE), (1.4, STAND))


def greet(t):
    """Waves, leaning away from her raised arm."""
    dip = pose(STAND, **squat(0.02), spine=dict(lean=-5, nod=4), head=dict(lean=-6), right_paw=(0.36, -0.10, 0.40))
    high = pose(STAND, **GLAD, spine=dict(lean=6), hips=dict(lean=-2), head=dict(lean=10, nod=-2),
                right_paw=((0.46, -0.12, 1.06), (1, 0.1, -0.6)), left_paw=(0.33, 0.06, 0.46))
    now = through(t, (0, STAND), (0.18, dip), (0.50, high), (1.80, high), (2.30, STAND))
    wag = swing(t, 0.40, 0.45) * bump(t, 1.12, 0.85) ** 0.5
    return more(now, right_lower_arm=dict(lean=26 * wag + 8 * abs(wag)), right_upper_arm=dict(lean=6 * wag),
                head=dict(lean=2 * wag))


def other_side(now):
    """The same with left and right exchanged; her ears stay as they are."""
    out = now.copy()
    for i, name in enumerate(NAMES):
        if 'ear' in name:
            continue
        twin = name.replace('left_', 'right_') if name.startswith('left_') else name.replace('right_', 'left_')
        out[i] = now[NAMES.index(twin)]
        out[i, TURN] *= (1, -1, -1, 1)
        out[i, PLACE] *= (-1, 1, 1)
    return out


def show(t):
    """Points behind her, to her right, and looks back over her shoulder, so that her face is visible, too."""
    draw = pose(STAND, **CLOSED, spine=dict(turn=12, nod=5), head=dict(turn=-12), right_paw=(0.12, -0.28, 0.62))
    there = pose(STAND, **GLAD, spine=dict(turn=-20, lean=-6, nod=2), hips=dict(turn=-10), head=dict(lean=4),
                 right_paw=((0.50, 0.04, 0.98), (0.2, 0.5, -0.8)), left_paw=HIP)
    far = more(there, spine=dict(turn=-5, nod=2), right_upper_arm=dict(place=(-0.02, 0.01, 0.01)))
    return blink(through(t, (0, STAND), (0.22, draw), (0.45, far), (0.62, there), (1.30, there), (1.45, far),
                         (1.62, there), (2.30, there), (2.80, STAND)), t, 0.3, 2.4)


def show_left(t):
    return other_side(show(t))


def think(t):
    """One paw at her chin, the other on her hip; then it dawns on her."""
    muse = pose(STAND, **WONDER, spine=dict(lean=-4, nod=-2), hips=dict(lean=3), head=dict(lean=-9, turn=14, nod=-5),
                right_paw=((0.09, -0.33, 0.73), (1, -0.1, -0.3)), left_paw=HIP)
    muse = pose(muse, left_brow=raised(0.034, 10), right_brow=raised(-0.004, 10))
    over = more(muse, head=dict(lean=16, turn=-24), spine=dict(lean=6))
    now = through(t, (0, STAND), (0.45, muse), (1.50, muse), (1.90, over), (2.90, over), (3.40, STAND))
    return blink(more(now, right_lower_arm=dict(nod=8 * bump(t, 1.2, 0.9) * swing(t, 0.45))), t, 1.65, 3.0)


def bend(t):
    """Bends her knees and her back, and touches something low with both paws."""
    down = pose(STAND, **squat(0.09, 10), **WONDER, spine=dict(nod=40), head=dict(nod=-14), paw=(0.27, -0.40, 0.55))
    down[NAMES.index('hips'), PLACE] = 0, 0.08, -0.09
    low = more(down, spine=dict(nod=5), upper_arm=dict(nod=14))
    rise = pose(STAND, **GLAD, spine=dict(nod=-7), head=dict(nod=-4), paw=(0.36, -0.06, 0.48))
    return through(t, (0, STAND), (0.14, more(STAND, spine=dict(nod=-5))), (0.60, low), (0.80, down), (1.05, low),
                   (1.25, down), (1.55, down), (2.00, rise), (2.50, STAND))


def reach(t):
    """On tiptoe, one arm up as far as it will go."""
    dip = pose(STAND, **squat(0.07, 6), **CLOSED, spine=dict(nod=10), head=dict(nod=-8), paw=(0.34, -0.08, 0.46))
    high = pose(STAND, **WONDER, root=dict(place=(0, 0, 0.07)), foot=dict(nod=34),
                spine=dict(lean=7, nod=-3, size=(0.97, 0.97, 1.07)), head=dict(nod=-16, turn=-10, lean=8),
                right_paw=(0.49, -0.10, 1.16), left_paw=(0.42, 0.14, 0.50))
    top = more(high, root=dict(place=(0, 0, 0.02)), spine=dict(lean=2), right_upper_arm=dict(place=(-0.01, 0, 0.03)))
    now = through(t, (0, STAND), (0.25, dip), (0.60, high), (0.85, top), (1.05, high), (1.30, top), (1.70, top),
                  (2.0, dip), (2.50, STAND))
    return more(now, hips=dict(lean=1.5 * bump(t, 1.2, 0.6) * swing(t, 0.16)))


def measure(t):
    """Draws her tape from paw to paw, across and then upright, and nods."""
    shown = dict(ribbon=dict(size=(1, 1, 1)))
    take = pose(STAND, **shown, **CLOSED, spine=dict(nod=6), head=dict(nod=12), paw=(0.07, -0.34, 0.58))
    wide = pose(STAND, **shown, **WONDER, spine=dict(nod=2), head=dict(nod=6, turn=12, lean=4), paw=(0.33, -0.28, 0.62))
    right = pose(wide, head=dict(nod=6, turn=-14, lean=-4))
    high = pose(STAND, **shown, **WONDER, spine=dict(lean=-4), head=dict(nod=-8, turn=10, lean=-6),
                left_paw=(0.34, -0.26, 0.98), right_paw=(-0.12, -0.30, 0.50))
    yes = pose(STAND, **shown, **BEAMING, head=dict(nod=14), paw=(0.10, -0.34, 0.58))
    return through(t, (0, STAND), (0.35, take), (0.70, wide), (1.10, wide), (1.35, right), (1.70, right), (2.10, high),
                   (2.75, high), (3.10, yes), (3.28, pose(yes, head=dict(nod=-2))), (3.46, yes),
                   (3.64, pose(yes, head={})), (4.1, STAND))


def syllables(t, beat):
    """Returns how far her mouth is open while she talks. The syllables differ, and repeat without a jump."""
    return swing(t, beat / 3) ** 2 * (0.68 + 0.32 * swing(t, beat / 2, 0.1)) + 0.08


def say(t):
    """Talks with only her mouth and her brows."""
    wide = syllables(t, 1.6)
    return pose(STAND, mouth=dict(size=(1 + 0.3 * wide, 1, 0.2 + 1.1 * wide), nod=10 * wide),
                smile=dict(size=(1.06 - 0.14 * wide, 1, 1)), brow=raised(0.012 + 0.012 * swing(t, 1.6)))


def talk(t):
    """Tells something, with both paws."""
    face = say(t % 1.6)
    one = pose(face, left_paw=(0.34, -0.26, 0.70), right_paw=(0.26, -0.22, 0.50), spine=dict(lean=3, turn=5),
               head=dict(lean=6, turn=6, nod=2))
    other = pose(face, left_paw=(0.26, -0.22, 0.50), right_paw=(0.34, -0.26, 0.70), spine=dict(lean=-3, turn=-5),
                 head=dict(lean=-6, turn=-6, nod=2))
    now = through(t, (0, one), (0.55, one), (0.80, other), (1.35, other), (1.60, one), (2.15, one), (2.40, other),
                  (2.95, other), (3.2, one))
    return blink(more(now, head=dict(nod=3 * swing(t, 0.8)), lower_arm=dict(nod=-6 * swing(t, 0.4))), t, 0.7, 2.3)


def look(t):
    """Admires the whole room: she steps from one foot to the other with her arms out."""
    def way(side):
        free = 'right' if side > 0 else 'left'
        return pose(STAND, **WONDER, hips=dict(lean=-5 * side, place=(0.03 * side, 0, 0)),
                    spine=dict(turn=12 * side, nod=-4), head=dict(turn=30 * side, nod=-10, lean=5 * side),
                    paw=(0.46, -0.12, 0.62),
                    **{f'{free}_thigh': dict(nod=-16), f'{free}_shin': dict(nod=38), f'{free}_foot': dict(nod=2)})
    left, right = way(1), way(-1)
    return blink(through(t, (0, STAND), (0.5, left), (1.3, left), (1.8, right), (2.6, right), (3.2, STAND)), t, 1.5,
                 2.8)


def sniff(t):
    """Leans forward and sniffs; then her ears fly up."""
    near = pose(STAND, **CLOSED, **squat(0.03), spine=dict(nod=24), head=dict(nod=-14), paw=(0.24, 0.14, 0.50),
                brow=raised(0.01), eyes=dict(size=(1, 1, 0.75)))
    up = pose(STAND, **GLAD, spine=dict(nod=-9), head=dict(nod=-6), paw=(0.42, -0.10, 0.60),
              root=dict(place=(0, 0, 0.05)), eyes=dict(size=(1.1, 1, 1.14)), foot=dict(nod=24), right_ear_tip={})
    glad = pose(up, **BEAMING, root={}, foot={}, paw=(0.20, -0.30, 0.62), spine=dict(nod=2),
                right_ear_tip=dict(nod=-8, lean=-30))
    now = through(t, (0, STAND), (0.45, near), (1.30, near), (1.50, up), (1.75, up), (2.0, glad), (2.6, glad),
                  (3.0, STAND))
    nose = bump(t, 0.85, 0.45) * swing(t, 0.15)
    return more(now, nose=dict(place=(0, 0, 0.010 * nose)), head=dict(nod=2.5 * nose),
                smile=dict(place=(0, 0, 0.003 * nose)))


def peek(t):
    """Looks over an edge, both paws on it, full of hope: for cards and titles, which hide the rest of her."""
    now = pose(STAND, **WONDER | dict(smile=dict(size=(1, 1, 1.1)), mouth=dict(size=(0.9, 1, 0.7))), spine=dict(nod=5),
               head=dict(nod=3, lean=7 * swing(t, 4)), paw=((0.24, -0.36, 0.72), (0.8, 0.2, -0.6)))
    return blink(breathe(now, t), t, 1.0, 2.9, 3.15)


# on a seat: the game puts her where the seat is, which is 0.38 m above the floor for the sofa

def sit(t):
    """Rests, dangles her feet and looks around. This can repeat without end."""
    left, right = (more(SIT, head=dict(turn=13 * side, lean=3 * side), spine=dict(lean=1.5 * side)) for side in (1, -1))
    now = through(t, (0, SIT), (0.9, left), (6.6, left), (7.7, right), (13.0, right), (14.0, SIT))
    dangle = bump(t, 3.5, 1.1) ** 0.5
    now = more(breathe(now, t, 14 / 3, 0.6), left_ear=dict(nod=16 * bump(t, 10.2, 0.1)),
               left_shin=dict(nod=-16 * dangle * swing(t, 1.0)), right_shin=dict(nod=16 * dangle * swing(t, 1.0)))
    return blink(now, t, 0.5, 7.0, 7.25, 11.4)


def bounce(t):
    """Twice up and down on the cushion."""
    low = pose(SIT, **BEAMING, root=dict(place=(0, 0, -0.03), size=(1.06, 1.06, 0.90)), spine=dict(nod=6),
               paw=(0.44, -0.04, 0.60), shin=dict(nod=40))
    high = pose(SIT, **BEAMING, root=dict(place=(0, 0, 0.20), size=(0.97, 0.97, 1.04)), spine=dict(nod=-8),
                head=dict(nod=-5), paw=(0.46, -0.08, 0.96), thigh=dict(nod=-64, turn=14), shin=dict(nod=24))
    touch = pose(high, root={}, thigh=dict(nod=-74, turn=12), paw=(0.46, -0.06, 0.76))
    return through(t, (0, SIT), (0.16, low), (0.40, high, RISE), (0.62, touch, FALL), (0.72, low, RISE),
                   (0.96, high, RISE), (1.18, touch, FALL), (1.28, low, RISE),
                   (1.46, more(SIT, root=dict(place=(0, 0, 0.012)))), (1.6, SIT))


def sleep(t):
    """Breathes slowly, with a smile; sometimes an ear twitches."""
    now = pose(SIT, **ASLEEP, spine=dict(nod=-3, lean=-4), head=dict(nod=8, lean=-15), paw=(0.12, -0.26, 0.46),
               left_ear=dict(lean=14, nod=-14), left_ear_tip=dict(lean=50, nod=-10), right_ear=dict(lean=-10, nod=-12))
    air = swing(t, 3)
    return more(now, spine=dict(size=(1 + 0.02 * air, 1 + 0.02 * air, 1 + 0.03 * air)),
                head=dict(nod=-3.5 * swing(t, 3, 0.3)), mouth=dict(size=(1 + 0.25 * air, 1, 1)),
                left_ear=dict(nod=12 * (bump(t, 4.0, 0.12) + bump(t, 4.3, 0.12))))


def hop(t):
    """Hops onto a seat. The game carries her there while she is in the air."""
    dip = pose(STAND, **squat(0.09, 6), **CLOSED, spine=dict(nod=16), head=dict(nod=-6), paw=(0.34, 0.18, 0.50))
    air = pose(SIT, **GLAD, root=dict(place=(0, 0, 0.17)), spine=dict(nod=8), paw=(0.46, -0.10, 0.80),
               thigh=dict(nod=-58, turn=10), shin=dict(nod=66))
    sunk = pose(SIT, **BEAMING, root=dict(place=(0, 0, -0.03), size=(1.07, 1.07, 0.88)), spine=dict(nod=8),
                paw=(0.46, -0.06, 0.64), shin=dict(nod=20))
    return through(t, (0, STAND), (0.24, dip), (0.42, air, RISE), (0.58, pose(air, root={}), FALL), (0.67, sunk, RISE),
                   (0.86, more(SIT, root=dict(place=(0, 0, 0.02)))), (1.0, SIT))


def hop_off(t):
    """Hops down from a seat, onto both feet."""
    push = pose(SIT, **CLOSED, spine=dict(nod=16), head=dict(nod=-10), paw=(0.30, 0.06, 0.42), shin=dict(nod=74))
    air = pose(STAND, **GLAD, root=dict(place=(0, 0, 0.14)), paw=(0.46, -0.04, 0.82), thigh=dict(nod=-24),
               shin=dict(nod=30))
    land = pose(STAND, **GLAD, **squat(0.09, 8), spine=dict(nod=10), head=dict(nod=-4), paw=(0.46, -0.08, 0.68))
    return through(t, (0, SIT), (0.24, push), (0.40, air, RISE), (0.56, pose(air, root={}, thigh={}, shin={}), FALL),
                   (0.66, land, RISE), (1.0, STAND))


# what she does with new things

def shade(t):
    """Looks up into the light, a paw held out to it, and an ear shades her eyes."""
    up = pose(STAND, **GLAD, spine=dict(nod=-8, lean=-3), head=dict(nod=-12, turn=10, lean=-5), hips=dict(lean=3),
              eyes=dict(size=(1.03, 1, 0.80)), right_ear=dict(nod=74, lean=4), right_ear_tip=dict(nod=36, lean=14),
              left_paw=(0.40, -0.28, 0.92), right_paw=(0.34, 0.08, 0.46))
    step = more(up, head=dict(turn=-18, lean=7), spine=dict(lean=4), left_upper_arm=dict(lean=-10))
    return through(t, (0, STAND), (0.14, more(STAND, spine=dict(nod=5), head=dict(nod=5))), (0.55, up), (1.25, up),
                   (1.60, step), (2.30, step), (2.80, STAND))


def admire(t):
    """Her paws behind her, she tilts her head to one side, then to the other."""
    def way(side):
        return pose(STAND, **(WONDER if side > 0 else GLAD), spine=dict(lean=5 * side, nod=-5),
                    hips=dict(lean=-3 * side), head=dict(lean=15 * side, nod=-5),
                    paw=((0.14, 0.22, 0.46), (1, 0.3, -0.2)))
    return blink(through(t, (0, STAND), (0.45, way(1)), (1.25, way(1)), (1.70, way(-1)), (2.50, way(-1)), (3.0, STAND)),
                 t, 1.48, 2.7)


def twirl(t):
    """Turns around once in small steps, her arms out, and looks at all of it."""
    out = pose(STAND, **GLAD, spine=dict(nod=-5), head=dict(nod=-9, turn=12), paw=(0.56, -0.04, 0.74))
    now = through(t, (0, STAND), (0.35, out), (2.15, out), (2.6, STAND))
    steps = bump(t, 1.25, 1.1) ** 0.3 * swing(t, 0.56)
    lift = {name: max(side * steps, 0) for side, name in ((1, 'left'), (-1, 'right'))}
    return more(now, root=dict(turn=360 * SOFT(np.clip((t - 0.15) / 2.2, 0, 1)), place=(0, 0, 0.02 * steps ** 2)),
                hips=dict(lean=2 * steps), spine=dict(lean=-3 * steps),
                **{f'{name}_thigh': dict(nod=-30 * up) for name, up in lift.items()},
                **{f'{name}_shin': dict(nod=52 * up) for name, up in lift.items()})


def dip(t):
    """Dips a paw into something, and shakes it."""
    down = pose(STAND, **squat(0.05, 4), **WONDER, spine=dict(nod=30, lean=-8), head=dict(nod=-10),
                right_paw=(0.22, -0.38, 0.50), left_paw=(0.36, 0.14, 0.52))
    up = pose(STAND, **BEAMING, spine=dict(nod=-4, lean=5), head=dict(lean=8, turn=-8), right_paw=(0.42, -0.22, 0.74))
    now = through(t, (0, STAND), (0.45, down), (0.62, more(down, right_upper_arm=dict(nod=10))), (0.80, down),
                  (1.15, up), (1.75, up), (2.2, STAND))
    drops = bump(t, 1.4, 0.4) * swing(t, 0.2)
    return more(now, right_lower_arm=dict(lean=24 * drops), right_upper_arm=dict(lean=5 * drops),
                head=dict(turn=2 * drops))


FACE = 'mouth', 'smile', 'left_brow', 'right_brow'
MOVES = {  # seconds, and what the game must know
    'Idle': (idle, 12.0, {}), 'Walk': (walk, 0.64, {'speed': 0.95}), 'Cheer': (cheer, 1.4, {}),
    'Wave': (greet, 2.3, {}), 'Point': (show, 2.8, {}), 'PointLeft': (show_left, 2.8, {}),
    'Think': (think, 3.4, {}), 'Talk': (talk, 3.2, {}),
    'Say': (say, 1.6, {}), 'Look': (look, 3.2, {}), 'Bend': (bend, 2.5, {}), 'Reach': (reach, 2.5, {}),
    'Measure': (measure, 4.1, {}), 'Sniff': (sniff, 3.0, {}), 'Shade': (shade, 2.8, {}), 'Admire': (admire, 3.0, {}),
    'Dip': (dip, 2.2, {}), 'Twirl': (twirl, 2.6, {}), 'Peek': (peek, 4.0, {}), 'Hop': (hop, 1.0, {'leap': [0.24, 0.58]}),
    'HopOff': (hop_off, 1.0, {'leap': [0.24, 0.56]}), 'Bounce': (bounce, 1.6, {}), 'Sit': (sit, 14.0, {}),
    'Sleep': (sleep, 6.0, {}),
}


# ------------------------------------------------------------------ what follows by itself, and the file

LOOSE = {'ear': (3.4, 0.30, 0), 'ear_tip': (2.6, 0.25, 0), 'tape': (2.0, 0.22, 0.9)}  # beats a second, damping, weight
CHAIN = [i for i, name in enumerate(NAMES) if name.split('_', 1)[-1] in ('root', 'hips', 'spine', 'head', *LOOSE)]
FINE, BEAT = 4, 30  # steps a picture, pictures a second


def matrix(i, now):
    x, y, z, w = now[TURN]
    out = np.eye(4)
    out[:3, :3] = np.array([(1 - 2 * (y * y + z * z), 2 * (x * y - z * w), 2 * (x * z + y * w)),
                            (2 * (x * y + z * w), 1 - 2 * (x * x + z * z), 2 * (y * z - x * w)),
                            (2 * (x * z - y * w), 2 * (y * z + x * w), 1 - 2 * (x * x + y * y))]) * now[SIZE]
    out[:3, 3] = HEAD[i] + now[PLACE] - out[:3, :3] @ HEAD[i]
    return out


class Follower:
    """Moves her ears and her tape: a spring pulls each end to where it would be if it were stiff."""

    def __init__(self):
        self.spots, self.speeds = {}, {}

    def step(self, now, long):
        now, worlds = now.copy(), {None: np.eye(4)}
        for i in CHAIN:
            above, kind = worlds[PARENT[i]], NAMES[i].split('_', 1)[-1]
            worlds[i] = above @ matrix(i, now[i])
            if kind in LOOSE:
                beats, damping, weight = LOOSE[kind]
                joint = worlds[i][:3, :3] @ HEAD[i] + worlds[i][:3, 3]
                way = worlds[i][:3, :3] @ (TAIL[i] - HEAD[i])
                far = np.linalg.norm(way)
                goal = joint + self.outside(way * (1 - weight) - (0, 0, weight * far), above, kind)
                spot, speed = self.spots.get(i, goal), self.speeds.get(i, np.zeros(3))
                pull = 2 * np.pi * beats
                speed = speed + long * (pull ** 2 * (goal - spot) - 2 * damping * pull * speed)
                spot = spot + long * speed
                hang = self.outside(spot - joint, above, kind)
                self.spots[i], self.speeds[i] = joint + hang / np.linalg.norm(hang) * far, speed
                axes = above[:3, :3] / np.linalg.norm(above[:3, :3], axis=0)
                now[i, TURN] = times(between(axes.T @ way, axes.T @ hang), now[i, TURN])
                worlds[i] = above @ matrix(i, now[i])
        return now

    @staticmethod
    def outside(way, above, kind):
        """Keeps the tape in front of her chest."""
        if kind != 'tape':
            return way
        axes = above[:3, :3] / np.linalg.norm(above[:3, :3], axis=0)
        x, y, z = axes.T @ way
        return axes @ (x, min(y, 0.1 * z), z)


def grounded(now):
    """Lifts her so that no foot is below the floor."""
    low = 0
    for side, name in ((1, 'left'), (-1, 'right')):
        frame = np.eye(4)
        for part in ('root', 'hips', f'{name}_thigh', f'{name}_shin', f'{name}_foot'):
            frame = frame @ matrix(NAMES.index(part), now[NAMES.index(part)])
        low = min(low, *(frame[2] @ (side * 0.12, y, 0, 1) for y in (0.05, -0.14)))
    now[0, PLACE][2] -= low
    return now


def tape(now):
    """Stretches the tape that she measures with from paw to paw."""
    i = NAMES.index('ribbon')
    share = (now[i, SIZE][1] - 0.3) / 0.7
    if share > 0:
        ends = []
        for name in ('left', 'right'):
            upper, lower = (NAMES.index(f'{name}_{part}_arm') for part in ('upper', 'lower'))
            ends.append((matrix(upper, now[upper]) @ matrix(lower, now[lower]) @ (*TAIL[lower], 1))[:3])
        way = ends[0] - ends[1]
        now[i, TURN] = between(np.array((1, 0, 0)), way)
        now[i, PLACE] = ((ends[0] + ends[1]) / 2 - HEAD[i]) * share
        now[i, SIZE] = np.linalg.norm(way) / 0.4 * share + 0.3 * (1 - share), 0.3 + 0.7 * share, 0.3 + 0.7 * share
    return now


def played(name):
    """Returns all pictures of a move. A move that repeats is played until her ears and her tape repeat as well."""
    move, seconds, _ = MOVES[name]
    count, follower = round(seconds * BEAT) * FINE, Follower()
    poses = [tape(grounded(move(seconds * i / count))) for i in range(count + 1)]
    for _ in range(2 + int(4 / seconds) if np.allclose(poses[0], poses[-1]) else 1):
        out = [follower.step(now, seconds / count) for now in poses[:-1]]
    out = np.array([*out, follower.step(poses[-1], seconds / count)][::FINE])
    out[:, NAMES.index('head'), TURN] = times(out[:, NAMES.index('head'), TURN], bone(nod=-LOOK_UP)[TURN])
    for now, before in zip(out[1:], out):
        now[(now[:, TURN] * before[:, TURN]).sum(1) < 0, TURN] *= -1
    return np.linspace(0, seconds, len(out)), out


ROUGH = {name: 7 if name.endswith(('tip', 'tape')) else 4 for name in NAMES
         if name.endswith(('ear', 'tip', 'tape', 'arm', 'thigh', 'shin', 'foot'))}  # where small errors don't show


def save(file, mesh, picture, only=None):
    """Writes the model with all moves, or only those named in only, to try them out."""
    moves = {}
    for name in only or MOVES:
        moves[name] = *played(name), MOVES[name][2], FACE if name == 'Say' else ()
    stand = STAND.copy()
    stand[NAMES.index('head')] = bone(nod=-LOOK_UP)
    glb.write(file, mesh, picture, {name: (parent, start) for name, (parent, start, _) in BONES.items()}, stand, moves,
              ROUGH)
    print(f'{file.stat().st_size / 1000:.0f} kB')


if __name__ == '__main__':
    model = WORKSHOP / 'mia.glb'
    old = glb.File(model)
    save(model, old.mesh(), old.picture(), sys.argv[1:])
