import { fromBase64, toBase64 } from './base64.ts';
import { clipNotes } from './clip-notes.ts';
import { withoutDrawingNotes } from './drawing-notes.ts';
import { type Edit, edited, editedBlob, lettersOf, settled } from './edits.ts';
import { losslessNotes } from './lossless-notes.ts';
import { gifNotes, jpegNotes, pngNotes } from './photo-notes.ts';
import { oggNotes } from './ogg-notes.ts';
import { longSoundNotes, riffNotes } from './riff-notes.ts';
import { soundNotes } from './sound-notes.ts';
import { inBlob, inMemory, type Source } from './source.ts';
import { stillNotes } from './still-notes.ts';
import { webClipNotes } from './web-clip-notes.ts';

const whole =
  (notes: (bytes: Uint8Array<ArrayBuffer>) => Edit[] | Promise<Edit[]>) =>
  async (file: Source): Promise<Edit[]> =>
    notes(await file.read(0, file.size));

/** Kinds of files by their first letters: their names may be wrong. */
const KINDS: readonly [RegExp, (file: Source) => Promise<Edit[]>][] = [
  [/^\xff\xd8/, whole(jpegNotes)],
  [/^\x89PNG/, whole(pngNotes)],
  [/^GIF8/, whole(gifNotes)],
  [/^(?:RIFF....WEBP|RIF[FX]....WAVE)/s, riffNotes],
  [/^(?:RF|BW)64....WAVE/s, longSoundNotes],
  [/^....ftyp(?:avi[fs]|mif1|msf1|he[iv][a-z])/s, stillNotes],
  [/^....(?:ftyp|styp|moov|mdat|wide|free|skip|uuid)/s, clipNotes],
  [/^OggS/, oggNotes],
  [/^fLaC/, losslessNotes],
  [/^.E\xdf\xa3/s, webClipNotes],
  [/^(?:\xef\xbb\xbf|\xff\xfe|\xfe\xff)?[\s\0]*</, drawingNotes],
  [/^(?:ID3|\xff[\xe0-\xff])/, soundNotes],
];

/** How files begin whose letters have a form that they needn't declare. */
const LETTERS: readonly [RegExp, string][] = [
  [/^ï»¿/, 'utf-8'],
  [/^(?:ÿþ|<\0)/, 'utf-16le'],
  [/^(?:þÿ|\0<)/, 'utf-16be'],
];

/** Reads a drawing's letters as browsers do, by its first ones. */
function decoderFor(start: string): TextDecoder {
  const [, known] = LETTERS.find(([form]) => form.test(start)) ?? [];
  const [, declared = 'utf-8'] = /^[^<]*<\?xml[^>]*\sencoding=["']([\w-]+)/.exec(start) ?? [];
  // Whoever can read this in letters of one byte has no others, though some programs say so.
  const label = known ?? declared.replace(/^utf-?16.*/i, 'utf-8');
  try {
    return new TextDecoder(label);
  } catch {
    return new TextDecoder('utf-8', { fatal: true });
  }
}

async function drawingNotes(file: Source): Promise<Edit[]> {
  const bytes = await file.read(0, file.size);
  const text = decoderFor(lettersOf(bytes.subarray(0, 200))).decode(bytes);
  const cleaned = await withoutDrawingNotes(
    text,
    (address) => addressWithoutNotes(address, file.work.depth + 1),
    file.work,
  );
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
 * `depth` is how many other files it lies in.
 */
export async function withoutNotes(
  file: Uint8Array<ArrayBuffer>,
  depth = 0,
): Promise<Uint8Array<ArrayBuffer>> {
  const edits = settled(await notesOf(inMemory(file, depth)), file.length);
  return edits.length ? edited(file, edits) : file;
}

/** The same for a file that may be too large for memory. */
export async function blobWithoutNotes(file: Blob): Promise<Blob> {
  const edits = settled(await notesOf(inBlob(file)), file.size);
  return edits.length ? editedBlob(file, edits) : file;
}

/** Drawings hold photos, and now and then drawings with photos. Some are made so that they hold each other without end. */
const DEEPEST = 6;

/** The same for a file that is written into an address, such as "data:image/jpeg;base64,…". */
export async function addressWithoutNotes(address: string, depth = 0): Promise<string> {
  const comma = address.indexOf(',');
  const head = address.slice(0, comma);
  const isBase64 = /;base64\s*$/i.test(head);
  if (depth > DEEPEST || !/^\s*data:/i.test(head) || (!isBase64 && !head.includes('svg'))) return address;
  try {
    // A percent sign that escapes nothing, as in width="50%", stands for itself.
    const content = decodeURIComponent(address.slice(comma + 1).replace(/%(?![0-9a-f]{2})/gi, '%25'));
    const bytes = isBase64 ? fromBase64(content) : new TextEncoder().encode(content);
    const cleaned = await withoutNotes(bytes, depth);
    return cleaned === bytes ? address : `${isBase64 ? head : `${head};base64`},${toBase64(cleaned)}`;
  } catch {
    return address;
  }
}
