import type { DesignDocument } from '@vantelle/design-format';
import type { PdfPreview } from '@vantelle/host-bridge';
import { exportDesignPdf } from '../../exports/export-pdf.ts';
import type { PdfLayoutOptions } from '../../exports/pdf-layout.ts';
import { previewDesignPdf } from '../../exports/preview-pdf.ts';
import type { HostContext } from '../context.ts';
import type { Options } from '../read-arguments.ts';
import { designOf, numberIn, textIn, toFile, withFontNames } from './export-format.ts';

/** The longer side of a preview, in pixels. */
const PREVIEW = { least: 200, most: 1600, usual: 640 };

const layoutOf = (options: Options): PdfLayoutOptions => ({
  pages: textIn(options.pages),
  bleed: options.bleed === true,
  cropMarks: options.cropMarks === true,
  paper: textIn(options.paper) || null,
  multiple: options.multiple === true,
  fill: options.fill === 'sequence' ? 'sequence' : 'repeat',
  background: options.background !== false,
});

/** All pages in one document, as it is printed. */
export const pdf = toFile({
  extension: 'pdf',
  label: 'PDF document',
  of: 'pictures',
  write: ({ desktop, doc, file, options, fontNames }) =>
    exportDesignPdf(desktop, { doc, outFile: file, options: layoutOf(options), fontNames }),
});

/** A picture of one printed sheet, with the changes that the window sends along. */
export async function previewPdf(
  host: HostContext,
  id: string,
  options: Options,
  shown: DesignDocument | null,
): Promise<PdfPreview | { error: string }> {
  const doc = designOf(host, id, shown ?? undefined);
  const longPx = numberIn(options.longPx) ?? PREVIEW.usual;
  try {
    const request = {
      doc,
      options: layoutOf(options),
      sheetIndex: numberIn(options.sheet),
      longPx: Math.min(PREVIEW.most, Math.max(PREVIEW.least, longPx)),
    };
    return await withFontNames(host, () => previewDesignPdf(host.desktop, request));
  } catch (failure) {
    // The export menu stays open and shows it in the preview's place.
    return { error: (failure as Error).message };
  }
}
