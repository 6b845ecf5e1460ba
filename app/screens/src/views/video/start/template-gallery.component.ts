import { Component, effect, inject, output, TemplateRef, viewChild } from '@angular/core';
import { ArrowKeys } from '../../../controls/keys-and-pointer/arrow-keys.ts';
import { HomeFind } from '../../../services/window/home-find.ts';
import { preference, type Preference } from '../../../services/preferences/preferences.ts';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { TEMPLATE_LIBRARY, TemplateCardView } from '../../../controls/lists/template-card.component.ts';
import { VideoTemplates, type FilterName, type VideoCard } from './video-templates.ts';

const FILTERS: readonly { id: FilterName; name: string }[] = [
  { id: 'duration', name: 'Length' },
  { id: 'aspect', name: 'Shape' },
  { id: 'media', name: 'Made of' },
];

const AS_LIST: Preference<boolean> = { name: 'videoTemplateList', read: (stored) => stored === true };

/** The video templates, to search and to choose from. */
@Component({
  selector: 'pellu-template-gallery',
  imports: [ArrowKeys, Icon, ModelValue, TemplateCardView],
  templateUrl: './template-gallery.component.html',
  styleUrl: './template-gallery.component.css',
  providers: [{ provide: TEMPLATE_LIBRARY, useExisting: VideoTemplates }],
})
export class TemplateGallery {
  readonly pick = output<VideoCard>();
  protected readonly library = inject(VideoTemplates);
  protected readonly filters = FILTERS;
  protected readonly asList = preference(AS_LIST);
  protected readonly scenes = (count: number): string => counted(count, 'scene');
  protected readonly clear = (): void => this.library.clearFilters();
  private readonly options = viewChild.required<TemplateRef<unknown>>('options');

  constructor() {
    const find = inject(HomeFind);
    const { query, filtered: active, filterWords: summary } = this.library;
    effect((onCleanup) => {
      const release = find.offer({
        placeholder: 'Search video templates',
        label: 'Search video templates',
        query,
        active,
        summary,
        options: this.options(),
        find: (text) => query.set(text),
        clear: this.clear,
      });
      onCleanup(release);
    });
  }

  protected choose(id: string): void {
    const card = this.library.cards().find((one) => one.id === id);
    if (card) this.pick.emit(card);
  }
}
