import { createAtProvider, type Created } from './create-at-provider.ts';
import { publishAtProvider, type Published } from './publish-at-provider.ts';
import type { RunnerOptions } from './runner-work.ts';

const DEFAULTS: Omit<RunnerOptions, 'store' | 'provider' | 'hasDesign'> = {
  prepareArtwork: async ({ artwork }) =>
    artwork.map(({ position, designId }) => ({ position, imageId: `local-${designId}` })),
  sleep: (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds)),
  attempts: 3,
  pollEvery: 5000,
  pollLimit: 60,
};

/**
 * Makes products at their provider and publishes them there. Whatever is repeated, lost or interrupted, each is made once:
 * what is under way is written down before it is sent.
 */
export class ProductRunner {
  readonly #options: RunnerOptions;
  readonly #running = new Map<string, Promise<unknown>>();

  constructor(options: Pick<RunnerOptions, 'store' | 'provider' | 'hasDesign'> & Partial<RunnerOptions>) {
    this.#options = { ...DEFAULTS, ...options };
  }

  /** Makes a product at its provider, in the shop that is named or was used before. */
  createAtProvider(id: string, { shopId }: { shopId?: string } = {}): Promise<Created> {
    return this.#once(`create:${id}`, () => createAtProvider(this.#options, id, shopId));
  }

  /** Lets the provider publish what it has made, and follows it until it is listed or one call has looked long enough. */
  publish(id: string, { pollLimit = this.#options.pollLimit } = {}): Promise<Published> {
    return this.#once(`publish:${id}`, () => publishAtProvider({ ...this.#options, pollLimit }, id));
  }

  /** Whoever asks for work that is under way gets its result. */
  #once<Result>(key: string, work: () => Promise<Result>): Promise<Result> {
    const running = this.#running.get(key) ?? work().finally(() => this.#running.delete(key));
    this.#running.set(key, running);
    return running as Promise<Result>;
  }
}
