import { isText, type SceneObject } from '@vantelle/canvas-engine';
import type { FabricText, TBBox } from '@vantelle/canvas-engine/scene';
import { isAcross } from '../../../../controls/floating/free-place.ts';
import type { OpenPage } from '../open-page.ts';
import { colouredByStroke, fillFacts, takesColour } from '../paint/element-fill.ts';
import { pairsOn } from '../groups/paired-pictures.ts';

/** A line between words is thinner than this share of their letters, and hides none of them. */
const THIN = 0.5;

const letterHeight = (text: FabricText): number => text.fontSize * text.getObjectScaling().y;

const isFilled = (shape: SceneObject): boolean => {
  const { fill, fillKind } = fillFacts(shape);
  return shape.visible && !colouredByStroke(shape) && fillKind !== 'none' && fill !== 'transparent';
};

/** Whether words lie on one of the shapes below them. `elements`: bottom first. */
function lieOnShapes(elements: readonly SceneObject[]): boolean {
  const grounds: TBBox[] = [];
  for (const element of elements) {
    const box = element.getBoundingRect();
    if (isText(element)) {
      const least = letterHeight(element) * THIN;
      if (grounds.some((ground) => Math.min(ground.width, ground.height) > least && isAcross(ground, box)))
        return true;
    } else if (isFilled(element)) grounds.push(box);
  }
  return false;
}

/**
 * Those of the elements that are chosen together, or of a group's members, to which one colour for all goes. Words that lie
 * on a plate or a ribbon get it alone, or they would vanish; what nobody sees, such as the frame behind a photo, counts only by
 * itself.
 */
export function colourTakers(page: OpenPage, members: readonly SceneObject[]): readonly SceneObject[] {
  const takers = members.filter(takesColour);
  if (takers.length < 2) return takers;
  const hidden = new Set(pairsOn(page).map(({ mask }) => mask));
  const seen = takers.filter((element) => !hidden.has(element));
  if (!seen.some(isText)) return seen.length ? seen : takers;
  const onPage = new Set(seen);
  const stacked = page.pageElements().filter((element) => onPage.has(element));
  return lieOnShapes(stacked.length ? stacked : seen) ? seen.filter(isText) : seen;
}
