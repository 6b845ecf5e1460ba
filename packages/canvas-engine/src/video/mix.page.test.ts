import type { MediaEntry, SoundClip, SoundRecipe, VideoProject } from '@vantelle/design-format/video/index';
import { picture, sound, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test, vi } from 'vitest';
import { MediaHost } from './media-host.ts';
import { WEBM_TONE } from './media/camera-files.fixture.ts';
import { soundFile } from './media/tone.fixture.ts';
import { hasSound, mixAudio } from './mix.ts';
import { MIX_RATE } from './sound.ts';

/** A tone of 441 Hz that grows louder all the while, so that each moment of it can be told from the others. */
const toneAt = (time: number, seconds: number): number =>
  (Math.sin(2 * Math.PI * 441 * time) * time) / seconds / 2;

const tone = (seconds: number, sampleRate: number): Promise<string> =>
  soundFile(seconds, sampleRate, (time) => toneAt(time, seconds));

const hostOf = (url: string) => new MediaHost({ family: () => '', urlOf: () => url });
const FILE: MediaEntry = { id: 'm', kind: 'audio', source: 'library', ref: 'a', duration: 480 };
const heard = (clip: Partial<SoundClip>, media = FILE): VideoProject =>
  video([track('audio', [sound('s', [120, 240], clip)])], { duration: 480, media: [media] });

/** What is heard at a second of a mix: the strongest sample round it. */
const level = (mix: AudioBuffer, second: number): number =>
  Math.max(
    ...mix
      .getChannelData(1)
      .slice((second - 0.005) * MIX_RATE, (second + 0.005) * MIX_RATE)
      .map(Math.abs),
  );

test.each([
  ['as recorded', {}, [0, 0.125, 0.24, 0], [0.5, 2, 2.9, 3.1]],
  [
    'from the middle, at double speed',
    { trimIn: 120, speed: 2 },
    [0.125, 0.25, 0.44, 0],
    [1.01, 1.5, 2.3, 3.1],
  ],
  ['round and round', { trimIn: 360, loop: true }, [0.49, 0.06, 0], [1.95, 2.5, 3.1]],
  ['fading in and out', { trimIn: 240, fadeIn: 120, fadeOut: 120 }, [0.156, 0.375, 0.21], [1.5, 2, 2.5]],
  ['softly', { trimIn: 240, volume: 0.5 }, [0.1875], [2]],
])('a sound plays %s', async (_name, clip, levels, seconds) => {
  const mix = await mixAudio(heard(clip), hostOf(await tone(4, 48_000)));
  expect([mix!.numberOfChannels, mix!.length]).toEqual([2, 4 * MIX_RATE]);
  for (const [index, second] of seconds.entries())
    expect(Math.abs(level(mix!, second) - levels[index]!), `at ${second} s`).toBeLessThan(0.02);
});

test.each([3, 5, 6, 8])('the last of %i channels is heard, too', async (channels) => {
  const mix = await mixAudio(heard({}), hostOf(await soundFile(4, 48_000, () => 0.5, channels)));
  expect(level(mix!, 2)).toBeCloseTo(0.5 * Math.SQRT1_2);
});

test('parts join without a click: together they are the whole, and files of other rates sound as they do', async () => {
  const host = hostOf(await tone(4, 44_100));
  for (const clip of [{}, { speed: 1.3 }, { loop: true, trimIn: 300 }]) {
    const project = heard(clip);
    const whole = (await mixAudio(project, host))!.getChannelData(0);
    for (const [from, until] of [
      [0, 1.5],
      [1.5, 2.3],
      [2.3, 4],
    ] as const) {
      const part = (await mixAudio(project, host, { from, until }))!.getChannelData(0);
      const off = part.map((value, at) => Math.abs(value - whole[Math.round(from * MIX_RATE) + at]!));
      expect(Math.max(...off)).toBeLessThan(1e-3);
    }
  }
  const mix = (await mixAudio(heard({}), host))!.getChannelData(0).slice(MIX_RATE, 2.9 * MIX_RATE);
  expect(Math.max(...mix.map((value, at) => Math.abs(value - toneAt(at / MIX_RATE, 4))))).toBeLessThan(2e-3);
});

test('a clip that was cut in two sounds on without a click, also where its file keeps only whole milliseconds', async () => {
  const clips = [sound('a', [0, 84]), sound('b', [84, 48], { trimIn: 84 })];
  const project = video([track('audio', clips)], { duration: 132, media: [FILE] });
  const samples = (await mixAudio(project, hostOf(WEBM_TONE)))!.getChannelData(0);
  const steps = samples.map((value, at) => Math.abs(value - samples[Math.max(0, at - 1)]!));
  // The tone itself rises by 0.026 from one sample to the next.
  expect(Math.max(...steps.slice(0.1 * MIX_RATE, MIX_RATE))).toBeLessThan(0.05);
});

test('each of many files that sound within one part is heard', async () => {
  const files = await Promise.all(
    Array.from({ length: 20 }, (_, at) => soundFile(1, MIX_RATE, () => (at + 1) / 50)),
  );
  const media = files.map((ref, at): MediaEntry => ({ ...FILE, id: `${at}`, ref }));
  const clips = media.map(({ id }, at) => sound(id, [60 * at, 60], { media: id }));
  const host = new MediaHost({ family: () => '', urlOf: ({ ref }) => ref });
  const mix = await mixAudio(video([track('audio', clips)], { duration: 1200, media }), host);
  const heard = files.map((_, at) => Math.round(50 * level(mix!, at / 2 + 0.25)));
  expect(heard).toEqual(files.map((_, at) => at + 1));
});

test('a mix that is under way goes on when its video is closed', async () => {
  const host = hostOf(await tone(4, MIX_RATE));
  const mixing = mixAudio(heard({}), host);
  host.dispose();
  expect(level((await mixing)!, 2)).toBeGreaterThan(0.1);
});

test('a file that was gone is heard when it is back', async () => {
  const url = await tone(4, MIX_RATE);
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async () => new Response(null, { status: 404 }));
  const host = hostOf(url);
  expect(await mixAudio(heard({}), host)).toBeNull();
  vi.stubGlobal('fetch', fetch);
  expect(level((await mixAudio(heard({}), host))!, 2)).toBeGreaterThan(0.1);
});

test('a sound that can’t be played leaves the others alone, where somebody hears of it', async () => {
  const ding: MediaEntry = { id: 'ding', kind: 'audio', source: 'generated', recipe: { type: 'ding' } };
  const clips = [sound('s', [0, 120]), sound('d', [120, 120], { media: 'ding' })];
  const project = video([track('audio', clips)], { duration: 240, media: [FILE, ding] });
  const torn = { seconds: 4, part: () => Promise.reject(new Error('torn')) };
  const unheard = vi.fn();
  const mix = await mixAudio(project, { sound: async () => torn, unheard });
  expect(level(mix!, 1.02)).toBeGreaterThan(0.1);
  expect(unheard).toHaveBeenCalledExactlyOnceWith(FILE);
  await expect(mixAudio(project, { sound: async () => torn })).rejects.toThrow('torn');
});

test('what can’t be heard leaves no sound', async () => {
  const recipe: SoundRecipe = { type: 'ding' };
  const ding: MediaEntry = { id: 'm', kind: 'audio', source: 'generated', recipe };
  const host = hostOf('');
  const silent = { ...heard({}, ding), tracks: [track('video', [picture('v', [0, 240])], { muted: true })] };
  expect(await hasSound(heard({}, ding), host)).toBe(true);
  expect(level((await mixAudio(heard({}, ding), host))!, 1.02)).toBeGreaterThan(0.1);
  for (const project of [
    silent,
    heard({ volume: 0 }, ding),
    heard({}),
    heard({}, { ...ding, kind: 'image' }),
  ]) {
    expect(await hasSound(project, host)).toBe(false);
    expect(await mixAudio(project, host)).toBeNull();
  }
});
