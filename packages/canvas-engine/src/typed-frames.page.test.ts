import { expect, test } from 'vitest';
import { drawPage, rectangle, textbox } from '../testing/page.ts';
import type { SceneCanvas, SceneObject } from './contracts.ts';
import type { ElementRecord } from './element-record.ts';
import { FabricObject, type Group, type IText } from './scene.ts';

const crowd = (name: string, top: number): ElementRecord[] =>
  Array.from({ length: 12 }, (_, index) =>
    rectangle({ id: `${name}${index}`, left: index * 25, top, fill: `hsl(${index * 40} 80% 50%)` }),
  );

const typed = textbox({ id: 'typed', left: 40, top: 90, width: 300, text: 'Hello' });
const stack = [...crowd('below', 80), typed, ...crowd('above', 110)];

const nextFrame = () => new Promise(requestAnimationFrame);

async function type(canvas: SceneCanvas, letters: string): Promise<void> {
  const text = canvas.getItem('typed') as SceneObject & IText;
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

/** What the canvas shows, and what a full drawing shows, which comes after it. */
function pictures(canvas: SceneCanvas): [Uint8ClampedArray, Uint8ClampedArray] {
  const { width, height } = canvas.lowerCanvasEl;
  const read = () => canvas.getContext().getImageData(0, 0, width, height).data;
  const shown = read();
  canvas.renderAll();
  return [shown, read()];
}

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
  change?.(canvas);
  await type(canvas, 'g');
  const [shown, full] = pictures(canvas);
  const differ = (one: Uint8ClampedArray, other: Uint8ClampedArray) =>
    one.filter((value, index) => Math.abs(value - other[index]!) > 3).length;
  expect(differ(before, shown)).toBeGreaterThan(0);
  expect(differ(shown, full)).toBe(0);
});
