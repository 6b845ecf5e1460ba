import type { OpenPage } from '../../../page/open-page.ts';
import { Bending } from '../../../page/texts/bending.ts';
import type { CurvePatch } from '../../../page/texts/bending.ts';
import type { TextPathModel } from '../../../page/letters/text-path.ts';
import type { Curve } from '../../../page/letters/typography.ts';
import { bendOf, curveAmount, isSized, smallSize } from './curve-amount.ts';
import type { Bent, Transformation, TransformationControl } from './transformations.ts';

type Numbers<Model> = { [Key in keyof Model]-?: Model[Key] extends number ? Key : never }[keyof Model];
interface Range {
  min: number;
  max: number;
  usual: number;
  unit?: string;
}

/** A number of a curved text, and the property that it sets. */
const curveNumber = (
  key: Numbers<Curve>,
  label: string,
  range: Range,
  property: keyof CurvePatch = key as keyof CurvePatch,
): TransformationControl => ({
  kind: 'number',
  key,
  label,
  ...range,
  read: ({ curved }) => curved?.[key] ?? 0,
  write: (page, _text, value, how) => page.use(Bending).changeCurve({ [property]: value }, how),
});

const pathNumber = (key: Numbers<TextPathModel>, label: string, range: Range): TransformationControl => ({
  kind: 'number',
  key,
  label,
  ...range,
  read: ({ path }) => path?.[key] ?? 0,
  write: (page, _text, value, how) => page.use(Bending).setTextPathShape({ [key]: value }, how),
});

const LETTER_SPACING = curveNumber('spacing', 'Letter spacing', { min: 0, max: 20, usual: 5 });

const UPSIDE_DOWN: TransformationControl = {
  kind: 'switch',
  key: 'reverse',
  label: 'Upside down',
  usual: false,
  read: ({ curved }) => curved?.reverse === true,
  write: (page, _text, value) => page.use(Bending).changeCurve({ reverse: value === true }),
};

const ALONG_THE_PATH: readonly TransformationControl[] = [
  pathNumber('startOffset', 'Start position', { min: -300, max: 300, usual: 0, unit: 'px' }),
  {
    kind: 'switch',
    key: 'side',
    label: 'Letters the other way round',
    usual: false,
    read: ({ path }) => path?.side === 'right',
    write: (page, _text, value) => page.use(Bending).setTextPathShape({ side: value ? 'right' : 'left' }),
  },
  {
    kind: 'choice',
    key: 'align',
    label: 'Sits on the line',
    usual: 'center',
    options: [
      { value: 'baseline', label: 'With its feet' },
      { value: 'center', label: 'With its middle' },
      { value: 'ascender', label: 'Hanging below it' },
      { value: 'descender', label: 'Clear above it' },
    ],
    read: ({ path }) => path?.align ?? 'center',
    write: (page, _text, value) =>
      page.use(Bending).setTextPathShape({ align: value as TextPathModel['align'] }),
  },
];

const curveNow = (page: OpenPage): Curve | null => page.selection()?.textStyle?.curved ?? null;

async function bend(page: OpenPage, effect: string): Promise<void> {
  if (!curveNow(page)?.on) {
    await page.use(Bending).setTextPath(false);
    await page.use(Bending).setCurved(true);
  }
  const curve = curveNow(page);
  const needsSizes = isSized(effect) && !!curve?.size && curve.large !== curve.size;
  const sizes = needsSizes && { largeFont: curve.size, smallFont: smallSize(curve.size, 50) };
  page.use(Bending).changeCurve({ effect, ...sizes });
}

const hasEffect =
  (effect: string) =>
  ({ curved }: Bent): boolean =>
    curved?.on === true && curved.effect === effect;

type Words = Pick<Transformation, 'id' | 'label' | 'hint'>;

/** Letters on a curve, or that grow and shrink. */
const curvedShape = (words: Words, effect: string, more: Partial<Transformation> = {}): Transformation => ({
  ...words,
  controls: [
    {
      kind: 'number',
      key: 'amount',
      label: `${words.label} amount`,
      unit: '%',
      min: 1,
      max: 100,
      usual: 50,
      read: ({ curved }) => (curved ? curveAmount(curved) : 0),
      write: (page, { curved }, value, how) => {
        if (curved) page.use(Bending).changeCurve(bendOf(curved, Number(value)), how);
      },
    },
    LETTER_SPACING,
    UPSIDE_DOWN,
  ],
  active: hasEffect(effect),
  enable: (page) => bend(page, effect),
  ...more,
});

/** Letters along a line. */
const pathShape = (
  words: Words,
  shape: TextPathModel['shape'],
  controls: readonly TransformationControl[] = [],
): Transformation => ({
  ...words,
  handle: true,
  controls: [...controls, ...ALONG_THE_PATH],
  active: ({ path }) => path?.on === true && path.shape === shape,
  async enable(page) {
    if (!page.selection()?.textStyle?.path?.on) {
      await page.use(Bending).setCurved(false);
      await page.use(Bending).setTextPath(true, shape);
    }
    page.use(Bending).setTextPathShape({ shape });
  },
});

/** What a text gets that is simply to be curved. */
export const ARCH = curvedShape({ id: 'arch', label: 'Arch', hint: 'Bend the line into an arch' }, 'curved', {
  handle: true,
});

/** Every way in which the letters of a text can run, in the order of the tiles. */
export const TRANSFORMATIONS: readonly Transformation[] = [
  {
    ...pathShape({ id: 'custom', label: 'Custom', hint: 'Draw the line the text follows' }, 'custom'),
    reset: (page) => page.use(Bending).setTextPathShape({ anchors: null }),
  },
  {
    id: 'distort',
    label: 'Distort',
    hint: 'Lean the text away into perspective',
    controls: [
      curveNumber('lean', 'Lean away', { min: -100, max: 100, usual: 0, unit: '%' }, 'distortLean'),
      curveNumber('slant', 'Slant', { min: -60, max: 60, usual: 0, unit: '°' }, 'distortSlant'),
      LETTER_SPACING,
    ],
    active: hasEffect('distort'),
    enable: (page) => bend(page, 'distort'),
  },
  pathShape({ id: 'circle', label: 'Circle', hint: 'Set the text around a circle' }, 'circle', [
    pathNumber('radius', 'Circle size', { min: 1, max: 100, usual: 20, unit: '%' }),
  ]),
  curvedShape({ id: 'angle', label: 'Angle', hint: 'Letters turned along a shallow arc' }, 'arc', {
    handle: true,
  }),
  ARCH,
  curvedShape({ id: 'rise', label: 'Rise', hint: 'Letters growing from small to large' }, 'smallToLarge'),
  pathShape({ id: 'wave', label: 'Wave', hint: 'Run the text along a wave' }, 'wave', [
    pathNumber('waveHeight', 'Wave height', { min: -100, max: 100, usual: 10, unit: '%' }),
    pathNumber('waveWidth', 'Length', { min: 0, max: 100, usual: 0, unit: '%' }),
  ]),
  curvedShape({ id: 'flag', label: 'Flag', hint: 'Large letters falling away to small' }, 'largeToSmallTop'),
  curvedShape({ id: 'bulge', label: 'Bulge', hint: 'Letters swelling in the middle' }, 'bulge', {
    legacy: true,
  }),
];

/** The one that a text has; null for a plain text, and for a bend that only other programs make. */
export const transformationOf = (text: Bent): Transformation | null =>
  TRANSFORMATIONS.find(({ active }) => active(text)) ?? null;

/** Makes a bent text plain again. */
export async function straighten(page: OpenPage): Promise<void> {
  await page.use(Bending).setCurved(false);
  await page.use(Bending).setTextPath(false);
}
