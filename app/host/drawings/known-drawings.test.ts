import fs from 'node:fs';
import path from 'node:path';
import type { Page } from '@vantelle/desktop';
import type { LibraryPicture } from '@vantelle/host-bridge';
import sharp from 'sharp';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { DrawnFile } from '../../export-page/drawn-file.ts';
import { testHost, type TestHost } from '../test-host.ts';

const drawing = (body: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20">${body}</svg>`;
/** Nothing in its text tells how long a drawing takes. */
const ROSE = drawing('<path d="M0 0h9v9"/>');

/** How long a hidden page works on a small picture and on a large one, and how long that takes beside other programs. */
interface Times {
  small: number;
  large?: number;
  busy?: number;
}

/** A host whose hidden pages take their time over drawings. */
async function withPages({ small, large = small, busy = 1 }: Times) {
  const host = await testHost();
  const drawn: number[] = [];
  const [red, none] = [{ r: 255, g: 0, b: 0 }, { width: 40, height: 20, channels: 3 } as const];
  const png = await sharp({ create: { ...none, background: red } })
    .png()
    .toBuffer();
  let worked = 0;
  const call = async (_name: string, { side }: { side: number }): Promise<DrawnFile> => {
    drawn.push(side);
    const work = side > 500 ? large : small;
    for (let step = 0; step < Math.min(work * busy, 60_000); step += 100 * busy) {
      await new Promise((resolve) => setTimeout(resolve, 100 * busy));
      worked += Math.min(100, work);
    }
    const picture = `data:image/png;base64,${png.toString('base64')}`;
    return { milliseconds: work * busy, width: 40, height: 20, isStated: true, picture };
  };
  const page = { closed: false, load: async () => {}, close: () => {}, call };
  const workTimes = async () => new Map([[1, worked]]);
  host.desktop.openPage = async () => ({ ...page, workTimes }) as unknown as Page;
  return { host, drawn };
}

/** Lets time pass by itself. */
function hurry(): void {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'performance'] });
  const passing = setImmediateAgain(() => vi.advanceTimersByTime(100));
  onTestFinished(() => {
    passing.end();
    vi.useRealTimers();
  });
}

function setImmediateAgain(step: () => void): { end(): void } {
  let isOver = false;
  const next = (): void => {
    if (isOver) return;
    step();
    setImmediate(next);
  };
  setImmediate(next);
  return { end: () => void (isOver = true) };
}

async function stored({ vault }: TestHost, svg: string, source = 'design'): Promise<string> {
  const { ref } = await vault.addAsset(null, Buffer.from(svg), { ext: 'svg', source });
  return `pellu://vault/${path.relative(vault.root, vault.resolve(ref)!)}`;
}

/** What a page gets at an address: null for what lies there. */
async function given({ desktop }: TestHost, address: string, asker?: 'hidden'): Promise<string | null> {
  const file = await desktop.fileFor(address, asker);
  return file && `${path.extname(file)} ${fs.readFileSync(file, 'utf8')}`;
}

test('a drawing is drawn once, out of sight: lists get a small picture, and pages the drawing itself', async () => {
  const { host, drawn } = await withPages({ small: 20 });
  const address = await stored(host, ROSE);
  // Hidden pages may be given up, and wait for nothing.
  expect([await given(host, address, 'hidden'), drawn]).toEqual([null, []]);
  expect(await given(host, `${address}?w=240`)).toMatch(/^\.webp RIFF/);
  expect([await given(host, address), drawn]).toEqual([null, [500]]);
  const texture = await stored(host, drawing('<path d="M1 1"/>'), 'texture');
  expect([await given(host, texture), drawn]).toEqual([null, [500]]);
});

test.each([
  ['files get it sharp', 900, null],
  ['files get the bitmap, too, where the drawing would hold them up', 9000, 'a bitmap'],
])('a slow drawing is a bitmap in windows; %s', async (_what, large, inFiles) => {
  hurry();
  const { host, drawn } = await withPages({ small: 300, large });
  const address = await stored(host, ROSE);
  const shown = await given(host, address);
  expect(shown).toMatch(/^\.svg <svg [^>]*width="40" height="20".*<image .*data:image\/png/);
  expect(await given(host, address, 'hidden')).toBe(inFiles && shown);
  expect(drawn).toEqual([500, 2400]);
});

test('a drawing that waits for other programs is no slow one', async () => {
  hurry();
  const { host } = await withPages({ small: 100, busy: 100 });
  expect(await given(host, await stored(host, ROSE))).toBeNull();
});

test('one that never ends is refused when it is added; where a design brought it, lists and pages get others', async () => {
  hurry();
  const { host, drawn } = await withPages({ small: Infinity });
  const { id } = host.vault.createDesign({ width: 5, height: 5 });
  const adding = host.desktop.call('asset:add-bytes', id, Buffer.from(ROSE), 'svg', 'card.svg');
  await expect(adding).rejects.toThrow('card.svg takes too long to draw; save it as a PNG');
  const address = await stored(host, ROSE);
  expect(await given(host, address)).toContain('This drawing takes too long to show');
  expect(await given(host, `${address}?w=240`)).toMatch(/^\.svg <svg (?!.*text)/);
  expect(drawn).toEqual([500]);
});

test('a page with many drawings has them all after a few hidden pages have looked at them', async () => {
  const { host, drawn } = await withPages({ small: 20 });
  const opening = vi.spyOn(host.desktop, 'openPage');
  const drawings = Array.from({ length: 40 }, (_, index) => drawing(`<path d="M${index} 0h9"/>`));
  const addresses = await Promise.all(drawings.map((svg) => stored(host, svg)));
  expect(await Promise.all(addresses.map((address) => given(host, address)))).toEqual(Array(40).fill(null));
  expect(drawn).toHaveLength(40);
  expect(opening.mock.calls.length).toBeLessThan(5);
});

test('a drawing is looked at also where the first hidden page fails to open', async () => {
  hurry();
  const { host } = await withPages({ small: Infinity });
  vi.spyOn(host.desktop, 'openPage').mockRejectedValueOnce(new Error('The browser has ended.'));
  expect(await given(host, await stored(host, ROSE))).toContain('This drawing takes too long to show');
});

test('lists leave out what nobody has drawn yet, and the window hears when it comes', async () => {
  hurry();
  const { host } = await withPages({ small: 3000 });
  await Promise.all(['M0 0', 'M1 1', 'M2 2'].map((d) => stored(host, drawing(`<path d="${d}"/>`))));
  await host.vault.addAsset(null, Buffer.from('photo'), { ext: 'png', source: 'upload' });
  const list = () => host.desktop.call<LibraryPicture[]>('pictures:list');
  expect(await list()).toContainEqual(expect.objectContaining({ ext: 'png' }));
  expect((await list()).length).toBeLessThan(4);
  await expect.poll(() => host.desktop.events).toContainEqual({ event: 'files:changed', value: null });
  await expect.poll(list).toHaveLength(4);
});
