// Hidden pages: what export drivers ask of them, and what becomes of a page that fails.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import http from 'node:http';
import type { AddressInfo } from 'node:net';
import path from 'node:path';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { findChromium, type Page, type PageOptions } from '../src/index.ts';
import { PageHost } from '../src/page-host.ts';
import { INDEX, testOptions } from './application-options.ts';
import { inPage, startTestDesktop, temporaryFolder, type TestDesktop } from './harness.ts';

/**
 * One desktop serves all tests but the last, which starts a `PageHost` of its own because it
 * interferes with the hidden browser.
 */
let running: TestDesktop;
beforeAll(async () => {
  running = await startTestDesktop();
});
afterAll(() => running.end());

async function withPage<T>(options: Partial<PageOptions>, work: (page: Page) => Promise<T>): Promise<T> {
  const page = await running.desktop.openPage({ width: 300, height: 200, ...options });
  // The page is closed even if the work throws, so a failed test leaves no page open in the shared
  // desktop.
  try {
    return await work(page);
  } finally {
    page.close();
  }
}

const document = (html: string): string => {
  // The folder's name has characters with a meaning in addresses: an unescaped `#` would cut off
  // the rest of the path. `mkdirSync` needs no `recursive`, as each call gets a new temporary
  // folder.
  const file = path.join(temporaryFolder(), 'C# & "more"', 'document.html');
  fs.mkdirSync(path.dirname(file));
  fs.writeFileSync(file, `<!doctype html><meta charset="utf-8">${html}`);
  return file;
};

test('pages side by side draw frames, answer functions and start afresh', () =>
  Promise.all(
    [1, 2, 3].map((number) =>
      withPage({}, async (page) => {
        // The second round loads the same page again. `fresh` has to be true there too, so the
        // `mark` of the first round must be gone.
        for (const _ of [1, 2]) {
          await page.load(INDEX);
          // `inPage` sends this function as text, so it runs in the page and sees nothing of the
          // test but `value`.
          const work = async (value: number): Promise<unknown[]> => {
            const fresh = !('mark' in window);
            (window as any).mark = 1;
            // Would never finish in a page that draws no frames, as may happen to pages that are
            // out of sight.
            for (let frame = 0; frame < 5; frame++) await new Promise(requestAnimationFrame);
            (window as any).double = (bytes: Uint8Array, factor: number) => ({ bytes, twice: factor * 2 });
            (window as any).fail = () => Promise.reject(new Error('No such page.'));
            return [value, fresh, innerWidth, innerHeight, 'pellu' in window];
          };
          // For page 2 this is [2, true, 300, 200, false]: its own number, a new window, the size
          // asked for and no `pellu`.
          expect(await page.evaluate(inPage(work, number))).toEqual([number, true, 300, 200, false]);
        }
        const bytes = new Uint8Array([1, 2, 3]);
        // The bytes have to come back as a `Uint8Array`, not as a plain object, and the factor 4
        // as 8.
        expect(await page.call('double', bytes, 4)).toEqual({ bytes, twice: 8 });
        // The anchors demand the bare message, without "Error:" before it or a stack after it.
        await expect(page.call('fail')).rejects.toThrow(/^No such page\.$/);
        await expect(page.call('nothing')).rejects.toThrow('The page has no function nothing.');
        await expect(page.evaluate('fail()')).rejects.toThrow(/^No such page\.$/);
        await expect(page.load('/nowhere/index.html')).rejects.toThrow('is missing');
      }),
    ),
  ));

test('large values leave a page whole', () =>
  withPage({}, async (page) => {
    await page.load(INDEX);
    const bytes = await page.evaluate<Uint8Array>('new Uint8Array(20e6).fill(5)');
    expect([bytes.length, bytes[19_999_999]]).toEqual([20e6, 5]);
    // Each "ä" takes two bytes in UTF-8, so counting bytes instead of characters would give twice
    // this length.
    expect(await page.evaluate<string>("'ä'.repeat(3e6)")).toHaveLength(3e6);
  }));

test('a page answers before anything was loaded', () =>
  withPage({}, async (page) => {
    expect(await page.evaluate('[1 + 1, location.href]')).toEqual([2, 'about:blank']);
  }));

test('a data address has no connection to the host, and still takes and gives plain data', () =>
  withPage({}, async (page) => {
    // `draw` is assigned without a declaration, which makes it a global that `call` can find.
    const script =
      'draw = async ({ size }) => ({ size, bytes: new Uint8Array([size]), origin: self.origin })';
    await page.load(`data:text/html,<script>${encodeURIComponent(script)}</script>`);
    // A page from a data address has an opaque origin, which reads as the text "null".
    const drawn = { size: 7, bytes: new Uint8Array([7]), origin: 'null' };
    expect(await page.call('draw', { size: 7 })).toEqual(drawn);
    // `fetch` rejects with a `TypeError` when it gets no response; the page returns that name as
    // its answer.
    const request = "fetch('http://app.pellu.localhost/pellu/vault/red.png').catch(({ name }) => name)";
    expect(await page.evaluate(request)).toBe('TypeError');
  }));

test('a capture is see-through where nothing is drawn, and may be larger than the page', () =>
  withPage({ transparent: true }, async (page) => {
    await page.load(
      document('<body style="margin:0"><div style="width:500px;height:9px;background:#e02020">'),
    );
    // `inPage` passes its arguments through JSON, so the picture travels as base64 text.
    const picture = Buffer.from(await page.capture({ width: 500, height: 600 })).toString('base64');
    const pixels = async (url: string): Promise<number[][]> => {
      const bitmap = await createImageBitmap(await (await fetch(url)).blob());
      const context = new OffscreenCanvas(500, 600).getContext('2d')!;
      context.drawImage(bitmap, 0, 0);
      const at = (x: number, y: number): number[] => [...context.getImageData(x, y, 1, 1).data];
      // The point (499, 5) lies in the last column of the bar, beyond the page's width of 300, and
      // has to be #e02020, that is 224, 32, 32. The point (499, 590) lies far below the bar and
      // has to have alpha 0.
      return [[bitmap.width, bitmap.height], at(499, 5), at(499, 590)];
    };
    const [size, drawn, empty] = await page.evaluate<number[][]>(
      inPage(pixels, `data:image/png;base64,${picture}`),
    );
    expect([size, drawn, empty]).toEqual([
      [500, 600],
      [224, 32, 32, 255],
      [0, 0, 0, 0],
    ]);
  }));

test('a printed document has its exact size, its font and its picture, and tells nothing of this computer', () =>
  withPage({}, async (page) => {
    // `print` takes inches, 25.4 mm each. A PDF point is 1/72 inch, so 100 mm become 283.46 points
    // and 50 mm 141.73, as `pdfinfo` has to report below.
    const width = 100 / 25.4;
    const height = 50 / 25.4;
    const face = '@font-face { font-family: Box; src: url(pellu://vault/box.otf) }';
    await page.load(
      document(`<style>${face} @page { size: 100mm 50mm } body { font-family: Box; margin: 0 }</style>
        A<img src="pellu://vault/red.png"><p style="break-before: page">A`),
    );
    // Fonts load only when text needs them. Waiting here keeps the print from being laid out
    // before the font has arrived.
    await page.evaluate('Promise.all([...document.fonts].map((font) => font.load()))');
    const file = path.join(temporaryFolder(), 'printed.pdf');
    fs.writeFileSync(file, await page.print({ width, height }));
    const read = (program: string, ...args: string[]): string =>
      execFileSync(program, [...args, file]).toString();
    expect(read('pdfinfo')).toMatch(/Pages: +2\n[^]*283\.46\d* x 141\.73/);
    // `pdffonts` prints two heading lines and then one line for each font, so the document may
    // contain just one.
    expect(read('pdffonts').trim().split('\n')).toEqual([
      ...Array(2).fill(expect.anything()),
      expect.stringMatching(/ yes /),
    ]);
    expect(read('pdfimages', '-list')).toMatch(/image +8 +8/);
    // The browser would tell the system there.
    expect(fs.readFileSync(file, 'latin1')).not.toContain('Mozilla');
  }));

test('a step fails when its page is closed or crashes, also one that never rests', async () => {
  const page = await running.desktop.openPage({ width: 300, height: 200 });
  await page.load(INDEX);
  // This loop never gives control back, so the page cannot take part in its own closing; the
  // rejection has to come from the host's side.
  const endless = page.evaluate('(() => { for (;;); })()');
  setTimeout(() => page.close(), 100);
  await expect(endless).rejects.toThrow('closed');
  expect(page.closed).toBe(true);
  await expect(page.evaluate('1')).rejects.toThrow('closed');

  await withPage({}, async (other) => {
    await other.load(INDEX);
    const waiting = other.evaluate('new Promise(() => {})');
    // A crashing page may never answer this command, so its failure is ignored. What counts is
    // that `waiting` is rejected.
    setTimeout(() => void other.protocol('Page.crash').catch(() => {}), 50);
    await expect(waiting).rejects.toThrow('crashed');
    // After a crash the same page can be loaded again and then answers as before.
    await other.load(INDEX);
    expect(await other.evaluate('1 + 1')).toBe(2);
  });
});

test('a page with a profile is no part of the application', async () => {
  const downloads = temporaryFolder();
  const headers: Record<string, http.OutgoingHttpHeaders> = {
    '/card': { 'content-disposition': 'attachment; filename=card.txt' },
    '/sign-in': { 'content-type': 'text/html', 'set-cookie': 'known=1' },
  };
  const server = http.createServer(({ url }, response) => {
    // Any address without an entry above gets a plain page. The link leads to `/card`, whose
    // header turns the click into a download.
    response.writeHead(200, headers[url!] ?? { 'content-type': 'text/html' }).end('<a href="/card">card</a>');
  });
  // Port 0 lets the system choose a free one, which is read from `address()` afterwards.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const cookieAt = (name: string, path: string): Promise<string> =>
    withPage({ profile: { name, downloads } }, async (page) => {
      await page.load(origin + path);
      await page.evaluate("document.querySelector('a').click()");
      await vi.waitFor(() => expect(fs.readdirSync(downloads)).toContain('card.txt'), 5000);
      return page.evaluate('document.cookie');
    });
  // The first page gets the cookie and closes. The second has the same profile name and still
  // finds it, while "other" has cookies of its own and finds none.
  expect(await cookieAt('viewer', '/sign-in')).toBe('known=1');
  expect(await cookieAt('viewer', '/')).toBe('known=1');
  expect(await cookieAt('other', '/')).toBe('');
  expect(running.desktop.blockedRequests).toBe(0);
  server.close();
});

test('console texts, questions and load failures of a page reach its driver', async () => {
  const heard: string[][] = [];
  await withPage({ onConsole: (text, level) => heard.push([level, text]) }, async (page) => {
    await page.load(document('<img src="pellu://vault/missing.png">'));
    // An open `alert` stops the page's script until it is answered. Nobody sees it here, so the
    // test gets past this line only if the host answers it.
    await page.evaluate("alert('nobody sees this')");
    await page.evaluate("console.warn('slow', { frame: 3 }, new Error('late').message)");
  });
  expect(heard).toContainEqual(['warning', 'slow {frame: 3} late']);
  expect(heard).toContainEqual(['error', expect.stringContaining('404')]);
});

test('a hidden browser that could not start, or that is just closing, gives way to the next one', async () => {
  const profiles = temporaryFolder();
  const host = await PageHost.start({
    ...testOptions(),
    executable: findChromium()!,
    profiles,
    answers: {},
  });
  const open = (): Promise<Page> => host.openPage({ width: 300, height: 200 });
  const inTheWay = path.join(profiles, 'hidden');
  // A file stands where the browser's folder has to be, so the first start fails. Once it is
  // removed the same host has to try again and not repeat the old failure.
  fs.writeFileSync(inTheWay, '');
  await expect(open()).rejects.toThrow();
  fs.rmSync(inTheWay);
  (await open()).close();

  // Not awaited, so that the next page is asked for while the old browser is still closing.
  const closing = host['endHidden']();
  const page = await open();
  await closing;
  // Neither the end of the old browser nor the closing of this page may take `page` with it, which
  // the next line checks.
  (await open()).close();
  expect(await page.evaluate('1 + 1')).toBe(2);
  await host.end();
});
