/*
 * Draws pictures with gradients and outlines on a blue page and reads single pixels, mostly their
 * red channel, to see where an effect reaches. The usual picture is a white disc in a clear
 * square, placed so that picture pixel x, y lies at page pixel 100 + x, 100 + y. Other tests count
 * how often the effect's bitmap is made, since it is kept between renders and must be renewed only
 * when needed. The rest settle which objects take effects, and what SVG export makes of them.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { drawPage, pixel, rectangle } from '../../testing/page.ts';
import { difference, drawnSvg } from '../../testing/svg.ts';
import type { SceneCanvas } from '../contracts.ts';
import { type FabricImage, filters, Gradient } from '../scene.ts';
import { isPicture, pictureEffects } from './picture-effects.ts';

/** A white disc of 80 px in the middle of a clear picture of 100, with a hair line to its right edge. */
function disc(): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: 100, height: 100 });
  const context = canvas.getContext('2d')!;
  context.fillStyle = '#ffffff';
  context.arc(50, 50, 40, 0, 2 * Math.PI);
  context.fill();
  // The line leaves the disc at x = 90 and ends at the picture's edge, so an outline around it has
  // to reach beyond the picture's box.
  context.fillRect(50, 50, 50, 1);
  return canvas.toDataURL();
}

/**
 * On the page the disc is centred on 150, 150 and spans 110 to 190. `more` comes last, so a test
 * can replace the type, the place or the size.
 */
const photo = (qtvStyles: unknown, more: object = {}) =>
  rectangle({
    type: 'image',
    qtvElementType: 'image',
    src: disc(),
    left: 100,
    top: 100,
    width: 100,
    height: 100,
    qtvStyles,
    ...more,
  });
const drawn = async (record: object, background = '#0000ff') =>
  (await drawPage([record as never], { background })).canvas;
const only = (canvas: SceneCanvas) => canvas.getObjects()[0]!;
/**
 * On the blue page red is 0 where nothing is drawn and 255 on the white disc or a red outline, so
 * one channel tells them apart.
 */
const redAt = (canvas: SceneCanvas, places: number[][]) => places.map(([x, y]) => pixel(canvas, x!, y!)[0]!);

const black = { gradientChecked: true, gradientStartColor: '#000000', gradientEndColor: '#ffffff' };

test('a gradient over a picture has every colour of its list, at its place', async () => {
  const gradientStops = [
    { pos: 0, color: '#000000' },
    { pos: 25, color: '#ffffff' },
    { pos: 100, color: '#000000', opacity: 0 },
  ];
  // The list wins over the start and end colours: running from black to white, those would give
  // only a dark grey at 125, where the list has its white. At 188 the last stop has nearly faded
  // out, so the white disc shows through.
  const canvas = await drawn(photo({ ...black, gradientAngle: 180, gradientStops }));
  const [start, white, end] = redAt(canvas, [
    [112, 150],
    [125, 150],
    [188, 150],
  ]);
  expect([start! < 160, white! > 240, end! > 180]).toEqual([true, true, true]);
});

// Each case names two places and whether red falls from the first to the second. At angle 0 the
// black start lies on the right, at 90 at the bottom, and in a radial gradient at the rim. An
// opacity of null leaves the picture as it was.
test.each([
  [
    'across',
    { gradientAngle: 0 },
    [
      [112, 150],
      [188, 150],
    ],
    'falls',
  ],
  [
    'upwards',
    { gradientAngle: 90 },
    [
      [150, 112],
      [150, 188],
    ],
    'falls',
  ],
  [
    'from the middle',
    { gradientStyle: 'radial', gradientAngle: 0 },
    [
      [150, 150],
      [185, 150],
    ],
    'falls',
  ],
  [
    'faint',
    { gradientAngle: 0, gradientOpacity: null },
    [
      [112, 150],
      [188, 150],
    ],
    'stays',
  ],
])('a gradient over a picture, %s, only where it has pixels', async (_name, look, places, course) => {
  const canvas = await drawn(photo({ ...black, ...look }));
  const [first, last] = redAt(canvas, places) as [number, number];
  if (course === 'falls') expect(first).toBeGreaterThan(last + 60);
  else expect([first, last]).toEqual([255, 255]);
  // This is picture pixel 5, 5, outside the disc, so the gradient must not colour it.
  expect(pixel(canvas, 105, 105)).toEqual([0, 0, 255, 255]);
});

test('a gradient colour that nobody can read is black, and the page is drawn', async () => {
  const canvas = await drawn(photo({ ...black, gradientStartColor: 'none', gradientAngle: 0 }));
  // At angle 0 the start lies on the right, so 188 is 12% of the way to white: about 30 if the
  // start is black.
  expect(pixel(canvas, 188, 150)[0]).toBeLessThan(60);
});

test('an outline follows the picture, without gaps beside thin lines, at its own opacity', async () => {
  const outline = { strokeChecked: true, strokeValue: 40, strokeColor: '#ff0000' };
  // A value of 40 reaches 20 px out. The disc's top is at 110, so 92 is inside the outline and 86
  // is not. The last three places surround the end of the thin line at 200, 150; the farthest,
  // 210, 166, is about 18 px away.
  const places = [
    [150, 92],
    [150, 86],
    [110, 110],
    [215, 150],
    [215, 158],
    [210, 166],
  ];
  const canvas = await drawn(photo(outline));
  expect(redAt(canvas, places)).toEqual([255, 0, 255, 255, 255, 255]);
  const faint = await drawn(photo({ ...outline, strokeOpacity: 0.5 }));
  // Half of 255 is 127, with a tolerance of 5. One place lies beside the disc and one beside the
  // line, so outlines that overlap themselves would show as a stronger red.
  for (const place of [places[0]!, places[4]!]) expect(redAt(faint, [place])[0]).toBeCloseTo(127, -1);
  // A further layer lies below the first and is also measured from the picture: 80 reaches 40 px
  // out, so green shows at 30 px and nothing at 42.
  const wide = await drawn(photo({ ...outline, strokeLayers: [{ width: 80, color: '#00ff00' }] }));
  expect([92, 80, 68].map((y) => pixel(wide, 150, y).slice(0, 2))).toEqual([
    [255, 0],
    [0, 255],
    [0, 0],
  ]);
});

test('the outline of a disc is as round where the disc touches its box', async () => {
  // The empty rectangle sets the size of the group's box: at 100 the disc touches its sides, at
  // 140 it has 20 to spare on each.
  const outlined = (side: number) => {
    const objects = [
      rectangle({ left: -side / 2, top: -side / 2, width: side, height: side, fill: '' }),
      rectangle({ type: 'circle', radius: 50, left: -50, top: -50, width: 100, height: 100 }),
    ];
    // Centres both groups on 150, 150 after scaling, so that their pixels can be compared one by
    // one.
    const start = 150 - (1.05 * side) / 2;
    const place = { left: start, top: start, width: side, height: side, scaleX: 1.05, scaleY: 1.05 };
    const qtvStyles = { strokeChecked: true, strokeValue: 20, strokeColor: '#ff0000' };
    return drawn(rectangle({ ...place, type: 'group', objects, qtvStyles }));
  };
  // The row runs along the top of the outline, which lies near 150 − 1.05 × (50 + 10) = 87. A
  // flattened curve would differ most here.
  const rim = Array.from({ length: 60 }, (_, at) => [120 + at, 86]);
  const touching = redAt(await outlined(100), rim);
  const free = redAt(await outlined(140), rim);
  // Makes sure that the row does touch the outline; two rows without any red would be equal as
  // well.
  expect(Math.max(...free)).toBeGreaterThan(100);
  expect(Math.max(...free.map((red, at) => Math.abs(red - touching[at]!)))).toBeLessThan(30);
});

test('the outline of an enlarged picture reaches out of its group', async () => {
  const outline = { strokeChecked: true, strokeValue: 20, strokeColor: '#ff0000' };
  const picture = photo(outline, { left: -100, top: -100, scaleX: 2, scaleY: 2 });
  const group = { type: 'group', left: 100, top: 50, width: 200, height: 200, objects: [picture] };
  const canvas = await drawn(rectangle(group));
  // Group and picture end at 300. The outline of 10 px grows with the picture to 20, so it covers
  // 315; unscaled it would end at 310.
  expect(pixel(canvas, 315, 150)).toEqual([255, 0, 0, 255]);
});

/** Draws the page and tells how often the bitmap of its one picture was made for it. */
function counting(canvas: SceneCanvas): () => number {
  const picture = only(canvas) as FabricImage;
  let drawings = 0;
  const fill = picture._renderFill;
  // Replaces the method on this one picture and still calls the original, so drawing goes on as
  // usual while it is counted.
  picture._renderFill = function (context) {
    drawings++;
    fill.call(this, context);
  };
  return () => {
    // Starting from zero makes each result stand for a single render.
    drawings = 0;
    canvas.renderAll();
    return drawings;
  };
}

test('the bitmap is kept while the picture is moved, turned and scaled, until that has ended', async () => {
  const canvas = await drawn(photo({ ...black, gradientAngle: 0 }));
  const draw = counting(canvas);
  // Stands in for a gesture under way, during which even a new scale makes do with the old bitmap.
  canvas._currentTransform = { actionPerformed: true } as never;
  for (const change of [
    { left: 110 },
    { angle: 10 },
    { angle: 20 },
    { angle: 30 },
    { scaleX: 1.5, scaleY: 1.5 },
  ]) {
    only(canvas).set(change);
    expect(draw()).toBe(0);
  }
  canvas._currentTransform = null;
  // The first render after the gesture makes the bitmap for the new scale, and the second finds it
  // ready.
  expect([draw(), draw()]).toEqual([1, 0]);
  // Moving and turning leave the bitmap valid without a gesture, too.
  only(canvas).set({ left: 120, angle: 45 });
  expect(draw()).toBe(0);
});

test('the bitmap is made anew when the picture or its effects change', async () => {
  const canvas = await drawn(photo({ ...black, gradientAngle: 0 }));
  const picture = only(canvas) as FabricImage;
  const draw = counting(canvas);
  expect(draw()).toBe(0);
  // The styles are changed in place, so comparing the object's identity would miss this; their
  // content has to count.
  picture.qtvStyles!.gradientOpacity = 0.5;
  expect([draw(), draw()]).toEqual([1, 0]);
  const before = pixel(canvas, 112, 150);
  // Two rounds of filters between renders cost one new bitmap, not two.
  picture.filters = [new filters.Brightness({ brightness: -0.5 })];
  picture.applyFilters();
  picture.filters = [new filters.Brightness({ brightness: -0.9 })];
  picture.applyFilters();
  expect(draw()).toBe(1);
  expect(pixel(canvas, 112, 150)[0]).toBeLessThan(before[0]! - 50);
});

// A video has the type of an image and is told apart by its media type or its video source. For
// groups the element type decides: a shape of several parts takes effects, an ordinary group
// doesn't.
test.each([
  ['a picture', { type: 'image' }, true],
  ['a tiled picture', { type: 'imagePattern' }, true],
  ['a video', { type: 'image', qtvMineType: 'video/mp4' }, false],
  ['a frozen video', { type: 'image', videoSrc: 'pellu://vault/clip.mp4' }, false],
  ['an animated picture', { type: 'sprite' }, true],
  ['a shape of several parts', { type: 'group', qtvElementType: 'shape' }, true],
  ['a group', { type: 'group', qtvElementType: 'group' }, false],
  ['a plain shape', { type: 'rect', qtvElementType: 'shape' }, false],
])('who takes these effects: %s', (_name, object, expected) => {
  // An outline that would be drawn, so that a missing result can only come from the kind of
  // object.
  const styles = { strokeChecked: true, strokeValue: 2 };
  expect(isPicture(object as never)).toBe(expected);
  expect(!!pictureEffects({ ...object, qtvStyles: styles } as never)).toBe(expected);
});

// Settings alone are not enough: an outline needs its check mark and a width above zero, and a
// gradient style counts for nothing unless the gradient is switched on.
test.each([
  [undefined],
  [[]],
  [{}],
  [{ strokeChecked: true, strokeValue: 0 }],
  [{ strokeValue: 5 }],
  [{ gradientStyle: 'radial' }],
])('no effects from %j', (qtvStyles) =>
  expect(pictureEffects({ type: 'image', qtvStyles } as never)).toBeUndefined(),
);

test('a shape of several parts has an outline, and stays a shape in SVG', async () => {
  const parts = [
    rectangle({ left: -50, top: -25 }),
    rectangle({ type: 'circle', radius: 20, left: 10, top: -20, fill: '#00ff00' }),
  ];
  const styles = { strokeChecked: true, strokeValue: 20, strokeColor: '#000000' };
  const shape = {
    type: 'group',
    qtvElementType: 'shape',
    left: 100,
    top: 100,
    objects: parts,
    strokeWidth: 20,
  };
  const canvas = await drawn(rectangle({ ...shape, angle: 10, qtvStyles: styles }), '#ffffff');
  expect(difference(canvas.getContext(), await drawnSvg(canvas))).toBeLessThan(0.2);
  // The outline is exported as a picture, and the parts follow it as real shapes, which places
  // them on top.
  expect(canvas.toSVG()).toMatch(/<image[^]*<rect[^]*<circle/);
  const [first] = (only(canvas) as unknown as { _objects: { fill: unknown }[] })._objects;
  // A gradient with a single stop paints one flat colour, so the pixel can be compared exactly.
  const paint = (color: string) =>
    new Gradient({ coords: { x1: 0, y1: 0, x2: 9, y2: 0 }, colorStops: [{ offset: 0, color }] });
  const shown = ['#ff00ff', '#00ffff'].map((color) => {
    // The fill is assigned directly, without `set`, on a part and not on the group; the next
    // render must show it nevertheless.
    first!.fill = paint(color);
    canvas.renderAll();
    return pixel(canvas, 130, 145);
  });
  expect(shown).toEqual([
    [255, 0, 255, 255],
    [0, 255, 255, 255],
  ]);
});

test('a picture fills its box, whatever the size of its file', async () => {
  // The file of 100 by 100 is stretched to 200 by 160, so the disc reaches 80 px sideways and 64
  // px down from 200, 180. Both places lie within that, but outside a disc drawn at the file's own
  // size.
  const canvas = await drawn(photo({}, { width: 200, height: 160 }));
  expect(
    redAt(canvas, [
      [270, 180],
      [200, 240],
    ]),
  ).toEqual([255, 255]);
});

test('a mask that cuts a hole leaves the outline around the picture whole', async () => {
  const hole = { type: 'rect', left: -5, top: -5, width: 10, height: 10, inverted: true, strokeWidth: 0 };
  const look = { strokeLayers: [{ color: '#ff0000', width: 20 }] };
  const canvas = await drawn(photo(look, { clipPath: hole }));
  // The outline at 206 lies outside the picture's box, where a mask applied to the box alone would
  // cut it off. The middle shows the blue page through the hole.
  expect([pixel(canvas, 206, 150), pixel(canvas, 150, 150)]).toEqual([
    [255, 0, 0, 255],
    [0, 0, 255, 255],
  ]);
});

test.each([
  ['on the page', (canvas: SceneCanvas) => canvas.renderAll(), 0],
  ['in an SVG', (canvas: SceneCanvas) => canvas.toSVG(), 1],
])(
  'the outline of a repeated picture that glows is not drawn anew for each tile %s',
  async (_, show, times) => {
    const look = { strokeLayers: [{ color: '#ff0000', width: 10 }], glow: { size: 5 } };
    const canvas = await drawn(photo(look, { type: 'imagePattern' }));
    // Makes the bitmap before counting starts, so the page can reuse it and needs no fill, while
    // the SVG makes the outline once.
    canvas.renderAll();
    // An outline gets its colour in one fill.
    const fills = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillRect');
    onTestFinished(() => fills.mockRestore());
    show(canvas);
    // These are the contexts themselves, so the colour read below is the one each has after
    // drawing, not the one at the time of the call.
    const surfaces = fills.mock.contexts as CanvasRenderingContext2D[];
    expect(surfaces.filter(({ fillStyle }) => fillStyle === '#ff0000')).toHaveLength(times);
  },
);
