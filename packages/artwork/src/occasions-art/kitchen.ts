import { a } from '../entries.ts';
import { circ, ellipse, leafAt, p, rrect, sp, times, turned } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

const DOUGH = '#f3dfb8';
const CRUST = '#c98545';

const bean = (x: number, y: number, degrees: number, fill: string): string =>
  turned(
    degrees,
    [
      ellipse(x, y, 15, 21, fill),
      sp(`M${x + 2} ${y - 19} C${x - 9} ${y - 6} ${x + 9} ${y + 6} ${x - 2} ${y + 19}`, '#4a2a18', 2.6),
    ],
    x,
    y,
  );

const tomato = (x: number, y: number, size: number): string =>
  ellipse(x, y, size, 0.88 * size, C.red) +
  ellipse(x - 0.42 * size, y - 0.3 * size, 0.2 * size, 0.13 * size, C.white, 'opacity=".5"') +
  times(5, (i) => leafAt(x, y - 0.72 * size, 18 + 36 * i, 0.52 * size, C.green)).join('');

const dumpling = (x: number, y: number): string =>
  p(`M${x - 19} ${y + 9} C${x - 21} ${y - 20} ${x + 21} ${y - 20} ${x + 19} ${y + 9} Z`, DOUGH) +
  sp(
    `M${x - 12} ${y - 7} L${x - 8} ${y + 1} M${x - 4} ${y - 12} L${x - 2} ${y - 3} M${x + 5} ${y - 12} L${x + 3} ${y - 3} M${x + 13} ${y - 6} L${x + 9} ${y + 1}`,
    '#cfae78',
    2,
  );

/** Two doors above two drawers, with their handles. */
const cupboard = (front: string, door: string, handle: string, top: string): readonly string[] => [
  p(rrect(8, 22, 84, 72, 3), front) + p(rrect(4, 15, 92, 9, 2), top),
  p(
    rrect(13, 29, 35, 37, 2) + rrect(52, 29, 35, 37, 2) + rrect(13, 71, 35, 17, 2) + rrect(52, 71, 35, 17, 2),
    door,
  ),
  sp('M43 42 V53 M57 42 V53 M25 79 H36 M64 79 H75', handle, 3),
];

export const KITCHEN = [
  a('ki-pasta', 'Bowl of pasta', 'pasta noodles spaghetti bowl dinner recipe', [
    ellipse(50, 48, 41, 17, '#f4c95d'),
    sp(
      'M16 44 C26 30 40 54 52 36 C62 24 76 50 85 42 M20 52 C34 38 46 60 60 44 C68 36 76 52 82 50',
      '#d99a2b',
      3,
    ),
    sp('M30 36 C40 28 48 44 60 32 M36 56 C46 48 56 60 68 52', '#fbe29a', 3),
    p(circ(36, 41, 7) + circ(63, 44, 8), C.red) +
      leafAt(48, 40, -40, 17, C.leaf) +
      leafAt(49, 40, -130, 14, C.green),
    p('M6 48 A44 13 0 0 0 94 48 C93 74 76 90 62 91 H38 C24 90 7 74 6 48 Z', C.blue),
    p('M8.5 62 C30 74 70 74 91.5 62 L88.5 70 C68 80 32 80 11.5 70 Z', C.white, 'opacity=".75"'),
  ]),
  a('ki-tomatoes', 'Tomatoes', 'tomato vegetable garden salad recipe', [
    tomato(33, 62, 28) + tomato(71, 70, 22),
    tomato(64, 33, 18),
  ]),
  a('ki-garlic', 'Garlic', 'garlic clove cooking recipe', [
    p(
      'M45 8 C48 4 54 4 56 9 C55 22 60 31 72 40 C90 54 86 88 50 91 C14 88 10 54 28 40 C40 31 46 22 45 8 Z',
      '#f7f1e6',
    ),
    sp('M50 28 C36 46 32 66 40 87 M50 28 C64 46 68 66 60 87 M50 30 V90', '#d8c7dc', 2.6),
    p('M38 89 H62 L57 95 H43 Z', '#c7b08c'),
  ]),
  a('ki-bread', 'Loaf of bread', 'bread loaf bakery baking breakfast', [
    p('M8 72 C2 44 24 28 50 28 C76 28 98 44 92 72 C90 82 82 86 72 86 H28 C18 86 10 82 8 72 Z', CRUST),
    p('M14 62 C14 44 32 34 50 34 C68 34 86 44 86 62 C74 54 26 54 14 62 Z', '#e0a562'),
    sp('M30 38 L38 54 M46 34 L54 52 M63 36 L70 53', DOUGH, 5),
  ]),
  a('ki-dumplings', 'Dumplings', 'dumplings dim sum steamer dinner restaurant', [
    dumpling(50, 32) + dumpling(29, 47) + dumpling(71, 47),
    p('M6 54 H94 V80 A10 10 0 0 1 84 90 H16 A10 10 0 0 1 6 80 Z', '#d9a870'),
    p('M3 50 H97 V59 H3 Z M6 72 H94 V78 H6 Z', '#b98050'),
    sp('M27 60 V71 M50 60 V71 M73 60 V71', '#b98050', 2),
  ]),
  a('ki-beans', 'Coffee beans', 'coffee beans roast espresso', [
    bean(29, 60, -28, '#8a5331') + bean(68, 68, 34, '#754425') + bean(55, 30, 62, '#9c6240'),
  ]),
  a('ki-kettle', 'Kettle', 'kettle water tea coffee kitchen', [
    sp('M26 40 C22 6 78 6 74 40', INK, 5),
    p('M74 52 L95 36 L98 42 L80 72 Z', C.teal),
    p('M20 90 C14 62 24 36 50 36 C76 36 86 62 80 90 Z', C.teal),
    p('M32 44 C24 54 22 66 24 80 L30 80 C28 66 30 56 38 46 Z', C.white, 'opacity=".35"'),
    p(rrect(16, 87, 68, 7, 3), '#1b665d') + p(circ(50, 32, 5), INK),
  ]),
  a('ki-shelf', 'Mugs on a shelf', 'mugs shelf pottery kitchen cups', [
    sp('M28 44 C38 42 38 58 28 57 M61 44 C71 42 71 58 61 57 M90 44 C98 42 98 58 90 57', C.deep, 4),
    p(rrect(8, 38, 22, 26, 4), C.deep) +
      p(rrect(40, 38, 22, 26, 4), C.teal) +
      p(rrect(70, 38, 21, 26, 4), C.gold),
    p('M8 46 H30 V52 H8 Z M40 46 H62 V52 H40 Z M70 46 H91 V52 H70 Z', C.cream),
    p(rrect(2, 64, 96, 7, 2), C.brown) + p('M14 71 H20 V84 Z M80 71 H86 L80 84 Z', '#7a4d33'),
  ]),
  a('ki-cupboard', 'Painted cupboard', 'cupboard kitchen cabinet painted new makeover', [
    ...cupboard('#3f7d5c', '#5aa27a', C.gold, '#f0e4cd'),
    p('M66 7 H78 L76 15 H68 Z', C.deep) + leafAt(72, 8, -50, 7, C.leaf) + leafAt(72, 8, -130, 7, C.green),
  ]),
  a('ki-old-cupboard', 'Old cupboard', 'cupboard kitchen cabinet old brown worn', [
    ...cupboard('#7a5a41', '#8f6d50', '#4a3626', '#a08c78'),
    sp('M20 35 L26 44 L23 50 M78 58 L72 63 M60 74 L66 77', '#5d432f', 1.8),
  ]),
  a('ki-pancakes', 'Pancakes', 'pancakes breakfast syrup butter', [
    ellipse(50, 84, 46, 9, '#cfd6e0') + ellipse(50, 82, 40, 6, C.white),
    ...times(4, (i) => p(rrect(16 + (i % 2) * 2, 68 - 10 * i, 66, 12, 6), i % 2 ? '#e0a562' : CRUST)),
    p(
      'M18 40 C18 30 82 30 82 40 C82 48 76 46 75 56 C74 64 66 62 66 52 C64 46 40 46 38 52 C38 72 28 70 28 56 C27 46 18 48 18 40 Z',
      '#8a4b1f',
    ),
    p(rrect(41, 25, 18, 12, 2), C.warm),
  ]),
  a('ki-grapes', 'Grapes', 'grapes wine vineyard fruit', [
    sp('M50 20 C50 12 54 8 60 5', C.brown, 4) +
      leafAt(50, 17, -160, 28, C.leaf) +
      leafAt(52, 17, -12, 26, C.green),
    ...[5, 4, 3, 2, 1].flatMap((count, row) =>
      times(count, (i) =>
        p(circ(50 + (i - (count - 1) / 2) * 17, 30 + 14 * row, 9.4), (i + row) % 2 ? '#6b2fa0' : C.purple),
      ),
    ),
  ]),
  a('ki-cheese', 'Cheese', 'cheese board snack dairy', [
    p('M4 56 L62 22 C82 24 94 38 96 56 Z', C.warm) + p('M4 56 H96 V82 H4 Z', C.yellow),
    p(circ(26, 68, 6) + circ(56, 72, 4.5) + circ(78, 65, 6.5) + circ(42, 62, 3), C.gold) +
      ellipse(62, 42, 9, 5, C.gold),
  ]),
  a('ki-bananas', 'Bananas', 'banana fruit smoothie baking', [
    p('M24 14 C20 52 42 84 88 82 C94 76 92 70 88 68 C60 66 44 46 38 14 Z', C.yellow),
    p('M24 14 C8 44 18 84 54 94 C62 92 62 86 58 83 C38 72 34 44 38 14 Z', C.gold),
    p('M22 6 H40 L38 17 H24 Z', C.brown) + sp('M34 22 C38 50 56 68 86 75', '#d99a2b', 2),
  ]),
  a('ki-plums', 'Plums', 'plums fruit harvest jam', [
    sp('M36 32 C36 20 46 10 58 8 M66 40 C66 26 62 16 58 8', C.brown, 3.4) + leafAt(58, 9, 16, 30, C.leaf),
    ellipse(34, 60, 24, 28, '#5b2a86') + sp('M34 33 C26 46 26 72 34 87', '#43206a', 2.4),
    ellipse(70, 64, 21, 25, C.purple) + sp('M70 40 C63 52 63 76 70 88', '#5b2a86', 2.4),
    ellipse(25, 50, 4, 8, C.white, 'opacity=".35"') + ellipse(62, 55, 3.5, 7, C.white, 'opacity=".35"'),
  ]),
  a('ki-honey', 'Jar of honey', 'honey jar bee jam preserve', [
    p(rrect(18, 24, 64, 70, 12), '#f2a72e') +
      p('M26 34 C22 48 22 72 28 84 L34 84 C30 70 30 48 33 34 Z', C.white, 'opacity=".4"'),
    p(rrect(14, 8, 72, 18, 4), C.deep) + p(rrect(30, 44, 40, 30, 4), C.cream),
    ellipse(50, 59, 10, 7, C.yellow) +
      sp('M46 53 V65 M52 52 V66', INK, 3) +
      ellipse(47, 50, 5, 3, C.sky) +
      ellipse(54, 50, 5, 3, C.sky),
  ]),
  a('ki-pan', 'Frying pan', 'frying pan egg cooking stove', [
    turned(-32, p(rrect(60, 44, 46, 10, 5), '#5d432f'), 40, 56),
    ellipse(40, 58, 36, 34, INK) + ellipse(40, 58, 29, 27, '#4a4e69'),
    p('M24 50 C26 38 44 38 50 46 C62 48 62 66 50 70 C42 80 24 76 22 64 C18 60 20 54 24 50 Z', C.white) +
      p(circ(39, 58, 8), C.yellow),
  ]),
  a('ki-salad', 'Bowl of salad', 'salad bowl vegetables healthy lunch', [
    ...times(7, (i) => leafAt(50, 56, -168 + 26 * i, 40, i % 2 ? C.leaf : C.green)),
    tomato(34, 42, 10) + tomato(66, 44, 9) + p(circ(51, 36, 7), C.cream) + p(circ(51, 36, 4), C.mint),
    p('M6 52 H94 A44 40 0 0 1 62 90 H38 A44 40 0 0 1 6 52 Z', '#d98e5f') +
      p('M6 52 H94 L93 60 H7 Z', '#b9704a'),
  ]),
];
