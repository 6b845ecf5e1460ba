import math

import materials as m
from products import product
from sets import look_at, stand_scene, table_scene
from shapes import circle, cord, soft, thing, turned


@product('Mug', 'mug', 'cup coffee tea ceramic breakfast', 'ceramic', styles=['coffee-cup'])
def mug(stage):
    radius, high = 0.041, 0.095
    white = m.plain('#f3f0ea', 0.14)
    side = [
        (0, 0.004),
        (0.03, 0.004),
        (0.031, 0),
        (0.0365, 0),
        (radius, 0.005),
        (radius, high),
        (radius - 0.0035, high),
        (radius - 0.004, 0.01),
        (0, 0.008),
    ]
    turned(soft(side, 0.0018), white)
    turn = math.radians(-14)
    loop = [(0.038, 0.078), (0.057, 0.08), (0.0685, 0.066), (0.0685, 0.045), (0.059, 0.026), (0.038, 0.019)]
    cord([(x * math.cos(turn), x * math.sin(turn), z) for x, z in loop], 0.0052, white)
    table_scene(stage, behind='vase books')
    look_at(stage, 0.185, 0.046)
    return stage.round_area(radius, high - 0.009, 0.012, 124)


@product('Tumbler', 'tumbler bottle', 'travel cup coffee to go steel', 'metal')
def tumbler(stage):
    foot, rim, high = 0.03, 0.042, 0.172
    body = m.plain('#f2f0eb', 0.35)
    turned(soft([(0, 0), (foot, 0), (rim, high), (rim - 0.003, high), (0, high - 0.004)], 0.002), body)
    lid = [
        (0, high),
        (rim + 0.001, high),
        (rim + 0.001, high + 0.008),
        (rim - 0.003, high + 0.01),
        (rim - 0.006, high + 0.018),
        (rim - 0.012, high + 0.018),
        (rim - 0.014, high + 0.012),
        (0, high + 0.012),
    ]
    turned(soft(lid, 0.0016), m.plain('#4b4a47', 0.35))
    stand_scene(stage, '#cfc6b8', '#c5cec6', 'vase')
    look_at(stage, 0.27, 0.095)
    low, top = 0.022, 0.15
    width = lambda z: foot + (rim - foot) * z / high
    return stage.round_area(width(top), top, low, 116, radius_bottom=width(low))


@product('Drink can', 'can', 'soda beer lemonade drink', 'metal')
def can(stage):
    radius, high = 0.033, 0.13
    white = m.plain('#f4f2ed', 0.3)
    side = [(0, 0.006), (0.021, 0.004), (0.024, 0), (0.026, 0.002), (radius, 0.013), (radius, high - 0.014)]
    turned(soft(side, 0.004), white)
    steel = m.metal('#d6d7d8', 0.22)
    top = [
        (radius, high - 0.014),
        (0.0275, high - 0.003),
        (0.0285, high),
        (0.026, high),
        (0.0255, high - 0.005),
        (0, high - 0.005),
    ]
    turned(soft(top, 0.0018), steel)
    turned(
        [(0, high - 0.005), (0.008, high - 0.005), (0.008, high - 0.0035), (0, high - 0.0035)],
        steel,
        at=(0, -0.009, 0),
    )
    table_scene(stage, ('#d2b68f', '#a98558'), '#dccbb0', 'books')
    look_at(stage, 0.215, 0.064)
    return stage.round_area(radius, high - 0.02, 0.017, 124)


@product('Candle', 'candle', 'glass jar scent wax home', 'paper')
def candle(stage):
    radius, high, full, wick = 0.04, 0.095, 0.081, 0.1
    clear, wax = m.glass(), m.wax(full)
    # The wax fills the glass and creeps up its wall a little.
    inner = radius - 0.0022
    filled = inner - 0.0002
    turned(
        soft(
            [(0, 0.003), (filled, 0.003), (filled, full + 0.002), (filled - 0.003, full), (0, full)], 0.0015
        ),
        wax,
    )
    outside = [(0, 0), (radius, 0), (radius, high), (inner, high), (inner, full)]
    jar = turned(soft(outside, 0.0012), clear)
    jar.visible_shadow = jar.visible_diffuse = False
    # Where glass is thick, at its rim and its foot, it gathers light.
    for z, thick, bright in ((high, 0.0008, '#e2e6e1'), (0.0015, 0.0015, '#b3b6ac')):
        ring = [(x, y, z) for x, y in circle(radius - thick, 24)]
        cord(ring, thick, m.plain(bright, 0.3), closed=True)
    cord([(0, 0, full - 0.001), (0.0004, 0, 0.091), (0.0013, 0, wick)], 0.0011, m.plain('#2f2722', 0.9))
    flame((0.0013, 0, wick - 0.004), 0.028)
    half, low, top = math.radians(50), 0.016, 0.066
    label(radius + 0.0003, half, low, top)
    table_scene(stage, ('#a98a66', '#7a5c3f'), '#cdbfae', 'vase')
    look_at(stage, 0.195, 0.056, above=0.11)
    # Each ray either passes the glass or is mirrored by it, which leaves more grain.
    stage.scene.cycles.samples = stage.scene.cycles.samples * 8 // 3
    return stage.round_area(radius + 0.0003, top, low, 100)


def flame(at, high):
    """A quiet flame: dark and thin at the wick, bright above it."""
    outline = [
        (0, 0),
        (0.07, 0.03),
        (0.125, 0.14),
        (0.15, 0.3),
        (0.13, 0.5),
        (0.08, 0.73),
        (0.03, 0.92),
        (0, 1),
    ]
    made = turned([(r * high, z * high) for r, z in outline], m.fire(high), 40, at)
    made.visible_shadow = made.visible_diffuse = False
    return made


def label(radius, half, low, top, colour='#f6f1e6'):
    """A paper label round the side that faces the camera."""
    steps = 48
    angles = [-math.pi / 2 + half * (2 * i / steps - 1) for i in range(steps + 1)]
    points = [(radius * math.cos(a), radius * math.sin(a), z) for a in angles for z in (low, top)]
    faces = [(2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1) for i in range(steps)]
    return thing(points, faces, m.paper(colour))


@product('Cosmetic jar', 'cosmetic-container', 'cream balm beauty skin care', 'ceramic')
def cosmetic_jar(stage):
    radius, high = 0.034, 0.036
    white = m.plain('#f3f0ea', 0.22)
    turned(soft([(0, 0), (radius, 0), (radius, high), (0, high)], 0.003), white)
    lid = [
        (0, high + 0.0008),
        (radius + 0.0005, high + 0.0008),
        (radius + 0.0005, high + 0.018),
        (0, high + 0.018),
    ]
    turned(soft(lid, 0.0015), m.wood('#cda87a', '#a07a4f', 0.5))
    stand_scene(stage, '#e2dcd2', '#d9c8bb', 'vase')
    look_at(stage, 0.13, 0.028, above=0.05)
    return stage.round_area(radius, high - 0.004, 0.004, 116)
