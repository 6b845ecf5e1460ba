import { expect, test } from 'vitest';
import { easeOf } from './eases.ts';
import { lengthOf, poseAt } from './tweens.ts';

test.each([
  'power1.in',
  'power2.out',
  'sine.inOut',
  'back.out',
  'elastic.out',
  'bounce.out',
  'slow',
  'steps',
  'none',
])('the ease %s leads from the start to the end', (name) => {
  const ease = easeOf(name);
  expect(ease(0)).toBeCloseTo(0, 2);
  expect(ease(1)).toBeCloseTo(1, 6);
});

test('ease names keep their own parameters, and unknown ones slow down gently', () => {
  const at = (name: string, time = 0.5) => Number(easeOf(name)(time).toFixed(3));
  expect([at('power1.out'), at(''), at('constructor.in'), at('wobbly.in(3)')]).toEqual([
    0.75, 0.75, 0.75, 0.75,
  ]);
  expect([at('back.out(9)'), at('back.out(4)(9)')]).toEqual([at('back.out'), at('back.out(4)')]);
  expect([at('steps', 0.4), at('steps(1)', 0.99), at('slow', 0.4)]).toEqual([0.333, 0, 0.47]);
  expect([at('bounce.out', 1 / 2.75), at('bounce.out', 0.99999)]).toEqual([1, 1]);
});

test('a row of movements can be asked for any moment', () => {
  const there = { from: {}, to: { x: 10 }, duration: 1, ease: 'none', plays: 2, returns: true };
  const last = { from: { x: 0 }, to: { x: 100 }, start: 3, duration: 1, ease: 'none' };
  const at = (seconds: number): number => poseAt([there, last], seconds).x;
  expect([-1, 0, 0.5, 1, 1.5, 2, 2.9, 3.5, 9].map(at)).toEqual([0, 0, 5, 10, 5, 0, 0, 50, 100]);
  expect(lengthOf([there, last])).toBe(4);
});
