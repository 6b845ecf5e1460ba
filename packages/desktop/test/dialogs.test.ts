// Native dialogs, used with real keys; the helper programs differ from desktop to desktop, and one may be missing.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { beforeAll, expect, test, vi } from 'vitest';
import { nativeDialogs } from '../src/system/dialogs.ts';
import { needDisplay, temporaryFolder } from './harness.ts';

let folder: string;
// The tests share this folder. `card.pdf` is the taken name that the last test runs into, and
// `pack` the folder that the first one chooses.
beforeAll(async () => {
  await needDisplay();
  folder = temporaryFolder();
  for (const name of ['one.png', 'two.PNG', 'card.pdf']) fs.writeFileSync(path.join(folder, name), name);
  fs.mkdirSync(path.join(folder, 'pack'));
});

const dialogs = (): ReturnType<typeof nativeDialogs> => nativeDialogs('Vantelle', folder);

/** Waits for the dialog with the title, then types into it. */
async function answer(title: string, keys: string[], text = ''): Promise<void> {
  // `xdotool search` fails while no window matches, so `execFileSync` throws and `waitFor` tries
  // again until the dialog is there.
  const find = (): string => execFileSync('xdotool', ['search', '--onlyvisible', '--name', title]).toString();
  const window = await vi.waitFor(find, { timeout: 20_000, interval: 50 });
  // The search may print several windows, one on each line; the first gets the keys.
  execFileSync('xdotool', ['windowfocus', '--sync', window.trim().split('\n')[0]!]);
  await sleep(300); // the dialog still reads the folder
  // Text goes in before the keys, so that a closing `Return` confirms what was typed.
  if (text) execFileSync('xdotool', ['type', '--delay', '5', text]);
  await sleep(200); // it looks for names that begin so
  if (keys.length > 0) execFileSync('xdotool', ['key', '--delay', '50', ...keys]);
}

test('choosing a file, a folder and nothing', async () => {
  const filters = [{ name: 'Pictures', extensions: ['png'] }];
  // The promise is awaited only after the keys were sent. Awaiting it here would wait for ever, as
  // nobody would answer the dialog.
  const chosen = dialogs().openFiles({ title: 'Add pictures', filters });
  await answer('Add pictures', ['Return'], path.join(folder, 'two.PNG'));
  expect(await chosen).toEqual([path.join(folder, 'two.PNG')]);

  const inside = dialogs().openFolder({ title: 'Choose a place' });
  await answer('Choose a place', ['Return'], path.join(folder, 'pack'));
  expect(await inside).toBe(path.join(folder, 'pack'));

  // A cancelled dialog gives null, not an empty list, even where several files may be chosen.
  const none = dialogs().openFiles({ title: 'Add sounds', several: true });
  await answer('Add sounds', ['Escape']);
  expect(await none).toBeNull();
});

test('saving gives the file its extension', async () => {
  const filters = [{ name: 'PDF', extensions: ['pdf'] }];
  const saved = dialogs().saveFile({ title: 'Export PDF', fileName: 'new.pdf', filters });
  // Two calls, because `answer` types its text before its keys: the first empties the suggested
  // name, the second enters "other" and confirms. The result has to be `other.pdf`, with the
  // extension added.
  await answer('Export PDF', ['ctrl+a', 'BackSpace']);
  await answer('Export PDF', ['Return'], 'other');
  expect(await saved).toBe(path.join(folder, 'other.pdf'));
});

test('questions answer the pressed button, and a closed box cancels', async () => {
  const question = {
    title: 'Reclaim space',
    message: 'Delete <b>3</b> files?',
    buttons: ['Delete', 'Keep', 'Cancel'],
  };
  const pressed = dialogs().ask(question);
  await answer('Reclaim space', ['Return']);
  // The answer is the index of the button: `Return` presses "Delete", which is 0, and closing the
  // box counts as "Cancel", which is 2.
  expect(await pressed).toBe(0);
  const closed = dialogs().ask(question);
  await answer('Reclaim space', ['Escape']);
  expect(await closed).toBe(2);
});

test('without zenity kdialog is asked, and without both a sentence says so', () =>
  withPrograms({}, async () => {
    // The outer call has an empty folder as its whole PATH, so neither program is found. The inner
    // one adds only `kdialog` and afterwards puts the empty folder back.
    await expect(dialogs().openFiles({ title: 'Add' })).rejects.toThrow('Install zenity and try again');
    await withPrograms({ kdialog: `echo '${folder}/one.png'` }, async (asked) => {
      expect(await dialogs().openFiles({ title: 'Add' })).toEqual([`${folder}/one.png`]);
      expect(asked()).toEqual([`--title Add --getopenfilename ${folder}/`]);
    });
  }));

test('a dialog opens where files were last chosen with its button, as long as that folder is there', () => {
  const other = path.join(folder, 'other');
  fs.mkdirSync(other);
  return withPrograms({ zenity: `echo '${other}/one.png'` }, async (asked) => {
    const { openFiles } = dialogs();
    // Both buttons start in `folder`. The script always chooses from `other`, so the second "Add"
    // opens there, while "Import" still has no place of its own.
    for (const button of ['Add', 'Add', 'Import']) await openFiles({ title: button, button });
    fs.rmSync(other, { recursive: true });
    // The place kept for "Add" is gone by now, so the dialog has to fall back to `folder`.
    await openFiles({ title: 'Add', button: 'Add' });
    const places = asked().map((line) => /--filename=(\S+)/.exec(line)![1]);
    expect(places).toEqual([`${folder}/`, `${other}/`, `${folder}/`, `${folder}/`]);
  });
});

test('a name that gets its extension later replaces nothing unasked', () => {
  const filters = [{ name: 'PDF', extensions: ['pdf'] }];
  // The first name is taken, which the person wants to keep; the dialog opens again.
  const zenity = `case "$*" in
    *--question*) exit 1 ;;
    *card.pdf*) echo '${folder}/free' ;;
    *) echo '${folder}/card' ;;
  esac`;
  return withPrograms({ zenity }, async (asked) => {
    // Three calls: the dialog answers "card", which becomes the existing `card.pdf`; the question
    // is declined by exit code 1; the second dialog names `card.pdf` and answers "free". The
    // script tests for `--question` first, because the question names `card.pdf` too.
    const saved = await dialogs().saveFile({ title: 'Export', fileName: 'new', filters: [...filters] });
    expect([saved, asked().length]).toEqual([`${folder}/free.pdf`, 3]);
    expect(asked()[1]).toContain('“card.pdf” already exists');
  });
});

/** Runs with these helper programs and no others; `asked` answers the arguments of each call. */
async function withPrograms(
  programs: Record<string, string>,
  run: (asked: () => string[]) => Promise<void>,
): Promise<void> {
  const place = temporaryFolder();
  const calls = path.join(place, 'calls');
  for (const [name, script] of Object.entries(programs))
    fs.writeFileSync(path.join(place, name), `#!/bin/sh\necho "$@" >> '${calls}'\n${script}\n`, {
      mode: 0o755,
    });
  const { PATH } = process.env;
  // PATH is replaced, not extended, so programs installed on this computer cannot answer. The
  // scripts still run, as they name `/bin/sh` in full and `echo` is built into it.
  process.env.PATH = place;
  try {
    // The file is read at the time of the call and exists only once a program has run, so `asked`
    // throws before that.
    await run(() => fs.readFileSync(calls, 'utf8').trim().split('\n'));
  } finally {
    process.env.PATH = PATH;
  }
}
