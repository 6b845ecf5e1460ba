import {
  findClip,
  OVERLAY_DEFAULTS,
  patchClip,
  type ClipPatch,
  type OverlayClip,
  type Ticks,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import type { Refusal } from './replace-media.ts';
import type { StudioItem } from '../../../shared/studio/items/studio-item.ts';

/** Another overlay begins with its own look. */
const NO_LOOK: ClipPatch = Object.fromEntries(
  Object.keys(OVERLAY_DEFAULTS.sparkles).map((field) => [field, undefined]),
);

export function overlayOf(project: VideoProject, id: string): OverlayClip | null {
  const clip = findClip(project, id)?.clip;
  return clip?.kind === 'overlay' ? clip : null;
}

function made(project: VideoProject, item: StudioItem, id: string, start: Ticks): OverlayClip | null {
  const clip = item.track === 'overlay' ? item.make(project, id, start) : null;
  return clip?.kind === 'overlay' ? clip : null;
}

/** Whether an overlay of a panel can take the place of one on the timeline. */
export function overlayReplaceCheck(project: VideoProject, id: string, item: StudioItem): Refusal {
  const clip = overlayOf(project, id);
  const next = clip && made(project, item, id, clip.start);
  if (!next) return 'kind';
  if (findClip(project, id)!.track.locked) return 'locked';
  return next.overlay === clip.overlay && next.shape === clip.shape ? 'same' : '';
}

/** A video in which a clip is another overlay: its time, opacity, blending and movement stay. */
export function withOverlay(project: VideoProject, id: string, item: StudioItem): VideoProject {
  const clip = overlayOf(project, id);
  const next = clip && made(project, item, id, clip.start);
  if (!next) return project;
  const { overlay, seed, shape } = next;
  return patchClip(project, id, { ...NO_LOOK, overlay, seed, shape });
}
