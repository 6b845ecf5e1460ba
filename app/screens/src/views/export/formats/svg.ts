import { lostPicturesNote } from '@vantelle/design-format';
import type { SvgExport } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { fileSize, troubleOf } from '../export-report.ts';
import { type FormatEntry, ofPages, sumOf } from '../format.ts';
import { SvgSection } from './svg-section.component.ts';

export const svg: FormatEntry<'svg', SvgExport> = {
  value: 'svg',
  label: 'SVG',
  icon: 'shape',
  what: 'A drawing for browsers and other drawing programs',
  offered: ofPages,
  section: SvgSection,
  report({ files, pages }, { liveText }) {
    const texts = liveText ? 0 : sumOf(pages, 'liveText');
    return {
      files,
      what: `${counted(files.length, 'drawing')}. ${fileSize(sumOf(pages, 'bytes'))}.`,
      ...troubleOf('The drawing may look different elsewhere.', [
        lostPicturesNote(pages),
        texts > 0 &&
          'Words in a font of this computer stayed text: they look the same only where that font is installed.',
      ]),
    };
  },
};
