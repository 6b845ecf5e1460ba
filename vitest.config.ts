import { globSync, readFileSync } from 'node:fs';
import { defineConfig } from 'vitest/config';
import { testBrowser } from './tools/test-browser.ts';

const OUR_TESTS =
  '{packages/*/{src,test},app/{host,exports,bridge,harness,export-page,share-page},content/*}/**/*.test.ts';
const NO_TESTS = ['**/node_modules/**', '**/dist/**', '**/dist-*/**'];
const PATIENCE = { testTimeout: 30_000, hookTimeout: 30_000 };
const tool = (name: string): string => `${import.meta.dirname}/tools/${name}.ts`;

/** They run after the others and few at a time: many browsers that start together run into the tests' time limits. */
const startBrowsers = globSync(OUR_TESTS, { cwd: import.meta.dirname }).filter((file) =>
  /startTestDesktop|startExportDesktop|needDisplay/.test(
    readFileSync(`${import.meta.dirname}/${file}`, 'utf8'),
  ),
);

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
          include: ['{packages,app}/**/*.page.test.ts'],
          exclude: NO_TESTS,
          ...PATIENCE,
          setupFiles: [tool('patience')],
          browser: testBrowser,
        },
      },
    ],
  },
});
