/** Bytes that are fetched at once. */
const BLOCK = 512 * 1024;

/** Blocks of all files together that are kept. A clip's pictures and its sound lie side by side. */
const MOST_BLOCKS = 96;

interface Block {
  bytes: Uint8Array;
  /** Of the whole file. */
  size: number;
}

async function fetchBlock(url: string, index: number): Promise<Block> {
  const from = index * BLOCK;
  const until = (index + 1) * BLOCK;
  const answer = await fetch(url, { headers: { range: `bytes=${from}-${until - 1}` } });
  if (!answer.ok) throw new Error('The file is gone.');
  const bytes = new Uint8Array(await answer.arrayBuffer());
  // Some addresses can only be read whole.
  if (answer.status !== 206) return { bytes: bytes.subarray(from, until), size: bytes.length };
  return { bytes, size: Number(answer.headers.get('content-range')?.split('/')[1]) };
}

/** The one that was used last comes last. */
const blocks = new Map<string, Promise<Block>>();

function blockOf(url: string, index: number): Promise<Block> {
  const key = `${index} ${url}`;
  const block = blocks.get(key) ?? fetchBlock(url, index);
  blocks.delete(key);
  blocks.set(key, block);
  block.catch(() => blocks.delete(key));
  for (const oldest of [...blocks.keys()].slice(0, -MOST_BLOCKS)) blocks.delete(oldest);
  return block;
}

export const sizeOfFile = async (url: string): Promise<number> => (await blockOf(url, 0)).size;

/** A part of a file. No part keeps its connection: a browser has six, and pictures need them, too. */
export async function readFile(url: string, start: number, end: number): Promise<Uint8Array> {
  const first = Math.floor(start / BLOCK);
  const last = Math.floor((end - 1) / BLOCK);
  const read = await Promise.all(
    Array.from({ length: last - first + 1 }, (_, index) => blockOf(url, first + index)),
  );
  // Files are read onwards.
  if ((last + 1) * BLOCK < read[0]!.size) blockOf(url, last + 1).catch(() => {});
  if (read.length === 1) return read[0]!.bytes.subarray(start - first * BLOCK, end - first * BLOCK);
  const whole = new Uint8Array(end - start);
  for (const [index, { bytes }] of read.entries()) {
    const from = (first + index) * BLOCK;
    whole.set(bytes.subarray(Math.max(0, start - from), end - from), Math.max(0, from - start));
  }
  return whole;
}
