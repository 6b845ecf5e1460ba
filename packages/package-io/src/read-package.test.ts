import { strToU8, zipSync, type Zippable } from 'fflate';
import { expect, test } from 'vitest';
import { safeEntryName } from './entry-safety.ts';
import { PelluFormatError, type PackageManifest } from './package-record.ts';
import { readPackage } from './read-package.ts';
import { sampleAsset, sampleDocument, samplePackage } from './sample-package.ts';
import { writePackage } from './write-package.ts';

const json = (value: unknown): Uint8Array => strToU8(JSON.stringify(value));

/** A package file with some entries in place of, or beside, those of a good one. */
function archive(entries: Zippable = {}): Uint8Array {
  const { manifest, document } = samplePackage();
  return zipSync({ 'manifest.json': json(manifest), 'document.json': json(document), ...entries });
}

const manifestWith = (fields: object): Zippable => ({
  'manifest.json': json({ ...samplePackage().manifest, ...fields }),
});

async function refusalOf(bytes: Uint8Array): Promise<string> {
  try {
    await readPackage(bytes);
  } catch (error) {
    expect(error).toBeInstanceOf(PelluFormatError);
    return (error as Error).message;
  }
  return 'was read';
}

test('a written package reads as it was', async () => {
  const photo = sampleAsset('photo'.repeat(50_000));
  const pkg = {
    ...samplePackage(sampleDocument([[{ type: 'image', src: photo[0] }], []], { name: 'Für Zoë 🎂' }), [
      photo,
      sampleAsset('', 'fonts', 'ttf'),
    ]),
    license: { resale: 'unspecified', maker: { kept: true } },
    thumbnails: new Map([['thumbnails/page-1.jpg', crypto.getRandomValues(new Uint8Array(60_000))]]),
  };
  expect(await readPackage(writePackage(pkg))).toEqual(pkg);
});

test('what is no file of a package is left out, even a program', async () => {
  const { assets, thumbnails } = await readPackage(
    archive({ 'setup.exe': strToU8('MZ'), 'assets/': new Uint8Array(), 'assets//a.png': strToU8('a') }),
  );
  expect([...assets.keys()]).toEqual(['assets//a.png']);
  expect(thumbnails.size).toBe(0);
});

test.each<[string, Zippable, string]>([
  ['a manifest that is a list', { 'manifest.json': json([]) }, 'manifest.json is not a manifest'],
  ['no object', { 'manifest.json': strToU8('{') }, 'manifest.json is damaged (not valid JSON)'],
  ['a broken note', { 'license.json': strToU8('no') }, 'license.json is damaged (not valid JSON)'],
  [
    'bytes that are no text',
    { 'document.json': new Uint8Array([0x22, 0xff, 0x22]) },
    'document.json is damaged (not valid JSON)',
  ],
  ['another format', manifestWith({ format: 'zip' }), 'unknown format "zip"'],
  [
    'a newer format',
    manifestWith({ formatVersion: '2' }),
    'package is format v2; this build reads up to v1. Update Ostrelle.',
  ],
  [
    'a bad id',
    manifestWith({ id: 'a'.repeat(121) }),
    "the package's design id is not one Vantelle can use. Export the design again, and import the new file.",
  ],
  ['no page', { 'document.json': json({ pages: [{}, null] }) }, 'page 2 of document.json is damaged'],
  ['no pages', { 'document.json': json({ pages: {} }) }, 'document.json has no pages'],
  [
    'a list of fonts that would keep everything waiting',
    { 'document.json': json({ pages: [], fonts: Object.fromEntries(Array(2001).fill('').entries()) }) },
    'refused: the package lists more than 2,000 fonts',
  ],
  [
    'more pages than anybody has',
    { 'document.json': json({ pages: Array(5001).fill({}) }) },
    'refused: the design has more than 5,000 pages',
  ],
  [
    'the letters of many novels, in groups',
    {
      'document.json': json({
        pages: [{ elements: Array(300).fill({ objects: [{ text: 'a b '.repeat(5000) }] }) }],
      }),
    },
    'refused: the design has more than 5,000,000 letters in its texts',
  ],
  [
    'more guides than anybody has',
    { 'document.json': json({ pages: [], grid: { v: Array(600).fill(1), h: Array(600).fill(1) } }) },
    'refused: the design has more than 1,000 guides',
  ],
  [
    'a video of empty tracks',
    { 'document.json': json({ pages: [], timeline: { tracks: Array(501).fill({}) } }) },
    'refused: the design has more than 500 tracks in its video',
  ],
  [
    'a small file of endless empty records',
    { 'document.json': strToU8(`{"pages":[],"a":[${'{},'.repeat(2_000_000)}0]}`) },
    'refused: document.json is too large',
  ],
  [
    'records that have nothing in common',
    { 'document.json': json({ pages: [], a: Object.fromEntries(Array(110_000).fill(0).entries()) }) },
    'refused: document.json is too large',
  ],
  [
    'a manifest that would fill the disk with its indents',
    manifestWith({ a: JSON.parse('['.repeat(500) + ']'.repeat(500)) }),
    'refused: manifest.json is no record of a design',
  ],
  [
    'a licence as long as a library',
    { 'license.json': json({ notes: 'a'.repeat(2 ** 20) }) },
    'refused: license.json is too large',
  ],
  [
    'a script',
    { 'assets/images/a.png': strToU8('#!/bin/sh') },
    'refused: the package contains a program or script (assets/images/a.png)',
  ],
  [
    'a program by name',
    { 'thumbnails/a.EXE': strToU8('a') },
    'refused: the package contains a program or script (thumbnails/a.EXE)',
  ],
  [
    'a name that leaves the folder',
    { 'assets/../../a.png': strToU8('a') },
    'refused: an unsafe file name inside the package (assets/../../a.png)',
  ],
])('%s is refused', async (_what, entries, message) => {
  expect(await refusalOf(archive(entries))).toBe(message);
});

test('a manifest of no version is read, and so is one whose version is no number', async () => {
  for (const formatVersion of [undefined, 'first']) {
    expect(await refusalOf(archive(manifestWith({ formatVersion } as Partial<PackageManifest>)))).toBe(
      'was read',
    );
  }
});

test('entry names stay inside their folder', () => {
  const safe = ['assets//a.png', 'assets/..a/b.', 'a'.repeat(512)];
  const unsafe = ['', '/a', 'a/./b', '../a', 'a\\b', 'c:/a', 'a\0', 'a'.repeat(513)];
  expect([...safe, ...unsafe].filter(safeEntryName)).toEqual(safe);
});

/** Where the archive's directory tells of an entry. */
function directoryEntry(bytes: Uint8Array, name: string): number {
  return Buffer.from(bytes).lastIndexOf(name) - 46;
}

/** A good archive whose directory declares another size for its picture. */
function withDeclaredSize(size: number): Uint8Array {
  const bytes = archive({ 'assets/images/a.png': strToU8('a'.repeat(1000)) });
  new DataView(bytes.buffer).setUint32(directoryEntry(bytes, 'assets/images/a.png') + 24, size, true);
  return bytes;
}

test('an entry that unpacks to more than it declares is refused, and so is one that is too large', async () => {
  expect(await refusalOf(withDeclaredSize(1000))).toBe('was read');
  for (const size of [0, 999, 1001]) {
    expect(await refusalOf(withDeclaredSize(size))).toBe(
      'not a readable .pellu archive. The file is damaged or incomplete. Download or copy it again.',
    );
  }
  expect(await refusalOf(withDeclaredSize(2 ** 29 + 1))).toBe(
    'refused: a file inside the package is too large (assets/images/a.png)',
  );
});

test('a sound file of another kind is not called damaged', async () => {
  expect(await refusalOf(strToU8('<svg xmlns="http://www.w3.org/2000/svg"/>'))).toMatch(
    /^not a design package/,
  );
});

test('an archive of more than 20,000 entries is refused', async () => {
  const pictures = Array.from(
    { length: 19_999 },
    (_, index) => [`thumbnails/${index}`, new Uint8Array()] as const,
  );
  const bytes = writePackage({ ...samplePackage(), thumbnails: new Map(pictures) });
  expect(await refusalOf(bytes)).toBe('refused: too many files inside the package');
});

test('a cut or changed archive is refused, wherever the damage is', async () => {
  const photo = sampleAsset('a photo with words that hardly repeat');
  const bytes = writePackage(samplePackage(sampleDocument([[]]), [photo]));
  const refused = /^(?:not a readable .pellu archive\. .+|(?:manifest|document).json missing|refused: .+)$/;
  for (let length = 0; length < bytes.length; length += 7) {
    expect(await refusalOf(bytes.subarray(0, length))).toMatch(refused);
  }
  const at = Buffer.from(bytes).indexOf(photo[0]) + photo[0].length + 3;
  bytes[at]! ^= 0x10;
  expect(await refusalOf(bytes)).toMatch(refused);
});
