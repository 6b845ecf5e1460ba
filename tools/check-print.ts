// Where each copy of a design lies on its printed sheets, as the PDF itself says:
// npx node tools/check-print.ts <design.pellu> ['{"paper":"a4","multiple":true,"bleed":true}']
import { execFileSync } from 'node:child_process';
import os from 'node:os';
import path from 'node:path';
import { pdfPageInches, readPrintSize } from '@vantelle/design-format';
import { exportDesignPdf } from '../app/exports/pdf/export-pdf.ts';
import { copiesOnSheets, faultOf, spreadOf } from './check-print/copies.ts';
import { withPackage } from './package-desktop.ts';

const given = process.argv.slice(2);
const file = given.find((argument) => argument.endsWith('.pellu'));
const options = given.find((argument) => argument.startsWith('{')) ?? '{"paper":"letter","multiple":true}';
if (!file) {
  console.error('Give me a .pellu, and optionally the export options as JSON.');
  process.exit(1);
}

const pdf = path.join(os.tmpdir(), `check-print-${Date.now()}.pdf`);
const wishes = JSON.parse(options) as { paper?: string };
const { inches, bleed, rotated, copies, sheets, sheet } = await withPackage(file, ({ desktop, doc }) => {
  const { width, height, unit } = readPrintSize(doc.print) ?? { ...pdfPageInches(doc), unit: 'in' };
  console.log(`\n${path.basename(file)} — ${width} × ${height} ${unit}, ${doc.pages.length} page(s)`);
  console.log(`options: ${JSON.stringify(wishes)}\n`);
  return exportDesignPdf(desktop, {
    doc,
    outFile: pdf,
    options: { ...wishes, paper: wishes.paper?.toLowerCase() },
  });
});
const rounded = (value: number): number => Math.round(value * 1000) / 1000;
const width = rounded(inches.width + 2 * bleed);
const height = rounded(inches.height + 2 * bleed);
const size = rotated ? { width: height, height: width } : { width, height };
const paper = `${rounded(sheet.width)} × ${rounded(sheet.height)} in`;
console.log(`${copies} copy/copies per sheet, turned: ${rotated}, ${sheets} sheet(s)`);
console.log(`looking for ${size.width} × ${size.height} in copies on ${paper} paper\n`);

const found = copiesOnSheets(
  execFileSync('mutool', ['trace', pdf], { encoding: 'utf8', maxBuffer: 1e9 }),
  size,
);
found.forEach((copies, index) => {
  console.log(`sheet ${index + 1}`);
  if (!copies.length) console.log('   nothing matching that size — is the design the size you expected?');
  for (const { left, top, width, height } of copies)
    console.log(`   left ${left}in   top ${top}in   ${width} × ${height} in`);
});
const rows = [...new Set(found.flat().map(({ top }) => top))].toSorted((one, other) => one - other);
const edges = `Left edges vary by ${spreadOf(found)}in; rows at ${rows.join(', ')}in.`;
console.log(`\n${found.flat().length} copy/copies. ${edges}`);
const fault = faultOf(found);
console.log(fault ? `  ✗ ${fault}` : '  ✓ every copy in the same column');
console.log(`\npdf: ${pdf}\n`);
process.exitCode = fault ? 1 : 0;
