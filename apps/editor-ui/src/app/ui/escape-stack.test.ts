import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { userEvent } from 'vitest/browser';
import { expect, test } from 'vitest';
import { EscapeCloses, EscapeStack } from './escape-stack.ts';

@Component({
  selector: 'pellu-layers',
  imports: [EscapeCloses],
  template: `
    @for (layer of open(); track layer) {
      <div (pelluEscape)="asked(layer)">{{ layer }}</div>
    }
    <input />
  `,
})
class Layers {
  readonly open = signal(['dialog', 'popover']);
  busy = false;
  asked(layer: string): void {
    if (!this.busy) this.open.update((open) => open.filter((one) => one !== layer));
  }
}

test('Escape asks the newest layer on screen to close, and only that one', async () => {
  const fixture = TestBed.createComponent(Layers);
  const { componentInstance: layers } = fixture;
  await fixture.whenStable();
  await userEvent.keyboard('{Escape}');
  expect(layers.open()).toEqual(['dialog']);
});
