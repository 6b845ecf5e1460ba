import type { Handlers, VideoChannels } from '@vantelle/host-bridge';
import { storeCover } from '../../exports/covers.ts';
import { tell, type HostContext } from '../../base/context.ts';
import { coverUrl } from '../designs/covers.ts';
import { idOf, textOf } from '../../base/read-arguments.ts';
import { mediaUrls } from '../../base/documents/media-urls.ts';

const JPEG = /^data:image\/jpeg;base64,(?=.)/;

/** Stores the cover that a studio has drawn, and shows it wherever the design is listed. */
function saveCover(host: HostContext, id: string, picture: string): boolean {
  if (!JPEG.test(picture) || !host.vault.has(id)) return false;
  storeCover(host.vault, id, Buffer.from(picture.replace(JPEG, ''), 'base64'));
  const cover = coverUrl(host, host.vault.rowOf(id)?.cover_path ?? null);
  if (cover) tell(host, 'cover:drawn', { id, cover });
  return true;
}

export const videoHandlers = (
  host: HostContext,
): Pick<Handlers<VideoChannels>, 'video:media-urls' | 'video:cover'> => ({
  'video:media-urls': (project) => mediaUrls(host.vault, project),
  'video:cover': (id, picture) => saveCover(host, idOf(id), textOf(picture)),
});
