import { list, record, type ElementRecord } from '@vantelle/design-format';
import {
  ENGINE_SHAPE_TYPES,
  readShareObject,
  readSlotLook,
  type SlotLook,
} from '@vantelle/design-format/share/share-elements';
import {
  shapeIn,
  slotIn,
  type ItemContext,
  type ShareField,
  type ShareShape,
  type ShareSlot,
} from '@vantelle/design-format/share/share-fields';
import {
  permissionsOf,
  type ItemKind,
  type Permissions,
} from '@vantelle/design-format/share/share-permissions';
import type { SharedItem, ShareSelection } from '@vantelle/design-format/share/types';
import { customerElement } from './customer-element.ts';
import { boxOf, coverOnPage, scaled, type Cover } from './geometry.ts';
import type { Pattern } from './paint.ts';
import { filtersFor } from './photo-filters.ts';
import type { PlannedFonts } from './plan-fonts.ts';
import { capabilitiesOf } from './refusals.ts';
import { elementId, type Placed, type Relations } from './relations.ts';

interface Planned {
  elementId: string;
  /** The page of the design, counted from 0. */
  sourcePage: number;
}

interface Painted {
  /** A picture that fills the letters, which becomes a fill once it is a file of the link. */
  pattern: Pattern | null;
  /** The text as the canvas engine draws it for the customer: clean, and without any file. */
  object: ElementRecord;
}

/** A text that customers may change. */
export interface PlannedField extends Omit<ShareField, 'followers' | 'overlay'>, Planned, Painted {
  /** Texts that repeat its words, in the order of the page. */
  followers: (ShareField['followers'][number] & Painted & { elementId: string })[];
  /** A picture that is cut to its letters. */
  overlay: { elementId: string; above: boolean } | null;
}

/** A picture that customers may replace. Its default, and its mask as a picture, are yet to be drawn. */
export interface PlannedSlot extends Omit<ShareSlot, 'default' | 'defaultBox' | 'mask'>, Planned {
  /** The part of the page that it covers. */
  cover: Cover;
  mask: { inverted: boolean } | null;
  /** The mask and filters of a customer's photo, as the canvas engine takes them; none in the second version. */
  look: SlotLook;
}

export interface PlannedShape extends ShareShape, Planned {
  /** The shape as the canvas engine draws it for the customer: clean, and without any file. */
  object: ElementRecord;
}

/** What all items of a plan are made with. */
export interface Planning {
  selection: ShareSelection;
  /** Pixels of a page's picture for each pixel of the design. */
  multiplier: number;
  /** On each page of the design. */
  relations: readonly Relations[];
  fonts: PlannedFonts;
  /** Design pages, in the order in which they are shared. */
  sources: readonly number[];
  pages: ItemContext['pages'];
  /** Ids that items of the link have. */
  ids: Set<string>;
}

/** The context in which the reader behind the link will see an item. */
export const contextOf = ({ pages, ids, fonts }: Planning): ItemContext => ({
  version: 3,
  pages,
  ids,
  fonts: new Set(fonts.fonts.map(({ key }) => key)),
});

/** An id made of a label, free among those that are taken. */
export function slugFor(label: string, taken: ReadonlySet<string>): string {
  const written = label.toLowerCase().replace(/[^a-z0-9]+/g, '_');
  const slug = written.replace(/^_|_$/g, '').slice(0, 30) || 'field';
  const first = /^[a-z]/.test(slug) ? slug : `f_${slug}`;
  let free = first;
  for (let number = 2; taken.has(free); number++) free = `${first}_${number}`;
  return free;
}

export function placeOf({ fieldId, label }: SharedItem, { page }: Placed, { ids, sources }: Planning) {
  const id = fieldId && !ids.has(fieldId) ? fieldId : slugFor(label, ids);
  return { id, label, page: sources.indexOf(page) };
}

/** What customers may do: as the item itself says, or else the preset, as far as the element can take it. */
export function allowed<Kind extends ItemKind>(
  kind: Kind,
  { permissions }: SharedItem,
  { element, page }: Placed,
  { selection, relations }: Planning,
): Permissions<Kind> {
  const wanted = permissions ? permissionsOf(kind, permissions) : permissionsOf(kind, {}, selection.preset);
  const capable: Record<string, unknown> = capabilitiesOf(kind, element, relations[page]!);
  const answers = Object.entries(wanted).map(([key, answer]) => [key, answer && capable[key] !== false]);
  return Object.fromEntries(answers) as Permissions<Kind>;
}

/** The part of the page in which a customer's photo will show. */
export function slotBox(element: ElementRecord, multiplier: number) {
  const mask = record(element.clipPath);
  const isShaped = Boolean(element.clipPath) && mask.inverted !== true;
  return scaled(boxOf(isShaped ? (mask as ElementRecord) : element), multiplier);
}

/** Plans a picture that customers may replace; fails when the reader behind the link would refuse it. */
export function planSlot(item: SharedItem, placed: Placed, planning: Planning): PlannedSlot {
  const { multiplier, fonts, pages, selection } = planning;
  const { element } = placed;
  const place = placeOf(item, placed, planning);
  const box = slotBox(element, multiplier);
  const { clipPath, filters } = customerElement(element, fonts);
  const isOld = selection.schema === 'v2';
  // A mask of letters is drawn in their font.
  if (!isOld) fonts.keyFor(record(clipPath).fontFamily);
  const slot = slotIn(contextOf(planning))(
    {
      ...place,
      box,
      shape: 'rect',
      fit: clipPath ? 'cover' : 'contain',
      filters: filtersFor(element, multiplier).filters,
      permissions: allowed('photo', item, placed, planning),
    },
    'picture',
  );
  return {
    ...slot,
    elementId: elementId(element),
    sourcePage: placed.page,
    cover: coverOnPage(box, pages[place.page]!)!,
    mask: clipPath ? { inverted: record(clipPath).inverted === true } : null,
    look: readSlotLook(isOld ? {} : { clip: clipPath, filters: list(filters) }, () => false),
  };
}

/** Plans a shape that customers may change; fails when the reader behind the link would refuse it. */
export function planShape(item: SharedItem, placed: Placed, planning: Planning): PlannedShape {
  const { element, page } = placed;
  const place = placeOf(item, placed, planning);
  const permissions = allowed('shape', item, placed, planning);
  const object = { ...customerElement(element, planning.fonts), id: place.id };
  return {
    ...shapeIn(contextOf(planning))({ ...place, permissions }, 'shape'),
    elementId: elementId(element),
    sourcePage: page,
    object: readShareObject(object, () => false, ENGINE_SHAPE_TYPES),
  };
}
