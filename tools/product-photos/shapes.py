"""Things with a body. Sizes are in metres; z is up, and the camera stands on the side of negative y."""

import math

import bpy
from mathutils import Vector


def thing(points, faces, material, smooth=True, uvs=None):
    """A mesh; `uvs` has a point of the unwrapped material for each point of the mesh."""
    mesh = bpy.data.meshes.new('thing')
    mesh.from_pydata([tuple(p) for p in points], [], faces)
    if uvs:
        layer = mesh.uv_layers.new()
        for loop in mesh.loops:
            layer.data[loop.index].uv = uvs[loop.vertex_index]
    mesh.polygons.foreach_set('use_smooth', [smooth] * len(mesh.polygons))
    mesh.materials.append(material)
    made = bpy.data.objects.new('thing', mesh)
    bpy.context.collection.objects.link(made)
    return made


def place(made, at=(0, 0, 0), turn=(0, 0, 0)):
    """Puts a thing somewhere, turned by degrees round x, y and z."""
    made.location = at
    made.rotation_euler = [math.radians(angle) for angle in turn]
    bpy.context.view_layer.update()
    return made


def rounded(made, radius, steps=4):
    """Breaks the edges: nothing real is sharp."""
    bevel = made.modifiers.new('bevel', 'BEVEL')
    bevel.width, bevel.segments, bevel.limit_method = radius, steps, 'ANGLE'
    bevel.angle_limit = math.radians(40)
    bevel.harden_normals = True
    made.data.use_auto_smooth = True
    return made


def box(width, depth, height, material, edge=0.001, at=(0, 0, 0), turn=(0, 0, 0)):
    """A box that stands on its place."""
    x, y = width / 2, depth / 2
    points = [(a, b, c) for c in (0, height) for a, b in ((-x, -y), (x, -y), (x, y), (-x, y))]
    faces = [(3, 2, 1, 0), (4, 5, 6, 7), (0, 1, 5, 4), (1, 2, 6, 5), (2, 3, 7, 6), (3, 0, 4, 7)]
    return place(rounded(thing(points, faces, material), edge), at, turn)


def bars(wide, high, border, depth, material, at, edge=0.0012):
    """Four bars round an opening in the x-z plane, each with its grain along it."""
    x, y, z = at
    for side in (-1, 1):
        long = wide + 2 * border
        box(long, depth, border, material, edge, (x, y, z + side * (high + border) / 2 - border / 2))
        box(
            high,
            depth,
            border,
            material,
            edge,
            (x + side * (wide + border) / 2 + border / 2, y, z),
            (0, -90, 0),
        )


def slab(outline, height, material, edge=0.0005, at=(0, 0, 0), turn=(0, 0, 0)):
    """A flat piece cut along an outline of (x, y) points, counted anticlockwise."""
    count = len(outline)
    points = [(x, y, z) for z in (0, height) for x, y in outline]
    sides = [(i, (i + 1) % count, count + (i + 1) % count, count + i) for i in range(count)]
    faces = [tuple(reversed(range(count))), tuple(range(count, 2 * count)), *sides]
    made = thing(points, faces, material, smooth=edge > 0)
    return place(rounded(made, edge, 3) if edge else made, at, turn)


def rounded_rectangle(width, height, radius, steps=10):
    """The outline of a card with round corners, anticlockwise."""
    outline = []
    for corner, (x, y) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1))):
        for step in range(steps + 1):
            angle = math.radians(90 * (corner + step / steps))
            outline.append(
                (
                    x * (width / 2 - radius) + radius * math.cos(angle),
                    y * (height / 2 - radius) + radius * math.sin(angle),
                )
            )
    return outline


def circle(radius, steps=96):
    return [
        (radius * math.cos(2 * math.pi * i / steps), radius * math.sin(2 * math.pi * i / steps))
        for i in range(steps)
    ]


def turned(profile, material, steps=160, at=(0, 0, 0), turn=(0, 0, 0)):
    """What a lathe makes of a profile of (radius, height) points, from the bottom up."""
    count = len(profile)
    points = [
        (r * math.cos(2 * math.pi * i / steps), r * math.sin(2 * math.pi * i / steps), z)
        for i in range(steps)
        for r, z in profile
    ]
    faces = [
        (i * count + k, (i + 1) % steps * count + k, (i + 1) % steps * count + k + 1, i * count + k + 1)
        for i in range(steps)
        for k in range(count - 1)
    ]
    return place(thing(points, faces, material), at, turn)


def soft(profile, radius, steps=6):
    """A profile with its corners rounded."""
    points = [Vector(p) for p in profile]
    out = [tuple(points[0])]
    for before, corner, after in zip(points, points[1:], points[2:]):
        reach = min(radius, (before - corner).length / 2.01, (after - corner).length / 2.01)
        start = corner + (before - corner).normalized() * reach
        end = corner + (after - corner).normalized() * reach
        for step in range(steps + 1):
            t = step / steps
            out.append(tuple((1 - t) ** 2 * start + 2 * t * (1 - t) * corner + t * t * end))
    return [*out, tuple(points[-1])]


def cord(points, radius, material, closed=False, at=(0, 0, 0), turn=(0, 0, 0)):
    """A round cord, wire or handle through points."""
    return place(cords([points], radius, material, closed), at, turn)


def cords(lines, radius, material, closed=False, fine=24):
    """Cords of one kind as one thing, each through points of its own."""
    curve = bpy.data.curves.new('cord', 'CURVE')
    curve.dimensions, curve.bevel_depth = '3D', radius
    curve.bevel_resolution, curve.resolution_u = fine // 3, fine
    curve.use_fill_caps = True
    for points in lines:
        spline = curve.splines.new('BEZIER')
        spline.bezier_points.add(len(points) - 1)
        spline.use_cyclic_u = closed
        for knot, point in zip(spline.bezier_points, points):
            knot.co, knot.handle_left_type, knot.handle_right_type = point, 'AUTO', 'AUTO'
    curve.materials.append(material)
    made = bpy.data.objects.new('cord', curve)
    bpy.context.collection.objects.link(made)
    return made


def on(made, *points):
    """Points of a thing as points of the room."""
    return [made.matrix_world @ Vector(p) for p in points]
