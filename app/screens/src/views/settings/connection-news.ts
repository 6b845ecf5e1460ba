import { signal } from '@angular/core';
import { ipcMessage, refused, type OrRefusal } from '@vantelle/host-bridge';

/** What came of the last question to a service, and whether one is on its way. */
export class ConnectionNews {
  readonly #isBusy = signal(false);
  readonly #news = signal({ text: '', isGood: true });
  readonly isBusy = this.#isBusy.asReadonly();
  readonly current = this.#news.asReadonly();

  say(text: string, isGood: boolean): void {
    this.#news.set({ text, isGood });
  }

  /** The answer; undefined after a refusal or a failure, whose sentence is told. */
  async read<Answer>(asking: Promise<OrRefusal<Answer>> | undefined): Promise<Answer | undefined> {
    try {
      const answer = await asking;
      if (!refused(answer)) return answer as Answer | undefined;
      this.say(answer.error.message, false);
    } catch (failure) {
      this.say(ipcMessage(failure), false);
    }
    return undefined;
  }

  /** Changes something, one change at a time, and tells what came of it. */
  async change<Answer>(
    ask: () => Promise<OrRefusal<Answer>> | undefined,
    said: string,
  ): Promise<Answer | undefined> {
    if (this.#isBusy()) return undefined;
    this.#isBusy.set(true);
    this.say('', true);
    const answer = await this.read(ask());
    this.#isBusy.set(false);
    if (answer !== undefined) this.say(said, true);
    return answer;
  }
}
