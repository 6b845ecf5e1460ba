/** What a hand that aims at the list may miss it by. */
const SLACK = 10;

interface Place {
  clientX: number;
  clientY: number;
}

/**
 * Whether a pointer that has left a row is on its way to the list that the row has opened: inside the triangle between
 * the place where it left and the list's near side. It crosses other rows there, which mustn't open theirs.
 */
export function headsFor(
  { left, right, top, bottom }: Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>,
  from: Place,
  now: Place,
): boolean {
  const side = left >= from.clientX ? left : right;
  const part = (now.clientX - from.clientX) / (side - from.clientX);
  const above = from.clientY + (top - from.clientY) * part - SLACK;
  const below = from.clientY + (bottom - from.clientY) * part + SLACK;
  return part > 0 && part <= 1 && now.clientY >= above && now.clientY <= below;
}
