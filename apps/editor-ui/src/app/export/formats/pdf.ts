import type { PdfExport, PdfOptions, PdfPreviewOptions } from '@vantelle/host-bridge';
import { counted } from '../../ui/counted.ts';
import { lengthIn, pageList, sizeIn } from '../export-advice.ts';
import type { ExportChoices } from '../export-choices.ts';
import { type ExportReport, fileSize } from '../export-report.ts';
import { type FormatEntry, ofPages } from './format.ts';
import { PdfSection } from './pdf-section.component.ts';

/** The longer side of a preview in the screen's pixels, as it is shown at most. */
const PREVIEW_SIDE = 680;

function sheetOf(choices: ExportChoices): Pick<PdfOptions, 'paper' | 'multiple' | 'fill'> {
  const [paper, multiple] = [choices.paper(), choices.multiple()];
  return paper ? { paper, multiple, ...(multiple && { fill: choices.fillSent() }) } : {};
}

/** The sheet that the menu shows while a PDF is chosen. */
export const previewOf = (choices: ExportChoices): PdfPreviewOptions => ({
  ...choices.pageList(),
  bleed: choices.bleed(),
  cropMarks: choices.cropMarks(),
  background: choices.background(),
  paper: null,
  multiple: false,
  ...sheetOf(choices),
  sheet: choices.sheetAt(),
  longPx: Math.round(PREVIEW_SIDE * devicePixelRatio),
});

function pagesAsPictures(pages: readonly number[]): Pick<ExportReport, 'trouble'> {
  if (pages.length === 0) return {};
  const [subject, what] = pages.length === 1 ? ['Page', 'a picture'] : ['Pages', 'pictures'];
  return {
    trouble: {
      headline: `${subject} ${pageList(pages)} went into the PDF as ${what}.`,
      messages: ['It prints at 300 DPI, but no text can be selected there.'],
    },
  };
}

export const pdf: FormatEntry<PdfExport> = {
  value: 'pdf',
  label: 'PDF',
  icon: 'print',
  what: 'For print shops and your own printer',
  offered: ofPages,
  section: PdfSection,
  // What isn't asked for is left to the host, which prints no bleed and no marks, and the background.
  request: (choices): PdfOptions => ({
    ...(choices.bleed() && { bleed: true }),
    ...(choices.cropMarks() && { cropMarks: true }),
    ...sheetOf(choices),
    ...(!choices.background() && { background: false }),
  }),
  report({ files, sheets, sheet, inches, bleed, copies, bytes, pages }, { cropMarks }, unit) {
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
      ...pagesAsPictures(pages.filter(({ route }) => route === 'raster').map(({ page }) => page)),
    };
  },
};
