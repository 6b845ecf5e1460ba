import { TestBed } from '@angular/core/testing';
import { picture, text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { FontRegistry } from '../../../../services/media/font-registry.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { VideoEngines } from './video-engines.ts';

const PHOTO =
  'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><path fill="blue" d="M0 0h9v9H0z"/></svg>';

test('a video is drawn from the files of the library, with the fonts of the window', async () => {
  const fonts = { 'poppins-800': { family: 'video-poppins-800', url: 'gone' } };
  const platform = { video: { mediaUrls: async () => ({ m: PHOTO }), fonts: async () => fonts } };
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: platform }] });
  const engine = TestBed.inject(VideoEngines).create();
  const size = { width: 16, height: 16 };
  const clips = [picture('p', [0, 120], { kind: 'image', x: 0, y: 0, ...size }), text('t', [120, 120])];
  const media = [{ id: 'm', kind: 'image', source: 'library', ref: 'a' } as const];
  const canvas = Object.assign(document.createElement('canvas'), size);
  await engine.draw(canvas, video([track('image', clips)], { ...size, media }), 60);
  expect([...canvas.getContext('2d')!.getImageData(8, 8, 1, 1).data]).toEqual([0, 0, 255, 255]);
  expect(TestBed.inject(FontRegistry).urlOf('video-poppins-800')).toBe('gone');
  engine.dispose();
});
