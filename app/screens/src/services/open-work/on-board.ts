import { Injectable } from '@angular/core';
import type { PageContent } from './page-edits.ts';

/** The open page, as those read it who know nothing of canvases. */
export interface ReadablePage {
  /** Another number after each step. */
  historyStep(): number;
  /** The page as it is now, typing and all; null while none is open. */
  serialisePage(): PageContent | null;
  /** The page as the last step left it. */
  lastPage(): PageContent | null;
  /** Waits for a file and uses it, unless another page has come by then. */
  whenHere<Value, Result>(wait: Promise<Value>, use: (value: Value) => Result): Promise<Result | undefined>;
}

/** Where the open page puts itself, so that screens which only look at it load without the canvas. */
@Injectable({ providedIn: 'root' })
export class OnBoard {
  page: ReadablePage | null = null;
}
