import {
  clipEnd,
  toSeconds,
  type PictureClip,
  type SoundClip,
  type SoundRecipe,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { generatedSound, synthesiseHere } from '../generated-sound.ts';
import type { AudioHost, HostSound } from '../host.ts';
import type { SoundPart } from '../sound.ts';

/** A clip that can be heard, on a track of this volume. */
export interface HeardClip {
  clip: PictureClip | SoundClip;
  volume: number;
}

const canSound = (clip: VideoClip): clip is HeardClip['clip'] =>
  clip.kind === 'audio' || clip.kind === 'video';

/** The clips that may be heard within a part of a video. */
export const heardClips = ({ tracks }: VideoProject, { from, until }: SoundPart): HeardClip[] =>
  tracks
    .filter(({ muted, hidden }) => !muted && !hidden)
    .flatMap(({ clips, volume }) => clips.filter(canSound).map((clip) => ({ clip, volume })))
    .filter(({ clip, volume }) => clip.volume * volume > 0)
    .filter(({ clip }) => toSeconds(clip.start) < until && toSeconds(clipEnd(clip)) > from);

/** The sound that a clip plays; a generated one is as long as the clip needs. */
export async function soundOfClip(
  { media }: VideoProject,
  { clip }: HeardClip,
  host: AudioHost,
): Promise<HostSound | null> {
  const entry = media.find(({ id }) => id === clip.media);
  if (!entry) return null;
  if (entry.source !== 'generated') {
    const sound = (await host.sound(entry)) ?? null;
    // A clip may be silent, a sound file may not.
    if (!sound && entry.kind === 'audio') host.unheard?.(entry);
    return sound;
  }
  if (entry.kind !== 'audio' || !entry.recipe) return null;
  const seconds = toSeconds(clip.trimIn + clip.duration * clip.speed);
  return generatedSound(entry.recipe as SoundRecipe, seconds, host.synthesise ?? synthesiseHere);
}
