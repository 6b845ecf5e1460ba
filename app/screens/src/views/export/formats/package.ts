import type { PackageExport } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { fontsNote } from '../../library/index.ts';
import { fileSize } from '../export-report.ts';
import type { FormatEntry } from '../format.ts';
import { PackageSection } from './package-section.component.ts';

/** The design itself, for somebody else's Vantelle. */
export const designPackage: FormatEntry<'pellu', PackageExport> = {
  value: 'pellu',
  label: 'Package',
  noun: 'package',
  icon: 'layers',
  what: 'The design itself, to open in Vantelle',
  own: 'own',
  offered: ({ pelluAvailable }) => pelluAvailable(),
  section: PackageSection,
  report(result) {
    const { files, pages, missing, bytes } = result;
    return {
      files,
      what: `${counted(pages, 'page')} to open in Vantelle${fontsNote(result)}. ${fileSize(bytes)}.`,
      ...(missing.length > 0 && {
        trouble: {
          headline: `The package lacks ${counted(missing.length, 'file')} of the design.`,
          messages: ['Your library no longer has them, so nothing is drawn in their place.'],
        },
      }),
    };
  },
};
