/*
 * Describes the EPS format and reports what the host wrote, summed over the pages. It keeps two
 * things apart: parts that became pictures but still look right are mentioned beside the file
 * size, while what was lost or changed is told as trouble.
 */
import { lostPicturesNote } from '@vantelle/design-format';
import type { EpsExport } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { fileSize, troubleOf } from '../export-report.ts';
import { type FormatEntry, ofPages, sumOf } from '../format.ts';
import { EpsSection } from './eps-section.component.ts';

/**
 * Begins with a space because it is joined straight onto the sentence before it; with nothing
 * flattened it adds nothing, not even that space.
 */
const flatNote = (pictures: number): string =>
  pictures > 0 ? ` ${counted(pictures, 'part')} with something showing through became pictures.` : '';

export const eps: FormatEntry<'eps', EpsExport> = {
  value: 'eps',
  label: 'EPS',
  icon: 'draw',
  what: 'For print shops and older drawing programs',
  offered: ofPages,
  section: EpsSection,
  report({ files, pages }) {
    const pictures = sumOf(pages, 'flattened');
    // Unlike the flattened parts above, these lose their transparency in the file, so they belong
    // to the trouble.
    const solid = sumOf(pages, 'transparent');
    const texts = sumOf(pages, 'text');
    const fills = sumOf(pages, 'patterns');
    return {
      files,
      what: `${counted(files.length, 'EPS file')}. ${fileSize(sumOf(pages, 'bytes'))}.${flatNote(pictures)}`,
      ...troubleOf('An EPS can’t hold everything in this design.', [
        solid > 0 && `${counted(solid, 'see-through part')} printed solid.`,
        texts > 0 &&
          `${counted(texts, 'text')} left out: their fonts have no outlines that can be read. Choose another font, or export a PDF.`,
        fills > 0 && `${counted(fills, 'fill')} left out.`,
        lostPicturesNote(pages),
      ]),
    };
  },
};
