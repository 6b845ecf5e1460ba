import { open, type FileHandle } from 'node:fs/promises';
import type { OutgoingHttpHeaders, ServerResponse } from 'node:http';
import path from 'node:path';
import { pipeline } from 'node:stream/promises';

/** The absolute path that a relative one names inside a root, or undefined when it leaves the root. */
export function pathInside(root: string, relative: string): string | undefined {
  const whole = path.resolve(root);
  const file = path.resolve(whole, relative.replace(/^[/\\]+/, ''));
  return file === whole || file.startsWith(whole.endsWith(path.sep) ? whole : whole + path.sep)
    ? file
    : undefined;
}

const PIECE = 512 * 1024;

interface Range {
  start: number;
  end: number;
}

/** The bytes that a range header asks for, "none" when the file hasn't got them, undefined for the whole file. */
export function readRange(header: string | undefined, size: number): Range | 'none' | undefined {
  const asked = /^bytes=(\d*)-(\d*)$/.exec(header ?? '');
  if (!asked || size === 0) return undefined;
  const [, first, last] = asked;
  if (!first && !last) return undefined;
  const start = first ? Number(first) : Math.max(0, size - Number(last));
  const end = first && last ? Math.min(Number(last), size - 1) : size - 1;
  return start > end || start >= size ? 'none' : { start, end };
}

/** Most files are small, and a stream of its own would cost each of them more than its reading. */
async function send(
  handle: FileHandle,
  start: number,
  length: number,
  response: ServerResponse,
): Promise<void> {
  if (length <= PIECE) {
    const { buffer, bytesRead } = await handle.read(Buffer.allocUnsafe(length), 0, length, start);
    response.end(buffer.subarray(0, bytesRead));
    return;
  }
  const range = { start, end: start + length - 1, highWaterMark: PIECE, autoClose: false };
  await pipeline(handle.createReadStream(range), response);
}

export interface FileRequest {
  range?: string;
  /** The mark of the version that the browser holds already. */
  knownVersion?: string;
  /** The file, where it is open already. It stays open. */
  held?: FileHandle;
}

/** Answers a file, or the part that is asked for, as a stream. False when nothing that can be served is there. */
export async function serveFile(
  file: string,
  { range, knownVersion, held }: FileRequest,
  response: ServerResponse,
  extra: OutgoingHttpHeaders,
): Promise<boolean> {
  const handle = held ?? (await open(file).catch(() => undefined));
  if (!handle) return false;
  try {
    const about = await handle.stat();
    if (!about.isFile()) return false;
    const { size, mtimeMs } = about;
    const version = `"${size}-${mtimeMs}"`;
    const headers: OutgoingHttpHeaders = {
      'accept-ranges': 'bytes',
      'access-control-allow-origin': '*',
      'cache-control': 'no-cache',
      etag: version,
      ...extra,
    };
    const part = readRange(range, size);
    if (part === 'none') {
      response.writeHead(416, { ...headers, 'content-range': `bytes */${size}` }).end();
    } else if (!range && knownVersion === version) {
      response.writeHead(304, headers).end();
    } else {
      const { start, end } = part ?? { start: 0, end: size - 1 };
      if (part) headers['content-range'] = `bytes ${start}-${end}/${size}`;
      response.writeHead(part ? 206 : 200, { ...headers, 'content-length': end - start + 1 });
      await send(handle, start, end - start + 1, response);
    }
    return true;
  } finally {
    if (!held) await handle.close();
  }
}
