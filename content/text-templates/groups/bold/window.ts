/*
 * Draws a program window with a title bar, a large message and a button. It is built from the
 * inside out: words and button are measured first, the body is sized round them, the bar goes on
 * top, and the outline is laid over the finished whole. The ground colour also serves as ink on
 * the bar and the button, so it has to stand out against the accent.
 */
import { type Block, circle, hstack, line, over, rect, scatter, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';

interface Window {
  title: string;
  /**
   * May hold line breaks, as in 'CYBER\nMONDAY'.
   */
  main: string;
  button: string;
  fonts: [main: string, small: string];
  ground: string;
  ink: string;
  /** Of the bar, the button and the edge. */
  accent: string;
  /** What the letters cast to one side. */
  ghost: string;
}

/** A window on a screen that has something to sell. */
function draw({ title, main, button, fonts: [face, small], ground, ink, accent, ghost }: Window): Block {
  const WIDTH = 820;
  const BAR = 104;
  // An angle of 0 casts sideways, and without blur the ghost is a sharp second copy of the
  // letters.
  const shadow = { color: ghost, angle: 0, distance: 12, blur: 0 };
  // Made before the stack, because the button's plate is 110 wider than this text.
  const press = text(button, small, { size: 58, color: ground });
  const words = vstack(
    [
      text(main, face, { fit: 690, maxSize: 260, lineHeight: 0.98, color: ink, shadow }),
      over(rect(press.width + 110, 124, { fill: accent, radius: 12 }), press),
    ],
    { gap: 60 },
  );
  // The width is fixed and only the height follows the words, with 75 to spare above and below.
  const body = over(rect(WIDTH, words.height + 150, { fill: ground }), words);
  const lights = hstack(
    ['#ff5f57', '#febc2e', '#28c840'].map((fill) => circle(34, { fill, stroke: line(ground, 4) })),
    { gap: 16 },
  );
  const name = text(title, small, { size: 52, color: ground });
  // The name is placed by its right edge: at 300 wide it starts at 820 - 36 - 300 = 484 and ends
  // at 784. Its size is fixed, so a very long title would reach the lights.
  const bar = scatter(rect(WIDTH, BAR, { fill: accent }), [
    [lights, 34, (BAR - lights.height) / 2],
    [name, WIDTH - 36 - name.width, (BAR - name.height) / 2],
  ]);
  const all = vstack([bar, body]);
  // The outline needs the height of bar and body together, so it comes last. Without a fill, it
  // leaves the window visible.
  return scatter(all, [[rect(WIDTH, all.height, { fill: null, stroke: line(accent, 10) }), 0, 0]]);
}

export const window = look(draw, [
  [
    'Window Cyber Monday',
    ['cyber monday', 'sale'],
    {
      title: 'deals.exe',
      main: 'CYBER\nMONDAY',
      button: 'ADD TO CART',
      fonts: ['russo-one', 'space-mono'],
      ground: '#0d0b26',
      ink: '#ffffff',
      accent: '#2ff3e0',
      ghost: '#ff2e9a',
    },
  ],
  [
    'Window Forty Off',
    ['cyber monday', 'sale'],
    {
      title: 'cyber monday',
      main: '40% OFF',
      button: 'CODE: PYJAMAS',
      fonts: ['audiowide', 'inter-700'],
      ground: '#fff7d1',
      ink: '#2417b8',
      accent: '#2417b8',
      ghost: '#ff8f3f',
    },
  ],
  [
    'Window Game Over',
    ['cyber monday', 'shop'],
    {
      title: 'cyber monday',
      main: 'LAST\nCHANCE',
      button: 'CONTINUE? YES',
      fonts: ['press-start-2p', 'space-mono'],
      ground: '#10240f',
      ink: '#d5ff5e',
      accent: '#8dff4a',
      ghost: '#1f7a2a',
    },
  ],
]);
