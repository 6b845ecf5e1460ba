import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { EscapeStack } from '../floating/escape-stack.ts';
import { installKeptFocus } from '../keys-and-pointer/kept-focus.ts';
import { keyOwner } from '../keys-and-pointer/key-owner.ts';
import { NumKeys } from './num-keys.ts';

@Component({
  selector: 'pellu-number',
  imports: [NumKeys],
  template: `
    <input min="0" max="50" pelluNumKeys />
    <input [pelluNumKeys]="0.5" />
  `,
})
class Numbers {}

const show = async (): Promise<HTMLElement> => {
  const fixture = TestBed.createComponent(Numbers);
  await fixture.whenStable();
  return fixture.nativeElement as HTMLElement;
};

test.each([
  { from: '3', keys: { key: 'ArrowDown' }, to: '2' },
  { from: '3', keys: { key: 'ArrowDown', shiftKey: true }, to: '0' },
  { from: '45', keys: { key: 'ArrowUp', shiftKey: true }, to: '50' },
  { from: '12.7', keys: { key: 'ArrowUp' }, to: '14' },
  { from: '1.25', field: 1, keys: { key: 'ArrowUp' }, to: '1.8' },
  { from: '', keys: { key: 'ArrowUp' }, to: '', changes: 0 },
  { from: 'wide', keys: { key: 'ArrowUp' }, to: 'wide', changes: 0 },
  { from: '3', keys: { key: 'ArrowUp', altKey: true }, to: '3', changes: 0, taken: false },
  { from: '3', keys: { key: 'ArrowLeft' }, to: '3', changes: 0, taken: false },
])('$keys turns "$from" into "$to"', async ({ from, keys, to, field = 0, changes = 1, taken = true }) => {
  const element = await show();
  const input = element.querySelectorAll('input')[field]!;
  const seen = { changes: 0, keys: 0 };
  element.addEventListener('change', () => (seen.changes += 1));
  element.addEventListener('keydown', () => (seen.keys += 1));
  input.value = from;
  const press = new KeyboardEvent('keydown', { ...keys, bubbles: true, cancelable: true });
  input.dispatchEvent(press);
  expect(input.value).toBe(to);
  expect(seen).toEqual({ changes, keys: taken ? 0 : 1 });
  expect(press.defaultPrevented).toBe(taken);
});

test('who has come with Tab stays in the field with Enter and Escape; Undo is the page’s then', async () => {
  const input = (await show()).querySelector('input')!;
  const seen: unknown[] = [];
  input.addEventListener('change', () => seen.push(input.value));
  input.addEventListener('keydown', (event) => {
    if (!event.ctrlKey || event.key !== 'z') return;
    seen.push(keyOwner(event));
    // As the window does with keys that are the page's.
    if (seen.at(-1) !== 'text') event.preventDefault();
  });
  await userEvent.click(input);
  await userEvent.keyboard('{Tab}{Shift>}{Tab}{/Shift}');
  await userEvent.keyboard('12{Control>}z{/Control}12{Enter}');
  await expect.poll(() => input.hasAttribute('data-settled')).toBe(true);
  await userEvent.keyboard('{Control>}z{/Control}');
  expect([...seen, input.value, input.selectionEnd]).toEqual(['text', '12', 'control', '12', 2]);
  await userEvent.keyboard('9{Escape}');
  expect([input.value, document.activeElement]).toEqual(['12', input]);
  await userEvent.keyboard('{Escape}');
  expect(document.activeElement).toBe(document.body);
});

test('after a click into a field, Enter and Escape end it, and the keyboard is the page’s', async () => {
  installKeptFocus();
  const [input] = (await show()).querySelectorAll('input');
  const board = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => board.remove());
  Object.assign(board, { tabIndex: 0 }).dataset['board'] = '';
  for (const [keys, value] of [
    ['5+3{Enter}', '8'],
    ['9{Escape}', '8'],
  ] as const) {
    await userEvent.click(input!);
    await userEvent.keyboard(keys);
    expect([input!.value, document.activeElement]).toEqual([value, board]);
  }
  await userEvent.click(input!);
  await userEvent.keyboard('7{Enter}');
  // Escape ends the same entry once more, and leaves what is chosen on the page.
  expect(TestBed.inject(EscapeStack).any()).toBe(true);
  await userEvent.keyboard('{Escape}');
  expect(TestBed.inject(EscapeStack).any()).toBe(false);
  // So it is in a small box beside the page, which the next Escape is for.
  input!.parentElement!.role = 'dialog';
  await userEvent.click(input!);
  await userEvent.keyboard('6{Enter}');
  expect([input!.value, document.activeElement]).toEqual(['6', board]);
  expect(TestBed.inject(EscapeStack).any()).toBe(false);
});
