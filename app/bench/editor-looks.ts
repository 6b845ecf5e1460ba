/** Elements and looks as the editor's newer panels and tools store them. */
import sharp from 'sharp';
import { OVERLAY_MODES } from '../screens/src/views/editor/inspector/image/adjust/overlay-modes.table.ts';
import { PEN_KINDS } from '../../packages/design-format/src/ink/pens.table.ts';
import {
  BORDER_DASHES,
  dashesOf,
  type BorderLook,
} from '../screens/src/views/editor/page/paint/border-dashes.ts';
import {
  effectLook,
  styleLook,
  type ShapeLook,
} from '../screens/src/views/editor/page/shapes/shape-look-parts.ts';
import { SHAPE_EFFECTS, SHAPE_STYLES } from '../screens/src/views/editor/page/shapes/shape-looks.table.ts';
import { FILTER_THEMES } from '../../packages/canvas-engine/src/filters/photo-filters.table.ts';
import type { PatternFill } from '../../packages/canvas-engine/src/looks-record.ts';
import { patternTile } from '../../packages/canvas-engine/src/looks/motifs.ts';
import { PATTERN_FILLS } from '../../packages/canvas-engine/src/looks/pattern-presets.ts';
import { PICTURE_STYLES } from '../../packages/canvas-engine/src/styles/looks.table.ts';
import { strokeGeometry } from '../../packages/design-format/src/ink/stroke-geometry.ts';
import type { Dice, Look, Values } from './dice.ts';
import { commands, DRAWN_KINDS } from './drawn-looks.ts';
import { PHOTO } from './photo.ts';

/** A drawing as a PNG in an address. */
async function pictureOf(svg: string): Promise<string> {
  const bytes = await sharp(Buffer.from(svg)).png().toBuffer();
  return `data:image/png;base64,${bytes.toString('base64')}`;
}

const svg = (width: number, height: number, body: string, box = `0 0 ${width} ${height}`): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${box}">${body}</svg>`;

/**
 * Draws the tile at three times its size and shrinks it again in the pattern's matrix. As the
 * pixels are rounded, x and y are taken from the rounded sizes: a tile 7.5 wide gets 23 pixels and
 * x = 7.5 / 23, so it still repeats every 7.5 units.
 */
async function patternFill(patternFill: PatternFill): Promise<Values> {
  const { w, h, body } = patternTile(patternFill);
  const width = Math.round(3 * w);
  const height = Math.round(3 * h);
  const turn = (Number(patternFill.rotation ?? 0) * Math.PI) / 180;
  const x = w / width;
  const y = h / height;
  const cos = Math.cos(turn);
  const sin = Math.sin(turn);
  // The matrix scales the tile first and then turns it; at 90° it becomes [0, x, -y, 0].
  const fill = {
    type: 'pattern',
    repeat: 'repeat',
    crossOrigin: '',
    offsetX: 0,
    offsetY: 0,
    source: await pictureOf(svg(width, height, body, `0 0 ${w} ${h}`)),
    patternTransform: [cos * x, sin * x, -sin * y, cos * y, 0, 0],
  };
  return { fill, qtvStyles: { patternFill } };
}

/**
 * Made once, when the module loads. Elements that get the same pattern share its objects, so these
 * must not be changed in place; the same goes for DOTS, SUBJECT and COPY.
 */
const PATTERNS = await Promise.all(PATTERN_FILLS.map(({ params }) => patternFill(params)));
const DOTS = await patternFill({
  kind: 'tiny-dots',
  color: '#ffffff',
  background: '#2a9d8f',
  scale: 70,
  opacity: 0.35,
});

/** Pictures that filters hold: what a cut-out leaves of the photo, and a painted copy of it. */
const held = (src: string): Values => ({ ...PHOTO, type: 'image', src });
const { width, height } = PHOTO;
const SUBJECT = held(
  await pictureOf(svg(width, height, '<ellipse cx="300" cy="200" rx="210" ry="150" fill="#000"/>')),
);
const COPY = held(
  await pictureOf(
    svg(width, height, '<path fill="#f4a261" d="M0 0h600v400z"/><path fill="#203a72" d="M0 0v400h600z"/>'),
  ),
);

function drawing(dice: Dice): Values {
  const pen = dice.one(PEN_KINDS);
  // The dice are only thrown for pens with pressure, so the pen picked also decides how many draws
  // are used.
  const pressure = !!pen.pressure && dice.next() < 0.5;
  // A wave 118 wide, whose y stays between 5 and 65 and whose p stays between 0.1 and 0.9.
  const points = Array.from({ length: 60 }, (_, at) => ({
    x: 2 * at,
    y: 35 + 30 * Math.sin(at / 8),
    p: 0.5 + 0.4 * Math.sin(at / 5),
  }));
  const { texture } = pen;
  // The fixed seed leaves the dice out of the stroke's geometry. The result says whether d is an
  // outline to fill or a line to stroke, and the fill and stroke below are chosen by that.
  const stroke = strokeGeometry(points, pen.start.size, { texture, pressure, seed: 1 });
  const { color, opacity } = pen.start;
  return {
    type: 'path',
    path: commands(stroke.d),
    strokeLineCap: pen.cap,
    strokeLineJoin: 'round',
    opacity,
    ...(stroke.filled
      ? { fill: color, stroke: null, strokeWidth: 0 }
      : { fill: '', stroke: color, strokeWidth: stroke.width }),
    globalCompositeOperation: pen.blend ?? 'source-over',
    qtvElementType: 'shape',
    qtvStyles: { drawing: { pen: pen.id, n: 1, ...(texture && { texture }), ...(pressure && { pressure }) } },
  };
}

/** A box whose corners were rounded after it was stretched, drawn as a path. */
function roundedPath(dice: Dice): Values {
  // Separate radii stand for the uneven stretch. Their maxima, 45 and 30, stay below half of the
  // 100 by 70 box, so the straight sides never run backwards.
  const rx = dice.between(4, 45);
  const ry = dice.between(4, 30);
  // How far the control points lie from the corner: 1 - 0.5523, the usual factor for drawing a
  // quarter of an ellipse as one Bézier curve. With rx = 20 that is about 8.95.
  const x = 0.4477 * rx;
  const y = 0.4477 * ry;
  const d =
    `M${rx} 0L${100 - rx} 0C${100 - x} 0 100 ${y} 100 ${ry}L100 ${70 - ry}C100 ${70 - y} ${100 - x} 70 ${100 - rx} 70` +
    `L${rx} 70C${x} 70 0 ${70 - y} 0 ${70 - ry}L0 ${ry}C0 ${y} ${x} 0 ${rx} 0Z`;
  return { type: 'path', path: commands(d), qtvElementType: 'shape' };
}

export const EDITOR_KINDS: Readonly<Record<string, (dice: Dice) => Values>> = {
  ...DRAWN_KINDS,
  drawing,
  roundedPath,
};

/**
 * Turns an offset into an angle in degrees and a distance: 3 and 4 give about 53.1° and 5.
 */
const directed = (x: number, y: number): Values => ({
  shadowAngle: (Math.atan2(y, x) * 180) / Math.PI,
  shadowDistance: Math.hypot(x, y),
});

/**
 * Needs six hex digits: #203a72 with 0.5 becomes rgba(32,58,114,0.5).
 */
const seeThrough = (colour: string, opacity: number): string =>
  `rgba(${[1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16)).join()},${opacity})`;

function filled(fill: ShapeLook['fill'], { width = 100, height = 100 }: Values): Values {
  // Tested before the next line, since the in operator throws on a string.
  if (typeof fill === 'string') return { fill };
  // A fill with a kind gets the ready-made DOTS whatever its details, since patternFill is
  // asynchronous and could not be awaited here.
  if ('kind' in fill) return DOTS;
  // Pixel units need the element's own size for a gradient from corner to corner; an element
  // without one counts as 100 by 100.
  const x = Number(width);
  const y = Number(height);
  const colors = [fill.from, fill.to];
  return {
    fill: {
      type: 'linear',
      gradientUnits: 'pixels',
      coords: { x1: 0, y1: 0, x2: x, y2: y },
      colorStops: colors.map((color, offset) => ({ offset, color, opacity: 1 })),
    },
    qtvStyles: {
      gradientChecked: true,
      gradientStyle: 'linear',
      gradientAngle: fill.angle,
      gradientStops: colors.map((color, index) => ({ pos: 100 * index, color, opacity: 1 })),
    },
  };
}

/** Everything that a ready-made look leaves on a shape. */
function worn({ fill, strokes, shadows, opacity }: ShapeLook, element: Values): Values {
  // The first stroke and the first shadow go on the element itself; the rest are kept only as
  // layers in qtvStyles.
  const [line, ...lines] = strokes;
  const [shadow, ...more] = shadows;
  const paint = filled(fill, element);
  // The qtvStyles below replaces the one that paint brings, so paint's own entries are spread into
  // it again; without that a gradient would lose its stops there.
  return {
    ...paint,
    opacity,
    ...(line && {
      stroke: line.color,
      strokeWidth: line.width,
      paintFirst: 'stroke',
      strokeLineJoin: 'miter',
    }),
    shadow: shadow && {
      color: seeThrough(shadow.color, shadow.opacity),
      blur: shadow.blur,
      offsetX: shadow.x,
      offsetY: shadow.y,
    },
    qtvStyles: {
      ...(paint.qtvStyles as Values),
      ...(line && {
        strokeChecked: true,
        strokeValue: line.width,
        strokeColor: line.color,
        strokeLayers: lines,
      }),
      ...(shadow && { shadowChecked: true, ...directed(shadow.x, shadow.y), shadowLayers: more }),
      borderLook: 'solid',
    },
  };
}

const UNITS = { stroke: 1, shadow: 1 };
const BASES = ['#e63946', '#2a9d8f', '#f4a261', '#7b2cbf'];
const SHAPES = ['rect', 'circle', 'ellipse', 'triangle', 'path', 'roundedPath'];

/** The outlines of frames, in a box of 100 by 100. */
const FRAMES = [
  'M50 0L100 50L50 100L0 50Z',
  'M50 100C-30 45 5 -20 50 20C95 -20 130 45 50 100Z',
  'M0 0L100 0L100 100L0 100ZM30 30L70 30L70 70L30 70Z',
];

/** One of the ready-made filters of photos. */
function photoFilter(dice: Dice): Values {
  // Picks a theme and then a preset in it, so a preset among 4 comes up twice as often as one
  // among 8.
  const { id, matrix, pop } = dice.one(dice.one(FILTER_THEMES).presets);
  const filters = [
    ...(matrix ? [{ type: 'ColorMatrix', matrix }] : []),
    ...(pop ? [{ type: 'ColourPop', ...pop, strength: 1 }] : []),
  ];
  return { filters, qtvFilter: { id, strength: 1 } };
}

/** A print with a white edge, its photo cut out along the frame below it, in one group. */
function print(dice: Dice, { left, top }: Values): Values {
  // Shared by the white-edged backing and the photo's cut-out, so that both have the same size and
  // corners.
  const box = {
    type: 'rect',
    width: 100,
    height: 66,
    rx: dice.between(0, 12),
    originX: 'center',
    originY: 'center',
  };
  const edge = { stroke: '#ffffff', strokeWidth: 8, paintFirst: 'stroke' };
  const shadow = { color: 'rgba(0,0,0,0.3)', blur: 4, offsetX: 0, offsetY: 1 };
  const place = {
    left: 0,
    top: 0,
    originX: 'center',
    originY: 'center',
    scaleX: 0.18,
    scaleY: 0.18,
    strokeWidth: 0,
  };
  // The cut-out is placed on the page and so takes the group's left and top, while the members
  // count from the group's centre and sit at 0, 0.
  const clipPath = { ...box, left, top, strokeWidth: 0, absolutePositioned: true };
  const photo = { ...PHOTO, ...place, type: 'image', qtvElementType: 'image', clipPath };
  return { objects: [{ ...box, ...edge, left: 0, top: 0, fill: '#e6e4ee', shadow }, photo] };
}

/**
 * The group's print and the frame cut-out copy the element's left and top, so an element needs its
 * place before these looks are made, and moving it alone afterwards would leave the cut-out
 * behind.
 */
export const EDITOR_LOOKS: readonly Look[] = [
  { for: ['group'], make: print },
  {
    for: ['curvedText'],
    make: (dice) => ({
      effect: dice.one(['arc', 'smallToLarge', 'largeToSmallTop', 'bulge', 'distort']),
      smallFont: 14,
      largeFont: 32,
      reverse: dice.next() < 0.3,
      distortLean: dice.between(-60, 60),
      distortSlant: dice.between(-40, 40),
    }),
  },
  {
    for: ['textPath'],
    make: (dice) => ({
      pathAlign: dice.one(['baseline', 'center', 'ascender', 'descender']),
      pathSide: dice.one(['left', 'right']),
      pathStartOffset: dice.between(0, 20),
    }),
  },
  { for: ['image'], make: photoFilter },
  {
    for: ['image'],
    make: (dice) => ({
      qtvStyles: {
        gradientChecked: true,
        gradientStyle: dice.one(['linear', 'radial']),
        gradientAngle: dice.between(0, 360),
        gradientOpacity: dice.between(0.3, 1),
        gradientStops: [0, 40, 100].map((pos) => ({
          pos,
          color: dice.colour(),
          opacity: dice.one([1, 0.2]),
        })),
      },
    }),
  },
  {
    for: ['image'],
    make: (dice) => ({
      filters: [{ type: 'Stylize', style: dice.one(PICTURE_STYLES).id, strength: dice.between(0.3, 1) }],
    }),
  },
  {
    for: ['image'],
    make: (dice) => ({
      filters: [
        { type: 'Saturation', saturation: dice.between(-1, 1) },
        { type: 'HueRotation', rotation: dice.between(-1, 1) },
        { type: 'Blur', blur: dice.between(0, 0.3) },
        {
          type: 'BlendColor',
          color: dice.colour(),
          mode: dice.one(dice.one(OVERLAY_MODES).modes).value,
          alpha: dice.between(0.2, 0.8),
        },
      ],
    }),
  },
  {
    for: ['image'],
    make: (dice) => {
      const scale = dice.between(0.6, 1.5);
      // Multiplied by the scale, this is (1 - scale) × side / 2, the shift that centres a copy
      // scaled from its top left corner. For a side of 600 and a scale of 1.5 it is -100: -100 ×
      // 1.5 = -150, and 900 units from there have their middle at 300.
      const [left, top] = [width, height].map((side) => (side / 2) * (1 / scale - 1));
      const image = { ...COPY, left, top, scaleX: scale, scaleY: scale };
      return { filters: [{ type: 'BlendImage', image, mode: dice.one(['multiply', 'mask']), alpha: 1 }] };
    },
  },
  { for: SHAPES, make: (dice) => dice.one(PATTERNS) },
  {
    for: SHAPES,
    make: (dice, element) => worn(styleLook(dice.one(SHAPE_STYLES).id, dice.one(BASES), UNITS), element),
  },
  {
    for: SHAPES,
    make: (dice, element) =>
      worn(effectLook(dice.one(SHAPE_EFFECTS).id, dice.one(BASES), dice.between(0.5, 2), UNITS), element),
  },
  {
    for: SHAPES,
    make: (dice) => {
      const borderLook = dice.one(Object.keys(BORDER_DASHES) as BorderLook[]);
      // One width serves the stroke, the dashes and qtvStyles, so that the three agree.
      const strokeWidth = dice.between(2, 8);
      const stroke = dice.colour();
      return {
        stroke,
        strokeWidth,
        paintFirst: 'stroke',
        strokeDashArray: dashesOf(borderLook, strokeWidth),
        strokeLineCap: borderLook === 'dotted' || borderLook === 'decorative' ? 'round' : 'butt',
        qtvStyles: { borderLook, strokeChecked: true, strokeValue: strokeWidth, strokeColor: stroke },
      };
    },
  },
  { for: ['rect'], make: (dice) => ({ rx: dice.between(5, 50), ry: dice.between(5, 35) }) },
  {
    for: ['image'],
    make: (dice) => ({
      filters: [
        { type: 'ColourPop', hue: dice.between(0, 359), range: 30, soft: 20, strength: dice.between(0.5, 1) },
      ],
    }),
  },
  {
    for: ['image'],
    // The slice keeps the cut-out alone or with its outline, never the outline alone. Both filters
    // are built first, so the colour and width are drawn from the dice even when they are dropped.
    make: (dice) => ({
      filters: [
        { type: 'CutOut', image: SUBJECT },
        { type: 'ImageStroke', stroke: dice.colour(), strokeWidth: dice.between(5, 40) },
      ].slice(0, dice.one([1, 2])),
    }),
  },
  {
    for: ['image'],
    make: (dice) => ({
      filters: [{ type: 'Painted', style: 'oil', strength: dice.between(0.3, 1), image: COPY }],
    }),
  },
  {
    for: ['image'],
    // Even-odd filling keeps the third frame hollow: both of its squares run the same way round,
    // so the non-zero rule would fill the middle.
    make: (dice, { left, top }) => ({
      clipPath: {
        type: 'path',
        path: commands(dice.one(FRAMES)),
        fill: '#d9d9d9',
        strokeWidth: 0,
        fillRule: 'evenodd',
        left,
        top,
        originX: 'center',
        originY: 'center',
        scaleX: 0.9,
        scaleY: 0.7,
        id: 'f'.repeat(24),
        absolutePositioned: true,
        inverted: false,
        qtvStyles: { isFrame: true },
      },
    }),
  },
];
