import type { ExportProgress } from '@vantelle/host-bridge';

/** What a download that takes long hears and tells. */
export interface Run {
  /** Aborted when the person stops it. */
  signal: AbortSignal;
  /** Tells the editor how much is done, from 0 to 1. */
  progress(share: number): void;
}

type Listener = (progress: ExportProgress | null) => void;

/** The download that is being made: the editor shows how far it is, and lets people stop it. */
export class RunningDownload {
  readonly #listeners = new Set<Listener>();
  #stopper = new AbortController();

  hear(listener: Listener): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }

  stop(): void {
    this.#stopper.abort();
  }

  /** Answers null when the person stops it. */
  async run<Result>(work: (run: Run) => Promise<Result>): Promise<Result | null> {
    const { signal } = (this.#stopper = new AbortController());
    const stopped = new Promise<null>((resolve) => signal.addEventListener('abort', () => resolve(null)));
    this.#tell({ share: 0 }); // it can be stopped from now on, also while it waits for files
    try {
      return await Promise.race([
        work({ signal, progress: (share) => signal.aborted || this.#tell({ share }) }),
        stopped,
      ]);
    } catch (failure) {
      if (signal.aborted) return null;
      throw failure;
    } finally {
      this.#tell(null);
    }
  }

  #tell(progress: ExportProgress | null): void {
    for (const listener of this.#listeners) listener(progress);
  }
}
