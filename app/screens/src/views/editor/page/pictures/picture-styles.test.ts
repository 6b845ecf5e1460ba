import { expect, test } from 'vitest';
import { setStylePainter } from '@vantelle/canvas-engine/filters/styled-looks';
import { paintStyle } from '@vantelle/canvas-engine/styles/paint-style';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import { board, box, sceneText } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { PictureStyles } from './picture-styles.ts';

async function photoBoard(filters: object[]) {
  const photo = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20, filters };
  const { openPage } = await board([box('photo', photo)]);
  openPage.use(Choosing).selectLayer('photo');
  // A test's page can't start workers.
  setStylePainter(paintStyle);
  const types = () => JSON.parse(sceneText(openPage)).objects[0].filters.map(({ type }: any) => type);
  const colour = () => {
    const shown = (openPage.activeObject() as FabricImage).getElement() as unknown as HTMLCanvasElement;
    return shown.getContext?.('2d')!.getImageData(9, 9, 1, 1).data.join();
  };
  return { openPage, types, colour };
}

test('a picture wears one look, below its cut-out; its strength can be changed', async () => {
  const { openPage, types, colour } = await photoBoard([
    { type: 'Painted', style: 'crayon', strength: 0.5 },
    { type: 'Sepia' },
    { type: 'CutOut' },
  ]);
  expect(openPage.selection()!.look).toEqual({ id: 'crayon', strength: 0.5, painted: true });
  openPage.use(PictureStyles).setStyleLook('foil-gold');
  expect(types()).toEqual(['Sepia', 'Stylize', 'CutOut']);
  await expect.poll(colour, { timeout: 5000 }).toBeTruthy();
  const full = colour();
  openPage.use(PictureStyles).setStyleLook('foil-gold', 0.2);
  await expect.poll(colour).not.toBe(full);
  expect(openPage.selection()!.look).toEqual({ id: 'foil-gold', strength: 0.2, painted: false });
  openPage.use(PictureStyles).setStyleLook(null);
  expect([types(), openPage.selection()!.look]).toEqual([['Sepia', 'CutOut'], null]);
});
