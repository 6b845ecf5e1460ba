// How alike random videos are on the stage and in their files, frame by frame: npx node app/bench/video-files.ts [videos] [first]
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { MediaEntry, VideoProject } from '@vantelle/design-format/video/index';
import sharp from 'sharp';
import { exportFilm } from '../exports/video/export-video.ts';
import { RENDERER_HTML } from '../base/paths.ts';
import { buildScript, startExportDesktop } from '../testing/desktop.ts';
import { randomVideo, VIDEO_FONTS } from './random-videos.ts';

const [videos, first] = [Number(process.argv[2] ?? 10), Number(process.argv[3] ?? 0)];
const SHORT_SIDE = 360;
/** Moments in no order, as somebody looks at them who moves the playhead about. */
const FRAMES = [40, 3, 0, 17, 75, 60, 61, 89];
/** A byte that differs by more, and the share of such bytes that encoding alone makes. */
const [CLEARLY, TOLERATED] = [48, 0.02];

const { desktop, library, end } = await startExportDesktop(
  path.resolve(import.meta.dirname, '../../content/assets'),
);
const stage = await desktop.openPage({ width: 700, height: 700, transparent: true });
await stage.load(RENDERER_HTML);
const script = fs.readFileSync(buildScript('app/bench/video-stage.ts', library), 'utf8');
await stage.evaluate(`(() => { ${script} })()`);
const ffmpeg = (...args: string[]): Buffer =>
  execFileSync('ffmpeg', ['-v', 'error', '-y', ...args], { maxBuffer: 1e9 });

/** A clip, one that a phone stored on its side, a photo and a GIF. */
function makeMedia(): MediaEntry[] {
  const drawn = ['-f', 'lavfi', '-i', 'testsrc2=s=320x240:r=30:d=4'];
  const encoded = ['-pix_fmt', 'yuv420p', '-c:v', 'libx264'];
  const file = (name: string): string => path.join(library, name);
  ffmpeg(...drawn, ...encoded, file('clip.mp4'));
  ffmpeg('-i', file('clip.mp4'), '-c', 'copy', '-metadata:s:v', 'rotate=90', file('turned.mp4'));
  ffmpeg('-f', 'lavfi', '-i', 'testsrc2=s=900x600', '-frames:v', '1', file('photo.jpg'));
  ffmpeg('-f', 'lavfi', '-i', 'testsrc2=s=120x90:r=5:d=1', file('moving.gif'));
  const files = {
    'clip.mp4': 'video',
    'turned.mp4': 'video',
    'photo.jpg': 'image',
    'moving.gif': 'gif',
  } as const;
  return Object.entries(files).map(([name, kind]) => ({
    ...{ id: name, name, kind, source: 'library' as const, ref: `pellu://vault/${name}` },
    ...(kind === 'video' && { duration: 480 }),
  }));
}

const fontUrls = Object.fromEntries(
  VIDEO_FONTS.map((key) => [`video-${key}`, `pellu://app/fonts/${key}.ttf`]),
);
const fonts = Object.fromEntries(
  VIDEO_FONTS.map((key) => [key, { family: `video-${key}`, url: fontUrls[`video-${key}`]! }]),
);

async function drawn(project: VideoProject, size: { width: number; height: number }): Promise<Buffer[]> {
  const request = JSON.stringify({ project, fonts, ticks: FRAMES.map((frame) => frame * 4), ...size });
  const pictures = (await stage.evaluate(`drawStage(${request})`)) as string[];
  return Promise.all(
    pictures.map((picture) =>
      sharp(Buffer.from(picture.split(',')[1]!, 'base64'))
        .removeAlpha()
        .raw()
        .toBuffer(),
    ),
  );
}

async function filmed(project: VideoProject, outFile: string) {
  const { width, height } = project;
  const doc = { id: 'film', name: 'Film', width, height, fontUrls, pages: [], timeline: project };
  const result = await exportFilm(desktop, {
    doc: doc as unknown as ResolvedDocument,
    outFile,
    shortSide: SHORT_SIDE,
  });
  return { ...result, rgb: ffmpeg('-i', outFile, '-f', 'rawvideo', '-pix_fmt', 'rgb24', '-') };
}

const media = makeMedia();
let misses = 0;
for (let index = first; index < first + videos; index++) {
  const project = randomVideo(index, media);
  const { width, height, rgb } = await filmed(project, path.join(library, `video-${index}.mp4`));
  const length = 3 * width * height;
  const pictures = await drawn(project, { width, height });
  for (const [at, frame] of FRAMES.entries()) {
    const inFile = rgb.subarray(frame * length, (frame + 1) * length);
    if (!inFile.length) continue; // an edit made the video shorter
    const onStage = pictures[at]!;
    const apart = onStage.filter((value, byte) => Math.abs(value - inFile[byte]!) > CLEARLY).length / length;
    if (apart <= TOLERATED) continue;
    misses++;
    console.log(`video ${index}, frame ${frame}: ${(100 * apart).toFixed(1)} % differs`);
    if (!process.argv.includes('--keep')) continue;
    const raw = { width, height, channels: 3 } as const;
    for (const [name, bytes] of Object.entries({ stage: onStage, file: inFile }))
      await sharp(bytes, { raw })
        .png()
        .toFile(path.join(library, `${index}-${frame}-${name}.png`));
  }
}
console.log(`${videos} videos, ${videos * FRAMES.length} frames: ${misses} look otherwise in their files`);
if (process.argv.includes('--keep')) console.log(library);
else await end();
