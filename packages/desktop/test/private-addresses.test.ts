// Every way in which a page loads a `pellu://` address: does it load, is a canvas clean afterwards, and does the page
// read the same address back?
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { AppWindow } from '../src/index.ts';
import { inPage, startTestDesktop, type TestDesktop } from './harness.ts';

let running: TestDesktop;
let page: AppWindow;
beforeAll(async () => {
  running = await startTestDesktop();
  page = await running.openWindow();
  await page.evaluate(inPage(installHelpers));
});
afterAll(() => running.end());

declare const RED: string;
declare function done(node: any, event?: string): Promise<void>;
declare function colour(source: any): string;
declare const place: HTMLElement;

function installHelpers(): void {
  const helpers = {
    RED: 'pellu://vault/red.png',
    done: (node: EventTarget, event = 'load') =>
      new Promise<void>((resolve, reject) => {
        node.addEventListener(event, () => resolve(), { once: true });
        node.addEventListener('error', () => reject(new Error('did not load')), { once: true });
      }),
    colour(source: CanvasImageSource) {
      const context = Object.assign(document.createElement('canvas'), { width: 4, height: 4 }).getContext(
        '2d',
      )!;
      context.drawImage(source, 0, 0, 4, 4);
      return [...context.getImageData(1, 1, 1, 1).data].slice(0, 3).join();
    },
  };
  Object.assign(window, helpers);
}

const red = expect.stringMatching(/^22\d,3\d,3\d$/);
const cases: Record<string, [run: () => unknown, expected: unknown]> = {
  'a picture': [
    async () => {
      const picture = new Image();
      picture.src = `${RED}?a`;
      await done(picture);
      return [
        colour(picture),
        picture.src,
        picture.currentSrc,
        picture.getAttribute('src'),
        picture.outerHTML,
      ];
    },
    [red, ...Array(3).fill('pellu://vault/red.png?a'), '<img src="pellu://vault/red.png?a">'],
  ],
  'a picture of the application, loaded anonymously': [
    async () => {
      const picture = new Image();
      picture.crossOrigin = 'anonymous';
      picture.setAttribute('src', 'pellu://app/red.png');
      await done(picture);
      return colour(picture);
    },
    red,
  ],
  'several sources': [
    async () => {
      const picture = document.createElement('picture');
      const source = document.createElement('source');
      const image = new Image();
      source.srcset = `${RED}?b 1x, ${RED}?c 2x`;
      picture.append(source, image);
      place.append(picture);
      await done(image);
      return [colour(image), image.currentSrc, source.srcset];
    },
    [red, 'pellu://vault/red.png?b', 'pellu://vault/red.png?b 1x, pellu://vault/red.png?c 2x'],
  ],
  markup: [
    async () => {
      place.innerHTML = `<img src="${RED}?d&amp;e=1"><b title="pellu://x">pellu://y</b>`;
      place.insertAdjacentHTML('beforeend', `<img src=${RED}?f>`);
      place.append(document.createRange().createContextualFragment(`<img src='${RED}?g'>`));
      const pictures = [...place.querySelectorAll('img')];
      await Promise.all(pictures.map((picture) => picture.decode()));
      return [...pictures.map(colour), place.querySelector('b')!.outerHTML];
    },
    [red, red, red, '<b title="pellu://x">pellu://y</b>'],
  ],
  'words and links, which stay as they were typed': [
    () => {
      const typed = ['pellu://vault/a', 'http://app.pellu.localhost/pellu/vault/a'].map(
        (address) =>
          `<a href="${address}" title='src="${address}"'>see src="${address}" @font-face { src: url(${address}) }</a>`,
      );
      return typed.map((markup) => {
        place.innerHTML = markup;
        const link = place.querySelector('a')!;
        const read = new XMLSerializer().serializeToString(link);
        const address = link.getAttribute('href')!;
        link.setAttribute('href', address);
        const isSame = [link.href, link.attributes[0]!.value].every((each) => each === address);
        const isKept = read.includes(`see src="${address}" @font-face { src: url(${address}) }`);
        return (
          isSame &&
          isKept &&
          place.innerHTML === markup.replace(/'(.*)'/, (_, title) => `"${title.replaceAll('"', '&quot;')}"`)
        );
      });
    },
    [true, true],
  ],
  'pictures in drawings': [
    async () => {
      const drawing = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
      place.append(drawing);
      const make = (): SVGImageElement =>
        drawing.appendChild(document.createElementNS('http://www.w3.org/2000/svg', 'image'));
      const one = make();
      const two = make();
      const loaded = Promise.all([done(one), done(two)]);
      one.setAttributeNS('http://www.w3.org/1999/xlink', 'xlink:href', `${RED}?h`);
      two.href.baseVal = `${RED}?i`;
      await loaded;
      return [one.getAttribute('xlink:href'), new XMLSerializer().serializeToString(two)];
    },
    ['pellu://vault/red.png?h', '<image xmlns="http://www.w3.org/2000/svg" href="pellu://vault/red.png?i"/>'],
  ],
  'a video that seeks': [
    async () => {
      const video = document.createElement('video');
      video.src = 'pellu://vault/clip.mp4';
      await done(video, 'loadeddata');
      const colours = [];
      for (const time of [5, 45]) {
        const shown = new Promise((resolve) => video.requestVideoFrameCallback(resolve));
        video.currentTime = time;
        await Promise.all([done(video, 'seeked'), shown]);
        colours.push(colour(video));
      }
      return [...colours, video.currentTime, video.src];
    },
    [expect.stringMatching(/^25\d,0,0/), expect.stringMatching(/^0,0,25\d/), 45, 'pellu://vault/clip.mp4'],
  ],
  requests: [
    async () => {
      const request = new XMLHttpRequest();
      request.open('GET', RED);
      request.send();
      await done(request);
      const answers = await Promise.all([
        fetch(RED),
        fetch(new URL(RED)),
        fetch(new Request(RED)),
        fetch(RED, { headers: { range: 'bytes=0-9' } }),
        fetch('pellu://vault/../app/red.png'),
      ]);
      return [request.status, ...answers.map(({ status }) => status)];
    },
    [200, 200, 200, 200, 206, 404],
  ],
  fonts: [
    async () => {
      const address = 'url("pellu://vault/box.otf")';
      const face = await new FontFace('made', address).load();
      const style = document.createElement('style');
      style.textContent = `@font-face { font-family: added; src: ${address} }`;
      document.head.append(style);
      const sheet = new CSSStyleSheet();
      sheet.insertRule(`@font-face { font-family: constructed; src: ${address} }`);
      document.adoptedStyleSheets.push(sheet);
      await new Promise((resolve) => setTimeout(resolve));
      const loaded = ['parsed', 'added', 'constructed'].map((name) =>
        document.fonts.load(`12px ${name}`, 'A'),
      );
      return [face.status, ...(await Promise.all(loaded)).map(([one]) => one?.status)];
    },
    ['loaded', 'loaded', 'loaded', 'loaded'],
  ],
  'fonts of a drawing in markup': [
    async () => {
      place.innerHTML =
        '<svg><style>@font-face { font-family: drawn; src: url(pellu://vault/box.otf) }</style></svg>';
      return (await document.fonts.load('12px drawn', 'A')).map(({ status }) => status);
    },
    ['loaded'],
  ],
  'pictures named in styles': [
    async () => {
      const box = (): HTMLElement => place.appendChild(document.createElement('b'));
      const boxes = [box(), box(), box()] as const;
      boxes[0].style.content = `url("${RED}?j")`;
      boxes[1].style.cssText = `content: url("${RED}?k")`;
      boxes[2].setAttribute('style', `content: url("${RED}?l")`);
      for (let wait = 0; wait < 50 && boxes.some((box) => box.offsetWidth !== 8); wait++)
        await new Promise((resolve) => setTimeout(resolve, 20));
      return [...boxes.map((box) => box.offsetWidth), boxes[0].style.content];
    },
    [8, 8, 8, 'url("pellu://vault/red.png?j")'],
  ],
  'a stored page or script never runs': [
    async () => {
      const frame = document.createElement('iframe');
      frame.src = '/pellu/vault/page.html';
      place.append(frame);
      await done(frame);
      const script = document.createElement('script');
      script.src = '/pellu/vault/script.js';
      document.head.append(script);
      const refused = await done(script).catch((error) => error.message);
      return [frame.contentDocument?.title, refused, 'stranger' in window];
    },
    ['', 'did not load', false],
  ],
};

test.each(Object.entries(cases))('%s', async (_name, [run, expected]) => {
  expect(await page.evaluate(inPage(run))).toEqual(expected);
});

test('a picture that the application makes loads in the place of the one that lies there', async () => {
  const asked: string[] = [];
  running.desktop.makeFiles((address) => {
    if (!address.searchParams.has('w')) return null;
    asked.push(address.href);
    return Promise.resolve(`${import.meta.dirname}/library/red.png`);
  });
  const loads = (src: string) =>
    page.evaluate<boolean>(`new Promise((resolve) => Object.assign(new Image(), {
      src: ${JSON.stringify(src)}, onload: () => resolve(true), onerror: () => resolve(false) }))`);
  expect([await loads('pellu://made/small.png?w=8'), await loads('pellu://made/small.png')]).toEqual([
    true,
    false,
  ]);
  expect(asked).toEqual(['pellu://made/small.png?w=8']);
});
