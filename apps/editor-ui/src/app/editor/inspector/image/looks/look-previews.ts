import { effect, inject, linkedSignal, type Signal, untracked } from '@angular/core';
import { addressOf, PictureCopy } from '../picture-copy.ts';

/** Shows a look on pixels of its own, now or later; nothing when it can't. */
export type PaintLook = (pixels: ImageData, look: string) => ImageData | Promise<ImageData | null>;

function addressIn(pixels: ImageData): string {
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = [pixels.width, pixels.height];
  canvas.getContext('2d')!.putImageData(pixels, 0, 0);
  return addressOf(canvas);
}

/** The chosen picture in each of these looks, small: they are made when they are first asked for, and kept while it is chosen. */
export function lookPreviews(
  looks: Signal<readonly { id: string }[]>,
  paint: () => PaintLook,
): Signal<ReadonlyMap<string, string>> {
  const copy = inject(PictureCopy);
  const asked = linkedSignal({ source: copy.of, computation: () => new Set<string>() });
  const made = linkedSignal({ source: copy.of, computation: () => new Map<string, string>() });
  effect(() => {
    const [picture, small] = [copy.of(), copy.canvas()];
    const missing = looks().filter(({ id }) => !asked().has(id));
    const keep = (id: string, pixels: ImageData | null): void => {
      if (pixels && untracked(copy.of) === picture)
        made.update((before) => new Map(before).set(id, addressIn(pixels)));
    };
    const context = small?.getContext('2d');
    for (const { id } of context ? missing : []) {
      asked().add(id);
      const painted = untracked(paint)(context!.getImageData(0, 0, small!.width, small!.height), id);
      if (painted instanceof Promise) void painted.then((pixels) => keep(id, pixels));
      else keep(id, painted);
    }
  });
  return made;
}
