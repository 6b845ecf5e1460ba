"""Clothes: two pieces of cloth sewn together, which then fall as cloth falls."""

import hashlib
import math
import os
import random
import tempfile

import bpy
import numpy as np
from mathutils import Vector
from mathutils.geometry import delaunay_2d_cdt

from draping import Drape
from shapes import place, thing


def curve(*points, steps=14):
    """A line through points; a point of four numbers bends the way to it: (x, y, bent towards x, y)."""
    line = [Vector(points[0][:2])]
    for before, point in zip(points, points[1:]):
        start, end = Vector(before[:2]), Vector(point[:2])
        if len(point) == 2:
            line.append(end)
            continue
        pull = Vector(point[2:])
        line += [
            (1 - t) ** 2 * start + 2 * t * (1 - t) * pull + t * t * end
            for t in (i / steps for i in range(1, steps + 1))
        ]
    return line


def line(*points):
    """Straight from point to point."""
    return [Vector(p) for p in points]


def mirrored(half):
    """The whole of an outline, of which one half is given from the middle of the neck to the middle of the hem."""
    return half + [Vector((-p.x, p.y)) for p in reversed(half) if abs(p.x) > 1e-6]


def both_halves(half):
    """A line from the left to the right, given from the middle on."""
    return [Vector((-p.x, p.y)) for p in reversed(half[1:])] + half


def either_side(line):
    """A line of the right half, and of the left."""
    return line, [Vector((-p.x, p.y)) for p in line]


def evenly(outline, gap):
    """The same line, closed, with a point every so often; its corners stay."""
    points = []
    for start, end in zip(outline, outline[1:] + outline[:1]):
        count = max(1, round((end - start).length / gap))
        points += [start.lerp(end, i / count) for i in range(count)]
    return points


def piece(outline, gap):
    """A flat piece: its points, its triangles, and how many of the points lie on the outline."""
    border = evenly(outline, gap)
    low, high = [[f(p[i] for p in border) for i in (0, 1)] for f in (min, max)]
    pick, inside = random.Random(5), []
    rows = int((high[1] - low[1]) / gap / 0.87) + 1
    for row in range(rows):
        for column in range(int((high[0] - low[0]) / gap) + 2):
            point = Vector((low[0] + (column + row % 2 / 2) * gap, low[1] + row * gap * 0.87))
            point += Vector((pick.uniform(-0.15, 0.15), pick.uniform(-0.15, 0.15))) * gap
            if within(point, border) and min((point - b).length_squared for b in border) > (gap * 0.6) ** 2:
                inside.append(point)
    count = len(border)
    points, _, faces, *_ = delaunay_2d_cdt(
        border + inside, [(i, (i + 1) % count) for i in range(count)], [], 1, 1e-7
    )
    return points, faces, count


def within(point, outline):
    inside = False
    for a, b in zip(outline, outline[1:] + outline[:1]):
        if (a.y > point.y) != (b.y > point.y) and point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x:
            inside = not inside
    return inside


def sewn(front, back, is_open, material, gap=0.013, air=0.012, seams=()):
    """
    Front and back of a garment, sewn along their outlines but where it `is_open`: at the neck, the hem and the sleeves.
    It lies in the plane of x and z, as if it hung; the front looks at the camera. Each of the `seams` tells how far a
    point is from a line of stitches, and on which side of it.
    """
    points, faces, places, shared = [], [], [], {}
    for side, outline in ((-1, front), (1, back)):
        flat, triangles, count = piece(outline, gap)
        number = []
        for i, p in enumerate(flat):
            key = (round(p.x, 5), round(p.y, 5)) if i < count and not is_open(p) else None
            if key in shared:
                number.append(shared[key])
                continue
            away = min((p - b).length for b in flat[:count])
            number.append(len(points))
            points.append((p.x, side * (0 if key else 0.002 + air * min(1, away / 0.06) ** 0.5), p.y))
            places.append(p)
            if key:
                shared[key] = number[-1]
        faces += [tuple(number[i] for i in triangle[::-side]) for triangle in triangles]
    made = thing(points, faces, material, uvs=[tuple(p) for p in places])
    for name, pair in zip(('seams', 'more seams'), (seams[:2], seams[2:4])):
        layer = made.data.uv_layers.new(name=name)
        for loop in made.data.loops:
            layer.data[loop.index].uv = [seam(places[loop.vertex_index]) for seam in pair] + [1] * (
                2 - len(pair)
            )
    return made


def fall(garment, frames, held=None, spare=0.02, pressure=0.0, weight=1.0, stiff=12, layers=False):
    """
    Lets it fall for so many frames. `held` says which points stay where they are; `spare` is how much more cloth there is
    than room, which is what makes folds; `pressure` fills it, and `layers` keeps its layers apart where it is folded.
    """
    cloth = garment.modifiers.new('cloth', 'CLOTH')
    settings, meets = cloth.settings, cloth.collision_settings
    settings.quality, settings.mass, settings.air_damping = 4, 0.18, 2
    settings.tension_stiffness = settings.compression_stiffness = stiff
    settings.shear_stiffness, settings.bending_stiffness = stiff * 0.6, 0.35
    settings.tension_damping = settings.compression_damping = settings.shear_damping = 8
    settings.shrink_min = -spare
    settings.effector_weights.gravity = weight
    settings.use_pressure, settings.uniform_pressure_force = pressure > 0, pressure
    meets.use_collision, meets.use_self_collision = False, layers
    meets.self_distance_min = 0.002
    if held:
        group = garment.vertex_groups.new(name='held')
        group.add([v.index for v in garment.data.vertices if held(garment.matrix_world @ v.co)], 1, 'REPLACE')
        settings.vertex_group_mass = 'held'
    kept = settled_file(garment, frames, spare, pressure, weight, stiff, layers)
    if os.path.exists(kept):
        garment.modifiers.clear()
        garment.data.vertices.foreach_set('co', np.load(kept))
        return
    for frame in range(1, frames + 1):
        bpy.context.scene.frame_set(frame)
    keep(garment)
    np.save(kept, coordinates(garment))


def coordinates(garment):
    values = np.empty(len(garment.data.vertices) * 3, np.float32)
    garment.data.vertices.foreach_get('co', values)
    return values


def settled_file(garment, *settings):
    """Falling takes minutes: how a garment came to lie is kept for the next photo of it."""
    folder = os.path.join(tempfile.gettempdir(), 'settled-cloth')
    os.makedirs(folder, exist_ok=True)
    held = [len(v.groups) for v in garment.data.vertices]
    facts = coordinates(garment).tobytes() + repr((held, settings)).encode()
    return os.path.join(folder, hashlib.sha1(facts).hexdigest() + '.npy')


def keep(garment):
    """Takes the cloth as it lies now for its own shape."""
    settled = garment.evaluated_get(bpy.context.evaluated_depsgraph_get())
    mesh = bpy.data.meshes.new_from_object(settled)
    garment.modifiers.clear()
    garment.data = mesh
    bpy.context.scene.frame_set(1)


def finished(garment, thick=0.0011):
    """Smooth between its points, and as thick as cloth is."""
    smooth = garment.modifiers.new('smooth', 'SUBSURF')
    smooth.levels, smooth.render_levels = 0, 1
    solid = garment.modifiers.new('thickness', 'SOLIDIFY')
    solid.thickness, solid.offset = thick, 0
    return garment


def relief(wide, high, material, folds=0.008, lift=0.005, outline=None, turn=0, steps=420, seed=3):
    """Cloth that lies on the ground as it was let go: soft folds, and edges that touch the ground."""
    across, down = np.meshgrid(np.linspace(-0.5, 0.5, steps) * wide, np.linspace(0.5, -0.5, steps) * high)
    chance = np.random.RandomState(seed)
    height = sum(
        share * creases(chance, across, down, long, short)
        for share, long, short in (
            (0.5, 0.5, 0.13),
            (0.35, 0.11, 0.36),
            (0.25, 0.3, 0.06),
            (0.12, 0.05, 0.12),
        )
    )
    inside = np.ones((steps, steps), bool) if outline is None else inside_of(outline, across, down)
    edge = rim(inside, wide / steps)
    height = lift * np.clip(edge / 0.012, 0, 1) ** 0.5 + folds * height * np.clip(edge / 0.05, 0.25, 1)
    number = np.full((steps, steps), -1)
    number[inside] = np.arange(inside.sum())
    points = np.stack([across[inside], down[inside], height[inside]], 1)
    corners = np.stack([number[:-1, :-1], number[1:, :-1], number[1:, 1:], number[:-1, 1:]], -1).reshape(
        -1, 4
    )
    faces = corners[(corners >= 0).all(1)].tolist()
    made = thing(points.tolist(), faces, material, uvs=points[:, :2].tolist())
    solid = made.modifiers.new('thickness', 'SOLIDIFY')
    solid.thickness = 0.0015
    return place(made, turn=(0, 0, turn))


def creases(chance, across, down, long, short):
    """Soft ridges of 0 to 1, so long and so short, in a few directions."""
    total = 0
    for _ in range(5):
        angle, phase = chance.uniform(0, math.pi), chance.uniform(0, 6.3, 3)
        a, b = (
            across * math.cos(angle) + down * math.sin(angle),
            down * math.cos(angle) - across * math.sin(angle),
        )
        bend = 0.5 * np.sin(a / long * 2.1 + phase[0]) + 0.3 * np.sin(a / long * 4.7 + phase[1])
        ridge = 1 - np.abs(np.sin(b / short * 1.6 + bend + phase[2]))
        total = total + ridge**3 * (0.5 + 0.5 * np.sin(a / long * 3 + phase[1]))
    return total / 5


def inside_of(outline, across, down):
    inside = np.zeros(across.shape, bool)
    for (ax, ay), (bx, by) in zip(outline, outline[1:] + outline[:1]):
        crosses = (ay > down) != (by > down)
        inside ^= crosses & (across < (bx - ax) * (down - ay) / ((by - ay) or 1e-9) + ax)
    return inside


def rim(inside, step, most=48):
    """How far each point is from the edge of the cloth, as far as that matters."""
    far, left = np.zeros(inside.shape), np.pad(inside, 1)
    for _ in range(most):
        far += left[1:-1, 1:-1] * step
        left = left & np.roll(left, 1, 0) & np.roll(left, -1, 0) & np.roll(left, 1, 1) & np.roll(left, -1, 1)
    return far


def sewn_sides(outline, is_open):
    """The parts of an outline where front and back are sewn together, as the beginnings and the ends of short lines."""
    starts = np.array([tuple(p)[:2] for p in outline])
    ends = np.roll(starts, -1, 0)
    shut = [not is_open(Vector(middle)) for middle in (starts + ends) / 2]
    return starts[shut], ends[shut]


def away_from(points, starts, ends):
    """How far each point is from the nearest of these lines."""
    nearest = np.full(len(points), 9.0)
    for start, end in zip(starts, ends):
        way = end - start
        share = np.clip(((points - start) @ way) / max(way @ way, 1e-12), 0, 1)
        nearest = np.minimum(nearest, np.hypot(*(points - start - share[:, None] * way).T))
    return nearest


def ridges(points, lines, wide=0.009):
    """Folds of what lies underneath: (x, y, x, y, height, and how far it bows aside)."""
    height = np.zeros(len(points))
    for ax, ay, bx, by, high, bow in lines:
        start, way = np.array((ax, ay)), np.array((bx - ax, by - ay))
        long = np.hypot(*way)
        way = way / long
        along = (points - start) @ way / long
        aside = (points - start) @ np.array((-way[1], way[0])) - bow * 4 * along * (1 - along)
        fades = np.clip(np.sin(np.clip(along, 0, 1) * math.pi), 0, 1) ** 0.7
        height = np.maximum(height, high * fades * np.exp(-((aside / wide) ** 2)))
    return height


def soft_folds(count, low, high, seed, most=0.0035, long=0.14):
    """Folds as they come when a garment is put down, in the space between two corners."""
    pick, lines = random.Random(seed), []
    for _ in range(count):
        x, y = pick.uniform(low[0], high[0]), pick.uniform(low[1], high[1])
        turn, half, lift = pick.uniform(0, math.pi), pick.uniform(long * 0.3, long), pick.uniform(0.3, 1)
        across, up, bow = math.cos(turn) * half, math.sin(turn) * half, pick.uniform(-0.15, 0.15) * long
        lines.append((x - across, y - up, x + across, y + up, most * lift, bow))
    return lines


def laid(
    outline,
    is_open,
    material,
    folds,
    *,
    stiff=0.014,
    gap=0.014,
    full=0.0026,
    finer=2,
    base=0.0006,
    wide=0.009,
    on=(),
    thick=0.0011,
):
    """
    The upper side of a garment that lies on the ground: it rounds off to where it is sewn to the lower side, is `full` of
    so much cloth and air, and lies over the `folds` under it as softly as it is `stiff`.
    """
    points, faces, _ = piece(outline, gap)
    flat = np.array([tuple(p) for p in points])
    cloth = Drape(np.c_[flat, np.zeros(len(flat))], flat, faces, stiff)
    starts, ends = sewn_sides(outline, is_open)
    ground = heights(on) if on else lambda points: 0

    def lie(seconds):
        far = away_from(cloth.flat, starts, ends) if len(starts) else np.full(len(cloth.flat), 9.0)
        low = ground(cloth.flat) + base + full * np.sqrt(1 - (1 - np.clip(far / (full * 1.6), 0, 1)) ** 2)
        low += ridges(cloth.flat, folds, wide) * np.clip(far / 0.03, 0, 1)

        def touch(at, before):
            deep = np.maximum(low - at[:, 2], 0)
            at[:, 2] += deep
            slide = at[:, :2] - before[:, :2]
            at[:, :2] -= slide * np.minimum(1, 3 * deep / (np.hypot(*slide.T) + 1e-12))[:, None]

        cloth.at[:, 2] = np.maximum(cloth.at[:, 2], low)
        cloth.run(seconds, touch)

    settled(cloth, lie, (0.25, 0.2, 0.08)[: finer + 1], folds, stiff, full, base, wide, len(on))
    return made_of(cloth, material, thick)


def heights(things, cell=0.003):
    """How high things lie at points of the ground."""
    corners = np.concatenate([coordinates(made).reshape(-1, 3) for made in things])
    first = corners[:, :2].min(0) - 2 * cell
    place_of = lambda points: ((points - first) / cell).astype(int)
    grid = np.zeros(place_of(corners[:, :2].max(0)) + 3)
    np.maximum.at(grid, tuple(place_of(corners[:, :2]).T), corners[:, 2])
    for _ in range(2):
        grid = (grid + sum(np.roll(grid, way, side) for way in (-1, 1) for side in (0, 1))) / 5
    return lambda points: grid[tuple(np.clip(place_of(points), 0, np.array(grid.shape) - 1).T)]


def settled(cloth, move, times, *settings):
    """
    Lets cloth move for each of these times, with four triangles in place of one in between. That takes a while: how it
    came to lie is kept for the next photo of it.
    """
    facts = cloth.at.tobytes() + cloth.flat.tobytes() + repr((times, settings)).encode()
    folder = os.path.join(tempfile.gettempdir(), 'settled-cloth')
    os.makedirs(folder, exist_ok=True)
    file = os.path.join(folder, hashlib.sha1(facts).hexdigest() + '.npz')
    if os.path.exists(file):
        found = np.load(file)
        cloth.at, cloth.flat, cloth.faces = found['at'], found['flat'], found['faces']
        return
    for time in times:
        if time is not times[0]:
            cloth.refine()
        move(time)
    cloth.smooth()
    np.savez(file, at=cloth.at, flat=cloth.flat, faces=cloth.faces)


def made_of(cloth, material, thick=0.0011):
    """Cloth as a thing, as thick as it is."""
    made = thing(cloth.at.tolist(), cloth.faces.tolist(), material, uvs=cloth.flat.tolist())
    solid = made.modifiers.new('thickness', 'SOLIDIFY')
    solid.thickness, solid.offset = thick, 0
    return made


def aside(line, by):
    """The same line, so far to its left."""
    ways = [(after - before).normalized() for before, after in zip(line[:1] + line, line[1:] + line[-1:])]
    return [point + Vector((-way.y, way.x)) * by for point, way in zip(line, ways)]


def tape(points, wide, material, thick=0.0016, turned=0, steps=12):
    """A flat band that lies along points (x, y, z); at its end it is `turned` by so many degrees."""
    line = [Vector(points[0])]
    for a, b in zip(points, points[1:]):
        line += [Vector(a).lerp(Vector(b), (i + 1) / steps) for i in range(steps)]
    for _ in range(steps * 4):
        line[1:-1] = [(a + 2 * b + c) / 4 for a, b, c in zip(line, line[1:], line[2:])]
    edge, uvs, gone = [], [], 0.0
    for i, (before, here, after) in enumerate(zip(line[:1] + line, line, line[1:] + line[-1:])):
        way, turn = (after - before).normalized(), math.radians(turned) * (i / (len(line) - 1)) ** 1.5
        flat = Vector((-way.y, way.x, 0)).normalized()
        across = (flat * math.cos(turn) + way.cross(flat) * math.sin(turn)) * wide / 2
        gone += (here - before).length
        for share in (-1, -0.92, 0, 0.92, 1):
            edge.append(here + across * share)
            uvs.append((share * wide / 2, gone))
    rows = range(len(line) - 1)
    faces = [(5 * i + k + 1, 5 * i + k + 6, 5 * i + k + 5, 5 * i + k) for i in rows for k in range(4)]
    made = thing(edge, faces, material, uvs=uvs)
    solid = made.modifiers.new('thickness', 'SOLIDIFY')
    solid.thickness, solid.offset = thick, 0
    return made
