import { computed, linkedSignal, signal, type Signal } from '@angular/core';
import {
  MARK_ZONE,
  PAPER_SIZES,
  parsePageRange,
  pdfPageInches,
  type Page,
  type PrintUnit,
} from '@vantelle/design-format';
import { ipcMessage } from '@vantelle/host-bridge';
import { resolutionLevels, type Copy, type SheetFilling } from './export-advice.ts';
import type { ExportRequest, ExportSize } from './export-request.ts';
import type { FormatEntry } from './format.ts';
import { changedOptions, optionSignals, type OptionSignals } from './option-signals.ts';
import { usualSide, videoLevels } from './video-sizes.ts';

/** What the choices are made for. */
export interface ExportSubject {
  /** The open design's id. */
  design: Signal<string | undefined>;
  size: Signal<ExportSize>;
  /** The unit that the design was made in. */
  unit: Signal<PrintUnit>;
  /** The formats on offer. */
  formats: Signal<readonly FormatEntry[]>;
  /** A browser page makes PDFs from pictures. */
  browserRasterPdf: Signal<boolean>;
  /** What is on each page. */
  pages(): readonly Pick<Page, 'elements' | 'effect' | 'time'>[];
}

/**
 * What a person has chosen in the export menu, format by format. Each design begins with the format that suits it, and
 * keeps the one that was chosen for it.
 */
export class ExportChoices {
  readonly subject: ExportSubject;
  readonly #isPrinted = computed(() => this.subject.size().inches !== null);
  readonly #bleedOn = computed(() => this.subject.size().bleedOn);
  /** The formats that were chosen, by their designs' ids. */
  readonly #picked = signal<ReadonlyMap<string | undefined, string>>(new Map());

  readonly suggested = computed(() => {
    const { still, motion } = this.subject.size();
    if (motion && !(still && this.#isPrinted())) return 'video';
    return this.#isPrinted() ? 'pdf' : 'png';
  });
  /** Undefined when nothing is on offer. */
  readonly chosen = computed((): FormatEntry | undefined => {
    const offered = this.subject.formats();
    const find = (format?: string) => offered.find(({ value }) => value === format);
    return find(this.#picked().get(this.subject.design())) ?? find(this.suggested()) ?? offered[0];
  });
  readonly format = computed(() => this.chosen()?.value);
  /** What is chosen for the options of the formats; an option of `EXPORT_OPTIONS` is here by itself. */
  readonly options: OptionSignals = {
    ...optionSignals(() => this.subject.design()),
    bleed: linkedSignal(() => {
      this.subject.design();
      return this.#bleedOn();
    }),
    /** Marks for a print shop don't belong on the picture that is exported next. */
    cropMarks: linkedSignal({
      source: () => [this.subject.design(), this.format()],
      computation: () => false,
    }),
    /** Stays while the design is edited, unless that changes its size so that this one is no longer on offer. */
    shortSide: linkedSignal<string, number>({
      source: () => `${this.subject.design()} ${usualSide(this.subject.size())}`,
      computation: (source, before) => {
        const usual = usualSide(this.subject.size());
        const isOffered = videoLevels(this.subject.size()).some(
          ({ shortSide }) => shortSide === before?.value,
        );
        return before?.source === source && isOffered ? before.value : usual;
      },
    }),
  };
  readonly levels = computed(() => resolutionLevels(this.subject.size()));
  readonly #usualLevel = computed(() => this.levels().findIndex(({ isUsual }) => isUsual));
  /** The place of the chosen resolution among `levels`. */
  readonly level = linkedSignal({
    source: () => [this.subject.design(), this.#usualLevel(), this.levels().length].join(),
    computation: () => this.#usualLevel(),
  });
  /** The printed sheet to preview, counted from 0. */
  readonly sheetAt = linkedSignal(() => {
    this.subject.design();
    this.options.pages();
    this.options.multiple();
    this.options.fill();
    return 0;
  });

  /** Whether there are pages to choose from. */
  readonly takesPages = computed(() => this.subject.size().pageCount > 1 && !this.chosen()?.isWhole);
  readonly chosenPaper = computed(() => PAPER_SIZES.find(({ id }) => id === this.options.paper()));
  readonly fillSent = computed(() => (this.subject.size().pageCount > 1 ? this.options.fill() : 'repeat'));
  /** Whether the video lasts until its song ends. */
  readonly waitsForSong = computed(() => this.options.audio() && this.options.wholeSong());
  /** One copy as it is printed. */
  readonly copyInches = computed((): Copy => {
    const { width, height, inches, bleed } = this.subject.size();
    return {
      inches: inches ?? pdfPageInches({ width, height }),
      bleed: this.options.bleed() ? bleed : 0,
      marks: this.options.cropMarks() ? MARK_ZONE : 0,
    };
  });
  readonly #pageList = computed((): { indexes: number[]; problem: string } => {
    const count = this.subject.size().pageCount;
    try {
      return { indexes: parsePageRange(this.options.pages(), count), problem: '' };
    } catch (failure) {
      return { indexes: parsePageRange('', count), problem: ipcMessage(failure) };
    }
  });
  /** Why the page list can't be read; empty when it can. */
  readonly pagesProblem = computed(() => (this.takesPages() ? this.#pageList().problem : ''));
  /** The numbers of the chosen pages; all while the list can't be read. */
  readonly chosenPages = computed(() => this.#pageList().indexes.map((index) => index + 1));

  /** How printed sheets are filled. */
  readonly filling = computed((): SheetFilling => {
    return { multiple: this.options.multiple(), fill: this.fillSent(), pages: this.chosenPages() };
  });

  constructor(subject: ExportSubject) {
    this.subject = subject;
  }

  choose(format: string): void {
    this.#picked.update((formats) => new Map(formats).set(this.subject.design(), format));
  }

  request(): ExportRequest {
    const { value, request } = this.chosen()!;
    const pages = (this.takesPages() && this.options.pages().trim()) || undefined;
    return {
      format: value,
      ...changedOptions(value, this.options),
      pages,
      ...request?.(this),
    } as ExportRequest;
  }
}
