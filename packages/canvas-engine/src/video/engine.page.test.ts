import type { SoundRecipe, VideoProject } from '@vantelle/design-format/video/index';
import { picture, shape, sound, text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test, vi } from 'vitest';
import { listen } from '../../testing/loudspeakers.ts';
import { createVideoEngine } from './engine.ts';
import { VideoPlayer } from './engine-player.ts';

const SIZE = { width: 20, height: 20 };
const BOX = { x: 0, y: 0, ...SIZE };
const photo = (colour: string) =>
  `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9" fill="${colour}"/></svg>`;

/** A red photo, then a blue one of the same file; the first half-second is white. */
const project = (more: Partial<VideoProject> = {}): VideoProject =>
  video(
    [
      track('text', [text('t', [0, 60], { ...BOX, size: 1 })]),
      track('image', [picture('p', [60, 180], { ...BOX, kind: 'image' })]),
    ],
    {
      ...SIZE,
      duration: 240,
      background: '#ffffff',
      media: [{ id: 'm', kind: 'image', source: 'library', ref: 'a' }],
      ...more,
    },
  );

function sources(url = photo('red')) {
  return {
    fonts: vi.fn(async (keys: readonly string[]) =>
      Object.fromEntries(keys.map((key) => [key, { family: `f-${key}`, url: 'x' }])),
    ),
    mediaUrls: vi.fn(async () => ({ m: url })),
    registerFonts: vi.fn(async () => {}),
  };
}

const canvas = () => Object.assign(document.createElement('canvas'), SIZE);
/** The colour in a corner: in the middle are words, in whatever font the computer has. */
const colour = (on: HTMLCanvasElement) => [...on.getContext('2d')!.getImageData(1, 1, 1, 1).data.slice(0, 3)];

test('only new files and fonts are loaded, and a load that failed is tried again', async () => {
  const asked = sources();
  const engine = createVideoEngine(asked);
  const clip = text('t', [0, 60]);
  expect(engine.textHeight(clip)).toBeNull();
  asked.mediaUrls.mockRejectedValueOnce(new Error('busy'));
  await expect(engine.ready(project())).rejects.toThrow('busy');
  const stage = canvas();
  await engine.draw(stage, project(), 70);
  expect(colour(stage)).toEqual([255, 0, 0]);
  expect(engine.textHeight(clip)).toBeCloseTo(88);
  expect(asked.mediaUrls).toHaveBeenCalledTimes(2);

  await engine.draw(stage, project({ background: '#00ff00' }), 10);
  expect(colour(stage)).toEqual([0, 255, 0]);
  const [first, second] = project().tracks;
  const other = text('t', [0, 60], { ...BOX, size: 1, font: 'lobster' });
  await engine.ready(project({ tracks: [{ ...first!, clips: [other] }, second!] }));
  expect(asked.mediaUrls).toHaveBeenCalledTimes(3);
  expect(asked.fonts).toHaveBeenLastCalledWith(['lobster']);
  engine.dispose();
});

test('a canvas shows the newest moment that was asked for, and files that are gone are named', async () => {
  const engine = createVideoEngine({ ...sources(), mediaUrls: async () => ({}) });
  const stage = canvas();
  const tracks = (fill: string) => [track('graphic', [shape('s', [0, 240], { ...BOX, fill })])];
  const colours = ['#ff0000', '#00ff00', '#0000ff'];
  await Promise.all(colours.map((fill) => engine.draw(stage, project({ tracks: tracks(fill) }), 0)));
  expect(colour(stage)).toEqual([0, 0, 255]);
  expect([...engine.missing]).toEqual(['m']);
});

test('a start that was stopped or overtaken ends without a sound', async () => {
  const recipe: SoundRecipe = { type: 'ding' };
  const media = [{ id: 'm', kind: 'audio', source: 'generated', recipe } as const];
  const heard = project({ media, duration: 24, tracks: [track('audio', [sound('s', [0, 24])])] });
  const engine = createVideoEngine(sources());
  const starts = [engine.play(heard, 0), engine.play(heard, 0), engine.play(heard, 12)];
  const clocks = await Promise.all(starts);
  expect(clocks.map((clock) => clock !== null)).toEqual([false, false, true]);
  expect(clocks[2]!()).toBeGreaterThanOrEqual(12);
  const stopped = engine.play(heard, 0);
  engine.stop();
  expect(await stopped).toBeNull();

  engine.dispose();
});

test('a sound that is gone is told with every start, and the others play', async () => {
  const media = [
    { id: 'ding', kind: 'audio', source: 'generated', recipe: { type: 'ding' } },
    { id: 'rain', kind: 'audio', source: 'library', ref: 'rain.mp3', name: 'Rain' },
  ] as const;
  const clips = media.map(({ id }) => track('audio', [sound(id, [0, 120], { media: id })]));
  const film = project({ media: [...media], duration: 120, tracks: clips });
  const recording = await listen();
  const unheard = vi.fn();
  const engine = createVideoEngine({ ...sources(), mediaUrls: async () => ({}), unheard });
  for (const start of [1, 2]) {
    recording.clear();
    await engine.play(film, 0);
    await expect.poll(() => recording.heard().length).toBeGreaterThan(1000);
    expect(unheard).toHaveBeenCalledTimes(start);
  }
  expect(unheard).toHaveBeenCalledWith(expect.stringContaining('“Rain” can’t be played'));
  engine.dispose();
});

test('the player shows each frame once, leaves out those that it is late for, and ends with the video', async () => {
  const times = [0, 1, 4.5, 5, 15.9, 24];
  const clock = () => times.shift()!;
  const engine = { play: async () => clock, draw: vi.fn(async () => {}), stop: vi.fn() };
  const frames: number[] = [];
  const player = new VideoPlayer(engine);
  const request = { canvas: canvas(), project: project({ duration: 24 }), from: 0 };
  await player.play({ ...request, shows: (tick) => frames.push(tick) });
  expect(frames).toEqual([0, 4, 12]);
  expect(engine.draw).toHaveBeenCalledTimes(4);
  expect(engine.stop).toHaveBeenCalledOnce();
  expect(player.isPlaying).toBe(false);
});
