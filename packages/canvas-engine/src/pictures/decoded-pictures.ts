/** Pictures kept ready for the next page. The browser frees the pixels of those that are not drawn for a while. */
const MOST_KEPT = 100;

type CrossOrigin = 'anonymous' | 'use-credentials' | '' | null | undefined;

/** By address and by how it was asked for, the one used last at the end. */
const kept = new Map<string, Promise<HTMLImageElement>>();

/** A picture that takes so many times as long as pages wait for it is fetched anew. */
const HANGS_AFTER = 6;

/** Milliseconds. */
let patience = Infinity;

/** Pages wait no longer than this for a picture, and show without it. Whoever asks again gets it as soon as it has come. */
export function waitForPictures(milliseconds: number): void {
  patience = milliseconds;
}

/** Fails when something takes that long; without an end it only waits. */
function within<Result>(milliseconds: number, work: Promise<Result>, givenUp?: () => void): Promise<Result> {
  if (milliseconds === Infinity) return work;
  let timer: ReturnType<typeof setTimeout>;
  const late = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => {
      givenUp?.();
      reject(new Error('The picture takes too long to come.'));
    }, milliseconds);
  });
  return Promise.race([work, late]).finally(() => clearTimeout(timer));
}

/**
 * The picture at an address. Pages share it, so that undo and the next page with the same photo draw it at once. Rejects
 * when it can't be had, and asks again the next time.
 */
export function decodedPicture(src: string, crossOrigin: CrossOrigin): Promise<HTMLImageElement> {
  const key = `${crossOrigin ?? 'none'} ${src}`;
  const picture = kept.get(key) ?? load(src, crossOrigin);
  kept.delete(key);
  kept.set(key, picture);
  picture.catch(() => kept.delete(key));
  if (kept.size > MOST_KEPT) kept.delete(kept.keys().next().value!);
  return within(patience, picture);
}

function load(src: string, crossOrigin: CrossOrigin): Promise<HTMLImageElement> {
  const { promise, resolve, reject } = Promise.withResolvers<HTMLImageElement>();
  const picture = new Image();
  picture.onload = () => resolve(picture);
  picture.onerror = () => reject(new Error(`The picture ${String(src).slice(0, 200)} could not be loaded.`));
  if (crossOrigin) picture.crossOrigin = crossOrigin;
  picture.src = src;
  return within(patience * HANGS_AFTER, promise, () => (picture.src = ''));
}
