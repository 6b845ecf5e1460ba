import type { FabricText } from './scene.ts';

/** Letters that many fonts lack, so that another font of the computer lends them. */
const RARE = /(?!\p{ASCII})\p{L}/u;
const SAMPLE = '200px ';

let measuring: CanvasRenderingContext2D | undefined;

function measured(font: string, letters: string): TextMetrics {
  measuring ??= document.createElement('canvas').getContext('2d')!;
  measuring.font = font;
  return measuring.measureText(letters);
}

/** What tells thickened letters of a font from its own. */
function lookIn(font: string, letters = 'Hg'): string {
  const { width, actualBoundingBoxAscent, actualBoundingBoxRight } = measured(font, letters);
  return [width, actualBoundingBoxAscent, actualBoundingBoxRight].join();
}

/** Whether a font is one bold file: browsers don't make its letters any bolder. */
const isBoldFile = (stack: string): boolean => lookIn(SAMPLE + stack) === lookIn(`bold ${SAMPLE}${stack}`);

const isBold = ({ fontWeight }: Pick<FabricText, 'fontWeight'>): boolean =>
  fontWeight === 'bold' || Number(fontWeight) >= 600;

/**
 * Letters that a text's font lacks are as bold as the text says, and not as the font is. So a text in a bold font that has
 * such letters counts as bold, which changes none of the font's own. Stored texts keep their lines: this runs when their
 * words or their font change. `before` is the font that the text had until now.
 */
export function weighLentLetters(text: FabricText, before?: string): void {
  const { fontFamily } = text;
  const isThin = !isBold(text) && RARE.test(text.text) && isBoldFile(fontFamily);
  const isLeft = before !== undefined && isBold(text) && isBoldFile(before) && !isBoldFile(fontFamily);
  if (!isThin && !isLeft) return;
  text.set({ fontWeight: isThin ? 'bold' : 'normal' });
  text.initDimensions();
  text.setCoords();
}

const OTHER_SCRIPT = /(?!\p{Script=Latin})\p{L}/gu;

/**
 * Whether the browser thickens letters that another font lends, for want of bold ones. It thickens their outlines as well,
 * which then meet within the letters.
 */
export function areLentThickened({ text, fontFamily, fontWeight }: FabricText): boolean {
  const lent = isBold({ fontWeight }) && text.match(OTHER_SCRIPT)?.join('');
  if (!lent) return false;
  const [plain, bold] = [SAMPLE + fontFamily, `bold ${SAMPLE}${fontFamily}`];
  const isAsWide = measured(plain, text).width === measured(bold, text).width;
  return isAsWide && lookIn(plain, lent) !== lookIn(bold, lent);
}
