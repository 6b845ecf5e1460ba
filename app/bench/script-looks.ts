// How many sentences in eleven scripts have the letters of their pictures in PDF, SVG, EPS and DXF files, too: npx node app/bench/script-looks.ts [look]…
import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord } from '@vantelle/design-format';
import sharp from 'sharp';
import { exportDesignDxf } from '../exports/drawings/export-dxf.ts';
import { exportDesignEps } from '../exports/drawings/export-eps.ts';
import { exportDesignSvg } from '../exports/drawings/export-svg.ts';
import { exportDesignPdf } from '../exports/pdf/export-pdf.ts';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { differenceBetween, drawPdf } from '../testing/pdf-programs.ts';
import { VECTOR_PROGRAMS } from '../testing/vector-programs.ts';
import { CELLS, differing, makePhoto, sheet, SHEET } from './looks-sheet.ts';
import { PHOTO } from './photo.ts';

/** What people write on invitations and menus. */
const SENTENCES: Readonly<Record<string, string>> = {
  Latin: 'Über Ångström: Ế fjord',
  Greek: 'Πρόσκληση γάμου, 15 Ιουνίου',
  Russian: 'Приглашение на свадьбу',
  Arabic: 'دعوة زفاف يوم (السبت) ٢٠٢٧',
  Urdu: 'شادی کی دعوت ہے، ٹھیک ۸ بجے',
  Hebrew: 'הזמנה לחתונה (שבת) abc, 15:30!',
  Hindi: 'शुभ विवाह में आपका स्वागत है',
  Thai: 'ขอเชิญร่วมงานแต่งงานที่บ้าน',
  Japanese: '「春」、「夏」、（秋）です。',
  Chinese: '《春》、“夏”：「秋」，（冬）。',
  Korean: '결혼식에 「초대」합니다.',
};

/** Several scripts and signs in one sentence, which several fonts draw. */
const MIXED: Readonly<Record<string, string>> = {
  'Arabic with emoji': 'حفلة 🎉🎂 عيد ميلاد 🎈 ليلى',
  'Arabic with English': 'بدعوة من Anna & Tom, Berlin! السبت',
  'English with Hebrew': 'Join us (שלום, עולם טוב!) now, ok?',
  'Urdu with figures': 'ٹھیک ہے، 15:30 پر شادی (مبارک)',
  'Hindi with a heart': 'रवि ♥ प्रिया, 15 जून 2027',
  'Greek with a cup': 'Καφές ☕ & τσάι – 3,50 €',
  'Thai with a star': 'ราคา ๑๒๓ บาท ★ ฟรี!',
  'Japanese with Latin': '東京Café・バー♪ 3,000円',
  Vietnamese: 'Tiếng Việt: Ế Ộ Ữ ẵ',
  'Chinese with a flag': '欢迎 🇩🇰 您的光临，谢谢！',
};

/**
 * HEADING repeats the 0 and BODY the 1. The names have to be the keys of fontUrls, since texts
 * find their font files by them.
 */
const [HEADING, BODY] = [0, 1].map((at) => `qtvFont${String(at).repeat(24)}`) as [string, string];
const fontUrls = {
  [HEADING]: 'pellu://app/fonts/inter-700.ttf',
  [BODY]: 'pellu://app/fonts/inter-400.ttf',
};

const INK = '#7a1f3d';
const layer = { enabled: true, opacity: 1 };
/**
 * It rises to half the height of its control point, 35.
 */
const wave = [
  ['M', -85, 0],
  ['Q', 0, -70, 85, 0],
];
/**
 * A look in the bold heading font. What is in more comes last and can replace the font or add a
 * type, as hollowCurve does with CURVE.
 */
const effect = (qtvStyles: object, more: object = {}): object => ({
  fontFamily: HEADING,
  fontWeight: 'bold',
  qtvStyles,
  ...more,
});

/**
 * The type replaces the 'textbox' that element starts with.
 */
const CURVE = { type: 'curvedText', radius: 130, spacing: 1, fontSize: 18 };

/** The looks that people give their texts. */
const LOOKS: Readonly<Record<string, object>> = {
  heading: { fontFamily: HEADING, fontWeight: 'bold' },
  thin: { fontFamily: HEADING },
  body: {},
  bold: { fontWeight: 'bold' },
  italic: { fontStyle: 'italic' },
  spaced: { charSpacing: 100 },
  justified: { textAlign: 'justify' },
  coloured: { styles: { 0: { 2: { fill: '#1d70b8' }, 3: { fill: '#1d70b8' } } } },
  curve: CURVE,
  boldCurve: {
    type: 'curvedText',
    radius: 130,
    spacing: 1,
    fontSize: 18,
    fontFamily: HEADING,
    fontWeight: 'bold',
  },
  path: { type: 'textPath', path: { type: 'path', fill: '', path: wave }, fontSize: 16 },
  hollow: effect({}, { fill: 'rgba(0,0,0,0)', stroke: INK, strokeWidth: 1 }),
  hollowTwice: effect({ strokeLayers: [{ ...layer, color: INK, width: 1 }] }, { fill: 'rgba(0,0,0,0)' }),
  hollowCurve: effect({}, { ...CURVE, fill: 'rgba(0,0,0,0)', stroke: INK, strokeWidth: 1 }),
  outline: effect({ strokeLayers: [{ ...layer, color: '#1d70b8', width: 2 }] }),
  shadow: effect({ shadowLayers: [{ ...layer, color: '#1d70b8', x: 2, y: 2, blur: 0 }] }),
  glow: effect({ glow: { color: '#1d70b8', size: 6, opacity: 1 } }),
  gradient: effect(
    {},
    {
      fill: {
        type: 'linear',
        gradientUnits: 'pixels',
        coords: { x1: 0, y1: 0, x2: 180, y2: 0 },
        colorStops: [
          { offset: 0, color: '#1d70b8' },
          { offset: 1, color: '#7a1f3d' },
        ],
      },
    },
  ),
  mixed: {},
  mixedHeading: { fontFamily: HEADING, fontWeight: 'bold' },
  mixedCurve: { type: 'curvedText', radius: 130, spacing: 1, fontSize: 14 },
  mixedOutline: effect({ strokeLayers: [{ ...layer, color: '#1d70b8', width: 2 }] }),
  photo: { fontFamily: HEADING, fontWeight: 'bold', isMask: true },
};

/** Looks of which a cutting machine cuts exactly the letters. */
const CUT = [
  'heading',
  'thin',
  'body',
  'bold',
  'italic',
  'spaced',
  'justified',
  'curve',
  'boldCurve',
  'path',
];

/** Pixels of a cell, of which its letters cover some three thousand, that may be softened otherwise. */
const HAIR = 60;

/**
 * Gives the one record that stands in the cell with the number at. The comparison later looks into
 * the same cell, so the place in the list and the number have to stay the same.
 */
function element(text: string, look: string, at: number): ElementRecord[] {
  const cell = CELLS[at]!;
  const left = cell.left + cell.width / 2;
  const top = cell.top + cell.height / 2;
  // isMask is a sign for this function and is taken out, so that it does not end up in the record.
  const { isMask, ...looks } = LOOKS[look] as { isMask?: boolean };
  const place = { left, top, originX: 'center', originY: 'center' };
  const words = {
    type: 'textbox',
    id: `${look}-${at}`,
    qtvElementType: 'text',
    text,
    fontFamily: BODY,
    fontSize: 24,
    width: 180,
  };
  // The look comes last, because it may replace the type, letter size, alignment, fill and
  // outline.
  const record = {
    ...words,
    ...place,
    textAlign: 'center',
    fill: INK,
    strokeWidth: 0,
    ...looks,
  } as ElementRecord;
  if (!isMask) return [record];
  // 600 by 400 at 0.33 is 198 by 132 on the page, enough to lie behind a text 180 wide.
  const photo = {
    type: 'image',
    qtvElementType: 'image',
    ...PHOTO,
    ...place,
    scaleX: 0.33,
    scaleY: 0.33,
    strokeWidth: 0,
  };
  // The text has its place on the page already. absolutePositioned keeps it there; otherwise it
  // would be placed and scaled along with the photo.
  return [{ ...photo, clipPath: { ...record, fill: '#000000', absolutePositioned: true } } as ElementRecord];
}

/** A DXF file's shapes, filled. */
async function drawDxf(file: string, picture: string): Promise<void> {
  // A hundred units of the sheet are an inch, and the file counts in millimetres: 500 units are 5
  // inches or 127 mm.
  const [width, height] = [SHEET.width / 100, SHEET.height / 100].map((inches) => inches * 25.4) as [
    number,
    number,
  ];
  // SEQEND closes each outline, so a piece holds the points of one shape; what follows the last is
  // no shape and is dropped.
  const lines = fs.readFileSync(file, 'latin1').split('SEQEND').slice(0, -1);
  const shapes = lines.map((line) => {
    // The groups 10 and 20 hold x and y. The pattern expects exactly this order, the layer 0 and
    // line ends of CR and LF; a point written otherwise would be left out without an error.
    const points = [...line.matchAll(/VERTEX\r\n8\r\n0\r\n10\r\n(\S+)\r\n20\r\n(\S+)/g)];
    // In DXF y grows upwards and in SVG downwards, hence the height minus y.
    return `M${points.map(([, x, y]) => `${x} ${height - Number(y)}`).join('L')}Z`;
  });
  // Three pixels to a unit match the 300 dpi of the picture that this one is compared with, at 100
  // units to an inch.
  const size = `width="${3 * SHEET.width}" height="${3 * SHEET.height}" viewBox="0 0 ${width} ${height}"`;
  // All outlines share one path, so that even-odd filling leaves the holes in letters open. Filled
  // one by one, an o would be a solid spot.
  const drawn = `<svg xmlns="http://www.w3.org/2000/svg" ${size}><path fill="${INK}" fill-rule="evenodd" d="${shapes.join('')}"/></svg>`;
  // The outlines of a full sheet make a very long path, so sharp's limits on its input are lifted.
  await sharp(Buffer.from(drawn), { unlimited: true }).png().toFile(picture);
}

const { desktop, library, end } = await startExportDesktop(
  path.resolve(import.meta.dirname, '../../content/assets'),
);
await makePhoto(library);

/**
 * The first two arguments are node and the script. A name that LOOKS does not have makes element
 * throw.
 */
const chosen = process.argv.length > 2 ? process.argv.slice(2) : Object.keys(LOOKS);
/**
 * The four mixed looks take the ten mixed sentences, the other 19 the eleven plain ones: 4 * 10 +
 * 19 * 11 = 249 samples if no look is named.
 */
const samples = chosen.flatMap((look) =>
  Object.entries(look.startsWith('mixed') ? MIXED : SENTENCES).map(([script, text]) => ({
    look,
    script,
    text,
  })),
);
const misses = new Map<string, string[]>();
const counted = new Map<string, number>();

// A sheet takes as many samples as it has cells and can hold more than one look. Its files are
// named after the look of its first sample and are compared before the next round begins.
for (let first = 0; first < samples.length; first += CELLS.length) {
  const shown = samples.slice(first, first + CELLS.length);
  const base = path.join(library, `scripts-${shown[0]!.look}`);
  const plain = sheet(
    shown.flatMap(({ text, look }, at) => element(text, look, at)),
    {},
  );
  // The ground is white in every format, so that differences come from the letters and not from
  // what lies behind them.
  const doc = { ...plain, fontUrls, pages: [{ ...plain.pages[0]!, background: '#ffffff' }] };
  // This PNG is the measure: the drawings of the four other files are compared with it.
  const request = { doc, outDir: library, baseName: path.basename(base), format: 'png', dpi: 300 } as const;
  const [picture] = (await exportDesignImages(desktop, request)).files;
  await exportDesignEps(desktop, { doc, outFile: `${base}.eps` });
  await exportDesignSvg(desktop, {
    doc,
    outFile: `${base}.svg`,
    vaultRoot: library,
    outlineFonts: Object.keys(fontUrls),
  });
  await exportDesignPdf(desktop, { doc, outFile: `${base}.pdf` });
  await exportDesignDxf(desktop, { doc, outFile: `${base}.dxf` });
  const drawn: Record<string, string> = { PDF: await drawPdf('poppler', `${base}.pdf`) };
  for (const [name, program] of [
    ['EPS', 'EPS in Ghostscript'],
    ['SVG', 'SVG in Chromium'],
  ] as const) {
    drawn[name] = `${base}-${name}.png`;
    await VECTOR_PROGRAMS[program]!(base, drawn[name]);
  }
  drawn.DXF = `${base}-DXF.png`;
  await drawDxf(`${base}.dxf`, drawn.DXF);
  // One picture of differences serves the whole sheet; the cells are then counted one by one.
  for (const [name, file] of Object.entries(drawn)) {
    const difference = await differenceBetween(picture!, file);
    shown.forEach(({ look, script }, at) => {
      // Looks outside CUT are left out before they are counted, so the total for DXF is smaller:
      // 110 of the 249 in a full run.
      if (name === 'DXF' && !CUT.includes(look)) return;
      counted.set(name, (counted.get(name) ?? 0) + 1);
      const count = differing(difference, CELLS[at]!);
      // 60 differing pixels still pass, 61 are a miss. The entry names look, script and number of
      // pixels, such as "bold Greek 75".
      if (count > HAIR) misses.set(name, [...(misses.get(name) ?? []), `${look} ${script} ${count}`]);
    });
  }
  // Copied after each sheet, so that the finished ones are kept even if a later sheet fails.
  if (process.env.PELLU_PDF_KEEP) fs.cpSync(library, process.env.PELLU_PDF_KEEP, { recursive: true });
}
for (const [name, count] of counted) {
  // A format without a miss has no entry in misses. counted includes the misses, so they are taken
  // off for the good ones.
  const missed = misses.get(name) ?? [];
  console.log(`${name}: ${count - missed.length} of ${count} sentences have the letters of their pictures`);
  if (missed.length) console.log(`  others: ${missed.join(', ')}`);
}
// Comes last, because all exports above use the desktop and its library.
await end();
