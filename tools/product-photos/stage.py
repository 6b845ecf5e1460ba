"""The camera and its lights, and what the camera knows about a product: where on the photo its print lies."""

import math
import os

import bpy
from bpy_extras.object_utils import world_to_camera_view
from mathutils import Vector

from materials import linear

SIDE = 2048
#: The light from each point, its colour and direction, how far away it is, and whether it belongs to the product.
PASSES = {
    'light': 'Image',
    'colour': 'Denoising Albedo',
    'facing': 'Denoising Normal',
    'far': 'Denoising Depth',
    'product': 'IndexOB',
}


class Stage:
    """An empty room with a camera. Sizes are in metres."""

    def __init__(self, samples=12, side=SIDE, threads=3, warmth='#fff6ea', fill=0.45):
        bpy.ops.wm.read_factory_settings(use_empty=True)
        self.scene = scene = bpy.context.scene
        self.side = side
        scene.render.engine = 'CYCLES'
        scene.render.threads_mode, scene.render.threads = 'FIXED', threads
        scene.render.resolution_x = scene.render.resolution_y = side
        cycles = scene.cycles
        cycles.samples, cycles.use_adaptive_sampling, cycles.adaptive_threshold = (
            (samples + 1) // 2,
            True,
            0.02,
        )
        cycles.use_denoising, cycles.max_bounces, cycles.diffuse_bounces = False, 5, 1
        cycles.caustics_reflective = cycles.caustics_refractive = False
        cycles.sample_clamp_indirect = 2
        cycles.use_fast_gi, cycles.fast_gi_method, cycles.ao_bounces_render = True, 'REPLACE', 1
        self.fill(warmth, fill)
        self.product = []
        self.occluders = []

    def fill(self, colour, strength):
        """
        Light from everywhere, as from the walls of a bright room; the less of it, the deeper are folds. What shines mirrors the room: brighter towards its
        window, darker on the other side.
        """
        world = bpy.data.worlds.new('room')
        self.scene.world, world.use_nodes = world, True
        # Lamps are what to look for; this light is met without it.
        world.cycles.sampling_method = 'NONE'
        nodes, link = world.node_tree.nodes, world.node_tree.links.new
        light, towards_window, side, mirrored = (
            nodes['Background'],
            *(nodes.new('ShaderNode' + kind) for kind in ('VectorMath', 'MapRange', 'MixRGB')),
        )
        light.inputs['Color'].default_value = linear(colour)
        towards_window.operation, towards_window.inputs[1].default_value = 'DOT_PRODUCT', (-0.75, -0.35, 0.56)
        link(nodes.new('ShaderNodeTexCoord').outputs['Generated'], towards_window.inputs[0])
        link(towards_window.outputs['Value'], side.inputs['Value'])
        for name, value in {'From Min': -0.3, 'From Max': 0.9, 'To Min': 0.3, 'To Max': 2.2}.items():
            side.inputs[name].default_value = value * strength if name.startswith('To') else value
        mirrored.inputs['Color1'].default_value = (strength, strength, strength, 1)
        link(side.outputs['Result'], mirrored.inputs['Color2'])
        link(nodes.new('ShaderNodeLightPath').outputs['Is Glossy Ray'], mirrored.inputs['Fac'])
        link(mirrored.outputs[0], light.inputs['Strength'])

    def light(self, at, to=(0, 0, 0), size=1.0, watts=20.0, colour='#fff1de', height=None):
        """A lit window or a soft box of this size; the larger, the softer its shadows."""
        lamp = bpy.data.lights.new('window', 'AREA')
        lamp.size, lamp.energy, lamp.color = size, watts, linear(colour)[:3]
        if height:
            lamp.shape, lamp.size_y = 'RECTANGLE', height
        made = bpy.data.objects.new('window', lamp)
        made.location, made.rotation_euler = at, towards(at, to)
        bpy.context.collection.objects.link(made)
        return made

    def camera(self, at, to, lens=85, focus=None, aperture=None, upright=True):
        """
        A camera with a lens of so many millimetres. Upright, it looks straight ahead and moves its lens instead, so that
        cups and posters keep their upright lines; otherwise it tilts.
        """
        camera = bpy.data.cameras.new('camera')
        camera.lens, camera.clip_start = lens, 0.01
        made = bpy.data.objects.new('camera', camera)
        at, to = Vector(at), Vector(to)
        made.location = at
        ahead = Vector((to.x, to.y, at.z)) if upright else to
        made.rotation_euler = towards(at, ahead)
        if upright:
            camera.shift_y = (to.z - at.z) / (ahead - at).length * lens / camera.sensor_width
        if aperture:
            camera.dof.use_dof, camera.dof.aperture_fstop = True, aperture
            # What is out of focus is a blend of more.
            self.scene.cycles.samples = self.scene.cycles.samples * 8 // 5
            camera.dof.focus_distance = focus or (ahead - at).length
        bpy.context.collection.objects.link(made)
        self.scene.camera = made
        bpy.context.view_layer.update()
        return made

    def blur(self, far):
        """How many pixels wide the camera sees a point that is so far away."""
        camera = self.scene.camera.data
        if not camera.dof.use_dof:
            return far * 0
        lens, focus = camera.lens / 1000, camera.dof.focus_distance
        wide = lens / camera.dof.aperture_fstop * lens / (focus - lens) * abs(far - focus) / far
        return wide * 1000 / camera.sensor_width * self.side

    def pixel(self, point):
        """Where on the photo a point of the room lies."""
        seen = world_to_camera_view(self.scene, self.scene.camera, Vector(point))
        return {'x': round(seen.x * SIDE, 1), 'y': round((1 - seen.y) * SIDE, 1)}

    def in_front(self, points, wide):
        """Says that a string or the like, so many metres wide, hangs before the print."""
        start = Vector(points[0])
        width = self.pixel(start + Vector((wide, 0, 0)))['x'] - self.pixel(start)['x']
        line = [self.pixel(point) for point in points]
        self.occluders.append({'kind': 'stroke', 'points': line, 'width': round(width, 1)})

    def round_off(self, corners, radius, at=(0, 1, 2, 3)):
        """Says that the print ends at corners so round: what lies outside of them stands before it."""
        beside = 0.0008
        for corner in at:
            here, one, other = (Vector(corners[(corner + step) % 4]) for step in (0, 1, -1))
            a, b = (one - here).normalized(), (other - here).normalized()
            middle = here + (a + b) * radius
            arc = [
                middle - a * radius * math.cos(math.radians(turn)) - b * radius * math.sin(math.radians(turn))
                for turn in range(0, 91, 10)
            ]
            points = [here - (a + b) * beside, arc[0] - a * beside, *arc, arc[-1] - b * beside]
            self.occluders.append({'kind': 'polygon', 'points': [self.pixel(point) for point in points]})

    def flat_area(self, top_left, top_right, bottom_right, bottom_left, radius=0, at=(0, 1, 2, 3)):
        """A flat print area, by its corners in the room, of which those `at` may be round."""
        corners = [top_left, top_right, bottom_right, bottom_left]
        if radius:
            self.round_off(corners, radius, at)
        return {'kind': 'quad', 'corners': [self.pixel(p) for p in corners]}

    def lying_area(self, wide, high, at=(0, 0), degrees=0, z=0.0, radius=0):
        """A print area that lies flat with its middle at (x, y), turned by degrees."""
        across = Vector((math.cos(math.radians(degrees)), math.sin(math.radians(degrees)), 0)) * wide / 2
        up = Vector((-across.y, across.x, 0)) * high / wide
        middle = Vector((*at, z))
        return self.flat_area(
            middle - across + up, middle + across + up, middle + across - up, middle - across - up, radius
        )

    def round_area(self, radius, top, bottom, degrees, at=(0, 0), radius_bottom=None):
        """A print area round an upright cylinder, centred on the side that faces the camera."""
        rims = [
            self._rim(Vector((*at, height)), width)
            for height, width in ((top, radius), (bottom, radius_bottom or radius))
        ]
        (centre, high, wide, bow), (_, low, wide_below, bow_below) = rims
        return {
            'kind': 'cylinder',
            'cx': centre,
            'top': high,
            'bottom': low,
            'radius': wide,
            'radiusBottom': wide_below,
            'ry': bow,
            'ryBottom': bow_below,
            'arc': round(math.radians(degrees), 4),
        }

    def _rim(self, centre, radius):
        """A rim on the photo: the middle of its outline, the height there, half its width, and how far it bows down."""
        around = [
            self.pixel(centre + Vector((math.cos(a), math.sin(a), 0)) * radius)
            for a in (i * math.pi / 720 for i in range(1440))
        ]
        left, right = min(around, key=lambda p: p['x']), max(around, key=lambda p: p['x'])
        height = (left['y'] + right['y']) / 2
        lowest = max(p['y'] for p in around)
        return (
            round((left['x'] + right['x']) / 2, 1),
            round(height, 1),
            round((right['x'] - left['x']) / 2, 1),
            round(max(0, lowest - height), 1),
        )

    def shoot(self, folder):
        """
        Takes two shots, with half of the samples each, and leaves what the camera knows of each point as files in the
        folder: see PASSES.
        """
        for made in self.product:
            made.pass_index = 1
        layer = self.scene.view_layers[0]
        layer.use_pass_object_index = layer.cycles.denoising_store_passes = True
        self.scene.use_nodes = True
        tree = self.scene.node_tree
        out = tree.nodes.new('CompositorNodeOutputFile')
        out.format.file_format, out.format.color_depth = 'OPEN_EXR', '32'
        out.file_slots.clear()
        for name, output in PASSES.items():
            out.file_slots.new(name + '-')
            tree.links.new(tree.nodes['Render Layers'].outputs[output], out.inputs[-1])
        shots = [os.path.join(folder, str(shot)) for shot in (0, 1)]
        for seed, out.base_path in enumerate(shots):
            self.scene.cycles.seed = seed
            bpy.ops.render.render()
        return {name: [os.path.join(shot, f'{name}-0001.exr') for shot in shots] for name in PASSES}


def towards(at, to):
    return (Vector(to) - Vector(at)).to_track_quat('-Z', 'Y').to_euler()
