import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Sheet } from './sheet.component.ts';

@Component({
  selector: 'pellu-sheet-owner',
  imports: [Sheet],
  template: `
    <button class="opener" (click)="open.set(true)">Save as…</button>
    @if (open()) {
      <pellu-sheet name="Save as" (closed)="asked()">
        <form id="save" (submit)="save($event)"><input /></form>
        <button type="submit" form="save" sheetAction>Save</button>
      </pellu-sheet>
    }
  `,
})
class Owner {
  readonly open = signal(false);
  busy = false;
  times = 0;
  saved = false;

  save(event: Event): void {
    event.preventDefault();
    this.saved = true;
  }

  asked(): void {
    this.times += 1;
    if (!this.busy) this.open.set(false);
  }
}

const openSheet = async () => {
  const fixture = TestBed.createComponent(Owner);
  const element = fixture.nativeElement as HTMLElement;
  await fixture.whenStable();
  await userEvent.click(element.querySelector('.opener')!);
  await fixture.whenStable();
  return { fixture, owner: fixture.componentInstance, dialog: element.querySelector('dialog')!, element };
};

test('Escape asks to close, again and again while the owner is busy, and the focus goes back', async () => {
  const { fixture, owner, dialog, element } = await openSheet();
  expect(document.activeElement).toBe(dialog.querySelector('input'));
  owner.busy = true;
  for (const _press of [1, 2, 3]) await userEvent.keyboard('{Escape}');
  expect([owner.times, dialog.open]).toEqual([3, true]);
  owner.busy = false;
  await userEvent.keyboard('{Escape}');
  await fixture.whenStable();
  expect([owner.open(), document.activeElement]).toEqual([false, element.querySelector('.opener')]);
});

test('a click beside the sheet asks to close it; a gesture that only ends there does not', async () => {
  const { owner, dialog } = await openSheet();
  dialog.querySelector('input')!.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  dialog.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  expect(owner.times).toBe(0);
  const clickBeside = async () => {
    await userEvent.click(dialog, { position: { x: 10, y: -20 }, force: true });
    return owner.times;
  };
  await expect.poll(clickBeside).toBe(1);
});

test('the buttons inside do what buttons do', async () => {
  const { owner, dialog } = await openSheet();
  await userEvent.click(dialog.querySelector('button')!);
  expect([owner.saved, owner.times]).toEqual([true, 0]);
});
