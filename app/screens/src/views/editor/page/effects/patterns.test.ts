/*
 * Runs patterns on boards built from fixtures and checks what shows on the page: stack order,
 * place, shadow, tile sizes, painted pixels and undo steps. Elements are chosen first because the
 * pattern methods take no id and work on the active one. Turning a pattern on or off is awaited,
 * as the converted element arrives later; the size and layout setters are not.
 */
import type { Tiled } from '@vantelle/canvas-engine/lib/tiled';
import { expect, test } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { ElementEffects } from './element-effects.ts';
import { Masks } from '../groups/masks.ts';
import { Patterns } from './patterns.ts';
import { PagePictures } from '../pictures/pictures.ts';
import { Styling } from '../looks/styling.ts';
import { Gradients } from './gradients.ts';

test('a text repeats itself and back, in its place and with its shadow', async () => {
  const { openPage, ids } = await board([box('a'), words('t', 'Hello', { left: 50, top: 40 }), box('b')]);
  openPage.use(Choosing).selectLayer('a');
  // A box can't repeat itself, so it reads as null, which differs from a pattern that is off.
  expect(openPage.selection()!.pattern).toBeNull();
  openPage.use(Choosing).selectLayer('t');
  openPage.use(ElementEffects).setShadowAt(0, { enabled: true });
  const place = openPage.find('t')!.getBoundingRect();
  await openPage.use(Patterns).setPattern(true);
  expect([ids(), openPage.selection()!.pattern!.on, !!openPage.find('t')!.shadow]).toEqual([
    ['a', 't', 'b'],
    true,
    true,
  ]);
  await openPage.use(Patterns).setPattern(false);
  expect([ids(), openPage.find('t')!.type, openPage.find('t')!.getBoundingRect()]).toEqual([
    ['a', 't', 'b'],
    'textbox',
    place,
  ]);
  // Turning the pattern off is a single step, so one undo brings the repeating text back.
  await openPage.undo();
  expect(openPage.selection()!.pattern!.on).toBe(true);
});

test('tiles keep their proportions and their middle; a dragged slider is one step', async () => {
  const { openPage } = await board([words('t', 'Hello', { scaleX: 0.5, scaleY: 0.25 })]);
  openPage.use(Choosing).selectLayer('t');
  await openPage.use(Patterns).setPattern(true);
  const tile = () => openPage.find('t')!;
  const { x, y } = tile().getCenterPoint();
  // The live values and the plain call that ends the drag together make one undo step.
  for (const size of [60, 80]) openPage.use(Patterns).setPatternTileSize(size, { live: true });
  openPage.use(Patterns).setPatternTileSize(100);
  // The text begins at 0.5 by 0.25, a ratio of 0.5, so size 100 gives 1 by 0.5.
  expect([tile().scaleX, tile().scaleY, openPage.selection()!.pattern!.tileSize]).toEqual([1, 0.5, 100]);
  expect(
    tile()
      .getCenterPoint()
      .distanceFrom({ x, y } as never),
  ).toBeLessThan(0.001);
  openPage.use(Patterns).setPatternLayout({ hOffset: 50 });
  expect(openPage.selection()!.pattern).toMatchObject({ hOffset: 50, vOffset: 0, hSpacing: 0 });
  // The first undo takes back the offset, the second the whole drag, past 80 and 60 to the 50 of
  // scaleX 0.5.
  await openPage.undo();
  await openPage.undo();
  expect(openPage.selection()!.pattern!.tileSize).toBe(50);
});

test('a new look shows on the whole page, also when others are chosen with it', async () => {
  const photo = { type: 'image', qtvElementType: 'image', src: png(50, 40, '#000000'), left: 50, top: 40 };
  const { openPage } = await board([box('a', photo), box('b')]);
  openPage.use(Choosing).selectLayer('a');
  await openPage.use(Patterns).setPattern(true);
  // Paints the page anew and reads a pixel far outside the 50 by 40 photo, which only a repeated
  // tile can colour.
  const farAway = () => {
    const page = openPage.canvas!.toCanvasElement().getContext('2d')!;
    return [...page.getImageData(325, 260, 1, 1).data.slice(0, 3)];
  };
  expect(farAway()).toEqual([0, 0, 0]);
  openPage.use(Choosing).selectAll();
  openPage.use(Styling).applyEach({ opacity: 0.5 });
  // Half-transparent black over white gives about 128; the precision of -1 allows a difference
  // below 5.
  expect(farAway()[0]).toBeCloseTo(128, -1);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).applyEach({ opacity: 1 });
  openPage.use(Gradients).setGradient({ on: true, start: '#ff0000', end: '#ff0000' });
  expect(farAway()).toEqual([255, 0, 0]);
});

test('what repeats itself in a mask becomes as large as the mask makes it', async () => {
  const photo = { type: 'image', qtvElementType: 'image', src: png(50, 40), left: 5, top: 5 };
  const { openPage } = await board([
    box('m', { left: 100, top: 100, width: 50, height: 40 }),
    box('p', photo),
  ]);
  await openPage.use(Masks).maskImage('m', 'p');
  openPage.use(Choosing).selectLayer('p');
  await openPage.use(Patterns).setPattern(true);
  openPage.use(PagePictures).fitImageToPage('fill');
  const picture = openPage.find('p') as Tiled;
  expect(picture.scaleX).toBeGreaterThan(2);
  // One value in the set means that no tile was left at another scale.
  expect(new Set(picture.tiles().map(({ scaleX }) => scaleX))).toEqual(new Set([picture.scaleX]));
});
