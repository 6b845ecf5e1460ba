// Sample designs for the smoke and performance runs: cards with words, shapes, pictures and several pages, and one that moves.
import fs from 'node:fs';
import path from 'node:path';
import {
  PELLU_FORMAT_VERSION,
  type DesignDocument,
  type ElementRecord,
  type Page,
} from '@vantelle/design-format';
import {
  nameAssetsByContent,
  writePackage,
  type DesignPackage,
  type PackageManifest,
} from '@vantelle/package-io';
import sharp from 'sharp';

const INK = ['#2d4739', '#b5533c', '#e3b04b', '#5b7b9a', '#8c6a8e'];
const WORDS = 'You are warmly invited to a garden party with music cake and good company until late'.split(
  ' ',
);

/**
 * An index past the end starts over, so a short list serves any whole number from 0 on: index 7 in
 * INK gives INK[2].
 */
const at = (list: readonly string[], index: number): string => list[index % list.length]!;

/**
 * `more` is spread last, so it overrides the defaults above it, as the second text of a page does
 * with its fill.
 */
const text = (words: string, top: number, fontSize: number, more: object = {}): ElementRecord => ({
  type: 'textbox',
  qtvElementType: 'text',
  text: words,
  left: 150,
  top,
  width: 1200,
  fontSize,
  fontFamily: 'DejaVu Sans',
  textAlign: 'center',
  fill: INK[0],
  ...more,
});

/**
 * Everything follows from the index, so the same index gives the same shape. The remainders keep
 * the unturned 90 × 90 box on the 1500 × 2100 page: index 8 lands at left 60 + 84 = 144 and top 80
 * + 588 = 668.
 */
const shape = (index: number): ElementRecord => ({
  type: at(['rect', 'circle', 'triangle', 'ellipse'], index),
  qtvElementType: 'shape',
  left: 60 + ((index * 173) % 1300),
  top: 80 + ((index * 311) % 1900),
  width: 90,
  height: 90,
  radius: 45,
  rx: 45,
  ry: 30,
  angle: (index * 17) % 90,
  opacity: 0.35 + (index % 5) / 10,
  fill: at(INK, index),
});

/** A soft picture of its own for each number, as a photo would weigh. */
async function photo(index: number): Promise<Uint8Array> {
  // `picture` states the same 900 × 600 at scale 1, so the two have to change together.
  const width = 900;
  const height = 600;
  const pixels = Buffer.alloc(width * height * 3);
  for (let pixel = 0; pixel < width * height; pixel++) {
    const x = pixel % width;
    const y = Math.floor(pixel / width);
    // The three waves stay between 105 and 240, so no value overflows its byte. The index shifts
    // red and green only; blue is the same in each photo.
    pixels[pixel * 3] = 205 + 35 * Math.sin((x + index * 97) / 170);
    pixels[pixel * 3 + 1] = 180 + 40 * Math.sin((y + index * 53) / 190);
    pixels[pixel * 3 + 2] = 150 + 45 * Math.cos((x + y) / 210);
  }
  return sharp(pixels, { raw: { width, height, channels: 3 } })
    .jpeg({ quality: 88 })
    .toBuffer();
}

const picture = (src: string): ElementRecord => ({
  type: 'image',
  qtvElementType: 'image',
  src,
  left: 300,
  top: 1180,
  width: 900,
  height: 600,
  scaleX: 1,
  scaleY: 1,
});

/**
 * The page's number shifts its shapes, so page 2 begins with shape 2, and lengthens its second
 * text: 9 words on page 1, 14 on page 6.
 */
const page = (number: number, shapes: number, src: string): Page => ({
  page_num: number,
  background: '#fdfaf4',
  backgroundImage: null,
  elements: [
    ...Array.from({ length: shapes }, (_, index) => shape(index + number)),
    picture(src),
    text(`Garden Party ${number}`, 260, 130),
    text(WORDS.slice(0, 8 + (number % 8)).join(' '), 520, 56, { fill: INK[1] }),
  ],
});

interface Sample {
  id: string;
  name: string;
  pages: number;
  shapes: number;
  video?: boolean;
}

async function samplePackage({ id, name, pages, shapes, video }: Sample): Promise<Uint8Array> {
  const assets = new Map<string, Uint8Array>();
  const sources: string[] = [];
  for (let index = 0; index < Math.min(pages, 5); index++) {
    // The same path becomes the key in `assets` and the `src` on the page; if they differed, the
    // page would name a picture that isn't there. There are five at most, so a sixth page takes
    // the first again.
    sources.push(`assets/images/photo-${index}.jpg`);
    assets.set(sources[index]!, await photo(index));
  }
  // 5 × 7 inches at 300 dpi make 1500 × 2100 pixels, which the manifest repeats. Without `video`
  // the spread adds nothing, and the key is absent.
  const document: DesignDocument = {
    name,
    width: 1500,
    height: 2100,
    unit: 'px',
    dpi: 300,
    bleed: true,
    bleed_value: 0.125,
    print: { width: 5, height: 7, unit: 'in' },
    pages: Array.from({ length: pages }, (_, index) => page(index + 1, shapes, at(sources, index))),
    fonts: {},
    ...(video && { video }),
  };
  const now = '2026-01-01T12:00:00.000Z';
  const manifest: PackageManifest = {
    format: 'pellu',
    formatVersion: PELLU_FORMAT_VERSION,
    id,
    name,
    width: 1500,
    height: 2100,
    unit: 'px',
    dpi: 300,
    pageCount: pages,
    createdAt: now,
    modifiedAt: now,
    generator: 'Vantelle samples',
    origin: { source: 'local' },
  };
  const pkg: DesignPackage = { manifest, document, assets, thumbnails: new Map() };
  return writePackage(await nameAssetsByContent(pkg));
}

/** Writes the sample packages into a folder and answers their files. */
export async function writeSamplePackages(folder: string): Promise<string[]> {
  fs.mkdirSync(folder, { recursive: true });
  const samples: Sample[] = [
    { id: 'sample_invitation', name: 'Garden Invitation', pages: 1, shapes: 8 },
    { id: 'sample_booklet', name: 'Party Booklet', pages: 6, shapes: 20 },
    { id: 'sample_confetti', name: 'Confetti Sheet', pages: 1, shapes: 400 },
    { id: 'sample_greeting', name: 'Moving Greeting', pages: 1, shapes: 8, video: true },
  ];
  const files: string[] = [];
  // A package of the same name is overwritten, while other files in the folder stay.
  for (const sample of samples) {
    const file = path.join(folder, `${sample.id}.pellu`);
    fs.writeFileSync(file, await samplePackage(sample));
    files.push(file);
  }
  return files;
}
