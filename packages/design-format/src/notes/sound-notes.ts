import { type Edit, lettersOf, type Source, viewOf } from './edits.ts';

const HEAD = 10;

/** In MP3 and AAC files: programs write tags before the sound and, in two forms, behind it. */
export async function soundNotes(file: Source): Promise<Edit[]> {
  let start = 0;
  for (;;) {
    const head = await file.read(start, Math.min(start + HEAD, file.size));
    if (head.length < HEAD || lettersOf(head.subarray(0, 3)) !== 'ID3') break;
    const length = head.subarray(6).reduce((sum, part) => sum * 128 + (part & 127), 0);
    start += HEAD + length + (head[5]! & 16 ? HEAD : 0);
  }
  let end = file.size;
  const behind = async (length: number): Promise<Uint8Array> => file.read(Math.max(start, end - length), end);
  if (lettersOf((await behind(128)).subarray(0, 3)) === 'TAG') end -= 128;
  const foot = await behind(32);
  if (lettersOf(foot.subarray(0, 8)) === 'APETAGEX' && foot.length === 32) {
    const hasHead = foot[23]! >= 128;
    end -= viewOf(foot).getUint32(12, true) + (hasHead ? 32 : 0);
  }
  if (start >= end) return [];
  const edits: Edit[] = [];
  if (start > 0) edits.push({ from: 0, to: start });
  if (end < file.size) edits.push({ from: end, to: file.size });
  return edits;
}
