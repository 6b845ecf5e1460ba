import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, box } from '../../../../../testing/board.fixture.ts';
import { png } from '../../../page/pictures.fixture.ts';
import { FiltersPanel } from '../filters/filters-panel.component.ts';
import { Choosing } from '../../../page/operations/choosing.ts';

test('every tile shows the chosen picture; resting on one tries it, a click takes it in one step', async () => {
  const photo = { type: 'image', qtvElementType: 'image', width: 40, height: 20 };
  const { bridge } = await board([
    box('photo', { ...photo, src: png(40, 20) }),
    box('other', { ...photo, src: png(40, 20, '#ff0000'), qtvFilter: { id: 'mono-ink', strength: 0.5 } }),
  ]);
  bridge.use(Choosing).selectLayer('photo');
  const fixture = TestBed.createComponent(FiltersPanel);
  const page: HTMLElement = fixture.nativeElement;
  document.body.append(page);
  const tile = (look: string) => page.querySelector<HTMLElement>(`[data-look=${look}]`)!;
  const pictures = () => [...page.querySelectorAll('img')].map(({ src }) => src);
  await expect.poll(() => new Set(pictures()).size).toBe(9);
  await userEvent.hover(page.querySelector('[data-look-group=warm]')!);
  const before = bridge.serialise();
  const start = bridge.historyMark();
  await userEvent.hover(tile('warm-amber'));
  await expect.poll(() => bridge.serialise()).not.toBe(before);
  await userEvent.hover(page.querySelector('[data-look-group=warm]')!);
  expect([bridge.serialise(), bridge.dirty()]).toEqual([before, false]);
  await userEvent.click(tile('warm-honey'));
  await fixture.whenStable();
  expect(tile('warm-honey').ariaPressed).toBe('true');
  expect(bridge.historyMark() - start).toBe(1);
  const shown = pictures();
  bridge.use(Choosing).selectLayer('other');
  await fixture.whenStable();
  expect(tile('mono-ink').ariaPressed).toBe('true');
  expect(pictures().some((src) => shown.includes(src))).toBe(false);
  page.remove();
});
