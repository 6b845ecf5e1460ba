const digits = (channel: number): string => Math.round(channel).toString(16).padStart(2, '0');

/** Red, green and blue from 0 to 255 laid over white, as #rrggbb. */
export const overWhite = (red: number, green: number, blue: number, opacity: number): string =>
  `#${[red, green, blue].map((channel) => digits(channel * opacity + 255 * (1 - opacity))).join('')}`;

type Pixel = [red: number, green: number, blue: number, alpha: number];

const onePixel = (paint: (context: OffscreenCanvasRenderingContext2D) => void): Pixel => {
  const context = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true })!;
  paint(context);
  return [...context.getImageData(0, 0, 1, 1).data] as Pixel;
};

/** A background colour as #rrggbb, or null when something shows through it. */
export const solid = (background: string): string | null => {
  const [red, green, blue, alpha] = onePixel((context) => {
    context.fillStyle = background;
    context.fillRect(0, 0, 1, 1);
  });
  return alpha === 255 ? overWhite(red, green, blue, 1) : null;
};

/** The pixel of a picture, `box` being where the whole of it lies in the window. Null outside, or when it can't be read. */
async function pixelIn(
  source: HTMLCanvasElement | HTMLImageElement,
  size: { width: number; height: number },
  box: DOMRect,
  x: number,
  y: number,
): Promise<Pixel | null> {
  if (x < box.left || y < box.top || x >= box.right || y >= box.bottom) return null;
  const column = Math.floor(((x - box.left) * size.width) / box.width);
  const row = Math.floor(((y - box.top) * size.height) / box.height);
  try {
    // A copy of the one pixel: a canvas that is read itself loses its place on the graphics card for good.
    const copy = await createImageBitmap(source, column, row, 1, 1);
    return onePixel((context) => context.drawImage(copy, 0, 0));
  } catch {
    return null;
  }
}

/** The colour that a canvas shows at a point of the window, over white. */
export async function canvasPixel(canvas: HTMLCanvasElement, x: number, y: number): Promise<string | null> {
  if (!canvas.getContext('2d')) return null;
  const pixel = await pixelIn(canvas, canvas, canvas.getBoundingClientRect(), x, y);
  return pixel && overWhite(pixel[0], pixel[1], pixel[2], pixel[3] / 255);
}

/** Where the whole picture would lie: `object-fit` may have shrunk it inside its element, or cut it there. */
const pictureBox = (image: HTMLImageElement): DOMRect => {
  const box = image.getBoundingClientRect();
  const ratios = [box.width / image.naturalWidth, box.height / image.naturalHeight];
  const scales: Record<string, number> = {
    contain: Math.min(...ratios),
    cover: Math.max(...ratios),
    none: 1,
    'scale-down': Math.min(1, ...ratios),
  };
  const scale = scales[getComputedStyle(image).objectFit];
  if (!scale) return box;
  const width = image.naturalWidth * scale;
  const height = image.naturalHeight * scale;
  return new DOMRect(box.left + (box.width - width) / 2, box.top + (box.height - height) / 2, width, height);
};

/** The colour that a picture shows at a point of the window; null where what lies behind it shows. */
export async function imagePixel(image: HTMLImageElement, x: number, y: number): Promise<string | null> {
  const size = { width: image.naturalWidth, height: image.naturalHeight };
  const pixel = await pixelIn(image, size, pictureBox(image), x, y);
  return pixel?.[3] ? overWhite(pixel[0], pixel[1], pixel[2], pixel[3] / 255) : null;
}

const backgroundOf = (element: Element): string => {
  for (let at: Element | null = element; at; at = at.parentElement) {
    const color = solid(getComputedStyle(at).backgroundColor);
    if (color) return color;
  }
  return '#ffffff';
};

/** What is seen at a point of the window under the eyedropper itself. */
const seenAt = (x: number, y: number): Element | undefined =>
  document.elementsFromPoint(x, y).find((found) => !found.matches('.sampler, .loupe'));

/** Whether a panel's or dialog's own ground is to be seen at a point of the window, and neither a picture nor a swatch. */
export function isPanelAt(x: number, y: number): boolean {
  const element = seenAt(x, y);
  return !!element?.closest('[data-region], dialog') && !element.matches('img, canvas, .swatch');
}

/**
 * The colour drawn at a point of the window, or null outside it. It reads what is drawn and never the screen,
 * whose colours depend on the display. On the open page it reads the drawing, not the handles laid over it.
 */
export async function pixelAt(
  x: number,
  y: number,
  surfaces?: { drawing: HTMLCanvasElement; handles: HTMLCanvasElement } | null,
): Promise<string | null> {
  const element = seenAt(x, y);
  if (!element) return null;
  if (surfaces && (element === surfaces.drawing || element === surfaces.handles)) {
    return canvasPixel(surfaces.drawing, x, y);
  }
  let drawn: string | null = null;
  if (element instanceof HTMLCanvasElement) drawn = await canvasPixel(element, x, y);
  if (element instanceof HTMLImageElement) drawn = await imagePixel(element, x, y);
  return drawn ?? backgroundOf(element);
}
