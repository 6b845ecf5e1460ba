import { isSeveral, isText, shadowFields, type SceneObject } from '@vantelle/canvas-engine';
import { FabricImage, hasPixels } from '@vantelle/canvas-engine/scene';
import { castShadow } from '../paint/effect-painting.ts';
import { isHollow } from '../paint/effect-presets.ts';
import { readEffects, type ElementShadow } from '../paint/effects-model.ts';
import { isLayerGroup } from '../elements/layer-rows.ts';
import { writeQtv } from '../paint/painting.ts';
import { seenCorners } from '../elements/seen-corners.ts';
import { maskAmong, masksAmong } from '../elements/shown-through.ts';

/** The sides of the small copy in which a picture's clear parts are looked for, in pixels. */
const SAMPLE = 32;

/** Ways to blend that leave the darker colour. */
const DARKENING: ReadonlySet<string> = new Set(['multiply', 'darken', 'color-burn']);

const shownShadows = (element: SceneObject): ElementShadow[] =>
  readEffects(element).shadows.filter(({ enabled }) => enabled);

/** Whether a member lies wholly on another one, as words on their plate and a photo on its mask. */
function liesOnOther(member: SceneObject): boolean {
  const members = member.parent!.getObjects() as SceneObject[];
  const mask = member.clipPath?.inverted ? undefined : maskAmong(members, member);
  for (const one of members) one.setCoords();
  const below = members
    .slice(0, members.indexOf(member))
    .filter(({ visible, opacity }) => visible && opacity);
  // The boxes of texts, groups and frames are mostly empty.
  const isPlate = (other: SceneObject) =>
    !isText(other) &&
    !isLayerGroup(other) &&
    seenCorners(member).every((corner) => other.containsPoint(corner));
  return below.some((other) => !isHollow(other) && (other === mask || isPlate(other)));
}

/** The group's shadows come below the member's own, as far away on the page as they were. */
function keepShadows(member: SceneObject, group: SceneObject): void {
  const shadows = shownShadows(group);
  const { globalCompositeOperation: mode } = member;
  // What darkens the page by itself would be lost in its shadow.
  const isLost = DARKENING.has(mode) && mode !== group.globalCompositeOperation;
  // What lies on another member adds nothing to the shadow of their group.
  if (!shadows.length || isLost || liesOnOther(member)) return;
  const from = group.getObjectScaling();
  const to = member.getObjectScaling();
  const kept = shadows.map((shadow) => ({
    ...shadow,
    x: (shadow.x * from.x) / to.x,
    y: (shadow.y * from.y) / to.y,
    blur: (shadow.blur * (from.x + from.y)) / (to.x + to.y),
  }));
  const [nearest, ...further] = kept as [ElementShadow, ...ElementShadow[]];
  const [first, ...others] = readEffects(member).shadows as [ElementShadow, ...ElementShadow[]];
  // The first one falls on the member's glow and outer outlines, where the group's lay below them. Each other one lies on the
  // one before it.
  const isBelow = first.enabled || isSeveral(member);
  const below = isBelow ? [...further, nearest, ...others] : [...further, ...others];
  writeQtv(member, shadowFields(isBelow ? first : nearest, below));
  castShadow(member);
}

/** A member without a blending of its own blends as its group did. */
function keepBlending(member: SceneObject, { globalCompositeOperation }: SceneObject): void {
  if (member.globalCompositeOperation !== 'source-over' || globalCompositeOperation === 'source-over') return;
  // Blended with their own plate, white words would vanish and a photo take the colour of its mask. A shape would become as dark
  // as its own shadows.
  const isOnShadow = DARKENING.has(globalCompositeOperation) && (!!member.shadow || isSeveral(member));
  if (globalCompositeOperation === 'destination-out' || !(isOnShadow || liesOnOther(member)))
    member.set({ globalCompositeOperation });
}

/** A member without an animation of its own goes on moving as its group did. */
function keepMotion(member: SceneObject, group: SceneObject): void {
  if (member.qtvAnimationType || !group.qtvAnimationType) return;
  const { qtvAnimationType, qtvAnimationOption, qtvAnimationParams } = group;
  Object.assign(member, structuredClone({ qtvAnimationType, qtvAnimationOption, qtvAnimationParams }));
}

/** Whether nothing can be seen through a picture's own pixels. */
function isSolid(picture: SceneObject): boolean {
  if (!(picture instanceof FabricImage) || picture.opacity < 1 || !hasPixels(picture.getElement()))
    return false;
  const context = new OffscreenCanvas(SAMPLE, SAMPLE).getContext('2d')!;
  context.drawImage(picture.getElement(), 0, 0, SAMPLE, SAMPLE);
  return context.getImageData(0, 0, SAMPLE, SAMPLE).data.every((value, at) => at % 4 < 3 || value === 255);
}

/** The masks of which nothing was seen but the pictures that they hold. */
const coveredAmong = (members: readonly SceneObject[]): SceneObject[] =>
  [...masksAmong(members)]
    .filter(
      ([picture, mask]) =>
        !mask.hasStroke() && !mask.shadow && !isSeveral(mask) && !picture.clipPath!.inverted,
    )
    .flatMap(([picture, mask]) => (isSolid(picture) ? [mask] : []));

/** Gives members that are about to leave a group what it did to their looks. */
export function keepLooksOf(group: SceneObject, members: readonly SceneObject[]): void {
  for (const member of members) {
    keepBlending(member, group);
    keepShadows(member, group);
    member.globalCompositeOperationInDownload ??= group.globalCompositeOperationInDownload;
    keepMotion(member, group);
  }
  // Seen through, a picture would show its mask.
  const covered = group.opacity < 1 ? coveredAmong(members) : [];
  for (const member of members)
    member.set({ opacity: covered.includes(member) ? 0 : member.opacity * group.opacity });
  if (!group.visible) for (const member of members) member.set({ visible: false });
}
