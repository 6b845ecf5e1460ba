import type { ProviderToken } from '@angular/core';
import type { Drag } from '../board/index.ts';

/** Something that a person takes into the hand to work on the page: a pen, an eyedropper, the crop. */
export interface CanvasTool {
  /** What the pointer looks like over the page, as CSS names it. */
  readonly cursor?: string;
  /** The tool is taken into the hand; what it is given is between the tool and whoever takes it. */
  enter?(given?: unknown): void;
  /** It is put down: finishes or drops what is under way. */
  leave?(): void;
  /** A press on the board; what it answers follows the pointer until it is let go. Without an answer the canvas has it. */
  press?(event: PointerEvent): Drag | null | undefined;
  /** What a key does meanwhile; null leaves it to the commands. */
  key?(event: KeyboardEvent): (() => unknown) | null;
}

/** A tool as the editor's list has it. */
export interface ToolRow {
  name: string;
  /** The tool is a service of the application. */
  load(): Promise<ProviderToken<CanvasTool>>;
}
