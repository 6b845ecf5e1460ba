/**
 * How a template's picture is shown. `paper`: it was mostly a white page, which is now see-through.
 * `poster`: its white margin is. `as-is`: nothing to take away.
 */
export interface Look {
  kind: 'as-is' | 'poster' | 'paper';
  /** The changed picture as a data address; null for one that stays as it is. */
  src: string | null;
}

const AS_IS: Look = { kind: 'as-is', src: null };
const LARGEST_SIDE = 400;

const looks = new Map<string, Look>();

const isWhite = ({ data }: ImageData, pixel: number): boolean => {
  const at = pixel * 4;
  return data[at + 3]! > 240 && Math.min(data[at]!, data[at + 1]!, data[at + 2]!) >= 235;
};

/** The white pixels that touch the picture's edge, directly or through others, each once. */
const whiteFromEdge = (picture: ImageData): number[] => {
  const { width, height } = picture;
  const seen = new Uint8Array(width * height);
  const reached: number[] = [];
  const reach = (pixel: number): void => {
    if (seen[pixel] || !isWhite(picture, pixel)) return;
    seen[pixel] = 1;
    reached.push(pixel);
  };
  for (let x = 0; x < width; x += 1) [x, (height - 1) * width + x].forEach(reach);
  for (let y = 0; y < height; y += 1) [y * width, y * width + width - 1].forEach(reach);
  // The list grows while it is walked.
  for (const pixel of reached) {
    const x = pixel % width;
    if (x > 0) reach(pixel - 1);
    if (x < width - 1) reach(pixel + 1);
    if (pixel >= width) reach(pixel - width);
    if (pixel < width * (height - 1)) reach(pixel + width);
  }
  return reached;
};

/** Turns each pixel's white into transparency: laid over white, the picture looks as before. */
const clearWhite = ({ data }: ImageData): void => {
  for (let at = 0; at < data.length; at += 4) {
    const least = Math.min(data[at]!, data[at + 1]!, data[at + 2]!);
    const opacity = 1 - least / 255;
    if (opacity <= 0.004) data.fill(0, at, at + 4);
    else {
      for (let channel = at; channel < at + 3; channel += 1) {
        data[channel] = Math.round(255 * (1 - (1 - data[channel]! / 255) / opacity));
      }
      data[at + 3] = Math.round(data[at + 3]! * opacity);
    }
  }
};

const examine = (image: HTMLImageElement): Look => {
  const scale = Math.min(1, LARGEST_SIDE / Math.max(image.naturalWidth, image.naturalHeight, 1));
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.round(image.naturalWidth * scale));
  canvas.height = Math.max(1, Math.round(image.naturalHeight * scale));
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  const picture = context.getImageData(0, 0, canvas.width, canvas.height);
  const reached = whiteFromEdge(picture);
  const share = reached.length / (canvas.width * canvas.height);
  if (share < 0.02) return AS_IS;
  const kind = share >= 0.5 ? 'paper' : 'poster';
  if (kind === 'paper') clearWhite(picture);
  else for (const pixel of reached) picture.data.fill(0, pixel * 4, pixel * 4 + 4);
  context.putImageData(picture, 0, 0);
  return { kind, src: canvas.toDataURL() };
};

/** A loaded picture without the white page around it. Each address is examined once. */
export const withoutPage = (image: HTMLImageElement): Look => {
  const address = image.currentSrc || image.src;
  let look = looks.get(address);
  if (!look) {
    try {
      look = examine(image);
    } catch {
      // A picture from elsewhere keeps its pixels to itself.
      look = AS_IS;
    }
    looks.set(address, look);
  }
  return look;
};
