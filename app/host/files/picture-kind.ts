import fs from 'node:fs/promises';

/** A drawing may begin after a long preamble. */
const HEAD_BYTES = 64 * 1024;

const SIGNATURES: readonly [kind: string, form: RegExp][] = [
  ['png', /^\x89PNG\r\n/],
  ['jpg', /^\xFF\xD8\xFF/],
  ['gif', /^GIF8[79]a/],
  ['webp', /^RIFF[^]{4}WEBP/],
];

/** Pictures that people have and no page shows. */
const STRANGE: readonly [kind: string, form: RegExp][] = [
  ['heic', /^[^]{4}ftyp(?:hei|hev|mif1|msf1)/],
  ['avif', /^[^]{4}ftypavi/],
  ['tiff', /^(?:II\*\0|MM\0\*)/],
  ['psd', /^8BPS/],
];

const COMMENT = /<!--[^]*?-->/g;
/** After declarations and a document type, which may hold a list of its own, stands the drawing. */
const DRAWING = /^(?:\xEF\xBB\xBF)?\s*(?:(?:<[?!][^>]*>|\]>)\s*)*<(?:\w+:)?svg[\s>]/i;

/** The parts with which MP4 and QuickTime files begin. */
const CLIP_PARTS = new Set(['ftyp', 'moov', 'mdat', 'wide', 'free', 'skip', 'pnot']);
const WEBM = '1a45dfa3';

/** As much of a file's beginning as tells its kind. */
export async function headOf(file: string): Promise<Buffer> {
  await using handle = await fs.open(file);
  const { buffer, bytesRead } = await handle.read(Buffer.alloc(HEAD_BYTES), 0, HEAD_BYTES, 0);
  return buffer.subarray(0, bytesRead);
}

/** Some programs write drawings with two bytes a letter, and say so first. */
const WIDE_LETTERS: readonly [mark: string, encoding: string][] = [
  ['fffe', 'utf-16le'],
  ['feff', 'utf-16be'],
];

/** The text of a drawing as everything here reads it. */
export function inUtf8(bytes: Buffer): Buffer {
  const [, encoding] = WIDE_LETTERS.find(([mark]) => bytes.toString('hex', 0, 2) === mark) ?? [];
  if (!encoding) return bytes;
  const text = new TextDecoder(encoding).decode(bytes);
  return Buffer.from(text.replace(/^(\s*<\?xml[^>]*?)\s+encoding\s*=\s*(?:"[^"]*"|'[^']*')/, '$1'));
}

/** What a picture's content is, as an extension, whatever its file is called; null for anything but a picture. */
export function pictureKind(bytes: Buffer): string | null {
  const head = inUtf8(bytes.subarray(0, HEAD_BYTES)).toString('latin1');
  const [kind] = SIGNATURES.find(([, form]) => form.test(head)) ?? [];
  return kind ?? (DRAWING.test(head.replace(COMMENT, '')) ? 'svg' : null);
}

/** What kind of picture this is that no page shows, as an extension. */
export const strangePicture = (bytes: Buffer): string | undefined =>
  STRANGE.find(([, form]) => form.test(bytes.toString('latin1', 0, 12)))?.[0];

/** How sounds begin: with a container, with notes about the song, or at once with a frame of MPEG sound, after whatever. */
const SOUND = /^(?:ID3|OggS|fLaC|ADIF|RIFF[^]{4}WAVE|[^]{4}ftyp)|\xFF[\xE2-\xE5\xF0-\xF5\xF8-\xFD]/;

/** Whether this is the beginning of a sound. Browsers make noise of WAV sounds with their numbers the other way round. */
export function isSound(bytes: Buffer): boolean {
  const head = bytes.toString('latin1', 0, HEAD_BYTES);
  return !head.startsWith('RIFX') && SOUND.test(head);
}

/** Whether this is the content of an MP4, QuickTime or WebM file. */
export const isClip = (bytes: Buffer): boolean =>
  CLIP_PARTS.has(bytes.toString('latin1', 4, 8)) || bytes.toString('hex', 0, 4) === WEBM;
