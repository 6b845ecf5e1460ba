import { Component, computed, inject, input, signal } from '@angular/core';
import { InView } from '../../controls/lists/in-view.ts';
import type { TextureItem } from '@vantelle/artwork/textures/catalogue';
import { TextureTiles } from './tiles.ts';

/** One texture: its picture is drawn when it comes near the window. */
@Component({
  selector: 'button[pelluTextureTile]',
  imports: [InView],
  template: `
    <span class="picture" (pelluInView)="near.set(true)">
      @if (picture(); as address) {
        <img alt="" draggable="false" [src]="address" />
      }
    </span>
    @if (named()) {
      <span class="name">{{ item().name }}</span>
    }
  `,
  host: {
    type: 'button',
    '[title]': "item().groupName + ': ' + item().name",
    '[attr.aria-label]': "item().groupName + ': ' + item().name",
    '[attr.data-texture]': 'item().id',
  },
  styles: `
    :host {
      display: block;
      min-width: 0;
      padding: 0;
      text-align: left;
    }
    .picture {
      position: relative;
      display: block;
      aspect-ratio: 1;
      overflow: hidden;
      border-radius: 8px;
      background: var(--hover);
    }
    /* Black on black has an edge, too. */
    .picture::after {
      position: absolute;
      inset: 0;
      border-radius: inherit;
      box-shadow: inset 0 0 0 1px var(--rim);
      content: '';
    }
    :host(:hover) .picture {
      box-shadow: 0 0 0 2px var(--accent);
    }
    :host(:disabled) {
      opacity: 0.5;
    }
    img {
      display: block;
      width: 100%;
      height: 100%;
    }
    .name {
      display: block;
      overflow: hidden;
      padding-top: 4px;
      color: var(--muted);
      font-size: var(--type-small);
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class TextureTile {
  readonly #tiles = inject(TextureTiles);
  readonly item = input.required<TextureItem>({ alias: 'pelluTextureTile' });
  /** Whether the name stands below the picture. */
  readonly named = input(false);
  protected readonly near = signal(false);
  protected readonly picture = computed(() => (this.near() ? this.#tiles.picture(this.item().id)() : ''));
}
