import { list, number, type UnknownRecord } from '@vantelle/design-format';

const SVG = 'http://www.w3.org/2000/svg';

/** Path data cut into its pieces: each begins where the pen is put down anew. */
function piecesOf(path: unknown): string[] {
  const segments = list(path).filter(Array.isArray);
  const pieces: string[][] = [];
  for (const segment of segments) {
    if (pieces.length === 0 || /^m$/i.test(String(segment[0]))) pieces.push([]);
    pieces.at(-1)!.push(segment.join(' '));
  }
  return pieces.map((piece) => piece.join(' '));
}

function pathLength(data: string): number {
  const path = document.createElementNS(SVG, 'path');
  path.setAttribute('d', data);
  const length = path.getTotalLength();
  return Number.isFinite(length) ? length : 0;
}

/** The length of an object's outline in its own units, or that of its longest piece; 0 for what can't be measured. */
export function strokeLength(object: object | null | undefined): number {
  const { type, x1, y1, x2, y2, path } = (object ?? {}) as UnknownRecord;
  if (type === 'line') return Math.hypot(number(x2) - number(x1), number(y2) - number(y1));
  try {
    return Math.max(0, ...piecesOf(path).map(pathLength));
  } catch {
    return 0;
  }
}

/** Whether an object is a line that can draw itself: solid, and with nothing inside it. */
export function canDrawItself(object: object): boolean {
  const { type, fill, stroke, strokeWidth, strokeDashArray } = object as UnknownRecord;
  const isOpen = type === 'line' || !fill || fill === 'transparent';
  const isSolid = list(strokeDashArray).length === 0;
  return isOpen && isSolid && !!stroke && number(strokeWidth) > 0 && strokeLength(object) > 0;
}
