import { Component, computed, inject, signal } from '@angular/core';
import {
  framesOf,
  isHidden,
  pageIndex,
  pageProjects,
  pagesOf,
  videoSeconds,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { StudioExport, type ExportOutcome } from '../../../shared/studio/studio-export.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { FILE_KINDS, pictureSizes, videoSizes, type FileKind } from './file-kinds.ts';

const USUAL_QUALITY = 0.92;

const emptyFrames = (page: CollageProject): number =>
  framesOf(page).filter((frame) => !frame.image && frame.fill === undefined && !isHidden(page, frame)).length;

/** Saves the open collage as a file: the page that shows as a picture, or all pages as a document or a video. */
@Component({
  selector: 'pellu-collage-export',
  imports: [ModelValue, Sheet],
  templateUrl: './export.dialog.html',
  styleUrl: './export.dialog.css',
})
export class CollageExportDialog {
  readonly dialog = thisDialog();
  protected readonly run = inject(StudioExport);
  readonly #studio = inject(CollageStudio);
  protected readonly project = this.#studio.project;
  protected readonly kinds = FILE_KINDS;

  protected readonly kind = signal(FILE_KINDS[0]!);
  protected readonly scale = signal(1);
  protected readonly quality = signal(USUAL_QUALITY);
  protected readonly shortSide = signal(1080);
  protected readonly outcome = signal<ExportOutcome>({ message: '' });

  protected readonly scales = computed(() => {
    const project = this.project();
    return project ? pictureSizes(project) : [];
  });
  protected readonly heights = computed(() => {
    const project = this.project();
    return project ? videoSizes(project) : [];
  });
  /** What a person may have forgotten: frames without a photo come into the file as plain fields. */
  protected readonly empty = computed(() => {
    const project = this.project();
    if (!project) return '';
    const pages = this.kind().isPicture ? [project] : pageProjects(project).map(([, page]) => page);
    const count = pages.reduce((sum, page) => sum + emptyFrames(page), 0);
    return count
      ? `${counted(count, 'frame')} without a photo: ${count > 1 ? 'they show as plain fields' : 'it shows as a plain field'}.`
      : '';
  });
  /** What goes into the file, where that isn't the whole collage as one sees it. */
  protected readonly note = computed(() => {
    const project = this.project();
    if (!project) return '';
    const count = pagesOf(project).length;
    if (this.kind().id === 'mp4')
      return `${counted(count, 'page')}, ${videoSeconds(project)} seconds, 30 frames a second. Each page arrives and its photos appear as set on the right with nothing chosen.`;
    const { isPicture, note = '' } = this.kind();
    if (count < 2) return note;
    return isPicture
      ? `${note} This page only (page ${pageIndex(project) + 1} of ${count}). Choose PDF or MP4 for all the pages.`
      : `${counted(count, 'page')}, one on each sheet.`;
  });
  protected readonly percentOf = (share: number): number => Math.round(share * 100);

  protected choose(kind: FileKind): void {
    this.kind.set(kind);
    this.outcome.set({ message: '' });
  }

  protected async save(): Promise<void> {
    const project = this.project();
    const kind = this.kind();
    if (!project || this.run.share() !== null) return;
    this.outcome.set({ message: '' });
    const wishes = { scale: this.scale(), quality: this.quality(), shortSide: this.shortSide() };
    this.outcome.set(await this.run.write(this.#studio.work, kind.request(project, wishes), kind.said));
  }

  /** While a file is written, only Stop ends that: the sheet has to tell what became of it. */
  protected leave(): void {
    if (this.run.share() === null) this.dialog.close();
  }
}
