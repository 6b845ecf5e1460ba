/*
 * Describes the cutting format for the export menu: its section sets the mode, the request passes
 * that on, and the report words the host's answer by the mode it came back with. Problems are told
 * with the file they belong to only when several files were written.
 */
import type { CutExport, PrintCutExport } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { troubleOf } from '../export-report.ts';
import { CricutSection } from './cricut-section.component.ts';
import { type FormatEntry, ofPages } from '../format.ts';

/** What there is to know, and in which file where there are several. */
const problemsOf = ({ problems, files }: CutExport | PrintCutExport): string[] =>
  problems.map(({ message, file }) => (file && files.length > 1 ? `${file}: ${message}` : message));

export const cricut: FormatEntry<'cricut', CutExport | PrintCutExport> = {
  value: 'cricut',
  label: 'Cutting',
  noun: 'for cutting',
  icon: 'cut',
  what: 'For Cricut machines: stickers to print and cut around, or shapes to cut out',
  offered: ofPages,
  section: CricutSection,
  // Read at the moment of the request, so the mode is the one chosen last.
  request: ({ options }) => ({ mode: options.mode() }),
  // `result` stays whole as well as being taken apart, because the check on `mode` is what tells
  // the compiler that `outlines` exists: only a cut counts outlines, a print counts its files.
  report(result) {
    const { files, mode } = result;
    return {
      files,
      what:
        mode === 'cut'
          ? `${counted(result.outlines, 'outline')} to cut.`
          : `${counted(files.length, 'picture')} to print and cut around.`,
      ...troubleOf('Design Space will not take everything as it is.', problemsOf(result)),
    };
  },
};
