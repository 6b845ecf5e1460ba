/*
 * Tests the inspector against a real page in a browser, from the heading and the rows to the
 * folding column of a narrow window. Most tests choose elements through the page's services, wait
 * until Angular has settled, and then read the DOM or the elements' positions. The last one needs
 * neither, as it checks the plain function that tells which places an element takes.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { png } from '../../../testing/pictures.fixture.ts';
import { setViewport } from '../../../testing/viewport.fixture.ts';
import { Inspector } from './inspector.component.ts';
import { placesOf } from './shared/page-places.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { Masks } from '../page/groups/masks.ts';
import { Placing } from '../page/arranging/placing.ts';

// Wide enough for rows that open panels; one test narrows the window, so the size is set anew
// before each.
beforeEach(() => setViewport(1200, 800));

test('the inspector speaks of what is chosen, and lines it up', async () => {
  const { openPage } = await board([box('a', { left: 60 }), words('t', 'Hello'), words('u', 'You')]);
  const fixture = TestBed.createComponent(Inspector);
  // The heading follows the selection once Angular has rendered, so each reading waits for that
  // first.
  const heading = async (): Promise<string> => {
    await fixture.whenStable();
    return fixture.nativeElement.querySelector('h3').textContent;
  };
  expect(await heading()).toBe('Page');
  openPage.use(Choosing).selectLayer('t');
  expect(await heading()).toBe('Text');
  openPage.use(Choosing).selectLayer('a');
  expect(await heading()).toBe('Shape');
  const left: HTMLButtonElement = fixture.nativeElement.querySelector('[data-pos=left]');
  left.click();
  await fixture.whenStable();
  // The box started at 60, and the button has to show as pressed once the box is at the edge.
  expect([openPage.find('a')!.left, left.getAttribute('aria-pressed')]).toEqual([0, 'true']);
  openPage.use(Choosing).selectAll();
  expect(await heading()).toBe('3 elements');
  // All three are counted in the heading, but just the two texts in the line about styling.
  expect(fixture.nativeElement.textContent).toContain('Styling 2 texts together');
});

test('a photo counts as one with its frame, and is spaced and stepped through as one', async () => {
  const photo = box('photo', { type: 'image', qtvElementType: 'image', src: png(50, 40) });
  const { openPage } = await board([box('a'), box('frame', { left: 50 }), photo, box('b', { left: 300 })]);
  await openPage.use(Masks).maskImage('frame', 'photo');
  const fixture = TestBed.createComponent(Inspector);
  openPage.use(Choosing).selectAll();
  await fixture.whenStable();
  // Four elements are chosen, but the masked photo and its frame count as one.
  expect(fixture.nativeElement.querySelector('h3').textContent).toBe('3 elements');
  openPage.use(Placing).distributeSelected('horizontal');
  openPage.use(Choosing).clearSelection();
  // Equal positions show that the spacing moved the photo together with its frame.
  expect(['frame', 'photo'].map((id) => openPage.find(id)!.left)).toEqual([150, 150]);
  const next = () => {
    openPage.use(Choosing).selectNext(1);
    return openPage.selection()!.id;
  };
  // Stepping begins with nothing chosen. The frame does not come up by itself, and the last step
  // stays on "a" in place of starting over.
  expect([next(), next(), next(), next()]).toEqual(['b', 'photo', 'a', 'a']);
});

test('the keyboard goes into a panel that it opens, and back to the row behind it', async () => {
  const { openPage } = await board([words('t', 'Hello')]);
  const fixture = TestBed.createComponent(Inspector);
  openPage.use(Choosing).selectLayer('t');
  await fixture.whenStable();
  // The row is focused by script so that Enter alone opens the panel, as it would for someone
  // without a mouse.
  fixture.nativeElement.querySelector('[data-row=spacing]').focus();
  await userEvent.keyboard('{Enter}');
  await vi.waitFor(() => expect(document.activeElement!.textContent!.trim()).toBe('Text'));
  await userEvent.keyboard('{Enter}');
  // The second Enter presses the way back, and focus must return to the row that opened the panel.
  await vi.waitFor(() => expect((document.activeElement as HTMLElement).dataset['row']).toBe('spacing'));
});

test('in a narrow window the panels stand in one column and fold, all at once, too', async () => {
  // Cleared so that nothing stored by an earlier test can sway which panels begin open.
  localStorage.clear();
  await setViewport(390, 800);
  const { openPage } = await board([words('t', 'Hello\nyou')]);
  const fixture = TestBed.createComponent(Inspector);
  // Visibility and real clicks need the element in the document, and replacing the rest keeps
  // leftovers from matching the same button names.
  document.body.replaceChildren(fixture.nativeElement);
  openPage.use(Choosing).selectLayer('t');
  const panels = () => [
    ...fixture.nativeElement.querySelectorAll('pellu-spacing-panel, pellu-effects-panel'),
  ];
  // Counts what can be seen, not what exists, since a folded panel stays in the DOM.
  const shown = () => panels().filter((panel) => panel.checkVisibility()).length;
  const press = async (name: string): Promise<void> => {
    await userEvent.click(page.getByRole('button', { name, exact: true }));
    await fixture.whenStable();
  };
  await vi.waitFor(() => expect(shown()).toBe(1));
  const [spacing] = panels();
  await press('Collapse all');
  expect(shown()).toBe(0);
  await press('Expand all');
  // The very same element is back after folding and unfolding, so the panel kept its state and was
  // not built again.
  expect([panels()[0] === spacing, shown()]).toEqual([true, 1]);
  await userEvent.fill(page.getByLabelText('Words'), 'Dear\nAda');
  expect((openPage.find('t') as { text?: string }).text).toBe('Dear\nAda');
});

test('an element has the places of the page that it touches or is in the middle of', () => {
  const page = { width: 100, height: 50 };
  const at = (left: number, width: number) => [...placesOf({ left, top: 10, width, height: 5 }, page)];
  // On a page 100 wide, 0.74 from the edge still counts as touching and 0.75 does not. At 40 with
  // a width of 20 the middle is 40 + 10 = 50, half the page. At full width both edges and the
  // middle fit. Top 10 and height 5 keep the vertical places out of it.
  expect([at(0, 20), at(0.74, 20), at(0.75, 20), at(40, 20), at(0, 100)]).toEqual([
    ['left'],
    ['left'],
    [],
    ['hcenter'],
    ['left', 'hcenter', 'right'],
  ]);
  // With no size at all each edge and middle would coincide at 0, yet no place may be reported.
  expect(placesOf({ left: 0, top: 0, width: 0, height: 0 }, { width: 0, height: 0 }).size).toBe(0);
});
