/** What says a colour, and what says how much of it shows. */
const PAINTS = {
  fill: 'fill-opacity',
  stroke: 'stroke-opacity',
  'stop-color': 'stop-opacity',
  'flood-color': 'flood-opacity',
} as const;

const COLOUR = /^rgba?\(([^(),]+,[^(),]+,[^(),]+)(?:,([^(),]+))?\)$/;

/** Many drawing programs show a colour black that says itself how see-through it is: that goes beside it. */
export function writeOpacityApart(root: SVGSVGElement): void {
  for (const element of root.querySelectorAll<SVGElement>(
    '[style*="rgba("], [fill^="rgba"], [stroke^="rgba"]',
  ))
    for (const [paint, opacity] of Object.entries(PAINTS)) {
      const said = element.style.getPropertyValue(paint) || element.getAttribute(paint);
      const [, colour, alpha = 1] = COLOUR.exec(said ?? '') ?? [];
      if (!colour) continue;
      const before = element.style.getPropertyValue(opacity) || element.getAttribute(opacity) || 1;
      element.removeAttribute(paint);
      element.style.setProperty(paint, `rgb(${colour})`);
      element.style.setProperty(opacity, `${Number(alpha) * Number(before)}`);
    }
}
