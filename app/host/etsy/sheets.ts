import fs from 'node:fs/promises';
import { attr } from '@vantelle/canvas-engine/svg/markup';
import type { Desktop } from '@vantelle/desktop';
import type { PrintSize } from '@vantelle/design-format';
import { printsAtHome } from '@vantelle/selling/listing/photo-words';
import { printedWords } from '@vantelle/selling/listing/printed-size';
import { withTimeout } from '../../exports/pages/with-timeout.ts';

/** What the sheet about printing has to know. */
export interface PrintingFacts {
  /** The printed size as buyers read it. */
  print: PrintSize | null;
  hasPrintPdf: boolean;
  pages: number;
}

/** A file that buyers fetch from somewhere else. */
export interface LinkedFile {
  name: string;
  link: string;
  /** In words, such as "24.0 MB". */
  size: string;
}

const STYLE = `body { margin: 0; font: 13pt/1.5 system-ui, 'Segoe UI', Helvetica, Arial, sans-serif; color: #26221f }
h1 { margin: 0; font-size: 26pt; line-height: 1.2 } li { margin: 0 0 10pt }
.soft { color: #6f6761 } .thanks { margin-top: 48pt; font-size: 10pt }
a { color: #1a5fb4; font-weight: 600 } .address { font-size: 9pt; overflow-wrap: anywhere }`;

/** A page that loads nothing from anywhere. `inside` is markup. */
const sheet = (
  title: string,
  inside: string,
): string => `<!doctype html><html lang="en"><meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; style-src 'unsafe-inline'">
<title>${title}</title><style>${STYLE}</style><h1>${title}</h1>${inside}
<p class="soft thanks">Thank you for your order.</p></html>`;

const items = (texts: readonly (string | false)[]): string =>
  `<ol>${texts
    .filter(Boolean)
    .map((text) => `<li>${text}</li>`)
    .join('')}</ol>`;

export function printingHtml({ print, hasPrintPdf, pages }: PrintingFacts): string {
  const size = print && printedWords(print);
  const about = size ? `Your design is ${size}.` : 'Your design files.';
  const shop = hasPrintPdf
    ? 'Give them the file marked <b>Print Shop with Bleed</b>. It has extra colour past the edge and trim marks, which is what a print shop asks for.'
    : 'Give them the PDF and ask for it printed at actual size.';
  const toShop = `Take the PDF to a print shop: ${size} is more than printers at home take.`;
  if (!printsAtHome({ print, files: ['homePdf'] }))
    return sheet(
      'Printing instructions',
      `<p class="soft">${about}</p><p>${toShop} ${shop}</p>
<p>Choose heavy paper or cardstock, and look at a test print first: colours on paper look a little darker than on a screen.</p>`,
    );
  const steps = items([
    'Open the PDF in a PDF reader such as Adobe Acrobat Reader (free), or your computer’s own.',
    `Choose Print, and set the scale to <b>100%</b> or <b>Actual size</b> — not “Fit to page”, which shrinks it${size ? ` and it will no longer be ${size}` : ''}.`,
    'Use heavy paper or cardstock for the best result. Print one test copy first: colours on paper look a little darker than on a screen.',
    size !== null && 'Trim along the edge of the design with a paper trimmer or scissors.',
    pages > 1 && `The PDF has ${pages} pages — choose which to print in the print dialog.`,
  ]);
  return sheet(
    'Printing instructions',
    `<p class="soft">${about}</p>${steps}<p>Printing at a shop? ${shop}</p>`,
  );
}

export function linksHtml(files: readonly LinkedFile[]): string {
  const [subject, verb] = files.length === 1 ? ['This file is', 'it is'] : ['These files are', 'they are'];
  const list = items(
    files.map(({ name, link, size }) => {
      const title = attr(name);
      const address = attr(link);
      return `<b>${title}</b> <span class="soft">(${size})</span><br><a href="${address}">Download ${title}</a><br><span class="soft address">${address}</span>`;
    }),
  );
  return sheet(
    'Your download links',
    `<p class="soft">${subject} too large for Etsy to deliver, so ${verb} kept online. Click a link to download.</p>${list}
<p>If a link does not open, copy the address under it into your browser.</p>`,
  );
}

/** Prints a sheet on Letter paper. */
export async function printSheet(desktop: Desktop, html: string, file: string): Promise<void> {
  const page = await desktop.openPage({ width: 400, height: 400 });
  try {
    await withTimeout(page.load(`data:text/html;charset=utf-8,${encodeURIComponent(html)}`), 15_000, 'load');
    const pdf = await withTimeout(page.print({ width: 8.5, height: 11, margin: 0.8 }), 30_000, 'print');
    await fs.writeFile(file, pdf);
  } finally {
    page.close();
  }
}
