/*
 * Builds the catalogue of collage layouts from short rows and finds a layout by its id. Rows
 * describe their frames through grid and tiles, which divide the area inside the margin into
 * cells, or through free, which places boxes by their centres and may tilt and overlap them. The
 * forms and outlines at the top are spread into those frames. When the module loads, the families
 * are flattened once into COLLAGE_LAYOUTS, in family order and then row order. Nothing here is in
 * pixels: frameBoxes turns the shares into boxes for a given page, spacing and margin.
 */
import {
  free,
  grid,
  h,
  tiles,
  v,
  type CollageLayout,
  type FrameForm,
  type LayoutFrame,
  type Placed,
} from './layouts.ts';

/**
 * Position gives each part its meaning, because COLLAGE_LAYOUTS takes a row apart in this order.
 * Every string after the frames is a page ratio; a row with none suits any page.
 */
type Row = readonly [id: string, name: string, frames: readonly LayoutFrame[], ...ratios: string[]];

/**
 * A circle is cut to the largest square in the middle of its place, while an oval or a rounded
 * frame fills the whole place.
 */
const CIRCLE: FrameForm = { shape: 'circle' };
const OVAL: FrameForm = { shape: 'oval' };
const ROUNDED: FrameForm = { shape: 'rounded' };
/**
 * This shape gets the white edge of a print even in a grid cell; other cells have none.
 */
const CARD: FrameForm = { shape: 'polaroid' };

/**
 * The path must be drawn in a box of 100 by 100. That box becomes a square as wide as the shorter
 * side of the frame's place, so an outline is not stretched in a long cell.
 */
const outline = (shapeName: string, path: string): FrameForm => ({ shape: 'path', shapeName, path });

/** A regular polygon with its first corner at the top; with `inner`, a star whose notches lie at that share. */
export function polygon(corners: number, turn = -90, inner?: number): string {
  // A star needs a notch between each two corners, hence twice the points: five corners give ten,
  // 36 degrees apart. An inner of 0 counts as not given and yields the plain polygon.
  const count = inner ? 2 * corners : corners;
  const points = Array.from({ length: count }, (_, index) => {
    // The y axis points down, so -90 degrees is the top and growing angles run clockwise.
    const angle = ((turn + (index * 360) / count) * Math.PI) / 180;
    // Even points are the tips at radius 50 and odd ones the notches. With an inner of 0.5 the
    // notches lie at radius 25, the first of them at 64.69 29.77.
    const radius = inner && index % 2 ? 50 * inner : 50;
    // Two decimals keep the path short and hide the rounding errors of sine and cosine, so the top
    // corner reads 50.00 0.00.
    return `${(50 + Math.cos(angle) * radius).toFixed(2)} ${(50 + Math.sin(angle) * radius).toFixed(2)}`;
  });
  return `M ${points.join(' L ')} Z`;
}

/**
 * The two halves mirror each other about x = 50, so a point moved on one side needs its twin moved
 * too: 27 5 and 73 5 belong together, their x adding up to 100.
 */
const HEART = outline(
  'Heart',
  'M50 96C18 70 2 52 2 31C2 15 14 5 27 5C37 5 45 10 50 19C55 10 63 5 73 5C86 5 98 15 98 31C98 52 82 70 50 96Z',
);
/**
 * Each arc's radius has to be at least half the distance between its ends, otherwise SVG enlarges
 * it. The first arc is close to that limit: its ends are about 41.3 apart and its diameter is 42.
 */
const CLOUD = outline(
  'Cloud',
  'M25 82A21 21 0 0 1 20 41A25 25 0 0 1 66 28A20 20 0 0 1 84 47A18 18 0 0 1 80 82Z',
);
/**
 * The arch spans x from 14 to 86 and the full height, so it takes 72 percent of its square's
 * width. The arc's radius of 36 is half of that span, which makes the top an exact half circle.
 */
export const ARCH = outline('Arch', 'M14 100V36A36 36 0 0 1 86 36V100Z');
/**
 * Two half circles of radius 24 close the straight sides, so the shape runs from 2 to 98 in height
 * but only from 26 to 74 in width.
 */
const PILL = outline('Pill', 'M26 26A24 24 0 0 1 74 26V74A24 24 0 0 1 26 74Z');
const HEXAGON = outline('Hexagon', polygon(6));
const BLOB = outline('Blob', 'M55 3C79 4 98 22 96 47C95 74 78 95 50 97C22 98 3 78 5 52C7 24 29 2 55 3Z');
const STAR = outline('Star', polygon(5, -90, 0.5));
/**
 * Four corners from the top touch the middle of each side of the box: 50 0, 100 50, 50 100 and 0
 * 50.
 */
const DIAMOND = outline('Diamond', polygon(4));
const TRIANGLE = outline('Triangle', 'M50 4L98 94H2Z');
/**
 * Corners are 45 degrees apart, so a start at -67.5 puts the last one at -112.5 and a flat edge
 * between them at the top. The default turn would put a corner there.
 */
const OCTAGON = outline('Octagon', polygon(8, -67.5));
/**
 * Seven arcs of one radius make the petals, each starting where the one before ends; moving a
 * point changes both petals that meet there.
 */
const FLOWER = outline(
  'Flower',
  'M50 22A19 19 0 0 1 84 29A19 19 0 0 1 84 62A19 19 0 0 1 63 88A19 19 0 0 1 37 88A19 19 0 0 1 16 62A19 19 0 0 1 16 29A19 19 0 0 1 50 22Z',
);

/** Left free for a headline above, or for words at the left. */
const BELOW_BAND = { x: 0, y: 0.17, w: 1, h: 0.83 };
/**
 * Areas are shares of the page inside its margin, not of the whole page. Here x and w add up to 1,
 * so the photos still end exactly at the right margin.
 */
const BESIDE = { x: 0.36, y: 0, w: 0.64, h: 1 };

/**
 * The weights 2 and 1 give the big photo two thirds of the width, and the rest is halved in
 * height: the second cell starts at x 2/3 and is 1/3 wide and 1/2 high. Rows of several families
 * share this split.
 */
const BIG_LEFT = h(2, [1, v(1, 1)]);
const TALL = ['9:16', 'A4', '4:5'] as const;
/**
 * Picks frames by their index, in the order of the arguments. A grid counts along its rows, so in
 * three by three the index is 3 * row + column, and 4 is the middle. Each index must lie within
 * the list, since the assertion hides a missing frame from the type checker.
 */
const only = <Item>(items: readonly Item[], ...at: number[]): Item[] => at.map((index) => items[index]!);
/** The same boxes, each with a form of its own. */
const formed = (frames: readonly LayoutFrame[], ...forms: FrameForm[]): LayoutFrame[] =>
  frames.map((frame, index) => ({ ...frame, ...forms[index] }));
/**
 * Places boxes evenly on a ring around the middle of the page, for use with free. The distance is
 * a share of the page's width across and of its height down, but the size is a share of the
 * shorter side, so on a long page the ring stretches while the boxes keep their shape.
 */
const around = (count: number, distance: number, size: number): Placed[] =>
  Array.from({ length: count }, (_, index): Placed => {
    // The quarter turn taken off puts the first box at the top. Four boxes at 0.34 land at 0.5
    // 0.16, then 0.84 0.5, 0.5 0.84 and 0.16 0.5.
    const angle = (index / count) * 2 * Math.PI - Math.PI / 2;
    return [0.5 + Math.cos(angle) * distance, 0.5 + Math.sin(angle) * distance, size, size];
  });

/**
 * The arguments of grid are rows and then columns, so grid(1, 2) stands side by side and grid(2,
 * 1) is stacked.
 */
const GRID: readonly Row[] = [
  ['grid-2', 'Two side by side', grid(1, 2)],
  ['grid-2-rows', 'Two stacked', grid(2, 1)],
  ['grid-3', 'Three columns', grid(1, 3)],
  ['grid-3-rows', 'Three rows', grid(3, 1)],
  ['grid-4', 'Four', grid(2, 2)],
  ['grid-6', 'Six', grid(2, 3)],
  ['grid-6-tall', 'Six, tall', grid(3, 2)],
  ['grid-8', 'Eight', grid(2, 4)],
  ['grid-9', 'Nine', grid(3, 3)],
  ['grid-12', 'Twelve', grid(3, 4)],
  ['grid-16', 'Sixteen', grid(4, 4)],
  ['grid-20', 'Twenty', grid(4, 5)],
  ['grid-25', 'Twenty-five', grid(5, 5)],
];

/**
 * In a split a plain number is one photo of that weight, and a pair is a weight with a further
 * split inside. Weights count only against their neighbours in the same split. In pg-corner the
 * upper band takes 2/3 of the height and its big photo 2/3 of the width, which leaves the five
 * small photos all at 1/3 by 1/3. Frames come out depth first, so a column is finished before the
 * next one starts.
 */
const PHOTO_GRID: readonly Row[] = [
  ['pg-left-2', 'Big left, two right', tiles(BIG_LEFT)],
  ['pg-left-3', 'Big left, three right', tiles(h(2, [1, v(1, 1, 1)]))],
  ['pg-right-2', 'Big right, two left', tiles(h([1, v(1, 1)], 2))],
  ['pg-right-3', 'Big right, three left', tiles(h([1, v(1, 1, 1)], 2))],
  ['pg-top-2', 'Big top, two below', tiles(v(2, [1, h(1, 1)]))],
  ['pg-top-3', 'Big top, three below', tiles(v(2, [1, h(1, 1, 1)]))],
  ['pg-top-4', 'Big top, four below', tiles(v(3, [1, h(1, 1, 1, 1)]))],
  ['pg-bottom-2', 'Two above, big below', tiles(v([1, h(1, 1)], 2))],
  ['pg-bottom-3', 'Three above, big below', tiles(v([1, h(1, 1, 1)], 2))],
  ['pg-centre-col', 'Big middle, columns', tiles(h([1, v(1, 1)], 2, [1, v(1, 1)]))],
  ['pg-centre-row', 'Big middle, rows', tiles(v([1, h(1, 1)], 2, [1, h(1, 1)])), '9:16', '4:5', 'A4', '1:1'],
  ['pg-corner', 'Big corner', tiles(v([2, h(2, [1, v(1, 1)])], [1, h(1, 1, 1)]))],
  ['pg-l-shape', 'L shape', tiles(h([1, v(1, 1, 1)], [2, v(2, 1)]))],
  ['pg-feature-4', 'Feature and four', tiles(h(3, [1, v(1, 1, 1, 1)]))],
  ['pg-feature-top-4', 'Banner and four', tiles(v(2, [1, h(1, 1, 1, 1)]))],
  ['pg-two-big', 'Two big, three small', tiles(v([3, h(1, 1)], [2, h(1, 1, 1)]))],
  ['pg-two-big-side', 'Two big beside three', tiles(h([3, v(1, 1)], [2, v(1, 1, 1)]))],
  ['pg-mosaic-7', 'Mosaic of seven', tiles(h([1, v(2, 1)], [1, v(1, 1, 1)], [1, v(1, 2)]))],
  ['pg-mosaic-8', 'Mosaic of eight', tiles(h([1, v(2, 1, 1)], [1, v(1, 1, 2)], [1, v(1, 2, 1)]))],
  [
    ...(['pg-surround', 'Big middle, all round'] as const),
    tiles(v([1, h(1, 1, 1, 1)], [2, h(1, 2, 1)], [1, h(1, 1, 1, 1)])),
  ],
  ['pg-quad-feature', 'Feature among four', tiles(h([1, v(1, 2)], [2, v(2, [1, h(1, 1)])]))],
  ['pg-wide-bands', 'Wide bands', tiles(v(1, [1, h(1, 2)], [1, h(2, 1)]))],
  ['pg-steps-6', 'Six in steps', tiles(v([1, h(1, 2)], [1, h(1, 1)], [1, h(2, 1)]))],
  ['pg-ten', 'Ten photos', tiles(v([1, h(1, 1, 1)], [1, h(1, 1, 1, 1)], [1, h(1, 1, 1)]))],
];

/**
 * The empty form is passed only to reach the third argument, the area that keeps room free for
 * words. mag-centre joins two areas instead: photos fill the upper and the lower 42 percent, and
 * the 16 percent between them stays empty.
 */
const MAGAZINE: readonly Row[] = [
  ['mag-cover', 'Cover story', tiles(BIG_LEFT, {}, BELOW_BAND)],
  ['mag-issue', 'The issue', tiles(v(2, [1, h(1, 1, 1)]), {}, BELOW_BAND)],
  ['mag-spread', 'Spread', tiles(h([1, v(1, 1)], 2, [1, v(1, 1)]), {}, BELOW_BAND), '16:9', '1:1'],
  ['mag-sidebar', 'Sidebar title', tiles(v(2, [1, h(1, 1)]), {}, BESIDE)],
  ['mag-six', 'Six-page feature', tiles(h([1, v(1, 2)], [1, v(1, 1, 1)], [1, v(2, 1)]), {}, BELOW_BAND)],
  [
    ...(['mag-centre', 'Centre title'] as const),
    [
      ...tiles(h(1, 1), {}, { x: 0, y: 0, w: 1, h: 0.42 }),
      ...tiles(h(1, 1, 1), {}, { x: 0, y: 0.58, w: 1, h: 0.42 }),
    ],
  ],
  ['mag-fashion', 'Fashion', tiles(h([1, v(1, 1)], 2), {}, BELOW_BAND), '4:5', 'A4', '9:16'],
  ['mag-food', 'Food column', tiles(h(2, [1, v(1, 1, 1, 1)]), {}, BELOW_BAND)],
  [
    ...(['mag-portrait', 'Portrait page'] as const),
    tiles(v(3, [1, h(1, 1, 1, 1)]), {}, BELOW_BAND),
    ...['4:5', 'A4', '9:16'],
  ],
  ['mag-split', 'Split page', tiles(v(1, 1), {}, BESIDE)],
];

/**
 * Uneven weights shift the seams between neighbours: in ed-stagger the left column is divided at
 * 3/5 of its height and the right one at 2/5, so the seams do not meet. The offset rows use free
 * boxes, which overlap on a square page.
 */
const EDITORIAL: readonly Row[] = [
  ['ed-strips-3', 'Three strips', tiles(h(2, 3, 2))],
  ['ed-strips-4', 'Four strips', tiles(h(3, 2, 2, 3))],
  ['ed-rows-3', 'Three bands', tiles(v(2, 3, 2))],
  ['ed-wide-middle', 'Wide middle', tiles(h(1, 3, 1))],
  ['ed-tall-middle', 'Tall middle', tiles(v(1, 3, 1))],
  ['ed-stagger', 'Staggered pair', tiles(h([1, v(3, 2)], [1, v(2, 3)]))],
  ['ed-stagger-3', 'Staggered columns', tiles(h([1, v(3, 2)], [1, v(2, 3)], [1, v(3, 2)]))],
  ['ed-steps', 'Steps', tiles(h([1, v(1, 3)], [1, v(2, 2)], [1, v(3, 1)]))],
  ['ed-brick', 'Brick wall', tiles(v([1, h(1, 1)], [1, h(1, 2, 1)], [1, h(1, 1)]))],
  ['ed-brick-wide', 'Brick wall, wide', tiles(v([1, h(1, 1, 1)], [1, h(1, 2, 2, 1)], [1, h(1, 1, 1)]))],
  ['ed-column-lead', 'Lead column', tiles(h(2, [3, v([1, h(1, 1)], [1, h(1, 1)])]))],
  [
    ...(['ed-offset-pair', 'Offset pair'] as const),
    free([
      [0.36, 0.38, 0.56, 0.6],
      [0.66, 0.64, 0.5, 0.54],
    ]),
    ...['1:1', '4:5'],
  ],
  [
    ...(['ed-offset-trio', 'Offset trio'] as const),
    free([
      [0.3, 0.32, 0.46, 0.5],
      [0.68, 0.42, 0.46, 0.52],
      [0.42, 0.74, 0.5, 0.38],
    ]),
    ...['1:1', '4:5'],
  ],
  ['ed-panorama', 'Panorama and three', tiles(v(3, [2, h(1, 1, 1)])), '16:9', '1:1'],
  ['ed-diptych', 'Diptych', tiles(h(1, 1), {}, { x: 0, y: 0.1, w: 1, h: 0.8 })],
];

/**
 * Numbers of a free box are its centre across and down, its width and height, then its rotation,
 * which is 0 when left out. The centre is a share of the page and the size a share of its shorter
 * side. A box without a form counts as a print and gets the same white edge as a CARD, but the
 * circle, heart and cloud frames get none.
 */
const SCRAPBOOK: readonly Row[] = [
  [
    'sb-two',
    'Two snapshots',
    free(
      [
        [0.3, 0.45, 0.5, 0.6, -6],
        [0.7, 0.56, 0.5, 0.6, 5],
      ],
      CARD,
    ),
    '1:1',
    '16:9',
  ],
  [
    ...(['sb-three', 'Three snapshots'] as const),
    free(
      [
        [0.3, 0.3, 0.46, 0.5, -7],
        [0.7, 0.36, 0.46, 0.5, 6],
        [0.48, 0.74, 0.46, 0.44, -3],
      ],
      CARD,
    ),
  ],
  [
    ...(['sb-four', 'Four snapshots'] as const),
    free([
      [0.28, 0.28, 0.44, 0.44, -5],
      [0.73, 0.27, 0.44, 0.42, 4],
      [0.28, 0.73, 0.44, 0.42, 4],
      [0.73, 0.73, 0.44, 0.44, -5],
    ]),
  ],
  [
    ...(['sb-five', 'Five on the page'] as const),
    free([
      ...([
        [0.25, 0.26, 0.4, 0.4, -6],
        [0.75, 0.25, 0.4, 0.4, 5],
        [0.25, 0.75, 0.4, 0.4, 5],
      ] as const),
      ...([
        [0.75, 0.75, 0.4, 0.4, -6],
        [0.5, 0.5, 0.38, 0.38, 3],
      ] as const),
    ]),
  ],
  [
    ...(['sb-mixed', 'Mixed snapshots'] as const),
    [
      ...free([[0.3, 0.33, 0.46, 0.54, -6]], CARD),
      ...free([
        [0.72, 0.28, 0.42, 0.34, 5],
        [0.34, 0.79, 0.5, 0.32, 3],
      ]),
      ...free([[0.74, 0.68, 0.4, 0.4, -4]], CIRCLE),
    ],
  ],
  [
    'sb-pile',
    'A pile of photos',
    free([
      [0.44, 0.46, 0.6, 0.5, -10],
      [0.57, 0.5, 0.6, 0.5, 8],
      [0.5, 0.54, 0.6, 0.5, -2],
    ]),
  ],
  [
    ...(['sb-heart', 'With love'] as const),
    [
      ...free(
        [
          [0.3, 0.4, 0.46, 0.54, -6],
          [0.7, 0.4, 0.46, 0.54, 6],
        ],
        CARD,
      ),
      ...free([[0.5, 0.78, 0.3, 0.3]], HEART),
    ],
  ],
  [
    'sb-journal',
    'Travel journal',
    free([
      [0.34, 0.3, 0.54, 0.42, -4],
      [0.7, 0.52, 0.46, 0.4, 5],
      [0.3, 0.76, 0.46, 0.36, -2],
    ]),
  ],
  [
    ...(['sb-six', 'Six snapshots'] as const),
    free(
      [
        ...([
          [0.2, 0.28, 0.32, 0.42, -5],
          [0.5, 0.26, 0.32, 0.42, 3],
          [0.8, 0.29, 0.32, 0.42, 6],
        ] as const),
        ...([
          [0.2, 0.74, 0.32, 0.42, 5],
          [0.5, 0.75, 0.32, 0.42, -4],
          [0.8, 0.73, 0.32, 0.42, -6],
        ] as const),
      ],
      CARD,
    ),
    ...['16:9', '1:1'],
  ],
  [
    'sb-tall',
    'Tall page',
    free([
      [0.44, 0.2, 0.74, 0.5, -4],
      [0.56, 0.5, 0.74, 0.5, 4],
      [0.44, 0.8, 0.74, 0.5, -3],
    ]),
    ...TALL,
  ],
  [
    'sb-big-small',
    'Big with small',
    free([
      [0.42, 0.42, 0.68, 0.62, -3],
      [0.76, 0.74, 0.36, 0.36, 7],
      [0.32, 0.82, 0.32, 0.26, -6],
    ]),
  ],
  [
    ...(['sb-cloud', 'Dreamy'] as const),
    [
      ...free([[0.5, 0.28, 0.56, 0.56]], CLOUD),
      ...free(
        [
          [0.3, 0.7, 0.42, 0.5, -6],
          [0.7, 0.7, 0.42, 0.5, 6],
        ],
        CARD,
      ),
    ],
  ],
];

/**
 * Sizes follow the shorter side while centres follow the page, which is why some rows name their
 * ratios. In po-line, on 1920 by 1080 with usual spacing and margin, the places are 432 wide and
 * their centres 460.8 apart, leaving 28.8 between them before the tilt; on a square of 1080 the
 * centres are only 259.2 apart and the places overlap. The boxes of po-stack differ in rotation
 * alone, and the grid rows stay upright because cells have no rotation.
 */
const POLAROID: readonly Row[] = [
  ['po-one', 'One instant photo', free([[0.5, 0.5, 0.66, 0.8, -4]], CARD)],
  [
    'po-two',
    'Two instant photos',
    free(
      [
        [0.29, 0.48, 0.46, 0.56, -5],
        [0.71, 0.52, 0.46, 0.56, 5],
      ],
      CARD,
    ),
    '16:9',
    '1:1',
  ],
  [
    'po-fan',
    'Fan of three',
    free(
      [
        [0.28, 0.52, 0.44, 0.54, -12],
        [0.5, 0.47, 0.44, 0.54],
        [0.72, 0.52, 0.44, 0.54, 12],
      ],
      CARD,
    ),
  ],
  [
    ...(['po-four', 'Four instant photos'] as const),
    free(
      [
        [0.28, 0.27, 0.38, 0.46, -6],
        [0.72, 0.28, 0.38, 0.46, 5],
        [0.28, 0.74, 0.38, 0.46, 4],
        [0.72, 0.73, 0.38, 0.46, -5],
      ],
      CARD,
    ),
  ],
  [
    ...(['po-five', 'Five instant photos'] as const),
    free(
      [
        ...([
          [0.22, 0.26, 0.34, 0.42, -7],
          [0.78, 0.26, 0.34, 0.42, 6],
          [0.22, 0.74, 0.34, 0.42, 6],
        ] as const),
        ...([
          [0.78, 0.74, 0.34, 0.42, -6],
          [0.5, 0.5, 0.36, 0.44, 2],
        ] as const),
      ],
      CARD,
    ),
  ],
  [
    ...(['po-line', 'Washing line'] as const),
    free(
      [
        [0.14, 0.5, 0.4, 0.5, -4],
        [0.38, 0.53, 0.4, 0.5, 3],
        [0.62, 0.5, 0.4, 0.5, -3],
        [0.86, 0.53, 0.4, 0.5, 4],
      ],
      CARD,
    ),
    '16:9',
  ],
  [
    'po-column',
    'Column of three',
    free(
      [
        [0.48, 0.18, 0.48, 0.56, -4],
        [0.54, 0.5, 0.48, 0.56, 4],
        [0.47, 0.82, 0.48, 0.56, -3],
      ],
      CARD,
    ),
    '9:16',
    'A4',
  ],
  ['po-grid-4', 'Instant photos, four in a grid', grid(2, 2, CARD)],
  ['po-grid-6', 'Instant photos, six in a grid', grid(2, 3, CARD)],
  ['po-grid-9', 'Instant photos, nine in a grid', grid(3, 3, CARD)],
  [
    'po-stack',
    'Stack',
    free(
      [
        [0.5, 0.5, 0.6, 0.72, -9],
        [0.5, 0.5, 0.6, 0.72, 7],
        [0.5, 0.5, 0.6, 0.72, -2],
      ],
      CARD,
    ),
  ],
  [
    'po-big-two',
    'One big, two small',
    free(
      [
        [0.34, 0.5, 0.6, 0.74, -4],
        [0.78, 0.3, 0.34, 0.42, 6],
        [0.78, 0.73, 0.34, 0.42, -5],
      ],
      CARD,
    ),
    '16:9',
    '1:1',
  ],
];

/**
 * Where a row mixes forms, they are matched to frames by position: in mo-split-round the two
 * stacked cells at the left come first and take the circles, and the right one is rounded.
 * Reordering the split would move the forms. In mo-centre-circle the free circle follows the four
 * cells it lies over.
 */
const MODERN: readonly Row[] = [
  ['mo-circles-4', 'Four circles', grid(2, 2, CIRCLE)],
  ['mo-circles-3', 'Three circles', grid(1, 3, CIRCLE), '16:9'],
  ['mo-arches', 'Arches', grid(1, 3, ARCH)],
  ['mo-arch-pair', 'Arch pair', grid(1, 2, ARCH)],
  ['mo-rounded', 'Rounded mosaic', tiles(BIG_LEFT, ROUNDED)],
  ['mo-rounded-6', 'Rounded six', grid(2, 3, ROUNDED)],
  ['mo-pills', 'Pills', grid(1, 4, PILL)],
  ['mo-centre-circle', 'Circle in the middle', [...grid(2, 2), ...free([[0.5, 0.5, 0.46, 0.46]], CIRCLE)]],
  [
    ...(['mo-hex', 'Hexagons'] as const),
    free(
      [
        [0.22, 0.3, 0.38, 0.38],
        [0.5, 0.3, 0.38, 0.38],
        [0.78, 0.3, 0.38, 0.38],
        [0.36, 0.66, 0.38, 0.38],
        [0.64, 0.66, 0.38, 0.38],
      ],
      HEXAGON,
    ),
    ...['1:1', '16:9'],
  ],
  ['mo-ovals', 'Ovals', grid(1, 2, OVAL)],
  ['mo-split-round', 'Round and square', formed(tiles(h([1, v(1, 1)], 1)), CIRCLE, CIRCLE, ROUNDED)],
  ['mo-dark-grid', 'Rounded nine', grid(3, 3, ROUNDED)],
  [
    'mo-bubbles',
    'Bubbles',
    free(
      [
        [0.34, 0.36, 0.58, 0.58],
        [0.76, 0.26, 0.34, 0.34],
        [0.72, 0.7, 0.46, 0.46],
        [0.26, 0.8, 0.3, 0.3],
      ],
      CIRCLE,
    ),
  ],
  [
    'mo-blobs',
    'Soft shapes',
    free(
      [
        [0.34, 0.36, 0.62, 0.62],
        [0.7, 0.7, 0.5, 0.5],
      ],
      BLOB,
    ),
  ],
];

/**
 * Calm pages come from areas smaller than the page rather than from spacing. Equal shares left at
 * both sides keep the photos centred whatever the margin: mi-duo leaves 0.08 at the left and, as
 * 0.08 + 0.84 is 0.92, as much at the right. The rows with free boxes get white edges, the cells
 * do not.
 */
const MINIMAL: readonly Row[] = [
  ['mi-single', 'Single photo', grid(1, 1)],
  ['mi-duo', 'Duo', tiles(h(1, 1), {}, { x: 0.08, y: 0.2, w: 0.84, h: 0.6 })],
  ['mi-duo-stack', 'Duo stacked', tiles(v(1, 1), {}, { x: 0.15, y: 0.05, w: 0.7, h: 0.9 }), ...TALL],
  ['mi-trio', 'Trio', tiles(h(1, 1, 1), {}, { x: 0.04, y: 0.25, w: 0.92, h: 0.5 })],
  ['mi-quad', 'Quiet grid', tiles(v([1, h(1, 1)], [1, h(1, 1)]), {}, { x: 0.1, y: 0.1, w: 0.8, h: 0.8 })],
  [
    'mi-gallery',
    'Gallery wall',
    free([
      [0.3, 0.34, 0.36, 0.46],
      [0.7, 0.26, 0.34, 0.26],
      [0.68, 0.64, 0.3, 0.38],
      [0.3, 0.76, 0.36, 0.24],
    ]),
  ],
  ['mi-small-centre', 'Small in the middle', free([[0.5, 0.5, 0.44, 0.52]])],
  [
    'mi-offset',
    'Offset',
    free([
      [0.32, 0.36, 0.42, 0.52],
      [0.74, 0.68, 0.3, 0.38],
    ]),
  ],
  ['mi-line', 'Line of four', tiles(h(1, 1, 1, 1), {}, { x: 0, y: 0.33, w: 1, h: 0.34 }), '16:9', '1:1'],
  ['mi-column', 'Column of three', tiles(v(1, 1, 1), {}, { x: 0.25, y: 0, w: 0.5, h: 1 }), ...TALL],
  ['mi-caption', 'With a caption', tiles(v(1), {}, { x: 0, y: 0, w: 1, h: 0.82 })],
  ['mi-thin-band', 'Thin bands', tiles(v(1, 1, 1, 1), {}, { x: 0.08, y: 0.08, w: 0.84, h: 0.84 })],
];

/**
 * In cr-flower, on a square page with usual spacing and margin, half the middle circle and half a
 * petal make 0.15 + 0.16 = 0.31, exactly the ring's distance, so they touch; change one of these
 * numbers and the others have to follow. cr-checker shifts its picks by one column in every other
 * row: 0 and 2, then 5 and 7.
 */
const CREATIVE: readonly Row[] = [
  ['cr-heart', 'Heart', free([[0.5, 0.5, 0.86, 0.86]], HEART)],
  [
    'cr-hearts',
    'Hearts',
    free(
      [
        [0.34, 0.36, 0.56, 0.56, -8],
        [0.75, 0.3, 0.36, 0.36, 10],
        [0.66, 0.74, 0.44, 0.44],
      ],
      HEART,
    ),
  ],
  [
    'cr-stars',
    'Stars',
    free(
      [
        [0.36, 0.38, 0.64, 0.64, -6],
        [0.78, 0.28, 0.38, 0.38, 10],
        [0.7, 0.74, 0.46, 0.46],
      ],
      STAR,
    ),
  ],
  ['cr-diamonds', 'Diamonds', free([[0.5, 0.5, 0.44, 0.44], ...around(4, 0.34, 0.28)], DIAMOND)],
  ['cr-flower', 'Flower', free([[0.5, 0.5, 0.3, 0.3], ...around(5, 0.31, 0.32)], CIRCLE)],
  ['cr-cross', 'Cross', only(grid(3, 3), 1, 3, 4, 5, 7)],
  ['cr-checker', 'Checkerboard', only(grid(4, 4), 0, 2, 5, 7, 8, 10, 13, 15)],
  [
    'cr-staircase',
    'Staircase',
    free([
      [0.2, 0.2, 0.34, 0.34],
      [0.4, 0.4, 0.34, 0.34],
      [0.6, 0.6, 0.34, 0.34],
      [0.8, 0.8, 0.34, 0.34],
    ]),
  ],
  [
    'cr-triangles',
    'Triangles',
    free(
      [
        [0.28, 0.7, 0.46, 0.46],
        [0.72, 0.7, 0.46, 0.46],
        [0.5, 0.28, 0.46, 0.46],
      ],
      TRIANGLE,
    ),
  ],
  ['cr-octagons', 'Octagons', grid(2, 2, OCTAGON)],
  ['cr-film', 'Film strip', tiles(h(1, 1, 1, 1), {}, { x: 0, y: 0.12, w: 1, h: 0.76 }), '16:9'],
  ['cr-film-tall', 'Film strip, tall', tiles(v(1, 1, 1, 1), {}, { x: 0.12, y: 0, w: 0.76, h: 1 }), ...TALL],
  [
    'cr-flowers',
    'Flower frames',
    free(
      [
        [0.35, 0.36, 0.62, 0.62, -8],
        [0.7, 0.71, 0.5, 0.5, 8],
      ],
      FLOWER,
    ),
  ],
  [
    'cr-overlap',
    'Overlap',
    free([
      [0.38, 0.42, 0.6, 0.6, -5],
      [0.64, 0.6, 0.56, 0.56, 5],
    ]),
  ],
];

/**
 * Each row names at least one ratio, since these are made for fixed page shapes. All of them use
 * cells, so nothing is tilted or overlaps. In ig-story-4 the weights 2, 1 and 2 give bands of 40,
 * 20 and 40 percent of the height.
 */
const POSTS: readonly Row[] = [
  ['ig-puzzle-9', 'Puzzle of nine', grid(3, 3), '1:1'],
  ['ig-square-4', 'Square of four', grid(2, 2), '1:1'],
  ['ig-square-feature', 'Feature post', tiles(v(2, [1, h(1, 1)])), '1:1'],
  ['ig-portrait-3', 'Portrait of three', tiles(v(3, [2, h(1, 1)])), '4:5'],
  ['ig-portrait-4', 'Portrait of four', tiles(v([1, h(2, 1)], [1, h(1, 2)])), '4:5'],
  ['ig-portrait-5', 'Portrait of five', tiles(v([1, h(1, 1)], [1, h(1, 1, 1)])), '4:5'],
  ['ig-story-2', 'Story of two', grid(2, 1), '9:16'],
  ['ig-story-3', 'Story of three', grid(3, 1), '9:16'],
  ['ig-story-4', 'Story of four', tiles(v(2, [1, h(1, 1)], 2)), '9:16'],
  ['ig-story-5', 'Story of five', tiles(v([1, h(1, 1)], 1, [1, h(1, 1)])), '9:16'],
  ['ig-story-title', 'Story with a title', tiles(v(1, 1), {}, BELOW_BAND), '9:16'],
  ['ig-story-circles', 'Story of circles', grid(3, 1, CIRCLE), '9:16'],
  ['ig-carousel', 'Carousel of three', grid(1, 3), '16:9'],
  ['ig-before-after', 'Before & after', grid(1, 2), '1:1', '4:5'],
  ['ig-highlights', 'Highlights', grid(1, 4, CIRCLE), '16:9', '1:1'],
];

/** The families of layouts, in the order in which they are shown. */
export const LAYOUT_GROUPS = [
  { id: 'grid', name: 'Grid', rows: GRID },
  { id: 'photo-grid', name: 'Feature', rows: PHOTO_GRID },
  { id: 'magazine', name: 'Magazine', rows: MAGAZINE },
  { id: 'editorial', name: 'Editorial', rows: EDITORIAL },
  { id: 'scrapbook', name: 'Scrapbook', rows: SCRAPBOOK },
  { id: 'polaroid', name: 'Snapshots', rows: POLAROID },
  { id: 'modern', name: 'Modern', rows: MODERN },
  { id: 'minimal', name: 'Minimal', rows: MINIMAL },
  { id: 'creative', name: 'Creative', rows: CREATIVE },
  { id: 'instagram', name: 'Posts', rows: POSTS },
] as const;

/**
 * The family's id becomes the layout's group, renamed so that it does not clash with the row's own
 * id. With no ratios the length is 0, and spreading 0 adds nothing, so the key is absent rather
 * than an empty list, which is how CollageLayout marks a layout for any page.
 */
export const COLLAGE_LAYOUTS: readonly CollageLayout[] = LAYOUT_GROUPS.flatMap(({ id: group, rows }) =>
  rows.map(([id, name, frames, ...ratios]) => ({
    id,
    name,
    group,
    frames,
    ...(ratios.length && { ratios }),
  })),
);

/**
 * Searches the list from the start and gives undefined for an unknown id, which callers must
 * handle. Ids have to be unique across all families, or the later layout could not be reached.
 */
export const layoutById = (id: string): CollageLayout | undefined =>
  COLLAGE_LAYOUTS.find((layout) => layout.id === id);
