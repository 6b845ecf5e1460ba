/** The surface that the drawn page stands on, in its own pixels. */
function drawnPage(): HTMLCanvasElement {
  const surface = window.quorrinCanvas?.getElement();
  if (!surface) throw new Error('No page has been drawn yet.');
  return surface;
}

/** A copy whose longer side is at most `side`; never enlarged. */
function copy(side: number, ground?: string): HTMLCanvasElement {
  const source = drawnPage();
  const scale = Math.min(1, side / Math.max(source.width, source.height));
  const small = document.createElement('canvas');
  small.width = Math.max(1, Math.round(source.width * scale));
  small.height = Math.max(1, Math.round(source.height * scale));
  const context = small.getContext('2d')!;
  if (ground) {
    context.fillStyle = ground;
    context.fillRect(0, 0, small.width, small.height);
  }
  context.imageSmoothingQuality = 'high';
  context.drawImage(source, 0, 0, small.width, small.height);
  return small;
}

/** The longest side that a small picture may have. */
interface SmallPicture {
  side: number;
}

/** The drawn page on white, as a JPEG data address. */
export const thumbnail = ({ side }: SmallPicture): string =>
  copy(side, '#ffffff').toDataURL('image/jpeg', 0.82);

/** The drawn page with a clear ground, as a PNG data address. */
export const picture = ({ side }: SmallPicture): string => copy(side).toDataURL('image/png');
