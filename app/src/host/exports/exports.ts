import path from 'node:path';
import { parsePageRange, type DesignDocument, type ResolvedDocument } from '@vantelle/design-format';
import type { ExportChannels, Handlers, ImageExport, PdfExport, PdfPreview } from '@vantelle/host-bridge';
import { exportDesignImages, imageFiles, type ImageRequest } from '../../exports/export-images.ts';
import { exportDesignPdf } from '../../exports/export-pdf.ts';
import type { PdfLayoutOptions } from '../../exports/pdf-layout.ts';
import { previewDesignPdf } from '../../exports/preview-pdf.ts';
import type { HostContext } from '../context.ts';
import { chooseExportFile, mayReplace } from './export-file.ts';
import { documentOf, idOf, optionsOf, type Options } from '../read-arguments.ts';
import { resolveDesign } from '../designs/resolve-design.ts';

/** The longer side of a preview, in pixels. */
const PREVIEW = { least: 200, most: 1600, usual: 640 };

const textIn = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined);
const numberIn = (value: unknown): number | undefined => Number(value) || undefined;

function designOf({ vault }: HostContext, id: string, shown?: DesignDocument): ResolvedDocument {
  const design = resolveDesign(vault, id, shown);
  if (!design) throw new Error(`design ${id} not found`);
  return design;
}

const pdfOptionsOf = (options: Options): PdfLayoutOptions => ({
  pages: textIn(options.pages),
  bleed: options.bleed === true,
  cropMarks: options.cropMarks === true,
  paper: textIn(options.paper) || null,
  multiple: options.multiple === true,
  fill: options.fill === 'sequence' ? 'sequence' : 'repeat',
  background: options.background !== false,
});

/** Does the work of an export. What it fails with names the library's fonts as people know them, not by their ids. */
async function withFontNames<Result>(
  { vault }: HostContext,
  work: (names: ReadonlyMap<string, string>) => Promise<Result>,
): Promise<Result> {
  const names = new Map(vault.listFonts().map(({ family, name }) => [family, name]));
  return work(names).catch((cause: Error) => {
    const message = cause.message.replace(/\bqtvFont\w+/g, (family) => `“${names.get(family) ?? family}”`);
    throw new Error(message, { cause });
  });
}

async function exportPdf(host: HostContext, id: string, options: Options): Promise<PdfExport | null> {
  const doc = designOf(host, id);
  // Before anybody is asked for a file.
  parsePageRange(textIn(options.pages), doc.pages.length);
  const outFile = await chooseExportFile(host, doc, 'pdf', 'PDF document');
  if (outFile === null) return null;
  const result = await withFontNames(host, (fontNames) =>
    exportDesignPdf(host.desktop, { doc, outFile, options: pdfOptionsOf(options), fontNames }),
  );
  return { ...result, outDir: path.dirname(outFile) };
}

async function previewPdf(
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
      options: pdfOptionsOf(options),
      sheetIndex: numberIn(options.sheet),
      longPx: Math.min(PREVIEW.most, Math.max(PREVIEW.least, longPx)),
    };
    return await withFontNames(host, () => previewDesignPdf(host.desktop, request));
  } catch (failure) {
    // The export menu stays open and shows it in the preview's place.
    return { error: (failure as Error).message };
  }
}

async function exportImage(host: HostContext, id: string, options: Options): Promise<ImageExport | null> {
  const doc = designOf(host, id);
  // Before anybody is asked for a file.
  parsePageRange(textIn(options.pages), doc.pages.length);
  const format = options.format === 'jpeg' ? 'jpeg' : 'png';
  const [extension, label] = format === 'jpeg' ? ['jpg', 'JPEG image'] : ['png', 'PNG image'];
  const file = await chooseExportFile(host, doc, extension!, label!);
  if (file === null) return null;
  const outDir = path.dirname(file);
  const request: ImageRequest = {
    doc,
    outDir,
    baseName: path.basename(file, path.extname(file)),
    format,
    dpi: numberIn(options.dpi),
    scale: numberIn(options.scale),
    pages: textIn(options.pages),
    transparent: options.transparent === true,
    cropMarks: options.cropMarks === true,
  };
  const unasked = imageFiles(request).filter((written) => written !== file);
  if (!(await mayReplace(host, unasked))) return null;
  const result = await withFontNames(host, () => exportDesignImages(host.desktop, request));
  return { ...result, outDir };
}

/** Handlers of the channels that write a design to files. */
export const exportHandlers = (host: HostContext): Handlers<ExportChannels> => ({
  'export:pdf': (id, options) => exportPdf(host, idOf(id), optionsOf(options)),
  'export:pdf-preview': (id, options, shown) =>
    previewPdf(host, idOf(id), optionsOf(options), documentOf(shown)),
  'export:image': (id, options) => exportImage(host, idOf(id), optionsOf(options)),
});
