import { drawTellingMoment } from '@vantelle/canvas-engine/pictures/telling-moment';
import type { VideoEngine } from '@vantelle/canvas-engine/video/engine-types';
import { coverMoment, onFrame, type VideoProject } from '@vantelle/design-format/video/index';

/** The longer side of a cover, in pixels. */
const COVER_SIDE = 512;
const QUALITY = 0.85;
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
