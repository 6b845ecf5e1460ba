// npm run test:changed: runs only the tests that a change touches, through whatever they import.
// Without more it looks at all that isn't committed; folders and files behind "--" keep it to those.
import { execFileSync, spawnSync } from 'node:child_process';
import { globSync } from 'node:fs';
import path from 'node:path';
import { touchedBy } from './source-graph.ts';

const root = path.resolve(import.meta.dirname, '..');
const SCREENS = 'app/screens/';

/** New files and changed ones. */
function changedFiles(places: string[]): string[] {
  const git = (...args: string[]): string[] =>
    execFileSync('git', [...args, '--', ...places], { cwd: root, encoding: 'utf8' })
      .split('\n')
      .filter(Boolean);
  return [...git('diff', '--name-only', 'HEAD'), ...git('ls-files', '--others', '--exclude-standard')];
}

const run = (script: string, args: string[]): boolean =>
  spawnSync('npm', ['run', '--silent', script, '--', ...args], {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  }).status === 0;

const sources = globSync('{packages,app,content,tools}/**/*.{ts,html,css}', {
  cwd: root,
  exclude: (name) => /^(node_modules|dist.*|\..*)$/.test(path.basename(name)),
});
const tests = touchedBy(changedFiles(process.argv.slice(2)), sources, root).filter((file) =>
  file.endsWith('.test.ts'),
);
const others = tests.filter((file) => !file.startsWith(SCREENS));
const ofScreens = tests
  .filter((file) => file.startsWith(SCREENS))
  .flatMap((file) => ['--include', file.slice(SCREENS.length)]);

console.log(`The change touches ${tests.length} ${tests.length === 1 ? 'test file' : 'test files'}.`);
const passed = [
  others.length === 0 || run('test:all', others),
  ofScreens.length === 0 || run('test:screens', ofScreens),
];
process.exitCode = passed.every(Boolean) ? 0 : 1;
