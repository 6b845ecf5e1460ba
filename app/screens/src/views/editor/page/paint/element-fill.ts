import { isGroup, type SceneObject } from '@vantelle/canvas-engine';
import { hex } from '../../../../controls/colour/colour.ts';

export type FillKind = 'none' | 'color' | 'pattern' | 'gradient';

interface FillFacts {
  fill: string | null;
  fillKind: FillKind;
  fillStops?: string[];
}

const isColour = (fill: unknown): fill is string =>
  typeof fill === 'string' && fill !== '' && fill !== 'none';

export const groupMembers = (element: SceneObject): SceneObject[] =>
  isGroup(element) ? element.getObjects() : [];

/** Lines, tables, icons and drawings are coloured by their stroke. */
export const colouredByStroke = (element: SceneObject): boolean =>
  element.type === 'line' ||
  element.qtvElementType2 === 'line' ||
  element.qtvElementType2 === 'table' ||
  // A frame is empty for the photo in it, whatever border it has.
  (element.type === 'path' &&
    !element.fill &&
    Boolean(element.stroke) &&
    element.qtvStyles?.isFrame !== true);

/** Pictures have no colour of their own. */
export const takesColour = ({ type }: SceneObject): boolean => type !== 'image' && type !== 'imagePattern';

const shownFill = (element: SceneObject): unknown => {
  if (colouredByStroke(element)) return element.stroke;
  // A drawing of lines alone has the colour of those.
  return groupMembers(element).filter(takesColour).map(shownFill).find(isColour) ?? element.fill;
};

/** What an element is filled with, as the panels show it. */
export function fillFacts(element: SceneObject): FillFacts {
  const fill = shownFill(element);
  if (!fill || fill === 'none') return { fill: null, fillKind: 'none' };
  if (typeof fill === 'string') return { fill, fillKind: 'color' };
  const { type, colorStops } = fill as { type?: string; colorStops?: { color: string }[] };
  if (type === 'pattern') return { fill: null, fillKind: 'pattern' };
  return { fill: null, fillKind: 'gradient', fillStops: colorStops?.map(({ color }) => color) };
}

/** The element's one plain colour as #rrggbb, or null; for a group the colour that all its members share. */
export function fillOf(element: SceneObject | null | undefined): string | null {
  if (!element) return null;
  const members = groupMembers(element).filter(takesColour);
  if (!members.length) return hex(colouredByStroke(element) ? element.stroke : element.fill);
  const colours = new Set(members.map(fillOf));
  return colours.size === 1 ? [...colours][0]! : null;
}
