import math

import materials as m
from products import product
from sets import books, twig, vase, wall
from shapes import bars, box, cord, on, place, soft, thing, turned


def room(stage, paint='#dcd5ca', wide=1.3, height=0.0, lens=85, plant=None):
    """A sunny wall, seen straight on; `wide` metres of it fill the photo. A plant reaches into it from one side."""
    wall(m.plaster(paint), 0)
    k = wide / 1.3
    stage.light((-1.5 * k, -1.5 * k, 1.2 * k), (0, 0, 0), 0.9 * k, 34 * k * k)
    stage.light((1.7 * k, -1.9 * k, 0.3 * k), (0, 0, 0), 1.6 * k, 22 * k * k, '#f2f4ff')
    stage.light((-1.5 * k, -1.5 * k, 1.3 * k), (0, 0, 0), 0.12 * k, 11 * k * k, '#ffdfb8')
    if plant:
        side, low = plant
        for i in range(4):
            twig(
                (side * 0.53 * wide, -0.05 - 0.02 * i, low * wide),
                (25 * i, -62 + 14 * i, 90 + side * 90),
                0.26 * wide,
                15,
                0.05 * wide,
                seed=20 + i,
            )
    stage.camera((0, -wide * lens / 36, height), (0, 0, height), lens)


def framed(stage, wide, high, frame, border=0.018, mat=0.0, depth=0.022, at=(0, 0)):
    """A print in a frame on the wall, whose print area is all that the frame leaves free."""
    x, z = at
    bars(wide, high, border, depth, frame, (x, -depth / 2 - 0.003, z))
    box(wide, 0.004, high, m.paper('#f7f4ed'), 0, (x, -0.008, z - high / 2))
    w, h, y = wide / 2 - mat, high / 2 - mat, -0.0101
    return lambda: stage.flat_area((x - w, y, z + h), (x + w, y, z + h), (x + w, y, z - h), (x - w, y, z - h))


def sideboard(height, vase_at, books_at=None, seed=2):
    """A shelf under the picture with a few things on it."""
    top = box(3, 0.3, 0.035, m.wood('#b08d66', '#84643f'), 0.002, (0, -0.15, height - 0.035))
    vase((vase_at, -0.15, height), '#d9d0c2', 0.15, seed=seed)
    if books_at is not None:
        pile = books((books_at, -0.14, height), ['#8a9a8f', '#e0d2bb', '#a5654a'], 4)
        turned(
            soft([(0, 0), (0.03, 0), (0.034, 0.03), (0.03, 0.03), (0.026, 0.006), (0, 0.006)], 0.002),
            m.stone('#efe8db'),
            at=(books_at, -0.14, pile),
        )
    return top


@product('Poster on a wall', 'poster wall-art', 'frame print art living room', 'paper', fit='cover')
def poster_wall(stage):
    area = framed(stage, 0.5, 0.7, m.wood('#d2b48c', '#b18f64', 1.2), at=(0, 0.06))
    sideboard(-0.42, -0.43, 0.4)
    room(stage, '#d9d6cc', 1.16, -0.02)
    return area()


@product('Black frame', 'wall-art poster', 'picture print art gallery', 'paper')
def flat_frame_black(stage):
    area = framed(stage, 0.4, 0.5, m.plain('#1d1c1b', 0.4), 0.014)
    room(stage, '#d5c5b3', 0.74, plant=(1, -0.4))
    return area()


@product('Oak frame', 'wall-art poster', 'wood picture print art', 'paper')
def flat_frame_oak(stage):
    area = framed(stage, 0.4, 0.5, m.wood('#c9a676', '#a07c50', 1.2), 0.016, 0.055)
    room(stage, '#c9d1c8', 0.74, plant=(-1, -0.4))
    return area()


@product(
    'Canvas',
    'canvas wall-art',
    'painting print stretched art',
    'fabric',
    fit='cover',
    look={'shade': 1, 'highlight': 0.1, 'texture': 0.6, 'displace': 0, 'ink': 0.03},
)
def canvas(stage):
    wide, high, deep = 0.6, 0.45, 0.035
    box(
        wide,
        deep,
        high,
        m.cloth('#f6f2ea', 1300, 0.0002, by='Object', uneven=0.01),
        0.0025,
        (0, -deep / 2 - 0.004, 0.05 - high / 2),
    )
    sideboard(-0.34, 0.475, -0.38, 6)
    room(stage, '#cfc9be', 1.06, -0.03)
    y, x = -deep - 0.0042, wide / 2
    return stage.flat_area(
        (-x, y, 0.05 + high / 2), (x, y, 0.05 + high / 2), (x, y, 0.05 - high / 2), (-x, y, 0.05 - high / 2)
    )


@product('Flag', 'flag', 'banner pennant cloth wall', 'fabric', fit='cover')
def flat_flag(stage):
    wide, high = 0.9, 0.6
    ripple = lambda u, v: (
        0.02 * math.sin(u * 17 + v * 2.5) * v**0.7
        + 0.008 * math.sin(u * 39 - v * 5 + 1) * v
        - 0.03
        - 0.012 * v
    )
    hung(wide, high, ripple, m.cloth('#f4f1ea', 1300, 0.0002, uneven=0.01))
    brass = m.metal('#b08d57', 0.3)
    cord(
        [(-0.52, -0.024, high / 2 + 0.004), (0.52, -0.024, high / 2 + 0.004)],
        0.008,
        m.wood('#8a6a4a', '#5f462f', 1.5),
    )
    for side in (-1, 1):
        place(
            turned(soft([(0, 0), (0.014, 0), (0.016, 0.012), (0.008, 0.026), (0, 0.028)], 0.004), brass),
            (side * 0.52, -0.024, high / 2 + 0.004),
            (0, side * 90, 0),
        )
    nail = (0, -0.012, high / 2 + 0.13)
    head = [(0, -0.012), (0.003, -0.012), (0.003, 0.004), (0.007, 0.005), (0, 0.008)]
    place(turned(soft(head, 0.001), brass), nail, (90, 0, 0))
    for side in (-1, 1):
        cord([(side * 0.5, -0.024, high / 2 + 0.01), nail], 0.002, m.plain('#cbb691', 0.9))
    room(stage, '#c8b9a6', 1.25, 0.03, plant=(1, -0.42))
    x, z = wide / 2, high / 2
    return stage.flat_area((-x, -0.025, z), (x, -0.025, z), (x, -0.03, -z), (-x, -0.03, -z))


def hung(wide, high, depth, material, steps=150):
    """Cloth that hangs from its upper edge; `depth` says how far it stands off the wall, across and down."""
    row = steps + 1
    places = [(i / steps, j / steps) for j in range(row) for i in range(row)]
    points = [((u - 0.5) * wide, depth(u, v), (0.5 - v) * high) for u, v in places]
    faces = [
        (j * row + i, (j + 1) * row + i, (j + 1) * row + i + 1, j * row + i + 1)
        for j in range(steps)
        for i in range(steps)
    ]
    made = thing(points, faces, material, uvs=[(u * wide, v * high) for u, v in places])
    solid = made.modifiers.new('thickness', 'SOLIDIFY')
    solid.thickness = 0.0012
    return made


@product('Billboard', 'billboard', 'outdoor advertising street', 'paper', fit='cover')
def flat_billboard(stage):
    wide, high = 6.0, 3.0
    steel = m.plain('#5d6265', 0.5, Metallic=0.4)
    box(wide + 0.24, 0.3, high + 0.24, steel, 0.02, (0, 0.05, -0.12))
    box(wide, 0.02, high, m.paper('#f4f2ec'), 0, (0, -0.106, 0))
    for x in (-1.7, 1.7):
        box(0.28, 0.28, 4, steel, 0.02, (x, 0.3, -4.1))
    # The lamps shine up from the walkway: above the board, the sun would throw their shadows on it.
    box(wide + 0.1, 0.62, 0.05, steel, 0.01, (0, -0.5, -0.42))
    for x in (-2.7, -0.9, 0.9, 2.7):
        cord([(x, 0, -0.4), (x, -0.78, -0.4)], 0.03, steel)
    for x in (-2.2, -0.75, 0.75, 2.2):
        cord([(x, -0.76, -0.4), (x, -0.8, -0.26)], 0.022, steel)
        box(0.36, 0.14, 0.1, steel, 0.015, (x, -0.8, -0.28), (35, 0, 0))
    sky(stage)
    stage.camera((0, -19, -2.6), (0, 0, 1.05), 78)
    x, y = wide / 2, -0.117
    return stage.flat_area((-x, y, high), (x, y, high), (x, y, 0), (-x, y, 0))


def sky(stage):
    """A late afternoon with a few clouds over far hills."""
    above = m.Material('#000000', 1.0, 0.0, **{'Emission Strength': 0.75})
    height = above.node('SeparateXYZ', Vector=above.place((1, 1, 0.05))).outputs['Z']
    clouds = above.noise(0.045, 5, above.place((1, 1, 3.2)), 0.3)
    blue = above.ramp(height, (0, '#f3d9bd'), (0.45, '#b9cbd3'), (1, '#7fa6c4'))
    white = above.ramp(clouds, (0.5, '#000000'), (0.72, '#8f8a86'))
    above.links.new(above.both(blue, white, 'SCREEN'), above.surface.inputs['Emission'])
    thing(
        [(-60, 80, -6), (60, 80, -6), (60, 80, 60), (-60, 80, 60)], [(0, 1, 2, 3)], above.made
    ).location.z = -6
    for away, haze, low in ((78, '#a3aab0', -2.6), (74, '#7f8a8b', -4.6)):
        ridge = [
            (
                x,
                away,
                low + 0.9 * math.sin(x * 0.11 + away) + 0.35 * math.sin(x * 0.31) + 0.1 * math.sin(x * 1.7),
            )
            for x in range(-60, 61)
        ]
        hills = [(60, away, -20), (-60, away, -20)]
        thing(ridge + hills, [tuple(range(len(ridge) + 2))], m.lit(haze, 0.75), smooth=False)
    stage.light((-14, -16, 14), (0, 0, 1), 4, 9000, '#ffe3bd')


@product('Skateboard', 'skateboard snowboard', 'deck sport street', 'paper', fit='cover')
def flat_skateboard(stage):
    wide, long = 0.21, 0.8
    board = deck(wide, long)
    screw = m.metal('#6f6f70', 0.35)
    for end in (-1, 1):
        for x in (-0.021, 0.021):
            for z in (0.2, 0.255):
                head = turned(soft([(0, 0), (0.0042, 0), (0.0042, 0.0008), (0, 0.0012)], 0.0005), screw, 24)
                head.parent = board
                place(head, (x, bent(x, end * z, wide), end * z), (90, 0, 0))
    ground = -0.43
    # It is turned first, and then leans straight back.
    board.rotation_mode = 'ZYX'
    lean = (-6, 0, 27)
    place(board, (-0.035, -0.13, 0), lean)
    lowest = min((board.matrix_world @ point.co).z for point in board.data.vertices)
    place(board, (-0.035, -0.13, ground - lowest + 0.002), lean)
    planks_at(ground)
    vase((0.29, -0.12, ground), '#d9d0c2', 0.2, seed=5)
    room(stage, '#c5ccc6', 0.96, -0.01)
    x, z = wide / 2 - 0.003, 0.178
    return stage.flat_area(
        *on(board, *((a, bent(a, b, wide), b) for a, b in ((-x, z), (x, z), (x, -z), (-x, -z))))
    )


def planks_at(ground):
    """A wooden floor in front of the wall."""
    boards = m.wood('#b9976f', '#8a6a48', 1.2)
    for i in range(6):
        box(4, 0.138, 0.02, boards, 0.001, (i * 0.37, -0.07 - 0.14 * i, ground - 0.02))


def bent(x, z, wide):
    """How far the underside of a board lies behind its middle: its sides and both of its ends are bent up."""
    kick = max(0, abs(z) - 0.262)
    return 0.011 * (2 * x / wide) ** 2 + (kick**2 / 0.16 if kick < 0.03 else 0.0056 + (kick - 0.03) * 0.375)


def deck(wide, long, thick=0.0115, layers=7):
    """A skateboard's deck upright, its painted underside in front: layers of maple, whose edges stay bare."""
    rows, columns = 240, 32
    heights = [-math.cos(math.pi * i / rows) * long / 2 for i in range(rows + 1)]
    straight = long / 2 - wide * 0.62

    def half(z, inset):
        past = max(0, abs(z) - straight) / (wide * 0.62)
        return max(0.0002, (wide / 2 - inset) * max(0, 1 - past**2.1) ** 0.5)

    # A rounded edge: so far in, so far behind the paint.
    edge = lambda share: (0.0016 * (1 - math.sqrt(max(0, 1 - (2 * share - 1) ** 2))), share * thick)

    def ring(share):
        inset, behind = edge(share)
        up = [(half(z, inset), z) for z in heights]
        return [
            (x, bent(x, z, wide) + behind, z * (1 - 2 * inset / long))
            for x, z in up + [(-x, z) for x, z in reversed(up)]
        ]

    face = []
    for z in heights:
        for i in range(columns + 1):
            x = half(z, edge(0)[0]) * (2 * i / columns - 1)
            face.append((x, bent(x, z, wide), z * (1 - 2 * edge(0)[0] / long)))
    row = columns + 1
    cells = [
        (j * row + i, j * row + i + 1, (j + 1) * row + i + 1, (j + 1) * row + i)
        for j in range(rows)
        for i in range(columns)
    ]
    paint = m.plain('#f3efe6', 0.32, Clearcoat=0.4)
    parts = [
        thing(face, cells, paint),
        thing([(x, y + thick, z) for x, y, z in face], cells, m.plain('#2b2a29', 0.9)),
    ]
    maple = ['#dcbd8e', '#c99f6c', '#e0c59b', '#a9483a', '#dcbd8e', '#c99f6c', '#e0c59b']
    steps = 3
    for layer in range(layers):
        rings = [ring((layer + step / steps) / layers) for step in range(steps + 1)]
        count = len(rings[0])
        strip = [
            (
                k * count + i,
                k * count + (i + 1) % count,
                (k + 1) * count + (i + 1) % count,
                (k + 1) * count + i,
            )
            for k in range(steps)
            for i in range(count)
        ]
        parts.append(thing([p for r in rings for p in r], strip, m.plain(maple[layer], 0.6)))
    for part in parts[1:]:
        part.parent = parts[0]
    return parts[0]
