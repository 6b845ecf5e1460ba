/*
 * Drives a drawn page with drags, typed letters and fired events, and checks what changes along
 * with the edited object. The hook works on the active objects, so the drag tests select something
 * before they pull. A drag whose last argument is false stays unfinished, which lets a test look
 * at the page before object:modified is heard; a later drag then ends the change.
 */
import { expect, test, vi } from 'vitest';
import { drawPage, rectangle, textbox } from '../../testing/page.ts';
import { drag } from '../../testing/pointer.ts';
import { picture } from '../../testing/records.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { ActiveSelection, type IText } from '../scene.ts';
import type { Tiled } from '../lib/tiled.ts';

const frame = (more: object = {}) => rectangle({ id: 'frame', left: 100, top: 100, ...more });

/** A photo cut out along the frame. */
const photo = () =>
  rectangle({
    id: 'photo',
    type: 'image',
    src: picture(300, 200),
    left: 50,
    top: 50,
    width: 300,
    height: 200,
    evented: false,
  });

async function framed() {
  const { canvas } = await drawPage([frame(), photo()]);
  await canvas.qtvClipPath(canvas.getItem('photo')!, canvas.getItem('frame')!);
  // The hook indexes cut-outs on this event or on a selection, and nothing is selected yet.
  canvas.fire('qtv_set_clippath', {});
  return canvas;
}

const cutOut = (canvas: SceneCanvas) => canvas.getItem('photo')!.clipPath as SceneObject;

/** Types as the keyboard does, through the field that the scene library keeps for it. */
function type(text: IText, words: string): void {
  // Editing has to start first, because that is when the library creates the hidden field.
  text.enterEditing();
  const field = text.hiddenTextarea!;
  for (const letter of words) {
    // With 'end' the caret lands behind the letter, so the next one is appended. Setting the range
    // raises no input event, hence the one sent by hand.
    field.setRangeText(letter, field.selectionStart, field.selectionEnd, 'end');
    field.dispatchEvent(new InputEvent('input', { data: letter }));
  }
}

test('a cut-out follows its frame through drags, turns and snapping', async () => {
  const canvas = await framed();
  expect(window.clipPaths!.frame).toBe(cutOut(canvas));
  canvas.selectObject('frame');
  // Plays the part of a snapping guide: it runs after the hook's own listeners and moves the frame
  // from 120 to 130, when the cut-out has already followed to 120.
  canvas.on('object:moving', ({ target }) => void target.set({ left: 130 }));
  drag(
    canvas,
    [
      [150, 120],
      [170, 130],
    ],
    {},
    false,
  );
  // Rendering fires before:render, where the hook notices that the frame's place differs from the
  // one it noted, and syncs the cut-out again.
  canvas.renderAll();
  expect(cutOut(canvas)).toMatchObject({ left: 130, top: 110 });
  // This drag is released, so the cut-out must be right without a render: 20 further down takes
  // the top from 110 to 130.
  drag(canvas, [
    [170, 130],
    [171, 150],
  ]);
  expect(cutOut(canvas)).toMatchObject({ left: 130, top: 130 });
  canvas.getItem('frame')!.set({ angle: 40 });
  // Setting the angle fires nothing. The event carries neither target nor action, as after a
  // command, and the cut-out of the selected frame must still follow.
  canvas.fire('object:modified', {} as never);
  expect(cutOut(canvas).angle).toBe(40);
  canvas.discardActiveObject();
  // Clearing the selection empties the hook's own index, but the record on the window has to keep
  // the cut-out.
  expect(window.clipPaths!.frame).toBe(cutOut(canvas));
});

test('a text that repeats another follows the drag; the change is announced once, at the end', async () => {
  const leader = textbox({ id: 'leader', left: 50, top: 50, width: 100 });
  const follower = textbox({ id: 'follower', qtvFlowObjectId: 'leader' });
  const { canvas } = await drawPage([follower, leader]);
  const changed = vi.fn();
  canvas.on('qtv:data_changed', changed);
  canvas.selectObject('leader');
  drag(
    canvas,
    [
      [60, 60],
      [80, 70],
      [100, 90],
    ],
    {},
    false,
  );
  canvas.renderAll();
  expect(canvas.getItem('follower')!.getCenterPoint()).toEqual(canvas.getItem('leader')!.getCenterPoint());
  // Following alone announces nothing; the hook does so only when it finishes a change on
  // object:modified.
  expect(changed).not.toHaveBeenCalled();
  drag(canvas, [
    [100, 90],
    [101, 90],
  ]);
  expect(changed).toHaveBeenCalledOnce();
});

test('Shift scales about the middle and keeps the proportions', async () => {
  const { canvas } = await drawPage([frame()]);
  canvas.selectObject('frame');
  const object = canvas.getItem('frame')!;
  drag(
    canvas,
    [
      [200, 150],
      [210, 155],
      [220, 160],
    ],
    { shiftKey: true },
  );
  // The corner starts 50 by 25 away from the middle and ends 70 by 35 away, so both scales are 70
  // / 50 = 35 / 25 = 1.4.
  expect([object.scaleX, object.scaleY]).toEqual([expect.closeTo(1.4), expect.closeTo(1.4)]);
  expect(object.getCenterPoint()).toMatchObject({ x: 150, y: 125 });
});

test('outlines keep their width with one element, and grow with several', async () => {
  const outlined = { stroke: '#ffffff', strokeWidth: 8, qtvStyles: { strokeValue: 8 } };
  const { canvas } = await drawPage([frame({ ...outlined }), frame({ ...outlined, id: 'other', left: 150 })]);
  const outlines = () => canvas.getObjects().map(({ strokeWidth, qtvStyles }) => [strokeWidth, qtvStyles]);
  const pull = (): void => {
    // The handle is looked up for each pull, since the earlier pull and the new selection move it.
    const { x, y } = canvas.getActiveObject()!.oCoords.br!;
    drag(canvas, [
      [x, y],
      [x - 20, y - 20],
      [x - 40, y - 40],
    ]);
  };
  canvas.selectObject('frame');
  pull();
  expect(outlines()[0]).toEqual([8, { strokeValue: 8 }]);
  canvas.setActiveObject(new ActiveSelection(canvas.getObjects(), { canvas }));
  pull();
  const { scaleX } = canvas.getActiveObject()!;
  // Guards the next check: at a scale near 1 the outlines would stay at about 8 whether they grew
  // along or not.
  expect(scaleX).toBeLessThan(0.9);
  // The width follows the scale of the selection, so at 0.8 an outline of 8 would become 6.4, both
  // as drawn and in the stored looks.
  const width = expect.closeTo(8 * scaleX, 3);
  expect(outlines()).toEqual([
    [width, { strokeValue: width }],
    [width, { strokeValue: width }],
  ]);
});

test('tiles that share a tiling box are scaled together and laid out anew at the end', async () => {
  const tiled = (id: string, left: number) => ({
    ...rectangle({ id, type: 'imagePattern', src: picture(50, 50), left, top: 100, width: 50, height: 50 }),
    imagePatternRect: rectangle({ id: 'box', width: 50, height: 50 }),
  });
  const { canvas } = await drawPage([tiled('a', 100), tiled('b', 200)]);
  canvas.selectObject('a');
  const other = canvas.getItem('b') as Tiled;
  // Only the box is widened here, with no new layout asked for. The step checked below shows that
  // b is laid out anew although only a is selected, because their boxes share an id.
  other.imagePatternRect!.set({ width: 100 });
  drag(canvas, [
    [150, 150],
    [175, 175],
  ]);
  // Column -1 is the neighbour on the right. Pulling a from 50 to 75 scales by 1.5, so one step is
  // the box width times that: 100 * 1.5 = 150.
  const right = other._objects!.find((tile) => tile.rowIndex === 0 && tile.colIndex === -1)!.object;
  expect(right.getCenterPoint().x - other.getCenterPoint().x).toBeCloseTo(150);
});

// The ß becomes two letters in capitals, so the text grows by more than was typed, and the e that
// comes next must land behind both.
test.each([
  ['force_uppercase', 'straße', 'STRASSE'],
  ['force_lowercase', 'ABC', 'abc'],
  [undefined, 'aBc', 'aBc'],
])('typing into a text with %s', async (qtvForceText, typed, text) => {
  // The stored letter styles are no valid JSON, and typing has to work all the same.
  const { canvas } = await drawPage([textbox({ text: '', qtvForceText, qtvMultipleStyles: '{broken' })]);
  canvas.selectObject('text');
  type(canvas.getItem('text') as IText, typed);
  expect((canvas.getItem('text') as IText).text).toBe(text);
});

test('letter styles that an element keeps come back with every key', async () => {
  const styles = { 0: { 0: { fill: '#ff0000' } } };
  const { canvas } = await drawPage([textbox({ text: '', qtvMultipleStyles: JSON.stringify(styles) })]);
  canvas.selectObject('text');
  type(canvas.getItem('text') as IText, 'ab');
  // Only the first letter is red in the record, so the b typed behind it must not take over its
  // colour.
  expect((canvas.getItem('text') as IText).styles).toEqual(styles);
});

test('a picture that waits for a photo says so when it is selected alone', async () => {
  const { canvas } = await drawPage([photo(), frame()]);
  const asked = vi.fn();
  canvas.on('qtv_replace_photo', asked);
  Object.assign(canvas.getItem('photo')!, { qtvReplaceImage: true, qtvElementType: 'image' });
  // With two objects selected the active object is the selection itself, which carries neither of
  // the two marks, so the host is not asked.
  canvas.selectObjects(['photo', 'frame']);
  expect(asked).not.toHaveBeenCalled();
  canvas.selectObject('photo');
  expect(asked).toHaveBeenCalledOnce();
});

test('a text on a path shows its line while it is dragged, and never stores it', async () => {
  const { canvas } = await drawPage([textbox({ left: 100, top: 100, width: 100 })]);
  const option = { type: 'circle', pathRadius: 20, widthOfTextPath: 100, heightOfTextPath: 50 } as const;
  const target = await canvas.getItem('text')!.toTextPath(canvas, option);
  const guides = () => canvas.getObjects().filter((object) => object.id === 'tmpShowPathTextPath');
  // Moves twice, because the second move must not leave a second guide beside the first.
  for (const left of [120, 140]) canvas.fire('object:moving', { target: target.set({ left }) } as never);
  expect(guides()).toHaveLength(1);
  expect(guides()[0]!.getCenterPoint().distanceFrom(target.getCenterPoint())).toBeLessThan(1);
  // The canvas holds the text and its guide at this moment, but only the text may reach the stored
  // record.
  expect(canvas.toObject().objects).toHaveLength(1);
  // The guide is taken away only for the action 'drag'; a finished change without that action
  // would leave it standing.
  canvas.fire('object:modified', { target, action: 'drag' });
  expect(guides()).toHaveLength(0);
});
