import { computed, inject, Injectable, signal } from '@angular/core';
import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import type { VideoTemplateCard, VideoTemplateGroup } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import type { TemplateLibrary } from '../../../controls/lists/template-card.component.ts';
import { clock } from '../../../shared/studio/time-text.ts';

/** A template as its card shows it; a press plays it in a preview. */
export interface VideoCard extends VideoTemplateCard {
  plays: true;
  note: string;
  /** All that a search looks through. */
  search: string;
}

/** Lengths to filter by, in seconds: `from` counts, `to` doesn't. */
const LENGTHS = [
  { id: 'short', name: 'Up to 15 s', from: 0, to: 15.001 },
  { id: 'medium', name: '15 to 30 s', from: 15.001, to: 30.001 },
  { id: 'long', name: 'Over 30 s', from: 30.001, to: Infinity },
];

export type FilterName = 'duration' | 'aspect' | 'media';
export interface Choice {
  id: string;
  name: string;
}

const NO_FILTERS: Readonly<Record<FilterName, string>> = { duration: '', aspect: '', media: '' };

const lengthOf = ({ duration }: VideoTemplateCard): string =>
  LENGTHS.find(({ from, to }) => from <= duration && duration < to)?.id ?? '';

const alike = (values: Iterable<string>): Choice[] =>
  [...new Set(values)].toSorted().map((name) => ({ id: name, name }));

const searchOf = (card: VideoTemplateCard, group = ''): string =>
  [card.name, group, card.kind, card.description, card.visualStyle, card.animationStyle]
    .concat(card.tags ?? [], card.keywords)
    .join(' ')
    .toLowerCase();

/** The video templates that come with the application. */
@Injectable({ providedIn: 'root' })
export class VideoTemplates implements TemplateLibrary {
  readonly #video = inject(PLATFORM_BRIDGE).video;
  readonly offered = Boolean(this.#video?.templates);
  readonly state = signal<'idle' | 'loading' | 'ready' | 'failed'>('idle');
  readonly groups = signal<readonly VideoTemplateGroup[]>([]);
  readonly cards = signal<readonly VideoCard[]>([]);
  readonly query = signal('');
  readonly filters = signal(NO_FILTERS);
  readonly broken = signal<ReadonlySet<string>>(new Set());
  readonly adding = signal<string | null>(null);

  readonly filtered = computed(() => Object.values(this.filters()).some(Boolean));
  /** The filters that are in force, in words. */
  readonly filterWords = computed(() =>
    Object.entries(this.filters())
      .flatMap(
        ([name, id]) => this.choices()[name as FilterName].find((choice) => choice.id === id)?.name ?? [],
      )
      .join(', '),
  );
  readonly found = computed(() => {
    const { duration, aspect, media } = this.filters();
    const cards = this.cards().filter(
      (card) =>
        (!duration || lengthOf(card) === duration) &&
        (!aspect || card.aspectRatio === aspect) &&
        (!media || card.mediaTypes.includes(media)),
    );
    const words = typedWords(this.query());
    return words.length
      ? bestFirst(cards, (card) => fit(words, card.name.toLowerCase(), card.search))
      : cards;
  });
  /** What each filter offers: nothing that no template has. */
  readonly choices = computed((): Readonly<Record<FilterName, readonly Choice[]>> => {
    const cards = this.cards();
    return {
      duration: LENGTHS.filter(({ id }) => cards.some((card) => lengthOf(card) === id)),
      aspect: alike(cards.map(({ aspectRatio }) => aspectRatio)),
      media: alike(cards.flatMap(({ mediaTypes }) => mediaTypes)),
    };
  });

  async load(): Promise<void> {
    if (!this.offered || this.state() === 'loading' || this.state() === 'ready') return;
    this.state.set('loading');
    try {
      const { groups, cards } = await this.#video!.templates!();
      const names = new Map(groups.map(({ id, name }) => [id, name]));
      this.groups.set(groups);
      this.cards.set(
        cards.map((card) => ({
          ...card,
          plays: true,
          note: `${clock(card.duration)} · ${card.aspectRatio}`,
          search: searchOf(card, names.get(card.group)),
        })),
      );
      this.state.set('ready');
    } catch {
      this.state.set('failed');
    }
  }

  cardsOf(group: string): VideoCard[] {
    return this.found().filter((card) => card.group === group);
  }

  /** The templates most like one: its own group first, and its own shape. */
  related(id: string | undefined, aspect?: string, limit = 24): VideoCard[] {
    const group = this.cards().find((card) => card.id === id)?.group;
    const near = (card: VideoCard): number =>
      (card.group === group ? 2 : 0) + (card.aspectRatio === aspect ? 1 : 0);
    const others = this.cards().filter((card) => card.id !== id);
    return others.toSorted((a, b) => near(b) - near(a)).slice(0, limit);
  }

  setFilter(name: FilterName, value: string): void {
    this.filters.update((filters) => ({ ...filters, [name]: value }));
  }

  clearFilters(): void {
    this.filters.set(NO_FILTERS);
    this.query.set('');
  }

  markBroken(id: string): void {
    this.broken.update((broken) => new Set(broken).add(id));
  }
}
