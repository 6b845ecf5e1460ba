import { type FabricText, util } from '../scene.ts';
import { lineStart } from '../text-order/as-drawn.ts';

/** How far letters reach beyond a text's box, in the text's own units. */
export interface LetterReach {
  across: number;
  down: number;
}

/** How much of a line's height lies above its baseline. */
const ABOVE = 0.8;

let context: CanvasRenderingContext2D | undefined;

function measured(font: string, line: string, size: number, width: number): LetterReach {
  context ??= util.createCanvasElement().getContext('2d')!;
  context.font = font;
  const ink = context.measureText(line);
  return {
    across: Math.max(0, ink.actualBoundingBoxLeft, ink.actualBoundingBoxRight - width),
    down: Math.max(
      0,
      ink.actualBoundingBoxAscent - ABOVE * size,
      ink.actualBoundingBoxDescent - (1 - ABOVE) * size,
    ),
  };
}

const known = new WeakMap<FabricText, { asked: string; reach: LetterReach }>();

/** Swashes reach out of their text's box, and in Nastaliq whole words climb out of it. */
export function letterReach(text: FabricText): LetterReach {
  const lines = text._textLines.map((letters) => letters.join(''));
  const font = text._getFontDeclaration();
  const asked = [font, text.width, ...lines].join('\n');
  const before = known.get(text);
  if (before?.asked === asked) return before.reach;
  const reaches = lines.map((line, at) => measured(font, line, text.fontSize, text.getLineWidth(at)));
  const reach = {
    across: Math.max(0, ...reaches.map(({ across }) => across)),
    down: Math.max(0, ...reaches.map(({ down }) => down)),
  };
  known.set(text, { asked, reach });
  return reach;
}

/** How far letters reach beyond each side of a text's box. */
export interface LetterMargins {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** The letters of a line by the fonts that they are set in. */
function partsByFont(text: FabricText, line: number): Map<string, string> {
  const parts = new Map<string, string>();
  text._textLines[line]!.forEach((letter, at) => {
    const font = text._getFontDeclaration(text.getCompleteStyleDeclaration(line, at));
    parts.set(font, (parts.get(font) ?? '') + letter);
  });
  return parts;
}

/** Browsers measure letters in whole pixels, and soften their edges. In parts of the font size. */
const SOFT = 1 / 50;

/** How far the letters of one line reach up and down from its baseline, and beyond its ends. */
function inkOf(text: FabricText, line: number): LetterMargins {
  context ??= util.createCanvasElement().getContext('2d')!;
  const soft = SOFT * text.fontSize;
  const ink = { left: 0, top: 0, right: 0, bottom: 0 };
  for (const [font, letters] of partsByFont(text, line)) {
    context.font = font;
    const measured = context.measureText(letters);
    ink.left = Math.max(ink.left, measured.actualBoundingBoxLeft + soft);
    ink.top = Math.max(ink.top, measured.actualBoundingBoxAscent + soft);
    ink.right = Math.max(ink.right, measured.actualBoundingBoxRight - measured.width + soft);
    ink.bottom = Math.max(ink.bottom, measured.actualBoundingBoxDescent + soft);
  }
  return ink;
}

/** Accents of capitals, and the marks of Hindi and Thai, stand above a text's box. */
export function letterMargins(text: FabricText): LetterMargins {
  const isBent = !!text.path || text.type === 'curvedText';
  const margins = { left: 0, top: 0, right: 0, bottom: 0 };
  let top = 0;
  text._textLines.forEach((_letters, line) => {
    const ink = inkOf(text, line);
    const height = text.getHeightOfLine(line);
    const baseline = (height / text.lineHeight) * (1 - text._fontSizeFraction);
    const above = top + baseline;
    const below = (isBent ? height / text.lineHeight : text.height) - top - baseline;
    const start = isBent ? 0 : lineStart(text, line);
    const end = isBent ? 0 : text.width - start - text.getLineWidth(line);
    margins.left = Math.max(margins.left, ink.left - start);
    margins.top = Math.max(margins.top, ink.top - above);
    margins.right = Math.max(margins.right, ink.right - end);
    margins.bottom = Math.max(margins.bottom, ink.bottom - below);
    top += height;
  });
  if (!isBent) return margins;
  // Along a curve, letters point to all sides.
  const most = Math.max(...Object.values(margins));
  return { left: most, top: most, right: most, bottom: most };
}
