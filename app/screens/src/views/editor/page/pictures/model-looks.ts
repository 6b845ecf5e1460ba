import { inject, Injectable } from '@angular/core';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import { CutOut, Painted } from '@vantelle/canvas-engine/filters/index';
import { insertBefore, OVER_ALL, type PictureFilter } from '../pixels/adjustments.ts';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { OpenPage, stillThere } from '../open-page.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { NO_REMOVER } from '../../../../services/media/no-remover.ts';
import { filterable, setFilters } from './picture-filtering.ts';
import {
  maskAddress,
  paintableRgbOf,
  paintedAddress,
  paintedTile,
  rgbOf,
} from '../../../../services/media/rgb-pixels.ts';
import { countLookChoice, lookChoices, LOOKS } from './picture-styles.ts';
import { loadPicture } from './pictures.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

const NO_PICTURE = 'Choose a picture first.';
/** The longest side of the copy that is painted; the painter takes no more than this much in each direction. */
const PAINT_SIZE = 1024;

const without = (picture: FabricImage, types: ReadonlySet<string>): PictureFilter[] =>
  picture.filters.filter(({ type }) => !types.has(type));

const CUT_OUT = new Set(['CutOut']);

const sourceOf = (picture: FabricImage): HTMLImageElement => picture._originalElement as HTMLImageElement;

/** The size at which a picture is painted. */
function paintedSize({ naturalWidth, naturalHeight }: HTMLImageElement): [width: number, height: number] {
  const scale = Math.min(1, PAINT_SIZE / Math.max(naturalWidth, naturalHeight));
  return [Math.max(1, Math.round(naturalWidth * scale)), Math.max(1, Math.round(naturalHeight * scale))];
}

/** A mask that shows only a picture's subject, or a sentence that says why there is none. */
async function subjectOf(
  { backgroundModel, removeBackground }: PlatformBridge,
  picture: FabricImage,
): Promise<FabricImage | string> {
  if (!backgroundModel || !removeBackground) return 'Remove background needs the desktop app.';
  const { installed, size } = await backgroundModel();
  if (!installed) return NO_REMOVER;
  const rgb = rgbOf(sourceOf(picture), size, size);
  if (!rgb) return 'This picture cannot be read, so its background cannot be removed.';
  const answer = await removeBackground(rgb);
  if ('mask' in answer)
    return (await loadPicture(maskAddress(answer.mask, size))) ?? 'Could not remove the background.';
  if (answer.error === 'not-installed') return NO_REMOVER;
  return `Could not remove the background: ${answer.error || 'no answer'}`;
}

/** The same for a picture that is painted anew. */
async function paintingOf(
  { paint }: PlatformBridge,
  picture: FabricImage,
  styleId: string,
): Promise<FabricImage | string> {
  if (!paint) return 'Painterly styles need the desktop app.';
  const source = sourceOf(picture);
  const [width, height] = paintedSize(source);
  const rgb = paintableRgbOf(source, width, height);
  if (!rgb) return 'This picture cannot be read, so it cannot be painted.';
  const answer = await paint(rgb, width, height, styleId);
  if ('rgb' in answer)
    return (await loadPicture(paintedAddress(answer.rgb, width, height))) ?? 'Could not paint the picture.';
  if (answer.error === 'not-installed') return 'Install Painterly styles first (Settings › AI models).';
  return `Could not paint the picture: ${answer.error || 'no answer'}`;
}

/**
 * Puts what a network makes of a picture on it, if the picture is still there by then; answers what went wrong. Without
 * filters nothing changes.
 */
async function wear(
  page: OpenPage,
  picture: FabricImage,
  making: Promise<FabricImage | string>,
  filtersWith: (made: FabricImage, there: FabricImage) => PictureFilter[] | null,
): Promise<string | undefined> {
  const { src } = sourceOf(picture);
  await page.whenHere(making, (made) => {
    const there = stillThere(page, picture);
    // Another file may have taken the place of the one that was read.
    if (!there || sourceOf(there).src !== src || typeof made === 'string') return;
    const filters = filtersWith(made, there);
    if (filters) setFilters(page, there, filters);
  });
  const made = await making;
  return typeof made === 'string' ? made : undefined;
}

/** What trained networks on this computer make of a picture. What can't be done is answered in a sentence. */
@Injectable({ providedIn: 'root' })
export class ModelLooks {
  readonly #page = inject(OpenPage);
  readonly #platform = inject(PLATFORM_BRIDGE);

  /** Hides the chosen picture's background. */
  async removeBackground(): Promise<string | undefined> {
    const picture = filterable(this.#page.activeObject());
    if (!picture) return NO_PICTURE;
    return wear(this.#page, picture, subjectOf(this.#platform, picture), (image, there) =>
      insertBefore(without(there, CUT_OUT), new CutOut({ image }), OVER_ALL),
    );
  }

  restoreBackground(): void {
    const picture = filterable(this.#page.activeObject());
    if (picture) setFilters(this.#page, picture, without(picture, CUT_OUT));
  }

  /** Paints the chosen picture in a painterly style. */
  async setPaintedLook(styleId: string, strength = 1): Promise<string | undefined> {
    const picture = filterable(this.#page.activeObject());
    if (!picture) return NO_PICTURE;
    countLookChoice(picture);
    const asked = lookChoices(picture);
    return wear(this.#page, picture, paintingOf(this.#platform, picture, styleId), (image, there) =>
      lookChoices(there) > asked
        ? null
        : [new Painted({ style: styleId, strength, image }), ...without(there, LOOKS)],
    );
  }

  setPaintedStrength(strength: number, how?: Ending): void {
    const picture = filterable(this.#page.activeObject());
    const painted = picture?.filters.find((filter) => filter instanceof Painted);
    if (!picture || !painted) return;
    painted.strength = strength;
    setFilters(this.#page, picture, picture.filters, how);
  }

  /** A small picture in a painterly style; nothing when it can't be had. */
  async paintPreview(small: HTMLCanvasElement, styleId: string): Promise<string | undefined> {
    const { width, height } = small;
    const rgb = paintableRgbOf(small, width, height);
    const answer = rgb && (await this.#platform.paint?.(rgb, width, height, styleId).catch(() => null));
    return answer && 'rgb' in answer ? paintedTile(answer.rgb, small) : undefined;
  }
}
