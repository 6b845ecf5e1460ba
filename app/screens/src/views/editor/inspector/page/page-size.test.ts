import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PageFit } from '../../open-designs/index.ts';
import { board, box } from '../../../../testing/board.fixture.ts';
import { PositionPanel } from '../shared/position/position-panel.component.ts';
import { PageSize } from './page-size.component.ts';
import { withSides } from './size-draft.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { Styling } from '../../page/looks/styling.ts';

test('the other side follows a typed one to the precision of its unit, and stays as it was typed itself', () => {
  const size = { width: 10, height: 20 };
  expect(withSides(size, { width: 33.33 }, 2 / 3, 'mm')).toEqual({ width: 33.33, height: 22.2 });
  expect(withSides(size, { height: 5 }, 2, 'in')).toEqual({ width: 2.5, height: 5 });
  expect(withSides(size, { width: 21, height: 29.7 }, 2, 'cm')).toEqual({ width: 21, height: 29.7 });
  expect(withSides(size, { width: 0 }, 2, 'in')).toEqual({ width: 0, height: 20 });
  expect(withSides(size, { width: 7 }, null, 'px')).toEqual({ width: 7, height: 20 });
});

test('a new size takes what was just done on the page along, and counts as unsaved', async () => {
  const { openPage, store } = await board([box('a', { left: 40 })]);
  const { width } = store.document()!;
  const fit = TestBed.inject(PageFit);
  fit.fill();
  const fixture = TestBed.createComponent(PageSize);
  await fixture.whenStable();
  const find = (selector: string): HTMLElement => fixture.nativeElement.querySelector(selector);
  openPage.find('a')!.set({ left: 50 });
  await userEvent.click(find('[data-unit=px]'));
  const takesBackWords = (): boolean => !find('input').matches('[data-settled]');
  await userEvent.fill(find('input'), String(width * 2));
  expect(takesBackWords()).toBe(true);
  await userEvent.keyboard('{Enter}');
  expect(takesBackWords()).toBe(false);
  await fixture.whenStable();
  expect(find('.primary')).toBeNull();
  expect([store.document()!.width, store.page()!.elements[0]!['left'], store.dirty()]).toEqual([
    width * 2,
    250,
    true,
  ]);
  const zoom = store.zoom();
  fit.fill();
  expect(store.zoom()).toBe(zoom);
});

test.each([
  [PageSize, 'false', 'true'],
  [PositionPanel, 'true', 'false'],
])('the link between the sides stays as it was left: %o', async (panel, first, other) => {
  const { openPage, store } = await board([box('a')]);
  openPage.use(Choosing).selectLayer('a');
  const shown = async () => {
    const fixture = TestBed.createComponent<unknown>(panel);
    await fixture.whenStable();
    const link = fixture.nativeElement.querySelector('[title="Keep the proportions"]') as HTMLElement;
    return { fixture, link };
  };
  const { fixture, link } = await shown();
  link.click();
  await fixture.whenStable();
  fixture.destroy();
  store.setPages([...store.document()!.pages]); // as every change of a design does
  const again = await shown();
  expect([link.ariaPressed, again.link.ariaPressed]).toEqual([other, other]);
  const design = store.document()!;
  const pressedIn = async (id: string) => {
    store.open({ ...design, id });
    await again.fixture.whenStable();
    return again.link.ariaPressed;
  };
  expect([await pressedIn('another'), await pressedIn(design.id!)]).toEqual([first, other]);
  again.link.click();
});

test('a size that is still being typed can be taken with one click', async () => {
  const { store } = await board([box('a')]);
  const fixture = TestBed.createComponent(PageSize);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const { width } = store.document()!;
  await userEvent.fill(fixture.nativeElement.querySelector('input'), '2');
  await userEvent.click(fixture.nativeElement.querySelector('.primary'));
  expect(store.document()!.width).not.toBe(width);
});

test('undo drops a typed size that wasn’t taken, and only then takes a step back', async () => {
  const { openPage, store } = await board([box('a')]);
  const fixture = TestBed.createComponent(PageSize);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const { width } = store.document()!;
  const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).apply({ left: 10 });
  const before = field.value;
  await userEvent.fill(field, '2');
  await userEvent.keyboard('{Tab}');
  await fixture.whenStable();
  const left = async () => {
    await openPage.takeBack();
    await fixture.whenStable();
    return [field.value, openPage.find('a')!.left, store.document()!.width];
  };
  expect([await left(), await left()]).toEqual([
    [before, 10, width],
    [before, 0, width],
  ]);
});
