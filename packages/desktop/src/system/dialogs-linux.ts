import path from 'node:path';
import { DesktopError } from '../desktop-error.ts';
import type { Box, Chooser, SystemDialogs } from './dialogs.ts';
import { runProgram, type ProgramResult } from './run-program.ts';

/** A program that shows dialogs: how it is asked, and which button its end stands for. */
interface Helper {
  program: string;
  chooser(chooser: Chooser): string[];
  question(box: Box): string[];
  answer(box: Box, result: ProgramResult): number;
}

/** A folder ends in a separator, or the dialog would take it for a file. */
const startOf = ({ folder, fileName = '' }: Chooser): string => path.join(folder, '/', fileName);

const patterns = (extensions: string[]): string =>
  extensions.map((extension) => `*.${extension.toLowerCase()} *.${extension.toUpperCase()}`).join(' ');

const ZENITY_KINDS = {
  open: [],
  'open-several': ['--multiple', '--separator=\n'],
  save: ['--save', '--confirm-overwrite'],
  folder: ['--directory'],
};

/** Its main button is the one that isn't for cancelling: the closed window already stands for that. */
const mainButton = ({ buttons, defaultId, cancelId }: Box): number =>
  defaultId === cancelId ? (cancelId + 1) % buttons.length : defaultId;

const zenity: Helper = {
  program: 'zenity',
  chooser: (chooser) => [
    '--file-selection',
    `--title=${chooser.title}`,
    `--filename=${startOf(chooser)}`,
    ...ZENITY_KINDS[chooser.kind],
    ...chooser.filters.map(
      ({ name, extensions }) => `--file-filter=${name.replaceAll('|', ' ')} | ${patterns(extensions)}`,
    ),
  ],
  question(box) {
    const { title, text, buttons, defaultId, cancelId } = box;
    const common = [`--title=${title}`, `--text=${text}`, '--no-markup', '--width=420'];
    if (buttons.length === 1) return ['--info', `--ok-label=${buttons[0]}`, ...common];
    const main = mainButton(box);
    const others = buttons.filter((_, id) => id !== main && id !== cancelId);
    return [
      '--question',
      `--ok-label=${buttons[main]}`,
      `--cancel-label=${buttons[cancelId]}`,
      ...(defaultId === cancelId ? ['--default-cancel'] : []),
      ...others.map((label) => `--extra-button=${label}`),
      ...common,
    ];
  },
  answer(box, { code, output }) {
    if (code === 0) return mainButton(box);
    const named = box.buttons.indexOf(output.trim());
    return named >= 0 ? named : box.cancelId;
  },
};

const KDIALOG_KINDS = {
  open: ['--getopenfilename'],
  'open-several': ['--multiple', '--separate-output', '--getopenfilename'],
  save: ['--getsavefilename'],
  folder: ['--getexistingdirectory'],
};

/** Its exit codes say "yes", "no" and "cancel"; the closed window stands for the last of them. */
const kdialogOrder = ({ buttons, cancelId }: Box): number[] => [
  ...buttons.keys().filter((id) => id !== cancelId),
  cancelId,
];

const kdialog: Helper = {
  program: 'kdialog',
  chooser: (chooser) => [
    '--title',
    chooser.title,
    ...KDIALOG_KINDS[chooser.kind],
    startOf(chooser),
    ...(chooser.filters.length > 0
      ? [chooser.filters.map(({ name, extensions }) => `${name} (${patterns(extensions)})`).join('\n')]
      : []),
  ],
  question(box) {
    const labels = kdialogOrder(box).map((id) => box.buttons[id]!);
    const kinds = ['--msgbox', '--yesno', '--yesnocancel'];
    const names = labels.length === 1 ? ['--ok-label'] : ['--yes-label', '--no-label', '--cancel-label'];
    return [
      '--title',
      box.title,
      kinds[labels.length - 1] ?? '--yesnocancel',
      box.text,
      ...labels.slice(0, 3).flatMap((label, id) => [names[id]!, label]),
    ];
  },
  answer: (box, { code }) => kdialogOrder(box)[code ?? -1] ?? box.cancelId,
};

/** The person has just used our window, so it is the active one. */
async function overActiveWindow(): Promise<string[]> {
  const { output } = await runProgram('xprop', ['-root', '_NET_ACTIVE_WINDOW']);
  const window = Number(/0x[1-9a-f][0-9a-f]*/.exec(output)?.[0]);
  return window ? [`--attach=${window}`] : [];
}

/** Each desktop brings one of the two programs. */
async function show(args: (helper: Helper) => string[]): Promise<{ helper: Helper; result: ProgramResult }> {
  for (const helper of [zenity, kdialog]) {
    const over = await overActiveWindow();
    let result = await runProgram(helper.program, [...args(helper), ...over]);
    // 0 to 2 are the person's answers; anything else means that no dialog was shown. Some versions can't be attached.
    if (result.code && result.code > 2 && over.length > 0)
      result = await runProgram(helper.program, args(helper));
    if (result.code === undefined) continue;
    if (result.code <= 2) return { helper, result };
    if (result.code > 128) throw new DesktopError('no-dialogs', 'The dialog ended by itself. Try again.');
    throw new DesktopError('no-dialogs', `No dialog could be shown. ${result.errors}`.trim());
  }
  throw new DesktopError(
    'no-dialogs',
    'Choosing files needs the program zenity or kdialog, and neither is installed. Install zenity and try again.',
  );
}

export const linuxDialogs: SystemDialogs = {
  async choose(chooser) {
    const { result } = await show((helper) => helper.chooser(chooser));
    return result.code === 0 ? result.output.split('\n').filter(Boolean) : [];
  },
  async ask(box) {
    const { helper, result } = await show((one) => one.question(box));
    return helper.answer(box, result);
  },
};
