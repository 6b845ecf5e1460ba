import fs from 'node:fs';
import path from 'node:path';
import type { DialogOptions, Dialogs, Question } from '../types.ts';
import { linuxDialogs } from './dialogs-linux.ts';
import { macDialogs } from './dialogs-mac.ts';
import { windowsDialogs } from './dialogs-windows.ts';

/** One file or folder dialog, as the helper program of each system takes it. */
export interface Chooser {
  kind: 'open' | 'open-several' | 'save' | 'folder';
  title: string;
  button?: string;
  folder: string;
  fileName?: string;
  filters: { name: string; extensions: string[] }[];
}

/** A question with everything decided: one button at least, and indexes that name one. */
export interface Box {
  type: 'info' | 'question' | 'warning';
  title: string;
  text: string;
  buttons: string[];
  defaultId: number;
  cancelId: number;
}

export interface SystemDialogs {
  /** The chosen paths, none when the person cancelled. */
  choose(chooser: Chooser): Promise<string[]>;
  /** The index of the pressed button. */
  ask(box: Box): Promise<number>;
}

const BY_SYSTEM: Partial<Record<NodeJS.Platform, SystemDialogs>> = {
  darwin: macDialogs,
  win32: windowsDialogs,
};

/**
 * The file dialogs and question boxes of the system. Unless a folder is named, a dialog for files opens where the last
 * ones were chosen with its button, such as “Add”, any other in `downloads`.
 */
export function nativeDialogs(name: string, downloads: string): Dialogs {
  const system = BY_SYSTEM[process.platform] ?? linuxDialogs;
  const choose = (
    kind: Chooser['kind'],
    options: DialogOptions & { fileName?: string },
  ): Promise<string[]> => {
    const { title, button, folder = downloads, filters = [], fileName } = options;
    return system.choose({ kind, title, button, folder, filters, fileName });
  };
  /** By the dialogs' buttons. */
  const chosenIn = new Map<string | undefined, string>();
  const lastFolder = (button: string | undefined): string | undefined => {
    const folder = chosenIn.get(button);
    return folder && fs.existsSync(folder) ? folder : undefined;
  };
  const ask = (question: Question): Promise<number> => system.ask(completeBox(name, question));

  return {
    ask,
    async openFiles(options) {
      const { several, button } = options;
      const folder = options.folder ?? lastFolder(button);
      const files = await choose(several ? 'open-several' : 'open', { ...options, folder });
      if (!files[0]) return null;
      chosenIn.set(button, path.dirname(files[0]));
      return files;
    },
    async openFolder(options) {
      return (await choose('folder', options))[0] ?? null;
    },
    async saveFile(options) {
      for (let next = options; ;) {
        const [chosen] = await choose('save', next);
        if (!chosen) return null;
        const file = withExtension(chosen, options.filters);
        if (file === chosen || !fs.existsSync(file) || (await mayReplace(ask, file))) return file;
        next = { ...options, folder: path.dirname(file), fileName: path.basename(file) };
      }
    },
  };
}

/** The dialogs compare the name that was typed with what is on disk, not the one that gets its extension later. */
const mayReplace = async (ask: Dialogs['ask'], file: string): Promise<boolean> =>
  (await ask({
    type: 'warning',
    message: `“${path.basename(file)}” already exists. Do you want to replace it?`,
    buttons: ['Cancel', 'Replace'],
    cancelId: 0,
    defaultId: 0,
  })) === 1;

function withExtension(file: string, filters: DialogOptions['filters'] = []): string {
  const extensions = filters.flatMap((filter) => filter.extensions);
  const own = path.extname(file).slice(1).toLowerCase();
  if (extensions.length === 0 || extensions.some((extension) => extension.toLowerCase() === own)) return file;
  return `${file}.${extensions[0]}`;
}

/** Fills in what a question leaves out. */
export function completeBox(name: string, question: Question): Box {
  const buttons = question.buttons?.length ? question.buttons : ['OK'];
  const index = (value: number | undefined, otherwise: number): number =>
    value !== undefined && value in buttons ? value : otherwise;
  return {
    type: question.type ?? 'info',
    title: question.title || name,
    text: [question.message, question.detail].filter(Boolean).join('\n\n'),
    buttons,
    defaultId: index(question.defaultId, 0),
    cancelId: index(question.cancelId, buttons.length - 1),
  };
}
