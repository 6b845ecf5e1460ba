import { Component, signal } from '@angular/core';
import {
  TEMPLATE_LIBRARY,
  TemplateCardView,
  type TemplateCard,
  type TemplateLibrary,
} from '../lists/template-card.component.ts';

const picture = (drawing: string): string =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="300" height="300">${drawing}</svg>`,
  )}`;

const WORDS = picture(
  '<rect width="300" height="300" fill="#fff"/><g font-family="serif" text-anchor="middle"><text x="150" y="150" font-size="64">Hello</text><text x="150" y="200" font-size="30" fill="#b5452c">summer market</text></g>',
);
const POSTER = picture(
  '<rect width="300" height="300" fill="#fff"/><rect x="40" y="20" width="220" height="260" fill="#0e9594"/><circle cx="150" cy="130" r="60" fill="#f5dfbb"/>',
);
const PHOTO = picture(
  '<rect width="300" height="300" fill="#562c2c"/><circle cx="150" cy="150" r="90" fill="#f2542d"/>',
);

const CARDS: readonly TemplateCard[] = [
  { id: 'words', name: 'Hello', group: 'titles', thumbnail: WORDS },
  { id: 'poster', name: 'Poster', group: 'titles', thumbnail: POSTER, tutorial: 'https://example.com' },
  { id: 'photo', name: 'Photo', group: 'titles', thumbnail: PHOTO },
  { id: 'own', name: 'My words', group: 'mine', thumbnail: WORDS },
  { id: 'busy', name: 'Being added', group: 'titles', thumbnail: WORDS },
  { id: 'broken', name: 'A picture that would not load', group: 'titles', thumbnail: 'data:,' },
  {
    id: 'video',
    name: 'Video',
    group: 'video',
    thumbnail: PHOTO,
    plays: true,
    note: '0:12 · 4:5',
    aspectRatio: '4:5',
  },
];

const library = (): TemplateLibrary => {
  const broken = signal<ReadonlySet<string>>(new Set());
  const kept = signal<ReadonlySet<string>>(new Set(['poster']));
  return {
    broken,
    adding: signal('busy'),
    markBroken: (id) => broken.update((ids) => new Set([...ids, id])),
    mine: {
      has: ({ id }) => kept().has(id),
      toggle: ({ id }) => kept.update((ids) => ids.symmetricDifference(new Set([id]))),
      rename: () => {},
      remove: () => {},
    },
  };
};

@Component({
  selector: 'pellu-cards-section',
  imports: [TemplateCardView],
  providers: [{ provide: TEMPLATE_LIBRARY, useFactory: library }],
  template: `
    @for (card of cards; track card.id) {
      <pellu-template-card [card]="card" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(104px, 1fr));
      gap: var(--space-3);
      align-items: start;
    }
  `,
})
export class CardsSection {
  protected readonly cards = CARDS;
}
