/** Larger bitmaps take long, and the largest bring the browser down: such a shape keeps the coarse paint. */
const MOST_DOTS = 24e6;

/** What is drawn with a picture or a pattern: shapes, and texts as a whole. */
function paintedWithPictures(root: SVGSVGElement): Set<SVGElement> {
  const patterns = new Set([...root.querySelectorAll('pattern')].map(({ id }) => id));
  const isPattern = (paint: string): boolean => patterns.has(/#([\w-]+)/.exec(paint)?.[1] ?? '');
  const painted = [...root.querySelectorAll<SVGElement>('[style*="url("]')].filter(
    ({ style }) => isPattern(style.fill) || isPattern(style.stroke),
  );
  return new Set(painted.map((element) => element.closest('text') ?? element));
}

/**
 * Shapes and letters that are painted with a picture or a pattern. In print, such paint is as coarse as a bitmap of the
 * whole page, one for each turned letter, and some programs fill the page with what lies along an outline. The filter
 * changes nothing, but lets each be printed as a bitmap of its own size, with all dots that it needs: a page unit has so
 * many in print.
 */
export function flattenPicturePaints(root: SVGSVGElement, dots = 1): void {
  const painted = paintedWithPictures(root);
  if (!painted.size) return;
  document.body.append(root);
  const page = root.getBoundingClientRect();
  const { width, height } = root.viewBox.baseVal;
  const all = width * height * dots ** 2;
  const small = [...painted].filter((element) => {
    const box = element.getBoundingClientRect();
    return (all * box.width * box.height) / (page.width * page.height) <= MOST_DOTS;
  });
  root.remove();
  for (const { style } of small) style.filter ||= 'opacity(1)';
}
