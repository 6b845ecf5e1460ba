import path from 'node:path';
import type { LibraryMockup, MockupSurface } from '@vantelle/design-format/mockup/types';
import type { Sharp } from 'sharp';

/** The pixels of a small copy of a picture, three bytes each. */
export interface Pixels {
  data: Uint8Array;
  width: number;
  height: number;
}

/** Points of a photo that no design reaches: where each is, and its colour there. */
export type PhotoSamples = readonly { at: number; rgb: readonly [number, number, number] }[];

/** Pictures are compared in copies this wide: those of photos are read many times faster than the photos. */
const COPY_WIDTH = 256;
const GRID = 48;
/** A design may blur over its print area's edge by this share of the photo. */
const MARGIN = 0.04;
/** What is brighter on the mask belongs to the product, which may have another colour. */
const PRODUCT = 12;

export async function smallPixels(picture: Sharp): Promise<Pixels> {
  const { data, info } = await picture
    .resize({ width: COPY_WIDTH })
    .toColourspace('srgb')
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  return { data, width: info.width, height: info.height };
}

/** Samples of a mockup's photo, off its print area and off a product that takes another colour; null without the photo. */
export async function samplePhoto(folder: string, mockup: LibraryMockup): Promise<PhotoSamples | null> {
  const { default: sharp } = await import('sharp');
  const read = (file: string) => smallPixels(sharp(path.join(folder, mockup.id, file))).catch(() => null);
  const photo = await read(mockup.photo);
  if (!photo) return null;
  const { width, height, recolor } = mockup;
  const mask = recolor ? await read(recolor.mask) : null;
  const isPrinted = reachOf(mockup.surface, MARGIN * Math.max(width, height));
  const places = Array.from({ length: GRID }, (_, index) => (index + 0.5) / GRID);
  return places
    .flatMap((down) => places.map((across) => ({ across, down })))
    .filter(({ across, down }) => !isPrinted(across * width, down * height))
    .filter(
      ({ across, down }) => !mask || Math.max(...colourAt(mask, pixelAt(mask, across, down))) <= PRODUCT,
    )
    .map(({ across, down }) => pixelAt(photo, across, down))
    .map((at) => ({ at, rgb: colourAt(photo, at) }));
}

const pixelAt = ({ width, height }: Pixels, across: number, down: number): number =>
  (Math.floor(down * height) * width + Math.floor(across * width)) * 3;

const colourAt = ({ data }: Pixels, at: number): [number, number, number] => [
  data[at]!,
  data[at + 1]!,
  data[at + 2]!,
];

/** Whether a point may show the print, which keeps `margin` pixels round it. */
function reachOf(surface: MockupSurface, margin: number): (x: number, y: number) => boolean {
  const [xs, ys] =
    surface.kind === 'quad'
      ? [surface.corners.map(({ x }) => x), surface.corners.map(({ y }) => y)]
      : roundReach(surface);
  const left = Math.min(...xs);
  const right = Math.max(...xs);
  const top = Math.min(...ys);
  const bottom = Math.max(...ys);
  return (x, y) => x > left - margin && x < right + margin && y > top - margin && y < bottom + margin;
}

function roundReach(surface: Extract<MockupSurface, { kind: 'cylinder' }>): [number[], number[]] {
  const { cx, top, bottom, ry, ryBottom = ry, radius, radiusBottom = radius } = surface;
  const half = Math.max(radius, radiusBottom);
  return [
    [cx - half, cx + half],
    [top - ry, bottom + ryBottom],
  ];
}

const FAR = 40;
const FEWEST = 80;

/** Whether a picture of the photo's size is that photo wherever no design reaches. */
export function isSamePhoto(samples: PhotoSamples, { data }: Pixels): boolean {
  if (samples.length < FEWEST) return false;
  const differences = samples.map(
    ({ at, rgb }) => rgb.reduce((sum, value, channel) => sum + Math.abs(value - data[at + channel]!), 0) / 3,
  );
  const mean = differences.reduce((sum, difference) => sum + difference, 0) / samples.length;
  const far = differences.filter((difference) => difference > FAR).length;
  return mean < 6 && far / samples.length < 0.03;
}
