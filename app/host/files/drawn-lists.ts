import { tell, type HostContext } from '../../base/context.ts';
import { knownDrawings } from '../drawings/known-drawings.ts';

/** So long a list waits for drawings that nobody has drawn yet. */
const PATIENCE_MS = 1500;
const TELL_MS = 3000;

/** Lists of files that show no drawing before a hidden page has drawn it. */
export class DrawnLists {
  readonly #host: HostContext;
  /** Drawings in the order in which they are drawn: what was listed last is what the person sees. */
  #waiting: string[] = [];
  #drawing: Promise<void> | null = null;
  #isLacking = false;

  constructor(host: HostContext) {
    this.#host = host;
  }

  /** The files that a list may show now. The window hears when there are more. */
  async ready<File extends { hash: string; ext: string }>(files: File[]): Promise<File[]> {
    const { isKnown } = knownDrawings(this.#host);
    const isReady = ({ hash, ext }: File): boolean => ext !== 'svg' || isKnown(hash);
    const missing = files.filter((file) => !isReady(file));
    if (!missing.length) return files;
    this.#waiting = [...new Set([...missing.map(({ hash }) => hash), ...this.#waiting])];
    this.#drawing ??= this.#draw().finally(() => (this.#drawing = null));
    await orSoon(this.#drawing);
    const ready = files.filter(isReady);
    this.#isLacking ||= ready.length < files.length;
    return ready;
  }

  async #draw(): Promise<void> {
    let told = performance.now();
    for (let hash = this.#waiting.shift(); hash; hash = this.#waiting.shift()) {
      await knownDrawings(this.#host).know(hash);
      if (this.#host.vault.isClosed) return;
      const isTime = !this.#waiting.length || performance.now() - told > TELL_MS;
      if (!this.#isLacking || !isTime) continue;
      told = performance.now();
      this.#isLacking = false;
      tell(this.#host, 'files:changed', null);
    }
  }
}

/** Waits for something, but only for a moment. */
async function orSoon(coming: Promise<void>): Promise<void> {
  const moment = Promise.withResolvers<void>();
  const timer = setTimeout(moment.resolve, PATIENCE_MS);
  await Promise.race([coming, moment.promise]);
  clearTimeout(timer);
}
