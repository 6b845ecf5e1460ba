/*
 * Plays Escape against three stacked layers, each registered by its `pelluEscape` directive in
 * rendering order. A layer leaves the stack only when its element is destroyed, so tests that
 * change `open` must let Angular render before the next key. `press` does that and answers the
 * layers left.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { EscapeCloses } from './escape-stack.ts';

@Component({
  selector: 'pellu-layers',
  imports: [EscapeCloses],
  template: `
    @for (layer of open(); track layer) {
      <div (pelluEscape)="asked(layer)">{{ layer }}</div>
    }
  `,
})
class Layers {
  readonly open = signal(['dialog', 'popover', 'menu']);
  busy = false;

  asked(layer: string): void {
    // While busy, the request is heard but the layer stays, as a dialog that is saving might.
    if (!this.busy) this.close(layer);
  }

  close(layer: string): void {
    this.open.update((open) => open.filter((one) => one !== layer));
  }
}

let layers: Layers;
let settled: () => Promise<unknown>;

beforeEach(async () => {
  const fixture = TestBed.createComponent(Layers);
  layers = fixture.componentInstance;
  settled = () => fixture.whenStable();
  await settled();
});

const press = async (): Promise<string[]> => {
  await userEvent.keyboard('{Escape}');
  await settled();
  return layers.open();
};

test('Escape closes the newest open layer, whatever was closed another way', async () => {
  expect(await press()).toEqual(['dialog', 'popover']);
  layers.open.update((open) => [...open, 'confirmation']);
  // Popover goes from the middle, which leaves dialog and confirmation; the next Escape must take
  // confirmation.
  layers.close('popover');
  await settled();
  expect(await press()).toEqual(['dialog']);
  expect(await press()).toEqual([]);
});

test('a layer that refuses stays on top, and the key goes no further', () => {
  layers.busy = true;
  const escape = new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true });
  document.body.dispatchEvent(escape);
  // `dispatchEvent` runs its listeners before it returns, so nothing needs awaiting here.
  expect(escape.defaultPrevented).toBe(true);
  expect(layers.open()).toHaveLength(3);
});

test('a key press that has another meaning is left alone', () => {
  const escape = { key: 'Escape', bubbles: true, cancelable: true };
  // During text composition, Escape belongs to the input method.
  document.body.dispatchEvent(new KeyboardEvent('keydown', { ...escape, isComposing: true }));
  const used = new KeyboardEvent('keydown', escape);
  used.preventDefault();
  document.body.dispatchEvent(used);
  expect(layers.open()).toHaveLength(3);

  layers.open.set([]);
  // Rendering destroys the directives, which empties the stack; without it the key would still
  // find a layer.
  TestBed.tick();
  const unused = new KeyboardEvent('keydown', escape);
  document.body.dispatchEvent(unused);
  expect(unused.defaultPrevented).toBe(false);
});
