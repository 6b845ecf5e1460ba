import { Injectable, signal } from '@angular/core';
import { copyText } from '../../controls/words-and-numbers/copy-text.ts';

/** What was copied last, so that its button can say so. */
@Injectable()
export class Copying {
  readonly #copied = signal<string | null>(null);
  readonly copied = this.#copied.asReadonly();
  /** The computer has refused. */
  readonly failed = signal(false);

  /** Puts a text on the clipboard; `key` stands for its button. */
  async copy(text: string, key: string): Promise<void> {
    const isCopied = await copyText(text);
    this.failed.set(!isCopied);
    this.#copied.set(isCopied ? key : null);
  }
}
