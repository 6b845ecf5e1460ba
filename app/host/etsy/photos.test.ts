// Listing photos, drawn with the real browser.
import fs from 'node:fs';
import path from 'node:path';
import { fakeDesktop, type FakeDesktop } from '@vantelle/desktop/fake';
import type { ListingPhoto } from '@vantelle/selling/listing/draft';
import type { StagedPhoto } from '@vantelle/host-bridge';
import { Vault } from '@vantelle/vault';
import sharp from 'sharp';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../../testing/desktop.ts';
import type { HostContext } from '../../base/context.ts';
import { designFacts } from './design-facts.ts';
import { etsyServices } from './etsy-services.ts';
import { etsyHandlers } from './etsy.ts';
import { refreshPhotos } from './photos.ts';
import type { EtsyServices } from './services.ts';

// Vitest lifts this call above the imports, so the modules under test already see the replaced
// folder. The other exports stay real.
vi.mock('../../base/paths.ts', async (load) => ({
  ...(await load<object>()),
  APP_ASSETS: path.resolve('content/assets'),
}));

/**
 * The browser, vault and services are started once and shared by all tests, as starting them is
 * slow. Only `id` is new for each test, which keeps their drafts and files apart.
 */
let started: ExportDesktop;
let vault: Vault;
let desktop: FakeDesktop;
let services: EtsyServices;
let handlers: ReturnType<typeof etsyHandlers>;
let id: string;

beforeAll(async () => {
  started = await startExportDesktop(path.resolve('content/assets'));
  vault = Vault.open(path.join(started.library, 'library'));
  // Dialogs are faked and answered from a queue, while openPage is the real one, so that photos
  // are truly drawn.
  desktop = Object.assign(fakeDesktop(), { openPage: started.desktop.openPage });
  const log = { write: (...told: unknown[]) => console.error(...told) };
  // The cast hides that this context has just three members. Code under test that comes to need
  // another one finds it undefined here.
  services = etsyServices({ desktop, vault, log } as unknown as HostContext);
  handlers = etsyHandlers(services);
}, 60_000);

afterAll(async () => {
  // The vault's files lie in the library of the started desktop, so it is closed before that ends.
  vault.close();
  await started.end();
});

/**
 * Leaves one empty page in a single colour, so that the pixel in the middle of a photo tells which
 * state of the design was drawn.
 */
const paint = (background: string) => {
  const { document } = vault.get(id)!;
  vault.updateDocument(id, {
    ...document,
    pages: [{ page_num: 1, elements: [], background, backgroundImage: null }],
  });
};

beforeEach(() => {
  // The id has to be set before paint runs, since paint looks the design up by it.
  ({ id } = vault.createDesign({
    name: 'Card',
    width: 500,
    height: 700,
    print: { width: 5, height: 7, unit: 'in' },
  }));
  paint('#ff0000');
});

interface Photos {
  images: StagedPhoto[];
  draftImages: ListingPhoto[];
}
/**
 * Handlers can also answer null or an error. Throwing the whole answer as JSON makes a failed test
 * say why, instead of failing later on a missing field.
 */
async function photos(answer: unknown): Promise<Photos> {
  const told = await answer;
  if (told === null || typeof told !== 'object' || !('draftImages' in told))
    throw new Error(JSON.stringify(told));
  return told as Photos;
}
const names = (rows: readonly { name: string }[]): string => rows.map(({ name }) => name).join(' ');
/**
 * Reads the pixel at column 1000 of row 1000 and scales each colour from 0–255 to 0–3. JPEG shifts
 * colours slightly, and this absorbs it: 254 / 85 is 2.99 and rounds to 3, so red reads [3, 0, 0].
 */
const middle = async (place: 'images' | 'mockups', name: string): Promise<number[]> => {
  const file = path.join(services.folder.place(id, place), name);
  const { data, info } = await sharp(file).raw().toBuffer({ resolveWithObject: true });
  expect([info.width, info.height]).toEqual([2000, 2000]);
  const at = (1000 * info.width + 1000) * info.channels;
  return [...data.subarray(at, at + 3)].map((value) => Math.round(value / 85));
};

test('Photos follow the design, in the order and with the choices of the seller', async () => {
  await photos(handlers['etsy:images:prepare'](id, ['size', 'main']));
  // Four ids make one mockup: the repeated card is made once, and the other two add nothing to
  // this listing. The new mockup goes ahead of the drawn photos.
  const made = await photos(handlers['etsy:mockups:make'](id, ['card', 'card', 'mug', 'svg']));
  expect(names(made.draftImages)).toBe('Mockup_card.jpg Design.jpg Size.jpg');
  expect(names(made.images)).toBe(names(made.draftImages));
  expect(await middle('images', 'Design.jpg')).toEqual([3, 0, 0]);
  // Size isn't asked for this time and loses its row, while the mockup stays, though it isn't
  // named either.
  const again = await photos(handlers['etsy:images:prepare'](id, ['main']));
  expect(names(again.draftImages)).toBe('Mockup_card.jpg Design.jpg');

  // Turns the order round and leaves out the new first row: Design.jpg gets rank 1 and include
  // false, Mockup_card.jpg rank 2 and include true.
  const rows = again.draftImages
    .toReversed()
    .map((row, index) => ({ ...row, rank: index + 1, include: index > 0 }));
  const { draft } = (await handlers['etsy:open'](id)) as { draft: object };
  await handlers['etsy:draft:save'](id, { ...draft, images: rows } as never);
  paint('#0000ff');
  // Both files have to turn blue in their places, while the saved rows stay exactly as the seller
  // left them.
  await refreshPhotos(services, id, designFacts(services.host, id));
  expect(await middle('images', 'Design.jpg')).toEqual([0, 0, 3]);
  expect(await middle('mockups', 'Mockup_card.jpg')).toEqual([0, 0, 3]);
  expect(await handlers['etsy:open'](id)).toMatchObject({
    draft: { images: rows },
    stale: { images: false },
  });
  // With keepsChoices, Design.jpg stays left out although it is asked for by kind, and the size
  // photo that comes back goes behind the others.
  const kept = await photos(handlers['etsy:images:prepare'](id, ['main', 'size'], { keepsChoices: true }));
  expect(kept.draftImages).toMatchObject([...rows, { name: 'Size.jpg', rank: 3 }]);
}, 120_000);

test('A listing that was of another kind meanwhile has its photos back in their order, without those left out', async () => {
  const kinds = ['main', 'digital', 'instructions'];
  // Opens the draft afresh each time, so that the edits and the new product type are laid over
  // what is saved now.
  const sellAs = async (productType: string, edited: object = {}) => {
    const { draft } = (await handlers['etsy:open'](id)) as { draft: object };
    await handlers['etsy:draft:save'](id, { ...draft, ...edited, productType } as never);
    return photos(handlers['etsy:images:prepare'](id, kinds, { keepsChoices: true }));
  };
  await sellAs('instant_download');
  const { draftImages } = await photos(handlers['etsy:mockups:make'](id, ['png']));
  // The three kinds and the png mockup make four rows. They are reversed, and the digital one is
  // left out, so that a lost order or choice would show.
  const images = draftImages.toReversed().map((row, index) => {
    return { ...row, rank: index + 1, include: row.kind !== 'digital' };
  });
  expect(images).toHaveLength(4);
  // As a physical product the listing shows just the design. The rows of the others must outlast
  // this, because the next step expects all four back, with their ranks and the digital one still
  // left out.
  expect(names((await sellAs('physical', { images })).images)).toBe('Design.jpg');
  expect((await sellAs('instant_download')).draftImages).toEqual(images);
}, 120_000);

test('An own photo whose file is still on its way keeps its row and its name', async () => {
  const own = { kind: 'own', name: 'Own_Jar.jpg', include: true, rank: 1, altText: 'A candle in a jar' };
  services.folder.saveDraft(id, { images: [own] });
  // No file of that name exists here, and no kinds are asked for. The row must still survive with
  // its rank and alt text, since nothing could make it again.
  expect((await photos(handlers['etsy:images:prepare'](id, []))).draftImages).toEqual([own]);
  const file = path.join(started.library, 'Jar.jpg');
  // Written as latin1, each character becomes exactly one byte.
  fs.writeFileSync(file, 'ÿØÿÚ\0\x02..ÿÙ', 'latin1');
  desktop.dialogAnswers.push([file]);
  const { draftImages } = await photos(handlers['etsy:images:add'](id));
  // The name is taken by the waiting row, not by a file, so the new Jar.jpg becomes Own_Jar_2.jpg.
  // Otherwise the photo that arrives later would clash with it.
  expect(names(draftImages)).toBe('Own_Jar.jpg Own_Jar_2.jpg');
}, 120_000);

test('A listing is offered the templates that are true of it, and only those', async () => {
  const offered = async (draft: object): Promise<string> => {
    await handlers['etsy:draft:save'](id, draft as never);
    const answer = await handlers['etsy:mockups:list'](id);
    // The answer may be an error instead. This check also narrows the type, so that templates can
    // be read below.
    if (!('templates' in answer)) throw new Error(JSON.stringify(answer));
    expect(answer.templates.every(({ url }) => url?.startsWith('data:image/jpeg;base64,/9j/'))).toBe(true);
    return answer.templates.map((template) => template.id).join(' ');
  };
  // Without the PNG in the package its template isn't offered. A physical product gets things to
  // print on instead, and keeps only the frame and the card from this list.
  expect(await offered({ packageOptions: { png: false } })).toBe('frame card pdf bundle desk');
  expect(await offered({ productType: 'physical' })).toBe(
    'shirt-white shirt-black tote mug sticker frame card',
  );
  // Without a list of kinds, a physical listing gets these two photos.
  const { draftImages } = await photos(handlers['etsy:images:prepare'](id));
  expect(names(draftImages)).toBe('Design.jpg Size.jpg');
}, 120_000);

test('The seller’s own photos and videos are copied under names of their own, and taken away again', async () => {
  const jpeg = 'ÿØÿÚ\0\x02..ÿÙ';
  const png = '\x89PNG\r\n';
  const clip = '\0\0\0\x08ftyp';
  // Each file gets a folder of its own, numbered by how many entries the library has, so that the
  // same name can be chosen twice. Truncating to a larger size pads the file with zeros, which
  // makes a file of 20,000,001 bytes without writing that much content.
  const file = (name: string, content: string, bytes = content.length): string => {
    const place = path.join(started.library, `chosen-${fs.readdirSync(started.library).length}`, name);
    fs.mkdirSync(path.dirname(place));
    fs.writeFileSync(place, content, 'latin1');
    fs.truncateSync(place, bytes);
    return place;
  };
  const add = (...files: string[]) => {
    desktop.dialogAnswers.push(files);
    return photos(handlers['etsy:images:add'](id));
  };
  // The chosen photo carries an extra piece of text, and the copy has to equal the plain one: what
  // was written into the file doesn't go to the listing.
  const portrait = file('Me.jpg', jpeg.replace('ÿÚ', 'ÿþ\0\x05AnnÿÚ'));
  const shown = (await add(portrait)).draftImages[0]!.name;
  expect(fs.readFileSync(path.join(services.folder.place(id, 'own-photos'), shown), 'latin1')).toBe(jpeg);
  // Taken away again so that the names expected below start from an empty list.
  await handlers['etsy:images:remove'](id, shown);

  const holiday = 'Holiday photo!.JPEG';
  const added = await add(
    file(holiday, jpeg),
    file(holiday, jpeg),
    file('!!.jpg', png),
    file('Big.png', png, 20_000_001),
    file('Words.png', 'Dear Nora'),
    file('Half.jpg', jpeg.slice(0, -2)),
    file('Phone.jpg', '\0\0\0\x1cftypheic'),
    file('Web.png', 'RIFF....WEBP'),
  );
  // A file over the size limit is told apart from those refused for their content, and one bad
  // file doesn't keep the good ones of the same choice from being added.
  expect(added).toMatchObject({
    tooBig: ['Big.png'],
    refused: [
      { name: 'Words.png', why: expect.stringContaining('is no picture') },
      { name: 'Half.jpg', why: expect.stringContaining('the end of Half.jpg is missing') },
      { name: 'Phone.jpg', why: expect.stringContaining('a HEIC photo') },
      { name: 'Web.png', why: expect.stringContaining('save Web.png as JPEG') },
    ],
  });
  // Signs that don't fit are dropped, and a second file of the same name gets _2. Nothing is left
  // of "!!", so it becomes Photo, and its ending follows the content, which is PNG despite the
  // .jpg.
  expect(names(added.draftImages)).toBe('Own_Holiday_photo.jpg Own_Holiday_photo_2.jpg Own_Photo.png');
  // Design.jpg isn't one of the seller's own photos, so this handler leaves it alone.
  expect(await handlers['etsy:images:remove'](id, 'Design.jpg')).toEqual({ removed: false });
  // A name with a folder in front still removes one photo, and the two that are left are numbered
  // anew from 1.
  const left = await photos(handlers['etsy:images:remove'](id, '../own-photos/Own_Photo.png'));
  expect(left.draftImages.map(({ rank }) => rank)).toEqual([1, 2]);

  const film = (name: string, bytes?: number, content = clip) => {
    desktop.dialogAnswers.push([file(name, content, bytes)]);
    return handlers['etsy:video:add'](id);
  };
  // The four refusals each have their own reason: the ending, the size, the content, and a film
  // that breaks off. Each comes as a note, not as an error.
  expect(await film('a.avi')).toEqual({ videos: [], note: 'A listing video is an .mp4 or .mov file.' });
  expect(await film('a.mp4', 30_000_001)).toMatchObject({
    videos: [],
    note: expect.stringContaining('over 30 MB'),
  });
  expect(await film('a.mp4', undefined, 'Dear Nora')).toMatchObject({
    note: expect.stringContaining('no video'),
  });
  expect(await film('a.mp4', undefined, `${clip}\0\0\xffÿmdat`)).toMatchObject({
    note: expect.stringContaining('The end of a.mp4 is missing'),
  });
  // The list holds just this film, so none of the refused ones left a row. Its 8 bytes are the
  // length of `clip`.
  expect(await film('Lake 1.MOV')).toEqual({ videos: [{ name: 'Lake_1.mov', bytes: 8 }] });
  const videos = services.folder.place(id, 'videos');
  // A name that points at the folder above must remove nothing, and the film is still there
  // afterwards.
  await handlers['etsy:video:remove'](id, '..');
  expect(fs.readdirSync(videos)).toEqual(['Lake_1.mov']);
  expect(await handlers['etsy:video:remove'](id, 'Lake_1.mov')).toEqual({ videos: [] });
  // The file itself has to go, not just its row in the draft.
  expect(fs.readdirSync(videos)).toEqual([]);
});
