import type { CardKind } from '@vantelle/selling/listing/photo-kinds';
import type { PhotoFacts } from '@vantelle/selling/listing/photo-words';
import type { Desktop } from '@vantelle/desktop';
import { printInches, type ResolvedDocument } from '@vantelle/design-format';
import type { ExportPage } from '../../exports/pages/export-page.ts';
import { drawPage, exportPages } from '../../exports/pages/export-pages.ts';
import { withTimeout } from '../../exports/pages/with-timeout.ts';
import type { ListingPhotoRequest } from '../../export-page/listing/listing-photos.ts';
import type { ProductPhoto } from '../../export-page/listing/products.ts';
import { createMockups } from '../mockups/mockup-library.ts';
import { APP_ASSETS } from '../../base/paths.ts';

/** The side of listing photos in pixels: the least that Etsy advises. */
export const PHOTO_SIDE = 2000;
/** The side of the pictures that only show what there is to choose. */
export const PREVIEW_SIDE = 420;

/** The design's longer side on photos, in pixels. */
const LONG = 1680;
/** Pages that a photo can show. */
const MOST_PAGES = 3;
const DRAW_MS = 60_000;

/** A photo to draw: a card, or a template by its id. */
export type WantedPhoto = { card: CardKind['kind'] } | { template: string };

type Product = Omit<ProductPhoto, 'product'> & { id: string };

/** The templates that are photos of products, with the products. */
const PRODUCTS: Readonly<Record<string, Product>> = {
  'shirt-white': { id: 'tshirt-flatlay', ground: 'light' },
  'shirt-black': { id: 'tshirt-flatlay', color: '#222226', ground: 'dark' },
  tote: { id: 'tote', ground: 'light' },
  mug: { id: 'mug', ground: 'light' },
  frame: { id: 'flat-frame-oak', turns: true },
  desk: { id: 'poster-flat', turns: true },
};

/** How much of a Letter sheet a design takes in its own size. */
function shareOfLetter({ print }: PhotoFacts): number {
  const inches = printInches({ print: print ?? undefined });
  if (!inches) return 0.85;
  const { width, height } = inches;
  return Math.min(1, Math.max(Math.min(width, height) / 8.5, Math.max(width, height) / 11));
}

function requestFor(photo: WantedPhoto, facts: PhotoFacts, { size, assets }: Drawing): ListingPhotoRequest {
  if ('card' in photo) return { facts, size, card: photo.card };
  const { id, ...look } = PRODUCTS[photo.template] ?? { id: '' };
  const product =
    id &&
    createMockups({ assetsDir: assets })
      .list()
      .mockups.find((mockup) => mockup.id === id);
  if (!product) return { facts, size, scene: photo.template };
  const place = photo.template === 'desk' ? { scale: shareOfLetter(facts), x: 0, y: 0 } : undefined;
  return { facts, size, photo: { product, place, ...look } };
}

interface Drawing {
  /** The side in pixels. */
  size: number;
  /** The folder of the application's own files. */
  assets: string;
}

/** So many photos are worth another export page, which first has to draw the design, too. */
const WORTH_A_PAGE = 2;

/** Draws photos in one export page, which draws the design once for all of them. */
async function drawInPage(
  page: ExportPage,
  doc: ResolvedDocument,
  requests: readonly ListingPhotoRequest[],
): Promise<Uint8Array[]> {
  const multiplier = Math.min(4, LONG / Math.max(doc.width, doc.height));
  // Only drawn scenes show more than the first page.
  const most = requests.some(({ scene }) => scene) ? MOST_PAGES : 1;
  for (let index = 0; index < Math.min(doc.pages.length, most); index++) {
    await drawPage(page, doc, index, { paint: false, resolution: multiplier });
    await withTimeout(page.call('keepPage', { multiplier }), DRAW_MS, 'keep the page');
  }
  const drawn: Uint8Array[] = [];
  for (const request of requests)
    drawn.push(await withTimeout(page.call('listingPhoto', request), DRAW_MS, 'draw a listing photo'));
  await page.call('forgetPages');
  return drawn;
}

/** Draws listing photos of a design, as the bytes of JPEG files in the order in which they are wanted. */
export async function drawPhotos(
  desktop: Desktop,
  doc: ResolvedDocument,
  facts: PhotoFacts,
  wanted: readonly WantedPhoto[],
  { size = PHOTO_SIDE, assets = APP_ASSETS }: Partial<Drawing> = {},
): Promise<Uint8Array[]> {
  const requests = wanted.map((photo) => requestFor(photo, facts, { size, assets }));
  const count = Math.ceil(requests.length / WORTH_A_PAGE);
  const shares = Array.from({ length: count }, (_, share) =>
    requests.slice(share * WORTH_A_PAGE, (share + 1) * WORTH_A_PAGE),
  );
  const drawn = await exportPages(desktop).each(shares, (page, share) => drawInPage(page, doc, share), count);
  return drawn.flat();
}
