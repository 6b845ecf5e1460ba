import type { MadePicture } from '@vantelle/host-bridge';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import { drawAgain } from '../mockups/draw-again.ts';
import { contentOf, madeOf } from '../mockups/made-pictures.ts';
import type { EtsyServices } from './services.ts';
import { stagedImages, type MadePhoto } from './staged.ts';

const ownPhotos = ({ folder }: EtsyServices, id: string): MadePhoto[] =>
  stagedImages(folder, id).filter(({ kind }) => kind === 'own');

/** Where a listing shows a page in several versions, the seller keeps these side by side: drawn again, they would all be one. */
function withoutVersions(made: readonly MadePicture[]): MadePicture[] {
  const shownAs = ({ from, mockup }: MadePicture): string =>
    JSON.stringify([from.design, from.page, mockup?.mockup, mockup?.color]);
  const alike = Map.groupBy(made, shownAs);
  return made.filter((one) => alike.get(shownAs(one))!.every(({ from }) => from.mark === one.from.mark));
}

/** The seller's own photos that were made of designs, mockups above all, and may be drawn again in their places. */
export async function photosOfDesigns(services: EtsyServices, id: string): Promise<MadePicture[]> {
  const read = ownPhotos(services, id).map(async ({ name, path }) => {
    return { picture: name, content: await contentOf({ path }) };
  });
  return withoutVersions(madeOf(services.host, await Promise.all(read)));
}

/** Draws such a photo as its design is now, in the same place; false when it can't be. It has to run in the design's turn. */
export async function drawPhotoAgain(
  services: EtsyServices,
  id: string,
  name: unknown,
  drawn: unknown,
): Promise<boolean> {
  const photo = ownPhotos(services, id).find((own) => own.name === name);
  const bytes = photo && (await drawAgain(services.host, await contentOf(photo), drawn));
  if (bytes) writeFileWhole(photo.path, bytes);
  return Boolean(bytes);
}
