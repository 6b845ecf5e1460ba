import math

import numpy as np

import materials as m
from draping import STEP, Drape, hinges
from garments import line, piece, ridges, settled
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
    wide, high, turn = 0.158, 0.238, 9
    front = packed(wide, high)
    foil = m.plain('#efe9dd', 0.42, Specular=0.35)
    sides = []
    for side in (1, -1):
        points = front.at * (1, side, 1)
        sides.append(thing(points.tolist(), front.faces[:, ::side].tolist(), foil))
        place(sides[-1], turn=(0, 0, turn))
    table_scene(stage, ('#a58461', '#74573b'), '#c9cfc6', 'vase')
    stage.light((-1.0, -0.25, 0.5), (0, 0, 0.1), 0.3, 6)
    look_at(stage, 0.34, 0.115, above=0.05)
    x, low, top = 0.05, 0.052, 0.165
    on_front = lambda across, up: front.at[np.hypot(*(front.flat - (across, up)).T).argmin()]
    return stage.flat_area(*on(sides[0], *(on_front(*p) for p in ((-x, top), (x, top), (x, low), (-x, low)))))


def packed(wide, high, seal=0.008, deep=0.033, firm=4.1):
    """The front of a bag that stands on its fold: flat where it is sealed, and pressed out by what is in it."""
    half, closed = wide / 2, high * 0.78
    notch = [(half, high - 0.024), (half - 0.003, high - 0.0255), (half, high - 0.027)]
    side = [(half - 0.004, high), (half, high - 0.004), *notch, (half, 0)]
    outline = line((0, high), *side, (0, 0), *((-x, z) for x, z in reversed(side)))
    flat, faces, _ = piece(outline, 0.0065)
    flat = np.array([tuple(p) for p in flat])
    standing = np.c_[flat[:, 0], np.full(len(flat), -0.0004), flat[:, 1]]
    cloth = Drape(standing, flat, faces, 0.011)
    cloth.gravity = np.zeros(3)
    # Its lower edge keeps its length while it bows to the front.
    share = np.linspace(0, 1, 400)
    bow = deep * 1.12 * (1 - share**2) ** 1.25
    reach = np.concatenate([[0], np.cumsum(np.sqrt(np.maximum((half / 399) ** 2 - np.diff(bow) ** 2, 0)))])

    def press(at, before):
        across, up = cloth.flat.T
        a, b, c = at[cloth.faces].transpose(1, 0, 2)
        out = np.cross(b - a, c - a)
        push = np.stack(
            [np.bincount(cloth.faces.ravel(), np.repeat(out[:, k], 3), len(at)) for k in range(3)], 1
        )
        push *= (np.sign(-push[:, 1]) / np.linalg.norm(push, axis=1).clip(1e-12))[:, None]
        full = np.clip((closed - up) / (closed * 0.9), 0, 1)
        at += push * (full * firm * STEP**2)[:, None]
        # What is in it lies heaviest at the foot and in the middle.
        most = deep * 1.15 * np.clip(1 - (across / (half - seal)) ** 2, 0, 1) ** 1.25 * (1 - (1 - full) ** 2)
        at[:, 1] = np.clip(at[:, 1], -0.0004 - most, -0.0004)
        at[(np.abs(across) > half - seal) | (up > closed), 1] = -0.0004
        foot = up < 1e-6
        at[foot, 0] = np.sign(across[foot]) * np.interp(np.abs(across[foot]) / half, share, reach)
        at[foot, 1] = -np.interp(np.abs(across[foot]) / half, share, bow) - 0.0004
        at[foot, 2] = 0
        at[:, 2] = np.maximum(at[:, 2], 0)

    settled(cloth, lambda seconds: cloth.run(seconds, press), (0.5, 0.25, 0.1), wide, high, seal, deep, firm)
    ends, _ = hinges(cloth.faces)
    ends = np.concatenate([ends, ends[:, ::-1]])
    for _ in range(14):
        around = np.bincount(ends[:, 0], cloth.at[ends[:, 1], 1]) / np.bincount(ends[:, 0])
        cloth.at[:, 1] = (cloth.at[:, 1] + around) / 2
    across, up = cloth.flat.T
    creases = []
    for side in (-1, 1):
        for x, z, to_x, to_z, much in (
            (0.068, 0.012, 0.03, 0.045, 0.0022),
            (0.07, 0.03, 0.048, 0.075, 0.0016),
            (0.071, 0.085 + 0.01 * side, 0.045, 0.1, 0.0013),
            (0.071, 0.14, 0.035, 0.118 + 0.008 * side, 0.0018),
            (0.066, 0.176, 0.03, 0.14, 0.0022),
            (0.045 + 0.01 * side, 0.182, 0.02, 0.155, 0.0014),
        ):
            creases.append((side * x, z, side * to_x, to_z, much, side * 0.004))
    cloth.at[:, 1] -= 0.6 * ridges(cloth.flat, creases, 0.0042)
    for ridge in (closed + 0.012, closed + 0.016):
        cloth.at[:, 1] -= 0.0012 * np.exp(-(((up - ridge) / 0.0011) ** 2))
    return cloth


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
    return stage.lying_area(0.1, 0.07, (0.014, -0.004), -6, 0.0502, 0.0052)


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
