import { line } from '../record-fields.ts';
import { isRecord, list, number, positive, record, text, type UnknownRecord } from '../records.ts';
import type { Size } from '../print/print.ts';
import type { TextTemplate } from './text-template.ts';
import type { ElementRecord } from '../types.ts';

export const KEPT_ID = /^[0-9a-f]{24}$/;
export const MOST_KEPT = 200;
export const KEPT_BYTES = 8 * 1024 * 1024;
const NAME_LENGTH = 80;
const PICTURE = /^data:image\/(?:png|jpeg|webp);base64,[A-Za-z0-9+/=]+$/;

/** The types of the elements that people can keep, beside groups of them. */
export const KEPT_TYPES: ReadonlySet<string> = new Set([
  'textbox',
  'i-text',
  'text',
  'curvedText',
  'rect',
  'ellipse',
  'circle',
  'triangle',
  'path',
  'polygon',
  'polyline',
  'line',
]);

/** What people keep: text templates, or elements, which may have patterns. */
export type KeptKind = 'template' | 'element';

/** Elements that were taken from a page, placed from the top left corner of the box around them. */
export interface KeptElements {
  objects: ElementRecord[];
  size: Size;
  /** The page that they were taken from. */
  page: Size;
}

/** A copy of a template of the application's library, which stays when a later version drops that one. */
export interface CopiedTemplate {
  /** Its id there; missing from a copy of the copy, which is the person's own. */
  from?: string;
  template: TextTemplate;
}

/** One thing that a person keeps for other pages. */
export type KeptEntry = (KeptElements | CopiedTemplate) & {
  id: string;
  name: string;
  /** Milliseconds since 1970. */
  createdAt: number;
  /** A picture as a data address. */
  thumbnail: string;
};

/** Whether something is painted with a picture or pattern. */
export const hasPicture = (paint: unknown): boolean => isRecord(paint) && 'source' in paint;

/**
 * Whether an element can be kept: texts and shapes that need no file, since files belong to their design. Among elements, a
 * pattern that is drawn by its own settings may stay.
 */
export function canKeep(element: ElementRecord, kind: KeptKind, isPatterned = false): boolean {
  const { type, fill, stroke, qtvStyles } = element;
  const drawn = isPatterned || (kind === 'element' && isRecord(record(qtvStyles).patternFill));
  if (hasPicture(stroke)) return false;
  if (hasPicture(fill) && !(drawn && PICTURE.test(text(record(fill).source)))) return false;
  if (type !== 'group') return KEPT_TYPES.has(type);
  return list(element.objects).every(
    (member) => isRecord(member) && canKeep(member as ElementRecord, kind, drawn),
  );
}

/** The name of something kept; empty when nothing is left of it. */
export const keptName = (name: unknown): string => line(name, NAME_LENGTH);

const hasSize = (value: unknown): boolean => {
  const { width, height } = record(value);
  return positive(width) !== null && positive(height) !== null;
};

const WHAT_IS_KEPT: Readonly<Record<KeptKind, string>> = {
  template: `A text template holds text and shapes, up to ${MOST_KEPT} of them.`,
  element: `My Elements keep text and shapes, up to ${MOST_KEPT} of them; pictures stay in their design.`,
};

/** Why elements can't be kept, as a sentence for the person; null when they can. */
export function keptProblem(
  { objects, size, page, thumbnail }: UnknownRecord,
  kind: KeptKind,
): string | null {
  const elements = list(objects);
  const fit = elements.every((element) => isRecord(element) && canKeep(element as ElementRecord, kind));
  if (!fit || elements.length < 1 || elements.length > MOST_KEPT) return WHAT_IS_KEPT[kind];
  if (!hasSize(size) || !hasSize(page)) return 'That selection has no size.';
  return PICTURE.test(text(thumbnail)) ? null : `The picture of that ${kind} could not be made.`;
}

function isCopy({ from, template, thumbnail }: UnknownRecord): boolean {
  const { size, elements } = record(template);
  const isWhole = hasSize(size) && Array.isArray(elements) && elements.every(isRecord);
  return isWhole && (from === undefined || typeof from === 'string') && PICTURE.test(text(thumbnail));
}

/** What a file holds that somebody kept. Library folders are passed around, so it is looked at as closely as a new one. */
export function readKept(value: unknown, kind: KeptKind): KeptEntry | null {
  const entry = record(value);
  const { id, template, from, objects, size, page, thumbnail } = entry;
  const isSound = kind === 'template' && template ? isCopy(entry) : keptProblem(entry, kind) === null;
  if (!isSound || !KEPT_ID.test(text(id))) return null;
  const content = template ? { from, template } : { objects, size, page };
  const name = keptName(entry.name) || `My ${kind}`;
  return { id, name, createdAt: number(entry.createdAt), thumbnail, ...content } as KeptEntry;
}
