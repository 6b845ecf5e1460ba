/*
 * Makes random element records that depend on nothing but a seed and a cell. A type is drawn first
 * and gives the basic values; then two or three looks that fit this type are laid over the record
 * one after another, each seeing what the earlier ones left. A look of groups makes its members
 * through the same function with a seed of their own, so groups can hold groups. The dice are
 * thrown in a fixed order, which means that a new kind, a new look or a moved throw changes what
 * existing seeds give.
 */
import { svgUrl, type ElementRecord } from '@vantelle/design-format';
import { COLLAGE_LOOKS } from './collage-looks.ts';
import { Dice, type Look, type Values } from './dice.ts';
import { EDITOR_KINDS, EDITOR_LOOKS } from './editor-looks.ts';
import { PHOTO } from './photo.ts';

/** Where an element stands on its page. */
export interface Cell {
  /**
   * The cell's upper left corner; randomElement works out the middle from it.
   */
  left: number;
  top: number;
  width: number;
  height: number;
}

/** The font files of texts, by family. */
export const FONT_URLS = Object.fromEntries(
  ['lora', 'lobster', 'inter-700', 'great-vibes', 'dm-sans-400'].map((name, index) => [
    `qtvFont${String(index + 1).repeat(24)}`,
    `pellu://app/fonts/${name}.ttf`,
  ]),
);
/**
 * The first five have files, under names that repeat a digit 24 times: 1 for lora up to 5 for
 * dm-sans-400. DejaVu Sans has none here and has to be present where the page is drawn.
 */
const FAMILIES = [...Object.keys(FONT_URLS), 'DejaVu Sans'];
const WORDS = [
  'Office party',
  'Happy\nbirthday',
  'Ocean',
  'Coffee',
  'Save\nthe date',
  'AVATAR 24',
  'שלום',
  'שלום (עולם) 24',
  'مرحبا بكم',
  'Ça & là',
];

/**
 * Shared by the three kinds of text and by the text mask. There is a width but no height, which is
 * why sizeOf needs a height to fall back on.
 */
const words = (dice: Dice): Values => ({
  qtvElementType: 'text',
  text: dice.one(WORDS),
  fontFamily: dice.one(FAMILIES),
  fontSize: dice.between(20, 32),
  strokeWidth: 0,
  width: 150,
});
/**
 * The path lies around zero, from -70 to 70. Its control point is 60 up, so the curve itself rises
 * to half of that, 30.
 */
const WAVE = [
  ['M', -70, 0],
  ['Q', 0, -60, 70, 0],
];

/** What elements are, by type. */
const KINDS: Readonly<Record<string, (dice: Dice) => Values>> = {
  ...EDITOR_KINDS,
  // ry stays 12 while rx may be 0, so corners with unequal radii occur as well.
  rect: (dice) => ({ width: 100, height: 70, rx: dice.one([0, 12]), ry: 12 }),
  // Sizes and radii have to agree: 80 is twice the radius 40 here, and the ellipse's 110 by 60 are
  // twice 55 and 30.
  circle: () => ({ width: 80, height: 80, radius: 40 }),
  ellipse: () => ({ width: 110, height: 60, rx: 55, ry: 30 }),
  triangle: () => ({ width: 90, height: 80 }),
  // The ends are counted from the middle: -50 to 50 makes the width 100, -20 to 20 the height 40.
  // A line shows by its stroke, so it brings one that replaces the width 0 which randomElement
  // starts with.
  line: () => ({
    width: 100,
    height: 40,
    x1: -50,
    y1: -20,
    x2: 50,
    y2: 20,
    stroke: '#203a72',
    strokeWidth: 6,
  }),
  // These points count from the corner, 0 to 90, and not from the middle as those of WAVE do.
  path: () => ({ width: 90, height: 90, path: [['M', 45, 0], ['L', 90, 90], ['Q', 45, 50, 0, 90], ['Z']] }),
  textbox: (dice) => ({ ...words(dice), textAlign: dice.one(['left', 'center', 'right', 'justify']) }),
  curvedText: (dice) => ({ ...words(dice), radius: dice.between(60, 150), spacing: dice.between(0, 5) }),
  textPath: (dice) => ({ ...words(dice), path: { type: 'path', fill: '', path: WAVE } }),
  // Width and height stay those of the photo, 600 by 400; the scale brings it to 108 by 72 on the
  // page. Crops and masks further down therefore count in the photo's pixels.
  image: () => ({
    ...PHOTO,
    qtvElementType: 'image',
    crossOrigin: 'anonymous',
    scaleX: 0.18,
    scaleY: 0.18,
    strokeWidth: 0,
  }),
  // Members are placed from the group's middle. The rectangle spans -55 to 25 and the circle -5 to
  // 55, together the width 110; from -40 to 40 they fill the height 80. They overlap, so their
  // order shows.
  group: (dice) => ({
    width: 110,
    height: 80,
    strokeWidth: 0,
    objects: [
      { type: 'rect', left: -55, top: -40, width: 80, height: 55, fill: dice.colour(), strokeWidth: 0 },
      {
        type: 'circle',
        left: -5,
        top: -20,
        width: 60,
        height: 60,
        radius: 30,
        fill: dice.colour(),
        strokeWidth: 0,
      },
    ],
  }),
};

/**
 * Points and radii are both given, so that the same coords serve either type. For 100 by 70 the
 * line runs from 25, 35 to 100, 35, and the outer radius is 50.
 */
const gradient = (dice: Dice, width: number, height: number): Values => ({
  type: dice.one(['linear', 'radial']),
  gradientUnits: 'pixels',
  coords: { x1: width / 4, y1: height / 2, x2: width, y2: height / 2, r1: 0, r2: width / 2 },
  colorStops: [0, 1].map((offset) => ({ offset, color: dice.colour() })),
});
/** A gradient whose colour fades away. */
function fading(dice: Dice, width: number, height: number): Values {
  // Both circles share the middle of the element, so the colours spread evenly outwards.
  const middle = { x1: width / 2, y1: height / 2, x2: width / 2, y2: height / 2, r1: 0, r2: width / 2 };
  // Two of the four colours are fully transparent, so three different ones always hold at least
  // one that shows and one that does not. They stand at 0, 0.5 and 1.
  const colours = dice.some(['230,57,70,1', '32,58,114,0', '255,209,102,1', '42,157,143,0'], 3);
  return {
    ...gradient(dice, width, height),
    ...(dice.next() < 0.5 && { type: 'radial', coords: middle }),
    colorStops: colours.map((colour, index) => ({ offset: index / 2, color: `rgba(${colour})` })),
  };
}
/**
 * The matrix shrinks the photo to a tenth, so that a tile is 60 by 40.
 */
const texture = {
  type: 'pattern',
  source: PHOTO.src,
  repeat: 'repeat',
  patternTransform: [0.1, 0, 0, 0.1, 0, 0],
};
/** A small picture, such as people choose for outlines. */
const TILE = svgUrl(
  '<svg xmlns="http://www.w3.org/2000/svg" width="24" height="20"><path fill="#ffd166" d="M0 0h24v20H0z"/><path fill="#203a72" d="M0 0h12v10H0z"/></svg>',
);
/**
 * A mask counts by its area, so it starts filled and without an outline; more can replace both.
 */
const mask = (more: Values): Values => ({ clipPath: { fill: '#000000', strokeWidth: 0, ...more } });
/**
 * Texts have no height of their own in these records and count as 40 high.
 */
const sizeOf = ({ width, height }: Values): [number, number] => [Number(width), Number(height ?? 40)];

const TEXTS = ['textbox', 'curvedText', 'textPath'];
const SHAPES = ['rect', 'circle', 'ellipse', 'triangle', 'path'];
/**
 * Lines, images and groups are not among these, so looks for PAINTED pass them by.
 */
const PAINTED = [...SHAPES, ...TEXTS];

/** Looks that a person can give an element. */
const LOOKS: readonly Look[] = [
  ...EDITOR_LOOKS,
  ...COLLAGE_LOOKS,
  { for: ['group'], make: (dice) => ({ objects: [member(dice, -35), member(dice, 35)] }) },
  { for: PAINTED, make: (dice, element) => ({ fill: gradient(dice, ...sizeOf(element)) }) },
  { for: PAINTED, make: (dice, element) => ({ fill: fading(dice, ...sizeOf(element)) }) },
  {
    for: PAINTED,
    make: (dice, element) => ({ stroke: fading(dice, ...sizeOf(element)), strokeWidth: dice.between(4, 14) }),
  },
  { for: PAINTED, make: () => ({ fill: texture, qtvStyles: { patternFill: undefined } }) },
  {
    for: PAINTED,
    // An outline lies half inside the edge. If it is painted first, an opaque fill covers that
    // half, and of a width of 12 just 6 remain to be seen.
    make: (dice) => ({
      stroke: dice.colour(),
      strokeWidth: dice.between(2, 12),
      paintFirst: dice.one(['fill', 'stroke']),
      strokeLineJoin: dice.one(['miter', 'round']),
    }),
  },
  { for: PAINTED, make: (dice, element) => ({ stroke: gradient(dice, ...sizeOf(element)), strokeWidth: 5 }) },
  {
    for: PAINTED,
    make: (dice) => ({
      stroke: { type: 'pattern', source: TILE, repeat: 'repeat' },
      paintFirst: 'stroke',
      strokeWidth: dice.between(3, 14),
    }),
  },
  { for: SHAPES, make: (dice) => ({ stroke: dice.colour(), strokeWidth: 4, strokeDashArray: [12, 5] }) },
  { make: (dice) => ({ opacity: dice.between(0.3, 0.8) }) },
  { make: (dice) => ({ angle: dice.between(-30, 30) }) },
  { make: (dice) => ({ flipX: true, skewX: dice.between(-15, 15) }) },
  { make: (dice) => ({ globalCompositeOperation: dice.one(['multiply', 'screen', 'overlay', 'darken']) }) },
  {
    make: (dice) => ({
      shadow: { color: 'rgba(0,0,0,0.6)', blur: dice.between(0, 12), offsetX: 6, offsetY: 6 },
    }),
  },
  {
    make: (dice) => ({
      qtvStyles: { glow: { color: dice.colour(), size: dice.between(5, 15), opacity: 1 } },
    }),
  },
  {
    make: (dice) => ({ qtvStyles: { strokeLayers: [{ color: dice.colour(), width: dice.between(4, 14) }] } }),
  },
  {
    make: (dice) => ({
      qtvStyles: { shadowLayers: [{ color: dice.colour(), blur: 3, x: 5, y: 5, opacity: 0.7 }] },
    }),
  },
  { for: TEXTS, make: (dice) => ({ charSpacing: dice.between(50, 300) }) },
  { for: TEXTS, make: (dice) => ({ fontWeight: 'bold', fontStyle: dice.one(['normal', 'italic']) }) },
  { for: TEXTS, make: (dice) => ({ underline: true, textBackgroundColor: dice.colour() }) },
  { for: TEXTS, make: (dice) => ({ styles: { 0: { 1: { fill: dice.colour() }, 2: { fontSize: 40 } } } }) },
  {
    for: ['textbox'],
    make: (dice) => ({ qtvStyles: { textBox: { color: dice.colour(), radius: 0.3, padX: 0.3 } } }),
  },
  { for: ['image'], make: () => ({ filters: [{ type: 'Contrast', contrast: 0.3 }, { type: 'Sepia' }] }) },
  { for: ['image'], make: () => ({ cropX: 200, width: 300 }) },
  {
    for: ['image'],
    make: (dice) => ({
      qtvStyles: {
        gradientChecked: true,
        gradientStartColor: dice.colour(),
        gradientEndColor: '#ffffff',
        gradientOpacity: 0.5,
      },
    }),
  },
  {
    for: ['image', 'rect'],
    // The circle's middle is at zero because left and top are minus the radius. A photo 600 wide
    // gets the radius 200, so the circle is as high as the photo; if the crop to 300 came before,
    // the radius is 100.
    make: (_, { width }) =>
      mask({ type: 'circle', radius: Number(width) / 3, left: -Number(width) / 3, top: -Number(width) / 3 }),
  },
  {
    for: ['image'],
    // Later keys replace the type's text, size and width, but words still makes its throws. The
    // measures are the photo's pixels: 600 from -300 covers its whole width, and letters of 180
    // come out 32.4 high at the scale 0.18.
    make: (dice) =>
      mask({
        ...words(dice),
        type: 'textbox',
        text: 'MASK',
        fontSize: 180,
        width: 600,
        left: -300,
        top: -100,
        inverted: dice.next() < 0.3,
      }),
  },
];

/** A smaller element with looks of its own, in a group. */
function member(dice: Dice, left: number): Values {
  // With left - 50 and a width of 100 the member's middle is at left itself, and from -40 with a
  // height of 80 it is at 0, which is the middle of the group.
  const size = { width: 100, height: 80 };
  // One throw becomes the member's seed. However many throws the member makes with its own dice,
  // those of the group go on unchanged.
  const element = randomElement(Math.floor(1e6 * dice.next()), { left: left - 50, top: -40, ...size });
  // Most kinds set no scale and count as 1, which gives 0.6; a photo goes from 0.18 to 0.108.
  const [scaleX, scaleY] = [element.scaleX, element.scaleY].map((scale) => 0.6 * Number(scale ?? 1));
  return { ...element, scaleX, scaleY };
}

/**
 * A later look replaces the keys of an earlier one, except in qtvStyles, where they are joined one
 * level deep: a glow and stroke layers can stand together, but a second glow replaces the first.
 * Without this join the later look would wipe out the styles of the earlier.
 */
const merged = (one: Values, other: Values): Values => ({
  ...one,
  ...other,
  qtvStyles: { ...(one.qtvStyles as Values), ...(other.qtvStyles as Values) },
});

/** An element of any kind with two or three looks, in the middle of its cell. */
export function randomElement(seed: number, cell: Cell): ElementRecord {
  // Seed 0 starts at 13, seed 1 at 7932.
  const dice = new Dice(seed * 7919 + 13);
  for (let warmUp = 0; warmUp < 5; warmUp++) dice.next();
  const type = dice.one(Object.keys(KINDS));
  const left = cell.left + cell.width / 2;
  const top = cell.top + cell.height / 2;
  const place = { left, top, originX: 'center', originY: 'center' };
  // The kind's values come last, so that they win over the common fill and stroke width.
  const element = { type, ...place, fill: dice.colour(), strokeWidth: 0, ...KINDS[type]!(dice) };
  // A look without a list fits every type. The ?? steps in just for the missing list; a false from
  // includes stays false.
  const fitting = LOOKS.filter((look) => look.for?.includes(type) ?? true);
  const looks = dice.some(fitting, dice.one([2, 3]));
  // The record so far goes into each look, because gradients and masks are measured by its width
  // and height.
  return looks.reduce<Values>(
    (record, look) => merged(record, look.make(dice, record)),
    element,
  ) as ElementRecord;
}
