import type { LayoutText } from './project-types.ts';

type Given = Partial<Omit<LayoutText, 'kind' | 'text' | 'x' | 'y' | 'width' | 'height'>>;

/** The place of words in shares of the page: x, y, width, height. */
export type WordsPlace = readonly [x: number, y: number, width: number, height: number];

/** Above the photos, over the whole width. */
const HEADLINE: WordsPlace = [0.06, 0.035, 0.88, 0.12];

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
