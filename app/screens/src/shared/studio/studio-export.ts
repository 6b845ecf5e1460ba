import { inject, Injectable, signal } from '@angular/core';
import { ipcMessage, type FileRequest, type VideoExport, type WrittenExport } from '@vantelle/host-bridge';
import { NowPlaying } from '../../services/window/now-playing.ts';
import { WrittenFiles } from '../../services/window/written-files.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** What an export came to; no file, nothing was written. */
export interface ExportOutcome {
  message: string;
  file?: string;
}

/** What an export needs of the document that a studio has open. */
interface OpenDocument {
  designId(): string | null;
  bringUpToDate(): Promise<boolean>;
}

/** What has to be said of a video that some players can't show. */
export const codecNote = ({ playsEverywhere }: Pick<VideoExport, 'playsEverywhere'>): string =>
  playsEverywhere
    ? ''
    : ' The browser on this computer can’t write H.264, so some players and websites may refuse the file.';

/** Writes what a studio has open as a file. */
@Injectable({ providedIn: 'root' })
export class StudioExport {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #files = inject(WrittenFiles);
  readonly #playing = inject(NowPlaying);
  /** How much is done, from 0 to 1; null while no export runs. */
  readonly share = signal<number | null>(null);
  #isStopped = false;

  /**
   * The file is made of what the library holds, so the document is saved first. `words` tell what was written, `stopped`
   * that the person ended it.
   */
  async write<Written extends WrittenExport>(
    work: OpenDocument,
    request: FileRequest,
    words: (written: Written) => string,
    stopped = 'Stopped. No file was written.',
  ): Promise<ExportOutcome> {
    const id = work.designId();
    if (!id || this.share() !== null) return { message: '' };
    this.#isStopped = false;
    this.#playing.end();
    this.share.set(0);
    const off = this.#platform.onExportProgress?.((progress) => this.share.set(progress?.share ?? 0));
    try {
      if (!(await work.bringUpToDate())) return { message: 'It could not be saved, so it was not exported.' };
      const written = (await this.#platform.exportFile!(id, request)) as Written | null;
      if (written) return { message: words(written), file: written.files[0] };
      // The host also answers nothing to a person who chose no place for the file.
      return { message: this.#isStopped ? stopped : '' };
    } catch (failure) {
      if (this.#isStopped) return { message: stopped };
      return { message: `Could not export: ${ipcMessage(failure)}` };
    } finally {
      off?.();
      this.share.set(null);
    }
  }

  stop(): void {
    this.#isStopped = true;
    void this.#platform.stopExport?.();
  }

  reveal(file: string): void {
    void this.#files.show(file);
  }
}
