import { effect, inject, linkedSignal, type Signal, untracked } from '@angular/core';
import { addressOf, PictureCopy } from '../picture-copy.ts';

type Preview = ImageData | string | null;

/** Shows a look on pixels of its own, now or later: as pixels or as a picture's address; nothing when it can't. */
export type PaintLook = (pixels: ImageData, look: string) => Preview | Promise<Preview>;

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
    const picture = copy.of();
    const small = copy.canvas();
    const missing = looks().filter(({ id }) => !asked().has(id));
    const keep = (id: string, preview: Preview): void => {
      if (!preview || untracked(copy.of) !== picture) return;
      const address = typeof preview === 'string' ? preview : addressIn(preview);
      made.update((before) => new Map(before).set(id, address));
    };
    const context = small?.getContext('2d');
    for (const { id } of context ? missing : []) {
      asked().add(id);
      const painted = untracked(paint)(context!.getImageData(0, 0, small!.width, small!.height), id);
      if (painted instanceof Promise) void painted.then((preview) => keep(id, preview));
      else keep(id, painted);
    }
  });
  return made;
}
