import { Component, computed, inject, input, resource, signal } from '@angular/core';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';
import { InView } from '../../controls/lists/in-view.ts';
import { MockupDrawer } from './mockup-drawer.ts';

/** A product's small picture with the chosen design on it, drawn once it comes into view. Until then it is blank. */
@Component({
  selector: 'pellu-mockup-picture',
  imports: [InView],
  template: `
    <span (pelluInView)="seen.set(true)">
      @if (picture(); as url) {
        <img alt="" draggable="false" [src]="url" (load)="shown.set(url)" />
      } @else if (seen() && !mockup().screen) {
        <img alt="" draggable="false" decoding="async" [src]="mockup().url" />
      }
    </span>
  `,
  styles: `
    :host,
    span {
      display: block;
      width: 100%;
      height: 100%;
    }
    img {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
  `,
})
export class MockupPicture {
  readonly mockup = input.required<ListedMockup>();
  readonly #drawer = inject(MockupDrawer);
  protected readonly seen = signal(false);
  readonly #drawn = resource({
    params: () => (this.seen() ? { mockup: this.mockup(), version: this.#drawer.version() } : undefined),
    loader: ({ params: { mockup } }) => this.#drawer.tile(mockup),
  });
  /** The last picture stays until the next one is drawn. */
  protected readonly shown = signal('');
  protected readonly picture = computed(
    () => (this.#drawn.hasValue() && this.#drawn.value()) || this.shown(),
  );
}
