import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../../packages/canvas-engine/testing/page.ts';
import { picture } from '../../../packages/canvas-engine/testing/records.ts';
import { difference, drawnText } from '../../testing/drawings.ts';
import { cleanSvg } from './clean-svg.ts';
import { isColoured } from './emoji-colours.ts';
import { pageSvg, toSVG } from './to-svg.ts';

const photo = (more: object) =>
  rectangle({ type: 'image', qtvElementType: 'image', src: picture(80, 60), width: 80, height: 60, ...more });
const text = (more: object) => textbox({ fontFamily: 'DejaVu Sans', fontSize: 40, width: 200, ...more });
const effects = { gradientChecked: true, gradientStartColor: '#ff0000', gradientEndColor: '#0000ff' };
const SEE_THROUGH = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="80" height="60"><rect width="80" height="60" opacity="0.5"/></svg>',
)}`;
const tiles = {
  imagePatternHorizontalSpacing: 40,
  imagePatternVerticalSpacing: 40,
  imagePatternHorizontalOffset: 0,
  imagePatternVerticalOffset: 0,
};
const shadow = { color: 'rgba(0, 0, 0, 0.8)', blur: 8, offsetX: 12, offsetY: 12 };
/** So many that each blurred shadow becomes a picture. */
const MANY_DOTS = 100;
const group = (objects: object[], more: object = {}) =>
  rectangle({
    type: 'group',
    left: 100,
    width: 200,
    height: 200,
    angle: 20,
    objects: [rectangle({ left: -100, top: -100, width: 150, height: 150, fill: '#00aaff' }), ...objects],
    ...more,
  });

test.each([
  ['a faint picture with a gradient', photo({ scaleX: 3, scaleY: 3, opacity: 0.5, qtvStyles: effects })],
  [
    'a box behind a text in a group',
    {
      type: 'group',
      left: 40,
      top: 40,
      width: 300,
      height: 150,
      scaleX: 1.2,
      angle: 10,
      objects: [
        text({ left: -100, top: -40, fill: '#ffffff', qtvStyles: { textBox: { color: '#aa2200' } } }),
      ],
    },
  ],
  [
    'extra outlines, shadows and a glow',
    text({
      qtvStyles: {
        strokeLayers: [{ width: 12, color: '#ff0000' }],
        shadowLayers: [{ color: '#000000', opacity: 1, blur: 0, distance: 25, angle: 45 }],
        glow: { color: '#00aa00', size: 10, opacity: 1 },
      },
    }),
  ],
  [
    'a faint outline and a faint shadow over full ones of the same colours',
    rectangle({
      left: 100,
      top: 100,
      stroke: 'rgba(255, 0, 0, 0.2)',
      strokeWidth: 6,
      shadow: { color: 'rgba(0, 0, 0, 0.2)', blur: 0, offsetX: 60, offsetY: 0 },
      qtvStyles: {
        strokeColor: '#ff0000',
        strokeOpacity: 0.2,
        strokeLayers: [{ width: 30, color: '#ff0000' }],
        shadowColor: '#000000',
        shadowOpacity: 0.2,
        shadowLayers: [{ color: '#000000', x: 0, y: 80 }],
      },
    }),
  ],
  [
    'tiles with boxes',
    text({
      type: 'textboxPattern',
      width: 60,
      text: 'ab',
      ...tiles,
      qtvStyles: { textBox: { color: '#00aa00' } },
    }),
  ],
  [
    'an outline that keeps its width',
    rectangle({
      strokeUniform: true,
      stroke: '#000000',
      strokeWidth: 12,
      strokeDashArray: [30, 10],
      scaleX: 3,
      scaleY: 1.5,
    }),
  ],
  [
    'a faint ellipse in a gradient, stretched within a group, with a dashed outline below it',
    group([], {
      scaleX: 1.7,
      scaleY: 0.6,
      objects: [
        rectangle({
          type: 'ellipse',
          left: -100,
          top: -100,
          rx: 50,
          ry: 70,
          scaleX: 1.4,
          opacity: 0.6,
          strokeUniform: true,
          stroke: '#000000',
          strokeWidth: 16,
          strokeDashArray: [30, 10],
          paintFirst: 'stroke',
          fill: {
            type: 'linear',
            coords: { x1: 0, y1: 0, x2: 100, y2: 0 },
            colorStops: [0, 1].map((offset) => ({ offset, color: offset ? '#ff0000' : '#0000ff' })),
          },
        }),
      ],
    }),
  ],
  [
    'a stretched path with an outline in a gradient',
    rectangle({
      type: 'path',
      path: 'M 45 0 L 90 90 Q 45 50 0 90 Z',
      left: 60,
      scaleX: 3,
      scaleY: 1.5,
      strokeUniform: true,
      strokeWidth: 20,
      fill: '#111111',
      stroke: {
        type: 'linear',
        coords: { x1: 20, y1: 0, x2: 70, y2: 0 },
        colorStops: [0, 1].map((offset) => ({ offset, color: offset ? '#ff0000' : '#00ff00' })),
      },
    }),
  ],
  ['the shadow of a stretched and turned shape', rectangle({ scaleX: 3, angle: 30, left: 100, shadow })],
  [
    'the shadow of a framed part of a picture',
    photo({ width: 40, cropX: 20, scaleX: 4, scaleY: 4, strokeWidth: 4, stroke: '#00aa00', shadow }),
  ],
  [
    'the shadow of a cut picture',
    photo({ scaleX: 3, scaleY: 3, shadow, clipPath: { type: 'circle', radius: 25, left: -25, top: -25 } }),
  ],
  [
    'a faint picture in letters',
    photo({
      scaleX: 4,
      scaleY: 4,
      opacity: 0.5,
      clipPath: text({ text: 'MASK', fontSize: 90, width: 350, absolutePositioned: true }),
    }),
  ],
  [
    'a group with an extra shadow and a member that multiplies',
    group(
      [rectangle({ left: -60, top: -60, width: 150, height: 120, globalCompositeOperation: 'multiply' })],
      {
        qtvStyles: { shadowLayers: [{ color: '#000000', blur: 0, x: 10, y: 10 }] },
      },
    ),
  ],
  [
    'a gradient over a see-through drawing',
    photo({
      src: SEE_THROUGH,
      scaleX: 3,
      scaleY: 3,
      qtvStyles: { ...effects, gradientEndColor: '#ffffff', gradientOpacity: 0.9 },
    }),
  ],
  [
    'a raised letter on a path',
    text({
      type: 'textPath',
      text: 'MOON',
      styles: { 0: { 1: { deltaY: -25 } } },
      left: 100,
      top: 60,
      path: { type: 'path', path: 'M 0 0 L 100 150', fill: '' },
    }),
  ],
  ['a shadow below what multiplies', rectangle({ shadow, globalCompositeOperation: 'multiply' })],
  ['a faint text with a shadow', text({ opacity: 0.5, shadow })],
  ['a text with a stray character', text({ text: 'one\vtwo' })],
  [
    'tiles in letters',
    photo({
      ...tiles,
      type: 'imagePattern',
      clipPath: text({ text: 'MASK', fontSize: 90, width: 350, absolutePositioned: true }),
    }),
  ],
  [
    'a photo in letters beside a shadow that reaches out of their group',
    group([
      photo({ clipPath: text({ text: 'MA', absolutePositioned: true }) }),
      rectangle({ left: 40, top: -100, width: 60, shadow: { ...shadow, offsetX: 60 } }),
    ]),
  ],
  [
    'thick outlines above the line below a bent text',
    text({
      type: 'curvedText',
      text: 'jig',
      fontSize: 120,
      radius: 500,
      underline: true,
      fill: '#ff0000',
      stroke: '#0000ff',
      strokeWidth: 70,
      paintFirst: 'stroke',
    }),
  ],
  [
    'tiles in a group, seen through a mask on the page',
    group([
      photo({
        ...tiles,
        type: 'imagePattern',
        clipPath: { type: 'circle', radius: 100, left: 100, top: 50, absolutePositioned: true },
      }),
    ]),
  ],
  [
    'a faint group whose members overlap and cast shadows',
    group([rectangle({ left: -20, top: -20, width: 120, height: 120, shadow })], { opacity: 0.5 }),
  ],
  [
    'a part of a group that multiplies with the others, but not with their shadow',
    group([rectangle({ left: -20, top: -20, globalCompositeOperation: 'multiply' })], { shadow }),
  ],
])('a page shows in files what it shows on the canvas: %s', async (_name, record) => {
  const { canvas } = await drawPage([record]);
  const blank = (await drawPage()).canvas.getContext();
  expect(difference(canvas.getContext(), blank)).toBeGreaterThan(0.5);
  window.quorrinCanvas = canvas;
  for (const dots of [undefined, MANY_DOTS])
    expect(difference(canvas.getContext(), await drawnText(pageSvg({ dots }).svg, canvas))).toBeLessThan(0.4);
  expect(difference(canvas.getContext(), await drawnText(await toSVG(), canvas))).toBeLessThan(0.4);
});

const framed = (more: object) =>
  photo({
    scaleX: 2,
    scaleY: 2,
    qtvStyles: { strokeLayers: [{ color: '#ffffff', width: 12 }] },
    shadow: { ...shadow, blur: 60 },
    ...more,
  });

test.each([
  [
    'the soft shadow of a photo with a border in a faint group',
    {
      type: 'group',
      left: 100,
      top: 80,
      width: 160,
      height: 120,
      opacity: 0.7,
      objects: [framed({ left: -80, top: -60 })],
    },
  ],
  ['a faint photo with a border above its shadow', framed({ left: 100, top: 80, opacity: 0.5 })],
])('%s is as dark in print as on the canvas', async (_name, record) => {
  const { canvas } = await drawPage([record]);
  window.quorrinCanvas = canvas;
  const printed = await drawnText(pageSvg({ dots: MANY_DOTS }).svg, canvas);
  const shades = (context: CanvasRenderingContext2D) =>
    [60, 80, 150, 210, 280, 300, 320].map((x) => context.getImageData(x, 140, 1, 1).data[0]!);
  const onCanvas = shades(canvas.getContext());
  const apart = shades(printed).map((shade, at) => Math.abs(shade - onCanvas[at]!));
  expect(Math.max(...apart)).toBeLessThan(5);
});

test('what blends has white to blend with on a page without a colour', async () => {
  const { canvas } = await drawPage([rectangle({ globalCompositeOperation: 'difference' })], {
    background: '',
  });
  window.quorrinCanvas = canvas;
  const drawn = await drawnText(await toSVG(), canvas);
  expect([...drawn.getImageData(50, 40, 1, 1).data]).toEqual([0, 255, 255, 255]);
  canvas.getObjects()[0]!.globalCompositeOperation = 'source-over';
  expect(await toSVG()).not.toContain('#ffffff');
});

test('objects blend with what lies below them, a page without colour lets some punch holes', async () => {
  const { canvas } = await drawPage([
    rectangle({ fill: '#ff00ff', width: 200, height: 200 }),
    rectangle({
      fill: '#ffff00',
      globalCompositeOperation: 'multiply',
      globalCompositeOperationInDownload: 'destination-out',
    }),
    rectangle({ left: 300, globalCompositeOperationInDownload: 'lighter' }),
  ]);
  const drawn = await drawnText(await toSVG(), canvas);
  expect([...drawn.getImageData(50, 40, 1, 1).data]).toEqual([255, 0, 0, 255]);
  expect(await toSVG()).not.toContain('plus-lighter');
  expect(await toSVG({ background: false })).toContain('mix-blend-mode: plus-lighter');
  expect(await toSVG({ background: false })).toContain('mix-blend-mode: multiply');
  expect(pageSvg({ background: false }).svg).toContain('mix-blend-mode: screen');
  expect(await toSVG({ bleed: 20, background: false })).not.toContain('fill="#ffffff"');
  expect(pixel(canvas, 390, 290)).toEqual([255, 255, 255, 255]);
});

test('the page colour and the mirrored background reach over the bleed', async () => {
  const half =
    'data:image/svg+xml,' +
    encodeURIComponent(
      '<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300"><rect width="200" height="300" fill="#ff0000"/></svg>',
    );
  const backgroundImage = { type: 'image', src: half, width: 400, height: 300, left: 0, top: 0 };
  await drawPage([], { background: '#0000ff', backgroundImage });
  const svg = await toSVG({ size: { width: '4.4in', height: '3.4in' }, bleed: 20 });
  expect(svg).toMatch(/width="4.4in" height="3.4in" viewBox="-20 -20 440 340"/);
  const drawn = await drawnText(svg.replace(/4.4in/, '440').replace(/3.4in/, '340'), {
    width: 440,
    height: 340,
  });
  const colourAt = (x: number, y: number) => [...drawn.getImageData(x, y, 1, 1).data.slice(0, 3)];
  for (const [x, y] of [
    [2, 2],
    [2, 150],
    [200, 337],
    [30, 30],
  ] as const)
    expect(colourAt(x, y)).toEqual([255, 0, 0]);
  for (const [x, y] of [
    [437, 2],
    [437, 150],
    [240, 337],
    [300, 30],
  ] as const)
    expect(colourAt(x, y)).toEqual([0, 0, 255]);
  // The trim lies within pixels here, and nothing shows through there.
  const uneven = await drawnText(svg.replace(/4.4in/, '453').replace(/3.4in/, '351'), {
    width: 453,
    height: 351,
  });
  const row = uneven.getImageData(0, 150, 200, 1).data.filter((_, at) => at % 4 === 0);
  expect(Math.min(...row)).toBe(255);
});

test('no line shows at the trim of a background that blends with the page colour', async () => {
  const grey =
    'data:image/svg+xml,' +
    encodeURIComponent(
      '<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300"><rect width="400" height="300" fill="#808080"/></svg>',
    );
  const place = { type: 'image', src: grey, width: 400, height: 300, left: 0, top: 0 };
  for (const blending of [{ globalCompositeOperation: 'multiply' }, { opacity: 0.5 }]) {
    await drawPage([], { background: '#ffffff', backgroundImage: { ...place, ...blending } });
    const drawn = await drawnText(await toSVG({ size: { width: '453', height: '351' }, bleed: 20 }), {
      width: 453,
      height: 351,
    });
    const row = drawn.getImageData(0, 150, 453, 1).data.filter((_, at) => at % 4 === 0);
    expect(Math.max(...row) - Math.min(...row)).toBeLessThan(3);
  }
});

const over = { left: -100, width: 300, height: 100 };
const frame = { ...rectangle({ left: 0, top: 0, width: 200, height: 100 }), absolutePositioned: true };
const RED =
  'data:image/svg+xml,' +
  encodeURIComponent(
    '<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300"><rect width="400" height="300" fill="#ff0000"/></svg>',
  );
const red = (more: object) => photo({ src: RED, width: 400, height: 300, ...more });
const fading = (gradientUnits: string, x2: number) => ({
  type: 'linear',
  gradientUnits,
  coords: { x1: 0, y1: 0, x2, y2: 0 },
  colorStops: [0, 1].map((offset) => ({ offset, color: 'rgba(255, 0, 0, 0.5)' })),
});

test.each([
  ['a photo that is larger than its mask', red({ left: -90, top: -90, clipPath: frame }), 0],
  [
    'a photo in a group that reaches further elsewhere',
    {
      type: 'group',
      ...over,
      top: 0,
      objects: [red({ left: -50, top: -50 }), rectangle({ ...over, top: 30 })],
    },
    0,
  ],
  [
    'a line with room for its outline at its ends',
    rectangle({
      type: 'line',
      x1: 0,
      y1: 0,
      x2: 400,
      y2: 0,
      left: -15,
      top: 0,
      width: 400,
      height: 0,
      stroke: '#ff0000',
      strokeWidth: 30,
    }),
    0,
  ],
  ['a shape whose outline has no colour', rectangle({ left: -6, top: 0, strokeWidth: 12, stroke: null }), 0],
  ['a faint gradient in pixels', rectangle({ left: 0, top: 0, fill: fading('pixels', 100) }), 127],
  [
    'a photo with a shadow all round it',
    red({ left: 0, top: 0, shadow: { color: '#00ff00', blur: 10, offsetX: 0, offsetY: 0 } }),
    0,
  ],
  [
    'a photo in a mask with a shadow all round it',
    red({
      left: -90,
      top: -90,
      clipPath: frame,
      shadow: { color: '#00ff00', blur: 10, offsetX: 0, offsetY: 0 },
    }),
    0,
  ],
  [
    'a faint gradient in shares of a turned shape',
    rectangle({ left: 50, top: 0, width: 100, height: 50, angle: 90, fill: fading('percentage', 1) }),
    127,
  ],
])('%s goes on over the bleed without a line', async (_name, record, green) => {
  await drawPage([record]);
  // The trim lies within pixels here.
  const size = { width: 453, height: 351 };
  const drawn = await drawnText(await toSVG({ size: { width: '453', height: '351' }, bleed: 20 }), size);
  const row = drawn.getImageData(0, 40, 50, 1).data.filter((_, at) => at % 4 === 1);
  expect(Math.min(...row)).toBeGreaterThanOrEqual(green - 3);
  expect(Math.max(...row)).toBeLessThanOrEqual(green + 3);
});

test('the shadow of a photo at the edge has no gap there', async () => {
  const surface = Object.assign(document.createElement('canvas'), { width: 200, height: 100 });
  surface.getContext('2d')!.fillRect(0, 0, 200, 100);
  const soft = { color: '#000000', blur: 20, offsetX: 6, offsetY: 6 };
  const src = surface.toDataURL('image/jpeg');
  await drawPage([photo({ src, left: 0, top: 0, width: 200, height: 100, shadow: soft })]);
  const { svg } = pageSvg({ size: { width: '880', height: '680' }, bleed: 20 });
  const drawn = await drawnText(svg, { width: 880, height: 680 });
  const row = drawn.getImageData(0, 248, 60, 1).data.filter((_, at) => at % 4 === 1);
  expect(Math.max(...row)).toBeLessThan(225);
});

test('a photo with a shadow reaches the trim, and what lies below it shows no line there', async () => {
  const ground = rectangle({ left: 0, top: 0, width: 400, height: 300, fill: '#ffff00' });
  await drawPage([ground, red({ left: 0, top: 0, width: 200, height: 100, shadow })]);
  const { svg } = pageSvg({ size: { width: '880', height: '680' }, bleed: 20 });
  const drawn = await drawnText(svg, { width: 880, height: 680 });
  const row = drawn.getImageData(0, 80, 100, 1).data.filter((_, at) => at % 4 === 1);
  expect(Math.max(...row)).toBeLessThan(4);
});

test.each(['#ffffff', ''])(
  'a photo at the edge goes on above a faint picture that is larger than the page, whose colour is “%s”',
  async (background) => {
    const black = RED.replaceAll('%23ff0000', '%23000000');
    const backgroundImage = {
      type: 'image',
      src: black,
      width: 400,
      height: 300,
      left: -200,
      top: -150,
      scaleX: 2,
      scaleY: 2,
      opacity: 0.5,
    };
    await drawPage([red({ left: 0, top: 0, width: 100, height: 100 })], { background, backgroundImage });
    const { svg } = pageSvg({ size: { width: '440', height: '340' }, bleed: 20 });
    const drawn = await drawnText(svg, { width: 440, height: 340 });
    const row = (y: number) => [
      ...drawn.getImageData(2, y, 1, 1).data,
      ...drawn.getImageData(30, y, 1, 1).data,
    ];
    expect(row(60)).toEqual([255, 0, 0, 255, 255, 0, 0, 255]);
    expect(row(200).slice(0, 4)).toEqual(row(200).slice(4));
  },
);

test('what is round where it ends is whole, and does not go on over the bleed', async () => {
  const round = (left: number, top: number, radius: number, more: object = {}) =>
    rectangle({ type: 'circle', radius, width: 2 * radius, height: 2 * radius, left, top, ...more });
  const glow = { color: '#0000ff', size: 10, opacity: 1 };
  await drawPage([round(0, 40, 40, { qtvStyles: { glow } }), round(-8, 200, 8)]);
  const { svg } = pageSvg({ size: { width: '440', height: '340' }, bleed: 20 });
  const drawn = await drawnText(svg, { width: 440, height: 340 });
  const isRed = (x: number, y: number) => drawn.getImageData(x, y, 1, 1).data[1]! < 10;
  expect([isRed(24, 100), isRed(14, 100), isRed(2, 100)]).toEqual([true, false, false]);
  expect([isRed(24, 228), isRed(14, 228), isRed(8, 228)]).toEqual([true, true, false]);
});

const half = { left: 0, top: 0, width: 200, height: 100 };

// On the second size, the trim lies within pixels.
test.each([
  ['box', rectangle({ ...half, fill: 'rgba(255, 0, 0, 0.5)' }), 880, 680],
  ['box', rectangle({ ...half, fill: 'rgba(255, 0, 0, 0.5)' }), 453, 351],
  ['photo', red({ ...half, opacity: 0.5 }), 880, 680],
  ['photo', red({ ...half, opacity: 0.5 }), 453, 351],
])(
  'without the page’s colour, a %s that can be seen through goes on over the bleed in one tone',
  async (_name, faint, width, height) => {
    await drawPage([faint]);
    const size = { width: `${width}`, height: `${height}` };
    const drawn = await drawnText(pageSvg({ size, bleed: 20, background: false }).svg, { width, height });
    const seen = drawn.getImageData(4, 4, 190, 90).data.filter((_, at) => at % 4 === 3);
    expect([Math.min(...seen), Math.max(...seen)].map((alpha) => Math.round(alpha / 10))).toEqual([13, 13]);
    expect(drawn.getImageData(0.6 * width, 0.6 * height, 1, 1).data[3]).toBe(0);
  },
);

test('letters have their colour where a photo in them ends, and no rim of it elsewhere', async () => {
  const words = textbox({
    id: 'words',
    text: 'HHH',
    fontFamily: 'DejaVu Sans',
    fontSize: 150,
    left: -40,
    top: 0,
  });
  const letters = { ...words, width: 500, fill: '#00ff00' };
  const inLetters = red({ left: 0, top: 0, width: 200, clipPath: { ...letters, absolutePositioned: true } });
  await drawPage([letters, inLetters]);
  const { svg } = pageSvg({ size: { width: '440', height: '340' }, bleed: 20 });
  const drawn = await drawnText(svg, { width: 440, height: 340 });
  const greens = (x: number, width: number) =>
    [...drawn.getImageData(x, 0, width, 340).data].filter(
      (green, at, all) => at % 4 === 1 && green - Math.max(all[at - 1]!, all[at + 1]!) > 40,
    ).length;
  expect(greens(0, 19)).toBeGreaterThan(500);
  expect(greens(22, 196)).toBe(0);
  expect(greens(222, 200)).toBeGreaterThan(500);
});

test('writing a page leaves it as it was, and leaves hidden layers out', async () => {
  const masked = photo({
    clipPath: text({ absolutePositioned: true, inverted: true }),
    qtvStyles: { shadowLayers: [{ color: '#000000', blur: 4, x: 8, y: 8 }] },
  });
  const secret = photo({ id: 'secret', visible: false });
  const { canvas } = await drawPage([masked, secret, text({ shadow }), group([secret])]);
  const first = pageSvg();
  expect(first.rasterised).toBe(1);
  expect(first.svg).not.toMatch(/secret|<desc/);
  expect(first.svg.match(/<image/g)).toHaveLength(1);
  expect(pageSvg({ dots: MANY_DOTS }).svg.match(/<image/g)).toHaveLength(2);
  expect(pageSvg()).toEqual(first);
  expect(canvas.getObjects().map(({ visible }) => visible)).toEqual([true, false, true, true]);
  canvas.remove(canvas.getObjects()[0]!);
  expect(pageSvg().rasterised).toBe(0);
});

test('a repeated photo is in the file once, and only for places on the page', async () => {
  const cut = { type: 'circle', radius: 30, left: 0, top: 0 };
  const filters = [{ type: 'Brightness', brightness: 0.1 }];
  const repeated = photo({ ...tiles, type: 'imagePattern', angle: 10, cropX: 20, width: 60 });
  for (const record of [repeated, { ...repeated, filters, clipPath: cut }]) {
    const { canvas } = await drawPage([record]);
    window.quorrinCanvas = canvas;
    const svg = await toSVG();
    expect(svg.match(/data:image/g)).toHaveLength(1);
    expect(difference(canvas.getContext(), await drawnText(svg, canvas))).toBeLessThan(0.4);
    const [page, wider] = [svg, await toSVG({ bleed: 100 })].map((text) => text.match(/<use/g)!.length);
    expect(page).toBeLessThan(wider!);
  }
});

const shadowedTiles = photo({ ...tiles, type: 'imagePattern', angle: 10, shadow });

test.each([
  ['a photo', shadowedTiles],
  ['a text', text({ ...tiles, type: 'textboxPattern', text: 'Joy', width: 80, shadow })],
  ['a photo in a group', group([shadowedTiles])],
  [
    'a photo behind a mask',
    {
      ...shadowedTiles,
      clipPath: { type: 'circle', radius: 130, left: 60, top: 20, absolutePositioned: true },
    },
  ],
])('each tile of %s is printed on its own blurred shadow', async (_, record) => {
  const { canvas } = await drawPage([record]);
  window.quorrinCanvas = canvas;
  const printed = await drawnText(pageSvg({ dots: MANY_DOTS }).svg, canvas);
  expect(difference(canvas.getContext(), printed)).toBeLessThan(0.4);
});

test('words with a shadow stay words: only the shadow needs a bitmap', async () => {
  await drawPage([text({ text: 'Words', shadow })]);
  const page = new DOMParser().parseFromString(pageSvg().svg, 'image/svg+xml');
  const words = [...page.querySelectorAll('text')].map((one) => !!one.closest('[style*="filter"]'));
  expect(words).toEqual([true, false]);
});

test.each([
  ['a photo', {}, 0],
  ['a photo that lets them through', { opacity: 0.5 }, 1],
  ['a photo that covers half of them', { width: 20 }, 1],
])('letters below %s in the same form', async (_, more, shown) => {
  const words = text({ id: 'words', text: 'Sea', shadow: { ...shadow, blur: 0 } });
  const inWords = { clipPath: { ...words, absolutePositioned: true }, scaleX: 4, scaleY: 4, left: 0, top: 0 };
  await drawPage([words, photo({ ...inWords, ...more })]);
  const root = cleanSvg(pageSvg().svg);
  const letters = [...root.querySelectorAll('text')].filter(
    (each) => !each.closest('clipPath, [style*=filter]'),
  );
  expect([letters.length, root.querySelectorAll('filter[id*=SHADOW]').length]).toEqual([shown, 1]);
});

test('emoji keep their colours in a text whose gradient fades', async () => {
  const colorStops = [1, 0].map((seen, offset) => ({ offset, color: `rgba(255,0,0,${seen})` }));
  const fill = { type: 'linear', coords: { x1: 0, y1: 0, x2: 100, y2: 0 }, colorStops };
  await drawPage([text({ text: 'Yes 🎉 no', fill })]);
  const page = new DOMParser().parseFromString(pageSvg().svg, 'image/svg+xml');
  const emoji = [...page.querySelectorAll('tspan')].filter(({ textContent }) => textContent === '🎉');
  const paints = emoji.map((sign) => [!!sign.closest('mask'), sign.style.fill]);
  expect(paints).toHaveLength(2);
  expect(paints).toEqual(expect.arrayContaining([[false, 'black'], [true, 'none']])); // prettier-ignore
});

// Some computers have no coloured signs.
test.runIf(isColoured('🎉'))('no outline covers emoji, and hollow letters leave them full', async () => {
  const words = { text: 'Yes 🎉 no', stroke: '#0000ff', strokeWidth: 6, top: 20 };
  await drawPage([text(words), text({ ...words, fill: 'rgba(0, 0, 0, 0)', top: 120 })]);
  const root = cleanSvg(pageSvg().svg);
  const emoji = [...root.querySelectorAll('tspan')].filter(({ textContent }) => textContent === '🎉');
  expect(emoji.map(({ style }) => [style.stroke, style.fill])).toEqual([
    ['none', ''],
    ['none', 'black'],
  ]);
});

test('the colours of a gradient are written so that every program knows them', async () => {
  const stop = { offset: 0, color: '#ff0000', opacity: 0.5 };
  const colorStops = [stop, { ...stop, offset: 1, opacity: 1 }];
  const coords = { x1: 0, y1: 0, x2: 100, y2: 0 };
  const { canvas } = await drawPage([rectangle({ fill: { type: 'linear', coords, colorStops } })]);
  window.quorrinCanvas = canvas;
  const svg = await toSVG();
  expect(svg.match(/stop-color[^"]*/g)).toEqual([
    'stop-color: rgb(255, 0, 0); stop-opacity: 0.5;',
    'stop-color: rgb(255, 0, 0); stop-opacity: 1;',
  ]);
  expect(difference(canvas.getContext(), await drawnText(svg, canvas))).toBeLessThan(0.4);
});

test('nothing that could run comes through', () => {
  const svg = (inner: string) =>
    `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink">${inner}</svg>`;
  const hostile = svg(`
    <script>x</script><g onclick="x" id="kept"/><a href=" java&#10;script:x"/><a xlink:href="mailto:a@b.c"/>
    <foreignObject><b xmlns="http://www.w3.org/1999/xhtml">x</b></foreignObject>
    <b xmlns="http://www.w3.org/1999/xhtml" onclick="x"/><a href="#"><set attributeName="href" to="javascript:x"/></a>
    <image href="file:///etc/passwd"/><image href="pellu://vault/a.png"/><use href="#kept"/>`);
  const clean = cleanSvg(hostile);
  const kept = [...clean.querySelectorAll('*')].map((element) => [
    element.localName,
    ...[...element.attributes].map(({ value }) => value),
  ]);
  expect(kept).toEqual([
    ['g', 'kept'],
    ['a'],
    ['a', 'mailto:a@b.c'],
    ['a', '#'],
    ['image'],
    ['image', 'pellu://vault/a.png'],
    ['use', '#kept'],
  ]);
  expect(() => cleanSvg('<svg xmlns="http://www.w3.org/2000/svg"><g></svg>')).toThrow('no readable SVG');
});
