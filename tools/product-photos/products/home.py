import math
import random

import numpy as np
from mathutils import Vector

import materials as m
from garments import curve, filled, heights, laid, line, soft_folds, unsewn
from needlework import Needlework
from products import product
from sets import from_the_side, planks
from shapes import cord, place, soft, turned


@product('Pillow', 'pillow', 'cushion sofa living room', 'fabric')
def pillow(stage):
    half, turn = 0.218, 5
    # Cut with sides that bow out, so that its corners don't stand out like ears once it is filled.
    corners = [(half, half), (-half, half), (-half, -half), (half, -half), (half, half)]
    sides = [(*b, (a[0] + b[0]) * 0.6, (a[1] + b[1]) * 0.6) for a, b in zip(corners, corners[1:])]
    outline = curve(corners[0], *sides)
    work = Needlework((-0.25, -0.25), (0.25, 0.25), 3)
    work.pucker(outline, 0.016, 0.0006)
    cover = m.tailored(work, '#efeae0', 900, 130, 0.08, 0.0004, woven=True)
    cushion = filled(outline[:-1], cover)
    stage.product = [place(cushion, (0, 0, 0.03), (0, 0, turn))]
    bed('#a9aa9b', 0.6, 7)
    from_the_side(stage, 0.68, watts=300, at=(-2.8, 1.8, 2.9))
    return stage.lying_area(0.25, 0.25, (0, 0), turn, 0.085)


def bed(colour, reach, seed):
    """A sheet of linen, so far to each side."""
    corners = line((reach, reach), (-reach, reach), (-reach, -reach), (reach, -reach))
    linen = m.tailored(None, colour, 700, 110, 0.08, 0.0004, woven=True)
    folds = soft_folds(34, (-reach, -reach), (reach, reach), seed, 0.009, reach * 0.36)
    return laid(corners, unsewn, linen, folds, stiff=0.03, gap=reach / 30, full=0.0004, finer=1, wide=0.02)


@product('Blanket', 'blanket', 'throw bed fleece', 'fabric', fit='cover')
def flat_blanket(stage):
    wide, high, turn = 1.1, 1.38, (0, 0, -4)
    sheet = bed('#b3baaf', 1.1, 3)
    throw = laid(
        wavy(wide, high),
        unsewn,
        m.tailored(None, '#efeae0', 420, 90, 0.1, 0.001, woven=True),
        soft_folds(20, (-0.55, -0.7), (0.55, 0.7), 7, 0.014, 0.42),
        stiff=0.035,
        gap=0.03,
        full=0.003,
        base=0.002,
        wide=0.028,
        on=[sheet],
        thick=0.004,
    )
    for part in [
        sheet,
        throw,
        *fringe(wide - 0.02, high - 0.008, 70, 0.0042, 0.064, heights([throw, sheet])),
    ]:
        place(part, turn=turn)
    from_the_side(stage, 1.72)
    return stage.lying_area(wide * 0.95, high * 0.965, (0, 0), -4, 0.008)


def wavy(wide, high, much=1.0):
    """The outline of woven cloth, whose edges are never quite straight."""
    away = lambda share, side: (
        much * (0.006 * math.sin(share * 7 + side) + 0.003 * math.sin(share * 17 + 2 * side))
    )
    corners = [Vector((x * wide / 2, y * high / 2)) for x, y in ((1, 1), (1, -1), (-1, -1), (-1, 1))]
    outline = []
    for side, (start, end) in enumerate(zip(corners, corners[1:] + corners[:1])):
        way = (end - start).normalized()
        outline += [
            start.lerp(end, i / 18)
            + Vector((-way.y, way.x)) * away(i / 18, side) * math.sin(math.pi * i / 18)
            for i in range(18)
        ]
    return outline


def fringe(wide, high, count, thick, long, height=lambda points: 0):
    """Yarns at both ends of a woven piece."""
    pick, yarn, made = random.Random(2), m.cloth('#e8e1d4', 1500, 0.0004, by='Object'), []
    for end in (-1, 1):
        for i in range(count):
            x, away = (i / (count - 1) - 0.5) * wide, pick.uniform(-0.2, 0.2) * long
            points = [
                Vector((x + away * share**2, end * (high / 2 + share * long * pick.uniform(0.92, 1))))
                for share in (0, 0.5, 1)
            ]
            low = height(np.array([tuple(p) for p in points])) + thick * np.ones(3)
            made.append(cord([(*p, z) for p, z in zip(points, low)], thick, yarn))
    return made


@product('Rug', 'rug', 'carpet floor living room', 'fabric', fit='cover')
def flat_rug(stage):
    wide, high = 1.2, 1.7
    wool = m.tailored(None, '#ece5d8', 260, 45, 0.16, 0.003, woven=True)
    laid(
        wavy(wide, high, 0.4),
        unsewn,
        wool,
        [],
        stiff=0.05,
        gap=0.02,
        full=0.008,
        finer=1,
        thick=0.008,
    )
    fringe(wide - 0.02, high - 0.01, 96, 0.004, 0.065)
    planks('#bb9a75', '#8c6c4b', 0.16, 19, 6)
    pouffe = m.cloth('#7f8f83', 300, 0.001, by='Object', uneven=0.01)
    turned(
        soft([(0, 0), (0.22, 0), (0.27, 0.08), (0.27, 0.22), (0.21, 0.32), (0, 0.33)], 0.08),
        pouffe,
        at=(0.93, 0.78, 0),
    )
    from_the_side(stage, 2.35)
    return stage.lying_area(wide * 0.97, high * 0.975, (0, 0), 0, 0.013)
