import { list, record, type DesignDocument } from '@vantelle/design-format';

/**
 * What panels, rulers and timelines show one by one, and how many of it nobody has. A few kilobytes hold tens of thousands,
 * and would keep the window listing them for minutes.
 */
const LISTS: readonly [items: string, most: number, count: (document: DesignDocument) => number][] = [
  ['guides', 1000, ({ grid }) => list(record(grid).v).length + list(record(grid).h).length],
  ['questions for buyers', 1000, ({ variables }) => list(variables).length],
  [
    'answers to choose from',
    5000,
    ({ variables }) =>
      list(variables).reduce<number>((sum, one) => sum + list(record(one).allowed_options).length, 0),
  ],
  ['tracks in its video', 500, ({ timeline }) => list(record(timeline).tracks).length],
  ['scenes in its video', 2000, ({ timeline }) => list(record(timeline).scenes).length],
];

/** Why a design is refused that lists more of something than anybody has; null for any other. */
export function crowdedList(document: DesignDocument): string | null {
  const crowded = LISTS.find(([, most, count]) => count(document) > most);
  return crowded ? `the design has more than ${crowded[1].toLocaleString('en')} ${crowded[0]}` : null;
}
