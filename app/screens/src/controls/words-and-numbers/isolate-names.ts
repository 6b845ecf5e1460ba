/** What stands in quotation marks and has letters that are read from the right. */
const NAME = /“(?!\u2068)([^“”]*[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc][^“”]*)”/gu;

/** What people write stays as they wrote it. */
const WRITTEN = 'textarea, style, script, [contenteditable]';

/** A sentence whose names keep to themselves: an Arabic or Hebrew one would take the digits and signs beside it along. */
export const isolateNames = (sentence: string): string => sentence.replace(NAME, '“\u2068$1\u2069”');

function isolateTitle(element: Element): void {
  const title = element.getAttribute('title') ?? '';
  const isolated = isolateNames(title);
  if (isolated !== title) element.setAttribute('title', isolated);
}

function isolateIn(node: Node): void {
  if (node instanceof Text) {
    const sentence = isolateNames(node.data);
    if (sentence !== node.data && !node.parentElement?.closest(WRITTEN)) node.data = sentence;
  } else if (node instanceof Element) {
    isolateTitle(node);
    node.childNodes.forEach(isolateIn);
  }
}

/** Lets names keep to themselves in every sentence that the window shows from now on. */
export function installIsolatedNames(): void {
  const changes = new MutationObserver((seen) => {
    for (const { type, target, addedNodes } of seen)
      if (type === 'childList') addedNodes.forEach(isolateIn);
      else if (type === 'attributes') isolateTitle(target as Element);
      else isolateIn(target);
  });
  const kinds = { childList: true, characterData: true, attributeFilter: ['title'] };
  changes.observe(document.documentElement, { subtree: true, ...kinds });
}
