import type { DesignDocument } from '@vantelle/design-format';
import { readPreviewOptions, type PdfPreview } from '@vantelle/host-bridge';
import { exportDesignPdf } from './export-pdf.ts';
import { pdfLayout } from './pdf-layout.ts';
import { previewDesignPdf } from './preview-pdf.ts';
import type { HostContext } from '../../base/context.ts';
import { designOf, toFile, withFontNames } from '../export-format.ts';

/** The longer side of a preview, in pixels. */
const PREVIEW = { least: 200, most: 1600, usual: 640 };

/** All pages in one document, as it is printed. */
export const pdf = toFile<'pdf'>({
  extension: 'pdf',
  label: 'PDF document',
  of: 'pictures',
  ready(_host, doc, options) {
    // Fails for a design that is larger than the paper.
    pdfLayout(doc, options);
    return doc;
  },
  write: ({ desktop, doc, file, options, fontNames }) =>
    exportDesignPdf(desktop, { doc, outFile: file, options, fontNames }),
});

/** A picture of one printed sheet, with the changes that the window sends along. */
export async function previewPdf(
  host: HostContext,
  id: string,
  sent: unknown,
  shown: DesignDocument | null,
): Promise<PdfPreview | { error: string }> {
  const doc = designOf(host, id, shown ?? undefined);
  const { sheet, longPx = PREVIEW.usual, ...options } = readPreviewOptions(sent);
  try {
    const request = {
      doc,
      options,
      sheetIndex: sheet,
      longPx: Math.min(PREVIEW.most, Math.max(PREVIEW.least, longPx)),
    };
    return await withFontNames(host, () => previewDesignPdf(host.desktop, request));
  } catch (failure) {
    // The export menu stays open and shows it in the preview's place.
    return { error: (failure as Error).message };
  }
}
