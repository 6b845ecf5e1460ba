import { Component, computed, inject, input, output } from '@angular/core';
import { toSeconds, type MediaEntry } from '@vantelle/design-format/video/index';
import { FullNameTip } from '../../../controls/floating/tooltips/full-name-tip.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ClipPictures } from '../state/clip-pictures.ts';
import { itemOf } from '../../../shared/studio/items/media-item.ts';
import { VideoFiles } from '../state/video-files.ts';
import { VideoItems } from '../state/video-items.ts';
import { clock } from '../../../shared/studio/time-text.ts';
import { ItemPicture } from '../../../shared/studio/items/item-picture.component.ts';
import { kindWord } from './media-words.ts';

/** A photo, clip or GIF of the video: a click uses it, and it can be dragged onto the timeline. */
@Component({
  selector: 'li[pelluMediaTile]',
  imports: [FullNameTip, Icon, ItemPicture],
  templateUrl: './media-tile.component.html',
  styleUrl: './media-tile.component.css',
  host: { '[class.row]': 'row()', '(contextmenu)': 'hasMenu() && more.emit($event)' },
})
export class MediaTile {
  readonly media = input.required<MediaEntry>({ alias: 'pelluMediaTile' });
  /** On a line of its own, with all of its name. */
  readonly row = input(false);
  /** A word on the picture, in place of its facts. */
  readonly marked = input('');
  readonly hasMenu = input(true);
  readonly canUse = input(false);
  readonly disabled = input(false);
  readonly pick = output();
  /** The place that is chosen is to show it. */
  readonly use = output();
  readonly more = output<Event>();
  readonly #files = inject(VideoFiles);
  protected readonly pictures = inject(ClipPictures);
  readonly #items = inject(VideoItems);

  protected readonly name = computed(() => this.#files.nameOf(this.media()) || kindWord(this.media()));
  protected readonly isMissing = computed(() => this.pictures.isMissing(this.media()));
  /** What a still picture doesn't tell. */
  protected readonly facts = computed(() => {
    const { kind, duration } = this.media();
    if (kind === 'gif') return 'GIF';
    return kind === 'video' && duration ? clock(toSeconds(duration)) : '';
  });
  protected readonly origin = computed(() => this.media().licence?.attribution ?? kindWord(this.media()));

  protected lift(): void {
    this.#items.dragging.set(itemOf(this.media(), this.name()));
  }

  protected drop(): void {
    this.#items.dragging.set(null);
  }
}
