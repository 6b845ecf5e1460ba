/*
 * Holds the clips of a film to its clock in two ways: run() lets videos play and corrects them,
 * while seek() puts them at an exact moment. Most tests use a fake video whose time moves only
 * when it is set or when the test lets time pass, so positions can be checked exactly. One test
 * takes a real video from the canvas helper, because it is about the element that both share.
 */
import { expect, test, vi } from 'vitest';
import { picture } from '../../testing/records.ts';
import { VIDEO } from '../../testing/video.ts';
import { CanvasHelper } from '../canvas-helper.ts';
import type { SceneObject } from '../contracts.ts';
import { Sprite } from '../lib/sprite.ts';
import { FabricImage, Group } from '../scene.ts';
import { Clips } from './clips.ts';
import { isAnimated } from './reading.ts';

/** A video of ten seconds that notes what it is told, and runs while time passes. */
function fakeVideo() {
  const video = document.createElement('video');
  const told: string[] = [];
  let time = 0;
  let paused = true;
  Object.defineProperties(video, {
    videoWidth: { value: 10 },
    duration: { value: 10 },
    paused: { get: () => paused },
    currentTime: {
      get: () => time,
      set(moment: number) {
        time = moment;
        told.push(`at ${moment}`);
        // Told a microtask later, so a listener that is added just after the time is set still
        // hears it.
        queueMicrotask(() => video.dispatchEvent(new Event('seeked')));
      },
    },
    requestVideoFrameCallback: {
      value: (shown: VideoFrameRequestCallback) =>
        queueMicrotask(() => shown(0, { mediaTime: time } as VideoFrameCallbackMetadata)),
    },
    play: { value: async () => void (paused = false) },
    pause: { value: () => void (paused = true) },
  });
  // Changes the time directly, so that playing leaves no note in `told`: only seeks do. It heeds
  // the playback rate, so a clock that corrects by speed works here too.
  const pass = (seconds: number): void => void (time += paused ? 0 : seconds * video.playbackRate);
  return { video, told, pass };
}

/**
 * The clip begins at its own second 1, so at second s of the film it stands at 1 + s - from.
 */
const showing = (video: HTMLVideoElement, from: number) => ({
  object: new FabricImage(video, { videoSrc: 'film.mp4', qtvCurrentTime: 1 }) as SceneObject,
  from,
  until: Infinity,
});

test('a video follows the film’s clock on every page that shows it, whatever is done to it meanwhile', () => {
  const { video, pass } = fakeVideo();
  const first = showing(video, 0);
  const last = showing(video, 4);
  const clips = new Clips();
  const play = (from: number, until: number): void => {
    for (let seconds = from; seconds < until; seconds += 0.02) {
      // Clips go by `visible`, not by `from`, to tell what is on the screen. Both objects share
      // one video, and neither shows between 3 and 4.
      Object.assign(first.object, { visible: seconds < 3 });
      Object.assign(last.object, { visible: seconds >= 4 });
      clips.run([first, last], seconds);
      pass(0.02);
    }
  };
  play(0, 1);
  expect(video.currentTime).toBeCloseTo(2, 1);
  // Paused and moved from outside, the video must still be found near 1 + 2.9 = 3.9.
  video.pause();
  video.currentTime = 1;
  play(1, 2.9);
  expect(video.currentTime).toBeCloseTo(3.9, 1);
  play(2.9, 3.5);
  expect(video.paused).toBe(true);
  // The second object starts its own count at 4, so at 6 the video is at 1 + 2 = 3, not at 7.
  play(3.5, 6);
  expect(video.currentTime).toBeCloseTo(3, 1);
  // From the start again.
  play(0, 1);
  expect(video.currentTime).toBeCloseTo(2, 1);
  clips.stop();
  expect(video.paused).toBe(true);
});

test('whoever prepares another page leaves a running video alone', async () => {
  const take = () => CanvasHelper.getVideoElement({ url: `${VIDEO}#t=0.1`, currentTime: 0.1 });
  const video = await take();
  const clips = new Clips();
  clips.run([showing(video, 0)], 0.5);
  await vi.waitFor(() => expect(video.currentTime).toBeGreaterThan(1));
  expect(await take()).toBe(video);
  expect([video.paused, video.currentTime > 1]).toEqual([false, true]);
  // Once let go, the video may be moved again, so the next to take it gets the moment asked for.
  clips.stop();
  await take();
  expect(video.currentTime).toBeCloseTo(0.1);
});

test('a clip’s time 0 is that of its page, also where a later picture stands for it before it plays', async () => {
  const { video, told } = fakeVideo();
  const clip = showing(video, 2);
  clip.object.set({ qtvCurrentTime: 0.1 });
  // At 2 and 2.05 less than 0.1 has played, so both rest at 0.1 and one seek is enough. At 2.5 it
  // is 0.5 and not 0.6, as a stored 0.1 isn't added.
  for (const seconds of [2, 2.05, 2.5]) await new Clips().seek([clip], seconds);
  expect(told).toEqual(['at 0.101', 'at 0.501']);
});

test('recorded picture by picture, clips stand just inside each moment, and start anew at their end', async () => {
  const { video, told } = fakeVideo();
  const clips = new Clips();
  // The repeated 2.5 needs no second seek. At 12 the clip would be at 11, which is 1 in its next
  // round of ten seconds.
  for (const seconds of [2.5, 2.5, 12]) await clips.seek([showing(video, 2)], seconds);
  expect(told).toEqual(['at 1.501', 'at 1.001']);
});

test('a clip that is over just before its page or the film holds its last picture', async () => {
  const { video, told } = fakeVideo();
  const page = { ...showing(video, 2), until: 11.4 };
  const clips = new Clips();
  // At 11.1 the clip would be at 10.1. Its new round began at 11 and would last just 0.4 seconds
  // until 11.4, so it rests at 9.99 instead.
  for (const seconds of [10.9, 11.1]) await clips.seek([page], seconds);
  expect(told).toEqual(['at 9.901', 'at 9.991']);
  clips.run([page], 10.9);
  expect(video.paused).toBe(false);
  clips.run([page], 11.1);
  expect([video.currentTime, video.paused]).toEqual([9.991, true]);
  video.currentTime = 0;
  // Here the page has no end, and the film's end at 11.4 alone makes the clip rest.
  await new Clips(11.4).seek([showing(video, 2)], 11.2);
  expect(video.currentTime).toBe(9.991);
});

test('animated pictures turn with the film’s time', async () => {
  const sheet = Object.assign(new Image(), { src: picture(30, 10) });
  await sheet.decode();
  const sprite = new Sprite(sheet, { spriteWidth: 10, spriteHeight: 10, frameTime: 100 });
  const clips = new Clips();
  // The last moment goes back in time: a frame is worked out from the time alone, not from the
  // frame before.
  const frames = [1, 1.15, 1.25, 1.3, 1.05].map((seconds) => {
    clips.run([{ object: sprite as SceneObject, from: 1, until: 9 }], seconds);
    return sprite.spriteIndex;
  });
  expect(frames).toEqual([0, 1, 2, 0, 0]);
});

test('clips and animated pictures in a group play from the moment that it comes in, and have it drawn anew', async () => {
  const sheet = Object.assign(new Image(), { src: picture(30, 10) });
  await sheet.decode();
  const sprite = new Sprite(sheet, { spriteWidth: 10, spriteHeight: 10, frameTime: 100 });
  const { video } = fakeVideo();
  const groups = [sprite, showing(video, 0).object].map((member) => new Group([new Group([member])]));
  // The members count from 1 + 1 = 2, so at 2.25 the sprite is 250 ms in, at frame 2, and the
  // video at 1.25.
  const showings = groups.map((object) => ({ object, from: 1, until: 9, part: { entersAt: 1 } }));
  const clips = new Clips();
  for (const group of groups) group.dirty = false;
  await clips.seek(showings, 2.25);
  expect([sprite.spriteIndex, video.currentTime]).toEqual([2, 1.251]);
  expect(groups.map(({ dirty }) => dirty)).toEqual([true, true]);

  groups[1]!.dirty = false;
  clips.run(showings, 2.25);
  expect([video.paused, groups[1]!.dirty]).toEqual([false, true]);
  expect([groups[1]!, { objects: [{ spriteSrc: 'frames.png' }] }].map(isAnimated)).toEqual([true, true]);
  // Hiding the outermost group is enough, since the search for pictures doesn't enter what is
  // hidden.
  groups[1]!.visible = false;
  clips.run(showings, 2.3);
  expect(video.paused).toBe(true);
});
