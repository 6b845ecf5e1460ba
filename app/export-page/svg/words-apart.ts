/** Letters that a text's font may lack: others of the computer lend them. */
const LENT = /(?!\p{Script=Latin})\p{L}/u;

const SVG = 'http://www.w3.org/2000/svg';

/** Fonts know no such features: two words beside each other differ in them, and so are set one by one. */
const FEATURES = ['"one " 1', '"two " 1'];

function wordsOf(text: string): Element[] {
  return text.match(/\s*\S+(?:\s+$)?/gu)!.map((word, at) => {
    const part = document.createElementNS(SVG, 'tspan');
    part.setAttribute('style', `font-feature-settings: ${FEATURES[at % 2]};`);
    part.textContent = word;
    return part;
  });
}

/**
 * Lets the words of a line take their letters from the fonts that lend them on the canvas. There each word is set by itself;
 * in a page, the first letter that a line lacks chooses the font for all others.
 */
export function setWordsApart(root: SVGSVGElement): void {
  const runs = [...root.querySelectorAll('text, tspan')];
  for (const node of runs.flatMap((run) => [...run.childNodes])) {
    const text = node.nodeType === Node.TEXT_NODE ? node.textContent! : '';
    if (LENT.test(text) && /\S\s+\S/.test(text)) (node as ChildNode).replaceWith(...wordsOf(text));
  }
}
