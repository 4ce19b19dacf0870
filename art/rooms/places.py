"""Measures what a character must know about a thing, in metres: the floor that it covers, where to stand to look at it,
and where to sit on it. The floor is that of all looks together, so that paths stay the same after a purchase.
"""
import bpy
import numpy as np
from mathutils import Matrix, Vector
from mathutils.geometry import convex_hull_2d

HEAD, ARM = 1.2, 0.35  # things that hang higher than her head aren't in her way
HOME = [3.05, -2.45]  # the floor is free there in every room, and nothing stands in front of it


def places(item, kinds, boxes):
    """Returns the note about an item. kinds holds its parts by look, and boxes(parts) returns the boxes around them."""
    shapes = [np.array(box) for things in kinds.values() for box in boxes(things)]
    in_the_way = [box[:, :2] for box in shapes if box[:, 2].min() < HEAD]
    note = {'ground': outline(np.concatenate(in_the_way)) if in_the_way else []}
    note['stand'] = beside(item, np.concatenate(shapes)[:, :2]) if shapes else upon(kinds['0'])
    if 'seat' in item:
        note['seat'] = {look: seat(item, things) for look, things in kinds.items()}
    return note


def outline(spots):
    spots = np.unique(spots.round(2), axis=0)
    return [spots[i].tolist() for i in convex_hull_2d([Vector(spot) for spot in spots])]


def to_viewer(spot):
    way = np.array(bpy.context.scene.camera.location)[:2] - spot
    return way / np.linalg.norm(way)


def beside(item, spots):
    """Returns a place beside a thing from which she can look at it: on the side where her face is visible and where the
    thing has its front, unless that is outside the room. The game leads her past other things that stand there.
    """
    middle = (spots.min(0) + spots.max(0)) / 2
    x, y = to_viewer(middle)
    turn = np.radians(item.get('turn', 0))
    way = np.array((-y, x))
    way *= np.sign(way @ (np.sin(turn), -np.cos(turn)))
    half = (spots.max(0) - spots.min(0)) / 2
    far = way * (min(half / abs(way)) + ARM)
    sides = [(middle + far).round(2).tolist(), (middle - far).round(2).tolist()]
    return next((side for side in sides if side[0] > 0 > side[1]), sides[0])


def upon(things):
    """Returns a place on a rug, nearer to the viewer than its middle, where a table may stand."""
    spots = np.array([thing.matrix_world @ Vector(corner) for thing in things for corner in thing.bound_box])[:, :2]
    middle, half = (spots.min(0) + spots.max(0)) / 2, (spots.max(0) - spots.min(0)).min() / 2
    return (middle + to_viewer(middle) * half * 0.7).round(2).tolist()


def seat(item, things, below=0.2, deep=0.2):
    """Returns where she sits on a thing. The room's file names a spot of the cushion and the direction. This function
    measures the cushion's edge, and the height just behind it: on a tub she sits on the rim, not in the water.
    """
    x, y, turn, behind = (*item['seat'], 0.1)[:4]
    frame = Matrix.Translation(item['place']) @ Matrix.Rotation(np.radians(item.get('turn', 0)), 4, 'Z')
    frame = frame @ Matrix.Translation((x, y, 0)) @ Matrix.Rotation(np.radians(turn), 4, 'Z')
    ahead = np.arange(0, 1, 0.01)
    heights = np.array([top(things, frame, far) for far in ahead])
    edge = ahead[heights > heights[0] - 0.1][-1]
    high = heights[(ahead > edge - deep) & (ahead <= edge)].max()
    print(item['name'], f'{high:.2f} high, ends after {edge:.2f}')
    spot = frame @ Vector((0, behind - edge, high - below))
    return [round(value, 2) for value in (*spot, item.get('turn', 0) + turn)]


def top(things, frame, far):
    """Returns the height at which she can sit there. Both of her legs must have something below them."""
    heights = {-0.12: [0], 0.12: [0]}
    for thing in (thing for thing in things if thing.type == 'MESH'):
        own = thing.matrix_world.inverted()
        down = own.to_3x3() @ Vector((0, 0, -1))
        for side, found in heights.items():
            met, spot, *_ = thing.ray_cast(own @ frame @ Vector((side, -far, 3)), down)
            found += [(thing.matrix_world @ spot).z] if met else []
    return min(max(found) for found in heights.values())
