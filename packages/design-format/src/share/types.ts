/** What a link is made of: a design, or the design that a product's artwork uses. */
export interface ShareSource {
  kind: 'design' | 'product';
  id: string;
}

/** The forms in which whoever opens a link can take the result home. */
export const SHARE_FORMATS = ['png', 'jpg', 'pdf', 'mp4'] as const;

export type ShareFormat = (typeof SHARE_FORMATS)[number];

/** What customers may do with an item that was chosen for them. */
export const SHARE_PERMISSIONS = [
  'content',
  'move',
  'resize',
  'rotate',
  'fontSize',
  'fontFamily',
  'color',
  'style',
  'align',
  'spacing',
  'delete',
  'replace',
  'crop',
  'zoom',
  'rotateFrame',
] as const;

export type SharePermission = (typeof SHARE_PERMISSIONS)[number];

/** A text, picture or shape that customers may change. */
export interface SharedItem {
  elementId: string;
  /** As customers read it; may be empty. */
  label: string;
  fieldId?: string;
  maxLength?: number;
  permissions?: Partial<Record<SharePermission, boolean>>;
}

/** What a link lets its customers change. */
export interface ShareSelection {
  /** `v4`: the whole design, in the editor. `v3` and `v2`: only the items chosen here. */
  schema: 'v4' | 'v3' | 'v2';
  preset: 'full' | 'flexible' | 'personalize';
  /** What customers may add of their own. */
  add: { text: boolean; photo: boolean; shape: boolean };
  fields: SharedItem[];
  slots: SharedItem[];
  shapes: SharedItem[];
  /** Counted from 0; none stands for all. */
  pages: number[];
  sound: { replace: boolean };
  /** Whether a video lasts as long as its song. */
  wholeSong: boolean;
}

/** What was packed for a link. */
export interface ShareReport {
  schema: ShareSelection['schema'];
  pages: number;
  /** Besides the document. */
  files: number;
  fonts: number;
  /** Of the document and all files. */
  bytes: number;
  video: boolean;
  /** Names the state of the stored design that was packed. */
  sourceRevision: string;
  /** What was left out, in sentences. */
  notes: string[];
}
