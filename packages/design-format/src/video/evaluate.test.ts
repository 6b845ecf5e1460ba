import { describe, expect, test } from 'vitest';
import { emphasisDefaults, emphasisPlan } from './emphasis-plan.ts';
import { layerAt, momentAt } from './evaluate.ts';
import { ease } from './maths.ts';
import type { ClipEmphasis, ClipTransition } from './motion-types.ts';
import type { EmphasisPreset } from './types.ts';
import { picture, shape, sound, text, track, video } from './video.fixture.ts';

test.each([
  ['easeIn', 0.125],
  ['easeOut', 0.875],
  ['easeInOut', 0.5],
  ['back', 1.087697],
  ['bounce', 0.765625],
  ['elastic', 1.015625],
  ['unheard of', 0.5],
])('%s has come to %f at half its time, and to 0 and 1 at its ends', (easing, half) => {
  expect(ease(easing, 0.5)).toBeCloseTo(half, 5);
  expect([ease(easing, -1), ease(easing, 2)]).toEqual([0, 1]);
});

describe('a moment', () => {
  test('has the clips of open tracks from the back to the front, and their sounds', () => {
    const project = video([
      track('text', [text('words', [100, 200])]),
      track('gif', [picture('gone', [0, 600])], { hidden: true }),
      track('video', [picture('silent', [0, 600])], { muted: true }),
      track('image', [picture('clip', [0, 600], { trimIn: 50, speed: 2, volume: 0.5, fadeOut: 100 })]),
      track('audio', [sound('song', [0, 600], { volume: 0 })]),
    ]);
    const { layers, sounds } = momentAt(project, 299.5);
    expect(layers.map(({ clip }) => clip.id)).toEqual(['clip', 'silent', 'words']);
    expect(sounds).toMatchObject([{ clip: { id: 'clip' }, volume: 0.5, mediaTime: 649 }]);
    expect(momentAt(project, 300).layers).toHaveLength(2);
    expect(momentAt(project, 550).sounds[0]!.volume).toBe(0.25);
  });

  test('a picture arrives over the ones that end as it begins, unless something lies behind it', () => {
    const transition = { kind: 'wipe', duration: 60 } as const;
    const shown = (tick: number, ...tracks: Parameters<typeof track>[1][]) =>
      momentAt(
        video(tracks.map((clips, index) => track('video', clips, { id: `${index}` }))),
        tick,
      ).layers.map(({ clip, mediaTime }) => [clip.id, mediaTime]);
    const [a, b] = [picture('a', [0, 240], { trimIn: 10 }), picture('b', [240, 240], { transition })];
    const over = [
      ['a', 280],
      ['b', 30],
    ];
    expect(shown(270, [a, b])).toEqual(over);
    expect(shown(270, [a], [b])).toEqual(over);
    expect(shown(270, [a], [b], [{ ...b, id: 'c' }])).toEqual([
      ['a', 280],
      ['c', 30],
      ['b', 30],
    ]);
    expect(shown(300, [a, b])).toEqual([['b', 60]]);
    expect(shown(270, [a, { ...b, start: 241 }])).toEqual([['b', 29]]);
    expect(shown(270, [a, b], [picture('ground', [0, 600])])).toEqual([
      ['ground', 270],
      ['b', 30],
    ]);
    // Words that stayed would lie under the next ones.
    expect(shown(270, [text('a', [0, 240]), { ...text('b', [240, 240]), transition }])).toHaveLength(1);
  });

  test.each<[ClipTransition, object]>([
    [{ kind: 'fade', duration: 60 }, { opacity: 0.5 }],
    [
      { kind: 'slide', duration: 60 },
      { dx: 540, dy: 0 },
    ],
    [
      { kind: 'slide', duration: 60, direction: 'up' },
      { dx: 0, dy: -960 },
    ],
    [
      { kind: 'zoom', duration: 60 },
      { scale: 1.125, opacity: 0.5 },
    ],
    [
      { kind: 'wipe', duration: 60 },
      { wipe: 0.5, wipeFrom: 'left' },
    ],
    [
      { kind: 'blur', duration: 60 },
      { blur: 20, opacity: 0.5 },
    ],
    [
      { kind: 'blur', duration: 30 },
      { blur: 0, opacity: 1 },
    ],
  ])('after 30 ticks of %o', (transition, expected) => {
    const clip = shape('a', [0, 300], { transition });
    expect(layerAt(video([]), 't', clip, 30)).toMatchObject(expected);
  });
});

describe('an emphasis', () => {
  const move = (duration: number) => ({ preset: 'pop', duration, delay: 0, easing: 'linear' }) as const;
  const pulse = emphasisDefaults('pulse');
  const plan = (duration: number, emphasis: Partial<ClipEmphasis>, came = 0, goes = 0) =>
    emphasisPlan(shape('a', [0, duration], { in: move(came), out: move(goes) }), { ...pulse, ...emphasis });

  test('plays whole rounds between coming and going, after as much delay as leaves one', () => {
    expect(plan(360, {}, 120, 120)).toMatchObject({ start: 120, rounds: 2, runEnd: 240, warning: '' });
    expect(plan(360, { delay: 100 }, 120, 120)).toMatchObject({
      maxDelay: 60,
      delay: 60,
      delayLimited: true,
      start: 180,
      span: 60,
      rounds: 1,
    });
    expect(emphasisPlan(shape('a', [0, 60]))).toBeNull();
  });

  test.each<[ReturnType<typeof plan>, string, number, number]>([
    [
      plan(120, { repeat: 'once', cycle: 72 }, 60),
      'A round of 0.6 s is longer than the 0.5 s between Comes in and Goes out, so it plays in 0.5 s.',
      ...([60, 120] as const),
    ],
    [
      plan(150, { repeat: 'times', times: 3 }),
      '3 rounds of 0.5 s do not fit in the 1.25 s between Comes in and Goes out, so each plays in 0.42 s.',
      ...([50, 150] as const),
    ],
    [
      plan(100, { repeat: 'times', times: 10 }),
      'Only 8 rounds fit in the 0.83 s between Comes in and Goes out, each of 0.1 s.',
      ...([12, 96] as const),
    ],
    [
      plan(130, { repeat: 'times', times: 3, delay: 30 }),
      '3 rounds of 0.5 s do not fit in the 0.83 s after the Delay, before Goes out, so each plays in 0.28 s.',
      ...([33, 129] as const),
    ],
  ])('says how it was made to fit', (fitted, warning, cycle, runEnd) => {
    expect(fitted).toMatchObject({ ok: true, warning, cycle, runEnd });
  });

  test('needs a tenth of a second, a slow zoom or pan three', () => {
    const plays = [11, 12].map((duration) => plan(duration, {})!.ok);
    const zooms = [35, 36].map((duration) => plan(duration, { preset: 'zoomIn' })!.ok);
    expect([plays, zooms]).toEqual([
      [false, true],
      [false, true],
    ]);
  });

  const layer = (preset: EmphasisPreset, at: number) => {
    const emphasis = { ...emphasisDefaults(preset), easing: 'linear' as const };
    return layerAt(video([]), 't', shape('a', [0, 360], { in: move(0), out: move(0), emphasis }), at);
  };

  test('a slow zoom or pan keeps its last state, rounds end where they began', () => {
    expect(layer('zoomIn', 359.999).scale).toBeCloseTo(1.15);
    expect(layer('zoomOut', 0).scale).toBe(1.15);
    expect(layer('panLeft', 359.999).dx).toBeCloseTo(-108);
    expect(layer('spin', 72).rotation).toBe(180);
    expect(layer('spin', 288).rotation).toBe(0);
    expect(layer('swing', 30).rotation).toBeCloseTo(7);
    expect(layer('pulse', 30).scale).toBeCloseTo(1.125);
    expect(layer('glow', 30).glow).toBeCloseTo(0.5);
  });
});
