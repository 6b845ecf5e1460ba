import { clipEnd, onFrame } from '../ticks.ts';
import type { Ticks, VideoProject } from '../types.ts';
import { shortest } from './clips.ts';

export interface SnapOptions {
  /** How near an edge has to be. */
  within: Ticks;
  playhead?: number;
  /** The clips whose edges don't count, such as those that are moved. */
  ignore?: readonly string[];
}

/** The edge that is nearest to a tick; null where none is near enough. */
export function nearestEdge(
  project: VideoProject,
  tick: number,
  { within, playhead, ignore = [] }: SnapOptions,
): Ticks | null {
  const ignored = new Set(ignore);
  const clips = project.tracks.flatMap((track) => track.clips.filter(({ id }) => !ignored.has(id)));
  const edges = [
    ...[0, project.duration, ...project.scenes.map(({ start }) => start)],
    ...(playhead === undefined ? [] : [onFrame(playhead, project.fps)]),
    ...clips.flatMap((clip) => [clip.start, clipEnd(clip)]),
  ];
  const away = (edge: Ticks): number => Math.abs(edge - tick);
  const nearest = edges.reduce((best, edge) => (away(edge) < away(best) ? edge : best));
  return away(nearest) <= within ? nearest : null;
}

/** The edge that is nearest to a tick, else the nearest frame. */
export function snapTime(project: VideoProject, tick: number, options: SnapOptions): Ticks {
  const frame = shortest(project);
  return nearestEdge(project, tick, options) ?? Math.round(tick / frame) * frame;
}
