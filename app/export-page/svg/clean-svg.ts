const SVG = 'http://www.w3.org/2000/svg';

/** Elements that run scripts, hold other kinds of documents, or change attributes once the file is open. */
const UNSAFE = new Set([
  'script',
  'foreignObject',
  'handler',
  'animate',
  'animateMotion',
  'animateTransform',
  'set',
]);

/** Files that the library lacks are still called by the path that the design stores. */
const SAFE_LINK = /^(?:#|data:|pellu:|https?:|mailto:|tel:|assets\/)/i;

function cleanAttributes(element: Element): void {
  for (const { name, localName, value } of [...element.attributes]) {
    const isUnsafeLink = localName === 'href' && !SAFE_LINK.test(value.trim());
    if (/^on/i.test(localName) || isUnsafeLink) element.removeAttribute(name);
  }
}

/** Reads an SVG text as it is: it has no place in a page. */
export function readSvg(text: string): SVGSVGElement {
  const { documentElement: root } = new DOMParser().parseFromString(text, 'image/svg+xml');
  if (root.querySelector('parsererror') || !(root instanceof SVGSVGElement))
    throw new Error('The page gave no readable SVG.');
  return root;
}

/**
 * Reads an SVG text and leaves out whatever could run in the page that it is placed in: its texts, colours, names and
 * links come from designs that anybody may have made.
 */
export function cleanSvg(text: string): SVGSVGElement {
  const root = readSvg(text);
  for (const element of [...root.querySelectorAll('*')])
    if (element.namespaceURI !== SVG || UNSAFE.has(element.localName)) element.remove();
    else cleanAttributes(element);
  cleanAttributes(root);
  return root;
}
