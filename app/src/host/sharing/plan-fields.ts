import type { ElementRecord } from '@vantelle/design-format';
import type { SlotLook } from '@vantelle/design-format/share/share-elements';
import type { ShareField, ShareShape, ShareSlot } from '@vantelle/design-format/share/share-fields';
import type { Cover } from './geometry.ts';
import type { Pattern } from './paint.ts';

/** A font that travels. */
export interface PlannedFont {
  /** The library's id of it, which is the family name that texts have. */
  id: string;
  /** What the fields call it. */
  key: string;
  /** The package path of its file. */
  ref: string;
  label: string | null;
}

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
export interface PlannedSlot extends Omit<ShareSlot, 'default' | 'defaultBox' | 'mask' | 'shape'>, Planned {
  /** The part of the page that it covers. */
  cover: Cover;
  mask: { inverted: boolean } | null;
  /** The mask and filters of a customer's photo, as the canvas engine takes them. */
  look: SlotLook;
}

export interface PlannedShape extends ShareShape, Planned {
  /** The shape as the canvas engine draws it for the customer: clean, and without any file. */
  object: ElementRecord;
}
