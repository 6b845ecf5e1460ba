import { openAsBlob } from 'node:fs';
import path from 'node:path';
import { numeric, text, type UnknownRecord } from '@vantelle/design-format';
import { clip } from '@vantelle/selling/listing/draft-records';
import { IMAGES } from '@vantelle/selling/listing/limits';
import type { EtsyService, Upload } from '../service.ts';
import { idIn } from './answers.ts';
import type { RelayRequests } from './requests.ts';

export interface Uploads extends Pick<EtsyService, 'uploadVideo'> {
  uploadImage(
    connectionId: string,
    /** With `overwrite` it takes the place of the photo at its rank. */
    image: Upload & { rank: number; altText: string; overwrite?: boolean },
  ): ReturnType<EtsyService['uploadImage']>;
  uploadFile(
    connectionId: string,
    /** With `add` every file that the listing has stays. */
    file: Upload & { rank: number; add?: boolean },
  ): ReturnType<EtsyService['uploadFile']>;
}

/** The form of an upload. The file comes last, and is read from disk while it is sent. */
async function formOf(
  { listingId, operationId, path: file }: Upload,
  fields: Record<string, string | number>,
  [part, name]: [part: string, name: string],
): Promise<FormData> {
  const form = new FormData();
  const all = { listing_id: listingId, operation_id: operationId, ...fields };
  for (const [field, value] of Object.entries(all)) form.append(field, String(value));
  form.append(part, await openAsBlob(file), name);
  return form;
}

/** Sends files to listings. The relay knows each by its operation id, so sending one again adds no second. */
export function uploadsTo(relay: RelayRequests): Uploads {
  const upload = async (route: string, form: Promise<FormData>): Promise<UnknownRecord> =>
    relay.asShop('POST', route, { form: await form });
  return {
    async uploadImage(_, image) {
      const { rank, altText, overwrite } = image;
      const fields = { rank, alt_text: clip(altText, IMAGES.maxAltText), ...(overwrite && { overwrite: 1 }) };
      const told = await upload('images', formOf(image, fields, ['image', path.basename(image.path)]));
      return { imageId: idIn(told, 'listing_image_id'), rank: numeric(told.rank) ?? rank };
    },
    async uploadFile(_, file) {
      const { rank, name, add } = file;
      const told = await upload(
        'files',
        formOf(file, { rank, name, ...(add && { add: 1 }) }, ['file', name]),
      );
      const fileId = idIn(told, 'listing_file_id');
      return { fileId, name: text(told.name, name), bytes: idIn(told, 'bytes') };
    },
    async uploadVideo(_, video) {
      const form = formOf(video, { rank: 1 }, ['video', path.basename(video.path)]);
      const told = await upload('videos', form);
      return { videoId: idIn(told, 'listing_video_id'), reconciled: told.reconciled === true };
    },
  };
}
