import type { Tiled } from '@vantelle/canvas-engine/lib/tiled';
import { expect, test } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { png } from '../pictures.fixture.ts';
import { Choosing } from './choosing.ts';
import { ElementEffects } from './effects.ts';
import { Masks } from './masks.ts';
import { Patterns } from './patterns.ts';
import { PagePictures } from './pictures.ts';
import { Styling } from './styling.ts';
import { Gradients } from './gradients.ts';

test('a text repeats itself and back, in its place and with its shadow', async () => {
  const { bridge, ids } = await board([box('a'), words('t', 'Hello', { left: 50, top: 40 }), box('b')]);
  bridge.use(Choosing).selectLayer('a');
  expect(bridge.selection()!.pattern).toBeNull();
  bridge.use(Choosing).selectLayer('t');
  bridge.use(ElementEffects).setShadowAt(0, { enabled: true });
  const place = bridge.find('t')!.getBoundingRect();
  await bridge.use(Patterns).setPattern(true);
  expect([ids(), bridge.selection()!.pattern!.on, !!bridge.find('t')!.shadow]).toEqual([
    ['a', 't', 'b'],
    true,
    true,
  ]);
  await bridge.use(Patterns).setPattern(false);
  expect([ids(), bridge.find('t')!.type, bridge.find('t')!.getBoundingRect()]).toEqual([
    ['a', 't', 'b'],
    'textbox',
    place,
  ]);
  await bridge.undo();
  expect(bridge.selection()!.pattern!.on).toBe(true);
});

test('tiles keep their proportions and their middle; a dragged slider is one step', async () => {
  const { bridge } = await board([words('t', 'Hello', { scaleX: 0.5, scaleY: 0.25 })]);
  bridge.use(Choosing).selectLayer('t');
  await bridge.use(Patterns).setPattern(true);
  const tile = () => bridge.find('t')!;
  const { x, y } = tile().getCenterPoint();
  for (const size of [60, 80]) bridge.use(Patterns).setPatternTileSize(size, { live: true });
  bridge.use(Patterns).setPatternTileSize(100);
  expect([tile().scaleX, tile().scaleY, bridge.selection()!.pattern!.tileSize]).toEqual([1, 0.5, 100]);
  expect(
    tile()
      .getCenterPoint()
      .distanceFrom({ x, y } as never),
  ).toBeLessThan(0.001);
  bridge.use(Patterns).setPatternLayout({ hOffset: 50 });
  expect(bridge.selection()!.pattern).toMatchObject({ hOffset: 50, vOffset: 0, hSpacing: 0 });
  await bridge.undo();
  await bridge.undo();
  expect(bridge.selection()!.pattern!.tileSize).toBe(50);
});

test('a new look shows on the whole page, also when others are chosen with it', async () => {
  const photo = { type: 'image', qtvElementType: 'image', src: png(50, 40, '#000000'), left: 50, top: 40 };
  const { bridge } = await board([box('a', photo), box('b')]);
  bridge.use(Choosing).selectLayer('a');
  await bridge.use(Patterns).setPattern(true);
  const farAway = () => {
    const page = bridge.canvas!.toCanvasElement().getContext('2d')!;
    return [...page.getImageData(325, 260, 1, 1).data.slice(0, 3)];
  };
  expect(farAway()).toEqual([0, 0, 0]);
  bridge.use(Choosing).selectAll();
  bridge.use(Styling).applyEach({ opacity: 0.5 });
  expect(farAway()[0]).toBeCloseTo(128, -1);
  bridge.use(Choosing).selectLayer('a');
  bridge.use(Styling).applyEach({ opacity: 1 });
  bridge.use(Gradients).setGradient({ on: true, start: '#ff0000', end: '#ff0000' });
  expect(farAway()).toEqual([255, 0, 0]);
});

test('what repeats itself in a mask becomes as large as the mask makes it', async () => {
  const photo = { type: 'image', qtvElementType: 'image', src: png(50, 40), left: 5, top: 5 };
  const { bridge } = await board([box('m', { left: 100, top: 100, width: 50, height: 40 }), box('p', photo)]);
  await bridge.use(Masks).maskImage('m', 'p');
  bridge.use(Choosing).selectLayer('p');
  await bridge.use(Patterns).setPattern(true);
  bridge.use(PagePictures).fitImageToPage('fill');
  const picture = bridge.find('p') as Tiled;
  expect(picture.scaleX).toBeGreaterThan(2);
  expect(new Set(picture.tiles().map(({ scaleX }) => scaleX))).toEqual(new Set([picture.scaleX]));
});
