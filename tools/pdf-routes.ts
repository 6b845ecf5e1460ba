// Compares the ways from a page to a PDF on the sample designs, or on a package: its picture printed, its SVG file printed, and
// the application's own export; with times, sizes, and what each file holds: npx node tools/pdf-routes.ts [design.pellu]
import fs from 'node:fs';
import path from 'node:path';
import { pdfPageInches } from '@vantelle/design-format';
import { exportDesignSvg } from '../app/exports/drawings/export-svg.ts';
import { exportDesignPdf } from '../app/exports/pdf/export-pdf.ts';
import { exportDesignImages } from '../app/exports/pictures/export-images.ts';
import { withPackage, type OpenPackage } from './package-desktop.ts';
import { writeSamplePackages } from './sample-packages.ts';

const out = path.join(import.meta.dirname, '../app/bench-out/pdf-routes');
const given = process.argv.slice(2);
const files = given.length ? given : await writeSamplePackages(path.join(out, 'samples'));
fs.mkdirSync(out, { recursive: true });

type Row = Record<string, string | number>;

/** What the file says in plain text: a page that is drawn brings fonts, one that is a picture none. */
function holds(file: string): Row {
  const text = fs.readFileSync(file, 'latin1');
  const count = (part: RegExp): number => text.match(part)?.length ?? 0;
  return {
    bytes: text.length,
    images: count(/\/Subtype\s*\/Image/g),
    fontsEmbedded: count(/\/FontFile\d?/g),
  };
}

async function comparePage(
  { desktop, library, doc }: OpenPackage,
  index: number,
  tag: string,
): Promise<Row[]> {
  const rows: Row[] = [];
  const page = await desktop.openPage({ width: 1400, height: 900 });
  const inches = pdfPageInches(doc);
  const file = (ending: string): string => path.join(out, tag + ending);
  const one = { doc, pages: String(index + 1) };
  const print = async (content: string, pdf: string): Promise<void> => {
    const size = `width: ${inches.width}in; height: ${inches.height}in`;
    const style = `html, body { margin: 0 } body > * { display: block; ${size} }`;
    fs.writeFileSync(
      file('.html'),
      `<!doctype html><meta charset="utf-8"><style>${style}</style><body>${content}`,
    );
    await page.load(file('.html'));
    await page.evaluate('document.fonts.ready.then(() => true)');
    fs.writeFileSync(pdf, await page.print(inches));
  };
  const routes: Record<string, (pdf: string) => Promise<unknown>> = {
    picture: async (pdf) => {
      const request = { ...one, outDir: out, baseName: tag, format: 'png', scale: 1 } as const;
      const { files } = await exportDesignImages(desktop, request);
      await print(`<img src="data:image/png;base64,${fs.readFileSync(files[0]!, 'base64')}">`, pdf);
    },
    svg: async (pdf) => {
      const request = { ...one, vaultRoot: library, outFile: file('.svg') };
      const { files } = await exportDesignSvg(desktop, request);
      await print(fs.readFileSync(files[0]!, 'utf8').replace(/^<\?xml.*?\?>/, ''), pdf);
    },
    export: (outFile) => exportDesignPdf(desktop, { doc, outFile, options: { pages: one.pages } }),
  };
  for (const [route, make] of Object.entries(routes)) {
    const pdf = file(`-${route}.pdf`);
    const start = performance.now();
    const row = await make(pdf).then(
      () => ({ ms: Math.round(performance.now() - start), ...holds(pdf) }),
      (failure: Error) => ({ error: failure.message }),
    );
    rows.push({ page: tag, route, ...row });
  }
  page.close();
  return rows;
}

const rows: Row[] = [];
for (const sample of files) {
  await withPackage(sample, async (open) => {
    const tagOf = (index: number): string => `${path.basename(sample, '.pellu')}-p${index + 1}`;
    await comparePage(open, 0, tagOf(0)); // the first page pays for the start of the browser
    for (const index of open.doc.pages.keys()) rows.push(...(await comparePage(open, index, tagOf(index))));
  });
}
console.table(rows);
fs.writeFileSync(path.join(out, 'results.json'), JSON.stringify(rows, null, 2));
process.exitCode = rows.some(({ error }) => error) ? 1 : 0;
