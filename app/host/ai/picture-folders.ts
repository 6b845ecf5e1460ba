import path from 'node:path';
import type { HostContext } from '../../base/context.ts';

/**
 * The folders whose pictures assistants may use in this run. What stands on a page can be seen by an assistant and the
 * service behind it, and words in a stranger's design may make one ask for any picture of the computer.
 */
export class PictureFolders {
  readonly #host: Pick<HostContext, 'desktop' | 'questions'>;
  readonly #answers = new Map<string, Promise<boolean>>();

  constructor(host: Pick<HostContext, 'desktop' | 'questions'>) {
    this.#host = host;
  }

  /** Whether an assistant may use a file, by its real place. The person is asked once for each folder. */
  async mayUse(file: string, client: string): Promise<boolean> {
    if (this.#host.desktop.wasChosen(file)) return true;
    const folder = path.dirname(file);
    const answer = this.#answers.get(folder) ?? this.#ask(folder, path.basename(file), client);
    this.#answers.set(folder, answer);
    return answer;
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
    });
    return response === 1;
  }
}
