import { expect, test } from 'vitest';
import { picture } from '../../testing/records.ts';
import type { SceneObject } from '../contracts.ts';
import { Sprite } from '../lib/sprite.ts';
import { FabricImage } from '../scene.ts';
import { Clips } from './clips.ts';

/** A video of ten seconds that notes what it is told. */
function fakeVideo() {
  const video = document.createElement('video');
  const told: string[] = [];
  let time = 0;
  Object.defineProperties(video, {
    videoWidth: { value: 10 },
    duration: { value: 10 },
    currentTime: {
      get: () => time,
      set(moment: number) {
        time = moment;
        told.push(`at ${moment}`);
        queueMicrotask(() => video.dispatchEvent(new Event('seeked')));
      },
    },
    requestVideoFrameCallback: {
      value: (shown: VideoFrameRequestCallback) =>
        queueMicrotask(() => shown(0, { mediaTime: time } as VideoFrameCallbackMetadata)),
    },
    play: { value: async () => void told.push('play') },
    pause: { value: () => void told.push('pause') },
  });
  return { video, told };
}

const showing = (video: HTMLVideoElement, from: number) => ({
  object: new FabricImage(video, { videoSrc: 'film.mp4', qtvCurrentTime: 1 }) as SceneObject,
  from,
  until: Infinity,
});

test('a video that stands on two pages plays on while one of them shows it', () => {
  const { video, told } = fakeVideo();
  const first = showing(video, 0);
  const last = showing(video, 4);
  const clips = new Clips();
  const run = (seconds: number, isFirst: boolean, isLast: boolean): void => {
    Object.assign(first.object, { visible: isFirst });
    Object.assign(last.object, { visible: isLast });
    clips.run([first, last], seconds);
  };
  run(0, true, false);
  run(1, true, false);
  expect(told).toEqual(['at 1', 'play']);
  run(2, false, false);
  run(4, false, true);
  run(5, true, false);
  clips.stop();
  expect(told.slice(2)).toEqual(['pause', 'at 1', 'play', 'at 6', 'play', 'pause']);
});

test('recorded picture by picture, clips stand just inside each moment, and start anew at their end', async () => {
  const { video, told } = fakeVideo();
  const clips = new Clips();
  for (const seconds of [2.5, 2.5, 12]) await clips.seek([showing(video, 2)], seconds);
  expect(told).toEqual(['at 1.501', 'at 1.001']);
});

test('a clip that is over just before its page or the film holds its last picture', async () => {
  const { video, told } = fakeVideo();
  const page = { ...showing(video, 2), until: 11.4 };
  const clips = new Clips();
  for (const seconds of [10.9, 11.1]) await clips.seek([page], seconds);
  clips.run([page], 10.9);
  clips.run([page], 11.1);
  await new Clips(11.4).seek([showing(video, 2)], 11.2);
  expect(told).toEqual(['at 9.901', 'at 9.991', 'at 9.9', 'play', 'at 9.99', 'pause', 'at 9.991']);
});

test('animated pictures turn with the film’s time', async () => {
  const sheet = Object.assign(new Image(), { src: picture(30, 10) });
  await sheet.decode();
  const sprite = new Sprite(sheet, { spriteWidth: 10, spriteHeight: 10, frameTime: 100 });
  const clips = new Clips();
  const frames = [1, 1.15, 1.25, 1.3, 1.05].map((seconds) => {
    clips.run([{ object: sprite as SceneObject, from: 1, until: 9 }], seconds);
    return sprite.spriteIndex;
  });
  expect(frames).toEqual([0, 1, 2, 0, 0]);
});
