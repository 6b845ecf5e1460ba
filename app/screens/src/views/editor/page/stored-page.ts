import { inject, Injectable } from '@angular/core';
import type { SceneRecord } from '@vantelle/canvas-engine/canvas-helper';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { isSameContent, type PageContent } from '../../../services/open-work/page-edits.ts';
import { BoardCanvas } from './board-canvas.ts';
import { contentSince } from './page-content.ts';
import { TryOuts } from './try-outs.ts';

/** The page on the board as the design stores it. */
@Injectable({ providedIn: 'root' })
export class StoredPage {
  readonly #store = inject(DesignStore);
  readonly #board = inject(BoardCanvas);
  readonly #tryOuts = inject(TryOuts);
  /** Lists of elements as the canvas writes them: they come back as they are. */
  readonly #written = new WeakSet<object>();

  /** The open page as it is now, without what is only shown for trying; null while no page stands on the board whole. */
  now(): PageContent | null {
    // What undo is putting on the board is the open page already.
    if (this.#board.isReloading) return this.last();
    if (!this.#board.shownPage) return null;
    return this.#tryOuts.without(() => this.read(this.#board.canvas!.toObject()));
  }

  /** The open page as it was after its last step. */
  last(): PageContent | null {
    return this.#board.isDrawn ? this.#store.page() : null;
  }

  /** What lies behind the elements on the board, without a look at them; null while no page stands there whole. */
  background(): Pick<PageContent, 'background' | 'backgroundImage'> | null {
    const { canvas, shownPage } = this.#board;
    if (!canvas || !shownPage) return null;
    const { backgroundColor, backgroundImage } = canvas;
    return {
      background: typeof backgroundColor === 'string' ? backgroundColor : null,
      backgroundImage: (backgroundImage?.toObject() ?? null) as PageContent['backgroundImage'],
    };
  }

  /** Lays the page on the board over the stored one. */
  fold(page = this.now()): void {
    if (page && !isSameContent(page, this.#store.page()!)) this.#store.replaceCurrentPage(page);
  }

  /** What a canvas has written. */
  read(scene: object): PageContent {
    const content = contentSince(this.#store.page()!, scene as SceneRecord);
    this.#written.add(content.elements);
    return content;
  }

  /** Whether the canvas has written these elements, and not the design in words of its own. */
  isAsWritten({ elements }: PageContent): boolean {
    return this.#written.has(elements);
  }
}
