// npm run check: formatting, lint, import rules, types, habits that the compilers let pass, and the library of mockups. Templates are checked by the editor's build.
import { spawnSync } from 'node:child_process';
import { globSync, readFileSync } from 'node:fs';
import { habitsAreSound } from './check-habits.ts';
import { importsAreAllowed } from './check-imports.ts';
import { mockupsAreSound } from './check-mockups.ts';

const run = (program: string, ...args: string[]): boolean =>
  spawnSync('npx', ['--no-install', program, ...args], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  }).status === 0;

/** Markup made from text is how a stranger's design would reach the editor's page. */
const templatesAreSafe = (): boolean => {
  const unsafe = globSync('app/screens/src/**/*.{ts,html}').filter((file) =>
    /\[(inner|outer)HTML\]|bypassSecurityTrust(Html|Script)/.test(readFileSync(file, 'utf8')),
  );
  for (const file of unsafe)
    console.error(`${file}: binds text as markup. Show it as text, or a drawing through an <img>.`);
  return unsafe.length === 0;
};

const steps = [
  () => run('oxfmt', '--check'),
  () => run('oxlint', '--type-aware', '--type-check'),
  templatesAreSafe,
  importsAreAllowed,
  habitsAreSound,
  mockupsAreSound,
];
let isSound = true;
for (const step of steps) isSound = (await step()) && isSound;
process.exitCode = isSound ? 0 : 1;
