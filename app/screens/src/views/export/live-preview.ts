import { effect, linkedSignal, signal, untracked } from '@angular/core';
import { ipcMessage, type PdfPreview, type PdfPreviewOptions } from '@vantelle/host-bridge';
import type { PreviewPdf } from './export-request.ts';

/** How long the choices rest before the sheet is drawn afresh. */
const REST_MS = 180;

interface Outcome {
  shown: PdfPreview | null;
  error: string | null;
}

const NOTHING: Outcome = { shown: null, error: null };

const outcomeOf = async (draw: PreviewPdf, options: PdfPreviewOptions): Promise<Outcome> => {
  try {
    const answer = await draw(options);
    if (!answer) return NOTHING;
    return 'error' in answer ? { shown: null, error: answer.error } : { shown: answer, error: null };
  } catch (failure) {
    return { shown: null, error: `No preview: ${ipcMessage(failure)}` };
  }
};

/** The picture of a printed sheet. The old one stays until the new one is there, unless it shows another page than this. */
export class LivePreview {
  readonly #outcome;
  readonly #busy = signal(false);

  readonly shown = () => this.#outcome().shown;
  /** Why there is no picture. */
  readonly error = () => this.#outcome().error;
  /** A newer picture is on its way. */
  readonly busy = this.#busy.asReadonly();

  /** `wanted` answers null while nobody looks. Make it while a component is created. */
  constructor(page: () => unknown, wanted: () => { draw: PreviewPdf; options: PdfPreviewOptions } | null) {
    this.#outcome = linkedSignal({ source: page, computation: () => NOTHING });
    effect((onCleanup) => {
      const request = wanted();
      if (!request) return;
      untracked(() => this.#busy.set(true));
      let isNewest = true;
      const timer = setTimeout(async () => {
        const outcome = await outcomeOf(request.draw, request.options);
        if (!isNewest) return;
        this.#outcome.set(outcome);
        this.#busy.set(false);
      }, REST_MS);
      onCleanup(() => {
        isNewest = false;
        clearTimeout(timer);
      });
    });
  }
}
