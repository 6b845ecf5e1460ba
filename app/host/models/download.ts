import { createHash } from 'node:crypto';

export interface PublishedFile {
  name: string;
  bytes: number;
  sha256: string;
}

/** Fetches a file whole and hands it on only when it is the very one that was published. */
export async function download(
  folder: string,
  { name, bytes: size, sha256 }: PublishedFile,
): Promise<Buffer> {
  const answer = await fetch(folder + name);
  if (!answer.ok) throw new Error(`${name}: the server answered ${answer.status}`);
  const parts: Uint8Array[] = [];
  let length = 0;
  for await (const part of answer.body ?? []) {
    parts.push(part);
    length += part.length;
    if (length > size) break; // it can't be the right one any more
  }
  if (length !== size) throw new Error(`${name}: ${length} bytes, expected ${size}`);
  const bytes = Buffer.concat(parts);
  if (createHash('sha256').update(bytes).digest('hex') !== sha256) {
    throw new Error(`${name}: the file is not the one expected`);
  }
  return bytes;
}
