import math

import materials as m
from products import product
from props import PAPER, coffee, envelope, fir, lay, open_book, pencil, tape
from sets import floor, from_above, look_at, planks, sprig, table_scene
from shapes import box, circle, cord, on, place, rounded_rectangle, slab, soft, thing, turned


@product('Business cards', 'business-card', 'visiting card stationery office', 'paper', fit='cover')
def business_card(stage):
    card = rounded_rectangle(0.085, 0.055, 0.0008)
    slab(card, 0.0055, m.paper('#e9e4da'), 0, (-0.013, 0.036, 0), (0, 0, 14))
    slab(card, 0.0005, m.paper('#54685f'), 0, (-0.013, 0.036, 0.0056), (0, 0, 13))
    slab(card, 0.0075, m.paper('#efebe2'), 0, (0.0105, -0.0295, 0), (0, 0, 9))
    area = lay(stage, 0.085, 0.055, (0.01, -0.029), 8, 0.0005, 0.0077)
    floor(m.stone('#d2cabd', 0.25))
    sprig((-0.09, -0.07), 14, 0.045, 8, 0.021)
    from_above(stage, 0.165)
    return area()


@product('Flyers', 'flyer', 'leaflet handout event sale', 'paper', fit='cover')
def flat_flyer(stage):
    lay(stage, 0.148, 0.21, (0.055, 0.018), -14, colour='#ece6da', curl=0.003)
    area = lay(stage, 0.148, 0.21, (-0.02, -0.008), 4, lift=0.0022, curl=0.006)
    floor(m.plaster('#c3ccc3'))
    from_above(stage, 0.33)
    return area()


@product('Invitation', 'greeting-card', 'wedding birthday party card envelope', 'paper', fit='cover')
def flat_invitation(stage):
    envelope((0.045, 0.035, 0.0004), 0.19, 0.137, -16)
    area = lay(stage, 0.127, 0.178, (-0.02, -0.01), 5, 0.0008, 0.0034, curl=0.002)
    floor(m.linen('#e3dacb'))
    sprig((0.15, -0.145), 112, 0.13, 14, 0.032)
    sprig((-0.15, 0.13), -20, 0.12, 12, 0.03, seed=5)
    from_above(stage, 0.31)
    return area()


@product('Letterhead', 'letterhead', 'letter paper stationery office', 'paper', align='top', fit='cover')
def flat_letterhead(stage):
    envelope((-0.085, -0.12, 0.0004), 0.22, 0.11, 8, '#e6dfd2')
    area = lay(stage, 0.21, 0.297, (0.012, 0.008), 0, lift=0.0028, curl=0.005)
    pencil((0.132, -0.09, 0.005), 82)
    planks('#c6a680', '#9b7a56')
    from_above(stage, 0.4)
    return area()


@product('Bookmark', 'bookmark', 'reading book tassel', 'cardboard', fit='cover')
def flat_bookmark(stage):
    open_book()
    area = lay(stage, 0.05, 0.17, (0.062, -0.005), 5, 0.0006, 0.0226)
    thread = m.cloth('#a9604a', 4000, 0.0002, by='Object', uneven=0)
    band = [(0.0552, 0.0722, 0.0236), (0.052, 0.095, 0.0236), (0.056, 0.12, 0.02)]
    cord(band, 0.0009, thread)
    for i in range(9):
        cord(
            [
                (0.056, 0.12, 0.02),
                (0.0575 + i * 0.0011, 0.135, 0.016 + 0.001 * (i % 2)),
                (0.055 + i * 0.0026, 0.152, 0.015),
            ],
            0.0007,
            thread,
        )
    floor(m.linen('#c8bca8'))
    from_above(stage, 0.3)
    stage.in_front([(0.055, 0.0734, 0.0236), (0.0539, 0.0797, 0.0236), (0.0526, 0.088, 0.0236)], 0.0016)
    return area()


@product('Magazine', 'magazine', 'journal cover news', 'paper', fit='cover')
def flat_magazine(stage):
    slab(rounded_rectangle(0.208, 0.275, 0.0006), 0.0042, m.paper('#e9e4d9'), 0.0004, (0, 0, 0), (0, 0, -5))
    area = lay(stage, 0.21, 0.277, (0, 0), -5, 0.0002, 0.0043, curl=0.004)
    planks('#b08f6b', '#826444')
    coffee((0.195, 0.175, 0))
    from_above(stage, 0.42)
    return area()


@product('Brochure', 'brochure', 'folded leaflet menu', 'paper', fit='cover')
def flat_brochure(stage):
    for i, lift in enumerate((0.0006, 0.0012, 0.0018)):
        lay(stage, 0.1, 0.21, (0.07 + 0.002 * i, 0.02), -12, lift=lift, colour='#ece7dc', curl=0.002)
    lay(stage, 0.0985, 0.208, (-0.032, -0.006), 3, 0.0012, 0.003, '#e6e0d4')
    area = lay(stage, 0.1, 0.21, (-0.034, -0.006), 3, 0.0004, 0.0046, curl=0.004)
    floor(m.stone('#bfc5bd', 0.4))
    from_above(stage, 0.31)
    return area()


@product('Record sleeve', 'album-cover', 'vinyl music single lp', 'cardboard', fit='cover')
def flat_album_cover(stage):
    black = m.plain('#141414', 0.28)
    groove = (
        [(0.05, 0.0022)]
        + [(0.05 + i * 0.0011, 0.0022 + 0.0003 * (i % 2)) for i in range(1, 90)]
        + [(0.151, 0.001)]
    )
    turned(groove, black, 220, (0.085, 0.03, 0))
    turned([(0.0036, 0.0024), (0.05, 0.0024)], m.paper('#c0603f'), at=(0.085, 0.03, 0))
    area = lay(stage, 0.315, 0.315, (-0.04, -0.012), 0, 0.003, 0.0026)
    planks('#c2a17c', '#947351')
    from_above(stage, 0.52)
    return area()


@product('Cassette', 'cassette-case', 'tape music mix retro', 'paper', fit='cover')
def flat_cassette(stage):
    slab(
        rounded_rectangle(0.0685, 0.1085, 0.0015),
        0.014,
        m.plain('#dcdad4', 0.12),
        0.001,
        (-0.025, 0, 0),
        (0, 0, 6),
    )
    area = lay(stage, 0.0645, 0.1015, (-0.025, 0), 6, 0.0002, 0.0142)
    tape((0.052, 0.004, 0), -12)
    floor(m.plain('#d9a98b', 0.8))
    from_above(stage, 0.185)
    return area()


@product('Clipboard', 'clipboard', 'checklist form paper office', 'paper', fit='cover')
def flat_clipboard(stage):
    slab(
        rounded_rectangle(0.232, 0.322, 0.012),
        0.003,
        m.wood('#a67c52', '#7a5636', 0.6),
        0.0008,
        (0, -0.004, 0),
    )
    lay(stage, 0.21, 0.285, (0.001, -0.013), 0.4, lift=0.0034, colour='#efeae0')
    lay(stage, 0.21, 0.285, (0, -0.013), 0, lift=0.0041, curl=0.003)
    steel = m.metal('#b9bcc0', 0.25)
    slab(rounded_rectangle(0.12, 0.022, 0.004), 0.005, steel, 0.001, (0, 0.141, 0.004))
    slab(rounded_rectangle(0.05, 0.03, 0.008), 0.002, steel, 0.0006, (0, 0.154, 0.008))
    cord([(-0.055, 0.129, 0.0095), (0.055, 0.129, 0.0095)], 0.0028, steel)
    floor(m.stone('#d9d4ca', 0.4))
    pencil((0.137, -0.1, 0.004), 86, '#b5573c')
    from_above(stage, 0.41)
    return stage.lying_area(0.21, 0.268, (0, -0.0215), 0, 0.0045)


@product('Coaster', 'coaster', 'drink cork table bar', 'cardboard', fit='cover')
def flat_coaster(stage):
    slab(
        rounded_rectangle(0.098, 0.098, 0.009),
        0.0035,
        m.plain('#8f6a45', 0.9),
        0.0004,
        (-0.012, -0.014, 0),
        (0, 0, -7),
    )
    slab(
        rounded_rectangle(0.098, 0.098, 0.009),
        0.0012,
        m.paper('#f4f0e7', 0.5),
        0.0003,
        (-0.012, -0.014, 0.0036),
        (0, 0, -7),
    )
    planks('#a98662', '#7b5c3f')
    coffee((0.094, 0.092, 0), 0.036)
    from_above(stage, 0.22)
    return stage.lying_area(0.092, 0.092, (-0.012, -0.014), -7, 0.0048, 0.0065)


@product('Ornament', 'ornament', 'christmas tree bauble gift', 'ceramic')
def flat_ornament(stage):
    turned(
        soft([(0, 0), (0.036, 0), (0.036, 0.0035), (0, 0.0035)], 0.0008),
        m.plain('#f5f2ec', 0.25),
        at=(0, -0.008, 0.002),
    )
    hole = (0, 0.0235)
    slab(circle(0.0018, 24), 0.0001, m.plain('#3b2f28', 0.9), 0, (*hole, 0.0056))
    ribbon = m.cloth('#a8463a', 4000, 0.0002, by='Object', uneven=0)
    for side in (-1, 1):
        cord(
            [
                (*hole, 0.0058),
                (side * 0.006, 0.038, 0.005),
                (side * 0.0085, 0.055, 0.004),
                (side * 0.002, 0.085, 0.005),
            ],
            0.0011,
            ribbon,
        )
    planks('#8f6f50', '#664b33')
    for i, (x, y, turn) in enumerate(
        ((-0.095, 0.035, 14), (-0.07, 0.088, -38), (0.1, -0.085, 152), (0.095, 0.068, 196))
    ):
        fir((x, y, 0.005), turn, 0.075, i)
    from_above(stage, 0.155)
    return stage.lying_area(0.047, 0.047, (0, -0.011), 0, 0.0055)


@product('Greeting card', 'greeting-card', 'birthday thank you folded card', 'paper', fit='cover')
def greeting_card(stage):
    wide, high, lean = 0.127, 0.178, math.radians(7)
    top = (math.sin(lean) * high, math.cos(lean) * high)
    card = m.paper(PAPER)
    turn = -10
    front = thing(
        [(-wide / 2, 0, 0), (wide / 2, 0, 0), (wide / 2, top[0], top[1]), (-wide / 2, top[0], top[1])],
        [(0, 1, 2, 3)],
        card,
        False,
    )
    back = thing(
        [
            (-wide / 2, top[0], top[1]),
            (wide / 2, top[0], top[1]),
            (wide / 2, top[0] * 2, 0),
            (-wide / 2, top[0] * 2, 0),
        ],
        [(0, 1, 2, 3)],
        m.paper('#ece7dc'),
        False,
    )
    for side in (front, back):
        solid = side.modifiers.new('thickness', 'SOLIDIFY')
        solid.thickness, solid.offset = 0.0005, -1
        place(side, turn=(0, 0, turn))
    envelope((0.1, 0.06, 0.0004), 0.18, 0.13, 24, '#8a9c90')
    table_scene(stage, ('#c5a37c', '#967350'), '#dcd3c6', 'vase')
    look_at(stage, 0.29, 0.092, above=0.06, aperture=5.6)
    x = wide / 2
    return stage.flat_area(*on(front, (-x, top[0], top[1]), (x, top[0], top[1]), (x, 0, 0), (-x, 0, 0)))


@product('Book', 'book', 'cover novel journal notebook', 'paper', fit='cover')
def book(stage):
    wide, high, thick, turn = 0.14, 0.21, 0.024, 11
    cover = m.paper('#f3efe6', 0.55)
    front = box(wide, 0.0025, high, cover, 0.0008, (0, 0, 0), (-3, 0, turn))
    for piece, at in (
        (box(wide, 0.0025, high, cover, 0.0008), (0, thick, 0)),
        (box(0.0025, thick, high, cover, 0.0008), (-wide / 2 + 0.0012, thick / 2, 0)),
        (
            box(wide - 0.007, thick - 0.003, high - 0.007, m.paper('#e9dfcb'), 0.0005),
            (-0.002, thick / 2, 0.0035),
        ),
    ):
        piece.parent = front
        piece.location = at
    table_scene(stage, ('#a4825f', '#775a3e'), '#cdd2c9', 'vase books')
    look_at(stage, 0.33, 0.105, above=0.05, aperture=5.6)
    x = wide / 2
    return stage.flat_area(
        *on(front, (-x, -0.0013, high), (x, -0.0013, high), (x, -0.0013, 0), (-x, -0.0013, 0))
    )


@product('Poster on the floor', 'poster', 'print art paper flat', 'paper', fit='cover')
def poster_flat(stage):
    area = lay(stage, 0.3, 0.4, (0, 0), -8, 0.0004, 0.0012, curl=0.012)
    planks('#cfb08a', '#a4835d')
    sprig((0.285, -0.27), 122, 0.17, 14, 0.045)
    from_above(stage, 0.58)
    return area()
