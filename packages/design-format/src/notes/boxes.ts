import { bytesOf, type Edits, lettersOf, viewOf } from './edits.ts';
import type { Source } from './source.ts';

/** A part of a file in the form of MP4, which clips, sounds and some photos have. */
export interface Box {
  type: string;
  at: number;
  /** Where its content begins. */
  start: number;
  end: number;
}

export type Place = Pick<Box, 'start' | 'end'>;

/** The boxes of a stretch. The last one of a file that was cut off ends with it. */
export async function* boxesIn(file: Source, { start, end: most }: Place): AsyncGenerator<Box> {
  for (let at = start; at + 8 <= most;) {
    const head = await file.read(at, Math.min(at + 16, most));
    const size = viewOf(head).getUint32(0);
    const isLong = size === 1 && head.length === 16;
    const length = isLong ? Number(viewOf(head).getBigUint64(8)) : size || most - at;
    const content = at + (isLong ? 16 : 8);
    if (at + length < content) break;
    const end = Math.min(at + length, most);
    yield { type: lettersOf(head.subarray(4, 8)), at, start: content, end };
    at = end;
  }
}

/** A box within boxes, each the first of its type; undefined where there is none. */
export async function boxAt(file: Source, within: Place, ...way: string[]): Promise<Box | undefined> {
  const [next, ...rest] = way;
  for await (const box of boxesIn(file, within))
    if (box.type === next) return rest.length ? boxAt(file, box, ...rest) : box;
  return undefined;
}

/** What a box is called that every program passes over. */
const NOTHING = bytesOf('free');

export function empty(edits: Edits, { at, start, end }: Box): void {
  edits.mark(at + 4, at + 8, NOTHING);
  edits.blank(start, end);
}
