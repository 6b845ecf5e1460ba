import { allRefused } from '@vantelle/design-format/files/unreadable-file';
import type { RefusedFile } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';

/** The most files that come in at once. */
export const MOST = { photos: 15, clips: 10 } as const;

/** The pictures that are photos for a video: a GIF is a clip. */
export const PHOTO_KINDS = 'PNG, JPEG, WebP or SVG';

export interface BatchNews {
  what: 'photos' | 'clips' | 'files';
  /** How many there were, when that was more than come in at once. */
  over?: number | undefined;
  skipped?: number;
  /** Why those were left out. */
  why?: string;
  /** What went wrong with single files. */
  problems: readonly RefusedFile[];
}

function overWords(what: BatchNews['what'], over: number): string {
  if (what === 'files')
    return `Up to ${MOST.photos} photos and ${MOST.clips} clips at a time: the rest were not added.`;
  return `Up to ${MOST[what]} ${what} at a time: the first ${MOST[what]} of ${over} were added.`;
}

const problemWords = (refused: readonly RefusedFile[]): string =>
  `${refused.length > 1 ? `${refused.length} not` : 'Not'} added: ${allRefused(refused)}`;

/** What there is to tell of files that have come in; nothing when all of them went well. */
export const batchNote = ({ what, over, skipped = 0, why, problems }: BatchNews): string =>
  [
    over && overWords(what, over),
    skipped && `${counted(skipped, 'file')} ${skipped === 1 ? 'was' : 'were'} left out: ${why}.`,
    problems.length && problemWords(problems),
  ]
    .filter(Boolean)
    .join(' ');
