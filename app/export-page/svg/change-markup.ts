const SVG = 'http://www.w3.org/2000/svg';

/** Changes a piece of an SVG as elements; a piece that can't be read stays as it is. */
export function changeMarkup(markup: string, change: (root: Element) => void): string {
  const page = `<svg xmlns="${SVG}" xmlns:xlink="http://www.w3.org/1999/xlink">${markup}</svg>`;
  const { documentElement: root } = new DOMParser().parseFromString(page, 'image/svg+xml');
  if (root.querySelector('parsererror')) return markup;
  change(root);
  const writer = new XMLSerializer();
  return [...root.childNodes].map((node) => writer.serializeToString(node)).join('');
}
