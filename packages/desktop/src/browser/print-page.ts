import type { PrintOptions } from '../types.ts';
import type { BrowserPage } from './browser-page.ts';
import { exactPageSizes } from './exact-page-sizes.ts';

const PART = 8 * 1024 * 1024;

const MAKER = /^\/Creator \((?:\\.|[^\\)])*\)/;
const LONGEST_MAKER = 1000;

/** Empties the note of what made the document: the browser tells the person's system there. What follows keeps its place. */
function withoutMaker(pdf: Buffer): Buffer {
  const at = pdf.indexOf('/Creator (');
  const [old] = (at >= 0 && MAKER.exec(pdf.toString('latin1', at, at + LONGEST_MAKER))) || [];
  if (old) pdf.write('/Creator ()'.padEnd(old.length), at, 'latin1');
  return pdf;
}

/** Prints a page to a PDF document, read in parts: the debugging pipe breaks at 100 MB. */
export async function printPage(page: BrowserPage, options: PrintOptions): Promise<Uint8Array> {
  const { width, height, margin = 0 } = options;
  const { stream } = await page.protocol('Page.printToPDF', {
    paperWidth: width,
    paperHeight: height,
    printBackground: true,
    preferCSSPageSize: true,
    marginTop: margin,
    marginRight: margin,
    marginBottom: margin,
    marginLeft: margin,
    transferMode: 'ReturnAsStream',
  });
  const parts: Buffer[] = [];
  let part: { data: string; eof: boolean };
  do {
    part = await page.protocol('IO.read', { handle: stream, size: PART });
    parts.push(Buffer.from(part.data, 'base64'));
  } while (!part.eof);
  await page.protocol('IO.close', { handle: stream });
  return exactPageSizes(withoutMaker(Buffer.concat(parts)), { width: width * 72, height: height * 72 });
}
