/*
 * Loads tiled pictures and texts onto a 400 × 300 page in a real canvas and checks that their
 * repeats cover it, follow their object and stay out of its record. A test draws records with
 * `drawPage`, then changes the live object through the pointer or its setters. Results are read in
 * two ways: as pixels, which need a fresh drawing, and as centres of single tiles, which are
 * current as soon as the layout has run. Most expected numbers follow from the default picture,
 * whose middle is at (200, 150) and whose cells measure 40 × 40.
 */
import { expect, test } from 'vitest';
import { drawPage, PAGE, pixel, rectangle, textbox } from '../../testing/page.ts';
import { drag } from '../../testing/pointer.ts';
import { picture } from '../../testing/records.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { filters, type Group } from '../scene.ts';
import type { ImagePattern } from './image-pattern.ts';
import type { TextboxPattern } from './textbox-pattern.ts';
import type { Tiled } from './tiled.ts';

const ORANGE = [255, 136, 0, 255];
/**
 * The colour of the default picture outside its first quarter, for instance 25 units in from a
 * tile's left and top edges.
 */
const BLUE = [51, 102, 153, 255];
const WHITE = [255, 255, 255, 255];

/** A picture of 40 × 40 in the middle of a page of 400 × 300, orange in its first quarter. */
const tiled = (more: object = {}) => ({
  ...rectangle({ type: 'imagePattern', id: 'tiled', qtvElementType: 'image', src: picture(40, 40) }),
  left: 180,
  top: 130,
  width: 40,
  height: 40,
  ...more,
});

const first = (canvas: SceneCanvas) => canvas.getObjects()[0] as ImagePattern;

/**
 * The object itself is (0, 0), and indices grow to the left and upwards: with its middle at (200,
 * 150), tile (1, 1) is centred at (160, 110) and tile (0, -1) at (240, 150). A cell that was not
 * laid out makes this throw.
 */
const tileAt = (object: Tiled, row: number, column: number): SceneObject =>
  object._objects!.find((tile) => tile.rowIndex === row && tile.colIndex === column)!.object;

/**
 * In page coordinates, also for a member of a selection. Rounding takes away the fractions that
 * turning and scaling leave.
 */
const centre = (object: SceneObject) => {
  const { x, y } = object.getCenterPoint();
  return [Math.round(x), Math.round(y)];
};

/** The colours in the corners and in the middle of the page, in the first quarter of a tile each. */
const corners = (canvas: SceneCanvas) =>
  [
    [25, 15],
    [385, 15],
    [185, 135],
    [25, 295],
    [385, 295],
  ].map(([x, y]) => pixel(canvas, x!, y!));

test('a tiled picture covers its page and is stored alone', async () => {
  // The grid takes its cell from `imagePatternRect` when there is one. At 40 × 40 it equals the
  // picture, so the tiles still touch.
  const record = tiled({ imagePatternRect: rectangle({ id: 'box', width: 40, height: 40 }) });
  const { canvas } = await drawPage([record]);
  expect(corners(canvas)).toEqual(Array(5).fill(ORANGE));
  const [stored] = canvas.toObject().objects;
  expect(canvas.getObjects()).toHaveLength(1);
  expect(stored).toMatchObject({ type: 'imagePattern', imagePatternRect: { type: 'rect', id: 'box' } });
  expect(stored).not.toHaveProperty('_objects');
});

// Two turned edges that each cover half a pixel would let a quarter of the background through, a
// difference of about 64 between the white and the black page. The limit of 12 leaves room for
// rounding only.
test('nothing of what lies behind shows between the tiles of a turned picture', async () => {
  const shown: Uint8ClampedArray[] = [];
  for (const background of ['#ffffff', '#000000']) {
    const { canvas } = await drawPage([tiled({ angle: 30 })], { background });
    shown.push(canvas.getContext().getImageData(0, 0, 400, 300).data);
  }
  const [light, dark] = shown as [Uint8ClampedArray, Uint8ClampedArray];
  expect(light.filter((value, index) => Math.abs(value - dark[index]!) > 12)).toHaveLength(0);
});

/** How far two drawings differ: the mean distance of their colours, 0 to 255. */
function difference(one: CanvasRenderingContext2D, other: CanvasRenderingContext2D): number {
  // Alpha counts as a channel here, so the mean is taken over 400 × 300 × 4 values.
  const [a, b] = [one, other].map((ctx) => ctx.getImageData(0, 0, 400, 300).data);
  return a!.reduce((sum, channel, index) => sum + Math.abs(channel - b![index]!), 0) / a!.length;
}

// The scales give cells of 40, 8 and 4 pixels, so that each way of drawing gets its turn. Smaller
// tiles have more edges to blend, hence the wider limits.
test.each([
  { name: 'as objects', scale: 1, most: 1 },
  { name: 'too many to be objects', scale: 0.2, most: 2 },
  { name: 'too many to be drawn one by one', scale: 0.1, most: 5 },
])('every tile is drawn in its place: $name', async ({ scale, most }) => {
  const { canvas } = await drawPage([tiled({ scaleX: scale, scaleY: scale, opacity: 0.5, angle: 30 })]);
  const object = first(canvas);
  const ctx = new OffscreenCanvas(400, 300).getContext('2d')! as unknown as CanvasRenderingContext2D;
  ctx.fillStyle = '#ffffff';
  ctx.fillRect(0, 0, 400, 300);
  // Half opacity brings out tiles that overlap or are painted twice, which would not show with
  // opaque ones.
  ctx.globalAlpha = 0.5;
  // From here on the origin is the middle of the object, turned and scaled with it, so a cell is
  // always 40 units and its corner lies 20 before its middle.
  ctx.transform(...object.calcTransformMatrix());
  // At scale 1 this runs from -9 to 8, which reaches at least 340 pixels from the middle. The
  // corners of the page are only 250 away.
  const steps = Array.from({ length: 2 * Math.ceil(9 / scale) }, (_, step) => step - Math.ceil(9 / scale));
  for (const row of steps)
    for (const column of steps) ctx.drawImage(object.getElement(), column * 40 - 20, row * 40 - 20);
  expect(difference(canvas.getContext(), ctx)).toBeLessThan(most);
});

test('tiles follow a drag, which ends when the object is about to leave the page', async () => {
  const { canvas } = await drawPage([tiled()]);
  canvas.setActiveObject(first(canvas));
  drag(canvas, [
    [190, 140],
    [207, 153],
  ]);
  // The drag moves by (17, 13), which puts the object at (217, 163) and this tile one cell to the
  // left and above.
  expect(centre(tileAt(first(canvas), 1, 1))).toEqual([177, 123]);
  canvas.renderAll();
  expect([pixel(canvas, 42, 28), pixel(canvas, 62, 48)]).toEqual([ORANGE, BLUE]);
  drag(canvas, [
    [207, 153],
    [900, 153],
  ]);
  // The pointer alone would bring the middle to 910. `keepInReach` stops it at the page's width
  // plus half the object, 400 + 20, and the tiles have to follow the corrected place.
  expect(centre(first(canvas))).toEqual([420, 163]);
  expect(centre(tileAt(first(canvas), 0, 1))).toEqual([380, 163]);
});

test('tiles cover the page while their object is scaled down', async () => {
  const { canvas } = await drawPage([
    tiled({ left: 100, top: 50, width: 200, height: 200, src: picture(200, 200) }),
  ]);
  const object = first(canvas);
  canvas.setActiveObject(object);
  drag(
    canvas,
    [
      [300, 250],
      [290, 240],
      [140, 90],
    ],
    {},
    false,
  );
  canvas.renderAll();
  // The lower right corner goes from (300, 250) to (140, 90) while (100, 50) stays, so 200 units
  // become 40. The tiles laid for the large size no longer suffice, and `updateMinions` has to
  // make new ones during the drag.
  expect(object.scaleX).toBeCloseTo(0.2);
  expect([pixel(canvas, 385, 15), pixel(canvas, 25, 295)]).toEqual([ORANGE, ORANGE]);
  const right = tileAt(object, 0, -1).getCenterPoint();
  expect(right.x - object.getCenterPoint().x).toBeCloseTo(40);
});

test('tiles stay in line when a guide draws the object to it', async () => {
  const { canvas } = await drawPage([tiled()]);
  canvas.setActiveObject(first(canvas));
  drag(canvas, [
    [190, 140],
    [193, 170],
  ]);
  // The pointer asks for x = 203; the guide at the middle of the page pulls it to 200. Tiles
  // placed before that pull would be 3 units off.
  expect(centre(first(canvas))).toEqual([200, 180]);
  expect(centre(tileAt(first(canvas), 1, 1))).toEqual([160, 140]);
});

test('a mask holds the tiles too, until it is taken away', async () => {
  const { canvas } = await drawPage([rectangle({ left: 0, top: 0, width: 100, height: 300 }), tiled()]);
  const [mask, object] = canvas.getObjects() as [SceneObject, SceneObject];
  await canvas.qtvClipPath(object, mask);
  mask.set({ visible: false });
  canvas.renderAll();
  expect([pixel(canvas, 25, 15), pixel(canvas, 385, 15)]).toEqual([ORANGE, WHITE]);
  canvas.qtvUnClipPath(object, mask);
  expect(pixel(canvas, 385, 15)).toEqual(ORANGE);
});

test('tiles can be flipped back after a drag', async () => {
  const { canvas } = await drawPage([tiled({ flipX: true })]);
  const object = first(canvas);
  canvas.setActiveObject(object);
  drag(canvas, [
    [190, 140],
    [200, 140],
  ]);
  object.set('flipX', false);
  // A mirrored x axis can also be read as a mirrored y axis with a half turn. Were the drag to
  // leave a tile in that form, setting `flipX` alone would not bring it upright.
  expect(tileAt(object, 0, 1)).toMatchObject({ flipX: false, flipY: false, angle: 0 });
});

test('tiles lie in the place of a member of a selection, and follow the selection', async () => {
  const { canvas } = await drawPage([tiled(), rectangle({ left: 10, top: 10 })]);
  const object = first(canvas);
  canvas.selectObjects(['tiled', 'rect']);
  const selection = canvas.getActiveObject() as Group;
  // The relations must be held before the selection moves, as the update puts the tiles back by
  // them.
  selection.imagePatternBeforeUpdateMinions(selection);
  selection.set({ left: selection.left + 30 });
  selection.imagePatternUpdateMinions(selection);
  expect(centre(tileAt(object, 0, 1))).toEqual([190, 150]);
  selection.set({ angle: 90 });
  object.reCreateObjects();
  const [x, y] = centre(object);
  // A quarter turn takes the neighbour on the left to the place above.
  expect(centre(tileAt(object, 0, 1))).toEqual([x, y! - 40]);
  // Laying tiles lifts the member out of its selection for a moment, so it has to be back in it
  // afterwards.
  expect(object.group).toBe(selection);
});

test('tiles take over looks and filters', async () => {
  const { canvas } = await drawPage([tiled()]);
  const object = first(canvas);
  object.set({ opacity: 0.5, shadow: { color: '#000', blur: 3 } });
  expect(tileAt(object, 1, 0)).toMatchObject({ opacity: 0.5, shadow: { blur: 3 } });
  object.set({ opacity: 1, shadow: null, filters: [new filters.Invert()] });
  object.applyFilters();
  canvas.renderAll();
  // Orange inverted channel by channel: 255 - 255, 255 - 136, 255 - 0.
  expect(pixel(canvas, 25, 15)).toEqual([0, 119, 255, 255]);
  object.filters = [];
  object.applyFilters();
  canvas.renderAll();
  expect(corners(canvas)).toEqual(Array(5).fill(ORANGE));
  object.set('visible', false);
  canvas.renderAll();
  expect(pixel(canvas, 25, 15)).toEqual(WHITE);
});

test('a smaller gap brings more tiles, another picture shows in all of them', async () => {
  const { canvas } = await drawPage([tiled({ imagePatternHorizontalSpacing: 300 })]);
  const object = first(canvas);
  object.set({ imagePatternHorizontalSpacing: 0 });
  // Spacing is not among the values handed on by `_set`. This call finds too few tiles for the
  // narrower grid and makes all of them anew.
  object.setCoordsObjects();
  canvas.renderAll();
  expect(corners(canvas)).toEqual(Array(5).fill(ORANGE));
  await object.setSrc(picture(20, 20));
  canvas.renderAll();
  // The top left corner stays at (180, 130), so the smaller picture is centred at (190, 140) and
  // its right neighbour 20 further.
  expect(centre(tileAt(object, 0, -1))).toEqual([210, 140]);
  expect([pixel(canvas, 185, 135), pixel(canvas, 195, 145)]).toEqual([ORANGE, BLUE]);
});

test('a group shows the tiles around its own box', async () => {
  // Measured from the group's middle at (200, 150), this is the same place on the page as the
  // default picture's.
  const member = tiled({ left: -20, top: -20 });
  const group = {
    ...rectangle({ type: 'group', left: 180, top: 130, width: 40, height: 40 }),
    objects: [member],
  };
  const { canvas, engine } = await drawPage([group]);
  expect(corners(canvas)).toEqual(Array(5).fill(ORANGE));
  // Pages for print are written without being painted.
  canvas.renderAll = () => {};
  // A group's member gets no tiles on being added, so with painting switched off the SVG has to
  // bring them about itself.
  await engine.update({ ...PAGE, objects: [group] });
  expect(canvas.toSVG().split('<image').length).toBeGreaterThan(10 * 8);
});

test('SVG holds the tiles on the page, in one link', async () => {
  const { canvas } = await drawPage([tiled({ qtvLink: 'https://example.org' })]);
  const svg = canvas.toSVG();
  const pictures = svg.split('<image').length - 1;
  expect(pictures).toBeGreaterThan(10 * 8);
  // Tiles are laid out far beyond the page to allow for a drag, to about 556 units from the
  // middle. The upper bound shows that those out of sight are not written.
  expect(pictures).toBeLessThan(20 * 18);
  expect(svg.split('<a ')).toHaveLength(2);
});

test('a tiled text hands its words and size to its tiles', async () => {
  const { canvas } = await drawPage([textbox({ type: 'textboxPattern', width: 80, left: 160, top: 100 })]);
  const text = canvas.getObjects()[0] as TextboxPattern;
  text.set({ text: 'Ahoy', fontSize: 40, fill: '#ff0000', underline: true });
  expect(tileAt(text, 1, 0)).toMatchObject({ text: 'Ahoy', fontSize: 40, fill: '#ff0000', underline: true });
  // Row 1 lies one text height above, so the larger font must have widened the grid too.
  expect(centre(tileAt(text, 1, 0))[1]).toBe(Math.round(text.getCenterPoint().y - text.height));
  text.set({ fontSize: 8 });
  canvas.renderAll();
  const { data } = canvas.getContext().getImageData(0, 0, 100, 40);
  // Index 1 of every four is green, which is 255 on the white page and 0 in red letters: a low
  // value proves that a letter reaches this corner.
  expect(data.some((channel, index) => index % 4 === 1 && channel < 100)).toBe(true);
});

test('a tiled text is found by the letters of its tiles', async () => {
  const { canvas } = await drawPage([
    textbox({ type: 'textboxPattern', text: '■', width: 40, fontSize: 40 }),
  ]);
  const text = canvas.getObjects()[0] as TextboxPattern;
  const { x, y } = tileAt(text, -2, -2).getCenterPoint();
  drag(canvas, [[x - 8, y]]);
  // Tiles can't be selected themselves, so a press on one has to lead to the object that they
  // repeat.
  expect(canvas.getActiveObject()).toBe(text);
});

test('pictures and texts become tiled ones and back', async () => {
  const { canvas } = await drawPage([tiled({ type: 'image', angle: 30 }), textbox()]);
  const [image, text] = canvas.getObjects() as [SceneObject, SceneObject];
  const pattern = (await image.toImagePattern())!;
  expect(pattern).toMatchObject({ type: 'imagePattern', id: 'tiled', angle: 30, left: 180 });
  expect(await pattern.toImage()).toMatchObject({ type: 'image', angle: 30, width: 40 });
  const textPattern = (await text.toTextboxPattern())!;
  expect(textPattern).toMatchObject({ type: 'textboxPattern', text: 'Hello' });
  expect(await textPattern.toTextboxFromPattern()).toMatchObject({ type: 'textbox', text: 'Hello' });
  // Each conversion takes only its own kind and gives nothing for the other.
  expect([await text.toImagePattern(), await image.toTextboxPattern()]).toEqual([undefined, undefined]);
});
