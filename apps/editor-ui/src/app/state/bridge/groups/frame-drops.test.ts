import { expect, test } from 'vitest';
import { board, box } from '../board.fixture.ts';
import { png } from '../pictures.fixture.ts';

const photo = (id: string, more: object = {}) =>
  box(id, { type: 'image', qtvElementType: 'image', src: png(50, 40), ...more });
const frame = box('frame', { left: 100, qtvStyles: { isFrame: true } });

test('a dropped picture fills a frame, then takes the place of the one in it, each as one step', async () => {
  const { bridge, ids } = await board([frame]);
  const empty = bridge.dropTarget({ x: 120, y: 10 })!;
  expect(empty).toEqual({ kind: 'frame', id: 'frame' });
  expect(await bridge.dropInto(empty, png(200, 40), 'wide', 'image/png')).toBe(true);
  const picture = bridge.maskedBy(bridge.find('frame')!)!;
  const full = bridge.dropTarget({ x: 120, y: 10 })!;
  expect(full).toEqual({ kind: 'replace', id: picture.id });
  // The wide picture sticks out of its frame, where nobody sees it.
  expect(bridge.dropTarget({ x: 170, y: 10 })).toBeNull();
  expect(await bridge.dropInto(full, png(40, 200), 'tall', 'image/png')).toBe(true);
  expect(bridge.find(picture.id!)!.getBoundingRect()).toMatchObject({ left: 100, width: 50 });
  await bridge.undo();
  await bridge.undo();
  expect([ids(), bridge.canUndo()]).toEqual([['frame'], false]);
});

test('a picture by itself is replaced only while it is chosen', async () => {
  const { bridge } = await board([photo('photo')]);
  expect(bridge.dropTarget({ x: 10, y: 10 })).toBeNull();
  bridge.selectLayer('photo');
  expect(bridge.dropTarget({ x: 10, y: 10 })).toEqual({ kind: 'replace', id: 'photo' });
});

test('a new picture goes into the empty frame that is chosen, and beside a full one', async () => {
  const { bridge, ids } = await board([frame]);
  bridge.selectLayer('frame');
  await bridge.placePicture(png(200, 40), 'wide', 'image/png');
  expect(bridge.maskedBy(bridge.find('frame')!)).toBe(bridge.activeObject());
  bridge.selectLayer('frame');
  await bridge.placePicture(png(40, 40), 'square', 'image/png');
  expect([ids().length, bridge.activeObject()!.clipPath]).toEqual([3, undefined]);
  await bridge.undo();
  await bridge.undo();
  expect([ids(), bridge.canUndo()]).toEqual([['frame'], false]);
});
