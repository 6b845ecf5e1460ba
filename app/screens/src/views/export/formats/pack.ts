/*
 * Describes the sell pack for the export menu. The report counts what lies in the folder by
 * `contents`, not by `files`, and passes on whatever parts the host names as missing.
 */
import type { PackExport } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { troubleOf } from '../export-report.ts';
import { type FormatEntry, ofPages } from '../format.ts';
import { PackSection } from './pack-section.component.ts';

/** Everything that selling the design takes, in one folder. */
export const pack: FormatEntry<'pack', PackExport> = {
  value: 'pack',
  label: 'Sell pack',
  noun: 'sell pack',
  icon: 'shop',
  what: 'A folder with PDFs, pictures and a draft listing',
  offered: ofPages,
  section: PackSection,
  // `missing` may be left out of the answer; it then counts as an empty list, so the trouble is
  // always built from a list.
  report: ({ files, contents, missing = [] }) => ({
    files,
    what: `A folder with ${counted(contents.length, 'file')}. Its README.txt says what each is for.`,
    ...troubleOf('The sell pack lacks a part.', missing),
  }),
};
