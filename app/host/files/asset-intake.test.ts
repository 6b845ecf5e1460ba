import fs from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';
import { expect, test, vi } from 'vitest';
import type { Page } from '@vantelle/desktop';
import { fakeDesktop } from '@vantelle/desktop/fake';
import type { StoredFiles, StoredPicture } from '@vantelle/host-bridge';
import { openVault, temporaryFolder } from '@vantelle/vault/test-library';
import { intakeHandlers } from './asset-intake.ts';
import type { HostContext } from '../../base/context.ts';
import { readPicture } from '../ai/read-picture.ts';
import { readDrawings } from '../test-host.ts';

const MB = 1024 * 1024;
/** How files of these kinds begin. */
const HEADS: Record<string, string> = {
  '.png': '\x89PNG\r\n',
  '.jpg': '\xFF\xD8\xFF',
  '.svg': '<?xml version="1.0"?>\n<!DOCTYPE svg [<!ENTITY path "M0 0h9v9">]>\n<svg>',
  '.ttf': '\0\x01\0\0\0\0',
  '.otf': 'OTTO\0\0',
  '.mp4': '\0\0\0\x18ftyp',
  '.mov': '\0\0\0\x18ftyp',
  '.mp3': 'ID3',
};

function start() {
  const desktop = Object.assign(fakeDesktop(), { startWorker: readDrawings });
  const vault = openVault();
  const folder = temporaryFolder();
  const host = { desktop, vault } as unknown as HostContext;
  for (const [channel, handler] of Object.entries(intakeHandlers(host)))
    desktop.handle(channel, handler as (...args: unknown[]) => unknown);
  const { id } = vault.createDesign({ width: 5, height: 5 });
  /** A file on the computer; a size makes it that long without writing all of it. */
  const file = (name: string, content: string | number = name): string => {
    const at = path.join(folder, name);
    const kind = path.extname(name).toLowerCase();
    const head = HEADS[kind] ?? '';
    const end = kind === '.svg' ? '</svg>' : '';
    const length = typeof content === 'number' && end ? content - head.length - end.length : 0;
    const inside = typeof content === 'string' ? content : ' '.repeat(length);
    fs.writeFileSync(at, head + inside + end, 'latin1');
    if (typeof content === 'number') fs.truncateSync(at, content);
    return at;
  };
  const choose = (...files: string[]) => void desktop.dialogAnswers.push(files);
  return { desktop, vault, id, file, choose, sources: () => vault.listAssets().map(({ source }) => source) };
}

test('of several chosen files each is stored or refused by itself, up to the most that were asked for', async () => {
  const { desktop, id, file, choose } = start();
  choose(file('a.png'), file('big.jpg', 81 * MB), file('c.SVG'), file('d.png'));
  const options = { multiple: true, max: 3 };
  const answer = await desktop.call<StoredFiles<StoredPicture>>('image:add', id, options);
  expect(answer).toMatchObject({
    files: [
      { name: 'a.png', mime: 'image/png', shared: false, bytes: 11 },
      { name: 'c.SVG', mime: 'image/svg+xml' },
    ],
    refused: [{ name: 'big.jpg', why: 'big.jpg is 81.0MB — the limit is 80MB' }],
    over: 4,
  });
  expect(answer.files[0]!.url).toMatch(/^pellu:\/\/vault\/.*\.png$/);
  expect(await desktop.call('image:add', id)).toBeNull();
  await expect(desktop.call('image:add', id, { paths: [file('big.jpg', 81 * MB)] })).rejects.toThrow(
    '81.0MB',
  );
});

test('files for later are used by no design; one that has gone meanwhile is refused in words', async () => {
  const { desktop, vault, id, file, choose } = start();
  const gone = file('gone.png');
  choose(file('a.png'), gone);
  fs.rmSync(gone);
  const options = { multiple: true, forLater: true };
  expect(await desktop.call('image:add', id, options)).toMatchObject({
    files: [{ name: 'a.png' }],
    refused: [{ name: 'gone.png', why: 'gone.png is no longer there' }],
  });
  expect(vault.listAssets()).toMatchObject([{ name: 'a.png', usedBy: 0 }]);
});

test('a clip that the library knows keeps its name, whatever the file is called', async () => {
  const { desktop, id, file, choose } = start();
  choose(file('First.MOV', 'clip'));
  expect(await desktop.call('video:add', id)).toMatchObject({ name: 'First.MOV', mime: 'video/quicktime' });
  const paths = [file('second.mp4', 'clip'), file('notes.txt'), file('broken.webm'), file('none.m4v', '')];
  expect(await desktop.call('video:add', id, { multiple: true, paths })).toMatchObject({
    files: [{ name: 'First.MOV', mime: 'video/mp4' }],
    refused: [
      { why: 'notes.txt is no clip that can be read (MP4, WebM, MOV, M4V or GIF)' },
      { why: expect.stringContaining('broken.webm is no clip') },
      { why: 'none.m4v is empty' },
    ],
  });
});

test('shapes and sounds have their own limits', async () => {
  const { desktop, id, file, choose, sources } = start();
  choose(file('star.svg', 2 * MB));
  expect(await desktop.call('shape:add', id)).toMatchObject({ name: 'star' });
  choose(file('large.svg', 2 * MB + 1));
  await expect(desktop.call('shape:add', id)).rejects.toThrow('large.svg is over 2MB — too complex');
  const photo = file('photo.png');
  const renamed = path.join(path.dirname(photo), 'photo.svg');
  fs.copyFileSync(photo, renamed);
  choose(renamed);
  await expect(desktop.call('shape:add', id)).rejects.toThrow('photo.svg is no SVG drawing');
  // The window can have it added as a picture, without another dialog.
  choose(renamed);
  const { refused } = (await desktop.call('shape:add', id, { multiple: true })) as StoredFiles<unknown>;
  expect(path.basename(refused[0]!.asImage!)).toBe('photo.svg');
  choose(renamed);
  expect(await desktop.call('image:add', id)).toMatchObject({ mime: 'image/png' });
  choose(file('song.mp3'));
  expect(await desktop.call('audio:add', id)).toMatchObject({ name: 'song', mime: 'audio/mpeg', bytes: 11 });
  choose(file('song.mid'));
  await expect(desktop.call('audio:add', id)).rejects.toThrow('song.mid is a MIDI file, which can’t be read');
  expect(sources().toSorted()).toEqual(['shape', 'upload', 'upload']);
});

test('what no program could show or play is refused with the reason', async () => {
  const { desktop, vault, id, file } = start();
  const add = (channel: string, ...paths: string[]) =>
    desktop.call<StoredFiles<unknown>>(channel, id, { multiple: true, paths });
  const broken = file('broken.svg', '<path');
  const entities = file('old.svg', '<path d="&path;"/>');
  const why = /^broken\.svg is a broken SVG drawing \(.+\)$/;
  for (const channel of ['image:add', 'shape:add']) {
    const { files, refused } = await add(channel, broken, entities);
    expect([files.length, refused]).toEqual([1, [{ name: 'broken.svg', why: expect.stringMatching(why) }]]);
  }
  await expect(desktop.call('asset:add-bytes', id, fs.readFileSync(broken), 'svg', 'x.svg')).rejects.toThrow(
    'x.svg is a broken',
  );
  const text = path.join(path.dirname(broken), 'text.mp3');
  fs.writeFileSync(text, 'Nur Wörter, kein Lied.');
  const frames = path.join(path.dirname(broken), 'bare.mp3');
  fs.writeFileSync(frames, Buffer.from('0000fffb9064', 'hex'));
  const noise = path.join(path.dirname(broken), 'noise.wav');
  fs.writeFileSync(noise, 'RIFX0000WAVEfmt \xff\xfb', 'latin1');
  expect(await add('audio:add', text, noise, frames)).toMatchObject({
    files: [{ name: 'bare' }],
    refused: ['text.mp3', 'noise.wav'].map((name) => ({
      why: expect.stringContaining(`${name} is no sound`),
    })),
  });
  // The drawing as a picture and as a shape, and the song.
  expect(vault.listAssets()).toHaveLength(3);
});

test('fonts beside one that is too large come into the library', async () => {
  const { desktop, vault, file } = start();
  const font = file('Mine.ttf');
  const [added] = await desktop.call<{ family: string }[]>('fonts:add', [file('read me.txt'), font]);
  expect(added).toMatchObject({ name: 'Mine', source: 'upload', shared: false });
  expect(await desktop.call('fonts:add', [font])).toEqual([{ ...added, shared: true }]);
  const files = [file('huge.ttf', 31 * MB), file('Other.otf')];
  await expect(desktop.call('fonts:add', files)).rejects.toThrow(
    'huge.ttf is larger than 30MB — 1 refused, 1 added',
  );
  expect(vault.listFonts().map(({ name }) => name)).toEqual(['Mine', 'Other']);
  expect(await desktop.call('fonts:add')).toBeNull();
  await expect(desktop.call('fonts:add', [file('page.woff2', '<html>')])).rejects.toThrow('is no font');
});

test('a font whose letters no page ever finishes stays out of the library', async () => {
  const { desktop, vault, file } = start();
  let worked = 0;
  const drawn = { milliseconds: 1, width: 9, height: 9, isStated: true, picture: 'data:,' };
  const call = vi.fn<() => Promise<unknown>>(async () => drawn);
  const workTimes = async () => new Map([[1, (worked += 10_000)]]);
  const page = { closed: false, load: async () => {}, close: () => {}, call, workTimes };
  desktop.openPage = async () => page as unknown as Page;
  const [quick, endless] = [file('Quick.otf'), file('Endless.otf')];
  await desktop.call('fonts:add', [quick]);
  call.mockReturnValue(new Promise(() => {}));
  await expect(desktop.call('fonts:add', [endless])).rejects.toThrow('Endless.otf has letters that take');
  expect(vault.listFonts().map(({ name }) => name)).toEqual(['Quick']);
});

test('each font of a collection comes into the library, and a damaged one is refused', async () => {
  const { desktop, vault, file } = start();
  const font = fs.readFileSync(new URL('../../../content/assets/fonts/anton.ttf', import.meta.url));
  const head = Buffer.from('ttcf\0\x01\0\0\0\0\0\x02\0\0\0\x14\0\0\0\x14', 'latin1');
  const tables = font.readUInt16BE(4);
  for (let at = 20; at < 20 + 16 * tables; at += 16)
    font.writeUInt32BE(font.readUInt32BE(at) + head.length, at);
  const collection = Buffer.concat([head, font]).toString('latin1');
  const added = await desktop.call('fonts:add', [file('mincho.ttc', collection)]);
  expect(added).toMatchObject([{ name: 'Anton Regular' }, { name: 'Anton Regular', shared: true }]);
  const damaged = file('cut.ttc', collection.slice(0, 2000));
  await expect(desktop.call('fonts:add', [damaged])).rejects.toThrow('cut.ttc is damaged');
  const half = file('half.bin', font.toString('latin1', 0, font.length / 2));
  fs.renameSync(half, `${half}.ttf`);
  await expect(desktop.call('fonts:add', [`${half}.ttf`])).rejects.toThrow(
    'the end of half.bin.ttf is missing',
  );
  expect(vault.listFonts()).toHaveLength(1);
});

test('a drawing with two bytes a letter comes in by every door, as one that everything can read', async () => {
  const { desktop, vault, id, file } = start();
  const text =
    '\ufeff<?xml version="1.0" encoding="UTF-16"?><svg xmlns="http://www.w3.org/2000/svg"><path d="M0 0h9v9"/></svg>';
  const bytes = Buffer.from(text, 'utf16le');
  const place = file('wide.svg');
  fs.writeFileSync(place, bytes);
  await desktop.call('image:add', id, { paths: [place] });
  expect(await desktop.call('shape:add', id, { paths: [place] })).toMatchObject({ name: 'wide' });
  expect(await desktop.call('asset:add-bytes', id, bytes, 'svg', 'wide.svg')).toMatchObject({ shared: true });
  const stored = vault.listAssets().map(({ hash }) => fs.readFileSync(vault.fileOf(hash)!, 'utf8'));
  expect(stored.map((svg) => /^<\?xml version="1.0"\?><svg|^<svg/.test(svg))).toEqual([true, true]);
});

test('of a clip without its index nothing could be shown: it is refused as cut off', async () => {
  const { desktop, id, file } = start();
  const part = (name: string, content: string, size = 8 + content.length): string =>
    `\0\0\0${String.fromCharCode(size)}${name}${content}`;
  const clip = (...parts: string[]) => {
    const place = file(`clip-${parts.length}.bin`, part('ftyp', 'isom') + parts.join(''));
    fs.renameSync(place, place.replace('bin', 'mp4'));
    return place.replace('bin', 'mp4');
  };
  const cut = clip(part('mdat', 'pictures', 200));
  const whole = clip(part('mdat', 'pictures'), part('moov', 'index'));
  expect(await desktop.call('video:add', id, { multiple: true, paths: [cut, whole] })).toMatchObject({
    files: [{ name: 'clip-2.mp4' }],
    refused: [{ why: 'the end of clip-1.mp4 is missing: copy or download the file once more' }],
  });
});

test('what the window made is kept by its purpose; other kinds of files are refused', async () => {
  const { desktop, id, sources } = start();
  const add = (content: string, ext: string, purpose?: string) =>
    desktop.call('asset:add-bytes', id, new TextEncoder().encode(content), ext, ' Name ', { purpose });
  await add('GIF89a', 'GIF');
  await add('b', 'svg', 'recolour');
  await add('c', 'png', 'texture');
  expect(sources().toSorted()).toEqual(['generated', 'texture', 'upload']);
  await expect(add('d', 'bmp')).rejects.toThrow('unsupported type bmp');
  await expect(desktop.call('sprite:store', id, new Uint8Array(), 'x')).rejects.toThrow('empty sprite sheet');
  await expect(desktop.call('asset:add-bytes', 'gone', Buffer.from('GIF89a'), 'gif')).rejects.toThrow(
    'no longer in the library',
  );
});

test('a picture of the library is linked by its hash, never by a path', async () => {
  const { desktop, vault, id } = start();
  const other = vault.createDesign({ width: 5, height: 5 }).id;
  const { hash } = await vault.addAsset(other, new Uint8Array(3), { ext: 'png' });
  const linked = { mime: 'image/png', ref: expect.stringContaining(`${hash}.png`) };
  expect(await desktop.call('asset:use', id, hash)).toMatchObject(linked);
  expect(vault.designsUsing(hash)).toHaveLength(2);
  for (const wrong of ['f'.repeat(64), '../vault.db', `${hash}.png`])
    await expect(desktop.call('asset:use', id, wrong)).rejects.toThrow('no longer in the library');
});

test('a copied picture file comes before its icon on the clipboard', async () => {
  const { desktop, file } = start();
  const { default: sharp } = await import('sharp');
  const picture = (width: number, height: number) =>
    sharp({ create: { width, height, channels: 3, background: 'red' } });
  expect(await desktop.call('clipboard:image')).toBeNull();
  const bitmap = new Uint8Array(await picture(30, 20).png().toBuffer());
  desktop.copied = { picture: bitmap };
  expect(await desktop.call('clipboard:image')).toEqual({ bytes: bitmap, ext: 'png', width: 30, height: 20 });
  const photo = file('photo.jpeg');
  await picture(8, 6).jpeg().withMetadata({ orientation: 6 }).toFile(photo);
  desktop.copied.file = photo;
  const copied = { ext: 'jpg', width: 6, height: 8, name: 'photo.jpeg' };
  expect(await desktop.call('clipboard:image')).toMatchObject(copied);
  desktop.copied = { otherPicture: new Uint8Array(await picture(7, 5).webp().toBuffer()) };
  expect(await desktop.call('clipboard:has-image')).toBe(true);
  expect(await desktop.call('clipboard:image')).toMatchObject({ ext: 'webp', width: 7, height: 5 });
  const phone = file('phone.bin', '\0\0\0\x1cftypheic');
  desktop.copied = { picture: bitmap, file: phone };
  await expect(desktop.call('clipboard:image')).rejects.toThrow('phone.bin is a HEIC photo');
  expect(await desktop.call('clipboard:has-image')).toBe(true);
  desktop.copied = { picture: bitmap, file: file('notes.txt') };
  expect(await desktop.call('clipboard:image')).toMatchObject({ ext: 'png', width: 30 });
});

test('a photo for print that names no inks comes in the colours of screens, chosen or dropped', async () => {
  const { desktop, vault, id, file } = start();
  const colour = sharp({ create: { width: 16, height: 8, channels: 3, background: '#e03020' } });
  const photo = await colour.toColourspace('cmyk').jpeg().toBuffer();
  const place = file('inked.jpg');
  fs.writeFileSync(place, photo);
  for (const adding of [
    desktop.call<StoredPicture>('image:add', id, { paths: [place] }),
    desktop.call<StoredPicture>('asset:add-bytes', id, new Uint8Array(photo), 'jpg', 'dropped.jpg'),
  ]) {
    const { url } = await adding;
    const stored = sharp(path.join(vault.root, new URL(url).pathname));
    expect((await stored.metadata()).space).toBe('srgb');
    const { channels } = await stored.stats();
    expect(channels.map(({ mean }) => Math.round(mean / 32))).toEqual([7, 1, 1]);
  }
});

test('a WebP photo that lies on its side in its file comes upright, and any other as it is', async () => {
  const { desktop, vault, id } = start();
  const left = { create: { width: 4, height: 8, channels: 3, background: '#0000ff' } } as const;
  const photo = sharp({ create: { width: 16, height: 8, channels: 3, background: '#ff0000' } }).composite([
    { input: left, left: 0, top: 0 },
  ]);
  const add = async (webp: Buffer): Promise<Buffer> => {
    const { url } = await desktop.call<StoredPicture>(
      'asset:add-bytes',
      id,
      new Uint8Array(webp),
      'webp',
      'a',
    );
    return fs.readFileSync(path.join(vault.root, new URL(url).pathname));
  };
  for (const lossless of [true, false]) {
    const lying = photo.clone().withMetadata({ orientation: 6 }).withIccProfile('p3');
    const added = await add(await lying.webp({ lossless }).toBuffer());
    // Without it, a screen would show paler colours than the photo has.
    expect((await sharp(added).metadata()).icc?.length).toBeGreaterThan(0);
    const { data, info } = await sharp(added).raw().toBuffer({ resolveWithObject: true });
    expect([info.width, info.height, data[0]! < 60, data.at(-3)! > 200]).toEqual([8, 16, true, true]);
  }
  const plain = await photo.clone().webp().toBuffer();
  expect(await add(plain)).toEqual(plain);
});

test('a small file that would be a huge picture is refused by every door', async () => {
  const { desktop, vault, id, file } = start();
  const size = Buffer.from(Uint16Array.of(30_000, 20_000).buffer).toString('latin1');
  const gif = `GIF89a${size}\x80\0\0\0\0\0\xff\xff\xff,\0\0\0\0${size}\0\x02\x02\x4c\x01\0;`;
  const bytes = Buffer.from(gif, 'latin1');
  const doors = [
    () => desktop.call('asset:add-bytes', id, bytes, 'gif', 'sky.gif'),
    () => desktop.call('image:add', id, { paths: [file('sky.gif', gif)] }),
    () => desktop.call('video:add', id, { paths: [file('sky.gif', gif)] }),
    () => readPicture({ data: bytes.toString('base64'), name: 'sky.gif' }),
  ];
  for (const add of doors) await expect(add()).rejects.toThrow('sky.gif is 30,000 × 20,000 pixels large');
  expect(vault.listAssets()).toEqual([]);
});

test('what no page could show stays out of the library: a cut-off picture, and a text that is called one', async () => {
  const { desktop, vault, id, file } = start();
  const jpeg = '\xff\xd8\xff\xe0\0\x04ab\xff\xda\0\x02pixels';
  const png = '\x89PNG\r\n\x1a\n\0\0\0\x01IHDR_crc!';
  const ends = { jpeg: '\xff\xd9', png: '\0\0\0\0IENDcrc!' };
  const add = (content: string, ext: string) =>
    desktop.call('asset:add-bytes', id, Buffer.from(content, 'latin1'), ext, `leaf.${ext}`);
  const cutOff = /the end of leaf\.\w+ is missing/;
  await expect(add(jpeg, 'jpg')).rejects.toThrow(cutOff);
  await expect(add(png, 'png')).rejects.toThrow(cutOff);
  await expect(add('Dear Nora', 'png')).rejects.toThrow('leaf.png is no picture');
  // Phones' photos often get another name on their way.
  const phone = add('\0\0\0\x1cftypheic', 'jpg');
  await expect(phone).rejects.toThrow('leaf.jpg is a HEIC photo, which can’t be read here: save it as JPEG');
  const chosen = file('leaf.bin', jpeg);
  await expect(desktop.call('image:add', id, { paths: [chosen] })).rejects.toThrow('the end of leaf.bin');
  expect(vault.listAssets()).toEqual([]);
  await add(jpeg + ends.jpeg, 'jpg');
  await add(png + ends.png, 'png');
  expect(vault.listAssets()).toHaveLength(2);
});
