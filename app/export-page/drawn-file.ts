import { sizeSvg } from '@vantelle/canvas-engine';

/** An SVG file, and the longest side of the bitmap that is made of it. */
interface FileRequest {
  /** Its bytes: the host would stand still over a long text. */
  svg: Uint8Array;
  side: number;
}

/** An SVG file as a bitmap: a PNG data address, and how long that took to draw. */
export interface DrawnFile {
  milliseconds: number;
  picture: string;
  /** The size that the file has, in pixels; `isStated` when it says so itself. */
  width: number;
  height: number;
  isStated: boolean;
}

/** Draws an SVG file as every page does that shows it as a picture. */
export async function drawFile({ svg: bytes, side }: FileRequest): Promise<DrawnFile> {
  const svg = new TextDecoder().decode(bytes);
  const image = new Image();
  // From any other address, some files would lock the bitmap.
  image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
  await image.decode();
  const sized = sizeSvg(svg);
  const { width, height } = sized ?? { width: image.naturalWidth, height: image.naturalHeight };
  const scale = side / Math.max(width, height);
  const bitmap = Object.assign(document.createElement('canvas'), {
    width: Math.max(1, Math.round(width * scale)),
    height: Math.max(1, Math.round(height * scale)),
  });
  const started = performance.now();
  const context = bitmap.getContext('2d', { willReadFrequently: true })!;
  context.drawImage(image, 0, 0, bitmap.width, bitmap.height);
  // Nothing is drawn before somebody looks.
  context.getImageData(0, 0, 1, 1);
  const milliseconds = performance.now() - started;
  return { milliseconds, picture: bitmap.toDataURL(), width, height, isStated: !sized?.changed };
}
