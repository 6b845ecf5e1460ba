import { Injectable, signal } from '@angular/core';

/** A video that is looked at before it is exported. */
export interface PreviewRequest {
  /** False when it is exported without its music. */
  audio: boolean;
  /** Holds the last page until the music ends. */
  wholeSong: boolean;
  /** Exports it. */
  go(): void;
}

/** The open design as a video, over the editor. */
@Injectable({ providedIn: 'root' })
export class PreviewState {
  readonly #shown = signal<{ request: PreviewRequest | null } | null>(null);

  readonly open = (): boolean => this.#shown() !== null;
  /** Null while somebody just watches. */
  readonly request = (): PreviewRequest | null => this.#shown()?.request ?? null;

  justWatch(): void {
    this.#shown.set({ request: null });
  }

  /** Shows the video as the step before its export. */
  askFirst(request: PreviewRequest): void {
    this.#shown.set({ request });
  }

  close(): void {
    this.#shown.set(null);
  }
}
