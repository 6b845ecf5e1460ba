import { blobWithoutNotes } from '@vantelle/design-format/notes/without-notes';
import { cutPicture, placeCut } from './seen-pictures.ts';
import { spreadTiles } from './spread-tiles.ts';
import { isTurnedPhoto } from './vector/plain-jpeg.ts';

/** What the last sheets show, as files in memory by their address: each is fetched once, however many copies show it. */
let files = new Map<string, Promise<string>>();

/** A photo's notes of the camera are within its first bytes. */
const NOTES = 128 * 1024;

/** As fine as a person sees in print. */
const QUALITY = 0.92;

/** A photo as it is shown. The browser prints one that is stored on its side as bare pixels, eight times as large. */
async function upright(photo: Blob): Promise<Blob> {
  if (!isTurnedPhoto(new Uint8Array(await photo.slice(0, NOTES).arrayBuffer()))) return photo;
  const picture = await createImageBitmap(photo);
  const surface = new OffscreenCanvas(picture.width, picture.height);
  surface.getContext('2d')!.drawImage(picture, 0, 0);
  picture.close();
  return surface.convertToBlob({ type: 'image/jpeg', quality: QUALITY });
}

async function fetchFile(address: string): Promise<string> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`The picture ${address} can't be had.`);
  // The browser copies a photo's file into the document, with all that is in it.
  return URL.createObjectURL(await blobWithoutNotes(await upright(await answer.blob())));
}

/** Settles when a picture has loaded, or can't be shown. */
const arrival = (picture: Element): Promise<void> =>
  new Promise((resolve) => {
    for (const outcome of ['load', 'error'])
      picture.addEventListener(outcome, () => resolve(), { once: true });
  });

/**
 * Gives every picture below an element its file; `shared` holds the addresses that the markup names as "#picture-0" and
 * so on. Answers what to wait for once the element is in the page.
 */
export async function placePictures(root: Element, shared: readonly string[]): Promise<Promise<void>[]> {
  const before = files;
  files = new Map();
  const keep = (name: string, make: () => Promise<string>): Promise<string> => {
    const file = files.get(name) ?? before.get(name) ?? make();
    files.set(name, file);
    // One that can't be had stays empty, as on the canvas, and is asked for again the next time.
    return file.catch(() => {
      files.delete(name);
      return '';
    });
  };
  const addressOf = (asked: string): string => {
    const [, index] = /^#picture-(\d+)$/.exec(asked) ?? [];
    return index ? shared[Number(index)]! : asked;
  };
  const arrivals: Promise<void>[] = [];
  const place = async (element: Element): Promise<void> => {
    const name = ['src', 'href', 'xlink:href'].find((each) => element.hasAttribute(each));
    const asked = name && element.getAttribute(name);
    if (!asked) return;
    const address = addressOf(asked);
    const mask = addressOf(element.getAttribute('data-mask') ?? '');
    const seen = element.getAttribute('data-seen');
    if (seen) {
      const share = element.getAttribute('data-share') ?? '1';
      const cutFile = async () => URL.createObjectURL(await cutPicture(address, seen, mask, Number(share)));
      const part = await keep([address, seen, share, mask].join(' '), cutFile);
      if (part) arrivals.push(arrival(element));
      placeCut(element, part, seen);
      return;
    }
    const own = await keep(address, () => fetchFile(address));
    const spread = own && element.getAttribute('data-spread');
    const spreadFile = () => spreadTiles(address, own, spread!, mask);
    const file = spread ? await keep([address, spread, mask].join(' '), spreadFile) : own;
    if (file) arrivals.push(arrival(element));
    element.setAttribute(name, file);
  };
  await Promise.all([...root.querySelectorAll('image, img')].map(place));
  for (const [address, file] of before) if (!files.has(address)) file.then(URL.revokeObjectURL, () => {});
  return arrivals;
}
