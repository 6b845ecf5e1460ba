import fs from 'node:fs';
import type { ProgramLink } from './program-link.ts';

/** Tells a program from a later version in the same place. */
const stampOf = (program: string): string =>
  `${program} ${fs.statSync(program, { throwIfNoEntry: false })?.mtimeMs}`;

/** The assistant's programs on this computer, less those that have shown that they can't work on designs. */
export class Programs {
  readonly #find: () => string[];
  readonly #ruledOut = new Set<string>();

  /** `find` answers the best one first. */
  constructor(find: () => string[]) {
    this.#find = find;
  }

  usable = (): string[] => this.#find().filter((program) => !this.#ruledOut.has(stampOf(program)));

  /** Whether there are programs, none of which can be used. */
  onlyOld = (): boolean => this.usable().length === 0 && this.#find().length > 0;

  ruleOut = (program: string): void => void this.#ruledOut.add(stampOf(program));

  /** Starts the first one that answers. */
  async startOne(start: (program: string) => Promise<ProgramLink>): Promise<ProgramLink> {
    let reason = new Error(
      this.onlyOld()
        ? 'The Codex on this computer is too old for this chat.'
        : 'Codex is not set up on this computer yet.',
    );
    for (const program of this.usable()) {
      try {
        return await start(program);
      } catch (failure) {
        reason = failure as Error;
      }
    }
    throw reason;
  }
}
