import { computed, inject, Injectable, signal } from '@angular/core';
import { ipcMessage, refused, type PlatformBridge, type Refusal } from '@vantelle/host-bridge';
import { DesignSaving, WindowState } from '../shell/index.ts';
import { DesignStore } from '../state/design-store.ts';
import { PLATFORM_BRIDGE } from '../state/platform-bridge.ts';
import {
  packageReport,
  pdfReport,
  picturesReport,
  type Exported,
  type ExportReport,
} from './export-report.ts';
import type { ExportFormat, ExportOptions, ExportRequest } from './export-request.ts';

type Write<Format extends ExportFormat> = (
  host: PlatformBridge,
  design: Exported & { id: string },
  options: ExportOptions[Format],
) => Promise<ExportReport | null>;

/** Turns an answer of the host into a report; a cancelled file dialog has none. */
const writing =
  <Options, Result extends object>(
    call: (host: PlatformBridge, id: string, options: Options) => Promise<Result | Refusal | null>,
    report: (result: Result, design: Exported, options: Options) => ExportReport,
  ) =>
  async (host: PlatformBridge, design: Exported & { id: string }, options: Options) => {
    const result = await call(host, design.id, options);
    if (refused(result)) throw new Error(result.error.message);
    return result && report(result, design, options);
  };

/** How each format is written: the host's operation, and what is told of its result. */
const EXPORTS: { [Format in ExportFormat]: Write<Format> } = {
  pdf: writing((host, id, options: ExportOptions['pdf']) => host.exportPdf!(id, options), pdfReport),
  png: writing((host, id, options: ExportOptions['png']) => host.exportImage!(id, options), picturesReport),
  jpeg: writing((host, id, options: ExportOptions['jpeg']) => host.exportImage!(id, options), picturesReport),
  pellu: writing(
    (host, id, { pages }: ExportOptions['pellu']) => host.exportDesign!(id, { pages }),
    packageReport,
  ),
};

/** Exports the open design and reports in the window's status, progress and notices. */
@Injectable({ providedIn: 'root' })
export class ExportRun {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #store = inject(DesignStore);
  readonly #saving = inject(DesignSaving);
  readonly #state = inject(WindowState);
  readonly #report = signal<ExportReport | null>(null);

  /** What the last export wrote, until it is dismissed or another design comes onto the board. */
  readonly done = computed(() => (this.#state.exported() ? this.#report() : null));

  /** The file comes from the library, so the design is saved first; without that there is no export. */
  async run(request: ExportRequest): Promise<void> {
    const design = this.#store.document();
    if (!design?.id || this.#state.exporting()) return;
    this.#state.exporting.set(true);
    this.#state.exportTrouble.set(null);
    this.dismiss();
    try {
      if (!(await this.#saving.bringUpToDate())) return;
      const { id, name, print } = design;
      const write = EXPORTS[request.format] as Write<ExportFormat>;
      const report = await write(this.#platform, { id, name, unit: print?.unit ?? 'in' }, request);
      if (report) this.#tell(report);
    } catch (failure) {
      this.#state.exportTrouble.set({
        headline: 'The design was not exported.',
        messages: [ipcMessage(failure)],
      });
    } finally {
      this.#state.exporting.set(false);
    }
  }

  dismiss(): void {
    this.#report.set(null);
  }

  #tell(report: ExportReport): void {
    this.#report.set(report);
    this.#state.exported.set(report.file);
    this.#state.exportTrouble.set(report.trouble ?? null);
    this.#state.say(`Exported “${fileName(report.file)}”`);
  }
}

export const fileName = (path: string): string => path.split(/[\\/]/).at(-1)!;
