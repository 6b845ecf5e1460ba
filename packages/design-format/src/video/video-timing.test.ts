/*
 * Checks, on small design documents, when a design counts as a video and how its pages and its
 * song share the time. The documents are built from one bare page with a few fields changed, so
 * each case shows only what decides it.
 */
import { expect, test } from 'vitest';
import type { Page } from '../types.ts';
import { isVideoDesign, silentSeconds, videoTiming } from './video-timing.ts';

const page = (fields: object = {}): Page => ({
  page_num: 1,
  elements: [],
  background: null,
  backgroundImage: null,
  ...fields,
});
/**
 * Its type is an image; what makes it a moving picture is `videoSrc` alone. It counts only
 * directly on a page, not within a group.
 */
const clip = { type: 'image', src: '', videoSrc: 'assets/images/clip.mp4' };

test.each([
  [null, false],
  [{ pages: [page()] }, false],
  [{ video: false, music: { url: 'a.mp3' }, pages: [page({ effect: 'effect1' })] }, false],
  [{ pages: [page(), page({ effect: 'effect1' })] }, true],
  [{ pages: [page()], music: { url: 'a.mp3' } }, true],
  [{ pages: [page({ elements: [null, clip] })] }, true],
  [{ pages: [page({ elements: [{ type: 'group', objects: [clip] }] })] }, false],
])('whether it plays as a video: case %#', (doc, expected) => {
  expect(isVideoDesign(doc)).toBe(expected);
});

test('the last page waits for the end of the song only when asked to', () => {
  const doc = { pages: [page(), page({ time: 5 })], music: { url: 'a.mp3', total_time: 20, start_time: 2 } };
  expect(videoTiming(doc)).toEqual({ pages: [3, 5], seconds: 8, held: 0 });
  // The song has 20 - 2 = 18 seconds left and the pages play 3 + 5 = 8, so the last page gets 10
  // more.
  expect(videoTiming(doc, { wholeSong: true })).toEqual({ pages: [3, 15], seconds: 18, held: 10 });
  expect(videoTiming({ ...doc, pages: [page({ time: 30 })] }, { wholeSong: true }).held).toBe(0);
  expect(videoTiming({ ...doc, pages: [] }, { wholeSong: true })).toEqual({ pages: [], seconds: 0, held: 0 });
});

test('what plays on after the end of the song is silent', () => {
  const silent = (music?: object) => silentSeconds({ pages: [page(), page({ time: 5 })], music } as never);
  // The song plays for 5.5 - 2 = 3.5 of the 8 seconds, which leaves 4.5.
  expect(silent({ url: 'a.mp3', total_time: 5.5, start_time: 2 })).toBe(4.5);
  expect(silent({ url: 'a.mp3', total_time: 20 })).toBe(0);
  expect([silent({ url: 'a.mp3' }), silent()]).toEqual([0, 0]);
});
