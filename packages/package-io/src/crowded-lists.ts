import { list, record, type DesignDocument } from '@vantelle/design-format';
import { MOST_LISTED } from '@vantelle/design-format/limits';

/** How many letters the texts of a design have, also those in groups, however deep these go. */
function lettersIn({ pages }: DesignDocument): number {
  let letters = 0;
  const waiting: unknown[] = [...pages];
  while (waiting.length > 0) {
    const { text, elements, objects } = record(waiting.pop());
    if (typeof text === 'string') letters += text.length;
    for (const inner of [list(elements), list(objects)]) for (const one of inner) waiting.push(one);
  }
  return letters;
}

/** What panels, rulers and timelines show one by one. */
const LISTS: readonly [
  items: string,
  limit: keyof typeof MOST_LISTED,
  count: (document: DesignDocument) => number,
][] = [
  ['pages', 'pages', ({ pages }) => pages.length],
  ['letters in its texts', 'letters', lettersIn],
  ['guides', 'guides', ({ grid }) => list(record(grid).v).length + list(record(grid).h).length],
  ['questions for buyers', 'questions', ({ variables }) => list(variables).length],
  [
    'answers to choose from',
    'answers',
    ({ variables }) =>
      list(variables).reduce<number>((sum, one) => sum + list(record(one).allowed_options).length, 0),
  ],
  ['tracks in its video', 'tracks', ({ timeline }) => list(record(timeline).tracks).length],
  ['scenes in its video', 'scenes', ({ timeline }) => list(record(timeline).scenes).length],
];

/** Why a design is refused that lists more of something than anybody has; null for any other. */
export function crowdedList(document: DesignDocument): string | null {
  const crowded = LISTS.find(([, limit, count]) => count(document) > MOST_LISTED[limit]);
  return crowded
    ? `the design has more than ${MOST_LISTED[crowded[1]].toLocaleString('en')} ${crowded[0]}`
    : null;
}
