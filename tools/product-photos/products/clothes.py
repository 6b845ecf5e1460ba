import math

from mathutils import Vector

import materials as m
from garments import curve, fall, finished, mirrored, sewn
from products import product
from sets import leaf_shadows, wall
from shapes import cord, place, soft, thing, turned

#: Half a shirt, from the neck down the shoulder, round the sleeve and along the side to the hem.
SHORT = (
    (0.205, 0.262),
    (0.385, 0.1),
    (0.305, 0.0),
    (0.245, 0.07),
    (0.252, -0.2, 0.24, -0.05),
    (0.255, -0.42),
    (0, -0.42),
)
NECK = 0.088


def shirt(arms, front_neck=0.215, back_neck=0.283):
    """The outlines of front and back."""
    return [
        mirrored(curve((0, neck), (NECK, 0.3, NECK * 0.85, neck), *arms)) for neck in (front_neck, back_neck)
    ]


def beyond(a, b, band=0.0):
    """How far a point lies on the one or the other side of a line, on either half of a shirt."""
    a, b = Vector(a), Vector(b)
    normal = Vector((a.y - b.y, b.x - a.x)).normalized()
    return lambda p: (Vector((abs(p.x), p.y)) - a).dot(normal) - band


def armhole(arms):
    """How far a point lies from the seam between the shoulder and the armpit."""
    seam = beyond(arms[0], arms[3])
    return lambda p: seam(p) + math.copysign(4 * max(0, arms[3][1] - p.y), seam(p))


def cuff(arms, band):
    """How far a point lies from the seam of a sleeve's end."""
    seam = beyond(arms[1], arms[2], -band)
    return lambda p: seam(p) + math.copysign(4 * max(0, arms[2][0] - 0.02 - abs(p.x)), seam(p))


def round_neck(width, low, band):
    """How far a point lies outside the band round the neck."""
    return lambda p: math.hypot(p.x / width, (p.y - 0.3) / (0.3 - low)) * (0.3 - low) - (0.3 - low) - band


def opening(arms):
    """Whether a point of the outline lies at the neck, the hem or the end of a sleeve."""
    end = beyond(arms[1], arms[2])
    return (
        lambda p: p.y < arms[-1][1] + 0.004
        or (abs(p.x) < NECK - 0.002 and p.y > 0.2)
        or (abs(end(p)) < 0.002 and abs(p.x) > arms[2][0] - 0.001 and p.y < arms[1][1] + 0.001)
    )


def hung(stage, arms, cloth, band=0.02, spare=0.015):
    """A shirt on a wooden hanger."""
    front, back = shirt(arms)
    seams = (
        round_neck(NECK, 0.215, 0.018),
        lambda p: p.y - arms[-1][1] - band,
        cuff(arms, band),
        armhole(arms),
    )
    made = sewn(front, back, opening(arms), cloth, seams=seams)
    shoulder = beyond((NECK, 0.3), arms[0])
    fall(
        made,
        42,
        lambda p: NECK - 0.004 < abs(p.x) < arms[0][0] - 0.012 and abs(shoulder(Vector((p.x, p.z)))) < 0.004,
        spare,
    )
    stage.product = [made, collar(made, cloth)]
    finished(made)
    hanger()
    return made


def collar(made, cloth, thick=0.0055, front_neck=0.215, back_neck=0.283):
    """The band round the neck, which lies where the cloth has come to lie."""
    ring = []
    for side, low in ((-1, front_neck), (1, back_neck)):
        for i in range(12):
            a = math.pi * (i + 0.5) / 12
            x, z = -side * math.cos(a) * (NECK + 0.003), 0.3 - math.sin(a) ** 0.8 * (0.3 - low + 0.005)
            hit, at, *_ = made.ray_cast(Vector((x, side * 0.3, z - 0.004)), Vector((0, -side, 0)))
            ring.append((x, (at.y if hit else 0) + side * thick * 0.25, z))
    band = cord(ring, thick, cloth, closed=True)
    band.parent = made
    return band


def hanger():
    """As much of a hanger as the neck shows."""
    wooden, steel = m.wood('#b98f62', '#8a6238', 1.5), m.metal('#b9b6b0', 0.25)
    cord(
        [(-NECK, 0, 0.284), (-0.045, 0, 0.301), (0, 0, 0.313), (0.045, 0, 0.301), (NECK, 0, 0.284)],
        0.006,
        wooden,
    )
    cord(
        [
            (0, 0, 0.315),
            (0, 0, 0.36),
            (0.022, 0, 0.378),
            (0.012, 0, 0.405),
            (-0.014, 0, 0.405),
            (-0.02, 0, 0.385),
        ],
        0.0021,
        steel,
    )


def before_a_wall(stage, paint, middle=0.0, wide=1.05, seed=4):
    """A hook on a sunny wall."""
    wall(m.plaster(paint), 0.045)
    place(
        turned(
            soft([(0, 0), (0.014, 0), (0.012, 0.05), (0.016, 0.06), (0, 0.062)], 0.004),
            m.wood('#a57c50', '#7c5732'),
        ),
        (0, 0.045, 0.398),
        (90, 0, 0),
    )
    stage.light((-1.5, -1.2, 1.0), (0, 0, 0), 0.55, 26)
    stage.light((1.7, -1.9, 0.3), (0, 0, 0), 1.6, 12, '#f2f4ff')
    leaf_shadows(stage, (0.47, 0.045, 0.36), (-1.3, -1.5, 1.3), watts=9, seed=seed)
    stage.camera((0, -wide * 85 / 36, middle), (0, 0, middle), 85)


def chest(stage, made, wide, high, top, depth=-0.012):
    x = wide / 2
    return stage.flat_area((-x, depth, top), (x, depth, top), (x, depth, top - high), (-x, depth, top - high))


@product('T-shirt on a hanger', 't-shirt kids-wear', 'tee cotton clothes', 'fabric')
def tshirt_worn(stage):
    made = hung(stage, SHORT, m.jersey())
    before_a_wall(stage, '#d6cfc3', -0.005, 0.93)
    return chest(stage, made, 0.27, 0.35, 0.15)


@product('Tote bag', 'tote-bag', 'shopper canvas cotton shopping', 'fabric', styles=['shopping-bag'])
def tote(stage):
    x, top, low = 0.19, 0.1, -0.3
    sides = [Vector(p) for p in ((x, top), (x, low), (-x, low), (-x, top))]
    canvas = m.cloth('#efe7d6', 900, 0.0003, uneven=0.035)
    made = sewn(sides, sides, lambda p: p.y > top - 0.001 and abs(p.x) < x - 0.001, canvas, air=0.018)
    fall(made, 40, lambda p: p.z > top - 0.004 and 0.07 < abs(p.x) < 0.1, 0.012)
    stage.product = [finished(made, 0.0014)]
    for y in (-0.013, 0.013):
        stage.product.append(
            strap(
                [
                    (-0.085, y, 0.05),
                    (-0.083, y, 0.12),
                    (-0.05, y * 0.7, 0.28),
                    (-0.012, y * 0.4, 0.39),
                    (0, y * 0.3, 0.404),
                    (0.012, y * 0.4, 0.39),
                    (0.05, y * 0.7, 0.28),
                    (0.083, y, 0.12),
                    (0.085, y, 0.05),
                ],
                0.026,
                canvas,
            )
        )
    before_a_wall(stage, '#cfd3ca', 0.055, 0.82, 5)
    return chest(stage, made, 0.22, 0.25, 0.015, -0.015)


def strap(points, wide, material):
    """A flat band that faces the camera."""
    steps, line = 16, []
    for a, b in zip(points, points[1:]):
        line += [Vector(a).lerp(Vector(b), i / steps) for i in range(steps)]
    line.append(Vector(points[-1]))
    for _ in range(40):
        line = [line[0]] + [(a + 2 * b + c) / 4 for a, b, c in zip(line, line[1:], line[2:])] + [line[-1]]
    edge = []
    for before, here, after in zip(line[:1] + line, line, line[1:] + line[-1:]):
        way = (after - before).normalized()
        across = Vector((way.z, 0, -way.x)) * wide / 2
        edge += [here - across, here + across]
    faces = [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(line) - 1)]
    made = thing(edge, faces, material, uvs=[(p.x, p.z) for p in edge])
    solid = made.modifiers.new('thickness', 'SOLIDIFY')
    solid.thickness, solid.offset = 0.002, 0
    return made
