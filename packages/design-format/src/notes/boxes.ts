import { type Edit, bytesOf, lettersOf, type Source, viewOf } from './edits.ts';

/** A part of a file in the form of MP4, which clips, sounds and some photos have. */
export interface Box {
  type: string;
  at: number;
  /** Where its content begins. */
  start: number;
  end: number;
}

/** The boxes of a stretch. The last one of a file that was cut off ends with it. */
export async function boxesIn(
  file: Source,
  { start, end: most }: Pick<Box, 'start' | 'end'>,
): Promise<Box[]> {
  const boxes: Box[] = [];
  for (let at = start; at + 8 <= most;) {
    const head = await file.read(at, Math.min(at + 16, most));
    const size = viewOf(head).getUint32(0);
    const isLong = size === 1 && head.length === 16;
    const length = isLong ? Number(viewOf(head).getBigUint64(8)) : size || most - at;
    const content = at + (isLong ? 16 : 8);
    if (at + length < content) break;
    const end = Math.min(at + length, most);
    boxes.push({ type: lettersOf(head.subarray(4, 8)), at, start: content, end });
    at = end;
  }
  return boxes;
}

/** What a box is called that every program passes over. */
const NOTHING = bytesOf('free');

/** A stretch with nothing in it. Nothing else moves, since these files list the places of their parts. */
export const blank = (from: number, to: number): Edit => ({ from, to, by: new Uint8Array(to - from) });

export const emptied = ({ at, start, end }: Box): Edit[] => [
  { from: at + 4, to: at + 8, by: NOTHING },
  blank(start, end),
];
