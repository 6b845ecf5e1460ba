import { CARD_WORDS, type PhotoFacts } from '@vantelle/selling/listing/photo-words';
import type { CardKind } from '@vantelle/selling/listing/photo-kinds';
import { registerFonts } from '../document-fonts.ts';
import { pagePicture } from '../rasterize.ts';
import { fit, FONT_FILES, sheet, SIDE, surface, type Brush } from './brush.ts';
import { drawCard } from './card.ts';
import { drawProduct, type ProductPhoto } from './products.ts';
import { SCENES, type Shown } from './scenes.ts';
import { drawSize } from './size-card.ts';
import { tintOf } from './tint.ts';

/** The design of which photos are made, as pictures: it is drawn once for all of them. */
let pages: HTMLCanvasElement[] = [];
let cutout: HTMLCanvasElement | undefined;
/** All photos are drawn on one canvas: the memory for a new one takes longer than the drawing. */
let canvas: Brush | undefined;

/** Keeps the drawn page for the photos to come; the first one also without its ground. */
export function keepPage({ multiplier }: { multiplier: number }): void {
  cutout ??= pagePicture(multiplier, true);
  pages.push(pagePicture(multiplier, false));
}

export function forgetPages(): void {
  pages = [];
  cutout = undefined;
  canvas = undefined;
}

export interface ListingPhotoRequest {
  facts: PhotoFacts;
  /** The side in pixels. */
  size: number;
  /** One of these: a card, a drawn scene, or a product's photo. */
  card?: CardKind['kind'];
  scene?: string;
  photo?: ProductPhoto;
}

const QUALITY = 0.88;

function drawWords(brush: Brush, kind: CardKind['kind'], { pages: [page], facts, tint }: Shown): void {
  const words = CARD_WORDS[kind](facts);
  if (kind === 'main')
    sheet(brush, page!, fit(page!, { x: 160, y: 160, width: SIDE - 320, height: SIDE - 320 }));
  else if (words && kind === 'size') drawSize(brush, page!, words, { tint, print: facts.print });
  else if (words) drawCard(brush, page!, words, tint);
}

function blank(size: number): Brush {
  if (canvas?.canvas.width === size) canvas.reset();
  else canvas = surface(size);
  canvas.imageSmoothingQuality = 'high';
  return canvas;
}

/** Draws a listing photo of the pages that were kept, as the bytes of a JPEG. */
export async function listingPhoto({
  facts,
  size,
  card,
  scene,
  photo,
}: ListingPhotoRequest): Promise<Uint8Array> {
  const [page] = pages;
  if (!page || !cutout) throw new Error('No page was kept for the listing photos.');
  await registerFonts(FONT_FILES);
  const brush = blank(size);
  brush.scale(size / SIDE, size / SIDE);
  const tint = tintOf(page);
  const ground = brush.createLinearGradient(0, 0, SIDE * 0.3, SIDE);
  ground.addColorStop(0, tint.ground);
  ground.addColorStop(1, scene ? tint.shade : tint.ground);
  brush.fillStyle = ground;
  brush.fillRect(0, 0, SIDE, SIDE);
  const shown = { pages, cutout, facts, tint };
  if (photo) await drawProduct(brush, { page, cutout, size }, photo);
  else if (scene) SCENES[scene]?.(brush, shown);
  else if (card) drawWords(brush, card, shown);
  const address = brush.canvas.toDataURL('image/jpeg', QUALITY);
  return Uint8Array.fromBase64(address.slice(address.indexOf(',') + 1));
}
