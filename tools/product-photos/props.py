"""What lies about on tables: paper, pencils, coffee and the like."""
import math
import random

import materials as m
from shapes import box, cord, place, rounded_rectangle, slab, soft, thing, turned

PAPER = '#f8f5ef'


def lay(stage, wide, high, at=(0, 0), turn=0, thick=0.0004, lift=0.0008, colour=PAPER, curl=0.0):
    """
    A printed piece that lies on the ground, and its whole face as the print area. Paper that was rolled or handled has
    corners that stand up a little, by up to `curl`.
    """
    steps = 30 if curl else 1
    points, faces = [], []
    for i in range((steps + 1) ** 2):
        u, v = (2 * part / steps - 1 for part in (i % (steps + 1), i // (steps + 1)))
        most = (0.2, 0.75, 0.5, 1.0)[(u > 0) + 2 * (v > 0)]
        points.append((u * wide / 2, v * high / 2, lift + thick + curl * most * abs(u) ** 2.5 * abs(v) ** 2.5))
    for i in range(steps * steps):
        corner = i // steps * (steps + 1) + i % steps
        faces.append((corner, corner + 1, corner + steps + 2, corner + steps + 1))
    sheet = thing(points, faces, m.paper(colour))
    sheet.data.use_auto_smooth = True
    solid = sheet.modifiers.new('thickness', 'SOLIDIFY')
    solid.thickness, solid.offset = thick, -1
    place(sheet, (*at, 0), (0, 0, turn))
    return lambda: stage.lying_area(wide, high, at, turn, lift + thick)


def pencil(at, turn, colour='#3f4a45', length=0.175):
    body = m.plain(colour, 0.4)
    place(turned([(0, 0), (0.0037, 0), (0.0037, length - 0.018)], body, 6), at, (0, 90, turn))
    tip = turned([(0.0037, length - 0.018), (0.001, length - 0.003)], m.plain('#d9b98d', 0.7), 24)
    lead = turned([(0.001, length - 0.003), (0, length)], m.plain('#2e2c2b', 0.5), 12)
    for part in (tip, lead):
        place(part, at, (0, 90, turn))


def coffee(at, radius=0.04):
    """A cup of coffee, seen from above."""
    white = m.plain('#f1ede5', 0.2)
    turned(
        soft(
            [
                (0, 0.003),
                (radius * 1.75, 0.004),
                (radius * 1.85, 0.013),
                (radius * 1.8, 0.014),
                (radius * 1.7, 0.007),
                (0, 0.005),
            ],
            0.002,
        ),
        white,
        at=at,
    )
    x, y, z = at
    turned(
        soft(
            [
                (0, 0.006),
                (radius * 0.6, 0.006),
                (radius, 0.055),
                (radius - 0.0025, 0.055),
                (radius * 0.6, 0.012),
                (0, 0.012),
            ],
            0.002,
        ),
        white,
        at=at,
    )
    turned([(0, 0.047), (radius * 0.95, 0.047)], m.plain('#5b3a22', 0.15), at=at)
    turned([(0, 0.0473), (radius * 0.86, 0.0471)], m.plain('#a9784c', 0.4), at=(x - 0.0006, y + 0.0004, z))
    cord(
        [
            (x + radius - 0.004, y, z + 0.045),
            (x + radius + 0.018, y - 0.004, z + 0.042),
            (x + radius + 0.012, y - 0.006, z + 0.022),
            (x + radius * 0.75, y - 0.002, z + 0.02),
        ],
        0.003,
        white,
    )


def envelope(at, wide, high, turn, colour='#c9a983'):
    """An envelope whose back lies on top."""
    x, y, paper = wide / 2, high / 2, m.kraft(colour, 0.02)
    slab([(x, y), (-x, y), (-x, -y), (x, -y)], 0.0007, paper, 0, at, (0, 0, turn))
    lid = [(x, y), (-x, y), (-x * 0.12, -y * 0.12), (0, -y * 0.2), (x * 0.12, -y * 0.12)]
    slab(lid, 0.0003, paper, 0, (at[0], at[1], at[2] + 0.0014), (0, 0, turn))


def open_book(wide=0.135, high=0.21):
    """Two pages that rise to the middle, with lines of print."""
    steps, page = 40, m.paper('#f3ecdd')
    rise = (
        lambda t: 0.016 + 0.006 * math.sin(math.pi * min(1, t * 1.15)) * (1 - t) - 0.013 * math.exp(-t * 26)
    )
    for side in (-1, 1):
        points = [
            (side * t * wide, y, rise(t))
            for t in (i / steps for i in range(steps + 1))
            for y in (-high / 2, high / 2)
        ]
        faces = [(2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1)[::side] for i in range(steps)]
        thing(points, faces, page)
        box(wide, high, 0.0145, m.paper('#e5dcc9'), 0.0005, (side * wide / 2, 0, 0.001))
    box(wide * 2 + 0.01, high + 0.01, 0.002, m.cloth('#5e7068', 1500, 0.0001, by='Object'), 0.001)
    ink = m.plain('#8d867a', 0.9)
    for line in range(24):
        if line % 8 != 7:
            left = -wide + 0.018
            words = slab(
                [
                    (left + 0.1 - 0.03 * (line % 8 == 6), 0.0007),
                    (left, 0.0007),
                    (left, -0.0007),
                    (left + 0.1 - 0.03 * (line % 8 == 6), -0.0007),
                ],
                0.0001,
                ink,
                0,
                (0, high / 2 - 0.025 - line * 0.0068, 0.0222),
            )
            words.visible_shadow = False


def tape(at, turn):
    """A cassette that lies beside its case."""
    shell = slab(
        rounded_rectangle(0.064, 0.1, 0.003), 0.009, m.plain('#3b3a3a', 0.35), 0.0008, at, (0, 0, turn)
    )
    parts = [
        slab(rounded_rectangle(0.04, 0.085, 0.003), 0.0003, m.paper('#efe7d6'), 0, (0.006, 0, 0.009)),
        slab(rounded_rectangle(0.014, 0.055, 0.005), 0.0003, m.plain('#2a2928', 0.2), 0, (0.006, 0, 0.0093)),
    ]
    for y in (-0.021, 0.021):
        parts.append(
            turned(
                [(0.0035, 0.0096), (0.0055, 0.0096), (0.0055, 0.0101), (0.0035, 0.0101)],
                m.plain('#f2efe8', 0.4),
                24,
                (0.006, y, 0),
            )
        )
    for part in parts:
        part.parent = shell


def fir(at, turn, length, seed):
    """A branch of a fir tree."""
    pick, green = random.Random(seed), [m.plain(c, 0.6) for c in ('#2f4a35', '#3b5a40', '#48694a')]
    points, faces = [], []
    count = 150
    for i in range(count):
        t, side = i / count, 1 if i % 2 else -1
        start = (t * length, 0, 0.002)
        angle, long = math.radians(side * pick.uniform(25, 70)), 0.016 * (1.1 - t * 0.5)
        end = (start[0] + long * math.cos(angle), long * math.sin(angle), pick.uniform(0, 0.007))
        wide = 0.0007
        points += [(start[0] - wide, start[1], start[2]), (start[0] + wide, start[1], start[2]), end]
        faces.append((3 * i, 3 * i + 1, 3 * i + 2))
    needles = thing(points, faces, green[seed % 3], smooth=False)
    cord([(0, 0, 0.002), (length, 0, 0.002)], 0.0011, m.plain('#6b4f37', 0.8), at=at, turn=(0, 0, turn))
    place(needles, at, (0, 0, turn))
