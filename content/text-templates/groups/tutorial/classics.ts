import { type Block, burstShape, hstack, text, vstack } from '../../dsl/index.ts';
import { look, type TemplateOptions } from '../../group.ts';
import { at, centred, page, tile } from './page.ts';

const POSTER: TemplateOptions = { fills: true, topic: 'basic-typography' };

function ohItIsOn(): Block {
  const [SEA, PEACH, SLATE] = ['#4f978a', '#fdd5b1', '#474e63'];
  const shadow = { color: SLATE, angle: 135, distance: 70, blur: 0 };
  const words = ['OH,', 'IT', 'IS', 'ON.'].map((word) =>
    text(word, 'poppins-800', { size: 330, color: PEACH, shadow, align: 'left' }),
  );
  return page(1080, 1528, SEA, [
    at(vstack(words, { gap: 56, align: 'left' }), 250, 764, 0, 0.5),
    centred(burstShape(200, PEACH, 8, 0.22), 150, 120),
    centred(burstShape(150, PEACH, 8, 0.22), 930, 1110),
  ]);
}

function woodType(): Block {
  const [RUST, AQUA, MUSTARD, CREAM, COCOA] = ['#e1653b', '#5fbdb6', '#e9c35c', '#ece6da', '#3b332e'];
  const press = (color: string) => ({ color, angle: 135, distance: 7, blur: 0 });
  const fitted = (word: string, font: string, fit: number, color: string, pressed?: string) =>
    text(word, font, { fit, color, ...(pressed && { shadow: press(pressed) }) });
  const pair = hstack(
    [
      text('WILL', 'alfa-slab-one', { size: 112, color: RUST, shadow: press(COCOA) }),
      text('KEEP', 'oswald-700', { size: 96, color: COCOA }),
    ],
    { gap: 18, align: 'baseline' },
  );
  const foot = text('AND TAKE SANDWICHES', 'cinzel-500', { size: 44, track: 120, color: CREAM });
  return page(1080, 1620, CREAM, [
    at(tile(360, 300, RUST, fitted('YOUR', 'bebas-neue', 292, CREAM)), 0, 0),
    at(tile(720, 300, AQUA, fitted('COMFORT', 'alfa-slab-one', 652, COCOA, CREAM)), 360, 0),
    at(tile(380, 270, CREAM, fitted('ZONE', 'oswald-700', 312, COCOA)), 0, 300),
    at(tile(700, 270, MUSTARD, pair), 380, 300),
    at(tile(1080, 340, AQUA, fitted('Waiting', 'lobster', 892, COCOA, CREAM)), 0, 570),
    at(tile(560, 290, COCOA, fitted('CLIMB', 'bungee-shade', 492, MUSTARD)), 0, 910),
    at(tile(520, 290, RUST, fitted('UP', 'bebas-neue', 240, MUSTARD, COCOA)), 560, 910),
    at(tile(300, 320, MUSTARD, fitted('a', 'pirata-one', 172, COCOA)), 0, 1200),
    at(tile(780, 320, RUST, fitted('MOUNTAIN', 'rubik-mono-one', 712, CREAM, COCOA)), 300, 1200),
    at(tile(1080, 100, COCOA, foot), 0, 1520),
  ]);
}

/** Each of them is a layout of its own. */
const one = (draw: () => Block, name: string, options: TemplateOptions = POSTER) =>
  look(draw, [[name, ['quote', 'motivation', 'poster'], null, options]]);

export const classics = [
  one(ohItIsOn, 'Oh It Is On Poster'),
  one(woodType, 'Comfort Zone Wood Type Poster', { ...POSTER, isCollage: true }),
];
