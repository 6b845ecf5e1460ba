"""Clothes that lie on the ground, as they are photographed for a shop."""

import math
import random

from mathutils import Vector

import materials as m
from garments import aside, curve, laid, mirrored, soft_folds
from needlework import Needlework
from products import product
from sets import floor
from shapes import cord, place, turned

NECK = 0.094
#: Half a shirt, from the shoulder round the sleeve and along the side to the hem, and the end of its sleeve.
SHORT = (
    (0.205, 0.267),
    (0.24, 0.252, 0.225, 0.262),
    (0.389, 0.148, 0.31, 0.21),
    (0.295, 0.013),
    (0.258, 0.062),
    (0.262, -0.2, 0.25, -0.05),
    (0.266, -0.42),
    (0, -0.425),
)
SHORT_END = (0.295, 0.013), (0.389, 0.148)
LONG = (
    (0.208, 0.27),
    (0.252, 0.235, 0.24, 0.262),
    (0.43, -0.222, 0.34, 0.08),
    (0.428, -0.234),
    (0.447, -0.292),
    (0.371, -0.322),
    (0.345, -0.266),
    (0.332, -0.262),
    (0.266, 0.03),
    (0.274, -0.35, 0.262, -0.15),
    (0.262, -0.363),
    (0.259, -0.427),
    (0, -0.43),
)
LONG_END = (0.371, -0.322), (0.447, -0.292)
#: Where the hem's ribs begin.
WAIST = -0.36


def front_neck(low=0.19):
    return curve((0, low), (0.05, low + 0.012, 0.03, low), (NECK, 0.3, 0.085, low + 0.045))


def back_neck(low=0.276):
    return curve((0, low), (NECK, 0.3, 0.065, low))


def both_halves(half):
    """A line from the left to the right, given from the middle on."""
    return [Vector((-p.x, p.y)) for p in reversed(half[1:])] + half


def either_side(line):
    """A line of the right half, and of the left."""
    return line, [Vector((-p.x, p.y)) for p in line]


def body(neck, arms, longer=0.0):
    """The outline of a front or a back."""
    return mirrored(neck + [p - Vector((0, longer * (p.y < -0.38))) for p in curve(*arms)])


def opened(arms, end):
    """Whether a point of the outline lies at the neck, the hem or the end of a sleeve."""
    (ax, ay), (bx, by) = end

    def is_open(p):
        x, y = abs(p.x) - ax, p.y - ay
        share = (x * (bx - ax) + y * (by - ay)) / ((bx - ax) ** 2 + (by - ay) ** 2)
        on_end = 0 <= share <= 1 and math.hypot(x - share * (bx - ax), y - share * (by - ay)) < 0.001
        return on_end or (abs(p.x) < NECK and p.y > 0.15) or p.y < arms[-1][1] + 0.006

    return is_open


def neckband(work, line, wide=0.019, pitch=0.0021):
    """A ribbed band along the edge of a neck, and the seam under it."""
    work.ribs(line, -wide, pitch, 0.0003, 0.07)
    seam = aside(line, -wide)
    work.seam(seam, 0.0007, 0.0009, 0.16)
    work.stitches(seam, -0.005)


def hem(work, line, wide, rows=(0, 0.006)):
    """Folded over and stitched down, so far from the edge."""
    for row in rows:
        work.stitches(line, wide + row)
    work.pucker(line, 0.012, 0.0003, wide)


def inside_back(wide=0.017):
    """What the neck shows of the back: its band, and the tape that covers the seam."""
    work, line = Needlework((-0.12, 0.2), (0.12, 0.31)), both_halves(back_neck())
    work.ribs(line, -wide, 0.0021, 0.0003, 0.07)
    work.seam(aside(line, -wide), 0.0006, 0.001, 0.2)
    work.stitches(aside(line, -wide - 0.009))
    return work


def from_the_side(stage, field, up=0.0, watts=230, at=(-3.4, 1.5, 1.45)):
    """Sees what lies on the ground, `field` metres across, in the low light of a window on the left."""
    stage.camera((0, up, field * 2.5), (0, up, 0), 90, upright=False)
    k = field / 0.95
    stage.light(Vector(at) * k, (0, 0, 0), 0.9 * k, watts * k * k)
    stage.light((1.7 * k, -0.8 * k, 2.2 * k), (0, 0, 0), 2 * k, 6 * k * k, '#f2f4ff')


@product('T-shirt laid flat', 't-shirt', 'tee cotton clothes flat lay', 'fabric', styles=['flatlay'])
def tshirt_flatlay(stage):
    work = Needlework((-0.42, -0.45), (0.42, 0.33))
    neckband(work, both_halves(front_neck()))
    hem(work, [Vector((x / 10, -0.4225)) for x in range(-3, 4)], 0.023)
    for side, (end, arm) in enumerate(
        zip(
            either_side([Vector(p) for p in SHORT_END]),
            either_side(curve((0.2225, 0.2625), (0.258, 0.062, 0.205, 0.13))),
        )
    ):
        hem(work, end, -0.021 if side else 0.021, (0, -0.006 if side else 0.006))
        work.seam(arm)
        work.pucker(arm, 0.012, 0.0003)
    folds = [
        (0.25, 0.06, 0.1, 0.15, 0.006, 0.012),
        (-0.25, 0.06, -0.09, 0.12, 0.006, -0.014),
        (0.255, 0.04, 0.16, -0.22, 0.006, 0.02),
        (-0.255, 0.03, -0.2, -0.2, 0.006, -0.014),
        (0.36, 0.15, 0.25, 0.1, 0.005, 0.004),
        (-0.36, 0.12, -0.25, 0.14, 0.005, 0.006),
    ]
    top = laid(
        body(front_neck(), SHORT),
        opened(SHORT, SHORT_END),
        m.tailored(work),
        folds + soft_folds(34, (-0.26, -0.42), (0.26, 0.28), 11, 0.0045),
    )
    under = laid(
        body(back_neck(), SHORT, 0.004),
        bool,
        m.tailored(inside_back(), '#e6e3dd'),
        [],
        full=0.0003,
        finer=0,
        base=0.0004,
    )
    stage.product = [top, under]
    floor(m.plaster('#bfae97'))
    from_the_side(stage, 0.95, -0.055)
    return stage.lying_area(0.27, 0.35, (0, -0.03), 0, 0.004)


def fleece(seed):
    """A thick knit with ribbed cuffs and hem: its needlework and its folds."""
    work = Needlework((-0.47, -0.43), (0.47, 0.33), seed)
    low = [Vector((x / 10, WAIST)) for x in range(-3, 4)]
    work.ribs(low, -0.075, 0.0034, 0.0006, 0.06)
    work.seam(low, 0.0009, 0.0012, 0.16)
    work.stitches(low, 0.006)
    work.pucker(low, 0.016, 0.0006, 0.01)
    for side, (cuff, arm) in enumerate(
        zip(
            either_side([Vector((0.34, -0.2665)), Vector((0.435, -0.229))]),
            either_side(curve((0.2325, 0.2625), (0.266, 0.03, 0.205, 0.12))),
        )
    ):
        way = 1 if side else -1
        work.ribs(cuff, way * 0.075, 0.0034, 0.0006, 0.06)
        work.seam(cuff, 0.0009, 0.0012, 0.16)
        work.pucker(cuff, 0.014, 0.0006, -way * 0.008)
        work.seam(arm, 0.0007, 0.0012)
        work.pucker(arm, 0.014, 0.0004)
    pick, folds = random.Random(seed), []
    for i in range(26):
        x = -0.25 + 0.02 * i + pick.uniform(-0.008, 0.008)
        folds.append(
            (
                x,
                WAIST - 0.01,
                x + pick.uniform(-0.02, 0.02),
                WAIST + pick.uniform(0.03, 0.09),
                pick.uniform(0.001, 0.004),
                0,
            )
        )
    for side in (-1, 1):
        for t, tilt, high in (
            (0.1, 0.03, 0.006),
            (0.3, -0.03, 0.005),
            (0.42, 0.05, 0.007),
            (0.52, 0.0, 0.008),
            (0.6, 0.06, 0.006),
            (0.74, -0.03, 0.005),
            (0.86, 0.02, 0.006),
            (0.93, -0.01, 0.005),
        ):
            t += pick.uniform(-0.04, 0.04)
            x, y, half = 0.265 + 0.12 * t, 0.16 - 0.39 * t, 0.075 - 0.02 * t
            tilt += pick.uniform(-0.03, 0.03)
            folds.append(
                (
                    side * (x - half),
                    y - half * 0.3 - tilt,
                    side * (x + half),
                    y + half * 0.3 + tilt,
                    high,
                    pick.uniform(-0.01, 0.01),
                )
            )
        folds += [
            (side * 0.26, 0.03, side * 0.11, 0.13 + 0.02 * side, 0.008, 0.012 * side),
            (side * 0.262, 0.01, side * 0.17, -0.2, 0.008, 0.014 * side),
            (side * 0.266, -0.06, side * 0.2, -0.3, 0.006, -0.01 * side),
        ]
    return work, folds + soft_folds(22, (-0.25, -0.3), (0.25, 0.26), seed, 0.006)


def warm(work, folds, colour='#efece6'):
    """The front of a thick shirt."""
    return laid(
        body(front_neck(), LONG),
        opened(LONG, LONG_END),
        m.tailored(work, colour),
        folds,
        stiff=0.018,
        full=0.0048,
        wide=0.012,
    )


@product('Sweatshirt', 'sweatshirt', 'jumper pullover crewneck warm', 'fabric')
def sweatshirt(stage):
    work, folds = fleece(5)
    neckband(work, both_halves(front_neck()), 0.024, 0.0032)
    inside = m.tailored(inside_back(0.022), '#dedad2')
    under = laid(body(back_neck(), LONG, 0.003), bool, inside, [], full=0.0006, finer=0)
    stage.product = [warm(work, folds), under]
    floor(m.plaster('#aab5aa'))
    from_the_side(stage, 1.08, -0.065)
    return stage.lying_area(0.27, 0.33, (0, -0.06), 0, 0.006)


@product('Hoodie', 'hoodie', 'hooded jumper pullover warm', 'fabric')
def hoodie(stage):
    work, folds = fleece(8)
    front = warm(work, folds)
    stage.product = [front, *hood(front), pocket(front)]
    floor(m.plaster('#c9b5a4'))
    string, tip = m.cloth('#e9e4d9', 2500, 0.0003, by='Object', uneven=0), m.metal('#b8b4ac', 0.3)
    for points in (
        [(-0.02, 0.212, 0.02), (-0.034, 0.17, 0.0155), (-0.03, 0.12, 0.0135), (-0.039, 0.068, 0.013)],
        [(0.024, 0.214, 0.02), (0.037, 0.18, 0.0155), (0.046, 0.13, 0.0135), (0.041, 0.085, 0.013)],
    ):
        cord(points, 0.0027, string)
        cord([points[-1], Vector(points[-1]) + Vector((0, -0.014, 0))], 0.003, tip)
        place(turned([(0.0035, 0), (0.0055, 0.0006), (0.0055, 0.0012), (0.0035, 0.0016)], tip), points[0])
    from_the_side(stage, 1.2, 0.08)
    return stage.lying_area(0.25, 0.2, (0, -0.045), 0, 0.008)


def hood(body_front):
    """The hood, laid flat above the neck: its inside, and its two halves, of which one lies over the other in front."""
    half = curve(
        (0, 0.572),
        (0.142, 0.44, 0.13, 0.57),
        (0.112, 0.283, 0.146, 0.34),
        (0.05, 0.2, 0.095, 0.225),
        (-0.014, 0.186, 0.02, 0.186),
        (0.075, 0.32, 0.045, 0.215),
        (0, 0.53, 0.115, 0.505),
    )
    rim = curve((-0.014, 0.186), (0.075, 0.32, 0.045, 0.215), (0, 0.53, 0.115, 0.505))
    work = Needlework((-0.16, 0.17), (0.16, 0.59), 3)
    for side, line in enumerate(either_side(rim)):
        hem(work, line, 0.021 if side else -0.021, (0,))
    cloth = m.tailored(work, '#efece6')
    lining = Needlework((-0.16, 0.17), (0.16, 0.59), 4)
    lining.seam([Vector((0, 0.2)), Vector((0, 0.58))], 0.0012, 0.002, 0.2)
    lining.pucker([Vector((0, 0.2)), Vector((0, 0.58))], 0.014, 0.0006)
    back = laid(
        mirrored(
            curve((0, 0.16), (0.08, 0.17), (0.11, 0.25), (0.138, 0.45, 0.14, 0.33), (0, 0.562, 0.125, 0.56))
        ),
        bool,
        m.tailored(lining, '#dcd7ce'),
        soft_folds(8, (-0.08, 0.28), (0.08, 0.5), 4, 0.006),
        stiff=0.018,
        full=0.001,
        finer=1,
        wide=0.012,
    )
    parts = [back]
    for side in (1, -1):
        outline = [Vector((side * p.x, p.y)) for p in half][::side]
        edge = [Vector((side * p.x, p.y)) for p in rim]
        folds = [
            (side * 0.13, 0.3, side * 0.07, 0.25, 0.006, 0.004),
            (side * 0.14, 0.36, side * 0.08, 0.3, 0.007, 0.01 * side),
            (side * 0.14, 0.43, side * 0.09, 0.4, 0.005, 0.006),
            (side * 0.1, 0.54, side * 0.08, 0.43, 0.006, 0.006),
        ]
        parts.append(
            laid(
                outline,
                lambda p, edge=edge: min((p - q).length for q in edge) < 0.006,
                cloth,
                folds,
                stiff=0.02,
                gap=0.01,
                full=0.006,
                finer=1,
                base=0.0008,
                wide=0.012,
                on=[body_front, *parts],
            )
        )
    return parts


def pocket(body_front):
    """The pocket in front, open at both slanted sides."""
    outline = mirrored(curve((0, -0.125), (0.088, -0.125), (0.155, -0.24), (0.157, -0.358), (0, -0.358)))
    work = Needlework((-0.17, -0.37), (0.17, -0.11), 6)
    for side, slant in enumerate(either_side([Vector((0.088, -0.125)), Vector((0.155, -0.24))])):
        hem(work, slant, 0.018 if side else -0.018, (0,))
    for line in (
        [Vector((-0.088, -0.1295)), Vector((0.088, -0.1295))],
        [Vector((-0.16, -0.3535)), Vector((0.16, -0.3535))],
    ):
        work.stitches(line)
        work.pucker(line, 0.012, 0.0005)

    def is_open(p):
        return abs((abs(p.x) - 0.088) * -0.115 - (p.y + 0.125) * 0.067) < 0.0002 and -0.24 < p.y < -0.125

    folds = soft_folds(6, (-0.13, -0.34), (0.13, -0.16), 9, 0.004)
    return laid(
        outline,
        is_open,
        m.tailored(work, '#efece6'),
        folds,
        stiff=0.018,
        gap=0.01,
        full=0.0022,
        finer=1,
        base=0.0004,
        wide=0.012,
        on=[body_front],
    )
