import { TestBed } from '@angular/core/testing';
import { picture, shape, sound, text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { openStudio } from '../../testing/studio-rules.fixture.ts';
import { VIDEO_PANELS } from './panels/video-panels.ts';
import { OpenPanel } from './state/open-panel.ts';
import { openVideo, PHOTO } from './video-studio.fixture.ts';

const TRACKS = [
  track('text', [
    text('words', [0, 240], { in: { preset: 'fade', duration: 60, delay: 0, easing: 'linear' } }),
  ]),
  track('graphic', [shape('box', [0, 240])]),
  track('image', [picture('photo', [0, 240], { kind: 'image', media: 'p' })]),
  track('audio', [sound('song', [0, 240])]),
];
const MEDIA = [
  { id: 'm', kind: 'audio', source: 'library', ref: 'assets/m.mp3', duration: 1200 },
  { id: 'p', kind: 'image', source: 'library', ref: PHOTO },
] as const;

test.each(['light', 'dark'])(
  'the video studio keeps the rules in the %s theme',
  async (theme) => {
    const { studio } = await openVideo(video(TRACKS, { media: [...MEDIA] }));
    const { root, keepsRules } = await openStudio('video', theme, 'pellu-video-timeline');
    for (const { tab } of VIDEO_PANELS) {
      TestBed.inject(OpenPanel).tab.set(tab);
      await keepsRules(tab);
    }
    TestBed.inject(OpenPanel).tab.set(null);
    for (const id of ['words', 'box', 'photo', 'song']) {
      studio.select([id]);
      TestBed.tick();
      for (const section of root.querySelectorAll<HTMLElement>('pellu-tabbed-inspector .rail button')) {
        section.click();
        await keepsRules(`${id}, ${section.ariaLabel}`, 'pellu-tabbed-inspector');
      }
    }
    expect(root.querySelectorAll('[data-clip]')).toHaveLength(4);
  },
  60_000,
);

test('F6 leads from a clip to “Export”, and on through all that stands round the film', async () => {
  await openVideo(video(TRACKS, { media: [...MEDIA] }));
  const { root } = await openStudio('video', 'light', '[data-clip]');
  const clip = root.querySelector<HTMLElement>('[data-clip]')!;
  await userEvent.keyboard('{Tab}');
  clip.focus();
  const reached: (string | undefined)[] = [];
  for (let step = 0; step < 6; step++) {
    await userEvent.keyboard('{F6}');
    reached.push(document.activeElement!.closest('[data-region]')?.localName);
    if (step === 1) expect(document.activeElement!.matches('[data-video-export]')).toBe(true);
  }
  expect(reached).toEqual([
    'pellu-studio-head',
    'div',
    'pellu-side-bar',
    'pellu-video-stage',
    'pellu-video-inspector',
    'pellu-video-timeline',
  ]);
});
