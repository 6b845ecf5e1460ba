/*
 * Checks the plan that `movesOf` makes for a page: which elements move, with which animation and
 * when. Small builders make records for photos, texts and shapes, and `plan` turns the moves into
 * short lines, so that a whole schedule can be compared at once. No canvas is needed.
 */
import { text } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import type { ElementRecord } from '../element-record.ts';
import type { FilmPage } from './records.ts';
import { movesOf } from './schedule.ts';

const SIZE = { width: 1000, height: 800 };
const photo = (id: string, more: object = {}): ElementRecord => ({
  type: 'image',
  id,
  qtvElementType: 'image',
  top: 0,
  ...more,
});
const words = (id: string, more: object = {}): ElementRecord => ({
  type: 'textbox',
  id,
  qtvElementType: 'text',
  top: 0,
  ...more,
});
const shape = (id: string, more: object = {}): ElementRecord => ({
  type: 'rect',
  id,
  qtvElementType: 'shape',
  top: 0,
  ...more,
});
const timed = (startTime: unknown, duration: unknown) => ({ qtvAnimationOption: { startTime, duration } });

/** Who comes in how, and when: "photo fade-in 0–0.5". */
function plan(effect: string | undefined, elements: ElementRecord[], time = 3): string[] {
  const page: FilmPage = { page_num: 1, elements, effect, time, background: null, backgroundImage: null };
  // Rounds away floating-point remains, as 0.1 + 0.2 gives slightly more than 0.3, and drops
  // trailing zeros.
  const short = (seconds: number) => Number(seconds.toFixed(2));
  return movesOf(page, SIZE).map(
    ({ element, kind, startTime, duration }) =>
      `${text(element.id)} ${kind.id} ${short(startTime)}–${short(startTime + duration)}`,
  );
}

test.each([
  ['effect1', ['photo fade-in 0–0.5', 'one drop 0.5–1', 'two from-above 1–1.5', 'shape fade-in 1.5–2']],
  [
    'effect2',
    ['photo from-below 0–0.5', 'one from-above 0.5–1', 'two from-above 1–1.5', 'shape fade-in 1.5–2'],
  ],
  [
    'effect3',
    ['photo from-below 0–0.5', 'one from-left 0.5–1', 'two from-right 1–1.5', 'shape fade-in 1.5–2'],
  ],
  [
    'effect4',
    ['photo from-above 0–0.5', 'one from-left 0.5–1', 'two from-right 1–1.5', 'shape fade-in 1.5–2'],
  ],
  ['own', []],
  [undefined, []],
])('under %s the elements come in one after the other', (effect, expected) => {
  // 'one' stands lower than 'two' but comes first in the list, and its turn comes first: the
  // stored order counts, not the height. Turns last 0.5 seconds here.
  const elements = [
    photo('photo', { top: 400 }),
    words('one', { top: 9 }),
    words('two', { top: 5 }),
    shape('shape'),
  ];
  expect(plan(effect, elements)).toEqual(expected);
});

test('what leaves or repeats keeps nobody waiting, and an entrance with its own time does', () => {
  const later = [words('next', { qtvAnimationType: 'fade' })];
  // 'next' has an animation but no timing, so its start reveals how long the first element holds
  // up the queue.
  const after = (first: object) => plan('effect1', [shape('first', first), ...later], 5).at(-1);
  expect(after({ qtvAnimationType: 'pulse', ...timed(0, 5) })).toBe('next fade 0–0.5');
  expect(after({ qtvAnimationType: 'fade-out' })).toBe('next fade 0–0.5');
  // The entrance runs from 2 to 3, so the next one starts at 3.
  expect(after({ qtvAnimationType: 'rise', ...timed(2, 1) })).toBe('next fade 3–3.5');
  // Not numbers: as if there were none.
  for (const broken of [timed('0', '0.5'), timed(0, 0), { qtvAnimationOption: {} }])
    expect(after({ qtvAnimationType: 'rise', ...broken })).toBe('next fade 0.5–1');
  // Without timing, an exit is placed near the page's end, 3 to 3.8 of 4 seconds, and a loop fills
  // the page.
  expect(
    plan('own', [shape('a', { qtvAnimationType: 'fade-out' }), shape('b', { qtvAnimationType: 'spin' })], 4),
  ).toEqual(['a fade-out 3–3.8', 'b spin 0–4']);
});

test('an own timing that names no ease leaves the animation its own', () => {
  const easeWith = (easing: object) => {
    const element = shape('a', {
      qtvAnimationType: 'drift',
      qtvAnimationOption: { startTime: 0, duration: 1, ...easing },
    });
    const page = { page_num: 1, elements: [element], time: 3, background: null, backgroundImage: null };
    return movesOf(page, SIZE)[0]!.easing;
  };
  // A missing ease falls back to the one of 'drift' itself, 'back.out'; an ease stored as a string
  // never does.
  expect([easeWith({}), easeWith({ easing: '' }), easeWith({ easing: 'none' })]).toEqual([
    'back.out',
    'power1.out',
    'none',
  ]);
});

test('on a full page everybody comes in sooner, and the page is seen whole before it goes', () => {
  const many = Array.from({ length: 10 }, (_, index) => shape(`${index}`));
  // Five turns of 0.5 seconds fit as they are. Ten would need 5 seconds on a page of 3, so they
  // shrink to 0.2 each and end at 2.
  expect(plan('effect1', many.slice(0, 5)).at(-1)).toBe('4 fade-in 2–2.5');
  expect(plan('effect1', many).slice(-2)).toEqual(['8 fade-in 1.6–1.8', '9 fade-in 1.8–2']);
  const late = [shape('late', { qtvAnimationType: 'rise', ...timed(1, 2) }), ...many.slice(0, 2)];
  // 'late' lasts until the page's end, so waiting for it would push the others off the page. They
  // start at 2 instead, overlap it and end at 3.
  expect(plan('effect1', late)).toEqual(['late rise 1–3', '0 fade-in 2–2.5', '1 fade-in 2.5–3']);
});

test('still and hidden elements, framed photos and repeated texts have no place in the order', () => {
  // 'framed' is carried by 'frame', which therefore enters like a photo, not like a shape. 'cut'
  // names a frame that isn't on the page, and 'alone' repeats no text, so both move by themselves.
  // The two shapes without an id must not be mistaken for each other.
  const elements = [
    shape('still', { qtvAnimationType: 'none' }),
    shape('hidden', { visible: false }),
    shape('frame'),
    photo('framed', { clipPath: { type: 'rect', id: 'frame' } }),
    words('leader'),
    words('follower', { qtvFlowObjectId: 'leader' }),
    words('alone', { qtvFlowObjectId: '__None__' }),
    photo('cut', { clipPath: { type: 'rect', id: 'gone' } }),
    shape(''),
    shape(''),
  ];
  // Strips the times, as only who moves and how matters here.
  expect(plan('effect2', elements).map((move) => move.replace(/ [\d.]+–[\d.]+$/, ''))).toEqual([
    'frame from-below',
    'leader from-above',
    'alone from-above',
    'cut from-below',
    ' fade-in',
    ' fade-in',
  ]);
});

test('names that nobody knows are refused', () => {
  // Names are matched with their capitals, and an unknown effect is refused even on a page without
  // elements.
  expect(() => plan('Effect1', [])).toThrow('This effect type is unsupported');
  expect(() => plan('own', [shape('a', { qtvAnimationType: 'Rise' })])).toThrow(
    'This element animation type is unsupported',
  );
});
