// Files for buyers must not tell where their photos were taken, by whom, or what happened at that moment.
import { randomBytes } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../testing/desktop.ts';
import { exportCutFile } from './drawings/export-cricut.ts';
import { exportDesignEps } from './drawings/export-eps.ts';
import { exportDesignPdf } from './pdf/export-pdf.ts';
import { exportDesignSvg } from './drawings/export-svg.ts';

let started: ExportDesktop;
let doc: ResolvedDocument;

/** The film behind the photo is larger than all else in the files. */
const FILM = 400_000;

beforeAll(async () => {
  started = await startExportDesktop();
  const photo = await sharp({ create: { width: 120, height: 90, channels: 3, background: '#a0522d' } })
    .withExif({ IFD0: { Artist: 'Ann of Ghent' } })
    .jpeg()
    .toBuffer();
  const name = `assets/aa/${'a'.repeat(64)}.jpg`;
  const file = path.join(started.library, name);
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(file, Buffer.concat([photo, randomBytes(FILM)]));
  const src = `pellu://vault/${name}`;
  const element = { type: 'image', qtvElementType: 'image', src, left: 40, top: 30, width: 120, height: 90 };
  doc = {
    id: 'card',
    name: 'Card',
    width: 400,
    height: 300,
    print: { width: 4, height: 3, unit: 'in' },
    fontUrls: {},
    pages: [{ page_num: 1, background: '#ffffff', elements: [element] }],
  } as unknown as ResolvedDocument;
}, 60_000);

afterAll(() => started.end());

test.each([
  ['svg', exportDesignSvg],
  ['svg', exportCutFile],
  ['eps', exportDesignEps],
  ['pdf', exportDesignPdf],
])('a photo goes into an %s file as its picture alone', async (ending, write) => {
  const outFile = path.join(started.library, `card.${ending}`);
  await write(started.desktop, { doc, outFile, vaultRoot: started.library });
  const written = fs.readFileSync(outFile, 'latin1');
  expect(written).toMatch(/data:image\/jpeg;base64,|DCTDecode/);
  expect(written.length).toBeLessThan(FILM / 4);
  const inside = written.replace(/(?<=;base64,)[^"]*/g, (data) =>
    Buffer.from(data, 'base64').toString('latin1'),
  );
  expect(inside).not.toContain('Ann of Ghent');
});
