import fs from 'node:fs';
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { exportDesignPdf, type PdfResult } from '../exports/pdf/export-pdf.ts';
import type { HostContext } from '../base/context.ts';

export const exportPdf = (
  { desktop }: HostContext,
  document: ResolvedDocument,
  outFile: string,
): Promise<PdfResult> => exportDesignPdf(desktop, { doc: document, outFile });

/** Exports every page at the design's own pixels; answers whether each file is a PNG. */
export async function exportPng(
  { desktop }: HostContext,
  document: ResolvedDocument,
  outDir: string,
  baseName: string,
): Promise<boolean> {
  const { files } = await exportDesignImages(desktop, {
    doc: document,
    outDir,
    baseName,
    format: 'png',
    scale: 1,
  });
  return files.every((file) => fs.readFileSync(path.resolve(file)).subarray(1, 4).toString() === 'PNG');
}

/** Exports a small video; answers how many frames it has. */
export async function exportMp4(
  { desktop }: HostContext,
  document: ResolvedDocument,
  outFile: string,
): Promise<number> {
  const { exportFilm } = await import('../exports/video/export-video.ts');
  const { frames } = await exportFilm(desktop, { doc: document, outFile, shortSide: 360 });
  return frames;
}
