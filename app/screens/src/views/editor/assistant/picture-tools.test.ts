import { TestBed } from '@angular/core/testing';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import type { StockHit } from '@vantelle/host-bridge';
import { expect, onTestFinished, test, vi } from 'vitest';
import { editing, FakeLibrary } from '../../../testing/editing.fixture.ts';
import { ToolCalls } from '../../../services/tool-calls/tool-calls.ts';
import { assistant } from '../../../services/tool-calls/assistant.fixture.ts';
import { box, words } from '../../../testing/board.fixture.ts';
import { png } from '../../../testing/pictures.fixture.ts';
import { DesignTools } from './design-tools.ts';
import { PageBackgrounds } from '../page/sheet/background.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { Words } from '../page/texts/words.ts';

const PHOTO = {
  url: 'pellu://vault/new.png',
  mime: 'image/png',
  name: 'A beach at the end of a long summer',
};

const hit = (id: number, kind: StockHit['kind'] = 'photo'): StockHit => ({
  kind,
  id,
  page: '',
  tags: `photo ${id}`,
  user: 'Ann',
  width: 300,
  height: 200,
  thumb: '',
  file: '',
});

async function atWork() {
  const library = new FakeLibrary();
  const { ai, call } = assistant();
  const stockAdd = vi.fn(async () => ({ ...PHOTO, ref: '', bytes: 1, hash: '' }));
  const stockSearch = vi.fn();
  Object.assign(library.bridge, { ai, stockAdd, stockSearch });
  const picture = { type: 'image', qtvElementType: 'image', src: png(100, 50), width: 100, height: 50 };
  library.add(
    'a',
    [box('photo', picture), box('fixed', { ...picture, locked: true }), words('t', 'Hello')],
    [box('b')],
  );
  const screens = await editing(library);
  TestBed.inject(ToolCalls).offer('editor', async () => DesignTools);
  await screens.open('a');
  await call('get_design');
  return { ...screens, call, stockAdd, stockSearch };
}

/** The library's addresses lead to small files here; `arrive` lets them come. */
function files() {
  const { promise, resolve } = Promise.withResolvers<void>();
  const file = png(80, 40, '#00ff00');
  const source = Object.getOwnPropertyDescriptor(HTMLImageElement.prototype, 'src')!;
  const setting = vi.spyOn(HTMLImageElement.prototype, 'src', 'set');
  onTestFinished(() => setting.mockRestore());
  setting.mockImplementation(function (this: HTMLImageElement, address: string) {
    const isStored = address.startsWith('pellu:');
    if (isStored) void promise.then(() => source.set!.call(this, file));
    else source.set!.call(this, address);
  });
  return resolve;
}

test('pictures come to the page, into others and behind everything, each as one step', async () => {
  files()();
  const { call, openPage } = await atWork();
  const place = { left: 0, top: 0, width: 40 };
  expect((await call('add_image', { ...PHOTO, ...place })).element).toMatchObject({
    ...place,
    height: 20,
    name: PHOTO.name,
  });
  expect((await call('replace_image', { id: 'photo', ...PHOTO })).element).toMatchObject({ width: 100 });
  expect(await call('set_background', { ...PHOTO, fill: '#ffeedd', mode: 'stretch' })).toEqual({ ok: true });
  expect(openPage.use(PageBackgrounds).background()).toMatchObject({
    color: '#ffeedd',
    image: expect.stringContaining('data:'),
  });
  for (const _ of ['background', 'replaced', 'added']) await openPage.undo();
  expect([
    openPage.canUndo(),
    openPage.pageElements().length,
    openPage.use(PageBackgrounds).background().color,
  ]).toEqual([false, 3, '#ffffff']);
});

test('a picture that arrives after the person has gone to another page is put nowhere', async () => {
  const arrive = files();
  const { call, openPage, tabs, draw } = await atWork();
  const answer = call('add_image', PHOTO);
  await new Promise((next) => setTimeout(next, 20));
  tabs.goToPage(1);
  await draw();
  arrive();
  expect(await answer).toEqual({ error: 'Another page is open now. Call get_design first.' });
  expect([openPage.pageElements().map(({ id }) => id), openPage.canUndo()]).toEqual([['b'], false]);
});

test('photos are found, numbered and added; a refused search leaves the numbers as they are', async () => {
  files()();
  const { call, stockAdd, stockSearch, openPage } = await atWork();
  const hits = [hit(1, 'video'), ...Array.from({ length: 30 }, (_, index) => hit(index + 2))];
  stockSearch.mockResolvedValueOnce({ ok: true, total: 99, hits });
  const found = await call('search_photos', { search: ' cat ', kind: 'video' });
  expect(stockSearch).toHaveBeenCalledWith({ q: 'cat', kind: 'photo', page: 1 });
  expect([found.total, (found.results as object[]).length]).toEqual([99, 20]);
  expect((found.results as object[])[0]).toEqual({
    result: 1,
    tags: 'photo 2',
    width: 300,
    height: 200,
    by: 'Ann',
  });
  stockSearch.mockResolvedValueOnce({ ok: false, code: 'nokey', message: '' });
  expect((await call('search_photos', { search: 'dog' })).error).toContain('Settings › Free photos');
  expect((await call('add_photo', { result: 21 })).error).toContain('No such result.');
  expect((await call('add_photo', { result: 1, replace: 'fixed' })).error).toContain('locked');
  expect(stockAdd).not.toHaveBeenCalled();
  expect((await call('add_photo', { result: 1, replace: 'photo' })).ok).toBe(true);
  expect(stockAdd).toHaveBeenCalledWith('a', hits[1]);
  expect((openPage.find('photo') as unknown as FabricImage).getSrc()).toBe(png(80, 40, '#00ff00'));
});

test('the application’s own drawings are found and added while somebody types', async () => {
  const { call, openPage } = await atWork();
  expect((await call('search_illustrations', { search: 'a' })).error).toContain('Say what to look for');
  const kinds = ['drawing', 'icon (line drawing)', 'shape'];
  const { results } = (await call('search_illustrations', { search: 'hearts', limit: 60 })) as {
    results: { key: string; kind: string }[];
  };
  const keys = kinds.map((kind) => results.find((one) => one.kind === kind)!.key);
  openPage.use(Choosing).selectLayer('t');
  openPage.use(Words).startTyping();
  for (const key of [...keys, 'stroke:table', 'stroke:line']) {
    const { element } = await call('add_illustration', { key, left: 7, top: 8 });
    expect([key, element]).toEqual([key, expect.objectContaining({ left: 7, top: 8 })]);
  }
  expect([openPage.isEditingText(), openPage.selection()!.id]).toEqual([true, 't']);
  for (const _ of [...keys, 'table', 'line']) await openPage.undo();
  expect([openPage.canUndo(), openPage.pageElements().length]).toEqual([false, 3]);
});
