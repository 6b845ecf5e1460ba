import type { CollageBackground } from '@vantelle/design-format/collage/index';
import type { Context2D, HostPicture } from '../video/host.ts';
import { drawBackground } from './draw-background.ts';
import { layerLike, type PageDrawing } from './page-drawing.ts';

interface Kept {
  canvas: Context2D['canvas'];
  /** The photo that it was drawn with. */
  picture?: HostPicture | null;
}

/** The stage and the strip of pages draw the same background in two sizes. */
const MOST_SIZES = 3;
const MOST_PIXELS = 8_000_000;

const kept = new WeakMap<CollageBackground, Kept[]>();

/** Textures and blurs take longer than all photos together. */
const isSlow = (background: CollageBackground): boolean =>
  background.kind === 'texture' ||
  background.kind === 'pattern' ||
  (background.kind === 'image' && background.blur > 0);

function drawn(g: Context2D, { project, host, pixels }: PageDrawing, picture?: HostPicture | null): Kept {
  const { background, width, height } = project;
  const layer = layerLike(g, g.canvas.width, g.canvas.height);
  layer.setTransform(g.getTransform());
  drawBackground(layer, background, width, height, host, pixels);
  return { canvas: layer.canvas, picture };
}

/** Draws the page's background. What takes long is drawn once for each size: a drag draws the page sixty times a second. */
export function drawKeptBackground(g: Context2D, page: PageDrawing): void {
  const { project, host, options, pixels } = page;
  const { background, width, height } = project;
  if (!isSlow(background) || options.area || g.canvas.width * g.canvas.height > MOST_PIXELS)
    return drawBackground(g, background, width, height, host, pixels);
  const picture = background.kind === 'image' ? host.picture(background.media) : undefined;
  const others = kept.get(background) ?? [];
  const isRight = ({ canvas, picture: before }: Kept): boolean =>
    canvas.width === g.canvas.width && canvas.height === g.canvas.height && before === picture;
  const shown = others.find(isRight) ?? drawn(g, page, picture);
  kept.set(background, [shown, ...others.filter((one) => one !== shown)].slice(0, MOST_SIZES));
  g.save();
  g.resetTransform();
  g.drawImage(shown.canvas, 0, 0);
  g.restore();
}
