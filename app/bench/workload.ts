/*
 * Makes the material that benchmarks draw: two photos, written as JPEG files into a library
 * folder, and made-up designs, some of which name those photos by address. The designs are plain
 * records cast to a resolved document, so the compiler doesn't check their shape. The addresses
 * are formed when the module loads, but makePhotos writes the files, so it has to run before
 * anything reads them.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import sharp from 'sharp';
import { page } from '../../packages/canvas-engine/bench/workload.ts';
import { storedPlace } from './photo.ts';

/**
 * 300 units to an inch of the printed card: 1500 / 5 and 2100 / 7.
 */
const SIZE = { width: 1500, height: 2100 };
const PHOTOS = ['photo-1.jpg', 'photo-2.jpg'].map(storedPlace);
const addressOf = (photo: string): string => `pellu://vault/${photo}`;
export const PHOTO_ADDRESSES = PHOTOS.map(addressOf) as [string, string];

/** Two soft, grainy pictures as cameras make them, in the library's folder. */
export async function makePhotos(library: string): Promise<void> {
  fs.mkdirSync(path.join(library, 'assets'), { recursive: true });
  for (const photo of PHOTOS) {
    const noise = { type: 'gaussian', mean: 128, sigma: 90 } as const;
    // Each of the 8 × 6 noise pixels grows to 150 × 150, and the cubic kernel blends them into
    // soft patches.
    const shapes = await sharp({ create: { width: 8, height: 6, channels: 3, background: '#888', noise } })
      .resize(1200, 900, { kernel: 'cubic' })
      .png()
      .toBuffer();
    await sharp(shapes).sharpen().jpeg({ quality: 85 }).toFile(path.join(library, photo));
  }
}

/** A card of 5 × 7 inches with 40 elements on each page. */
export const cards = (count: number): ResolvedDocument =>
  ({
    id: 'cards',
    name: 'Cards',
    ...SIZE,
    fontUrls: {},
    print: { width: 5, height: 7, unit: 'in' },
    pages: Array.from({ length: count }, (_, index) => ({
      page_num: index + 1,
      background: '#fffdf8',
      backgroundImage: null,
      elements: page(index + 1, PHOTO_ADDRESSES, SIZE.width, SIZE.height),
    })),
  }) as unknown as ResolvedDocument;

/** A sign of 48 × 36 inches with 60 texts that glow and cast a shadow. */
export const glowingSign = (): ResolvedDocument => {
  const look = {
    type: 'textbox',
    qtvElementType: 'text',
    text: 'Grand opening',
    fontFamily: 'DejaVu Sans',
    width: 900,
    fontSize: 110,
    fill: '#2e294e',
    strokeWidth: 0,
    shadow: { color: 'rgba(0,0,0,0.5)', blur: 12, offsetX: 8, offsetY: 8 },
    qtvStyles: { glow: { color: '#ffd166', size: 20, opacity: 0.9 } },
  };
  // Five columns by twelve rows: the last text, index 59, stands at left 3800 and top 3275. The
  // copies are shallow, so all of them share one shadow and one qtvStyles object.
  const elements = Array.from({ length: 60 }, (_, index) => ({
    ...look,
    left: (index % 5) * 940 + 40,
    top: Math.floor(index / 5) * 295 + 30,
  }));
  return {
    id: 'sign',
    name: 'Sign',
    width: 4800,
    height: 3600,
    fontUrls: {},
    print: { width: 48, height: 36, unit: 'in' },
    pages: [{ page_num: 1, background: '#f1ede4', backgroundImage: null, elements }],
  } as unknown as ResolvedDocument;
};

/** The same sign with photos in its letters, each cut out of another place, on a ground that is full of photos. */
export const paintedSign = (): ResolvedDocument => {
  const sign = glowingSign();
  const photo = (scale: number) => ({
    type: 'pattern',
    source: PHOTO_ADDRESSES[0],
    repeat: 'repeat',
    patternTransform: [scale, 0, 0, scale, 0, 0],
  });
  const [page] = sign.pages;
  // First in the list, so it lies under the texts. At 0.2 a photo of 1200 × 900 covers 240 × 180,
  // which takes 400 tiles to fill the sign.
  const ground = {
    type: 'rect',
    left: 0,
    top: 0,
    width: 4800,
    height: 3600,
    strokeWidth: 0,
    fill: photo(0.2),
  };
  // Scales run from 0.5 to 1.09, so no two texts have the same pattern.
  const texts = page!.elements.map((text, index) => ({ ...text, fill: photo(0.5 + index / 100) }));
  return { ...sign, pages: [{ ...page!, elements: [ground, ...texts] }] } as unknown as ResolvedDocument;
};

/** SVG files as they stand alone: with their photos inside. */
export function withPhotosInside(svg: string, library: string): string {
  return PHOTOS.reduce((text, photo) => {
    // Throws when a photo's file isn't there, even if the SVG doesn't mention it.
    const bytes = fs.readFileSync(path.join(library, photo)).toString('base64');
    return text.replaceAll(addressOf(photo), `data:image/jpeg;base64,${bytes}`);
  }, svg);
}
