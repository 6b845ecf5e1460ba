import { sheetsOf } from '../shapes/sheets.ts';
import { eachCut } from '../shapes/cuts.ts';
import { labOf, rgbOf } from '../shapes/lab.ts';
import { ink, type PixelBuffer, type Rgb } from '../pixels.ts';

const COLOURS = 11;

/** Few calm colours in large, smooth shapes, as in a vector illustration. */
export function flatDesign(picture: PixelBuffer): void {
  const sheets = sheetsOf(picture, { colours: COLOURS, apart: 0.0016, calm: 1 });
  const colours = sheets.pieces.map(({ colour }) => poster(colour));
  eachCut(sheets, picture, (pixel, first, second, cover) =>
    ink(picture.data, pixel, colours[second]!, colours[first]!, cover),
  );
}

/** Neither black nor white, and a little fresher than in the photo. */
function poster(colour: Rgb): Rgb {
  const [light, red, yellow] = labOf(...colour);
  return rgbOf([0.2 + 0.78 * light, 1.15 * red, 1.15 * yellow]);
}
