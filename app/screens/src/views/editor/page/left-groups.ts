import { isText, shadowFields, type SceneObject } from '@vantelle/canvas-engine';
import { castShadow } from './effect-painting.ts';
import { isHollow } from './effect-presets.ts';
import { readEffects, type ElementShadow } from './effects-model.ts';
import { isLayerGroup } from './layer-rows.ts';
import { writeQtv } from './painting.ts';
import { seenCorners } from './seen-corners.ts';

const shownShadows = (element: SceneObject): ElementShadow[] =>
  readEffects(element).shadows.filter(({ enabled }) => enabled);

/** Whether a member lies wholly on another one, as words on their plate and a photo on its mask. */
function liesOnOther(member: SceneObject): boolean {
  const members = member.parent!.getObjects();
  for (const one of members) one.setCoords();
  const below = members
    .slice(0, members.indexOf(member))
    .filter(({ visible, opacity }) => visible && opacity);
  const clip = member.clipPath as SceneObject | undefined;
  const isMask = (other: SceneObject) => !!clip?.id && other.id === clip.id && !clip.inverted;
  // The boxes of texts, groups and frames are mostly empty.
  const isPlate = (other: SceneObject) =>
    !isText(other) &&
    !isLayerGroup(other) &&
    seenCorners(member).every((corner) => other.containsPoint(corner));
  return below.some((other) => !isHollow(other) && (isMask(other) || isPlate(other)));
}

/** The group's shadows come below the member's own, as far away on the page as they were. */
function keepShadows(member: SceneObject, group: SceneObject): void {
  const shadows = shownShadows(group);
  // What lies on another member adds nothing to the shadow of their group.
  if (!shadows.length || liesOnOther(member)) return;
  const from = group.getObjectScaling();
  const to = member.getObjectScaling();
  const kept = shadows.map((shadow) => ({
    ...shadow,
    x: (shadow.x * from.x) / to.x,
    y: (shadow.y * from.y) / to.y,
    blur: (shadow.blur * (from.x + from.y)) / (to.x + to.y),
  }));
  const [own, ...below] = [...shownShadows(member), ...kept];
  writeQtv(member, shadowFields(own!, below));
  castShadow(member);
}

/** A member without a blending of its own blends as its group did. */
function keepBlending(member: SceneObject, { globalCompositeOperation }: SceneObject): void {
  if (member.globalCompositeOperation !== 'source-over' || globalCompositeOperation === 'source-over') return;
  // Blended with their own plate, white words would vanish and a photo take the colour of its mask.
  if (globalCompositeOperation === 'destination-out' || !liesOnOther(member))
    member.set({ globalCompositeOperation });
}

/** A member without an animation of its own goes on moving as its group did. */
function keepMotion(member: SceneObject, group: SceneObject): void {
  if (member.qtvAnimationType || !group.qtvAnimationType) return;
  const { qtvAnimationType, qtvAnimationOption, qtvAnimationParams } = group;
  Object.assign(member, structuredClone({ qtvAnimationType, qtvAnimationOption, qtvAnimationParams }));
}

/** Gives members that are about to leave a group what it did to their looks. */
export function keepLooksOf(group: SceneObject, members: readonly SceneObject[]): void {
  for (const member of members) {
    keepShadows(member, group);
    keepBlending(member, group);
    member.globalCompositeOperationInDownload ??= group.globalCompositeOperationInDownload;
    keepMotion(member, group);
    member.set({ opacity: member.opacity * group.opacity });
  }
  if (!group.visible) for (const member of members) member.set({ visible: false });
}
