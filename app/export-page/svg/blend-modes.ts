import type { SceneObject } from '@vantelle/canvas-engine';
import { Group } from '@vantelle/canvas-engine/scene';
import { MIXING_MODES } from '@vantelle/design-format/colours/blend-modes';
import { type Restore, rewrite } from './own-writers.ts';

/** The canvas's blend modes that SVG readers know, with the names that these use. */
export const CSS_BLEND: ReadonlyMap<string, string> = new Map([
  ...MIXING_MODES.map((mode): [string, string] => [mode, mode]),
  ['lighter', 'plus-lighter'],
]);

/** Whether an object's colours mix with those of what lies below it. */
export const blends = ({ visible, globalCompositeOperation }: SceneObject): boolean =>
  visible && CSS_BLEND.has(globalCompositeOperation);

/** Whether something in a group blends with what lies below it there. */
export const holdsBlended = (group: Group): boolean =>
  group.getObjects().some((object) => blends(object) || (object instanceof Group && holdsBlended(object)));

/** On the canvas, members of a group with a bitmap blend only with each other. */
function writeMembersBlend(group: Group): Restore[] {
  if (!group.visible || !holdsBlended(group)) return [];
  const alone = group.shouldCache()
    ? [rewrite(group, (write) => `<g style="isolation:isolate">${write()}</g>\n`)]
    : [];
  return [...alone, ...writeBlendModes(group.getObjects())];
}

/** Lets objects blend with what lies below them in the SVG too. */
export const writeBlendModes = (objects: readonly SceneObject[]): Restore[] =>
  objects.flatMap((object) => {
    const members = object instanceof Group ? writeMembersBlend(object) : [];
    if (!blends(object)) return members;
    const mode = CSS_BLEND.get(object.globalCompositeOperation);
    return [...members, rewrite(object, (write) => `<g style="mix-blend-mode:${mode}">${write()}</g>\n`)];
  });

const blendedGroups = (root: SVGSVGElement): Iterable<SVGElement> =>
  root.querySelectorAll<SVGElement>('g[style^="mix-blend-mode"]');

/** A printed document can't add light to what lies below; "screen" comes nearest. */
export function blendAsPrinted(root: SVGSVGElement): void {
  for (const { style } of blendedGroups(root))
    if (style.mixBlendMode === 'plus-lighter') style.mixBlendMode = 'screen';
}

/** Lets each part of a blended object blend by itself, as on the canvas, where its shadow darkens it too. */
export function blendParts(root: SVGSVGElement): void {
  for (const group of blendedGroups(root)) {
    const { mixBlendMode } = group.style;
    group.removeAttribute('style');
    for (const { style } of group.children as HTMLCollectionOf<SVGElement>) style.mixBlendMode = mixBlendMode;
  }
}
