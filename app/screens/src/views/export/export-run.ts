import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { ipcMessage, readOptions } from '@vantelle/host-bridge';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import { LibraryDocuments } from '../../services/open-work/library-documents.ts';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { shareHost } from '../../services/host/share-host.ts';
import { NowPlaying } from '../../services/window/now-playing.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { DesignStore } from '../../services/open-work/design-store.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { unitOf } from './export-advice.ts';
import { formatOf } from './export-formats.ts';
import type { ExportReport } from './export-report.ts';
import type { ExportRequest } from './export-request.ts';
import { tellUnknownSigns } from './unknown-signs.ts';

/** The open design as a video: just to watch it, or before its export. */
export const VIDEO_PREVIEW = async () =>
  (await import('./video-preview/video-preview.dialog.ts')).VideoPreview;

/** Exports the open document and reports in the window's status, progress and notices. */
@Injectable({ providedIn: 'root' })
export class ExportRun {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #works = inject(OpenWorks);
  readonly #store = inject(DesignStore);
  readonly #library = inject(LibraryDocuments);
  readonly #state = inject(WindowState);
  readonly #playing = inject(NowPlaying);
  readonly #dialogs = inject(Dialogs);
  readonly #report = signal<ExportReport | null>(null);
  readonly #design = computed(() => this.#store.document()?.id);

  /** The person is choosing what to export the open design as. */
  readonly isAsked = linkedSignal({ source: this.#design, computation: () => false });
  /** What the last export wrote, until it is dismissed or another design comes onto the board. */
  readonly done = computed(() => (this.#state.exported() ? this.#report() : null));

  constructor() {
    this.#platform.onExportProgress?.((progress) => {
      const percent = Math.round((progress?.share ?? 0) * 100);
      const stop = (): void => void this.#platform.stopExport?.();
      // A studio shows the progress of its own exports.
      const isMine = progress !== null && this.#state.exporting();
      this.#state.progress.set(isMine ? { percent, text: `Exporting: ${percent}% is done`, stop } : null);
    });
  }

  /** Exports what a person has asked for. A video is shown to them first, but for those who were sent a link to it. */
  async start(request: ExportRequest): Promise<void> {
    const isShown = request.format === 'video' && !shareHost;
    const goesOn = !isShown || (await this.#dialogs.open(VIDEO_PREVIEW, readOptions('video', request)));
    if (goesOn) await this.run(request);
  }

  /** The file comes from the library, so the design is saved first; without that there is no export. */
  async run(request: ExportRequest): Promise<void> {
    const id = this.#works.currentId();
    if (!id || this.#state.exporting()) return;
    this.#playing.end();
    this.#state.exporting.set(true);
    this.#state.exportTrouble.set(null);
    this.dismiss();
    try {
      if (!(await this.#works.bringUpToDate())) {
        // A save that fails tells of that itself.
        if (id === this.#works.currentId()) return;
        throw new Error('It was left before it was ready. Go back to it and export it again.');
      }
      this.#library.choose(id);
      const written = await this.#platform.exportFile!(id, request);
      if (!written) return;
      const { files } = written;
      const report = formatOf(request.format)?.report?.(written, request, this.#unitOf(id));
      const told = report ?? { files, what: `${counted(files.length, 'file')}.` };
      const design = this.#store.document();
      this.tell(design?.id === id ? tellUnknownSigns(told, request, design) : told);
    } catch (failure) {
      this.#state.exportTrouble.set({
        headline: 'The design was not exported.',
        messages: [ipcMessage(failure)],
      });
    } finally {
      this.#state.exporting.set(false);
    }
  }

  /** Only designs are measured in anything but pixels. */
  #unitOf(id: string): ReturnType<typeof unitOf> {
    const design = this.#store.document();
    return unitOf(design?.id === id ? design : null);
  }

  dismiss(): void {
    this.#report.set(null);
  }

  /** Says what was written, and where. */
  tell(report: ExportReport): void {
    this.#report.set(report);
    this.#state.exported.set(report.files[0]!);
    this.#state.exportTrouble.set(report.trouble ?? null);
  }
}
