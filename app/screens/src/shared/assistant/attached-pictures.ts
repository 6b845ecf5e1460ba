import { blobWithoutNotes } from '@vantelle/design-format/notes/without-notes';
import { ATTACHED, NOT_ATTACHED } from '@vantelle/host-bridge';

const TYPES = Object.keys(ATTACHED.endings);

/** The longer side of the copy that stays in the conversation. */
const SMALL_PX = 1024;

export const PICTURE_TYPES = TYPES.join();

export interface AttachedPicture {
  /** The picture as it goes to the assistant, a data URL as all here. */
  url: string;
  /** The copy that is kept. */
  small: string;
}

const urlOf = (blob: Blob): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error as Error);
    reader.readAsDataURL(blob);
  });

async function smaller(file: Blob): Promise<Blob> {
  const bitmap = await createImageBitmap(file);
  const scale = Math.min(1, SMALL_PX / Math.max(bitmap.width, bitmap.height, 1));
  const [width, height] = [bitmap.width, bitmap.height].map((side) => Math.max(1, Math.round(side * scale)));
  const canvas = new OffscreenCanvas(width!, height!);
  canvas.getContext('2d')!.drawImage(bitmap, 0, 0, width!, height!);
  bitmap.close();
  return canvas.convertToBlob({ type: 'image/webp', quality: 0.85 });
}

/** Null for a file that is called a picture and can't be read as one, and for one that has gone meanwhile. */
async function readOne(file: File): Promise<AttachedPicture | null> {
  try {
    // It leaves the computer, and where a photo was taken is nobody's business there.
    const picture = await blobWithoutNotes(file);
    return { url: await urlOf(picture), small: await urlOf(await smaller(picture)) };
  } catch {
    return null;
  }
}

/** Reads files for a message that has so many pictures already. `trouble` says why some of them stayed out. */
export async function readPictures(
  files: readonly File[],
  already: number,
): Promise<{ added: AttachedPicture[]; trouble: string }> {
  const known = files.filter(({ type }) => TYPES.includes(type));
  const fitting = known.filter(({ size }) => size <= ATTACHED.bytes);
  const room = ATTACHED.most - already;
  const taken = fitting.slice(0, room);
  const read = await Promise.all(taken.map(readOne));
  const unread = taken.filter((_, index) => !read[index]).map(({ name }) => name);
  const troubles = [
    unread.length && `${unread.join(', ')} can’t be read as a picture. Save it as JPEG and attach that.`,
    fitting.length > room && NOT_ATTACHED.tooMany,
    fitting.length < known.length && NOT_ATTACHED.tooBig,
    known.length < files.length && NOT_ATTACHED.ofOtherKind,
  ];
  return { added: read.filter((one) => one !== null), trouble: troubles.filter(Boolean).join(' ') };
}

/** The pictures of a message with further ones, as far as there is room. */
export const withPictures = (
  pictures: readonly AttachedPicture[],
  added: readonly AttachedPicture[],
): AttachedPicture[] => [...pictures, ...added].slice(0, ATTACHED.most);

export const isFull = (pictures: readonly AttachedPicture[]): boolean => pictures.length >= ATTACHED.most;
