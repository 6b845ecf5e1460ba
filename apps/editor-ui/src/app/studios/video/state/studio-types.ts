import type { PenId } from '@vantelle/design-format/ink/pens.table';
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

/** A place on the timeline; without a track the item gets a new one. */
export interface TimelinePlace {
  ticks: Ticks;
  trackId?: string;
}

/** Where files were dropped. */
export interface DropPlace extends Partial<TimelinePlace> {
  /** The clip under the pointer: a template's place takes them. */
  clipId?: string | undefined;
}

/** Asked before a change that loses work. */
export interface StudioQuestion {
  title: string;
  message: string;
  choices: readonly { id: string; label: string; primary?: boolean; danger?: boolean }[];
  check?: { label: string; checked: boolean };
  /** Shows the clip's file beside the one that takes its place. */
  swap?: { clipId: string; media: MediaEntry };
}

export interface StudioAnswer {
  id: string;
  checked: boolean;
}

/** What the pointer does on the stage while the drawing panel shows. */
export type DrawMode =
  | {
      kind: 'draw';
      pen: PenId | 'curve';
      settings: { color: string; size: number; opacity: number };
      pressure: boolean;
    }
  | { kind: 'erase'; reach: number; part: boolean };
