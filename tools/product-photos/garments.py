"""Clothes: pieces of cloth that are cut, sewn together, and then lie as cloth lies."""

import hashlib
import math
import os
import random
import tempfile

import numpy as np
from mathutils import Vector
from mathutils.geometry import delaunay_2d_cdt

from draping import STEP, Drape
from shapes import thing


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


def coordinates(garment):
    values = np.empty(len(garment.data.vertices) * 3, np.float32)
    garment.data.vertices.foreach_get('co', values)
    return values


def unsewn(point):
    """For a piece that is sewn to nothing."""
    return True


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
    seams=(),
):
    """
    The upper side of a garment that lies on the ground: it rounds off to where it is sewn to the lower side, is `full` of
    so much cloth and air, and lies over the `folds` under it as softly as it is `stiff`. `seams` are lines across it that
    draw it in, as those of cuffs do.
    """
    points, faces, _ = piece(outline, gap)
    flat = np.array([tuple(p) for p in points])
    cloth = Drape(np.c_[flat, np.zeros(len(flat))], flat, faces, stiff)
    starts, ends = sewn_sides(outline, is_open)
    ground = heights(on) if on else lambda points: 0
    bulge = lambda far, wide: np.sqrt(1 - (1 - np.clip(far / wide, 0, 1)) ** 2)

    def lie(seconds):
        far = away_from(cloth.flat, starts, ends) if len(starts) else np.full(len(cloth.flat), 9.0)
        low = ground(cloth.flat) + base + full * bulge(far, full * 1.6)
        for seam in seams:
            drawn = away_from(
                cloth.flat, *(np.array([tuple(p)[:2] for p in part]) for part in (seam[:-1], seam[1:]))
            )
            low -= full * bulge(far, full * 1.6) * 0.7 * (1 - bulge(drawn, full * 2.2))
        low += ridges(cloth.flat, folds, wide) * np.clip(far / 0.03, 0, 1)

        def touch(at, before):
            deep = np.maximum(low - at[:, 2], 0)
            at[:, 2] += deep
            slide = at[:, :2] - before[:, :2]
            at[:, :2] -= slide * np.minimum(1, 3 * deep / (np.hypot(*slide.T) + 1e-12))[:, None]

        cloth.at[:, 2] = np.maximum(cloth.at[:, 2], low)
        cloth.run(seconds, touch)

    below = float(np.sum(ground(cloth.flat)))
    settled(
        cloth, lie, (0.25, 0.2, 0.08)[: finer + 1], folds, stiff, full, base, wide, len(starts), below, *seams
    )
    return made_of(cloth, material, thick)


def filled(outline, material, firm=4.0, stiff=0.018, gap=0.014, finer=2):
    """Two pieces sewn together all round, and filled."""
    flat, faces, count = piece(outline, gap)
    flat, faces = np.array([tuple(p) for p in flat]), np.array(faces)
    behind = np.concatenate([np.arange(count), np.arange(len(flat), 2 * len(flat) - count)])
    both = np.concatenate([flat, flat[count:]])
    height = np.concatenate(
        [np.zeros(count), np.full(len(flat) - count, 0.004), np.full(len(flat) - count, -0.004)]
    )
    cloth = Drape(np.c_[both, height], both, np.concatenate([faces, behind[faces[:, ::-1]]]), stiff)
    cloth.gravity = np.zeros(3)

    def press(at, before):
        a, b, c = at[cloth.faces].transpose(1, 0, 2)
        out = np.cross(b - a, c - a)
        push = np.stack(
            [np.bincount(cloth.faces.ravel(), np.repeat(out[:, k], 3), len(at)) for k in range(3)], 1
        )
        at += push / np.linalg.norm(push, axis=1)[:, None].clip(1e-12) * firm * STEP**2

    settled(cloth, lambda seconds: cloth.run(seconds, press), (0.6, 0.4, 0.15)[: finer + 1], firm, stiff)
    # Nothing keeps it from turning while it fills.
    (x, y), (u, v) = cloth.at[:, :2].T, cloth.flat.T
    turn = math.atan2((x * v - y * u).sum(), (x * u + y * v).sum())
    cloth.at[:, 0], cloth.at[:, 1] = (
        x * math.cos(turn) - y * math.sin(turn),
        x * math.sin(turn) + y * math.cos(turn),
    )
    return made_of(cloth, material)


def heights(things, cell=0.003):
    """How high things lie at points of the ground."""
    corners = np.concatenate([coordinates(made).reshape(-1, 3) for made in things])
    first = corners[:, :2].min(0) - 2 * cell
    place_of = lambda points: ((points - first) / cell).astype(int)
    grid = np.full(place_of(corners[:, :2].max(0)) + 3, -9.0)
    np.maximum.at(grid, tuple(place_of(corners[:, :2]).T), corners[:, 2])
    around = lambda: [np.roll(grid, way, side) for way in (-1, 1) for side in (0, 1)]
    # Between the points of coarse cloth it is as high as beside them.
    for _ in range(4):
        grid = np.where(grid > -9, grid, np.max(around(), 0))
    grid = np.where(grid > -9, grid, 0)
    for _ in range(3):
        grid = (grid + sum(around())) / 5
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
