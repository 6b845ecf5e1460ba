/*
 * Lays a second picture over the chosen one by way of a BlendImage filter, and keeps the filter
 * and the picture's `qtvStyles` in step. The chosen picture's whole file and the second picture's
 * size go through `blendFit` to give scale and offset; the filter list then goes to `setFilters`.
 * Loading takes time, so the target is noted before the wait and looked up again after it. Later
 * changes of mode, scale or place need a filter that already has its image.
 */
import { inject, Injectable } from '@angular/core';
import { mongoObjectId } from '@vantelle/canvas-engine';
import { type FabricImage, filters } from '@vantelle/canvas-engine/scene';
import {
  type BlendedPicture,
  insertBefore,
  OVER_ALL,
  type PictureFilter,
  readAdjustments,
} from '../pixels/adjustments.ts';
import { OpenPage, stillThere } from '../open-page.ts';
import { cropGeometry } from '../pixels/picture-crop.ts';
import { filterable, setFilters } from './picture-filtering.ts';
import { loadPicture } from './pictures.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

type BlendImage = InstanceType<typeof filters.BlendImage>;

type Size = Pick<FabricImage, 'width' | 'height'>;

/** How a second picture lies over the first: at scale 1 it covers the shorter side, in its own proportions and centred. */
export function blendFit(target: Size, { width, height }: Size, scale: number) {
  // Scales are shares of the target, offsets are pixels of the second picture. For a 10×10 picture
  // on 40×20 at scale 1, `shape` is 0.5, so it takes half the width and the full height, with
  // `left` 5 and `top` 0.
  const shape = (width * target.height) / (height * target.width);
  const [scaleX, scaleY] = target.height < target.width ? [scale * shape, scale] : [scale, scale / shape];
  return {
    scaleX,
    scaleY,
    left: (width / 2) * (1 / scaleX - 1),
    top: (height / 2) * (1 / scaleY - 1),
  };
}

/** Filters work on the whole file, whatever a crop leaves of it. */
function fileOf(picture: FabricImage): Size {
  const { fullW: width, fullH: height } = cropGeometry(picture) ?? {
    fullW: picture.width,
    fullH: picture.height,
  };
  return { width, height };
}

const isBlend = (filter: PictureFilter): boolean => filter.type === 'BlendImage';

/**
 * A blend filter without an image doesn't count, as there would be nothing to scale or move.
 */
const blendOf = (picture: FabricImage): BlendImage | undefined =>
  picture.filters.find((filter) => isBlend(filter) && (filter as BlendImage).image) as BlendImage | undefined;

function lay(page: OpenPage, picture: FabricImage, over: FabricImage, url: string): void {
  const { mode } = readAdjustments(picture).blend;
  const { scaleX, scaleY } = blendFit(fileOf(picture), over, 1);
  // Raises the smaller share to 1 so that no edge stays bare: shares of 0.5 and 1 give scale 2,
  // hence 1 and 2. A picture that already covers both sides stays at 1.
  const scale = 1 / Math.min(scaleX, scaleY, 1);
  over.set({ ...blendFit(fileOf(picture), over, scale), id: mongoObjectId() });
  const filter = new filters.BlendImage({ image: over, mode, alpha: 1 }) as PictureFilter;
  picture.qtvStyles = {
    ...picture.qtvStyles,
    blendImageChecked: true,
    blendImageMode: mode,
    blendImageUrl: url,
    blendImageScale: scale,
  };
  // Earlier blends go first, so a picture has one at most after this.
  const others = picture.filters.filter((one) => !isBlend(one));
  setFilters(page, picture, insertBefore(others, filter, OVER_ALL));
}

/** A second picture that lies over the chosen one, or shows through it. */
@Injectable({ providedIn: 'root' })
export class BlendedPictures {
  readonly #page = inject(OpenPage);

  /** Lays the picture at an address over the chosen one, as large as it takes to cover it; false when it can't be had. */
  async setBlendImage(url: string): Promise<boolean> {
    const picture = filterable(this.#page.activeObject());
    if (!picture) return true;
    const over = await this.#page.whenHere(loadPicture(url), (loaded) => {
      const there = stillThere(this.#page, picture);
      if (loaded && there) lay(this.#page, there, loaded, url);
      return loaded;
    });
    // Only a failed load counts as failure; a target that has gone meanwhile still answers true.
    return over !== null;
  }

  setBlendOptions(
    { mode, scale, left, top }: Partial<Pick<BlendedPicture, 'mode' | 'scale' | 'left' | 'top'>>,
    how?: Ending,
  ): void {
    const picture = filterable(this.#page.activeObject());
    const filter = picture && blendOf(picture);
    if (!filter) return;
    const { image } = filter;
    if (mode) filter.mode = mode;
    if (scale) {
      const { scaleX, scaleY } = blendFit(fileOf(picture), image, scale);
      image.set({ scaleX, scaleY });
    }
    // Offsets that aren't given stay as they are, even when the scale changes; `??` lets 0
    // through.
    image.set({ left: left ?? image.left, top: top ?? image.top });
    picture.qtvStyles = {
      ...picture.qtvStyles,
      blendImageMode: filter.mode,
      ...(scale && { blendImageScale: scale }),
    };
    setFilters(this.#page, picture, picture.filters, how);
  }

  removeBlendImage(): void {
    const picture = filterable(this.#page.activeObject());
    if (!picture) return;
    // The address goes, while the mode and scale stay in the record.
    const { blendImageUrl: _, ...styles } = picture.qtvStyles ?? {};
    picture.qtvStyles = { ...styles, blendImageChecked: false };
    const others = picture.filters.filter((filter) => !isBlend(filter));
    setFilters(this.#page, picture, others);
  }
}
