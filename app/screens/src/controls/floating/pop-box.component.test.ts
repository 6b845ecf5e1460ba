/*
 * Opens a pop box beside a button near the window's bottom, then makes its content taller, so that
 * only a new placement can keep it inside.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { PopBox } from './pop-box.component.ts';

@Component({
  imports: [PopBox],
  template: `
    <button #more style="position: fixed; bottom: 20px; left: 20px">More</button>
    <pellu-pop-box name="More" side="right" [anchor]="more"
      ><p [style.height.px]="height()"></p
    ></pellu-pop-box>
  `,
})
class Owner {
  readonly height = signal(40);
}

test('an open box that grows stays inside the window', async () => {
  const fixture = TestBed.createComponent(Owner);
  await fixture.whenStable();
  const box = () => document.querySelector('pellu-pop-box')!.getBoundingClientRect();
  const before = box();
  fixture.componentInstance.height.set(200);
  // The `ResizeObserver` reports after layout, so the move comes later. The height check keeps the
  // old, small box from passing.
  await vi.waitFor(() => {
    expect(box().height).toBeGreaterThan(before.height);
    expect(box().bottom).toBeLessThanOrEqual(innerHeight);
  });
});
