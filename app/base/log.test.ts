/*
 * Checks the log from three sides: how the file gives way to a new one, what a saved report
 * contains, and how a real process behaves when its output is closed. The first two run in this
 * process; the last needs a child, because starting the log replaces the console and adds handlers
 * for the whole process.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { expect, test } from 'vitest';
import { Log, logReport } from './log.ts';
import { testHost } from '../host/test-host.ts';

test('a log moves on at two megabytes and never stops the program', () => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'log-test-'));
  const log = new Log(path.join(folder, 'log'));
  // Exactly at the limit, and only a larger file is moved, so the next line still goes into this
  // one and takes it over.
  fs.writeFileSync(log.file, 'x'.repeat(2 * 1024 * 1024));
  log.write('LOG', 'still here', 5, { a: 1 });
  expect(fs.existsSync(`${log.file}.1`)).toBe(false);
  // JSON can't express a circle, so this line fails before the size is looked at: it is dropped
  // and moves no file.
  const itself: Record<string, unknown> = {};
  itself.itself = itself;
  log.write('LOG', itself);
  log.write('WARN', 'a new file');
  expect(fs.readFileSync(log.file, 'utf8')).toMatch(/^\d{4}-.*Z WARN a new file\n$/);
  expect(fs.readFileSync(`${log.file}.1`, 'utf8')).toMatch(/Z LOG still here 5 \{"a":1\}\n$/);
  // A library that can't be counted costs the report its numbers, not the line with the folder.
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
  // The home folder in its three forms: plain, escaped within JSON, and as a file address.
  log.write('WARN', own, { own }, pathToFileURL(own).href);
  const file = path.join(folder, 'report.txt');
  desktop.dialogAnswers.push(file);
  expect(await desktop.call('log:save')).toBe(file);
  // The skipped fourth line holds the time of saving. Of the two empty texts expected below, one
  // is the report's blank line, the other the predecessor that doesn't exist yet.
  const [, system, library, , ...texts] = fs.readFileSync(file, 'utf8').split('\n');
  expect(system).toMatch(/, Fake 1\.0$/);
  expect(library).toContain(`${path.basename(vault.root)} (designs 0, files 0, 0MB)`);
  const said = /WARN ~[/\\]odd\.png \{"own":"~[/\\]+odd\.png"\} file:\/\/~\/odd\.png$/;
  expect(texts).toEqual(['', '', expect.stringMatching(said), '']);
});

test('an error that nobody caught is noted once, also when nobody reads the console any more', async () => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'log-test-'));
  const file = path.join(folder, 'log');
  // The child waits for input, so that both its outputs are closed before it prints. The pauses
  // between lines give failed writes time to surface as errors, which must not be noted as
  // crashes.
  const script = `import { startLog } from ${JSON.stringify(path.join(import.meta.dirname, 'log.ts'))};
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
