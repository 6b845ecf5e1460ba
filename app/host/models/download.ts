import { createHash } from 'node:crypto';

export interface PublishedFile {
  name: string;
  bytes: number;
  sha256: string;
}

const unreachable = (): never => {
  throw new Error('the download didn’t come through. Check your internet connection and try again.');
};

/** What an answer brings; one that is larger than it may be isn't read to its end. */
async function bytesOf({ body }: Response, most: number): Promise<Buffer> {
  const parts: Uint8Array[] = [];
  let length = 0;
  for await (const part of body ?? []) {
    parts.push(part);
    length += part.length;
    if (length > most) break;
  }
  return Buffer.concat(parts);
}

/** Fetches a file whole and hands it on only when it is the very one that was published. */
export async function download(
  folder: string,
  { name, bytes: size, sha256 }: PublishedFile,
): Promise<Buffer> {
  const answer = await fetch(folder + name).catch(unreachable);
  if (!answer.ok) throw new Error(`${name}: the server answered ${answer.status}`);
  const bytes = await bytesOf(answer, size).catch(unreachable);
  if (bytes.length !== size) throw new Error(`${name}: ${bytes.length} bytes, expected ${size}`);
  if (createHash('sha256').update(bytes).digest('hex') !== sha256) {
    throw new Error(`${name}: the file is not the one expected`);
  }
  return bytes;
}
