import type { AspectRatio } from '@vantelle/design-format/video/index';
import type { SceneKind } from './scenes/index.ts';
import type { MoodName } from './styles.table.ts';

/** What one template says. `keywords` name what the camera sees: the search for photos starts with the first. */
export type Row = readonly [
  name: string,
  hook: string,
  lines: readonly string[],
  cta: string,
  keywords: readonly string[],
];

/** A category of video templates. Its rows take the kinds in turn; the other lists are counted through with them. */
export interface Category {
  id: string;
  name: string;
  /** One sentence. */
  description: string;
  kinds: readonly string[];
  moods: readonly MoodName[];
  aspects: readonly AspectRatio[];
  /** The scenes of a template, in order. */
  stories: readonly (readonly SceneKind[])[];
  rows: readonly Row[];
}
