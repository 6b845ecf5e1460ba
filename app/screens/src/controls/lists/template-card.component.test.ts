/*
 * Renders two cards from one signal, the second with its tab stop off, against a library built of
 * plain signals and recording functions. `show` sets the card up and keeps two records apart:
 * `seen` holds what the library was asked to do, `pressed` the picks that the first card reported.
 * An empty `pressed` therefore proves that a small button did not also press the card beneath it.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import {
  TEMPLATE_LIBRARY,
  TemplateCardView,
  type TemplateCard,
  type TemplateLibrary,
} from './template-card.component.ts';

/**
 * White all over, so that the examination finds nothing but page and answers `paper`.
 */
const PICTURE =
  'data:image/svg+xml,%3Csvg xmlns="http://www.w3.org/2000/svg" width="40" height="40"%3E%3Crect width="40" height="40" fill="white"/%3E%3C/svg%3E';
const CARD: TemplateCard = { id: 'hello', name: 'Hello', group: 'titles', thumbnail: PICTURE };

@Component({
  imports: [TemplateCardView],
  template: `
    <pellu-template-card [card]="card()" (pick)="seen.push('card')" />
    <pellu-template-card [card]="card()" [tabStop]="false" />
  `,
})
class Owner {
  readonly card = signal(CARD);
  readonly seen: string[] = [];
}

const show = async (changes: Partial<TemplateCard> = {}, mine = true) => {
  const broken = signal<ReadonlySet<string>>(new Set());
  const kept = signal(false);
  const adding = signal<string | null>(null);
  const seen: string[] = [];
  const own: TemplateLibrary['mine'] = {
    has: () => kept(),
    toggle: () => kept.update((on) => !on),
    rename: () => seen.push('rename'),
    remove: () => seen.push('remove'),
  };
  const library: TemplateLibrary = {
    broken,
    adding,
    // Both cards read this one set, so a failure that either reports shows on both.
    markBroken: (id) => broken.set(new Set([id])),
    ...(mine && { mine: own }),
  };
  // Has to come before the component is created, since the cards inject the library while they are
  // constructed.
  TestBed.configureTestingModule({ providers: [{ provide: TEMPLATE_LIBRARY, useValue: library }] });
  const fixture = TestBed.createComponent(Owner);
  const owner = fixture.componentInstance;
  owner.card.set({ ...CARD, ...changes });
  await fixture.whenStable();
  const [card, twin] = (fixture.nativeElement as Element).querySelectorAll(
    'pellu-template-card',
  ) as unknown as [HTMLElement, HTMLElement];
  // The title is looked up anew at each call, so a button whose title changes with its state must
  // be asked for by its present one.
  const click = async (title: string): Promise<void> => {
    card.querySelector<HTMLElement>(`[title="${title}"]`)!.click();
    await fixture.whenStable();
  };
  return { fixture, card, twin, click, adding, seen, pressed: owner.seen };
};

test.each([
  [{}, 'Add Hello', '1 / 1'],
  [{ plays: true, aspectRatio: '9:16' }, 'Preview Hello', '9 / 16'],
])('a card with %o is named "%s" and shaped %s', async (changes, label, shape) => {
  const { fixture, card, adding } = await show(changes, false);
  const [face, ...others] = card.querySelectorAll('button');
  // Without `mine` and without a tutorial the face is the single button, hence the empty list. The
  // shape comes from the ratio with its colon replaced: "9:16" gives "9 / 16", and a missing ratio
  // counts as "1:1".
  expect([face!.ariaLabel, card.style.aspectRatio, card.dataset['template'], others]).toEqual([
    ...[label, shape, 'hello'],
    [],
  ]);
  adding.set('hello');
  await fixture.whenStable();
  expect([face!.ariaBusy, card.className]).toEqual(['true', 'busy']);
});

test('the Tab key passes a card that the arrow keys lead to, with all its buttons', async () => {
  const { card, twin } = await show({ tutorial: 'https://example.com/how' });
  const stops = (of: HTMLElement) => [...of.querySelectorAll('button')].map(({ tabIndex }) => tabIndex);
  expect([stops(card), stops(twin)]).toEqual([
    [0, 0, 0],
    [-1, -1, -1],
  ]);
});

test('the white page around the picture goes', async () => {
  const { card } = await show();
  const picture = card.querySelector('img')!;
  // The picture loads and is examined in idle time, which `whenStable` need not wait for, so the
  // result is polled.
  await vi.waitFor(() => expect(picture.dataset['page']).toBe('paper'));
  expect([picture.className, picture.src.slice(0, 14)]).toEqual(['paper', 'data:image/png']);
});

test('every card of a template whose picture does not load shows its name', async () => {
  // An address with empty content is no picture, so the image fails to load without any network.
  const { card, twin } = await show({ thumbnail: 'data:,' });
  await vi.waitFor(() => expect([card.innerText, twin.innerText]).toEqual(['Hello', 'Hello']));
});

test('the star keeps a copy and never adds the template, by pointer or key', async () => {
  const { fixture, card, click, pressed } = await show();
  await click('Add to My templates');
  const star = card.querySelector('.star')!;
  expect([star.className.includes('on'), star.ariaPressed]).toEqual([true, 'true']);
  (star as HTMLElement).focus();
  await userEvent.keyboard('{Enter}');
  await fixture.whenStable();
  // The click kept the template and Enter let it go again, so the title is back to its first
  // wording.
  expect(star).toHaveProperty('title', 'Add to My templates');
  expect(pressed).toEqual([]);
});

test('deleting asks first, and leaving the controls takes the question back', async () => {
  const { fixture, card, click, seen, pressed } = await show({ group: 'mine' });
  await click('Rename');
  await click('Delete');
  expect([seen, card.innerText.trim()]).toEqual([['rename'], 'Delete?']);
  // Sent by hand, because `click` here calls the element's own method and no real pointer ever
  // entered the controls.
  card.querySelector('.own')!.dispatchEvent(new PointerEvent('pointerleave'));
  await fixture.whenStable();
  expect(card.innerText.trim()).toBe('');
  // The question was taken back, so it takes two presses again: the first asks, the second
  // removes. Of three presses on Delete in this test, one reaches the library.
  await click('Delete');
  await click('Delete');
  expect([seen, pressed]).toEqual([['rename', 'remove'], []]);
});

test('the tutorial opens in the browser, when it is an address of the web', async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  await (await show({ tutorial: 'https://example.com/how' })).click('Watch how it is made');
  // The second `show` configures the module again, which is refused once a component has been
  // created from it.
  TestBed.resetTestingModule();
  await (await show({ tutorial: 'file:///etc/passwd' })).click('Watch how it is made');
  expect(open.mock.calls.map(([address]) => address)).toEqual(['https://example.com/how']);
});
