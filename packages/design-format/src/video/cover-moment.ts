import { onFrame } from './ticks.ts';
import type { Ticks, VideoProject } from './types.ts';

/** Scenes of this name are words alone. */
const PASSED_OVER = 'Kinetic';

/** The moment that a video's cover shows: a little into its first scene with pictures, or amid its first clip. */
export function coverMoment({ scenes, tracks, fps }: VideoProject): Ticks {
  const scene = scenes.find(({ name }) => name !== PASSED_OVER) ?? scenes[0];
  if (!scene) {
    const seen = tracks.filter(({ kind, hidden }) => kind !== 'audio' && kind !== 'sfx' && !hidden);
    const clips = seen.flatMap((track) => track.clips);
    const first = clips.toSorted((a, b) => a.start - b.start)[0];
    return first ? onFrame(first.start + first.duration / 2, fps) : 0;
  }
  return onFrame(scene.start + Math.max(0, Math.min(scene.duration - 12, 300)), fps);
}
