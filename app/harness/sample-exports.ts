import fs from 'node:fs';
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { exportDesignPdf, type PdfResult } from '../exports/pdf/export-pdf.ts';
import type { VideoResult } from '../exports/video/export-video.ts';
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

/** An empty film has fewer bytes. */
const LEAST_BYTES = 10_000;

/** Exports a small video; answers what it is, and whether its file is an MP4 with something in it. */
export async function exportMp4(
  { desktop }: HostContext,
  document: ResolvedDocument,
  outFile: string,
): Promise<{ film: VideoResult; isValid: boolean }> {
  const { exportFilm } = await import('../exports/video/export-video.ts');
  const film = await exportFilm(desktop, { doc: document, outFile, shortSide: 360 });
  const file = fs.readFileSync(outFile);
  return { film, isValid: file.length > LEAST_BYTES && file.toString('latin1', 4, 8) === 'ftyp' };
}
