import { record, text, type UnknownRecord } from '@vantelle/design-format';
import { INSTRUCTIONS } from './instructions.ts';
import type { ProgramLink } from './program-link.ts';

/** Some versions of the program know no such wish; they take a conversation up without it. */
const WITHOUT_ITS_TURNS = { excludeTurns: true };

/** The program's conversations, one for each design. */
export class Conversations {
  readonly #folder: string;
  readonly #log: (text: string) => void;
  readonly #ids = new Map<string, string>();

  /** The program works in this folder. */
  constructor(folder: string, log: (text: string) => void) {
    this.#folder = folder;
    this.#log = log;
  }

  /** The design's conversation: the one of this run, the one that was kept, or a new one. */
  async get(link: ProgramLink, design: string, saved: string | null): Promise<string> {
    const known = this.#ids.get(design);
    const id = known ?? (saved && (await this.#takeUp(link, saved))) ?? '';
    const threadId = id || (await this.#begin(link));
    this.#ids.set(design, threadId);
    return threadId;
  }

  /** Answers the conversation that the design had. */
  forget(design: string): string | undefined {
    const id = this.#ids.get(design);
    this.#ids.delete(design);
    return id;
  }

  forgetAll = (): void => this.#ids.clear();

  #manner = (): UnknownRecord => ({
    cwd: this.#folder,
    approvalPolicy: 'never',
    sandbox: 'read-only',
    developerInstructions: INSTRUCTIONS,
  });

  async #begin(link: ProgramLink): Promise<string> {
    const asked = { ...this.#manner(), serviceName: 'vantelle', ephemeral: false };
    const { thread } = await link.request('thread/start', asked);
    const id = text(record(thread).id);
    if (!id) throw new Error('ChatGPT could not start a chat.');
    return id;
  }

  /** Empty when the program no longer has the conversation. */
  async #takeUp(link: ProgramLink, threadId: string): Promise<string> {
    const asked = { threadId, ...this.#manner() };
    try {
      const { thread } = await link
        .request('thread/resume', { ...asked, ...WITHOUT_ITS_TURNS })
        .catch((failure: Error) => {
          if (!failure.message.includes('excludeTurns')) throw failure;
          return link.request('thread/resume', asked);
        });
      return text(record(thread).id);
    } catch (failure) {
      this.#log(`could not take up the earlier chat: ${(failure as Error).message}`);
      return '';
    }
  }
}
