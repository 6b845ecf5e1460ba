import type { SceneCanvas } from '../contracts.ts';
import { type FabricImage, hook } from '../scene.ts';
import { isSvgUrl } from '../svg/svg-text.ts';

/** What a drawn background depends on, apart from where the canvas shows it. */
const LOOK = [
  ...['left', 'top', 'scaleX', 'scaleY', 'angle', 'flipX', 'flipY', 'opacity', 'visible'],
  ...['width', 'height', 'cropX', 'cropY', '_element', 'shadow', 'stroke', 'strokeWidth', 'clipPath'],
] as const;

interface Kept {
  look: readonly unknown[];
  /** Made at the second drawing: while a page is zoomed, each drawing is another one. */
  bitmap?: HTMLCanvasElement;
}

/**
 * A drawn background, such as a texture with filters, takes the browser longer to draw than most pages. It is kept as a
 * bitmap in the canvas's own pixels, which looks the same, until it or the view changes.
 */
export function keepDrawnBackground(canvas: SceneCanvas): void {
  let kept: Kept | undefined;
  const lookOf = (picture: FabricImage): unknown[] => [
    ...LOOK.map((key) => picture[key as keyof FabricImage]),
    ...canvas.viewportTransform,
    canvas.backgroundColor,
    canvas.lowerCanvasEl.width,
    canvas.lowerCanvasEl.height,
  ];
  hook(canvas, '_renderBackgroundOrOverlay', (own, context: CanvasRenderingContext2D, property: string) => {
    const draw = (target: CanvasRenderingContext2D): unknown => own.call(canvas, target, property);
    const picture = canvas.backgroundImage as FabricImage | undefined;
    if (property !== 'background' || context !== canvas.getContext() || !isDrawn(picture))
      return draw(context);
    const look = lookOf(picture);
    if (!kept?.look.every((value, index) => value === look[index]) || picture.dirty) {
      kept = { look };
      draw(context);
      picture.dirty = false;
      return undefined;
    }
    kept.bitmap ??= paint(context, draw);
    context.save();
    context.resetTransform();
    context.drawImage(kept.bitmap, 0, 0);
    context.restore();
    return undefined;
  });
}

const files = new WeakMap<object, boolean>();

/** A picture of an SVG file that blends with nothing below it. */
function isDrawn(picture: FabricImage | undefined): picture is FabricImage {
  const element = picture?._originalElement;
  if (!element || picture.globalCompositeOperation !== 'source-over') return false;
  const isSvg = files.get(element) ?? isSvgUrl(picture.getSrc());
  files.set(element, isSvg);
  return isSvg;
}

function paint(
  context: CanvasRenderingContext2D,
  draw: (target: CanvasRenderingContext2D) => unknown,
): HTMLCanvasElement {
  const { width, height } = context.canvas;
  const bitmap = Object.assign(document.createElement('canvas'), { width, height });
  const target = bitmap.getContext('2d')!;
  target.setTransform(context.getTransform());
  draw(target);
  return bitmap;
}
