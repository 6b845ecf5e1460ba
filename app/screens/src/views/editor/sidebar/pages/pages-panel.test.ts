/*
 * Tests the pages panel with pictures that are really drawn. A helper fills the board, creates the
 * panel and waits until the pages have their pictures. From then on the data address of a picture
 * serves as its identity: an equal address means an equal picture, in whatever place it stands.
 * Redrawing starts only after a pause of half a second, hence the long waits.
 */
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { page as screen, userEvent } from 'vitest/browser';
import { board, box, design, words } from '../../../../testing/board.fixture.ts';
import { PagesPanel } from './pages-panel.component.ts';

/**
 * The fill is also the id, so a page's element can be found by its colour.
 */
const full = (fill: string, more: object = {}) => box(fill, { width: 400, height: 300, fill, ...more });

const show = async (...pages: Parameters<typeof board>) => {
  const made = await board(...pages);
  const fixture = TestBed.createComponent(PagesPanel);
  fixture.autoDetectChanges();
  const pictures = () =>
    [...(fixture.nativeElement as Element).querySelectorAll('[data-page]')].map((page) =>
      page.querySelector('img'),
    );
  await vi.waitFor(() => expect(pictures().every(Boolean)).toBe(true), 5000);
  return { ...made, fixture, pictures, sources: () => pictures().map((picture) => picture?.src) };
};

/** The colour in the middle of a picture, and its size. */
async function seen(picture: HTMLImageElement) {
  await picture.decode();
  const { naturalWidth: width, naturalHeight: height } = picture;
  const context = new OffscreenCanvas(width, height).getContext('2d')!;
  context.drawImage(picture, 0, 0);
  const [red = 0, green = 0, blue = 0] = context.getImageData(width / 2, height / 2, 1, 1).data;
  // JPEG colours are not exact, so each channel is rounded to off or on: 254, 0, 1 becomes 1, 0,
  // 0.
  return { size: [width, height], colour: [red, green, blue].map((part) => (part > 127 ? 1 : 0)) };
}

test('every page has its picture, without videos, and a click leads to it', async () => {
  // Its videoSrc makes this image count as a video. It is left out and the white ground remains;
  // its red fill would show otherwise.
  const clip = full('#ff0000', { type: 'image', videoSrc: 'clip.mp4', src: '' });
  const { pictures, store } = await show([full('#ff0000')], [full('#0000ff')], [clip]);
  const all = await Promise.all(pictures().map((picture) => seen(picture!)));
  expect(all.map(({ colour }) => colour)).toEqual([
    [1, 0, 0],
    [0, 0, 1],
    [1, 1, 1],
  ]);
  expect(all[0]!.size).toEqual([360, 270]);
  await expect.element(screen.getByText('3 pages — click one to open it.')).toBeVisible();
  await screen.getByTitle('Page 2').click();
  expect(store.pageIndex()).toBe(1);
});

test('only a page that changes is drawn anew; the others keep their pictures when pages come and go', async () => {
  const { openPage, sources, store } = await show([full('#ff0000')], [words('w', 'Two')], [full('#0000ff')]);
  const [first, second, third] = sources();
  const element = openPage.find('#ff0000')!;
  element.set({ fill: '#00ff00' });
  openPage.changed([element]);
  await vi.waitFor(() => expect(sources()[0]).not.toBe(first), 3000);
  expect(sources().slice(1)).toEqual([second, third]);
  openPage.changeDesign(() => store.deletePages(1, 2));
  // The number of pages has changed, so pictures are no longer kept by position. The third one
  // survives because its content, and with it its key, is the same.
  await vi.waitFor(() => expect(sources()).toEqual([expect.any(String), third]), 3000);
});

test('a page is dragged to another place, or moved there with the keyboard, where it opens', async () => {
  const { sources, store } = await show([full('#ff0000')], [full('#00ff00')], [full('#0000ff')]);
  const [red, green, blue] = sources();
  const drag = (from: number, to: number): void => {
    const steps = [
      ['dragstart', from],
      ['dragenter', to],
      ['dragover', to],
      ['drop', to],
      ['dragend', from],
    ] as const;
    const isTaken = steps.map(([type, number]) => {
      const event = new DragEvent(type, { bubbles: true, cancelable: true });
      return !screen.getByTitle(`Page ${number}`).element().dispatchEvent(event);
    });
    // The target accepts by preventing the default on enter, over and drop; the start and the end
    // are left alone.
    expect(isTaken).toEqual([false, true, true, true, false]);
  };
  drag(3, 1);
  expect(store.pageIndex()).toBe(0);
  await vi.waitFor(() => expect(sources()).toEqual([blue, red, green]), 3000);
  drag(1, 2);
  expect(store.pageIndex()).toBe(1);
  await vi.waitFor(() => expect(sources()).toEqual([red, blue, green]), 3000);
  (screen.getByTitle('Page 1').element() as HTMLElement).focus();
  // Red starts at the first place, so Left does nothing. Right and Down then take it to the second
  // and third, which works because the focus follows the page.
  await userEvent.keyboard('{Alt>}{ArrowLeft}{ArrowRight}{ArrowDown}{/Alt}');
  await vi.waitFor(() => expect(sources()).toEqual([blue, green, red]), 3000);
  await userEvent.keyboard('{ArrowLeft}');
  expect(document.activeElement).toBe(screen.getByTitle('Page 2').element());
});

test('another design never shows under the pictures of the one before', async () => {
  const { fixture, sources, store } = await show([full('#ff0000')]);
  const [before] = sources();
  // The new design has one page too, so its place would keep the old picture if the changed id
  // didn't clear the list.
  store.open({ ...design([full('#0000ff')]), id: 'other' });
  await fixture.whenStable();
  expect(sources()).not.toContain(before);
  await vi.waitFor(() => expect(sources()).toEqual([expect.any(String)]), 3000);
});
