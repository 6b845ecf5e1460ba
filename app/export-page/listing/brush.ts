/** A picture that stands on a listing photo. */
export type Picture = HTMLCanvasElement;
export type Brush = CanvasRenderingContext2D;

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** The side of the square on which everything is drawn; smaller photos are scaled. */
export const SIDE = 2000;

export const TITLES = 'Listing titles';
export const WORDS = 'Listing words';
export const STRONG_WORDS = 'Listing strong words';
const OTHERWISE = 'system-ui, "Segoe UI", Helvetica, Arial, sans-serif';

/** The fonts of listing photos, which come with the application. */
export const FONT_FILES = {
  [TITLES]: 'pellu://app/fonts/abril-fatface.ttf',
  [WORDS]: 'pellu://app/fonts/inter-400.ttf',
  [STRONG_WORDS]: 'pellu://app/fonts/inter-700.ttf',
};

export const fontOf = (family: string, size: number): string => `${size}px "${family}", ${OTHERWISE}`;

export function surface(width: number, height = width): Brush {
  const canvas = document.createElement('canvas');
  const brush = Object.assign(canvas, { width: Math.round(width), height: Math.round(height) }).getContext(
    '2d',
  );
  if (!brush)
    throw new Error('There is no room left to draw listing photos. Close other programs, then try again.');
  brush.imageSmoothingQuality = 'high';
  return brush;
}

/** The largest box of a picture's shape within another, in its middle. */
export function fit({ width, height }: { width: number; height: number }, box: Box): Box {
  const scale = Math.min(box.width / width, box.height / height);
  const wide = width * scale;
  const high = height * scale;
  return { x: box.x + (box.width - wide) / 2, y: box.y + (box.height - high) / 2, width: wide, height: high };
}

/** Draws something with a soft shadow below it. */
export function shadowed(brush: Brush, blur: number, drop: number, strength: number, draw: () => void): void {
  brush.save();
  // Shadows don't take part in the brush's own scale.
  const { a, b } = brush.getTransform();
  const scale = Math.hypot(a, b);
  brush.shadowColor = `rgb(20 16 12 / ${strength})`;
  brush.shadowBlur = blur * scale;
  brush.shadowOffsetY = drop * scale;
  draw();
  brush.restore();
}

/** A printed sheet: a wide shadow for the room, a narrow one where it touches the ground. */
export function sheet(brush: Brush, picture: Picture | null, { x, y, width, height }: Box): void {
  const paper = () => {
    brush.fillStyle = '#fff';
    brush.fillRect(x, y, width, height);
  };
  shadowed(brush, 90, 44, 0.26, paper);
  shadowed(brush, 10, 4, 0.24, paper);
  if (picture) brush.drawImage(picture, x, y, width, height);
}

/** Draws round the middle of a box, turned by some degrees. */
export function turned(brush: Brush, { x, y, width, height }: Box, degrees: number, draw: () => void): void {
  const middle = x + width / 2;
  const centre = y + height / 2;
  brush.save();
  brush.translate(middle, centre);
  brush.rotate((degrees * Math.PI) / 180);
  brush.translate(-middle, -centre);
  draw();
  brush.restore();
}
