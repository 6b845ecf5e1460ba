/*
 * Checks when a popover counts as left, by press and by Tab key. `Popover` passes no host, so its
 * own element is the boundary, and its callback only counts requests to close. `open` therefore
 * stays true until a test sets it, and one fixture can be asked several times.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { closeWhenClickedAway } from './click-away.ts';

@Component({
  selector: 'pellu-popover',
  template: `<button>inside</button>
    <div class="shadow"></div>`,
})
class Popover {
  readonly open = signal(true);
  readonly closed = signal(0);

  constructor() {
    closeWhenClickedAway(this.open, () => this.closed.update((times) => times + 1));
  }
}

test('a press outside closes an open popover and still reaches its target', async () => {
  const { componentInstance: popover, nativeElement } = TestBed.createComponent(Popover);
  const host = nativeElement as HTMLElement;
  const outside = document.body.appendChild(document.createElement('button'));
  outside.textContent = 'outside';
  let presses = 0;
  outside.addEventListener('click', () => (presses += 1));
  const shadow = host.querySelector('.shadow')!.attachShadow({ mode: 'closed' });
  const deep = shadow.appendChild(document.createElement('button'));

  await userEvent.click(host.querySelector('button')!);
  // At the document, `composedPath()` leaves out what is within a closed shadow root but still
  // holds the popover's element, so this press counts as inside.
  deep.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, composed: true }));
  const dialog = document.body.appendChild(document.createElement('dialog'));
  dialog.textContent = 'above';
  dialog.showModal();
  // The dialog is outside the popover's element but does not contain it, so `isAbove` holds the
  // close back.
  await userEvent.click(dialog);
  dialog.remove();
  expect(popover.closed()).toBe(0);

  await userEvent.click(outside);
  expect([popover.closed(), presses]).toEqual([1, 1]);

  // The press is still heard, but `isOpen` now answers false: `closed` stays 1 while `presses`
  // reaches 2.
  popover.open.set(false);
  await userEvent.click(outside);
  expect([popover.closed(), presses]).toEqual([1, 2]);
  outside.remove();
});

test('the Tab key closes an open popover once it has led out of it', async () => {
  const { componentInstance: popover, nativeElement } = TestBed.createComponent(Popover);
  const host = nativeElement as HTMLElement;
  host.append(document.createElement('input'));
  const outside = document.createElement('button');
  host.after(outside);

  host.querySelector('button')!.focus();
  await userEvent.keyboard('{Tab}');
  expect([document.activeElement?.tagName, popover.closed()]).toEqual(['INPUT', 0]);
  // Keydown falls on the input inside, keyup on the button outside, and that keyup closes.
  await userEvent.keyboard('{Tab}');
  expect([document.activeElement, popover.closed()]).toEqual([outside, 1]);
  // Keydown falls outside the popover here, so no keyup listener is added.
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}');
  expect(popover.closed()).toBe(1);
  outside.remove();
});
