// Exports with the real browser, looked at by programs that know nothing of it.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { fakeDesktop } from '@vantelle/desktop/fake';
import type { ElementRecord } from '@vantelle/design-format';
import { shape, track, video as film } from '@vantelle/design-format/video/video.fixture';
import type { ImageExport, PdfExport, PdfPreview } from '@vantelle/host-bridge';
import { Vault } from '@vantelle/vault';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../testing/desktop.ts';
import { drawPdf } from '../testing/pdf-programs.ts';
import { answerDialogs, pressing } from '../harness/given-answers.ts';
import type { HostContext } from '../base/context.ts';
import { exportHandlers } from './exports.ts';
import { resolveDesign } from '../base/documents/resolve-design.ts';
import { exportPages } from './pages/export-pages.ts';
import { generateCovers, renderPagePicture, renderPageThumbnails } from './covers.ts';

/**
 * These are filled once in beforeAll and shared by the tests, which also write into one folder. A
 * design's name becomes its file's name, so a new test should take a name of its own unless it
 * means to replace a file.
 */
let started: ExportDesktop;
let vault: Vault;
let host: HostContext;
let folder: string;
let photo: string;
let lobster: string;

/**
 * Resolved from the working directory, so the tests have to be started where node_modules lies.
 */
const lobsterFile = path.resolve('node_modules/@fontsource/lobster/files/lobster-latin-400-normal.woff');

beforeAll(async () => {
  started = await startExportDesktop();
  vault = Vault.open(started.library);
  folder = path.join(started.library, 'exported');
  // Dialogs and folders are fake, but openPage comes from the started desktop, so pages are drawn
  // by a real browser while nobody has to answer a dialog.
  const desktop = Object.assign(fakeDesktop({ userData: started.library, downloads: folder }), {
    openPage: started.desktop.openPage,
  });
  answerDialogs(desktop, folder);
  // The cast hides that this host has just three members; code that reaches for another one gets
  // undefined. The answer “Replace” matters because several tests export to the same file twice.
  host = { desktop, vault, questions: { askInApp: pressing(/^Replace$/) } } as unknown as HostContext;
  const { id } = vault.createDesign({ width: 10, height: 10 });
  const noise = { type: 'gaussian', mean: 128, sigma: 60 } as const;
  // Blurring averages the noise out to values close to its mean of 128. The test of a photo's
  // copies relies on this: there, a channel of 200 or more can't come from the photo and must be
  // the page behind it.
  const picture = sharp({ create: { width: 300, height: 200, channels: 3, background: '#808080', noise } });
  ({ ref: photo } = await vault.addAsset(id, await picture.blur(8).jpeg().toBuffer(), { ext: 'jpg' }));
  ({ family: lobster } = await vault.addFont(fs.readFileSync(lobsterFile), 'woff', 'Lobster'));
}, 60_000);

afterAll(async () => {
  // The vault has its files in the library of the started desktop, so it is closed before that
  // desktop ends.
  vault.close();
  await started.end();
});

/**
 * No shell takes part, so names with spaces such as “For sale” need no quoting. A program that is
 * not installed or ends with an error throws and thereby fails the test.
 */
const run = (program: string, ...args: string[]): string => execFileSync(program, args, { encoding: 'utf8' });
const file = (name: string): string => path.join(folder, name);

const text = (words: string, more: object = {}): ElementRecord => ({
  type: 'textbox',
  qtvElementType: 'text',
  text: words,
  fontFamily: lobster,
  fontSize: 60,
  width: 800,
  left: 60,
  top: 60,
  fill: '#203a72',
  ...more,
});

/** A business card of 85 × 55 mm in the library, with these elements on its pages. */
function makeCard(name: string, ...pages: ElementRecord[][]): string {
  // 1003 pixels for 85 mm are 11.8 to the millimetre, a little under 300 to the inch. At exactly
  // 300 dpi the card measures 1003.9 × 649.6, which is why the pictures below are 1004 × 650 and
  // not 1003 × 649.
  const { id, document } = vault.createDesign({ name, width: 1003, height: 649 });
  const print = { width: 85, height: 55, unit: 'mm' } as const;
  const made = pages.map((elements, index) => ({
    page_num: index + 1,
    elements,
    background: '#fff4dd',
    backgroundImage: null,
  }));
  // The bleed is stored in inches, whatever the unit of the print size: 3 / 25.4 gives 3 mm on
  // each side, so the 85 × 55 card becomes 91 × 61 with it.
  vault.updateDocument(id, { ...document, print, bleed_value: 3 / 25.4, pages: made });
  return id;
}

const exportPdf = (id: string, options: object = {}): Promise<PdfExport> =>
  exportHandlers(host)['export:file'](id, { format: 'pdf', ...options }) as Promise<PdfExport>;
/**
 * The options are spread after the format and so can replace it: { format: 'jpeg' } turns this
 * into a JPEG export.
 */
const exportImage = (id: string, options: object = {}): Promise<ImageExport> =>
  exportHandlers(host)['export:file'](id, { format: 'png', ...options }) as Promise<ImageExport>;
/**
 * A preview that can't be made is answered with an error in the result and doesn't reject, so the
 * type joins both shapes and a test reads the one it expects.
 */
const preview = (id: string, options: object = {}, shown?: object): Promise<PdfPreview & { error: string }> =>
  exportHandlers(host)['export:pdf-preview'](id, options, shown) as Promise<PdfPreview & { error: string }>;

/** Millimetres from the sheet's lower left corner. */
function boxesOf(pdf: string): Record<string, number[]> {
  // pdfinfo prints corners in points; what comes back is the width and height of each box in
  // millimetres, under its name without “Box”. A width of 240.94 points gives 240.94 × 25.4 / 72 =
  // 85. The pattern takes no minus sign, so a box with a negative corner would be absent from the
  // result.
  const lines = run('pdfinfo', '-box', pdf).matchAll(/^(\w+)Box: +([\d.]+) +([\d.]+) +([\d.]+) +([\d.]+)$/gm);
  return Object.fromEntries(
    [...lines].map(([, name, left, bottom, right, top]) => [
      name,
      [Number(right) - Number(left), Number(top) - Number(bottom)].map((side) => (side * 25.4) / 72),
    ]),
  );
}

/** The share of clearly different pixels, in per cent. */
async function difference(one: string, other: string): Promise<number> {
  // The first picture sets the size and the second is stretched to it, which evens out a pixel
  // lost or gained by rounding.
  const { width, height } = await sharp(one).metadata();
  const read = (name: string) =>
    sharp(name).flatten({ background: '#fff' }).resize(width, height, { fit: 'fill' }).raw().toBuffer();
  const [a, b] = await Promise.all([read(one), read(other)]);
  // This runs over single channel values, three to a pixel, so a pixel that differs in one channel
  // counts for a third. The threshold of 100 out of 255 lets the differing smoothing of edges
  // pass, while a shape that is missing or moved still counts.
  const apart = a.filter((value, index) => Math.abs(value - b[index]!) > 100).length;
  return (100 * apart) / a.length;
}

test('a card for the print shop: exact size, words as text, fonts inside, the photo as it is, and all as in the picture', async () => {
  const shadow = { color: 'rgba(0,0,0,0.5)', blur: 10, offsetX: 6, offsetY: 6 };
  const id = makeCard('Card: 85×55', [
    {
      type: 'image',
      src: photo,
      width: 300,
      height: 200,
      left: 600,
      top: 300,
      crossOrigin: 'anonymous',
      shadow,
    },
    text('Hello there', { shadow }),
    text('Ink & paper', { top: 200, opacity: 0.5, underline: true, fontFamily: 'DejaVu Sans' }),
    {
      type: 'rect',
      left: 60,
      top: 400,
      width: 200,
      height: 150,
      fill: '#aa2200',
      stroke: '#000000',
      strokeWidth: 6,
    },
  ]);
  const result = await exportPdf(id, { bleed: true, cropMarks: true });
  expect(result).toMatchObject({
    pages: [{ page: 1, route: 'vector' }],
    copies: 1,
    outDir: folder,
    exported: [1],
  });
  // The text elements hold the family id that addFont returned, yet the result must give the name
  // that the font was added under.
  expect(result.fontNames).toEqual(['Lobster', 'DejaVu Sans']);
  expect(result.files).toEqual([file('Card-_85_55.pdf')]);

  const [pdf] = result.files as [string];
  const boxes = boxesOf(pdf);
  // Crop marks take 6.35 mm, a quarter of an inch, on each side. The sheet is therefore 91 + 12.7
  // = 103.7 mm wide, while the bleed and trim boxes keep their own sizes.
  const marks = 2 * 6.35;
  for (const [name, sides] of Object.entries({
    Media: [91 + marks, 61 + marks],
    Bleed: [91, 61],
    Trim: [85, 55],
  }))
    for (const [at, side] of sides.entries()) expect(Math.abs(boxes[name]![at]! - side)).toBeLessThan(0.01);
  // Words can be read back only if they were written as text; letters turned into outlines would
  // leave this list empty.
  expect(run('pdftotext', '-layout', pdf, '-').split(/\s+/).filter(Boolean)).toEqual([
    'Hello',
    'there',
    'Ink',
    '&',
    'paper',
  ]);
  // The three columns say that the font is embedded, that it is a subset and that it has a map to
  // Unicode. The next check finds the photo with its own 300 × 200 pixels and still as JPEG, so it
  // was not drawn anew.
  expect(run('pdffonts', pdf)).toMatch(/Lobster.* yes yes yes/);
  expect(run('pdfimages', '-list', pdf)).toMatch(/300 +200 .* jpeg/);

  // This replaces the file that pdf names, now without bleed and marks. The comparison needs that,
  // because the picture is exported without them too and both must show the same area.
  await exportPdf(id);
  await exportImage(id, { dpi: 300 });
  run('pdftoppm', '-r', '300', '-png', '-singlefile', pdf, file('drawn'));
  expect(boxesOf(pdf).Media!.map(Math.round)).toEqual([85, 55]);
  expect(await difference(file('Card-_85_55.png'), file('drawn.png'))).toBeLessThan(1);
});

test('painted letters, photos in letters and pictures along outlines show in every program that shows PDFs', async () => {
  const colorStops = [
    { offset: 0, color: '#aa2200' },
    { offset: 1, color: '#203a72' },
  ];
  const fill = { type: 'linear', coords: { x1: 0, y1: 0, x2: 500, y2: 0 }, colorStops };
  const clipPath = text('MASK', { fontSize: 150, left: 60, top: 220, absolutePositioned: true });
  const size = { width: 300, height: 200 };
  // Places in a group count from its centre: -400 and -100 are half of its 800 × 200, so the photo
  // starts at the group's upper left corner. The mask is absolutePositioned and counts from the
  // page instead, hence its 60 and 220.
  const masked = { type: 'image', src: photo, ...size, left: -400, top: -100, scaleX: 2, clipPath };
  const id = makeCard('Painted', [
    // There is no bold Lobster: the letters are thickened.
    text('Golden words', { fill, fontWeight: 'bold', stroke: fill, strokeWidth: 3 }),
    { type: 'group', left: 60, top: 200, width: 800, height: 200, objects: [masked] },
    {
      type: 'rect',
      left: 500,
      top: 440,
      width: 300,
      height: 150,
      fill: '#ffffff',
      strokeWidth: 30,
      stroke: { type: 'pattern', source: photo, repeat: 'repeat' },
    },
  ]);
  const [pdf] = (await exportPdf(id)).files as [string];
  await exportImage(id, { dpi: 300 });
  // The two programs draw with different engines, so a construct that just one of them understands
  // shows up as a difference. The program's name also serves as the file's name and as the message
  // on failure.
  for (const program of ['pdftoppm', 'pdftocairo']) {
    run(program, '-r', '300', '-png', '-singlefile', pdf, file(program));
    expect(await difference(file('Painted.png'), file(`${program}.png`)), program).toBeLessThan(0.5);
  }
  expect(run('pdftotext', pdf, '-').split(/\s+/)).toEqual(expect.arrayContaining(['Golden', 'words']));
  // One entry is the masked photo and the other the pattern of the outline. Masks are listed as
  // “smask” and don't match. Painted letters that had become a picture would add a third.
  expect(run('pdfimages', '-list', pdf).match(/ image +\d/g)).toHaveLength(2);
});

test('several copies to a sheet share their pictures; pages go in order', async () => {
  const clipPath = text('MASK', { fontSize: 300, absolutePositioned: true, inverted: true });
  const masked = { type: 'image', src: photo, width: 300, height: 200, scaleX: 3, scaleY: 3, clipPath };
  const id = makeCard('Sheet', [text('One')], [text('Two'), masked], [text('Three')]);
  const options = { paper: 'a4', multiple: true, cropMarks: true };
  const copies = await exportPdf(id, { ...options, pages: '2' });
  expect(copies).toMatchObject({ sheets: 1, exported: [2], pages: [{ rasterised: 1 }] });
  // From the end of a line, the pattern steps back over ratio, size, two resolutions and the
  // generation 0 to reach the object number. pdfimages lists a picture for each use, so equal
  // numbers mean that it is stored once.
  const pictures = run('pdfimages', '-list', file('Sheet.pdf')).matchAll(
    / image .* (\d+) +0 +\d+ +\d+ +\S+ +\S+$/gm,
  );
  const objects = [...pictures].map(([, object]) => object);
  expect([objects.length, new Set(objects).size]).toEqual([2 * copies.copies, 1]); // each with its mask
  // A function and not a value, because the file is written again further down and has to be read
  // anew.
  const words = () => run('pdftotext', file('Sheet.pdf'), '-').match(/\w+/g);
  expect(words()).toEqual(Array(copies.copies).fill('Two'));
  expect(boxesOf(file('Sheet.pdf')).Media!.map((side) => Math.round(side * 10))).toEqual([2100, 2970]);
  expect(await exportPdf(id, { ...options, fill: 'sequence' })).toMatchObject({
    sheets: 1,
    exported: [1, 2, 3],
  });
  // The order in which pdftotext meets the words depends on how the cards lie on the sheet, so
  // they are sorted; this checks that each page is there exactly once.
  expect(words()?.toSorted((a, b) => a.localeCompare(b))).toEqual(['One', 'Three', 'Two']);
});

test('a page that can’t be written as vectors goes in as a picture, and the report says why', async () => {
  const id = makeCard('Odd', [text('Picture')]);
  const { openPage } = host.desktop;
  // The copy inherits the rest from the shared desktop and overrides openPage alone, so the other
  // tests keep a desktop that works.
  const odd = Object.assign(Object.create(host.desktop), {
    async openPage(options: Parameters<typeof openPage>[0]) {
      const page = await openPage(options);
      const { call } = page;
      // For “pageSvg” this gives a rejected promise, which is truthy, so the || below stops there.
      // For other names it gives false and the call goes on to the real page.
      const fail = (name: string) => name === 'pageSvg' && Promise.reject(new Error('no vectors'));
      // The real call was taken out beforehand, since this overwrites it on the page itself;
      // looked up later, it would find the replacement and call itself without end.
      return Object.assign(page, {
        call: (name: string, ...args: unknown[]) => fail(name) || call.call(page, name, ...args),
      });
    },
  });
  const result = await (exportHandlers({ ...host, desktop: odd })['export:file'](id, {
    format: 'pdf',
  }) as Promise<PdfExport>);
  expect(result.pages).toMatchObject([{ route: 'raster', reason: expect.stringContaining('no vectors') }]);
  expect(run('pdfimages', '-list', file('Odd.pdf'))).toMatch(/1004 +650 /);
});

test('an export that fails says why and leaves the old file', async () => {
  const id = makeCard('Kept', [text('Kept')]);
  fs.writeFileSync(file('Kept.pdf'), 'old');
  // The spy lets calls through and just counts them. A wrong page or paper has to be refused
  // before the person is asked for a file.
  const asking = vi.spyOn(host.desktop.dialogs, 'saveFile');
  await expect(exportPdf(id, { pages: '4' })).rejects.toThrow('No pages in "4": the design has 1');
  await expect(exportPdf(id, { paper: 'a0' })).rejects.toThrow('Unknown page size "a0"');
  expect(asking).not.toHaveBeenCalled();
  asking.mockRestore();
  const { family: broken } = await vault.addFont(Buffer.from('no font'), 'ttf', 'Broken Script');
  // It has the same name as the first design and so goes to the same file. The broken font is on
  // the first page only, which is why exporting page 2 succeeds below.
  const unread = makeCard('Kept', [text('Kept', { fontFamily: broken })], [text('Other')]);
  await expect(exportPdf(unread)).rejects.toThrow(
    'The font “Broken Script” could not be loaded. Give its texts another font',
  );
  // This has to come before the next export, which succeeds and replaces the old file.
  expect(fs.readFileSync(file('Kept.pdf'), 'utf8')).toBe('old');
  expect(await exportPdf(unread, { pages: '2' })).toMatchObject({ exported: [2] });
  // 1003 pixels × 30 = 30,090, above the limit of 20,000.
  await expect(exportImage(id, { scale: 30 })).rejects.toThrow(
    '30090 px is larger than the 20000 px limit — choose a lower resolution',
  );
  await expect(exportPdf('none')).rejects.toThrow('design none not found');
});

test('pictures have the size of their resolution and say it', async () => {
  const id = makeCard('Pages', [text('A')], [text('B')]);
  const png = await exportImage(id, { dpi: 300, pages: '2', cropMarks: true });
  expect(png).toMatchObject({ files: [file('Pages-p2.png')], dpi: 300, marks: 0.25 });
  // 85 mm at 300 dpi are 1004 pixels and the marks add 0.25 inch, or 75 pixels, on each side: 1004
  // + 150 = 1154, and 650 + 150 = 800.
  expect(await sharp(png.files[0]).metadata()).toMatchObject({ width: 1154, height: 800, density: 300 });
  expect(png.pages).toEqual([
    {
      page: 2,
      width: 1154,
      height: 800,
      designWidth: 1004,
      designHeight: 650,
      bytes: fs.statSync(png.files[0]!).size,
      unresolved: 0,
    },
  ]);
  const jpeg = await exportImage(id, { format: 'jpeg', dpi: 72 });
  expect(jpeg.files).toEqual([file('Pages-p1.jpg'), file('Pages-p2.jpg')]);
  // 85 / 25.4 × 72 = 240.9, rounded to 241.
  expect(await sharp(jpeg.files[1]).metadata()).toMatchObject({ format: 'jpeg', width: 241, density: 72 });
  // This design has no print size, so a resolution means nothing for it: dpi comes back as null
  // and the scale alone decides, 200 × 2 = 400.
  const { id: screen } = vault.createDesign({ name: 'Post', width: 200, height: 100 });
  expect(await exportImage(screen, { dpi: 300, scale: 2 })).toMatchObject({
    dpi: null,
    pages: [{ width: 400 }],
  });
});

test('a canvas that is not quite the shape of its paper still covers all of it', async () => {
  // Scaled to the paper's height of 1650 pixels, the canvas would be 386 × 1650 / 500 = 1273.8
  // pixels wide, but the paper has 1275. A strip of about one pixel would stay white if the page
  // were merely fitted.
  const { id, document } = vault.createDesign({ name: 'Greeting', width: 386, height: 500 });
  const pages = [{ ...document.pages[0]!, background: '#203a72' }];
  vault.updateDocument(id, { ...document, pages, print: { width: 4.25, height: 5.5, unit: 'in' } });
  await exportPdf(id);
  run('pdftoppm', '-r', '300', '-singlefile', '-png', file('Greeting.pdf'), file('Greeting-printed'));
  await exportImage(id, { dpi: 300 });
  for (const name of ['Greeting-printed.png', 'Greeting.png']) {
    const { data, info } = await sharp(file(name)).removeAlpha().raw().toBuffer({ resolveWithObject: true });
    expect([info.width, info.height]).toEqual([1275, 1650]);
    // Reads the three bytes of a pixel as one number, so a single differing pixel anywhere adds a
    // second entry to the set. It relies on removeAlpha above; a fourth channel would shift the
    // pixels.
    const colours = new Set(Array.from({ length: 1275 * 1650 }, (_, at) => data.readUIntBE(at * 3, 3)));
    expect([...colours], name).toEqual([0x203a72]);
  }
});

test('a flyer in millimetres has its exact size and colour up to its edges', async () => {
  const { id, document } = vault.createDesign({ name: 'Flyer', width: 874, height: 1240 });
  const pages = [{ ...document.pages[0]!, background: '#203a72' }];
  vault.updateDocument(id, { ...document, pages, print: { width: 148, height: 210, unit: 'mm' } });
  await exportPdf(id);
  const sides = boxesOf(file('Flyer.pdf')).Media!;
  expect([Math.abs(sides[0]! - 148) < 0.01, Math.abs(sides[1]! - 210) < 0.01]).toEqual([true, true]);
  run('pdftoppm', '-r', '300', '-singlefile', '-png', file('Flyer.pdf'), file('Flyer'));
  // Its last row and column of pixels are only partly on the paper.
  const whole = sharp(file('Flyer.png')).extract({ left: 0, top: 0, width: 1748, height: 2480 });
  // stats() looks at the input and ignores steps such as extract, so the cut picture is first made
  // into a buffer and opened again.
  const { channels } = await sharp(await whole.toBuffer()).stats();
  expect(channels.map(({ min, max }) => [min, max])).toEqual([
    [0x20, 0x20],
    [0x3a, 0x3a],
    [0x72, 0x72],
  ]);
});

test.each([{}, { bleed: true, cropMarks: true }, { paper: 'letter' }])(
  'a PDF without the background shows the paper where nothing lies, with %j',
  async (options) => {
    // The rectangle covers 200 × 150 of 1003 × 649 pixels, or 4.6 % of the bare card. On letter
    // paper its 17 × 12.7 mm are about 0.36 % of the sheet, so the lower bound has to be as small
    // as 0.2 %.
    const id = makeCard('Tag', [
      { type: 'rect', left: 400, top: 250, width: 200, height: 150, strokeWidth: 0, fill: '#aa2200' },
    ]);
    await exportPdf(id, { ...options, background: false });
    // With -transp, what the PDF leaves unpainted stays transparent, so an alpha above 0 marks
    // what was really drawn.
    run('pdftocairo', '-png', '-transp', '-r', '50', '-singlefile', file('Tag.pdf'), file('Tag'));
    const { data, info } = await sharp(file('Tag.png')).raw().toBuffer({ resolveWithObject: true });
    const alphas = data.filter((_, at) => at % info.channels === 3);
    const share = alphas.filter((alpha) => alpha > 0).length / alphas.length;
    expect(share).toBeGreaterThan(0.002);
    expect(share).toBeLessThan(0.15);
  },
);

test('what ends at the edge of a page goes on over the bleed, as its colour does', async () => {
  const half = { type: 'rect', left: 0, top: 0, width: 500, height: 649, strokeWidth: 0, fill: '#aa2200' };
  const small = { ...half, left: 700, top: 200, width: 100, height: 100 };
  const path = 'M2 16L102 16L102 116L2 116Z';
  const large = { scaleX: 2, scaleY: 3.49, opacity: 0.5 };
  // The path ends exactly in the page's lower right corner: 803 + 100 × 2 = 1003 and 300 + 100 ×
  // 3.49 = 649. Being half transparent, it would show a darker seam wherever the bleed overlapped
  // it.
  const seeThrough = { ...small, ...large, type: 'path', path, left: 803, top: 300, fill: '#0000ff' };
  // It stops 0.9 pixels, some 0.08 mm, short of the upper edge, and must still be treated as
  // reaching it.
  const missing = { ...half, left: 850, top: 0.9, width: 100, height: 100 };
  const outlined = { ...missing, left: 710, stroke: '#aa2200', strokeWidth: 8 };
  // The words begin 10 pixels above the ground of their group and so cross the page's edge. The
  // bleed may continue the ground but not the letters; the row of points from 48 to 57 at a height
  // of 2 looks for them.
  const words = text('HHH', { left: -70, top: -60, fontFamily: 'DejaVu Sans', fontSize: 70 });
  const ground = { ...half, left: -75, top: -50, width: 150, height: 100 };
  const group = { type: 'group', left: 520, top: 0, width: 150, height: 100, objects: [ground, words] };
  const id = makeCard('Edges', [half, small, seeThrough, missing, outlined, group]);
  await exportPdf(id, { bleed: true });
  // 254 dots to the inch are 10 to the millimetre, which is the factor that colourAt uses.
  run('pdftoppm', '-r', '254', '-singlefile', '-png', file('Edges.pdf'), file('Edges'));
  const { data, info } = await sharp(file('Edges.png')).raw().toBuffer({ resolveWithObject: true });
  // In millimetres from the sheet's corner; the page begins 3 mm from there.
  const colourAt = (x: number, y: number) => {
    const at = info.channels * (y * 10 * info.width + x * 10);
    return [...data.subarray(at, at + 3)];
  };
  const isLike = (one: number[], other: number[]): boolean =>
    one.every((value, at) => Math.abs(value - other[at]!) < 4);
  for (const [x, y] of [
    [1, 1],
    [1, 30],
    [20, 1],
    [20, 60],
    [20, 30],
    // What misses the edge by a little, and a group without its words.
    ...[2.9, 3, 3.1].flatMap((across) => [
      [67, across],
      [79, across],
    ]),
    ...[48, 49, 50, 51, 52, 53, 54, 55, 56, 57].map((across) => [across, 2]),
  ] as [number, number][])
    expect(isLike(colourAt(x, y), [0xaa, 0x22, 0]), `${x} ${y}`).toBe(true);
  // Between and beside the shapes nothing touches the upper edge, so the bleed has the page's
  // background there. The points after these lie on both sides of the cuts at 3 + 85 = 88 and 3 +
  // 55 = 58 mm; half blue over #fff4dd gives 7f 7a ee.
  for (const x of [61, 90]) expect(isLike(colourAt(x, 1), [0xff, 0xf4, 0xdd]), `${x}`).toBe(true);
  // Both within the page and beyond it, next to where it is cut.
  for (const [x, y] of [
    [80, 45],
    [87.6, 45],
    [90, 45],
    [80, 57.6],
    [80, 60],
  ] as const)
    expect(isLike(colourAt(x, y), [0x7f, 0x7a, 0xee]), `${x} ${y}`).toBe(true);
});

test('a photo that fills a page with its copies is no finer than it is printed, and one alone stays as it is', async () => {
  const one = {
    type: 'image',
    src: photo,
    width: 300,
    height: 200,
    scaleX: 0.2,
    scaleY: 0.2,
    left: 9,
    top: 9,
  };
  const gaps = { imagePatternHorizontalSpacing: 0, imagePatternVerticalSpacing: 0 };
  const shifts = { imagePatternHorizontalOffset: 0, imagePatternVerticalOffset: 0 };
  // Gives the distinct pixel widths of the pictures in the PDF, so many copies of one size count
  // as a single entry.
  const widths = async (name: string, element: ElementRecord): Promise<string[]> => {
    await exportPdf(makeCard(name, [element]));
    const pictures = run('pdfimages', '-list', file(`${name}.pdf`)).matchAll(/ image +(\d+)/g);
    return [...new Set([...pictures].map(([, width]) => width!))];
  };
  expect(await widths('One', one)).toEqual(['300']);
  // 60 of the card's 1003 pixels are 5 mm: 80 dots at 400 to the inch.
  expect(await widths('Many', { ...one, ...gaps, ...shifts, type: 'imagePattern' })).toEqual(['80']);
  // The page's background has channels from 221 to 255 and the photo stays near 128, so a thin
  // line between two copies would lift the maximum above 200.
  const { channels } = await sharp(await drawPdf('ghostscript', file('Many.pdf'))).stats();
  expect(Math.max(...channels.map(({ max }) => max)), 'a gap between the copies').toBeLessThan(200);
});

test('the preview shows a sheet of what is on the screen, whatever else is asked', async () => {
  const id = makeCard('Shown', [text('Stored')], [text('Second')]);
  // The red background is changed in this object and not saved; it reaches the preview only as the
  // third argument.
  const unsaved = vault.get(id)!.document;
  unsaved.pages[0]!.background = '#ff0000';
  const asked = [
    preview(id, { pages: 'x' }),
    preview(id, { longPx: 50 }, unsaved),
    preview(id, { sheet: 9, paper: 'letter', background: false }),
    preview(id, { background: false }),
  ];
  const [bad, red, last, clear] = await Promise.all(asked);
  expect(bad).toEqual({ error: '"x" is not a page or a range like 2-4' });
  // There is no sheet 9, so the last one is shown; sheetIndex counts from 0. Paper is opaque even
  // without a background, while the preview without paper below is transparent.
  expect(last).toMatchObject({ sheetIndex: 1, sheets: 2, page: 2, transparent: false, route: 'vector' });
  const read = async ({ image }: PdfPreview) => {
    const { data, info } = await sharp(Buffer.from(image.split(',')[1]!, 'base64'))
      .ensureAlpha()
      .raw()
      .toBuffer({ resolveWithObject: true });
    return [info.width, info.height, ...data.subarray(0, 4)];
  };
  // The 50 asked for is raised to 200 on the long side, and 200 × 55 / 85 = 129. Without a wish it
  // is 640, which gives 414 for the card and 495 × 640 for letter. The last four numbers are the
  // upper left pixel.
  expect(await read(red!)).toEqual([200, 129, 255, 0, 0, 255]);
  expect(await read(last!)).toEqual([495, 640, 255, 255, 255, 255]);
  expect(await read(clear!)).toEqual([640, 414, 0, 0, 0, 0]);
});

test('nothing that a design brings into the export page runs', async () => {
  const hostile =
    '<svg onload="window.ran = 1"></svg><img src="data:," onerror="window.ran = 1"><script>window.ran = 1</script>';
  const ran = await exportPages(host.desktop).use(async (page) => {
    await page.call('showSheets', { html: hostile, pictures: [] });
    // A script that comes in as markup may stay idle by the rules of HTML alone. One made with
    // createElement would normally run when added, so this shows that the page itself forbids it.
    await page.evaluate(
      `document.body.append(Object.assign(document.createElement('script'), { text: 'window.ran = 1' }))`,
    );
    return page.evaluate('window.ran ?? 0');
  });
  expect(ran).toBe(0);
});

test('covers and page pictures', async () => {
  const card = makeCard('Cover', [text('Cover')], [text('Back')]);
  const { id: video, document: project } = vault.createDesign({ width: 100, height: 100 });
  const timeline = film([track('graphic', [shape('box', [240, 240])])]);
  const { width, height } = timeline;
  vault.updateDocument(video, { ...project, width, height, timeline: { ...timeline } });
  const resolve = (id: string) => resolveDesign(vault, id);
  // The id that doesn't exist counts as failed and doesn't keep the other covers from being made.
  expect(await generateCovers(host, [card, video, 'gone'], resolve)).toEqual({ made: 2, failed: 1 });
  const cover = await sharp(path.join(vault.thumbnailDir(card), 'cover.jpg')).metadata();
  expect([cover.width, cover.height]).toEqual([512, 331]);
  // A film begins with black here; its studio's own picture stays.
  const filmed = path.join(vault.thumbnailDir(video), 'cover.jpg');
  const [red] = (await sharp(filmed).stats()).channels;
  expect((await sharp(filmed).metadata()).height).toBe(512);
  expect(red!.max).toBeGreaterThan(250);
  // The film has its cover by now, so it counts neither as made nor as failed.
  expect(await generateCovers(host, [video], resolve)).toEqual({ made: 0, failed: 0 });
  const deleted = makeCard('Deleted meanwhile', [text('Cover')]);
  // Removes the design after it was read and before its cover is written. That must not count as a
  // failure, nor bring the folder of a deleted design back.
  const andDelete = (id: string) => {
    const document = resolve(id);
    vault.remove(id);
    return document;
  };
  expect(await generateCovers(host, [deleted], andDelete)).toEqual({ made: 0, failed: 0 });
  expect(fs.existsSync(vault.thumbnailDir(deleted))).toBe(false);
  const pictures = await renderPageThumbnails(host, resolve(card)!);
  expect([...pictures.keys()]).toEqual(['thumbnails/page-1.jpg', 'thumbnails/page-2.jpg']);
  expect(await renderPagePicture(host, resolve(card)!, 5)).toBeNull();
  expect((await sharp((await renderPagePicture(host, resolve(card)!, 1, 100))!).metadata()).width).toBe(100);
});

test('every format tells of a picture whose file is gone, unless nobody would see it', async () => {
  const src = `assets/${'0'.repeat(64)}.jpg`;
  const gone = { type: 'image', src, width: 300, height: 200, left: 600, top: 300 };
  // Of the three, the second is invisible and the third begins at 2000 on a card 1003 wide, so one
  // is left to report.
  const id = makeCard('Gone', [gone, { ...gone, visible: false }, { ...gone, left: 2000 }]);
  const write = (request: object) => exportHandlers(host)['export:file'](id, request as never);
  // The format stands beside the result so that a failure says which one it was.
  for (const format of ['pdf', 'png', 'jpeg', 'svg', 'eps'])
    expect([format, await write({ format })]).toMatchObject([format, { pages: [{ unresolved: 1 }] }]);
  expect(fs.readFileSync(file('Gone.svg'), 'utf8')).toContain(`xlink:href="${src}"`);
  expect(await write({ format: 'dxf' })).toMatchObject({ pages: [{ images: 1 }] });
  const message = '1 picture could not be found in your library.';
  expect(await write({ format: 'cricut', mode: 'print' })).toMatchObject({ problems: [{ message }] });
  expect(await write({ format: 'pack' })).toMatchObject({ missing: [message] });
});

test('files to sell: all in one folder, which says what they are', async () => {
  const id = makeCard('For sale', [text('One')], [text('Two')]);
  const written = await exportHandlers(host)['export:file'](id, { format: 'pack' });
  expect(written!.files).toEqual([file('For sale')]);
  const names = fs.readdirSync(file('For sale')).sort();
  expect(names).toEqual([
    'For sale-home.pdf',
    'For sale-p1-300dpi.png',
    'For sale-p2-300dpi.png',
    'For sale-preview.jpg',
    'For sale-print.pdf',
    'README.txt',
    'listing.txt',
  ]);
  const preview = await sharp(file('For sale/For sale-preview.jpg')).metadata();
  expect(Math.max(preview.width, preview.height)).toBe(2000);
  const readme = fs.readFileSync(file('For sale/README.txt'), 'utf8');
  // The readme must name each of the other files, so a file added to the pack has to be described
  // there as well.
  for (const name of names.filter((other) => other !== 'README.txt')) expect(readme).toContain(name);
  expect(fs.readFileSync(file('For sale/listing.txt'), 'utf8')).toContain('85 × 55 mm, 2 pages.');
});

test('a story made for 1080 × 1920 pixels is printed and sold with all of them', async () => {
  const { id, document } = vault.createDesign({ name: 'Story', width: 540, height: 960 });
  vault.updateDocument(id, { ...document, pages: [{ ...document.pages[0]!, elements: [text('Sale')] }] });
  await exportHandlers(host)['export:file'](id, { format: 'pack' });
  await exportHandlers(host)['export:file'](id, { format: 'cricut', mode: 'print' });
  // The first picture comes from the pack, the second from the cut file. Both have twice the
  // canvas of 540 × 960.
  for (const picture of ['Story/Story-full.png', 'Story.png'])
    expect(await sharp(file(picture)).metadata()).toMatchObject({ width: 1080, height: 1920 });
  expect(fs.readFileSync(file('Story/listing.txt'), 'utf8')).toContain('1080 × 1920 px');
});

test('files to sell of a banner of six metres: its picture is as fine as fits, and its PDF keeps to the format', async () => {
  const { id, document } = vault.createDesign({ name: 'Banner', width: 2000, height: 100 });
  const colorStops = ['#ff0000', '#0000ff'].map((color, offset) => ({ offset, color }));
  const fill = { type: 'linear', coords: { x1: 0, y1: 0, x2: 1000, y2: 0 }, colorStops };
  const qtvLink = 'https://shop.example/';
  const half = { type: 'rect', left: 1000, top: 0, width: 1000, height: 100, fill, strokeWidth: 0, qtvLink };
  const pages = [{ ...document.pages[0]!, elements: [half] }];
  vault.updateDocument(id, { ...document, pages, print: { width: 6000, height: 300, unit: 'mm' } });
  expect(await exportHandlers(host)['export:file'](id, { format: 'pack' })).not.toHaveProperty('missing');
  // 6000 mm at 84 dpi are 19,843 pixels; 85 dpi would make 20,079 and pass the limit of 20,000.
  const picture = file('Banner/Banner-84dpi.png');
  expect(await sharp(picture).metadata()).toMatchObject({ width: 19843, density: 84 });
  const pdf = file('Banner/Banner-home.pdf');
  // Pages of more than 14,400 units are cut off, so its units are two points long.
  expect(fs.readFileSync(pdf, 'latin1')).toContain('/UserUnit 2');
  // The boxes are given in units, not points. With units two points long, the 6000 × 300 mm read
  // as 3000 × 150, and the link on the right half starts at 1500.
  expect(boxesOf(pdf).Media!.map(Math.round)).toEqual([3000, 150]);
  const link = run('mutool', 'show', pdf, 'pages/1/Annots/1/Rect').match(/[\d.]+/g)!;
  expect(link.map((place) => Math.round((Number(place) * 25.4) / 72))).toEqual([1500, 0, 3000, 150]);
  run('pdftoppm', '-r', '8', '-png', '-singlefile', pdf, file('banner'));
  expect(await difference(file('banner.png'), picture)).toBeLessThan(1);
});
