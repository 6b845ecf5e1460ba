import { computed, linkedSignal, signal, type Signal } from '@angular/core';
import {
  MARK_ZONE,
  PAPER_SIZES,
  parsePageRange,
  pdfPageInches,
  type PrintUnit,
} from '@vantelle/design-format';
import type { PdfOptions, PdfPreviewOptions } from '@vantelle/host-bridge';
import { resolutionLevels, type Copy } from './export-advice.ts';
import type { ExportFormat, ExportOptions, ExportRequest, ExportSize } from './export-request.ts';

/** What the choices are made for. */
export interface ExportSubject {
  /** The open design's id. */
  design: Signal<string | undefined>;
  size: Signal<ExportSize>;
  /** The unit that the design was made in. */
  unit: Signal<PrintUnit>;
  /** The formats on offer. */
  formats: Signal<readonly ExportFormat[]>;
  /** A browser page makes PDFs from pictures. */
  browserRasterPdf: Signal<boolean>;
}

/** The longer side of a preview in the screen's pixels, as it is shown at most. */
const PREVIEW_SIDE = 680;

/**
 * What a person has chosen in the export menu, format by format. It all stays while the window is open, but for the
 * page list and the bleed: these belong to one design, and would spoil the next one's print unseen.
 */
export class ExportChoices {
  readonly subject: ExportSubject;
  readonly #isPrinted = computed(() => this.subject.size().inches !== null);
  readonly #bleedOn = computed(() => this.subject.size().bleedOn);
  readonly #picked = signal<ExportFormat | null>(null);

  readonly suggested = computed((): ExportFormat => (this.#isPrinted() ? 'pdf' : 'png'));
  /** Undefined when nothing is on offer. */
  readonly format = computed((): ExportFormat | undefined => {
    const offered = this.subject.formats();
    return [this.#picked(), this.suggested()].find((format) => offered.includes(format!)) ?? offered[0];
  });
  readonly pages = linkedSignal({ source: () => this.subject.design(), computation: () => '' });
  readonly bleed = linkedSignal(() => {
    this.subject.design();
    return this.#bleedOn();
  });
  readonly cropMarks = signal(false);
  readonly background = signal(true);
  /** A paper size's id; null prints each page at the design's own size. */
  readonly paper = signal<string | null>(null);
  /** Several copies to a sheet. */
  readonly multiple = signal(false);
  readonly fill = signal<'repeat' | 'sequence'>('repeat');
  readonly transparent = signal(false);
  /** The place of the chosen resolution among `levels`: 300 DPI at first, for a screen the design's own pixels. */
  readonly level = linkedSignal((): number => (this.#isPrinted() ? 1 : 0));
  /** The printed sheet to preview, counted from 0. */
  readonly sheetAt = linkedSignal(() => {
    this.subject.design();
    this.pages();
    this.multiple();
    this.fill();
    return 0;
  });

  readonly levels = computed(() => resolutionLevels(this.subject.size()));
  readonly chosenPaper = computed(() => PAPER_SIZES.find(({ id }) => id === this.paper()));
  readonly fillSent = computed(() => (this.subject.size().pageCount > 1 ? this.fill() : 'repeat'));
  /** One copy as it is printed. */
  readonly copyInches = computed((): Copy => {
    const { width, height, inches, bleed } = this.subject.size();
    return {
      inches: inches ?? pdfPageInches({ width, height }),
      bleed: this.bleed() ? bleed : 0,
      marks: this.cropMarks() ? MARK_ZONE : 0,
    };
  });
  /** The numbers of the chosen pages; all while the list can't be read. */
  readonly chosenPages = computed(() => {
    const count = this.subject.size().pageCount;
    const indexes = (list: string): number[] => parsePageRange(list, count).map((index) => index + 1);
    try {
      return indexes(this.pages());
    } catch {
      return indexes('');
    }
  });

  constructor(subject: ExportSubject) {
    this.subject = subject;
  }

  choose(format: ExportFormat): void {
    this.#picked.set(format);
  }

  request(): ExportRequest {
    const format = this.format()!;
    const options: { [Format in ExportFormat]: () => ExportOptions[Format] } = {
      pdf: () => this.#pdf(),
      png: () => ({ ...this.#picture(), ...(this.transparent() && { transparent: true }) }),
      jpeg: () => this.#picture(),
      pellu: () => this.#pageList(),
    };
    return { format, ...options[format]() } as ExportRequest;
  }

  previewRequest(): PdfPreviewOptions {
    return {
      ...this.#pageList(),
      bleed: this.bleed(),
      cropMarks: this.cropMarks(),
      background: this.background(),
      paper: null,
      multiple: false,
      ...this.#sheet(),
      sheet: this.sheetAt(),
      longPx: Math.round(PREVIEW_SIDE * devicePixelRatio),
    };
  }

  #pageList(): { pages?: string } {
    const pages = this.pages().trim();
    return this.subject.size().pageCount > 1 && pages ? { pages } : {};
  }

  #sheet(): Pick<PdfOptions, 'paper' | 'multiple' | 'fill'> {
    const [paper, multiple] = [this.paper(), this.multiple()];
    return paper ? { paper, multiple, ...(multiple && { fill: this.fillSent() }) } : {};
  }

  /** What isn't asked for is left to the host, which prints no bleed and no marks, and the background. */
  #pdf(): PdfOptions {
    return {
      ...this.#pageList(),
      ...(this.bleed() && { bleed: true }),
      ...(this.cropMarks() && { cropMarks: true }),
      ...this.#sheet(),
      ...(!this.background() && { background: false }),
    };
  }

  #picture(): ExportOptions['jpeg'] {
    const { dpi, scale } = this.levels()[this.level()] ?? this.levels()[0]!;
    return {
      ...(dpi ? { dpi } : { scale }),
      ...this.#pageList(),
      ...(this.cropMarks() && { cropMarks: true }),
    };
  }
}
