/*
 * Drives the filters panel in a real browser page with two pictures on the board, the second
 * already wearing a filter. It follows one pointer from resting on a look, through leaving it, to
 * clicking another, and compares the scene's text and the history mark along the way. Then it
 * selects the second picture to see that the tiles follow.
 */
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, box, sceneText } from '../../../../../testing/board.fixture.ts';
import { png } from '../../../../../testing/pictures.fixture.ts';
import { FiltersPanel } from '../filters/filters-panel.component.ts';
import { Choosing } from '../../../page/arranging/choosing.ts';

test('every tile shows the chosen picture; resting on one tries it, a click takes it in one step', async () => {
  const photo = { type: 'image', qtvElementType: 'image', width: 40, height: 20 };
  const { openPage } = await board([
    box('photo', { ...photo, src: png(40, 20) }),
    box('other', { ...photo, src: png(40, 20, '#ff0000'), qtvFilter: { id: 'mono-ink', strength: 0.5 } }),
  ]);
  openPage.use(Choosing).selectLayer('photo');
  const fixture = TestBed.createComponent(FiltersPanel);
  const page: HTMLElement = fixture.nativeElement;
  document.body.append(page);
  const tile = (look: string) => page.querySelector<HTMLElement>(`[data-look=${look}]`)!;
  const pictures = () => [...page.querySelectorAll('img')].map(({ src }) => src);
  // Equal addresses count once, so nine needs nine different pictures and not just nine filled
  // tiles.
  await expect.poll(() => new Set(pictures()).size).toBe(9);
  await userEvent.hover(page.querySelector('[data-look-group=warm]')!);
  const before = sceneText(openPage);
  const start = openPage.historyMark();
  await userEvent.hover(tile('warm-amber'));
  await expect.poll(() => sceneText(openPage)).not.toBe(before);
  // Moving up to the chips leaves the tiles, which ends the preview: the scene must read as before
  // and the page must not count as changed.
  await userEvent.hover(page.querySelector('[data-look-group=warm]')!);
  expect([sceneText(openPage), openPage.dirty()]).toEqual([before, false]);
  await userEvent.click(tile('warm-honey'));
  await fixture.whenStable();
  expect(tile('warm-honey').ariaPressed).toBe('true');
  // The click comes after resting on the same tile, so a preview that left a step of its own would
  // make this 2.
  expect(openPage.historyMark() - start).toBe(1);
  const shown = pictures();
  openPage.use(Choosing).selectLayer('other');
  await fixture.whenStable();
  expect(tile('mono-ink').ariaPressed).toBe('true');
  // The second picture is red, so not one address made for the first may still be showing.
  expect(pictures().some((src) => shown.includes(src))).toBe(false);
  page.remove();
});
