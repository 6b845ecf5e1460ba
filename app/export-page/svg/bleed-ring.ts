import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { FabricImage, Group } from '@vantelle/canvas-engine/scene';
import { everyObject } from './own-writers.ts';
import { canLieTwice, endingAtEdge, isLettering, withinEdge } from './page-edges.ts';
import { paintedBox } from './seen-boxes.ts';

/** Keeps this extra picture of the page's size within bounds. */
const MAX_SCALE = 4;

/** Pixels for each page unit of shapes: most pages have 150 units to the inch. */
const EDGE_SCALE = 2;

/** A sheet has few units, but a picture of it with all the dots of print would bring the browser down. */
const MOST_PIXELS = 12e6;

/**
 * Pixels of the ring for each page unit: as many as the background picture has, so that its edge stays as sharp, and on
 * large sheets as many `dots` as they have in print.
 */
function ringScale(
  { backgroundImage, qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 }: SceneCanvas,
  edging: ReadonlySet<SceneObject>,
  dots: number,
): number {
  const fine = Math.floor(Math.min(dots, Math.sqrt(MOST_PIXELS / (width * height))));
  if (edging.size) return Math.max(EDGE_SCALE, fine);
  if (!(backgroundImage instanceof FabricImage)) return 1;
  const element = backgroundImage.getElement() as HTMLImageElement;
  const pixels = Math.max(element.naturalWidth || 0, element.width || 0);
  return Math.min(Math.max(MAX_SCALE, fine), Math.max(1, pixels / width));
}

/** Draws without the words in groups: nobody may read them backwards beside the cut. */
function withoutWords<Result>(objects: Iterable<SceneObject>, draw: () => Result): Result {
  const parts = everyObject([...objects]);
  const words = parts.filter((part) => part.visible && isLettering(part));
  // Groups that draw through a bitmap of their own have to make it anew.
  const change = (visible: boolean): void => {
    for (const word of words) word.visible = visible;
    if (words.length) for (const part of parts) if (part instanceof Group) part.dirty = true;
  };
  change(false);
  try {
    return draw();
  } finally {
    change(true);
  }
}

/** What ends at the page's edge, on the page's colour and background picture or alone. */
function drawEdging(
  canvas: SceneCanvas,
  scale: number,
  edging: ReadonlySet<SceneObject>,
  isAlone = false,
): HTMLCanvasElement {
  const { overlayImage, backgroundImage, backgroundColor } = canvas;
  canvas.overlayImage = undefined;
  if (isAlone) Object.assign(canvas, { backgroundImage: undefined, backgroundColor: '' });
  try {
    const size = { width: canvas.qtv_canvas_width, height: canvas.qtv_canvas_height };
    return withoutWords(edging, () =>
      canvas.toCanvasElement(scale, {
        left: 0,
        top: 0,
        ...size,
        filter: (object) => edging.has(object as SceneObject),
      }),
    );
  } finally {
    Object.assign(canvas, { overlayImage, backgroundImage, backgroundColor });
  }
}

/** How far the ring reaches into the page, as a share of the bleed: where they only touch, a fine line shows through. */
const OVERLAP = 0.25;

/** Where the ring lies: it would show under a see-through picture, and darken what it lies on unless it is opaque. */
function ringPlace({ backgroundImage, backgroundColor }: SceneCanvas): 'below' | 'above' | 'beside' {
  const picture = backgroundImage as SceneObject | undefined;
  if (!picture || (picture.opacity === 1 && picture.globalCompositeOperation === 'source-over'))
    return 'below';
  return typeof backgroundColor === 'string' && /^#[\da-f]{6}$/i.test(backgroundColor) ? 'above' : 'beside';
}

/** Gives the outermost pixels the colours of those beside them: what was drawn through a bitmap is soft there. */
function sharpenEdges(ground: HTMLCanvasElement): void {
  const { width, height } = ground;
  const context = ground.getContext('2d')!;
  context.drawImage(ground, 1, 0, 1, height, 0, 0, 1, height);
  context.drawImage(ground, width - 2, 0, 1, height, width - 1, 0, 1, height);
  context.drawImage(ground, 0, 1, width, 1, 0, 0, width, 1);
  context.drawImage(ground, 0, height - 2, width, 1, 0, height - 1, width, 1);
}

/** The ground mirrored about all four edges, with nothing in the middle but an edge of itself. */
function mirrored(ground: HTMLCanvasElement, margin: number, overlap: number): HTMLCanvasElement {
  const { width, height } = ground;
  const ring = document.createElement('canvas');
  ring.width = width + 2 * margin;
  ring.height = height + 2 * margin;
  const context = ring.getContext('2d')!;
  for (const across of [-1, 0, 1])
    for (const down of [-1, 0, 1]) {
      if (!across && !down) continue;
      // Flipped about the edge that it touches; the surface's own edge cuts it off.
      const x = margin + (across === 0 ? 0 : across < 0 ? 0 : 2 * width);
      const y = margin + (down === 0 ? 0 : down < 0 ? 0 : 2 * height);
      context.setTransform(across ? -1 : 1, 0, 0, down ? -1 : 1, x, y);
      context.drawImage(ground, 0, 0);
    }
  context.resetTransform();
  context.drawImage(ground, margin, margin);
  const inner = margin + overlap;
  context.clearRect(inner, inner, width - 2 * overlap, height - 2 * overlap);
  return ring;
}

/** Takes away what lies within the page under see-through colours, soft edges and shadows: those would show twice. */
function clearUnderSeeThrough(
  ring: HTMLCanvasElement,
  alone: HTMLCanvasElement,
  { margin, overlap, kept }: { margin: number; overlap: number; kept: number },
): void {
  const { width, height } = alone;
  const depth = overlap - kept;
  const looks = alone.getContext('2d')!;
  const context = ring.getContext('2d')!;
  const strips = [
    [kept, kept, width - 2 * kept, depth],
    [kept, height - overlap, width - 2 * kept, depth],
    [kept, overlap, depth, height - 2 * overlap],
    [width - overlap, overlap, depth, height - 2 * overlap],
  ] as const;
  for (const [x, y, across, down] of strips) {
    const { data: above } = looks.getImageData(x, y, across, down);
    const strip = context.getImageData(margin + x, margin + y, across, down);
    for (let at = 3; at < above.length; at += 4) if (above[at]! > 0 && above[at]! < 255) strip.data[at] = 0;
    context.putImageData(strip, margin + x, margin + y);
  }
}

/** Takes out of a ring what a picture covers by itself: see-through, the two would lie on each other. */
function clearBelow(ring: HTMLCanvasElement, picture: SceneObject, margin: number, scale: number): void {
  if (picture.angle % 90 !== 0) return;
  const { left, top, width, height } = paintedBox(picture);
  ring
    .getContext('2d')!
    .clearRect(margin + left * scale, margin + top * scale, width * scale, height * scale);
}

/** Keeps of a drawing only what lies where another one shows anything. */
function keepWhere(drawing: HTMLCanvasElement, other: HTMLCanvasElement): void {
  const { width, height } = drawing;
  const context = drawing.getContext('2d')!;
  const { data: shown } = other.getContext('2d')!.getImageData(0, 0, width, height);
  const picture = context.getImageData(0, 0, width, height);
  for (let at = 3; at < shown.length; at += 4) if (!shown[at]) picture.data[at] = 0;
  context.putImageData(picture, 0, 0);
}

/** What of the page goes round it: its ground, what ends at its edge, or both in one. */
type Part = 'ground' | 'edging' | 'both';

interface RingRequest {
  /** What ends at the page's edge. */
  edging: ReadonlySet<SceneObject>;
  bleed: number;
  dots: number;
}

/** A part of the page mirrored outward over the bleed, as an SVG picture. */
function drawRing(canvas: SceneCanvas, part: Part, { edging, bleed, dots }: RingRequest): string {
  const { backgroundImage, qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = canvas;
  const drawn = part === 'ground' ? new Set<SceneObject>() : edging;
  const scale = ringScale(canvas, drawn, dots);
  // Whole pixels, or a seam would show between the ring and the page.
  const margin = Math.ceil(bleed * scale);
  const isApart =
    (part !== 'edging' && ringPlace(canvas) === 'beside') || !canLieTwice([...drawn], { width, height });
  const overlap = isApart ? 0 : Math.floor(margin * OVERLAP);
  const ground = drawEdging(canvas, scale, drawn);
  const alone = drawn.size ? drawEdging(canvas, scale, drawn, true) : undefined;
  if (alone && part === 'edging') keepWhere(ground, alone);
  sharpenEdges(ground);
  const ring = mirrored(ground, margin, overlap);
  // Solid objects leave this to the ring, with their shadows.
  const within = Math.round(withinEdge(canvas, [...drawn], bleed) * scale);
  const kept = Math.max(0, Math.min(overlap - 1, within));
  if (overlap && alone) clearUnderSeeThrough(ring, alone, { margin, overlap, kept });
  if (part === 'ground' && ringPlace(canvas) === 'beside')
    clearBelow(ring, backgroundImage as SceneObject, margin, scale);
  const place = `x="${-margin / scale}" y="${-margin / scale}" width="${ring.width / scale}" height="${ring.height / scale}"`;
  return `<image ${place} preserveAspectRatio="none" xlink:href="${ring.toDataURL()}"></image>`;
}

/** Pictures that go round the page: below its background picture, and right above that. */
interface BleedRings {
  below: string;
  above: string;
}

/**
 * The page's background mirrored outward over a bleed, with what ends at the page's edge, as SVG pictures; nothing without
 * either. Mirroring, not scaling, keeps the background in register with what is drawn on it.
 */
export function bleedRings(canvas: SceneCanvas, bleed: number, dots = 1): BleedRings {
  const { backgroundImage, qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = canvas;
  const none = { below: '', above: '' };
  if (!(bleed > 0) || !(width > 0) || !(height > 0)) return none;
  const edging = new Set(endingAtEdge(canvas, bleed));
  if (!backgroundImage && !edging.size) return none;
  const ringOf = (part: Part): string => drawRing(canvas, part, { edging, bleed, dots });
  try {
    if (!backgroundImage) return { below: ringOf('both'), above: '' };
    if (ringPlace(canvas) === 'above') return { below: '', above: ringOf('both') };
    // A picture that is larger than the page goes on over the bleed, and would hide what ends there.
    return { below: ringOf('ground'), above: edging.size ? ringOf('edging') : '' };
  } catch (failure) {
    console.warn(`the background could not be drawn into the bleed: ${(failure as Error).message}`);
    return none;
  }
}
