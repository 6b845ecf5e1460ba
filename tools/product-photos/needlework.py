"""What a needle leaves on cloth: seams, stitches and ribs, drawn on the pieces as they were cut."""

import math

import bpy
import numpy as np

DOTS = 4000  # a metre


class Needlework:
    """A drawing of relief and shade over a piece of cloth, from its lower left to its upper right corner."""

    def __init__(self, low, high, seed=1):
        self.low, self.size = np.array(low, float), np.array(high, float) - low
        wide, tall = (int(n) for n in np.ceil(self.size * DOTS))
        self.relief = np.zeros((tall, wide), np.float32)
        self.shade = np.ones((tall, wide), np.float32)
        self.chance = np.random.RandomState(seed)

    def _near(self, line, reach):
        """The part of the drawing near a line: its window, how far along each dot is, how far to its left, or 9."""
        line, gone = np.array([tuple(p)[:2] for p in line], float), 0.0
        corner = lambda point, ends: np.clip(
            ends((point - self.low) * DOTS), 0, self.relief.shape[::-1]
        ).astype(int)
        least, most = corner(line.min(0) - reach, np.floor), corner(line.max(0) + reach, np.ceil)
        window = slice(least[1], most[1]), slice(least[0], most[0])
        along, aside = np.zeros(self.relief[window].shape), np.full(self.relief[window].shape, 9.0)
        for i, (a, b) in enumerate(zip(line, line[1:])):
            long = math.hypot(*(b - a))
            if long < 1e-6:
                continue
            first = corner(np.minimum(a, b) - reach, np.floor) - least
            last = corner(np.maximum(a, b) + reach, np.ceil) - least
            part = slice(first[1], last[1]), slice(first[0], last[0])
            x = self.low[0] + (least[0] + np.arange(first[0], last[0]) + 0.5) / DOTS - a[0]
            y = (self.low[1] + (least[1] + np.arange(first[1], last[1]) + 0.5) / DOTS - a[1])[:, None]
            way = (b - a) / long
            ahead, left = x * way[0] + y * way[1], y * way[0] - x * way[1]
            past = ahead - np.clip(ahead, 0, long)
            far = np.copysign(np.hypot(left, past), left)
            # Round the corners of the line, but not beyond its ends.
            ends = ((past < 0) & (i == 0)) | ((past > 0) & (i == len(line) - 2))
            nearer = (np.abs(far) < np.abs(aside[part])) & ~ends
            along[part] = np.where(nearer, gone + ahead - past, along[part])
            aside[part] = np.where(nearer, far, aside[part])
            gone += long
        return window, along, aside

    def stitches(self, line, aside=0.0, long=0.0028, thick=0.0005):
        """A row of stitches, and the cloth that they draw together."""
        window, along, left = self._near(line, abs(aside) + 0.006)
        left = left - aside
        dash = np.clip(1.3 - np.abs((along / long) % 1 - 0.5) * 3.4, 0, 1)
        thread = np.exp(-((left / thick) ** 2))
        self.relief[window] += thread * (dash * 0.0004 - 0.0002) - 0.00025 * np.exp(-((left / 0.0014) ** 2))
        self.shade[window] *= 1 - thread * (0.16 - 0.1 * dash)

    def seam(self, line, deep=0.0005, wide=0.0011, dark=0.14):
        """Where two pieces meet: a groove."""
        window, _, left = self._near(line, 0.008)
        groove = np.exp(-((left / wide) ** 2))
        self.relief[window] -= groove * deep
        self.shade[window] *= 1 - groove * dark

    def pucker(self, line, reach=0.012, high=0.0004, aside=0.0):
        """Cloth next to stitches is never quite flat."""
        phase = self.chance.uniform(0, 6.3, 4)
        window, along, left = self._near(line, abs(aside) + reach * 2)
        left = left - aside
        wave = sum(
            np.sin(along * 2 * math.pi / long + slant * left * 90 + p) * share
            for long, slant, share, p in zip(
                (0.0073, 0.0117, 0.019, 0.031), (1, -1.2, 0.8, -0.5), (0.3, 0.45, 0.6, 0.5), phase
            )
        )
        self.relief[window] += wave * high * np.exp(-((left / reach) ** 2))

    def hem(self, line, wide, rows=(0, 0.006)):
        """Folded over and stitched down, so far to the left of its edge."""
        for row in rows:
            self.stitches(line, wide + row)
        self.pucker(line, 0.012, 0.0003, wide)

    def ribs(self, line, wide, pitch=0.0024, deep=0.0005, dark=0.1):
        """A knitted band on the left of a line."""
        window, along, left = self._near(line, abs(wide) + 0.002)
        inside = (left * math.copysign(1, wide) > 0) & (np.abs(left) < abs(wide))
        rib = (0.5 + 0.5 * np.cos(along * 2 * math.pi / pitch)) ** 0.7 * inside
        self.relief[window] += rib * deep
        self.shade[window] *= 1 - dark * (inside - rib)

    def eyelet(self, at, radius):
        """A hole with thread round it."""
        turns = [2 * math.pi * i / 24 for i in range(25)]
        ring = [(at[0] + radius * math.cos(turn), at[1] + radius * math.sin(turn)) for turn in turns]
        window, along, left = self._near(ring, radius * 2)
        thread = np.exp(-((left / 0.0013) ** 4))
        self.relief[window] += thread * (0.0006 + 0.0002 * np.cos(along * 2 * math.pi / 0.0008))
        self.shade[window] *= 1 - 0.85 * np.clip((left - 0.0012) / 0.0005, 0, 1) * (left < 1)

    def crease(self, line, high=0.0006, wide=0.006):
        """What stays where the cloth was folded in its parcel."""
        window, _, left = self._near(line, wide * 5)
        self.relief[window] += high * np.exp(-np.abs(left) / wide)

    def picture(self):
        """Relief in red, 0.5 being the cloth itself and 1 two millimetres above it, and shade in green."""
        tall, wide = self.relief.shape
        pixels = np.ones((tall, wide, 4), np.float32)
        pixels[..., 0] = np.clip(0.5 + self.relief / 0.004, 0, 1)
        pixels[..., 1] = pixels[..., 2] = self.shade
        image = bpy.data.images.new('needlework', wide, tall, float_buffer=True)
        image.colorspace_settings.name = 'Non-Color'
        image.pixels.foreach_set(pixels.ravel())
        return image
