// Pictures of designs in other documents and in listings, drawn with the real browser.
import fs from 'node:fs';
import path from 'node:path';
import type { MadePicture, StoredFile, WrittenExport } from '@vantelle/host-bridge';
import sharp from 'sharp';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../../testing/desktop.ts';
import { testHost, type TestHost } from '../test-host.ts';
import { answerDialogs, type Choices } from '../../harness/given-answers.ts';

vi.mock('../../base/paths.ts', async (load) => ({
  ...(await load<object>()),
  APP_ASSETS: path.resolve('content/assets'),
}));

let started: ExportDesktop;
let host: TestHost;
let choices: Choices;
let card: string;
let into: string;

beforeAll(async () => {
  started = await startExportDesktop();
}, 60_000);
afterAll(() => started.end());

const call = <Answer>(channel: string, ...args: unknown[]) => host.desktop.call<Answer>(channel, ...args);

const paint = (background: string): void => {
  const { document } = host.vault.get(card)!;
  const pages = [{ page_num: 1, elements: [], background, backgroundImage: null }];
  host.vault.updateDocument(card, { ...document, pages });
};

beforeEach(async () => {
  host = await testHost();
  host.desktop.openPage = started.desktop.openPage;
  choices = answerDialogs(host.desktop, host.folder);
  card = host.vault.createDesign({ name: 'Card', width: 50, height: 70 }).id;
  into = host.vault.createDesign({ name: 'Wall', width: 50, height: 50 }).id;
  paint('#ff0000');
});

/** The file of a page at twice its size. */
const exported = async (): Promise<string> =>
  (await call<WrittenExport>('export:file', card, { format: 'png', scale: 2 })).files[0]!;
const isOld = async ({ from }: MadePicture): Promise<boolean> =>
  (await call<string[]>('mockups:design-marks', [from]))[0] !== from.mark;
const looks = async (file: string): Promise<unknown[]> => {
  const { data, info } = await sharp(file).removeAlpha().raw().toBuffer({ resolveWithObject: true });
  return [info.width, info.height, ...data.subarray(0, 3)];
};

test('an exported picture knows its design wherever it was added, and is drawn again as it was exported', async () => {
  const bytes = new Uint8Array(fs.readFileSync(await exported()));
  const { ref } = await call<StoredFile>('asset:add-bytes', into, bytes, 'png', 'My card.png');
  const made = (...refs: string[]) => call<MadePicture[]>('pictures:made', refs);
  const [first] = await made('assets/images/other.png', ref);
  expect([first, await isOld(first!)]).toMatchObject([{ picture: ref, name: 'Card' }, false]);
  paint('#0000ff');
  expect(await isOld(first!)).toBe(true);
  const now = await call<StoredFile>('pictures:draw-again', into, ref);
  expect(now.name).toBe('My card.png');
  expect(await looks(host.vault.resolve(now.ref)!)).toEqual([100, 140, 0, 0, 255]);
  expect(await isOld((await made(now.ref))[0]!)).toBe(false);
  host.vault.remove(card);
  expect(await made(ref, now.ref)).toEqual([]);
}, 60_000);

test('a listing’s own photo of a design is drawn again in its place', async () => {
  choices.files = [await exported()];
  await call('etsy:images:add', into);
  paint('#0000ff');
  const { made } = await call<{ made: MadePicture[] }>('etsy:images:made', into);
  expect(await isOld(made[0]!)).toBe(true);
  const done = await call('etsy:images:draw-again', into, made[0]!.picture);
  expect(done).toMatchObject({ isDrawn: true, draftImages: [{ name: made[0]!.picture }] });
  const photo = path.join(host.vault.root, 'etsy/staging', into, 'own-photos', made[0]!.picture);
  expect(await looks(photo)).toEqual([100, 140, 0, 0, 255]);
  expect(await call('etsy:images:draw-again', into, '../other.png')).toMatchObject({ isDrawn: false });
}, 60_000);

test('versions of a design that a listing shows side by side are kept', async () => {
  const add = async (): Promise<unknown> => {
    choices.files = [await exported()];
    await call('etsy:images:add', into);
    return (await call<{ made: MadePicture[] }>('etsy:images:made', into)).made.length;
  };
  expect([await add(), await add()]).toEqual([1, 2]);
  paint('#0000ff');
  expect(await add()).toBe(0);
}, 60_000);

test('a mockup is taken as the window draws it, also when it was saved with others', async () => {
  const pictures = await Promise.all(
    ['red', 'blue'].map((background) =>
      sharp({ create: { width: 4, height: 4, channels: 3, background } })
        .png()
        .toBuffer(),
    ),
  );
  const [old, fresh] = pictures.map((picture) => new Uint8Array(picture));
  const made = {
    from: { design: card, mark: 'before' },
    mockup: { mockup: 'mug', color: '#ffffff', cutOut: false, format: 'png' },
  };
  const files = [
    { name: 'Mug', bytes: old, made },
    { name: 'Blank', bytes: fresh },
  ];
  await call('mockups:save', { format: 'png', files });
  const { ref } = await call<StoredFile>('asset:add-bytes', into, old, 'png');
  const [mug] = await call<MadePicture[]>('pictures:made', [ref]);
  expect(mug).toMatchObject({ name: 'Card', mockup: made.mockup });
  expect(await call('pictures:draw-again', into, ref)).toBeNull();
  const now = await call<StoredFile>('pictures:draw-again', into, ref, { bytes: fresh, mark: 'now' });
  expect(await call('pictures:made', [now.ref])).toMatchObject([{ from: { mark: 'now' } }]);
});
