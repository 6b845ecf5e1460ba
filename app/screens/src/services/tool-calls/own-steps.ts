import { Injectable } from '@angular/core';
import type { ToolCall } from '@vantelle/host-bridge';

interface OwnStep {
  session: string;
  /** What the document was like right after the step. */
  after: unknown;
  did: string;
}

/** So many steps can be taken back. */
const MOST = 100;

/** What assistants have changed. Each takes back only its own steps, and only while nothing else has come after them. */
@Injectable({ providedIn: 'root' })
export class OwnSteps {
  #steps: readonly OwnStep[] = [];

  note({ session }: ToolCall, after: unknown, did: string): void {
    this.#steps = [...this.#steps, { session, after, did }].slice(-MOST);
  }

  /** What the step did that an assistant can take back now; refuses where the last one isn't its own. */
  last({ session }: ToolCall, now: unknown): string {
    const step = this.#steps.findLast((one) => one.after === now && one.session === session);
    if (step) return step.did;
    throw new Error('The last change here isn’t yours, so it stays. Ask the person to take it back.');
  }
}
