import { drawTellingMoment } from '@vantelle/canvas-engine/telling-moment';
import type { VideoEngine } from '@vantelle/canvas-engine/video/engine-types';
import { onFrame, type Ticks, type VideoProject } from '@vantelle/design-format/video/index';

/** The longer side of a cover, in pixels. */
const COVER_SIDE = 512;
const QUALITY = 0.85;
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

/** A video's picture for the library, as a JPEG data address. */
export async function coverOf(project: VideoProject, engine: Pick<VideoEngine, 'draw'>): Promise<string> {
  const scale = COVER_SIDE / Math.max(project.width, project.height);
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(project.width * scale);
  canvas.height = Math.round(project.height * scale);
  const moments = { usual: coverMoment(project), length: project.duration };
  await drawTellingMoment(canvas, moments, (moment) =>
    engine.draw(canvas, project, onFrame(moment, project.fps)),
  );
  return canvas.toDataURL('image/jpeg', QUALITY);
}
