import { isPhotoFrame } from '@vantelle/design-format/collage/photo-frames';
import { list, number, record, text } from '@vantelle/design-format/records';
import { TEXT_TYPES, type ElementRecord } from '@vantelle/design-format/types';
import { frameOf, PAGE, turned, type Frame } from './frame.ts';
import { lineForm, outlineOf, paint, pathForm } from './from-shape.ts';
import { hasMoreLooks, writtenText } from './from-text.ts';
import { plainWords } from './plain-words.ts';
import { DEEPEST, type RecipeObject } from './types.ts';
import { between, length, rounded, side, type Form, type Shown, type Writing } from './writing.ts';

/** How a group shows its members: where its middle lies from its corner, and how much larger they are. */
interface Within {
  middleX: number;
  middleY: number;
  scaleX: number;
  scaleY: number;
  depth: number;
  /** Where its corner is on the page, in pixels. */
  frame: Frame;
}

const ON_PAGE: Within = { middleX: 0, middleY: 0, scaleX: 1, scaleY: 1, depth: 0, frame: PAGE };

const ORIGINS: Readonly<Record<string, number>> = { center: 0.5, right: 1, bottom: 1 };

/** Where the corner of an element's shape is, however its place is stored; outlines lie half outside. */
function shownIn(element: ElementRecord, within: Within): Shown {
  const scaleX = Math.abs(number(element.scaleX, 1)) * within.scaleX;
  const scaleY = Math.abs(number(element.scaleY, 1)) * within.scaleY;
  const width = number(element.width) * scaleX;
  const height = number(element.height) * scaleY;
  const outline = element.stroke ? number(element.strokeWidth) : 0;
  const strokeWidth = element.strokeUniform === false ? outline * Math.max(scaleX, scaleY) : outline;
  const part = (origin: unknown): number => ORIGINS[text(origin)] ?? 0;
  const corner = turned(
    strokeWidth / 2 - part(element.originX) * (width + strokeWidth),
    strokeWidth / 2 - part(element.originY) * (height + strokeWidth),
    number(element.angle),
  );
  const x = (number(element.left) + within.middleX) * within.scaleX + corner.x;
  const y = (number(element.top) + within.middleY) * within.scaleY + corner.y;
  return { element, x, y, width, height, strokeWidth, scaleX, scaleY };
}

/** Whether nobody can see an element: it is clear, or lies beside the page. */
function isUnseen({ page }: Writing, { width, height, strokeWidth }: Shown, frame: Frame): boolean {
  const left = -strokeWidth / 2;
  const right = width + strokeWidth / 2;
  const top = -strokeWidth / 2;
  const bottom = height + strokeWidth / 2;
  const corners = [
    [left, top],
    [right, top],
    [left, bottom],
    [right, bottom],
  ].map(([x, y]) => turned(x!, y!, frame.angle));
  const isBeside = (from: number, places: number[], side: number): boolean =>
    from + Math.max(...places) < 0 || from + Math.min(...places) > side;
  return (
    frame.opacity === 0 ||
    isBeside(
      frame.x,
      corners.map(({ x }) => x),
      page.width,
    ) ||
    isBeside(
      frame.y,
      corners.map(({ y }) => y),
      page.height,
    )
  );
}

/** The recipe's objects for an element: one, or none for what a recipe can't express and for what nobody can see. */
export function objectsOf(writing: Writing, element: ElementRecord, within = ON_PAGE): RecipeObject[] {
  // A frame without a photo is hidden in files; in a recipe it is a place for one.
  if (element.visible === false && !isPhotoFrame(element)) return [];
  const shown = shownIn(element, within);
  const rotation = rounded(number(element.angle), 2);
  const opacity = between(number(element.opacity, 1), 0, 1);
  const frame = frameOf({ x: shown.x, y: shown.y, rotation, opacity }, within.frame);
  if (isUnseen(writing, shown, frame)) return [];
  const form = formOf(writing, shown, { depth: within.depth, frame });
  if (form === null) return [];
  if (!form) {
    writing.losses.other += 1;
    return [];
  }
  if (element.shadow || (form.type === 'text' && hasMoreLooks(shown))) writing.losses.effects += 1;
  const { offset = { x: 0, y: 0 }, ...values } = form;
  const corner = turned(offset.x, offset.y, rotation);
  const name = text(element.qtvName).trim().slice(0, 200);
  return [
    {
      ...values,
      ...(name && name !== values.type && values.type !== 'image_placeholder' && { name }),
      x: length(writing, shown.x + corner.x),
      y: length(writing, shown.y + corner.y),
      ...(rotation && { rotation }),
      ...(opacity < 1 && { opacity }),
    } as RecipeObject,
  ];
}

type Place = Pick<Within, 'depth' | 'frame'>;

/** Undefined for what a recipe can't express, null for what another object says already. */
function formOf(writing: Writing, shown: Shown, place: Place): Form | null | undefined {
  const { element } = shown;
  const { type, id, clipPath } = element;
  const box = { width: side(writing, shown.width), height: side(writing, shown.height) };
  if (TEXT_TYPES.has(type)) return writtenText(writing, shown);
  if (type === 'image' && writing.filled.has(record(clipPath).id)) return null;
  const holdsPhoto = writing.filled.has(id);
  if (type === 'image' || holdsPhoto) writing.losses.pictures += 1;
  if (type === 'image' || holdsPhoto || isPhotoFrame(element)) {
    const label = plainWords(text(element.qtvName).replace(/^Picture: /, '')).slice(0, 200);
    return { type: 'image_placeholder', ...box, ...(label && { label }) };
  }
  if (type === 'group') return groupForm(writing, shown, place);
  const look = paint(writing, shown);
  if (type === 'ellipse' || type === 'circle') return { type: 'ellipse', ...box, ...look };
  if (type === 'rect') {
    const corner = length(writing, number(element.rx) * shown.scaleX);
    return { type, ...box, ...look, ...(corner > 0 && { cornerRadius: corner }) };
  }
  if (type === 'line') return lineForm(writing, shown);
  const path = outlineOf(element);
  return path.length ? { ...pathForm(writing, shown, path), ...look } : undefined;
}

/** A member as its group shows it where that is flipped: on the other side of the middle, and flipped itself. */
function mirrored(member: ElementRecord, { flipX, flipY }: ElementRecord): ElementRecord {
  if (!flipX && !flipY) return member;
  const { x, y, width, height } = shownIn(member, ON_PAGE);
  const angle = number(member.angle);
  const middle = turned(width / 2, height / 2, angle);
  return {
    ...member,
    originX: 'center',
    originY: 'center',
    left: (x + middle.x) * (flipX ? -1 : 1),
    top: (y + middle.y) * (flipY ? -1 : 1),
    angle: flipX && flipY ? angle : -angle,
    flipX: !member.flipX !== !flipX,
    flipY: !member.flipY !== !flipY,
  };
}

function groupForm(
  writing: Writing,
  { element, scaleX, scaleY }: Shown,
  { depth, frame }: Place,
): Form | null | undefined {
  if (depth >= DEEPEST) return undefined;
  const middleX = number(element.width) / 2;
  const middleY = number(element.height) / 2;
  const within = { middleX, middleY, scaleX, scaleY, depth: depth + 1, frame };
  const members = list(element.objects) as ElementRecord[];
  const objects = members.flatMap((member) => objectsOf(writing, mirrored(member, element), within));
  return objects.length || !members.length ? { type: 'group', objects } : null;
}
