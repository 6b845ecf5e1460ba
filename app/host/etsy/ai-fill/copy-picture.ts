import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { Desktop } from '@vantelle/desktop';
import { exportDesignImages } from '../../../exports/pictures/export-images.ts';
import type { DesignFacts } from '../design-facts.ts';

const LONGER_SIDE = 1200;
/** A small design isn't drawn larger than this many times. */
const MOST_TIMES = 4;

/** Puts a picture of the first page on the clipboard, large enough for an AI to read its words. */
export async function copyPicture(desktop: Desktop, { doc }: DesignFacts): Promise<{ copied: boolean }> {
  const outDir = fs.mkdtempSync(path.join(os.tmpdir(), 'listing-picture-'));
  const scale = Math.min(LONGER_SIDE / Math.max(doc.width, doc.height), MOST_TIMES);
  try {
    const request = { doc, outDir, baseName: 'design', format: 'png', scale, pages: '1' } as const;
    const [file] = (await exportDesignImages(desktop, request)).files;
    if (!file || !fs.existsSync(file)) return { copied: false };
    await desktop.clipboard.writePicture(fs.readFileSync(file));
    return { copied: true };
  } finally {
    fs.rmSync(outDir, { recursive: true, force: true });
  }
}
