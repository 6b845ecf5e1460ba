/*
 * Drives the motion panel through its rendered buttons and fields, then reads the result from the
 * studio's project or from where the panel has scrolled. Each test opens a video with one text
 * clip and selects that clip before it creates the component. Between presses it waits for
 * rendering to settle, because the controls on offer depend on the open side and the chosen
 * preset.
 */
import { TestBed } from '@angular/core/testing';
import { checkProject, emphasisDefaults, motionDefaults } from '@vantelle/design-format/video/index';
import { text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { openVideo } from '../../video-studio.fixture.ts';
import { TransitionSection } from '../timing/transition-section.component.ts';
import { MotionSection } from './motion-section.component.ts';

// Times are typed in seconds and stored in ticks, 120 to the second: 1 becomes 120 and 0.5 becomes
// 60. The size is typed in percent and clamped: 60 would be 0.6, but the spray's upper limit
// brings it to 0.4.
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
  // The empty list stands for checkProject finding nothing to report about the stored project.
  expect([studio.project()!.tracks[0]!.clips[0], checkProject(studio.project()!)]).toMatchObject([
    expected,
    [],
  ]);
});

test('an animation and a transition that are chosen again begin with their usual settings; Emphasis keeps its delay', async () => {
  // The transition starts at up and 150 ticks and must end at left and 60, so a value left over
  // from before would show.
  const clip = text('a', [0, 600], {
    in: { ...motionDefaults('slide', 'in', 600), duration: 90 },
    emphasis: { ...emphasisDefaults('pulse'), intensity: 77, delay: 60 },
    transition: { kind: 'wipe', direction: 'up', duration: 150 },
  });
  const { studio } = await openVideo(video([track('text', [clip])]));
  studio.select(['a']);
  const [motion, transition] = [MotionSection, TransitionSection].map((type) =>
    TestBed.createComponent<MotionSection | TransitionSection>(type),
  );
  const press = async (selector: string): Promise<void> => {
    // Waits before the click, not after it, so that the button is looked up among what the last
    // press made appear.
    await motion!.whenStable();
    (motion!.nativeElement as HTMLElement).querySelector<HTMLElement>(selector)!.click();
  };
  // Choosing the preset that is already there only plays it again, so the way back to slide goes
  // through fade.
  for (const preset of ['fade', 'slide']) await press(`[data-motion=${preset}]`);
  await press('[data-motion-side=emphasis]');
  for (const preset of ['spin', 'pulse']) await press(`[data-motion=${preset}]`);
  await transition!.whenStable();
  const kind = (transition!.nativeElement as HTMLElement).querySelector('select')!;
  for (const value of ['', 'wipe']) {
    kind.value = value;
    kind.dispatchEvent(new Event('change'));
    await transition!.whenStable();
  }
  // The delay of 60 survives both choices because a fresh emphasis takes it over from the old one;
  // the intensity of 77 does not.
  expect(studio.project()!.tracks[0]!.clips[0]).toMatchObject({
    in: motionDefaults('slide', 'in', 600),
    emphasis: { ...emphasisDefaults('pulse'), delay: 60 },
    transition: { kind: 'wipe', direction: 'left', duration: 60 },
  });
});

test('after a choice the panel scrolls down to its settings, and a double click on the tab leads there', async () => {
  const { studio } = await openVideo(video([track('text', [text('a', [0, 600])])]));
  studio.select(['a']);
  const section = TestBed.createComponent(MotionSection);
  const panel = document.createElement('div');
  // The component looks for an ancestor with this attribute and does not scroll without one. The
  // fixed height gives the panel something to scroll.
  panel.dataset['inspectorScroll'] = '';
  panel.style.cssText = 'width: 280px; height: 500px; overflow: auto';
  document.body.append(panel);
  panel.append(section.nativeElement);
  await section.whenStable();
  const isSeen = () => {
    const settings = panel.querySelector('[data-motion-adjust]')!.getBoundingClientRect();
    const { top, bottom } = panel.getBoundingClientRect();
    return settings.top > top && settings.bottom < bottom;
  };
  panel.querySelector<HTMLElement>('[data-motion=slide]')!.click();
  await section.whenStable();
  // Still out of sight here, since scrolling waits 800 milliseconds after a choice. The poll below
  // allows for that wait and for a smooth scroll.
  expect(isSeen()).toBe(false);
  await expect.poll(isSeen, { timeout: 5000 }).toBe(true);
  panel.scrollTop = 0;
  panel.querySelector('[data-motion-side=in]')!.dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
  await expect.poll(isSeen, { timeout: 5000 }).toBe(true);
  panel.remove();
});
