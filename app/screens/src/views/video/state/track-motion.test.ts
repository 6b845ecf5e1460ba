/*
 * Removes the animations of a track with two animated clips and a still one, answers the question
 * as a person would, and checks the note and a single undo.
 */
import { TestBed } from '@angular/core/testing';
import { motionDefaults } from '@vantelle/design-format/video/index';
import { text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test, vi } from 'vitest';
import { openVideo } from '../video-studio.fixture.ts';
import { TrackMotion } from './track-motion.ts';

test('animations that are taken off a whole track are told of, and come back as one step', async () => {
  const moving = { in: motionDefaults('fade', 'in', 300) };
  const clips = [text('a', [0, 300], moving), text('b', [300, 300], moving), text('c', [600, 300])];
  const { studio } = await openVideo(video([track('text', clips)]));
  // Not awaited here: the promise settles only after the question below is answered.
  const removing = TestBed.inject(TrackMotion).remove('a');
  await vi.waitFor(() => expect(studio.question()).not.toBeNull());
  studio.question()!.answer({ id: 'remove', checked: false });
  expect(await removing).toBe(true);
  const animated = () => studio.project()!.tracks[0]!.clips.filter((clip) => 'in' in clip && clip.in).length;
  expect([animated(), studio.note()]).toEqual([
    0,
    expect.stringMatching(/^Removed the animations from 2 clips\. .+Z puts them back\.$/),
  ]);
  // One undo is enough for both clips, because their patches go through a single `apply`.
  studio.work.undo();
  expect(animated()).toBe(2);
});
