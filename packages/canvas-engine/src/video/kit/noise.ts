import { clamp, clamp01, stepRng, type Box, type Random } from '@vantelle/design-format/video/index';
import type { EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { pixelsPerUnit } from '../kept-canvas.ts';
import { apart, inBox } from './place.ts';

/** The side of a tile in pixels. */
const TILE = 192;
const TILES = 6;
const tiles = new Map<string, OffscreenCanvas>();

/** Random values about 0, in clumps as the grains of a film lie; the tile goes on at its other side. */
function clumps(random: Random): (at: number) => number {
  const values = Float32Array.from({ length: TILE * TILE }, random);
  const near = [-TILE - 1, -TILE, -TILE + 1, -1, 0, 1, TILE - 1, TILE, TILE + 1];
  const size = values.length;
  return (at) => near.reduce((sum, step) => sum + values[(at + step + size) % size]!, 0) / 4.5 - 1;
}

type Pixel = readonly [grey: number, alpha: number];

/** Static and film hide what they lie on, or mix with it; grain only lightens and darkens it. */
const PIXELS = {
  static: (random: Random) => () => [255 * random(), 255] as Pixel,
  film(random: Random) {
    const value = clumps(random);
    return (at: number): Pixel => [clamp(128 + 260 * value(at), 0, 255), 255];
  },
  grain(random: Random) {
    const value = clumps(random);
    // Light specks show more than dark ones.
    return (at: number): Pixel => [value(at) > 0 ? 255 : 0, Math.min(255, 420 * Math.abs(value(at)))];
  },
};

type TileKind = keyof typeof PIXELS;

function paintTile(kind: TileKind, random: Random): OffscreenCanvas | null {
  const tile = new OffscreenCanvas(TILE, TILE);
  // So small a picture goes to a graphics card quickly, but never quickly back.
  const g = tile.getContext('2d', { willReadFrequently: true });
  if (!g) return null;
  const image = g.createImageData(TILE, TILE);
  const pixel = PIXELS[kind](random);
  for (let at = 0; at < TILE * TILE; at++) {
    const [grey, alpha] = pixel(at);
    image.data.set([grey, grey, grey, alpha], 4 * at);
  }
  g.putImageData(image, 0, 0);
  return tile;
}

/** One of a few squares of random pixels. They lie elsewhere at each step, so that nobody sees them again. */
export function noiseTile(kind: TileKind, step: number): OffscreenCanvas | null {
  const key = `${kind} ${step % TILES}`;
  const tile = tiles.get(key) ?? paintTile(kind, stepRng(TILES, step % TILES));
  if (tile) tiles.set(key, tile);
  return tile;
}

interface Covering {
  /** The size of the tile's pixels, which can't be smaller than the canvas's own. */
  pixel: number;
  /** How much wider than high they are. */
  stretch?: number;
  random: Random;
}

/** Covers an area with a tile, beginning at a random place of it. */
export function tileOver(
  g: Context2D,
  tile: OffscreenCanvas,
  { pixel, stretch = 1, random }: Covering,
  area: Box,
): void {
  const pattern = g.createPattern(tile, 'repeat');
  if (!pattern) return;
  const high = Math.max(pixel, 1 / pixelsPerUnit(g));
  const wide = high * stretch;
  const left = area.x - random() * wide * TILE;
  const top = area.y - random() * high * TILE;
  // Fine grain needs no smoothing, which takes as long again.
  g.imageSmoothingEnabled = high * pixelsPerUnit(g) > 1.5;
  pattern.setTransform(new DOMMatrix([wide, 0, 0, high, left, top]));
  g.fillStyle = pattern;
  g.fillRect(area.x, area.y, area.width, area.height);
}

/** How much of a grain's contrast is left on a canvas where several of its pixels fall on one. */
export const grainLeft = (g: Context2D, pixel: number): number => Math.min(1, pixel * pixelsPerUnit(g));

interface Noise {
  seed: number;
  step: number;
  amount: number;
  /** One speck of the noise, as a share of the clip's longer side. */
  size: number;
}

/** Grain on what is drawn so far, and nowhere else. */
export function grain(g: Context2D, box: EffectBox, { seed, step, amount, size }: Noise): void {
  const { w, h, pad, D } = box;
  const tile = amount > 0 ? noiseTile('grain', step) : null;
  if (!tile) return;
  apart(g, () => {
    inBox(g, box);
    // Fine, as grain is; a clump is some three pixels wide.
    const pixel = (size * D) / 5;
    g.globalAlpha = clamp01(amount) * grainLeft(g, pixel);
    g.globalCompositeOperation = 'source-atop';
    const area = { x: -pad, y: -pad, width: w + 2 * pad, height: h + 2 * pad };
    tileOver(g, tile, { pixel, random: stepRng(seed ^ 20_973, step) }, area);
  });
}

/** Static over an area, also where the picture is empty. */
export function noise(g: Context2D, box: EffectBox, { seed, step, amount, size }: Noise, area: Box): void {
  const tile = amount > 0 ? noiseTile('static', step) : null;
  if (!tile) return;
  apart(g, () => {
    inBox(g, box);
    g.globalAlpha = clamp01(amount);
    tileOver(
      g,
      tile,
      { pixel: 0.4 * size * box.D, stretch: 2.5, random: stepRng(seed ^ 501_532, step) },
      area,
    );
  });
}
