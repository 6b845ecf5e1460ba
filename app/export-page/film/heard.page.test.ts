/*
 * Compares sound captured from live playback with the samples that export writes for the same
 * document. Each test first gets the whole file through `openSound` and `soundPart`, then plays
 * from several moments and matches each recording against the file at the same offset. Both sides
 * run at 48,000 samples a second. Ticks are converted at 400 samples each, so the 600 ticks of
 * `FILM` are the 5 seconds that `exported` asks for.
 */
import { DesignMusic } from '@vantelle/canvas-engine/video/design-music';
import { createVideoEngine } from '@vantelle/canvas-engine/video/index';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { MediaEntry, SoundRecipe, VideoProject } from '@vantelle/design-format/video/index';
import { sound, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test, vi } from 'vitest';
import { soundFile } from '../../../packages/canvas-engine/src/video/media/tone.fixture.ts';
import { WEBM_TONE } from '../../../packages/canvas-engine/src/video/media/camera-files.fixture.ts';
import { apart, listen } from '../../../packages/canvas-engine/testing/loudspeakers.ts';
import { openSound, soundPart } from './sound.ts';

const TONE = 'pellu://vault/tone.webm';
const MUSIC: SoundRecipe = {
  type: 'pads',
  bpm: 100,
  chords: [
    [60, 64, 67],
    [57, 60, 64],
  ],
  arp: true,
  bass: true,
  beat: true,
};

const generated = (id: string, recipe: SoundRecipe): MediaEntry => ({
  id,
  kind: 'audio',
  source: 'generated',
  recipe,
});

/** Music that begins early, was cut and goes on faster, and sounds of a file and of a recipe over it. */
const FILM: VideoProject = video(
  [
    track('audio', [
      sound('opening', [12, 300], { media: 'music', fadeIn: 60, volume: 0.8 }),
      sound('faster', [312, 240], { media: 'music', trimIn: 300, speed: 1.3, fadeOut: 120 }),
    ]),
    track('audio', [sound('tone', [130, 90], { media: 'tone', speed: 0.7, volume: 0.5, loop: true })], {
      volume: 0.6,
    }),
    track('sfx', [sound('ding', [260, 120], { media: 'ding', volume: 2 })]),
  ],
  {
    duration: 600,
    media: [
      generated('music', MUSIC),
      generated('ding', { type: 'ding' }),
      { id: 'tone', kind: 'audio', source: 'library', ref: TONE, duration: 96 },
    ],
  },
);

/** The left side of a document's sound, as its file gets it. */
async function exported(doc: object): Promise<Float32Array> {
  // `openSound` must finish first, because `soundPart` reads the sound it leaves in module state;
  // a later call replaces that sound.
  await openSound(doc as ResolvedDocument);
  const { buffer } = await soundPart({ from: 0, seconds: 5 });
  // Samples lie left, right, left, right, so the even places are the left side: 480,000 numbers
  // become 240,000.
  return new Float32Array(buffer as ArrayBuffer).filter((_, at) => at % 2 === 0);
}

/** They play in real time: a computer that is busy with other tests just then leaves out what comes too late. */
const AGAIN = { retry: 2 };

test(
  'what is heard while a film plays is the sound of its file, wherever playing begins',
  AGAIN,
  async () => {
    const { fetch } = globalThis;
    // The stub must stand before the export, since the export and the engine both ask for `TONE`.
    // It calls the `fetch` taken out beforehand; calling the global one would make it call itself.
    vi.stubGlobal('fetch', (url: string, how?: RequestInit) => fetch(url === TONE ? WEBM_TONE : url, how));
    const file = await exported({ timeline: FILM });
    const recording = await listen();
    const engine = createVideoEngine({
      fonts: async () => ({}),
      mediaUrls: async () => ({ tone: TONE }),
      registerFonts: async () => {},
    });
    // A busy computer may take longer to mix a part than to play the one before it.
    for (const part of [0, 240, 480]) await engine.play(FILM, part);
    // In ticks: the first stretch begins with the music at 12, the second runs over the cut at
    // 312, and the third begins inside the ding, which lasts from 260 to 380.
    for (const [from, until] of [
      [12, 270],
      [100, 320],
      [290, 400],
    ] as const) {
      engine.stop();
      // Waits for the last sound to fade before clearing, or its tail would open the next
      // recording and shift the comparison.
      await expect.poll(recording.isSilent).toBe(true);
      recording.clear();
      await engine.play(FILM, from);
      await expect.poll(() => recording.heard().length).toBeGreaterThan((until - from) * 400);
      engine.stop();
      expect(apart(recording.heard(), file, from * 400), `from tick ${from}`).toBeLessThan(2e-3);
    }
  },
);

test(
  'a design’s music sounds in its preview as in its film, and tells the time of what is heard',
  AGAIN,
  async () => {
    // The tone grows louder all the way, so a wrong starting point shows as a wrong loudness and
    // not only as a shifted wave. Its 44,100 samples a second also make both paths convert the
    // rate.
    const url = await soundFile(8, 44_100, (time) => Math.sin(2 * Math.PI * 220 * time) * (time / 8));
    const music = { url, start_time: 1.23 };
    const file = await exported({ pages: [], music });
    const recording = await listen();
    const played = new DesignMusic(music, 6, () => {});
    for (const from of [0, 2.5]) {
      recording.clear();
      const clock = (await played.play(from))!;
      expect(clock()).toBe(from);
      await expect.poll(() => recording.heard().length).toBeGreaterThan(96_000);
      // The clock may lag what was recorded by at most 0.1 s: from 2.5, with 96,000 samples heard,
      // it must be past 4.4.
      expect(clock()).toBeGreaterThan(from + recording.heard().length / 48_000 - 0.1);
      played.stop();
      expect(apart(recording.heard(), file, from * 48_000), `from ${from} s`).toBeLessThan(2e-3);
      await expect.poll(recording.isSilent).toBe(true);
    }
  },
);
