import type { SceneCanvas } from '@vantelle/canvas-engine';
import { FabricImage } from '@vantelle/canvas-engine/scene';
import { renderCollage } from '@vantelle/canvas-engine/collage/index';
import type { Page } from '@vantelle/design-format';
import type { CollageProject } from '@vantelle/design-format/collage/index';
import { fontFamily } from '@vantelle/design-format/video/font-family';
import { registerFonts, type FontUrls } from './document-fonts.ts';

/** What a page of a collage is drawn from. */
export interface CollagePage {
  /** The collage as it shows that page, with addresses in place of package paths. */
  project: CollageProject;
  fontUrls: FontUrls;
}

/** The longest side of a picture for which nobody says how large it is to be. */
const USUAL_SIDE = 2048;

export const collageOn = (page: Page): CollagePage | undefined => page.collage as CollagePage | undefined;

/** Only the library's files are read, whatever a collage from elsewhere names. */
export const addressIn =
  ({ media }: CollageProject) =>
  (id: string): string | undefined =>
    media.find((entry) => entry.id === id && entry.ref.startsWith('pellu://'))?.ref;

/** Puts a collage's page onto a blank one, as its one picture with so many pixels to a page unit. */
export async function placeCollage(
  canvas: SceneCanvas,
  { project, fontUrls }: CollagePage,
  { resolution, transparent }: { resolution: number; transparent: boolean },
): Promise<void> {
  await registerFonts(fontUrls);
  const { width, height } = project;
  const scale = Number.isFinite(resolution) ? resolution : Math.min(1, USUAL_SIDE / Math.max(width, height));
  const files = { family: fontFamily, urlOf: addressIn(project) };
  const picture = await renderCollage(project, scale, files, { transparent });
  const place = { left: 0, top: 0, originX: 'left', originY: 'top' } as const;
  const fit = { scaleX: width / picture.width, scaleY: height / picture.height };
  canvas.add(new FabricImage(picture, { ...place, ...fit, objectCaching: false }));
}
