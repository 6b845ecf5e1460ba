/*
 * Runs the Pictures panel in a real browser, over a host bridge made of plain functions and a
 * board that starts empty. `show` sets all of it up and hands back ways to read the panel; each
 * test passes only the bridge methods it needs. Pictures arrive asynchronously, so results that
 * depend on them are polled with `vi.waitFor`.
 */
import { TestBed } from '@angular/core/testing';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { DOT, hashOf, picture } from '../../../../testing/files.fixture.ts';
import { board } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { PICTURE_DRAG_TYPE } from '../../../../services/media/drag-kinds.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { Pictures } from './pictures.component.ts';
import { NewElements } from '../../page/new-elements.ts';

const show = async (platform: PlatformBridge) => {
  // The override has to come before `board` and `createComponent`, as TestBed takes no more of
  // them once its injector exists. `platform` is spread last, so a test can put its own
  // `usePicture` in place of this one.
  TestBed.overrideProvider(PLATFORM_BRIDGE, {
    useValue: { usePicture: async () => ({ url: png(4, 4), mime: 'image/png' }), ...platform },
  });
  const { openPage } = await board([]);
  const fixture = TestBed.createComponent(Pictures);
  const root = fixture.nativeElement as HTMLElement;
  document.body.append(root);
  root.style.width = '256px';
  await fixture.whenStable();
  // The titles come in document order, so a comparison with a list checks the order of the tiles
  // as well as their names.
  const names = () => [...root.querySelectorAll<HTMLElement>('[data-hash]')].map(({ title }) => title);
  // The `!` is only for the types: the result is still null where nothing matches, and the first
  // test relies on that for `.replace`.
  const find = (selector: string) => root.querySelector<HTMLElement>(selector)!;
  return { openPage, fixture, root, names, find };
};

test('a click puts a picture on the page, and a second one can take its place', async () => {
  const { openPage, find, root } = await show({ listPictures: async () => [picture(1), picture(2)] });
  await vi.waitFor(() => expect(find('[data-hash]')).toBeTruthy());
  expect(find('.replace')).toBeNull();
  await userEvent.click(find('[data-hash]'));
  await vi.waitFor(() => expect(openPage.activeObject()?.qtvName).toBe('Picture 1.png'));
  const { id } = openPage.activeObject()!;
  await vi.waitFor(() => expect(find('.replace')).toBeTruthy());
  // Index 1 is the button of the second tile, so picture 2 takes the place of picture 1.
  await userEvent.click(root.querySelectorAll('.replace')[1]!);
  const recent = () => TestBed.inject(EditorPrefs).recentOf('picture').slice(0, 2);
  await vi.waitFor(() => expect(recent()).toEqual([hashOf(2), hashOf(1)]));
  // One element with the id from before shows that the picture was swapped inside the same
  // element, not added beside it or put in as a new one.
  expect([openPage.pageElements().length, openPage.activeObject()?.id]).toEqual([1, id]);
});

test('of thousands of pictures only those near the window are there, and each typed word narrows them', async () => {
  const many = Array.from({ length: 5000 }, (_, index) => picture(index));
  // At 4000 of 5000 it has no tile at first, so the search must go through the data and not the
  // drawn tiles. "holiday" is found only in the design's name and "SEA" only in the tags, both in
  // another case.
  many[4000] = picture(4000, { name: 'Beach.PNG', tags: ['summer', 'sea'], designs: ['Holiday card'] });
  const { fixture, names, find } = await show({ listPictures: async () => many });
  await vi.waitFor(() => expect(names().length).toBeGreaterThan(4));
  expect(names().length).toBeLessThan(100);
  await userEvent.fill(find('input'), 'holiday SEA');
  await fixture.whenStable();
  expect(names()).toEqual(['Beach.PNG']);
  // The event is made by hand, so the test holds the DataTransfer and can read what the panel
  // wrote. "Beach.PNG" is split into the name "Beach" and the extension "png".
  const dragged = new DataTransfer();
  find('[data-hash]').dispatchEvent(new DragEvent('dragstart', { dataTransfer: dragged, bubbles: true }));
  expect(JSON.parse(dragged.getData(PICTURE_DRAG_TYPE))).toEqual({
    hash: hashOf(4000),
    name: 'Beach',
    ext: 'png',
  });
});

test('a picture that comes into the library by another way shows at once', async () => {
  const stored = [picture(1)];
  let tell = (): void => {};
  const { names } = await show({
    // Each read gives a new array, so the `unshift` below can't reach the panel through a list it
    // already holds.
    listPictures: async () => [...stored],
    onFilesChanged: (listener) => {
      tell = listener;
      return () => {};
    },
  });
  await vi.waitFor(() => expect(names()).toEqual(['Picture 1']));
  // The store changes before the listener is told, so that a read set off by `tell` finds both
  // pictures.
  stored.unshift(picture(2));
  tell();
  await vi.waitFor(() => expect(names()).toEqual(['Picture 2', 'Picture 1']));
});

test('the filter “in this design” follows the page', async () => {
  const stored = (number: number) => `pellu://vault/assets/images/${hashOf(number)}.png`;
  const { openPage, fixture, names, find, root } = await show({
    listPictures: async () => [picture(1), picture(2)],
  });
  await userEvent.click(find('pellu-find-bar .icon-button'));
  await userEvent.click(find('[data-filter=used]'));
  await fixture.whenStable();
  expect(root.textContent).toContain('This design uses no picture from your library yet.');
  await openPage.use(NewElements).addText('x');
  // The element is a text, so the filter must go by the stored address that an element carries,
  // not by its type.
  openPage.activeObject()!.set('qtvReviewSrc', stored(2));
  openPage.commit();
  await fixture.whenStable();
  expect(names()).toEqual(['Picture 2']);
});

test('uploading keeps files in the library and says what was refused; a failure is told', async () => {
  const addImages = vi.fn<NonNullable<PlatformBridge['addImages']>>();
  const { openPage, root, find } = await show({ addImages, listPictures: async () => [] });
  const stored = { ref: '', url: DOT, mime: '', shared: false, bytes: 1 };
  // One answer holds both a kept file and a refused one, and the note has to name the two
  // together.
  addImages.mockResolvedValueOnce({
    files: [{ ...stored, name: 'cat.png' }],
    refused: [{ name: 'dog.txt', why: 'it is no picture' }],
  });
  await userEvent.click(find('.btn-block'));
  await vi.waitFor(() => expect(root.textContent).toContain('Added cat.png — dog.txt: it is no picture'));
  addImages.mockRejectedValueOnce(new Error('the disk is full'));
  await userEvent.click(find('.btn-block'));
  await vi.waitFor(() => expect(find('.trouble').textContent).toBe('Could not add: the disk is full'));
  // Neither the upload that worked nor the one that failed may put anything on the page.
  expect(openPage.pageElements()).toHaveLength(0);
});
