import { playwright } from '@vitest/browser-playwright';
import { findChromium } from '../packages/desktop/src/find-chromium.ts';

/** The installed browser, as every test in a page has it. Each project needs a record of its own. */
export const testBrowser = () => ({
  enabled: true,
  headless: true,
  screenshotFailures: false,
  provider: playwright({
    launchOptions: {
      executablePath: findChromium(),
      // Else two ends of its graphics process, as on a computer short of memory, leave all later tests without WebGL,
      // and six end the browser.
      args: [
        ...['--disable-domain-blocking-for-3d-apis', '--disable-gpu-process-crash-limit'],
        // As in the application's own window.
        '--autoplay-policy=no-user-gesture-required',
      ],
    },
    contextOptions: { colorScheme: null },
  }),
  instances: [{ browser: 'chromium' as const }],
});
