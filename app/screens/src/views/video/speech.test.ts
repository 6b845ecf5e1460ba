import { shape, sound, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { spokenOfVideo } from './speech.component.ts';

const song = (start: number, duration = 240) => sound('song', [start, duration]);
const film = (...clips: ReturnType<typeof sound>[]) =>
  video([track('graphic', [shape('box', [0, 240])]), track('audio', clips)]);

test.each([
  ['a clip that came', film(), film(song(120)), 'song added at 1 s'],
  ['several at once', film(), film(song(0), sound('bell', [240, 60])), '2 clips added'],
  ['one that went', film(song(0)), film(), 'song deleted'],
  ['another time', film(song(0)), film(song(240, 120)), 'song now at 2 s, 1 s long'],
  ['nothing of the same', film(song(0)), film(song(0)), ''],
  ['nothing of another video', film(), { ...film(song(0)), id: 'other' }, ''],
])('it says %s', (_what, before, now, words) => {
  expect(spokenOfVideo(before, now, ({ id }) => id)).toBe(words);
});
