/*
 * Builds one-page postcards for many kinds of edge: bare, covered, crossed or just missed. Helpers
 * for rectangles, circles, photos and texts make element records with defaults that a last
 * argument can override, and EDGE_CARDS combines them once, when the module loads. edgeCard then
 * looks a card up by name, fills in the page's defaults and wraps it in a document of the
 * postcard's size. The elements are not copied on the way, so documents of the same card share
 * them.
 */
import { type ElementRecord, type Page, type ResolvedDocument, svgUrl } from '@vantelle/design-format';
import { PHOTO } from './photo.ts';

/** A postcard of 148 × 105 mm, with 150 units to the inch. */
const CARD = { width: 874, height: 620 };

type Values = Record<string, unknown>;

/**
 * Spreading more last lets a caller replace the defaults, as the frame beside the edges does with
 * its stroke width of 8.
 */
const rect = (left: number, top: number, width: number, height: number, fill: unknown, more: Values = {}) =>
  ({ type: 'rect', left, top, width, height, fill, strokeWidth: 0, ...more }) as ElementRecord;

/**
 * Takes the centre but stores the corner of the box: radius 30 around x = 30 gives left 0, so the
 * shape touches the edge without crossing it.
 */
const circle = (x: number, y: number, radius: number, fill: string, more: Values = {}): ElementRecord => ({
  type: 'circle',
  left: x - radius,
  top: y - radius,
  width: 2 * radius,
  height: 2 * radius,
  radius,
  fill,
  strokeWidth: 0,
  ...more,
});

/** The photo over a box of the page. */
const photo = (left: number, top: number, width: number, height: number, more: Values = {}) =>
  ({
    type: 'image',
    qtvElementType: 'image',
    crossOrigin: 'anonymous',
    ...PHOTO,
    left,
    top,
    scaleX: width / PHOTO.width,
    scaleY: height / PHOTO.height,
    strokeWidth: 0,
    ...more,
  }) as ElementRecord & typeof PHOTO;

/**
 * The box is 300 wide unless more says otherwise, so one placed at 700 ends at 1000, past the
 * card's 874.
 */
const words = (left: number, top: number, text: string, more: Values = {}) =>
  ({
    type: 'textbox',
    qtvElementType: 'text',
    left,
    top,
    width: 300,
    text,
    fontFamily: 'DejaVu Sans',
    fontSize: 50,
    fill: '#203a72',
    strokeWidth: 0,
    ...more,
  }) as ElementRecord;

const { width, height } = CARD;
/**
 * Counts from 0. With steps of 70 that start at 40, the 12 places on the foot run from x = 40 to
 * 810 and the 8 on the left side from y = 40 to 530.
 */
const along = <Item>(count: number, make: (at: number) => Item): Item[] =>
  Array.from({ length: count }, (_, index) => make(index));

/** Something in a row along the foot and the left side of the card. */
const aroundCorner = (make: (x: number, y: number, index: number) => ElementRecord): ElementRecord[] => [
  ...along(12, (index) => make(70 * index + 40, height, index)),
  ...along(8, (index) => make(0, 70 * index + 40, index)),
];

const gradient = {
  type: 'linear',
  gradientUnits: 'percentage',
  coords: { x1: 0, y1: 0, x2: 1, y2: 1 },
  colorStops: [
    { offset: 0, color: '#f3b23c' },
    { offset: 1, color: '#7a1f3d' },
  ],
};
const shadow = { color: 'rgba(0,0,0,0.6)', blur: 14, offsetX: 6, offsetY: 6 };
/**
 * The drawing is as large as the card, which is why the paper card sets scaleX and scaleY back to
 * 1 after spreading photo, whose scales fit PHOTO's size.
 */
const paper = svgUrl(
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><filter id="n"><feTurbulence baseFrequency="0.4" seed="3"/></filter><rect width="100%" height="100%" filter="url(#n)"/></svg>`,
);
/**
 * A slanted stripe starts 300 above the card and is 1400 long: at 30° it still spans about 1212 in
 * height, well over the card's 620. Among multiples of 70 the colours alternate, as at % 140 is 0
 * at 0 and 140 but 70 at 70.
 */
const stripe = (at: number, angle: number): ElementRecord =>
  rect(at, angle ? -300 : 0, 30, angle ? 1400 : height, at % 140 ? '#aa2200' : '#203a72', { angle });

/**
 * Any field of a page can be given here and replaces edgeCard's default; only the elements are
 * required.
 */
interface EdgeCard extends Partial<Page> {
  elements: ElementRecord[];
  /** Whether it is exported without its colour. */
  isClear?: boolean;
}

/** Postcards as people make them, by what lies at their edges. */
export const EDGE_CARDS: Readonly<Record<string, EdgeCard>> = {
  'a plain colour': { elements: [words(200, 250, 'Thank you')] },
  'a photo over all': { elements: [photo(0, 0, width, height)] },
  'a photo larger than the page': { elements: [photo(-60, -60, width + 120, height + 120)] },
  'a photo that misses the edges by a hair': { elements: [photo(0.8, 0.8, width - 1.6, height - 1.6)] },
  'a photo that ends in the bleed': { elements: [photo(-6, -6, width + 12, height + 12)] },
  'a photo on half the page': { elements: [photo(0, 0, width / 2, height)] },
  'a see-through photo on a colour': {
    background: '#1d70b8',
    elements: [photo(0, 0, width, height, { opacity: 0.5 })],
  },
  'a photo in a frame': {
    elements: [
      photo(-80, -80, 700, 500, {
        clipPath: { ...rect(0, 0, 500, 300, '#000000'), absolutePositioned: true },
      }),
    ],
  },
  'a photo as background': { backgroundImage: photo(0, 0, width, height), elements: [] },
  'a photo that multiplies': {
    background: '#f3d9a0',
    elements: [photo(0, 0, width, 300, { globalCompositeOperation: 'multiply' })],
  },
  'a gradient': { elements: [rect(0, 0, width, height, gradient)] },
  'a bar at the foot': {
    elements: [rect(0, 500, width, 120, '#203a72'), words(200, 520, 'Bar', { fill: '#ffffff' })],
  },
  'a frame beside the edges': {
    elements: [rect(4, 4, width - 16, height - 16, null, { stroke: '#aa2200', strokeWidth: 8 })],
  },
  'see-through shapes': {
    elements: [
      rect(0, 0, 400, height, 'rgba(170,34,0,0.5)'),
      rect(300, 300, 574, 320, '#203a72', { opacity: 0.4 }),
    ],
  },
  'soft shadows': {
    elements: [photo(0, 0, 400, 300, { shadow }), rect(500, 400, 374, 220, '#f3b23c', { shadow })],
  },
  'round shapes at the edge': {
    elements: aroundCorner((x, y, index) =>
      circle(x || 30, y === height ? y - 30 : y, 30, index % 2 ? '#aa2200' : '#203a72'),
    ),
  },
  'small dots over the edge': {
    elements: aroundCorner((x, y, index) =>
      circle(x + (index % 3) - 1, y + (index % 5) - 2, 8, index % 2 ? '#aa2200' : '#203a72'),
    ),
  },
  'confetti over the edge': {
    elements: aroundCorner((x, y, index) =>
      rect(x, y, 18, 18, index % 2 ? '#aa2200' : '#f3b23c', { angle: 25 * index + 10 }),
    ),
  },
  'slanted stripes': { elements: along(20, (index) => stripe(70 * index, 30)) },
  'upright stripes': { elements: along(12, (index) => stripe(70 * index + 20, 0)) },
  'lines from edge to edge': {
    elements: [2, 4, 8].flatMap((strokeWidth, index) => {
      // Without length until one end is set below: x2 makes it level, y2 makes it upright.
      const line = { type: 'line', x1: 0, y1: 0, x2: 0, y2: 0, stroke: '#203a72', strokeWidth };
      const at = 150 * index + 100;
      // Each line starts half a stroke before the edge, -4 for a width of 8, and the pairs cross
      // at 100, 250 and 400.
      return [
        { ...line, x2: width, width, height: 0, left: -strokeWidth / 2, top: at },
        { ...line, y2: height, width: 0, height, left: at, top: -strokeWidth / 2 },
      ] as unknown as ElementRecord[];
    }),
  },
  'a table at the foot': {
    elements: [
      ...along(4, (row) =>
        rect(0, 420 + 50 * row, width, 50, row % 2 ? '#e8ded0' : '#ffffff', {
          stroke: '#203a72',
          strokeWidth: 2,
        }),
      ),
      ...along(4, (row) => words(40, 424 + 50 * row, `Row ${row + 1}`, { fontSize: 28 })),
    ],
  },
  'words over the edge': {
    elements: [words(-60, 100, 'Wonderful'), words(700, 560, 'Wonderful')],
  },
  'a text’s own box': {
    elements: [
      words(0, 100, 'Menu', { qtvStyles: { textBox: { color: '#f3b23c', padX: 0, padY: 0 } } }),
      words(574, 300, 'Menu', { backgroundColor: '#aa2200', fill: '#ffffff' }),
    ],
  },
  'words in a box': {
    elements: [
      {
        type: 'group',
        left: 0,
        top: 0,
        width: 400,
        height: 200,
        objects: [rect(-200, -100, 400, 200, '#203a72'), words(-180, -80, 'Sale', { fill: '#ffffff' })],
      } as ElementRecord,
    ],
  },
  paper: {
    background: '#f1ede4',
    backgroundImage: {
      ...photo(0, 0, width, height),
      ...{
        src: paper,
        width,
        height,
        scaleX: 1,
        scaleY: 1,
        opacity: 0.3,
        globalCompositeOperation: 'multiply',
      },
    },
    elements: [],
  },
  'a pattern': {
    elements: [
      photo(100, 100, 90, 60, {
        type: 'imagePattern',
        imagePatternHorizontalSpacing: 10,
        imagePatternVerticalSpacing: 10,
        imagePatternHorizontalOffset: 50,
        imagePatternVerticalOffset: 0,
      }),
    ],
  },
  'no colour, see-through': {
    isClear: true,
    elements: [rect(0, 0, 400, height, 'rgba(170,34,0,0.5)'), photo(500, 300, 374, 320, { opacity: 0.6 })],
  },
  'no colour, solid': {
    isClear: true,
    elements: [photo(0, 0, 400, height), rect(500, 0, 374, 200, '#203a72')],
  },
};

/** One of these cards as a design. */
export function edgeCard(name: string): ResolvedDocument {
  // Takes isClear out so that it does not end up in the page; an unknown name throws here, as
  // there is nothing to take apart.
  const { isClear: _, ...card } = EDGE_CARDS[name]!;
  // The card comes last so that its own background or background image replaces these defaults.
  const page = { page_num: 1, background: '#ffffff', backgroundImage: null, ...card };
  // Agrees with CARD: 148 / 25.4 × 150 is about 874, and 105 / 25.4 × 150 is about 620.
  const print = { width: 148, height: 105, unit: 'mm' };
  return { id: 'card', name, ...CARD, print, pages: [page] } as unknown as ResolvedDocument;
}
