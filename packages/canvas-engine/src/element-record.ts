import { TEXT_TYPES, type ElementRecord } from '@vantelle/design-format';
import type { QtvStyles } from './looks-record.ts';
import type { FabricObject, FabricText, Group, Path, Rect } from './scene.ts';

export type { ElementRecord, QtvStyles };

/** The application's keys that an element is stored with, besides the scene library's own; anything else is lost at the next save. */
export const STORED_KEYS = [
  'id',
  'qtvElementId',
  'qtvElementType',
  'qtvElementType2',
  'qtvStyles',
  'qtvName',
  'qtvMineType',
  'qtvColors',
  'locked',
  'hidden',
  'customerLocked',
  'selectable',
  'evented',
  'perPixelTargetFind',
  'qtvTagId',
  'qtvReplacePhoto',
  'qtvShapeSrc',
  'qtvIsWatermark',
  'globalCompositeOperationInDownload',
  'qtvFlowObjectId',
  'qtvFlowObjectPercent',
  'qtvForceText',
  'qtvSelectionControl',
  '_controlsVisibility',
  'qtvTypeText',
  'qtvMultipleStyles',
  'qtvTurnOffDelete',
  'qtvCanClipPath',
  'qtvIsFrame',
  'qtvCollage',
  'qtvFilter',
  'qtvReviewSrc',
  'qtvActiveFirst',
  'qtvIsFreeze',
  'lockMovementX',
  'lockMovementY',
  'lockScalingX',
  'lockScalingY',
  'hasControls',
  'qtvAnimations',
  'qtvAnimationType',
  'videoSrc',
  'spriteSrc',
  'qtvCurrentTime',
  'qtvShowOnAllPages',
  'qtvFrameTime',
  'qtvAnimationOption',
  'qtvAnimationParams',
  'groupId',
  'qtvIsEndPage',
  'qtvTextPathType',
  'qtvIsRemoveBg',
  'canRemoveBg',
  'qtvFixCutOffText',
  'qtvAllowWhitespace',
  'qtvActivateCalendar',
  'qtvCalendarDate',
  'qtvTable',
  'qtvFullControl',
  'qtvLink',
  'qtvList',
  'qtvMockup',
] as const;

/** The stored keys as a live object carries them. Keys that nothing here reads are left out. */
export interface StoredProperties {
  id?: string;
  qtvElementId?: string;
  qtvElementType?: 'text' | 'image' | 'shape' | 'group';
  qtvElementType2?: string | null;
  qtvStyles?: QtvStyles;
  qtvName?: string;
  qtvMineType?: string;
  qtvColors?: string[];
  locked?: boolean;
  customerLocked?: boolean;
  qtvTagId?: string;
  qtvShapeSrc?: string;
  qtvIsWatermark?: boolean;
  globalCompositeOperationInDownload?: GlobalCompositeOperation;
  /** The text that this one repeats; "__None__" and the empty text mean none. */
  qtvFlowObjectId?: string;
  /** 0 to 200; absent means 100. */
  qtvFlowObjectPercent?: number;
  qtvForceText?: 'force_lowercase' | 'force_uppercase';
  qtvSelectionControl?: string;
  qtvMultipleStyles?: string;
  qtvTurnOffDelete?: boolean;
  qtvCanClipPath?: boolean;
  qtvCollage?: Collage;
  qtvFilter?: { id: string; strength: number };
  qtvReviewSrc?: string;
  qtvAnimationType?: string;
  videoSrc?: string;
  spriteSrc?: string | null;
  /** Seconds. */
  qtvCurrentTime?: number;
  qtvShowOnAllPages?: boolean;
  /** Milliseconds. */
  qtvFrameTime?: number;
  qtvAnimationOption?: { startTime: number; duration: number; easing: string; splitText: boolean };
  qtvAnimationParams?: { direction?: string; intensity?: number };
  groupId?: string;
  qtvTextPathType?: 'circle' | 'wave' | 'custom' | '';
  canRemoveBg?: boolean;
  qtvActivateCalendar?: boolean;
  qtvTable?: Table;
  qtvFullControl?: boolean;
  qtvLink?: string;
  qtvList?: 'bullet' | 'number';
  qtvMockup?: Record<string, unknown>;
}

/** The grid of a table. `words` names the texts that stand in its cells. */
export interface Table {
  rows: number;
  cols: number;
  words?: readonly { id: string; row: number; col: number }[];
}

/** Where a photo frame stands in the collage that it was laid out with. */
export interface Collage {
  /** The same for all frames laid out together. */
  set: string;
  n: number;
  [key: string]: unknown;
}

/** Whether an object or a record is a text of any kind. */
export function isText(object?: FabricObject | null): object is FabricText;
export function isText(object?: { type?: string; qtvElementType?: unknown } | null): boolean;
export function isText(object?: { type?: string; qtvElementType?: unknown } | null): boolean {
  return !!object && (TEXT_TYPES.has(object.type ?? '') || object.qtvElementType === 'text');
}

export const isPath = (object: FabricObject): object is Path => object.type === 'path';
export const isRect = (object: FabricObject): object is Rect => object.type === 'rect';
export const isGroup = (object: FabricObject): object is Group => object.type === 'group';

/** A new element id: the time in seconds and 8 random bytes, as 24 lower-case hexadecimal digits. */
export function mongoObjectId(): string {
  const seconds = Math.floor(Date.now() / 1000);
  const random = crypto.getRandomValues(new Uint8Array(8));
  return (
    seconds.toString(16).padStart(8, '0') +
    [...random].map((byte) => byte.toString(16).padStart(2, '0')).join('')
  );
}

/** What {@link freshIds} reads of an element: a stored record (`objects`) or a live object (`_objects`). */
interface Copied {
  type?: string;
  id?: unknown;
  qtvFlowObjectId?: unknown;
  qtvCollage?: unknown;
  qtvTable?: unknown;
  qtvStyles?: QtvStyles;
  clipPath?: unknown;
  objects?: unknown;
  _objects?: unknown;
}

/** Members of a group. A tiled object keeps its tiles under the same name; they are no elements. */
const membersOf = (element: Copied): Copied[] => {
  const members = element.objects ?? element._objects;
  return Array.isArray(members) ? members.filter((member) => member?.type) : [];
};

/**
 * Makes copies into elements of their own, in place: new ids at every depth, links between copied elements (masks,
 * followed texts, tables with their words, frames of one collage, parts of one template) lead to the copies, and a photo copied without its
 * frame keeps its cut-out but no longer belongs to that frame. Takes stored records and live objects; answers what it was given.
 */
export function freshIds<Element extends object>(copies: Element[]): Element[] {
  const renamed = new Map<unknown, string>();
  const sets = new Map<unknown, string>();
  const renew = (map: Map<unknown, string>, old: unknown): string => {
    if (!map.has(old)) map.set(old, mongoObjectId());
    return map.get(old)!;
  };
  const rename = (element: Copied): void => {
    element.id = element.id ? renew(renamed, element.id) : mongoObjectId();
    membersOf(element).forEach(rename);
  };
  const relink = (element: Copied): void => {
    if (renamed.has(element.qtvFlowObjectId)) element.qtvFlowObjectId = renamed.get(element.qtvFlowObjectId);
    const collage = element.qtvCollage as Collage | undefined;
    if (collage?.set) element.qtvCollage = { ...collage, set: renew(sets, collage.set) };
    const part = element.qtvStyles?.part as { template: string } | undefined;
    if (part)
      element.qtvStyles = { ...element.qtvStyles, part: { ...part, template: renew(sets, part.template) } };
    const table = element.qtvTable as Table | undefined;
    if (Array.isArray(table?.words))
      element.qtvTable = { ...table, words: relinkWords(table.words, renamed) };
    if (element.clipPath) relinkClip(element.clipPath as Copied, renamed);
    membersOf(element).forEach(relink);
  };
  copies.forEach(rename);
  copies.forEach(relink);
  return copies;
}

/** A table copied without its words has empty cells. */
const relinkWords = (
  words: NonNullable<Table['words']>,
  renamed: ReadonlyMap<unknown, string>,
): NonNullable<Table['words']> =>
  words.flatMap((cell) => (renamed.has(cell?.id) ? [{ ...cell, id: renamed.get(cell.id)! }] : []));

/** A cut-out names its frame by `id`, or by the text that the frame repeats. */
function relinkClip(clip: Copied, renamed: ReadonlyMap<unknown, string>): void {
  if (renamed.has(clip.qtvFlowObjectId)) clip.qtvFlowObjectId = renamed.get(clip.qtvFlowObjectId);
  else if (clip.qtvFlowObjectId) clip.qtvFlowObjectId = undefined;
  if (clip.id) clip.id = renamed.get(clip.id) ?? mongoObjectId();
}
