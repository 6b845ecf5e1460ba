import path from 'node:path';
import type { HostContext } from '../../base/context.ts';

/** What the person says of a folder: nothing while they are being asked. */
export type Permission = 'given' | 'refused' | 'asked';

/** How long a call waits for the person. They may be at something else. */
const WAIT_MS = 10_000;

/**
 * The folders whose pictures assistants may use in this run. What stands on a page can be seen by an assistant and the
 * service behind it, and words in a stranger's design may make one ask for any picture of the computer.
 */
export class PictureFolders {
  readonly #host: Pick<HostContext, 'desktop' | 'questions'>;
  readonly #answers = new Map<string, Promise<boolean>>();
  readonly #refused = new Set<string>();

  constructor(host: Pick<HostContext, 'desktop' | 'questions'>) {
    this.#host = host;
  }

  /** The folders whose pictures the person doesn't let assistants use. */
  get refused(): string[] {
    return [...this.#refused];
  }

  /** Takes all refusals back: the person is asked again. */
  askAgain(): void {
    for (const folder of this.#refused) this.#answers.delete(folder);
    this.#refused.clear();
  }

  /** Whether an assistant may use a file, by its real place. The person is asked once for each folder. */
  async mayUse(file: string, client: string, waitMs = WAIT_MS): Promise<Permission> {
    if (this.#host.desktop.wasChosen(file)) return 'given';
    const folder = path.dirname(file);
    const answer = this.#answers.get(folder) ?? this.#ask(folder, path.basename(file), client);
    this.#answers.set(folder, answer);
    const late = Promise.withResolvers<Permission>();
    const timer = setTimeout(() => late.resolve('asked'), waitMs);
    const said = answer.then((isGiven): Permission => (isGiven ? 'given' : 'refused'));
    return Promise.race([said, late.promise]).finally(() => clearTimeout(timer));
  }

  async #ask(folder: string, name: string, client: string): Promise<boolean> {
    const { response } = await this.#host.questions.askInApp({
      type: 'question',
      title: 'Pictures for an assistant',
      message: `Let assistants use the pictures in “${folder}”?`,
      detail: `${client || 'An assistant'} asks for “${name}”. It can look at every picture that it puts on a page. Allow it if you asked for a picture from there, or if the assistant has just made one. This holds until you close Vantelle.`,
      buttons: ["Don't allow", 'Allow this folder'],
      defaultId: 0,
      cancelId: 0,
      isQuiet: true,
    });
    if (response !== 1) this.#refused.add(folder);
    return response === 1;
  }
}
