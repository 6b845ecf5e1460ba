import { numeric, type UnknownRecord } from '@vantelle/design-format';
import { EtsyError } from '../errors.ts';
import type { RelayRequests } from './requests.ts';

/** What changes a listing that buyers may see already: it is done only when somebody has confirmed it. */
interface Confirmed {
  listingId: number;
  confirm: true;
}

export interface ListingChanges {
  /** Takes a video off a listing; Etsy keeps the last one. */
  deleteVideo(
    connectionId: string,
    change: Confirmed & { videoId: number },
  ): Promise<{ deleted: boolean; alreadyGone: boolean; videosLeft: number | null }>;
  /** Takes a download off a listing. Another one has to stay: a listing without files would become a thing to post. */
  deleteFile(
    connectionId: string,
    change: Confirmed & { fileId: number; keepFileId: number },
  ): Promise<{ deleted: boolean; alreadyGone: boolean; filesLeft: number | null }>;
  /** Adds to the end of a description, unless that is no longer the expected one. */
  appendDescription(
    connectionId: string,
    change: Confirmed & { expected: string; text: string },
  ): Promise<{ added: boolean; alreadyThere: boolean }>;
}

/** Changes to listings that stand on Etsy. */
export function listingChanges(relay: RelayRequests): ListingChanges {
  const change = async (
    route: string,
    { listingId, confirm }: Confirmed,
    more: object,
  ): Promise<UnknownRecord> => {
    if (confirm !== true) throw new EtsyError('UNKNOWN', { detail: `${route}: not confirmed` });
    return relay.asShop('POST', route, { json: { listing_id: listingId, ...more, confirm: true } });
  };
  return {
    async deleteVideo(_, video) {
      const told = await change('videos/delete', video, { video_id: video.videoId });
      return { ...gone(told), videosLeft: numeric(told.videos_left) };
    },
    async deleteFile(_, file) {
      const { fileId, keepFileId } = file;
      const told = await change('files/delete', file, { listing_file_id: fileId, keep_file_id: keepFileId });
      return { ...gone(told), filesLeft: numeric(told.files_left) };
    },
    async appendDescription(_, words) {
      const { expected, text } = words;
      const told = await change('listings/append', words, { expected, text });
      return { added: told.added === true, alreadyThere: told.already_there === true };
    },
  };
}

const gone = ({ deleted, already_gone }: UnknownRecord) => ({
  deleted: deleted === true,
  alreadyGone: already_gone === true,
});
