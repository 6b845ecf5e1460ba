// npm run check: formatting, lint, types, templates, import rules, habits that the compilers let pass, and the library of mockups.
import { spawn } from 'node:child_process';
import { globSync, readFileSync } from 'node:fs';
import { habitsAreSound } from './check-habits.ts';
import { importsAreAllowed } from './check-imports.ts';
import { mockupsAreSound } from './check-mockups.ts';

/** Programs run side by side, and each says what it has to say when it has ended. */
const run = (program: string, ...args: string[]): Promise<boolean> =>
  new Promise((resolve) => {
    const running = spawn('npx', ['--no-install', program, ...args], { shell: process.platform === 'win32' });
    let said = '';
    for (const stream of [running.stdout, running.stderr]) stream.on('data', (part) => (said += part));
    running.on('close', (code) => {
      process.stdout.write(said);
      resolve(code === 0);
    });
  });

/** Markup made from text is how a stranger's design would reach the editor's page. */
const templatesAreSafe = (): boolean => {
  const unsafe = globSync('app/screens/src/**/*.{ts,html}').filter((file) =>
    /\[(inner|outer)HTML\]|bypassSecurityTrust(Html|Script)/.test(readFileSync(file, 'utf8')),
  );
  for (const file of unsafe)
    console.error(`${file}: binds text as markup. Show it as text, or a drawing through an <img>.`);
  return unsafe.length === 0;
};

const programs = [
  run('oxfmt', '--check'),
  run('oxlint', '--type-aware', '--type-check'),
  run('ngc', '--project', 'app/screens/tsconfig.build.json', '--noEmit'),
];
let isSound = true;
for (const check of [templatesAreSafe, importsAreAllowed, habitsAreSound, mockupsAreSound])
  isSound = (await check()) && isSound;
const passed = await Promise.all(programs);
process.exitCode = isSound && passed.every(Boolean) ? 0 : 1;
