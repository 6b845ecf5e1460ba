import type { Signal, Type } from '@angular/core';
import type { PrintUnit } from '@vantelle/design-format';
import type { FileRequest, FormatName, FormatOptions, WrittenExport } from '@vantelle/host-bridge';
import type { IconName } from '../../controls/icons/icons.ts';
import type { ExportChoices } from './export-choices.ts';
import type { ExportReport } from './export-report.ts';
import type { ExportSize } from './export-request.ts';

/** What decides which formats are on offer. */
export interface FormatOffers {
  size: Signal<ExportSize | null>;
  pelluAvailable: Signal<boolean>;
  /** The formats that the host writes, where it doesn't write all of them. */
  only?: Signal<(() => readonly string[]) | undefined>;
}

/** One format of the export menu. `Result` is what the host answers once it is written. */
export interface FormatEntry<
  Format extends FormatName = FormatName,
  Result extends WrittenExport = WrittenExport,
> {
  value: Format;
  label: string;
  /** The label within a sentence, where it reads otherwise. */
  noun?: string;
  icon: IconName;
  /** What it is for. */
  what: string;
  /** The class of the application's own formats. */
  own?: string;
  /** Takes all pages, whichever are chosen for other formats. */
  isWhole?: boolean;
  offered(offers: FormatOffers): boolean;
  /** Its options, where it has any; takes the `ExportChoices` as `choices`. */
  section?: Type<{ choices: Signal<ExportChoices> }>;
  /** What the host is asked for besides the options that aren't as usual, or in their place. */
  request?(choices: ExportChoices): Partial<FormatOptions<Format>>;
  /** What the person is told of the files; without it, how many there are. */
  report?(result: Result, request: Extract<FileRequest, { format: Format }>, unit: PrintUnit): ExportReport;
}

/** A design that moves is written page by page only where it can't become a video, or where the host names the formats. */
export const ofPages = ({ size, only }: FormatOffers): boolean => {
  const facts = size();
  return facts !== null && (facts.still || facts.motion === null || Boolean(only?.()));
};

/** A figure of all pages together. */
export const sumOf = <Name extends string>(
  pages: readonly Readonly<Record<Name, number>>[],
  name: Name,
): number => pages.reduce((sum, page) => sum + page[name], 0);
