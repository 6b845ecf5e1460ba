import { TestBed } from '@angular/core/testing';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { board, box } from '../../../testing/board.fixture.ts';
import {
  PICTURE_DRAG_TYPE,
  STOCK_DRAG_TYPE,
  TEMPLATE_DRAG_TYPE,
} from '../../../services/media/drag-kinds.ts';
import { EditorPrefs } from '../../../services/preferences/editor-prefs.ts';
import { png } from '../../../testing/pictures.fixture.ts';
import { Collages } from '../page/frames/collages.ts';
import { Board } from './board.ts';
import { Drops } from './drops.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { FontRegistry } from '../../../services/media/font-registry.ts';

/** A board over which things can be dropped, with a host that keeps each picture as a small one. */
async function droppable() {
  const page = await board([], [box('other')]);
  const { openPage } = page;
  const stored: unknown[] = [];
  const url = png(20, 10);
  Object.assign(openPage.use(PLATFORM_BRIDGE), {
    addAssetBytes: async (designId: string, bytes: Uint8Array, ext: string, name: string) => {
      if (name.startsWith('bad')) throw new Error('too large');
      stored.push([designId, bytes.length, ext, name]);
      return { ref: '', url, shared: false };
    },
    usePicture: async () => ({ url, mime: 'image/png' }),
  });
  const drops = TestBed.runInInjectionContext(() => new Drops());
  const dataTransfer = (files: string[], data: Record<string, string> = {}): DataTransfer => {
    const transfer = new DataTransfer();
    const head = new Uint8Array([0x89, ...new TextEncoder().encode('PNG')]);
    for (const name of files) transfer.items.add(new File([name.includes('.') ? '12345' : head], name));
    for (const [kind, text] of Object.entries(data)) transfer.setData(kind, text);
    return transfer;
  };
  const drop = (files: string[], data?: Record<string, string>) => {
    const { left, top } = openPage.canvas!.upperCanvasEl.getBoundingClientRect();
    const place = { clientX: left + 100, clientY: top + 50, cancelable: true };
    return drops.drop(new DragEvent('drop', { ...place, dataTransfer: dataTransfer(files, data) }));
  };
  const placed = () =>
    openPage.pageElements().map((element) => {
      const { x, y } = element.getCenterPoint();
      return [element.qtvName, Math.round(x), Math.round(y)];
    });
  return { ...page, drops, drop, dataTransfer, placed, stored, note: TestBed.inject(Board).note };
}

test('pictures land one beside the other where they were dropped, as one step; the others go on after a failure', async () => {
  const { openPage, drop, placed, stored, note } = await droppable();
  await drop(['a.PNG', 'notes.txt', 'bad.jpg', 'b.webp']);
  expect(placed()).toEqual([
    ['a.PNG', 100, 50],
    ['b.webp', 124, 74],
  ]);
  expect(stored[0]).toEqual(['design', 5, 'png', 'a.PNG']);
  expect(note()).toMatch(/^Could not add bad\.jpg: too large · notes\.txt is no picture/);
  await openPage.undo();
  expect([placed(), openPage.canUndo()]).toEqual([[], false]);
});

test('several photos fill the empty frames of the layout under them, also when they land between those', async () => {
  const { openPage, drop, stored } = await droppable();
  const collages = TestBed.inject(Collages);
  const frame = (x: number) => ({ x, y: 0, width: 80, height: 100, rotation: 0, round: false });
  const look = { spacing: 40, margin: 0, radius: 0, fill: '#eeeeee' };
  const set = collages.addCollage('pair', [frame(0), frame(120)], look)!;
  await drop(['a.png', 'without extension', 'c.png']);
  expect(collages.collage(set)!.frames.map(({ filled }) => filled)).toEqual([true, true]);
  expect(openPage.pageElements()).toHaveLength(5);
  expect(stored[1]).toEqual(['design', 4, 'png', 'without extension']);
});

test('a text template lands where it was dropped', async () => {
  const { openPage, drop } = await droppable();
  const template = {
    size: { width: 100, height: 50 },
    elements: [{ kind: 'rect', x: 0, y: 0, width: 100, height: 50 }],
  };
  Object.assign(openPage.use(PLATFORM_BRIDGE), { textTemplate: async () => ({ template, fonts: {} }) });
  const card = JSON.stringify({ id: 'badge', name: 'Badge', group: 'badge' });
  await drop([], { [TEMPLATE_DRAG_TYPE]: card });
  const { x, y } = openPage.activeObject()!.getCenterPoint();
  expect([Math.round(x), Math.round(y)]).toEqual([100, 50]);
});

test.each([
  ['Card.pellu', false, /dropping them on the library/],
  ['flyer.pdf', false, /^A page takes pictures and fonts\.$/],
  ['clip.mp4', false, /^A page takes pictures and fonts\.$/],
  ['clip.mp4', true, /“Clips”/],
  ['song.mp3', true, /“Sound”/],
])('%s can’t be used by the board (video: %s), which tells where it belongs', async (file, video, words) => {
  const { store, drop, ids, note } = await droppable();
  store.open({ ...store.document()!, video });
  await drop([file]);
  expect([ids(), note()]).toEqual([[], expect.stringMatching(words)]);
});

test('pictures go to the page that they were dropped on, or nowhere', async () => {
  const { store, show, ids, drop } = await droppable();
  const dropped = drop(['a.png', 'b.png']);
  store.goToPage(1);
  await show();
  await dropped;
  expect(ids()).toEqual(['other']);
});

test('a picture of the library is used, and comes before files', async () => {
  const { drop, placed, stored } = await droppable();
  await drop(['a.png'], { [PICTURE_DRAG_TYPE]: JSON.stringify({ hash: 'abc', name: 'Beach', ext: 'jpg' }) });
  expect([placed(), stored]).toEqual([[['Beach.jpg', 100, 50]], []]);
  expect(TestBed.inject(EditorPrefs).recentOf('picture')[0]).toBe('abc');
});

test('a stock photo shows its place until it is fetched, and lands where it was let go', async () => {
  const { openPage, drops, drop, placed, note } = await droppable();
  const fetched = Promise.withResolvers<void>();
  const asked: unknown[] = [];
  const stored = { ref: '', url: png(20, 10), name: 'Sea.jpg', mime: 'image/jpeg', bytes: 1, hash: 'abc' };
  const stockAdd: PlatformBridge['stockAdd'] = async (designId, { id }) => {
    asked.push([designId, id]);
    if (id === 2) throw new Error('Pixabay could not be reached.');
    await fetched.promise;
    return stored;
  };
  Object.assign(openPage.use(PLATFORM_BRIDGE), { stockAdd });
  const hit = (id: number) => ({
    [STOCK_DRAG_TYPE]: JSON.stringify({ id, thumb: '', width: 20, height: 10 }),
  });
  const dropped = drop([], hit(1));
  expect([drops.awaited(), placed()]).toMatchObject([[{ width: 20 }], []]);
  fetched.resolve();
  await dropped;
  expect([drops.awaited(), placed()]).toEqual([[], [['Sea.jpg', 100, 50]]]);
  await drop([], hit(2));
  expect([drops.awaited(), note()]).toEqual([[], 'Could not add the picture: Pixabay could not be reached.']);
  expect([asked, placed().length]).toEqual([
    [
      ['design', 1],
      ['design', 2],
    ],
    1,
  ]);
});

test('fonts go into the library, also without a design', async () => {
  const { openPage, store, drop, note } = await droppable();
  const fonts = [{ family: 'qtvFont1', name: 'Mine', url: 'x' }];
  Object.assign(openPage.use(PLATFORM_BRIDGE), {
    pathForFile: async ({ name }: File) => `/fonts/${name}`,
    addFonts: async (paths: string[]) => paths.map((path) => ({ ...fonts[0], shared: path.includes('old') })),
    listFonts: async () => fonts,
  });
  store.close();
  await drop(['new.ttf', 'a.png']);
  expect([note(), openPage.use(FontRegistry).label('qtvFont1')]).toEqual([
    'Added 1 font — choose it in the font list',
    'Mine',
  ]);
  await drop(['old.otf']);
  expect(note()).toBe('Those fonts are already in your library.');
});

test('only what the board takes lights it up', async () => {
  const { drops, dataTransfer } = await droppable();
  const over = (transfer: DataTransfer) => {
    const event = new DragEvent('dragover', { dataTransfer: transfer, cancelable: true });
    drops.over(event);
    return [event.defaultPrevented, drops.dropping()];
  };
  expect(over(dataTransfer([], { 'text/plain': 'words' }))).toEqual([false, false]);
  expect(over(dataTransfer(['a.png']))).toEqual([true, true]);
});
