/*
 * Calls the library's channels through a test host and checks lists, names, deletion, saving and
 * the copies that pages get in place of pictures. Each test has a host of its own, whose desktop
 * takes queued dialog answers and records the dialogs asked and the events sent. Answers must
 * therefore be queued before the call that asks, and events emptied before the step whose event
 * matters.
 */
import fs from 'node:fs';
import path from 'node:path';
import { crc32 } from 'node:zlib';
import type { FileRemoval, LibraryAsset, LibraryMedia, LibraryPicture } from '@vantelle/host-bridge';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { testHost, withElements, type TestHost } from '../test-host.ts';

/**
 * The hash comes from the content, so equal content is the same file and different content a new
 * one. Files belong to the design `Card` unless `null` is passed, which leaves them without a
 * user.
 */
async function withFiles() {
  const host = await testHost();
  const { id } = host.vault.createDesign({ name: 'Card', width: 10, height: 10 });
  const add = async (
    content: string,
    ext: string,
    source: string,
    name?: string,
    design: string | null = id,
  ) => (await host.vault.addAsset(design, Buffer.from(content), { ext, source, name })).hash;
  const names = async (channel: string, ...args: unknown[]) =>
    (await host.desktop.call<{ name: string | null; hash: string }[]>(channel, ...args)).map(
      ({ name, hash }) => name ?? hash,
    );
  return { host, id, add, names };
}

test('each list shows its own files, the newest first, and what belongs to a design shows in none', async () => {
  const { host, add, names } = await withFiles();
  await add('old', 'png', 'upload', 'photo');
  await add('logo', 'svg', 'shape', 'logo');
  await add('sheet', 'png', 'sprite', 'sheet');
  await add('paper', 'png', 'texture', 'paper');
  await add('mug', 'jpg', 'mockup', 'mug');
  await add('clip', 'mp4', 'upload', 'clip one');
  await add('sea', 'jpg', 'stock', 'sea');
  await add('art', 'png', 'design', 'art');
  // The sheet, paper and mug are pictures by extension, too: their source alone keeps them out.
  expect(await names('pictures:list')).toEqual(['art', 'sea', 'photo']);
  expect(await names('shapes:list')).toEqual(['logo']);
  expect(await names('clips:list')).toEqual(['clip one']);
  // This list is sorted by number of uses, not by age, so both sides are sorted before they are
  // compared. Sprites are in it, textures and mockups aren't.
  expect((await names('assets:list')).toSorted()).toEqual(
    ['art', 'clip one', 'logo', 'photo', 'sea', 'sheet'].toSorted(),
  );
  const [art, sea] = await host.desktop.call<LibraryPicture[]>('pictures:list');
  // A stock picture is reported as an upload, since pictures tell only the person's own files from
  // those of designs.
  expect(sea).toMatchObject({ source: 'upload', designs: ['Card'], url: expect.stringMatching(/^pellu:/) });
  expect(art!.source).toBe('design');
  // Added once more as a picture, the drawing is both.
  await add('logo', 'svg', 'upload');
  // Third place, after `art` and `sea` but before `photo`: adding the file again keeps its first
  // date, and also its name, though none was given this time.
  expect([await names('shapes:list'), (await names('pictures:list'))[2]]).toEqual([['logo'], 'logo']);
});

test('a file is in its lists however many others the library holds', async () => {
  const { host, add, names } = await withFiles();
  await add('small', 'png', 'upload', 'small');
  // Each has other content and so a row of its own. The small file is the oldest of 501, the first
  // that a lower limit would drop.
  for (let number = 0; number < 500; number++) await add(`larger ${number}`, 'png', 'upload');
  expect(await names('assets:list')).toContain('small');
  expect(await host.desktop.call('assets:list')).toHaveLength(501);
});

test('a sound has the one telling name that videos give it', async () => {
  const { host, id, add } = await withFiles();
  const hash = await add('sound', 'mp3', 'design');
  // Names the sound in a design's timeline. The hash within `ref` is what links that name to the
  // file.
  const nameIn = (design: string, name: string) => {
    const { document } = host.vault.get(design)!;
    const timeline = { media: [{ ref: `assets/images/${hash}.mp3`, name }] };
    host.vault.updateDocument(design, { ...document, timeline });
  };
  const name = async () => (await host.desktop.call<LibraryMedia[]>('sounds:list'))[0]!.name;
  nameIn(id, ' Waves ');
  expect(await name()).toBe('Waves');
  const other = host.vault.createDesign({ width: 1, height: 1 }).id;
  // A name as general as `audio.mp3` doesn't count against a telling one.
  nameIn(other, 'audio.mp3');
  expect(await name()).toBe('Waves');
  // Now two designs give two telling names, Waves and Rain. Neither wins, so the sound has no
  // name.
  nameIn(other, 'Rain');
  expect(await name()).toBeNull();
});

const answerWith = async (host: TestHost, button: number, work: () => Promise<unknown>): Promise<unknown> => {
  host.desktop.dialogAnswers.push(button);
  return work();
};

test('reclaiming asks, and keeps what unsaved designs use and undo may bring back', async () => {
  const { host, id, add, names } = await withFiles();
  const reclaim = () => host.desktop.call('assets:reclaim');
  // Neither file belongs to a design. The first is kept only by the recovery copy written below,
  // the second only by `files:hold`.
  const placed = await add('placed', 'png', 'upload', 'placed', null);
  const undone = await add('undone', 'png', 'upload', 'undone', null);
  const unsaved = withElements(host, id, { type: 'image', src: `assets/images/${placed}.png` });
  await host.desktop.call('recovery:write', id, unsaved);
  await host.desktop.call('files:hold', id, [undone]);
  expect(await reclaim()).toEqual({ deleted: 0, bytesFreed: 0 });
  // With nothing to delete, no question is asked at all.
  expect(host.desktop.dialogsAsked).toEqual([]);
  // These are 1.5 × 1,048,576 bytes. With the 5 bytes of `paper` that makes 1,572,869 freed, which
  // the question rounds to 1.5MB.
  await add('x'.repeat(1_572_864), 'png', 'upload', 'large', null);
  await add('paper', 'png', 'texture', undefined, null);
  expect(await answerWith(host, 0, reclaim)).toEqual({ deleted: 0, bytesFreed: 0 });
  expect(host.desktop.dialogsAsked[0]!.options).toMatchObject({
    message: 'Delete 2 unused files?',
    detail: expect.stringMatching(/^Frees 1\.5MB\. Nothing.* 1 of them is left over from textures/),
  });
  // Removes earlier events, so that the one found below can only come from this reclaim.
  host.desktop.events.length = 0;
  expect(await answerWith(host, 1, reclaim)).toEqual({ deleted: 2, bytesFreed: 1_572_869 });
  expect(host.desktop.events).toContainEqual({ event: 'files:changed', value: null });
  expect((await names('assets:list')).toSorted()).toEqual(['placed', 'undone']);
  expect(await names('assets:list', true)).toEqual([]);
});

test('a file is named, tagged, saved as it came and removed by its hash', async () => {
  const { host, add } = await withFiles();
  // A tag that holds `Ann`, then `logo`: 10 + 3 + 4 = 17 bytes. Saving must give all 17 back,
  // which shows that what a file notes about its maker isn't stripped.
  const hash = await add('ID3\x04\0\0\0\0\0\x03Annlogo', 'png', 'upload', 'Logo');
  const call = <T>(channel: string, ...args: unknown[]) => host.desktop.call<T>(channel, ...args);
  expect(await call('asset:tags', hash, ['gold'])).toEqual(['gold']);
  expect(await call('asset:tags', hash, ['Party'], { add: true })).toEqual(['gold', 'party']);
  expect(await call('picture:rename', hash, 'Logo final')).toBe(true);
  expect(await call('asset:names', [hash])).toEqual({
    [hash]: { name: 'Logo final', tags: ['gold', 'party'] },
  });

  // The first save is cancelled by `null`, the second gets a path.
  host.desktop.dialogAnswers.push(null, `${host.folder}/copy.png`);
  expect(await call('picture:save', hash, '.PNG', 'Logo: final.PNG')).toBeNull();
  expect(await call('picture:save', hash, 'webp', '')).toEqual({
    path: `${host.folder}/copy.png`,
    bytes: 17,
  });
  expect(fs.readFileSync(`${host.folder}/copy.png`, 'latin1')).toContain('Ann');
  const offered = host.desktop.dialogsAsked.map(({ options }) => (options as { fileName?: string }).fileName);
  expect(offered).toEqual(['Logo- final.png', `picture-${hash.slice(0, 8)}.webp`]);
  // What isn't a stored hash fails before any dialog opens; the word `font` comes from the
  // extension alone.
  await expect(call('picture:save', '../profile', 'ttf')).rejects.toThrow('That font is no longer');

  const remove = (options?: object) => call<FileRemoval>('picture:remove', hash, options);
  // A check only looks, a plain removal is refused because `Card` uses the file, and the text
  // `'true'` doesn't count as force.
  for (const options of [{ check: true }, {}, { force: 'true' }])
    expect(await remove(options)).toMatchObject({ removed: false, usedBy: [{ name: 'Card' }] });
  expect(await remove({ force: true })).toEqual({ removed: true, usedBy: [], bytesFreed: 17 });
  expect(await call<LibraryAsset[]>('assets:list')).toEqual([]);
});

test('a window shows a deleted file on, whatever its size and kind, until a save brings it back', async () => {
  const { host, id, add } = await withFiles();
  const files = [await add('photo', 'png', 'upload'), await add('<svg/>', 'svg', 'upload')];
  // The addresses are noted while the files are still stored, as an open window would have them.
  const addresses = files.map(
    (hash) => `pellu://vault/${path.relative(host.vault.root, host.vault.fileOf(hash)!)}`,
  );
  for (const hash of files) await host.desktop.call('picture:remove', hash, { force: true });
  const shown = await Promise.all(addresses.map((address) => host.desktop.fileFor(address)));
  expect(shown.map((file) => fs.readFileSync(file!, 'utf8'))).toEqual(['photo', '<svg/>']);
  const open = withElements(host, id, ...addresses.map((src) => ({ type: 'image', src })));
  host.desktop.events.length = 0;
  // Both files are back because the saved document uses them again.
  expect(await host.desktop.call('vault:save', id, open)).toMatchObject({ returned: 2 });
  expect(host.desktop.events).toContainEqual({ event: 'files:changed', value: null });
});

test('a list gets a small copy of a photo, made once', async () => {
  const { host, id } = await withFiles();
  const photo = await sharp({ create: { width: 960, height: 480, channels: 3, background: 'red' } })
    .jpeg()
    .toBuffer();
  const { hash } = await host.vault.addAsset(id, photo, { ext: 'jpg' });
  const [picture] = await host.desktop.call<LibraryPicture[]>('pictures:list');
  // Both requests run at once and must end in the same file.
  const [copy, again] = await Promise.all([1, 2].map(() => host.desktop.fileFor(`${picture!.url}?w=240`)));
  expect(await sharp(copy!).metadata()).toMatchObject({ width: 240, height: 120, format: 'webp' });
  expect(again).toBe(copy);
  const none = [picture!.url, `${picture!.url}?w=9999`];
  expect(await Promise.all(none.map((url) => host.desktop.fileFor(url)))).toEqual([null, null]);
  // Without its copy, the picture has to be read anew, and the damaged original can't be. Had the
  // copy stayed, it could have hidden that.
  fs.rmSync(copy!);
  fs.writeFileSync(host.vault.fileOf(hash)!, 'damaged');
  expect(await host.desktop.fileFor(`${picture!.url}?w=240`)).toBeNull();
});

test('a list shows a plain tile for a picture that would take gigabytes of memory', async () => {
  const { host, id } = await withFiles();
  const pixel = { create: { width: 1, height: 1, channels: 4, background: 'red' } } as const;
  const png = await sharp(pixel).png({ progressive: true }).toBuffer();
  // Its head says how large it is.
  png.writeUInt32BE(16_000, 16);
  png.writeUInt32BE(16_000, 20);
  // The checksum covers the changed head. Were it wrong, the file could be turned down as broken
  // before its size matters: 16,000 × 16,000 pixels at 4 bytes each are about 1GB.
  png.writeUInt32BE(crc32(png.subarray(12, 29)), 29);
  await host.vault.addAsset(id, png, { ext: 'png' });
  const [picture] = await host.desktop.call<LibraryPicture[]>('pictures:list');
  const copy = await host.desktop.fileFor(`${picture!.url}?w=240`);
  // A small copy of this square picture would be 240 × 240; 240 × 180 is the plain tile.
  expect(await sharp(copy!).metadata()).toMatchObject({ width: 240, height: 180 });
});

test('the window gets a smaller copy of a picture with very many pixels in its own size, and files get the picture', async () => {
  const { host, id } = await withFiles();
  const shownFor = async (picture: Buffer, ext: string) => {
    const { hash } = await host.vault.addAsset(id, picture, { ext });
    const pictures = await host.desktop.call<LibraryPicture[]>('pictures:list');
    const { url } = pictures.find((one) => one.hash === hash)!;
    // A hidden page gets no replacement, so what it draws for a file uses the picture itself.
    expect(await host.desktop.fileFor(url, 'hidden')).toBeNull();
    return fs.readFileSync((await host.desktop.fileFor(url))!, 'utf8');
  };
  // Stored lying down with 72 million pixels. Orientation 6 turns it by a quarter, so it is shown
  // as 6000 × 12,000.
  const create = { width: 12_000, height: 6000, channels: 3, background: 'red' } as const;
  const turned = await sharp({ create })
    .withMetadata({ orientation: 6 })
    .jpeg({ optimiseCoding: false })
    .toBuffer();
  const shown = await shownFor(turned, 'jpg');
  expect(shown).toMatch(/^<svg [^>]*width="6000" height="12000"/);
  const copy = Buffer.from(/base64,([^"]+)/.exec(shown)![1]!, 'base64');
  // The copy keeps the shape, 1 to 2, with about 16 million pixels, while the drawing around it
  // keeps the full size, so layouts don't shift.
  expect(await sharp(copy).metadata()).toMatchObject({ width: 2829, height: 5657 });

  // A GIF states its size twice, for the canvas and for the frame, with the low byte first. A few
  // bytes thus claim 600 million pixels.
  const size = Buffer.from(Uint16Array.of(30_000, 20_000).buffer).toString('latin1');
  const gif = `GIF89a${size}\x80\0\0\0\0\0\xff\xff\xff,\0\0\0\0${size}\0\x02\x02\x4c\x01\0;`;
  expect(await shownFor(Buffer.from(gif, 'latin1'), 'gif')).toMatch(
    /width="30000" height="20000".*too large to show/,
  );
});

test('what would hold up our reader or the window is neither read nor shown as it is, whatever a package calls it', async () => {
  const { host, id } = await withFiles();
  // Asks the list of all files, because the others choose by extension and would miss one called
  // `bin`.
  const addressOf = async (content: Buffer, ext: string) => {
    const { hash } = await host.vault.addAsset(id, content, { ext });
    return (await host.desktop.call<LibraryAsset[]>('assets:list')).find((one) => one.hash === hash)!.url!;
  };
  const inLists = async (address: string) => {
    const { width, height } = await sharp((await host.desktop.fileFor(`${address}?w=240`))!).metadata();
    return `${width} × ${height}`;
  };
  const drawing = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9000" height="9000"/>');
  // A drawing that is called a PNG gets no small copy: the content decides, not the extension.
  expect(await host.desktop.fileFor(`${await addressOf(drawing, 'png')}?w=240`)).toBeNull();

  // A negative height means that rows run from the top. Multiplied as it stands, it would give a
  // pixel count below any limit.
  const sizes = Buffer.from(Int32Array.of(40, 16_000, -16_000).buffer);
  const bitmap = await addressOf(Buffer.concat([Buffer.from('BM'), Buffer.alloc(12), sizes]), 'png');
  expect(await inLists(bitmap)).toBe('240 × 180');
  expect(fs.readFileSync((await host.desktop.fileFor(bitmap))!, 'utf8')).toContain('too large to show');

  const create = { width: 16, height: 16, channels: 3, background: 'red' } as const;
  const photo = await sharp({ create }).jpeg({ progressive: true }).toBuffer();
  expect(await inLists(await addressOf(photo, 'jpg'))).toBe('16 × 16');
  // From the last start-of-scan marker up to the two bytes that end the image: one whole pass of
  // the progressive photo.
  const lastPass = photo.subarray(photo.lastIndexOf(Buffer.of(0xff, 0xda)), -2);
  const endless = Buffer.concat([
    photo.subarray(0, -2),
    ...Array<Buffer>(95).fill(lastPass),
    photo.subarray(-2),
  ]);
  // Still 16 × 16 pixels, but with 95 more passes to work through, so size alone can't tell that
  // it is slow. The same photo without them was shown above.
  expect(await inLists(await addressOf(endless, 'jpg'))).toBe('240 × 180');

  const strip = await sharp({ create: { width: 10, height: 48_000, channels: 3, background: 'red' } })
    .png()
    .toBuffer();
  // Few pixels, but a very long side: both sides shrink to a tenth, 48,000 to 4800 and 10 to 1.
  expect(await inLists(await addressOf(strip, 'bin'))).toBe('1 × 4800');
});
