/*
 * Drives the search bar in a real browser through an owner that holds its inputs as signals and
 * projects a field and a filter panel into it. `show` renders the owner and hands out helpers that
 * find and press buttons; the tests then change the owner's signals or send keys, and look at
 * visibility, focus and the owner's category. Signal changes need `whenStable` before the page is
 * read.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { FindBar } from './find-bar.component.ts';

@Component({
  selector: 'pellu-find-owner',
  imports: [FindBar],
  template: `
    <pellu-find-bar
      [hasOptions]="options()"
      [active]="category() !== ''"
      [summary]="category()"
      [clear]="clear()"
    >
      <input type="search" />
      <div findFilters>filters <button>Birthday</button></div>
    </pellu-find-bar>
  `,
})
class Owner {
  readonly options = signal(true);
  readonly category = signal('');
  readonly clear = signal<(() => void) | null>(() => this.category.set(''));
}

const show = async () => {
  const fixture = TestBed.createComponent(Owner);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  // A button without text of its own is found by its title, which changes with the filter in
  // force; none found gives undefined.
  const button = (text: string) =>
    [...element.querySelectorAll('button')].find((one) => (one.textContent.trim() || one.title) === text);
  const press = async (text: string): Promise<void> => {
    await userEvent.click(button(text)!);
    await fixture.whenStable();
  };
  return { fixture, owner: fixture.componentInstance, element, button, press };
};

test('the options open and close by the button, Escape and "Show everything"', async () => {
  const { fixture, owner, element, button, press } = await show();
  const filters = element.querySelector<HTMLElement>('[findFilters]')!;
  // Starts with the closed state; each `note` adds one more, so the five values at the end follow
  // the steps in order.
  const shown: boolean[] = [filters.checkVisibility()];
  const note = (): number => shown.push(filters.checkVisibility());
  await press('Filter and sort');
  note();
  await userEvent.keyboard('{Escape}');
  await fixture.whenStable();
  note();
  owner.category.set('Birthday');
  await fixture.whenStable();
  expect(button('Filter and sort — now: Birthday')!.ariaLabel).toBe('Filter and sort: Birthday');
  await press('Filter and sort — now: Birthday');
  note();
  await press('Show everything');
  note();
  expect(shown).toEqual([false, true, false, true, false]);
  expect(owner.category()).toBe('');
});

test('Escape leads the keyboard from the options back to their button', async () => {
  const { fixture, button } = await show();
  button('Filter and sort')!.focus();
  await userEvent.keyboard('{Enter}');
  await fixture.whenStable();
  await userEvent.keyboard('{Tab}');
  expect(document.activeElement).toBe(button('Birthday'));
  // No wait for rendering follows: `close` moves the focus at once, while the focused button is
  // still inside the panel.
  await userEvent.keyboard('{Escape}');
  expect(document.activeElement).toBe(button('Filter and sort'));
});

test('the filter in force is named under the bar, with a way out only when there is one', async () => {
  const { fixture, owner, element, button, press } = await show();
  await press('Filter and sort');
  // The panel is still open here, so this shows that losing the options hides it without a close.
  owner.options.set(false);
  owner.category.set('Birthday');
  await fixture.whenStable();
  expect(element.textContent).toContain('Birthday');
  expect(element.querySelector('[aria-expanded]')).toBeNull();
  expect(element.querySelector('[findFilters]')!.checkVisibility()).toBe(false);
  await press('×');
  expect(owner.category()).toBe('');
  owner.clear.set(null);
  owner.category.set('Wedding');
  await fixture.whenStable();
  expect(button('×')).toBeUndefined();
});
