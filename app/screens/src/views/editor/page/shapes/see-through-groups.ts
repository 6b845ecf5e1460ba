import { type FabricObject, Group } from '@vantelle/canvas-engine/scene';

/** An object that was read from a drawing, and the element that it was read from. */
export interface DrawnPart {
  object: FabricObject;
  element: Element;
}

const opacityOf = (group: Element): number => Number(group.getAttribute('opacity') ?? 1);

/** The see-through groups round an element, outermost first. */
function veilsOf({ parentElement: parent }: Element): Element[] {
  if (!parent) return [];
  return opacityOf(parent) < 1 ? [...veilsOf(parent), parent] : veilsOf(parent);
}

/** Neighbours that lie in the same group, this many groups down. */
function runsOf(parts: readonly DrawnPart[], depth: number): [veil: Element | undefined, DrawnPart[]][] {
  const runs: [Element | undefined, DrawnPart[]][] = [];
  for (const part of parts) {
    const veil = veilsOf(part.element)[depth];
    const last = runs.at(-1);
    if (last && last[0] === veil) last[1].push(part);
    else runs.push([veil, [part]]);
  }
  return runs;
}

/**
 * Keeps a drawing's see-through groups as groups. The reader makes each of their parts see-through by itself, so that
 * one would show through the other.
 */
export function withSeeThroughGroups(parts: readonly DrawnPart[], depth = 0): FabricObject[] {
  return runsOf(parts, depth).flatMap(([veil, run]) => {
    if (!veil || run.length === 1) return run.map(({ object }) => object);
    const opacity = opacityOf(veil);
    for (const { object } of run) object.set({ opacity: opacity && object.opacity / opacity });
    return new Group(withSeeThroughGroups(run, depth + 1), { opacity });
  });
}
