// npm run test:screens: the editor's tests, in a page of the installed browser. Arguments go to the test builder.
import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import { findChromium } from '../packages/desktop/src/find-chromium.ts';

// The test builder keeps the workspace's own packages as they were when it first read them.
fs.rmSync('app/screens/node_modules/.vite', { recursive: true, force: true });

const { status } = spawnSync('npx', ['--no-install', 'ng', 'test', ...process.argv.slice(2)], {
  cwd: 'app/screens',
  stdio: 'inherit',
  shell: process.platform === 'win32',
  env: { ...process.env, CHROME_BIN: findChromium(), NG_CLI_ANALYTICS: 'false' },
});
process.exitCode = status ?? 1;
