const SVG = 'http://www.w3.org/2000/svg';

const lengths = (element: Element, names: readonly string[]): number[] =>
  names.map((name) => parseFloat(element.getAttribute(name) ?? '') || 0);

/**
 * The scene writes a cropped picture as a drawing within the drawing. Some drawing programs show all of the picture then,
 * so its crop becomes a mask, which every program knows.
 */
export function writeCropsAsMasks(root: SVGSVGElement): void {
  [...root.querySelectorAll('svg')].forEach((frame, index) => {
    const [x, y, width, height] = lengths(frame, ['x', 'y', 'width', 'height']) as [
      number,
      number,
      number,
      number,
    ];
    const shown = frame.viewBox.baseVal;
    const picture = frame.firstElementChild;
    if (!picture || !shown?.width || !shown.height) return;
    const mask = document.createElementNS(SVG, 'clipPath');
    const hole = document.createElementNS(SVG, 'rect');
    for (const name of ['x', 'y', 'width', 'height'] as const) hole.setAttribute(name, `${shown[name]}`);
    mask.id = `CROP_${index}`;
    mask.append(hole);
    const scale = `scale(${width / shown.width} ${height / shown.height})`;
    picture.setAttribute('transform', `translate(${x} ${y}) ${scale} translate(${-shown.x} ${-shown.y})`);
    picture.setAttribute('clip-path', `url(#${mask.id})`);
    frame.replaceWith(mask, picture);
  });
}
