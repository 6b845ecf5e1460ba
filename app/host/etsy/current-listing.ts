import { hasUploads, type ListingDraft } from '@vantelle/selling/listing/draft';
import { photoFits } from '@vantelle/selling/listing/photo-kinds';
import { inOrder } from '@vantelle/selling/listing/photo-order';
import { designFacts, type DesignFacts } from './design-facts.ts';
import { refreshPhotos } from './photos.ts';
import { currentFiles } from './prepare-files.ts';
import type { EtsyServices } from './services.ts';
import {
  includedFiles,
  stagedFiles,
  stagedImages,
  staleness,
  type MadeFile,
  type MadePhoto,
} from './staged.ts';

/** The photos of a listing in the seller's order; all that suit it while the draft includes none. */
function chosenPhotos(draft: ListingDraft, staged: readonly MadePhoto[]): MadePhoto[] {
  const rows = inOrder(draft.images).filter(({ include }) => include);
  const chosen = rows.flatMap(({ name }) => staged.find((photo) => photo.name === name) ?? []);
  return (rows.length ? chosen : staged).filter(({ kind }) => photoFits(draft, kind));
}

export interface CurrentListing {
  facts: DesignFacts;
  draft: ListingDraft;
  /** The files that are uploaded with it. */
  files: MadeFile[];
  photos: MadePhoto[];
  /** Whether drawn photos show an older design, or promise something else. */
  hasOldPhotos: boolean;
}

/** A listing with the files and photos that are there, which may show an older design. */
export function listingAsMade({ host, folder }: EtsyServices, id: string): CurrentListing {
  const facts = designFacts(host, id);
  const draft = folder.loadDraft(id, facts);
  const made = stagedFiles(folder, id)?.files ?? [];
  const files = hasUploads(draft) ? includedFiles(draft, made) : [];
  const photos = chosenPhotos(draft, stagedImages(folder, id));
  return { facts, draft, files, photos, hasOldPhotos: staleness(folder, draft, facts).images };
}

/** What a listing says, shows and sells, as the design is now: older files and photos are made anew. It has to run in the design's turn. */
export async function currentListing(
  services: EtsyServices,
  id: string,
  { withPhotos = true } = {},
): Promise<CurrentListing> {
  const { host, folder } = services;
  const facts = designFacts(host, id);
  if (hasUploads(folder.loadDraft(id, facts))) await currentFiles(services, id, facts);
  if (withPhotos) await refreshPhotos(services, id, facts);
  const listing = listingAsMade(services, id);
  return withPhotos ? listing : { ...listing, photos: [] };
}
