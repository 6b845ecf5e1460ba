import { spawn } from 'node:child_process';
import { once } from 'node:events';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { expect, test } from 'vitest';
import { readMenuItems } from './page-menu.ts';
import { answerInstead, isToolRun, vaultFromArgs } from '../start/command-line.ts';
import { Log, logReport } from '../log.ts';
import { outsideLink, SITE } from './outside-link.ts';
import { testHost } from '../test-host.ts';
import { textContextMenu } from './text-menu.ts';

test.each([
  [['--vault=/a', '/b', '--vault=/c'], false, '/a'],
  [['/b'], false, '/b'],
  [['/b'], true, '/user/vault'],
  [['--smoke'], false, '/user/vault'],
  [['vantelle://create?preset=x'], false, '/user/vault'],
  [['vantelle:/../../../../../../tmp/prepared'], false, '/user/vault'],
])('the library of a run with %o (packaged: %s) is %s', (args, packaged, folder) => {
  expect(vaultFromArgs({ args, packaged, userData: '/user' })).toBe(folder);
  expect(isToolRun(args)).toBe(args.includes('--smoke'));
});

test.each([
  [['--help'], 0],
  [['--vualt=/a'], 2],
  [['--vault=/a', '--smoke', '--import=/b', 'vantelle://create'], undefined],
])('a start with %o answers with exit code %s', (args, code) => {
  expect(answerInstead(args)?.code).toBe(code);
});

test('a log moves on at two megabytes and never stops the program', () => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'log-test-'));
  const log = new Log(path.join(folder, 'log'));
  fs.writeFileSync(log.file, 'x'.repeat(2 * 1024 * 1024));
  log.write('LOG', 'still here', 5, { a: 1 });
  expect(fs.existsSync(`${log.file}.1`)).toBe(false);
  const itself: Record<string, unknown> = {};
  itself.itself = itself;
  log.write('LOG', itself);
  log.write('WARN', 'a new file');
  expect(fs.readFileSync(log.file, 'utf8')).toMatch(/^\d{4}-.*Z WARN a new file\n$/);
  expect(fs.readFileSync(`${log.file}.1`, 'utf8')).toMatch(/Z LOG still here 5 \{"a":1\}\n$/);
  const stats = () => {
    throw new Error('damaged');
  };
  const report = logReport(log, { version: '1', engine: 'Chromium 1', library: '/lib', stats }).split('\n');
  expect(report[2]).toBe('library: /lib');
  fs.rmSync(folder, { recursive: true });
});

test('the log report is saved where the person says, and names their own folder "~"', async () => {
  const { desktop, folder, log, vault } = await testHost();
  expect(await desktop.call('log:save')).toBeNull();
  const own = path.join(os.homedir(), 'odd.png');
  log.write('WARN', own, { own }, pathToFileURL(own).href);
  const file = path.join(folder, 'report.txt');
  desktop.dialogAnswers.push(file);
  expect(await desktop.call('log:save')).toBe(file);
  const [, system, library, , ...texts] = fs.readFileSync(file, 'utf8').split('\n');
  expect(system).toMatch(/, Fake 1\.0$/);
  expect(library).toContain(`${path.basename(vault.root)} (designs 0, files 0, 0MB)`);
  const said = /WARN ~[/\\]odd\.png \{"own":"~[/\\]+odd\.png"\} file:\/\/~\/odd\.png$/;
  expect(texts).toEqual(['', '', expect.stringMatching(said), '']);
});

test('an error that nobody caught is noted once, also when nobody reads the console any more', async () => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'log-test-'));
  const file = path.join(folder, 'log');
  const script = `import { startLog } from ${JSON.stringify(path.join(import.meta.dirname, '..', 'log.ts'))};
    startLog(${JSON.stringify(file)}, '1');
    await new Promise((resolve) => process.stdin.once('data', resolve));
    for (let line = 0; line < 5; line++) {
      console.log('line');
      console.error('line');
      await new Promise(setImmediate);
    }
    setTimeout(() => process.exit(), 200);
    throw new Error('lost');`;
  const child = spawn(process.execPath, ['--input-type=module', '--eval', script]);
  child.stdout.destroy();
  child.stderr.destroy();
  child.stdin.end('go');
  await once(child, 'exit');
  expect(fs.readFileSync(file, 'utf8').match(/ CRASH .*/g)).toEqual([' CRASH Error: lost']);
  fs.rmSync(folder, { recursive: true });
});

test.each([
  ['mailto:a@b.c', true],
  ['https://www.facebook.com/reel/123/', true],
  ['https://www.facebook.com/reel/abc', false],
  ['http://pixabay.com/', false],
  ['https://pixabay.com/photos', true],
  ['https://www.pixabay.com/', false],
  [`https://www.${SITE}/help/`, true],
  [`https://${SITE}.example.org/`, false],
  ['javascript:alert(1)', false],
  ['no link', false],
])('may %s leave? %s', (link, leaves) => expect(outsideLink(link)).toBe(leaves));

test('the page’s menu shows entries, lines and submenus, and nothing else that a page may send', () => {
  const cut = { id: 'cut', label: 'Cut', enabled: true, keys: 'Ctrl+X' };
  const menu = [cut, { separator: true }, { label: 'Order', items: [cut, 7] }];
  expect(readMenuItems([...menu, { role: 'paste', label: 5 }, 'x'])).toEqual([
    ...menu.slice(0, 2),
    { label: 'Order', items: [cut] },
  ]);
});

test('the text menu shows on fields and on selected words', () => {
  const nothing = { editable: false, selectedText: '  ', canCut: false, canCopy: false, canPaste: false };
  expect(textContextMenu(nothing)).toBeNull();
  expect(textContextMenu({ ...nothing, selectedText: 'word' })).toHaveLength(3);
  expect(textContextMenu({ ...nothing, editable: true })).toContainEqual({
    role: 'selectAll',
    label: 'Select All',
    enabled: true,
  });
});
