/*
 * Describes the DXF format and turns the host's counts per page into one report. Each figure is
 * summed over all pages first, then gets a sentence with its own way out if it is above zero.
 */
import { overhangingNote } from '@vantelle/design-format';
import type { DxfExport } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { fileSize, troubleOf } from '../export-report.ts';
import { DxfSection } from './dxf-section.component.ts';
import { type FormatEntry, ofPages, sumOf } from '../format.ts';

export const dxf: FormatEntry<'dxf', DxfExport> = {
  value: 'dxf',
  label: 'DXF',
  icon: 'ruler',
  what: 'Every outline on the page, for lasers and CAD',
  offered: ofPages,
  section: DxfSection,
  // Every page has to carry each count by these names, as the sums read them without a fallback.
  // Pages with 12 and 30 lines are told as 42; no pages at all give 0.
  report({ files, pages }) {
    const lines = sumOf(pages, 'lines');
    const pictures = sumOf(pages, 'images');
    const texts = sumOf(pages, 'text');
    const masked = sumOf(pages, 'clipped');
    const overhanging = sumOf(pages, 'overhanging');
    const borders = sumOf(pages, 'borders');
    // Crossings within one colour and between two are counted apart because the remedies differ:
    // the first can be mended in the design, by opacity, mask or place, while the second may call
    // for another format.
    const crossings = sumOf(pages, 'crossings');
    const colours = sumOf(pages, 'colourCrossings');
    // A count of zero leaves `false` in the list where its sentence would stand. With 2 pictures,
    // 1 border and nothing else, two sentences remain, and the border's reads “a shape” rather
    // than “shapes”.
    return {
      files,
      what: `${counted(lines, 'line')} to cut. ${fileSize(sumOf(pages, 'bytes'))}.`,
      ...troubleOf('A DXF holds lines only.', [
        pictures > 0 &&
          `${counted(pictures, 'picture')} left out. For printed stickers, export “Cutting” as Print then Cut.`,
        texts > 0 &&
          `${counted(texts, 'text')} left out: their fonts have no outlines that can be read. Choose another font.`,
        masked > 0 && `${counted(masked, 'shape')} that a mask cuts in the design: whole in the file.`,
        crossings > 0 &&
          `${counted(crossings, 'pair')} of shapes in one colour whose lines cross. Give both the same opacity and no mask, or move them apart.`,
        colours > 0 &&
          `${counted(colours, 'pair')} of shapes in two colours whose lines cross: a DXF has no colours, so a machine cuts them through each other. For layers of vinyl, export “Cutting” as a cut file.`,
        overhanging > 0 && overhangingNote(overhanging),
        borders > 0 &&
          `${counted(borders, 'border')} round ${borders === 1 ? 'a shape' : 'shapes'} left out: the lines are those of the shapes themselves. For a piece with its border, lay a larger shape below it.`,
      ]),
    };
  },
};
