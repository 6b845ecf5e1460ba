// Answers in place of a person's, for runs and tests that nobody watches.
import fs from 'node:fs';
import path from 'node:path';
import type { Desktop, Question } from '@vantelle/desktop';
import type { Questions } from '../base/questions.ts';

/** What is chosen in dialogs; it may change while the run goes on. */
export interface Choices {
  /** Everything that is saved goes there. */
  folder: string;
  /** Files to add. A dialog finds those of its kinds. */
  files: string[];
}

/** Lets dialogs for files answer at once, without showing anything. */
export function answerDialogs(
  { dialogs }: Pick<Desktop, 'dialogs'>,
  folder: string,
  ...files: string[]
): Choices {
  const choices: Choices = { folder, files };
  const place = (): string => {
    fs.mkdirSync(choices.folder, { recursive: true });
    return choices.folder;
  };
  Object.assign(dialogs, {
    async openFiles({ several, filters = [] }) {
      const kinds = new Set(filters.flatMap(({ extensions }) => extensions.map((kind) => `.${kind}`)));
      const found = choices.files.filter((file) => kinds.has(path.extname(file).toLowerCase()));
      return found.length ? found.slice(0, several ? undefined : 1) : null;
    },
    openFolder: async () => place(),
    saveFile: async ({ fileName }) => path.join(place(), fileName.replace(/[^A-Za-z0-9_.-]+/g, '_')),
  } satisfies Partial<Desktop['dialogs']>);
  return choices;
}

type Ask = Questions['askInApp'];

const nobody: Ask = async ({ message }) => {
  throw new Error(`Nobody answers “${message}”.`);
};

/** Answers questions that have a button with such a label by pressing it, and leaves the others to somebody else. */
export const pressing =
  (label: RegExp, others: Ask = nobody): Ask =>
  async (question: Question) => {
    const response = question.buttons?.findIndex((button) => label.test(button)) ?? -1;
    return response < 0 ? others(question) : { response };
  };
