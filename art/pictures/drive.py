"""Makes the animations of the car, which drives home on the road that valley.py paints, and of the view that follows.

While the game loads, the car comes into the valley. When the player taps Play, it drives on to its garage, and the
valley grows into the garden. The car keeps its size and speed on the screen, and everything else follows from that.

python3 drive.py
"""
import json

import numpy as np

from land import curve
from paint import CONTENT, step
from valley import AFAR, EYE, LANE, ROAD, SCREEN

SIZE = 219  # of the car in its garage, as in content/objects/Car.json
COMING, HOMEWARD = 2.7, 1.1  # seconds
ENTERS, WAITS = 140, 610  # places of the car in the picture of the valley, from the left edge


def way():
    """Returns places along the road, one unit apart, from where it enters the valley to the garage."""
    line = np.stack(curve(ROAD[:3:-1] + LANE[3::-1])[:2], -1)
    walk = np.concatenate([[0], np.cumsum(np.hypot(*np.diff(line, axis=0).T))])
    return np.stack([np.interp(np.arange(walk[-1]), walk, values) for values in line.T], -1)


def track(field, times, values):
    """Returns the track of a field: a curve of times, values and slopes."""
    keys = np.stack([times, values, np.gradient(values, times, edge_order=2)], -1)
    return {'field': field, 'curve': [[float('%.5g' % number) for number in key] for key in keys]}


def fade(field, start, before, end, after):
    """Returns a soft change of a field during the way home. start and end are shares of its time."""
    return {'field': field, 'curve': [[round(start * HOMEWARD, 3), before, 0], [round(end * HOMEWARD, 3), after, 0]]}


def car(times, places, sizes):
    """Returns the car's tracks. Its wheels stay on the road, and it rocks while it drives."""
    rest = times[-1]
    rocking = 2 * np.sin(7 * times) * np.interp(times, (0, 0.2, rest - 0.6, rest), (0, 1, 1, 0))
    return [track('Car/RectTransform.offset.x', times, places[:, 0] - SCREEN[0] / 2),
            track('Car/RectTransform.offset.y', times, SCREEN[1] / 2 - places[:, 1] + 0.36 * sizes),
            track('Car/RectTransform.scale', times, sizes / SIZE),
            track('Car/RectTransform.rotation.z', times, rocking)]


def lay_out(value, room=''):
    """Returns JSON text in which each value that fits into a line is written in one."""
    line = json.dumps(value)
    if len(room + line) < 100:
        return line
    inner = room + '  '
    if isinstance(value, dict):
        parts = [f'{json.dumps(name)}: {lay_out(part, inner)}' for name, part in value.items()]
        return '{\n' + ',\n'.join(inner + part for part in parts) + f'\n{room}}}'
    parts, between = [lay_out(part, inner) for part in value], [', '] * len(value)
    long = len(inner)
    for i, part in enumerate(parts):
        long += len(part) + 2
        if i and (long > 118 or isinstance(value[i], dict)):
            between[i - 1], long = f',\n{inner}', len(inner + part) + 2
    return f'[\n{inner}' + ''.join(part + gap for part, gap in zip(parts, between[:-1] + [''])) + f'\n{room}]'


def write(name, states):
    text = '// art/pictures/drive.py writes this.\n' + lay_out({'type': 'Animation', 'states': states})
    (CONTENT / 'assets' / 'animations' / f'{name}.json').write_text(text + '\n')


def valley(places, times, zoom):
    """Returns the valley's animations: the car arrives and waits; later the valley grows, and night falls."""
    arriving = np.linspace(0, COMING, 28)
    gone = (len(places) - 1) * (1 - (1 - arriving / COMING) ** 2)
    dusk = [fade(f'{thing}/Image.color.{part}', 0.1, 1, 0.75, dark)
            for thing in ('Sky', 'Far', 'Near') for part, dark in zip('rgb', (0.85, 0.58, 0.80))]
    hidden = {'field': 'Car/RectTransform.scale', 'curve': [[0, 0]]}  # the garden has its own car at the same place
    sizes = np.interp(arriving, (0, COMING), (240, SIZE))
    return [{'name': 'Coming', 'tracks': car(arriving, places[gone.astype(int)], sizes)},
            {'name': 'Out', 'tracks': [track('RectTransform.scale', times, zoom / AFAR), hidden,
                                       fade('Clouds/Group.alpha', 0.2, 1, 0.6, 0), *dusk],
             'events': [{'time': HOMEWARD, 'call': 'End'}]}]


def garden(places, times, zoom):
    """Returns the garden's animations. It starts far away, and its picture fades in when the car is nearly there."""
    left = (len(places) - 1) * AFAR * (1 - step(0, HOMEWARD, times)) / zoom
    lights = fade('Look/Group.alpha', 0.68, 0, 0.92, 1)
    dusk = [fade(f'Car/Body/Image.color.{part}', 0.1, 1, 0.9, dark) for part, dark in zip('rg', (0.88, 0.83))]
    return [{'name': 'Home'},
            {'name': 'ComingHome', 'next': 'Home',
             'tracks': [track('RectTransform.scale', times, zoom), lights,
                        *car(times, places[(len(places) - 1 - left).astype(int)], SIZE / zoom), *dusk]}]


if __name__ == '__main__':
    line = way()
    seen = np.array(EYE) + (line - EYE) * AFAR
    enters, waits = (np.flatnonzero(seen[:, 0] > x)[0] for x in (ENTERS, WAITS))
    times = np.linspace(0, HOMEWARD, 12)
    zoom = AFAR ** (1 - step(0, HOMEWARD, times))
    write('Valley', valley(seen[enters:waits + 1], times, zoom))
    write('Garden', garden(line[waits:], times, zoom))
