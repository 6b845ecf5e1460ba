/** What is drawn only where something else asks for it. */
export const STORED = 'defs, symbol, clipPath, mask, pattern, marker, linearGradient, radialGradient, filter';

const ASKS = /url\(\s*["']?#([^"')]+)/g;

/** The ids that an element asks for, a style sheet for all that it styles. */
function askedBy(element: Element): string[] {
  const texts = [...element.attributes].map(({ localName, value }) =>
    localName === 'href' ? `url(${value.trim()})` : value,
  );
  if (element.localName === 'style') texts.push(element.textContent);
  return texts.flatMap((text) => Array.from(text.matchAll(ASKS), ([, id]) => id!));
}

/** Takes out of a drawing what is stored there, but neither drawn nor asked for by anything that is. */
export function leaveOutUnused(root: SVGSVGElement): void {
  const all = [...root.querySelectorAll('*')];
  // The first of several with one id counts.
  const byId = new Map(all.toReversed().map((element) => [element.id, element]));
  const unused = new Set(all.filter((element) => element.localName !== 'style' && element.closest(STORED)));
  const used = [root, ...all.filter((element) => !unused.has(element))];
  for (let element = used.pop(); element; element = used.pop())
    for (const asked of askedBy(element).map((id) => byId.get(id)))
      if (asked && unused.has(asked))
        for (const part of [asked, ...asked.querySelectorAll('*')]) if (unused.delete(part)) used.push(part);
  // From within: what holds something that is used stays round it.
  for (const element of [...unused].toReversed()) if (!element.childElementCount) element.remove();
}
