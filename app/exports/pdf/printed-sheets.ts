import fs from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { PrintedSheets } from '../../export-page/sheets.ts';
import type { ExportPage } from '../pages/export-page.ts';
import type { PageBody } from './page-body.ts';
import type { PdfLayout, Sheet } from './pdf-layout.ts';
import { sheetDocument } from './sheet-document.ts';
import { withTimeout } from '../pages/with-timeout.ts';

/** Pictures from this length on are kept apart: a sheet may hold the same page two hundred times. */
const LARGE = 2000;

/** It counts no characters: counting those of a large photo takes more memory than a pattern has. */
const PICTURE = /"((?:data:image\/|pellu:surface)[^"]*)"/g;

/** The document of the printed sheets, with each large picture in it once. */
export function printedSheets(
  design: ResolvedDocument,
  layout: PdfLayout,
  bodies: readonly PageBody[],
  extraStyle?: string,
  sheets?: readonly Sheet[],
  first?: number,
): PrintedSheets {
  const pictures = new Map<string, number>();
  const nameOf = (picture: string): string => {
    if (!pictures.has(picture)) pictures.set(picture, pictures.size);
    return `#picture-${pictures.get(picture)}`;
  };
  const slim = bodies.map(({ body, files = {} }) =>
    body.replace(PICTURE, (_, address: string) => {
      const picture = files[address] ?? address;
      return `"${picture.length < LARGE ? picture : nameOf(picture)}"`;
    }),
  );
  return {
    html: sheetDocument(design, layout, slim, extraStyle, sheets, first),
    pictures: [...pictures.keys()],
  };
}

/** How long the sheets' pictures may take to load, and how much longer each that is cut to what shows of it. */
const LOAD_MS = 30_000;
const CUT_MS = 5_000;

/** Shows printed sheets in an export page and works with them once their pictures and fonts are there. */
export async function withSheets<Result>(
  page: ExportPage,
  sheets: PrintedSheets,
  label: string,
  work: () => Promise<Result>,
): Promise<Result> {
  const cut = sheets.html.match(/ data-seen=/g)?.length ?? 0;
  await withTimeout(page.call('showSheets', sheets), LOAD_MS + cut * CUT_MS, label);
  await withTimeout(page.call('loadFonts'), 30_000, 'fonts');
  return work();
}

/** For whoever looks into a printing fault: the sheets say more about it than the PDF does. */
export async function keepSheets({ html, pictures }: PrintedSheets): Promise<void> {
  if (!process.env.PELLU_PDF_KEEP) return;
  const folder = await fs.mkdtemp(path.join(os.tmpdir(), 'pellu-pdf-'));
  const whole = html.replace(/"#picture-(\d+)"/g, (_, index) => `"${pictures[Number(index)]}"`);
  await fs.writeFile(path.join(folder, 'document.html'), whole);
  console.log(`pdf working folder kept: ${folder}`);
}
