import { describe, expect, test } from 'vitest';
import { layerAt } from './evaluate.ts';
import type { ClipLayer } from './moment-types.ts';
import { clipRevealTick, motionSpan } from './motion-times.ts';
import type { ClipMotion, MotionSide } from './motion-types.ts';
import { motionDefaults, motionsFor, revealBound } from './motion-settings.ts';
import { MOTION_CHOICES } from './motions.table.ts';
import { rng, seedOf } from './random.ts';
import type { MotionPreset } from './types.ts';
import { ANIMATION_PRESETS } from './values.ts';
import { shape, sound, text, video } from './video.fixture.ts';

const project = video([]);
const choice = (preset: MotionPreset, more: Partial<ClipMotion> = {}): ClipMotion => ({
  preset,
  duration: 60,
  delay: 0,
  easing: 'linear',
  ...more,
});
/** A text of 300 ticks so many ticks after its start. */
const layer = (side: MotionSide, motion: ClipMotion, at: number): ClipLayer =>
  layerAt(project, 't', text('a', [0, 300], { [side]: motion }), at);

describe('every motion', () => {
  const rest = layerAt(project, 't', text('a', [0, 300]), 150);
  const isHidden = ({ opacity, scale, wipe, mask, reveal, dx, clip }: ClipLayer): boolean =>
    opacity <= 0 ||
    scale <= 0 ||
    wipe <= 0 ||
    mask?.k === 0 ||
    reveal?.shown === 0 ||
    clip.x + clip.width + dx <= 0;

  test('is offered once', () => {
    expect(MOTION_CHOICES.map(({ preset }) => preset).toSorted()).toEqual(ANIMATION_PRESETS.toSorted());
  });

  test.each(ANIMATION_PRESETS)(
    '%s brings the clip from nowhere to where it rests, and away again',
    (preset) => {
      expect(isHidden(layer('in', choice(preset), 0))).toBe(true);
      // In the last thousandth, nothing of it is left to see.
      const near = layer('in', choice(preset), 59.999);
      for (const field of ['opacity', 'dx', 'dy', 'scale', 'rotation', 'tracking', 'wipe', 'blur'] as const)
        expect(Math.abs(near[field] - rest[field]), field).toBeLessThan(0.05);
      for (const side of ['in', 'out'] as const) {
        const { clip: _clip, reveal, ...still } = layer(side, choice(preset), 150);
        expect(still).toMatchObject({ opacity: 1, dx: 0, dy: 0, scale: 1, rotation: 0, mask: null });
        expect(reveal?.shown ?? 11).toBe(11 - (preset === 'word' && reveal ? 9 : 0));
      }
    },
  );
});

test('a motion waits for its delay, and leaves the clip away after it has gone', () => {
  const circle = choice('revealCircle', { delay: 30 });
  expect([10, 60, 89].map((at) => layer('in', circle, at).mask?.k)).toEqual([0, 0.5, 59 / 60]);
  expect(layer('in', circle, 90).mask).toBeNull();
  expect([209, 240, 280].map((at) => layer('out', circle, at).mask?.k)).toEqual([undefined, 0.5, 0]);
});

test('what goes out begins slowly with “easeIn”', () => {
  const fade = choice('fade', { easing: 'easeIn' });
  expect(layer('out', fade, 270).opacity).toBe(0.875);
});

test('a clip comes from the side named and goes to the other; a cover begins at the side named', () => {
  const at = (side: MotionSide, preset: MotionPreset) =>
    layer(side, choice(preset), side === 'in' ? 30 : 270);
  expect(at('in', 'slide').dx).toBeLessThan(0);
  expect(at('out', 'slide').dx).toBeGreaterThan(0);
  expect(at('out', 'wipe').wipeFrom).toBe('right');
  expect(at('in', 'revealGradient').mask).toMatchObject({ direction: 'left', out: false, span: 0.5 });
  expect(at('out', 'revealGradient').mask).toMatchObject({ direction: 'right', out: true });
  expect(at('out', 'cinematicFire').mask?.direction).toBe('right');
});

test('letters are counted as people see them', () => {
  const family = text('a', [0, 300], { text: 'Hi \n👩‍👩‍👧 all', in: choice('letter') });
  const { reveal } = layerAt(project, 't', family, 33);
  expect(reveal).toEqual({ unit: 'letter', soft: true, shown: 4, partial: expect.closeTo(0.4) });
});

test('a mask’s numbers are held to what can be drawn', () => {
  const mask = (preset: MotionPreset, more: Partial<ClipMotion>) =>
    layer('in', choice(preset, more), 30).mask;
  expect(mask('revealDigital', { size: 0.000_01 })).toMatchObject({ size: 0.02, seed: seedOf('a') });
  expect(mask('revealStar', { count: 1e9 })?.count).toBe(8);
  expect(mask('revealBlinds', {})).toMatchObject({ count: 8, axis: 'horizontal' });
  expect(revealBound('blinds', 'count', 7.5)).toBe(8);
  expect(revealBound('digital', 'size', 0.2)).toBe(0.075);
});

test('a newly chosen motion carries the settings of its kind, and no more', () => {
  const shatter = {
    preset: 'revealShatter',
    duration: 192,
    delay: 0,
    easing: 'linear',
    impact: 'center',
  };
  const glass = { ...shatter, count: 40, hold: 0.12, color: '#cfdde3' };
  expect(motionDefaults('revealShatter', 'in', 600)).toEqual(glass);
  expect(motionDefaults('revealShatter', 'out', 600)).toEqual({ ...glass, reverse: false });
  expect(motionDefaults('slide', 'in', 30)).toEqual(
    choice('slide', { duration: 30, easing: 'easeOut', direction: 'left' }),
  );
  expect(motionDefaults('fxCameraFlash', 'in', 600)).toEqual(choice('fxCameraFlash', { duration: 96 }));
});

test('texts have motions of their own; other clips keep one that they have', () => {
  const kept = shape('a', [0, 60], { out: choice('typewriter') });
  expect([text('a', [0, 60]), shape('a', [0, 60]), kept].map((clip) => motionsFor(clip).length)).toEqual([
    57, 53, 54,
  ]);
});

test('a clip is first whole when all that brings it is over, but before it goes', () => {
  const clip = shape('a', [100, 300], {
    in: choice('pop', { delay: 12 }),
    fadeIn: 100,
    transition: { kind: 'fade', duration: 30 },
  });
  expect(clipRevealTick(clip)).toBe(200);
  const hurried = { ...clip, in: choice('pop', { duration: 200 }), out: choice('pop', { duration: 200 }) };
  expect(clipRevealTick(hurried)).toBe(200);
  expect(clipRevealTick(sound('b', [100, 300]))).toBe(100);
  const moved = shape('a', [100, 300], {
    in: choice('pop', { delay: 10 }),
    out: choice('pop', { delay: 20 }),
  });
  expect(motionSpan(moved, 'in', 48)).toEqual({ from: 100, until: 218, rest: 170 });
  expect(motionSpan(moved, 'out', 48)).toEqual({ from: 272, until: 400, rest: 319 });
});

test('random numbers follow from their seed', () => {
  expect(seedOf('')).toBe(2166136261);
  expect(seedOf('a')).toBe(0xe40c292c);
  const zero = rng(0);
  const one = rng(1);
  expect([zero(), zero()]).toEqual([one(), one()]);
});
