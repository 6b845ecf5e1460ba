/*
 * Turns the plan's pages into background pictures with small previews, and returns the page
 * records that name their files. Pages are all drawn before the first file is added, so one with
 * too much detail fails the share without leaving page files behind. `drawGround` picks the format
 * by looking at the pixels and keeps both pictures within their byte limits.
 */
import { SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import type { SharePage } from '@vantelle/design-format/share/share';
import { drawEach, drawShared, type Drawing } from './cut-out.ts';
import type { ItemFiles } from './item-files.ts';
import {
  isOpaque,
  jpegOf,
  jpegWithin,
  pixelsOf,
  pngWithin,
  shrunk,
  type PictureFile,
  type Pixels,
} from './pictures.ts';
import { elementId } from './relations.ts';
import { ShareError } from './share-error.ts';

const { backgroundBytes, previewBytes, previewSide } = SHARE_LIMITS;

/** A page's picture, or its small copy. */
interface Ground extends PictureFile {
  extension: 'jpg' | 'png';
}

/** Draws the shared pages without what customers have in hand, each with a small copy. */
export async function pagePictures(drawing: Drawing, files: ItemFiles): Promise<SharePage[]> {
  const grounds = await drawEach(drawing, drawing.plan.pages, async (page, { source, hidden }, at) => {
    const draw = await drawShared(page, drawing, at, ({ elements }) => ({
      elements: elements.filter((element) => !hidden.includes(elementId(element))),
    }));
    const { background } = drawing.document.pages[source]!;
    const pictures = await drawGround(draw, !background || background === 'transparent');
    if (pictures) return pictures;
    throw new ShareError('too_large', `Page ${source + 1} is too detailed to share at this size.`);
  });
  return grounds.map(({ full, preview }, index) => {
    // The size comes from the plan, not from the picture: a PNG may have been given fewer pixels
    // to fit its byte limit.
    const { width, height } = drawing.plan.pages[index]!;
    const add = (name: string, { extension, bytes }: Ground) =>
      files.add(`${name}-${index + 1}.${extension}`, bytes);
    const small = { previewWidth: preview.width, previewHeight: preview.height };
    const background = { full: add('page', full), preview: add('preview', preview), ...small };
    return { index, width, height, background };
  });
}

type Draw = Awaited<ReturnType<typeof drawShared>>;

/** A JPEG, or a PNG where the page can be seen through; null when it has too much detail. */
async function drawGround(draw: Draw, isBare: boolean): Promise<{ full: Ground; preview: Ground } | null> {
  // A page without a background may still be covered completely by its elements, so its pixels
  // decide. If all are opaque, it is drawn again as a JPEG.
  const clear = isBare ? await pixelsOf(await draw({ format: 'png' })) : null;
  if (clear && !isOpaque(clear)) {
    const full = await pngWithin(clear, backgroundBytes);
    // Made from the full drawing, not from `full`, which may already have been shrunk.
    const preview = await pngWithin(await smallCopy(clear), previewBytes);
    const extension = 'png';
    return full && preview && { full: { ...full, extension }, preview: { ...preview, extension } };
  }
  // Each try draws the page anew at a lower quality, from 0.9 down to 0.5, until the bytes fit.
  const bytes = await jpegWithin(
    (quality) => draw({ format: 'jpeg', quality: quality / 100 }),
    backgroundBytes,
  );
  if (!bytes) return null;
  // Reading the accepted JPEG back gives its size in pixels and the source for the preview,
  // without drawing the page again.
  const whole = await pixelsOf(bytes);
  const small = await smallCopy(whole);
  const preview = await jpegWithin((quality) => jpegOf(small, quality), previewBytes);
  const extension = 'jpg';
  return (
    preview && { full: { ...whole, bytes, extension }, preview: { ...small, bytes: preview, extension } }
  );
}

/** No side of a link's picture is shorter, in pixels. */
const LEAST_SIDE = 16;

/** What a phone shows first. */
function smallCopy(pixels: Pixels): Promise<Pixels> {
  const [short, long] = [pixels.width, pixels.height].toSorted((one, other) => one - other) as [
    number,
    number,
  ];
  // The shorter side's minimum wins over `previewSide`: a picture of 2000 by 20 is scaled by no
  // less than 16 / 20 = 0.8, to 1600 by 16. Small pictures aren't enlarged, since the scale stops
  // at 1.
  return shrunk(pixels, Math.min(1, Math.max(previewSide / long, LEAST_SIDE / short)));
}
