import { execFileSync } from 'node:child_process';
import path from 'node:path';
import type { Size } from '@vantelle/design-format';
import { seconds, type VideoProject } from '@vantelle/design-format/video/index';
import { likeness } from '../../app/bench/likeness.ts';
import { framesOf, savePicture, StageAndFile } from '../../app/bench/stage-and-file.ts';
import { halved } from './measures.ts';

/** Decibels from which two pictures are the same: encoding takes away a little. */
const SAME = 32;

interface Probe {
  streams: {
    codec_type: string;
    codec_name: string;
    width: number;
    height: number;
    nb_read_frames: string;
    disposition: { attached_pic: number };
  }[];
}

/** What `ffprobe` reads in a file, without its cover. */
function factsOf(file: string): string {
  const wanted = ['-show_streams', '-show_format', '-count_frames', '-of', 'json'];
  const { streams } = JSON.parse(
    execFileSync('ffprobe', ['-v', 'error', ...wanted, file]).toString(),
  ) as Probe;
  return streams
    .filter(({ disposition }) => !disposition.attached_pic)
    .map(({ codec_type, codec_name, width, height, nb_read_frames }) =>
      codec_type === 'video' ? `${codec_name} ${width}x${height}, ${nb_read_frames} frames` : codec_name,
    )
    .join(', ');
}

/** Draws videos on the stage and writes their files, and tells what holds. */
export class CheckRun {
  readonly folder: string;
  /** The shorter side of the pictures that are compared. */
  readonly side = 360;
  failed = 0;
  readonly made: StageAndFile;

  constructor(made: StageAndFile, folder: string) {
    this.made = made;
    this.folder = folder;
  }

  check(name: string, holds: boolean, detail = ''): void {
    if (!holds) this.failed++;
    console.log(`${holds ? 'PASS' : 'FAIL'}  ${name}${detail && ` — ${detail}`}`);
  }

  /** Moments on the stage, by seconds, in the size that files have. */
  shown(project: VideoProject, moments: readonly number[], side = this.side): Promise<Buffer[]> {
    const ticks = moments.map((moment) => Math.round(seconds(moment)));
    return this.made.shown(project, ticks, sizeOf(project, side));
  }

  /** Whether the file has these frames as the stage shows them, and the facts that are expected. */
  async compare(name: string, project: VideoProject, frames: readonly number[], sound = ''): Promise<void> {
    const outFile = path.join(this.folder, `${name.replaceAll(/\W+/g, '-')}.mp4`);
    const size = await this.made.film(project, { outFile, shortSide: this.side });
    const { width, height } = sizeOf(project, this.side);
    const wanted = `h264 ${width}x${height}, ${Math.ceil(project.duration / 4)} frames${sound}`;
    const facts = factsOf(outFile);
    this.check(`${name}: the file is whole`, facts === wanted, facts);
    const inFile = framesOf(outFile, size, frames);
    const moments = frames.map((frame) => frame / 30);
    const compared = (await this.shown(project, moments)).map((stage, at) => {
      const frame = frames[at]!;
      const file = inFile[at]!;
      return { frame, stage, file, alike: likeness(halved(stage, width), halved(file, width)) };
    });
    const apart = compared.filter(({ alike }) => alike < SAME);
    for (const { frame, ...pictures } of apart)
      for (const place of ['stage', 'file'] as const)
        if (pictures[place].length)
          await savePicture(pictures[place], size, outFile.replace('.mp4', `-${frame}-${place}.png`));
    const least = `at least ${Math.min(...compared.map(({ alike }) => alike)).toFixed(1)} dB`;
    const detail = apart.map(({ frame, alike }) => `frame ${frame}: ${alike.toFixed(1)} dB`).join(', ');
    this.check(`${name}: the file looks as the stage does`, !apart.length, detail || least);
  }
}

export function sizeOf({ width, height }: Size, side: number): Size {
  const scale = side / Math.min(width, height);
  return { width: 2 * Math.round((width * scale) / 2), height: 2 * Math.round((height * scale) / 2) };
}
