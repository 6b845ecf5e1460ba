import {
  ANIMATION_PRESETS,
  BACKGROUND_TYPES,
  OVERLAY_BLEND,
  OVERLAY_KINDS,
  overlayPeriod,
  revealKindOf,
  type ClipMotion,
  type MotionPreset,
  type OverlayClip,
  type VideoClip,
} from '@vantelle/design-format/video/index';
import { picture, shape, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { drawAt } from './draw.ts';
import { drawGenerated } from './generated.ts';
import type { Context2D } from './host.ts';

const LENGTH = 1200;
const SIZE = { width: 90, height: 120 };

const canvas = (width: number, height: number): Context2D =>
  new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;

/** Orange above, green below. */
const photo = canvas(9, 12);
photo.fillStyle = '#ff8800';
photo.fillRect(0, 0, 9, 12);
photo.fillStyle = '#00aa44';
photo.fillRect(0, 6, 9, 6);
const HOST = { family: () => 'sans-serif', picture: () => ({ source: photo.canvas, width: 9, height: 12 }) };

type Pixels = Uint8ClampedArray;

/** The middle of a video of 90 × 120 pixels with one clip on black, always as many pixels. */
function draw(clip: VideoClip, tick: number, scale = 1): Pixels {
  const large = canvas(SIZE.width * scale, SIZE.height * scale);
  const media = [{ id: 'm', kind: 'image', source: 'library', ref: 'a.png' } as const];
  drawAt(large, video([track('image', [clip])], { ...SIZE, media }), tick, HOST);
  const small = canvas(SIZE.width, SIZE.height);
  small.imageSmoothingQuality = 'high';
  small.drawImage(large.canvas, 0, 0, SIZE.width, SIZE.height);
  return small.getImageData(0, 0, SIZE.width, SIZE.height).data;
}

const image = (more: object = {}): VideoClip =>
  picture('p', [0, LENGTH], { kind: 'image', x: 0, y: 0, ...SIZE, ...more });

type Settings = Partial<Record<keyof ClipMotion, unknown>>;

/** The picture when a share of the clip is there. */
function moment(preset: MotionPreset, share: number, settings: Settings = {}, side: 'in' | 'out' = 'in') {
  const motion = { preset, duration: LENGTH, delay: 0, easing: 'linear', ...settings };
  return (scale?: number): Pixels =>
    draw(image({ [side]: motion }), LENGTH * (side === 'in' ? share : 1 - share), scale);
}

/** How much two pictures differ, from 0 to 1. */
const distance = (one: Pixels, other: Pixels): number =>
  one.reduce((sum, value, at) => sum + Math.abs(value - other[at]!), 0) / one.length / 255;

const EFFECTS = ANIMATION_PRESETS.filter((preset) => revealKindOf(preset));
/** These begin with a pane of glass over the clip. */
const GLASS: readonly string[] = ['revealShatter'];

test.each(EFFECTS)(
  '%s begins without the clip and ends with it, the same each time and on each canvas',
  (preset) => {
    const nothing = draw(image({ opacity: 0 }), 0);
    const whole = draw(image(), 0);
    for (const side of ['in', 'out'] as const) {
      const at = (share: number, scale?: number): Pixels => moment(preset, share, {}, side)(scale);
      if (!GLASS.includes(preset)) expect(distance(at(0.004), nothing)).toBeLessThan(0.02);
      expect(distance(at(0.996), whole)).toBeLessThan(0.02);
      expect(distance(at(0.5), at(0.5))).toBe(0);
      expect(distance(at(0.6, 2), at(0.6, 5))).toBeLessThan(0.04);
    }
  },
);

test.each([
  ...(['revealGradient', 'revealBrush', 'revealSketch', 'revealInk', 'revealZigzag', 'revealWave'] as const),
  'revealZipper',
] as const)('%s comes from the side that is named', (preset) => {
  const lit = (pixels: Pixels, isLeft: boolean): number =>
    pixels.filter(
      (value, at) => at % 4 === 1 && (at / 4) % SIZE.width < SIZE.width / 2 === isLeft && value > 60,
    ).length;
  const [left, right] = (['left', 'right'] as const).map((direction) => moment(preset, 0.4, { direction })());
  expect(lit(left!, true)).toBeGreaterThan(1.5 * lit(left!, false));
  expect(lit(right!, false)).toBeGreaterThan(1.5 * lit(right!, true));
});

test('effects on an ellipse: the flash fills its box, crystals stay in there, neon is dark at the end', () => {
  const box = { x: 20, y: 20, width: 50, height: 80 };
  const after = (preset: MotionPreset, share: number) => {
    const out = { preset, duration: LENGTH, delay: 0, easing: 'linear' } as const;
    const pixels = draw(shape('s', [0, LENGTH], { ...box, shape: 'ellipse', out }), LENGTH * share);
    return (x: number, y: number) => pixels[4 * (y * SIZE.width + x)]!;
  };
  const flash = after('fxCameraFlash', 0.5);
  expect([flash(21, 21), flash(68, 98)]).toEqual([255, 255]);
  const ice = after('cinematicFreeze', 0.8);
  const beside = Array.from({ length: 120 }, (_, y) => [ice(19, y), ice(70, y)]).flat();
  expect(Math.max(...beside)).toBe(0);
  expect(after('fxNeonFlicker', 0.2)(45, 60)).toBeGreaterThan(0);
  expect(after('fxNeonFlicker', 0.93)(45, 60)).toBe(0);
});

const overlayOf = (overlay: OverlayClip['overlay']): OverlayClip => ({
  kind: 'overlay',
  overlay,
  id: 'o',
  start: 0,
  duration: 100_000,
  x: 0,
  y: 0,
  ...SIZE,
  seed: 3,
  rotation: 0,
  opacity: 1,
  blend: OVERLAY_BLEND[overlay] === 'overlay' ? 'normal' : OVERLAY_BLEND[overlay],
});

const FIELDS = [
  ...['direction', 'softness', 'size', 'axis', 'count', 'turn', 'angle', 'depth', 'middle', 'hold', 'color'],
  ...['impact', 'corner', 'intensity', 'seed', 'density', 'pace', 'palette', 'shape', 'grain', 'vignette'],
  ...['glow', 'sway', 'frequency', 'tail', 'rays', 'ratio', 'colors', 'background', 'width', 'gap', 'speed'],
];

test.each([1e308, -1e308, Infinity, NaN, 0, 'nonsense', null])(
  '%s in a stranger’s video hangs and breaks nothing',
  (value) => {
    const settings = Object.fromEntries(FIELDS.map((field) => [field, value]));
    for (const preset of EFFECTS) moment(preset, 0.5, settings)();
    for (const overlay of OVERLAY_KINDS)
      draw({ ...settings, ...overlayOf(overlay), seed: value } as never, 50);
    for (const type of BACKGROUND_TYPES)
      drawGenerated(canvas(20, 20), { ...settings, type } as never, 1e5, 1e5, 1e6);
  },
);

test.each(OVERLAY_KINDS)('%s is there from the start, moves, and repeats without a seam', (overlay) => {
  const clip = { ...overlayOf(overlay), color: '#ffffff', density: 1, size: 1 };
  const nothing = draw({ ...clip, opacity: 0 }, 0);
  const loop = 120 * overlayPeriod(overlay, 1);
  const [first, later, again] = [0, loop / 3, loop].map((tick) => draw(clip, tick, 4));
  expect(distance(first!, nothing)).toBeGreaterThan(0.001);
  expect(distance(first!, again!)).toBeLessThan(0.0001);
  if (overlay !== 'letterbox') expect(distance(first!, later!)).toBeGreaterThan(0.001);
});

test.each(BACKGROUND_TYPES)('%s fills all of its box, moves, and fades as a whole', (type) => {
  const paint = (seconds: number, alpha = 1): Pixels => {
    const g = canvas(SIZE.width, SIZE.height);
    g.globalAlpha = alpha;
    const recipe = {
      type,
      colors: ['#224488', '#ffcc66'],
      color: '#ffffff',
      background: '#224488',
      speed: 1,
      parts: [{ path: 'M0 0 H100 V96 H0 Z', fill: '#ffffff' }],
    };
    drawGenerated(g, recipe, SIZE.width, SIZE.height, seconds);
    return g.getImageData(0, 0, SIZE.width, SIZE.height).data;
  };
  const opacities = (pixels: Pixels): Set<number> => new Set(pixels.filter((_value, at) => at % 4 === 3));
  expect([...opacities(paint(0))]).toEqual([255]);
  expect([...opacities(paint(0, 0.5))].every((alpha) => Math.abs(alpha - 128) < 2)).toBe(true);
  expect(distance(paint(0), paint(2))).toBeGreaterThan(0.001);
});
