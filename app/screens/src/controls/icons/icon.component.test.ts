/*
 * Checks the icon drawings and the accessible names that icons give to their buttons. The first
 * test measures each drawing as a real SVG path, which needs a browser's layout. The second
 * renders four buttons and follows their labels while titles and icons come and go.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { Icon } from './icon.component.ts';
import { ICONS } from './icons.ts';

/**
 * Four cases: an icon alone, an icon beside text, a button with its own label, and an icon that
 * gives way to text.
 */
@Component({
  selector: 'pellu-icon-buttons',
  imports: [Icon],
  template: `
    <button [title]="locked() ? 'Unlock — lets it move (Ctrl+L)' : 'Lock'"><pellu-icon name="lock" /></button>
    <button title="Add a picture"><pellu-icon name="plus" />Add</button>
    <button title="Undo" aria-label="Undo the last step"><pellu-icon name="undo" /></button>
    <button title="Delete">
      @if (sure()) {
        Delete?
      } @else {
        <pellu-icon name="bin" />
      }
    </button>
  `,
})
class Buttons {
  readonly locked = signal(false);
  readonly sure = signal(false);
}

test('every name that the screens ask for has a drawing inside its square', () => {
  const asked =
    'audio back caret check close draw eye eye-off fullscreen fullscreen-exit gif grid group help image layers lock page-duplicate pause play plus shape shirt star star-on swap-vert template text texture unlock video volume volume-off warning';
  expect(asked.split(' ').filter((name) => !(name in ICONS))).toEqual([]);
  // The paths have to be in the document to be measured.
  const svg = document.body.appendChild(document.createElementNS('http://www.w3.org/2000/svg', 'svg'));
  const outside = Object.entries(ICONS).filter(([, drawing]) => {
    const path = svg.appendChild(document.createElementNS('http://www.w3.org/2000/svg', 'path'));
    path.setAttribute('d', drawing);
    const { x, y, width, height } = path.getBBox();
    // Length 0 means nothing is drawn. The rest keeps one unit free at each edge of the 24-unit
    // square: x 2 with width 20 ends at 22 and passes, with width 22 it ends at 24 and fails.
    return path.getTotalLength() === 0 || Math.min(x, y) < 1 || Math.max(x + width, y + height) > 23;
  });
  // Before the check, so that a failure leaves nothing behind in the page.
  svg.remove();
  expect(outside.map(([name]) => name)).toEqual([]);
});

test('a button with nothing but an icon keeps its name while its title is held back', async () => {
  const fixture = TestBed.createComponent(Buttons);
  await fixture.whenStable();
  const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
  const names = (): (string | null)[] => buttons.map((button) => button.ariaLabel);
  expect(names()).toEqual(['Lock', null, 'Undo the last step', 'Delete']);

  buttons[0]!.removeAttribute('title');
  // Mutation observers report in a microtask, so the observer has run by the next line.
  await Promise.resolve();
  expect(names()[0]).toBe('Lock');
  fixture.componentInstance.locked.set(true);
  fixture.componentInstance.sure.set(true);
  await fixture.whenStable();
  // The new title loses its explanation and shortcut, which leaves 'Unlock'. The last button's
  // icon is gone, and its label went with it.
  expect(names()).toEqual(['Unlock', null, 'Undo the last step', null]);
});
