import { Point } from '@vantelle/canvas-engine/scene';
import { EMPTY_FRAME } from '@vantelle/design-format/collage/photo-frames';
import { expect, test } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import { png } from '../pictures.fixture.ts';
import { clipPair, Masks } from './masks.ts';
import { PagePictures } from './pictures.ts';
import { Choosing } from './choosing.ts';
import { Placing } from './placing.ts';
import { OpenGroups } from './open-groups.ts';
import { PageClipboard } from './clipboard.ts';
import { Stacking } from './stacking.ts';
import { Locks } from './locks.ts';
import { Styling } from './styling.ts';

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
  const { bridge } = made;
  await bridge.use(Masks).maskImage('f', 'p');
  const look = (id: string) => {
    const element = bridge.find(id)!;
    const { x, y } = element.getCenterPoint();
    return [x, y, element.getScaledWidth(), element.getScaledHeight(), element.angle].map(Math.round);
  };
  const both = () => {
    const clip = bridge.find('p')!.clipPath!;
    expect([clip.left, clip.top, clip.angle]).toEqual([
      bridge.find('f')!.left,
      bridge.find('f')!.top,
      bridge.find('f')!.angle,
    ]);
    expect(look('p')).toEqual(look('f'));
    return look('f');
  };
  const shown = () => {
    const { x, y, width, height } = bridge.use(PagePictures).cropRect()!;
    return [x, y, width, height].map(Math.round);
  };
  return { ...made, both, shown };
}

test('whatever moves, turns or sizes a framed photo does so with its frame, and the other way round', async () => {
  const { bridge, both, shown } = await framed();
  expect([both(), shown()]).toEqual([
    [150, 100, 100, 100, 0],
    [100, 0, 200, 200],
  ]);
  for (const chosen of ['p', 'f']) {
    bridge.use(Choosing).selectLayer(chosen);
    bridge.use(Placing).nudge(10, 20);
    expect(both()).toEqual([160, 120, 100, 100, 0]);
    bridge.use(Placing).rotateBy(30);
    expect(both()).toEqual([160, 120, 100, 100, 30]);
    await bridge.undo();
    expect(both()).toEqual([150, 100, 100, 100, 0]);
  }
});

test('a frame made wider shows more of its photo, which is never stretched', async () => {
  const { bridge, both, shown } = await framed();
  bridge.use(Placing).setSize({ width: 200 });
  expect([both().slice(2, 4), shown()]).toEqual([
    [200, 100],
    [0, 0, 400, 200],
  ]);
  bridge.use(Placing).setSize({ width: 50 });
  expect([both().slice(2, 4), shown()]).toEqual([
    [50, 100],
    [150, 0, 100, 200],
  ]);
});

test('a crop shows another part in the same frame, and a photo on its side stays so', async () => {
  const { bridge, both, shown } = await framed({ angle: 10 });
  const before = both();
  bridge.use(PagePictures).setCrop({ x: 300, y: 150, width: 50, height: 50 });
  expect([both(), shown()]).toEqual([before, [300, 150, 50, 50]]);
  bridge.use(PagePictures).setCrop({ x: 0, y: 0, width: 400, height: 200 });
  expect([both(), shown()]).toEqual([before, [100, 0, 200, 200]]);
  bridge.use(Masks).releaseMask('p');
  bridge.use(Placing).rotateBy(90);
  await bridge.use(Masks).maskImage('f', 'p');
  expect(Math.round(bridge.find('p')!.angle)).toBe(100);
});

test('a quarter turn leaves the frame as it is; the photo is turned in it, and fills it', async () => {
  const { bridge, shown } = await framed({ width: 200, angle: 10 });
  const sides = (id: string) => {
    const { width, height } = bridge.find(id)!.getBoundingRect();
    return [width, height].map(Math.round);
  };
  const before = sides('f');
  bridge.use(Placing).rotateBy(90);
  expect([Math.round(bridge.find('p')!.angle), bridge.find('f')!.angle]).toEqual([100, 10]);
  expect([sides('p'), sides('f'), shown()]).toEqual([before, before, [150, 0, 100, 200]]);
  bridge.use(Placing).nudge(10, 0);
  expect(sides('p')).toEqual(before);
  bridge.use(Placing).rotateBy(-90);
  expect([Math.round(bridge.find('p')!.angle), shown()]).toEqual([10, [0, 0, 400, 200]]);
});

test('in an open pair each moves by itself', async () => {
  const { bridge } = await framed();
  bridge.use(OpenGroups).enterIsolation(bridge.find('p'));
  bridge.use(Placing).nudge(10, 0);
  const places = ['p', 'f'].map((id) => bridge.find(id)!.getCenterPoint().x);
  expect(places).toEqual([160, 150]);
});

test('a framed photo is copied, restacked, grouped and locked with its frame', async () => {
  const { bridge, ids } = await framed();
  bridge.use(Choosing).selectLayer('p');
  await bridge.use(PageClipboard).duplicate();
  const copy = clipPair(bridge, bridge.activeObject()!)!;
  expect([bridge.eachTarget(), copy.mask.id === 'f', ids().length]).toEqual([[copy.image], false, 4]);
  expect(copy.mask.getCenterPoint()).toMatchObject({ x: 190, y: 140 });
  bridge.use(Stacking).order('bring_backward');
  expect(ids()).toEqual([copy.mask.id, copy.image.id, 'f', 'p']);
  bridge.use(Stacking).moveLayerTo('p', 0);
  expect(ids()).toEqual(['f', 'p', copy.mask.id, copy.image.id]);
  bridge.use(Choosing).selectLayers(['p', copy.image.id!]);
  bridge.use(Placing).nudge(20, 0);
  expect(bridge.find('f')!.getCenterPoint().x).toBe(170);
  bridge.use(Stacking).group();
  expect(ids()).toHaveLength(1);
  bridge.use(Placing).nudge(10, 0);
  bridge.use(Stacking).ungroup();
  const frame = bridge.find('f')!;
  const cut = bridge.find('p')!.clipPath!;
  expect([frame.getCenterPoint().x, cut.getCenterPoint().x]).toEqual([180, 180]);
  bridge.use(Locks).toggleLayerLock('p');
  expect(frame.locked).toBe(true);
});

test('a press beside the outline of a round frame goes to what lies below', async () => {
  const { bridge } = await framed({ type: 'ellipse', rx: 50, ry: 50 });
  const at = (x: number, y: number) =>
    bridge.canvas!.searchPossibleTargets(bridge.canvas!._objects, new Point(x, y)).target;
  expect([at(150, 100), at(103, 53)]).toEqual([bridge.find('p'), undefined]);
});

test('a stored photo that sticks out of its frame goes along too, and fills it once it is cropped', async () => {
  const place = { left: 100, top: 50, width: 100, height: 100 };
  const clipPath = box('f', { ...place, absolutePositioned: true });
  const { bridge } = await board([
    frame(),
    { ...photo, left: 50, scaleX: 0.5, scaleY: 0.5, top: 50, clipPath },
  ]);
  bridge.use(Choosing).selectLayer('p');
  bridge.use(Placing).nudge(10, 20);
  const cut = bridge.find('p')!.clipPath!;
  const holder = bridge.find('f')!;
  const picture = bridge.find('p')!;
  expect([cut.left, holder.left, holder.top, picture.left]).toEqual([110, 110, 70, 60]);
  bridge.use(PagePictures).setCrop({ x: 0, y: 0, width: 200, height: 200 });
  expect(picture.getBoundingRect()).toEqual(holder.getBoundingRect());
});

test('the grey of a frame is gone while it holds a photo; deleting that leaves the frame chosen', async () => {
  const { bridge, ids } = await framed({ fill: EMPTY_FRAME });
  expect(bridge.find('f')!.fill).toBe('');
  bridge.use(Stacking).deleteSelected();
  expect([ids(), bridge.selection()?.id, bridge.find('f')!.fill]).toEqual([['f'], 'f', EMPTY_FRAME]);
  await bridge.undo();
  expect([ids(), bridge.find('f')!.fill]).toEqual([['f', 'p'], '']);
  bridge.use(Masks).releaseMask('p');
  expect(bridge.find('f')!.fill).toBe(EMPTY_FRAME);
});

test('a photo that was stored in a grey frame looks as before, whatever changes on its page', async () => {
  const stored = frame({ fill: EMPTY_FRAME });
  const clipPath = { ...stored, absolutePositioned: true };
  const { bridge } = await board([stored, { ...photo, clipPath }, box('b')]);
  for (const id of ['b', 'f', 'p']) {
    bridge.use(Choosing).selectLayer(id);
    bridge.use(Styling).apply({ opacity: 0.5 });
    expect(bridge.find('f')!.fill).toBe(EMPTY_FRAME);
  }
  await bridge.undo();
  await bridge.undo();
  bridge.use(Styling).apply({ opacity: 0.7 });
  expect(bridge.find('f')!.fill).toBe(EMPTY_FRAME);
  bridge.use(Masks).releaseMask('p');
  await bridge.use(Masks).maskImage('f', 'p');
  expect(bridge.find('f')!.fill).toBe('');
});
