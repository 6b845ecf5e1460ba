import { placedBox } from '@vantelle/design-format/mockup/element';
import { invert3, squareToQuad } from '@vantelle/design-format/mockup/flat-area';
import { designBox, WHOLE_AREA } from '@vantelle/design-format/mockup/surface';
import type { LibraryMockup, MockupPlace, MockupSurface } from '@vantelle/design-format/mockup/types';
import { Graphics, sizeOf, type Picture, type PicturePart, type Uniforms } from './graphics.ts';
import { printedPart } from './printed-part.ts';
import { referenceLight } from './reference-light.ts';
import { OFF, screenGround } from './screen-ground.ts';
import { drawShapes, paper } from './shapes.ts';

export interface MockupPictures {
  /** The mockup's photo; half of its size or less is enough for small pictures. */
  photo: Picture;
  /** Its colour mask, for products that take another colour. */
  mask?: Picture | null;
  /** The design; without one the product is blank. */
  design?: Picture | null;
}

export interface MockupDrawing {
  /** Pixels; by default the photo's own width. */
  width?: number;
  /** The product's colour, "#rrggbb"; white keeps the photo's own. */
  color?: string;
  place?: MockupPlace;
}

/** Occluders are soft: half the photo's size is enough for them. */
const OCCLUDER_SCALE = 0.5;

/**
 * Shows designs on the photos of products: with their light, folds and weave, and behind what stands before them.
 * One is enough for a whole page.
 */
export class MockupRenderer {
  #graphics = new Graphics();
  readonly #lights = new Map<string, number>();
  /** What screens show round and behind designs. */
  readonly #grounds = new WeakMap<Picture, readonly number[]>();

  /**
   * Draws a mockup, onto a canvas of the caller's own. A design's picture is read once: `forget` it when it has changed.
   * Graphics cards are reset at times, by the system or another program. Then all is drawn anew, once.
   */
  render(mockup: LibraryMockup, pictures: MockupPictures, drawing: MockupDrawing = {}): HTMLCanvasElement {
    const drawn = this.#draw(mockup, pictures, drawing);
    if (drawn) return drawn;
    this.#graphics = new Graphics();
    const again = this.#draw(mockup, pictures, drawing);
    if (again) return again;
    throw new Error('The graphics card stopped working while the mockup was drawn. Try again in a moment.');
  }

  forget(design: Picture): void {
    this.#graphics.forget(design);
    this.#grounds.delete(design);
  }

  #groundOf({ material }: LibraryMockup, design?: Picture | null): readonly number[] {
    if (material !== 'screen' || !design) return OFF;
    const ground = this.#grounds.get(design) ?? screenGround(design);
    this.#grounds.set(design, ground);
    return ground;
  }

  /** Null when nothing came out. */
  #draw(
    mockup: LibraryMockup,
    { photo, mask, design }: MockupPictures,
    drawing: MockupDrawing,
  ): HTMLCanvasElement | null {
    const graphics = this.#graphics;
    const width = Math.round(drawing.width ?? mockup.width);
    const height = Math.round((width * mockup.height) / mockup.width);
    const { id, recolor, occluders } = mockup;
    const { width: wide, height: high } = sizeOf(photo);
    const textures = {
      uPhoto: graphics.kept(`photo:${id}:${wide}`, () => photo),
      uDesign: design ? graphics.design(design) : null,
      uMask: recolor && mask ? graphics.kept(`mask:${id}:${wide}`, () => colourMask(mockup, mask)) : null,
      uOcc: occluders?.length ? graphics.kept(`occ:${id}`, () => occluderMask(mockup)) : null,
    };
    const light = this.#lights.get(id) ?? referenceLight(mockup, photo);
    this.#lights.set(id, light);
    const uniforms: Uniforms = {
      uOut: [width, height],
      uRef: light,
      uLess: Math.log2(mockup.width / wide),
      uHasDesign: Number(!!design),
      uHasMask: Number(!!textures.uMask),
      uHasOcc: Number(!!textures.uOcc),
      uBox: boxOf(mockup, design, drawing.place),
      ...productOf(mockup),
      uGround: this.#groundOf(mockup, design),
      ...colourOf(drawing.color),
    };
    const isPhotoKept = width === wide && height === high && !uniforms.uScreen;
    const part = isPhotoKept && !(uniforms.uRecolor && textures.uMask) ? printedPart(mockup) : undefined;
    graphics.draw(width, height, textures, uniforms, part);
    return part ? partOnPhoto(graphics.canvas, part, photo) : copyOf(graphics.canvas);
  }
}

/** A copy, unless there is nothing on the canvas: that is all that tells of a graphics card that was reset. */
function copyOf(
  canvas: HTMLCanvasElement,
  { x, y, width, height }: PicturePart = { x: 0, y: 0, width: canvas.width, height: canvas.height },
): HTMLCanvasElement | null {
  const copy = document.createElement('canvas');
  const context = Object.assign(copy, { width: canvas.width, height: canvas.height }).getContext('2d')!;
  context.drawImage(canvas, x, y, width, height, x, y, width, height);
  const [, , , solid] = context.getImageData(x, y, 1, 1).data;
  return solid === 255 ? copy : null;
}

/** A copy of the drawn part, with the photo as it is round it. */
function partOnPhoto(canvas: HTMLCanvasElement, part: PicturePart, photo: Picture): HTMLCanvasElement | null {
  const copy = copyOf(canvas, part);
  const context = copy?.getContext('2d');
  if (!context) return null;
  context.globalCompositeOperation = 'destination-over';
  context.drawImage(photo, 0, 0);
  context.globalCompositeOperation = 'source-over';
  return copy;
}

function boxOf(mockup: LibraryMockup, design?: Picture | null, place?: MockupPlace): number[] {
  const size = design && sizeOf(design);
  const { x, y, w, h } = size ? placedBox(designBox(mockup, size.width, size.height), place) : WHOLE_AREA;
  return [x, y, w, h];
}

function productOf({ width, height, surface, look, material }: LibraryMockup): Uniforms {
  return {
    uSize: [width, height],
    uLook: [look.shade, look.highlight, look.texture, look.displace],
    uInk: look.ink,
    uScreen: Number(material === 'screen'),
    uFade: Number(surface.kind === 'cylinder'),
    ...surfaceOf(surface),
  };
}

function surfaceOf(surface: MockupSurface): Uniforms {
  if (surface.kind === 'quad') return { uMode: 0, uInv: invert3(squareToQuad(surface.corners)) };
  const { cx, radius, radiusBottom = radius, top, bottom, ry, ryBottom = ry, arc } = surface;
  return { uMode: 1, uCyl: [cx, radius, top, bottom], uCyl2: [ry, arc, ryBottom], uCylR2: radiusBottom };
}

function colourOf(colour = ''): Uniforms {
  const [, hex = 'ffffff'] = /^#?([0-9a-f]{6})$/i.exec(colour) ?? [];
  const parts = [0, 2, 4].map((at) => Number.parseInt(hex.slice(at, at + 2), 16) / 255);
  return { uColor: parts, uRecolor: Number(parts.some((part) => part < 1)) };
}

/** Where the product takes another colour. */
function colourMask({ width, recolor }: LibraryMockup, mask: Picture): Picture {
  if (!recolor?.exclude?.length) return mask;
  const size = sizeOf(mask);
  const context = paper(size.width, size.height);
  context.drawImage(mask, 0, 0);
  drawShapes(context, recolor.exclude, size.width / width, '#000');
  return context.canvas;
}

/** What stands before the print, in white. */
function occluderMask({ width, height, occluders = [] }: LibraryMockup): Picture {
  const context = paper(width * OCCLUDER_SCALE, height * OCCLUDER_SCALE);
  context.fillRect(0, 0, context.canvas.width, context.canvas.height);
  drawShapes(context, occluders, OCCLUDER_SCALE, '#fff');
  return context.canvas;
}
