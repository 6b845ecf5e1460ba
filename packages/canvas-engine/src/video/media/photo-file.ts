/** A photo's file. Its pixels are read when they are needed, in the size that is needed. */
export interface PhotoFile {
  width: number;
  height: number;
  file: Blob;
  image: HTMLImageElement;
}

/** A part of a photo, in its own pixels. */
export interface PhotoPart {
  x: number;
  y: number;
  width: number;
  height: number;
}

async function fileAt(url: string): Promise<Blob> {
  const answer = await fetch(url);
  if (!answer.ok) throw new Error('The photo is gone.');
  return answer.blob();
}

function imageAt(url: string): Promise<HTMLImageElement> {
  const { promise, resolve, reject } = Promise.withResolvers<HTMLImageElement>();
  const image = new Image();
  image.onload = () => resolve(image);
  image.onerror = () => reject(new Error('The photo can’t be read.'));
  image.src = url;
  return promise;
}

/** Opens a photo or a drawing; fails when it can't be had. */
export async function openPhoto(url: string): Promise<PhotoFile> {
  const [file, image] = await Promise.all([fileAt(url), imageAt(url)]);
  return { file, image, width: image.naturalWidth || 1, height: image.naturalHeight || 1 };
}

function drawn(source: CanvasImageSource, part: PhotoPart, width: number, height: number): ImageBitmap {
  const g = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
  g.imageSmoothingQuality = 'high';
  g.drawImage(source, part.x, part.y, part.width, part.height, 0, 0, width, height);
  return g.canvas.transferToImageBitmap();
}

/** Photos of cameras keep their pixels so that an eighth of them, two eighths and so on are read ten times as fast as all. */
async function readJpeg(
  photo: PhotoFile,
  part: PhotoPart,
  width: number,
  height: number,
): Promise<ImageBitmap> {
  const share = Math.ceil(8 * Math.max(width / part.width, height / part.height)) / 8;
  const decoder = new ImageDecoder({
    data: await photo.file.arrayBuffer(),
    type: photo.file.type,
    desiredWidth: Math.ceil(photo.width * share),
    desiredHeight: Math.ceil(photo.height * share),
  });
  const { image } = await decoder.decode().finally(() => decoder.close());
  const across = image.displayWidth / photo.width;
  const down = image.displayHeight / photo.height;
  const there = {
    x: part.x * across,
    y: part.y * down,
    width: part.width * across,
    height: part.height * down,
  };
  const copy = drawn(image, there, width, height);
  image.close();
  return copy;
}

/** Reads a part of a photo in another size. Only drawings get larger: a photo would show no more for it. */
export async function readPart(photo: PhotoFile, part: PhotoPart, scale: number): Promise<ImageBitmap> {
  const { file, image } = photo;
  const isDrawing = file.type.startsWith('image/svg');
  const size = isDrawing ? scale : Math.min(1, scale);
  const [width, height] = [part.width, part.height].map((side) => Math.max(1, Math.round(side * size))) as [
    number,
    number,
  ];
  if (isDrawing) return drawn(image, part, width, height);
  // A file that was cut off still shows what it has.
  if (file.type === 'image/jpeg')
    return readJpeg(photo, part, width, height).catch(() => drawn(image, part, width, height));
  if (part.width === photo.width && part.height === photo.height)
    return createImageBitmap(file, { resizeWidth: width, resizeHeight: height, resizeQuality: 'high' });
  // Asked for a part of a photo that lies on its side in its file, the browser cuts out the opposite one.
  const whole = await createImageBitmap(file);
  const copy = drawn(whole, part, width, height);
  whole.close();
  return copy;
}

/** Reads all of a photo, its longer side so many pixels long if it has them. */
export function readWhole(photo: PhotoFile, side: number): Promise<ImageBitmap> {
  const { width, height } = photo;
  return readPart(photo, { x: 0, y: 0, width, height }, side / Math.max(width, height));
}
