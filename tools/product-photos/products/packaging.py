import math

import materials as m
from products import product
from sets import floor, from_above, look_at, planks, sprig, stand_scene, table_scene, wall
from shapes import bars, box, circle, cord, on, place, rounded_rectangle, slab, thing, turned


@product('Gift box', 'box', 'package present shipping', 'cardboard', fit='cover')
def box_(stage):
    wide, deep, high = 0.2, 0.15, 0.07
    board = m.kraft('#e9dfcd', 0.012)
    turn = 24
    box(wide, deep, high - 0.02, board, 0.0012, turn=(0, 0, turn))
    lid = box(wide + 0.004, deep + 0.004, 0.026, board, 0.0014, (0, 0, high - 0.026), (0, 0, turn))
    planks('#b9936a', '#87633f')
    stage.light((-0.9, 0.4, 1.3), (0, 0, 0), 0.9, 16)
    stage.light((1.2, -1.2, 1.0), (0, 0, 0), 1.2, 8, '#f2f4ff')
    sprig((-0.26, 0.14), 18, 0.2, 16, 0.04)
    stage.camera((0, -0.21, 0.97), (0, 0.004, 0.035), 90, upright=False, aperture=8)
    x, y = wide / 2 - 0.012, deep / 2 - 0.012
    return stage.flat_area(*on(lid, (-x, y, 0.026), (x, y, 0.026), (x, -y, 0.026), (-x, -y, 0.026)))


@product('Paper gift bag', 'paper-bag', 'shop present carrier kraft', 'paper', styles=['gift-bag'])
def paper_gift_bag(stage):
    wide, deep, high, turn = 0.2, 0.09, 0.25, 12
    lean = lambda z: 0.012 * z / high - deep / 2
    body = bag(wide, deep, high, lean, m.kraft('#efe6d6', 0.012))
    string = m.cloth('#d9c7a8', 3000, 0.0002, by='Object', uneven=0)
    for y in (-deep / 2 + 0.01, deep / 2 - 0.01):
        handle = [
            (-0.045, 0, -0.03),
            (-0.043, 0, 0.03),
            (0, -0.004, 0.072),
            (0.043, 0, 0.03),
            (0.045, 0, -0.03),
        ]
        cord([(x, y + dy, high + z) for x, dy, z in handle], 0.0022, string).parent = body
    place(body, turn=(0, 0, turn))
    stand_scene(stage, '#d9cdbd', '#c9d0c8', 'vase')
    look_at(stage, 0.42, 0.155, above=0.06)
    x, low, top = 0.083, 0.03, high - 0.045
    return stage.flat_area(
        *on(body, (-x, lean(top), top), (x, lean(top), top), (x, lean(low), low), (-x, lean(low), low))
    )


def bag(wide, deep, high, lean, material):
    """A standing paper bag whose sides are folded in; `lean` is where its front stands at a height."""
    x, rows, points, faces = wide / 2, 24, [], []
    for i in range(rows + 1):
        z, fold = high * i / rows, 0.03 * (i / rows) ** 1.5
        front = lean(z)
        points += [
            (-x, front, z),
            (x, front, z),
            (x - fold, 0, z),
            (x, -front, z),
            (-x, -front, z),
            (-x + fold, 0, z),
        ]
    for i in range(rows):
        faces += [(i * 6 + k, i * 6 + (k + 1) % 6, i * 6 + 6 + (k + 1) % 6, i * 6 + 6 + k) for k in range(6)]
    made = thing(points, faces, material, smooth=False)
    solid = made.modifiers.new('thickness', 'SOLIDIFY')
    solid.thickness = 0.0004
    return made


@product('Pouch', 'pouch chip-bag', 'coffee tea snack bag zip', 'paper')
def pouch(stage):
    wide, high, steps = 0.15, 0.22, 170
    row = steps + 1
    points, faces = [], []
    for side in (-1, 1):
        first = len(points)
        for i in range(row * row):
            u, v = i % row / steps * 2 - 1, i // row / steps
            points.append((u * wide / 2, side * bulge(u, v), v * high))
        for i in range(steps * steps):
            at = first + i // steps * row + i % steps
            faces.append((at, at + 1, at + row + 1, at + row)[::-side])
    thing(points, faces, m.kraft('#ece3d2', 0.012))
    table_scene(stage, ('#a58461', '#74573b'), '#c9cfc6', 'vase')
    stage.light((-0.9, -0.35, 0.5), (0, 0, 0.1), 0.25, 3)
    look_at(stage, 0.34, 0.115, above=0.04)
    x, low, top = 0.05, 0.05, 0.158
    return stage.flat_area((-x, -0.014, top), (x, -0.014, top), (x, -0.03, low), (-x, -0.03, low))


def bulge(u, v):
    """Half a pouch's thickness, across and up: its sides and its top are sealed, below it stands on a fold."""
    sealed = min(1, max(0, (0.92 - abs(u)) / 0.035)) * min(1, max(0, (0.87 - v) / 0.02))
    full = 0.003 + 0.036 * max(0, 1 - v / 0.87) ** 0.8 * (1 - min(1, abs(u) / 0.92) ** 3)
    fold = 0.0022 * math.exp(-(((v - 0.06 - 0.11 * u * u) / 0.008) ** 2))
    creases = 0.0007 * math.sin(v * 31 + u * 5) * abs(u) ** 3
    zipped = 0.0011 * (math.exp(-(((v - 0.8) / 0.005) ** 2)) + math.exp(-(((v - 0.775) / 0.005) ** 2)))
    return 0.0006 + sealed * (full - fold + creases) + zipped


@product('Hang tag', 'tag label', 'price label clothes gift', 'cardboard', fit='cover')
def flat_hang_tag(stage):
    wide, high, cut = 0.055, 0.1, 0.012
    outline = [
        (wide / 2, -high / 2),
        (wide / 2, high / 2 - cut),
        (wide / 2 - cut, high / 2),
        (cut - wide / 2, high / 2),
        (-wide / 2, high / 2 - cut),
        (-wide / 2, -high / 2),
    ]
    slab(outline, 0.0011, m.kraft('#f1ebdf', 0.012), 0.0002, (0, -0.012, 0.0035), (0, 0, 7))
    hole = (-0.0047, 0.0262)
    turned(
        [(0.0022, 0), (0.0042, 0), (0.0042, 0.0006), (0.0022, 0.0006)],
        m.metal('#b89a6a', 0.3),
        at=(*hole, 0.0047),
    )
    slab(circle(0.0023, 24), 0.0001, m.plain('#4a3b2c'), 0, (*hole, 0.0047))
    string = m.cloth('#b8976a', 5000, 0.0002, by='Object', uneven=0)
    for ends in ((0.012, 0.07), (-0.02, 0.085)):
        cord(
            [
                (*hole, 0.0052),
                (hole[0] + ends[0] * 0.2, 0.045, 0.006),
                (ends[0], ends[1], 0.003),
                (ends[0] * 3, 0.14, 0.002),
            ],
            0.0008,
            string,
        )
    floor(m.linen('#cdbfa9'))
    from_above(stage, 0.15)
    return stage.lying_area(0.049, 0.066, (0.0012, -0.022), 7, 0.0046)


@product('Label on a parcel', 'label sticker', 'sticker package shipping shop', 'paper', fit='cover')
def flat_label(stage):
    box(0.21, 0.16, 0.05, m.kraft('#c7a47a'), 0.0015, (0, 0, 0), (0, 0, -6))
    string = m.cloth('#e3d5b9', 5000, 0.0002, by='Object', uneven=0)
    turn = math.radians(-6)
    tight = ((-0.081, 0), (-0.081, 0.047), (-0.0797, 0.0504), (-0.076, 0.0512), (-0.03, 0.0512))
    for x in (-0.078,):
        cord(
            [
                (x * math.cos(turn) - y * math.sin(turn), x * math.sin(turn) + y * math.cos(turn), z)
                for y, z in (*tight, *((-y, z) for y, z in reversed(tight)))
            ],
            0.001,
            string,
        )
    slab(
        rounded_rectangle(0.1, 0.07, 0.005),
        0.00012,
        m.paper('#f8f5ee'),
        0,
        (0.014, -0.004, 0.0501),
        (0, 0, -6),
    )
    planks('#a98b69', '#7d6145')
    sprig((-0.14, 0.1), -18, 0.16, 14, 0.034)
    from_above(stage, 0.27)
    return stage.lying_area(0.1, 0.07, (0.014, -0.004), -6, 0.0502)


@product('Sign', 'sign', 'shop board hanging door', 'paper', fit='cover')
def sign(stage):
    wide, high = 0.5, 0.36
    box(wide, 0.018, high, m.plain('#f1ece2', 0.55), 0.003, (0, -0.16, -high / 2))
    frame = m.wood('#6e5038', '#4a3423', 0.8)
    bars(wide, high, 0.02, 0.03, frame, (0, -0.16, 0), 0.002)
    iron = m.plain('#2c2a28', 0.5, Metallic=0.6)
    cord([(-0.34, -0.16, 0.33), (0.34, -0.16, 0.33)], 0.008, iron)
    for x in (-0.2, 0.2):
        cord([(x, -0.16, 0.2), (x, -0.16, 0.33)], 0.0035, iron)
    wall(m.plaster('#cfc3b1'), 0.04)
    stage.light((-1.6, -1.7, 1.6), (0, 0, 0), 0.9, 60)
    stage.light((1.8, -2.2, 0.4), (0, 0, 0), 1.6, 26, '#f2f4ff')
    stage.light((-1.5, -1.2, 1.5), (0.2, 0, 0.2), 0.1, 40, '#ffdfb8')
    stage.camera((0, -2.3, 0.05), (0, 0, 0.05), 90)
    x, z = wide / 2, high / 2
    return stage.flat_area((-x, -0.169, z), (x, -0.169, z), (x, -0.169, -z), (-x, -0.169, -z))
