import fs from 'node:fs/promises';
import { IMAGES, VIDEO } from '@vantelle/selling/listing/limits';
import type { ListingDraft } from '@vantelle/selling/listing/draft';
import type { MadePicture } from '@vantelle/host-bridge';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import { DesignMarks } from '../mockups/design-marks.ts';
import { drawAgain } from '../mockups/draw-again.ts';
import { madeOf } from '../mockups/made-files.ts';
import { contentOf } from '../mockups/made-pictures.ts';
import { withoutVersions } from '../mockups/shown-files.ts';
import type { DesignFacts } from './design-facts.ts';
import type { EtsyServices } from './services.ts';
import { stagedImages } from './staged.ts';
import { videosOf } from './videos.ts';

interface OwnFile {
  name: string;
  path: string;
}

/** The seller's own photos and films. */
const ownFiles = ({ folder }: EtsyServices, draft: ListingDraft): OwnFile[] => [
  ...stagedImages(folder, draft.designId).filter(({ kind }) => kind === 'own'),
  ...videosOf(folder, draft),
];

/** Those that were made of designs, mockups and films above all, and may be made again in their places. */
export async function photosOfDesigns(services: EtsyServices, draft: ListingDraft): Promise<MadePicture[]> {
  const read = ownFiles(services, draft).map(async ({ name, path }) => {
    return { picture: name, content: await contentOf({ path }) };
  });
  return withoutVersions(madeOf(services.host, await Promise.all(read)), (made) => made);
}

/** Makes such a file as its design is now, in the same place, unless Etsy wouldn't take it any more. */
async function renew({ host }: EtsyServices, { path }: OwnFile, { from }: MadePicture): Promise<void> {
  const bytes = await drawAgain(host, await contentOf({ path }));
  const { maxBytes } = from.film ? VIDEO : IMAGES;
  if (bytes && bytes.length <= maxBytes) writeFileWhole(path, bytes);
}

/**
 * Makes those anew that show a design as it was before. One that can't be made stays, and is still among the old ones. It has
 * to run in the design's turn.
 */
export async function renewOwnFiles(services: EtsyServices, id: string, facts: DesignFacts): Promise<void> {
  const { host, folder } = services;
  const draft = folder.loadDraft(id, facts);
  const files = new Map(ownFiles(services, draft).map((file) => [file.name, file]));
  const marks = new DesignMarks(host.vault);
  const old = (await photosOfDesigns(services, draft)).filter(({ from }) => marks.isOld(from));
  for (const made of old)
    await renew(services, files.get(made.picture)!, made).catch(({ message }: Error) =>
      host.log.write('WARN', `what a listing shows of “${made.name}” was not made again: ${message}`),
    );
  if (!old.some(({ from }) => from.film)) return;
  const sizes = new Map<string, number>();
  for (const { name, path } of videosOf(folder, draft)) sizes.set(name, (await fs.stat(path)).size);
  folder.changeDraft(id, facts, ({ videos }) => ({
    videos: videos.map((video) => ({ ...video, bytes: sizes.get(video.name) ?? video.bytes })),
  }));
}
