import { inject, Injectable, signal } from '@angular/core';
import type { ModelPack } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../host/platform.ts';

/** The models that people can add to the application. An install goes on whatever is shown meanwhile. */
@Injectable({ providedIn: 'root' })
export class ModelPacks {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly available = !!this.#platform.modelPacks;
  readonly packs = signal<readonly ModelPack[]>([]);
  /** By the packs' ids, here and below. */
  readonly busy = signal<Readonly<Record<string, boolean>>>({});
  readonly errors = signal<Readonly<Record<string, string>>>({});

  constructor() {
    void this.refresh();
  }

  readonly pack = (id: string): ModelPack | undefined => this.packs().find((one) => one.id === id);
  readonly installed = (id: string): boolean => this.pack(id)?.installed ?? false;

  async refresh(): Promise<void> {
    if (this.#platform.modelPacks) this.packs.set(await this.#platform.modelPacks());
  }

  async install(id: string): Promise<void> {
    const { installModelPack } = this.#platform;
    if (!installModelPack || this.busy()[id]) return;
    this.busy.update((busy) => ({ ...busy, [id]: true }));
    await this.#run(id, installModelPack);
    this.busy.update((busy) => ({ ...busy, [id]: false }));
    await this.refresh();
  }

  async remove(id: string): Promise<void> {
    const { removeModelPack } = this.#platform;
    if (!removeModelPack) return;
    await this.#run(id, removeModelPack);
    await this.refresh();
  }

  async #run(id: string, work: (id: string) => Promise<{ ok: true } | { error: string }>): Promise<void> {
    this.#note(id, '');
    const answer = await work(id).catch((failure: Error) => ({ error: failure.message }));
    if ('error' in answer) this.#note(id, answer.error);
  }

  #note(id: string, error: string): void {
    this.errors.update((errors) => ({ ...errors, [id]: error }));
  }
}
