/*
 * Shows file choosers and question boxes by composing a short AppleScript and running it with
 * osascript. Both methods share one runner, which gives back the printed lines, or an empty list
 * when the script fails, as it does on cancelling. Scripts and calls must agree on the order of
 * the arguments: the first three have fixed places, and a list of any length starts at item 4.
 */
import path from 'node:path';
import type { SystemDialogs } from './dialogs.ts';
import { runProgram } from './run-program.ts';

/** The values travel as arguments, so nothing in them can be read as script. */
const script = async (lines: string[], args: string[]): Promise<string[]> => {
  // Each script line needs its own -e; the arguments after the last pair arrive in the handler as
  // "given".
  const program = ['on run given', ...lines, 'end run'].flatMap((line) => ['-e', line]);
  const { code, output } = await runProgram('osascript', [...program, ...args]);
  return code === 0 ? output.split('\n').filter(Boolean) : [];
};

const CHOOSE = {
  open: 'choose file with prompt (item 1 of given) default location POSIX file (item 2 of given)',
  save: 'choose file name with prompt (item 1 of given) default location POSIX file (item 2 of given) default name (item 3 of given)',
  folder: 'choose folder with prompt (item 1 of given) default location POSIX file (item 2 of given)',
};

/** Dialogs of the system's own scripting language. */
export const macDialogs: SystemDialogs = {
  choose({ kind, title, folder, fileName = '', filters }) {
    const extensions = filters.flatMap((filter) => filter.extensions);
    const isOpen = kind === 'open' || kind === 'open-several';
    // With no extensions there is no item 4, and asking for it would end the script with an error,
    // so the clause is left out.
    const ofType = isOpen && extensions.length > 0 ? ' of type (items 4 thru -1 of given)' : '';
    const several = kind === 'open-several' ? ' with multiple selections allowed' : '';
    // The file name is passed even when it is empty or unused, because it keeps the extensions at
    // item 4.
    return script(
      [
        `set chosen to ${CHOOSE[kind === 'open-several' ? 'open' : kind]}${ofType}${several}`,
        'if class of chosen is not list then set chosen to {chosen}',
        'set answer to ""',
        'repeat with one in chosen',
        'set answer to answer & POSIX path of one & linefeed',
        'end repeat',
        'return answer',
      ],
      [title, path.resolve(folder), fileName, ...extensions],
    );
  },
  async ask({ title, text, buttons, defaultId, cancelId }) {
    const labels = '(items 4 thru -1 of given)';
    // A box of the system holds three buttons; more of them stand in a list.
    const question =
      buttons.length <= 3
        ? `return button returned of (display dialog (item 2 of given) with title (item 1 of given) buttons ${labels} default button (item 3 of given))`
        : `return item 1 of (choose from list ${labels} with title (item 1 of given) with prompt (item 2 of given) default items {item 3 of given})`;
    const [pressed] = await script([question], [title, text, buttons[defaultId]!, ...buttons]);
    // Nothing printed leaves "pressed" undefined, which is found at -1 and so counts as
    // cancelling. Labels identify the buttons: of two equal ones, the first is reported.
    const id = buttons.indexOf(pressed!);
    return id >= 0 ? id : cancelId;
  },
};
