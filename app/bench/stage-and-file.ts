/** Videos as the studio's stage shows them, and as their files have them. */
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import type { Page } from '@vantelle/desktop';
import type { ResolvedDocument, Size } from '@vantelle/design-format';
import type { MediaEntry, VideoProject } from '@vantelle/design-format/video/index';
import sharp from 'sharp';
import { exportFilm, type VideoRequest, type VideoResult } from '../exports/video/export-video.ts';
import { RENDERER_HTML } from '../base/paths.ts';
import { buildScript, startExportDesktop, type ExportDesktop } from '../testing/desktop.ts';
import { VIDEO_FONTS } from './random-videos.ts';

/**
 * Gets the pictures of a video project in two ways that can be compared byte by byte: from a stage
 * page in the browser, and from the frames of an exported film. `StageAndFile.open` starts the
 * desktop, loads the stage and makes the media; `shown` and `film` then take the same project, and
 * `framesOf` reads the film back. Both ways end in three bytes a pixel without alpha. A run of
 * ffmpeg that fails throws.
 */
export const ffmpeg = (...args: string[]): Buffer =>
  execFileSync('ffmpeg', ['-v', 'error', '-y', ...args], { maxBuffer: 1e9 });

/** A clip, one that a phone stored on its side, a photo and a GIF. */
function makeMedia(library: string): MediaEntry[] {
  // Four seconds at 30 frames a second are 120 frames, so the duration of 480 given below means
  // four ticks a frame.
  const drawn = ['-f', 'lavfi', '-i', 'testsrc2=s=320x240:r=30:d=4'];
  const encoded = ['-pix_fmt', 'yuv420p', '-c:v', 'libx264'];
  const file = (name: string): string => path.join(library, name);
  ffmpeg(...drawn, ...encoded, file('clip.mp4'));
  // Copies the stream of the clip above without encoding it again, so that one has to be made
  // first.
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
    id: name,
    name,
    kind,
    source: 'library' as const,
    ref: `pellu://vault/${name}`,
    ...(kind === 'video' && { duration: 480 }),
  }));
}

const fontUrls = Object.fromEntries(
  VIDEO_FONTS.map((key) => [`video-${key}`, `pellu://app/fonts/${key}.ttf`]),
);
/**
 * The same files in another shape: the stage gets `fonts` by key, the film gets `fontUrls` by
 * family.
 */
const fonts = Object.fromEntries(
  VIDEO_FONTS.map((key) => [key, { family: `video-${key}`, url: fontUrls[`video-${key}`]! }]),
);

export class StageAndFile {
  /** Where the media are, and files may be. */
  readonly folder: string;
  readonly media: readonly MediaEntry[];
  readonly #desktop: ExportDesktop;
  readonly #stage: Page;

  private constructor(desktop: ExportDesktop, stage: Page) {
    this.#desktop = desktop;
    this.#stage = stage;
    this.folder = desktop.library;
    this.media = makeMedia(this.folder);
  }

  static async open(): Promise<StageAndFile> {
    const started = await startExportDesktop(path.resolve(import.meta.dirname, '../../content/assets'));
    const stage = await started.desktop.openPage({ width: 700, height: 700, transparent: true });
    await stage.load(RENDERER_HTML);
    const script = fs.readFileSync(buildScript('app/bench/video-stage.ts', started.library), 'utf8');
    // Runs after the page has loaded, as loading would throw the script away. The function around
    // it keeps its names local, so the script itself has to make `drawStage` global for `shown` to
    // find it.
    await stage.evaluate(`(() => { ${script} })()`);
    return new StageAndFile(started, stage);
  }

  /** The colours of these moments on the stage, three bytes a pixel. */
  async shown(project: VideoProject, ticks: readonly number[], size: Size): Promise<Buffer[]> {
    const { width, height } = size;
    const request = JSON.stringify({ project, fonts, ticks, width, height });
    const pictures = (await this.#stage.evaluate(`drawStage(${request})`)) as string[];
    return Promise.all(
      pictures.map((picture) =>
        sharp(Buffer.from(picture.split(',')[1]!, 'base64'))
          .removeAlpha()
          .raw()
          .toBuffer(),
      ),
    );
  }

  film(project: VideoProject, wishes: Omit<VideoRequest, 'doc'>): Promise<VideoResult> {
    const { width, height } = project;
    const doc = { id: 'film', name: 'Film', width, height, fontUrls, pages: [], timeline: project };
    return exportFilm(this.#desktop.desktop, { doc: doc as unknown as ResolvedDocument, ...wishes });
  }

  end(): Promise<void> {
    return this.#desktop.end();
  }
}

/** The colours of some frames of a film, counted from 0; one past its end is empty. */
export function framesOf(file: string, { width, height }: Size, frames: readonly number[]): Buffer[] {
  // ffmpeg writes the chosen frames in the order of the film and each one once, whatever the
  // caller's order: 40, 3, 40 becomes 3, 40, and both requests for 40 read the second place.
  // Without the comparison, numbers would be sorted as text, 100 before 40.
  const inOrder = [...new Set(frames)].sort((one, other) => one - other);
  // The sum is other than zero for a chosen frame, and the comma is escaped because it would end
  // the filter. `passthrough` keeps ffmpeg from repeating frames to fill the gaps between them.
  const chosen = [
    '-vf',
    `select=${inOrder.map((frame) => `eq(n\\,${frame})`).join('+')}`,
    '-fps_mode',
    'passthrough',
  ];
  const rgb = ffmpeg('-i', file, ...chosen, '-f', 'rawvideo', '-pix_fmt', 'rgb24', '-');
  const length = 3 * width * height;
  return frames.map((frame) => {
    const at = inOrder.indexOf(frame);
    // Beyond the end `subarray` gives an empty buffer. Frames that the film lacks are the last in
    // order, so the places of the others stay right.
    return rgb.subarray(at * length, (at + 1) * length);
  });
}

export const savePicture = (rgb: Buffer, { width, height }: Size, file: string): Promise<unknown> =>
  sharp(rgb, { raw: { width, height, channels: 3 } })
    .png()
    .toFile(file);
