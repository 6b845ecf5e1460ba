import { trimMarkLines } from '@vantelle/design-format';

const rounded = (value: number, decimals = 4): string => `${Number(value.toFixed(decimals))}`;

/** "5in" or "750" as a number and its unit. */
function lengthOf(tag: string, name: string): { value: number; unit: string } | null {
  const [, value, unit] = new RegExp(`\\s${name}="([\\d.]+)([a-z%]*)"`, 'i').exec(tag) ?? [];
  return value === undefined ? null : { value: Number(value), unit: unit! };
}

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

function boxOf(tag: string, width: number, height: number): Box {
  const numbers = (/\sviewBox="([^"]*)"/.exec(tag)?.[1] ?? '').split(/[\s,]+/).map(Number);
  const [x, y, across, down] = numbers;
  return numbers.length === 4 && numbers.every(Number.isFinite)
    ? { x: x!, y: y!, width: across!, height: down! }
    : { x: 0, y: 0, width, height };
}

const placeOf = ({ x, y, width, height }: Box): string =>
  `x="${rounded(x)}" y="${rounded(y)}" width="${rounded(width)}" height="${rounded(height)}"`;

/** The page's colour covers all of its drawing, which is larger from now on. */
const withOwnGround = (drawing: string, box: Box): string =>
  drawing.replace(/(?<=<rect )x="0" y="0" width="100%" height="100%"/, placeOf(box));

/** Puts a margin of so many inches round an SVG, with lines that say where to cut. One without a size stays as it is. */
export function withTrimMarks(svg: string, zone: number, unitsPerInch: number): string {
  const tag = /<svg(?=[\s>])[^>]*>/.exec(svg);
  const width = lengthOf(tag?.[0] ?? '', 'width');
  const height = lengthOf(tag?.[0] ?? '', 'height');
  if (!tag || !width || !height) return svg;
  const box = boxOf(tag[0], width.value, height.value);
  const margin = zone * unitsPerInch;
  const { lines, ...whole } = trimMarkLines(box, margin, 0, {}, unitsPerInch);
  const grown = ({ value, unit }: typeof width, side: number): string =>
    rounded(value + 2 * (unit === 'in' ? zone : (margin * value) / side)) + unit;
  const view = `viewBox="0 0 ${rounded(whole.width)} ${rounded(whole.height)}"`;
  const opening = tag[0]
    .replace(/\sviewBox="[^"]*"/, '')
    .replace(/\swidth="[^"]*"/, ` width="${grown(width, box.width)}"`)
    .replace(/\sheight="[^"]*"/, ` height="${grown(height, box.height)}"`)
    .replace('<svg', `<svg ${view}`);
  const thickness = rounded((0.25 / 72) * unitsPerInch);
  const marks = lines.map((line) => {
    const [x1, y1, x2, y2] = line.map((place) => rounded(place, 3));
    return `<line x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}" stroke="#000" stroke-width="${thickness}"/>`;
  });
  const drawing = svg.slice(tag.index + tag[0].length, svg.lastIndexOf('</svg>'));
  return (
    `${svg.slice(0, tag.index)}${opening}` +
    `<clipPath id="page-edge"><rect ${placeOf(box)}/></clipPath>` +
    `<g transform="translate(${rounded(margin - box.x)} ${rounded(margin - box.y)})" clip-path="url(#page-edge)">${withOwnGround(drawing, box)}</g>` +
    `<g class="trim-marks">${marks.join('')}</g></svg>`
  );
}
