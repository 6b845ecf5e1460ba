import { ALL_SHAPES } from '@vantelle/design-format/shapes/built-in-shapes';
import {
  type BackgroundRecipe,
  type MediaEntry,
  type ShapeClip,
  type VideoClip,
} from '@vantelle/design-format/video/index';
import { hex } from '../../../controls/colour/colour.ts';
import { overlayLabel } from '../../../shared/studio/items/overlays.table.ts';

/** The shapes that the shapes panel offers, by their outline. */
const OUTLINES: ReadonlyMap<string, string> = new Map(ALL_SHAPES.map(({ d, name }) => [d, name]));

/** A shape this much longer than it is wide is a line to the eye. */
const LONG = 12;

/** Stars with more points than this look like seals. */
const STAR_POINTS = 8;

/** What a person would call a shape. */
function shapeName({ shape, width, height, fill, radius = 0, points = 5, path = '' }: ShapeClip): string {
  const short = Math.min(width, height);
  const long = Math.max(width, height);
  const isSquare = long - short < 1;
  switch (shape) {
    case 'drawing':
      return 'Drawing';
    case 'path':
      return OUTLINES.get(path) ?? 'Shape';
    case 'star':
      return points > STAR_POINTS ? 'Seal' : 'Star';
    case 'ellipse':
      if (!fill) return 'Ring';
      return isSquare ? 'Circle' : 'Oval';
    case 'line':
      return 'Line';
    default:
      if (!fill) return 'Frame';
      if (long > LONG * short) return 'Line';
      if (radius * 2 >= short) return isSquare ? 'Circle' : 'Pill';
      return isSquare ? 'Square' : 'Rectangle';
  }
}

/** The colour of a text, a shape or a made background, whose medium is given; null for all else. */
export function clipColour(clip: VideoClip, medium?: MediaEntry): string | null {
  if (clip.kind === 'text') return hex(clip.color);
  if (clip.kind === 'shape') return hex(clip.fill ?? clip.stroke?.color ?? clip.strokes?.[0]?.color);
  if (clip.kind === 'audio' || !medium?.recipe) return null;
  const { colors, color } = medium.recipe as BackgroundRecipe;
  return hex(colors?.[0] ?? color);
}

type NameOf = (media: MediaEntry | undefined) => string | null;

/** The name of a medium that the application makes itself. */
function madeName({ source, recipe }: MediaEntry, isSound: boolean): string | null {
  return source === 'generated' ? `${recipe?.type ?? 'made'} ${isSound ? 'sound' : 'background'}` : null;
}

/** What a clip is called on the timeline: its words, its shape, or the name of what it plays. */
export function clipLabel(clip: VideoClip, media: readonly MediaEntry[], nameOf: NameOf): string {
  if (clip.kind === 'text') return clip.text.replace(/\s+/g, ' ');
  if (clip.kind === 'shape') return shapeName(clip);
  if (clip.kind === 'overlay') return overlayLabel(clip);
  // A template's place keeps its name, whatever fills it.
  if (clip.kind !== 'audio' && clip.slot) return clip.slot.label;
  const entry = media.find(({ id }) => id === clip.media);
  return (entry && (nameOf(entry) || madeName(entry, clip.kind === 'audio'))) || clip.kind;
}
