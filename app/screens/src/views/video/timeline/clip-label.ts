import {
  OVERLAY_NAMES,
  type MediaEntry,
  type ShapeClip,
  type VideoClip,
} from '@vantelle/design-format/video/index';

const SHAPE_NAMES: Readonly<Record<ShapeClip['shape'], string>> = {
  rect: 'Rectangle',
  ellipse: 'Circle',
  star: 'Star',
  line: 'Line',
  path: 'Shape',
  drawing: 'Drawing',
};

type NameOf = (media: MediaEntry | undefined) => string | null;

/** The name of a medium that the application makes itself. */
function madeName({ source, recipe }: MediaEntry, isSound: boolean): string | null {
  return source === 'generated' ? `${recipe?.type ?? 'made'} ${isSound ? 'sound' : 'background'}` : null;
}

/** What a clip is called on the timeline: its words, its shape, or the name of what it plays. */
export function clipLabel(clip: VideoClip, media: readonly MediaEntry[], nameOf: NameOf): string {
  if (clip.kind === 'text') return clip.text.replace(/\s+/g, ' ');
  if (clip.kind === 'shape') return SHAPE_NAMES[clip.shape];
  if (clip.kind === 'overlay') return OVERLAY_NAMES[clip.overlay];
  // A template's place keeps its name, whatever fills it.
  if (clip.kind !== 'audio' && clip.slot) return clip.slot.label;
  const entry = media.find(({ id }) => id === clip.media);
  return (entry && (nameOf(entry) || madeName(entry, clip.kind === 'audio'))) || clip.kind;
}
