import { expect, test } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import { png } from '../pictures.fixture.ts';
import { Choosing } from './choosing.ts';
import { PhotoFilters } from './photo-filters.ts';
import { PictureAdjustments } from './adjustments.ts';
import { LookPreviews } from './look-preview.ts';

async function photoBoard(filters: object[]) {
  const photo = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20, filters };
  const { bridge } = await board([box('photo', photo)]);
  bridge.use(Choosing).selectLayer('photo');
  const stored = () => JSON.parse(bridge.serialise()).objects[0];
  const types = () => stored().filters.map(({ type }: { type: string }) => type);
  return { bridge, stored, types };
}

test('a photo wears one filter, over its adjustments; what came with the design stays', async () => {
  const { bridge, stored, types } = await photoBoard([
    { type: 'Brightness', brightness: 0.1 },
    { type: 'ColorMatrix' },
    { type: 'CutOut' },
  ]);
  expect(bridge.selection()!.adjustments!.other).toEqual(['ColorMatrix']);
  bridge.use(PhotoFilters).setFilterPreset('pop-red');
  expect(types()).toEqual(['Brightness', 'ColourPop', 'ColorMatrix', 'CutOut']);
  bridge.use(PictureAdjustments).setAdjustments({ contrast: 0.1 });
  expect(types()).toEqual(['Brightness', 'Contrast', 'ColourPop', 'ColorMatrix', 'CutOut']);
  expect(stored().qtvFilter).toEqual({ id: 'pop-red', strength: 1 });
});

test('a filter at half strength changes colours half as much; at none it is remembered', async () => {
  const { bridge, stored, types } = await photoBoard([]);
  bridge.use(PhotoFilters).setFilterPreset('mono-grey', 0.5);
  expect(stored().filters[0].matrix[0]).toBeCloseTo(0.65, 2);
  bridge.use(PhotoFilters).setFilterPreset('mono-grey', 0);
  expect([types(), bridge.selection()!.filter]).toEqual([[], { id: 'mono-grey', strength: 0 }]);
  bridge.use(PhotoFilters).setFilterPreset('gone');
  expect([stored().qtvFilter, bridge.selection()!.filter]).toEqual([undefined, null]);
});

test('a filter that is tried leaves no trace', async () => {
  const { bridge } = await photoBoard([{ type: 'Sepia' }]);
  bridge.use(PhotoFilters).setFilterPreset('mono-ink');
  const before = bridge.serialise();
  bridge.markClean();
  bridge
    .use(LookPreviews)
    .preview(() => bridge.use(PhotoFilters).setFilterPreset('pop-red', 1, { live: true }));
  expect([bridge.serialise() === before, bridge.selection()!.filter!.id]).toEqual([false, 'mono-ink']);
  bridge.use(LookPreviews).endPreview();
  expect([bridge.serialise(), bridge.dirty()]).toEqual([before, false]);
});
