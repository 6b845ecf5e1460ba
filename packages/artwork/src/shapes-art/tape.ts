import { a } from '../entries.ts';
import { circ, heart, p, petals, sp, times } from '../drawing-kit/index.ts';
import { C } from '../palette.ts';

const BOX = [200, 44] as const;

/** A strip of tape with torn ends; what is printed on it stays between them. */
function tape(fill: string, printed = '', opacity = 0.92): string {
  const teeth = 'l4 4 l-4 4 '.repeat(4);
  const back = 'l-4 -4 l4 -4 '.repeat(4);
  return `<g opacity="${opacity}">${p(`M4 6 H194 ${teeth}H4 ${back}Z`, fill)}${printed}</g>`;
}

const slanted = times(
  11,
  (i) => `M${14 + 16 * i} 38 L${24 + 16 * i} 6 H${32 + 16 * i} L${22 + 16 * i} 38 Z`,
).join('');
const squares = (rows: readonly number[], width: number): string =>
  rows.map((y) => `M10 ${y} H190 V${y + width} H10 Z`).join('');

export const TAPE = [
  a(
    'ta-kraft',
    'Paper tape',
    'tape kraft masking brown',
    tape('#d8b98c', sp('M12 14 H150 M40 30 H188', '#c8a674', 1)),
    BOX,
  ),
  a(
    'ta-clear',
    'Clear tape',
    'tape clear sticky transparent',
    tape('#dfe7ea', p('M10 10 H190 V16 H10 Z', C.white, 'opacity=".7"'), 0.62),
    BOX,
  ),
  a('ta-stripes', 'Striped tape', 'washi tape stripes pink', tape('#fff2f5', p(slanted, C.coral)), BOX),
  a(
    'ta-dots',
    'Dotted tape',
    'washi tape dots blue',
    tape(C.sky, p(times(30, (i) => circ(14 + 6 * i, i % 2 ? 15 : 29, 2.7)).join(''), C.white)),
    BOX,
  ),
  a(
    'ta-gingham',
    'Gingham tape',
    'washi tape gingham checked green',
    tape(
      '#eef6ef',
      [
        p(squares([6, 22], 8), C.leaf, 'opacity=".5"'),
        p(times(11, (i) => `M${14 + 16 * i} 6 h8 v32 h-8 Z`).join(''), C.leaf, 'opacity=".5"'),
      ].join(''),
    ),
    BOX,
  ),
  a(
    'ta-hearts',
    'Heart tape',
    'washi tape hearts love',
    tape(C.pink, p(times(10, (i) => heart(19 + 18 * i, i % 2 ? 18 : 27, 0.13)).join(''), C.red)),
    BOX,
  ),
  a(
    'ta-flowers',
    'Flower tape',
    'washi tape flowers spring',
    tape(
      '#fff4d6',
      times(9, (i) => {
        const x = 20 + 20 * i;
        const y = i % 2 ? 16 : 28;
        return petals(5, x, y, 7, 5, [C.coral, C.lilac, C.sea][i % 3]!) + p(circ(x, y, 1.9), C.gold);
      }).join(''),
    ),
    BOX,
  ),
  a(
    'ta-foil',
    'Gold tape',
    'tape gold foil shiny',
    tape(
      '#dcae4d',
      p(
        'M34 6 H70 L52 38 H16 Z M110 6 H122 L104 38 H92 Z M150 6 H180 L162 38 H132 Z',
        '#f4d795',
        'opacity=".75"',
      ),
    ),
    BOX,
  ),
];
