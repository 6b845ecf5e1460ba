import { ASPECT_RATIOS, type AspectRatio, type BackgroundRecipe } from '@vantelle/design-format/video/index';
import type { Category } from './category.ts';
import type { SceneKind } from './scenes/index.ts';
import { LAYOUTS, type Layout } from './layouts.table.ts';
import { MOTIONS, type Motion } from './motions.table.ts';
import { isLively, MOODS, type MoodName, type Palette } from './styles.table.ts';

export type Footage = Exclude<BackgroundRecipe['type'], 'drawn'>;

const FOOTAGE: readonly Footage[] = [
  ...(['blobs', 'gradient', 'stripes', 'waves', 'rays', 'dots', 'grid', 'rings', 'confetti'] as const),
];

/** All that a template's design follows from. */
export interface Look {
  mood: MoodName;
  palette: Palette;
  display: string;
  body: string;
  motion: Motion;
  layout: Layout;
  aspectRatio: AspectRatio;
  width: number;
  height: number;
  story: readonly SceneKind[];
  /** What moves behind each scene. */
  footage: readonly Footage[];
  /** 0 to 5. */
  seed: number;
  align: 'left' | 'center';
}

const turn = <Item>(list: readonly Item[], index: number): Item => list[index % list.length]!;

/** Paper that flies about is for loud moods. */
const footageFor = (mood: MoodName, index: number): Footage => {
  const type = turn(FOOTAGE, index);
  return type === 'confetti' && !isLively(mood) ? 'blobs' : type;
};

/** The look of a category's template by its kind and the number of templates of this kind before it: no two are alike. */
export function chooseLook(category: Category, kind: number, variant: number): Look {
  const { id, moods, aspects, stories } = category;
  const both = kind + variant;
  const mood = turn(moods, both);
  const [display, body] = turn(MOODS[mood].fonts, kind + 2 * variant);
  const layout = turn(LAYOUTS, 3 * kind + variant + id.length);
  const aspectRatio = turn(aspects, both);
  const story = turn(stories, both);
  const first = 2 * kind + id.length + variant;
  return {
    mood,
    display,
    body,
    layout,
    aspectRatio,
    ...ASPECT_RATIOS[aspectRatio],
    story,
    palette: turn(MOODS[mood].palettes, 3 * kind + variant),
    motion: turn(MOTIONS, 5 * kind + id.length + variant),
    footage: story.map((_, scene) => footageFor(mood, first + (scene % 3 === 2 ? 3 : 0))),
    seed: both % 6,
    align: layout === 'left' || layout === 'corner' ? 'left' : 'center',
  };
}
