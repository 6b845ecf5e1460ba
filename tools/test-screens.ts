// npm run test:screens: the editor's tests, in a page of the installed browser. Arguments go to the test builder.
import { spawnSync } from 'node:child_process';
import { findChromium } from '../packages/desktop/src/find-chromium.ts';

const { status } = spawnSync('npx', ['--no-install', 'ng', 'test', ...process.argv.slice(2)], {
  cwd: 'apps/editor-ui',
  stdio: 'inherit',
  shell: process.platform === 'win32',
  env: { ...process.env, CHROME_BIN: findChromium(), NG_CLI_ANALYTICS: 'false' },
});
process.exitCode = status ?? 1;
