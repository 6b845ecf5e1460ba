import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { snapFolder } from './snap.ts';

test.runIf(process.platform === 'linux')('a browser from a snap keeps its profile where it may write', () => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'snap-'));
  onTestFinished(() => fs.rmSync(folder, { recursive: true }));
  const program = (name: string, text: string): string => {
    const file = path.join(folder, name);
    fs.writeFileSync(file, text);
    return file;
  };
  // The link resolves to a file called "snap", so the name is taken from the link itself:
  // "chromium".
  fs.symlinkSync(program('snap', 'ELF'), path.join(folder, 'chromium'));
  const wrapper = program('chromium-browser', '#!/bin/sh\nexec /snap/bin/chromium "$@"\n');
  const folders = [
    path.join(folder, 'chromium'),
    wrapper,
    program('google-chrome', '#!/bin/sh\nexec chrome'),
  ];
  // The wrapper's name comes from the path it starts, not from "chromium-browser". The last script
  // starts nothing under /snap/bin, hence undefined.
  expect(folders.map((browser) => snapFolder(browser, '/home/ana'))).toEqual([
    '/home/ana/snap/chromium/common',
    '/home/ana/snap/chromium/common',
    undefined,
  ]);
});
