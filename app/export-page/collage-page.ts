import type { SceneCanvas } from '@vantelle/canvas-engine';
import { FabricImage } from '@vantelle/canvas-engine/scene';
import { renderCollage } from '@vantelle/canvas-engine/collage/index';
import { fontFamily } from '@vantelle/design-format/video/font-family';
import { registerFonts } from './document-fonts.ts';
import { addressIn, type CollagePage } from './page-collage.ts';

/** The longest side of a picture for which nobody says how large it is to be. */
const USUAL_SIDE = 2048;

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
