import { Injectable, signal, type WritableSignal } from '@angular/core';
import type { AttachedPicture } from './attached-pictures.ts';

/** A message that hasn't been sent yet. */
export interface Draft {
  text: string;
  pictures: readonly AttachedPicture[];
}

const EMPTY: Draft = { text: '', pictures: [] };

/** What people were writing about each design: it is there again when they come back. */
@Injectable({ providedIn: 'root' })
export class Drafts {
  readonly #drafts = new Map<string, WritableSignal<Draft>>();

  of(design: string): WritableSignal<Draft> {
    const draft = this.#drafts.get(design) ?? signal(EMPTY);
    this.#drafts.set(design, draft);
    return draft;
  }

  clear = (design: string): void => this.of(design).set(EMPTY);
}
