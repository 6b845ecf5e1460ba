import type { AspectRatio } from '@vantelle/design-format/video/index';
import type { SceneKind } from './scenes/index.ts';
import type { MoodName } from './styles.table.ts';

/** What gives a template a face of its own. */
export interface Staging {
  /** What its places for photos show at first, in turns: the opening, the scenes in their order, and the end. */
  pictures: readonly string[];
  /** Below the call at the end: where, when or what for. */
  end: string;
}

/** What one template says. `keywords` name what the camera sees: the search for photos starts with the first. */
export type Row = readonly [
  name: string,
  hook: string,
  lines: readonly string[],
  cta: string,
  keywords: readonly string[],
  staging?: Staging,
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
