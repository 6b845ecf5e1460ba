import { openAsBlob } from 'node:fs';
import fs from 'node:fs/promises';
import path from 'node:path';
import { fileNameIn } from '@vantelle/selling/listing/draft-records';
import { IMAGES } from '@vantelle/selling/listing/limits';
import type { ListingDraft, ListingPhoto } from '@vantelle/selling/listing/draft';
import { mockupIdOf } from '@vantelle/selling/listing/photo-kinds';
import { blobWithoutNotes } from '@vantelle/design-format/notes/without-notes';
import { notePictures } from '../mockups/made-pictures.ts';
import type { RefusedFile } from '@vantelle/host-bridge';
import { whyNot } from '../files/add-from-disk.ts';
import { wholePicture } from '../files/whole-picture.ts';
import type { DesignFacts } from './design-facts.ts';
import { ranked } from './photo-rows.ts';
import type { EtsyServices } from './services.ts';
import { stagedImages } from './staged.ts';

const LONGEST_STEM = 40;

/** A name for a copy of a chosen file that no other file in the folder has. */
export function freeName(
  taken: ReadonlySet<string>,
  file: string,
  prefix: string,
  otherwise: string,
): string {
  const ending = path.extname(file);
  const words = path.basename(file, ending).replace(/[^\w-]+/g, '_');
  const stem = words.replace(/^_+|_+$/g, '').slice(0, LONGEST_STEM) || otherwise;
  const ext = ending.toLowerCase().replace('.jpeg', '.jpg');
  const names = new Set([...taken].map((name) => name.toLowerCase()));
  for (let number = 1; ; number++) {
    const name = `${prefix}${stem}${number > 1 ? `_${number}` : ''}${ext}`;
    if (!names.has(name.toLowerCase())) return name;
  }
}

/** Copies what everybody will see: whole, and without the place and the person that a camera notes. */
export async function copyWithoutNotes(from: string, to: string): Promise<void> {
  const content = await blobWithoutNotes(await openAsBlob(from));
  // Half a photo in its place would be taken for one of the listing's.
  const beside = `${to}.part`;
  try {
    await fs.writeFile(beside, content.stream(), { flush: true });
    await fs.rename(beside, to);
  } catch (failure) {
    await fs.rm(beside, { force: true });
    throw failure;
  }
}

export async function choosePhotos({ desktop }: EtsyServices['host']): Promise<string[]> {
  const chosen = await desktop.dialogs.openFiles({
    title: 'Add your own listing photos',
    button: 'Add',
    several: true,
    // Photos of phones seem to be gone where they can't be chosen; whoever does hears the way out.
    filters: [{ name: 'Photos', extensions: [...IMAGES.types, 'webp', 'heic', 'heif'] }],
  });
  return chosen ?? [];
}

/** The extension for a photo that Etsy can show, by what is in its file; any other is refused in a sentence. */
async function photoKind(file: string): Promise<string> {
  const name = path.basename(file);
  const kind = wholePicture(await fs.readFile(file), name);
  if ((IMAGES.types as readonly string[]).includes(kind)) return kind;
  throw new Error(
    `Etsy takes no ${kind === 'svg' ? 'SVG drawings' : 'WebP pictures'}: save ${name} as JPEG and add that`,
  );
}

/**
 * Copies the seller's photos and puts them behind the others; answers the names of those that are too large for Etsy, and why
 * others were refused.
 */
export async function addPhotos(
  { host, folder }: EtsyServices,
  id: string,
  facts: DesignFacts,
  chosen: readonly string[],
): Promise<{ draft: ListingDraft; tooBig: string[]; refused: RefusedFile[] }> {
  const place = folder.place(id, 'own-photos');
  await fs.mkdir(place, { recursive: true });
  // A row may be here before its file is.
  const listed = folder.loadDraft(id, facts).images.map(({ name }) => name);
  const taken = new Set([...listed, ...(await fs.readdir(place))]);
  const [added, tooBig, refused]: [ListingPhoto[], string[], RefusedFile[]] = [[], [], []];
  for (const file of chosen) {
    const { name: title, base } = path.parse(file);
    try {
      if ((await fs.stat(file)).size > IMAGES.maxBytes) {
        tooBig.push(base);
        continue;
      }
      const name = freeName(taken, `${title}.${await photoKind(file)}`, 'Own_', 'Photo');
      const copy = path.join(place, name);
      await copyWithoutNotes(file, copy);
      await notePictures(host, (pictures) => pictures.noteCopy({ path: file }, { path: copy }));
      taken.add(name);
      added.push({ kind: 'own', name, include: true, rank: 0, altText: '' });
    } catch (failure) {
      refused.push({ name: base, why: whyNot(failure, host, file).message });
    }
  }
  const draft = folder.changeDraft(id, facts, ({ images }) => ({ images: ranked(images, added) }));
  return { draft, tooBig, refused };
}

/** Deletes a photo of the seller's or of a template; null when there is no such photo. Cards aren't deleted one by one. */
export async function removePhoto(
  { folder }: EtsyServices,
  id: string,
  facts: DesignFacts,
  sent: unknown,
): Promise<ListingDraft | null> {
  const name = fileNameIn(sent);
  const photo = stagedImages(folder, id).find((staged) => staged.name === name);
  if (!photo || (photo.kind !== 'own' && mockupIdOf(name) === null)) return null;
  await fs.rm(photo.path);
  return folder.changeDraft(id, facts, ({ images }) => ({
    images: ranked(images.filter((row) => row.name !== name)),
  }));
}
