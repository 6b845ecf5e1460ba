import {
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import type { MediaEntry } from '@vantelle/design-format/video/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { InView } from '../../../controls/lists/in-view.ts';
import { itemOf } from './media-item.ts';
import type { StudioItem } from './studio-item.ts';
import { ItemPictures } from './item-pictures.ts';

/**
 * What something looks like in a video: `<pellu-item-picture [item]="item" />`, for all that panels offer, and with an
 * address for files. It is as wide as its place.
 */
@Component({
  selector: 'pellu-item-picture',
  imports: [Icon, InView],
  template: `
    @if (drawn()) {
      <canvas
        #canvas
        aria-hidden="true"
        height="180"
        [width]="wide() ? 440 : 240"
        [attr.data-item-picture]="item().id"
        (pelluInView)="isNear.set(true)"
      ></canvas>
    } @else if (address(); as picture) {
      <img alt="" decoding="async" draggable="false" [src]="picture" />
    } @else {
      <pellu-icon [name]="icon()" [size]="20" />
    }
  `,
  host: { '[class.wide]': 'wide()' },
  styles: `
    :host {
      display: grid;
      place-items: center;
      width: 100%;
      aspect-ratio: 4 / 3;
      overflow: hidden;
      border-radius: 8px;
      background: var(--well);
      color: var(--muted);
    }
    :host(.wide) {
      aspect-ratio: 22 / 9;
    }
    :host:has(canvas) {
      background: #3b4250;
    }
    canvas,
    img {
      display: block;
      width: 100%;
      height: 100%;
      min-height: 0;
      object-fit: cover;
    }
  `,
})
export class ItemPicture {
  readonly item = input.required<StudioItem | MediaEntry>();
  /** The address of the file's own picture. What is drawn needs none. */
  readonly address = input<string | null>(null);
  readonly wide = input(false);
  protected readonly isNear = signal(false);
  protected readonly canvas = viewChild<ElementRef<HTMLCanvasElement>>('canvas');
  readonly #pictures = inject(ItemPictures);
  readonly #media = computed(() => {
    const item = this.item();
    return 'make' in item ? item.media : item;
  });
  /** What has to be drawn; null for a file, which is its own picture. */
  protected readonly drawn = computed(() => {
    const item = this.item();
    const media = this.#media();
    if (media && (media.source !== 'generated' || media.kind === 'audio')) return null;
    return 'make' in item ? item : itemOf(item);
  });
  protected readonly icon = computed(() => this.#media()?.kind ?? 'image');

  constructor() {
    inject(DestroyRef).onDestroy(this.#pictures.show());
    effect(() => {
      const item = this.drawn();
      const canvas = this.canvas()?.nativeElement;
      this.#pictures.fontsArrived();
      // One that can't be drawn stays plain.
      if (item && canvas && this.isNear())
        untracked(() => void this.#pictures.draw(canvas, item).catch(() => {}));
    });
  }
}
