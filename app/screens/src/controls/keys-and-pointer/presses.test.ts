import { ApplicationRef, Component, input, output, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { installPresses } from './presses.ts';

const pressed: string[] = [];

/** A list as forms have them: it gets its values from outside, and tells what they are after an edit. */
@Component({
  selector: 'pellu-values',
  template: `
    <input #field (change)="told.emit([...values(), field.value])" />
    <button (click)="told.emit([...values(), 'new'])">Add</button>
  `,
})
class Values {
  readonly values = input.required<readonly string[]>();
  readonly told = output<string[]>();
}

@Component({ imports: [Values], template: `<pellu-values [values]="all()" (told)="all.set($event)" />` })
class Form {
  readonly all = signal<readonly string[]>([]);
}

/** A button that notes its presses, at one place of the window. */
function button(name: string, press?: () => void): HTMLButtonElement {
  const made = document.createElement('button');
  made.textContent = name;
  made.style.cssText = 'position: fixed; left: 20px; top: 20px; width: 80px; height: 40px';
  made.addEventListener('click', () => {
    pressed.push(name);
    press?.();
  });
  onTestFinished(() => made.remove());
  document.body.append(made);
  return made;
}

beforeEach(() => {
  pressed.length = 0;
  onTestFinished(installPresses());
});

test('rows that move up under the pointer are deleted as fast as somebody clicks', async () => {
  const rows = ['c', 'b', 'a'].map((name) => {
    const row = button(name, () => row.remove());
    return row;
  });
  await userEvent.tripleClick(rows[2]!);
  expect(pressed).toEqual(['a', 'b', 'c']);
});

test('a double click is for what was pressed first, not for what comes under the pointer with it', async () => {
  const photo = button('Photo', () => button('Delete'));
  photo.addEventListener('dblclick', () => pressed.push('Crop'));
  await userEvent.dblClick(photo);
  expect(pressed).toEqual(['Photo', 'Crop']);
  await userEvent.click(document.elementFromPoint(30, 30)!);
  expect(pressed.at(-1)).toBe('Delete');
});

test('a double click that closes a dialog is none for the page beneath it', async () => {
  const page = document.body.appendChild(document.createElement('canvas'));
  page.style.cssText = 'position: fixed; inset: 0';
  for (const kind of ['mousedown', 'dblclick']) page.addEventListener(kind, () => pressed.push(kind));
  const dialog = document.body.appendChild(document.createElement('dialog'));
  onTestFinished(() => [page, dialog].forEach((made) => made.remove()));
  const cancel = button('Cancel', () => dialog.close());
  dialog.append(cancel);
  dialog.showModal();
  await userEvent.dblClick(cancel);
  await userEvent.click(page);
  expect(pressed).toEqual(['Cancel', 'mousedown']);
});

test('a name that can be dragged to change its number takes double clicks, also when it has just come', async () => {
  let size: HTMLElement | undefined;
  const text = button('Text', () => (size = button('Size')));
  await userEvent.click(text);
  size!.addEventListener('pointerdown', (event) => event.preventDefault());
  size!.addEventListener('dblclick', () => pressed.push('Type'));
  await userEvent.dblClick(size!);
  expect(pressed).toEqual(['Text', 'Size', 'Size', 'Type']);
});

test('a double click adds one thing, two clicks add two and three quick ones three', async () => {
  const tile = button('Circle');
  tile.draggable = true;
  await userEvent.dblClick(tile);
  expect(pressed).toEqual(['Circle']);
  await userEvent.click(tile);
  await userEvent.click(tile);
  expect(pressed).toHaveLength(3);
  await userEvent.tripleClick(tile);
  expect(pressed).toHaveLength(6);
});

test('a press that strays on a tile is one, and a drag isn’t', () => {
  const tile = button('Circle');
  tile.draggable = true;
  const drag = (far: number): void => {
    const at = { clientX: 40, clientY: 40, bubbles: true };
    tile.dispatchEvent(new PointerEvent('pointerdown', { ...at, pointerType: 'mouse' }));
    tile.dispatchEvent(new DragEvent('dragend', { ...at, clientX: 40 + far }));
  };
  drag(5);
  drag(30);
  expect(pressed).toEqual(['Circle']);
});

test('a key that is held presses and closes once, and goes on in words', () => {
  const words = document.body.appendChild(document.createElement('textarea'));
  onTestFinished(() => words.remove());
  const isHeard = (target: Element, key: string): boolean =>
    target.dispatchEvent(
      new KeyboardEvent('keydown', { key, repeat: true, bubbles: true, cancelable: true }),
    );
  const add = button('Add');
  expect([isHeard(add, 'Enter'), isHeard(add, 'Escape'), isHeard(words, 'Enter')]).toEqual([
    false,
    false,
    true,
  ]);
});

test('what was typed counts before the press that ends it, also where a finger does both at once', async () => {
  const fixture = TestBed.createComponent(Form);
  onTestFinished(installPresses(() => TestBed.inject(ApplicationRef).tick()));
  fixture.autoDetectChanges();
  document.body.append(fixture.nativeElement);
  const [field, add]: [HTMLInputElement, HTMLButtonElement] = fixture.nativeElement.children[0].children;
  field.value = 'S';
  field.dispatchEvent(new Event('change', { bubbles: true }));
  add.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  expect(fixture.componentInstance.all()).toEqual(['S', 'new']);
});
