import type { Type } from '@angular/core';
import type { VideoClip } from '@vantelle/design-format/video/index';
import type { IconName } from '../../../controls/icons/icons.ts';

/** One concern of a chosen clip. Its component reads and changes the clip through `ClipEditing`. */
export interface ClipSection {
  key: string;
  title: string | ((clip: VideoClip) => string);
  icon: IconName;
  shows(clip: VideoClip): boolean;
  /** What is set in it, in a few words; '' for nothing. */
  summary?(clip: VideoClip): string;
  /** Marks the section; by default while it has a summary. */
  isChanged?(clip: VideoClip): boolean;
  load(): Promise<Type<unknown>>;
}
