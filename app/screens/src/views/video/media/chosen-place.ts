import { computed, inject, type Signal } from '@angular/core';
import type { PictureClip } from '@vantelle/design-format/video/index';
import { VideoStudio } from '../state/video-studio.ts';

/** A clip that a template keeps for a photo or clip of the person's own. */
export type PlaceClip = PictureClip & Required<Pick<PictureClip, 'slot'>>;

/** The place that is chosen on the timeline, which a file can fill. Made where services are injected. */
export function chosenPlace(): Signal<PlaceClip | null> {
  const studio = inject(VideoStudio);
  return computed(() => {
    const clip = studio.only()?.clip;
    return clip && 'slot' in clip && clip.slot ? (clip as PlaceClip) : null;
  });
}
