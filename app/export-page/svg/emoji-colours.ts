/** Signs that browsers draw in colours of their own. */
export const EMOJI = /(?:\p{Emoji_Presentation}|\p{Emoji}\ufe0f)(?:\u200d?[\p{Emoji}\ufe0f\p{EMod}])*/gu;

/** A text's letters with each emoji as a part of its own, which is painted plainly. */
function withPlainEmoji(words: string): (string | Element)[] {
  const others = words.split(EMOJI);
  const emoji = (words.match(EMOJI) ?? []).map((sign) => {
    const part = document.createElementNS('http://www.w3.org/2000/svg', 'tspan');
    part.setAttribute('style', 'fill: black;');
    part.textContent = sign;
    return part;
  });
  return others.flatMap((letters, at) => [letters, ...(emoji[at] ? [emoji[at]] : [])]);
}

/** Runs that have a gradient or a picture for their paint, or are in a text that does. */
const PAINTED = 'tspan[style*="url("], text[style*="url("] tspan';

/** Lets emoji keep their colours in texts whose gradient is cut out by their letters. */
export function keepEmojiColours(root: SVGSVGElement): void {
  for (const run of root.querySelectorAll(PAINTED)) {
    const words = run.childElementCount ? '' : (run.textContent ?? '');
    if (words.search(EMOJI) >= 0) run.replaceChildren(...withPlainEmoji(words));
  }
}
