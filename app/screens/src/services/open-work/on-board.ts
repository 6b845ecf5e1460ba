import { Injectable } from '@angular/core';
import type { PageContent } from './page-edits.ts';

/** The page on the board, as those use it who know nothing of canvases. */
export interface BoardPage {
  /** Another number after each step. */
  historyStep(): number;
  /** The page as it is now, typing and all; null while none is open. */
  serialisePage(): PageContent | null;
  /** The page as the last step left it. */
  lastPage(): PageContent | null;
  /** Waits for a file and uses it, unless another page has come by then. */
  whenHere<Value, Result>(wait: Promise<Value>, use: (value: Value) => Result): Promise<Result | undefined>;
}

/** Where the canvas bridge puts the board's page, so that screens which only look at it load without the bridge. */
@Injectable({ providedIn: 'root' })
export class OnBoard {
  page: BoardPage | null = null;
}
