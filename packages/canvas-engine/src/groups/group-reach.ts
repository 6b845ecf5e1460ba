import type { SceneObject } from '../contracts.ts';
import { letterReach } from '../texts/letter-reach.ts';
import { FabricText, Group, Point } from '../scene.ts';

/** How far letters may swing out of their text's box in any case, in parts of the font size. */
const SWING = 0.5;

/** The tip of an outline's corner may lie this many times its width away. */
const TIP = 2;

/** How far an object without shadows paints from its own middle. */
export function ownReach(object: SceneObject): Point {
  if (object instanceof Group) return groupReach(object);
  const { width, height, stroke, strokeWidth, strokeUniform, scaleX, scaleY } = object;
  const outline = stroke ? TIP * strokeWidth : 0;
  const { across, down } = object instanceof FabricText ? letterReach(object) : { across: 0, down: 0 };
  const least = object instanceof FabricText ? SWING * object.fontSize : 0;
  const along = (size: number, swing: number, scale: number) =>
    size / 2 + Math.max(least, swing) + (strokeUniform ? outline / (Math.abs(scale) || 1) : outline);
  return new Point(along(width, across, scaleX), along(height, down, scaleY));
}

/** How far a group and its members paint from the group's middle: a text may have grown wider than its group. */
export function groupReach(group: Group): Point {
  const reach = new Point(group.width / 2, group.height / 2);
  for (const member of group.getObjects()) {
    if (!member.visible) continue;
    const [a, b, c, d, left, top] = member.calcOwnMatrix();
    const { x, y } = ownReach(member);
    reach.x = Math.max(reach.x, Math.abs(left) + Math.abs(a) * x + Math.abs(c) * y);
    reach.y = Math.max(reach.y, Math.abs(top) + Math.abs(b) * x + Math.abs(d) * y);
  }
  return reach;
}
