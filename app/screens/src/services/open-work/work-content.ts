import type { WritableSignal } from '@angular/core';
import type { SaveResult } from '@vantelle/host-bridge';
import type { OpenDocument } from './design-store.ts';

/** How a save is told of; `auto`: nobody asked for it. */
export interface SaveNews {
  began?(auto: boolean): void;
  saved?(result: SaveResult, auto: boolean): void;
  /** `document`: what was to be stored; null when it couldn't even be read. */
  failed(failure: unknown, document: OpenDocument | null, auto: boolean): void;
}

/** What an editor or a studio hands in of the document that it has open. */
export interface WorkContent {
  /** The document's id in the library; null while none is open. */
  id(): string | null;
  name(): string;
  /** Whoever changes the document raises this flag. */
  readonly unsaved: WritableSignal<boolean>;
  /** Differs after every change. */
  version(): unknown;
  /** The whole document as it is now. */
  document(): OpenDocument;
  /** The same for a recovery copy, where that is read in another way; the very same record while nothing has changed. */
  copy?(): OpenDocument;
  /** How often recovery copies are kept, in milliseconds. */
  copyEvery: number;
  /** Brings to an end what the person is making, before the document is put away or asked about. */
  finish?(): void;
  /** Waits for changes that are on their way; `auto`: nobody asked, so what comes later may be saved later. */
  whenStill?(auto?: boolean): Promise<void>;
  /**
   * Settles when what it shows of other documents is drawn as those are now; false when it was put away before that. Only who
   * makes something of it waits for that.
   */
  whenCurrent?(): Promise<boolean>;
  /** Whether changes are saved by themselves. */
  savesItself(): boolean;
}
