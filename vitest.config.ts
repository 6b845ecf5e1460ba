import { globSync, readFileSync } from 'node:fs';
import { defineConfig } from 'vitest/config';
import { testBrowser } from './tools/test-browser.ts';

const OUR_TESTS = '{packages/*/{src,test},app/!(screens),content/*}/**/*.test.ts';
const PAGE_TESTS = '{packages/*/src,app/{export-page,share-page}}/**/*.page.test.ts';
const NO_TESTS = ['**/node_modules/**', '**/dist/**', '**/dist-*/**'];
const PATIENCE = { testTimeout: 30_000, hookTimeout: 30_000 };
const tool = (name: string): string => `${import.meta.dirname}/tools/${name}.ts`;

const testsWith = (words: RegExp, files: string): string[] =>
  globSync(files, { cwd: import.meta.dirname }).filter((file) =>
    words.test(readFileSync(`${import.meta.dirname}/${file}`, 'utf8')),
  );

/** They run after the others and few at a time: many browsers that start together run into the tests' time limits. */
const startBrowsers = testsWith(/startTestDesktop|startExportDesktop|needDisplay/, OUR_TESTS);

/** They hear sounds as they play, and run alone: a busy computer tears holes into them. */
const listen = testsWith(/loudspeakers/, PAGE_TESTS);

/** `*.test.ts` runs in Node, `*.page.test.ts` in a real page of the installed browser. */
export default defineConfig({
  test: {
    silent: 'passed-only',
    projects: [
      {
        test: {
          name: 'node',
          include: [OUR_TESTS, 'tools/**/*.test.ts'],
          exclude: ['**/*.page.test.ts', ...startBrowsers, ...NO_TESTS],
          ...PATIENCE,
          setupFiles: [tool('patience'), tool('listed-programs')],
        },
      },
      {
        test: {
          name: 'browsers',
          include: startBrowsers,
          ...PATIENCE,
          setupFiles: [tool('patience'), tool('listed-programs')],
          maxWorkers: 3,
          sequence: { groupOrder: 1 },
        },
      },
      {
        test: {
          name: 'page',
          include: [PAGE_TESTS],
          exclude: [...listen, ...NO_TESTS],
          ...PATIENCE,
          setupFiles: [tool('patience')],
          browser: testBrowser(),
        },
      },
      {
        test: {
          name: 'sounds',
          include: listen,
          ...PATIENCE,
          setupFiles: [tool('patience')],
          browser: testBrowser(),
          fileParallelism: false,
          sequence: { groupOrder: 2 },
        },
      },
    ],
  },
});
