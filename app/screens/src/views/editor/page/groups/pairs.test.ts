import { Point } from '@vantelle/canvas-engine/scene';
import { EMPTY_FRAME } from '@vantelle/design-format/collage/photo-frames';
import { expect, test } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { clipPair, Masks } from './masks.ts';
import { PagePictures } from '../pictures/pictures.ts';
import { Choosing } from '../arranging/choosing.ts';
import { Placing } from '../arranging/placing.ts';
import { OpenGroups } from './open-groups.ts';
import { PageClipboard } from '../incoming/clipboard.ts';
import { Stacking } from './stacking.ts';
import { Locks } from '../arranging/locks.ts';
import { Styling } from '../looks/styling.ts';

const photo = box('p', {
  type: 'image',
  qtvElementType: 'image',
  src: png(400, 200),
  width: 400,
  height: 200,
});
const frame = (more: object = {}) =>
  box('f', { left: 100, top: 50, width: 100, height: 100, qtvStyles: { isFrame: true }, ...more });

/** A photo in a frame, with what both look like: place, size, turn, and the part of the file that shows. */
async function framed(more: object = {}) {
  const made = await board([frame(more), photo]);
  const { openPage } = made;
  await openPage.use(Masks).maskImage('f', 'p');
  const look = (id: string) => {
    const element = openPage.find(id)!;
    const { x, y } = element.getCenterPoint();
    return [x, y, element.getScaledWidth(), element.getScaledHeight(), element.angle].map(Math.round);
  };
  const both = () => {
    const clip = openPage.find('p')!.clipPath!;
    expect([clip.left, clip.top, clip.angle]).toEqual([
      openPage.find('f')!.left,
      openPage.find('f')!.top,
      openPage.find('f')!.angle,
    ]);
    expect(look('p')).toEqual(look('f'));
    return look('f');
  };
  const shown = () => {
    const { x, y, width, height } = openPage.use(PagePictures).cropRect()!;
    return [x, y, width, height].map(Math.round);
  };
  return { ...made, both, shown };
}

test('whatever moves, turns or sizes a framed photo does so with its frame, and the other way round', async () => {
  const { openPage, both, shown } = await framed();
  expect([both(), shown()]).toEqual([
    [150, 100, 100, 100, 0],
    [100, 0, 200, 200],
  ]);
  for (const chosen of ['p', 'f']) {
    openPage.use(Choosing).selectLayer(chosen);
    openPage.use(Placing).nudge(10, 20);
    expect(both()).toEqual([160, 120, 100, 100, 0]);
    openPage.use(Placing).rotateBy(30);
    expect(both()).toEqual([160, 120, 100, 100, 30]);
    await openPage.undo();
    expect(both()).toEqual([150, 100, 100, 100, 0]);
  }
});

test('a frame made wider shows more of its photo, which is never stretched', async () => {
  const { openPage, both, shown } = await framed();
  openPage.use(Placing).setSize({ width: 200 });
  expect([both().slice(2, 4), shown()]).toEqual([
    [200, 100],
    [0, 0, 400, 200],
  ]);
  openPage.use(Placing).setSize({ width: 50 });
  expect([both().slice(2, 4), shown()]).toEqual([
    [50, 100],
    [150, 0, 100, 200],
  ]);
});

test('a crop shows another part in the same frame, and a photo on its side stays so', async () => {
  const { openPage, both, shown } = await framed({ angle: 10 });
  const before = both();
  openPage.use(PagePictures).setCrop({ x: 300, y: 150, width: 50, height: 50 });
  expect([both(), shown()]).toEqual([before, [300, 150, 50, 50]]);
  openPage.use(PagePictures).setCrop({ x: 0, y: 0, width: 400, height: 200 });
  expect([both(), shown()]).toEqual([before, [100, 0, 200, 200]]);
  openPage.use(Masks).releaseMask('p');
  openPage.use(Placing).rotateBy(90);
  await openPage.use(Masks).maskImage('f', 'p');
  expect(Math.round(openPage.find('p')!.angle)).toBe(100);
});

test('a quarter turn leaves the frame as it is; the photo is turned in it, and fills it', async () => {
  const { openPage, shown } = await framed({ width: 200, angle: 10 });
  const sides = (id: string) => {
    const { width, height } = openPage.find(id)!.getBoundingRect();
    return [width, height].map(Math.round);
  };
  const before = sides('f');
  openPage.use(Placing).rotateBy(90);
  expect([Math.round(openPage.find('p')!.angle), openPage.find('f')!.angle]).toEqual([100, 10]);
  expect([sides('p'), sides('f'), shown()]).toEqual([before, before, [150, 0, 100, 200]]);
  openPage.use(Placing).nudge(10, 0);
  expect(sides('p')).toEqual(before);
  openPage.use(Placing).rotateBy(-90);
  expect([Math.round(openPage.find('p')!.angle), shown()]).toEqual([10, [0, 0, 400, 200]]);
});

test('in an open pair each moves by itself', async () => {
  const { openPage } = await framed();
  openPage.use(OpenGroups).enterIsolation(openPage.find('p'));
  openPage.use(Placing).nudge(10, 0);
  const places = ['p', 'f'].map((id) => openPage.find(id)!.getCenterPoint().x);
  expect(places).toEqual([160, 150]);
});

test('a framed photo is copied, restacked, grouped and locked with its frame', async () => {
  const { openPage, ids } = await framed();
  openPage.use(Choosing).selectLayer('p');
  await openPage.use(PageClipboard).duplicate();
  const copy = clipPair(openPage, openPage.activeObject()!)!;
  expect([openPage.chosen(), copy.mask.id === 'f', ids().length]).toEqual([[copy.image], false, 4]);
  expect(copy.mask.getCenterPoint()).toMatchObject({ x: 190, y: 140 });
  openPage.use(Stacking).order('bring_backward');
  expect(ids()).toEqual([copy.mask.id, copy.image.id, 'f', 'p']);
  openPage.use(Stacking).moveLayerTo('p', 0);
  expect(ids()).toEqual(['f', 'p', copy.mask.id, copy.image.id]);
  openPage.use(Choosing).selectLayers(['p', copy.image.id!]);
  openPage.use(Placing).nudge(20, 0);
  expect(openPage.find('f')!.getCenterPoint().x).toBe(170);
  openPage.use(Stacking).group();
  expect(ids()).toHaveLength(1);
  openPage.use(Placing).nudge(10, 0);
  openPage.use(Stacking).ungroup();
  const frame = openPage.find('f')!;
  const cut = openPage.find('p')!.clipPath!;
  expect([frame.getCenterPoint().x, cut.getCenterPoint().x]).toEqual([180, 180]);
  openPage.use(Locks).toggleLayerLock('p');
  expect(frame.locked).toBe(true);
});

test('a press beside the outline of a round frame goes to what lies below', async () => {
  const { openPage } = await framed({ type: 'ellipse', rx: 50, ry: 50 });
  const at = (x: number, y: number) =>
    openPage.canvas!.searchPossibleTargets(openPage.canvas!._objects, new Point(x, y)).target;
  expect([at(150, 100), at(103, 53)]).toEqual([openPage.find('p'), undefined]);
});

test('a stored photo that sticks out of its frame goes along too, and fills it once it is cropped', async () => {
  const place = { left: 100, top: 50, width: 100, height: 100 };
  const clipPath = box('f', { ...place, absolutePositioned: true });
  const { openPage } = await board([
    frame(),
    { ...photo, left: 50, scaleX: 0.5, scaleY: 0.5, top: 50, clipPath },
  ]);
  openPage.use(Choosing).selectLayer('p');
  openPage.use(Placing).nudge(10, 20);
  const cut = openPage.find('p')!.clipPath!;
  const holder = openPage.find('f')!;
  const picture = openPage.find('p')!;
  expect([cut.left, holder.left, holder.top, picture.left]).toEqual([110, 110, 70, 60]);
  openPage.use(PagePictures).setCrop({ x: 0, y: 0, width: 200, height: 200 });
  expect(picture.getBoundingRect()).toEqual(holder.getBoundingRect());
});

test('the grey of a frame is gone while it holds a photo; deleting that leaves the frame chosen', async () => {
  const { openPage, ids } = await framed({ fill: EMPTY_FRAME });
  expect(openPage.find('f')!.fill).toBe('');
  openPage.use(Stacking).deleteSelected();
  expect([ids(), openPage.selection()?.id, openPage.find('f')!.fill]).toEqual([['f'], 'f', EMPTY_FRAME]);
  await openPage.undo();
  expect([ids(), openPage.find('f')!.fill]).toEqual([['f', 'p'], '']);
  openPage.use(Masks).releaseMask('p');
  expect(openPage.find('f')!.fill).toBe(EMPTY_FRAME);
});

test('a photo that was stored in a grey frame looks as before, whatever changes on its page', async () => {
  const stored = frame({ fill: EMPTY_FRAME });
  const clipPath = { ...stored, absolutePositioned: true };
  const { openPage } = await board([stored, { ...photo, clipPath }, box('b')]);
  for (const id of ['b', 'f', 'p']) {
    openPage.use(Choosing).selectLayer(id);
    openPage.use(Styling).apply({ opacity: 0.5 });
    expect(openPage.find('f')!.fill).toBe(EMPTY_FRAME);
  }
  await openPage.undo();
  await openPage.undo();
  openPage.use(Styling).apply({ opacity: 0.7 });
  expect(openPage.find('f')!.fill).toBe(EMPTY_FRAME);
  openPage.use(Masks).releaseMask('p');
  await openPage.use(Masks).maskImage('f', 'p');
  expect(openPage.find('f')!.fill).toBe('');
});
