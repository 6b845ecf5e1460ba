// Videos as other programs see them.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord, ResolvedDocument } from '@vantelle/design-format';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../../testing/desktop.ts';
import { exportDesignImages } from '../pictures/export-images.ts';
import { exportFilm } from './export-video.ts';
import { planVideo } from '../film/video-plan.ts';

let started: ExportDesktop;
beforeAll(async () => {
  started = await startExportDesktop();
});
afterAll(() => started.end());

const SIZE = { width: 320, height: 180 };
const file = (name: string): string => path.join(started.library, name);

/**
 * What a test passes in more comes last and wins over these defaults.
 */
const box = (more: object): ElementRecord => ({
  type: 'rect',
  qtvElementType: 'shape',
  left: 20,
  top: 60,
  width: 40,
  height: 40,
  fill: '#203a72',
  ...more,
});

/**
 * Pages are numbered from 1 in the order given, and each may override the empty defaults. What is
 * in more, such as music, goes to the document itself.
 */
const film = (pages: object[], more: object = {}): ResolvedDocument =>
  ({
    id: 'film',
    name: 'Film',
    ...SIZE,
    fontUrls: {},
    pages: pages.map((page, index) => ({
      page_num: index + 1,
      background: null,
      backgroundImage: null,
      elements: [],
      ...page,
    })),
    ...more,
  }) as unknown as ResolvedDocument;

/** All frames of a video in grey, a byte for each pixel. */
function framesOf(video: string): Buffer[] {
  const grey = ['-f', 'rawvideo', '-pix_fmt', 'gray', '-'];
  // With passthrough, ffmpeg neither repeats nor drops frames to even out their times. A frame
  // that the export wrote twice or left out therefore shows in the count.
  const bytes = execFileSync('ffmpeg', ['-v', 'error', '-i', video, '-fps_mode', 'passthrough', ...grey], {
    maxBuffer: 1e9,
  });
  // The frames are cut by this size, so only videos of 320 by 180 can be read here: 57,600 bytes
  // each.
  const length = SIZE.width * SIZE.height;
  return Array.from({ length: bytes.length / length }, (_, at) =>
    bytes.subarray(at * length, (at + 1) * length),
  );
}

const brightness = (picture: Buffer): number =>
  picture.reduce((sum, value) => sum + value, 0) / picture.length;

test('every frame is there once, at its own moment, and a page without a colour is white', async () => {
  const timing = { startTime: 0, duration: 3, easing: 'none' };
  const whole = { ...SIZE, left: 0, top: 0, fill: '#000000' };
  // A black box over the whole page fades out for as long as the page lasts, so the picture goes
  // evenly from black to the white behind it.
  const fading = box({ ...whole, qtvAnimationType: 'fade-out', qtvAnimationOption: timing });
  // The second black box is invisible. If it were drawn, the film would stay black.
  const doc = film([{ time: 3, elements: [fading, box({ ...whole, visible: false })] }]);
  const outFile = file('moving.mp4');
  const shares: number[] = [];
  const progress = (done: number, of: number) => shares.push(done / of);
  const result = await exportFilm(started.desktop, { doc, outFile, shortSide: 180, progress });
  expect(result).toMatchObject({ ...SIZE, seconds: 3, frames: 90, playsEverywhere: true });
  // The last report must say that all is done, whatever steps came before it.
  expect(shares.at(-1)).toBe(1);

  const frames = framesOf(outFile);
  expect(frames).toHaveLength(90);
  // Each is lighter than the one before it by the same amount, also where stretches meet. Videos have fewer greys than pictures.
  const step = 255 / 90;
  // The tolerance, 2.55, is less than one step. A frame that shows the moment of its neighbour is
  // 2.83 off and fails.
  frames.forEach((frame, at) => expect(Math.abs(brightness(frame) - at * step)).toBeLessThan(0.9 * step));
}, 60_000);

test('a clip shows each of its pictures once', async () => {
  // Each picture of the clip is 6 greys lighter than the one before it, from 20 up, so its
  // brightness tells which one it is.
  const growing = "color=black:s=320x180:r=30:d=1,format=gray,geq=lum='20+6*N'";
  const form = ['-pix_fmt', 'yuv420p', '-c:v', 'libx264', file('clip.mp4')];
  execFileSync('ffmpeg', ['-v', 'error', '-f', 'lavfi', '-i', growing, ...form]);
  const clip = { ...SIZE, type: 'image', src: '', videoSrc: 'pellu://vault/clip.mp4', left: 0, top: 0 };
  // At 30 frames a second, 0.6 s are 18 frames, fewer than the 30 of the clip.
  const doc = film([{ time: 0.6, elements: [clip] }]);
  await exportFilm(started.desktop, { doc, outFile: file('shown.mp4'), shortSide: 180 });
  // The film is compared with the clip as ffmpeg decodes it, not with the formula, so both have
  // gone through the same conversion to grey.
  const pictures = framesOf(file('clip.mp4')).slice(0, 18).map(brightness);
  const shown = framesOf(file('shown.mp4')).map(brightness);
  expect(shown).toHaveLength(18);
  // A difference below 3 is less than half the step between two pictures, so a neighbour can't
  // pass for the right one.
  shown.forEach((light, at) => expect(Math.abs(light - pictures[at]!)).toBeLessThan(3));
}, 60_000);

test('a page at rest looks in the video as in its picture', async () => {
  const colours = ['#d23c3c', '#3cb46e', '#3c64d2', '#e6c83c'];
  // The boxes are 60 wide and 70 apart: they begin at 20, 90, 160 and 230 and leave the background
  // visible between them.
  const elements = colours.map((fill, at) => box({ left: 20 + at * 70, fill, width: 60 }));
  const doc = film([{ time: 1, background: '#fff4dd', elements }]);
  await exportFilm(started.desktop, { doc, outFile: file('still.mp4'), shortSide: 180 });
  // The frame is taken at 0.5 s, in the middle of the one second that the film lasts.
  execFileSync('ffmpeg', [
    '-v',
    'error',
    '-ss',
    '0.5',
    '-i',
    file('still.mp4'),
    '-frames:v',
    '1',
    file('frame.png'),
  ]);
  // At scale 1 the picture is as large as the frame, so their bytes can be compared one to one.
  const request = { doc, outDir: started.library, baseName: 'page', format: 'png', scale: 1 } as const;
  await exportDesignImages(started.desktop, request);
  const [frame, page] = await Promise.all(
    ['frame.png', 'page.png'].map((name) => sharp(file(name)).removeAlpha().raw().toBuffer()),
  );
  // Edges may differ after compression, so up to 2% of the bytes may be more than 24 apart.
  const far = page!.filter((value, at) => Math.abs(value - frame![at]!) > 24).length;
  expect(far / page!.length).toBeLessThan(0.02);
  // Many programs take every video for one with the colours of television, whatever it says.
  const entries = ['-show_entries', 'stream=pix_fmt,color_range,color_space', '-of', 'csv=p=0'];
  const colour = execFileSync('ffprobe', ['-v', 'error', ...entries, file('still.mp4')], {
    encoding: 'utf8',
  });
  expect(colour.trim()).toBe('yuv420p,tv,bt709');
}, 60_000);

test('an export that is stopped ends at once and leaves no file', async () => {
  const stop = new AbortController();
  // 200 s would be 6000 frames, so the export has most of its work before it when the first report
  // of progress stops it.
  const doc = film([{ time: 200, elements: [box({})] }]);
  const outFile = file('stopped.mp4');
  const progress = () => stop.abort();
  const running = exportFilm(started.desktop, {
    doc,
    outFile,
    shortSide: 180,
    signal: stop.signal,
    progress,
  });
  await expect(running).rejects.toThrow('abort');
  // Neither the film nor a partial file beside it may remain.
  expect(fs.readdirSync(started.library).filter((name) => /stopped|\.part/.test(name))).toEqual([]);
}, 60_000);

test('a disk that takes a part of what it is given gets the whole film, and a full one is said', async () => {
  const outFile = file('disk.mp4');
  const write = () =>
    exportFilm(started.desktop, { doc: film([{ time: 1, elements: [box({})] }]), outFile, shortSide: 180 });
  // The file is opened only to reach the prototype that file handles share. Replacing write there
  // also affects the handle that the export opens for itself.
  const handle = await fs.promises.open(outFile, 'w');
  const kind = Object.getPrototypeOf(handle) as typeof handle;
  await handle.close();
  // The real method is kept before the spy takes its place. Looked up later, it would be the spy
  // calling itself.
  const whole = kind.write as (...args: unknown[]) => ReturnType<typeof handle.write>;
  // An ordinary function is needed, since this must be the handle that is written to.
  const disk = vi.spyOn(kind, 'write').mockImplementation(function (this: typeof handle, ...args: unknown[]) {
    const [bytes, from, length, at] = args as [Uint8Array, number, number, number];
    // At most 1000 bytes are taken at a time and the number is reported truthfully, so the film is
    // whole only if its writer goes on with the rest.
    return whole.call(this, bytes, from, Math.min(length, 1000), at);
  });
  // The prototype is shared with the other tests of this file, so it is restored even when this
  // one fails.
  onTestFinished(() => disk.mockRestore());
  await write();
  expect(framesOf(outFile)).toHaveLength(30);
  // From here on each write fails as on a full disk.
  disk.mockRejectedValue(Object.assign(new Error(), { code: 'ENOSPC' }));
  await expect(write()).rejects.toThrow('the disk is full');
  // The film of the first export is still there with its 30 frames: the failed one hasn't touched
  // it.
  expect(framesOf(outFile)).toHaveLength(30);
}, 60_000);

/** The sound of a video, 48,000 samples a second from its beginning. */
const soundOf = (video: string): Float32Array => {
  const form = ['-map', '0:a', '-ac', '1', '-ar', '48000', '-f', 'f32le', '-'];
  const bytes = execFileSync('ffmpeg', ['-v', 'error', '-i', video, ...form], { maxBuffer: 1e9 });
  // The bytes are copied to a buffer of their own, because floats must begin at a multiple of
  // four.
  return new Float32Array(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.length));
};

test('the music plays from its start time on, in time, for as long as was asked', async () => {
  // Silence with a beep at 3 s of the song.
  const beep = "aevalsrc='if(between(t,3,3.2),sin(2500*t),0)':s=44100:d=6";
  execFileSync('ffmpeg', ['-v', 'error', '-f', 'lavfi', '-i', beep, file('song.wav')]);
  // The song plays from 1.5 s to 6 s, which leaves 4.5 s or 135 frames, although the page lasts
  // only 2 s. The beep at 3 s of the song comes 1.5 s into the film.
  const music = { url: 'pellu://vault/song.wav', start_time: 1.5, total_time: 6 };
  const doc = film([{ time: 2, elements: [box({})] }], { music });
  const write = (name: string, more: object) =>
    exportFilm(started.desktop, { doc, outFile: file(name), shortSide: 180, ...more });

  expect(await write('song.mp4', { wholeSong: true })).toMatchObject({
    seconds: 4.5,
    frames: 135,
    audio: true,
  });
  const samples = soundOf(file('song.mp4'));
  const loud = samples.findIndex((sample) => Math.abs(sample) > 0.3);
  expect(Math.abs(loud / 48_000 - 1.5)).toBeLessThan(0.02);
  expect(Math.abs(samples.length / 48_000 - 4.5)).toBeLessThan(0.05);

  // Sound that wasn't wanted doesn't count as missing.
  expect(await write('silent.mp4', { audio: false })).toMatchObject({ audio: false, lacksMusic: false });
  // The document holds this same object, so the change reaches the next export without a new
  // document.
  Object.assign(music, { url: 'pellu://vault/gone.wav' });
  // A song that is gone doesn't stop the export: the film is written without sound and says so.
  // Without wholeSong it is as long as its page.
  expect(await write('silent.mp4', {})).toMatchObject({ seconds: 2, audio: false, lacksMusic: true });
}, 60_000);

test('a design that would play for more than five minutes is refused, a song that is waited for isn’t', () => {
  const doc = film([{ time: 300 }], { music: { url: 'a.mp3', total_time: 400 } });
  // The page lasts exactly 300 s, which is still allowed, and waiting for the song makes the film
  // 400 s long.
  expect(planVideo(doc, { wholeSong: true }).seconds).toBe(400);
  expect(() => planVideo(film([{ time: 300 }, { time: 1 }]), {})).toThrow('301 s');
  // With a song that is waited for the limit is 15 min, or 900 s, so 901 is one second too many.
  expect(() => planVideo({ ...doc, music: { url: 'a', total_time: 901 } }, { wholeSong: true })).toThrow(
    '15 min',
  );
});
