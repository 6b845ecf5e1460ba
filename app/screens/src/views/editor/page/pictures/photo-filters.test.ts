/*
 * Follows a photo's ready-made filter through the stored scene: where it goes in the list, how
 * strength changes it, and how a preview is undone. The tests compare the saved scene with what
 * the selection reports, as the two differ on purpose during a preview.
 */
import { expect, test } from 'vitest';
import { board, box, sceneText } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { PhotoFilters } from './photo-filters.ts';
import { PictureAdjustments } from './picture-adjustments.ts';
import { LookPreviews } from '../looks/look-preview.ts';

async function photoBoard(filters: object[]) {
  const photo = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20, filters };
  const { openPage } = await board([box('photo', photo)]);
  openPage.use(Choosing).selectLayer('photo');
  // Parses the scene afresh at each call, so it shows what would be saved and not the live
  // objects.
  const stored = () => JSON.parse(sceneText(openPage)).objects[0];
  const types = () => stored().filters.map(({ type }: { type: string }) => type);
  return { openPage, stored, types };
}

test('a photo wears one filter, over its adjustments; what came with the design stays', async () => {
  const { openPage, stored, types } = await photoBoard([
    { type: 'Brightness', brightness: 0.1 },
    { type: 'ColorMatrix' },
    { type: 'CutOut' },
  ]);
  // The photo has no `qtvFilter` record yet, so its ColorMatrix counts as part of the design and
  // outlives the preset.
  expect(openPage.selection()!.adjustments!.other).toEqual(['ColorMatrix']);
  openPage.use(PhotoFilters).setFilterPreset('pop-red');
  expect(types()).toEqual(['Brightness', 'ColourPop', 'ColorMatrix', 'CutOut']);
  openPage.use(PictureAdjustments).setAdjustments({ contrast: 0.1 });
  expect(types()).toEqual(['Brightness', 'Contrast', 'ColourPop', 'ColorMatrix', 'CutOut']);
  expect(stored().qtvFilter).toEqual({ id: 'pop-red', strength: 1 });
});

test('a filter at half strength changes colours half as much; at none it is remembered', async () => {
  const { openPage, stored, types } = await photoBoard([]);
  openPage.use(PhotoFilters).setFilterPreset('mono-grey', 0.5);
  // Halfway between 1, which leaves red alone, and the roughly 0.3 of the full filter.
  expect(stored().filters[0].matrix[0]).toBeCloseTo(0.65, 2);
  openPage.use(PhotoFilters).setFilterPreset('mono-grey', 0);
  expect([types(), openPage.selection()!.filter]).toEqual([[], { id: 'mono-grey', strength: 0 }]);
  // An id that isn't known works like null and clears the record.
  openPage.use(PhotoFilters).setFilterPreset('gone');
  expect([stored().qtvFilter, openPage.selection()!.filter]).toEqual([undefined, null]);
});

test('a filter that is tried leaves no trace', async () => {
  const { openPage } = await photoBoard([{ type: 'Sepia' }]);
  openPage.use(PhotoFilters).setFilterPreset('mono-ink');
  const before = sceneText(openPage);
  // Cleared so that the last check can tell whether the preview marked the page as changed.
  openPage.dirty.set(false);
  openPage
    .use(LookPreviews)
    .preview(() => openPage.use(PhotoFilters).setFilterPreset('pop-red', 1, { live: true }));
  // The scene already wears the tried filter while the panel still names the one that was chosen.
  expect([sceneText(openPage) === before, openPage.selection()!.filter!.id]).toEqual([false, 'mono-ink']);
  openPage.use(LookPreviews).endPreview();
  expect([sceneText(openPage), openPage.dirty()]).toEqual([before, false]);
});
