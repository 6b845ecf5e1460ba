import math

from mathutils import Vector

import materials as m
from needlework import Needlework
from products import product
from sets import look_at, table_scene
from shapes import place, soft, thing, turned

#: Half the width and the depth of a head, and the height of the crown.
WIDE, DEEP, HIGH = 0.081, 0.094, 0.112
PANELS = 6


@product('Cap', 'hat', 'baseball cap headwear summer', 'fabric', styles=['cap'])
def cap(stage):
    colour, look = '#efeae0', dict(across=2200, along=500, uneven=0.04, depth=0.00008, twill=1150)
    parts = []
    for (points, faces, spread), work in ((crown(), crown_seams()), (brim(), brim_rows())):
        parts.append(thing(points, faces, m.tailored(work, colour, **look), uvs=spread))
    solid = parts[1].modifiers.new('thickness', 'SOLIDIFY')
    solid.thickness = 0.0032
    plain = m.tailored(None, colour, **look)
    button = turned(
        soft([(0, 0), (0.0062, 0), (0.006, 0.0028), (0, 0.0042)], 0.0015), plain, 40, (0, 0, HIGH - 0.0012)
    )
    stage.product = [*parts, button]
    for part in stage.product:
        place(part, part.location + Vector((0, 0.03, 0.022)))
    table_scene(stage, ('#c4a37d', '#957350'), '#cdd3ca', 'vase books')
    look_at(stage, 0.29, 0.078, above=0.05, aperture=8)
    x, front = 0.037, lambda z: 0.03 - DEEP * profile(z / HIGH)
    return stage.flat_area(
        (-x, front(0.083), 0.105),
        (x, front(0.083), 0.105),
        (x, front(0.033), 0.055),
        (-x, front(0.033), 0.055),
    )


def profile(t):
    """How far the crown stands out at a share of its height: nearly upright below, round on top."""
    return max(0.0, 1 - t**3.1) ** 0.52


AROUND, UP = 240, 90
#: The shares of the crown's height at which its points lie, and how far it is up to them along the cloth.
STEPS = [1 - (1 - j / UP) ** 1.6 for j in range(UP + 1)]
CLIMB = [0.0]
for low, high in zip(STEPS, STEPS[1:]):
    CLIMB.append(CLIMB[-1] + math.hypot(DEEP * (profile(high) - profile(low)), HIGH * (high - low)))


def crown():
    """Its points, its triangles, and where the points lie when it is spread out from the middle of its front."""
    points, faces, spread = [], [], []
    for j, (t, climb) in enumerate(zip(STEPS, CLIMB)):
        for i in range(AROUND):
            turn = 2 * math.pi * (i / AROUND - 0.5)
            panel = turn / (2 * math.pi / PANELS)
            away = abs(panel - round(panel)) * 2 * math.pi / PANELS * WIDE
            # Panels are a little fuller than the seams that hold them.
            out = profile(t) * (
                1 - 0.012 * math.exp(-away / 0.008) + 0.007 * math.sin(2.3 * turn + 8 * t) * t
            )
            points.append((WIDE * out * math.sin(turn), -DEEP * out * math.cos(turn), t * HIGH))
            spread.append((turn * WIDE * profile(t), climb))
            if j < UP:
                here, beside = j * AROUND + i, j * AROUND + (i + 1) % AROUND
                faces.append((here, beside, beside + AROUND, here + AROUND))
    return points, faces, spread


def crown_seams():
    """The seams of the panels in front, and their eyelets."""
    work = Needlework((-0.14, -0.003), (0.14, CLIMB[-1]), 4)
    for panel in (-1, 0, 1):
        turn = 2 * math.pi / PANELS * panel
        seam = [(turn * WIDE * profile(t), climb) for t, climb in zip(STEPS, CLIMB)][: UP - 6]
        work.seam(seam, 0.0009, 0.0008, 0.2)
        work.pucker(seam, 0.008, 0.00025)
        for side in (-0.0032, 0.0032):
            work.stitches(seam, side, 0.0024, 0.00035)
    for panel in (-0.5, 0.5):
        up = round(UP * 0.52)
        work.eyelet((2 * math.pi / PANELS * panel * WIDE * profile(STEPS[up]), CLIMB[up]), 0.0034)
    work.stitches([(-0.14, 0.008), (0.14, 0.008)], 0, 0.0024, 0.00035)
    return work


def brim(across=90, out=30):
    """The same for the brim, spread out from the middle of the crown's rim."""
    points, faces, spread = [], [], []
    for j in range(out + 1):
        v = j / out
        for i in range(across + 1):
            u = i / across * 2 - 1
            a = -math.pi / 2 + u * math.radians(72)
            long = 0.072 * (1 - abs(u) ** 2.6)
            x, y = WIDE * math.cos(a) * (0.985 + 0.05 * v), DEEP * math.sin(a) * 0.985 - long * v
            points.append((x, y, 0.004 - (4.4 * x * x + 0.006) * v * (1 - abs(u) ** 6)))
            spread.append((u * 0.105, v * 0.072))
            if j < out and i < across:
                here = j * (across + 1) + i
                faces.append((here, here + across + 1, here + across + 2, here + 1))
    return points, faces, spread


def brim_rows():
    """Rows of stitches that hold the board inside."""
    work = Needlework((-0.106, 0), (0.106, 0.072), 5)
    for row in range(7):
        line = [(-0.106, 0.008 + 0.0092 * row), (0.106, 0.008 + 0.0092 * row)]
        work.stitches(line, 0, 0.0026, 0.0004)
        work.pucker(line, 0.004, 0.00012)
    return work
