import { toSeconds, type VideoProject } from '@vantelle/design-format/video/index';
import { sound, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test, vi } from 'vitest';
import { listen } from '../../testing/loudspeakers.ts';
import type { MixedParts } from './engine-mix.ts';
import { SoundPlayer } from './engine-sound.ts';
import { createVideoEngine } from './engine.ts';
import { soundFile } from './media/tone.fixture.ts';
import { MIX_RATE } from './sound.ts';

/** A tone that rises by 0.03 at most from one sample to the next. */
const TONE = await soundFile(12, MIX_RATE, (time) => Math.sin(2 * Math.PI * 220 * time));
const STEEPEST = 0.03;
/** One that tells by its loudness how late it is. */
const GROWING = await soundFile(12, MIX_RATE, (time) => (Math.sin(2 * Math.PI * 220 * time) * time) / 12);

const film = (volume: number): VideoProject =>
  video([track('audio', [sound('s', [0, 1440])], { volume })], {
    duration: 1440,
    media: [{ id: 'm', kind: 'audio', source: 'library', ref: 'a', duration: 1440 }],
  });

async function player(file: string) {
  const recording = await listen();
  const engine = createVideoEngine({
    fonts: async () => ({}),
    mediaUrls: async () => ({ m: file }),
    registerFonts: async () => {},
  });
  /** The loudest sample of the last 20 ms. */
  const level = (): number =>
    Math.max(
      0,
      ...recording
        .heard()
        .slice(-0.02 * MIX_RATE)
        .map(Math.abs),
    );
  return { recording, engine, level };
}

const steepest = (heard: Float32Array): number =>
  heard.reduce((most, value, at) => Math.max(most, Math.abs(value - (heard[at - 1] ?? 0))), 0);

/** On a busy computer the output, or what records it, stands still at times: a hole is a click, and loses time. */
const AGAIN = { retry: 2 };

test('neither the start in the midst of a film nor a pause clicks', AGAIN, async () => {
  const { recording, engine, level } = await player(TONE);
  await engine.play(film(0.8), 77);
  await expect.poll(level).toBeCloseTo(0.8, 1);
  engine.stop();
  await expect.poll(level).toBe(0);
  expect(steepest(recording.heard())).toBeLessThan(STEEPEST);
});

test('a film whose output stood still for a moment is heard in time again', AGAIN, async () => {
  const { engine, level } = await player(GROWING);
  const output = new AudioContext();
  const clock = (await engine.play(film(1), 0))!;
  await expect.poll(level).toBeGreaterThan(0);
  await output.suspend();
  await expect.poll(clock).toBeGreaterThan(120);
  await output.resume();
  await expect.poll(() => Math.abs(level() * 12 - toSeconds(clock()))).toBeGreaterThan(0.5);
  await expect.poll(() => Math.abs(level() * 12 - toSeconds(clock()))).toBeLessThan(0.15);
  engine.stop();
});

test(
  'a film begins when its next second is mixed, and on a busy computer leaves out the parts that are over',
  AGAIN,
  async () => {
    await listen();
    const output = new AudioContext();
    const parts = new Map<number, PromiseWithResolvers<AudioBuffer | null>>();
    const part = (_film: VideoProject, index: number): Promise<AudioBuffer | null> => {
      const asked = parts.get(index) ?? Promise.withResolvers();
      parts.set(index, asked);
      return asked.promise;
    };
    const mixed = { part, isHeard: async () => true, lookAgain: () => {} } as unknown as MixedParts;
    const player = new SoundPlayer(mixed, () => {});
    const begun = vi.fn();
    const playing = player
      .play({ ...film(1), duration: 2400 }, 130, { ready: Promise.resolve(), isSilent: false })
      .then(begun);
    const asked = (): number[] => [...parts.keys()];
    await expect.poll(asked).toEqual([0, 1, 2]);
    parts.get(0)!.resolve(null);
    await expect.poll(asked).toEqual([0, 1, 2, 3]);
    expect(begun).not.toHaveBeenCalled();
    parts.get(1)!.resolve(null);
    await playing;
    await expect.poll(asked).toEqual([0, 1, 2, 3, 4]);
    Object.defineProperty(output, 'currentTime', { value: output.currentTime + 7 });
    parts.get(2)!.resolve(null);
    await expect.poll(asked).toEqual([0, 1, 2, 3, 4, 5, 6]);
    player.stop();
  },
);
