import { lostPicturesNote } from '@vantelle/design-format';
import type { VideoExport } from '@vantelle/host-bridge';
import { fileSize, troubleOf } from '../export-report.ts';
import type { FormatEntry } from '../format.ts';
import { VideoSection } from './video-section.component.ts';

/** The design as it plays. */
export const video: FormatEntry<'video', VideoExport> = {
  value: 'video',
  label: 'Video',
  noun: 'video',
  icon: 'video',
  what: 'Every page in turn, as it moves, with its music',
  isWhole: true,
  offered: ({ size }) => Boolean(size()?.motion),
  section: VideoSection,
  request: ({ options, waitsForSong }) => ({ audio: options.audio(), wholeSong: waitsForSong() }),
  report: ({ files, width, height, seconds, audio, bytes, lacksMusic, playsEverywhere, unresolved }) => ({
    files,
    what: `${seconds} s of ${width} × ${height} pixels, ${audio ? 'with music' : 'silent'}. ${fileSize(bytes)}.`,
    ...troubleOf('The video is not quite as it should be.', [
      lacksMusic && 'The music could not be played, so it is silent. Choose another file for it.',
      !playsEverywhere &&
        'The browser on this computer can’t write H.264, so some players and websites may refuse the file.',
      lostPicturesNote([{ unresolved }]),
    ]),
  }),
};
