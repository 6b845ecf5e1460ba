"""Shirts, thin and thick. They lie on the ground before the camera; it may pass for a wall."""

import math
import random

from mathutils import Vector

import materials as m
from garments import aside, both_halves, curve, either_side, laid, line, mirrored, soft_folds, unsewn
from needlework import Needlework
from products import product
from sets import floor, from_the_side, peg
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
    (0.428, -0.213, 0.34, 0.08),
    (0.4275, -0.24, 0.4355, -0.232),
    (0.447, -0.292),
    (0.371, -0.322),
    (0.3475, -0.2695),
    (0.3285, -0.251, 0.3345, -0.268),
    (0.266, 0.03),
    (0.27, -0.31, 0.262, -0.15),
    (0.2595, -0.374, 0.2725, -0.35),
    (0.2565, -0.42, 0.2545, -0.396),
    (0.248, -0.428, 0.2575, -0.428),
    (0, -0.438, 0.13, -0.4375),
)
LONG_END = (0.371, -0.322), (0.447, -0.292)
HUNG = (
    (0.196, 0.266),
    (0.226, 0.235, 0.218, 0.26),
    (0.322, 0.05, 0.29, 0.16),
    (0.25, 0.003),
    (0.236, 0.03),
    (0.243, -0.2, 0.234, -0.05),
    (0.25, -0.425),
    (0.12, -0.431, 0.2, -0.419),
    (0, -0.424, 0.06, -0.438),
)
HUNG_END = (0.25, 0.003), (0.322, 0.05)
#: Where the ribs of the hem and of the right cuff begin.
WAIST = -0.365
CUFF = (0.3375, -0.263), (0.434, -0.2235)


def front_neck(low=0.19):
    return curve((0, low), (0.05, low + 0.012, 0.03, low), (NECK, 0.3, 0.085, low + 0.045))


def back_neck(low=0.276):
    return curve((0, low), (NECK, 0.3, 0.065, low))


def body(neck, arms, longer=0.0):
    """The outline of a front or a back."""
    return mirrored(neck + [p - Vector((0, longer * (p.y < -0.38))) for p in curve(*arms)])


def opened(arms, end, hem=0.006):
    """Whether a point of the outline lies at the neck, the hem, which bows by so much, or the end of a sleeve."""
    (ax, ay), (bx, by) = end

    def is_open(p):
        x, y = abs(p.x) - ax, p.y - ay
        share = (x * (bx - ax) + y * (by - ay)) / ((bx - ax) ** 2 + (by - ay) ** 2)
        on_end = 0 <= share <= 1 and math.hypot(x - share * (bx - ax), y - share * (by - ay)) < 0.001
        return on_end or (abs(p.x) < NECK and p.y > 0.15) or p.y < arms[-1][1] + hem

    return is_open


def neckband(work, edge, wide=0.019, pitch=0.0021):
    """A ribbed band along the edge of a neck, and the seam under it."""
    work.ribs(edge, -wide, pitch, 0.0003, 0.07)
    seam = aside(edge, -wide)
    work.seam(seam, 0.0007, 0.0009, 0.16)
    work.stitches(seam, -0.005)


def inside_back(wide=0.017):
    """What the neck shows of the back: its band, and the tape that covers the seam."""
    work, edge = Needlework((-0.12, 0.2), (0.12, 0.31)), both_halves(back_neck())
    work.ribs(edge, -wide, 0.0021, 0.0003, 0.07)
    work.seam(aside(edge, -wide), 0.0006, 0.001, 0.2)
    work.stitches(aside(edge, -wide - 0.009))
    return work


def short_sleeves(work, end, armhole):
    """The hems of both sleeves, and the seams that hold them."""
    for way, ends, seam in zip((1, -1), either_side(line(*end)), either_side(armhole)):
        work.hem(ends, way * 0.021, (0, way * 0.006))
        work.seam(seam)
        work.pucker(seam, 0.012, 0.0003)


@product('T-shirt laid flat', 't-shirt', 'tee cotton clothes flat lay', 'fabric', styles=['flatlay'])
def tshirt_flatlay(stage):
    work = Needlework((-0.42, -0.45), (0.42, 0.33))
    neckband(work, both_halves(front_neck()))
    work.hem(line((-0.3, -0.4225), (0.3, -0.4225)), 0.023)
    short_sleeves(work, SHORT_END, curve((0.2225, 0.2625), (0.258, 0.062, 0.205, 0.13)))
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
        unsewn,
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


@product('T-shirt on a hanger', 't-shirt kids-wear', 'tee cotton clothes', 'fabric')
def tshirt_worn(stage):
    work = Needlework((-0.34, -0.46), (0.34, 0.33), 7)
    neckband(work, both_halves(front_neck(0.183)))
    work.hem(
        both_halves(curve((0, -0.424), (0.12, -0.431, 0.06, -0.438), (0.25, -0.425, 0.2, -0.419))), 0.023
    )
    short_sleeves(work, HUNG_END, curve((0.2, 0.264), (0.236, 0.03, 0.192, 0.12)))
    pick, folds = random.Random(3), []
    for x, top, end, high in (
        (-0.21, 0.16, -0.19, 0.010),
        (-0.165, 0.2, -0.2, 0.006),
        (-0.12, -0.12, -0.115, 0.011),
        (-0.045, -0.16, -0.03, 0.007),
        (0.035, -0.14, 0.05, 0.010),
        (0.115, -0.08, 0.125, 0.008),
        (0.17, 0.2, 0.2, 0.006),
        (0.215, 0.14, 0.2, 0.010),
    ):
        # The hem hangs free: folds are widest there.
        folds.append((x, top, end, -0.78 if high > 0.0065 else -0.35, high, pick.uniform(-0.012, 0.012)))
    for s in (-1, 1):
        folds += [
            (s * 0.1, 0.27, s * 0.06, 0.08, 0.004, s * 0.012),
            (s * 0.215, 0.24, s * 0.27, 0.0, 0.009, s * 0.01),
            (s * 0.235, 0.2, s * 0.31, 0.02, 0.006, s * 0.012),
            (s * 0.24, 0.04, s * 0.14, 0.14, 0.007, s * 0.012),
            (s * 0.235, 0.02, s * 0.15, -0.02, 0.006, s * -0.014),
        ]
    folds += soft_folds(8, (-0.2, -0.35), (0.2, 0.2), 5, 0.003)
    cloth = m.tailored(work)
    front = laid(
        body(front_neck(0.183), HUNG),
        opened(HUNG, HUNG_END),
        cloth,
        folds,
        full=0.006,
        base=0.014,
        wide=0.016,
    )
    inside = m.tailored(inside_back(), '#dedad3')
    back = laid(body(back_neck(0.281), HUNG, 0.006), unsewn, inside, [], full=0.001, finer=0, base=0.009)
    stage.product = [front, back]
    wooden, steel = m.wood('#b98f62', '#8a6238', 1.5), m.metal('#b9b6b0', 0.25)
    bar = [
        (-0.12, 0.272, 0.013),
        (-0.06, 0.297, 0.0135),
        (0, 0.313, 0.014),
        (0.06, 0.297, 0.0135),
        (0.12, 0.272, 0.013),
    ]
    cord(bar, 0.0065, wooden)
    hook = [(0, 0.315), (0, 0.35), (0.021, 0.371), (0.012, 0.398), (-0.014, 0.399), (-0.021, 0.38)]
    cord([(x, y, 0.02) for x, y in hook], 0.0019, steel)
    peg(0.389)
    floor(m.plaster('#cdc6ba'))
    from_the_side(stage, 0.98, -0.02)
    return stage.lying_area(0.27, 0.35, (0, -0.035), 0, 0.022)


def waistband():
    """The seam between a thick shirt and the ribs of its hem."""
    return both_halves(curve((0, WAIST - 0.009), (0.3, WAIST, 0.15, WAIST - 0.009)))


def fleece(seed):
    """A thick knit with ribbed cuffs and hem: its needlework and its folds."""
    work = Needlework((-0.47, -0.43), (0.47, 0.33), seed)
    low = waistband()
    work.ribs(low, -0.08, 0.0031, 0.0004, 0.035)
    work.seam(low, 0.0009, 0.0012, 0.16)
    work.stitches(low, 0.006)
    work.pucker(low, 0.016, 0.0006, 0.01)
    for side, (cuff, arm) in enumerate(
        zip(
            either_side(line(*CUFF)),
            either_side(curve((0.2325, 0.2625), (0.266, 0.03, 0.205, 0.12))),
        )
    ):
        way = 1 if side else -1
        work.ribs(cuff, way * 0.075, 0.0031, 0.0004, 0.035)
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
                WAIST - 0.03,
                x + pick.uniform(-0.03, 0.03),
                WAIST + pick.uniform(0.04, 0.14),
                pick.uniform(0.001, 0.006),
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
            (side * 0.262, 0.02, side * 0.15, 0.13 + 0.02 * side, 0.009, 0.012 * side),
            (side * 0.262, 0.01, side * 0.17, -0.2, 0.008, 0.014 * side),
            (side * 0.266, -0.06, side * 0.2, -0.3, 0.006, -0.01 * side),
        ]
    folds += soft_folds(22, (-0.25, -0.3), (0.25, 0.26), seed, 0.006)
    return work, [calmer(fold) for fold in folds]


def calmer(fold):
    """Prints are pressed on: folds are lower there."""
    ax, ay, bx, by, high, bow = fold
    x, y = abs(ax + bx) / 2, (ay + by) / 2
    return (ax, ay, bx, by, high * (0.3 if x < 0.17 and -0.2 < y < 0.14 else 1), bow)


def warm(work, folds, colour='#efece6'):
    """The front of a thick shirt."""
    return laid(
        body(front_neck(), LONG),
        opened(LONG, LONG_END, 0.0105),
        m.tailored(work, colour),
        folds,
        stiff=0.018,
        full=0.008,
        wide=0.014,
        seams=[waistband(), *either_side(line(*CUFF))],
    )


@product('Sweatshirt', 'sweatshirt', 'jumper pullover crewneck warm', 'fabric')
def sweatshirt(stage):
    work, folds = fleece(5)
    neckband(work, both_halves(front_neck()), 0.024, 0.0032)
    inside = m.tailored(inside_back(0.022), '#dedad2')
    under = laid(body(back_neck(), LONG, 0.003), unsewn, inside, [], full=0.0006, finer=0)
    stage.product = [warm(work, folds), under]
    floor(m.plaster('#aab5aa'))
    stage.fill('#fff6ea', 0.16)
    from_the_side(stage, 1.08, -0.065)
    return stage.lying_area(0.27, 0.33, (0, -0.06), 0, 0.006)


@product('Hoodie', 'hoodie', 'hooded jumper pullover warm', 'fabric')
def hoodie(stage):
    work, folds = fleece(8)
    front = warm(work, folds)
    stage.product = [front, *hood(front), pocket(front)]
    floor(m.plaster('#c9b5a4'))
    # They end above the print.
    strings = [
        curve((-0.02, 0.212), (-0.042, 0.165, -0.04, 0.195), (-0.046, 0.128, -0.044, 0.143)),
        curve((0.024, 0.214), (0.05, 0.168, 0.044, 0.196), (0.05, 0.136, 0.058, 0.15)),
    ]
    cotton, tip = m.cloth('#e9e4d9', 2500, 0.0003, by='Object', uneven=0), m.metal('#b8b4ac', 0.3)
    stage.fill('#fff6ea', 0.16)
    from_the_side(stage, 1.2, 0.08)
    for string in strings:
        points = [(*p, 0.0165 + 0.007 * (1 - i / (len(string) - 1)) ** 3) for i, p in enumerate(string)]
        cord(points, 0.0027, cotton)
        cord(points[-4:], 0.003, tip)
        place(turned([(0.0035, 0), (0.0055, 0.0006), (0.0055, 0.0012), (0.0035, 0.0016)], tip), points[0])
    return stage.lying_area(0.26, 0.225, (0, -0.021), 0, 0.01)


def hood(body_front):
    """The hood, laid flat above the neck: its inside, and its two halves, of which one lies over the other in front."""
    half = curve(
        (0, 0.572),
        (0.142, 0.44, 0.13, 0.57),
        (0.112, 0.283, 0.146, 0.34),
        (0.05, 0.2, 0.095, 0.225),
        (-0.014, 0.186, 0.02, 0.186),
        (0.069, 0.325, 0.04, 0.215),
        (0, 0.512, 0.108, 0.49),
    )
    rim = curve((-0.014, 0.186), (0.069, 0.325, 0.04, 0.215), (0, 0.512, 0.108, 0.49))
    work = Needlework((-0.16, 0.17), (0.16, 0.59), 3)
    for side, edge in enumerate(either_side(rim)):
        work.hem(edge, 0.021 if side else -0.021, (0,))
    cloth = m.tailored(work, '#efece6')
    lining = Needlework((-0.16, 0.17), (0.16, 0.59), 4)
    lining.seam(line((0, 0.2), (0, 0.58)), 0.0012, 0.002, 0.2)
    lining.pucker(line((0, 0.2), (0, 0.58)), 0.014, 0.0006)
    back = laid(
        mirrored(
            curve((0, 0.16), (0.07, 0.17), (0.094, 0.27), (0.136, 0.45, 0.142, 0.36), (0, 0.562, 0.125, 0.56))
        ),
        unsewn,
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
            (side * 0.13, 0.3, side * 0.05, 0.23, 0.012, 0.004),
            (side * 0.15, 0.35 + 0.02 * side, side * 0.07, 0.27, 0.013, 0.01 * side),
            (side * 0.155, 0.41, side * 0.085, 0.36 - 0.02 * side, 0.011, 0.008),
            (side * 0.15, 0.48 + 0.01 * side, side * 0.08, 0.45, 0.008, 0.006),
            (side * 0.11, 0.56, side * 0.075, 0.44, 0.009, 0.006),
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
    outline = mirrored(curve((0, -0.145), (0.092, -0.145), (0.155, -0.25), (0.157, -0.368), (0, -0.3735)))
    work = Needlework((-0.17, -0.37), (0.17, -0.11), 6)
    for side, slant in enumerate(either_side(line((0.092, -0.145), (0.155, -0.25)))):
        work.hem(slant, 0.018 if side else -0.018, (0,))
    for edge in (
        line((-0.092, -0.1495), (0.092, -0.1495)),
        line((-0.16, -0.3635), (0, -0.369), (0.16, -0.3635)),
    ):
        work.stitches(edge)
        work.pucker(edge, 0.012, 0.0005)

    def is_open(p):
        return abs((abs(p.x) - 0.092) * -0.105 - (p.y + 0.145) * 0.063) < 0.0002 and -0.25 < p.y < -0.145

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
