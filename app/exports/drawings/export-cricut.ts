import fs from 'node:fs/promises';
import path from 'node:path';
import {
  fullResolution,
  lostPicturesNote,
  overhangingNote,
  pdfPageInches,
  printInches,
} from '@vantelle/design-format';
import type { Desktop } from '@vantelle/desktop';
import type { CutExport, CutProblem, PrintCutExport, SvgExport } from '@vantelle/host-bridge';
import { cricutReport } from './cricut-report.ts';
import { exportDesignImages, type ImageRequest } from '../pictures/export-images.ts';
import { exportDesignSvg } from './export-svg.ts';
import { printCutFit } from './print-cut-fit.ts';
import type { VectorRequest } from './vector-files.ts';

const inchesOf = ({ doc }: Pick<VectorRequest, 'doc'>): CutExport['inches'] =>
  printInches(doc) ? pdfPageInches(doc) : null;

/** Pictures to print, which the machine then cuts around. */
export const printThenCutRequest = ({ doc, outFile, pages }: VectorRequest): ImageRequest => ({
  doc,
  pages,
  format: 'png',
  transparent: true,
  outDir: path.dirname(outFile),
  baseName: path.basename(outFile, path.extname(outFile)),
  ...fullResolution(doc),
});

export async function exportPrintThenCut(
  desktop: Desktop,
  request: VectorRequest,
): Promise<Omit<PrintCutExport, 'outDir'>> {
  const { files, pages } = await exportDesignImages(desktop, printThenCutRequest(request));
  const inches = inchesOf(request);
  const fit = printCutFit(inches);
  const problems = fit?.note && !fit.corners ? [{ kind: 'size', message: fit.note }] : [];
  const lost = lostPicturesNote(pages);
  if (lost) problems.push({ kind: 'lost', message: lost });
  return { mode: 'print', files, pages, inches, fit, problems, ok: fit?.fits ?? true };
}

function edgeProblem({ overhanging: count = 0 }: SvgExport['pages'][number]): CutProblem[] {
  return count ? [{ kind: 'edge', count, message: overhangingNote(count) }] : [];
}

function borderProblem({ borders: count = 0 }: SvgExport['pages'][number]): CutProblem[] {
  const are = count === 1 ? 'border round a shape is' : 'borders round shapes are';
  const message = `${count} ${are} not cut: the machine follows the shape itself. For a piece with its border, lay a larger shape below it.`;
  return count ? [{ kind: 'border', count, message }] : [];
}

/** See-through and masked shapes stay as they are, and so does what can't be united. */
function crossingProblem({ crossings: count = 0 }: SvgExport['pages'][number]): CutProblem[] {
  const pairs = count === 1 ? 'pair of shapes in one colour is' : 'pairs of shapes in one colour are';
  const message = `${count} ${pairs} cut through each other. Give both the same opacity and no mask, or move them apart.`;
  return count ? [{ kind: 'crossing', count, message }] : [];
}

/**
 * Shapes that the machine itself cuts out. The page's colour would be cut along the page's edge, and the machine's software
 * has none of the fonts.
 */
export async function exportCutFile(
  desktop: Desktop,
  request: VectorRequest & { vaultRoot: string },
): Promise<Omit<CutExport, 'outDir'>> {
  const outlineFonts = Object.keys(request.doc.fontUrls ?? {});
  const { files, pages } = await exportDesignSvg(desktop, {
    ...request,
    outlineFonts,
    background: false,
    toCut: true,
  });
  const reports = await Promise.all(files.map(async (file) => cricutReport(await fs.readFile(file, 'utf8'))));
  return {
    mode: 'cut',
    files,
    inches: inchesOf(request),
    problems: reports.flatMap(({ problems }, at) =>
      [
        ...problems,
        ...crossingProblem(pages[at]!),
        ...edgeProblem(pages[at]!),
        ...borderProblem(pages[at]!),
      ].map((problem) => ({ ...problem, file: path.basename(files[at]!) })),
    ),
    paths: reports.reduce((sum, { paths }) => sum + paths, 0),
    outlines: reports.reduce((sum, { outlines }) => sum + outlines, 0),
    ok: reports.every(({ ok }, at) => ok && !pages[at]!.crossings),
  };
}
