import fs from 'node:fs/promises';

/** A drawing may begin after a long preamble. */
const HEAD_BYTES = 64 * 1024;

const SIGNATURES: readonly [kind: string, form: RegExp][] = [
  ['png', /^\x89PNG\r\n/],
  ['jpg', /^\xFF\xD8\xFF/],
  ['gif', /^GIF8[79]a/],
  ['webp', /^RIFF[^]{4}WEBP/],
];

const COMMENT = /<!--[^]*?-->/g;
/** After declarations and a document type, which may hold a list of its own, stands the drawing. */
const DRAWING = /^(?:\xEF\xBB\xBF)?\s*(?:(?:<[?!][^>]*>|\]>)\s*)*<(?:\w+:)?svg[\s>]/i;

/** What a picture's content is, as an extension, whatever its file is called; null for anything but a picture. */
export async function pictureKind(file: string): Promise<string | null> {
  await using handle = await fs.open(file);
  const { buffer, bytesRead } = await handle.read(Buffer.alloc(HEAD_BYTES), 0, HEAD_BYTES, 0);
  return kindOfBytes(buffer.subarray(0, bytesRead));
}

/** The same for a picture in memory. */
export function kindOfBytes(bytes: Buffer): string | null {
  const head = bytes.toString('latin1', 0, HEAD_BYTES);
  const [kind] = SIGNATURES.find(([, form]) => form.test(head)) ?? [];
  return kind ?? (DRAWING.test(head.replace(COMMENT, '')) ? 'svg' : null);
}
