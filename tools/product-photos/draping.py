"""How cloth comes to lie and hang: threads that keep their length, and folds as wide as the cloth is stiff."""

import numpy as np

STEP = 1 / 900


class Drape:
    """
    Cloth of points and triangles that moves. `flat` says where each point lay when the cloth was cut. The length `stiff`
    says how far it reaches over an edge before it hangs down, about: 0.012 for a T-shirt, 0.03 for canvas.
    """

    def __init__(self, points, flat, faces, stiff=0.014):
        self.flat, self.faces = np.asarray(flat, np.float64), np.asarray(faces)
        self.at = np.asarray(points, np.float64).copy()
        self.speed = np.zeros_like(self.at)
        self.stiff, self.gravity = stiff, np.array((0, 0, -9.8))
        self._measure()

    def _measure(self):
        """What the cloth keeps: the length of its edges, and how flat two triangles lie side by side."""
        edges, across = hinges(self.faces)
        way = self.flat[edges[:, 1]] - self.flat[edges[:, 0]]
        self.edges = coloured(edges, np.hypot(*way.T)[:, None])
        # Two pieces fold freely where they are sewn together: their triangles lay on each other.
        inner = (across[:, 1] >= 0) & (np.ptp(self.flat[across], 1).max(1) > 1e-6)
        stencil = np.hstack([edges[inner], across[inner]])
        self.hinges = coloured(stencil, flatness(*self.flat[stencil].transpose(1, 0, 2)))
        areas = triangle_areas(self.flat, self.faces)
        mass = np.bincount(self.faces.ravel(), np.repeat(areas / 3, 3), len(self.at))
        self.light = 1 / np.maximum(mass, mass.mean() * 0.2)

    def refine(self):
        """Four triangles in place of each, on the same surface."""
        halves = lambda values, ends: (values[ends[:, 0]] + values[ends[:, 1]]) / 2
        self._split(halves)
        self._measure()
        return self

    def smooth(self):
        """Four triangles in place of each, on a surface without edges. It doesn't move any more."""
        (edges, across), count = hinges(self.faces), len(self.at)
        rim = across[:, 1] < 0
        kept, weight = np.zeros((count, 3)), np.zeros(count)
        on_rim = np.zeros(count, bool)
        on_rim[edges[rim]] = True
        for one, other in ((0, 1), (1, 0)):
            # At the edge of the cloth, only the points along it count.
            counts = rim | ~on_rim[edges[:, one]]
            np.add.at(kept, edges[counts, one], self.at[edges[counts, other]])
            np.add.at(weight, edges[counts, one], 1)
        share = np.where(on_rim, 0.25, 0.375)[:, None]
        moved = self.at * (1 - share) + kept / np.maximum(weight, 1)[:, None] * share

        def between(values, ends):
            middle = (values[ends[:, 0]] + values[ends[:, 1]]) / 2
            if values is self.at:
                tips = (values[across[:, 0]] + values[across[:, 1]]) / 2
                middle = np.where(rim[:, None], middle, middle * 0.75 + tips * 0.25)
            return middle

        self._split(between)
        self.at[:count] = moved
        return self

    def _split(self, between):
        edges, _ = hinges(self.faces)
        number = {pair: len(self.at) + i for i, pair in enumerate(map(tuple, edges.tolist()))}
        middle = [
            [number[min(pair), max(pair)] for pair in ((a, b), (b, c), (c, a))]
            for a, b, c in self.faces.tolist()
        ]
        (a, b, c), (ab, bc, ca) = self.faces.T, np.array(middle).T
        self.flat, self.at, self.speed = (
            np.concatenate([values, between(values, edges)]) for values in (self.flat, self.at, self.speed)
        )
        self.faces = np.stack([a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca], 1).reshape(-1, 3)

    def run(self, seconds, touch, drag=6.0):
        """Lets it move for so long. `touch(at, before)` moves points on: out of what they touch, for one."""
        bend = 9.8 * self.stiff**3
        for _ in range(round(seconds / STEP)):
            self.speed += self.gravity * STEP
            self.speed *= 1 - drag * STEP
            before = self.at.copy()
            self.at += self.speed * STEP
            for ends, (length,) in self.edges:
                a, b = ends.T
                way = self.at[a] - self.at[b]
                far = np.sqrt(np.einsum('ij,ij->i', way, way)) + 1e-12
                way *= ((far - length) / far / (self.light[a] + self.light[b]))[:, None]
                self.at[a] -= way * self.light[a][:, None]
                self.at[b] += way * self.light[b][:, None]
            for ends, shares in self.hinges:
                curl = np.einsum('ki,ikx->ix', shares, self.at[ends])
                weight = self.light[ends]
                curl /= (np.einsum('ki,ki,ik->i', shares, shares, weight) + 1 / (bend * STEP**2))[:, None]
                for k in range(4):
                    self.at[ends[:, k]] -= curl * (weight[:, k] * shares[k])[:, None]
            touch(self.at, before)
            self.speed = (self.at - before) / STEP
            fast = np.sqrt(np.einsum('ij,ij->i', self.speed, self.speed))
            self.speed *= np.minimum(1, 1.5 / np.maximum(fast, 1e-9))[:, None]
        return self


def hinges(faces):
    """Every edge once, and the points opposite to it on both sides; -1 where there is no second triangle."""
    sides = np.concatenate([faces[:, [0, 1, 2]], faces[:, [1, 2, 0]], faces[:, [2, 0, 1]]])
    ends = np.sort(sides[:, :2], 1)
    order = np.lexsort((ends[:, 1], ends[:, 0]))
    ends, tips = ends[order], sides[order, 2]
    first = np.concatenate([[True], (ends[1:] != ends[:-1]).any(1)])
    start = np.flatnonzero(first)
    count = np.diff(np.append(start, len(ends)))
    second = np.where(count > 1, tips[np.minimum(start + 1, len(tips) - 1)], -1)
    return ends[start], np.stack([tips[start], second], 1)


def triangle_areas(flat, faces):
    a, b, c = flat[faces].transpose(1, 0, 2)
    u, v = b - a, c - a
    return np.abs(u[:, 0] * v[:, 1] - u[:, 1] * v[:, 0]) / 2


def flatness(a, b, left, right):
    """The shares of four points that add up to nothing as long as both triangles on the edge a-b lie in one plane."""

    def over(one, corner, other):
        u, v = one - corner, other - corner
        return (u * v).sum(1) / np.maximum(np.abs(u[:, 0] * v[:, 1] - u[:, 1] * v[:, 0]), 1e-12)

    at_a = over(b, a, left), over(b, a, right)
    at_b = over(a, b, left), over(a, b, right)
    area = sum(
        np.abs((b - a)[:, 0] * (tip - a)[:, 1] - (b - a)[:, 1] * (tip - a)[:, 0]) / 2 for tip in (left, right)
    )
    shares = np.stack([at_b[0] + at_b[1], at_a[0] + at_a[1], -at_a[0] - at_b[0], -at_a[1] - at_b[1]], 1)
    return shares * np.sqrt(3 / np.maximum(area, 1e-12))[:, None]


def coloured(groups, values):
    """The same rows in a few sets; no point is in two rows of a set, so that a set moves at once."""
    used, colours = [0] * (int(groups.max()) + 1), np.empty(len(groups), int)
    for row, ends in enumerate(groups.tolist()):
        taken = 0
        for end in ends:
            taken |= used[end]
        bit = ~taken & (taken + 1)
        for end in ends:
            used[end] |= bit
        colours[row] = bit.bit_length() - 1
    return [
        (groups[colours == colour], np.ascontiguousarray(values[colours == colour].T))
        for colour in range(colours.max() + 1)
    ]
