import type { MediaEntry, MediaKind } from '@vantelle/design-format/video/index';
import { namesOf } from '../../../shared/files/index.ts';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import type { TakenFiles } from '../state/library-media.ts';
import type { MediaUse } from '../state/media-use.ts';
import type { StudioQuestion } from '../state/studio-types.ts';

const NOUNS: Readonly<Record<MediaKind, string>> = {
  audio: 'sound',
  image: 'photo',
  gif: 'GIF',
  video: 'clip',
};

/** What a file without a name is called. */
export const kindWord = ({ kind }: Pick<MediaEntry, 'kind'>): string =>
  kind === 'gif' ? 'GIF' : NOUNS[kind][0]!.toUpperCase() + NOUNS[kind].slice(1);

/** What the video loses at once when a file is deleted from the library. */
export function alsoHere(clips: number): string {
  if (!clips) return "It is taken out of this video's Media too.";
  const [use, are] = clips === 1 ? ['uses', 'is'] : ['use', 'are'];
  return `In this video, ${counted(clips, 'clip')} on the timeline ${use} it and ${are} taken off with it; Undo does not bring that back.`;
}

const countOf = (uses: readonly MediaUse[]): number => uses.reduce((sum, { clips }) => sum + clips, 0);

/** Asked before a file that clips use is taken out of the video. */
export function removalQuestion(
  { kind }: Pick<MediaEntry, 'kind'>,
  name: string | null,
  uses: readonly MediaUse[],
): StudioQuestion {
  const count = countOf(uses);
  const tracks = namesOf(
    uses.map(({ track, locked }) => (locked ? `${track} (locked)` : track)),
    Infinity,
  );
  const [clips, are] = count === 1 ? ['The clip', 'is'] : [`The ${count} clips`, 'are'];
  const [onTracks, stay] = uses.length === 1 ? ['track', 'track stays'] : ['tracks', 'tracks stay'];
  return {
    title: `Remove "${name || `this ${NOUNS[kind]}`}" from this video?`,
    message:
      `${clips} using this file on the ${onTracks} ${tracks} ${are} removed from the timeline; the ${stay}, even if ` +
      'empty. The file stays in your Assets, and Undo brings it all back.',
    choices: [
      { id: 'cancel', label: 'Cancel' },
      { id: 'remove', label: 'Remove from video', primary: true },
    ],
  };
}

/** Said when a file has left the video with its clips. */
export function removedWords(uses: readonly MediaUse[]): string {
  const count = countOf(uses);
  const clips = count === 1 ? 'clip' : `${count} clips`;
  return `Removed from this video${count ? ` with its ${clips}` : ''}. It is still in your Assets; Undo brings it back.`;
}

/** What there is to say of files that were taken from the library. */
export const takenWords = ({ already, unreadable }: Pick<TakenFiles, 'already' | 'unreadable'>): string =>
  [
    unreadable.length && `Left out, could not be read: ${unreadable.join(', ')}.`,
    already && `${already === 1 ? 'One was' : `${already} were`} already in this video.`,
  ]
    .filter(Boolean)
    .join(' ');

/** Where the rest of the video's files are. */
export const soundsWords = (count: number): string =>
  count === 1 ? 'Its sound file is' : `Its ${count} sound files are`;
