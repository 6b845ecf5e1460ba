// A small application for tests that end it: `node application.ts [link]`.
import { DesktopError, startDesktop } from '../src/index.ts';
import { INDEX, testOptions } from './application-options.ts';

try {
  const desktop = await startDesktop(testOptions({ toolRun: false }));
  // No desktop means that an earlier start on the same folder took over the link. This process
  // then ends with code 0.
  if (!desktop) {
    console.log('handed over');
    process.exit();
  }
  desktop.onLink((link) => console.log('link', link));
  desktop.onLastClosed(() => {
    console.log('last closed');
    void desktop.quit();
  });
  const open = () => desktop.openWindow({ page: INDEX, title: 'Vantelle', width: 600, height: 400 });
  // Only a lost window gets a successor. That one closes itself, so the application still reaches
  // its end.
  if (process.argv.includes('--again'))
    desktop.onLost(async () => {
      const next = await open();
      console.log('open again');
      // The timer closes the page in a later task, so `evaluate` can still get its answer.
      await next.evaluate('void setTimeout(close)');
    });
  // Works until another window has come.
  if (process.argv.includes('--works'))
    void desktop.stayFor(() => {
      // The promise stays open after the last window has closed and keeps the application going. A
      // later start calls `onWanted`, whose window resolves it.
      const { promise, resolve } = Promise.withResolvers<void>();
      desktop.onWanted(async () => {
        const next = await open();
        console.log('open for a later start');
        await next.evaluate('void setTimeout(close)');
        resolve();
      });
      return promise;
    });
  const window = await open();
  console.log('size', await window.evaluate("innerWidth + ' x ' + innerHeight"));
  // Read before the mark is set below, so a first run says "no" and a later one on the same folder
  // "yes".
  const stored = await window.evaluate("localStorage.mark ?? 'no'");
  console.log('stored by an earlier run:', stored);
  await window.evaluate("localStorage.mark = 'yes'");
  desktop.handle('keep', () => console.log('changes kept'));
  // Holds its window open until its changes are kept, or for good.
  const holds = (goes: boolean): string => `void addEventListener('beforeunload', async (event) => {
    if (globalThis.isKept) return;
    event.preventDefault();
    await pellu.invoke('keep');
    globalThis.isKept = ${goes};
    if (isKept) close();
  })`;
  // With `true` the page closes itself once "keep" has answered, and the second `beforeunload`
  // returns early. With `false` each attempt to close is held up again.
  if (process.argv.includes('--keeps')) await window.evaluate(holds(true));
  if (process.argv.includes('--stays')) await window.evaluate(holds(false));
  if (process.argv.includes('--works')) {
    window.onGone(() => console.log('window closed'));
    await window.evaluate('void setTimeout(close)');
  }
  console.log('open');
} catch (error) {
  console.log(error instanceof DesktopError ? `${error.code}: ${error.message}` : error);
  process.exit(1);
}
