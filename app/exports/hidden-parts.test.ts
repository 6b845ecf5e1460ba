// What people crop away, cover with a frame or put beside the page isn't in the files that they hand on.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord, ResolvedDocument } from '@vantelle/design-format';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../testing/desktop.ts';
import { exportCutFile } from './drawings/export-cricut.ts';
import { exportDesignDxf } from './drawings/export-dxf.ts';
import { exportDesignEps } from './drawings/export-eps.ts';
import { exportDesignPdf } from './pdf/export-pdf.ts';
import { exportDesignSvg } from './drawings/export-svg.ts';

let started: ExportDesktop;
let library: string;
const file = (name: string): string => path.join(library, name);

/** A red disc on blue: only the red of it is ever shown here. */
const PHOTOS = ['jpg', 'png', 'webp'].map((kind, at) => `assets/${`${at}`.repeat(64)}.${kind}`);
const TURNED = `assets/${'a'.repeat(64)}.jpg`;

beforeAll(async () => {
  started = await startExportDesktop();
  library = started.library;
  fs.mkdirSync(file('assets'));
  const disc = `<svg width="600" height="400"><rect width="600" height="400" fill="#00f"/><circle cx="300" cy="200" r="160" fill="#f00"/></svg>`;
  const photo = sharp(Buffer.from(disc));
  for (const name of PHOTOS) await photo.clone().toFile(file(name));
  await photo.clone().rotate(90).withMetadata({ orientation: 8 }).withIccProfile('p3').toFile(file(TURNED));
}, 60_000);

afterAll(() => started.end());

const photo = (more: object = {}, name = PHOTOS[0]!): ElementRecord => {
  const place = { left: 0, top: 0, width: 600, height: 400, strokeWidth: 0 };
  return { type: 'image', src: `pellu://vault/${name}`, ...place, ...more };
};
const text = (more: object): ElementRecord => ({
  type: 'textbox',
  text: 'MMM',
  fontFamily: 'DejaVu Sans',
  fontWeight: 'bold',
  fontSize: 60,
  left: 210,
  top: 165,
  width: 200,
  ...more,
});

const design = (elements: ElementRecord[]): ResolvedDocument =>
  ({
    id: 'card',
    name: 'Card',
    width: 600,
    height: 400,
    print: { width: 6, height: 4, unit: 'in' },
    fontUrls: {},
    pages: [{ page_num: 1, background: '#ffffff', backgroundImage: null, elements }],
  }) as unknown as ResolvedDocument;

/** The pictures inside a design's PDF, SVG and cut file; its EPS says only how large its are. */
async function picturesIn(doc: ResolvedDocument): Promise<{ pictures: [string, Buffer][]; eps: number[] }> {
  const request = { doc, vaultRoot: library, outlineFonts: [] };
  await exportDesignPdf(started.desktop, { doc, outFile: file('card.pdf') });
  await exportDesignSvg(started.desktop, { ...request, outFile: file('card.svg') });
  await exportCutFile(started.desktop, { ...request, outFile: file('cut.svg') });
  await exportDesignEps(started.desktop, { doc, outFile: file('card.eps') });
  const folder = fs.mkdtempSync(file('pictures'));
  execFileSync('pdfimages', ['-png', file('card.pdf'), path.join(folder, 'picture')]);
  const pictures: [string, Buffer][] = fs
    .readdirSync(folder)
    .map((name) => ['PDF', fs.readFileSync(path.join(folder, name))]);
  for (const name of ['card.svg', 'cut.svg'])
    for (const [, data] of fs.readFileSync(file(name), 'utf8').matchAll(/data:image\/[\w+]+;base64,([^"]+)/g))
      pictures.push([name, Buffer.from(data!, 'base64')]);
  const eps = fs.readFileSync(file('card.eps'), 'latin1').matchAll(/\/Width (\d+)/g);
  return { pictures, eps: [...eps].map(([, width]) => Number(width)) };
}

/** The share of pixels in which there is more blue than red. */
async function blueIn(picture: Buffer): Promise<number> {
  const { data, info } = await sharp(picture).ensureAlpha().raw().toBuffer({ resolveWithObject: true });
  const pixels = Array.from({ length: info.width * info.height }, (_, at) =>
    data.subarray(4 * at, 4 * at + 4),
  );
  return pixels.filter(([red, , blue, alpha]) => alpha! > 0 && blue! > red!).length / pixels.length;
}

const crop = { cropX: 200, cropY: 100, width: 200, height: 200, left: 50, top: 50 };
const LARGE = { left: -5000, top: -3200, scaleX: 17, scaleY: 17 };
const SHADOW = { color: 'rgba(0,0,0,0.5)', blur: 20, offsetX: 10, offsetY: 10 };
const disc = { type: 'circle', radius: 145, left: -145, top: -145 };

test.each<[string, ElementRecord[]]>([
  ['a crop', [photo(crop)]],
  ['a crop of a PNG', [photo(crop, PHOTOS[1])]],
  ['a mirrored crop of a turned photo', [photo({ ...crop, angle: 30, flipX: true }, TURNED)]],
  [
    'a crop with changed colours',
    [photo({ ...crop, filters: [{ type: 'Contrast', contrast: 0.1 }] }, PHOTOS[2])],
  ],
  ['a round frame', [photo({ clipPath: disc })]],
  [
    'two crops that lie apart, and one of the photo in a frame',
    [photo(crop), photo({ ...crop, cropX: 205, left: 300 }), photo({ clipPath: disc })],
  ],
  ['letters', [photo({ clipPath: text({ absolutePositioned: true }) })]],
  [
    'a shape that is filled with a photo',
    [
      {
        type: 'circle',
        radius: 145,
        left: 0,
        top: 0,
        strokeWidth: 0,
        fill: {
          type: 'pattern',
          source: photo().src,
          repeat: 'repeat',
          patternTransform: [1, 0, 0, 1, -155, -55],
        },
      },
    ],
  ],
  ['the edge of the page', [photo(LARGE)]],
  ['the edge of the page, with a shadow', [photo({ ...LARGE, shadow: SHADOW })]],
  [
    'the edge of the page, in a group with a shadow',
    [
      {
        type: 'group',
        left: -5000,
        top: -3200,
        width: 10_200,
        height: 6800,
        shadow: SHADOW,
        objects: [photo({ ...LARGE, left: -5100, top: -3400 })],
      },
    ],
  ],
])('files hold nothing of a photo but what shows: %s', async (name, elements) => {
  const { pictures, eps } = await picturesIn(design(elements));
  expect(new Set(pictures.map(([name]) => name))).toEqual(new Set(['PDF', 'card.svg', 'cut.svg']));
  for (const [kind, picture] of pictures) expect(await blueIn(picture), kind).toBe(0);
  // Photos in letters or with shadows are drawn anew there, finer than they are shown.
  if (!/letters|shadow/.test(name)) expect(Math.max(...eps)).toBeLessThan(600);
});

test('a photo keeps its file where all of it shows, and its colours where it is cut', async () => {
  const whole = await picturesIn(design([photo(), photo({ ...crop, left: 300 })]));
  const own = fs.readFileSync(file(PHOTOS[0]!));
  expect(whole.pictures.some(([kind, picture]) => kind === 'card.svg' && picture.equals(own))).toBe(true);
  const { pictures } = await picturesIn(design([photo(crop, TURNED)]));
  const [, cut] = pictures.find(([name]) => name === 'card.svg')!;
  // The red of the disc, without a profile that drawing programs would not heed.
  const [red, green, blue] = (await sharp(cut).stats()).channels.map(({ mean }) => Math.round(mean / 10));
  expect([(await sharp(cut).metadata()).icc, red, green, blue]).toEqual([undefined, 25, 0, 0]);
});

test('words and photos that are clear or beside the page stay at home, those that reach onto it don’t', async () => {
  const group = { type: 'group', left: 100, top: 100, width: 2000, height: 100 };
  const secret = { fontSize: 20, text: 'Secret' };
  const doc = design([
    text({ ...secret, left: 610 }),
    photo({ left: -800 }),
    photo({ opacity: 0 }),
    { ...group, opacity: 0, objects: [text({ ...secret, left: -1000, top: -50 })] },
    { type: 'rect', width: 50, height: 50, opacity: 0, qtvLink: 'https://shop.example/' },
    {
      ...group,
      objects: [text({ text: 'Seen', left: -1000, top: -50 }), text({ ...secret, left: 500, top: 0 })],
    },
  ]);
  await exportDesignSvg(started.desktop, { doc, vaultRoot: library, outFile: file('beside.svg') });
  const svg = fs.readFileSync(file('beside.svg'), 'utf8');
  expect(svg).toContain('Seen');
  expect(svg).toContain('<a href="https://shop.example/"');
  expect(svg).not.toMatch(/Secret|<image/);
});

test('nobody can copy words out of a file that are clear or behind a mask', async () => {
  const words = { fontSize: 20, left: 50, width: 300 };
  const mask = { type: 'rect', left: 40, top: 280, width: 400, height: 30, absolutePositioned: true };
  const doc = design([
    text({ ...words, text: 'Secret', top: 20, fill: 'rgba(0,0,0,0)' }),
    text({ ...words, text: 'Secret', top: 60, fill: 'transparent' }),
    text({ ...words, text: 'Outlined', top: 100, fill: 'transparent', stroke: '#000000', strokeWidth: 1 }),
    text({ ...words, text: 'Seen\nSecret', lineHeight: 2, top: 285, clipPath: mask }),
    text({ ...words, text: 'Secret', top: 200, clipPath: mask }),
  ]);
  await exportDesignSvg(started.desktop, { doc, vaultRoot: library, outFile: file('words.svg') });
  await exportDesignPdf(started.desktop, { doc, outFile: file('words.pdf') });
  const svg = fs.readFileSync(file('words.svg'), 'utf8');
  for (const written of [svg, execFileSync('pdftotext', [file('words.pdf'), '-'], { encoding: 'utf8' })]) {
    expect(written).toContain('Outlined');
    expect(written).toContain('Seen');
    expect(written).not.toContain('Secret');
  }
});

test('drawings leave out what they hide, and cut-out pictures what stood round them', async () => {
  const hidden = '<text y="20">Secret</text>';
  const layers = [
    `<g display="none">${hidden}</g><g style="opacity:0">${hidden}</g><text visibility="hidden">Secret</text>`,
    `<style>.off{display:none}</style><g class="off">${hidden}</g>`,
    '<defs><rect id="dot" width="9" height="9"/></defs><g display="none"><circle id="disc" r="9"/></g>',
    '<use href="#dot"/><use href="#disc"/><text y="40">Seen</text>',
  ];
  const size = 'width="100" height="100"';
  fs.writeFileSync(
    file(`assets/${'b'.repeat(64)}.svg`),
    `<svg xmlns="http://www.w3.org/2000/svg" ${size}>${layers.join('')}</svg>`,
  );
  // Blue that is see-through, round a red disc.
  const pixels = Buffer.alloc(4 * 100 * 100).map((_, at) => {
    const isDisc = Math.hypot(((at >> 2) % 100) - 50, Math.floor(at / 400) - 50) < 30;
    return (isDisc ? [255, 0, 0, 255] : [0, 0, 255, 0])[at % 4]!;
  });
  const raw = { width: 100, height: 100, channels: 4 } as const;
  await sharp(pixels, { raw })
    .png()
    .toFile(file(`assets/${'c'.repeat(64)}.png`));
  const place = { width: 100, height: 100, left: 100 };
  const doc = design([
    photo({ ...place, top: 50 }, `assets/${'b'.repeat(64)}.svg`),
    photo({ ...place, top: 200 }, `assets/${'c'.repeat(64)}.png`),
  ]);
  const { pictures } = await picturesIn(doc);
  const drawings = pictures.map(([, picture]) => picture.toString()).filter((text) => text.includes('<svg'));
  expect(drawings).toHaveLength(2);
  for (const drawing of drawings) {
    expect(drawing).toMatch(/Seen/);
    expect(drawing.match(/id="(?:dot|disc)"/g)).toHaveLength(2);
    expect(drawing).not.toContain('Secret');
  }
  for (const [kind, picture] of pictures.filter(([, bytes]) => !bytes.includes('<svg')))
    expect(await blueIn(await sharp(picture).removeAlpha().png().toBuffer()), kind).toBe(0);
});

test('a machine cuts nothing that lies beside the page, however near', async () => {
  const near = { type: 'rect', left: 610, top: 100, width: 40, height: 40, strokeWidth: 0, fill: '#000000' };
  const doc = design([{ ...near, left: 500 }, near, text({ left: 605, top: 200, shadow: SHADOW })]);
  const cut = await exportCutFile(started.desktop, { doc, vaultRoot: library, outFile: file('near.svg') });
  expect([cut.paths, cut.problems]).toEqual([1, []]);
  const parts = [-50, 10].map((left) => ({ ...near, left, top: -20 }));
  const over = design([{ type: 'group', left: 580, top: 100, width: 100, height: 40, objects: parts }]);
  const whole = await exportCutFile(started.desktop, {
    doc: over,
    vaultRoot: library,
    outFile: file('over.svg'),
  });
  const message = expect.stringContaining('wholly beside it are left out');
  expect(whole).toMatchObject({ outlines: 1, problems: [{ kind: 'edge', count: 1, message }] });
  const dxf = await exportDesignDxf(started.desktop, { doc: over, outFile: file('over.dxf') });
  expect(dxf.pages).toMatchObject([{ lines: 1, overhanging: 1 }]);
  await exportDesignPdf(started.desktop, { doc, outFile: file('near.pdf') });
  expect(execFileSync('pdftotext', [file('near.pdf'), '-'], { encoding: 'utf8' }).trim()).toBe('');
});

test.each([
  ['a plate as large as the paper', { width: 500, height: 40 / 3 }, 0],
  ['2 mm to the right', { left: 0.67, width: 500 }, 1],
  ['2 mm above', { top: -0.67 }, 1],
])('what reaches over the edge of a long sign is told by its millimetres: %s', async (_what, box, count) => {
  const plate = {
    type: 'rect',
    left: 0,
    top: 0,
    width: 40,
    height: 10,
    strokeWidth: 0,
    fill: '#000',
    ...box,
  };
  const print = { width: 1500, height: 40, unit: 'mm' } as const;
  const doc = { ...design([plate]), width: 500, height: 13, print };
  const cut = await exportCutFile(started.desktop, { doc, vaultRoot: library, outFile: file('sign.svg') });
  const dxf = await exportDesignDxf(started.desktop, { doc, outFile: file('sign.dxf') });
  const told = cut.problems.filter(({ kind }) => kind === 'edge');
  expect([told.length, dxf.pages[0]!.overhanging]).toEqual([count, count]);
});

test.each([
  ['an accent above a box that is on the page', { text: 'Ỗ', fontSize: 200, top: 0 }, 1],
  ['letters beside the page in a box that begins on it', { left: 590, width: 400, textAlign: 'center' }, 1],
  ['the empty top of a box that is beyond it', { text: 'mm', top: -10 }, 0],
  ['the empty sides of a box', { left: -100, width: 800, textAlign: 'center' }, 0],
])('texts reach over the edge with their letters, in groups too: %s', async (_what, more, count) => {
  const words = text(more);
  const [left, top] = [Number(words.left) - 300, Number(words.top) - 200];
  const group = { type: 'group', left: 0, top: 0, width: 600, height: 400, strokeWidth: 0 };
  const doc = design([words, { ...group, objects: [{ ...words, left, top, fill: '#ff0000' }] }]);
  const dxf = await exportDesignDxf(started.desktop, { doc, outFile: file('letters.dxf') });
  expect(dxf.pages[0]!.overhanging).toBe(2 * count);
});

test.each([
  ['only the empty corners of its box', 5, 0],
  ['its outline', -5, 1],
])('turned discs and stars are at the edge with %s', async (_what, gap, count) => {
  const path = [
    ['M', 0, 50],
    ['C', 0, -16.7, 100, -16.7, 100, 50],
    ['C', 100, 116.7, 0, 116.7, 0, 50],
    ['Z'],
  ];
  const points = Array.from({ length: 8 }, (_, corner) => (corner * Math.PI) / 4);
  const shapes = [
    { type: 'path', path },
    { type: 'ellipse', rx: 50, ry: 50 },
    { type: 'polygon', points: points.map((turn) => ({ x: 50 * Math.cos(turn), y: 50 * Math.sin(turn) })) },
  ].map((shape) => ({
    ...shape,
    originX: 'center',
    originY: 'center',
    left: 53 + gap,
    top: 200,
    angle: 45,
    strokeWidth: 0,
    fill: '#000',
  }));
  const dxf = await exportDesignDxf(started.desktop, { doc: design(shapes), outFile: file('disc.dxf') });
  expect(dxf.pages[0]!.overhanging).toBe(count * shapes.length);
});
