// Lists the strokes and shadows of a design, and exports it as PNG and as SVG to compare: the two draw them by different means.
// npx node tools/check-strokes.ts <design.pellu> [folder] [--test-strokes] [--widths=18,28]
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { exportDesignSvg } from '../app/exports/drawings/export-svg.ts';
import { exportDesignImages } from '../app/exports/pictures/export-images.ts';
import { addTestStrokes, strokeReport } from './check-strokes/report.ts';
import { withPackage } from './package-desktop.ts';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { 'test-strokes': { type: 'boolean' }, widths: { type: 'string' } },
});
const [file, folder = path.join(os.tmpdir(), 'check-strokes')] = positionals;
const widths = (values.widths ?? '18,28').split(',').map(Number);
if (!file || widths.length !== 2 || !widths.every((width) => width > 0)) {
  console.error('Give me a .pellu file, and two widths in pixels where you want others than 18,28.');
  process.exit(1);
}
fs.mkdirSync(folder, { recursive: true });

await withPackage(file, async ({ desktop, library, doc }) => {
  for (const { elements, page_num } of doc.pages) {
    if (values['test-strokes'] || values.widths) addTestStrokes(elements, widths);
    console.log([`page ${page_num}`, ...strokeReport(elements)].join('\n'));
  }
  const baseName = path.basename(file, '.pellu');
  const pictures = await exportDesignImages(desktop, {
    doc,
    outDir: folder,
    baseName,
    format: 'png',
    scale: 1,
  });
  const outFile = path.join(folder, `${baseName}.svg`);
  const drawings = await exportDesignSvg(desktop, { doc, vaultRoot: library, outFile });
  for (const written of [...pictures.files, ...drawings.files]) console.log(written);
});
