// Pictures of designs in other documents and in listings, drawn with the real browser.
import fs from 'node:fs';
import path from 'node:path';
import type { Variable } from '@vantelle/design-format';
import type { MadePicture, StoredFile, WrittenExport } from '@vantelle/host-bridge';
import sharp from 'sharp';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../../testing/desktop.ts';
import { testHost, withElements, type TestHost } from '../test-host.ts';
import { answerDialogs, type Choices } from '../../harness/given-answers.ts';

// Replaces only the assets folder, from which drawMockup takes its products, and keeps all other
// paths. The folder is resolved from the working directory, so the tests must run where
// content/assets exists.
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
  started = await startExportDesktop(path.resolve('content/assets'));
}, 60_000);
afterAll(() => started.end());

/**
 * Looks up the host at each call, since every test gets a new one.
 */
const call = <Answer>(channel: string, ...args: unknown[]) => host.desktop.call<Answer>(channel, ...args);

/**
 * Gives the card a single empty page in this colour. The page's mark is a hash of what shows, so
 * another colour means another mark.
 */
const paint = (background: string): void => {
  const { document } = host.vault.get(card)!;
  const pages = [{ page_num: 1, elements: [], background, backgroundImage: null }];
  host.vault.updateDocument(card, { ...document, pages });
};

beforeEach(async () => {
  host = await testHost();
  // Pages for drawing come from the one browser that all tests share, while channels and the
  // library belong to this test's host.
  host.desktop.openPage = started.desktop.openPage;
  choices = answerDialogs(host.desktop, host.folder);
  card = host.vault.createDesign({ name: 'Card', width: 50, height: 70 }).id;
  into = host.vault.createDesign({ name: 'Wall', width: 50, height: 50 }).id;
  paint('#ff0000');
});

/** The file of a page at twice its size. */
const exported = async (): Promise<string> =>
  (await call<WrittenExport>('export:file', card, { format: 'png', scale: 2 })).files[0]!;
/**
 * Compares the mark that the design has now with the noted one. A design that is gone has the mark
 * null and would count as old here, unlike in DesignMarks.isOld.
 */
const isOld = async ({ from }: MadePicture): Promise<boolean> =>
  (await call<string[]>('mockups:design-marks', [from]))[0] !== from.mark;
const looks = async (file: string): Promise<unknown[]> => {
  // Without alpha a pixel of these pictures takes three bytes, so the first three are the colour
  // of the top left one.
  const { data, info } = await sharp(file).removeAlpha().raw().toBuffer({ resolveWithObject: true });
  return [info.width, info.height, ...data.subarray(0, 3)];
};

test('an exported picture knows its design wherever it was added, and is drawn again as it was exported', async () => {
  const bytes = new Uint8Array(fs.readFileSync(await exported()));
  // The picture goes to another design under another name. It is still recognised, because notes
  // are found by a file's content.
  const { ref } = await call<StoredFile>('asset:add-bytes', into, bytes, 'png', 'My card.png');
  const made = (...refs: string[]) => call<MadePicture[]>('pictures:made', refs);
  // A path without a note is left out of the answer, so the first entry belongs to the second
  // path.
  const [first] = await made('assets/images/other.png', ref);
  expect([first, await isOld(first!)]).toMatchObject([{ picture: ref, name: 'Card' }, false]);
  paint('#0000ff');
  expect(await isOld(first!)).toBe(true);
  const now = await call<StoredFile>('pictures:draw-again', into, ref);
  expect(now.name).toBe('My card.png');
  // The note keeps how the page was exported: 50 by 70 at scale 2 gives 100 by 140 again, now in
  // blue.
  expect(await looks(host.vault.resolve(now.ref)!)).toEqual([100, 140, 0, 0, 255]);
  expect(await isOld((await made(now.ref))[0]!)).toBe(false);
  host.vault.remove(card);
  expect(await made(ref, now.ref)).toEqual([]);
}, 60_000);

test('a listing’s own photo shows an example where its design waits for a buyer’s words', async () => {
  const write = (text: string, variables?: Variable[]): void => {
    const words = { type: 'textbox', text, left: 2, top: 2, width: 46, fontSize: 12 };
    host.vault.updateDocument(card, { ...withElements(host, card, words), variables });
  };
  const pixels = (file: string) => sharp(file).raw().toBuffer();
  write('Lily');
  // The measure for the end of the test. The photo is added while the card says Emma, so only a
  // new drawing that fills in the default value Lily can match these pixels; a drawn placeholder
  // wouldn't.
  const wanted = await pixels(await exported());
  write('Emma');
  // Adding photos asks for files in a dialog. This is the answer it gets, so it has to be set
  // before the call.
  choices.files = [await exported()];
  await call('etsy:images:add', into);
  write('{{name}}', [{ id: 'name', label: 'Name', type: 'text', default_value: 'Lily' }]);
  const { draftImages } = await call<{ draftImages: { name: string }[] }>('etsy:images:refresh', into);
  const photo = path.join(host.vault.root, 'etsy/staging', into, 'own-photos', draftImages[0]!.name);
  expect(wanted.equals(await pixels(photo))).toBe(true);
}, 60_000);

test('a listing’s own photo of a design is drawn again in its place', async () => {
  choices.files = [await exported()];
  await call('etsy:images:add', into);
  paint('#0000ff');
  const { made } = await call<{ made: MadePicture[] }>('etsy:images:made', into);
  expect(await isOld(made[0]!)).toBe(true);
  const done = await call('etsy:images:refresh', into);
  // The photo keeps its name, and only the content under that name changes.
  expect(done).toMatchObject({ draftImages: [{ name: made[0]!.picture }] });
  const photo = path.join(host.vault.root, 'etsy/staging', into, 'own-photos', made[0]!.picture);
  expect(await looks(photo)).toEqual([100, 140, 0, 0, 255]);
}, 60_000);

test('versions of a design that a listing shows side by side are kept', async () => {
  const add = async (): Promise<unknown> => {
    choices.files = [await exported()];
    await call('etsy:images:add', into);
    return (await call<{ made: MadePicture[] }>('etsy:images:made', into)).made.length;
  };
  // Two photos of the card in the same state both count: one after the first call, two after the
  // second.
  expect([await add(), await add()]).toEqual([1, 2]);
  paint('#0000ff');
  // The listing now has the card twice in red and once in blue. None of the three is reported as
  // made from it, as drawing them again would make all of them blue.
  expect(await add()).toBe(0);
}, 60_000);

test('a mockup follows its design, also one that was saved with others, on a page, and in a picture of that page', async () => {
  const { vault } = host;
  // Reads the middle pixel: in 64 by 64 it starts at byte (32 * 64 + 32) * 3 = 6240. Dividing by
  // 128 and rounding turns 255 into 2 and 30 into 0, so slight shifts from JPEG or shading don't
  // matter.
  const shown = async (bytes: Uint8Array): Promise<number[]> => {
    const { data, info } = await sharp(bytes).removeAlpha().raw().toBuffer({ resolveWithObject: true });
    const at = (Math.floor(info.height / 2) * info.width + Math.floor(info.width / 2)) * 3;
    return [...data.subarray(at, at + 3)].map((value) => Math.round(value / 128));
  };
  const fileOf = ({ ref }: { ref: string }): Uint8Array =>
    new Uint8Array(fs.readFileSync(vault.resolve(ref)!));
  const [mark] = await call<string[]>('mockups:design-marks', [{ design: card }]);
  const from = { design: card, mark: mark! };
  const look = { mockup: 'poster-flat', color: '#ffffff', cutOut: false };
  // A plain red square is enough for the saved mockup, since its bytes only have to lead to the
  // note.
  const old = new Uint8Array(
    await sharp({ create: { width: 64, height: 64, channels: 3, background: 'red' } })
      .jpeg()
      .toBuffer(),
  );
  const made = { from, mockup: { ...look, format: 'jpg' } };
  // The second file has no origin, so the note must go to the poster's content alone.
  await call('mockups:save', {
    format: 'jpg',
    files: [
      { name: 'Poster', bytes: old, made },
      { name: 'Blank', bytes: Uint8Array.of(7) },
    ],
  });
  const { ref } = await call<StoredFile>('asset:add-bytes', into, old, 'jpg');
  const data = { ...look, design: null, place: { scale: 1, x: 0, y: 0 }, from };
  // 64 times 0.78125 is 50, so the poster fills the wall's page and covers its middle pixel.
  const mockup = {
    type: 'image',
    src: ref,
    width: 64,
    height: 64,
    scaleX: 0.78125,
    scaleY: 0.78125,
    left: 0,
    top: 0,
    originX: 'left',
    originY: 'top',
    qtvMockup: data,
  };
  vault.updateDocument(into, withElements(host, into, mockup));
  const { files } = await call<WrittenExport>('export:file', into, { format: 'png' });
  // The wall's picture joins the card's files but isn't put on its page, so the two designs don't
  // show each other.
  const picture = await call<StoredFile>(
    'asset:add-bytes',
    card,
    new Uint8Array(fs.readFileSync(files[0]!)),
    'png',
  );
  const [first] = await call<MadePicture[]>('pictures:made', [picture.ref]);
  expect([first, await isOld(first!)]).toMatchObject([{ name: 'Wall', shows: [into, card] }, false]);
  // Only the card changes. The wall's mark still becomes another one, because DesignMarks.of adds
  // a mark of the changed designs that show there.
  paint('#0000ff');
  expect(await isOld(first!)).toBe(true);
  expect(await shown(fileOf(await call<StoredFile>('pictures:draw-again', into, ref)))).toEqual([0, 0, 2]);
  // The stored wall still refers to the red poster. For this drawing, showAsNow swaps in a fresh
  // one in the document that is drawn, not in the library.
  const now = await call<StoredFile>('pictures:draw-again', card, picture.ref);
  expect(await shown(fileOf(now))).toEqual([0, 0, 2]);
  // All that the wall shows could be drawn as it is now, so the note got the full mark. With the
  // wall's own mark alone, the new picture would count as old at once.
  expect(await isOld((await call<MadePicture[]>('pictures:made', [now.ref]))[0]!)).toBe(false);
  // What was drawn of the page as it is stored is old from the start.
  expect(vault.get(into)!.document.pages[0]!.elements[0]).toMatchObject({ src: ref });
}, 60_000);

test('the film of a listing follows the design, and what that shows', async () => {
  const { files } = await call<WrittenExport>('export:file', card, { format: 'png' });
  const { ref } = await call<StoredFile>(
    'asset:add-bytes',
    into,
    new Uint8Array(fs.readFileSync(files[0]!)),
    'png',
  );
  const picture = {
    type: 'image',
    src: ref,
    width: 50,
    height: 70,
    left: 0,
    top: 0,
    originX: 'left',
    originY: 'top',
  };
  host.vault.updateDocument(into, withElements(host, into, picture));
  const film = await call<WrittenExport>('export:file', into, { format: 'video', shortSide: 120, fps: 24 });
  choices.files = [film.files[0]!];
  const { videos } = await call<{ videos: { name: string }[] }>('etsy:video:add', into);
  const place = path.join(host.vault.root, 'etsy/staging', into, 'videos', videos[0]!.name);
  // Kept as bytes, because the refresh writes the new film to the same place.
  const before = fs.readFileSync(place);
  const madeNow = async () => (await call<{ made: MadePicture[] }>('etsy:images:made', into)).made[0]!;
  expect(await isOld(await madeNow())).toBe(false);
  paint('#0000ff');
  expect(await isOld(await madeNow())).toBe(true);
  // The size is read after the call has ended, so it is that of the new film.
  expect(await call('etsy:images:refresh', into)).toMatchObject({
    videos: [{ name: videos[0]!.name, bytes: fs.statSync(place).size }],
  });
  expect([before.equals(fs.readFileSync(place)), await isOld(await madeNow())]).toEqual([false, false]);
}, 120_000);
