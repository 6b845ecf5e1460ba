import { TestBed } from '@angular/core/testing';
import { video } from '@vantelle/design-format/video/video.fixture';
import { expect, test, vi } from 'vitest';
import { hashOf, picture } from '../../../testing/files.fixture.ts';
import { OpenDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { openVideo, PHOTO } from '../video-studio.fixture.ts';
import { AssetChooser } from './asset-chooser.dialog.ts';

test('files of the library are ticked and added; those that the video has can’t be', async () => {
  const clip = { ...picture(2, { ext: 'gif', name: 'Wave' }), mime: 'image/gif' };
  const media = [
    { id: 'm', kind: 'image', source: 'library', ref: `assets/${hashOf(1)}.png`, name: 'Boats' } as const,
  ];
  const close = vi.fn();
  const dialog = { provide: OpenDialog, useValue: new OpenDialog('picture', close) };
  TestBed.configureTestingModule({ providers: [dialog] });
  const { studio } = await openVideo(video([], { media }), {
    listPictures: async () => [
      picture(1, { name: 'Boats' }),
      picture(2),
      picture(3, { name: 'North path', url: `${PHOTO}#` }), // its small copy can be shown, too
    ],
    listClips: async () => [clip as never],
    usePicture: async (_id, hash) => ({ ref: `assets/${hash}.png`, url: PHOTO, mime: 'image/gif' }),
  });
  const fixture = TestBed.createComponent(AssetChooser);
  const page: HTMLElement = fixture.nativeElement;
  const box = (hash: string) => page.querySelector<HTMLInputElement>(`[data-media-file="${hash}"] input`)!;
  await vi.waitFor(() => expect(page.querySelectorAll('li')).toHaveLength(3));
  expect([box(hashOf(1)).checked, box(hashOf(1)).disabled]).toEqual([true, true]);
  box(hashOf(3)).click();
  page.querySelector<HTMLElement>('[data-media-only="clips"]')!.click();
  await vi.waitFor(() => expect(page.querySelectorAll('li')).toHaveLength(1));
  page.querySelector<HTMLElement>('.primary')!.click();
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
  expect(studio.project()!.media.map(({ name }) => name)).toEqual(['Boats', 'North path']);
});
