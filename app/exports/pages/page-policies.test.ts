// What the pages themselves refuse, should markup of a stranger's design ever get into one.
import path from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../../testing/desktop.ts';

const ROOT = path.resolve(import.meta.dirname, '../../..');

let started: ExportDesktop;
beforeAll(async () => {
  started = await startExportDesktop();
});
afterAll(() => started.end());

/** Runs in the page: puts markup into it that tries to run or to reach out, and answers what was refused. */
async function tryMarkup(): Promise<{ ran: unknown; refused: string[]; picture: boolean }> {
  const refused = new Set<string>();
  addEventListener('securitypolicyviolation', (event) => refused.add(event.effectiveDirective));
  const pixel = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA=';
  const script = Object.assign(document.createElement('script'), { textContent: 'window.ran = true' });
  const markup = `
    <img id="pixel" src="${pixel}" onload="window.ran = true">
    <img src="https://example.com/a.png">
    <iframe src="data:text/html,x"></iframe>
    <form action="https://example.com/"></form>`;
  document.body.append(document.createRange().createContextualFragment(markup), script);
  document.querySelector('form')!.submit();
  await fetch('https://example.com/').catch(() => {});
  // The browser tells of each refusal in its own time.
  for (let wait = 0; wait < 100 && refused.size < 6; wait++)
    await new Promise((resolve) => setTimeout(resolve, 50));
  const { naturalWidth } = document.querySelector<HTMLImageElement>('#pixel')!;
  return { ran: 'ran' in window, refused: [...refused].toSorted(), picture: naturalWidth === 1 };
}

test.each(['app/export-page/index.html', 'app/screens/src/index.html'])(
  'markup in %s runs nothing and reaches nobody',
  async (file) => {
    const page = await started.desktop.openPage({ width: 300, height: 200 });
    await page.load(path.join(ROOT, file));
    expect(await page.evaluate(`(${tryMarkup})()`)).toEqual({
      ran: false,
      refused: ['connect-src', 'form-action', 'frame-src', 'img-src', 'script-src-attr', 'script-src-elem'],
      picture: true,
    });
    page.close();
  },
);
