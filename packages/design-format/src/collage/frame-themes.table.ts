import { box, ellipse, heart, join, mirror, poly, smooth, symmetric } from './outline-kit.ts';

/** Outlines that no built-in shape has: id, name, path, and whether it has holes. */
type Drawn = readonly [id: string, name: string, path: string, holes?: true];

const both = (half: string): string => join(smooth(half), smooth(mirror(half)));

const BOW = '49 24, 44 10, 30 3, 18 8, 21 19, 34 24';
const UPPER_WING = '48 48, 42 26, 26 10, 7 7, 3 24, 10 42, 26 52';
const LOWER_WING = '47 53, 28 55, 13 64, 13 80, 25 92, 39 84, 47 68';

/** The choices of each theme: built-in shapes by their ids, and outlines of its own. */
export const THEME_ROWS: readonly (readonly [
  id: string,
  name: string,
  choices: readonly (string | Drawn)[],
])[] = [
  [
    'love',
    'Love',
    [
      'heart',
      ['two-hearts', 'Two hearts', join(heart(1, 4, 0.64), heart(50, 46, 0.48))],
      [
        'love-lock',
        'Love lock',
        join(
          'M 27 46 V 25 A 23 23 0 0 1 73 25 V 46 H 62 V 25 A 12 12 0 0 0 38 25 V 46 Z',
          heart(12, 29, 0.76),
        ),
      ],
      [
        'love-letter',
        'Love letter',
        join(
          poly('2 20, 98 20, 50 60'),
          poly('2 26, 36 54, 2 84'),
          poly('98 26, 98 84, 64 54'),
          poly('5 87, 39 57, 50 66, 61 57, 95 87'),
        ),
      ],
    ],
  ],
  [
    'party',
    'Celebrations',
    [
      [
        'balloon',
        'Balloon',
        join(smooth(symmetric('50 2, 28 9, 15 28, 17 52, 33 74, 46 85')), poly('50 84, 58 97, 42 97')),
      ],
      [
        'gift',
        'Gift',
        join(
          both(BOW),
          box(5, 26, 37, 18, 2),
          box(44, 26, 12, 18),
          box(58, 26, 37, 18, 2),
          box(10, 47, 32, 50, 2),
          box(44, 47, 12, 50),
          box(58, 47, 32, 50, 2),
        ),
      ],
      [
        'cupcake',
        'Cupcake',
        join(
          ellipse(50, 9, 7),
          smooth('50 15, 63 20, 68 32, 80 37, 83 48, 93 56, 88 67, 12 67, 7 56, 17 48, 20 37, 32 32, 37 20'),
          poly('18 71, 82 71, 73 98, 27 98'),
        ),
      ],
      [
        'crown',
        'Crown',
        join(poly('10 78, 4 28, 28 52, 50 12, 72 52, 96 28, 90 78'), box(10, 82, 80, 12, 2)),
      ],
      [
        'graduation',
        'Graduation cap',
        join(
          poly('50 14, 98 36, 50 58, 2 36'),
          smooth('22 50*, 50 63*, 78 50*, 78 74*, 64 82, 50 84, 36 82, 22 74*'),
          box(89, 42, 4, 30),
          ellipse(91, 76, 5, 8),
        ),
      ],
      'star',
      'rounded-star',
      'star-6',
      'burst',
      'banner',
    ],
  ],
  [
    'animals',
    'Kids and animals',
    [
      ['bear', 'Bear', join(ellipse(50, 56, 44, 40), ellipse(17, 22, 15), ellipse(83, 22, 15))],
      ['cat', 'Cat', smooth(symmetric('50 22, 34 23, 12 4*, 7 34, 6 60, 20 83, 40 93'))],
      ['bunny', 'Bunny', join(both('47 44, 45 20, 36 3, 25 6, 25 26, 33 48'), ellipse(50, 67, 36, 30))],
      [
        'paw',
        'Paw',
        join(
          smooth(symmetric('50 46, 36 52, 25 66, 19 80, 27 93, 42 91')),
          ellipse(14, 46, 11, 15),
          ellipse(37, 22, 12, 17),
          ellipse(63, 22, 12, 17),
          ellipse(86, 46, 11, 15),
        ),
      ],
      ['butterfly', 'Butterfly', join(both(UPPER_WING), both(LOWER_WING), ellipse(50, 52, 2.5, 28))],
      [
        'rocket',
        'Rocket',
        join(
          smooth(symmetric('50 2*, 36 18, 29 42, 32 74*')),
          both('27 52*, 10 70, 9 92*, 29 80*'),
          poly('38 78, 62 78, 50 98'),
        ),
      ],
      'cloud',
      'moon',
    ],
  ],
  [
    'garden',
    'Garden',
    [
      'flower',
      'clover',
      ['leaf', 'Leaf', join(both('48.8 3*, 27 18, 15 42, 22 68, 48.8 84*'), box(48, 86, 4, 12))],
      [
        'tulip',
        'Tulip',
        join(
          smooth(symmetric('50 2*, 38 16, 21 4*, 17 28, 24 48, 42 57')),
          box(48, 57, 4, 41),
          both('46 97*, 24 88, 12 64*, 32 70'),
        ),
      ],
      [
        'apple',
        'Apple',
        join(
          smooth(symmetric('50 27, 34 20, 13 29, 8 54, 20 84, 37 97, 50 93')),
          smooth('51 20*, 56 6, 74 2*, 69 16'),
        ),
      ],
      'sun',
      'teardrop',
    ],
  ],
  [
    'year',
    'Through the year',
    [
      ['egg', 'Egg', smooth(symmetric('50 2, 31 14, 16 40, 13 66, 27 91, 50 98'))],
      [
        'ghost',
        'Ghost',
        join(
          'M 10 96 V 42 A 40 40 0 0 1 90 42 V 96 L 77 84 L 63.5 96 L 50 84 L 36.5 96 L 23 84 Z',
          ellipse(36, 42, 5.5, 8),
          ellipse(64, 42, 5.5, 8),
        ),
        true,
      ],
      [
        'pumpkin',
        'Pumpkin',
        join(
          ellipse(26, 60, 23, 31),
          ellipse(74, 60, 23, 31),
          ellipse(50, 60, 25, 35),
          poly('45 27, 43 9, 57 4, 55 27'),
        ),
      ],
      [
        'fir',
        'Fir tree',
        join(
          poly('50 2, 71 30, 62 30, 82 57, 71 57, 94 86, 6 86, 29 57, 18 57, 38 30, 29 30'),
          box(43, 86, 14, 12),
        ),
      ],
      ['bauble', 'Bauble', join(ellipse(50, 58, 40), box(41, 7, 18, 13, 2), ellipse(50, 5, 4))],
      [
        'snowman',
        'Snowman',
        join(ellipse(50, 71, 27), ellipse(50, 38, 18), box(28, 19, 44, 5, 2), box(36, 2, 28, 18, 2)),
      ],
      'crescent',
      'sparkle',
    ],
  ],
  [
    'travel',
    'Travel',
    [
      [
        'pin',
        'Map pin',
        join('M 50 98 C 36 74 13 62 13 38 A 37 36 0 0 1 87 38 C 87 62 64 74 50 98 Z', ellipse(50, 38, 11)),
        true,
      ],
      [
        'air-balloon',
        'Hot-air balloon',
        join(smooth(symmetric('50 2, 26 8, 12 28, 16 50, 34 72, 41 78')), box(41, 84, 18, 14, 3)),
      ],
      [
        'suitcase',
        'Suitcase',
        join(box(3, 28, 94, 64, 9), box(32, 10, 36, 18, 5), box(40, 18, 20, 10)),
        true,
      ],
      [
        'camera',
        'Camera',
        join(
          'M 12 24 H 31 L 38 12 H 62 L 69 24 H 88 A 9 9 0 0 1 97 33 V 79 A 9 9 0 0 1 88 88 H 12 A 9 9 0 0 1 3 79 V 33 A 9 9 0 0 1 12 24 Z',
          ellipse(50, 55, 25),
          ellipse(50, 55, 21),
        ),
        true,
      ],
      [
        'sailing-boat',
        'Sailing boat',
        join(
          smooth('47 3*, 47 72*, 6 72*, 30 44'),
          smooth('52 14*, 76 44, 90 72*, 52 72*'),
          smooth('4 77*, 96 77*, 84 94, 74 97, 26 97, 16 94'),
        ),
      ],
      ['house', 'House', poly('50 4, 72 24, 72 10, 84 10, 84 35, 98 48, 88 48, 88 96, 12 96, 12 48, 2 48')],
      'arch',
      'ticket-stub',
      'shield',
    ],
  ],
  ['labels', 'Labels', ['badge', 'seal', 'starburst', 'tag', 'speech-bubble', 'thought-bubble', 'stadium']],
  ['soft', 'Soft shapes', ['blob-1', 'blob-2', 'blob-3', 'blob-4', 'blob-5', 'blob-6']],
  [
    'geometry',
    'Geometry',
    [
      'triangle',
      'diamond',
      'pentagon',
      'hexagon',
      'octagon',
      'semicircle',
      'quarter-circle',
      'parallelogram',
      'trapezoid',
      'plus',
      'donut',
    ],
  ],
];
