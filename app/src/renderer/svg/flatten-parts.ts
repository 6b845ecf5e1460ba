const SVG = 'http://www.w3.org/2000/svg';

/** The element that a property such as a stroke or a clip path refers to. */
function named(root: SVGSVGElement, reference: string): Element | null {
  const id = /url\(["']?#([\w-]+)/.exec(reference)?.[1];
  return id ? root.querySelector(`[id="${id}"]`) : null;
}

/** Puts an element into a group that is printed as a bitmap; what blends with the page goes on doing so. */
function flatten(element: SVGElement): void {
  const group = document.createElementNS(SVG, 'g');
  group.style.filter = 'opacity(1)';
  group.style.mixBlendMode = element.style.mixBlendMode;
  element.style.removeProperty('mix-blend-mode');
  element.replaceWith(group);
  group.append(element);
}

/**
 * Some programs that show PDFs ignore masks of letters, and fill the whole page with the picture that lies along an
 * outline. Both are mostly pictures anyway, so they go in as bitmaps. Outlines of letters are paths in the end.
 */
export function flattenParts(root: SVGSVGElement): void {
  for (const element of root.querySelectorAll<SVGElement>('[clip-path]'))
    if (named(root, element.getAttribute('clip-path')!)?.querySelector('text')) flatten(element);
  for (const element of root.querySelectorAll<SVGElement>('[style*="stroke: url"]:not(text, tspan)'))
    if (named(root, element.style.stroke)?.localName === 'pattern') flatten(element);
}
