import math

import materials as m
from devices import GREEN, bar, device, heart, open_laptop, screen_area, show
from products import product
from props import coffee, pencil
from sets import books, floor, from_above, look_at, planks, sprig, table_scene, vase, wall
from shapes import box, circle, on, place, rounded_rectangle, slab, soft, turned

SCREEN = {'material': 'screen', 'fit': 'cover', 'screen': GREEN}


@product('Phone', 'phone', 'smartphone app mobile screen', **SCREEN)
def phone(stage):
    wide, high, thick = 0.0725, 0.149, 0.0078
    made = device(wide, high, thick, 0.0115, ground=GREEN)
    bar(made, thick, 0.019, 0.0055, '#000000', (0, high / 2 - 0.0095))
    place(made, (0.004, 0, 0.001), (0, 0, -9))
    slab(
        rounded_rectangle(0.13, 0.19, 0.004),
        0.012,
        m.linen('#6f8478', 2600),
        0.001,
        (-0.124, 0.075, 0),
        (0, 0, 9),
    )
    sprig((0.103, -0.103), 112, 0.085, 11, 0.023)
    floor(m.stone('#d8d0c3', 0.4))
    from_above(stage, 0.225)
    return screen_area(stage, made, thick, wide - 0.007, high - 0.007)


@product('Post on a phone', 'instagram phone', 'social media post feed square', **SCREEN)
def instagram_phone(stage):
    wide, high, thick = 0.0725, 0.149, 0.0078
    made = device(wide, high, thick, 0.0115, ground='#fbfaf8')
    inner = wide - 0.007
    bar(made, thick, 0.017, 0.0048, '#000000', (0, high / 2 - 0.0088))
    show(made, thick, circle(0.0036, 40), '#c98f6b', 2, (-0.0265, 0.047))
    bar(made, thick, 0.02, 0.0022, '#3d3f42', (-0.0105, 0.0482))
    bar(made, thick, 0.013, 0.0016, '#b5b7ba', (-0.014, 0.0448))
    show(made, thick, rounded_rectangle(inner, inner, 0.0001), GREEN, 1, (0, 0.0085))
    show(made, thick, heart(0.0026), '#e0524d', 2, (-0.0275, -0.0303))
    for x in (-0.0195, -0.0115):
        show(made, thick, circle(0.0024, 30), '#3d3f42', 2, (x, -0.0303))
        show(made, thick, circle(0.0019, 30), '#fbfaf8', 3, (x, -0.0303))
    for long, y in ((0.018, -0.037), (0.05, -0.0415), (0.038, -0.0455)):
        bar(made, thick, long, 0.0018, '#3d3f42' if long < 0.02 else '#a9abae', (-0.0303 + long / 2, y))
    for x in (-0.024, -0.012, 0, 0.012, 0.024):
        show(made, thick, rounded_rectangle(0.0042, 0.0042, 0.0012), '#55585c', 2, (x, -0.0625))
    place(made, (0, 0.01, math.sin(math.radians(76)) * high / 2), (76, 0, -12))
    books((0.02, 0.085, 0), ['#6f8478', '#d8c7ad', '#a8603f', '#48576a'], -10, (0.2, 0.13))
    table_scene(stage, ('#c8a681', '#997753'), '#d8cfc3', 'vase')
    look_at(stage, 0.215, 0.076, above=0.05, aperture=6)
    return screen_area(stage, made, thick, inner, inner, (0, 0.0085))


@product('Tablet', 'tablet', 'drawing pad screen', **SCREEN)
def tablet(stage):
    wide, high, thick = 0.248, 0.179, 0.0062
    made = device(wide, high, thick, 0.012, rim=0.0085, ground=GREEN)
    place(made, (0, 0.02, math.sin(math.radians(70)) * high / 2), (70, 0, 14))
    box(0.08, 0.004, 0.12, m.plain('#3a3b3d', 0.5), 0.001, (-0.008, 0.1, 0), (18, 0, 14))
    white = m.plain('#f4f2ee', 0.3)
    place(
        turned(soft([(0, 0.15), (0.0043, 0.15), (0.0043, 0.012), (0.0006, 0)], 0.001), white, 48),
        (-0.09, -0.07, 0.0044),
        (90, 0, 62),
    )
    table_scene(stage, ('#bb9973', '#8d6c4a'), '#cfd4cb', 'vase books')
    look_at(stage, 0.38, 0.086, above=0.12, aperture=7)
    return screen_area(stage, made, thick, wide - 0.017, high - 0.017)


@product('Pin on a tablet', 'pinterest tablet', 'social media board idea', **SCREEN)
def pinterest_tablet(stage):
    wide, high, thick = 0.179, 0.248, 0.0062
    made = device(wide, high, thick, 0.012, rim=0.0085, ground='#fbfaf8')
    bar(made, thick, 0.11, 0.0085, '#ebe9e5', (-0.012, 0.1045))
    show(made, thick, circle(0.0042, 40), '#7f9683', 2, (0.064, 0.1045))
    column, gap = 0.048, 0.0045
    pins = (
        (-1, 0.094, 0.055, '#d9b79a'),
        (-1, 0.0345, 0.074, '#8fa396'),
        (-1, -0.044, 0.062, '#e3d6bf'),
        (1, 0.094, 0.073, '#b9c4c9'),
        (1, 0.0165, 0.05, '#c98f6b'),
        (1, -0.038, 0.068, '#d8c7ad'),
    )
    for side, top, tall, colour in pins:
        bar(made, thick, column, tall, colour, (side * (column + gap), top - tall / 2), 0.004)
    area = (column, column * 1.5)
    bar(made, thick, *area, GREEN, (0, 0.094 - area[1] / 2), 0.0008)
    bar(made, thick, 0.032, 0.0026, '#55585c', (-0.007, 0.0155))
    bar(made, thick, column, 0.071, '#a9b5a3', (0, -0.0245), 0.004)
    bar(made, thick, column, 0.042, '#e3c9b4', (0, -0.0855), 0.004)
    place(made, (0, 0, 0.001), (0, 0, 7))
    floor(m.linen('#ded5c6'))
    sprig((0.17, -0.165), 104, 0.13, 14, 0.034)
    coffee((-0.15, 0.125, 0))
    from_above(stage, 0.36)
    return screen_area(stage, made, thick, *area, (0, 0.094 - area[1] / 2))


@product('Laptop', 'laptop website', 'computer notebook site web screen', **SCREEN)
def laptop(stage):
    lid, thick, wide, high = open_laptop(GREEN, 10)
    table_scene(stage, ('#c0a07a', '#93724f'), '#d6d3ca', 'vase books')
    look_at(stage, 0.47, 0.09, above=0.17, aperture=8)
    return screen_area(stage, lid, thick, wide, high)


@product('Video on a laptop', 'youtube laptop', 'social media channel thumbnail film', **SCREEN)
def youtube_laptop(stage):
    lid, thick, wide, high = open_laptop('#fbfaf8', -8)
    film = (0.192, 0.108)
    at = (-0.0395, 0.0275)
    bar(lid, thick, 0.09, 0.0065, '#ebe9e5', (0, 0.0895))
    show(lid, thick, rounded_rectangle(*film, 0.0001), GREEN, 1, at)
    bar(lid, thick, 0.12, 0.0042, '#3d3f42', (-0.0745, -0.0345))
    show(lid, thick, circle(0.0058, 40), '#8fa396', 2, (-0.128, -0.0475))
    bar(lid, thick, 0.04, 0.003, '#55585c', (-0.0995, -0.0462))
    bar(lid, thick, 0.028, 0.009, '#232426', (-0.052, -0.0475))
    for i, long in enumerate((0.185, 0.17, 0.12)):
        bar(lid, thick, long, 0.0024, '#b5b7ba', (-0.1345 + long / 2, -0.0625 - i * 0.0062))
    for i, colour in enumerate(('#d9b79a', '#8fa396', '#b9c4c9', '#e3c9b4', '#c98f6b')):
        y = 0.069 - i * 0.0318
        bar(lid, thick, 0.043, 0.0255, colour, (0.0865, y), 0.002)
        bar(lid, thick, 0.025, 0.0026, '#55585c', (0.124, y + 0.008))
        bar(lid, thick, 0.018, 0.002, '#b5b7ba', (0.1205, y + 0.002))
    table_scene(stage, ('#b28f6a', '#856545'), '#cdd3ca', 'vase')
    look_at(stage, 0.43, 0.1, above=0.15, aperture=8)
    return screen_area(stage, lid, thick, *film, at)


@product('Sticker on a laptop', 'sticker laptop', 'vinyl decal badge', 'paper')
def laptop_sticker(stage):
    slab(
        rounded_rectangle(0.304, 0.212, 0.009),
        0.015,
        m.plain('#aeb1b4', 0.38, Metallic=0.7),
        0.002,
        (0, 0, 0.001),
        (0, 0, -8),
    )
    slab(
        rounded_rectangle(0.092, 0.092, 0.008),
        0.0002,
        m.paper('#f7f5f0', 0.4),
        0,
        (-0.02, -0.004, 0.0161),
        (0, 0, -4),
    )
    planks('#c3a27c', '#977653')
    coffee((0.175, 0.165, 0))
    pencil((0.165, -0.11, 0.004), 100)
    from_above(stage, 0.37)
    return stage.lying_area(0.084, 0.084, (-0.02, -0.004), -4, 0.0164)


@product('Phone case', 'phone-case', 'cover smartphone protection', 'ceramic', fit='cover')
def phone_case(stage):
    wide, high, thick, turn = 0.076, 0.153, 0.0105, -10
    case = slab(
        rounded_rectangle(wide, high, 0.0135, 16),
        thick,
        m.plain('#f3f0ea', 0.42),
        0.0028,
        (0, 0, 0.0005),
        (0, 0, turn),
    )
    stage.product = [case]
    island = slab(rounded_rectangle(0.031, 0.033, 0.0085, 12), 0.0016, m.plain('#1b1c1e', 0.2), 0.0006)
    island.parent, island.location = case, (-0.0165, 0.0545, thick - 0.0003)
    for x, y in ((-0.007, 0.0075), (-0.007, -0.0075), (0.0075, 0)):
        ring = turned(
            soft([(0.0042, 0), (0.0062, 0), (0.0062, 0.0014), (0.0042, 0.0014)], 0.0003),
            m.metal('#5b5d60', 0.3),
            60,
        )
        eye = turned([(0, 0.0004), (0.0043, 0.0004)], m.plain('#0b0d14', 0.05), 40)
        for part in (ring, eye):
            part.parent, part.location = island, (x, y, 0.0016)
    floor(m.marble())
    sprig((0.105, -0.09), 108, 0.1, 12, 0.026)
    from_above(stage, 0.225)
    x, top, low, z = wide / 2 - 0.003, 0.0335, -high / 2 + 0.003, thick
    corners = on(case, (-x, top, z), (x, top, z), (x, low, z), (-x, low, z))
    return stage.flat_area(*corners, 0.0112, (2, 3))


@product('Desktop screen', 'desktop website', 'computer monitor web site office', **SCREEN)
def flat_desktop(stage):
    wide, high, thick = 0.61, 0.36, 0.014
    made = device(wide, high, thick, 0.008, '#b9bbbd', 0.008, GREEN)
    place(made, (0, 0.02, 0.3), (88, 0, 0))
    steel = m.plain('#b9bbbd', 0.35, Metallic=0.7)
    box(0.075, 0.012, 0.2, steel, 0.002, (0, 0.045, 0.0))
    box(0.2, 0.17, 0.007, steel, 0.002, (0, 0.05, 0))
    box(0.3, 0.1, 0.009, m.plain('#e6e4df', 0.4), 0.003, (-0.02, -0.17, 0))
    box(0.058, 0.1, 0.016, m.plain('#eceae5', 0.3), 0.007, (0.2, -0.17, 0))
    planks('#c9aa83', '#9d7c57', count=17)
    wall(m.plaster('#d5d0c5'), 0.42)
    vase((0.415, 0.15, 0), '#b9ac99', 0.14, 4, 7)
    books((-0.41, 0.15, 0), ['#7b8f86', '#d8c7ad', '#a8603f'], 5, (0.21, 0.15))
    stage.light((-1.5, -1.3, 1.5), (0, 0, 0.2), 1.0, 30)
    stage.light((1.6, -1.6, 0.9), (0, 0, 0.2), 1.6, 16, '#f2f4ff')
    stage.camera((0, -2.4, 0.34), (0, 0, 0.25), 92, aperture=8)
    return screen_area(stage, made, thick, wide - 0.016, high - 0.016)


@product('Smartwatch', 'smartwatch', 'watch face wearable', **SCREEN)
def flat_smartwatch(stage):
    wide, high, thick = 0.0385, 0.0455, 0.0098
    made = device(wide, high, thick, 0.0105, '#3a3b3d', 0.0028, GREEN)
    place(made, (0, 0, 0.003), (0, 0, -12))
    crown = place(
        turned(
            soft([(0, 0), (0.0032, 0), (0.0032, 0.0022), (0, 0.0022)], 0.0006), m.metal('#8b8d90', 0.3), 40
        ),
        (wide / 2 - 0.0004, 0.008, thick / 2),
        (0, 90, 0),
    )
    crown.parent = made
    for side in (-1, 1):
        strap = slab(rounded_rectangle(0.0235, 0.078, 0.009), 0.0024, m.plain('#6e7f74', 0.6), 0.0009)
        strap.parent, strap.location = made, (0, side * 0.0575, 0.001)
        for i in range(5 if side < 0 else 0):
            hole = slab(rounded_rectangle(0.0028, 0.0028, 0.0012), 0.0001, m.plain('#333b36', 0.9), 0)
            hole.parent, hole.location = made, (0, -0.062 - i * 0.006, 0.0035)
    floor(m.stone('#d3c7b6', 0.3))
    from_above(stage, 0.125)
    return screen_area(stage, made, thick, wide - 0.0056, high - 0.0056)
