import fs from 'node:fs';
import path from 'node:path';
import { smallCopy } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { generateCovers, storeCover } from '../../exports/covers.ts';
import { DesignMarks } from '../mockups/design-marks.ts';
import { CoverRedraw, drawCover, mayLackCover, takeCover } from './covers.ts';
import { testHost, withElements } from '../test-host.ts';

vi.mock('../../exports/covers.ts', async (original) => ({
  ...(await original<object>()),
  generateCovers: vi.fn(async () => ({ made: 1, failed: 0 })),
}));

test('listed designs without a cover of their last save get one, those on top first, and each a single try', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const host = await testHost();
  const [done, old, recent] = ['Done', 'Old', 'Recent'].map(
    (name) => host.vault.createDesign({ name, width: 9, height: 9 }).id,
  ) as [string, string, string];
  for (const id of [done, old]) {
    const cover = path.join(host.vault.root, 'thumbnails', `${id}.jpg`);
    fs.writeFileSync(cover, '');
    host.vault.setCover(id, path.relative(host.vault.root, cover));
    if (id === old) fs.utimesSync(cover, 0, 0);
  }
  const list = () => host.desktop.call('vault:list', '', { sort: 'name' });
  await list();
  expect(generateCovers).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(2000);
  await list();
  await vi.advanceTimersByTimeAsync(2000);
  const drawn = vi.mocked(generateCovers).mock.calls.map(([, ids]) => ids);
  expect(drawn).toEqual([[old], [recent]]);
  vi.useRealTimers();
});

test('a cover loads at the address that a window was given, also where a list asks for a small one, and at no other', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 9, height: 9 });
  const cover = path.join(host.vault.thumbnailDir(id), 'cover.jpg');
  fs.mkdirSync(path.dirname(cover), { recursive: true });
  fs.writeFileSync(cover, '');
  host.vault.setCover(id, path.relative(host.vault.root, cover));
  const [{ cover: address }] = await host.desktop.call<[{ cover: string }]>('vault:list', '', {});
  const [place] = address.split('?');
  const asked = [address, smallCopy(address), place!, `${place}?v=1`];
  expect(await Promise.all(asked.map((one) => host.desktop.fileFor(one)))).toEqual([
    cover,
    cover,
    null,
    null,
  ]);
});

test('covers of designs that are saved together are drawn one after the other', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const host = await testHost();
  let [drawing, most] = [0, 0];
  vi.mocked(generateCovers).mockImplementation(async () => {
    most = Math.max(most, ++drawing);
    await new Promise(setImmediate);
    drawing--;
    return { made: 1, failed: 0 };
  });
  const covers = new CoverRedraw(host);
  for (const id of ['one', 'two', 'three']) covers.refreshCover(id);
  await vi.advanceTimersByTimeAsync(2000);
  await vi.waitFor(() => expect(vi.mocked(generateCovers).mock.calls.slice(-3)).toHaveLength(3));
  expect(most).toBe(1);
  vi.useRealTimers();
});

test('a run that ends while covers are drawn logs nothing of it', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 9, height: 9 });
  const covers = await vi.importActual<{ generateCovers: typeof generateCovers }>('../../exports/covers.ts');
  const ended = Promise.withResolvers<void>();
  vi.mocked(generateCovers).mockImplementationOnce(async (...wish) => {
    host.vault.close();
    return covers.generateCovers(...wish).finally(() => ended.resolve());
  });
  const warn = vi.spyOn(console, 'warn');
  new CoverRedraw(host).refreshCover(id);
  await vi.advanceTimersByTimeAsync(2000);
  await ended.promise;
  await new Promise(setImmediate);
  expect(warn).not.toHaveBeenCalled();
  vi.useRealTimers();
});

test('a cover shows examples where the design waits for a buyer’s words', async () => {
  const host = await testHost();
  const { id, document } = host.vault.createDesign({ width: 9, height: 9 });
  const [page] = document.pages;
  host.vault.updateDocument(id, {
    ...document,
    pages: [{ ...page!, elements: [{ type: 'textbox', id: 'text', text: 'Dear {{name}}' }] }],
    variables: [{ id: 'name', label: 'Name', type: 'text', required: true, default_value: 'Emma' }],
  });
  await drawCover(host, id);
  const drawn = await vi.mocked(generateCovers).mock.lastCall![2](id);
  expect(drawn!.pages[0]!.elements[0]!.text).toBe('Dear Emma');
});

test('a cover is as old as what it shows, and follows the designs that show on it', async () => {
  const host = await testHost();
  const { vault } = host;
  const [card, wall] = ['Card', 'Wall'].map(
    (name) => vault.createDesign({ name, width: 9, height: 9 }).id,
  ) as [string, string];
  const from = { design: card, mark: new DesignMarks(vault).of({ design: card })! };
  const data = { mockup: 'gone', design: null, color: '#ffffff', cutOut: false, place: {}, from };
  vault.updateDocument(
    wall,
    withElements(host, wall, { type: 'image', src: 'assets/a.jpg', qtvMockup: data }),
  );
  vi.mocked(generateCovers).mockImplementation(async (_services, [id]) => {
    storeCover(vault, id!, Buffer.from('a picture'));
    return { made: 1, failed: 0 };
  });
  await drawCover(host, wall);
  const covers = new CoverRedraw(host);
  const draw = vi.mocked(generateCovers).mockClear();
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const list = async (): Promise<void> => {
    covers.drawMissing(mayLackCover(host, vault.rowOf(wall)!) ? [wall] : []);
    await vi.advanceTimersByTimeAsync(2000);
  };
  await list();
  expect(draw).not.toHaveBeenCalled();
  vault.updateDocument(card, withElements(host, card, { type: 'rect' }));
  covers.refreshCover(card);
  await list();
  await vi.waitFor(() => expect(draw.mock.calls.map(([, ids]) => ids)).toContainEqual([wall]));
  vi.useRealTimers();
});

test('a copy has the cover of its original at once, unless that is older than the design', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 9, height: 9 });
  storeCover(host.vault, id, Buffer.from('a picture'));
  const copy = host.vault.duplicate(id)!;
  takeCover(host, id, copy);
  const cover = path.join(host.vault.root, host.vault.rowOf(copy)!.cover_path!);
  expect(fs.readFileSync(cover, 'utf8')).toBe('a picture');
  fs.utimesSync(path.join(host.vault.root, host.vault.rowOf(id)!.cover_path!), 1, 1);
  const late = host.vault.duplicate(id)!;
  takeCover(host, id, late);
  expect(host.vault.rowOf(late)!.cover_path).toBeNull();
});
