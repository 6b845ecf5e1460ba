import { computed, inject, Injectable, signal } from '@angular/core';
import type { PrintUnit } from '@vantelle/design-format';
import { ipcMessage, refused, type PlatformBridge, type Refusal } from '@vantelle/host-bridge';
import { DesignSaving } from '../open-designs/index.ts';
import { WindowState } from '../shell/index.ts';
import { DesignStore } from '../state/design-store.ts';
import { PLATFORM_BRIDGE } from '../state/platform.ts';
import { unitOf } from './export-advice.ts';
import { filesNote, packageReport, pdfReport, picturesReport, type ExportReport } from './export-report.ts';
import type { ExportFormat, ExportOptions, ExportRequest } from './export-request.ts';

interface Design {
  id: string;
  /** The unit that it was made in. */
  unit: PrintUnit;
}

type Write<Options> = (
  host: PlatformBridge,
  design: Design,
  options: Options,
) => Promise<ExportReport | null>;

/** Turns an answer of the host into a report; a cancelled file dialog has none. */
const writing =
  <Options, Result extends object>(
    call: (host: PlatformBridge, id: string, options: Options) => Promise<Result | Refusal | null>,
    report: (result: Result, options: Options, unit: PrintUnit) => ExportReport,
  ): Write<Options> =>
  async (host, { id, unit }, options) => {
    const result = await call(host, id, options);
    if (refused(result)) throw new Error(result.error.message);
    return result && report(result, options, unit);
  };

/** How each format is written: the host's operation, and what is told of its result. */
const EXPORTS: { [Format in ExportFormat]: Write<ExportOptions[Format]> } = {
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
      const write = EXPORTS[request.format] as Write<ExportRequest>;
      const report = await write(this.#platform, { id: design.id, unit: unitOf(design) }, request);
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
    this.#state.exported.set(report.files[0]!);
    this.#state.exportTrouble.set(report.trouble ?? null);
    this.#state.say(`Exported ${filesNote(report.files)}`);
  }
}
