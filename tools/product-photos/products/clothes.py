"""What is worn over clothes or carried: canvas and twill."""

from mathutils import Vector

import materials as m
from garments import both_halves, curve, either_side, laid, line, mirrored, soft_folds, tape, unsewn
from needlework import Needlework
from products import product
from sets import floor, from_the_side, peg


@product('Apron', 'apron', 'kitchen cook baking', 'fabric')
def flat_apron(stage):
    side = curve((0.128, 0.4), (0.285, 0.115, 0.15, 0.15))
    outline = mirrored([Vector((0, 0.4))] + side + curve((0.288, -0.39), (0.28, -0.4), (0, -0.402)))
    work = Needlework((-0.3, -0.42), (0.3, 0.42), 2)
    for way, edge in enumerate(either_side(side)):
        work.hem(edge, 0.01 if way else -0.01, (0,))
    for way, edge in enumerate(either_side(line((0.285, 0.115), (0.288, -0.39)))):
        work.hem(edge, 0.011 if way else -0.011, (0,))
    work.hem(line((-0.13, 0.4), (0.13, 0.4)), -0.03, (0,))
    work.hem(line((-0.285, -0.402), (0.285, -0.402)), 0.022, (0,))
    for x in (-0.095, 0.095):
        work.crease(line((x, -0.4), (x, 0.4)), 0.0009)
    for y in (-0.14, 0.13):
        work.crease(line((-0.29, y), (0.29, y)), 0.0009)
    twill = dict(across=1100, along=160, uneven=0.05, turn=0.9)
    colour = '#ece7dd'
    folds = soft_folds(26, (-0.27, -0.4), (0.27, 0.36), 21, 0.006, 0.17)
    folds += [(0.28, 0.1, 0.12, 0.16, 0.007, 0.01), (-0.28, 0.1, -0.1, 0.12, 0.007, -0.01)]
    front = laid(
        outline,
        unsewn,
        m.tailored(work, colour, **twill),
        folds,
        stiff=0.02,
        full=0.001,
        wide=0.012,
    )
    bag = Needlework((-0.2, -0.36), (0.2, -0.15), 4)
    low, top = -0.345, -0.165
    bag.hem(line((-0.19, top), (0.19, top)), -0.02, (0,))
    for x in (-0.1865, 0.1865, 0.003, -0.003):
        bag.stitches(line((x, low), (x, top)))
        bag.pucker(line((x, low), (x, top)), 0.01, 0.0004)
    bag.stitches(line((-0.19, low + 0.0035), (0.19, low + 0.0035)))
    bag.pucker(line((-0.19, low + 0.0035), (0.19, low + 0.0035)), 0.01, 0.0004)
    pocket = laid(
        line((0.19, top), (0.19, low), (-0.19, low), (-0.19, top)),
        lambda p: p.y > top - 0.001 and abs(p.x) < 0.189,
        m.tailored(bag, colour, **twill),
        [],
        stiff=0.02,
        gap=0.01,
        full=0.0012,
        finer=1,
        base=0.0004,
        on=[front],
    )
    stage.product = [front, pocket]
    band = m.tailored(None, '#e4ded2', **twill)
    for points in (
        [
            (-0.113, 0.385, 0.0035),
            (-0.118, 0.45, 0.003),
            (-0.075, 0.53, 0.002),
            (0.01, 0.545, 0.002),
            (0.085, 0.52, 0.002),
            (0.116, 0.45, 0.003),
            (0.113, 0.385, 0.0035),
        ],
        [
            (-0.272, 0.1, 0.0035),
            (-0.33, 0.085, 0.002),
            (-0.385, 0.02, 0.002),
            (-0.36, -0.07, 0.002),
            (-0.4, -0.16, 0.002),
            (-0.385, -0.27, 0.002),
        ],
        [
            (0.272, 0.1, 0.0035),
            (0.34, 0.1, 0.002),
            (0.37, 0.03, 0.002),
            (0.4, -0.05, 0.002),
            (0.365, -0.13, 0.002),
            (0.39, -0.23, 0.002),
        ],
    ):
        stage.product.append(tape(points, 0.021, band))
    floor(m.plaster('#8b978c'))
    from_the_side(stage, 1.12, 0.06)
    return stage.lying_area(0.3, 0.3, (0, 0.01), 0, 0.006)


@product('Tote bag', 'tote-bag', 'shopper canvas cotton shopping', 'fabric', styles=['shopping-bag'])
def tote(stage):
    top = curve((0, 0.094), (0.078, 0.1, 0.05, 0.094), (0.19, 0.088, 0.15, 0.097))
    side = curve((0.19, 0.088), (0.189, -0.29, 0.184, -0.1), (0.181, -0.302, 0.189, -0.302), (0, -0.305))
    work = Needlework((-0.2, -0.32), (0.2, 0.12), 3)
    work.hem(both_halves(top), -0.028, (0,))
    work.crease(line((0, -0.31), (0, 0.1)), 0.0007)
    work.crease(line((-0.2, -0.1), (0.2, -0.1)), 0.0006)
    canvas = dict(across=1100, along=170, uneven=0.1, depth=0.0005, woven=True)
    folds = soft_folds(12, (-0.18, -0.3), (0.18, 0.06), 14, 0.003, 0.13)
    for s in (-1, 1):
        folds += [
            (s * 0.08, 0.1, s * 0.1, -0.2, 0.006, s * 0.012),
            (s * 0.085, 0.1, s * 0.16, -0.06, 0.006, s * -0.01),
            (s * 0.07, 0.1, s * 0.03, -0.06, 0.004, s * 0.01),
            (s * 0.18, -0.29, s * 0.09, -0.2, 0.006, 0.008),
            (s * 0.185, -0.2, s * 0.13, -0.28, 0.004, 0.004),
        ]
    front = laid(
        mirrored(top + side[1:]),
        lambda p: p.y > 0.08,
        m.tailored(work, '#ece4d3', **canvas),
        folds,
        stiff=0.022,
        gap=0.011,
        full=0.005,
        base=0.012,
        wide=0.012,
        thick=0.0014,
    )
    back = laid(
        mirrored([p + Vector((0, 0.004)) for p in top] + side[1:]),
        unsewn,
        m.tailored(None, '#d9d0bd', **canvas),
        [],
        full=0.001,
        finer=0,
        base=0.008,
    )
    stage.product = [front, back]
    band = Needlework((-0.013, 0), (0.013, 0.45), 5)
    for x in (-0.0105, 0.0105):
        band.stitches(line((x, 0), (x, 0.45)))
    for a, b in (
        ((-0.0105, 0.004), (0.0105, 0.004)),
        ((-0.0105, 0.03), (0.0105, 0.03)),
        ((-0.0105, 0.004), (0.0105, 0.03)),
        ((0.0105, 0.004), (-0.0105, 0.03)),
    ):
        band.stitches(line(a, b))
    webbing = m.tailored(band, '#ece4d3', **canvas)
    for s in (-1, 1):
        for far, low in ((0, 0.046), (1, 0.08)):
            deep = 0.0215 - 0.012 * far
            stage.product.append(
                tape(
                    [
                        (s * 0.08, low, deep),
                        (s * 0.08, 0.1, deep),
                        (s * (0.07 + 0.006 * far), 0.2, deep + 0.002),
                        (s * 0.036, 0.32, 0.022),
                        (s * 0.0095, 0.392, 0.026 - 0.006 * far),
                        (0, 0.4035, 0.026 - 0.006 * far),
                    ],
                    0.025,
                    webbing,
                    0.0022,
                    88 * s,
                )
            )
    peg(0.393)
    floor(m.plaster('#c3c9c0'))
    from_the_side(stage, 0.86, 0.05)
    return stage.lying_area(0.24, 0.24, (0, -0.12), 0, 0.018)
