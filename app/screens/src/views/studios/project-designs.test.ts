/*
 * Checks at two levels how outdated design pictures are exchanged. The first test goes through the
 * component in a collage studio whose host gives fixed answers, from the notice over the click to
 * an undo. The second calls the video's `replace` directly and looks at the media list and the
 * clips that point into it.
 */
import { TestBed } from '@angular/core/testing';
import { DEFAULT_MOTION } from '@vantelle/design-format/collage/index';
import type { MadePicture, StoredFile } from '@vantelle/host-bridge';
import { emptyProject, type VideoProject } from '@vantelle/design-format/video/index';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { collage, frame, openCollage, photo, PHOTO } from '../collage/collage-studio.fixture.ts';
import { COLLAGE_PICTURES } from '../collage/state/collage-pictures.ts';
import { ProjectDesigns } from './project-designs.component.ts';
import { VIDEO_PICTURES } from '../video/state/video-pictures.ts';

const from = { design: 'card', mark: 'old' };
const card: MadePicture = { picture: 'assets/card.png', name: 'Card', from, shows: ['card'] };

test('a collage tells that a design was changed since, and shows it as it is now as one step', async () => {
  const items = [frame('f1', [0, 0.5], 'card'), frame('f2', [0.5, 0.5], 'lake')];
  // The card also stands on the second page, which isn't the open one, so the test shows that an
  // update reaches beyond the page on screen.
  const second = { id: 'two', motion: DEFAULT_MOTION, content: { items: [frame('f1', [0, 1], 'card')] } };
  const { studio } = await openCollage(
    collage(items, {
      media: [photo('card'), photo('lake')],
      pages: [{ id: 'one', motion: DEFAULT_MOTION }, second],
      pageId: 'one',
    }),
    {
      // Reports the card only while its old path is among the document's pictures, so the notice
      // goes away after the update and returns after undo.
      madePictures: async (paths) => (paths.includes(card.picture) ? [card] : []),
      // Differs from the mark 'old' in `from`, which is what makes the card count as changed.
      mockupDesignMarks: async () => ['new'],
      drawPictureAgain: async () => ({ ref: 'assets/now.png', url: PHOTO }) as StoredFile,
    },
  );
  const fixture = TestBed.createComponent(ProjectDesigns);
  fixture.componentRef.setInput('work', studio.work);
  fixture.componentRef.setInput('pictures', COLLAGE_PICTURES);
  fixture.autoDetectChanges();
  const root = fixture.nativeElement as HTMLElement;
  // Compares file refs instead of media ids, because an exchange may give the media entry a new
  // id.
  const shown = () =>
    studio.pages().map(([, { items: all }]) =>
      all.map((item) => {
        const id = item.kind === 'frame' && item.image?.media;
        return studio.project()!.media.find((one) => one.id === id)?.ref;
      }),
    );
  const before = shown();
  await expect.poll(() => root.querySelector('[role=status]')?.textContent).toBe('“Card” was changed since.');
  await userEvent.click(root.querySelector('button')!);
  await expect.poll(() => root.textContent.trim()).toBe('');
  expect(shown()).toEqual([['assets/now.png', 'assets/lake.png'], ['assets/now.png']]);
  studio.work.undo();
  // After one undo both pages are as before and nothing is left to undo, which proves that the two
  // frames were changed in a single step.
  expect([shown(), studio.work.canUndo()]).toEqual([before, false]);
  await expect.poll(() => root.querySelector('button')).not.toBeNull();
});

test('clips of a video show another file at their old place, and other clips stay', () => {
  const clip = (id: string, media: string) => ({ id, kind: 'image', media, start: 0, x: 7 });
  const media = (id: string) => ({ id, ref: `assets/${id}.png`, kind: 'image', source: 'library', name: id });
  const project = {
    ...emptyProject({ id: 'reel', name: 'Reel', aspectRatio: '9:16' }),
    media: [media('card'), media('lake')],
    tracks: [{ id: 't', locked: true, clips: [clip('a', 'card'), clip('b', 'lake')] }],
  } as unknown as VideoProject;
  const now = { ref: 'assets/now.png', width: 8, height: 4 };
  // The clip 'a' moves to a media entry with a new id but keeps its start and x, although its
  // track is locked; 'b' and the lake entry come through unchanged.
  const next = VIDEO_PICTURES.replace(project, card.picture, now) as VideoProject;
  const [{ id }, lake] = next.media as [{ id: string }, unknown];
  expect(next.media[0]).toMatchObject({ ...now, name: 'card' });
  expect(next.tracks[0]!.clips).toEqual([clip('a', id), clip('b', 'lake')]);
  expect([id === 'card', lake]).toEqual([false, media('lake')]);
});
