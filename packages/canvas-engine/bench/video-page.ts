/** The browser's side: a video of 1080 × 1920 with three clips and ten texts and pictures that move. */
import type { MediaEntry, SoundRecipe, VideoClip, VideoProject } from '@vantelle/design-format/video/index';
import { picture, shape, sound, text, track, video } from '@vantelle/design-format/video/video.fixture';
import { BufferTarget, CanvasSource, Mp4OutputFormat, Output } from 'mediabunny';
import { createVideoEngine, drawAt, MediaHost, VideoPlayer } from '../src/video/index.ts';
import { FrameReader } from '../src/video/media/frame-reader.ts';
import { openFile } from '../src/video/media/open-file.ts';
import { seeded } from './workload.ts';

const SIZE = { width: 1080, height: 1920 };
const SECONDS = 6;
const FRAMES = 30;
/** Milliseconds in which the clips round the playhead are copied. */
const COPYING = 25_000;

/** A clip of many moving boxes, with a whole picture every second. */
async function footage(seed: number): Promise<string> {
  const g = new OffscreenCanvas(SIZE.width, SIZE.height).getContext('2d')!;
  const target = new BufferTarget();
  const output = new Output({ format: new Mp4OutputFormat(), target });
  const source = new CanvasSource(g.canvas, { codec: 'avc', bitrate: 8e6, keyFrameInterval: 1 });
  output.addVideoTrack(source);
  await output.start();
  for (let frame = 0; frame < SECONDS * 30; frame++) {
    const random = seeded(seed);
    for (let box = 0; box < 300; box++) {
      g.fillStyle = `hsl(${random() * 360} 60% ${random() * 100}%)`;
      g.fillRect(
        (random() * 1300 + frame * 5 * random()) % 1300,
        random() * 1900,
        random() * 300,
        random() * 200,
      );
    }
    await source.add(frame / 30, 1 / 30);
  }
  await output.finalize();
  return URL.createObjectURL(new Blob([target.buffer!]));
}

function project(): VideoProject {
  const all = [0, SECONDS * 120] as const;
  const motion = { duration: 60, delay: 0, easing: 'easeOut' } as const;
  const emphasis = { intensity: 60, cycle: 120, repeat: 'fill', easing: 'easeInOut' } as const;
  const words = (['slide', 'zoom', 'pop', 'typewriter', 'spin'] as const).map((preset, index) =>
    text(`t${index}`, all, {
      y: 150 + index * 160,
      in: { ...motion, preset },
      emphasis: { ...emphasis, preset: 'pulse' },
    }),
  );
  const shapes = [0, 1, 2, 3, 4].map((index) =>
    shape(`s${index}`, all, {
      x: index * 210,
      y: 1650,
      width: 190,
      shape: 'star',
      emphasis: { ...emphasis, preset: 'swing' },
    }),
  );
  const clips = [
    picture('small', all, { media: 'a', x: 40, y: 1000, width: 480, height: 600 }),
    picture('beside', all, { media: 'b', x: 560, y: 1000, width: 480, height: 600 }),
    picture('whole', all, { media: 'a', x: 0, y: 0, ...SIZE }),
  ];
  const recipe: SoundRecipe = { type: 'pads', bpm: 100, chords: [[60, 64, 67]], beat: true };
  const file = (id: string): MediaEntry => ({ id, kind: 'video', source: 'library', ref: id });
  const rows: VideoClip[] = [...words, ...shapes, ...clips, sound('music', all, { media: 'm' })];
  return video(
    rows.map((clip) => track('text', [clip], { id: clip.id })),
    {
      duration: all[1],
      media: [file('a'), file('b'), { id: 'm', kind: 'audio', source: 'generated', recipe }],
    },
  );
}

/** Milliseconds that a step takes on average. */
async function timed(steps: number, step: (index: number) => unknown): Promise<number> {
  const start = performance.now();
  for (let index = 0; index < steps; index++) await step(index);
  return Math.round(((performance.now() - start) / steps) * 10) / 10;
}

async function decoding(urls: readonly string[]): Promise<number> {
  const readers = await Promise.all(urls.map(async (url) => new FrameReader((await openFile(url)).footage!)));
  return timed(FRAMES, (frame) => Promise.all(readers.map((reader) => reader.at(frame / 30))));
}

async function encoding(frameAt: (index: number) => VideoFrame | Promise<VideoFrame>): Promise<number> {
  const encoder = new VideoEncoder({ output: () => {}, error: console.error });
  encoder.configure({ ...SIZE, codec: 'avc1.640028', bitrate: 7.5e6, framerate: 30 });
  return timed(FRAMES, async (index) => {
    const frame = await frameAt(index);
    encoder.encode(frame);
    frame.close();
    while (encoder.encodeQueueSize > 4)
      await new Promise((resolve) => encoder.addEventListener('dequeue', resolve, { once: true }));
    if (index === FRAMES - 1) await encoder.flush();
  });
}

async function playing(urls: Record<string, string>, film: VideoProject): Promise<object> {
  const canvas = document.body.appendChild(Object.assign(document.createElement('canvas'), SIZE));
  const engine = createVideoEngine({
    fonts: async () => ({}),
    mediaUrls: async () => urls,
    registerFonts: async () => {},
  });
  await engine.draw(canvas, film, 0);
  const jumps = [400, 130, 610, 300, 50];
  const jump = await timed(jumps.length, (index) => engine.draw(canvas, film, jumps[index]!));
  await engine.show(canvas, film, 0);
  await new Promise((resolve) => setTimeout(resolve, COPYING));
  const glance = await timed(jumps.length, (index) => engine.show(canvas, film, jumps[index]!));
  const frames: number[] = [];
  const request = { canvas, project: film, from: 0, shows: () => frames.push(performance.now()) };
  await new VideoPlayer(engine).play(request);
  const seconds = (frames.at(-1)! - frames[0]!) / 1000;
  return {
    'a moved playhead, ms': glance,
    'a moved playhead before its clips are copied, ms': jump,
    'pictures a second, played': Math.round(frames.length / seconds),
  };
}

async function measure(): Promise<object> {
  const a = await footage(1);
  const b = await footage(2);
  const film = project();
  const host = new MediaHost({ family: () => 'serif', urlOf: ({ id }) => ({ a, b })[id] });
  const canvas = Object.assign(document.createElement('canvas'), SIZE);
  const g = canvas.getContext('2d', { willReadFrequently: true })!;
  const draw = async (frame: number): Promise<VideoFrame> => {
    await host.prepare(frame * 4, film);
    drawAt(g, film, frame * 4, host);
    return new VideoFrame(canvas, { timestamp: frame * 33_333 });
  };
  const frames: VideoFrame[] = [];
  for (let frame = 0; frame < FRAMES; frame++) frames.push(await draw(frame));
  await encoding((index) => frames[index]!.clone()); // the first time takes longer
  return {
    'decoding alone, ms a frame': await decoding([a, b, a]),
    'drawing, ms a frame': await timed(FRAMES, async (index) => (await draw(index)).close()),
    'encoding alone, ms a frame': await encoding((index) => frames[index]!),
    'drawing and encoding, ms a frame': await encoding(draw),
    ...(await playing({ a, b }, film)),
  };
}

Object.assign(window, { measure });
