import type { SceneObject } from '../contracts.ts';
import type { FabricText, Textbox } from '../scene.ts';

type Styles = FabricText['styles'];
type Text = Pick<FabricText, 'text' | 'styles' | 'graphemeSplit'>;

/** Where each line begins when a line break counts as one character. */
function startsOf({ text, graphemeSplit }: Text): number[] {
  let start = 0;
  return text.split('\n').map((line) => {
    const own = start;
    start += graphemeSplit(line).length + 1;
    return own;
  });
}

/** The styles of all lines as those of one. */
export function joinedStyles(text: Text): Styles {
  const starts = startsOf(text);
  const letters = Object.entries(text.styles ?? {}).flatMap(([line, styles]) =>
    Object.entries(styles).map(([place, style]) => [(starts[Number(line)] ?? 0) + Number(place), style]),
  );
  return letters.length ? { 0: Object.fromEntries(letters) } : {};
}

/** The styles of a text that counts its letters in one line, for each of its lines. Those that it has for later lines stay. */
export function stylesOfLines(text: Text): Styles {
  const starts = startsOf(text);
  const { 0: _joined, ...styles }: Styles = structuredClone(text.styles ?? {});
  for (const [place, style] of Object.entries(text.styles?.[0] ?? {})) {
    const line = starts.findLastIndex((start) => start <= Number(place));
    (styles[line] ??= {})[Number(place) - starts[line]!] = style;
  }
  return styles;
}

/** What a text box says, with a line break wherever it begins a new line between two words. */
function brokenText({ text, textLines }: Textbox): string {
  const broken = textLines.join('\n');
  return broken.length === text.length ? broken : text;
}

/** What a curved text has of a text box with several lines, each of which gets a curve of its own. */
export function curvedLines(
  box: Textbox & SceneObject,
): Partial<Pick<Textbox & SceneObject, 'text' | 'styles' | 'qtvStyles'>> {
  const text = brokenText(box);
  if (!text.includes('\n')) return {};
  return { text, styles: joinedStyles(box), qtvStyles: { ...box.qtvStyles, curvedLines: true } };
}
