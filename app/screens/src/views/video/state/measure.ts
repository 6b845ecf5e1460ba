import { TICKS_PER_SECOND, type MediaEntry, type MediaKind } from '@vantelle/design-format/video/index';
import { mediaFacts, pictureSize } from '../../../services/media/media-facts.ts';

type Facts = Pick<MediaEntry, 'width' | 'height' | 'duration'>;

/** What a video has to know of a file before it can show or play it; rejects for one that can't be read. */
export async function measure(kind: MediaKind, address: string): Promise<Facts> {
  if (kind === 'image' || kind === 'gif') return pictureSize(address);
  const facts = await mediaFacts(kind, address).catch(() => null);
  if (!facts?.seconds || (kind === 'video' && !facts.width)) throw new Error('That file could not be read.');
  const duration = Math.floor(facts.seconds * TICKS_PER_SECOND);
  return kind === 'audio' ? { duration } : { duration, width: facts.width, height: facts.height };
}
