"""Makes a character cheaper to draw. Her skin is never seen from inside, so it is drawn from one side only. Parts that
a move turns inside out (Mia's lids, when she sleeps) become a part of their own, drawn from both sides. Needs numpy.

render.sh mia and render.sh acting.py call this.
"""
import json
import struct
import sys
from pathlib import Path

import numpy as np

KINDS = {5121: 'u1', 5123: '<u2', 5125: '<u4', 5126: '<f4'}
WIDTHS = {'SCALAR': 1, 'VEC2': 2, 'VEC3': 3, 'VEC4': 4, 'MAT4': 16}


def main(source, target):
    data = Path(source).read_bytes()
    size = struct.unpack('<I', data[12:16])[0]
    notes, body = json.loads(data[20:20 + size]), bytearray(data[28 + size:])

    def numbers(place):
        note = notes['accessors'][place]
        start = notes['bufferViews'][note['bufferView']]['byteOffset'] + note.get('byteOffset', 0)
        width = WIDTHS[note['type']]
        return np.frombuffer(body, KINDS[note['componentType']], note['count'] * width, start).reshape(-1, width)

    turned = {channel['target']['node'] for move in notes['animations'] for channel in move['channels']
              if channel['target']['path'] == 'scale'
              and (numbers(move['samplers'][channel['sampler']]['output']).prod(1) < 0).any()}
    bones = [i for i, node in enumerate(notes['skins'][0]['joints']) if node in turned]
    skin, = notes['meshes'][0]['primitives']
    joints, weights = (numbers(skin['attributes'][name]) for name in ('JOINTS_0', 'WEIGHTS_0'))
    hangs = (np.isin(joints, bones) & (weights > 0)).any(1)

    order = numbers(skin['indices']).reshape(-1, 3)
    both = hangs[order].any(1)
    sorted_order = np.concatenate([order[~both], order[both]])
    note = notes['accessors'][skin['indices']]
    view = notes['bufferViews'][note['bufferView']]
    start = view['byteOffset'] + note.get('byteOffset', 0)
    body[start:start + sorted_order.nbytes] = sorted_order.tobytes()

    note['count'] = int((~both).sum()) * 3
    notes['accessors'].append(note | {'count': int(both.sum()) * 3, 'byteOffset': note['count'] * order.itemsize})
    notes['materials'] = [notes['materials'][0] | {'doubleSided': False}, notes['materials'][0] | {'doubleSided': True}]
    notes['meshes'][0]['primitives'].append(skin | {'indices': len(notes['accessors']) - 1, 'material': 1})

    text = json.dumps(notes, separators=(',', ':')).encode()
    text += b' ' * (-len(text) % 4)
    Path(target).write_bytes(struct.pack('<4sII', b'glTF', 2, 28 + len(text) + len(body))
                             + struct.pack('<I4s', len(text), b'JSON') + text
                             + struct.pack('<I4s', len(body), b'BIN\0') + body)
    print(f'{int(both.sum())} of {len(order)} triangles are seen from both sides')


main(*sys.argv[1:])
