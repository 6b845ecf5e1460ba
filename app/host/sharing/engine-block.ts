import type { DesignDocument, ElementRecord } from '@vantelle/design-format';
import type { ShareEngine } from '@vantelle/design-format/share/share-engine';
import type { CutOut } from './cut-out.ts';
import type { PlannedSlot } from './plan-fields.ts';
import type { SharePlan } from './plan.ts';

/** A picture that was cut out of a page, and is a file of the link. */
export interface PackedPicture extends Pick<CutOut, 'width' | 'height' | 'box'> {
  file: string;
  /** How it mixes with what lies below. */
  blend: unknown;
}

/** An element that shows a picture where it was cut out; `multiplier` is that of the page's picture. */
export const pictureElement = (
  { file, box, width, height, blend }: PackedPicture,
  multiplier: number,
  own: object,
): ElementRecord => ({
  type: 'image',
  src: file,
  originX: 'left',
  originY: 'top',
  width,
  height,
  angle: 0,
  left: box.x / multiplier,
  top: box.y / multiplier,
  scaleX: box.w / multiplier / width,
  scaleY: box.h / multiplier / height,
  ...(blend !== undefined && { globalCompositeOperation: blend }),
  qtvElementType: 'image',
  qtvMineType: 'image/png',
  ...own,
});

interface EngineParts {
  document: DesignDocument;
  plan: SharePlan;
  /** The picture with which each slot begins, in the plan's order. */
  pictures: readonly PackedPicture[];
  add: ShareEngine['add'];
  video: ShareEngine['video'];
}

/** The chosen items as elements, which the canvas engine draws for the customer. */
export function engineBlock({ document, plan, pictures, add, video }: EngineParts): ShareEngine {
  const { fields, slots, shapes, fonts, multiplier } = plan;
  const byId = <Item extends { id: string }, Value>(items: readonly Item[], of: (item: Item) => Value) =>
    Object.fromEntries(items.map((item) => [item.id, of(item)]));
  const picture = (slot: PlannedSlot, at: number) =>
    pictureElement(pictures[at]!, multiplier, { id: slot.id, qtvName: slot.label });
  return {
    width: document.width,
    height: document.height,
    scale: multiplier,
    objects: {
      ...byId([...fields, ...shapes], ({ object }) => object),
      ...Object.fromEntries(slots.map((slot, at) => [slot.id, picture(slot, at)])),
    },
    extras: byId(fields, ({ followers }) => followers.map(({ above, object }) => ({ above, object }))),
    slots: byId(slots, ({ look }) => look),
    fonts: Object.fromEntries(fonts.map(({ key, id }) => [key, id])),
    add,
    ...(video && { video }),
  };
}
