import { inject, Injectable } from '@angular/core';
import { checkProject } from '@vantelle/design-format/video/index';
import type { VideoExport } from '@vantelle/host-bridge';
import { codecNote, StudioExport, type ExportOutcome } from '../../../shared/studio/studio-export.ts';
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
  readonly share = this.#file.share;

  async start(wishes: ExportWishes): Promise<ExportOutcome> {
    const project = this.#studio.project();
    if (!project) return { message: '' };
    const [problem] = checkProject(project);
    if (problem)
      return { message: `This video cannot be exported yet: ${problem.where}: ${problem.problem}.` };
    return this.#file.write(this.#studio.work, { format: 'video', ...wishes }, written, STOPPED);
  }

  stop(): void {
    this.#file.stop();
  }

  reveal(file: string): void {
    this.#file.reveal(file);
  }
}
