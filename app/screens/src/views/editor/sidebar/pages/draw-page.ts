import { CanvasHelper } from '@vantelle/canvas-engine/canvas-helper';
import type { ElementRecord } from '@vantelle/canvas-engine';
import { StaticCanvas } from '@vantelle/canvas-engine/scene';
import { layOnWhite } from '@vantelle/canvas-engine/pictures/white-ground';
import type { PageContent, PixelSize } from '../../../../services/open-work/page-edits.ts';

/** Milliseconds after which a page whose files don't come is given up. */
const LIMIT = 15_000;
const QUALITY = 0.82;

const isVideo = ({ type, videoSrc }: ElementRecord): boolean => type === 'video' || !!videoSrc;

async function load(sheet: StaticCanvas, page: PageContent): Promise<void> {
  const objects = (page.elements as ElementRecord[]).filter((record) => !isVideo(record));
  const background = page.background ?? '#ffffff';
  const { promise: late, reject } = Promise.withResolvers<never>();
  const timer = setTimeout(() => reject(new Error('timed out')), LIMIT);
  const { backgroundImage } = page;
  const scene = { objects, background: background as string, ...(backgroundImage && { backgroundImage }) };
  await Promise.race([CanvasHelper.loadFromJSONWithVideos(sheet, scene), late]).finally(() =>
    clearTimeout(timer),
  );
}

/** Draws a page without its videos, so many pixels wide. */
export async function paintPage(
  page: PageContent,
  design: PixelSize,
  width: number,
): Promise<HTMLCanvasElement> {
  const sheet = new StaticCanvas(undefined, { enableRetinaScaling: false, renderOnAddRemove: false });
  // Only what is drawn on gets that many pixels.
  Object.assign(sheet, { width: design.width, height: design.height });
  try {
    await load(sheet, page);
    const surface = sheet.toCanvasElement(width / design.width);
    layOnWhite(surface);
    return surface;
  } finally {
    void sheet.dispose();
  }
}

/** The same as a JPEG data address. */
export const drawPage = async (...page: Parameters<typeof paintPage>): Promise<string> =>
  (await paintPage(...page)).toDataURL('image/jpeg', QUALITY);
