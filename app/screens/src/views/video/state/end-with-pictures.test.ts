import { clipEnd, type VideoTrack } from '@vantelle/design-format/video/index';
import { overlay, sound, text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { endWithPictures } from './end-with-pictures.ts';

const words = track('text', [text('a', [0, 600])]);
const sounds = track('audio', [sound('song', [0, 1200]), sound('bell', [1300, 60])]);

test.each<[what: string, tracks: VideoTrack[], length: number, lastEnds: number[]]>([
  ['sounds are cut where the last words end', [words, sounds], 600, [600]],
  ['overlays are cut there, too', [words, track('overlay', [overlay('dust', [0, 1200])])], 600, [600]],
  ['sounds of a locked track stay whole', [words, { ...sounds, locked: true }], 1360, [1200, 1360]],
  ['a video of sounds alone ends with them', [sounds], 1360, [1200, 1360]],
])('%s', (_what, tracks, length, lastEnds) => {
  const { duration, tracks: kept } = endWithPictures(video(tracks));
  expect([duration, kept.at(-1)!.clips.map(clipEnd)]).toEqual([length, lastEnds]);
});
