/*
 * Checks the canvas operations and the hooks into Fabric on pages that are really drawn. Each test
 * builds its page from plain records with drawPage, acts on the returned canvas and reads back
 * ids, boxes, properties or pixels. Stacking order decides many results, since getObjects lists
 * the lowest object first and lookups often stop at the first match. The flag window.eyeDropper
 * outlives a page, so it is cleared after each test.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../../testing/page.ts';
import type { Alignment, SceneCanvas } from '../../contracts.ts';
import { Point } from '../../scene.ts';
import { AlignObjectsActiveHook } from './align-objects-active-hook.ts';

const idsOf = (canvas: SceneCanvas) => canvas.getObjects().map((object) => object.id);
/**
 * With absolutePositioned, Fabric places the mask on the canvas and not relative to the object it
 * cuts.
 */
const clip = (id: string, more: object = {}) => ({ ...rectangle({ id, ...more }), absolutePositioned: true });

afterEach(() => {
  // Left set, the flag would make the selecting calls of later tests do nothing.
  window.eyeDropper = undefined;
});

describe('finding and selecting', () => {
  test('ids are compared exactly, and the lowest object counts', async () => {
    const { canvas } = await drawPage([rectangle({ id: '' }), rectangle({ id: '5' }), textbox({ id: '5' })]);
    expect(canvas.getItem('5')).toBe(canvas.getObjects()[1]);
    // The number 5 is not the string '5', so getItem answers null. getItem also passes over falsy
    // ids, while getIndexById compares them like others and finds the first object at 0.
    expect([canvas.getItem(5 as never), canvas.getItem(''), canvas.getIndexById('')]).toEqual([
      null,
      null,
      0,
    ]);
    expect([canvas.getIndexById('5'), canvas.getIndexById('none')]).toEqual([1, null]);
  });

  test('of two objects cut by one mask, the higher is in the map and the lower is found', async () => {
    const cut = (id: string) => rectangle({ id, clipPath: clip('mask') });
    const { canvas } = await drawPage([cut('low'), cut('high')]);
    // Both objects share the key mask: Object.fromEntries keeps the last entry, high, while find
    // stops at the first, low.
    expect(canvas.getObjectsClipPathMapById().mask!.id).toBe('high');
    expect(canvas.getClipPathOfItem('mask')!.id).toBe('low');
  });

  test('several ids become a selection in stacking order', async () => {
    const { canvas } = await drawPage(['a', 'b', 'c'].map((id) => rectangle({ id })));
    // The ids only filter the stack, so c, a comes out as a, c.
    canvas.selectObjects(['c', 'a']);
    expect(canvas.getActiveObjects().map(({ id }) => id)).toEqual(['a', 'c']);
    canvas.selectObject('b');
    expect(canvas.getActiveObject()!.id).toBe('b');
    // The old selection is dropped before the id is looked up, so an unknown id leaves nothing
    // selected.
    canvas.selectObject('none');
    expect(canvas.getActiveObject()).toBeUndefined();
  });
});

describe('while a colour is picked', () => {
  // Each row is spread into the rest parameter, so one run starts with a selected and the other
  // with nothing. The second needs _setActiveObject itself to refuse, as there is no selection
  // whose discarding could be refused first.
  test.each([['a'], []])('the selection stays as it was: %o', async (...selected) => {
    const { canvas } = await drawPage(['a', 'b'].map((id) => rectangle({ id })));
    canvas.selectObjects(selected);
    window.eyeDropper = true;
    canvas.selectObject('b');
    canvas.selectObjects(['a', 'b']);
    canvas.discardActiveObject();
    expect(canvas.getActiveObjects().map(({ id }) => id)).toEqual(selected);
  });

  test('what is taken off the page does not stay selected', async () => {
    const { canvas } = await drawPage([rectangle({ id: 'a' })]);
    canvas.selectObject('a');
    window.eyeDropper = true;
    // Removal runs with the flag held at false so that the selection can go; afterwards the flag
    // must be true again.
    canvas.remove(canvas.getItem('a')!);
    expect([canvas.getActiveObject(), window.eyeDropper]).toEqual([undefined, true]);
  });

  test('the colour under the pointer is told', async () => {
    const { canvas } = await drawPage([rectangle({ fill: '#0a64ff' })], { zoom: 2 }, { pageMargin: 40 });
    const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
    const event = { e: new MouseEvent('mousemove', { clientX: left + 80, clientY: top + 100 }) };
    expect(canvas.getColorEyeDropper(event)).toBeUndefined();
    window.eyeDropper = true;
    // The red channel is 10, a single hex digit, so this colour fails unless channels are padded
    // to two.
    expect(canvas.getColorEyeDropper(event)).toBe('#0a64ff');
  });
});

describe('deleting', () => {
  const page = [
    textbox({ id: 'mask', qtvTurnOffDelete: false }),
    textbox({ id: 'follower', qtvFlowObjectId: 'mask' }),
    rectangle({ id: 'low', clipPath: clip('mask') }),
    rectangle({ id: 'high', clipPath: clip('mask') }),
    rectangle({ id: 'other' }),
  ];

  test('a selected mask takes along what it cuts and what repeats it', async () => {
    const { canvas } = await drawPage(page);
    // The map from masks to what they cut holds only high, the upper of the two. Deleting mask
    // therefore takes follower, high and mask, and low stays although the same mask cuts it.
    canvas.selectObjects(['mask', 'high']);
    canvas.deleteActiveObjects();
    expect(idsOf(canvas)).toEqual(['low', 'other']);
    expect(canvas.getActiveObject()).toBeUndefined();
  });

  test('one that must not be deleted stays, with what it cuts', async () => {
    const { canvas } = await drawPage([{ ...page[0]!, qtvTurnOffDelete: true }, ...page.slice(1)]);
    canvas.selectObject('mask');
    canvas.deleteActiveObjects();
    // The follower still goes: texts that repeat an object are removed before its qtvTurnOffDelete
    // is looked at.
    expect(idsOf(canvas)).toEqual(['mask', 'low', 'high', 'other']);
  });

  test('what is cut out goes without its mask', async () => {
    const { canvas } = await drawPage(page);
    // No object is cut by high, so it has no partner to take along; the unknown id after it
    // changes nothing.
    canvas.deleteObject('high');
    canvas.deleteObject('none');
    expect(idsOf(canvas)).toEqual(['mask', 'follower', 'low', 'other']);
  });
});

describe('masks', () => {
  test('cut with a copy that stays where it is', async () => {
    const { canvas } = await drawPage([
      rectangle({ id: 'mask', opacity: 0 }),
      rectangle({ id: 'photo', width: 400 }),
    ]);
    const [mask, photo] = canvas.getObjects();
    const changed = vi.fn();
    canvas.on('qtv:data_changed', changed);
    await canvas.qtvClipPath(photo!, mask!);
    // Only the photo moves. The mask copy keeps its place on the canvas, so x 50 still shows the
    // photo and x 200, outside the mask, shows the page.
    photo!.set({ left: -50 });
    canvas.renderAll();
    expect([pixel(canvas, 50, 40), pixel(canvas, 200, 40)]).toEqual([
      [255, 0, 0, 255],
      [255, 255, 255, 255],
    ]);
    expect(photo!.toObject().clipPath).toMatchObject({ id: 'mask', absolutePositioned: true });
    expect([mask!.perPixelTargetFind, changed.mock.calls.length]).toEqual([false, 1]);
  });

  test('an inverted one shows again when it is released; a locked picture stays locked', async () => {
    const qtvStyles = { clipToInverted: true, color: '#000' };
    const photo = rectangle({ id: 'photo', clipPath: clip('mask'), locked: true, selectable: false });
    const { canvas } = await drawPage([rectangle({ id: 'mask', opacity: 0, qtvStyles }), photo]);
    const [mask, picture] = canvas.getObjects();
    // Kept to prove that releasing swaps in a new styles object: the old one must still say
    // clipToInverted after the call.
    const before = mask!.qtvStyles;
    // With false as the last argument the caller does the redrawing and reporting itself, for
    // instance after releasing several objects.
    canvas.qtvUnClipPath(picture!, mask!, false);
    expect(mask).toMatchObject({
      opacity: 1,
      perPixelTargetFind: true,
      qtvStyles: { clipToInverted: false },
    });
    expect([before!.clipToInverted, picture!.clipPath, picture!.selectable]).toEqual([
      true,
      undefined,
      false,
    ]);
  });
});

describe('the object under the pointer', () => {
  const hits = (canvas: SceneCanvas, x: number, y: number) =>
    canvas.searchPossibleTargets(canvas.getObjects(), new Point(x, y)).target?.id;

  test('a text is found near its letters only, also where it serves as a mask', async () => {
    // A mask has perPixelTargetFind false, as qtvClipPath sets it, and the hit test must turn it
    // on for the check alone. The letters end well before x 300, though the box reaches further,
    // so the press there goes to the rectangle below.
    const wide = textbox({ id: 'text', width: 350, perPixelTargetFind: false, fontSize: 40 });
    const { canvas } = await drawPage([rectangle({ id: 'below', width: 390, height: 90 }), wide]);
    expect([hits(canvas, 40, 45), hits(canvas, 300, 45)]).toEqual(['text', 'below']);
  });

  test('a picture whose file is missing is found by its box', async () => {
    const missing = { type: 'image', src: '/none.png', perPixelTargetFind: true };
    const { canvas } = await drawPage([rectangle({ ...missing, id: 'photo' })]);
    // An empty picture has no pixels to hit, so the box decides: x 50 lies inside it and x 300
    // outside.
    expect([hits(canvas, 50, 40), hits(canvas, 300, 40)]).toEqual(['photo', undefined]);
  });
});

test('a text is never dragged narrower than its widest word', async () => {
  const { canvas } = await drawPage([textbox({ width: 200, text: 'unbreakable', minWidth: 20 })]);
  const [text] = canvas.getObjects();
  // The limit holds only while a side is being dragged, so a running resize is faked here.
  canvas._currentTransform = { target: text, action: 'resizing' } as never;
  text!.set('width', 150);
  // 150 is still wide enough for the word and is accepted; 10 is less than getMinWidth, so the
  // call is dropped and 150 remains.
  text!.set('width', 10);
  expect(text!.width).toBe(150);
});

describe('lining up', () => {
  // Reads the box as drawn, which takes in rotation and origin, where left and top alone would
  // not.
  const box = (canvas: SceneCanvas, id: string) => {
    const { left, top, width, height } = canvas.getItem(id)!.getBoundingRect();
    return [left, top, width, height].map(Math.round);
  };
  const objects = [
    rectangle({ id: 'a', left: 0, top: 0 }),
    rectangle({ id: 'b', left: 200, top: 100, width: 50, angle: 90 }),
    rectangle({ id: 'c', left: 250, top: 200, originX: 'center', originY: 'center' }),
  ];

  // The axis picks an entry of box: 0 is left, 1 is top. Turned by 90 degrees, b measures 50 by
  // 50, and the common box reaches from 0 to 300 across and to 225 down. That gives 300 - 50 = 250
  // for right, 225 - 50 = 175 for bottom and 150 - 25 = 125 for the centre.
  test.each<[Alignment, number, number]>([
    ['left', 0, 0],
    ['right', 0, 250],
    ['bottom', 1, 175],
    ['center_both', 0, 125],
  ])('selected objects go to the %s of their common box', async (type, axis, expected) => {
    const { canvas } = await drawPage(objects);
    canvas.selectObjects(['a', 'b', 'c']);
    canvas.setAlignObjectsActive('items', type);
    expect(box(canvas, 'b')[axis]).toBe(expected);
  });

  test('a frame goes to the edge of the page with its photo', async () => {
    const photo = rectangle({
      id: 'photo',
      qtvElementType: 'image',
      clipPath: clip('a', { left: 0, top: 0 }),
    });
    const { canvas } = await drawPage([objects[0]!, photo]);
    canvas.selectObject('a');
    expect(AlignObjectsActiveHook.getAlignClipPathData(canvas, canvas.getActiveObject()!).status).toBe(1);
    canvas.setAlignObjectsActive('page', 'right');
    // The frame is 100 wide on a page of 400, so it moves by 300. The photo moves by the same 300
    // from its own left of 10 and is not lined up by itself.
    expect([box(canvas, 'a')[0], box(canvas, 'photo')[0]]).toEqual([300, 310]);
  });
});

test('shuffling moves pictures with their texts, and nothing that is locked', async () => {
  const picture = (id: string, left: number, more = {}) =>
    rectangle({ id, left, qtvElementType: 'image', ...more });
  const { canvas } = await drawPage([
    picture('one', 0),
    picture('two', 100),
    picture('fixed', 300, { locked: true }),
    textbox({ id: 'caption', left: 5 }),
    rectangle({ id: 'shape', left: 200 }),
  ]);
  // A random value of 0 makes the shuffle swap the two free pictures, which fixes the outcome.
  const order = vi.spyOn(Math, 'random').mockReturnValue(0);
  canvas.shuffleElements();
  order.mockRestore();
  // The lefts 0 and 100 have changed places. The locked picture keeps 300, and the plain shape,
  // neither picture nor text, keeps 200.
  expect(canvas.getObjects().map(({ left }) => left)).toEqual([100, 0, 300, 5, 200]);
});
