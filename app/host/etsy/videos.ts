import fs from 'node:fs/promises';
import path from 'node:path';
import { extensionOf } from '@vantelle/design-format/files/file-types';
import { fileNameIn } from '@vantelle/selling/listing/draft-records';
import { IMAGES, VIDEO } from '@vantelle/selling/listing/limits';
import type { VideosChanged } from '@vantelle/host-bridge';
import type { ListingDraft } from '@vantelle/selling/listing/draft';
import { libraryFileIfAny } from '@vantelle/vault/library-file';
import { clipParts } from '../files/clip-parts.ts';
import { headOf, isClip } from '../files/picture-kind.ts';
import { notePictures } from '../mockups/made-pictures.ts';
import type { DesignFacts } from './design-facts.ts';
import type { EtsyFolder } from './etsy-folder.ts';
import { copyWithoutNotes, freeName } from './own-photos.ts';
import type { EtsyServices } from './services.ts';

export async function chooseVideo({ desktop }: EtsyServices['host']): Promise<string | null> {
  const filters = [{ name: 'Videos Etsy takes', extensions: [...VIDEO.extensions] }];
  const chosen = await desktop.dialogs.openFiles({ title: 'Add a listing video', button: 'Add', filters });
  return chosen?.[0] ?? null;
}

/** Why a listing can't have a video, or null. */
async function refusalOf(file: string, bytes: number, count: number): Promise<string | null> {
  if (count >= IMAGES.maxVideos) return `Etsy allows ${IMAGES.maxVideos} videos on a listing.`;
  if (!(VIDEO.extensions as readonly string[]).includes(extensionOf(file)))
    return 'A listing video is an .mp4 or .mov file.';
  if (bytes > VIDEO.maxBytes)
    return `That video is over ${VIDEO.maxBytes / 1e6} MB, the most Vantelle can send. Add it to the listing on Etsy’s website instead.`;
  const name = path.basename(file);
  if (!isClip(await headOf(file))) return `${name} is no video that can be played.`;
  return (await clipParts(file)).isWhole
    ? null
    : `The end of ${name} is missing: copy or download the file once more.`;
}

/** The videos of a listing that are on this computer. */
export const videosOf = (folder: EtsyFolder, { designId, videos }: ListingDraft) =>
  videos
    .map(({ name }) => ({ name, path: path.join(folder.place(designId, 'videos'), name) }))
    .filter(({ path: file }) => libraryFileIfAny(folder.library, file));

export async function addVideo(
  { host, folder }: EtsyServices,
  id: string,
  facts: DesignFacts,
  file: string,
): Promise<VideosChanged> {
  const { videos } = folder.loadDraft(id, facts);
  const { size: bytes } = await fs.stat(file);
  const note = await refusalOf(file, bytes, videos.length);
  if (note) return { videos, note };
  const place = folder.place(id, 'videos');
  await fs.mkdir(place, { recursive: true });
  const name = freeName(new Set(await fs.readdir(place)), file, '', 'Video');
  const copy = path.join(place, name);
  await copyWithoutNotes(file, copy);
  await notePictures(host, (pictures) => pictures.noteCopy({ path: file }, { path: copy }));
  const draft = folder.changeDraft(id, facts, (now) => ({ videos: [...now.videos, { name, bytes }] }));
  return { videos: draft.videos };
}

export async function removeVideo(
  { folder }: EtsyServices,
  id: string,
  facts: DesignFacts,
  sent: unknown,
): Promise<VideosChanged> {
  const name = fileNameIn(sent);
  if (name) await fs.rm(path.join(folder.place(id, 'videos'), name), { force: true });
  const draft = folder.changeDraft(id, facts, (now) => ({
    videos: now.videos.filter((video) => video.name !== name),
  }));
  return { videos: draft.videos };
}
