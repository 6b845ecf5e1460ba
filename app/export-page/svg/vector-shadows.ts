const FILTERED = '[style*="filter:"]';

/** Those that a filter changes and that blend with what lies below them. */
export const BLENDED = `${FILTERED}[style*="mix-blend-mode"]`;

/** The part of a shadow's filter that puts the object itself on its shadow. */
function objectInShadow(root: SVGSVGElement, element: SVGElement): Element | null {
  const id = /url\(["']?#([\w-]+)/.exec(element.style.filter)?.[1];
  return id ? root.querySelector(`filter[id="${id}"] feMergeNode[in="SourceGraphic"]`) : null;
}

/**
 * A filter turns whatever it is put on into a bitmap when it is printed. So each object with a shadow is written twice:
 * its shadow alone, and above it the object without a filter, whose letters and lines stay what they are.
 */
export function keepVectorsAboveShadows(root: SVGSVGElement, which = FILTERED): void {
  // Innermost first: a copy of an outer one holds those within it.
  for (const element of [...root.querySelectorAll<SVGElement>(which)].toReversed()) {
    const node = objectInShadow(root, element);
    if (!node) continue;
    node.remove();
    element.before(element.cloneNode(true));
    element.style.removeProperty('filter');
    // The filter kept what blends inside from blending with the shadow.
    if (element.querySelector('[style*="mix-blend-mode"]')) element.style.isolation = 'isolate';
  }
}
