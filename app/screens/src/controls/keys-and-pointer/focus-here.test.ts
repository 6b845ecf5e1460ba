import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { FocusHere } from './focus-here.ts';

@Component({
  selector: 'pellu-name-box',
  imports: [FocusHere],
  template: `
    <input pelluFocusHere value="Summer market" style="width: 200px" />
    <button>Save</button>
  `,
})
class NameBox {}

@Component({
  selector: 'pellu-other-boxes',
  imports: [FocusHere],
  template: `<input disabled pelluFocusHere value="a" /><input [pelluFocusHere]="false" value="Summer" />`,
})
class OtherBoxes {}

const selected = (box: HTMLInputElement): string => box.value.slice(box.selectionStart!, box.selectionEnd!);

test('the whole name stays selected at the first click, and a second click puts the caret down', async () => {
  const element = TestBed.createComponent(NameBox).nativeElement as HTMLElement;
  const box = element.querySelector('input')!;
  await vi.waitFor(() => expect(document.activeElement).toBe(box));
  expect(selected(box)).toBe('Summer market');
  await userEvent.click(box, { position: { x: 30, y: 10 } });
  expect(selected(box)).toBe('Summer market');
  await userEvent.click(box, { position: { x: 30, y: 10 } });
  expect(selected(box)).toBe('');

  await userEvent.click(element.querySelector('button')!);
  await userEvent.click(box, { position: { x: 30, y: 10 } });
  expect(selected(box)).toBe('Summer market');
  await userEvent.keyboard('Winter');
  expect(box.value).toBe('Winter');
});

test('a key that leads on at once leads on for good', async () => {
  const element = TestBed.createComponent(NameBox).nativeElement as HTMLElement;
  const [box, save] = [element.querySelector('input')!, element.querySelector('button')!];
  box.addEventListener('keydown', () => save.focus());
  box.addEventListener('focus', () => box.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' })));
  await vi.waitFor(() => expect(document.activeElement).toBe(save));
  await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)));
  expect(document.activeElement).toBe(save);
});

test('a first gesture that chose a part of the text keeps it', async () => {
  const box = (TestBed.createComponent(NameBox).nativeElement as HTMLElement).querySelector('input')!;
  await vi.waitFor(() => expect(document.activeElement).toBe(box));
  box.setSelectionRange(0, 6);
  box.dispatchEvent(new MouseEvent('mouseup', { bubbles: true, cancelable: true }));
  expect(selected(box)).toBe('Summer');
});

test('a disabled box gets no focus, and a box bound to false keeps its text unselected', async () => {
  const boxes = (TestBed.createComponent(OtherBoxes).nativeElement as HTMLElement).querySelectorAll('input');
  await vi.waitFor(() => expect(document.activeElement).toBe(boxes[1]));
  expect(selected(boxes[1]!)).toBe('');
});
