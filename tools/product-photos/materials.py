"""What things are made of. Sizes are in metres, colours as they look on screen: '#f4f1ea'."""

import bpy


def linear(colour):
    """A colour as light: screens brighten the dark end."""
    parts = [int(colour[i : i + 2], 16) / 255 for i in (1, 3, 5)]
    return tuple(p / 12.92 if p <= 0.04045 else ((p + 0.055) / 1.055) ** 2.4 for p in parts) + (1,)


class Material:
    """A surface under construction: each call adds something to it and answers it again."""

    def __init__(self, colour, rough=0.5, shine=0.5, **more):
        self.made = bpy.data.materials.new('material')
        self.made.use_nodes = True
        self.nodes, self.links = self.made.node_tree.nodes, self.made.node_tree.links
        self.surface = self.nodes['Principled BSDF']
        settings = {'Base Color': linear(colour), 'Roughness': rough, 'Specular': shine, **more}
        for name, value in settings.items():
            self.surface.inputs[name].default_value = value
        self.height = None

    def node(self, kind, **inputs):
        node = self.nodes.new('ShaderNode' + kind)
        for name, value in inputs.items():
            socket = node.inputs[name.replace('_', ' ')]
            if hasattr(value, 'is_output'):
                self.links.new(value, socket)
            else:
                socket.default_value = value
        return node

    def place(self, scale=(1, 1, 1), turn=0, by='Object'):
        """The point of the thing that is looked at, stretched and turned."""
        point = self.node('TexCoord').outputs[by]
        return self.node('Mapping', Vector=point, Scale=scale, Rotation=(0, 0, turn)).outputs[0]

    def noise(self, scale, detail=4, at=None, distortion=0):
        at = at or self.place()
        return self.node('TexNoise', Vector=at, Scale=scale, Detail=detail, Distortion=distortion).outputs[
            'Fac'
        ]

    def both(self, first, second, how='MIX', share=1.0):
        """Two values as one: MIX, MULTIPLY, LIGHTEN and the like."""
        node = self.node('MixRGB', Color1=first, Color2=second, Fac=share)
        node.blend_type = how
        return node.outputs[0]

    def ramp(self, value, *stops):
        """Colours along a value: (0.3, '#6d4a2e'), (0.7, '#c39668')."""
        ramp = self.node('ValToRGB', Fac=value)
        elements = ramp.color_ramp.elements
        while len(elements) < len(stops):
            elements.new(0.5)
        for element, (position, colour) in zip(elements, stops):
            element.position, element.color = position, linear(colour)
        return ramp.outputs[0]

    def colours(self, value, *stops):
        self.links.new(self.ramp(value, *stops), self.surface.inputs['Base Color'])
        return self

    def bumps(self, value, depth, strength=1.0):
        """Relief so deep, on top of what relief there is."""
        bump = self.node('Bump', Height=value, Distance=depth, Strength=strength)
        if self.height:
            self.links.new(self.height, bump.inputs['Normal'])
        self.height = bump.outputs[0]
        self.links.new(self.height, self.surface.inputs['Normal'])
        return self


def plain(colour, rough=0.5, **more):
    return Material(colour, rough, **more).made


def shades(colour, *factors):
    """The colour, darker or lighter."""
    parts = [int(colour[i : i + 2], 16) for i in (1, 3, 5)]
    return ['#' + ''.join(f'{min(255, round(p * f)):02x}' for p in parts) for f in factors]


def blend(first, second, share):
    pairs = [(int(first[i : i + 2], 16), int(second[i : i + 2], 16)) for i in (1, 3, 5)]
    return '#' + ''.join(f'{round(a + (b - a) * share):02x}' for a, b in pairs)


def paper(colour='#f7f4ee', rough=0.75):
    return plain(colour, rough, Specular=0.1)


def kraft(colour='#c39f76', uneven=0.035):
    """Board or paper with visible fibres."""
    made = Material(colour, 0.85, 0.15)
    fibres = made.noise(500, 2, made.place((1, 4, 1)))
    return made.colours(fibres, *zip((0.3, 0.7), shades(colour, 1 - uneven, 1 + uneven))).made


def wood(light='#c79f70', dark='#8a5f3a', size=1.0, turn=0.0, rough=0.5):
    """
    A board sawn along the x axis: the tree's rings, which wander and so meet the saw as arches and long lines, and the
    pores between them.
    """
    made = Material(light, rough, 0.35)
    at = made.place((1 / size, 1 / size, 1 / size), turn)
    wander = made.node('Mapping', Vector=at, Scale=(1.3, 5, 5)).outputs[0]
    aside = made.node('TexNoise', Vector=wander, Scale=1, Detail=5).outputs['Color']
    tree = made.node('VectorMath', Vector=aside)
    tree.operation, tree.inputs[1].default_value = 'MULTIPLY_ADD', (0, 0.13, 0.13)
    made.links.new(at, tree.inputs[2])
    rings = made.node('TexWave', Vector=tree.outputs[0], Scale=52)
    rings.wave_type, rings.rings_direction = 'RINGS', 'X'
    pores = made.noise(1, 3, made.node('Mapping', Vector=at, Scale=(26, 900, 900)).outputs[0])
    drift = made.noise(1, 3, made.node('Mapping', Vector=at, Scale=(2.5, 34, 34)).outputs[0])
    grain = made.both(made.both(rings.outputs['Fac'], drift, 'MIX', 0.7), pores, 'MIX', 0.5)
    made.colours(grain, (0.3, light), (0.5, blend(light, dark, 0.4)), (0.68, dark))
    return made.bumps(pores, 0.00008).made


def plaster(colour='#e6dfd4'):
    made = Material(colour, 0.9, 0.15)
    return made.bumps(made.noise(30, 3), 0.0012, 0.5).made


def stone(colour='#d9d5ce', size=1.0):
    """Honed limestone: an even colour, made of fine grains, with a few that are darker."""
    made = Material(colour, 0.6, 0.3)
    drift = made.ramp(made.noise(5 / size, 3), *zip((0.3, 0.7), shades(colour, 0.97, 1.02)))
    grains = made.ramp(made.noise(420 / size, 4), *zip((0.3, 0.7), ('#e6e4e0', '#ffffff')))
    specks = made.ramp(made.noise(170 / size, 2), (0.26, '#b5aea4'), (0.34, '#ffffff'))
    mixed = made.both(made.both(drift, grains, 'MULTIPLY'), specks, 'MULTIPLY')
    made.links.new(mixed, made.surface.inputs['Base Color'])
    return made.made


def marble(colour='#f1efeb', vein='#8f8d8c'):
    """White marble. Its veins are thin and sharp, come and go, and run one way."""
    made = Material(colour, 0.18, 0.5)
    bent = made.node('TexNoise', Vector=made.place(), Scale=7, Detail=5).outputs['Color']
    at = made.node('VectorMath', Vector=bent)
    at.operation, at.inputs[1].default_value = 'MULTIPLY_ADD', (0.12, 0.12, 0)
    made.links.new(made.place(turn=0.6), at.inputs[2])
    lines = made.node('Mapping', Vector=at.outputs[0], Scale=(3, 9, 1)).outputs[0]
    clouds = made.ramp(made.noise(1, 4, lines), (0.35, colour), (0.75, blend(colour, vein, 0.3)))
    for scale, wide, strong in ((1, 0.012, 0.9), (2.3, 0.012, 0.5)):
        ridge = made.noise(scale, 2, lines)
        line = made.ramp(ridge, (0.5 - wide, '#000000'), (0.5, '#ffffff'), (0.5 + wide, '#000000'))
        shown = made.ramp(made.noise(9 * scale, 2), (0.42, '#000000'), (0.62, '#ffffff'))
        share = made.both(line, shown, 'MULTIPLY')
        clouds = made.both(clouds, linear(blend(colour, vein, strong)), 'MIX', share)
    made.links.new(clouds, made.surface.inputs['Base Color'])
    return made.made


def linen(colour='#e3dacb', threads=1300):
    """A woven cloth to put things on: no thread is as thick and as bright as the next."""
    made = Material(colour, 0.95, 0.05, Sheen=0.2)
    up = made.noise(1, 3, made.place((threads, 45, 1)))
    across = made.noise(1, 3, made.place((45, threads, 1)))
    made.colours(made.both(up, across, 'MIX', 0.5), *zip((0.32, 0.68), shades(colour, 0.88, 1.06)))
    return made.bumps(made.both(up, across, 'LIGHTEN'), 0.0003).made


def cloth(colour='#efe9dd', threads=900, depth=0.0002, by='UV', uneven=0.03):
    """Woven threads, so many a metre; `UV` is the cloth as it lay before it fell into folds."""
    made = Material(colour, 0.95, 0.1, Sheen=0.2)
    at = made.place(by=by)
    weave = made.both(threaded(made, at, 'X', threads), threaded(made, at, 'Y', threads), 'LIGHTEN')
    if uneven:
        yarn = made.noise(threads / 6, 2, made.place((1, 0.12, 1), by=by))
        made.colours(yarn, *zip((0.3, 0.7), shades(colour, 1 - uneven, 1 + uneven)))
    return made.bumps(weave, depth).made


def tailored(
    work=None,
    colour='#f2efe8',
    across=900,
    along=260,
    uneven=0.035,
    depth=0.00025,
    turn=0.0,
    woven=False,
    twill=0,
):
    """
    Cloth with its needlework. Its yarns show as fine strokes: so many a metre across them, and so many along them, turned.
    Woven cloth has yarns both ways, and close by `twill` shows so many slanting ribs a metre.
    """
    made = Material(colour, 0.95, 0.06, Sheen=0.3)
    yarn = made.noise(1, 3, made.place((across, along, 1), turn, 'UV'))
    if woven:
        yarn = made.both(yarn, made.noise(1, 3, made.place((along, across, 1), turn, 'UV')), 'MIX', 0.5)
    strokes = list(zip((0.25, 0.75), shades(colour, 1 - uneven, 1 + uneven)))
    made.colours(yarn, *strokes).bumps(yarn, depth)
    if twill:
        made.bumps(threaded(made, made.place(turn=0.95, by='UV'), 'X', twill), 0.00012)
    if not work:
        return made.made
    where = made.node(
        'Mapping',
        Vector=made.place(by='UV'),
        Location=(*(-work.low / work.size), 0),
        Scale=(*(1 / work.size), 1),
    )
    image = made.node('TexImage', Vector=where.outputs[0])
    image.image, image.extension, image.interpolation = work.picture(), 'EXTEND', 'Cubic'
    relief, shade, _ = made.node('SeparateRGB', Image=image.outputs[0]).outputs
    made.links.new(made.both(made.ramp(yarn, *strokes), shade, 'MULTIPLY'), made.surface.inputs['Base Color'])
    return made.bumps(relief, 0.004).made


def threaded(made, at, direction, count):
    """As many waves a metre. At a scale of 1 the node makes a wave in every 0.314."""
    node = made.node('TexWave', Vector=at, Scale=count / 3.183)
    node.bands_direction = direction
    return node.outputs['Fac']


def metal(colour='#c9ccd0', rough=0.3):
    """Brushed metal. What is smoother counts as a mirror, of which the camera tells neither place nor direction."""
    return plain(colour, max(rough, 0.28), Metallic=1.0)


def lit(colour, strength=1.0):
    """A screen that shines by itself."""
    return plain('#000000', 0.5, Specular=0.0, Emission=linear(colour), **{'Emission Strength': strength})


def glass(tint='#f4f7f5'):
    """Thin clear glass: what stands behind it shows, and its slanting sides mirror the room."""
    made = Material(tint, 0.05, 0.5)
    through = made.node('BsdfTransparent', Color=linear(tint))
    mirror = made.node('BsdfGlossy', Color=(1, 1, 1, 1), Roughness=0.28)
    share = made.node('MapRange', Value=made.node('Fresnel', IOR=1.45).outputs[0], To_Min=0.01, To_Max=0.4)
    mixed = made.node('MixShader', Fac=share.outputs['Result'])
    made.links.new(through.outputs[0], mixed.inputs[1])
    made.links.new(mirror.outputs[0], mixed.inputs[2])
    made.links.new(mixed.outputs[0], made.nodes['Material Output'].inputs['Surface'])
    return made.made


def wax(full, colour='#f3e9d4'):
    """Wax up to this height, with a pool that glows round the flame."""
    made = Material(colour, 0.35, 0.4)
    away = made.node('VectorMath', Vector=made.place())
    away.operation, away.inputs[1].default_value = 'DISTANCE', (0, 0, full)
    near = made.node('MapRange', Value=away.outputs['Value'], From_Max=0.034).outputs['Result']
    glow = made.ramp(near, (0, '#e8a04f'), (0.5, '#7a4a1e'), (1, '#000000'))
    made.links.new(glow, made.surface.inputs['Emission'])
    return made.made


def fire(high):
    """What burns, from its foot up."""
    made = Material('#000000', 1.0, 0.0, **{'Emission Strength': 1.4})
    up = made.node('SeparateXYZ', Vector=made.place((1, 1, 1 / high))).outputs['Z']
    burning = made.ramp(
        up, (0, '#5a3a2a'), (0.14, '#d9873a'), (0.32, '#ffe0a0'), (0.75, '#ffca70'), (1, '#ff9838')
    )
    made.links.new(burning, made.surface.inputs['Emission'])
    return made.made
