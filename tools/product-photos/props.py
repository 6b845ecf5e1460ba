"""What lies about on tables: paper, pencils, coffee and the like."""

import math
import os
import random

import bpy
from mathutils import Vector

import materials as m
from shapes import box, cord, place, rounded_rectangle, slab, soft, thing, turned

PAPER = '#f8f5ef'
SERIF = os.path.join(os.path.dirname(os.path.abspath(__file__)), '../../content/assets/fonts/lora.ttf')

#: Two pages of a novel that nobody has written.
LEFT_PAGE = """\
the last of the boats had come in. Nora counted them as she did every evening, seven masts against a sky the colour \
of weak tea, and only then did she put the kettle on.
    The house had belonged to a pilot who kept a barometer in each room. Not one of them agreed with another. Her \
grandmother used to say that this was the point of them: if you wanted to know about the weather, you could open the \
door, and if you wanted an argument, you had company at any hour.
    She took the letter from behind the clock and read it again, standing. It was short. He would arrive on the early \
ferry with two suitcases and the dog, he wrote, and he hoped that the room above the boathouse was still dry. There \
was no word about the summer before, nor about the money.
    \u201cWell,\u201d she told the nearest barometer, \u201cthat is that.\u201d It pointed to rain.
    Down at the pier somebody had begun to sing, badly and with great confidence. A window closed. The lamp on the \
breakwater came on, went out, thought about it and came on again, and for a while the whole harbour seemed to wait \
with her, patient and a little damp, for whatever the morning would bring across the water.
    She slept in the chair by the stove. When she woke, the fire was out, the cups were still on the table, and a dog \
was barking under the window as if it had never lived anywhere else."""
RIGHT_PAGE = """\
    It took them until noon to carry everything up the hill. The suitcases held books, mostly, and a brass lamp wrapped \
in a jersey. The dog carried nothing and was praised for it by everyone they met.
    \u201cYou have painted the door,\u201d he said.
    \u201cTwice,\u201d said Nora. \u201cThe first green was a mistake.\u201d
    He set the lamp on the sill, where the old one had stood, and turned it a little until it looked out to sea. Then \
he sat down on the step, and she sat down beside him, and neither of them said anything sensible for quite some time.
    There was bread, and there were the small sour plums from the tree behind the chapel. They talked about roofs. He \
had ideas about the boathouse: a bench along the wall, a proper stair, a stove that did not smoke. She let him draw all \
of it on the back of the letter, and when he had filled the page she turned it over and gave him the other side.
    By the time the tide had turned, half of the village had walked past to see for themselves. Old Tamsin brought eggs. \
The postman brought nothing, and stayed for an hour. Nobody asked how long he meant to stay, which was a kindness, and \
rare in a place with so few other subjects.
    That night the barometers agreed for once."""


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
        points.append(
            (u * wide / 2, v * high / 2, lift + thick + curl * most * abs(u) ** 2.5 * abs(v) ** 2.5)
        )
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
    """Two printed pages that rise to the middle."""
    steps, page = 40, m.paper('#f3ecdd')
    rise = lambda t: (
        0.016 + 0.006 * math.sin(math.pi * min(1, t * 1.15)) * (1 - t) - 0.013 * math.exp(-t * 26)
    )
    for side in (-1, 1):
        points = [
            (side * t * wide, y, rise(t))
            for t in (i / steps for i in range(steps + 1))
            for y in (-high / 2, high / 2)
        ]
        faces = [(2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1)[::side] for i in range(steps)]
        thing(points, faces, page)
        # The pages under them end where the book opens.
        box(wide * 0.84, high, 0.0145, m.paper('#e5dcc9'), 0.0005, (side * wide * 0.58, 0, 0.001))
    box(wide * 2 + 0.01, high + 0.01, 0.002, m.cloth('#5e7068', 1500, 0.0001, by='Object'), 0.001)
    ink, top = m.plain('#3a352f', 0.9), high / 2 - 0.024
    on_page = lambda x: rise(abs(x) / wide) + 0.0001
    printed(LEFT_PAGE, ink, (0.018 - wide, top), 0.099, on_page)
    printed(RIGHT_PAGE, ink, (0.018, top), 0.099, on_page)
    for number, x in (('86', -wide / 2), ('87', wide / 2)):
        printed(number, ink, (x - 0.05, 0.0125 - high / 2), 0.1, on_page, 'CENTER')


def printed(words, ink, at, wide, on_page, align='JUSTIFY', size=0.0047):
    """A column of print from its upper left corner on; `on_page` says how high the paper lies there."""
    text = bpy.data.curves.new('print', 'FONT')
    text.font = bpy.data.fonts.load(SERIF, check_existing=True)
    text.body, text.size, text.space_line, text.align_x = words, size, 1.32, align
    text.text_boxes[0].width, text.text_boxes[0].height = wide, 0
    laid = bpy.data.objects.new('print', text)
    bpy.context.collection.objects.link(laid)
    bpy.context.view_layer.update()
    mesh = bpy.data.meshes.new_from_object(laid.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    bpy.data.objects.remove(laid)
    points = [(at[0] + p.co.x, at[1] + p.co.y) for p in mesh.vertices]
    made = thing(
        [(x, y, on_page(x)) for x, y in points], [tuple(f.vertices) for f in mesh.polygons], ink, smooth=False
    )
    made.visible_shadow = False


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
    """A branch of a fir tree with shorter ones at its sides. It grows along x before it is turned."""
    pick = random.Random(seed)
    greens = [m.plain(c, 0.42, Specular=0.35) for c in ('#2c4631', '#38573b', '#466845', '#5b7d50')]
    grown, bark = [([], []) for _ in greens], m.plain('#6b4f37', 0.8)
    parts = []

    def branch(start, heading, long, most):
        ahead = Vector((math.cos(heading), math.sin(heading), 0))
        aside = Vector((-ahead.y, ahead.x, 0))
        bow = pick.uniform(-0.1, 0.1)
        along = lambda t: start + ahead * t * long + aside * bow * long * t * t
        parts.append(cord([along(t / 4) for t in range(5)], 0.0011, bark))
        count = round(long / 0.00034)
        for i in range(count):
            t = (i + 1) / count
            around, leans = pick.uniform(-1, 1), math.radians(pick.uniform(38, 66) - 26 * t**6)
            around = math.copysign(abs(around) ** 0.6, around)
            way = ahead * math.cos(leans) + aside * math.sin(leans) * around
            way.z = math.sin(leans) * math.sqrt(1 - around**2) * 0.7 + pick.uniform(-0.06, 0.08)
            size = most * pick.uniform(0.8, 1.05) * (1 - 0.35 * t**3)
            young = pick.random() < 0.1 + 0.5 * t**8
            needle(*grown[3 if young else pick.randrange(3)], along(t), way.normalized() * size, pick)

    branch(Vector((0, 0, 0.004)), 0, length, 0.0165)
    for i in range(3):
        side = 1 if (i + seed) % 2 else -1
        branch(
            Vector((length * (0.08 + 0.24 * i), 0, 0.0035)),
            side * pick.uniform(0.6, 0.85),
            length * (0.5 - 0.09 * i),
            0.014,
        )
    parts += [thing(points, faces, green) for (points, faces), green in zip(grown, greens)]
    for part in parts:
        place(part, at, (0, 0, turn))


def needle(points, faces, start, way, pick, wide=0.00062):
    """Adds a needle: as wide as it begins nearly to its blunt end, with a ridge along its back."""
    across = way.cross(Vector((0, 0, 1))).normalized() * wide
    droop, first = Vector((0, 0, -0.12 * way.length)), len(points)
    sag = across * pick.uniform(-1.6, 1.6)
    for t, half in ((0, 0.55), (0.15, 1), (0.5, 1), (0.85, 0.85), (0.96, 0.5), (1, 0.08)):
        middle = start + way * t + (droop + sag) * t * t
        points += [middle - across * half, middle + Vector((0, 0, 0.0004 * half)), middle + across * half]
    for i in range(first, first + 15, 3):
        faces += [(i, i + 1, i + 4, i + 3), (i + 1, i + 2, i + 5, i + 4)]
