import { TestBed } from '@angular/core/testing';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { VIDEO } from '@vantelle/canvas-engine/testing/video';
import { expect, onTestFinished, test, vi } from 'vitest';
import { addedNote } from './added-note.ts';
import { board, box } from '../../../../testing/board.fixture.ts';
import { MediaLibrary } from './media-library.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { PageClipboard } from './clipboard.ts';
import { Stacking } from '../groups/stacking.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';

async function library(platform: PlatformBridge) {
  const page = await board([box('a')], [box('other')]);
  Object.assign(page.openPage.use(PLATFORM_BRIDGE), platform);
  return { ...page, media: TestBed.inject(MediaLibrary) };
}

const file = { ref: '', name: 'clip.webm', mime: 'video/webm', url: VIDEO };
const screenshot = { bytes: new Uint8Array(3), ext: 'png', width: 1280, height: 720 } as const;
const asStored = async () => ({ ref: '', url: png(9, 9), shared: false });

/** A silent sound of so many seconds. */
function silence(seconds: number): string {
  const rate = 8000;
  const size = Math.round(seconds * rate);
  const bytes = new DataView(new ArrayBuffer(44 + size));
  const write = (at: number, text: string) =>
    Array.from(text).forEach((letter, index) => bytes.setUint8(at + index, letter.charCodeAt(0)));
  write(0, 'RIFF');
  bytes.setUint32(4, 36 + size, true);
  write(8, 'WAVEfmt ');
  for (const [at, value] of [
    [16, 16],
    [24, rate],
    [28, rate],
    [40, size],
  ] as const)
    bytes.setUint32(at, value, true);
  for (const [at, value] of [
    [20, 1],
    [22, 1],
    [32, 1],
    [34, 8],
  ] as const)
    bytes.setUint16(at, value, true);
  write(36, 'data');
  for (let at = 44; at < bytes.byteLength; at++) bytes.setUint8(at, 128);
  return URL.createObjectURL(new Blob([bytes], { type: 'audio/wav' }));
}

test('a picture on the clipboard comes before copied elements', async () => {
  let copied: typeof screenshot | null = screenshot;
  const { openPage, media } = await library({ clipboardImage: async () => copied, addAssetBytes: asStored });
  openPage.use(Choosing).selectLayer('a');
  await openPage.use(PageClipboard).copy();
  await media.paste();
  expect([openPage.selection()!.type, openPage.activeObject()!.qtvName]).toEqual([
    'image',
    'Pasted picture.png',
  ]);
  expect(media.note()).toBe('Pasted a 1280 × 720 picture');
  copied = null;
  await media.paste();
  expect([openPage.selection()!.type, openPage.pageElements().length]).toEqual(['rect', 3]);
});

test('words that another program copied become a text; those of a copied element mean the element', async () => {
  let words = 'Latte\t3.20\r\nMocha\t3.90\r\n';
  const { openPage, media, store } = await library({ clipboardText: async () => words });
  delete window.qtvCopyObject;
  await media.lookAtClipboard();
  expect([media.canPaste(), openPage.use(PageClipboard).canPaste()]).toEqual([true, false]);
  await media.paste();
  expect(openPage.selection()!.text).toBe('Latte\t3.20\nMocha\t3.90');
  await openPage.use(PageClipboard).copy();
  words = 'Latte\t3.20\r\nMocha\t3.90';
  openPage.use(Stacking).deleteSelected();
  const count = openPage.pageElements().length;
  await media.paste();
  expect([openPage.selection()!.type, openPage.pageElements().length]).toEqual(['textbox', count + 1]);
  openPage.use(Choosing).selectLayer('a');
  await openPage.use(PageClipboard).copy();
  words = openPage.layers().find(({ id }) => id === 'a')!.label;
  await media.paste();
  expect(openPage.selection()!.type).toBe('rect');
  for (words of ['A long story. '.repeat(200), `See https://${'a-long-name.'.repeat(8)}example/`]) {
    await media.paste();
    const { left, top, width, height } = openPage.activeObject()!.getBoundingRect();
    const page = store.document()!;
    expect(Math.min(left, top, page.width - left - width, page.height - top - height)).toBeGreaterThan(0);
  }
});

test('what can’t be pasted is said, and nothing is placed', async () => {
  const { openPage, media } = await library({
    clipboardImage: async () => screenshot,
    addAssetBytes: () => Promise.reject(new Error('too large')),
  });
  await media.paste();
  expect(media.error()).toBe('Could not paste that picture: too large');
  expect([media.busy(), openPage.pageElements().length]).toEqual([false, 1]);
});

test('words that are too long for one text are refused, on the page and into a text', async () => {
  const words = 'a'.repeat(20_001);
  const { openPage, media } = await library({ clipboardText: async () => words });
  delete window.qtvCopyObject;
  const refusal = expect.stringMatching(/^What was copied is 20,001 characters long/);
  await media.paste();
  expect([media.error(), openPage.pageElements().length]).toEqual([refusal, 1]);
  const field = document.body.appendChild(document.createElement('textarea'));
  onTestFinished(() => field.remove());
  vi.spyOn(openPage, 'typedField').mockReturnValue(field);
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', words);
  const pasted = new ClipboardEvent('paste', { clipboardData, cancelable: true, bubbles: true });
  expect(field.dispatchEvent(pasted)).toBe(false);
});

test('a paste without anything to paste says so', async () => {
  const { openPage, media } = await library({
    clipboardImage: async () => null,
    clipboardText: async () => '',
  });
  delete window.qtvCopyObject;
  await media.paste();
  expect([media.note(), openPage.pageElements().length]).toEqual([
    expect.stringContaining('Nothing was copied'),
    1,
  ]);
});

test('a clip is placed on the page for which it was chosen', async () => {
  const chosen = Promise.withResolvers<typeof file | null>();
  const answers = [Promise.resolve(null), Promise.resolve(file), chosen.promise];
  const { media, store, show, ids } = await library({ addVideo: () => answers.shift()! });
  await media.addClip();
  expect([media.clips(), media.note()]).toEqual([[], null]);
  await media.addClip();
  expect([media.clips(), media.note()]).toMatchObject([[{ selected: true }], 'Added clip.webm']);
  const late = media.addClip();
  expect(media.busy()).toBe(true);
  store.goToPage(1);
  await show();
  chosen.resolve(file);
  await late;
  expect(ids()).toEqual(['other']);
});

test('a design has one soundtrack, with its length where that is known', async () => {
  const { media, store, openPage } = await library({
    addAudio: async () => ({ ref: '', url: silence(184.96), name: 'Song', mime: 'audio/wav', bytes: 1 }),
  });
  await media.chooseMusic();
  expect(store.document()!.music).toMatchObject({ name: 'Song', mime_type: 'audio/wav', total_time: 185 });
  expect([media.musicLength(), media.note(), openPage.dirty()]).toEqual(['3:05', 'Soundtrack: Song', true]);
  await media.useMusic({ url: '/none.wav', ext: 'wav' });
  expect(media.music()).toEqual({ url: '/none.wav', name: 'Track.wav', mime_type: 'audio/mpeg' });
  expect(media.musicLength()).toBe('');
  media.removeMusic();
  expect(media.music()).toBeNull();
});

const clip = { name: 'a.mp4' };
const refused = { name: 'b.mov', why: 'too long' };
const other = { ...refused, name: 'c.mov' };
test.each([
  [[clip], [], 'Added a.mp4'],
  [[{ name: '' }], [], 'Added a clip'],
  [[clip, clip], [refused], 'Added 2 clips — b.mov: too long'],
  [[], [refused], 'No clips added — b.mov: too long'],
  [[clip], [refused, other], 'Added a.mp4 — 2 refused, including b.mov: too long. The same goes for c.mov'],
  [[], [{ name: 'b.mov', why: 'b.mov is no clip' }], 'No clips added — b.mov is no clip'],
])('of %j, with %j refused, is said: %s', (files, others, note) => {
  expect(addedNote({ files, refused: others }, 'a clip', 'clips')).toBe(note);
});
