import { FAMILY_LOOKS, LAYOUT_DRESS } from './layout-dress.table.ts';
import { title } from './layout-words.ts';
import { COLLAGE_LAYOUTS, LAYOUT_GROUPS } from './layouts.table.ts';
import type { CollageLayout } from './layouts.ts';
import type { DressedLayout } from './project-types.ts';
import { solid } from './styles.table.ts';

/** A layout as collages take it: with its look, its words and what it is searched by. */
function dressed(layout: CollageLayout): DressedLayout {
  const { tags = '', look, texts, frames = layout.frames } = LAYOUT_DRESS[layout.id] ?? {};
  const family = FAMILY_LOOKS[layout.group];
  return {
    ...layout,
    frames,
    tags: tags.split(' ').filter(Boolean),
    ...((family || look) && { look: { ...family, ...look } }),
    ...(texts && { texts }),
  };
}

const AGES = [40, 45, 50, 55, 60, 65, 70, 75, 80, 85, 90, 95, 100];

/** A number that is full of photos. */
const birthday = (age: number): DressedLayout => ({
  id: `bd-${age}`,
  name: `${age}th birthday`,
  group: 'birthday',
  frames: [],
  tags: ['birthday', 'anniversary', 'number', 'age', String(age)],
  look: { spacing: 0, margin: 0, background: solid('#fff7ee') },
  texts: [
    title('Happy Birthday', {
      at: [0.06, 0.04, 0.88, 0.13],
      font: 'great-vibes',
      size: 120,
      weight: 400,
      align: 'center',
      color: '#c9184a',
    }),
    title(`${age} YEARS OF MEMORIES`, {
      at: [0.06, 0.885, 0.88, 0.06],
      font: 'montserrat-600',
      size: 38,
      weight: 600,
      align: 'center',
      color: '#3b3f4c',
      letterSpacing: 220,
    }),
  ],
  mosaics: [
    {
      at: { x: 0.05, y: 0.2, w: 0.9, h: 0.66 },
      outline: { kind: 'text', text: String(age), font: 'bowlby-one', weight: 400 },
      ...(age < 100 ? { rows: 8, cols: 11 } : { rows: 7, cols: 14 }),
    },
  ],
});

/** All layouts of collages, family by family. */
export const DRESSED_LAYOUTS: readonly DressedLayout[] = [
  ...COLLAGE_LAYOUTS.map(dressed),
  ...AGES.map(birthday),
];

/** The families of layouts, in the order in which they are shown. */
export const LAYOUT_FAMILIES: readonly { id: string; name: string }[] = [
  ...LAYOUT_GROUPS.map(({ id, name }) => ({ id, name })),
  { id: 'birthday', name: 'Birthdays' },
];

export const dressedLayout = (id: string): DressedLayout | undefined =>
  DRESSED_LAYOUTS.find((layout) => layout.id === id);
