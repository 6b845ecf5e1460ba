import {
  onFrame,
  seconds,
  ticksPerFrame,
  toSeconds,
  type MediaEntry,
  type Ticks,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import type { StudioItem } from './studio-item.ts';

/** Photos and GIFs have no length of their own. */
const STILL_SECONDS = 5;
const LEAST_SECONDS = 0.1;

/** The volume of films and sounds that are added. */
export const FULL_VOLUME = 1;

const secondsOf = ({ kind, duration }: MediaEntry): number =>
  duration && (kind === 'video' || kind === 'audio')
    ? Math.max(LEAST_SECONDS, toSeconds(duration))
    : STILL_SECONDS;

function clipOf(
  { id: media, kind }: MediaEntry,
  { width, height }: VideoProject,
  times: { id: string; start: Ticks; duration: Ticks },
): VideoClip {
  const played = {
    media,
    trimIn: 0,
    speed: 1,
    volume: kind === 'video' || kind === 'audio' ? FULL_VOLUME : 0,
  };
  if (kind === 'audio') return { kind, ...times, ...played };
  const whole = { x: 0, y: 0, width, height, rotation: 0, opacity: 1 };
  return { kind, ...times, ...whole, ...played, fit: 'cover' };
}

/** A file as something that can be put on the timeline: pictures fill the video. */
export function itemOf(entry: MediaEntry, name = entry.name || 'Media'): StudioItem {
  const length = secondsOf(entry);
  return {
    id: entry.id,
    name,
    track: entry.kind,
    seconds: length,
    media: entry,
    make(project, id, start) {
      const duration = Math.max(ticksPerFrame(project.fps), onFrame(seconds(length), project.fps));
      return clipOf(entry, project, { id, start, duration });
    },
  };
}
