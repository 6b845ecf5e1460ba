import { expect, test, vi } from 'vitest';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import { board, box } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { ModelLooks } from './model-looks.ts';
import { Stacking } from '../groups/stacking.ts';
import { PagePictures } from './pictures.ts';
import { PictureStyles } from './picture-styles.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';

/**
 * Side of the square that the model reads: 16 mask bytes, and 48 bytes of RGB.
 */
const SIZE = 4;
/**
 * Written out in full, so that a change to the sentence people see fails here.
 */
const MISSING = 'The background remover is not installed in this copy of Vantelle.';

async function photoBoard(platform: object) {
  const photo = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20 };
  // One filter from either side of the place where a cut-out goes in: Sepia belongs below it,
  // BlendColor above.
  const page = await board([
    box('photo', { ...photo, filters: [{ type: 'Sepia' }, { type: 'BlendColor', color: '#ff0000' }] }),
    box('shape'),
  ]);
  page.openPage.use(Choosing).selectLayer('photo');
  // Must come before the call under test, because `ModelLooks` takes the functions off the bridge
  // when it is asked.
  Object.assign(page.openPage.use(PLATFORM_BRIDGE), platform);
  // Looks the photo up anew at each call, so the answer holds after an undo or a change of page
  // too.
  const filters = () => (page.openPage.find('photo') as FabricImage).filters.map(({ type }) => type);
  return { ...page, filters };
}

const remover = (removeBackground: object) => ({
  backgroundModel: async () => ({ installed: true, size: SIZE }),
  removeBackground,
});

test('a removed background hides under the colours that lie over the picture, and comes back', async () => {
  // The upper half of the picture is its subject.
  const removeBackground = vi.fn(async () => ({
    mask: Uint8Array.from({ length: SIZE * SIZE }, (_, i) => (i < 8 ? 255 : 0)),
  }));
  const { openPage, filters } = await photoBoard(remover(removeBackground));
  const running = openPage.use(ModelLooks).removeBackground();
  // The choice moves on while the network is at work; the cut-out must still reach the photo, and
  // the shape must stay chosen.
  openPage.use(Choosing).selectLayer('shape');
  expect(await running).toBeUndefined();
  // The picture is of one colour, so shrinking it from 40×20 to 4×4 leaves the same three bytes
  // for all 16 pixels.
  expect(removeBackground).toHaveBeenCalledWith(
    Uint8Array.from({ length: SIZE * SIZE * 3 }, (_, i) => [0x33, 0x66, 0x99][i % 3]!),
  );
  expect(filters()).toEqual(['Sepia', 'CutOut', 'BlendColor']);
  expect(openPage.selection()).toMatchObject({ id: 'shape' });
  openPage.use(Choosing).selectLayer('photo');
  expect(openPage.selection()).toMatchObject({ cutout: true });
  const picture = openPage.find('photo') as FabricImage;
  picture.applyFilters();
  const canvas = picture.toCanvasElement();
  // Reads one pixel in the middle column. Rows 2 and 17 of 20 lie well away from the mask's border
  // at row 10, where scaling may blur it.
  const alpha = (y: number): number => canvas.getContext('2d')!.getImageData(20, y, 1, 1).data[3]!;
  expect([alpha(2), alpha(17)]).toEqual([255, 0]);

  openPage.use(ModelLooks).restoreBackground();
  expect(filters()).toEqual(['Sepia', 'BlendColor']);
  // Undo has to bring the cut-out back in its old place, not at the end of the list.
  await openPage.undo();
  expect(filters()).toEqual(['Sepia', 'CutOut', 'BlendColor']);
});

// The ways to fail in the order in which they are met: no function on the bridge, a model that
// isn't installed, a refusal during the run, and any other error, whose text is passed on. The
// second case sets `backgroundModel` after the spread so that it replaces the one from `remover`.
test.each([
  [{ backgroundModel: undefined }, 'Remove background needs the desktop app.'],
  [{ ...remover(vi.fn()), backgroundModel: async () => ({ installed: false, size: SIZE }) }, MISSING],
  [remover(async () => ({ error: 'not-installed' })), MISSING],
  [remover(async () => ({ error: 'out of memory' })), 'Could not remove the background: out of memory'],
])('a background that stays says why', async (platform, sentence) => {
  const { openPage, filters } = await photoBoard(platform);
  expect(await openPage.use(ModelLooks).removeBackground()).toBe(sentence);
  expect(filters()).toEqual(['Sepia', 'BlendColor']);
});

test('a picture that has gone meanwhile is left alone', async () => {
  const answer = Promise.withResolvers<object>();
  const { openPage } = await photoBoard(remover(() => answer.promise));
  const running = openPage.use(ModelLooks).removeBackground();
  await vi.waitFor(() => expect(openPage.canUndo()).toBe(false));
  // The photo is still the chosen element here, so this deletes the very picture that the network
  // is working on.
  openPage.use(Stacking).deleteSelected();
  answer.resolve({ mask: new Uint8Array(SIZE * SIZE) });
  // The mask itself was made, so there is no sentence to answer even though nothing took it.
  expect(await running).toBeUndefined();
  expect(openPage.serialisePage()!.elements.map(({ id }) => id)).toEqual(['shape']);
});

test('another file in the picture keeps its background', async () => {
  const answer = Promise.withResolvers<object>();
  const { openPage, filters } = await photoBoard(remover(() => answer.promise));
  const running = openPage.use(ModelLooks).removeBackground();
  // The element stays and its file changes. `wear` noted the address of the file at the start and
  // drops the mask once it differs.
  await openPage.use(PagePictures).replaceImage(png(40, 20, '#ff0000'));
  answer.resolve({ mask: new Uint8Array(SIZE * SIZE) });
  expect(await running).toBeUndefined();
  expect(filters()).not.toContain('CutOut');
});

test('a copy of the page that was opened meanwhile keeps its background', async () => {
  const answer = Promise.withResolvers<object>();
  const { openPage, store, show, filters } = await photoBoard(remover(() => answer.promise));
  const running = openPage.use(ModelLooks).removeBackground();
  // The copy has an element with the id 'photo' too, so the id alone can't tell it from the
  // picture that was asked about.
  store.duplicatePage();
  await show();
  answer.resolve({ mask: new Uint8Array(SIZE * SIZE) });
  expect(await running).toBeUndefined();
  expect(filters()).toEqual(['Sepia', 'BlendColor']);
});

test('a painted picture takes the place of other styles, first of all filters', async () => {
  // Turns each byte into its opposite, which gives an answer of the right length without a
  // network.
  const paint = vi.fn(async (rgb: Uint8Array) => ({ rgb: rgb.map((value) => 255 - value) }));
  const { openPage, filters } = await photoBoard({ paint });
  expect(await openPage.use(ModelLooks).setPaintedLook('crayon', 0.5)).toBeUndefined();
  // The second style replaces the first, so the list below holds one Painted filter and not two.
  await openPage.use(ModelLooks).setPaintedLook('pencil');
  // At 40×20 the photo is below the 1024 limit, so it is painted in its own size.
  expect(paint).toHaveBeenLastCalledWith(expect.any(Uint8Array), 40, 20, 'pencil');
  expect(filters()).toEqual(['Painted', 'Sepia', 'BlendColor']);
  openPage.use(ModelLooks).setPaintedStrength(0.25);
  const [stored] = openPage.serialisePage()!.elements;
  // The empty objects match any filter, but they pin the number of filters at three.
  expect(stored).toMatchObject({ filters: [{ style: 'pencil', strength: 0.25 }, {}, {}] });
});

test('a painting that comes after another look was chosen, or none, is dropped', async () => {
  const answer = Promise.withResolvers<object>();
  const { openPage, filters } = await photoBoard({ paint: () => answer.promise });
  const running = openPage.use(ModelLooks).setPaintedLook('crayon');
  // Taking a look off counts as a choice as well: the count is then higher than when the painting
  // was asked for, and the answer is dropped.
  openPage.use(PictureStyles).setStyleLook(null);
  answer.resolve({ rgb: new Uint8Array(40 * 20 * 3) });
  expect([await running, filters()]).toEqual([undefined, ['Sepia', 'BlendColor']]);
});

test('what lies behind a see-through picture is of its own colour for the painter, and see-through in its tile', async () => {
  const asked: Uint8Array[] = [];
  const paint = async (rgb: Uint8Array) => {
    asked.push(rgb);
    return { rgb: rgb.map(() => 10) };
  };
  const { openPage } = await photoBoard({ paint });
  // Three pixels: red, blue, and one that is left fully see-through.
  const small = Object.assign(document.createElement('canvas'), { width: 3, height: 1 });
  const context = small.getContext('2d')!;
  context.fillStyle = '#ff0000';
  context.fillRect(0, 0, 1, 1);
  context.fillStyle = '#0000ff';
  context.fillRect(1, 0, 1, 1);
  const tile = new Image();
  tile.src = (await openPage.use(ModelLooks).paintPreview(small, 'crayon'))!;
  await tile.decode();
  // The third pixel gets the mean of the two visible ones: (255 + 0) / 2 is 127.5, rounded to 128
  // in red and blue.
  expect(asked).toEqual([Uint8Array.of(255, 0, 0, 0, 0, 255, 128, 0, 128)]);
  // Without this the old red and blue would remain below the tile and hide any transparency in it.
  context.clearRect(0, 0, 3, 1);
  context.drawImage(tile, 0, 0);
  const { data } = context.getImageData(0, 0, 3, 1);
  expect([data[3], data[7], data[11]]).toEqual([255, 255, 0]);
});
