import fs from 'node:fs/promises';

/** The size of a part and its name, then the size again where it takes eight bytes. */
const HEAD = 16;
const TO_THE_END = 0;
const IN_EIGHT_BYTES = 1;
/** More than any clip begins with. */
const MOST_PARTS = 10_000;

/**
 * How much there is of an MP4 or QuickTime clip. Without its index none of it can be played, and cameras write that last.
 * Files of another form count as whole.
 */
export async function clipParts(file: string): Promise<{ isWhole: boolean; hasIndex: boolean }> {
  await using handle = await fs.open(file);
  const { size: end } = await handle.stat();
  const head = Buffer.alloc(HEAD);
  let [at, hasIndex, hasPictures] = [0, false, false];
  for (let part = 0; part < MOST_PARTS && at + 8 <= end; part++) {
    await handle.read(head, 0, HEAD, at);
    const short = head.readUInt32BE(0);
    const name = head.toString('latin1', 4, 8);
    if (!/^[\w ]{4}$/.test(name)) break;
    if (short === TO_THE_END) at = end;
    else at += Math.max(8, short === IN_EIGHT_BYTES ? Number(head.readBigUInt64BE(8)) : short);
    hasIndex ||= name === 'moov' && at <= end;
    hasPictures ||= name === 'mdat';
  }
  return { isWhole: !hasPictures || (hasIndex && at <= end), hasIndex };
}
