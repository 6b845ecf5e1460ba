import type { BuiltInShape } from './built-in-shapes.ts';
import { oval, polygon, scalloped, smooth, star, sun, waveBand } from './outlines.ts';

type More = Omit<Partial<BuiltInShape>, 'id' | 'name' | 'd'>;
type Row = [id: string, name: string, d: string, tags: string, more?: More];

/** Shapes that the editor shows by themselves, with drawings of their kind. */
export type PlaceInEditor = 'Badges' | 'Clouds' | 'Hearts';

const HOLES: More = { evenOdd: true };

/** A soft shape that comes as near to its middle, and as far from it, as the distances say. */
const pebble = (...distances: number[]): string => smooth(distances.length, (_, index) => distances[index]!);

/** Every built-in shape, by the name of its group. Whatever shows shapes takes them from here. */
export const SHAPE_ROWS: Readonly<Record<string, readonly Row[]>> = {
  Basic: [
    ['rectangle', 'Rectangle', 'M 2 16 H 98 V 84 H 2 Z', 'box'],
    [
      'rounded-rect',
      'Rounded rectangle',
      'M 14 16 H 86 A 12 12 0 0 1 98 28 V 72 A 12 12 0 0 1 86 84 H 14 A 12 12 0 0 1 2 72 V 28 A 12 12 0 0 1 14 16 Z',
      'box soft',
    ],
    ['circle', 'Circle', oval(48), 'round dot disc'],
    ['square', 'Square', 'M 2 2 H 98 V 98 H 2 Z', 'box'],
    [
      'rounded-square',
      'Rounded square',
      'M 18 2 H 82 A 16 16 0 0 1 98 18 V 82 A 16 16 0 0 1 82 98 H 18 A 16 16 0 0 1 2 82 V 18 A 16 16 0 0 1 18 2 Z',
      'box soft',
      { seldom: 1 },
    ],
    ['triangle', 'Triangle', 'M 50 8 L 98 92 H 2 Z', 'delta'],
    ['oval', 'Oval', oval(48, 34), 'ellipse egg'],
    ['diamond', 'Diamond', polygon(4), 'rhombus lozenge'],
    ['semicircle', 'Semicircle', 'M 2 74 A 48 48 0 0 1 98 74 Z', 'half circle dome'],
    ['quarter-circle', 'Quarter circle', 'M 4 96 V 4 A 92 92 0 0 1 96 96 Z', 'corner', { seldom: 2 }],
    ['right-triangle', 'Right triangle', 'M 4 4 V 96 H 96 Z', 'corner'],
    ['parallelogram', 'Parallelogram', 'M 24 20 H 98 L 76 80 H 2 Z', 'slanted', { seldom: 1 }],
    ['trapezoid', 'Trapezoid', 'M 24 20 H 76 L 98 80 H 2 Z', 'trapeze', { seldom: 1 }],
    ['pentagon', 'Pentagon', polygon(5), 'five'],
    ['hexagon', 'Hexagon', polygon(6), 'six honeycomb'],
    ['heptagon', 'Heptagon', polygon(7), 'seven', { seldom: 3 }],
    ['octagon', 'Octagon', polygon(8, 50, 50, 50, -67.5), 'eight stop sign'],
    ['nonagon', 'Nonagon', polygon(9), 'nine', { seldom: 3 }],
    ['decagon', 'Decagon', polygon(10), 'ten', { seldom: 3 }],
    ['ring', 'Ring', `${oval(48)} ${oval(38)}`, 'circle frame', { ...HOLES, seldom: 2 }],
    ['donut', 'Donut', `${oval(48)} ${oval(22)}`, 'ring doughnut', { ...HOLES, seldom: 2 }],
    ['arc', 'Arc', 'M 2 74 A 48 48 0 0 1 98 74 H 76 A 26 26 0 0 0 24 74 Z', 'rainbow bridge', { seldom: 2 }],
    ['pie', 'Pie', 'M 50 50 V 2 A 48 48 0 1 1 2 50 Z', 'chart slice', { seldom: 2 }],
  ],
  Arrows: [
    ['arrow', 'Arrow', 'M 2 36 H 56 V 12 L 98 50 L 56 88 V 64 H 2 Z', 'right direction'],
    [
      'double-arrow',
      'Double arrow',
      'M 2 50 L 32 20 V 38 H 68 V 20 L 98 50 L 68 80 V 62 H 32 V 80 Z',
      'both directions',
    ],
  ],
  'Speech and thought': [
    [
      'speech-bubble',
      'Speech bubble',
      'M 16 8 H 84 A 14 14 0 0 1 98 22 V 60 A 14 14 0 0 1 84 74 H 46 L 22 96 L 26 74 H 16 A 14 14 0 0 1 2 60 V 22 A 14 14 0 0 1 16 8 Z',
      'talk chat comic',
    ],
    [
      'thought-bubble',
      'Thought bubble',
      `M 24 70 C 11 70 2 61 2 50 C 2 39 10 31 20 30 C 23 15 36 6 50 6 C 64 6 76 15 79 29 C 90 30 98 39 98 50 C 98 61 89 70 77 70 Z ${oval(7, 7, 30, 81)} ${oval(4, 4, 17, 92)}`,
      'think dream cloud',
    ],
    [
      'cloud',
      'Cloud',
      'M 25 82 C 12 82 2 72 2 60 C 2 48 11 39 22 38 C 25 25 37 17 50 17 C 64 17 75 26 78 38 C 90 39 98 48 98 60 C 98 72 88 82 75 82 Z',
      'sky weather',
      { among: 'Clouds' },
    ],
  ],
  'Badges and banners': [
    ['badge', 'Badge', scalloped(16, 45), 'scalloped sticker seal', { among: 'Badges' }],
    ['seal', 'Seal', star(24, 0.88), 'stamp award', { among: 'Badges' }],
    ['starburst', 'Starburst', star(16, 0.76), 'sale price offer', { among: 'Badges' }],
    [
      'shield',
      'Shield',
      'M 50 2 C 63 11 78 15 92 15 V 46 C 92 72 74 90 50 98 C 26 90 8 72 8 46 V 15 C 22 15 37 11 50 2 Z',
      'crest protect',
      { among: 'Badges' },
    ],
    ['ribbon', 'Ribbon', 'M 2 30 H 98 L 84 50 L 98 70 H 2 L 16 50 Z', 'banner swallowtail'],
    ['banner', 'Banner', 'M 20 2 H 80 V 98 L 50 76 L 20 98 Z', 'bookmark pennant flag'],
    [
      'tag',
      'Tag',
      `M 32 20 H 90 A 8 8 0 0 1 98 28 V 72 A 8 8 0 0 1 90 80 H 32 L 2 50 Z ${oval(5, 5, 26, 50)}`,
      'label price gift',
      HOLES,
    ],
    [
      'capsule',
      'Capsule',
      'M 22 30 H 78 A 20 20 0 0 1 78 70 H 22 A 20 20 0 0 1 22 30 Z',
      'pill button label',
    ],
    [
      'stadium',
      'Stadium',
      'M 34 18 H 66 A 32 32 0 0 1 66 82 H 34 A 32 32 0 0 1 34 18 Z',
      'pill oval',
      { seldom: 1 },
    ],
    [
      'ticket-stub',
      'Ticket',
      'M 2 22 H 98 V 39 A 11 11 0 0 0 98 61 V 78 H 2 V 61 A 11 11 0 0 0 2 39 Z',
      'coupon admission',
    ],
    ['arch', 'Arch', 'M 14 98 V 38 A 36 36 0 0 1 86 38 V 98 Z', 'window door boho', { seldom: 1 }],
    ['wave-band', 'Wavy band', waveBand(4, 12, 32, 68), 'wave flag', { seldom: 1 }],
  ],
  'Hearts and stars': [
    [
      'heart',
      'Heart',
      'M 50 94 C 20 72 2 54 2 32 C 2 17 13 6 27 6 C 37 6 45 11 50 20 C 55 11 63 6 73 6 C 87 6 98 17 98 32 C 98 54 80 72 50 94 Z',
      'love valentine',
      { among: 'Hearts' },
    ],
    ['star', 'Star', star(5), 'favourite'],
    ['star-6', 'Six-pointed star', star(6, 0.577), 'hexagram'],
    [
      'rounded-star',
      'Rounded star',
      smooth(10, (_, i) => (i % 2 ? 29 : 47)),
      'soft star cute',
      { among: 'Badges' },
    ],
    [
      'sparkle',
      'Sparkle',
      'M 50 2 Q 55 45 98 50 Q 55 55 50 98 Q 45 55 2 50 Q 45 45 50 2 Z',
      'twinkle shine glitter',
    ],
    ['burst', 'Burst', star(12, 0.6), 'explosion splash'],
    ['bolt', 'Lightning', 'M 60 2 L 16 56 H 45 L 36 98 L 84 40 H 54 Z', 'bolt flash thunder power'],
    ['crescent', 'Crescent', 'M 83.6 6 A 48 48 0 1 0 83.6 94 A 45 45 0 0 1 83.6 6 Z', 'moon night'],
    ['moon', 'Moon', 'M 85.6 8 A 48 48 0 1 0 85.6 92 A 60 60 0 0 1 85.6 8 Z', 'night sleep'],
    ['sun', 'Sun', sun(), 'summer weather', { seldom: 1 }],
    ['plus', 'Plus', 'M 36 2 H 64 V 36 H 98 V 64 H 64 V 98 H 36 V 64 H 2 V 36 H 36 Z', 'add cross health'],
    [
      'cross',
      'Cross',
      'M 22 2 L 50 30 L 78 2 L 98 22 L 70 50 L 98 78 L 78 98 L 50 70 L 22 98 L 2 78 L 30 50 L 2 22 Z',
      'times close no',
    ],
    ['minus', 'Minus', 'M 2 36 H 98 V 64 H 2 Z', 'bar line dash'],
    [
      'teardrop',
      'Drop',
      'M 50 2 C 62 24 84 42 84 64 A 34 34 0 0 1 16 64 C 16 42 38 24 50 2 Z',
      'water tear rain',
      { seldom: 1 },
    ],
  ],
  Solids: [
    [
      'cube',
      'Cube',
      'M 50 3 L 92 26 V 74 L 50 97 L 8 74 V 26 Z',
      'box 3d dice',
      { faces: ['M 50 50 L 92 26 V 74 L 50 97 Z', 'M 8 26 L 50 49 L 92 26 V 28 L 50 51.5 L 8 28 Z'] },
    ],
    [
      'cylinder',
      'Cylinder',
      'M 14 18 A 36 14 0 0 1 86 18 V 82 A 36 14 0 0 1 14 82 Z',
      'tube can 3d',
      { faces: [oval(36, 14, 50, 18)] },
    ],
    [
      'cone',
      'Cone',
      'M 50 2 L 90 82 A 40 14 0 0 1 10 82 Z',
      'party hat 3d',
      { faces: ['M 50 2 L 90 82 A 40 14 0 0 1 60 95.6 Z'] },
    ],
    [
      'pyramid',
      'Pyramid',
      'M 50 6 L 98 78 L 60 96 L 2 78 Z',
      'egypt 3d',
      { faces: ['M 50 6 L 98 78 L 60 96 Z'] },
    ],
  ],
  Organic: [
    ['blob-1', 'Blob 1', pebble(47, 39, 48, 41, 44), 'organic pebble'],
    [
      'blob-2',
      'Blob 2',
      'M 20 30 C 30 6 62 4 82 20 C 104 38 98 76 74 82 C 58 86 56 70 42 72 C 26 74 18 92 8 76 C -2 62 14 46 20 30 Z',
      'organic bean',
    ],
    ['blob-3', 'Blob 3', pebble(47, 33, 47, 35, 46, 32, 47), 'organic splash'],
    [
      'blob-4',
      'Blob 4',
      'M 50 4 C 70 2 74 22 86 32 C 102 46 100 70 80 78 C 66 84 60 98 42 96 C 22 94 24 76 12 66 C -4 52 2 28 22 24 C 34 21 36 6 50 4 Z',
      'organic stone',
    ],
    [
      'blob-5',
      'Blob 5',
      'M 30 14 C 48 -2 84 4 94 32 C 103 58 78 62 74 78 C 68 100 32 100 16 82 C -2 60 10 32 30 14 Z',
      'organic puddle',
    ],
    [
      'blob-6',
      'Blob 6',
      'M 12 36 C 20 10 46 22 60 12 C 82 -2 104 22 96 46 C 90 64 98 78 80 88 C 60 100 52 80 34 84 C 10 90 -2 64 12 36 Z',
      'organic cloud',
    ],
    ['flower', 'Flower', scalloped(6, 29, true), 'petals daisy retro'],
    [
      'clover',
      'Clover',
      'M 26 26 A 24 24 0 0 1 74 26 A 24 24 0 0 1 74 74 A 24 24 0 0 1 26 74 A 24 24 0 0 1 26 26 Z',
      'quatrefoil leaf',
    ],
  ],
};
