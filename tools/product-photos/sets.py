"""Places where products stand, with the light that belongs there."""
import math
import random

from mathutils import Matrix, Vector

import materials as m
from shapes import box, cord, place, soft, thing, turned


def floor(material, size=6.0, z=0.0):
    """A ground that goes on beyond the photo."""
    s = size / 2
    return thing([(-s, -s, z), (s, -s, z), (s, s, z), (-s, s, z)], [(0, 1, 2, 3)], material)


def wall(material, y=0.9, size=8.0):
    s = size / 2
    return thing([(-s, y, -s), (s, y, -s), (s, y, s), (-s, y, s)], [(0, 1, 2, 3)], material)


def planks(light, dark, width=0.14, count=9, length=3.2):
    """A table of boards along the x axis, each cut from another place of the tree."""
    for i in range(count):
        shade = 1 - 0.05 * (i * 7 % 3)
        wooden = m.wood(m.shades(light, shade)[0], m.shades(dark, shade)[0], size=0.9)
        board = box(length, width - 0.0012, 0.03, wooden, 0.0012)
        piece = Vector((i * 1.37, i * width, i * 0.31))
        board.data.transform(Matrix.Translation(piece))
        board.location = Vector((0, (i - count // 2) * width, -0.03)) - piece


def leaf(length, width, material, bend=0.25):
    """A leaf that grows along x, folded along its middle."""
    steps = 10
    points, faces = [], []
    for i in range(steps + 1):
        t = i / steps
        half = width / 2 * math.sin(math.pi * t**0.8) ** 0.9 + 0.0001
        drop = -bend * length * t * t
        points += [
            (t * length, -half, drop + half * 0.35),
            (t * length, 0, drop),
            (t * length, half, drop + half * 0.35),
        ]
    for i in range(steps):
        a = i * 3
        faces += [(a, a + 3, a + 4, a + 1), (a + 1, a + 4, a + 5, a + 2)]
    return thing(points, faces, material)


def twig(at, turn, length=0.4, leaves=16, size=0.055, colour='#7f9683', seed=1, wide=0.5, lies=False):
    """A twig with leaves on both sides. It grows along x before it is turned, and bows down unless it lies."""
    pick = random.Random(seed)
    green = [m.plain(c, 0.55, Sheen=0.3) for c in m.shades(colour, 0.88, 1.0, 1.1)]
    bow = lambda t: Vector(
        (t * length, math.sin(t * 2.2) * length * 0.12, 0 if lies else -length * 0.18 * t * t)
    )
    parts = [cord([bow(t / 5) for t in range(6)], size * 0.026, m.plain('#8a7355', 0.7))]
    for i in range(leaves):
        t = 0.12 + 0.88 * i / leaves
        grown = leaf(
            size * (1.05 - 0.45 * t) * pick.uniform(0.85, 1.15),
            size * wide * (1.05 - 0.4 * t),
            pick.choice(green),
            0.12 if lies else pick.uniform(0.05, 0.35),
        )
        lift = pick.uniform(-24, -9) if lies else pick.uniform(-25, 10)
        place(grown, bow(t), (pick.uniform(-30, 30), lift, (1 if i % 2 else -1) * pick.uniform(38, 68)))
        parts.append(grown)
    root = thing([(0, 0, 0)], [], green[0])
    for part in parts:
        part.parent = root
    return place(root, at, turn)


def sprig(at, turn, length, leaves=16, size=0.035, seed=1):
    """A twig that lies on the ground."""
    return twig((*at, 0.004), (0, 0, turn), length, leaves, size, seed=seed, lies=True)


def vase(at, colour='#cfc4b3', height=0.2, twigs=5, seed=2, green='#7f9683'):
    """A vase with twigs in it, for the background."""
    pick = random.Random(seed)
    profile = [
        (0, 0),
        (0.35, 0),
        (0.5, 0.3),
        (0.42, 0.72),
        (0.2, 0.92),
        (0.24, 1.0),
        (0.17, 0.98),
        (0.14, 0.9),
        (0, 0.88),
    ]
    turned(soft([(r * height, z * height) for r, z in profile], height * 0.12), m.stone(colour, 0.4), at=at)
    for i in range(twigs):
        twig(
            Vector(at) + Vector((0, 0, height * 0.9)),
            (pick.uniform(-180, 180), pick.uniform(-88, -48), i * 360 / twigs + pick.uniform(-20, 20)),
            height * pick.uniform(1.4, 2.2),
            18,
            height * 0.3,
            green,
            seed * 10 + i,
        )


def patch_of_sun(stage, onto, degrees=24):
    """A low sun that meets the wall alone: on what stands before it, its edge would be hard."""
    sun = stage.light((-1.5, -1.2, 1.5), onto, 0.05, 12, '#ffdfb8')
    sun.data.spread = math.radians(degrees)
    # A narrow light is as much brighter as its cone is smaller.
    half = sun.data.spread / 2
    sun.data.energy *= (math.tan(half) - half) / math.tan(half)


def books(at, colours, turn=0.0, size=(0.2, 0.14), seed=3):
    """A pile of cloth-bound books."""
    pick, z = random.Random(seed), at[2]
    for colour in colours:
        thick = pick.uniform(0.018, 0.032)
        angle = turn + pick.uniform(-7, 7)
        wide, deep = size[0] * pick.uniform(0.9, 1), size[1] * pick.uniform(0.9, 1)
        box(
            wide - 0.006,
            deep - 0.006,
            thick - 0.004,
            m.paper('#ece4d4'),
            0.0005,
            (at[0], at[1], z + 0.002),
            (0, 0, angle),
        )
        for under in (0, thick - 0.002):
            box(
                wide,
                deep,
                0.002,
                m.linen(colour, 2600),
                0.0007,
                (at[0], at[1], z + under),
                (0, 0, angle),
            )
        z += thick
    return z


def window_light(stage, to=(0, 0, 0.05), watts=11, side=-1):
    """A wide window on one side and a pale wall on the other: soft, and nearly even on what faces the camera."""
    stage.light((side * 1.1, -1.5, 1.2), to, 1.4, watts)
    stage.light((-side * 1.6, -1.1, 0.8), to, 1.6, watts * 0.45, '#f2f4ff')


def table_scene(stage, wood=('#bd9a70', '#8f6c48'), paint='#d9d2c6', behind='vase'):
    """A wooden table before a bright wall, with something of a home out of focus."""
    planks(*wood)
    wall(m.plain(paint, 0.9), 0.75)
    if 'vase' in behind:
        vase((-0.2, 0.5, 0), '#b9ac99', 0.14)
    if 'books' in behind:
        books((0.2, 0.45, 0), ['#7b8f86', '#d8c7ad', '#a8603f'], 12)
    window_light(stage)
    patch_of_sun(stage, (0.1, 0.7, 0.25))


def stand_scene(stage, ground='#d8d2c8', paint='#cfd6d0', behind=''):
    """A plain ledge before a painted wall, with a patch of sun on it."""
    floor(m.stone(ground, 0.5))
    wall(m.plain(paint, 0.9), 0.55)
    if 'vase' in behind:
        vase((0.2, 0.36, 0), '#e3dccf', 0.13, seed=5)
    window_light(stage)
    patch_of_sun(stage, (-0.05, 0.55, 0.2))


def look_at(stage, wide, height=0.05, lens=100, above=0.09, aside=0.0, aperture=5):
    """Sees what stands at the middle of the table, `wide` metres across."""
    away = wide * lens / 36
    stage.camera((aside, -away, height + above), (0, 0, height), lens, away - 0.035, aperture)


def from_above(stage, field, lens=90):
    """Sees what lies on the ground, `field` metres across, in the light of one window on the upper left."""
    stage.camera((0, 0, field * lens / 36), (0, 0, 0), lens, upright=False)
    k = field / 0.4
    stage.light((-0.95 * k, 0.75 * k, 0.85 * k), (0, 0, 0), 0.26 * k, 10 * k * k)
    stage.light((0.9 * k, -0.3 * k, 1.3 * k), (0, 0, 0), 1.2 * k, 3.2 * k * k, '#f2f4ff')


def from_the_side(stage, field, up=0.0, watts=230, at=(-3.4, 1.5, 1.45)):
    """Sees what lies on the ground, `field` metres across, in the low light of a window on the left."""
    stage.camera((0, up, field * 2.5), (0, up, 0), 90, upright=False)
    k = field / 0.95
    stage.light(Vector(at) * k, (0, 0, 0), 0.9 * k, watts * k * k)
    stage.light((1.7 * k, -0.8 * k, 2.2 * k), (0, 0, 0), 2 * k, 6 * k * k, '#f2f4ff')


def peg(up):
    """A wooden peg in the wall, which here is the ground."""
    oak = m.wood('#b58d5f', '#86603a')
    profile = [(0, 0), (0.0085, 0), (0.0085, 0.04), (0.014, 0.045), (0.014, 0.056), (0, 0.057)]
    turned(soft(profile, 0.003), oak, at=(0, up, 0))
