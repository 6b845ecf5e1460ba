/*
 * Checks the sentences that warn of what a video will lack, through the three note functions
 * alone, with bare page objects in place of a design. An empty string stands for nothing to tell,
 * so the cases pair designs that deserve a note with near misses that must stay quiet.
 */
import { expect, test } from 'vitest';
import { shortSongNote, silentClipsNote, tooLateNote } from './film-advice.ts';

test('what a video will lack is said, with what to do about it', () => {
  const clip = { elements: [{ type: 'image', videoSrc: 'assets/clip.mp4' }] };
  const still = { elements: [{ type: 'rect' }] };
  // The clip lies one level down, in a group's `objects`, so page 3 is only found if the search
  // goes into groups.
  const grouped = { elements: [{ type: 'group', objects: clip.elements }] };
  expect(silentClipsNote([still, clip, grouped])).toMatch(/^Clips on pages 2–3 play without/);
  expect([silentClipsNote([clip]), silentClipsNote([still])]).toEqual([
    expect.stringMatching(/^Clips play without/),
    '',
  ]);
  // The two silences lie on either side of the half second from which silence counts: 3.5 s is
  // told, 0.2 s is not.
  const film = { seconds: 9, music: 'Waltz', heldForSong: 0 };
  expect(shortSongNote({ ...film, silentEnd: 3.5 })).toMatch(/^The music ends 3\.5 s before/);
  expect(shortSongNote({ ...film, silentEnd: 0.2 })).toBe('');
});

test.each([
  ['its own entrance', { qtvAnimationType: 'fade' }, {}, 0, true],
  ['the page’s effect', {}, { effect: 'effect1' }, 0, true],
  ['a page that is long enough', { qtvAnimationType: 'fade' }, { time: 5 }, 0, false],
  ['a page that is held for the song', { qtvAnimationType: 'fade' }, {}, 2, false],
  ['an exit', { qtvAnimationType: 'fade-out' }, { effect: 'effect1' }, 0, false],
  ['a page on which it stays still', {}, {}, 0, false],
  ['a hidden layer', { qtvAnimationType: 'fade', visible: false }, {}, 0, false],
])('words that start after 4 s are told to be missing, or not: %s', (_name, words, page, held, isTold) => {
  // The page lasts 3 s unless a row says otherwise, so a start at 4 s is too late. A `time` of 5
  // covers it, and so does holding the last page for 2 s, as 3 + 2 = 5.
  const qtvAnimationOption = { startTime: 4, duration: 1 };
  const elements = [{ type: 'textbox', qtvElementType: 'text', qtvAnimationOption, ...words }];
  const note = tooLateNote(
    [{ elements: [] }, { elements, time: 3, ...page }],
    { width: 90, height: 160 },
    held,
  );
  // Nineteen characters reach just past the page number, so the empty page 1 must not be counted
  // either.
  expect(note.slice(0, 19)).toBe(isTold ? 'Something on page 2' : '');
});
