import { syncClipCopies } from '../groups/clip-copies.ts';
import type { SceneObject } from '../contracts.ts';
import { isTiled } from '../lib/tiled.ts';
import { type FabricText, util } from '../scene.ts';
import { setChanged } from './set-changed.ts';

/** What a text that repeats another one keeps as its own. */
const KEPT = [
  'id',
  'fill',
  'locked',
  'selectable',
  'evented',
  'editable',
  'customerLocked',
  'visible',
  'hasBorders',
  'hasControls',
  'qtvFlowObjectId',
  'qtvFlowObjectPercent',
  'qtvStyles',
  'stroke',
  'strokeWidth',
  'paintFirst',
  'shadow',
  'strokeLineJoin',
  'clipPath',
  'type',
  // Placed below; the line that a text follows is an object, not a record.
  'left',
  'top',
  'path',
];

/** The texts on the page that repeat this one, back first. */
export const followersOf = ({ id, canvas }: SceneObject): SceneObject[] =>
  (id && canvas?.getObjects().filter((object) => object.qtvFlowObjectId === id)) || [];

/** Gives the texts that repeat this one its words and look, about its centre; false when there is none. */
export function updateFollowers(leader: SceneObject): boolean {
  if (leader.qtvElementType !== 'text') return false;
  const followers = followersOf(leader);
  if (followers.length === 0) return false;
  const record = leader.toObject();
  for (const key of KEPT) delete record[key];
  for (const follower of followers) follow(follower, leader, structuredClone(record));
  syncClipCopies(followers);
  return true;
}

function follow(follower: SceneObject, leader: SceneObject, record: Record<string, unknown>): void {
  const curved = follower as { setText?(text: unknown): void };
  if (curved.setText && follower.type === 'curvedText' && (follower as FabricText).text !== record.text)
    curved.setText(record.text);
  // A curved text is as large as its letters make it, and a box keeps its own width under a curved one.
  if (follower.type !== leader.type) for (const key of ['width', 'height']) delete record[key];
  const share = (follower.qtvFlowObjectPercent ?? 100) / 100;
  const values = { ...record, scaleX: leader.scaleX * share, scaleY: leader.scaleY * share };
  const { width, height } = follower;
  setChanged(follower, values);
  // Its own gradient runs across its box.
  if (follower.width !== width || follower.height !== height) follower.qtvUpdateGradient();
  placeOn(follower, leader, share);
  follower.setCoords();
  if (isTiled(follower)) follower.reCreateObjects();
}

/** Puts an object on another one's centre; where only one of the two is selected, the selection's own scale counts too. */
function placeOn(object: SceneObject, target: SceneObject, share: number): void {
  if (object.group === target.group) {
    object.setPositionByOrigin(target.getRelativeCenterPoint(), 'center', 'center');
    return;
  }
  const plane = util.invertTransform(object.group?.calcTransformMatrix() ?? [1, 0, 0, 1, 0, 0]);
  const place = util.multiplyTransformMatrices(plane, target.calcTransformMatrix());
  util.applyTransformToObject(object, util.multiplyTransformMatrices(place, [share, 0, 0, share, 0, 0]));
}
