import type { SceneObject } from '@vantelle/canvas-engine';
import { copyToFilter } from '@vantelle/canvas-engine/filters/filter-size';
import { filtering } from '@vantelle/canvas-engine/filters/filtering';
import { setPictureReader } from '@vantelle/canvas-engine/filters/small-copies';
import { config, FabricImage } from '@vantelle/canvas-engine/scene';
import type { PictureFilter } from '../pixels/adjustments.ts';
import type { OpenPage } from '../open-page.ts';
import { readPicture } from '../pixels/picture-reader.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

/** The longest side at which the board filters pictures: as many pixels as a large screen shows of a page. */
const BOARD_SIDE = 1400;

/** Keeps filters so quick that the picture follows a slider, on every computer. */
export function filterForBoard(): void {
  filtering.longestSide = BOARD_SIDE;
  // For so few pixels the graphics card gains nothing, and a computer without one takes ten times as long to imitate it.
  config.configure({ enableGLFiltering: false });
  setPictureReader(readPicture);
}

/** A picture that can wear filters; a clip, a pattern and anything else can't. */
export const filterable = (element: SceneObject | null): FabricImage | null =>
  element instanceof FabricImage && element.type === 'image' && !element.videoSrc ? element : null;

/** The pictures whose pixels are out of date, each with the list of filters for which they would still be right. */
const waiting = new Map<FabricImage, PictureFilter[] | null>();

function filterWaiting(): void {
  // Undo may have put others in the place of some.
  const pictures = [...waiting].filter(
    ([{ _originalElement: file, filters }, shown]) => file && filters !== shown,
  );
  waiting.clear();
  for (const [picture] of pictures) {
    const coming = picture.filters.length ? copyToFilter(picture) : undefined;
    if (coming) void coming.then(() => filterSoon(picture));
    else {
      picture.applyFilters();
      picture.canvas?.requestRenderAll();
    }
  }
}

/** Works out a picture's pixels with the next frame: however fast a slider moves, each frame filters once. */
function filterSoon(picture: FabricImage, shown: PictureFilter[] | null = null): void {
  if (!waiting.size) requestAnimationFrame(filterWaiting);
  waiting.set(picture, shown);
}

/** Gives a picture these filters, and ends the change. */
export function setFilters(page: OpenPage, picture: FabricImage, list: PictureFilter[], how?: Ending): void {
  page.change(picture, how, () => {
    picture.filters = list;
    filterSoon(picture);
  });
}

/** Keeps what an element wears now; the answer puts that back. */
export function keepFilters(element: SceneObject): () => void {
  const picture = filterable(element);
  if (!picture) return () => {};
  const { filters, qtvFilter } = picture;
  return () => {
    const { filters: shown } = picture;
    if (shown === filters) return;
    Object.assign(picture, { filters, qtvFilter });
    filterSoon(picture, waiting.has(picture) ? waiting.get(picture) : shown);
  };
}
