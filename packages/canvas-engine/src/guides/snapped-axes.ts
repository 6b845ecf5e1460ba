export interface SnappedAxes {
  x: boolean;
  y: boolean;
}

const taken = new WeakMap<object, SnappedAxes>();

/**
 * The axes on which guides have already placed a dragged object in this "object:moving" event. Whoever snaps leaves
 * them alone and marks its own: first a straight drag, then the middle of the page, then other elements, then what hosts add.
 */
export function snappedAxes(move: object): SnappedAxes {
  const axes = taken.get(move) ?? { x: false, y: false };
  taken.set(move, axes);
  return axes;
}
