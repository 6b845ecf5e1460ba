import { TestBed } from '@angular/core/testing';
import { picture, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { openVideo, PHOTO } from '../video-studio.fixture.ts';
import { ReplaceDialog } from './replace.dialog.ts';

test('an upload goes to the clip that it was meant for, or only into the media when that dialog has gone', async () => {
  const lane = track('image', [picture('p', [0, 240], { kind: 'image' }), picture('q', [240, 240])]);
  let upload = Promise.withResolvers<never>();
  const { studio, edits } = await openVideo(video([lane]), { addImage: () => upload.promise });
  const file = (name: string) => ({ ref: `assets/${name}`, url: PHOTO, name, mime: 'image/png' }) as never;
  const open = async () => {
    studio.replacing.set('p');
    const fixture = TestBed.createComponent(ReplaceDialog);
    await fixture.whenStable();
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    buttons.find((button) => button.textContent.includes('Upload a photo'))!.click();
    return fixture;
  };
  await open();
  upload.resolve(file('first'));
  await expect.poll(() => studio.replacing()).toBeNull();
  const [first] = studio.project()!.media.slice(-1);
  expect([first!.name, edits.clip('p')]).toMatchObject(['first', { media: first!.id }]);
  upload = Promise.withResolvers();
  await open();
  studio.replacing.set(null);
  upload.resolve(file('late'));
  await expect.poll(() => studio.project()!.media.at(-1)!.name).toBe('late');
  expect(edits.clip('p')).toMatchObject({ media: first!.id });
});
