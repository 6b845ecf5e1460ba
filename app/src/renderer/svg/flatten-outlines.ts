/**
 * Some programs that show PDFs fill the whole page with a picture that lies along an outline. The filter changes nothing,
 * but lets such a shape be printed as a bitmap. Outlines of letters are paths in the end, which all programs fill well.
 */
export function flattenPictureOutlines(root: SVGSVGElement): void {
  const patterns = new Set([...root.querySelectorAll('pattern')].map(({ id }) => id));
  for (const { style } of root.querySelectorAll<SVGElement>('[style*="stroke: url"]:not(text, tspan)'))
    if (patterns.has(/#([\w-]+)/.exec(style.stroke)?.[1] ?? '')) style.filter = 'opacity(1)';
}
