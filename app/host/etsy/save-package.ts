import fs from 'node:fs/promises';
import path from 'node:path';
import { hasUploads } from '@vantelle/selling/listing/draft';
import { listingText } from '@vantelle/selling/listing/listing-text';
import type { SavedPackage } from '@vantelle/host-bridge';
import { writeFinishedFolder } from '../../exports/files/finished-folder.ts';
import { fileNameOf } from '../../exports/files/export-file.ts';
import { chooseExportFolder } from '../../exports/files/export-folder.ts';
import { currentListing } from './current-listing.ts';
import type { DesignFacts } from './design-facts.ts';
import { EtsyError } from './errors.ts';
import type { EtsyServices } from './services.ts';
import { stagedFiles, type MadeFile, type MadePhoto } from './staged.ts';

interface Contents {
  files: readonly MadeFile[];
  photos: readonly MadePhoto[];
  text: string;
}

async function fillPackage(folder: string, { files, photos, text }: Contents): Promise<void> {
  const copy = async (name: string, from: readonly { path: string; as: string }[]): Promise<void> => {
    if (!from.length) return;
    await fs.mkdir(path.join(folder, name));
    for (const file of from) await fs.copyFile(file.path, path.join(folder, name, file.as));
  };
  const numbered = photos.map((photo, index) => {
    return { path: photo.path, as: `${String(index + 1).padStart(2, '0')}_${photo.name}` };
  });
  await copy(
    'Files for buyers',
    files.map((file) => ({ path: file.path, as: file.name })),
  );
  await copy('Listing photos', numbered);
  await fs.writeFile(path.join(folder, 'Listing.txt'), text);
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
  if (hasUploads(folder.loadDraft(id, facts)) && !stagedFiles(folder, id)?.files.length)
    throw new EtsyError('INVALID_LISTING', { says: 'Make the files for buyers first.' });
  const title = 'Choose where to put the Etsy package';
  const dir = await chooseExportFolder(host, title, packageName(facts.name));
  if (!dir) return null;
  return folder.inTurn(id, async () => {
    // The design may have been saved while the person chose.
    const { draft, files, photos } = await currentListing(services, id, { withPhotos });
    const text = listingText(draft, files);
    await writeFinishedFolder(dir, (beside) => fillPackage(beside, { files, photos, text }));
    return { dir, files: files.length, images: photos.length };
  });
}
