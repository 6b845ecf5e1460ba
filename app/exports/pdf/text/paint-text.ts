import { times, written } from './matrix.ts';
import type { Letter } from './pen.ts';
import { lettersOf, type TextBlock } from './text-blocks.ts';

/** These letters of a text, with all of its marks; nothing without letters. */
function textWith(parts: TextBlock['parts'], letters: ReadonlySet<Letter>): string {
  if (letters.size === 0) return '';
  let font = '';
  const shown = parts.map((part) => {
    if (typeof part === 'string') return part;
    if (!letters.has(part)) return '';
    const { fontName, size, frame, code } = part;
    const before = font;
    font = `${fontName} ${size} Tf\n`;
    return `${font === before ? '' : font}${written(frame)} Tm <${code}> Tj\n`;
  });
  return `BT\n${shown.join('')}ET\n`;
}

function pathOf({ outline, font, size, frame }: Letter): string {
  if (!outline) return '';
  const place = times(times(font.matrix, [size, 0, 0, size, 0, 0]), frame);
  return `q ${written(place)} cm\n${outline}\nQ\n`;
}

/** How the letters of a text are painted. */
export interface Ways {
  /** As text, as they were. */
  shown: ReadonlySet<Letter>;
  /** As text that brings its own colours: a gradient or a picture around it would flood the page. */
  coloured: ReadonlySet<Letter>;
  /** As paths. */
  drawn: ReadonlySet<Letter>;
  /** As text too, which can be found and copied, but not seen. */
  hidden: ReadonlySet<Letter>;
}

/** How each letter of a text is best painted, when some stand in the same place once more. */
export function waysOf(block: TextBlock, copies: ReadonlySet<Letter>): Ways {
  const letters = new Set(lettersOf(block));
  const painted = new Set([...letters].filter(({ font }) => block.isPattern && font.outlines));
  const paths = [...painted].filter(({ outline }) => outline !== undefined);
  const drawn = new Set([...paths, ...letters.intersection(copies)]);
  const coloured = painted.difference(drawn);
  const shown = letters.difference(drawn).difference(coloured);
  return { shown, coloured, drawn, hidden: drawn.difference(copies) };
}

/** A text painted in these ways. Only a place beside the page lets hidden words through. */
export const paintText = ({ parts }: TextBlock, { shown, coloured, drawn, hidden }: Ways): string =>
  [
    ...[...drawn].map(pathOf),
    textWith(parts, shown),
    ...(coloured.size > 0 ? ['q 0 g\n', textWith(parts, coloured), 'Q\n'] : []),
    ...(hidden.size > 0 ? ['q -30000 -30000 1 1 re W n 0 g\n', textWith(parts, hidden), 'Q\n'] : []),
  ].join('');
