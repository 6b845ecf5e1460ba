"""From what the camera saw to a photo: takes the grain out, and brings the light into the range of a screen."""
import struct
import zlib

import bpy
import numpy as np

from stage import SIDE

#: How far the colour and the direction of a neighbour may differ before it counts less.
COLOUR, FACING = 0.03, 0.15
STEPS = (1, 2, 4, 8, 16)
#: So many rows are cleaned at a time, which saves memory, with so many more above and below to look at.
ROWS, MORE_ROWS = 512, 80
AROUND = [(down, across) for down in (-1, 0, 1) for across in (-1, 0, 1) if down or across]


def read(file):
    """A picture as rows of red, green and blue, the first row on top."""
    image = bpy.data.images.load(file)
    values = np.empty(image.size[0] * image.size[1] * image.channels, np.float32)
    image.pixels.foreach_get(values)
    rows = values.reshape(image.size[1], image.size[0], image.channels)[::-1, :, :3].copy()
    bpy.data.images.remove(image)
    return rows


def clean(light, colour, facing):
    """
    Averages the light of neighbours that lie on the same surface. What a thing is coloured is taken off first and put
    back at the end, so that wood, threads and edges stay as sharp as they were.

    Each is given as two shots, whose grain differs. What one shows tells which neighbours are alike in the other: looked
    for in the same shot, grain would be taken for detail.
    """
    done = []
    for top in range(0, light.shape[1], ROWS):
        first = max(0, top - MORE_ROWS)
        rows = slice(first, top + ROWS + MORE_ROWS)
        done.append(_cleaned(light[:, rows], colour[:, rows], facing[:, rows])[top - first :][:ROWS])
    return np.concatenate(done)


def _cleaned(light, colour, facing):
    paint = np.maximum(colour.mean(0), 0.04)
    lit = [np.moveaxis(shot / paint, 2, 0) for shot in light]
    surface = np.stack(
        [_certain(colour.mean(3), COLOUR), *(_certain(facing[..., way], FACING) for way in range(3))]
    )
    for step in STEPS:
        levels = [shot.mean(0) for shot in lit]
        grain = _grain(*levels)
        lit = [_smooth(shot, surface, other, grain, step) for shot, other in zip(lit, levels[::-1])]
    return np.moveaxis((lit[0] + lit[1]) / 2, 0, 2) * paint


def _certain(shots, size):
    """The mean of two shots in steps of this size; they are larger where the shots don't agree, as on edges."""
    apart = _spread(np.square(shots[0] - shots[1]), 1)
    return shots.mean(0) / np.sqrt(size**2 + 10 * apart)


def _smooth(lit, surface, level, grain, step):
    """
    Planes of red, green and blue, each point as the mean of those like it, `step` pixels away. `level` is the light of
    the other shot: two places are lit alike if what lies round them differs no more there than by its grain.
    """
    places, lights, levels, grains = (
        _padded(planes, step) for planes in (surface, lit, level[None], grain[None])
    )
    # A point on an edge is like none of its neighbours: a little of all of them keeps it from standing out.
    alone, least = (0.1, 0.01) if step == 1 else (1, 0)
    total, weights = lit * alone, np.full(lit.shape[1:], alone, np.float32)
    for down, across in AROUND:
        rows, columns = (
            slice(step + way * step, step + way * step + size)
            for way, size in zip((down, across), lit.shape[1:])
        )
        apart = places[:, rows, columns] - surface
        lit_apart = np.square(levels[0, rows, columns] - level) / (grain + grains[0, rows, columns]) - 1
        for reach in (1, 2):
            lit_apart = _spread(lit_apart, reach)
        unlike = np.einsum('ihw,ihw->hw', apart, apart) + np.maximum(lit_apart, 0)
        weight = np.maximum(np.exp(-unlike), least) * (0.5 if down and across else 0.75)
        total += lights[:, rows, columns] * weight
        weights += weight
    return total / weights


def _padded(planes, by):
    return np.pad(planes, ((0, 0), (by, by), (by, by)), 'edge')


def _spread(plane, step):
    """Each point as the mean of itself and of its four neighbours."""
    wide = _padded(plane[None], step)[0]
    middle = slice(step, -step)
    return (
        plane
        + wide[middle, : -2 * step]
        + wide[middle, 2 * step :]
        + wide[: -2 * step, middle]
        + wide[2 * step :, middle]
    ) / 5


def _grain(first, second):
    """How much the light of one shot differs from the true one by chance."""
    spread = np.square(first - second) / 2
    for reach in (1, 2, 4):
        spread = _spread(spread, reach)
    return spread + 1e-7


def melted(photo, blur):
    """Takes the grain out of what is out of focus: a little more blur doesn't show there. `blur` is in pixels."""
    # Edges of what is in focus would shine through all round it.
    apart = _box((blur < 3).astype(np.float32)[..., None], 2)[..., 0] < 0.001
    for reach in (4, 16):
        share = (np.clip(blur / (reach * 3) - 1, 0, 1) * apart)[..., None].astype(np.float32)
        if share.any():
            spread = _box(_box(np.dstack([photo * share, share]), reach), reach)
            photo = photo + (spread[..., :3] / np.maximum(spread[..., 3:], 1e-4) - photo) * share
    return photo


def _box(picture, reach):
    """Each point as the mean of the square round it."""
    for way in (0, 1):
        size = picture.shape[way]
        sums = np.cumsum(np.insert(picture.astype(np.float64), 0, 0, way), way)
        low, high = np.maximum(np.arange(size) - reach, 0), np.minimum(np.arange(size) + reach + 1, size)
        counts = (high - low).reshape((-1, 1, 1) if way == 0 else (1, -1, 1))
        picture = ((sums.take(high, way) - sums.take(low, way)) / counts).astype(np.float32)
    return picture


def metered(surface, light, colour, shines=False, wanted=0.92):
    """
    The exposure of red, green and blue with which white paper on the print area would come out this bright, and nearly
    white. What shines by itself says nothing about the light: there the things around count, which catch more of it than
    what stands upright among them.
    """
    lit = light / np.maximum(colour, 0.04)
    if shines:
        return _balanced(lit[colour[..., 1] - colour[..., 0] < 0.3], wanted)
    corners = surface.get('corners') or [
        {'x': surface['cx'] + side * surface['radius'] / 2, 'y': surface[edge]}
        for side in (-1, 1)
        for edge in ('top', 'bottom')
    ]
    middle = []
    for way in ('y', 'x'):
        low, high = min(c[way] for c in corners), max(c[way] for c in corners)
        middle.append(
            slice(*[int((low + (high - low) * share) * light.shape[0] / SIDE) for share in (0.2, 0.8)])
        )
    return _balanced(lit[tuple(middle)], wanted)


def _balanced(lit, wanted, warmth=0.35):
    """Takes off the colour of the light but for a little warmth."""
    white = np.median(lit.reshape(-1, 3), 0)
    return wanted / (white.mean() ** warmth * white ** (1 - warmth))


def through_a_lens(picture):
    """Edges a pixel wide, as any lens makes them; what is drawn on things stays as it is."""
    level = picture.mean(2)
    edge = np.clip(np.abs(level - _spread(level, 1)) * 12 - 0.35, 0, 1)[..., None]
    near = np.dstack([_spread(picture[..., colour], 1) for colour in range(3)])
    return picture + (near - picture) * edge


def softened(mask):
    """Edges as soft as those of the photo."""
    return _spread(_spread(mask, 1), 1)


def develop(light, exposure=1.0):
    """Bright light rolls off gently, as on film, and the dark end keeps a little air."""
    light = np.maximum(light * exposure, 0)
    knee = 0.62
    over = np.maximum(light - knee, 0) / (1 - knee)
    light = np.where(light > knee, knee + (1 - knee) * (1 - np.exp(-over)), light)
    screen = np.where(
        light <= 0.0031308, light * 12.92, 1.055 * np.power(np.maximum(light, 1e-9), 1 / 2.4) - 0.055
    )
    return through_a_lens(np.clip(screen * 0.985 + 0.012, 0, 1))


def write(file, picture):
    """A PNG of rows of 0 to 1; one value a pixel is grey."""
    grains = (
        np.random.RandomState(7).rand(*picture.shape[:2], 1 if picture.ndim == 3 else 0)
        if picture.ndim == 3
        else 0.5
    )
    rows = np.floor(np.clip(picture, 0, 1) * 255 + grains).clip(0, 255).astype(np.uint8)
    height, width = rows.shape[:2]
    body = np.concatenate([np.zeros((height, 1), np.uint8), rows.reshape(height, -1)], 1).tobytes()

    def chunk(name, data):
        return struct.pack('>I', len(data)) + name + data + struct.pack('>I', zlib.crc32(name + data))

    head = struct.pack('>IIBBBBB', width, height, 8, 2 if picture.ndim == 3 else 0, 0, 0, 0)
    with open(file, 'wb') as out:
        out.write(
            b'\x89PNG\r\n\x1a\n'
            + chunk(b'IHDR', head)
            + chunk(b'IDAT', zlib.compress(body, 1))
            + chunk(b'IEND', b'')
        )
