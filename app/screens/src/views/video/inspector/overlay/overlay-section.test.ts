/*
 * Checks when the reset button of the overlay panel shows, what it puts back, and which ratios a
 * letterbox offers. Each test gets its panel from settingsOf, which selects the clip and waits for
 * the first rendering.
 */
import { TestBed } from '@angular/core/testing';
import type { OverlayClip } from '@vantelle/design-format/video/index';
import { overlay, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { openVideo } from '../../video-studio.fixture.ts';
import { OverlaySection } from './overlay-section.component.ts';

/**
 * The given look is laid over the fixture's clip, so a test names only the settings it is about.
 */
async function settingsOf(look: Partial<OverlayClip>) {
  const { studio, edits } = await openVideo(
    video([track('overlay', [{ ...overlay('o', [0, 600]), ...look } as OverlayClip])]),
  );
  studio.select(['o']);
  const section = TestBed.createComponent(OverlaySection);
  await section.whenStable();
  const root: HTMLElement = section.nativeElement;
  const reset = root.querySelector<HTMLElement>('[data-overlay-reset]')!;
  return { section, root, reset, edits };
}

test('the way back to the defaults shows for what was changed, and leaves the shape', async () => {
  const { section, reset, edits } = await settingsOf({ overlay: 'petals', shape: 'rose' });
  // A shape other than the usual one does not bring up the button, which stays in the page while
  // hidden.
  expect(reset.style.visibility).toBe('hidden');
  edits.patch('o', { pace: 2 });
  await section.whenStable();
  expect(reset.style.visibility).toBe('');
  reset.click();
  await section.whenStable();
  expect([reset.style.visibility, edits.clip('o')]).toMatchObject(['hidden', { shape: 'rose' }]);
  // The field itself must be gone, not merely set to its default; the match above would let a
  // leftover pace pass.
  expect(edits.clip('o')).not.toHaveProperty('pace');
});

// Without a ratio the default is shown. 4 / 3 is not among the four usual ones, so it is added as
// a fifth and named by its rounded value.
test.each([
  [undefined, '2.39 : 1, cinema', 4],
  [16 / 9, '16 : 9', 4],
  [4 / 3, '1.33 : 1', 5],
])('a letterbox of %s shows “%s” among %i ratios', async (ratio, shown, count) => {
  const { root } = await settingsOf({ overlay: 'letterbox', ...(ratio && { ratio }) });
  const { options, selectedIndex } = root.querySelector<HTMLSelectElement>('[data-field=overlay-ratio]')!;
  expect([options[selectedIndex]?.text.trim(), options.length]).toEqual([shown, count]);
});
