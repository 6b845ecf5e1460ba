import type { EpsExport } from '@vantelle/host-bridge';
import { counted } from '../../ui/counted.ts';
import { fileSize, troubleOf } from '../export-report.ts';
import { type FormatEntry, ofPages, sumOf } from './format.ts';
import { EpsSection } from './eps-section.component.ts';

export const eps: FormatEntry<EpsExport> = {
  value: 'eps',
  label: 'EPS',
  icon: 'draw',
  what: 'For print shops and older drawing programs',
  offered: ofPages,
  section: EpsSection,
  report({ files, pages }) {
    const [solid, shadows] = [sumOf(pages, 'transparent'), sumOf(pages, 'shadows')];
    const [texts, fills] = [sumOf(pages, 'text'), sumOf(pages, 'patterns')];
    return {
      files,
      what: `${counted(files.length, 'EPS file')}. ${fileSize(sumOf(pages, 'bytes'))}.`,
      ...troubleOf('An EPS can’t hold everything in this design.', [
        solid > 0 && `${counted(solid, 'see-through part')} printed solid.`,
        shadows > 0 && `${counted(shadows, 'shadow')} and glows left out.`,
        texts > 0 &&
          `${counted(texts, 'text')} left out: their fonts have no outlines that can be read. Choose another font, or export a PDF.`,
        fills > 0 && `${counted(fills, 'fill')} left out.`,
      ]),
    };
  },
};
