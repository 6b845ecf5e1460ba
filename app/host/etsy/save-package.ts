import fs from 'node:fs/promises';
import path from 'node:path';
import { hasUploads, type ListingDraft } from '@vantelle/selling/listing/draft';
import { listingText } from '@vantelle/selling/listing/listing-text';
import type { SavedPackage } from '@vantelle/host-bridge';
import { writeFinishedFolder } from '../../exports/files/finished-folder.ts';
import { fileNameOf } from '../../exports/files/export-file.ts';
import { chooseExportFolder } from '../../exports/files/export-folder.ts';
import { currentListing } from './current-listing.ts';
import type { DesignFacts } from './design-facts.ts';
import { EtsyError } from './errors.ts';
import type { EtsyServices } from './services.ts';
import { stagedFiles, stagedImages, type MadePhoto } from './staged.ts';
import { videosOf } from './videos.ts';

/** A file of the listing, and its name in the folder. */
interface Placed {
  path: string;
  name: string;
}

interface Contents {
  files: readonly Placed[];
  photos: readonly Placed[];
  videos: readonly Placed[];
  text: string;
}

async function fillPackage(folder: string, { files, photos, videos, text }: Contents): Promise<void> {
  const copy = async (within: string, placed: readonly Placed[]): Promise<void> => {
    if (!placed.length) return;
    await fs.mkdir(path.join(folder, within));
    for (const { path: file, name } of placed) await fs.copyFile(file, path.join(folder, within, name));
  };
  await copy('Files for buyers', files);
  await copy('Listing photos', photos);
  await copy('Listing videos', videos);
  await fs.writeFile(path.join(folder, 'Listing.txt'), text);
}

/** Photos under names that keep them in the seller's order, with what describes them to people who can't see them. */
function numbered({ images }: ListingDraft, photos: readonly MadePhoto[]) {
  const altTexts = new Map(images.map(({ name, altText }) => [name, altText]));
  return photos.map(({ path: file, name }, index) => ({
    path: file,
    name: `${String(index + 1).padStart(2, '0')}_${name}`,
    altText: altTexts.get(name) ?? '',
  }));
}

const packageName = (name: string): string => `${fileNameOf(name, 'Design', 70)} - Etsy package`;

/** Saves all that a seller needs to list a design by hand into a folder of their choice; null when they cancel. */
export async function savePackage(
  services: EtsyServices,
  id: string,
  facts: DesignFacts,
  withPhotos: boolean,
): Promise<SavedPackage | null> {
  const { host, folder } = services;
  const wanted = folder.loadDraft(id, facts);
  if (hasUploads(wanted) && !stagedFiles(folder, id)?.files.length)
    throw new EtsyError('INVALID_LISTING', { says: 'Make the files for buyers first.' });
  const title = 'Choose where to put the Etsy package';
  const dir = await chooseExportFolder(host, title, packageName(facts.name));
  if (!dir) return null;
  host.lastExportDir = path.dirname(dir);
  return folder.inTurn(id, async () => {
    // The design may have been saved while the person chose.
    const { draft, files, photos } = await currentListing(services, id, { withPhotos });
    const chosen = {
      files,
      photos: numbered(draft, photos),
      videos: withPhotos ? videosOf(folder, draft) : [],
    };
    const contents = { ...chosen, text: listingText(draft, chosen) };
    await writeFinishedFolder(dir, (beside) => fillPackage(beside, contents));
    // They may have been made anew just now.
    const staged = services.copies.forWindow(id, stagedImages(folder, id));
    return { dir, files: files.length, images: photos.length, videos: chosen.videos.length, staged };
  });
}
