/*
 * Checks the parts of the chat that work on files, with no assistant program running: the saved
 * history, attached pictures, the search for programs and the rule for which pictures may be used.
 * Each test calls the real code on a temporary folder of its own, so no state passes from one to
 * the next.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { ChatLine } from '@vantelle/host-bridge';
import { expect, onTestFinished, test } from 'vitest';
import { saveAttachments } from './attachments.ts';
import { ChatPictures } from './chat-pictures.ts';
import { findPrograms } from './find-program.ts';
import { ChatHistory } from './history.ts';

/**
 * Must be called while a test runs, since `onTestFinished` ties the removal to the current test.
 */
function tempFolder(): string {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'chat-test-'));
  onTestFinished(() => fs.rmSync(folder, { recursive: true }));
  return folder;
}

const MEBIBYTE = 1024 * 1024;
const note = (text: string): ChatLine => ({ kind: 'note', text });

test('a chat keeps its newest lines, and each part of it by itself', () => {
  const folder = tempFolder();
  const history = new ChatHistory(path.join(folder, 'chats'));
  const empty = { threadId: null, lines: [], pictures: [] };
  expect(history.read('card')).toEqual(empty);
  history.write('card', { threadId: 'thread' });
  // The 5 is no record and is dropped before the newest 300 are taken. Of the 320 notes 20 to 319
  // stay; cutting first would spend one of the 300 places on the 5.
  history.write('card', {
    lines: [...Array.from({ length: 320 }, (_, index) => note(`${index}`)), 5 as never],
  });
  const { threadId, lines } = history.read('card');
  expect(threadId).toBe('thread');
  expect([lines.length, lines[0], lines.at(-1)]).toEqual([300, note('20'), note('319')]);

  const large = Array.from({ length: 4 }, (_, index) => note(`${index}`.repeat(2 * MEBIBYTE)));
  // The dots and the slash are stripped from the id, so this writes the same `card.json` as
  // before, inside `chats`.
  history.write('../card', { lines: large });
  expect(history.read('../card').lines).toEqual(large.slice(2));
  expect(fs.readdirSync(folder)).toEqual(['chats']);
  history.remove('card');
  expect(history.read('card')).toEqual(empty);
});

const picture = (type: string, bytes: string | Buffer = 'bytes'): string =>
  `data:${type};base64,${Buffer.from(bytes).toString('base64')}`;

test('attached pictures become files, and those of earlier days go', () => {
  const folder = tempFolder();
  // Both files are dated one second into 1970. Age alone doesn't remove a file: its name must look
  // like one that the chat gave.
  for (const name of ['chat-1-1.png', 'keep-me.png']) {
    fs.writeFileSync(path.join(folder, name), '');
    fs.utimesSync(path.join(folder, name), 1, 1);
  }
  const files = saveAttachments([picture('image/png', 'one'), picture('image/jpeg', 'two')], folder, 1e12);
  expect(files.map((file) => path.relative(folder, file))).toEqual([
    'chat-1000000000000-1.png',
    'chat-1000000000000-2.jpg',
  ]);
  expect(files.map((file) => fs.readFileSync(file, 'utf8'))).toEqual(['one', 'two']);
  expect(fs.readdirSync(folder).toSorted()).toEqual([
    ...files.map((file) => path.basename(file)),
    'keep-me.png',
  ]);
});

// The picture that is too big, by one byte, comes second, so a good first one must not be left on
// disk either.
test.each([
  [[picture('text/html')], 'Only PNG'],
  [['https://example.com/a.png'], 'Only PNG'],
  [[picture('image/png', '')], 'empty'],
  [[picture('image/png'), picture('image/png', Buffer.alloc(10 * MEBIBYTE + 1))], 'too big'],
  [Array.from({ length: 5 }, () => picture('image/png')), 'up to 4'],
])('what can’t be attached leaves nothing behind', (pictures, message) => {
  const folder = path.join(tempFolder(), 'attached');
  expect(() => saveAttachments(pictures, folder)).toThrow(message);
  expect(fs.existsSync(folder)).toBe(false);
});

test('the person’s own programs go before the installed one, the newest first', () => {
  const home = tempFolder();
  const place = (folder: string, name = 'codex', mode = 0o755): string => {
    const file = path.join(home, folder, name);
    fs.mkdirSync(path.dirname(file), { recursive: true });
    fs.writeFileSync(file, '', { mode });
    return file;
  };
  const named = place('named', 'assistant');
  const onPath = place('path');
  // 20.10 is newer than 20.9, but a plain text sort would put it behind. The search compares the
  // digits as numbers.
  const old = place('.nvm/versions/node/v20.9.0/bin');
  const young = place('.nvm/versions/node/v20.10.0/bin');
  const local = place('.local/bin');
  const installed = place('installed');
  // Its folder comes first in `PATH`, yet the file lacks the right to run and must be passed over.
  place('closed', 'codex', 0o644);
  const PATH = [path.join(home, 'closed'), path.join(home, 'path')].join(path.delimiter);
  const environment = { PELLU_CODEX_PATH: named, PATH };
  const found = findPrograms({ environment, home, installed, platform: 'linux' });
  // The search also looks in fixed system folders, where this computer may have a program of its
  // own.
  expect(found.filter((file) => file.startsWith(home))).toEqual([
    named,
    onPath,
    young,
    old,
    local,
    installed,
  ]);

  // The `;` in front gives an empty folder name, which must be dropped, or it would mean the
  // current folder.
  const exe = place('windows', 'codex.exe');
  const windows = { environment: { Path: `;${path.dirname(exe)}` }, home, installed: null };
  expect(findPrograms({ ...windows, platform: 'win32' })).toEqual([exe]);
});

test('the chat may use the pictures in its folders, and asks for none by a path that names another computer', () => {
  const work = tempFolder();
  const pictures = new ChatPictures({ home: work, work });
  const file = path.join(work, 'made.png');
  fs.writeFileSync(file, '');
  // On Linux and macOS the form with two slashes resolves to the same file, so only the check made
  // before resolving refuses it.
  expect([file, `/${file}`, `\\\\${file}`].map((each) => pictures.mayUse(each))).toEqual([
    true,
    false,
    false,
  ]);
});
