import path from 'node:path';
import { text } from '@vantelle/design-format';
import { isClip, pictureKind } from '../files/picture-kind.ts';
import { textOf, type Options } from '../../base/read-arguments.ts';
import type { Answer, Patience } from '../ask-service.ts';
import type { SearchCache } from './search-cache.ts';
import { ask, isOfService } from './service.ts';
import { busy, isGood, serviceAnswered, StockError } from './stock-error.ts';

const MB = 1024 * 1024;
const MOST_BYTES = { photo: 32 * MB, clip: 200 * MB };

/** A file that was downloaded, with its name for the library. */
export interface StockFile {
  bytes: Buffer;
  ext: string;
  name: string;
  video: boolean;
}

/** Downloads the file of a hit, as a window sends it back. */
export async function downloadHit(
  { cache, patience }: { cache: SearchCache; patience: Patience },
  hit: Options,
): Promise<StockFile> {
  const address = text(hit.file);
  if (!isOfService(address)) throw new StockError('host', 'That file is not from Pixabay.');
  const answer = await ask(address, patience);
  refuseDownload(answer, () => cache.forget(address));
  const video = hit.kind === 'video';
  const ext = kindOfDownload(address, answer.type, video);
  const bytes = await answer.body(video ? MOST_BYTES.clip : MOST_BYTES.photo);
  if (!bytes.length) throw new StockError('server', 'Pixabay sent an empty file.');
  // A network that wants a login first answers for every site.
  if (!(video ? isClip(bytes) : pictureKind(bytes)))
    throw new StockError(
      'server',
      `Pixabay sent a file that is no ${video ? 'clip' : 'picture'}. Try again.`,
    );
  return { bytes, ext, name: nameOf(hit, video, ext), video };
}

/** A file's address needs no key and expires: then the kept answers that name it are of no use any more. */
function refuseDownload(answer: Answer, forget: () => void): void {
  if (isGood(answer.status)) return;
  answer.drop();
  if (answer.status === 429) throw busy();
  forget();
  throw serviceAnswered(answer.status);
}

function kindOfDownload(address: string, type: string, video: boolean): string {
  const ending = path.extname(URL.parse(address)?.pathname ?? '').toLowerCase();
  const is = (kind: string): boolean => type.includes(kind) || ending === `.${kind}`;
  if (video) return is('webm') ? 'webm' : 'mp4';
  if (is('png')) return 'png';
  return type.includes('webp') ? 'webp' : 'jpg';
}

/** The name carries the credit that the service asks for: what it is, who made it, and where it comes from. */
function nameOf({ tags, user, id }: Options, video: boolean, ext: string): string {
  const words = text(tags)
    .split(',')
    .map((tag) => tag.trim())
    .filter(Boolean);
  const what = words.slice(0, 3).join(', ') || (video ? 'clip' : 'photo');
  const maker = text(user).trim();
  const name = `${what}${maker && ` by ${maker}`} (Pixabay ${textOf(id)}).${ext}`;
  return name.replace(/[\\/:*?"<>|]+/g, '-').slice(0, 120);
}
