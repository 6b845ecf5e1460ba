/** Browsers show no pointers that are much larger than this. */
export const LARGEST_RING = 120;

/** A ring as wide as the pen, in screen pixels, as CSS names a pointer. Very small and very large pens have a cross. */
export function ringCursor(diameter: number, isEraser = false): string {
  const width = Math.round(diameter);
  if (width > LARGEST_RING || (width < 5 && !isEraser)) return 'crosshair';
  const ring = Math.max(width, 12);
  const side = ring + 4;
  const middle = side / 2;
  const circle = (radius: number, looks: string): string =>
    `<circle cx="${middle}" cy="${middle}" r="${radius}" ${looks}/>`;
  const fill = isEraser ? 'fill="#fff" fill-opacity=".35"' : 'fill="none"';
  const picture =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}">` +
    circle(ring / 2, `${fill} stroke="#fff" stroke-width="2.5"`) +
    circle(ring / 2, 'fill="none" stroke="#111"') +
    circle(1, 'fill="#111"') +
    '</svg>';
  const spot = Math.round(middle);
  return `url("data:image/svg+xml,${encodeURIComponent(picture)}") ${spot} ${spot}, crosshair`;
}
