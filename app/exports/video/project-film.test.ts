// Videos of the studio as other programs see them, beside what the studio's stage draws.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { MediaEntry, VideoClip, VideoProject } from '@vantelle/design-format/video/index';
import { picture, shape, sound, text, track, video } from '@vantelle/design-format/video/video.fixture';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../../testing/desktop.ts';
import { exportPages } from '../pages/export-pages.ts';
import { exportFilm } from './export-video.ts';

let started: ExportDesktop;
beforeAll(async () => {
  started = await startExportDesktop(path.resolve('content/assets'));
});
afterAll(() => started.end());

/**
 * The exports below ask for a short side of 180, the width given here, so films come out at this
 * size and can be compared byte by byte.
 */
const SIZE = { width: 180, height: 320 };
const FONTS = { 'video-poppins-800': 'pellu://app/fonts/poppins-800.ttf' };
const file = (name: string): string => path.join(started.library, name);
/**
 * The flag -y overwrites files without asking. The large buffer is needed because raw films come
 * back through the output: 60 frames of 172,800 bytes are about 10 MB, far more than Node allows
 * by default.
 */
const ffmpeg = (...args: string[]): Buffer =>
  execFileSync('ffmpeg', ['-v', 'error', '-y', ...args], { maxBuffer: 1e9 });

const medium = (id: string, kind: MediaEntry['kind'], name: string): MediaEntry => ({
  id,
  kind,
  source: 'library',
  ref: `pellu://vault/${name}`,
  name,
});

/**
 * Times are in ticks, 120 to a second. The usual 240 make 2 s, which is 60 frames of 4 ticks each.
 */
const film = (clips: VideoClip[], media: MediaEntry[], duration = 240): ResolvedDocument => {
  // Each clip gets a track of its own, named by its index, so clips may overlap in time.
  const tracks = clips.map((clip, index) => track('text', [clip], { id: `${index}` }));
  const timeline = video(tracks, { ...SIZE, duration, media, background: '#204060' });
  return {
    id: 'film',
    name: 'Film',
    ...SIZE,
    fontUrls: FONTS,
    pages: [],
    timeline,
  } as unknown as ResolvedDocument;
};

/** Makes a moving clip with a beep in its second second. */
function makeClip(name: string): void {
  const picture = ['-f', 'lavfi', '-i', 'testsrc2=s=180x320:r=30:d=3'];
  // The tone is loud from 1 s to 1.1 s and silent otherwise, so the first loud sample tells where
  // the clip's sound was put.
  const beep = ['-f', 'lavfi', '-i', "aevalsrc='if(between(t,1,1.1),sin(2500*t),0)':s=44100:d=3"];
  ffmpeg(...picture, ...beep, '-pix_fmt', 'yuv420p', '-c:v', 'libx264', '-c:a', 'aac', file(name));
}

/** How far two pictures lie apart: the share of their bytes that differ clearly. */
const apart = (one: Buffer, other: Buffer): number =>
  one.filter((value, at) => Math.abs(value - other[at]!) > 40).length / one.length;

test('the file shows what the stage shows, frame by frame, and sounds in time', async () => {
  makeClip('clip.mp4');
  const motion = { duration: 60, delay: 0, easing: 'easeOut' } as const;
  const box = { x: 20, width: 140, height: 60 };
  // Both clips of the film use the same medium, one at 1.25 times its speed from the start, the
  // other from tick 100 on with its first 30 ticks cut off.
  const clips = [
    text('hello', [0, 240], { ...box, y: 30, size: 24, in: { ...motion, preset: 'typewriter' } }),
    shape('star', [30, 200], { ...box, y: 230, shape: 'star', out: { ...motion, preset: 'slide' } }),
    picture('cut', [100, 140], { ...box, y: 120, trimIn: 30, media: 'm', in: { ...motion, preset: 'fade' } }),
    picture('clip', [0, 240], { x: 0, y: 0, ...SIZE, media: 'm', speed: 1.25 }),
  ];
  const doc = film(clips, [medium('m', 'video', 'clip.mp4')]);
  const result = await exportFilm(started.desktop, { doc, outFile: file('film.mp4'), shortSide: 180 });
  expect(result).toMatchObject({ ...SIZE, seconds: 2, frames: 60, audio: true, lacksMusic: false });

  const rgb = ffmpeg('-i', file('film.mp4'), '-f', 'rawvideo', '-pix_fmt', 'rgb24', '-');
  // Three bytes for each pixel: 3 × 180 × 320 = 172,800 for a frame.
  const length = 3 * SIZE.width * SIZE.height;
  expect(rgb).toHaveLength(60 * length);
  const project = doc.timeline as unknown as VideoProject;
  // The frames are picked where something moves. At 7 the words are being typed, 26 is just after
  // the cut clip begins at tick 100 (frame 25), at 44 the star slides out, and 59 is the last one.
  for (const frame of [0, 7, 26, 29, 30, 31, 44, 59]) {
    const request = { project, fontUrls: FONTS, ticks: frame * 4, ...SIZE };
    // The page answers with a data address, so the picture is what follows the comma.
    const still = await exportPages(started.desktop).use((page) => page.call('videoProjectFrame', request));
    const shown = await sharp(Buffer.from(still.split(',')[1]!, 'base64'))
      .removeAlpha()
      .raw()
      .toBuffer();
    // Compression changes many bytes slightly. A frame passes when fewer than 2% of them differ by
    // more than 40.
    expect(apart(shown, rgb.subarray(frame * length, (frame + 1) * length)), `frame ${frame}`).toBeLessThan(
      0.02,
    );
  }

  // The beep comes at 1 s of the clip: at 0.8 s by the fast one, and 0.75 s after the start of the other.
  const form = ['-ac', '1', '-ar', '48000', '-f', 'f32le', '-'];
  const bytes = ffmpeg('-i', file('film.mp4'), ...form);
  // The bytes are copied because a Buffer may begin at any offset of its memory, while a
  // Float32Array must begin at a multiple of four.
  const samples = new Float32Array(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.length));
  // When nothing is loud, findIndex gives -1 and the result lies just below 0, so the checks below
  // fail as they should.
  const loudFrom = (second: number) =>
    samples.findIndex((value, at) => at >= second * 48_000 && Math.abs(value) > 0.3) / 48_000;
  // The fast clip reaches its beep after 1 / 1.25 = 0.8 s.
  expect(Math.abs(loudFrom(0) - 0.8)).toBeLessThan(0.02);
  // The other clip starts at 100 / 120 = 0.833 s. Its trim takes 30 / 120 = 0.25 s off, so the
  // beep follows 0.75 s later, at 1.583 s.
  expect(Math.abs(loudFrom(1) - (100 / 120 + 0.75))).toBeLessThan(0.02);
}, 60_000);

test('players can begin every two seconds', async () => {
  makeClip('clip.mp4');
  const clip = picture('clip', [0, 360], { x: 0, y: 0, ...SIZE, media: 'm' });
  // The film is 300 ticks long, 2.5 s, and the clip would go on to 3 s. So there is room for just
  // two whole frames, at 0 and at 2 s.
  const doc = film([clip], [medium('m', 'video', 'clip.mp4')], 300);
  await exportFilm(started.desktop, { doc, outFile: file('whole.mp4'), shortSide: 180 });
  // The decoder skips what isn't a key frame, so the times listed are those at which a player can
  // begin.
  const wholes = ['-select_streams', 'v:0', '-skip_frame', 'nokey', '-show_entries', 'frame=pts_time'];
  const times = execFileSync('ffprobe', ['-v', 'error', ...wholes, '-of', 'csv=p=0', file('whole.mp4')]);
  expect(String(times).trim().split(/\s+/).map(Number)).toEqual([0, 2]);
}, 60_000);

test('a video whose files can’t be read is never written without them', async () => {
  // No file called gone.bin is made, so the medium is missing from the start, once as a picture
  // and once as a sound.
  const write = (clip: VideoClip, kind: MediaEntry['kind']) =>
    exportFilm(started.desktop, {
      doc: film([clip], [medium('m', kind, 'gone.bin')], 60),
      outFile: file('no.mp4'),
    });
  await expect(write(picture('p', [0, 60], { kind: 'image' }), 'image')).rejects.toThrow(
    'gone.bin can’t be read',
  );
  await expect(write(sound('s', [0, 60]), 'audio')).rejects.toThrow('gone.bin can’t be read');
  // One that goes away while its film is made.
  ffmpeg('-f', 'lavfi', '-i', 'aevalsrc=0.5*sin(800*PI*t):s=48000:d=60', file('long.wav'));
  // 7200 ticks are the whole 60 s of the sound.
  const doc = film([sound('s', [0, 7200])], [medium('m', 'audio', 'long.wav')], 7200);
  await exportPages(started.desktop).use(async (page) => {
    await page.call('openSound', doc);
    // The first second must be read while the file is there. The part asked for after its removal
    // begins at 50 s, far from what was read.
    await page.call('soundPart', { from: 0, seconds: 1 });
    fs.rmSync(file('long.wav'));
    const rest = page.call('soundPart', { from: 50, seconds: 1 });
    await expect(rest).rejects.toThrow('long.wav can’t be read');
  });
}, 60_000);

/** The loudest sample of each 5 ms of a film's left side, but for its ends. */
function loudness(name: string): number[] {
  const left = ['-af', 'pan=mono|c0=c0', '-ar', '48000', '-f', 'f32le', '-'];
  const bytes = ffmpeg('-i', file(name), ...left);
  const samples = new Float32Array(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.length));
  // A block is 240 samples, 5 ms at 48,000 a second. The last 12 blocks, 60 ms, are left out: a
  // film of 3 s gives 600 - 12 = 588 values.
  return Array.from({ length: samples.length / 240 - 12 }, (_, at) =>
    Math.max(...samples.subarray(at * 240, (at + 1) * 240).map(Math.abs)),
  );
}

test.each(['mp3', 'ogg', 'm4a'])(
  'a song that goes round has no hole, as %s',
  async (type) => {
    // The tone has 400 cycles a second, so 0.7 s hold exactly 280. The end meets the beginning
    // without a jump, and what is heard at a seam comes from the looping.
    ffmpeg('-f', 'lavfi', '-i', 'aevalsrc=0.5*sin(800*PI*t):s=44100:d=0.7', file(`round.${type}`));
    const song = sound('s', [0, 360], { loop: true });
    const doc = film([song], [medium('m', 'audio', `round.${type}`)], 360);
    await exportFilm(started.desktop, { doc, outFile: file('round.mp4'), shortSide: 180 });
    // The first 20 ms are left out.
    const heard = loudness('round.mp4').slice(4);
    // A block holds two full cycles, so its peak should be near 0.5. Silence at a seam would lower
    // the smallest value, and rounds that overlap could raise the largest.
    expect(Math.min(...heard)).toBeGreaterThan(0.45);
    expect(Math.max(...heard)).toBeLessThan(0.55);
  },
  60_000,
);

test('sounds that are too loud together are as loud as a file can hold, from the first moment on', async () => {
  // Cosines begin at their peak, so the two add up to 1.6 at the very first sample, and again in
  // each block of 5 ms. That is more than the 1 that a file can hold.
  const tones = ['0.8*cos(800*PI*t)', '0.8*cos(1600*PI*t)'].map((tone, at) => {
    ffmpeg('-f', 'lavfi', '-i', `aevalsrc=${tone}:s=48000:d=3`, file(`tone${at}.wav`));
    return medium(`${at}`, 'audio', `tone${at}.wav`);
  });
  const clips = tones.map(({ id }) => sound(id, [0, 360], { media: id }));
  const doc = film(clips, tones, 360);
  await exportFilm(started.desktop, { doc, outFile: file('loud.mp4'), shortSide: 180 });
  const heard = loudness('loud.mp4');
  expect(Math.min(...heard)).toBeGreaterThan(0.88);
  // Staying below 1 shows that the sum was turned down and not just cut off at the limit.
  expect(Math.max(...heard)).toBeLessThan(1);
}, 60_000);
