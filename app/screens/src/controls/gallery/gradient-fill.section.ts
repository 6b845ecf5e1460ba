/*
 * Shows the gradient editor twice, once with `exact`, on one shared gradient. A preview is laid
 * over the stored gradient without changing it, and a commit merges its patch into the store, so
 * both editors follow either one.
 */
import { Component, computed, signal } from '@angular/core';
import { changedGradient, type Gradient, type GradientChange } from '../colour/colour.ts';
import { GradientFill } from '../colour/gradient/gradient-fill.component.ts';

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

@Component({
  selector: 'pellu-gradient-fill-section',
  imports: [GradientFill],
  template: `
    <pellu-gradient-fill [gradient]="shown()" (preview)="tried.set($event)" (commit)="commit($event)" />
    <pellu-gradient-fill exact [gradient]="shown()" (preview)="tried.set($event)" (commit)="commit($event)" />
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
export class GradientFillSection {
  readonly #gradient = signal(GRADIENT);
  protected readonly tried = signal<GradientChange | null>(null);
  /**
   * With nothing being tried, the patch is empty and the stored gradient shows.
   */
  protected readonly shown = computed(() => changedGradient(this.#gradient(), this.tried()?.patch ?? {}));

  protected commit({ patch }: GradientChange): void {
    // The commit brings its own patch, so the tried one must not stay on top of it.
    this.tried.set(null);
    this.#gradient.update((gradient) => changedGradient(gradient, patch));
  }
}
