import { createVideoEngine } from '@vantelle/canvas-engine/video/index';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { MediaEntry, SoundRecipe, VideoProject } from '@vantelle/design-format/video/index';
import { sound, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test, vi } from 'vitest';
import { WEBM_TONE } from '../../../packages/canvas-engine/src/video/media/camera-files.fixture.ts';
import { listen } from '../../../packages/canvas-engine/testing/loudspeakers.ts';
import { SOUND_RATE } from './film-kind.ts';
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

/** The left side of the film's sound, as its file gets it. */
async function exported(): Promise<Float32Array> {
  await openSound({ timeline: FILM } as unknown as ResolvedDocument);
  const { buffer } = await soundPart({ from: 0, seconds: 5 });
  return new Float32Array(buffer as ArrayBuffer).filter((_, at) => at % 2 === 0);
}

/** How far what was heard lies from a stretch of the file at most, beside its first and last moments. */
function apart(heard: Float32Array, file: Float32Array, from: number): number {
  const edge = 0.02 * SOUND_RATE;
  const at = (shift: number): number => {
    let most = 0;
    for (let sample = edge; sample < heard.length - edge; sample++)
      most = Math.max(most, Math.abs(heard[sample]! - file[from + shift + sample]!));
    return most;
  };
  // What is silent at first begins to be heard a little later.
  return Math.min(...Array.from({ length: 64 }, (_, shift) => at(shift - 8)));
}

test('what is heard while a film plays is the sound of its file, wherever playing begins', async () => {
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', (url: string, how?: RequestInit) => fetch(url === TONE ? WEBM_TONE : url, how));
  const file = await exported();
  const recording = await listen();
  const engine = createVideoEngine({
    fonts: async () => ({}),
    mediaUrls: async () => ({ tone: TONE }),
    registerFonts: async () => {},
  });
  for (const [from, until] of [
    [12, 270],
    [100, 320],
    [290, 400],
  ] as const) {
    recording.clear();
    const clock = await engine.play(FILM, from);
    await expect.poll(() => clock!()).toBeGreaterThan(until);
    engine.stop();
    const heard = recording.heard();
    expect(heard.length / SOUND_RATE).toBeGreaterThan((until - from) / 120 - 0.1);
    expect(apart(heard, file, from * 400), `from tick ${from}`).toBeLessThan(2e-3);
  }
});
