import { lostPicturesNote } from '@vantelle/design-format';
import { readOptions, type PdfExport, type PdfPreviewOptions } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { lengthIn, pageList, sizeIn } from '../export-advice.ts';
import type { ExportChoices } from '../export-choices.ts';
import { type ExportReport, fileSize, troubleOf } from '../export-report.ts';
import { type FormatEntry, ofPages } from '../format.ts';
import { PdfSection } from './pdf-section.component.ts';

/** The longer side of a preview in the screen's pixels, as it is shown at most. */
const PREVIEW_SIDE = 680;

/** The sheet that the menu shows while a PDF is chosen. */
export const previewOf = (choices: ExportChoices): PdfPreviewOptions => ({
  ...readOptions('pdf', choices.request()),
  sheet: choices.sheetAt(),
  longPx: Math.round(PREVIEW_SIDE * devicePixelRatio),
});

function troubleWith({ pages, missing: lacks = [] }: PdfExport): Pick<ExportReport, 'trouble'> {
  const pictures = pages.filter(({ route }) => route === 'raster').map(({ page }) => page);
  const missing = [lostPicturesNote(pages), ...lacks].filter((sentence) => sentence !== false);
  if (pictures.length === 0) return troubleOf('The PDF is not quite as it should be.', missing);
  const [subject, what] = pictures.length === 1 ? ['Page', 'a picture'] : ['Pages', 'pictures'];
  return {
    trouble: {
      headline: `${subject} ${pageList(pictures)} went into the PDF as ${what}.`,
      messages: ['It prints at 300 DPI, but no text can be selected there.', ...missing],
    },
  };
}

export const pdf: FormatEntry<'pdf', PdfExport> = {
  value: 'pdf',
  label: 'PDF',
  icon: 'print',
  what: 'For print shops and your own printer',
  offered: ofPages,
  section: PdfSection,
  // Without a paper there is one copy to a sheet.
  request({ options, fillSent }) {
    const multiple = options.paper() ? options.multiple() : undefined;
    return { multiple, fill: multiple ? fillSent() : undefined };
  },
  report(written, { cropMarks }, unit) {
    const { files, sheets, sheet, inches, bleed, copies, bytes } = written;
    const isOwnSize = sheet.paper === 'the design size';
    const size = isOwnSize ? sizeIn(unit, inches) : sheet.paper;
    const around = [bleed > 0 && `${lengthIn(unit, bleed)} of bleed`, cropMarks && 'trim marks'];
    const extras = [
      copies > 1 && `${copies} to a sheet`,
      around.some(Boolean) && `with ${around.filter(Boolean).join(' and ')}`,
    ].filter(Boolean);
    return {
      files,
      what: `${[`${counted(sheets, isOwnSize ? 'page' : 'sheet')} of ${size}`, ...extras].join(', ')}. ${fileSize(bytes)}.`,
      ...troubleWith(written),
    };
  },
};
