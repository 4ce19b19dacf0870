"""Draws Mia as the game would: her mesh on its skeleton, with the shaders mia.vert and mia.frag, hidden by things in
front of her. Needs python3-moderngl and any OpenGL that knows ES 3.

render.sh preview.py                                          her pictures on the game's cards and titles
render.sh preview.py FILE.png Cheer 0.54                      draws her alone, that many seconds into a move
render.sh preview.py FILE.png Peek 0.3 420 480 1.25 1.2 0     width, height, metres seen, their middle, turn
"""
import sys
from functools import lru_cache
from pathlib import Path

import moderngl
import numpy as np
from PIL import Image, ImageChops, ImageFilter

from acting import FACE
from album import Album
from glb import File
from paint import CONTENT, WORKSHOP

HERE = Path(__file__).resolve().parent
MODEL, COLOURS = WORKSHOP / 'mia.glb', WORKSHOP / 'mia_colours.png'
EYES, ARMS, EARS = ('eyes', 'lids'), ('arm',), ('ear',)  # like FACE, words in the names of bones
UPRIGHT = np.array([(1, 0, 0, 0), (0, 0, -1, 0), (0, 1, 0, 0), (0, 0, 0, 1)], float)  # the file's y is our z
PLAIN = '#version 300 es\nuniform mat4 view; in vec3 place; void main() { gl_Position = view * vec4(place, 1.0); }'
BLOT = '''#version 300 es
precision highp float;
in vec2 spot;
out vec4 pixel;
void main() {
    float near = max(0.0, 1.0 - dot(spot, spot));
    if (near == 0.0) discard;
    pixel = vec4(0.165, 0.059, 0.18, 0.62 * near * sqrt(near));
}'''
FLOOR = '''#version 300 es
uniform mat4 view;
in vec3 place;
in vec2 corner;
out vec2 spot;
void main() { spot = corner; gl_Position = view * vec4(place, 1.0); }'''
WHITE = '#version 300 es\nprecision highp float; out vec4 pixel; void main() { pixel = vec4(1.0); }'
PATHS = 'translation', 'rotation', 'scale'


def frame(place, turn, size):
    x, y, z, w = turn
    spin = np.array([(1 - 2 * (y * y + z * z), 2 * (x * y - z * w), 2 * (x * z + y * w)),
                     (2 * (x * y + z * w), 1 - 2 * (x * x + z * z), 2 * (y * z - x * w)),
                     (2 * (x * z - y * w), 2 * (y * z + x * w), 1 - 2 * (x * x + y * y))])
    out = np.eye(4)
    out[:3, :3], out[:3, 3] = spin * size, place
    return out


class Character:
    def __init__(self, file):
        self.file, notes = File(file), File(file).notes
        self.nodes, self.skin = notes['nodes'], notes['skins'][0]
        self.rest = self.file.read(self.skin['inverseBindMatrices']).reshape(-1, 4, 4).transpose(0, 2, 1)
        self.moves = {move['name']: move for move in notes['animations']}
        self.still = [[node.get(path, rest) for path, rest in zip(PATHS, ((0, 0, 0), (0, 0, 0, 1), (1, 1, 1)))]
                      for node in self.nodes]
        self.parent = {child: i for i, node in enumerate(self.nodes) for child in node.get('children', ())}
        mesh = self.file.mesh()
        self.places = np.hstack([mesh[name].astype('f4') for name in ('POSITION', 'NORMAL', 'TEXCOORD_0', 'JOINTS_0',
                                                                      'WEIGHTS_0')])
        self.order = mesh['order'].astype('u4')

    @lru_cache
    def seconds(self, move):
        return max(self.file.read(sampler['input'])[-1, 0] for sampler in self.moves[move]['samplers'])

    @lru_cache
    def tracks(self, move):
        """Each track's bone, path, seconds and values."""
        out, move = [], self.moves[move]
        for channel in move['channels']:
            sampler, target = move['samplers'][channel['sampler']], channel['target']
            out.append((target['node'], target['path'], self.file.read(sampler['input']),
                        self.file.read(sampler['output'])))
        return out

    def stance(self, move, share, under=None):
        """Returns place, turn and size of each bone. share says how far into the move, from 0 to 1. under is the stance
        for the other bones if the move has only some, as Say does."""
        out = [list(bone) for bone in under or self.still]
        now = share * self.seconds(move)
        for node, path, times, values in self.tracks(move):
            value = np.array([np.interp(now, times[:, 0], column) for column in values.T])
            out[node][PATHS.index(path)] = value / np.linalg.norm(value) if path == 'rotation' else value
        return out

    def moment(self, move, second, *others):
        """Returns her stance at a second of a move. others replace some bones: (move, second, words in their names)."""
        out = self.stance(move, second / self.seconds(move))
        for other, second, words in others:
            there = self.moment(other, second)
            out = [there[i] if any(word in node['name'] for word in words) else out[i]
                   for i, node in enumerate(self.nodes)]
        return out

    def pose(self, move, share=0):
        """Returns the matrices of her bones. move is the name of a move, or a stance."""
        state = self.stance(move, share) if isinstance(move, str) else move

        def world(node):
            here = frame(*state[node])
            return world(self.parent[node]) @ here if node in self.parent else here
        return np.array([world(joint) @ rest for joint, rest in zip(self.skin['joints'], self.rest)])


def blend(one, other, share):
    """Returns a stance between two others."""
    out = []
    for (place, turn, size), (place_2, turn_2, size_2) in zip(one, other):
        spin = np.multiply(turn, 1 - share) + np.multiply(turn_2, share if np.dot(turn, turn_2) >= 0 else -share)
        out.append([np.multiply(place, 1 - share) + np.multiply(place_2, share), spin / np.linalg.norm(spin),
                    np.multiply(size, 1 - share) + np.multiply(size_2, share)])
    return out


@lru_cache
def context():
    return moderngl.create_standalone_context(backend='egl')


def lens(angle, width, height, near=1.0, far=60.0):
    high = 1 / np.tan(angle / 2)
    return np.array([(high * height / width, 0, 0, 0), (0, high, 0, 0),
                     (0, 0, (far + near) / (near - far), 2 * far * near / (near - far)), (0, 0, -1, 0)])


class Canvas:
    """An ES 3 context with her in it, seen by a camera."""

    def __init__(self, character, size, fine, camera, angle, lamp):
        self.character, self.size, self.fine = character, size, fine
        self.eye, self.lamp = np.array(camera)[:3, 3], np.array(lamp)
        self.view = lens(angle, *size) @ np.linalg.inv(np.array(camera))
        self.gl = context()
        self.program = self.gl.program(vertex_shader=(HERE / 'mia.vert').read_text(),
                                       fragment_shader=(HERE / 'mia.frag').read_text())
        colours = Image.open(COLOURS).convert('RGB')
        self.colours = self.gl.texture(colours.size, 3, colours.tobytes())
        self.colours.repeat_x = self.colours.repeat_y = False
        self.colours.filter = moderngl.LINEAR, moderngl.LINEAR
        size = [v * fine for v in self.size]
        self.sheet = self.gl.framebuffer([self.gl.texture(size, 4)], self.gl.depth_texture(size))
        self.plain = self.gl.program(vertex_shader=PLAIN, fragment_shader=WHITE)
        self.mesh = self.gl.vertex_array(self.program, [(self.gl.buffer(character.places.tobytes()), '3f 3f 2f 4f 4f',
                                                         'place', 'normal', 'colour', 'joints', 'weights')],
                                         self.gl.buffer(character.order.tobytes()))

    def start(self):
        self.sheet.use()
        self.gl.enable(moderngl.DEPTH_TEST)
        self.sheet.clear(0, 0, 0, 0, depth=1)

    def paint(self, place, turn, bones, size=1.0):
        """Paints her at a place. turn has the same meaning as for furniture."""
        a = np.radians(turn)
        stand = np.array([(np.cos(a) * size, -np.sin(a) * size, 0, place[0]),
                          (np.sin(a) * size, np.cos(a) * size, 0, place[1]), (0, 0, size, place[2]), (0, 0, 0, 1)])
        self.colours.use(0)
        self.program['bones'].write((stand @ UPRIGHT @ bones).transpose(0, 2, 1).astype('f4').tobytes())
        self.program['view'].write(self.view.T.astype('f4').tobytes())
        self.program['lamp'].value, self.program['eye'].value = tuple(self.lamp), tuple(self.eye)
        self.mesh.render()
        return np.frombuffer(self.sheet.read(components=4), 'u1').reshape(*self.sheet.size[::-1], 4)[::-1].copy()

    def smaller(self, picture):
        """Scales a picture down to its final size, which smooths the edges."""
        rgb, alpha = picture[..., :3] * (picture[..., 3:] / 255), picture[..., 3:]
        w, h = self.size
        small = np.dstack([rgb, alpha]).reshape(h, self.fine, w, self.fine, 4).mean((1, 3))
        small[..., :3] /= np.maximum(small[..., 3:] / 255, 1e-3)
        return Image.fromarray(small.clip(0, 255).astype('u1'), 'RGBA')


class Portrait(Canvas):
    """Her alone, from the front and a little above, for cards and banners; tall is how many metres are seen."""

    def __init__(self, character, width, height, tall=2.1, middle=0.86, above=14, fine=3):
        up = np.radians(above)
        away, right = np.array((0, -np.cos(up), np.sin(up))), np.array((1, 0, 0))
        over, far = np.cross(away, right), 9.0
        camera = np.eye(4)
        camera[:3, :3] = np.column_stack([right, over, away])
        camera[:3, 3] = away * far + (0, 0, middle)
        lamp = camera[:3, :3] @ (-0.50, 0.62, 0.61)
        super().__init__(character, (width, height), fine, camera, 2 * np.arctan(tall / 2 / far),
                         lamp / np.linalg.norm(lamp))

    def draw(self, stance, turn=0.0, edge=None, before=-0.3):
        """edge is the height of a card that stands at y = before. It hides everything of her that is behind it."""
        self.start()
        if edge:
            card = np.array([(x, before, z) for x in (-9, 9) for z in (-9, edge)], 'f4')
            self.plain['view'].write(self.view.T.astype('f4').tobytes())
            self.sheet.color_mask = (False,) * 4
            self.gl.vertex_array(self.plain, [(self.gl.buffer(card.tobytes()), '3f', 'place')]).render(
                moderngl.TRIANGLE_STRIP)
            self.sheet.color_mask = (True,) * 4
        return self.smaller(self.paint((0, 0, 0), turn, self.character.pose(stance)))


class Stage(Canvas):
    """Draws her with the camera of a room."""

    def __init__(self, room, character, fine=2):
        self.album = Album(room)
        self.note = self.album.note()
        camera = self.note['camera']
        super().__init__(character, (self.note['width'], self.note['height']), fine, camera['matrix'], camera['angle'],
                         camera['lamp'])
        self.floor = self.gl.program(vertex_shader=FLOOR, fragment_shader=BLOT)

    def depth(self):
        w, h = self.sheet.size
        return np.frombuffer(self.sheet.depth_attachment.read(),
                             'f4' if len(self.sheet.depth_attachment.read()) == 4 * w * h else 'u2').reshape(h, w)[::-1]

    def draw(self, place, turn, move, share, looks=None, size=1.0):
        """A clear picture of the room's size with nothing but her. turn has the same meaning as for furniture."""
        self.start()
        self.blot(place, turn)
        picture = self.paint(place, turn, self.character.pose(move, share), size)
        here = self.depth().copy()
        for name, look in (looks or {}).items():
            self.hide(picture, here, name, look)
        return self.smaller(picture)

    def blot(self, place, turn, half=0.42):
        """Her shadow: a soft round blot on the floor, or on what she sits on."""
        corners = np.array([(-1, -1), (1, -1), (-1, 1), (1, 1)], 'f4')
        a, high = np.radians(turn), 0.004
        middle = np.add(place[:2], (0.07, 0.05))
        if place[2] > 0.2:
            half, high = 0.27, place[2] + 0.25
            middle = np.add(place[:2], (-0.10 * np.sin(a), 0.10 * np.cos(a)))
        spots = np.column_stack([corners * half + middle, np.full(4, high)])
        self.floor['view'].write(self.view.T.astype('f4').tobytes())
        data = self.gl.buffer(np.hstack([spots, corners]).astype('f4').tobytes())
        self.gl.vertex_array(self.floor, [(data, '3f 2f', 'place', 'corner')]).render(moderngl.TRIANGLE_STRIP)

    def hide(self, picture, here, name, look):
        """Hides her where an item's picture is and its boxes are nearer than she is, as the game's stencil does."""
        entry = self.note['items'][name]
        if str(look) not in entry['looks'] or not entry['boxes']:
            return
        left, top, width, height = (v * self.fine for v in entry['looks'][str(look)]['place'])
        window = np.s_[top:top + height, left:left + width]
        if not picture[window][..., 3].any():
            return
        boxes = np.array(entry['boxes'], 'f4')
        faces = np.array([(0, 1, 2), (0, 2, 3), (4, 5, 6), (4, 6, 7), (0, 1, 5), (0, 5, 4), (2, 3, 7), (2, 7, 6),
                          (0, 3, 7), (0, 7, 4), (1, 2, 6), (1, 6, 5)])
        corners = boxes[:, faces].reshape(-1, 3)
        self.sheet.clear(0, 0, 0, 0, depth=1)
        self.plain['view'].write(self.view.T.astype('f4').tobytes())
        self.gl.vertex_array(self.plain, [(self.gl.buffer(corners.tobytes()), '3f', 'place')]).render()
        seen = self.album.load(f'{name}_{look}').getchannel('A').resize((width, height))
        picture[window][..., 3][(self.depth()[window] < here[window]) & (np.asarray(seen) > 127)] = 0


def on_card(picture, edge):
    """Adds the shadow of her paws on a card. edge is the row of the card's upper edge."""
    alpha = Image.new('L', picture.size)
    alpha.paste(picture.getchannel('A').crop((0, edge, *picture.size)), (3, edge + 6))
    shadow = Image.new('RGBA', picture.size, '#2A0F2E')
    shadow.putalpha(alpha.filter(ImageFilter.GaussianBlur(4)).point(lambda value: 0.6 * value))
    shadow.paste((0, 0, 0, 0), (0, 0, picture.width, edge))
    return Image.alpha_composite(shadow, picture)


def elsewhere(mia):
    """Her pictures outside of the rooms, as large as they are shown on a screen of 1080 x 1920."""
    card, edge = Portrait(mia, 340, 480, 480 / 456, 1.0353, 8), 420
    peek, shut = ('Peek', 0.3), ('Peek', 1.0, EYES)
    tells, glad = ('Talk', 0.35, FACE), ('Cheer', 0.54, FACE)
    for name, face in ('mia_tells', tells), ('mia_glad', glad):
        yield name, on_card(card.draw(mia.moment(*peek, face), edge=0.69), edge)
    seen, blink = (card.draw(mia.moment(*peek, tells, *eyes)) for eyes in ((), (shut,)))
    blink.putalpha(ImageChops.difference(seen, blink).convert('L').point(lambda v: 255 * (v > 2)).filter(
        ImageFilter.MaxFilter(5)))
    yield 'mia_blinks', blink  # lies over both
    cheers = mia.moment('Sit', 0.3, ('Cheer', 0.54, (*ARMS, *EARS, *FACE)))
    yield 'mia_cheers', on_card(Portrait(mia, 264, 350, 350 / 236, 0.77, 6).draw(cheers), 300)
    yield 'mia_hopes', Portrait(mia, 204, 256, 256 / 280, 1.115, 8).draw(mia.moment(*peek), -10, 0.77, -0.6)


if __name__ == '__main__':
    mia = Character(MODEL)
    if len(sys.argv) == 1:
        folder = CONTENT / 'pictures' / 'characters'
        for name, picture in elsewhere(mia):
            picture.save(folder / f'{name}.webp', quality=95)
    else:
        file, move, second, *rest = sys.argv[1:]
        width, height, tall, middle, turn = [float(value) for value in rest] or (480, 640, 2.3, 0.96, 0)
        Portrait(mia, int(width), int(height), tall, middle).draw(mia.moment(move, float(second)), turn).save(file)
