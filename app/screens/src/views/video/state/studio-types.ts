import type { PenId } from '@vantelle/design-format/ink/pens.table';
import type { MediaEntry, Ticks } from '@vantelle/design-format/video/index';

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
