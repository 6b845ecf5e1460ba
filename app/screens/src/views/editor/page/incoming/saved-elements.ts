import { patternFillOf, type ElementRecord, type SceneObject } from '@vantelle/canvas-engine';
import { CanvasHelper } from '@vantelle/canvas-engine/canvas-helper';
import { StaticCanvas } from '@vantelle/canvas-engine/scene';
import { hasPicture, KEPT_TYPES } from '@vantelle/design-format/templates/kept-elements';
import { groupMembers } from '../paint/element-fill.ts';
import type { PixelSize } from '../../../../services/open-work/page-edits.ts';

/** Elements of a page that are kept, to be put on others. */
export interface SavedElements {
  /** Bottom first; placed from the top left corner of the box around them. */
  objects: ElementRecord[];
  size: PixelSize;
  /** The page that they were taken from. */
  page: PixelSize;
}

export interface CapturedElements extends SavedElements {
  /** A PNG data address. */
  thumbnail: string;
  /** How many of the chosen elements can't be kept. */
  leftOut: number;
}

/** Whether an element can be kept: texts and shapes without a picture. With `patterns`, also fills drawn by their own settings. */
export function keepable(element: SceneObject | null | undefined, patterns = false): boolean {
  if (!element || element.id === 'printAreaRect') return false;
  if (hasPicture(element.stroke)) return false;
  if (hasPicture(element.fill) && !(patterns && patternFillOf(element))) return false;
  if (element.type !== 'group') return KEPT_TYPES.has(element.type);
  return groupMembers(element).every((member) => keepable(member, patterns));
}

type Styles = Record<string, Record<string, { fontFamily?: string }>>;

const lettersOf = ({ styles }: ElementRecord): { fontFamily?: string }[] =>
  Object.values((styles ?? {}) as Styles).flatMap((line) => Object.values(line));

const withMembers = (record: ElementRecord): ElementRecord[] => [
  record,
  ...(record.objects ?? []).flatMap(withMembers),
];

/** Everything in these records that names a font family. */
const fontUsers = (records: readonly ElementRecord[]): { fontFamily?: string }[] =>
  records
    .flatMap(withMembers)
    .flatMap((record) => [record as { fontFamily?: string }, ...lettersOf(record)])
    .filter(({ fontFamily }) => fontFamily);

export const familiesIn = (records: readonly ElementRecord[]): string[] => [
  ...new Set(fontUsers(records).map(({ fontFamily }) => fontFamily!)),
];

/** Gives texts another family in place of those that can't be had, in place. */
export function replaceFamilies(
  records: readonly ElementRecord[],
  missing: ReadonlySet<string>,
  family: string,
): void {
  for (const user of fontUsers(records)) if (missing.has(user.fontFamily!)) user.fontFamily = family;
}

const SIDE = 320;
const ROOM = 288;

/** Colours brighter than this can't be seen on white. */
const PALE = 225;

function isPale(fill: string): boolean {
  const digits = /^#([\da-f]{6})/i.exec(fill)?.[1];
  if (!digits) return false;
  const [red, green, blue] = [0, 2, 4].map((at) => parseInt(digits.slice(at, at + 2), 16));
  return 0.3 * red! + 0.59 * green! + 0.11 * blue! > PALE;
}

/** A small picture of kept elements, on a ground on which they can be seen, as a PNG data address. */
export async function pictureOf(objects: readonly ElementRecord[], size: PixelSize): Promise<string> {
  const fills = objects.map(({ fill }) => fill).filter((fill) => typeof fill === 'string');
  const sheet = new StaticCanvas(undefined, {
    width: SIDE,
    height: SIDE,
    enableRetinaScaling: false,
    backgroundColor: fills.length && fills.every(isPale) ? '#2a2f36' : '#ffffff',
  });
  try {
    const scale = Math.min(ROOM / size.width, ROOM / size.height);
    const margin = (side: number): number => (SIDE - side * scale) / 2;
    sheet.setViewportTransform([scale, 0, 0, scale, margin(size.width), margin(size.height)]);
    sheet.add(...(await CanvasHelper.makeObjects(structuredClone([...objects]))));
    sheet.renderAll();
    return sheet.toDataURL({ format: 'png', multiplier: 1 });
  } finally {
    await sheet.dispose();
  }
}
