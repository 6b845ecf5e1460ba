import { LOOK } from './layout-looks.table.ts';
import type { LayoutText } from './project-types.ts';

type Given = Partial<Omit<LayoutText, 'kind' | 'text' | 'x' | 'y' | 'width' | 'height'>>;

/** The place of words in shares of the page: x, y, width, height. */
export type WordsPlace = readonly [x: number, y: number, width: number, height: number];

/** Where the photos of a magazine begin, in shares of an upright page's width. */
export const PHOTO_EDGE = LOOK.magazine.margin / 1080;

/** Above the photos, from their left edge to their right one. */
const HEADLINE: WordsPlace = [PHOTO_EDGE, 0.035, 1 - 2 * PHOTO_EDGE, 0.12];

/** Words of a layout: a headline, where nothing else is given. Sizes are for a short side of 1080. */
export function title(
  text: string,
  { at = HEADLINE, ...given }: Given & { at?: WordsPlace } = {},
): LayoutText {
  const [x, y, width, height] = at;
  return {
    kind: 'text',
    text,
    font: 'playfair-900',
    size: 110,
    weight: 900,
    color: '#111111',
    align: 'left',
    letterSpacing: 0,
    lineHeight: 1.05,
    x,
    y,
    width,
    height,
    rotation: 0,
    opacity: 1,
    ...given,
  };
}
