import type { LibraryMockup } from '@vantelle/design-format/mockup/types';
import { MockupRenderer } from '@vantelle/canvas-engine/mockup/index';
import { designs } from './designs.ts';

const renderer = new MockupRenderer();
/** Folds are hardest to see in the dark one. */
const PRODUCTS = ['#8fa694', '#1f2a44'];

async function load(address: string): Promise<HTMLImageElement> {
  const picture = Object.assign(new Image(), { src: address });
  await picture.decode();
  return picture;
}

const timed = <Drawn>(draw: () => Drawn): [Drawn, number] => {
  const start = performance.now();
  return [draw(), performance.now() - start];
};

export interface Shots {
  /** JPEG data addresses: one a design, then the product in other colours where it can have them. */
  pictures: string[];
  /** Milliseconds: the first tile, the next one, and a picture of the photo's size. */
  times: [first: number, next: number, full: number];
}

/** Draws a mockup with every test design, `width` pixels wide. */
async function shoot(
  mockup: LibraryMockup,
  photo: string,
  mask: string | null,
  width: number,
): Promise<Shots> {
  const pictures = { photo: await load(photo), mask: mask && (await load(mask)) };
  const draw = (design: HTMLCanvasElement, wide: number, color = '#ffffff') =>
    renderer.render(
      mockup,
      { photo: pictures.photo, mask: pictures.mask || null, design },
      { width: wide, color },
    );
  const [, first] = timed(() => draw(designs.logo!, 512));
  const [, next] = timed(() => draw(designs.logo!, 512));
  const [, full] = timed(() => draw(designs.logo!, mockup.width));
  const shots = Object.values(designs).map((design) => draw(design, width));
  if (mask) shots.push(...PRODUCTS.map((color) => draw(designs.logo!, width, color)));
  return { pictures: shots.map((shot) => shot.toDataURL('image/jpeg', 0.92)), times: [first, next, full] };
}

Object.assign(window, { shoot });
