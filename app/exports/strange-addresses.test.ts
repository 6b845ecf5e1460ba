// A stranger's design may name any file of the library. What people make of it holds none but the design's own.
import fs from 'node:fs';
import path from 'node:path';
import { fakeDesktop } from '@vantelle/desktop/fake';
import type { ElementRecord } from '@vantelle/design-format';
import { Vault } from '@vantelle/vault';
import { mayShow } from '@vantelle/vault/assets/stored-files';
import { unzipSync } from 'fflate';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../testing/desktop.ts';
import { drawPdf } from '../testing/pdf-programs.ts';
import { VECTOR_PROGRAMS } from '../testing/vector-programs.ts';
import { answerDialogs, pressing } from '../harness/given-answers.ts';
import type { HostContext } from '../base/context.ts';
import { coverFiles, coverUrl, drawCover } from '../host/designs/covers.ts';
import { etsyServices } from '../host/etsy/etsy-services.ts';
import { etsyHandlers } from '../host/etsy/etsy.ts';
import { exportHandlers } from './exports.ts';
import { compileDesign } from '../host/sharing/compile-design.ts';
import { storeCover } from './covers.ts';

/** What another design says, and the colour of its cover. */
const SECRET = 'Marlow asks Ines to marry him';
const MAGENTA = { r: 255, g: 0, b: 255 };
/** The colour of the photo that the stranger's design may show. */
const GREEN = { r: 0, g: 160, b: 0 };

/**
 * Filled by the hook below before the tests run, which share one library, one host and one strange
 * design.
 */
let started: ExportDesktop;
let vault: Vault;
let host: HostContext;
let folder: string;
let strange: string;
/** Every way to name each of the files that the design has no right to. */
let addresses: string[];

/**
 * Full colour sampling keeps the flat colour the same up to the edges, so that pixels can later be
 * counted by colour.
 */
const photo = (background: typeof GREEN): Promise<Buffer> =>
  sharp({ create: { width: 60, height: 60, channels: 3, background } })
    .jpeg({ chromaSubsampling: '4:4:4' })
    .toBuffer();

beforeAll(async () => {
  // The callback reads started only when it is called. It must not run before this await has
  // ended, as the variable is still empty until then.
  started = await startExportDesktop(undefined, (place) => mayShow(started.library, place));
  vault = Vault.open(started.library);
  folder = path.join(started.library, 'exported');
  // Only openPage comes from the started desktop, so pages really open and draw. The rest stays
  // fake.
  const desktop = Object.assign(fakeDesktop(), { openPage: started.desktop.openPage });
  answerDialogs(desktop, folder);
  const questions = { askInApp: pressing(/^Replace$/) };
  const log = { write: (...told: unknown[]) => console.error(...told) };
  // The cast hides that the host has just these four members. Code that starts to use another one
  // finds undefined here.
  host = { desktop, vault, log, questions } as unknown as HostContext;
  started.desktop.makeFiles(coverFiles(host).find);
  // The order matters: storing the secrets needs the vault and the host, the addresses are built
  // from the places it answers, and the strange design is made of those addresses.
  const places = await storeSecrets();
  const starts = ['pellu://vault/', 'http://app.pellu.localhost/pellu/vault/', '../host/pellu/vault/'];
  addresses = starts.flatMap((start) => places.map((place) => start + place));
  strange = await storeStrangeDesign();
}, 60_000);

afterAll(async () => {
  vault.close();
  await started.end();
});

/** Stores another design, whose cover a window shows, a profile, and a link to a photo elsewhere; answers their places in the library. */
async function storeSecrets(): Promise<string[]> {
  // The other design is marked twice: its name can be found in texts, and the magenta of its cover
  // in pictures.
  const { id } = vault.createDesign({ name: SECRET, width: 400, height: 400 });
  storeCover(vault, id, await photo(MAGENTA));
  coverUrl(host, vault.rowOf(id)!.cover_path);
  fs.writeFileSync(path.join(vault.root, 'profile.json'), JSON.stringify({ name: SECRET }));
  // The name is 64 hex digits long and lies in a folder named after the first two. The file itself
  // is a link that leads out of the library.
  const linked = `assets/ab/${'ab'.repeat(32)}.jpg`;
  // This photo lies beside the library's folder, not in it. Image decoders ignore what follows the
  // end of a JPEG, so the file can still be drawn in magenta and yet gives itself away by its
  // words when it is copied as it is.
  fs.writeFileSync(`${vault.root}.jpg`, Buffer.concat([await photo(MAGENTA), Buffer.from(SECRET)]));
  fs.mkdirSync(path.join(vault.root, 'assets/ab'));
  fs.symlinkSync(`${vault.root}.jpg`, path.join(vault.root, linked));
  return ['vault.db', 'profile.json', `designs/${id}/document.json`, `thumbnails/${id}/cover.jpg`, linked];
}

/** Stores a design with a photo of its own, which names the other files wherever it can, in words and links, too. */
async function storeStrangeDesign(): Promise<string> {
  const { id, document } = vault.createDesign({ name: 'Card', width: 600, height: 600 });
  const { ref } = await vault.addAsset(id, await photo(GREEN), { ext: 'jpg' });
  // Each address is tried in four ways: as a picture, as the source of a pattern, as a link and as
  // plain words. With 15 addresses that makes 60 elements.
  const elements = addresses.flatMap((address, index): ElementRecord[] => {
    // The spread comes first in the elements below, so that a type given after it wins: the first
    // one becomes an image, the next two stay rectangles.
    const box = { type: 'rect', width: 60, height: 60, left: 45 * index };
    // The words look like markup on purpose. An export that replaces addresses in its finished
    // text would change them, too.
    const words = { type: 'textbox', text: `see href="${address}"`, fontSize: 8, width: 590 };
    return [
      { ...box, type: 'image', src: address, top: 100 },
      { ...box, fill: { type: 'pattern', source: address }, top: 200 },
      { ...box, fill: '#eeeeee', qtvLink: address, top: 300 },
      { ...words, left: 5, top: 380 + 12 * index },
    ];
  });
  // The rows of strange elements begin at 100, so nothing of them covers this photo, which ends at
  // 70.
  const own = { type: 'image', src: ref, width: 60, height: 60, left: 10, top: 10 };
  const backgroundImage = { type: 'image', src: addresses[3]!, width: 60, height: 60 };
  const page = { page_num: 1, elements: [own, ...elements], background: '#ffffff', backgroundImage };
  // The font is said to be in profile.json, which holds no font but the secret name.
  const fonts = { [`qtvFont${'1'.repeat(24)}`]: addresses[1]! };
  vault.updateDocument(id, { ...document, fonts, pages: [page] });
  return id;
}

/** Everything that a file holds: what is packed in it, and what its texts hold as data addresses. */
function contentsOf(name: string, bytes: Uint8Array): string[] {
  // Each entry goes through this function again under its own name, so an archive within an
  // archive is opened, too.
  if (/\.(?:zip|pellu)$/.test(name))
    return Object.entries(unzipSync(bytes)).flatMap(([entry, content]) => contentsOf(entry, content));
  // Bytes that aren't valid UTF-8 become replacement characters, but plain ASCII survives. That is
  // enough to find the secret in a binary file.
  const text = Buffer.from(bytes).toString();
  // Data addresses are decoded one level deep: the secret can't be seen in the text while it is in
  // base64.
  const held = text.matchAll(/;base64,([\w+/=]+)/g);
  return [text, ...[...held].map(([, data]) => Buffer.from(data!, 'base64').toString())];
}

function expectNoSecret(name: string, bytes: Uint8Array): void {
  for (const content of contentsOf(name, bytes)) {
    expect(content).not.toContain(SECRET);
    // SQLite databases begin with these words, so a copy of vault.db is noticed even where the
    // secret itself is not found.
    expect(content).not.toContain('SQLite format');
  }
}

/** Expects the design's own photo in a picture, and nothing of the other design's cover. */
async function expectOwnPhotoOnly(picture: string): Promise<void> {
  // Flattening takes the alpha channel away. The count below needs that, as it steps through the
  // bytes by three.
  const pixels = await sharp(picture).flatten({ background: '#fff' }).raw().toBuffer();
  const count = ({ r, g, b }: typeof GREEN): number => {
    // Compression and soft edges shift colours a little, so a pixel counts when it is less than 60
    // away. White is 255 away from magenta and isn't taken for it.
    const isNear = (at: number): boolean =>
      Math.hypot(pixels[at]! - r, pixels[at + 1]! - g, pixels[at + 2]! - b) < 60;
    return Array.from({ length: pixels.length / 3 }, (_, index) => isNear(3 * index)).filter(Boolean).length;
  };
  expect(count(MAGENTA)).toBe(0);
  // Without this an empty picture would pass. The photo covers 60 by 60 units, which is 3600
  // pixels at full size.
  expect(count(GREEN)).toBeGreaterThan(100);
}

/** Draws files in which other programs show more than can be read. */
const DRAWN: Readonly<Record<string, (file: string) => Promise<string>>> = {
  png: async (file) => file,
  svg: async (file) => file,
  pdf: (file) => drawPdf('poppler', file),
  eps: async (file) => {
    // The program is given the path without its last four characters, ".eps", and the path of the
    // picture to make.
    await VECTOR_PROGRAMS['EPS in Ghostscript']!(file.slice(0, -4), `${file}.png`);
    return `${file}.png`;
  },
};

test.each([
  { format: 'png' },
  { format: 'pdf' },
  { format: 'eps' },
  { format: 'dxf' },
  { format: 'svg' },
  { format: 'svg', liveText: true },
  { format: 'cricut', mode: 'cut' },
  { format: 'pellu' },
  { format: 'recipe' },
])('no other file of the library is in an export: %j', async (request) => {
  // The folder is emptied for each format, so the one name found in it belongs to this export. On
  // the first run it isn't there yet, which force allows.
  fs.rmSync(folder, { recursive: true, force: true });
  fs.mkdirSync(folder);
  await exportHandlers(host)['export:file'](strange, request);
  const names = fs.readdirSync(folder);
  expect(names).toHaveLength(1);
  const file = path.join(folder, names[0]!);
  expectNoSecret(file, fs.readFileSync(file));
  // Formats that DRAWN doesn't list, such as dxf and recipe, are only searched for the secret and
  // not drawn.
  await DRAWN[request.format]?.(file).then(expectOwnPhotoOnly);
  if (!request.liveText) return;
  const svg = fs.readFileSync(file, 'utf8');
  expect(svg).toContain('href="data:image/jpeg;base64,');
  // The quote followed by a tag shows that the address ends a run of words, and that the words
  // came through unchanged.
  for (const address of addresses) expect(svg).toContain(`href="${address}"<`);
  // A link keeps its address, here that of vault.db under the http start: it names the file but
  // carries nothing of it.
  expect(svg).toContain(`<a href="${addresses[5]}"`);
});

test('nor is it in a cover, in the files for buyers, or behind a link', async () => {
  await drawCover(host, strange);
  await expectOwnPhotoOnly(path.join(vault.thumbnailDir(strange), 'cover.jpg'));

  const services = etsyServices(host);
  const options = { printPdf: false, instructions: false, svgZip: true, cutFile: true, epsZip: true };
  const made = await etsyHandlers(services)['etsy:package:prepare'](strange, options);
  // At least the archive of SVG files must have been made, or the loop below might have nothing to
  // look at.
  expect(made).toMatchObject({
    files: expect.arrayContaining([expect.objectContaining({ kind: 'svgZip' })]),
  });
  const forBuyers = services.folder.place(strange, 'files');
  for (const name of fs.readdirSync(forBuyers))
    expectNoSecret(name, fs.readFileSync(path.join(forBuyers, name)));

  const { files } = await compileDesign(vault, { designId: strange, revision: 1 });
  // The number is checked first, since a loop over no files would pass without having looked at
  // anything.
  expect(files).toHaveLength(2);
  for (const { name, content } of files) expectNoSecret(name, await content.bytes());
}, 60_000);
