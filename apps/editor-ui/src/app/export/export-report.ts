import type { PrintUnit } from '@vantelle/design-format';
import type { ImageExport, PackageExport, PdfExport } from '@vantelle/host-bridge';
import { exportNotice } from '../library/index.ts';
import { lengthIn, pageList, sizeIn } from './export-advice.ts';

/** What an export wrote, for the person. */
export interface ExportReport {
  /** The written file; of several, the first. */
  file: string;
  /** What it is, in a sentence. */
  what: string;
  /** What they have to know before they use it. */
  trouble?: { headline: string; messages: string[] };
}

/** The design that was written. */
export interface Exported {
  name: string;
  unit: PrintUnit;
}

const MEGABYTE = 1_048_576;

const fileSize = (bytes: number): string =>
  bytes < MEGABYTE ? `${Math.max(1, Math.round(bytes / 1024))} KB` : `${(bytes / MEGABYTE).toFixed(1)} MB`;

const counted = (count: number, noun: string): string => `${count} ${noun}${count === 1 ? '' : 's'}`;

export function pdfReport(result: PdfExport, { unit }: Exported): ExportReport {
  const { files, sheets, sheet, inches, bleed, copies, bytes, pages } = result;
  const isOwnSize = sheet.paper === 'the design size';
  const size = isOwnSize ? sizeIn(unit, inches) : sheet.paper;
  const extras = [
    copies > 1 && `${copies} to a sheet`,
    bleed > 0 && `with ${lengthIn(unit, bleed)} of bleed on each side`,
  ].filter(Boolean);
  const pictures = pages.filter(({ route }) => route === 'raster').map(({ page }) => page);
  return {
    file: files[0]!,
    what: `${[`${counted(sheets, isOwnSize ? 'page' : 'sheet')} of ${size}`, ...extras].join(', ')}. ${fileSize(bytes)}.`,
    ...(pictures.length > 0 && {
      trouble: {
        headline: `The PDF is written, but ${pictures.length === 1 ? 'page' : 'pages'} ${pageList(pictures)} went in as a picture.`,
        messages: ['It prints at 300 DPI; its text can’t be selected.'],
      },
    }),
  };
}

export function picturesReport({ files, pages, dpi }: ImageExport): ExportReport {
  const { width, height } = pages[0]!;
  const bytes = pages.reduce((sum, page) => sum + page.bytes, 0);
  const resolution = dpi ? `, ${dpi} DPI` : '';
  return {
    file: files[0]!,
    what: `${counted(files.length, 'picture')} of ${width} × ${height} pixels${resolution}. ${fileSize(bytes)}.`,
  };
}

export function packageReport(result: PackageExport, { name }: Exported): ExportReport {
  const { path, missing } = result;
  return {
    file: path,
    what: `${exportNotice(name, result)}. ${fileSize(result.bytes)}.`,
    ...(missing.length > 0 && {
      trouble: {
        headline: `The package lacks ${counted(missing.length, 'file')} of the design.`,
        messages: ['Your library no longer has them, so nothing is drawn in their place.'],
      },
    }),
  };
}
