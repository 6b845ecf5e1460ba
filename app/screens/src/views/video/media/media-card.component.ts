import { Component, computed, inject, input } from '@angular/core';
import { secs, type MediaEntry, type Ticks } from '@vantelle/design-format/video/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ClipPictures } from '../state/clip-pictures.ts';
import { VideoFiles } from '../state/video-files.ts';
import { ItemPicture } from '../../../shared/studio/items/item-picture.component.ts';
import { kindWord } from './media-words.ts';

/** A file of a video on one line: its picture, its name, and how long it is or that it is missing. */
@Component({
  selector: 'pellu-video-media-card',
  imports: [Icon, ItemPicture],
  template: `
    @if (label()) {
      <em>{{ label() }}</em>
    }
    @if (media(); as entry) {
      <pellu-item-picture [item]="entry" [address]="pictures.of(entry)" />
    } @else {
      <pellu-icon name="image" />
    }
    <span>{{ name() }}</span>
    @if (isMissing()) {
      <b class="trouble" data-card-missing>missing</b>
    } @else if (length(); as ticks) {
      <em data-card-length>{{ secs(ticks) }}</em>
    }
  `,
  host: { '[attr.data-media-card]': "media()?.id ?? ''" },
  styles: `
    :host {
      display: flex;
      gap: var(--space-3);
      align-items: center;
      padding: var(--space-2);
      border-radius: var(--radius);
      background: var(--well);
    }
    pellu-item-picture {
      flex: none;
      width: 56px;
      border-radius: var(--radius-small);
    }
    span {
      flex: 1;
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    em {
      color: var(--muted);
      font-style: normal;
    }
    b {
      font-weight: 500;
    }
  `,
})
export class MediaCard {
  readonly media = input.required<MediaEntry | undefined>();
  readonly label = input('');
  /** How long it runs where it is shown; a photo has no length. */
  readonly length = input<Ticks | null>(null);
  readonly #files = inject(VideoFiles);
  protected readonly pictures = inject(ClipPictures);
  protected readonly secs = secs;
  protected readonly name = computed(
    () => this.#files.nameOf(this.media()) || kindWord(this.media() ?? { kind: 'image' }),
  );
  protected readonly isMissing = computed(() => {
    const media = this.media();
    return Boolean(media && this.pictures.isMissing(media));
  });
}
