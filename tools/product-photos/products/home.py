import math
import random

import numpy as np
from mathutils import Vector

import materials as m
from garments import curve, filled, heights, laid, line, soft_folds, unsewn
from needlework import Needlework
from products import product
from sets import from_the_side, planks
from shapes import cords, place, soft, turned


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
    # They begin beyond its edges, which wave where it is pushed together.
    folds = [
        (-0.95, -0.22, 0.12, 0.1, 0.024, 0.05),
        (-0.9, 0.34, 0.0, 0.3, 0.018, -0.03),
        (0.98, 0.42, 0.02, 0.14, 0.024, -0.05),
        (0.9, -0.3, 0.16, -0.16, 0.02, 0.04),
        (-0.26, 1.1, -0.1, 0.24, 0.02, 0.03),
        (0.2, 1.15, 0.28, 0.3, 0.018, -0.03),
        (-0.36, -1.15, -0.14, -0.22, 0.022, -0.04),
        (0.1, -1.1, 0.06, -0.34, 0.016, 0.03),
        (0.42, -1.15, 0.26, -0.3, 0.022, 0.03),
    ]
    throw = laid(
        wavy(wide, high, 2),
        unsewn,
        m.tailored(None, '#efeae0', 420, 90, 0.1, 0.001, woven=True),
        folds + soft_folds(9, (-0.4, -0.5), (0.4, 0.5), 7, 0.01, 0.36),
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
        fringe(wide - 0.012, high - 0.004, 84, 0.0056, 0.075, heights([throw, sheet]), 2),
    ]:
        place(part, turn=turn)
    from_the_side(stage, 1.72)
    return stage.lying_area(wide * 0.95, high * 0.965, (0, 0), -4, 0.008)


def wavy(wide, high, much=1.0):
    """The outline of woven cloth, whose edges are never quite straight."""
    corners = [Vector((x * wide / 2, y * high / 2)) for x, y in ((1, 1), (1, -1), (-1, -1), (-1, 1))]
    outline = []
    for side, (start, end) in enumerate(zip(corners, corners[1:] + corners[:1])):
        way = (end - start).normalized()
        outline += [
            start.lerp(end, i / 24) + Vector((-way.y, way.x)) * much * uneven(i / 24, side) for i in range(24)
        ]
    return outline


def uneven(share, side):
    """How far an edge is off a straight line, along it; the sides are counted from the right on, clockwise."""
    return (0.006 * math.sin(share * 7 + side) + 0.003 * math.sin(share * 17 + 2 * side)) * math.sin(
        math.pi * share
    )


def fringe(wide, high, count, thick, long, height=lambda points: 0, much=1.0):
    """Tufts of yarn at both ends of a woven piece: each is knotted at the edge, and its yarns part further out."""
    pick, wool, yarns = random.Random(2), m.cloth('#f6f0e4', 1500, 0.0002, by='Object'), []
    shares = np.linspace(0, 1, 5)
    for end in (-1, 1):
        for i in range(count):
            share = i / (count - 1)
            x, away = (share - 0.5) * wide, pick.gauss(0, 0.13) * long
            edge = high / 2 + much * uneven(share if end > 0 else 1 - share, 3 if end > 0 else 1)
            for _ in range(7):
                apart, wave, phase = pick.uniform(-1, 1), pick.uniform(0.2, 0.8) * thick, pick.uniform(0, 6)
                across = x + apart * thick * (0.5 + 1.3 * shares**1.5) + away * shares**1.7
                across += wave * np.sin(phase + shares * 7) * shares
                out = end * (edge + (shares * pick.uniform(0.8, 1.04) - 0.04) * long)
                low = height(np.c_[across, out]) + thick * (0.3 + pick.uniform(0.2, 0.9) * (1 - 0.6 * shares))
                yarns.append(list(zip(across, out, low * np.ones(5))))
    return cords(yarns, thick * 0.3, wool, fine=6)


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
    fringe(wide - 0.012, high - 0.006, 104, 0.005, 0.065, much=0.4)
    planks('#bb9a75', '#8c6c4b', 0.16, 19, 6)
    pouffe = m.cloth('#7f8f83', 300, 0.001, by='Object', uneven=0.01)
    turned(
        soft([(0, 0), (0.22, 0), (0.27, 0.08), (0.27, 0.22), (0.21, 0.32), (0, 0.33)], 0.08),
        pouffe,
        at=(0.93, 0.78, 0),
    )
    from_the_side(stage, 2.35)
    return stage.lying_area(wide * 0.97, high * 0.975, (0, 0), 0, 0.013)
