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
        """Every part of the drawing near a line: its window, how far along each dot is, and how far to its left."""
        line, gone = np.array([tuple(p)[:2] for p in line], float), 0.0
        for a, b in zip(line, line[1:]):
            long = math.hypot(*(b - a))
            if long < 1e-6:
                continue
            first = np.floor((np.minimum(a, b) - reach - self.low) * DOTS).astype(int).clip(0)
            last = np.ceil((np.maximum(a, b) + reach - self.low) * DOTS).astype(int)
            window = (slice(first[1], max(first[1], last[1])), slice(first[0], max(first[0], last[0])))
            rows, columns = self.relief[window].shape
            if rows and columns:
                x = self.low[0] + (first[0] + np.arange(columns) + 0.5) / DOTS - a[0]
                y = (self.low[1] + (first[1] + np.arange(rows) + 0.5) / DOTS - a[1])[:, None]
                way = (b - a) / long
                ahead, left = x * way[0] + y * way[1], y * way[0] - x * way[1]
                yield window, (ahead >= 0) & (ahead < long), gone + ahead, left
            gone += long

    def stitches(self, line, aside=0.0, long=0.0028, thick=0.0005):
        """A row of stitches, and the cloth that they draw together."""
        for window, beside, along, left in self._near(line, abs(aside) + 0.006):
            left = left - aside
            dash = np.clip(1.3 - np.abs((along / long) % 1 - 0.5) * 3.4, 0, 1)
            thread = np.exp(-((left / thick) ** 2)) * beside
            self.relief[window] += thread * (dash * 0.0004 - 0.0002) - 0.00025 * beside * np.exp(
                -((left / 0.0014) ** 2)
            )
            self.shade[window] *= 1 - thread * (0.16 - 0.1 * dash)

    def seam(self, line, deep=0.0005, wide=0.0011, dark=0.14):
        """Where two pieces meet: a groove, and the layers under one of them."""
        for window, beside, _, left in self._near(line, 0.008):
            groove = np.exp(-((left / wide) ** 2)) * beside
            self.relief[window] -= groove * deep
            self.shade[window] *= 1 - groove * dark

    def pucker(self, line, reach=0.012, high=0.0004, aside=0.0):
        """Cloth next to stitches is never quite flat."""
        phase = self.chance.uniform(0, 6.3, 4)
        for window, beside, along, left in self._near(line, abs(aside) + reach * 2):
            left = left - aside
            wave = sum(
                np.sin(along * 2 * math.pi / long + slant * left * 90 + p) * share
                for long, slant, share, p in zip(
                    (0.0073, 0.0117, 0.019, 0.031), (1, -1.2, 0.8, -0.5), (0.3, 0.45, 0.6, 0.5), phase
                )
            )
            self.relief[window] += (wave * high * np.exp(-((left / reach) ** 2)) * beside).astype(np.float32)

    def ribs(self, line, wide, pitch=0.0024, deep=0.0005, dark=0.1):
        """A knitted band on the left of a line."""
        for window, beside, along, left in self._near(line, abs(wide) + 0.002):
            inside = beside & (left * math.copysign(1, wide) > 0) & (np.abs(left) < abs(wide))
            rib = (0.5 + 0.5 * np.cos(along * 2 * math.pi / pitch)) ** 0.7 * inside
            self.relief[window] += rib * deep
            self.shade[window] *= 1 - dark * (inside - rib)

    def crease(self, line, high=0.0006, wide=0.006):
        """What stays where the cloth was folded in its parcel."""
        for window, beside, _, left in self._near(line, wide * 5):
            self.relief[window] += (high * np.exp(-np.abs(left) / wide) * beside).astype(np.float32)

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
