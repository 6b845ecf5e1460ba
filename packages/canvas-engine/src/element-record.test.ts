/*
 * Feeds small stored records to freshIds and checks which links lead to the copies, which are cut
 * and which stay; id making and isText are checked on their own.
 */
import { expect, test } from 'vitest';
import { freshIds, isText, mongoObjectId } from './element-record.ts';

/**
 * Built anew at each call, because freshIds changes the records it is given.
 */
const framed = () => [
  { type: 'path', id: 'frame', qtvCollage: { set: 'one', n: 0 } },
  { type: 'path', id: 'other', qtvCollage: { set: 'one', n: 1 } },
  { type: 'image', id: 'photo', clipPath: { type: 'path', id: 'frame' } },
  { type: 'group', id: 'group', objects: [{ type: 'textbox', id: 'follower', qtvFlowObjectId: 'leader' }] },
  { type: 'textbox', id: 'leader' },
];

test('copies made together belong together, and to nothing else', () => {
  const [frame, other, photo, group, leader] = freshIds(framed());
  const ids = [frame, other, photo, group, group!.objects![0], leader].map((each) => each!.id);
  // Six new ids and six old ones give 12 only if no two are equal and no copy has kept its old id.
  expect(new Set([...ids, 'frame', 'other', 'photo', 'group', 'follower', 'leader']).size).toBe(12);
  expect(photo!.clipPath!.id).toBe(frame!.id);
  expect(group!.objects![0]).toMatchObject({ qtvFlowObjectId: leader!.id });
  expect(frame!.qtvCollage!.set).toBe(other!.qtvCollage!.set);
  expect(frame!.qtvCollage!.set).not.toBe('one');
});

test('a photo copied without its frame keeps its cut-out but leaves the frame', () => {
  const [photo] = freshIds([
    { type: 'image', id: 'photo', clipPath: { id: 'frame', qtvFlowObjectId: 'leader' } },
  ]);
  // The frame is not among the copies, so the cut-out gets a new id and loses the text that it
  // followed.
  expect(photo!.clipPath.id).toMatch(/^[0-9a-f]{24}$/);
  expect(photo!.clipPath.qtvFlowObjectId).toBeUndefined();
});

test('a text copied without its leader goes on repeating it', () => {
  // Unlike in a cut-out, an element's link to a text outside the copies stays as it was.
  const [follower] = freshIds([{ type: 'textbox', id: 'follower', qtvFlowObjectId: 'leader' }]);
  expect(follower!.qtvFlowObjectId).toBe('leader');
});

test('new ids are 24 hexadecimal digits and never the same', () => {
  // Ids made within one second share their first 8 digits, so the 16 random ones must keep them
  // apart.
  const ids = Array.from({ length: 1000 }, mongoObjectId);
  expect(new Set(ids).size).toBe(1000);
  expect(ids.every((id) => /^[0-9a-f]{24}$/.test(id))).toBe(true);
});

test.each([
  [{ type: 'textbox' }, true],
  [{ type: 'path', qtvElementType: 'text' }, true],
  [{ type: 'path', qtvElementType: 'shape' }, false],
  [undefined, false],
])('%o is a text: %s', (object, answer) => expect(isText(object)).toBe(answer));
