import fs from 'node:fs';
import path from 'node:path';
import { expect, test, vi } from 'vitest';
import type { LibraryRow, LostFiles, SaveResult } from '@vantelle/host-bridge';
import type { ResolvedDocument } from '@vantelle/design-format';
import { deleteManyQuestion } from './delete-designs.ts';
import { testHost, withElements } from '../test-host.ts';
import { pressing } from '../../harness/given-answers.ts';

const PIXEL = new Uint8Array(Buffer.from('iVBORw0KGgo=', 'base64'));

test('a design is made, saved with its pictures as package paths, and opened with addresses', async () => {
  const host = await testHost();
  const { id } = await host.desktop.call<{ id: string }>('design:create', {
    name: 'Card',
    width: 500,
    height: 700,
  });
  const { ref } = await host.vault.addAsset(id, PIXEL, { ext: 'png' });
  host.vault.updateDocument(id, withElements(host, id, { type: 'image', src: ref }));

  const open = await host.desktop.call<ResolvedDocument>('vault:open', id);
  const [picture] = open.pages[0]!.elements;
  expect(picture!.src).toMatch(/^pellu:\/\/vault\/assets\/.*\.png$/);
  expect(open).toMatchObject({ id, controlIconBase: 'pellu://app/icons', origin: 'local' });
  expect(open).not.toHaveProperty('missingAssets');

  const saved = await host.desktop.call<SaveResult>('vault:save', id, open);
  expect(saved.saved).toBe(true);
  const stored = host.vault.get(id)!.document;
  expect(stored.pages[0]!.elements[0]!.src).toBe(ref);
  expect(stored).not.toHaveProperty('fontUrls');
});

test('a design that is made with its pages has them from the start, or isn’t there at all', async () => {
  const host = await testHost();
  const { url } = await host.desktop.call<{ url: string }>('asset:add-bytes', null, PIXEL, 'png', 'a.png');
  const create = (pages: unknown) =>
    host.desktop.call<{ id: string }>('design:create', { name: 'Mug', width: 50, height: 70, pages });
  const elements = [{ type: 'image', src: url }];
  const { id } = await create([{ page_num: 1, elements, background: null, backgroundImage: null }]);
  const src = host.vault.get(id)!.document.pages[0]!.elements[0]!.src as string;
  expect(src).toMatch(/^assets\/.*\.png$/);
  expect(host.vault.listAssets({ orphansOnly: true })).toEqual([]);
  await expect(create('none')).rejects.toThrow('no pages');
  expect(host.vault.count()).toBe(1);
});

test('words and links that read like the address of a stored file are saved and opened as they were typed', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 100, height: 100 });
  const { ref } = await host.vault.addAsset(id, PIXEL, { ext: 'png' });
  host.vault.updateDocument(id, withElements(host, id, { type: 'image', src: ref }));
  const [picture] = (await host.desktop.call<ResolvedDocument>('vault:open', id)).pages[0]!.elements;
  const src = String(picture!.src);
  const words = [src, ref, `see ${src}`].map((text) => ({ type: 'textbox', text, qtvLink: text }));
  const document = withElements(host, id, { type: 'image', src }, ...words);
  const { pages, ...facts } = document;
  const asText = new TextEncoder().encode(JSON.stringify({ ...facts, pages }));
  for (const sent of [document, asText]) {
    expect(await host.desktop.call('vault:save', id, sent)).toMatchObject({ saved: true });
    expect(host.vault.get(id)!.document.pages[0]!.elements).toEqual([{ type: 'image', src: ref }, ...words]);
    const open = await host.desktop.call<ResolvedDocument>('vault:open', id);
    expect(open.pages[0]!.elements).toEqual([{ type: 'image', src }, ...words]);
  }
});

test('a save names the files that the library has lost', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 100, height: 100 });
  const { ref, hash } = await host.vault.addAsset(id, PIXEL, { ext: 'png' });
  host.vault.updateDocument(id, withElements(host, id, { type: 'image', src: ref }));
  const open = await host.desktop.call<ResolvedDocument>('vault:open', id);
  const save = () => host.desktop.call<LostFiles>('vault:save', id, open);
  const place = host.vault.fileOf(hash)!;
  for (const lose of [() => fs.truncateSync(place, 9), () => fs.rmSync(place)]) {
    expect(await save()).not.toHaveProperty('lost');
    lose();
    expect((await save()).lost).toEqual([open.pages[0]!.elements[0]!.src]);
    await host.vault.addAsset(id, PIXEL, { ext: 'png' });
  }
});

test('a photo that arrives after its design isn’t missing any more', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 100, height: 100 });
  const { ref, hash } = await host.vault.addAsset(id, PIXEL, { ext: 'png' });
  host.vault.updateDocument(id, withElements(host, id, { type: 'image', src: ref }));
  const place = host.vault.fileOf(hash)!;
  await host.vault.removeAsset(hash, { force: true });
  const missing = () => host.desktop.call('files:missing', [ref, 'https://shop.example/photo.jpg']);
  expect(await missing()).toContain(ref);
  fs.writeFileSync(place, PIXEL.subarray(1));
  expect(await missing()).toContain(ref);
  fs.writeFileSync(place, PIXEL);
  expect(await missing()).toEqual(['https://shop.example/photo.jpg']);
  expect(host.vault.designsUsing(hash)).toMatchObject([{ id }]);
});

test('what is on the screen can be kept as a new design when the folder of the old one has gone', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 100, height: 100 });
  const { ref } = await host.vault.addAsset(id, PIXEL, { ext: 'png' });
  const document = withElements(host, id, { type: 'image', src: ref });
  fs.rmSync(path.join(host.vault.root, 'designs', id), { recursive: true });
  const saved = await host.desktop.call<{ id: string }>('design:save-as', id, document, { name: 'Kept' });
  const stored = host.vault.get(saved.id)!.document;
  expect(stored).toMatchObject({ name: 'Kept', pages: [{ elements: [{ src: ref }] }] });
});

test('a picture that has gone from the library is reported, never blocks a save, and can be taken out', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 100, height: 100 });
  const { ref, hash } = await host.vault.addAsset(id, PIXEL, { ext: 'png' });
  host.vault.updateDocument(id, withElements(host, id, { type: 'image', src: ref }, { type: 'rect' }));
  const open = await host.desktop.call<ResolvedDocument>('vault:open', id);
  fs.rmSync(host.vault.fileOf(hash)!);

  expect(await host.desktop.call('vault:save', id, open)).toMatchObject({ saved: true });
  expect((await host.desktop.call<ResolvedDocument>('vault:open', id)).missingAssets).toEqual([ref]);
  expect(await host.desktop.call('design:drop-missing', id)).toEqual({ dropped: 1, cleared: 0 });
  expect(host.vault.get(id)!.document.pages[0]!.elements).toEqual([{ type: 'rect' }]);
});

test('a picture that could not be downloaded counts as missing, and can be taken out', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 100, height: 100 });
  const src = 'https://shop.example/photo.jpg';
  const words = 'https://shop.example';
  const title = { type: 'textbox', text: words };
  host.vault.updateDocument(id, withElements(host, id, { type: 'image', src }, title));
  expect((await host.desktop.call<ResolvedDocument>('vault:open', id)).missingAssets).toEqual([src]);
  expect(await host.desktop.call('design:drop-missing', id)).toEqual({ dropped: 1, cleared: 0 });
  expect(host.vault.get(id)!.document.pages[0]!.elements).toEqual([title]);
});

test('a document with an address of another place is refused; a design that is gone is not saved', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 100, height: 100 });
  const document = withElements(host, id, { type: 'image', src: 'pellu://app/icons/x.png' });
  await expect(host.desktop.call('vault:save', id, document)).rejects.toThrow('1 unresolved shell URL(s)');
  await expect(host.desktop.call('design:save-as', id, document, { name: 'New' })).rejects.toThrow(
    'unresolved',
  );
  expect(host.vault.count()).toBe(1);
  host.vault.remove(id);
  expect(
    await host.desktop.call(
      'vault:save',
      id,
      withElements({ ...host }, host.vault.createDesign({ width: 1, height: 1 }).id),
    ),
  ).toEqual({ saved: false, bytes: 0 });
});

test('a story is listed with the pixels that people know it by, also one that an older version stored', async () => {
  const host = await testHost();
  const create = (more: object): Promise<{ id: string }> =>
    host.desktop.call('design:create', { width: 540, height: 960, ...more });
  await create({ screen: { width: 540, height: 960 } });
  await create({ screen: { width: 1080, height: 1920 } });
  await create({});
  const rows = await host.desktop.call<LibraryRow[]>('vault:list', '', {});
  expect(rows.map(({ width, height }) => `${width} × ${height}`).toSorted()).toEqual([
    '1080 × 1920',
    '1080 × 1920',
    '540 × 960',
  ]);
});

test('a list is paged, scoped by collection and studio, and searched', async () => {
  const host = await testHost();
  const ids = ['Ant', 'Bee', 'Cat'].map(
    (name) => host.vault.createDesign({ name, width: 10, height: 10 }).id,
  );
  const names = async (...args: unknown[]) =>
    (await host.desktop.call<LibraryRow[]>('vault:list', ...args)).map(({ name }) => name);
  const { id: collectionId } = await host.desktop.call<{ id: string }>('collections:create', 'Pets', {
    designIds: [ids[2], 'no_such_design'],
  });
  expect(await names('', { sort: 'name' })).toEqual(['Ant', 'Bee', 'Cat']);
  expect(await names('', { sort: 'name', limit: 1, offset: 1 })).toEqual(['Bee']);
  expect(await names('bee', {})).toEqual(['Bee']);
  expect(await names('', { collectionId })).toEqual(['Cat']);
  expect(await names('', { collectionId: 'col_unknown' })).toEqual([]);
  expect(await names('', { uncollected: true, sort: 'name' })).toEqual(['Ant', 'Bee']);
  expect(await names('', { madeWith: 'video' })).toEqual([]);
  expect(await host.desktop.call('vault:count', '', { uncollected: true })).toBe(2);
});

test('deleting asks first and takes the designs out of their collections', async () => {
  const host = await testHost();
  const ids = ['One', 'Two'].map((name) => host.vault.createDesign({ name, width: 10, height: 10 }).id);
  await host.desktop.call('collections:create', 'Both', { designIds: ids });
  host.questions.askInApp = pressing(/^Cancel$/);
  expect(await host.desktop.call('design:delete-many', ids)).toEqual({ removed: 0 });
  host.questions.askInApp = pressing(/^Delete/);
  expect(await host.desktop.call('design:delete-many', [ids[0], ids[0], 'gone'])).toEqual({ removed: 1 });
  expect(await host.desktop.call('collections:list')).toMatchObject([
    { designIds: [ids[1]], designCount: 1 },
  ]);
});

test('a design whose files are damaged says so when it is opened, and can be deleted', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ name: 'Card', width: 10, height: 10 });
  fs.writeFileSync(path.join(host.vault.root, 'designs', id, 'document.json'), '{');
  await expect(host.desktop.call('vault:open', id)).rejects.toThrow('“Card” can’t be opened: its files');
  await expect(host.desktop.call('vault:open', 'gone')).rejects.toThrow('design gone not found');
  const read = vi.spyOn(fs, 'readFileSync').mockImplementation(() => {
    throw Object.assign(new Error('EIO'), { code: 'EIO' });
  });
  const opening = host.desktop.call('vault:open', id);
  await expect(opening).rejects.not.toThrow('delete the design');
  read.mockRestore();
  host.questions.askInApp = pressing(/^Delete/);
  expect(await host.desktop.call('design:delete', id)).toMatchObject({ removed: true });
});

test('nobody is advised to delete a design because the whole library has moved away', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ name: 'Card', width: 10, height: 10 });
  const elsewhere = `${host.vault.root}-moved`;
  fs.renameSync(host.vault.root, elsewhere);
  await expect(host.desktop.call('vault:open', id)).rejects.toThrow('no longer at its place');
  fs.renameSync(elsewhere, host.vault.root);
  expect(await host.desktop.call('vault:open', id)).toMatchObject({ name: 'Card' });
});

test.each([
  ['design', 'document.json', { formatVersion: 2 }],
  ['design', 'manifest.json', { formatVersion: 2 }],
  ['video', 'document.json', { timeline: { schema: 'vantelle.video.v2', tracks: [] } }],
  ['collage', 'document.json', { collage: { schema: 'vantelle.collage.v10', items: [{ kind: 'clock' }] } }],
])('a %s of a newer version, by its %s, asks for an update and stays as it is', async (kind, name, news) => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ name: 'Card', width: 10, height: 10 });
  const opened = await host.desktop.call<ResolvedDocument>('vault:open', id);
  const file = path.join(host.vault.root, 'designs', id, name);
  const stored = { ...(JSON.parse(fs.readFileSync(file, 'utf8')) as object), ...news };
  fs.writeFileSync(file, JSON.stringify(stored));
  await expect(host.desktop.call('vault:open', id)).rejects.toThrow(
    `“Card” can’t be opened: this ${kind} was saved by a newer version`,
  );
  expect(JSON.parse(fs.readFileSync(file, 'utf8'))).toEqual(stored);
  if (name === 'manifest.json') return;
  // A window that has had it open since before doesn't save over it, either.
  const { apart } = await host.desktop.call<SaveResult>('vault:save', id, opened);
  expect(JSON.parse(fs.readFileSync(file, 'utf8'))).toEqual(stored);
  expect(await host.desktop.call('vault:open', apart!.id)).toMatchObject({ name: 'Card (other version)' });
});

test('a picture pasted from a design that is deleted stays with the unsaved one that has it now', async () => {
  const host = await testHost();
  const [from, to] = [1, 2].map(() => host.vault.createDesign({ width: 10, height: 10 }).id) as [
    string,
    string,
  ];
  const { ref } = await host.vault.addAsset(from, PIXEL, { ext: 'png' });
  const unsaved = withElements(host, to, { type: 'image', src: ref });
  await host.desktop.call('recovery:write', to, unsaved);
  host.questions.askInApp = pressing(/^Delete/);
  await host.desktop.call('design:delete-many', [from]);
  await host.desktop.call('vault:save', to, unsaved);
  expect(await host.desktop.call('vault:open', to)).not.toHaveProperty('missingAssets');
});

test('what another computer has made of a design stays when the design is deleted', async () => {
  const host = await testHost();
  const ids = ['One', 'Two'].map((name) => host.vault.createDesign({ name, width: 10, height: 10 }).id);
  for (const id of ids) {
    const folder = path.join(host.vault.root, 'designs', id);
    fs.copyFileSync(path.join(folder, 'document.json'), path.join(folder, 'document (Ann’s copy).json'));
  }
  host.questions.askInApp = pressing(/^Delete/);
  await host.desktop.call('design:delete', ids[0]);
  await host.desktop.call('design:delete-many', [ids[1]]);
  expect(host.vault.list({ sort: 'name' }).map(({ name }) => name)).toEqual([
    'One (other version)',
    'Two (other version)',
  ]);
});

test('the question names at most eight designs and five products', () => {
  const names = Array.from({ length: 9 }, (_, index) => `D${index + 1}`);
  const { message, detail, buttons } = deleteManyQuestion(names, ['P1', 'P2', 'P3', 'P4', 'P5', 'P6']);
  expect(message).toBe('Delete these 9 designs?');
  expect(buttons).toEqual(['Cancel', 'Delete 9 designs']);
  expect(detail).toContain('“D8” and 1 more.\n\n');
  expect(detail).toContain('the artwork of 6 products: P1, P2, P3, P4, P5…. Those will be kept');
  expect(deleteManyQuestion(['Card'], []).buttons).toEqual(['Cancel', 'Delete']);
});

test.each([
  [{ width: 0, height: 5 }, 'A width and height are required.'],
  [{ width: 20001, height: 5 }, 'Maximum canvas is 20000 × 20000 pixels.'],
])('a new design of %o is refused', async (options, message) => {
  const host = await testHost();
  await expect(host.desktop.call('design:create', options)).rejects.toThrow(message);
});

test('the profile is a name for this computer', async () => {
  const host = await testHost();
  expect(await host.desktop.call('auth:session')).toBeNull();
  await expect(host.desktop.call('auth:signIn', '  ')).rejects.toThrow('A name is required.');
  const first = await host.desktop.call<{ userId: string }>('auth:signIn', ' Anna ');
  expect(await host.desktop.call('auth:signIn', 'Anna B')).toMatchObject({
    userId: first.userId,
    displayName: 'Anna B',
  });
  await host.desktop.call('auth:sign-out');
  expect(await host.desktop.call('auth:session')).toBeNull();
  expect(fs.readdirSync(host.vault.root).filter((name) => name.includes('profile'))).toEqual([]);
});
