import { clipNotes } from './clip-notes.ts';
import { withoutDrawingNotes } from './drawing-notes.ts';
import { type Edit, joined, lettersOf, partsAfter, type Source } from './edits.ts';
import { gifNotes, jpegNotes, pngNotes } from './photo-notes.ts';
import { oggNotes } from './ogg-notes.ts';
import { riffNotes } from './riff-notes.ts';
import { soundNotes } from './sound-notes.ts';
import { stillNotes } from './still-notes.ts';
import { webClipNotes } from './web-clip-notes.ts';

const whole =
  (notes: (bytes: Uint8Array<ArrayBuffer>) => Edit[]) =>
  async (file: Source): Promise<Edit[]> =>
    notes(await file.read(0, file.size));

/** Kinds of files by their first letters: their names may be wrong. */
const KINDS: readonly [RegExp, (file: Source) => Promise<Edit[]>][] = [
  [/^\xff\xd8/, whole(jpegNotes)],
  [/^\x89PNG/, whole(pngNotes)],
  [/^GIF8/, whole(gifNotes)],
  [/^RIFF....(?:WEBP|WAVE)/s, riffNotes],
  [/^....ftyp(?:avi[fs]|mif1|msf1|he[iv][a-z])/s, stillNotes],
  [/^....(?:ftyp|moov|mdat|wide|free|skip)/s, clipNotes],
  [/^OggS/, oggNotes],
  [/^.E\xdf\xa3/s, webClipNotes],
  [/^(?:\xef\xbb\xbf|\xff\xfe|\xfe\xff)?[\s\0]*</, drawingNotes],
  [/^(?:ID3|\xff[\xe0-\xff])/, soundNotes],
];

async function drawingNotes(file: Source): Promise<Edit[]> {
  const bytes = await file.read(0, file.size);
  const start = lettersOf(bytes.subarray(0, 200));
  const [, declared] = /^[^<]*<\?xml[^>]*\sencoding=["']([\w-]+)/.exec(start) ?? [];
  const marked = { ÿþ: 'utf-16le', þÿ: 'utf-16be' }[start.slice(0, 2)];
  const text = new TextDecoder(marked ?? declared).decode(bytes);
  const cleaned = await withoutDrawingNotes(text, addressWithoutNotes);
  if (cleaned === text) return [];
  // It is written in the letters that every program reads.
  const written = cleaned.replace(/^(<\?xml[^>]*?)\sencoding=["'][\w-]+["']/, '$1');
  return [{ from: 0, to: file.size, by: new TextEncoder().encode(written) }];
}

async function notesOf(file: Source): Promise<Edit[]> {
  const start = lettersOf(await file.read(0, Math.min(16, file.size)));
  const [, find] = KINDS.find(([form]) => form.test(start)) ?? [];
  // One that ends in the middle of its lists stays as it is. Nothing can open it.
  return (await find?.(file).catch(() => [])) ?? [];
}

/**
 * A file as it may leave the computer: without what cameras, phones and programs note in it, such as the place and the
 * person, and without the film behind a photo. It looks and sounds the same. The very same bytes when there is nothing.
 */
export async function withoutNotes(file: Uint8Array<ArrayBuffer>): Promise<Uint8Array<ArrayBuffer>> {
  const edits = await notesOf({ size: file.length, read: async (from, to) => file.subarray(from, to) });
  if (!edits.length) return file;
  return joined(partsAfter(edits, file.length, (from, to) => file.subarray(from, to)));
}

/** The same for a file that may be too large for memory. */
export async function blobWithoutNotes(file: Blob): Promise<Blob> {
  const read = async (from: number, to: number) => new Uint8Array(await file.slice(from, to).arrayBuffer());
  const edits = await notesOf({ size: file.size, read });
  return edits.length
    ? new Blob(
        partsAfter<BlobPart>(edits, file.size, (from, to) => file.slice(from, to)),
        { type: file.type },
      )
    : file;
}

const PIECE = 0x8000;

/** The same for a file that is written into an address, such as "data:image/jpeg;base64,…". */
export async function addressWithoutNotes(address: string): Promise<string> {
  const comma = address.indexOf(',');
  const head = address.slice(0, comma);
  const isBase64 = /;base64\s*$/i.test(head);
  if (!/^\s*data:/i.test(head) || (!isBase64 && !head.includes('svg'))) return address;
  try {
    // A percent sign that escapes nothing, as in width="50%", stands for itself.
    const content = decodeURIComponent(address.slice(comma + 1).replace(/%(?![0-9a-f]{2})/gi, '%25'));
    const letters = isBase64 ? atob(content) : content;
    const bytes = isBase64 ? new Uint8Array(letters.length) : new TextEncoder().encode(letters);
    for (let at = 0; isBase64 && at < letters.length; at++) bytes[at] = letters.charCodeAt(at);
    const cleaned = await withoutNotes(bytes);
    if (cleaned === bytes) return address;
    let written = '';
    for (let at = 0; at < cleaned.length; at += PIECE)
      written += String.fromCharCode(...cleaned.subarray(at, at + PIECE));
    return `${isBase64 ? head : `${head};base64`},${btoa(written)}`;
  } catch {
    return address;
  }
}
