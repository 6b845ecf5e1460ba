import { computed, linkedSignal, signal, type Signal } from '@angular/core';
import {
  MARK_ZONE,
  PAPER_SIZES,
  parsePageRange,
  pdfPageInches,
  positive,
  record,
  type Page,
  type PrintUnit,
} from '@vantelle/design-format';
import { ipcMessage } from '@vantelle/host-bridge';
import type { KeptValue, Preference } from '../../services/preferences/preferences.ts';
import { isFoldable, isForHome, resolutionLevels, type Copy, type SheetFilling } from './export-advice.ts';
import type { ExportRequest, ExportSize } from './export-request.ts';
import type { FormatEntry } from './format.ts';
import { changedOptions, optionSignals, type OptionSignals } from './option-signals.ts';
import { usualSide, videoLevels } from './video-sizes.ts';

const MOST_WIDTHS = 1000;

export const PICTURE_WIDTHS: Preference<Readonly<Record<string, number>>> = {
  name: 'pictureWidths',
  read: (stored) =>
    Object.fromEntries(
      Object.entries(record(stored))
        .flatMap(([id, width]) => (positive(width) ? [[id, positive(width)!] as const] : []))
        .slice(-MOST_WIDTHS),
    ),
};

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
  /** How wide the pictures of each design are that the person last chose, by the designs' ids. */
  pictureWidths: KeptValue<Readonly<Record<string, number>>>;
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
  /** The place of the chosen resolution among `levels`. */
  readonly level = computed(() => {
    const kept = this.subject.pictureWidths()[String(this.subject.design())];
    const chosen = this.levels().findIndex(({ px }) => px.w === kept);
    return chosen < 0 ? this.levels().findIndex(({ isUsual }) => isUsual) : chosen;
  });
  /** The printed sheet to preview, counted from 0. */
  readonly sheetAt = linkedSignal(() => {
    this.subject.design();
    this.options.pages();
    this.options.multiple();
    this.options.fill();
    return 0;
  });

  /** Whether the sheet that is shown has something at the paper's edge. */
  readonly isToEdge = linkedSignal({ source: () => this.subject.design(), computation: () => false });

  /** Whether the format is made of chosen pages. */
  readonly takesPages = computed(() => !this.chosen()?.isWhole);
  readonly chosenPaper = computed(() => PAPER_SIZES.find(({ id }) => id === this.options.paper()));
  readonly fillSent = computed(() => {
    const fill = this.subject.size().pageCount > 1 ? this.options.fill() : 'repeat';
    return fill === 'fold' && !this.canFold() ? 'sequence' : fill;
  });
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
  /** The typed page list, for a format that takes one. */
  readonly #range = computed(() => (this.takesPages() ? this.options.pages().trim() : ''));
  readonly #pageList = computed((): { indexes: number[]; problem: string } => {
    const count = this.subject.size().pageCount;
    try {
      return { indexes: parsePageRange(this.#range(), count), problem: '' };
    } catch (failure) {
      return { indexes: parsePageRange('', count), problem: ipcMessage(failure) };
    }
  });
  /** Why the page list can't be read; empty when it can. */
  readonly pagesProblem = computed(() => this.#pageList().problem);
  /** The numbers of the chosen pages; all while the list can't be read. */
  readonly chosenPages = computed(() => this.#pageList().indexes.map((index) => index + 1));

  /** Whether there are sheets for a printer at home. */
  readonly printsAtHome = computed(
    () => this.#isPrinted() && isForHome(this.copyInches(), this.chosenPaper()),
  );
  /** Whether the chosen pages are a card that can be folded out of the chosen paper. */
  readonly canFold = computed(() =>
    isFoldable(this.copyInches(), this.chosenPaper(), this.chosenPages().length),
  );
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

  /** Chooses one of the `levels`, also for the design's next exports. */
  chooseLevel(place: number): void {
    const { design, pictureWidths } = this.subject;
    const id = String(design());
    const { [id]: _before, ...others } = pictureWidths();
    pictureWidths.set({ ...others, [id]: this.levels()[place]!.px.w });
  }

  request(): ExportRequest {
    const { value, request } = this.chosen()!;
    return {
      format: value,
      ...changedOptions(value, this.options),
      pages: this.#range() || undefined,
      ...request?.(this),
    } as ExportRequest;
  }
}
