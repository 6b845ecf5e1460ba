import sharp from 'sharp';
import { expect, test } from 'vitest';
import { withoutNotes } from './without-notes.ts';

const bytesOf = async (photo: Blob): Promise<Buffer> => Buffer.from(await photo.arrayBuffer());

test('a photo in a link looks the same and doesn’t tell where it was taken', async () => {
  const photo = await sharp({ create: { width: 30, height: 20, channels: 3, background: '#a0522d' } })
    .withMetadata({ orientation: 6 })
    .withExifMerge({ IFD0: { Artist: 'Ann' }, IFD3: { GPSDateStamp: '2026:01:02' } })
    .withIccProfile('p3')
    .jpeg()
    .toBuffer();
  expect(photo.toString('latin1')).toMatch(/Ann[^]*2026:01:02/);
  const sent = await bytesOf(await withoutNotes(new Blob([photo])));
  expect(sent.toString('latin1')).not.toMatch(/Ann|2026/);
  const [before, after] = await Promise.all([photo, sent].map((file) => sharp(file).metadata()));
  expect(after).toMatchObject({ orientation: 6, icc: before!.icc });
  const [was, is] = await Promise.all([photo, sent].map((file) => sharp(file).rotate().raw().toBuffer()));
  expect(is!.equals(was!)).toBe(true);
});

test('a note between the parts of a picture is found, too', async () => {
  const photo = await sharp({ create: { width: 3, height: 2, channels: 3, background: '#a0522d' } })
    .jpeg()
    .toBuffer();
  const tables = photo.indexOf(Buffer.from([0xff, 0xdb]));
  const end = tables + 2 + photo.readUInt16BE(tables + 2);
  const note = Buffer.from('ÿþ\0\x05Ann', 'latin1');
  const noted = Buffer.concat([photo.subarray(0, end), note, photo.subarray(end)]);
  expect(await bytesOf(await withoutNotes(new Blob([noted])))).toEqual(photo);
});

test.each(['', 'ÿØÿ', 'no photo'])('"%s" stays as it is', async (content) => {
  const file = Buffer.from(content, 'latin1');
  expect(await bytesOf(await withoutNotes(new Blob([file])))).toEqual(file);
});
