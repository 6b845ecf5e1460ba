/*
 * Real pages are drawn and an object is dragged step by step, to check that what the canvas shows
 * from kept pictures matches a complete drawing, and that the pictures really spare work. The
 * pixel tests read the canvas in the callback that `drag` runs after each step, while the drag is
 * still going on; the counting tests wrap `render` instead. No page here has 100 objects in its
 * stack, so pictures of the page come from the drag and not from the page's size.
 */
import { expect, test } from 'vitest';
import { drag, drawPage, rectangle, textbox } from '../../testing/page.ts';
import { picture } from '../../testing/records.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { ElementRecord } from '../element-record.ts';
import { ActiveSelection, FabricObject, type Group, hook, Rect } from '../scene.ts';

/** Enough to be worth a picture, all over the page. */
const crowd = (count: number, more: object = {}): ElementRecord[] =>
  Array.from({ length: count }, (_, index) =>
    rectangle({
      id: `${index}`,
      left: index * 17,
      top: 90 + (index % 5) * 9,
      fill: `hsl(${index * 40} 80% 50%)`,
      ...more,
    }),
  );

/** How many pixels of the canvas differ from a full drawing of the page as it is now. */
function wrongPixels(canvas: SceneCanvas): number {
  // The data holds four values for each pixel, so one differing pixel can add up to four to the
  // result. Differences of up to 3 out of 255 pass, as colours may be rounded differently when
  // they go through a picture.
  const { width, height } = canvas.lowerCanvasEl;
  const read = (element: HTMLCanvasElement) =>
    element.getContext('2d')!.getImageData(0, 0, width, height).data;
  const shown = read(canvas.lowerCanvasEl);
  // This draws into another canvas, so the context isn't the one of a frame and the kept pictures
  // are bypassed.
  const full = read(canvas.toCanvasElement());
  return shown.filter((value, index) => Math.abs(value - full[index]!) > 3).length;
}

/**
 * Half transparent (80 of ff), so that drawing it twice, or leaving out what lies below it,
 * changes the colours.
 */
const dragged = rectangle({ id: 'dragged', left: 40, top: 80, fill: '#ff000080' });
const blended = rectangle({
  id: 'blended',
  top: 90,
  width: 380,
  globalCompositeOperation: 'multiply',
  fill: '#88ff88',
});
/** Members that blend lie between others, which are enough to be worth a picture each time. */
const blendedGroup = (id: string) =>
  rectangle({
    type: 'group',
    id,
    left: 20,
    top: 70,
    width: 200,
    height: 100,
    qtvStyles: { blendsThrough: true },
    objects: [0, 1].flatMap((half) => [
      { ...blended, left: -100, top: half * 20 - 50, width: 150, height: 40 },
      ...crowd(25, { left: half * 50 - 40, top: half * 30 - 40, width: 50, height: 20, opacity: 0.5 }),
    ]),
  });
/**
 * It shares id, left and top with `dragged`. Being `absolutePositioned`, it is placed in the
 * page's coordinates and not in those of the photo that it clips.
 */
const mask = { ...rectangle({ id: 'dragged', left: 40, top: 80 }), absolutePositioned: true };

// Each row is a page with an object whose id is `dragged`. Apart from the first, the rows have
// something that a plain picture of the rest could get wrong, such as blending, tiles or a
// follower.
test.each<[string, ElementRecord[]]>([
  ['between others', [...crowd(8), dragged, ...crowd(8, { top: 120 })]],
  [
    'below something that blends with it',
    [...crowd(8), dragged, ...crowd(8, { top: 120 }), blended, ...crowd(8)],
  ],
  ['as a group that blends with the page', [...crowd(8, { fill: '#00ffff' }), blendedGroup('dragged')]],
  ['below a group that blends with it', [...crowd(8), dragged, blendedGroup('above')]],
  [
    'with a text that repeats it',
    [
      textbox({ id: 'dragged', left: 40, top: 100 }),
      ...crowd(8, { top: 200 }),
      textbox({ id: 'follower', qtvFlowObjectId: 'dragged', qtvFlowObjectPercent: 200 }),
    ],
  ],
  [
    'with its tiles',
    [
      ...crowd(8),
      rectangle({
        type: 'imagePattern',
        id: 'dragged',
        src: picture(40, 30),
        width: 40,
        height: 30,
        left: 100,
        top: 100,
        imagePatternHorizontalSpacing: 50,
        imagePatternVerticalSpacing: 50,
        imagePatternHorizontalOffset: 0,
        imagePatternVerticalOffset: 0,
      }),
      ...crowd(8, { top: 200 }),
    ],
  ],
  [
    'with what it cuts out',
    [
      rectangle({ ...dragged, opacity: 0.1 }),
      ...crowd(8, { top: 200 }),
      rectangle({ id: 'photo', left: 0, top: 0, width: 400, height: 300, clipPath: mask }),
    ],
  ],
])('a frame of a drag shows what a full drawing shows: %s', async (_name, objects) => {
  const { canvas } = await drawPage(objects);
  // Handles and borders are no part of the objects' own drawing, so they are kept out of the
  // comparison.
  canvas.getObjects().forEach((object) => object.set({ hasControls: false, hasBorders: false }));
  // The press has to reach it.
  canvas.getObjects().forEach((object) => object.set({ evented: object.id === 'dragged' }));
  const wrong: number[] = [];
  const object = canvas.getItem('dragged')!;
  drag(
    canvas,
    object,
    [
      [30, 0],
      [60, 10],
      [90, 20],
    ],
    () => wrong.push(wrongPixels(canvas)),
  );
  // The records start at a left of 20, 40 or 100, so this fails if the drag never took hold.
  // Unmoved pages would pass the pixel check without testing anything.
  expect(object.left).toBeGreaterThan(100);
  expect(wrong).toEqual([0, 0, 0]);
});

test('a large group that blends with the page isn’t drawn anew in each frame of a drag, but once it is let go', async () => {
  const { canvas } = await drawPage([blendedGroup('dragged')]);
  const group = canvas.getItem('dragged') as Group & SceneObject;
  let drawn = 0;
  // Member 0 blends and members 1 to 25 don't, so member 5 lies in a run of 25, above the 20 that
  // make a picture worthwhile.
  hook(group.getObjects()[5]!, 'render', (own, ...given) => {
    drawn++;
    own.apply(group.getObjects()[5]!, given);
  });
  const counts: number[] = [];
  const steps = [10, 20, 30, 40].map((x): [number, number] => [x, 0]);
  drag(canvas, group, steps, () => counts.push(drawn));
  // The first frame draws the members directly and the second paints them into pictures, so
  // counting starts after the second. Frames three and four must add nothing, and letting go must
  // draw the member again.
  expect([counts[3]! - counts[1]!, drawn > counts[3]!]).toEqual([0, true]);
});

test('what is dragged out of the page looks as when it is let go', async () => {
  const { canvas } = await drawPage([...crowd(8), dragged, ...crowd(8)], {}, { pageMargin: 60 });
  const object = canvas.getItem('dragged')!;
  // Fabric passes over objects that aren't `evented` when it looks for a target, so the crowd
  // above can't take the press.
  canvas.forEachObject((each) =>
    each.set({ hasControls: false, hasBorders: false, evented: each === object }),
  );
  const shown = () => {
    const { width, height } = canvas.lowerCanvasEl;
    return canvas.getContext().getImageData(0, 0, width, height).data;
  };
  let last = shown();
  const steps = [-10, -50, -90].map((x): [number, number] => [x, 3]);
  // `last` is overwritten at each step and ends as the final frame before the release, which is
  // then compared with the canvas after it.
  drag(canvas, object, steps, () => (last = shown()));
  const letGo = shown();
  expect(object.left).toBeLessThan(0);
  expect(last.filter((value, index) => Math.abs(value - letGo[index]!) > 3)).toHaveLength(0);
});

test('so does a drag of several objects while the page changes', async () => {
  const { canvas } = await drawPage([
    dragged,
    ...crowd(8),
    rectangle({ id: 'other', top: 200 }),
    ...crowd(8),
  ]);
  const selection = new ActiveSelection([canvas.getItem('dragged')!, canvas.getItem('other')!], { canvas });
  canvas.setActiveObject(selection);
  canvas.forEachObject((object) => object.set({ hasControls: false, hasBorders: false }));
  selection.set({ hasControls: false, hasBorders: false });
  // One change runs after each of the five steps: none, a new fill for an object that stays still,
  // an added object, another view and another order. Pictures kept from the frame before would be
  // out of date after the last four.
  const changes = [
    () => {},
    () => canvas.getObjects()[3]!.set({ fill: '#000000' }),
    () => canvas.add(new Rect({ left: 300, top: 10, width: 50, height: 50 })),
    () => canvas.setViewportTransform([0.5, 0, 0, 0.5, 20, 0]),
    () => canvas.sendObjectToBack(canvas.getObjects()[5]!),
  ];
  const wrong: number[] = [];
  const steps = changes.map((_, index): [number, number] => [20 + index * 10, 5]);
  drag(canvas, selection, steps, () => {
    changes.shift()!();
    // Draws at once, still within the drag; a requested frame would come only after the pixels had
    // been read.
    canvas.renderAll();
    wrong.push(wrongPixels(canvas));
  });
  expect(wrong).toEqual([0, 0, 0, 0, 0]);
});

test('only the moved object is drawn, however many others there are', async () => {
  const { canvas } = await drawPage([...crowd(50), { ...dragged, top: 200 }]);
  const { render } = FabricObject.prototype;
  const frames: unknown[][] = [];
  let drawn: unknown[] = [];
  FabricObject.prototype.render = function (context) {
    drawn.push(this.id);
    render.call(this, context);
  };
  const steps = [10, 20, 30].map((x): [number, number] => [x, 0]);
  drag(canvas, canvas.getItem('dragged')!, steps, () => {
    frames.push(drawn);
    drawn = [];
  });
  FabricObject.prototype.render = render;
  // The first frame is left out because it draws the other objects too, to make the pictures.
  expect(frames.slice(1)).toEqual([['dragged'], ['dragged']]);
  // When it is let go, the whole page is drawn again.
  expect(drawn).toHaveLength(51);
});
