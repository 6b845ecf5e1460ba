/*
 * Checks which presses reach a page once `installPresses` listens on the window, with real clicks
 * and keys of the browser and with events built by hand. The built ones carry a `timeStamp` of
 * their own, so the seconds of slow hands pass without waiting. Buttons note their names in the
 * shared `pressed` in the order they are heard. Before a test that list is emptied and the rule
 * installed afresh; afterwards its listeners and the buttons go, so no resting pointer is carried
 * over.
 */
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
function button(name: string, press?: () => void, left = 20): HTMLButtonElement {
  const made = document.createElement('button');
  made.textContent = name;
  made.style.cssText = `position: fixed; left: ${left}px; top: 20px; width: 80px; height: 40px`;
  made.addEventListener('click', () => {
    pressed.push(name);
    press?.();
  });
  onTestFinished(() => made.remove());
  return made;
}

beforeEach(() => {
  pressed.length = 0;
  onTestFinished(installPresses());
});

test('what a press brings under the pointer hears no press before it can be seen, unless one moves to it', async () => {
  const bin = button('Delete');
  const next = button('Next', undefined, 200);
  const card = button('Card', () => card.replaceWith(document.createElement('p'), bin, next));
  document.body.append(card);
  // A key excuses what comes under the pointer within 500 ms, but the press on the card clears
  // that, so Delete still counts as a surprise.
  await userEvent.keyboard('a'); // as in a search for it
  await userEvent.dblClick(card);
  await userEvent.click(bin);
  expect([bin.isConnected, pressed]).toEqual([true, ['Card']]);
  await userEvent.click(next);
  await userEvent.click(bin);
  expect(pressed).toEqual(['Card', 'Next', 'Delete']);
});

test('what has come and stands there for a while can be pressed without moving; keys press it at once', async () => {
  const bin = button('Delete');
  const card = button('Card', () => document.body.append(bin));
  document.body.append(card);
  await userEvent.click(card);
  bin.focus();
  // The click that a key makes has a `detail` of 0, which the rule lets by without asking about
  // the pointer.
  await userEvent.keyboard('{Enter}');
  expect(pressed).toEqual(['Card', 'Delete']);
  // A refused click doesn't start the 1600 ms anew, so clicking on and on gets through in the end;
  // the third entry is the first click that does.
  const pressAgain = async () => (await userEvent.click(bin), pressed.length);
  await expect.poll(pressAgain).toBe(3);
});

/** Whether a key that goes down on something at this time is heard. It comes up after `heldMs`. */
function strike(target: Element, key: string, at: number, { heldMs = 50, repeat = false } = {}): boolean {
  const tell = (type: string, value: number): boolean => {
    const event = new KeyboardEvent(type, { key, repeat, bubbles: true, cancelable: true });
    // The constructor takes no `timeStamp`, so an own property covers the inherited one.
    // `dispatchEvent` answers false once a listener has called `preventDefault`, which is how a
    // dropped key shows.
    return target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value }));
  };
  const isHeard = tell('keydown', at);
  tell('keyup', at + heldMs);
  return isHeard;
}

test.each(['Enter', ' '])('“%s”, struck twice, answers no question that it has raised itself', (key) => {
  const [ask, yes] = [button('Reclaim'), button('Yes')];
  document.body.append(ask, yes);
  // Held until 2000, the key strikes again at 2200: that is 200 ms after it came up, though 2200
  // after it went down, and it still counts as struck twice.
  strike(ask, key, 0, { heldMs: 2000 });
  expect([strike(yes, key, 2200), strike(yes, key, 2300, { repeat: true })]).toEqual([false, false]);
  expect(strike(yes, key, 2600)).toBe(true);
  // Whoever has moved on with another key means it.
  strike(yes, 'Tab', 2700);
  expect(strike(ask, key, 2800)).toBe(true);
});

test('quick keys count on one button and from field to field, but held they press and close once', () => {
  const [plus, add] = [button('+'), button('Add')];
  const [one, next] = [document.createElement('input'), document.createElement('input')];
  add.dataset['once'] = '';
  document.body.append(plus, add, one, next);
  const twice = (first: Element, second: Element, at: number, key = 'Enter', repeat = false): boolean =>
    strike(first, key, at) && strike(second, key, at + 100, { repeat });
  expect([twice(plus, plus, 0), twice(one, next, 1000), twice(add, add, 2000)]).toEqual([true, true, false]);
  // A held Enter is dropped on a button, a held Escape on whatever has it.
  expect([twice(plus, plus, 3000, 'Enter', true), twice(one, one, 4000, 'Escape', true)]).toEqual([
    false,
    false,
  ]);
  for (const field of [one, next]) field.remove();
});

test('after the Enter that opens a text, the next one begins a line, but never takes the place of chosen words', () => {
  const [board, words] = [document.createElement('div'), document.createElement('textarea')];
  board.dataset['board'] = '';
  words.value = 'Anna';
  document.body.append(board, words);
  const twice = (at: number): boolean => strike(board, 'Enter', at) && strike(words, 'Enter', at + 150);
  words.setSelectionRange(4, 4);
  expect(twice(0)).toBe(true);
  words.select();
  expect(twice(1000)).toBe(false);
  for (const element of [board, words]) element.remove();
});

test('quick presses on one button all count, also when it is made anew; one that adds something takes a double click once', async () => {
  const plus = button('+');
  const more = button('More', () => more.replaceWith(button('More', undefined, 120)), 120);
  const photo = button('Photo', undefined, 220);
  photo.draggable = true;
  document.body.append(plus, more, photo);
  for (let count = 0; count < 5; count++) await userEvent.click(plus);
  await userEvent.click(more);
  // `more` has left the page by now, so its successor is found at the centre of its place: 120 +
  // 40 across, 20 + 20 down. It passes for the same button because the old one is gone and the new
  // one bears the same words.
  await userEvent.click(document.elementFromPoint(160, 40)!);
  await userEvent.click(photo);
  await userEvent.click(photo);
  await userEvent.click(plus);
  await userEvent.click(photo);
  expect(pressed.join(' ')).toBe('+ + + + + More More Photo + Photo');
});

test('a tile takes a double click once, however long slow hands hold it, and a press in which they tremble', () => {
  const photo = button('Photo');
  photo.draggable = true;
  const near = button('Near', undefined, 100);
  document.body.append(photo, near);
  const tell = (type: string, timeStamp: number, target: Element = photo): void => {
    const { left, top } = target.getBoundingClientRect();
    const at = { clientX: left + 5, clientY: top + 5, bubbles: true, cancelable: true, detail: 1 };
    const kind = type.startsWith('drag') ? DragEvent : PointerEvent;
    const event = new kind(type, { ...at, isPrimary: true, pointerType: 'mouse' });
    target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: timeStamp }));
  };
  const begin = (timeStamp: number, ...types: string[]): void => {
    for (const type of ['pointerdown', ...types]) tell(type, timeStamp);
  };
  // These come while the tile is still held. Were they taken for the pointer leaving, the last
  // tile pressed would be forgotten and the second trembling press would count.
  const tremble = ['dragstart', 'dragenter', 'pointercancel', 'pointerout'];
  begin(5000);
  tell('click', 6000);
  // Begun 1200 ms after the click at 6000, under the limit of 1600, this belongs to the same
  // double click, although its own click comes 2200 ms after the first.
  begin(7200);
  tell('click', 8200);
  expect(pressed).toEqual(['Photo']);

  begin(11_000, ...tremble, 'dragend');
  // The click made from the drag before carries the browser's own time, so this press has to begin
  // 1000 ms after the real clock, not after 11,000.
  begin(performance.now() + 1000, ...tremble, 'dragend');
  expect(pressed).toEqual(['Photo', 'Photo']);

  begin(30_000, ...tremble);
  tell('dragenter', 30_100, near);
  tell('dragend', 30_200);
  expect(pressed).toEqual(['Photo', 'Photo']);
});

test('neighbours are pressed one after the other, however near; what slides under a finger isn’t until it was seen', () => {
  const [red, blue] = [button('Red'), button('Blue', undefined, 100)];
  document.body.append(red, blue);
  const tap = (x: number, timeStamp: number): void => {
    const at = { clientX: x, clientY: 40, bubbles: true, cancelable: true, detail: 1, isPrimary: true };
    const target = document.elementFromPoint(x, 40)!;
    // A finger is over a thing only from its tap on.
    for (const type of ['pointerover', 'pointerdown', 'click']) {
      const event = new PointerEvent(type, { ...at, pointerType: 'touch' });
      target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: timeStamp }));
    }
  };
  tap(95, 0);
  // Ten pixels are within the 24 that a finger may wander, but Red still lies at 95, where the
  // finger last was, so Blue passes as its neighbour.
  tap(105, 200);
  red.style.left = '100px';
  blue.style.left = '20px';
  // Red now lies where Blue was pressed at 200: 1500 ms are too few to have seen it, but the 4800
  // ms by the last tap are enough.
  tap(105, 1700);
  expect(pressed).toEqual(['Red', 'Blue']);
  tap(105, 5000);
  expect(pressed).toEqual(['Red', 'Blue', 'Red']);
});

test('what was typed counts before the press that ends it, also where a finger does both at once', async () => {
  const fixture = TestBed.createComponent(Form);
  // Works beside the rule installed before each test, which takes nothing over. The tick hands “S”
  // down to `values` before Add reads it; from the old empty list the outcome would be “new”
  // alone.
  onTestFinished(installPresses(() => TestBed.inject(ApplicationRef).tick()));
  fixture.autoDetectChanges();
  document.body.append(fixture.nativeElement);
  const [field, add]: [HTMLInputElement, HTMLButtonElement] = fixture.nativeElement.children[0].children;
  field.value = 'S';
  field.dispatchEvent(new Event('change', { bubbles: true }));
  add.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  expect(fixture.componentInstance.all()).toEqual(['S', 'new']);
});
