import { isTiled, pictureEffects, type SceneObject, stylePasses, textBoxOf } from '@vantelle/canvas-engine';
import { FabricText, Group } from '@vantelle/canvas-engine/scene';
import { holdsBlended } from './blend-modes.ts';
import { type Restore, rewrite } from './own-writers.ts';

/** Whether an object's parts can't be told apart where they overlap: nothing but its own letters is drawn. */
export const isPlainText = (object: SceneObject): boolean =>
  object instanceof FabricText &&
  !(object.stroke && object.strokeWidth) &&
  !object.textBackgroundColor &&
  !textBoxOf(object) &&
  stylePasses(object).length === 0;

/** Whether a group only holds its members together, which then are painted one after the other. */
const isLoose = (object: SceneObject): object is Group =>
  object instanceof Group &&
  !isTiled(object) &&
  object.opacity === 1 &&
  !object.shadow &&
  !object.clipPath &&
  !object.backgroundColor &&
  object.globalCompositeOperation === 'source-over' &&
  stylePasses(object).length === 0 &&
  !textBoxOf(object) &&
  !pictureEffects(object) &&
  !holdsBlended(object);

/** What is painted on a page, one thing after the other. */
export const pageParts = (objects: readonly SceneObject[]): SceneObject[] =>
  objects
    .filter(({ visible }) => visible)
    .flatMap((object) => (isLoose(object) ? pageParts(object.getObjects()) : [object]));

/** Lets the SVG say where each of these parts is, by its place in the list. */
export const markParts = (parts: readonly SceneObject[]): Restore[] =>
  parts.map((part, index) => rewrite(part, (write) => `<g data-part="${index}">${write()}</g>\n`));
