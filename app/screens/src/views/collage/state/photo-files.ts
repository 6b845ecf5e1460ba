import { freshId } from '@vantelle/design-format/documents/fresh-id';
import type { CollageMedia } from '@vantelle/design-format/collage/index';
import { allRefused } from '@vantelle/design-format/files/unreadable-file';
import { ipcMessage, type PlatformBridge, type RefusedFile, type StoredFile } from '@vantelle/host-bridge';
import { pictureSize } from '../../../services/media/media-facts.ts';
import { pictureKindOf } from '../../../services/media/picture-kind.ts';

/** A stored picture as a photo of the collage. */
export const photoOf = async ({ ref, url, name }: Omit<StoredFile, 'mime'>): Promise<CollageMedia> => ({
  id: freshId('photo'),
  ref,
  ...(name && { name }),
  ...(await pictureSize(url)),
});

/** The host reads a file from the disk; one that lies nowhere there, such as a picture of a web page, is handed to it. */
async function stored(
  { addPictureFiles, addAssetBytes }: PlatformBridge,
  designId: string,
  file: File,
): Promise<Pick<StoredFile, 'ref' | 'url'>> {
  const answer = await addPictureFiles?.(designId, [file]);
  if (answer?.refused[0]) throw new Error(answer.refused[0].why);
  if (answer?.files[0]) return answer.files[0];
  const bytes = new Uint8Array(await file.arrayBuffer());
  return addAssetBytes!(designId, bytes, (await pictureKindOf(file)) ?? '', file.name);
}

/** Stores a dropped file as a photo of the collage. The library may keep it turned, so only what it keeps tells the size. */
export const storePhoto = async (
  platform: PlatformBridge,
  designId: string,
  file: File,
): Promise<CollageMedia> => photoOf({ ...(await stored(platform, designId, file)), name: file.name });

/** A photo that has come, or why it didn't. */
export type Arrival = { photo: CollageMedia } | { refused: RefusedFile };

/** How many files are on their way at once: reading one and storing another take turns. */
const AT_ONCE = 3;

/** Works on several files at once and hands the photos on in the order of the files. */
export async function* arriving<File extends { name: string }>(
  files: readonly File[],
  store: (file: File) => Promise<CollageMedia>,
): AsyncGenerator<Arrival> {
  const begin = (file: File): Promise<Arrival> =>
    store(file).then(
      (photo) => ({ photo }),
      (failure: unknown) => ({ refused: { name: file.name, why: ipcMessage(failure) } }),
    );
  const coming: Promise<Arrival>[] = [];
  for (const file of files) {
    coming.push(begin(file));
    if (coming.length === AT_ONCE) yield await coming.shift()!;
  }
  for (const arrival of coming) yield await arrival;
}

/** What there is to say of files that didn't come. */
export function problemWords(refused: readonly RefusedFile[]): string {
  if (!refused.length) return '';
  const words = allRefused(refused).replace(/[^.!?]$/, '$&.');
  return refused.length > 1 ? `${refused.length} photos were not added. ${words}` : words;
}
