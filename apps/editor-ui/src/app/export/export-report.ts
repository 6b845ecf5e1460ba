import type { PrintUnit } from '@vantelle/design-format';
import type { ImageExport, PackageExport, PdfExport } from '@vantelle/host-bridge';
import { fontsNote } from '../library/index.ts';
import { lengthIn, pageList, sizeIn } from './export-advice.ts';
import type { ExportOptions } from './export-request.ts';

/** What an export wrote, for the person. */
export interface ExportReport {
  files: readonly string[];
  /** What it is, in a sentence. */
  what: string;
  /** What they have to know before they use it. */
  trouble?: { headline: string; messages: string[] };
}

/** The written file's name, and how many others there are. */
export function filesNote([first, ...others]: readonly string[]): string {
  const name = `“${first!.split(/[\\/]/).at(-1)}”`;
  return others.length > 0 ? `${name} and ${others.length} more` : name;
}

const MEGABYTE = 1_048_576;

const fileSize = (bytes: number): string =>
  bytes < MEGABYTE ? `${Math.max(1, Math.round(bytes / 1024))} KB` : `${(bytes / MEGABYTE).toFixed(1)} MB`;

const counted = (count: number, noun: string): string => `${count} ${noun}${count === 1 ? '' : 's'}`;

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

export function pdfReport(
  result: PdfExport,
  { cropMarks }: ExportOptions['pdf'],
  unit: PrintUnit,
): ExportReport {
  const { files, sheets, sheet, inches, bleed, copies, bytes, pages } = result;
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
}

export function picturesReport({ files, pages, dpi }: ImageExport): ExportReport {
  const { width, height } = pages[0]!;
  const bytes = pages.reduce((sum, page) => sum + page.bytes, 0);
  const resolution = dpi ? `, ${dpi} DPI` : '';
  return {
    files,
    what: `${counted(files.length, 'picture')} of ${width} × ${height} pixels${resolution}. ${fileSize(bytes)}.`,
  };
}

export function packageReport(result: PackageExport): ExportReport {
  const { path, pages, missing, bytes } = result;
  return {
    files: [path],
    what: `${counted(pages, 'page')} to open in Vantelle${fontsNote(result)}. ${fileSize(bytes)}.`,
    ...(missing.length > 0 && {
      trouble: {
        headline: `The package lacks ${counted(missing.length, 'file')} of the design.`,
        messages: ['Your library no longer has them, so nothing is drawn in their place.'],
      },
    }),
  };
}
