/** What a person could do to make an element, as operations of the editor's services. */
import { SHAPE_EFFECTS, SHAPE_STYLES } from '../screens/src/views/editor/page/shapes/shape-looks.table.ts';
import {
  EFFECT_PRESETS,
  TEXT_BOX_PRESETS,
} from '../screens/src/views/editor/page/letters/text-looks.table.ts';
import { FILTER_THEMES } from '../../packages/canvas-engine/src/filters/photo-filters.table.ts';
import { PATTERN_FILLS } from '../../packages/canvas-engine/src/looks/pattern-presets.ts';
import { PICTURE_STYLES } from '../../packages/canvas-engine/src/styles/looks.table.ts';
import { Dice } from './dice.ts';
import { storedPlace } from './photo.ts';

/** An operation and what it is given. */
export type Edit = readonly [operation: string, ...given: unknown[]];

type Kind = 'text' | 'shape' | 'photo';

const WORDS = [
  ...['Office party', 'Anna ♥ Tom', 'Coffee', 'AVATAR 24', 'שלום עולם', 'مرحبا بكم', 'Ça & là'],
  ...['Summer market\nevery Friday', 'שלום\nלכל העולם'],
];

/** Where the files of photos and drawings are in the editor's window. */
export const STORED = 'http://stored/';

/**
 * The ellipse is partly transparent, so a drawing tests more than one flat colour.
 */
const drawingOf = (colour: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 60"><path fill="${colour}" d="M5 55L40 5L75 55Z"/><ellipse cx="40" cy="52" rx="36" ry="7" fill-opacity="0.3"/></svg>`;

/**
 * The first operation by kind. Entries are functions, so that the dice are thrown just for the
 * kind that was chosen; families matters to texts alone.
 */
const ADD: Readonly<Record<Kind, (dice: Dice, families: readonly string[]) => Edit>> = {
  text: (dice, families) => ['addText', dice.one(WORDS), dice.one(families)],
  // The drawing travels inside its address and has to be encoded: a bare # would end the data and
  // start a fragment.
  shape: (dice) =>
    dice.one<Edit>([
      ['addShape', 'rect'],
      ['addShape', 'ellipse'],
      ['addPatternShape', dice.one(PATTERN_FILLS).id],
      ['addSvgShape', `data:image/svg+xml,${encodeURIComponent(drawingOf(dice.colour()))}`, 'Drawing.svg'],
    ]),
  // The type decides both the file and the media type, which differ in spelling: 'jpeg' leads to
  // photo.jpg and image/jpeg, 'svg+xml' to tiles.svg and image/svg+xml. storedPlace turns cut.png
  // into assets/, zeros up to 64 digits ending in 637574, and .png, so the files have to lie under
  // those names.
  photo: (dice) => {
    const type = dice.one(['jpeg', 'webp', 'png', 'svg+xml']);
    const file = { jpeg: 'photo.jpg', webp: 'photo.webp', png: 'cut.png', 'svg+xml': 'tiles.svg' }[type]!;
    return ['addImage', `${STORED}${storedPlace(file)}`, file, `image/${type}`];
  },
};

/**
 * Positions run from 0 to 100 here. Half of the opacities on offer are full, and one is 0, so a
 * gradient can fade away completely.
 */
const stops = (dice: Dice): object[] =>
  [0, 100].map((pos) => ({ pos, color: dice.colour(), opacity: dice.one([1, 1, 0.3, 0]) }));

/**
 * Looks for all three kinds. A look throws the dice when it is called, so those that are not
 * chosen use up no throws.
 */
const EVERY: readonly ((dice: Dice) => Edit)[] = [
  (dice) => ['apply', { opacity: dice.between(0.3, 0.9) }],
  (dice) => ['apply', { angle: dice.between(-30, 30) }],
  (dice) => ['setBlendMode', dice.one(['multiply', 'screen', 'overlay', 'darken', 'difference'])],
  (dice) => {
    // Both offsets can be negative, so shadows fall to any side.
    const place = { x: dice.between(-9, 9), y: dice.between(-9, 9) };
    return ['setShadowAt', 0, { enabled: true, ...place, blur: dice.between(0, 12), color: dice.colour() }];
  },
  (dice) => ['setGlow', { on: true, color: dice.colour(), size: dice.between(4, 14) }],
  (dice) => ['setStrokeAt', 0, { enabled: true, color: dice.colour(), width: dice.between(1, 8) }],
  (dice) => [
    'setStrokes',
    [3, 7].map((width) => ({ width, color: dice.colour(), opacity: dice.one([1, 0.5]), enabled: true })),
  ],
  (dice) => ['setBorderPreset', 'double', dice.colour()],
];

/**
 * Looks that just one kind has. Even setGradient differs: texts give it an angle, shapes a style,
 * and photos an opacity. Whoever adds an entry changes what existing seeds pick, because the lists
 * are drawn from by chance.
 */
const OWN: Readonly<Record<Kind, readonly ((dice: Dice) => Edit)[]>> = {
  text: [
    (dice) => ['setGradient', { on: true, stops: stops(dice), angle: dice.between(0, 360) }],
    (dice) => ['applyEffectPreset', dice.one(EFFECT_PRESETS).id, dice.between(20, 90)],
    (dice) => ['applyTextBoxPreset', dice.one(TEXT_BOX_PRESETS).id],
    (dice) => ['setTextBox', { color: dice.colour(), opacity: dice.between(0.3, 0.9) }],
    (dice) => ['setHighlight', dice.colour()],
    () => ['setTextStyle', 'fontWeight', 'bold'],
    () => ['setTextStyle', 'fontStyle', 'italic'],
    () => ['setTextStyle', 'underline', true],
    (dice) => ['setParagraph', { charSpacing: dice.between(50, 250) }],
    () => ['setCurved', true],
    () => ['setTextPath', true],
  ],
  shape: [
    (dice) => ['setGradient', { on: true, stops: stops(dice), style: dice.one(['linear', 'radial']) }],
    (dice) => ['setPatternFill', { preset: dice.one(PATTERN_FILLS).id }],
    (dice) => ['applyShapeStyle', dice.one(SHAPE_STYLES).id],
    (dice) => ['applyShapeEffect', dice.one(SHAPE_EFFECTS).id, dice.between(0.5, 1.5)],
    (dice) => ['setBorderLook', dice.one(['dashed', 'dotted', 'decorative']), dice.colour()],
    (dice) => ['setCornerRadius', dice.between(5, 30)],
  ],
  photo: [
    (dice) => ['setStyleLook', dice.one(PICTURE_STYLES).id, dice.between(0.4, 1)],
    (dice) => ['setFilterPreset', dice.one(dice.one(FILTER_THEMES).presets).id, dice.between(0.4, 1)],
    (dice) => ['setAdjustments', { brightness: dice.between(-0.3, 0.3), contrast: dice.between(-0.3, 0.3) }],
    (dice) => ['setGradient', { on: true, stops: stops(dice), opacity: dice.between(0.3, 0.9) }],
    () => ['putInFrame', { id: 'arch', name: 'Arch', d: 'M12 98V46A38 38 0 0 1 88 46V98Z' }],
  ],
};

/** How one element is made: it is added, brought to its size, and gets three to five looks. */
export function randomEdits(seed: number, families: readonly string[]): { kind: Kind; edits: Edit[] } {
  // Neighbouring seeds start far apart: 0 gives 29, 1 gives 6180, 2 gives 12331.
  const dice = new Dice(seed * 6151 + 29);
  // Five throws are dropped, so that the kind, which is chosen first, does not hang on the throw
  // right next to the seed.
  for (let warmUp = 0; warmUp < 5; warmUp++) dice.next();
  // Texts and shapes have two places in five each, photos one.
  const kind = dice.one<Kind>(['text', 'text', 'shape', 'shape', 'photo']);
  // The choice is from the eight common looks and those of the kind: 19 for a text, 14 for a
  // shape, 13 for a photo.
  const looks = dice.some([...EVERY, ...OWN[kind]], dice.one([3, 4, 5]));
  // Adding has to come first, because the other operations change the element that it makes. The
  // throws follow the same order, so moving the parts would change every seed's result.
  return { kind, edits: [ADD[kind](dice, families), ...looks.map((look) => look(dice))] };
}
