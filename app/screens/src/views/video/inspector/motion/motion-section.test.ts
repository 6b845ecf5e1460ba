import { TestBed } from '@angular/core/testing';
import { checkProject, emphasisDefaults, motionDefaults } from '@vantelle/design-format/video/index';
import { text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { openVideo } from '../../video-studio.fixture.ts';
import { MotionSection } from './motion-section.component.ts';

test.each([
  ['Comes in', 'motion-duration', '1', { in: { preset: 'fade', duration: 120 } }],
  ['Goes out', 'motion-size', '60', { out: { preset: 'revealSpray', size: 0.4 } }],
  ['Emphasis', 'emphasis-delay', '0.5', { emphasis: { preset: 'pulse', delay: 60 } }],
])('%s: a typed number changes the animation and nothing else', async (side, field, typed, expected) => {
  const clip = text('a', [0, 600], {
    in: motionDefaults('fade', 'in', 600),
    out: motionDefaults('revealSpray', 'out', 600),
    emphasis: emphasisDefaults('pulse'),
  });
  const { studio } = await openVideo(video([track('text', [clip])]));
  studio.select(['a']);
  const section = TestBed.createComponent(MotionSection);
  await section.whenStable();
  const root = section.nativeElement as HTMLElement;
  [...root.querySelectorAll('button')].find(({ innerText }) => innerText.trim() === side)!.click();
  await section.whenStable();
  const number = root.querySelector<HTMLInputElement>(`[data-field=${field}]`)!;
  number.value = typed;
  number.dispatchEvent(new Event('change', { bubbles: true }));
  expect([studio.project()!.tracks[0]!.clips[0], checkProject(studio.project()!)]).toMatchObject([
    expected,
    [],
  ]);
});
