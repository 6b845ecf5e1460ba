import { isRecord, text, whole } from '@vantelle/design-format/records';
import type { ToolCall } from './ai.ts';
import type { ChatEvent } from './chat.ts';
import type { LibraryRow } from './designs.ts';
import type { ImportProgress } from './packages.ts';
import type { QuorrinStatus } from './quorrin.ts';
import type { UpdateState } from './updates.ts';

/** A question of the host that the window draws. */
export interface Question {
  id: number;
  type: string;
  title: string;
  message: string;
  detail: string;
  buttons: string[];
  defaultId: number;
  cancelId: number;
  /** Nobody here waits for the answer: it is asked beside the person's work, and never takes the focus. */
  isQuiet?: boolean;
}

/** The size that a link asks a new design for: a preset, or inches. */
export type PresetTarget = { preset: string } | { width: number; height: number; bleed: number };

/** The new cover of a design that was saved or imported a moment ago. */
export type DrawnCover = Pick<LibraryRow, 'id' | 'cover'>;

/** How far a long export is. */
export interface ExportProgress {
  /** From 0 to 1. */
  share: number;
}

/** The designs that a window has open, and the page that it shows. */
export interface OpenDesigns {
  ids: readonly string[];
  active: string | null;
  page: number;
}

/** Every event that the host sends to the editor window. */
export interface HostEvents {
  'app:ask': Question;
  'app:open-preset': PresetTarget;
  'ai:call': ToolCall & { id: number };
  'chat:event': ChatEvent;
  /** Null when the batch is through. */
  'import:progress': ImportProgress | null;
  /** Null when the export is over, however it ended. */
  'export:progress': ExportProgress | null;
  'cover:drawn': DrawnCover;
  /** Another program has brought designs into the library's folder, or taken them away. */
  'designs:changed': null;
  /** The library has got another file, or lost one, whoever did that. */
  'files:changed': null;
  'update:state': UpdateState;
  /** A sign-in on the web shop has begun or ended. */
  'quorrin:signing-in': QuorrinStatus;
}

/** Every message that the window sends without waiting for an answer. */
export interface WindowMessages {
  'app:ask-ready': [];
  /** For a window that takes the place of this one if it is lost. */
  'app:open-designs': [open: OpenDesigns];
  /** The person has come back to the window, maybe from a program that changes the library's folder. */
  'app:focused': [];
  /** From now on, the window hears tool calls. */
  'ai:ready': [];
  'ai:result': [id: number, outcome: unknown];
}

/** An `app:ask` event as the window's dialog takes it, or null for anything else. */
export function readQuestion(event: unknown): Question | null {
  if (!isRecord(event) || !Number.isInteger(event.id)) return null;
  return {
    id: event.id as number,
    type: text(event.type, 'info'),
    title: text(event.title),
    message: text(event.message),
    detail: text(event.detail),
    buttons: Array.isArray(event.buttons) ? event.buttons.map(String) : ['OK'],
    defaultId: whole(event.defaultId, 0),
    cancelId: whole(event.cancelId, 0),
    ...(event.isQuiet === true && { isQuiet: true }),
  };
}

/** An `app:open-preset` event, or null for anything else. */
export function readPresetTarget(event: unknown): PresetTarget | null {
  if (!isRecord(event)) return null;
  if (typeof event.preset === 'string') return { preset: event.preset };
  const { width, height, bleed } = event;
  if (typeof width !== 'number' || typeof height !== 'number') return null;
  return { width, height, bleed: typeof bleed === 'number' ? bleed : 0 };
}
