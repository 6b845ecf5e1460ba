/*
 * Drives `CommandList` by keyboard and compares the ids it emits. `chosenBy` creates the list,
 * focuses its button and waits for rendering after each key, so that the next key meets the menu
 * or button that then has the focus. Ids equal names here, so results read as names.
 */
import { inputBinding, outputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { CommandList } from './command-list.component.ts';

/** Presses keys on the closed list, and answers what was chosen. */
async function chosenBy(names: string[], keys: string[]): Promise<unknown[]> {
  const chosen: unknown[] = [];
  const entries = names.map((name) => ({ id: name, name }));
  const fixture = TestBed.createComponent(CommandList, {
    bindings: [
      inputBinding('name', () => 'Add to'),
      inputBinding('caption', () => 'Choose…'),
      inputBinding('entries', () => entries),
      outputBinding('chosen', (id) => chosen.push(id)),
    ],
  });
  await fixture.whenStable();
  fixture.nativeElement.querySelector('button').focus();
  for (const key of keys) {
    await userEvent.keyboard(key);
    await fixture.whenStable();
  }
  // The output goes on pushing into this same array, so a caller also sees what is chosen after
  // the return.
  return chosen;
}

// The menu opens on its caption, so a doubled Enter or Space only closes it again. With `ss`, the
// first letter finds Sea air at index 1 and the second searches from index 2, Sea view.
test.each([
  { keys: ['{Enter}', '{Enter}'], chosen: [] },
  { keys: [' ', ' '], chosen: [] },
  { keys: ['{ArrowDown}', '{ArrowDown}', '{Escape}'], chosen: [] },
  { keys: ['{ArrowDown}', '{ArrowDown}', '{Enter}', '{Enter}'], chosen: ['Autumn'] },
  { keys: ['S', 'ea v', '{Enter}'], chosen: ['Sea view'] },
  { keys: ['{Enter}', 'ss', '{Enter}'], chosen: ['Sea view'] },
  { keys: ['{Enter}', 'sea v', '{Enter}'], chosen: ['Sea view'] },
])('$keys on a list of things to do choose $chosen', async ({ keys, chosen }) => {
  expect(await chosenBy(['Autumn', 'Sea air', 'Sea view'], keys)).toEqual(chosen);
});

test('letters that are typed before the list is open belong to the name, too', async () => {
  const chosen = await chosenBy(['Autumn', 'Eaves', 'Sea air', 'Sea view'], []);
  // Both keys arrive before the menu is rendered. Were the S lost, the letters `ea` would lead to
  // Eaves instead.
  for (const key of ['S', 'e'])
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  await vi.waitFor(() => expect(document.activeElement).toBe(document.querySelector('[role=menu] .caption')));
  await userEvent.keyboard('a v{Enter}');
  expect(chosen).toEqual(['Sea view']);
});

test('a long list scrolls beside its button, which it never covers', async () => {
  const names = Array.from({ length: 80 }, (_, at) => `Collection ${at}`);
  await chosenBy(names, ['{Enter}', '{End}']);
  const top = (selector: string): number => document.querySelector(selector)!.getBoundingClientRect().top;
  const menu = document.querySelector('[role=menu]')!.getBoundingClientRect();
  expect(menu.top > top('[aria-haspopup]') || menu.bottom < top('[aria-haspopup]')).toBe(true);
  // End moves to the last entry, whose top lies above the menu's lower edge only if the menu has
  // scrolled.
  expect(top('[role=menuitem]:last-child')).toBeLessThan(Math.min(menu.bottom, innerHeight));
});
