import { isTiled, type SceneObject } from '@vantelle/canvas-engine';
import { Group, type TSVGReviver } from '@vantelle/canvas-engine/scene';

/** Puts back what a step changed on the page. */
export type Restore = () => void;

/** Undoes steps from the last to the first. */
export const restoreAll =
  (steps: readonly Restore[]): Restore =>
  () => {
    for (const step of steps.toReversed()) step();
  };

type Writer = (reviver?: TSVGReviver) => string;

/** Lets one object answer one of its writing methods in another way. */
export function replaceWriter(object: object, name: string, write: (before: Writer) => string): Restore {
  const own = Object.getOwnPropertyDescriptor(object, name);
  const before = (object as Record<string, Writer>)[name]!.bind(object);
  Object.defineProperty(object, name, { value: () => write(before), configurable: true, writable: true });
  return () => {
    if (own) Object.defineProperty(object, name, own);
    else delete (object as Record<string, unknown>)[name];
  };
}

/** Lets one object write itself into SVG in another way, on top of the way that it had. */
export const rewrite = (object: SceneObject, write: (before: Writer) => string): Restore =>
  replaceWriter(object, 'toSVG', write);

/** The same for the object without its tiles, which are objects too. */
export const rewriteAlone = (object: SceneObject, write: (before: Writer) => string): Restore =>
  replaceWriter(object, isTiled(object) ? 'ownSvg' : 'toSVG', write);

/** A group's members and a tiled object's tiles. */
export const partsOf = (object: SceneObject): SceneObject[] => {
  if (object instanceof Group) return object.getObjects();
  if (!isTiled(object)) return [];
  object.completeTiles();
  return object.tiles();
};

/** These objects with all their parts, at any depth; parts come before what they belong to. */
export const everyObject = (objects: readonly SceneObject[]): SceneObject[] =>
  objects.flatMap((object) => [...everyObject(partsOf(object)), object]);
