/*
 * Checks that frames put together from kept pictures look like a full drawing and render no more
 * objects than they need. Each test draws a page, changes it by typing, clicks or direct calls,
 * and waits for frames. `renderedIn` tells which objects were rendered meanwhile, and `differ`
 * compares the pixels with a full drawing. `pictures` makes that drawing on the same canvas, while
 * the last test makes it on another, so that mistakes can add up from change to change.
 */
import { expect, test } from 'vitest';
import { drawPage, rectangle, textbox } from '../../testing/page.ts';
import { picture } from '../../testing/records.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { ElementRecord } from '../element-record.ts';
import { showChangesOf, showWithNextFrame } from './frame-reasons.ts';
import { FabricObject, type Group, type IText, Rect } from '../scene.ts';

const crowd = (name: string, top: number): ElementRecord[] =>
  Array.from({ length: 12 }, (_, index) =>
    rectangle({ id: `${name}${index}`, left: index * 25, top, fill: `hsl(${index * 40} 80% 50%)` }),
  );

const typed = textbox({ id: 'typed', left: 40, top: 90, width: 300, text: 'Hello' });
/**
 * The text has 12 still neighbours on either side, three times what `WORTH_A_PICTURE` asks, so
 * both sides can become pictures.
 */
const stack = [...crowd('below', 80), typed, ...crowd('above', 110)];

/**
 * Callbacks of one frame run in the order in which they were asked for, so a drawing requested
 * earlier is done when this resolves.
 */
const nextFrame = () => new Promise(requestAnimationFrame);

async function type(canvas: SceneCanvas, letters: string): Promise<void> {
  const text = canvas.getItem('typed') as SceneObject & IText;
  // A second call goes on with the editing that the first began, so it brings one frame for each
  // letter and none for entering.
  if (!text.isEditing) {
    canvas.setActiveObject(text);
    text.enterEditing();
    await nextFrame();
  }
  for (const letter of letters) {
    const field = text.hiddenTextarea!;
    field.setRangeText(letter, field.value.length, field.value.length, 'end');
    field.dispatchEvent(new Event('input'));
    await nextFrame();
  }
}

const dataOf = (element: HTMLCanvasElement): Uint8ClampedArray =>
  element.getContext('2d')!.getImageData(0, 0, element.width, element.height).data;

/** What the canvas shows, and what a full drawing shows, which comes after it. */
function pictures(canvas: SceneCanvas): [Uint8ClampedArray, Uint8ClampedArray] {
  const shown = dataOf(canvas.lowerCanvasEl);
  canvas.renderAll();
  return [shown, dataOf(canvas.lowerCanvasEl)];
}

/**
 * Counts colour values, not pixels: one pixel can add up to four. 100 against 103 passes, 100
 * against 104 counts. A value of `one` without a partner gives NaN and is not counted, so both
 * need the same size.
 */
const differ = (one: Uint8ClampedArray, other: Uint8ClampedArray): number =>
  one.filter((value, index) => Math.abs(value - other[index]!) > 3).length;

/**
 * Swaps the render method that scene objects inherit for one that notes the id first, so the ids
 * stand in drawing order and an object drawn twice appears twice. `finally` puts the old method
 * back even when the work fails; otherwise later tests would go on recording.
 */
function renderedIn(work: () => Promise<void>): Promise<unknown[]> {
  const drawn: unknown[] = [];
  const { render } = FabricObject.prototype;
  FabricObject.prototype.render = function (context) {
    drawn.push(this.id);
    render.call(this, context);
  };
  return work()
    .finally(() => (FabricObject.prototype.render = render))
    .then(() => drawn);
}

test('a letter draws only its text, and the end of typing the whole page', async () => {
  const { canvas } = await drawPage(stack);
  await type(canvas, 'ab');
  expect(await renderedIn(() => type(canvas, 'cd'))).toEqual(['typed', 'typed']);
  const leave = async () => {
    (canvas.getItem('typed') as SceneObject & IText).exitEditing();
    await nextFrame();
  };
  expect((await renderedIn(leave)).length).toBeGreaterThanOrEqual(stack.length);
});

const mask = { ...typed, absolutePositioned: true };

test.each<[string, ElementRecord[], ((canvas: SceneCanvas) => void)?]>([
  ['nothing else changes', stack],
  ['a text repeats it', [...stack, textbox({ id: 'f', top: 200, qtvFlowObjectId: 'typed' })]],
  ['a picture shows through it', [...stack, rectangle({ width: 400, height: 300, clipPath: mask })]],
  [
    'something above blends',
    [...stack, rectangle({ width: 400, height: 200, fill: '#88ff88', globalCompositeOperation: 'multiply' })],
  ],
  ['another element is turned without a word', stack, (canvas) => (canvas.getItem('below3')!.angle = 40)],
  [
    'a part of a group is moved without a word',
    [
      ...stack,
      { type: 'group', id: 'group', objects: crowd('in', 200), left: 0, top: 200, width: 330, height: 30 },
    ],
    (canvas) => ((canvas.getItem('group') as unknown as Group).getObjects()[2]!.top += 30),
  ],
  [
    'what arrives meanwhile asks for a frame',
    stack,
    (canvas) => {
      Object.assign(canvas.getItem('above2')!, { rx: 12, ry: 12 });
      canvas.requestRenderAll();
    },
  ],
])('letters show what a full drawing shows while %s', async (_name, objects, change) => {
  const { canvas } = await drawPage(objects);
  await type(canvas, 'abc');
  const [before] = pictures(canvas);
  await type(canvas, 'def');
  // Three letters have passed since the full drawing in `pictures`, so kept pictures can be in use
  // again. The frame of the one letter that follows has to notice the change.
  change?.(canvas);
  await type(canvas, 'g');
  const [shown, full] = pictures(canvas);
  // Typing that had no effect would pass the next check, as both pictures would be equally old.
  expect(differ(before, shown)).toBeGreaterThan(0);
  expect(differ(shown, full)).toBe(0);
});

/** So many that a picture of the whole page is kept. One shows its frame when it is selected, one sticks out of the page. */
const packed = [
  rectangle({
    type: 'imagePattern',
    id: 'tiled',
    src: picture(20, 10),
    width: 20,
    height: 10,
    left: 10,
    top: 285,
    imagePatternHorizontalSpacing: 50,
    imagePatternVerticalSpacing: 50,
    imagePatternHorizontalOffset: 0,
    imagePatternVerticalOffset: 0,
  }),
  ...Array.from({ length: 10 }, (_, row) => crowd(`${row}-`, row * 25)).flat(),
  rectangle({ id: 'out', left: 380, top: 100 }),
];

async function click(canvas: SceneCanvas, id: string): Promise<void> {
  const { x, y } = canvas.getItem(id)!.getCenterPoint().transform(canvas.viewportTransform);
  const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
  const at = { bubbles: true, clientX: left + x, clientY: top + y };
  canvas.upperCanvasEl.dispatchEvent(new MouseEvent('mousedown', at));
  document.dispatchEvent(new MouseEvent('mouseup', at));
  await nextFrame();
}

test('what is only chosen, changed or put on top is all that is drawn of a crowded page', async () => {
  const { canvas } = await drawPage(packed, {}, { pageMargin: 60 });
  canvas.forEachObject((object) => object.set({ hasControls: false, hasBorders: false }));
  const frame = new Rect({ left: 300, top: 280, width: 50, height: 15, fill: '#ff0000' });
  Object.assign(canvas.getItem('tiled')!, { imagePatternRect: frame });
  await click(canvas, '9-10');
  canvas.requestRenderAll();
  await nextFrame();
  const fade = async (id: string, opacity: number): Promise<void> => {
    const object = canvas.getItem(id)!.set({ opacity });
    showWithNextFrame(canvas, [object]);
    await nextFrame();
  };
  const add = async (id: string): Promise<void> => {
    const object = new Rect({ id, left: 100, top: 100, width: 80, height: 80, hasControls: false }) as never;
    showChangesOf(canvas, [object], () => canvas.add(object));
    await nextFrame();
  };
  const shown: number[] = [];
  const look = (): unknown => shown.push(differ(...pictures(canvas)));

  expect(await renderedIn(() => click(canvas, '9-11'))).toEqual([]);
  look();
  for (const id of ['tiled', 'out', '9-10']) {
    await click(canvas, id);
    look();
  }
  // The first change is not counted, as a picture without `2-3` needs its neighbours painted
  // again. The second finds `2-3` outside the pictures and draws it alone.
  await fade('2-3', 0.5);
  expect(await renderedIn(() => fade('2-3', 0.2))).toEqual(['2-3']);
  look();
  expect(await renderedIn(() => add('first'))).toEqual(['first']);
  expect(await renderedIn(() => add('second'))).toEqual(['first', 'second']);
  // `first` was drawn in its own frame and in the next. At rest since then, it is in a picture
  // now, and `second` follows one frame behind.
  expect(await renderedIn(() => add('third'))).toEqual(['second', 'third']);
  look();
  expect(shown).toEqual([0, 0, 0, 0, 0, 0]);
});

test('after any changes in a row, a crowded page shows what a full drawing shows', async () => {
  const { canvas } = await drawPage(packed.slice(1, -1), { zoom: 0.8 });
  canvas.forEachObject((object) => object.set({ hasControls: false, hasBorders: false }));
  let seed = 7;
  // Gives a whole number from 0 to below `most`, in the same order in every run. From 7 the first
  // seed is 337,897, which for eight changes gives 1, the second of them. The products stay below
  // 2^53 and so exact.
  const upTo = (most: number): number => (seed = (seed * 48_271) % 2_147_483_647) % most;
  // Needs an object on the page: 120 at the start and at most one removed in each of 60 steps
  // leave at least 60.
  const any = (): SceneObject => canvas.getObjects()[upTo(canvas.getObjects().length)]!;
  const changes: (() => unknown)[] = [
    () => showWithNextFrame(canvas, [any().set({ opacity: upTo(10) / 10 })]),
    () => showWithNextFrame(canvas, [any().set({ left: upTo(300), angle: upTo(90) })]),
    () => showWithNextFrame(canvas),
    () => {
      const added = new Rect({ left: upTo(300), top: upTo(200), width: 60, height: 40 }) as never;
      showChangesOf(canvas, [added], () => canvas.add(added));
    },
    () => canvas.remove(any()),
    () => canvas.bringObjectToFront(any()),
    () => {
      any().top = upTo(250);
      canvas.requestRenderAll();
    },
    () => canvas.setDimensions({ width: 300 + upTo(3) * 50, height: 300 }),
  ];
  const wrong: number[] = [];
  for (let step = 0; step < 60; step++) {
    changes[upTo(changes.length)]!();
    await nextFrame();
    // `toCanvasElement` draws on a canvas of its own. A `renderAll` here would wipe out what
    // earlier steps got wrong on the shown one.
    wrong.push(differ(dataOf(canvas.lowerCanvasEl), dataOf(canvas.toCanvasElement())));
  }
  expect(wrong.filter(Boolean)).toEqual([]);
});
