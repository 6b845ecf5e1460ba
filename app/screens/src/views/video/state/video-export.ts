import { inject, Injectable } from '@angular/core';
import { checkProject, type VideoProject } from '@vantelle/design-format/video/index';
import type { VideoExport } from '@vantelle/host-bridge';
import { codecNote, StudioExport, type ExportOutcome } from '../../../shared/studio/studio-export.ts';
import { shortName } from '../../../shared/studio/undo-words.ts';
import { usesOf } from './media-use.ts';
import { VideoFiles } from './video-files.ts';
import { VideoStudio } from './video-studio.ts';

export interface ExportWishes {
  /** Pixels of the shorter side. */
  shortSide: number;
  fps: number;
}

const STOPPED = 'Export stopped. Nothing was saved.';

const written = (video: VideoExport): string =>
  `Saved ${video.width} × ${video.height}, ${video.frames} frames.${codecNote(video)}`;

/** Writes the open video as a file. */
@Injectable({ providedIn: 'root' })
export class VideoExportRun {
  readonly #studio = inject(VideoStudio);
  readonly #file = inject(StudioExport);
  readonly #names = inject(VideoFiles);
  readonly share = this.#file.share;

  async start(wishes: ExportWishes): Promise<ExportOutcome> {
    const project = this.#studio.project();
    if (!project) return { message: '' };
    const [problem] = checkProject(project);
    if (problem)
      return { message: `This video cannot be exported yet: ${problem.where}: ${problem.problem}.` };
    const gone = this.#goneFile(project);
    if (gone)
      return {
        message: `${gone} is missing from the library. Replace it first, or the video would be written without it.`,
      };
    return this.#file.write(this.#studio.work, { format: 'video', ...wishes }, written, STOPPED);
  }

  /** The name of a file on the timeline that the library has no more. */
  #goneFile(project: VideoProject): string | undefined {
    const missing = this.#studio.engine()?.missing;
    const gone = project.media.find(({ id }) => missing?.has(id) && usesOf(project, id).length);
    return gone && shortName(this.#names.nameOf(gone) || 'A file');
  }

  stop(): void {
    this.#file.stop();
  }

  reveal(file: string): void {
    this.#file.reveal(file);
  }
}
