/*
 * Drives the handles of corners, curves, arches and text paths with pointer events on a real
 * board, and checks what becomes of the element. Each test chooses one element through the same
 * helper, waits until the expected number of handles is drawn, then drags in page pixels. Results
 * are read back from the selection, from the path as it lies on the page, or from where the
 * handles are drawn afterwards. The handles come with a later look at the page, so a drag before
 * that wait would find no mark to press.
 */
import { TestBed } from '@angular/core/testing';
import type { Path } from '@vantelle/canvas-engine/scene';
import type { ElementRecord } from '@vantelle/design-format';
import { expect, onTestFinished, test, vi } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { Board } from '../board.ts';
import { PLACE_ON_BOARD } from '../board-thing.ts';
import { ShapeHandles } from './shape-handles.component.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { Bending } from '../../page/texts/bending.ts';
import { Words } from '../../page/texts/words.ts';

type Corner = readonly [x: number, y: number];

/** An element that is chosen, and a pointer that takes its handles from one place on the page to another. */
async function chosen(element: ElementRecord) {
  TestBed.configureTestingModule({ providers: [{ provide: PLACE_ON_BOARD, useValue: 0 }] });
  const { openPage } = await board([element]);
  const stage = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => stage.remove());
  stage.style.cssText = 'position: relative; width: 600px; height: 500px';
  const lent = TestBed.inject(Board);
  lent.open(stage);
  const made = TestBed.createComponent(ShapeHandles);
  stage.append(made.nativeElement);
  // The browser knows no active pointer for events made by hand, and would throw when asked to
  // capture one.
  vi.spyOn(Element.prototype, 'setPointerCapture').mockReturnValue();
  onTestFinished(() => void vi.restoreAllMocks());
  openPage.use(Choosing).selectLayer('a');
  const handles = () => [...(made.nativeElement as HTMLElement).querySelectorAll('span')];
  const shown = (count: number) => vi.waitFor(() => expect(handles()).toHaveLength(count));
  /** Where on the page a handle lies. */
  const placeOf = (hint: string): Corner => {
    // Measures the middle of the drawn mark and turns it back into page pixels, so the drawing
    // over the stage is tested along with the place.
    const box = handles()
      .find(({ title }) => title === hint)!
      .getBoundingClientRect();
    const { x, y } = lent.toPage({ x: box.x + box.width / 2, y: box.y + box.height / 2 });
    return [x, y];
  };

  const point = (type: string, x: number, y: number): void => {
    const { x: clientX, y: clientY } = lent.toScreen({ x, y });
    const at = { bubbles: true, pointerId: 1, clientX, clientY };
    // Events go to the first mark whatever their coordinates: the component only needs some handle
    // as the target, and finds the one that is meant by its distance from the pointer.
    handles()[0]!.dispatchEvent(new PointerEvent(type, at));
  };
  // Without a way this is a plain click, which two calls in a row make a double click.
  const drag = (from: Corner, ...way: Corner[]): void => {
    point('pointerdown', ...from);
    for (const to of way) point('pointermove', ...to);
    point('pointerup', ...(way.at(-1) ?? from));
  };
  /** The ends and handles of a curve, as they lie on the page. */
  const line = (): string => {
    const { path, pathOffset } = openPage.activeObject() as unknown as Path;
    // Path data is measured from the path offset, the middle of its box. For a level line from 0
    // to 100 with its middle at (200, 100), the start becomes 0 - 50 + 200 = 150.
    const matrix = openPage.activeObject()!.calcTransformMatrix();
    const onPage = (x: number, y: number) => [
      Math.round(matrix[0] * (x - pathOffset.x) + matrix[2] * (y - pathOffset.y) + matrix[4]),
      Math.round(matrix[1] * (x - pathOffset.x) + matrix[3] * (y - pathOffset.y) + matrix[5]),
    ];
    // Numbers are taken in pairs: an odd index adds nothing, since its value was used as the y of
    // the one before. A closing Z has no numbers and stays alone.
    const places = ([, ...numbers]: readonly unknown[]) =>
      numbers.flatMap((x, index) => (index % 2 ? [] : onPage(Number(x), Number(numbers[index + 1]))));
    return path.map((command) => [command[0], ...places(command)].join(' ')).join(' ');
  };
  return { openPage, handles, shown, placeOf, drag, line };
}

test('corners are rounded by their handle, as one step', async () => {
  const { openPage, shown, drag } = await chosen(
    box('a', { left: 50, top: 50, width: 100, height: 60, scaleX: 2 }),
  );
  await shown(1);
  drag([66, 66], [68, 70], [70, 90]);
  // The box is 200 by 60 on the page once its scale counts, so the largest radius is 30, half of
  // the shorter side.
  expect(openPage.selection()?.corners).toEqual({ radius: 20, max: 30 });
  await openPage.undo();
  // A single undo takes back both moves and the release, and leaves nothing more to undo.
  expect([openPage.selection()?.corners?.radius, openPage.canUndo()]).toEqual([0, false]);
});

test('a circle is moved by its middle and a small box by any part; handles leave them alone', async () => {
  const circle = box('a', { left: 100, top: 100, width: 90, height: 90, rx: 45, ry: 45 });
  const { openPage, shown, placeOf, handles } = await chosen(circle);
  await shown(1);
  const [x, y] = placeOf('Drag to round the corners');
  const middle = openPage.activeObject()!.getCenterPoint();
  // At full rounding the handle still keeps 15 pixels from the middle each way, which leaves the
  // middle free for moving the circle.
  expect([middle.x - x, middle.y - y].map(Math.round)).toEqual([15, 15]);
  // At half zoom the circle is only 45 screen pixels wide, too small for a handle.
  openPage.canvas!.setZoom(0.5);
  openPage.canvas!.renderAll();
  await vi.waitFor(() => expect(handles()).toEqual([]));
});

/**
 * With its origin in the center, left and top give the middle of the curve, and an angle turns it
 * about that point.
 */
const curve = (path: string, more: object = {}): ElementRecord =>
  box('a', {
    type: 'path',
    path,
    fill: '',
    stroke: '#000000',
    strokeWidth: 4,
    originX: 'center',
    originY: 'center',
    left: 200,
    top: 100,
    qtvStyles: { drawing: { pen: 'curve', n: 1 } },
    ...more,
  });

/** On the page it goes from (150, 100) by (200, 100) to (250, 100). */
const LEVEL = 'M 0 0 C 0 0 25 0 50 0 C 75 0 100 0 100 0';

test('a point of a curve is moved with its handles, and all the rest stays where it was', async () => {
  const { openPage, shown, drag, line, handles } = await chosen(curve(LEVEL));
  await shown(5);
  // The outer control points lie on the ends themselves, so only the two beside the middle point
  // get handles for bending.
  expect(handles().map(({ title }) => title.slice(0, 17))).toEqual([
    ...Array.from({ length: 3 }, () => 'Drag to move this'),
    ...Array.from({ length: 2 }, () => 'Drag to bend the '),
  ]);
  drag([200, 100], [210, 120], [200, 160]);
  expect(line()).toBe('M 150 100 C 150 100 175 160 200 160 C 225 160 250 100 250 100');
  // The other handle of a smooth point turns along and keeps its length.
  drag([225, 160], [200, 210]);
  // The dragged handle now lies 50 below its point. The other was 25 to the left, so it turns to
  // 25 above, at (200, 135).
  expect(line()).toBe('M 150 100 C 150 100 200 135 200 160 C 200 210 250 100 250 100');
  await openPage.undo();
  await openPage.undo();
  expect([line(), openPage.canUndo()]).toEqual([
    'M 150 100 C 150 100 175 100 200 100 C 225 100 250 100 250 100',
    false,
  ]);
});

test('a double click makes a point sharp, and round again', async () => {
  const { shown, drag, line } = await chosen(curve(LEVEL, { angle: 90 }));
  await shown(5);
  const double = () => {
    drag([200, 100]);
    drag([200, 100]);
  };
  double();
  expect(line()).toBe('M 200 50 C 200 50 200 100 200 100 C 200 100 200 150 200 150');
  // The pause keeps the second pair of clicks apart from the first.
  await new Promise((resolve) => setTimeout(resolve, 450));
  double();
  // Round again, each control point lies a third of the way to the neighbour: 50 / 3 is about 17,
  // which gives 83 and 117.
  expect(line()).toBe('M 200 50 C 200 50 200 83 200 100 C 200 117 200 150 200 150');
});

test('a closed curve has one point where it begins and ends', async () => {
  const { shown, drag, line } = await chosen(
    curve('M 0 0 C 0 0 100 0 100 0 C 100 0 100 100 100 100 C 100 100 0 0 0 0 Z'),
  );
  await shown(3);
  drag([150, 50], [140, 60]);
  // The data names this point twice, after M and at the end of the last C. Both must change, with
  // the control points that lie on them, or the curve would come apart.
  expect(line()).toBe('M 140 60 C 140 60 250 50 250 50 C 250 50 250 150 250 150 C 250 150 140 60 140 60 Z');
});

test.each<[string, object]>([
  ['repeated', { qtvStyles: { drawing: { pen: 'curve', n: 1, mirror: 'lr' } } }],
  ['drawn freehand', { qtvStyles: { drawing: { pen: 'pen', n: 1 } } }],
  ['locked', { locked: true }],
])('a line that is %s has no points', async (_how, more) => {
  const { openPage, shown, handles } = await chosen(curve(LEVEL, more));
  openPage.canvas!.renderAll();
  await shown(0);
  expect(handles()).toEqual([]);
});

/** A text that lies aslant and was enlarged. */
const slanted = async () => {
  // Scale and angle together show whether places are turned properly between page and text. Up
  // leans to the right here: 80 above the middle is 40 to the right and about 69 up.
  const lies = { fontSize: 20, left: 100, top: 100, scaleX: 1.5, scaleY: 1.5, angle: 30 };
  const made = await chosen(words('a', 'Invitation', lies));
  const middle = () => made.openPage.activeObject()!.getCenterPoint();
  /** A place so far up from the text's middle, as the text lies. */
  const above = (way: number): Corner => [middle().x + way / 2, middle().y - way * Math.cos(Math.PI / 6)];
  return { ...made, above, style: () => made.openPage.selection()!.textStyle! };
};

test('an arch is bent by the line under its letters, and hangs once the middle of that is lowest', async () => {
  const { openPage, shown, placeOf, drag, above, style } = await slanted();
  await openPage.use(Bending).setCurved(true);
  await shown(1);
  const text = openPage.activeObject() as unknown as { letters: [{ height: number }]; scaleY: number };
  // Half a letter's height on the page: the line under the letters lies that far below the text's
  // middle, so the ways given to bend count from the flat line.
  const foot = (text.letters[0].height * text.scaleY) / 2;
  const bend = async (way: number) => {
    const to = above(way - foot);
    drag(placeOf('Drag to curve'), to);
    await vi.waitFor(() => {
      const [x, y] = placeOf('Drag to curve');
      const [wantedX, wantedY] = to;
      expect(Math.hypot(x - wantedX, y - wantedY)).toBeLessThan(2);
    });
    return style().curved!;
  };
  const flat = await bend(9);
  const round = await bend(15);
  // More bend means a smaller circle, so the farther drag must give the smaller radius.
  expect([flat.reverse, round.reverse, round.radius < flat.radius]).toEqual([false, false, true]);
  expect((await bend(-9)).reverse).toBe(true);
});

test('a double click on the handle of a bent text leads to its words', async () => {
  const { openPage, shown, placeOf, drag } = await slanted();
  await openPage.use(Bending).setCurved(true);
  await shown(1);
  const middle = placeOf('Drag to curve');
  drag(middle);
  // One click without a move asks for nothing; only the second leads to the words.
  expect(openPage.use(Words).wordsAsked()).toBeNull();
  drag(middle);
  expect(openPage.use(Words).wordsAsked()).toBe('a');
});

test.each([
  ['circle', 'Drag to resize the circle', 80],
  ['wave', 'Drag to deepen the wave', 60],
  ['custom', 'Drag the middle of the line', 30],
] as const)('the line of a text along a %s is bent by hand', async (shape, hint, way) => {
  const { openPage, shown, placeOf, drag, above } = await slanted();
  await openPage.use(Bending).setTextPath(true);
  openPage.use(Bending).setTextPathShape({ shape });
  await shown({ circle: 1, wave: 2, custom: 3 }[shape]);
  drag(placeOf(hint), above(way));
  await vi.waitFor(() => {
    const [x, y] = placeOf(hint);
    const [wantedX, wantedY] = above(way);
    // The circle's radius and the wave's height are kept in whole hundredths, so the handle can
    // come to rest a little beside the pointer.
    expect(Math.hypot(x - wantedX, y - wantedY)).toBeLessThan(3);
  });
});
