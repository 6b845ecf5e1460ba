/**
 * A group whose members blend with the page has no bitmap, and a large one would take long in each frame of a drag. Until that
 * ends, neighbours among its members that blend with nothing are kept as pictures.
 */
import type { SceneObject } from '../contracts.ts';
import { groupReach } from '../groups/group-reach.ts';
import { blends } from '../groups/blending.ts';
import { pictureEffects } from '../looks/picture-effects.ts';
import { type Group, holding, util } from '../scene.ts';
import { endOfSameLooks, looksOf } from './silent-changes.ts';

type Context = CanvasRenderingContext2D;
type Draw = (context: Context) => void;

/** Fewer members than this are drawn as fast as a picture. */
const WORTH_A_PICTURE = 20;

/** How many pixels the pictures of a group may have together. */
const MOST_PIXELS = 3e7;

interface Stretch {
  members: SceneObject[];
  /** Whether they need the page below them, or paint further than a picture reaches, as shadows do. */
  isDirect: boolean;
  picture?: HTMLCanvasElement;
}

interface Pictures {
  stretches: Stretch[];
  /** The way from the group to the pictures' pixels. */
  place: DOMMatrix;
  /** How the members looked. */
  looks: readonly unknown[];
}

/** The drag in which a group was drawn last, with its pictures from the second frame on; null when they can't be kept. */
const drags = new WeakMap<Group, { drag: object; pictures?: Pictures | null }>();

function stretchesOf(members: readonly SceneObject[]): Stretch[] {
  const stretches: Stretch[] = [];
  for (const member of members) {
    const isDirect = blends(member) || member.willDrawShadow();
    const last = stretches.at(-1);
    if (last?.isDirect === isDirect) last.members.push(member);
    else stretches.push({ members: [member], isDirect });
  }
  return stretches;
}

function paint(group: Group, { a, b, c, d }: DOMMatrix, draw: Draw): Pictures | null {
  // What the group itself has is painted once, with all of its members.
  if (group.backgroundColor || pictureEffects(group)) return null;
  const members = group.getObjects() as SceneObject[];
  const stretches = stretchesOf(members);
  const { x, y } = groupReach(group);
  const width = 2 * Math.ceil(Math.abs(a) * x + Math.abs(c) * y + 1);
  const height = 2 * Math.ceil(Math.abs(b) * x + Math.abs(d) * y + 1);
  const long = stretches.filter(
    ({ isDirect, members: { length } }) => !isDirect && length >= WORTH_A_PICTURE,
  );
  if (!long.length || long.length * width * height > MOST_PIXELS) return null;
  const place = new DOMMatrix([a, b, c, d, width / 2, height / 2]);
  for (const stretch of long) {
    stretch.picture = Object.assign(util.createCanvasElement(), { width, height });
    const surface = stretch.picture.getContext('2d')!;
    surface.setTransform(place);
    holding(group, { _objects: stretch.members }, () => draw(surface));
  }
  return { stretches, place, looks: looksOf(members) };
}

/** Draws a group's members with `draw`, or what is kept of them. */
export function drawBlended(group: Group, context: Context, draw: Draw): void {
  const { canvas } = group;
  const drag = (canvas as SceneObject['canvas'])?._currentTransform;
  if (!drag?.actionPerformed || context !== canvas!.getContext()) {
    if (!drag) drags.delete(group);
    return draw(context);
  }
  const known = drags.get(group);
  // Most groups are drawn once in a drag, and are part of a larger picture then.
  if (known?.drag !== drag) {
    drags.set(group, { drag });
    return draw(context);
  }
  const now = context.getTransform();
  if (known.pictures === undefined) known.pictures = paint(group, now, draw);
  const { pictures } = known;
  if (
    pictures &&
    endOfSameLooks(group.getObjects() as SceneObject[], pictures.looks) !== pictures.looks.length
  )
    known.pictures = null;
  if (!known.pictures) return draw(context);
  const { stretches, place } = known.pictures;
  const way = now.multiply(place.inverse());
  for (const { members, picture } of stretches) {
    if (!picture) {
      holding(group, { _objects: members }, () => draw(context));
      continue;
    }
    context.save();
    context.setTransform(way);
    context.drawImage(picture, 0, 0);
    context.restore();
  }
}
