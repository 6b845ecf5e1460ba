import { expect, test } from 'vitest';
import { alsoHere, removalQuestion, removedWords, takenWords } from './media-words.ts';

const ONE = [{ track: 'Photos', locked: false, clips: 1 }];
const MORE = [
  { track: 'Photos', locked: false, clips: 1 },
  { track: 'Logo', locked: true, clips: 2 },
];

test('sentences about files count their clips and tracks', () => {
  expect([0, 1, 4].map(alsoHere)).toEqual([
    "It is taken out of this video's Media too.",
    'In this video, 1 clip on the timeline uses it and is taken off with it; Undo does not bring that back.',
    'In this video, 4 clips on the timeline use it and are taken off with it; Undo does not bring that back.',
  ]);
  expect([[], ONE, MORE].map(removedWords)).toEqual([
    'Removed from this video. It is still in your Assets; Undo brings it back.',
    'Removed from this video with its clip. It is still in your Assets; Undo brings it back.',
    'Removed from this video with its 3 clips. It is still in your Assets; Undo brings it back.',
  ]);
  expect(takenWords({ already: 1, unreadable: ['a', 'b'] })).toBe(
    'Left out, could not be read: a, b. One was already in this video.',
  );
});

test('before clips go, their tracks are named', () => {
  const stays = 'even if empty. The file stays in your Assets, and Undo brings it all back.';
  expect(removalQuestion({ kind: 'image' }, null, ONE)).toMatchObject({
    title: 'Remove "this photo" from this video?',
    message: `The clip using this file on the track Photos is removed from the timeline; the track stays, ${stays}`,
  });
  expect(removalQuestion({ kind: 'audio' }, 'Rain', MORE).message).toBe(
    `The 3 clips using this file on the tracks Photos and Logo (locked) are removed from the timeline; the tracks stay, ${stays}`,
  );
});
