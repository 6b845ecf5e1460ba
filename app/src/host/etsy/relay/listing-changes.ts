import { numeric, type UnknownRecord } from '@vantelle/design-format';
import { EtsyError } from '../errors.ts';
import type { RelayRequests } from './requests.ts';

interface Confirmed {
  listingId: number;
  confirm: true;
}

/** Changes to a listing that stands already, each only when it was confirmed. */
export interface ListingChanges {
  deleteVideo(
    connectionId: string,
    change: Confirmed & { videoId: number },
  ): Promise<{ deleted: boolean; alreadyGone: boolean; videosLeft: number | null }>;
  /** The file to keep is another one of the listing: without any, Etsy would take the item for a posted one. */
  deleteFile(
    connectionId: string,
    change: Confirmed & { fileId: number; keepFileId: number },
  ): Promise<{ deleted: boolean; alreadyGone: boolean; filesLeft: number | null }>;
  /** Refused when the listing's description is no longer the expected one. */
  appendDescription(
    connectionId: string,
    change: Confirmed & { expected: string; text: string },
  ): Promise<{ added: boolean; alreadyThere: boolean }>;
}

export function listingChanges(relay: RelayRequests): ListingChanges {
  const change = async (
    route: string,
    { listingId, confirm }: Confirmed,
    more: object,
  ): Promise<UnknownRecord> => {
    if (confirm !== true) throw new EtsyError('UNKNOWN', { detail: `${route}: not confirmed` });
    return relay.asShop('POST', route, { json: { listing_id: listingId, ...more, confirm } });
  };
  const removed = (told: UnknownRecord): { deleted: boolean; alreadyGone: boolean } => ({
    deleted: told.deleted === true,
    alreadyGone: told.already_gone === true,
  });
  return {
    async deleteVideo(_, wanted) {
      const told = await change('videos/delete', wanted, { video_id: wanted.videoId });
      return { ...removed(told), videosLeft: numeric(told.videos_left) };
    },
    async deleteFile(_, wanted) {
      const files = { listing_file_id: wanted.fileId, keep_file_id: wanted.keepFileId };
      const told = await change('files/delete', wanted, files);
      return { ...removed(told), filesLeft: numeric(told.files_left) };
    },
    async appendDescription(_, wanted) {
      const { expected, text } = wanted;
      const told = await change('listings/append', wanted, { expected, text });
      return { added: told.added === true, alreadyThere: told.already_there === true };
    },
  };
}
