/*
 * Offers the grounds for a page under four tabs and shows the tiles of one tab at a time. Which
 * tab is open comes from two sources: the one clicked last or, before any click, the one that fits
 * the background found when the panel was made.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { CollageBackground } from '@vantelle/design-format/collage/index';
import { CollageStudio } from '../state/collage-studio.ts';
import { ColourGrounds } from './grounds/colour-grounds.component.ts';
import { PatternGrounds } from './grounds/pattern-grounds.component.ts';
import { PhotoGrounds } from './grounds/photo-grounds.component.ts';
import { TextureGrounds } from './grounds/texture-grounds.component.ts';

const VIEWS = [
  { id: 'colours', name: 'Colours' },
  { id: 'patterns', name: 'Patterns' },
  { id: 'textures', name: 'Textures' },
  { id: 'photos', name: 'Photos' },
] as const;

type View = (typeof VIEWS)[number]['id'];

/**
 * Only the kinds that have a tab of their own are listed; the others, such as gradients, fall back
 * to the colours.
 */
const VIEW_OF: Partial<Record<CollageBackground['kind'], View>> = {
  pattern: 'patterns',
  texture: 'textures',
  image: 'photos',
};

/** What lies under everything. */
@Component({
  selector: 'pellu-collage-background',
  imports: [ColourGrounds, PatternGrounds, PhotoGrounds, TextureGrounds],
  template: `
    <div class="segmented" role="tablist" aria-label="Kinds of backgrounds">
      @for (one of views; track one.id) {
        <button
          type="button"
          role="tab"
          [attr.data-bg-view]="one.id"
          [attr.aria-selected]="one.id === view()"
          (click)="chosen.set(one.id)"
        >
          {{ one.name }}
        </button>
      }
    </div>
    @switch (view()) {
      @case ('colours') {
        <pellu-colour-grounds />
      }
      @case ('patterns') {
        <pellu-pattern-grounds />
      }
      @case ('textures') {
        @defer (on immediate) {
          <pellu-texture-grounds />
        }
      }
      @case ('photos') {
        <pellu-photo-grounds />
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }
    .segmented {
      display: flex;
    }
    .segmented button {
      padding: 0 4px;
    }
  `,
})
export class CollageBackgroundPanel {
  readonly #studio = inject(CollageStudio);
  protected readonly views = VIEWS;
  /**
   * Null until a tab is clicked. From then on the click counts, whatever background the page gets.
   */
  protected readonly chosen = signal<View | null>(null);
  /** At first the one that has the page's background. */
  protected readonly view = computed(() => this.chosen() ?? this.#first);
  /**
   * Worked out once, when the panel is made, so the tabs do not jump when another background is
   * picked. It has to stay below the studio's field, because fields are set in order and this one
   * reads it.
   */
  readonly #first = this.#ownView();

  #ownView(): View {
    const project = this.#studio.project();
    const background = project?.background;
    // A background of the kind "image" can be a drawn texture as well as a photo. Only the entry
    // in the collage's media tells them apart, so it is looked up by its id.
    const isTexture =
      background?.kind === 'image' &&
      project?.media.some(({ id, isTexture: drawn }) => drawn && id === background.media);
    // Without a collage there is no background, and the colours are shown. An image that is not
    // marked as a texture leads to "photos", a pattern to "patterns".
    return isTexture ? 'textures' : ((background && VIEW_OF[background.kind]) ?? 'colours');
  }
}
