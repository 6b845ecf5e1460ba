import type {
  MediaEntry,
  Ticks,
  TrackKind,
  VideoClip,
  VideoProject,
} from '@vantelle/design-format/video/index';

/** Something that a panel puts on the timeline. */
export interface StudioItem {
  id: string;
  name: string;
  /** The kind of track that it lies on. */
  track: TrackKind;
  /** How long it lasts at first. */
  seconds: number;
  /** A medium that the video has to know for it. */
  media?: MediaEntry;
  /** Goes behind all that is there instead of on top. */
  behind?: boolean;
  make(project: VideoProject, id: string, start: Ticks): VideoClip;
}

/** Items that are listed together. */
export interface StudioGroup {
  id: string;
  name: string;
  items: readonly StudioItem[];
}
