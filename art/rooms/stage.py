"""Where a room stands: its camera, its light, its walls and its floor.

The corner of the room is (0, 0, 0); x runs along the back wall, -y along the left wall, z up. The camera looks into
the corner from above. The light is that of the pieces: a lamp at the upper left of the picture.
"""
from contextlib import contextmanager

import bpy
import numpy as np
from mathutils import Vector

import studio
from cloths import LEATHER
from paint import blend
from palette import BRASS, COCOA, CREAM, RED, ROPE, TEAL, YELLOW
from studio import add, ball, cord, cords, felt, glow, rgb
from upholstery import Y, Pad, block, moved, sheet, stitches

WIDTH, HEIGHT = 1440, 1920
THREADS = ('#B0703C', '#C98A50', '#E2B583')


def open_stage(samples, scale=100, look_at=(1.72, -1.50, 0.60), yaw=41, pitch=31, lens=19, high=6.35):
    studio.open_studio(WIDTH, HEIGHT, samples)
    scene = bpy.context.scene
    for thing in list(bpy.data.objects):
        if thing.name != 'camera':
            bpy.data.objects.remove(thing)
    scene.render.resolution_percentage = scale
    scene.cycles.max_bounces, scene.cycles.diffuse_bounces, scene.cycles.glossy_bounces = 4, 1, 1
    scene.cycles.caustics_reflective = scene.cycles.caustics_refractive = False
    camera = bpy.data.objects['camera']
    camera.data.type, camera.data.sensor_fit = 'PERSP', 'VERTICAL'
    camera.data.angle = np.radians(lens)
    around, up = np.radians((yaw, pitch))
    away = Vector((np.sin(around) * np.cos(up), -np.cos(around) * np.cos(up), np.sin(up)))
    camera.location = Vector(look_at) + away * high / 2 / np.tan(np.radians(lens / 2))
    camera.rotation_euler = away.to_track_quat('Z', 'Y').to_euler()
    bpy.context.view_layer.update()
    studio.KEY = camera.matrix_world.to_3x3() @ Vector((-0.50, 0.62, 0.61)).normalized()

    air = scene.world.node_tree.nodes['Background']
    air.inputs[0].default_value, air.inputs[1].default_value = rgb('#F6E6FA'), 0.52
    sun = add('key', bpy.data.lights.new('key', 'SUN'))
    sun.data.energy, sun.data.angle, sun.data.color = 2.6, np.radians(14), rgb('#FFE9C8')[:3]
    sun.rotation_euler, sun.visible_glossy = studio.KEY.to_track_quat('Z', 'Y').to_euler(), False
    shine = studio.ball(studio.KEY * 60, 14.5, studio.glow('#FFFFFF', 90), 0.02)
    shine.active_material.name = 'lamp'
    shine.rotation_euler = sun.rotation_euler
    shine.visible_camera = shine.visible_diffuse = shine.visible_shadow = shine.visible_transmission = False
    return camera


class Sum:
    """Lets formulas be written in Python, and builds the shader nodes for them."""

    def __init__(self, tree, socket):
        self.tree, self.socket = tree, socket

    def then(self, kind, *others, clamp=False):
        node = self.tree.nodes.new('ShaderNodeMath')
        node.operation, node.use_clamp = kind, clamp
        self.tree.links.new(self.socket, node.inputs[0])
        for port, other in zip(node.inputs[1:], others):
            if isinstance(other, Sum):
                self.tree.links.new(other.socket, port)
            else:
                port.default_value = other
        return Sum(self.tree, node.outputs[0])

    def within(self, middle, half, soft):
        """1 up to the distance half from the middle, 0 further away, with a soft edge."""
        far = self.then('SUBTRACT', middle).then('ABSOLUTE')
        return far.then('SUBTRACT', half).then('MULTIPLY', -1 / soft).then('ADD', 0.5, clamp=True)


def sunbeam(window, wide=1.16, high=1.24, way=(0.72, -0.40, -0.56), strength=1.0):
    """The evening sun falls in through a window of the left wall, and onto everything."""
    group = bpy.data.node_groups.new('sunbeam', 'ShaderNodeTree')
    group.outputs.new('NodeSocketVector', 'light')
    nodes, links = group.nodes, group.links
    spot, split, facing = (nodes.new('ShaderNode' + kind) for kind in ('NewGeometry', 'SeparateXYZ', 'VectorMath'))
    links.new(spot.outputs['Position'], split.inputs[0])
    x, y, z = (Sum(group, split.outputs[axis]) for axis in 'XYZ')
    across = y.then('SUBTRACT', x.then('MULTIPLY', way[1] / way[0]))
    up = z.then('SUBTRACT', x.then('MULTIPLY', way[2] / way[0]))
    beam = across.within(window[1], wide * 0.62, 0.2).then('MULTIPLY', up.within(window[2], high * 0.62, 0.2))
    for bar in (across.within(window[1], 0.035, 0.07), up.within(window[2] + 0.08, 0.035, 0.07)):
        beam = beam.then('MULTIPLY', bar.then('MULTIPLY', -0.6).then('ADD', 1))
    facing.operation, facing.inputs[1].default_value = 'DOT_PRODUCT', [-v for v in way]
    links.new(spot.outputs['Normal'], facing.inputs[0])
    beam = beam.then('MULTIPLY', Sum(group, facing.outputs['Value']).then('MULTIPLY', 1.6, clamp=True))
    beam = beam.then('MULTIPLY', x.then('GREATER_THAN', 0.25))
    tint, end = nodes.new('ShaderNodeCombineXYZ'), nodes.new('NodeGroupOutput')
    for axis, share in zip('XYZ', (1.0, 0.78, 0.42)):
        links.new(beam.then('MULTIPLY', share * strength).socket, tint.inputs[axis])
    links.new(tint.outputs[0], end.inputs[0])

    for material in bpy.data.materials:
        tree = material.node_tree
        shader = tree.nodes['Principled BSDF']
        colour = shader.inputs['Emission']
        if colour.links and colour.links[0].from_node.type == 'VALTORGB':
            light, more = tree.nodes.new('ShaderNodeGroup'), tree.nodes.new('ShaderNodeVectorMath')
            light.node_tree, more.operation = group, 'MULTIPLY_ADD'
            fill = shader.inputs['Emission Strength'].default_value
            scaled = tree.nodes.new('ShaderNodeVectorMath')
            scaled.operation, scaled.inputs['Scale'].default_value = 'SCALE', 1 / fill
            tree.links.new(light.outputs[0], scaled.inputs[0])
            ramp = colour.links[0].from_socket
            tree.links.new(ramp, more.inputs[0])
            tree.links.new(scaled.outputs[0], more.inputs[1])
            tree.links.new(ramp, more.inputs[2])
            tree.links.new(more.outputs[0], colour)


def without_grain(space=4.0, colour=0.06):
    """Removes the grain from the light only, so that every seam stays sharp."""
    scene, layer = bpy.context.scene, bpy.context.view_layer
    for material in bpy.data.materials:  # things that glow a little don't count as lamps
        material.cycles.sample_as_light = material.name == 'lamp'
    for name in ('diffuse_direct', 'diffuse_indirect', 'diffuse_color', 'glossy_direct', 'glossy_indirect',
                 'glossy_color', 'emit', 'normal'):
        setattr(layer, 'use_pass_' + name, True)
    scene.use_nodes = True
    nodes, links = scene.node_tree.nodes, scene.node_tree.links
    nodes.clear()
    source = nodes.new('CompositorNodeRLayers')

    def mix(kind, one, two, clamp=False):
        node = nodes.new('CompositorNodeMixRGB')
        node.blend_type, node.use_clamp = kind, clamp
        links.new(one, node.inputs[1])
        links.new(two, node.inputs[2])
        return node.outputs[0]

    def grey(value):
        node = nodes.new('CompositorNodeRGB')
        node.outputs[0].default_value = (value, value, value, 1)
        return node.outputs[0]

    def blur(picture, guide, space, colour):
        node = nodes.new('CompositorNodeBilateralblur')
        node.iterations, node.sigma_space, node.sigma_color = 1, space, colour
        links.new(picture, node.inputs['Image'])
        links.new(guide, node.inputs['Determinator'])
        return node.outputs[0]
    light = blur(mix('ADD', source.outputs['DiffDir'], source.outputs['DiffInd']), source.outputs['DiffCol'], space,
                 colour)
    shine = mix('MULTIPLY', mix('ADD', source.outputs['GlossDir'], source.outputs['GlossInd']),
                source.outputs['GlossCol'])
    shine = blur(shine, shine, space / 2, 0.12)
    whole = mix('ADD', mix('ADD', mix('MULTIPLY', light, source.outputs['DiffCol']), shine), source.outputs['Emit'])
    halo = nodes.new('CompositorNodeBlur')  # around what glows by itself
    halo.filter_type, halo.size_x, halo.size_y = 'FAST_GAUSS', 44, 44
    links.new(mix('SUBTRACT', source.outputs['Emit'], grey(0.72), True), halo.inputs['Image'])
    whole = mix('ADD', whole, mix('MULTIPLY', halo.outputs[0], grey(1.5)))
    film = nodes.new('CompositorNodeCurveRGB')  # very bright colours stay below white
    film.inputs['White Level'].default_value = (2, 2, 2, 1)
    curve = film.mapping.curves[3]
    for x, y in ((0.10, 0.217), (0.25, 0.54), (0.40, 0.785), (0.60, 0.93)):
        curve.points.new(x, y)
    film.mapping.update()
    links.new(whole, film.inputs['Image'])
    alpha, end = nodes.new('CompositorNodeSetAlpha'), nodes.new('CompositorNodeComposite')
    alpha.mode = 'REPLACE_ALPHA'
    links.new(film.outputs[0], alpha.inputs['Image'])
    links.new(source.outputs['Alpha'], alpha.inputs['Alpha'])
    links.new(alpha.outputs[0], end.inputs['Image'])


def room(wide, high, wall, dado, floor, worn=False, patches=4):
    planks(wide, floor)
    for turn, side in ((0, 1), (90, -1)):  # the same wall twice, the left one mirrored
        with moved(turn=turn):
            paper(wide, high, wall, dado, side)
    frame(wide, high)
    if worn:
        wear(wide, high, wall, MENDS[:patches])
    else:
        lights(wide, high)


def planks(wide, colours, broad=0.34, long=1.36, step=0.02):
    """Padded boards, sewn together; no two neighbours are quite alike."""
    x, y = np.meshgrid(np.arange(0, wide + step, step), np.arange(0, wide + step, step))
    row = np.floor(y / broad)
    along = x / long + row * 0.37
    u, v = along % 1, (y / broad) % 1
    edge = np.minimum(np.minimum(u, 1 - u) * long, np.minimum(v, 1 - v) * broad)
    ground = sheet(x, -y, -0.022 * np.exp(-edge / 0.022), colours)
    ground.data.flip_normals()
    for share in (0.10, 0.20):
        ground.data.materials.append(felt(*blend(colours, LEATHER, share)))
    kind = (np.floor(along) * 7 + row * 5).astype(int) * 2654435761 // 65536 % 3
    ground.data.polygons.foreach_set('material_index', kind[:-1, :-1].ravel())


def strips(wide, high, low, colours, side, count=9, step=0.02):
    """A wall of padded cloth. Its seams end at the height low, where something else hides them. Side -1 runs left."""
    x, z = np.meshgrid(np.arange(0, wide + step, step), np.arange(0, high + step, step))
    net = sheet(side * x, -0.03 * np.abs(np.sin(np.pi * x / wide * count)) ** 0.5, z, colours)
    if side < 0:
        net.data.flip_normals()
    for i in range(1, count):
        stitches([(side * i * wide / count, -0.012, z) for z in (low, high - 0.1)], CREAM, 0.006, 0.05, 0.05)


def paper(wide, high, wall, dado, side, panels=6):
    """A wall with strips of cloth above a row of panels."""
    strips(wide, high, 0.95, wall, side)
    for i in range(panels):
        Pad((wide / panels - 0.01, 0.08, 0.66), dado, (side * (i + 0.5) * wide / panels, -0.03, 0.47), soft=0.035,
            puff=(0, 0.03, 0), seams=(Y,), piping=0.010, material=felt)
    for z, thick in ((0.85, 0.10), (0.08, 0.16)):
        block((wide, 0.13, thick), LEATHER, (side * wide / 2, -0.05, z), soft=0.04, material=felt)


@contextmanager
def garland():
    """Marks what is built inside. Things are taken without it, because they also hang on walls that have no garland."""
    known = set(bpy.data.objects)
    yield
    for thing in set(bpy.data.objects) - known:
        thing['garland'] = True


def lights(wide, high, bows=4, bulbs=4, deep=0.15):
    """A string of little lamps under the upper edge."""
    for turn, side in ((0, 1), (90, -1)):
        with garland(), moved(turn=turn):
            t = np.linspace(0, 1, 16)
            for bow in range(bows):
                x, z = side * (bow + t) * wide / bows, high - 0.16 - 4 * deep * t * (1 - t)
                cord(np.column_stack([x, np.full(16, -0.09), z]), 0.008, felt(*COCOA), closed=False)
                for i in range(bulbs):
                    share = (i + 0.5) / bulbs
                    spot = side * (bow + share) * wide / bows, -0.10, high - 0.20 - 4 * deep * share * (1 - share)
                    ball(spot, 0.042, glow(('#FFE9A0', '#FFC36A', '#FFB0A0')[(i + bow) % 3], 1.25), 1.25)
                ball((side * bow * wide / bows, -0.09, high - 0.15), 0.035, felt(*BRASS))


MENDS = (((0.62, -0.035, 1.42), 0, (0, 14), 0.30, TEAL), ((0.035, -2.35, 1.25), 90, (0, -10), 0.34, RED),
         ((1.15, -3.05, 0.012), 0, (-90, -12), 0.32, TEAL), ((2.55, -2.60, 0.012), 0, (-90, 24), 0.40, YELLOW))


def wear(wide, high, wall, mends, strand=2):
    """The damage of many years: loose wallpaper, a cobweb, and patches."""
    for turn, strip, low in ((0, 5, 1.55), (90, -8, 1.75)):  # paper that has come off, and hangs down
        with moved(turn=turn):
            x = (strip + 0.5) * wide / 9
            block((wide / 9 - 0.01, 0.02, high - low), ROPE, (x, -0.03, (high + low) / 2 - 0.06), soft=0.009,
                  material=felt)
            t, u = np.meshgrid(np.linspace(0, 1, 30), (-0.5, 0.5))
            curl = 5.2 * t
            sheet(x + u * wide / 9, -0.06 - 0.10 * (1 - np.cos(curl)) * (1 - 0.3 * t),
                  low + 0.10 * np.sin(curl) * (1 - 0.3 * t), blend(wall, CREAM, 0.5))
    for place, turn, tilt, size, colours in mends:
        with moved(place, turn, tilt=tilt):
            mend(size, colours)
    with moved((0.02, -0.02, high - 0.12)):
        web(0.62, strand)


def old_walls(wide, high, wall, dado, mends=MENDS[:2], strand=2):
    """Worn walls, without a floor."""
    for turn, side in ((0, 1), (90, -1)):
        with moved(turn=turn):
            paper(wide, high, wall, dado, side)
    frame(wide, high)
    wear(wide, high, wall, mends, strand)


def old_floor(wide, colours):
    """Worn boards with patches."""
    planks(wide, colours)
    for place, turn, tilt, size, cloth in MENDS[2:]:
        with moved(place, turn, tilt=tilt):
            mend(size, cloth)


def mend(size, colours):
    """A patch that is sewn on."""
    Pad((size, 0.024, size * 0.9), colours, soft=0.011, puff=(0, 0.008, 0), seams=(), material=felt)
    edge = np.array([(-1, -0.9), (1, -0.9), (1, 0.9), (-1, 0.9), (-1, -0.9)]) * size * 0.41
    stitches([(u, -0.022, v) for u, v in edge], CREAM, 0.007, 0.035, 0.024)


def web(reach, strand):
    """A cobweb in the corner, with its spider.

    The spider hangs from the strand with this number: 1 runs along the back wall, and 2 down the corner.
    """
    ends = [np.array(end) * reach for end in ((1, 0, 0), (0.66, -0.10, -0.66), (0.2, -0.2, -1), (0.10, -0.66, -0.66),
                                              (0, -1, 0))]
    rings = [[end * share * (0.92 if i % 2 else 1) for i, end in enumerate(ends)] for share in (0.35, 0.6, 0.85)]
    cords([[np.zeros(3), end] for end in ends] + rings, 0.005, felt(*CREAM), closed=False)
    foot = ends[strand] * 0.6
    cord([foot, foot - (0, 0, 0.42)], 0.004, felt(*CREAM), closed=False)
    spider = foot - (0, 0, 0.46)
    ball(spider, 0.055, felt(*COCOA))
    for side in (-1, 1):  # the legs spread to the left and right of the view, in front of the walls
        cords([[spider, spider + (0.03 + side * 0.056, -0.03 + side * 0.056, 0.055 - 0.03 * k),
                spider + (0.03 + side * 0.077, -0.03 + side * 0.077, 0.01 - 0.035 * k)] for k in range(4)], 0.008,
              felt(*COCOA), closed=False)
        ball(spider + (0.02 + side * 0.018, -0.05 + side * 0.015, 0.012), 0.016, felt(*CREAM))


def frame(wide, high, thick=0.20):
    """Cream leather and a brass cord around the whole room, as around the board."""
    for turn, side in ((0, 1), (90, -1)):
        with moved(turn=turn):
            block((wide + 2 * thick, thick, thick), LEATHER, (side * wide / 2, thick / 2 - 0.06, high), soft=0.08,
                  material=felt)
            cord([(0, -0.075, high - 0.08), (side * wide, -0.075, high - 0.08)], 0.022, felt(*BRASS), closed=False)
            block((thick, thick, high + 0.4), LEATHER, (side * (wide + thick / 2 - 0.02), thick / 2 - 0.06,
                                                        high / 2 - 0.10), soft=0.08, material=felt)
    block((wide + 2 * thick, thick, 0.34), LEATHER, (wide / 2, -wide - thick / 2 + 0.02, -0.13), soft=0.08,
          material=felt)
    block((thick, wide + 2 * thick, 0.34), LEATHER, (wide + thick / 2 - 0.02, -wide / 2, -0.13), soft=0.08,
          material=felt)
    cord([(0, -wide + 0.02, 0.02), (wide - 0.02, -wide + 0.02, 0.02), (wide - 0.02, 0, 0.02)], 0.022, felt(*BRASS),
         closed=False)
    for place in ((wide + thick / 2 - 0.02, -wide - thick / 2 + 0.02, 0.035), (-0.03, 0.03, high + 0.095)):
        ball(place, 0.075, felt(*BRASS), 0.5)
    edge, low = wide + thick, -0.13
    stitches([(-thick, -edge + 0.016, low), (edge - 0.1, -edge + 0.016, low)], THREADS, 0.008, 0.07, 0.05)
    stitches([(edge - 0.016, -edge + 0.1, low), (edge - 0.016, thick, low)], THREADS, 0.008, 0.07, 0.05)
