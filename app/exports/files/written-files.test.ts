import fs from 'node:fs';
import promises from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';
import { crc32 } from 'node:zlib';
import sharp from 'sharp';
import { afterAll, expect, test, vi } from 'vitest';
import { writeFinishedFile } from './finished-file.ts';
import { stampDpi } from '../stamp-dpi.ts';
import { removeUnfinished } from './unfinished.ts';

const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'written-files-'));
afterAll(() => fs.rmSync(folder, { recursive: true }));

const dot = sharp({ create: { width: 1, height: 1, channels: 3, background: 'red' } });
const bare = await dot.clone().png().toBuffer();

/** Name, length and whether the check sum is right, for each chunk. */
function chunksOf(png: Buffer): [string, number, boolean][] {
  const chunks: [string, number, boolean][] = [];
  for (let at = 8; at < png.length;) {
    const length = png.readUInt32BE(at);
    const sum = png.readUInt32BE(at + 8 + length);
    const name = png.toString('latin1', at + 4, at + 8);
    chunks.push([name, length, sum === crc32(png.subarray(at + 4, at + 8 + length))]);
    at += 12 + length;
  }
  return chunks;
}

test('a PNG gets its resolution behind its header, once', async () => {
  const withoutOne = Buffer.concat([bare.subarray(0, 33), bare.subarray(bare.indexOf('IDAT') - 4)]);
  const stamped = Buffer.from(stampDpi(withoutOne, 300));
  expect(chunksOf(stamped).map(([name, , isRight]) => [name, isRight])).toEqual([
    ['IHDR', true],
    ['pHYs', true],
    ['IDAT', true],
    ['IEND', true],
  ]);
  expect(stamped.readUInt32BE(41)).toBe(11811);
  expect((await sharp(stamped).metadata()).density).toBe(300);
  expect(stampDpi(stamped, 72)).toBe(stamped);
});

test('a JPEG gets its resolution in its header', () => {
  const header = Buffer.from('ffd8ffe000104a46494600010100000100010000ffd9', 'hex');
  expect(Buffer.from(stampDpi(header, 300)).subarray(13, 18).toString('hex')).toBe('01012c012c');
  expect(Buffer.from(stampDpi(header, 1e6)).subarray(13, 18).toString('hex')).toBe('01ffffffff');
  expect(header[13]).toBe(0);
  for (const dpi of [0, undefined, Number.NaN]) expect(stampDpi(header, dpi)).toBe(header);
  const gif = Buffer.from('GIF89a and more than enough');
  expect(stampDpi(gif, 300)).toBe(gif);
});

test('a file is replaced by a whole one or stays, and nothing is left beside it', async () => {
  const file = path.join(folder, 'new', 'card.pdf');
  await writeFinishedFile(file, Buffer.from('one'));
  await writeFinishedFile(file, Buffer.from('two'));
  expect(fs.readFileSync(file, 'utf8')).toBe('two');
  fs.mkdirSync(path.join(folder, 'taken.pdf'));
  await expect(writeFinishedFile(path.join(folder, 'taken.pdf'), Buffer.from('x'))).rejects.toThrow();
  await expect(writeFinishedFile(path.join(file, 'in-a-file.pdf'), Buffer.from('x'))).rejects.toThrow();
  const left = new Set(fs.readdirSync(folder, { recursive: true, encoding: 'utf8' }));
  expect(left).toEqual(new Set(['new', path.join('new', 'card.pdf'), 'taken.pdf']));
});

test('a full disk is said in a sentence, and the old file stays', async () => {
  const file = path.join(folder, 'old.pdf');
  fs.writeFileSync(file, 'old');
  const full = vi
    .spyOn(promises, 'writeFile')
    .mockRejectedValueOnce(Object.assign(new Error(), { code: 'ENOSPC' }));
  await expect(writeFinishedFile(file, Buffer.from('new'))).rejects.toThrow(
    'old.pdf could not be written: the disk is full. Free some space, or choose another disk, and export again.',
  );
  full.mockRestore();
  expect(fs.readFileSync(file, 'utf8')).toBe('old');
});

test('a name may be as long as the disk allows, and two exports into one file leave a whole one', async () => {
  const file = path.join(folder, 'long', `${'春'.repeat(83)}.pdf`);
  const contents = [1, 2].map((byte) => Buffer.alloc(5e6, byte));
  await Promise.all(contents.map((bytes) => writeFinishedFile(file, bytes)));
  const written = fs.readFileSync(file);
  expect(contents.some((bytes) => bytes.equals(written))).toBe(true);
});

test('what a killed run has left half-written goes at the next start, also from a disk that comes back later', async () => {
  const notes = path.join(folder, 'notes');
  await removeUnfinished(notes);
  const [here, away] = ['here', 'away'].map((name) => path.join(folder, name)) as [string, string];
  for (const place of [here, away])
    await new Promise<void>((begun) => {
      void writeFinishedFile(path.join(place, 'film.mp4'), (beside) => {
        fs.writeFileSync(beside, 'half');
        begun();
        return new Promise(() => {}); // the run ends here
      });
    });
  fs.renameSync(away, `${away} for now`);
  await removeUnfinished(notes);
  expect(fs.readdirSync(here)).toEqual([]);
  fs.renameSync(`${away} for now`, away);
  expect(fs.readdirSync(away)).toHaveLength(1);
  await removeUnfinished(notes);
  expect([...fs.readdirSync(away), ...fs.readdirSync(notes)]).toEqual([]);
});
