import { DOCUMENT_KINDS, type StudioKind } from '@vantelle/design-format';
import type { LibraryScope, TagCount } from '@vantelle/host-bridge';

/** What the library's list is narrowed to: one choice of a filter. */
export interface FilterChoice {
  label: string;
  /** How many designs it finds. */
  count?: number;
  /** The part of the library that it lists. */
  within?: LibraryScope;
  /** Words that it looks for, in place of those that people type. */
  words?: string;
  /** Where such a design is made. */
  studio?: StudioKind;
  /** Why nothing is listed; the place is empty, or begins with a blank. */
  none(place: string): string;
}

/** What a library has to choose from. */
interface Offer {
  studios: readonly { kind: StudioKind }[];
  tags: readonly TagCount[];
}

interface LibraryFilter {
  label: string;
  /** The choice that takes it back. */
  all: string;
  choices(offer: Offer): readonly FilterChoice[];
}

export const madeWith = (kind: StudioKind): FilterChoice => ({
  label: DOCUMENT_KINDS[kind].name,
  within: { madeWith: kind },
  studio: kind,
  none: (place) => `No ${DOCUMENT_KINDS[kind].plural} yet${place}.`,
});

export const tagged = ({ tag, count }: TagCount): FilterChoice => ({
  label: tag,
  count,
  words: tag,
  none: (place) => `No design${place} has the tag “${tag}”.`,
});

/** All that narrows the library's list; one choice of each holds at a time. */
export const LIBRARY_FILTERS = {
  kind: {
    label: 'Kind',
    all: 'All kinds',
    choices: ({ studios }) => studios.map(({ kind }) => madeWith(kind)),
  },
  tag: { label: 'Tag', all: 'All', choices: ({ tags }) => tags.map(tagged) },
} satisfies Record<string, LibraryFilter>;

export type FilterName = keyof typeof LIBRARY_FILTERS;
