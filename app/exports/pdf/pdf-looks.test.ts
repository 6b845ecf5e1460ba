// PDFs must look like the board in whatever program opens them, and their words must be found.
import { execFileSync, spawnSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord, ResolvedDocument } from '@vantelle/design-format';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../../testing/desktop.ts';
import { CLEARLY, differenceBetween, drawPdf, PDF_PROGRAMS } from '../../testing/pdf-programs.ts';
import { exportDesignImages } from '../pictures/export-images.ts';
import { exportDesignPdf } from './export-pdf.ts';

let started: ExportDesktop;

beforeAll(async () => {
  started = await startExportDesktop(path.resolve('content/assets'));
}, 60_000);

afterAll(() => started.end());

/** Library fonts have names of this form. */
const font = (digit: number): string => `qtvFont${String(digit).repeat(24)}`;
const LORA = font(1);
const LOBSTER = font(2);
const ALLURA = font(3);
const fontUrls = {
  [LORA]: 'pellu://app/fonts/lora.ttf',
  [LOBSTER]: 'pellu://app/fonts/lobster.ttf',
  [ALLURA]: 'pellu://app/fonts/allura.ttf',
};

/** A card of 4 × 3 inches. */
const card = (elements: ElementRecord[], backgroundImage: object | null): ResolvedDocument =>
  ({
    id: 'card',
    name: 'Card',
    width: 400,
    height: 300,
    print: { width: 4, height: 3, unit: 'in' },
    fontUrls,
    pages: [{ page_num: 1, background: '#ffffff', backgroundImage, elements }],
  }) as unknown as ResolvedDocument;

const text = (words: string, more: object = {}): ElementRecord => ({
  type: 'textbox',
  qtvElementType: 'text',
  text: words,
  fontFamily: LORA,
  fontSize: 44,
  left: 30,
  top: 30,
  width: 350,
  fill: '#2e294e',
  strokeWidth: 0,
  ...more,
});

const gradient = {
  type: 'linear',
  gradientUnits: 'pixels',
  coords: { x1: 0, y1: 0, x2: 250, y2: 0 },
  colorStops: [
    { offset: 0, color: '#aa2200' },
    { offset: 1, color: '#203a72' },
  ],
};
const BOTH_WAYS = { fontFamily: 'DejaVu Sans' };
const outline = { stroke: '#ffd166', strokeWidth: 16, paintFirst: 'stroke' };

/** Exports a card with these elements, and answers the PDF once every program shows it as its picture does. */
async function expectLikePicture(
  elements: ElementRecord[],
  background: object | null = null,
  apartFrom = CLEARLY,
): Promise<string> {
  const doc = card(elements, background);
  const outFile = path.join(started.library, 'card.pdf');
  const outDir = started.library;
  await exportDesignPdf(started.desktop, { doc, outFile });
  const request = { doc, outDir, baseName: 'card', format: 'png', dpi: 300 } as const;
  const [picture] = (await exportDesignImages(started.desktop, request)).files;
  for (const program of PDF_PROGRAMS) {
    const { apart } = await differenceBetween(picture!, await drawPdf(program, outFile));
    expect(apart.filter((value) => value > apartFrom).length, program).toBeLessThan(40);
  }
  return outFile;
}

test.each<[string, ElementRecord[], string]>([
  [
    'a gradient in ligatures, thickened letters, right-to-left ones and beside signs of another font',
    [
      text('Office ☺ coffee', { fill: gradient }),
      text('Thick office', { top: 100, fill: gradient, fontFamily: LOBSTER, fontWeight: 'bold' }),
      text('שלום', { top: 170, fill: gradient, fontFamily: 'DejaVu Sans', fontWeight: 'bold' }),
      text('Coffee', { top: 230, fill: '#ffffff', stroke: gradient, strokeWidth: 3 }),
    ],
    'Office ☺ coffee Thick office שלום Coffee',
  ],
  [
    'outlines below the letters of all lines, below spaced and coloured ones',
    [
      text('Happy\nbirthday', { ...outline, fontFamily: LOBSTER, lineHeight: 0.9 }),
      text('To you', { ...outline, top: 150, charSpacing: 100, styles: { 0: { 1: { fill: '#ff0000' } } } }),
      text('dear', { top: 230, qtvStyles: { strokeLayers: [{ width: 12, color: '#ff0000' }] } }),
    ],
    'Happy birthday To you dear',
  ],
  [
    'a wide glow and a soft shadow',
    [
      text('Grand opening', {
        shadow: { color: 'rgba(0,0,0,0.7)', blur: 20, offsetX: 10, offsetY: 10 },
        qtvStyles: { glow: { color: '#ff8800', size: 30, opacity: 1 } },
      }),
    ],
    'Grand opening',
  ],
  [
    'letters with spaces between them',
    [
      text('The quick', { charSpacing: 200 }),
      text('brown fox', { top: 100, fontFamily: LOBSTER, charSpacing: 400 }),
    ],
    'The quick brown fox',
  ],
  [
    'words in a font that has gaps of its own between them',
    [text('fjord of fjords', { fontFamily: ALLURA }), text('مرحبا بكم', { fontFamily: ALLURA, top: 120 })],
    'fjord of fjords مرحبا بكم',
  ],
  [
    'Hebrew and Arabic letters in several colours and in a curve',
    [
      text('מזל (טוב)', { ...BOTH_WAYS, top: 90, styles: { 0: { 1: { fill: '#ff0000' } } } }),
      text('مرحبا بكم', { ...BOTH_WAYS, top: 150, styles: { 0: { 1: { fill: '#ff0000' } } } }),
      text('تهانينا', { ...BOTH_WAYS, top: 210, type: 'curvedText', radius: 300, spacing: 0 }),
    ],
    'מזל (טוב) مرحبا بكم تهانينا',
  ],
])('a PDF looks like the picture of its page, and has its words once: %s', async (_name, elements, words) => {
  const pdf = await expectLikePicture(elements);
  const found = execFileSync('pdftotext', [pdf, '-'], { encoding: 'utf8' });
  expect(found.replace(/[\u202a-\u202e\s]+/g, ' ').trim()).toBe(words);
});

test('Hebrew and Arabic words stand in their order of reading, in which many programs search them', async () => {
  const lines = ['חתונה 24', 'مرحبا بكم', 'שלום עולם', 'תודה רבה'];
  const more = [{}, {}, { charSpacing: 200 }, { charSpacing: 100 }];
  const texts = lines.map((line, at) => text(line, { ...BOTH_WAYS, ...more[at], top: 10 + 70 * at }));
  const pdf = await expectLikePicture(texts);
  const found = execFileSync('mutool', ['draw', '-F', 'text', pdf], { encoding: 'utf8' });
  expect(found.trim().split(/\n+/)).toEqual(lines);
  // Browsers put the words of a line in their order by this.
  const direction = () => execFileSync('mutool', ['show', pdf, 'trailer/Root/ViewerPreferences/Direction']);
  expect(`${direction()}`).toContain('R2L');
  await expectLikePicture([text('Tea')]);
  expect(`${direction()}`).toContain('null');
});

test('a large photo with a filter goes in as a photo, no larger than print needs', async () => {
  const noise = { type: 'gaussian', mean: 128, sigma: 60 } as const;
  const colours = await sharp({
    create: { width: 30, height: 20, channels: 3, background: '#888888', noise },
  })
    .png()
    .toBuffer();
  await sharp(colours).resize(3000, 2000).jpeg().toFile(path.join(started.library, 'photo.jpg'));
  const photo = {
    type: 'image',
    src: 'pellu://vault/photo.jpg',
    crossOrigin: 'anonymous',
    width: 3000,
    height: 2000,
  };
  const filters = [{ type: 'Brightness', brightness: 0.2 }, { type: 'Sepia' }];
  const cropped = { left: 220, width: 1500, cropX: 1500, scaleX: 0.1, scaleY: 0.05 };
  const group = { type: 'group', left: 10, top: 120, width: 150, height: 100, scaleX: 2 };
  const pdf = await expectLikePicture([
    { ...photo, filters, left: 10, top: 10, scaleX: 0.05, scaleY: 0.05 },
    { ...photo, filters, ...cropped },
    { ...group, objects: [{ ...photo, filters, left: -75, top: -50, scaleX: 0.05, scaleY: 0.05 }] },
  ]);
  const pictures = execFileSync('pdfimages', ['-list', pdf], { encoding: 'utf8' });
  expect(
    [...pictures.matchAll(/ image +(\d+) +(\d+) .* jpeg /g)].map(([, width, height]) => [width, height]),
  ).toEqual([
    ['600', '400'],
    // The half that shows.
    ['614', '800'],
    ['1200', '800'],
  ]);
});

test('a photo that a phone held upright has stored on its side goes in as a photo, too', async () => {
  const noise = { type: 'gaussian', mean: 128, sigma: 60 } as const;
  const colours = sharp({ create: { width: 30, height: 20, channels: 3, background: '#888888', noise } });
  const stored = sharp(await colours.png().toBuffer()).resize(900, 600);
  const file = path.join(started.library, 'phone.jpg');
  await stored.withMetadata({ orientation: 6 }).jpeg().toFile(file);
  const place = { left: 40, top: 20, width: 600, height: 900, scaleX: 0.25, scaleY: 0.25 };
  const pdf = await expectLikePicture([{ type: 'image', src: 'pellu://vault/phone.jpg', ...place }]);
  const pictures = execFileSync('pdfimages', ['-list', pdf], { encoding: 'utf8' });
  expect(pictures.match(/ (image|smask) .*/g)).toEqual([expect.stringMatching(/ 600 +900 .* jpeg /)]);
});

test('a background with fading colours and blurs is one photo, which every program shows alike', async () => {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300"><rect width="400" height="300" fill="#2a0a12"/>
    <radialGradient id="r"><stop stop-color="#ff512f"/><stop offset="1" stop-color="#ff512f" stop-opacity="0"/></radialGradient>
    <filter id="b"><feGaussianBlur stdDeviation="5"/></filter>
    <circle cx="80" cy="90" r="280" fill="url(#r)"/><circle cx="300" cy="200" r="60" fill="#ffb347" filter="url(#b)"/></svg>`;
  const src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
  const pdf = await expectLikePicture([], { type: 'image', src, width: 400, height: 300, left: 0, top: 0 });
  const pictures = execFileSync('pdfimages', ['-list', pdf], { encoding: 'utf8' });
  expect(pictures.match(/ (image|smask) .*/g)).toEqual([expect.stringMatching(/ 960 +720 .* jpeg /)]);
});

/** A small photo that repeats itself. */
async function photoFill(): Promise<object> {
  const noise = { type: 'gaussian', mean: 128, sigma: 60 } as const;
  const colours = sharp({ create: { width: 300, height: 200, channels: 3, background: '#888888', noise } });
  const source = `data:image/png;base64,${(await colours.blur(9).png().toBuffer()).toString('base64')}`;
  return { type: 'pattern', source, repeat: 'repeat' };
}

test('letters and shapes show the photos that fill and outline them, and the words can be found', async () => {
  const fill = await photoFill();
  const pdf = await expectLikePicture([
    text('Photo  letters', { fill }),
    text('cat', { top: 240, left: 200, fill, styles: { 0: { 1: { fill: '#ff0000' } } } }),
    text('bent', { type: 'curvedText', radius: 150, spacing: 2, top: 100, fill }),
    { type: 'circle', left: 210, top: 110, radius: 70, fill: '#ffffff', stroke: fill, strokeWidth: 20 },
    { type: 'rect', left: 30, top: 200, width: 120, height: 70, angle: -9, fill, opacity: 0.6 },
  ]);
  const found = execFileSync('pdftotext', [pdf, '-'], { encoding: 'utf8' });
  expect(found.match(/\w+/g)).toEqual(expect.arrayContaining(['Photo', 'letters', 'bent']));
  expect(fs.statSync(pdf).size).toBeLessThan(1e6);
});

test('a photo in letters is a photo behind sharp edges, and gone where no letters are', async () => {
  const noise = { type: 'gaussian', mean: 90, sigma: 30 } as const;
  const colours = sharp({ create: { width: 600, height: 300, channels: 3, background: '#888888', noise } });
  await colours.blur(9).jpeg().toFile(path.join(started.library, 'letters.jpg'));
  const photo = { type: 'image', src: 'pellu://vault/letters.jpg', width: 600, height: 300, scaleX: 0.6 };
  const words = text('SALE', { left: 0, top: 0, fontSize: 100, absolutePositioned: true });
  const pdf = await expectLikePicture([
    { ...photo, left: 10, top: 10, scaleY: 0.4, angle: 5, clipPath: words },
    { ...photo, left: 10, top: 170, scaleY: 0.3, clipPath: words },
  ]);
  const pictures = execFileSync('pdfimages', ['-list', pdf], { encoding: 'utf8' });
  // As wide as the letters.
  expect(pictures.match(/ (image|smask) .*/g)).toEqual([expect.stringMatching(/ 496 +300 .* jpeg /)]);
});

test('colours that fade are as strong as in the picture, in shapes, letters and outlines', async () => {
  const colorStops = [1, 0].map((seen, offset) => ({ offset, color: `rgba(170,34,0,${seen})` }));
  const fading = { ...gradient, colorStops };
  const shape = { type: 'rect', left: 30, top: 20, width: 250, height: 80 };
  const ground = { type: 'rect', left: -9, top: -9, width: 420, height: 320, strokeWidth: 0, fill: fading };
  await expectLikePicture([ground], null, 30);
  const outlined = { ...shape, fill: '', stroke: fading, strokeWidth: 16 };
  const strokeLayers = [{ width: 12, color: 'rgba(0,0,0,0.3)' }];
  const framed = { ...shape, top: 235, height: 50, fill: fading, qtvStyles: { strokeLayers } };
  await expectLikePicture([outlined, text('Fading', { top: 120, fill: fading, fontSize: 90 }), framed]);
  const faintly = { stroke: 'rgba(32,58,114,0.5)', strokeWidth: 20, paintFirst: 'stroke' };
  await expectLikePicture([{ ...shape, fill: gradient, ...faintly }]);
});

test('a photo that fills a large sign is as fine as such signs are looked at', async () => {
  const fill = { ...(await photoFill()), patternTransform: [0.2, 0, 0, 0.2, 0, 0] };
  const sign = { width: 4800, height: 3600, print: { width: 48, height: 36, unit: 'in' as const } };
  const shape = { type: 'rect', left: 0, top: 0, width: 4800, height: 3600, strokeWidth: 0, fill };
  const outFile = path.join(started.library, 'sign.pdf');
  await exportDesignPdf(started.desktop, { doc: { ...card([shape], null), ...sign }, outFile });
  const pictures = execFileSync('pdfimages', ['-list', outFile], { encoding: 'utf8' });
  const densities = [...pictures.matchAll(/(\d+) +\d+ +\S+ +\S+$/gm)].map(([, density]) => Number(density));
  expect(Math.min(...densities)).toBeGreaterThan(100);
});

/** What a program that goes by the fonts' tables copies from a PDF of these words. */
async function copied(words: string): Promise<string> {
  const fontUrls = { [font(4)]: 'pellu://app/fonts/inter-700.ttf' };
  const doc = { ...card([text(words, { fontFamily: font(4) })], null), fontUrls };
  const outFile = path.join(started.library, 'signs.pdf');
  await exportDesignPdf(started.desktop, { doc, outFile });
  return execFileSync('mutool', ['draw', '-F', 'text', outFile], { encoding: 'utf8' }).trim();
}

test('signs that a font draws in another form between digits or capitals are copied as they were typed', async () => {
  expect(await copied('(A) 18:30, 3x4')).toBe('(A) 18:30, 3x4');
});

const hasJapaneseFont = !!spawnSync('fc-list', [':lang=ja']).stdout?.length;

test.runIf(hasJapaneseFont)(
  'Japanese letters are not copied as the radicals that look the same',
  async () => {
    expect(await copied('国立の文')).toBe('国立の文');
  },
);

test('letters of an OpenType font with PostScript curves are a font in the PDF, and look as in the picture', async () => {
  // Ghostscript comes with this one.
  const otf = '/usr/share/fonts/opentype/urw-base35/URWBookman-LightItalic.otf';
  fs.copyFileSync(otf, path.join(started.library, 'bookman.otf'));
  const words = text('Office AVATAR\n& ß 123', { fontFamily: font(4) });
  const doc = { ...card([words], null), fontUrls: { [font(4)]: 'pellu://vault/bookman.otf' } };
  const outFile = path.join(started.library, 'otf.pdf');
  await exportDesignPdf(started.desktop, { doc, outFile });
  const fonts = execFileSync('pdffonts', [outFile], { encoding: 'utf8' });
  expect(fonts).toMatch(/URWBookman-LightItalic +CID TrueType/);
  expect(fonts).not.toContain('Type 3');
  const request = { doc, outDir: started.library, baseName: 'otf', format: 'png', dpi: 300 } as const;
  const [picture] = (await exportDesignImages(started.desktop, request)).files;
  const { apart } = await differenceBetween(picture!, await drawPdf(PDF_PROGRAMS[0]!, outFile));
  expect(apart.filter((value) => value > CLEARLY).length).toBeLessThan(60);
});

test('letters that can be seen through have one even tone, with all that lies below them', async () => {
  const lines = { fill: '', stroke: 'rgba(0,0,0,0.5)', strokeWidth: 14, strokeLineJoin: 'round' };
  const shadowLayers = [1, 2, 3].map((way) => ({ color: '#000000', x: way, y: way }));
  await expectLikePicture([
    text('Wide', lines),
    text('Bent', { ...lines, top: 110, type: 'curvedText', radius: 200 }),
    text('Deep', { top: 220, fill: '#000000', opacity: 0.5, qtvStyles: { shadowLayers } }),
  ]);
  const { channels } = await sharp(path.join(started.library, 'card.png')).greyscale().stats();
  expect(channels[0]!.min).toBeGreaterThan(120);
});
