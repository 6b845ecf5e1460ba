import { beforeAll, expect, test, vi } from 'vitest';
import { drawPage, textbox } from '../../../packages/canvas-engine/testing/page.ts';
import { difference, drawnText } from '../../testing/drawings.ts';
import { registerFonts } from '../document-fonts.ts';
import { lenderKey } from './font-faces.ts';
import { readFontFile } from './font-file.ts';
import { layoutRun } from './glyph-outlines.ts';
import type { RunStyle } from './run-style.ts';
import { TextLayout } from './text-layout.ts';
import { prepareOutlines } from './text-outlines.ts';
import { toSVG } from './to-svg.ts';

const FONTS = '/node_modules/@fontsource';
const URLS = {
  Plain: `${FONTS}/dm-sans/files/dm-sans-latin-400-normal.woff`,
  Script: `${FONTS}/lobster/files/lobster-latin-400-normal.woff`,
  Heading: '/content/assets/fonts/inter-700.ttf',
  // Its letters take other forms at the ends of words.
  Joined: '/content/assets/fonts/pacifico.ttf',
  Hebrew: '/content/assets/fonts/open-sans.ttf',
  Leaning: '/content/assets/fonts/lora-italic.ttf',
};

const REGULAR = { isBold: false, isItalic: false };

const text = (more: object) =>
  textbox({ fontFamily: 'Script', fontSize: 50, width: 380, text: 'AVATAR Wave', ...more });
const arch = [
  ['M', -150, 0],
  ['Q', 0, -120, 150, 0],
];

beforeAll(async () => {
  await registerFonts(URLS);
  expect(await prepareOutlines({ ...URLS, Gone: '/none.woff' })).toEqual([
    { family: 'Plain', ok: true },
    { family: 'Script', ok: true },
    { family: 'Heading', ok: true },
    { family: 'Joined', ok: true },
    { family: 'Hebrew', ok: true },
    { family: 'Leaning', ok: true },
    { family: 'Gone', ok: false },
  ]);
});

test.each([
  ['kerned', text({ fontFamily: 'Heading', text: 'Your AVATAR' })],
  ['in the forms that letters take beside others', text({ fontFamily: 'Joined', text: 'fjord party' })],
  ['from right to left', text({ fontFamily: 'Hebrew', text: 'Hi שָׁלוֹם (עולם) 24' })],
  [
    'from the right edge on, in two colours',
    text({
      fontFamily: 'Hebrew',
      text: 'שלום (עולם)!',
      direction: 'rtl',
      styles: { 0: { 2: { fill: '#f00' } } },
    }),
  ],
  [
    'from right to left, with blanks beside coloured letters',
    text({
      fontFamily: 'Hebrew',
      text: 'שלום עולם טוב',
      styles: { 0: { 1: { fill: '#f00' }, 5: { fill: '#00f' } } },
    }),
  ],
  ['spaced', text({ charSpacing: 200 })],
  [
    'with lines, in two rows',
    text({ text: 'One\nTwo', underline: true, linethrough: true, textAlign: 'center' }),
  ],
  ['justified', text({ text: 'some words that fill the row and more', fontSize: 40, textAlign: 'justify' })],
  [
    'in several colours, sizes and fonts',
    text({
      styles: {
        0: {
          1: { fill: '#ff0000' },
          3: { fontSize: 80 },
          8: { fontFamily: 'Plain' },
          9: { fontFamily: 'Plain', deltaY: -20 },
        },
      },
    }),
  ],
  [
    'outlined, below its fill',
    text({ stroke: '#00aa00', strokeWidth: 8, strokeLineJoin: 'round', paintFirst: 'stroke' }),
  ],
  ['slanted', text({ fontFamily: 'Plain', fontStyle: 'italic' })],
  ['thickened', text({ fontFamily: 'Plain', fontWeight: 'bold' })],
  [
    'thickened, with an outline alone',
    text({ fontFamily: 'Plain', fontWeight: 'bold', fill: '', stroke: '#00aa00', strokeWidth: 2 }),
  ],
  [
    'thickened, with an outline above its fill',
    text({ fontFamily: 'Plain', fontWeight: 'bold', stroke: '#00aa00', strokeWidth: 4 }),
  ],
  [
    'thickened, with an extra outline of which the letters multiply',
    text({
      fontFamily: 'Plain',
      fontWeight: 'bold',
      fill: '#ff8888',
      globalCompositeOperation: 'multiply',
      qtvStyles: { strokeLayers: [{ width: 12, color: '#ffdd66' }] },
    }),
  ],
  ['in a file that is slanted', text({ fontFamily: 'Leaning', fontStyle: 'italic' })],
  ['in a file that is thick', text({ fontFamily: 'Heading', fontWeight: 'bold' })],
  ['turned and scaled', text({ angle: 20, scaleX: 0.7, scaleY: 1.4, left: 90 })],
  ['bent', text({ type: 'curvedText', radius: 200, spacing: 2, left: 20, top: 100 })],
  ['on a path', text({ type: 'textPath', left: 20, top: 100, path: { type: 'path', fill: '', path: arch } })],
  [
    'with a gradient',
    text({
      fill: {
        type: 'linear',
        gradientUnits: 'pixels',
        coords: { x1: 0, y1: 0, x2: 300, y2: 0 },
        colorStops: [
          { offset: 0.4, color: '#ff0000' },
          { offset: 0.5, color: '#0000ff' },
        ],
      },
    }),
  ],
])('text becomes shapes that look the same: %s', async (_name, record) => {
  const { canvas } = await drawPage([record]);
  const svg = await toSVG({ outline: true });
  expect(svg).not.toMatch(/<text|<image|NaN/);
  expect(difference(canvas.getContext(), await drawnText(svg, canvas))).toBeLessThan(0.6);
});

test('a text without a font file stays text; one whose file is unreadable becomes a picture, and so do letters that it lacks', async () => {
  const gone = text({ fontFamily: 'Gone' });
  await drawPage([text({ fontFamily: 'DejaVu Sans' })]);
  expect(await toSVG({ outline: true })).toMatch(/<text/);
  await drawPage([gone]);
  expect(await toSVG({ outline: true })).toMatch(/<image/);
  const place = { left: 40, top: 30, angle: 10, scaleX: 0.8, opacity: 0.5 };
  const { canvas } = await drawPage([
    { type: 'group', width: 400, height: 100, ...place, objects: [{ ...gone, left: -190, top: -30 }] },
  ]);
  const grouped = await toSVG({ outline: true });
  expect(grouped).not.toMatch(/<text/);
  expect(difference(canvas.getContext(), await drawnText(grouped, canvas))).toBeLessThan(0.6);
  const { canvas: ring } = await drawPage([text({ text: 'Ring ☎ me' })]);
  const lacking = await toSVG({ outline: true });
  // Only the sign is a picture.
  expect(lacking).toMatch(/<path[^]*<image/);
  expect(difference(ring.getContext(), await drawnText(lacking, ring))).toBeLessThan(0.6);
});

test('signs that the browser closes up stand as close to each other as shapes', async () => {
  const file = await fetch('/content/assets/fonts/bungee.ttf');
  const fonts = { files: new Map([['Wide', readFontFile(await file.arrayBuffer())]]), lenders: new Map() };
  const style = { family: 'Wide', size: 50, font: '50px Wide', direction: 'ltr' } as RunStyle;
  const layout = () => new TextLayout('Ａ！＆Ｂ', style, fonts);
  const apart = layout();
  // Only some fonts for Chinese and Japanese let browsers do so.
  const measuring = vi
    .spyOn(CanvasRenderingContext2D.prototype, 'measureText')
    .mockImplementation((text) => ({ width: 50 * text.length - (text === '！＆' ? 20 : 0) }) as TextMetrics);
  const closed = layout();
  measuring.mockRestore();
  const moves = apart.outlines[0]!.commands.map(({ x = 0 }, at) => x - closed.outlines[0]!.commands[at]!.x!);
  expect(new Set(moves.filter(Number.isFinite).map(Math.round))).toEqual(new Set([0, 20]));
  expect(apart.advance - closed.advance).toBeCloseTo(20);
});

test('the width of a word tells whether a font that lends it one sign lends it the others, too', async () => {
  const read = async (name: string) =>
    readFontFile(await (await fetch(`/content/assets/fonts/${name}.ttf`)).arrayBuffer());
  const [own, first, second] = await Promise.all(['bungee', 'inter-700', 'open-sans'].map(read));
  const style = { family: 'Own', size: 50, font: '50px Own', direction: 'ltr' } as RunStyle;
  const lent = (sign: string, font: typeof own) =>
    [lenderKey({ family: 'Own', ...REGULAR }, sign), { font: font!, ...REGULAR }] as const;
  const fonts = { files: new Map([['Own', own!]]), lenders: new Map([lent('Ж', first), lent('λ', second)]) };
  const lendersAt = (width: number) => {
    const measuring = vi
      .spyOn(CanvasRenderingContext2D.prototype, 'measureText')
      .mockReturnValue({ width } as TextMetrics);
    const { outlines } = new TextLayout('Жλ', { ...style, ...REGULAR }, fonts);
    measuring.mockRestore();
    return outlines.map(({ face }) => face.font);
  };
  const widthIn = (font: typeof own, sign: string) => layoutRun(font!, sign, 0, 0, { size: 50 }).advance;
  const zhe = widthIn(first, 'Ж');
  expect(lendersAt(zhe + widthIn(first, 'λ'))).toEqual([first]);
  expect(lendersAt(zhe + widthIn(second, 'λ'))).toEqual([first, second]);
});
