import fs from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';
import type { Page } from '@vantelle/desktop';
import { withTimeout } from './with-timeout.ts';

/** Shows a document of printed sheets in an export page and works with it once its pictures and fonts are there. */
export async function withSheets<Result>(
  page: Page,
  html: string,
  label: string,
  work: () => Promise<Result>,
): Promise<Result> {
  await withTimeout(page.call('showSheets', html), 30_000, label);
  await withTimeout(page.call('loadFonts'), 30_000, 'fonts');
  return work();
}

/** For whoever looks into a printing fault: the sheets say more about it than the PDF does. */
export async function keepSheets(html: string): Promise<void> {
  if (!process.env.PELLU_PDF_KEEP) return;
  const folder = await fs.mkdtemp(path.join(os.tmpdir(), 'pellu-pdf-'));
  await fs.writeFile(path.join(folder, 'document.html'), html);
  console.log(`pdf working folder kept: ${folder}`);
}
