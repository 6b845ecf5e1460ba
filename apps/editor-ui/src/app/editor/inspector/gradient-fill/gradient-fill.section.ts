import { Component, Directive } from '@angular/core';
import { CANVAS_BRIDGE, FakeCanvasBridge } from '../../../ui/canvas-bridge-use.ts';
import type { Gradient } from '../../../ui/colour.ts';
import { GradientFill } from './gradient-fill.component.ts';
import { GradientStopsEditor } from './gradient-stops.component.ts';

const GRADIENT: Gradient = {
  on: true,
  style: 'linear',
  angle: 180,
  stops: [
    { pos: 0, color: '#00c9ff', opacity: 1 },
    { pos: 50, color: '#92fe9d', opacity: 1 },
    { pos: 100, color: '#f9f871', opacity: 1 },
  ],
};

/** Gives what stands inside it a canvas of its own. */
@Directive({
  selector: '[pelluFakeCanvas]',
  providers: [{ provide: CANVAS_BRIDGE, useFactory: () => new FakeCanvasBridge(GRADIENT) }],
})
class FakeCanvas {}

@Component({
  selector: 'pellu-gradient-fill-section',
  imports: [FakeCanvas, GradientFill, GradientStopsEditor],
  template: `
    <pellu-gradient-fill pelluFakeCanvas />
    <pellu-gradient-stops pelluFakeCanvas />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: 260px 260px;
      gap: var(--space-6);
      align-items: start;
    }
  `,
})
export class GradientFillSection {}
