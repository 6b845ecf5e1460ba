// Where each copy of a design lies on its printed sheets, as the PDF itself says:
// npx node tools/check-print.ts <design.pellu> ['{"paper":"a4","multiple":true,"bleed":true}']
import { execFileSync } from 'node:child_process';
import os from 'node:os';
import path from 'node:path';
import { exportDesignPdf } from '../app/exports/pdf/export-pdf.ts';
import { copiesOnSheets, faultOf } from './check-print/copies.ts';
import { withPackage } from './package-desktop.ts';

const [file, options = '{"paper":"letter","multiple":true}'] = process.argv.slice(2);
if (!file) {
  console.error('Give me a .pellu file, and the options of the PDF export as JSON where you want others.');
  process.exit(1);
}

const pdf = path.join(os.tmpdir(), `check-print-${Date.now()}.pdf`);
const wishes = JSON.parse(options) as { paper?: string };
const { inches, bleed, rotated, copies, sheets, sheet } = await withPackage(file, ({ desktop, doc }) =>
  exportDesignPdf(desktop, {
    doc,
    outFile: pdf,
    options: { ...wishes, paper: wishes.paper?.toLowerCase() },
  }),
);
const width = inches.width + 2 * bleed;
const height = inches.height + 2 * bleed;
const size = rotated ? { width: height, height: width } : { width, height };
console.log(`${copies} of ${size.width} × ${size.height} in on each of ${sheets} × ${sheet.paper}`);

const found = copiesOnSheets(
  execFileSync('mutool', ['trace', pdf], { encoding: 'utf8', maxBuffer: 1e9 }),
  size,
);
found.forEach((copies, index) => {
  console.log(`sheet ${index + 1}: ${copies.length || 'none'}`);
  for (const { left, top } of copies) console.log(`  left ${left} in, top ${top} in`);
});
const fault = faultOf(found);
console.log(fault || 'Every copy stands in the same column.');
console.log(pdf);
process.exitCode = fault ? 1 : 0;
