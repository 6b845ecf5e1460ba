import { expect, test } from 'vitest';
import { shortSongNote, silentClipsNote } from './film-advice.ts';

test('what a video will lack is said, with what to do about it', () => {
  const clip = { elements: [{ type: 'image', videoSrc: 'assets/clip.mp4' }] };
  const still = { elements: [{ type: 'rect' }] };
  const grouped = { elements: [{ type: 'group', objects: clip.elements }] };
  expect(silentClipsNote([still, clip, grouped])).toMatch(/^Clips on pages 2–3 play without/);
  expect([silentClipsNote([clip]), silentClipsNote([still])]).toEqual([
    expect.stringMatching(/^Clips play without/),
    '',
  ]);
  const film = { seconds: 9, music: 'Waltz', heldForSong: 0 };
  expect(shortSongNote({ ...film, silentEnd: 3.5 })).toMatch(/^The music ends 3\.5 s before/);
  expect(shortSongNote({ ...film, silentEnd: 0.2 })).toBe('');
});
