import { defineConfig } from 'vitest/config';
import { testBrowser } from '../../tools/test-browser.ts';

/** The test builder adds the rest. */
export default defineConfig({ resolve: { conditions: ['browser'] }, test: { browser: testBrowser() } });
