import type { Desktop } from '@vantelle/desktop';
import { text, type ElementRecord, type Page, type ResolvedDocument } from '@vantelle/design-format';
import { SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import type { ExportPage } from '../../exports/pages/export-page.ts';
import { drawPicture } from '../../exports/pictures/export-images.ts';
import { drawPage, exportPages } from '../../exports/pages/export-pages.ts';
import type { Cover } from './geometry.ts';
import { cropped, drawsSomething, pixelsOf, pngWithin, type PictureFile, type Pixels } from './pictures.ts';
import type { SharePlan } from './plan.ts';
import { elementId } from './relations.ts';
import { cannotShare, ShareError } from './share-error.ts';

/** What the pictures of a link are drawn from. */
export interface Drawing {
  desktop: Desktop;
  /** The design as export pages draw it. */
  document: ResolvedDocument;
  plan: SharePlan;
}

/** A picture of a part of a page. */
export interface CutOut extends PictureFile {
  /** The part, in pixels of the page's picture. */
  box: Cover & { angle: 0 };
}

/** Each takes up to 16 million pixels. */
const MOST_AT_ONCE = 4;

/** Draws something for each item, side by side where there are many. */
export const drawEach = <Item, Made>(
  { desktop }: Drawing,
  items: readonly Item[],
  draw: (page: ExportPage, item: Item, index: number) => Promise<Made>,
): Promise<Made[]> =>
  exportPages(desktop).each(items, draw, Math.min(MOST_AT_ONCE, Math.ceil(items.length / 2)));

const NO_MARKS = { zone: 0, thickness: 0, gap: 0 };

/** Draws a shared page, changed, and answers what takes pictures of it. */
export async function drawShared(
  page: ExportPage,
  { document, plan: { pages, multiplier } }: Drawing,
  at: number,
  change: (shown: Page) => Partial<Page>,
) {
  const { source, width, height } = pages[at]!;
  const shown = document.pages[source]!;
  const changed = { ...document, pages: [{ ...shown, ...change(shown) }] };
  await drawPage(page, changed, 0, { paint: false, resolution: multiplier });
  const measures = { design: { multiplier, width, height }, dpi: null, marks: NO_MARKS };
  return (
    look: Omit<Parameters<typeof drawPicture>[2], 'transparent'>,
    rows?: { top: number; height: number },
  ) => drawPicture(page, source, { ...look, transparent: look.format === 'png' }, measures, rows);
}

const PLAIN_GROUND = { background: null, backgroundImage: null };

/** Draws elements as they stand on a shared page, with nothing else, and takes the covered part of that. */
export async function drawAlone(
  page: ExportPage,
  drawing: Drawing,
  at: number,
  elements: ElementRecord[],
  { x, y, w, h }: Cover,
): Promise<Pixels> {
  const draw = await drawShared(page, drawing, at, () => ({ ...PLAIN_GROUND, elements }));
  const rows = await draw({ format: 'png' }, { top: y, height: h });
  return cropped(await pixelsOf(rows), { x, y: 0, w, h });
}

/** Makes a picture of what was drawn of a chosen item, which `what` names; fails when there is nothing to see. */
export async function cutOut(pixels: Pixels, cover: Cover, what: string): Promise<CutOut> {
  if (!drawsSomething(pixels))
    throw cannotShare(`${what} could not be drawn. Check it shows in Vantelle, then try again.`);
  const picture = await pngWithin(pixels, SHARE_LIMITS.slotDefaultBytes);
  if (!picture) throw new ShareError('too_large', `${what} is too detailed to share at this size.`);
  return { ...picture, box: { ...cover, angle: 0 } };
}

/** An element of a design's page; copied pages have the same ids. */
export function elementOn({ elements }: Page, id: string): ElementRecord {
  return elements.find((element) => elementId(element) === id)!;
}

const SEE_THROUGH = /^(?:transparent|rgba.*|hsla.*|#[0-9a-f]{8}|)$/i;

/** A mask as a solid shape: it cuts by its outline, whatever its own colours are. */
export function opaqueShape(shape: ElementRecord): ElementRecord {
  const {
    absolutePositioned: _placed,
    inverted: _inverted,
    clipPath: _clip,
    qtvStyles: _looks,
    ...own
  } = shape;
  return {
    ...own,
    visible: true,
    opacity: 1,
    shadow: null,
    stroke: null,
    fill: SEE_THROUGH.test(text(own.fill).trim()) ? '#000000' : own.fill,
    ...(Array.isArray(own.objects) && { objects: (own.objects as ElementRecord[]).map(opaqueShape) }),
  };
}
