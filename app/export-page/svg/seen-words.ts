import { overlap } from '@vantelle/canvas-engine/lib/boxes';
import type { TBBox } from '@vantelle/canvas-engine/scene';
import { whileInPage } from '../vector/drawing.ts';
import { reachOf, type Sight } from './openings.ts';
import { Ruler, sheetOf, sightThrough, throughMasks, wayToPage } from './seen-parts.ts';

/** Larger than every page: a text is measured only where the browser has set it. */
const EVERYWHERE: TBBox = { left: -1e7, top: -1e7, width: 2e7, height: 2e7 };

/** Words that others need: they cut something out, or are the place to click for a link. */
const NEEDED = 'defs, mask, clipPath, pattern, symbol, a';

/** The pieces of a text that stand where they say, so that none moves when another goes. */
const piecesOf = (text: SVGTextElement): SVGGraphicsElement[] => {
  const spans = [...text.querySelectorAll('tspan')].filter(({ childElementCount }) => !childElementCount);
  const arePlaced = spans.every((span) => span.hasAttribute('x') && span.hasAttribute('y'));
  return spans.length && arePlaced ? spans : [text];
};

const CLEAR = /^(?:none|transparent)$|^rgba\(.*, 0\)$/;

const isClear = (piece: SVGGraphicsElement): boolean => {
  const { fill, fillOpacity, stroke, strokeOpacity, strokeWidth } = getComputedStyle(piece);
  const hasNo = (paint: string, opacity: string): boolean => CLEAR.test(paint) || Number(opacity) === 0;
  return hasNo(fill, fillOpacity) && (hasNo(stroke, strokeOpacity) || parseFloat(strokeWidth) === 0);
};

/** Page units below which nobody sees that something is there. */
const LEAST = 0.01;

/** Whether words are drawn so flat or so narrow that nothing of them shows. */
function isCrushed({ width, height }: TBBox, { a, b, c, d }: DOMMatrix): boolean {
  const area = Math.abs(a * d - b * c);
  return !((area * width) / Math.hypot(c, d) > LEAST && (area * height) / Math.hypot(a, b) > LEAST);
}

/** Takes words out of a drawing that nobody can see, but everybody could copy: clear or tiny ones, and those that a mask hides. */
export function leaveOutUnseenWords(root: SVGSVGElement): void {
  const texts = [...root.querySelectorAll('text')].filter((text) => !text.closest(NEEDED));
  if (!texts.length) return;
  const ruler = new Ruler(root);
  const sheet = sheetOf(root);
  const written = texts.map((text) => {
    const place = { box: EVERYWHERE, way: new DOMMatrix() };
    const sight = sightThrough(root, text, place, sheet, ruler);
    const way = wayToPage(root, text);
    return { text, sight, way, copy: ruler.take(text).firstElementChild as SVGTextElement };
  });
  const isHidden = (piece: SVGGraphicsElement, way: DOMMatrix, sight?: Sight): boolean => {
    const reach = reachOf(piece);
    if (isClear(piece) || isCrushed(reach, way)) return true;
    const { width, height } = sight ? throughMasks({ ...sight, box: overlap(sight.box, reach) }) : EVERYWHERE;
    return !(width > 0 && height > 0);
  };
  whileInPage(ruler.drawing, () => {
    for (const { text, sight, way, copy } of written) {
      const pieces = piecesOf(text);
      const unseen = piecesOf(copy).map((piece) => isHidden(piece, way, sight));
      if (unseen.every(Boolean)) text.remove();
      else for (const [at, piece] of pieces.entries()) if (unseen[at]) piece.remove();
    }
  });
}
