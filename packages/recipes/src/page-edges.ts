import { pointsIn } from './build.ts';
import type { Checker } from './checker.ts';
import type { Recipe, RecipeObject, RecipeText } from './types.ts';

/** A text and where its box begins, from the page's corner. */
type PlacedText = [text: RecipeText, x: number, y: number];

/** The texts that stand straight; how far a turned one reaches depends on its words. */
const straightTexts = (objects: readonly RecipeObject[], left = 0, top = 0): PlacedText[] =>
  objects.flatMap((object): PlacedText[] => {
    if (object.rotation) return [];
    const x = left + object.x;
    const y = top + object.y;
    if (object.type === 'group') return straightTexts(object.objects, x, y);
    return object.type === 'text' ? [[object, x, y]] : [];
  });

/** Tells of each text whose box or first line leaves its page: it would be printed cut off. */
export function warnOfEdges(checker: Checker, { designs }: Recipe): void {
  for (const { pages, unit, width, height } of designs) {
    const slack = width / 100;
    for (const [{ text, width: wide, size }, x, y] of pages.flatMap((page) => straightTexts(page.objects))) {
      const isOver = Math.min(x, y, width - x - wide, height - y - size / pointsIn(unit)) < -slack;
      const words = text.replaceAll(/\s+/g, ' ').slice(0, 40);
      if (isOver) checker.warn('', 'OFF_PAGE', `“${words}” runs over the edge of its page.`);
    }
  }
}
