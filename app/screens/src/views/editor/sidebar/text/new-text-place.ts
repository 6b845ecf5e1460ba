import { pageSize, isText, type SceneObject } from '@vantelle/canvas-engine';
import { Point, type Textbox } from '@vantelle/canvas-engine/scene';
import type { OpenPage } from '../../page/open-page.ts';
import { framedAmong } from '../../page/groups/paired-pictures.ts';
import { isTable } from '../../page/elements/table-cells.ts';
import { layerKind } from '../../page/elements/selection-model.ts';
import { freeTop, isAcross, largestBeside, type Box } from '../../../../controls/free-place.ts';

/** How much of a free part of the page the lines of a text may take. */
const LINE_SHARE = 0.85;
/** A photo that leaves less of the page free on each side is its background. */
const LEAST_ROOM = 0.15;

const boxOf = (element: SceneObject): Box => element.getBoundingRect();

/** What is seen of the photos that don't fill the page. */
function photosAmong(page: OpenPage, elements: readonly SceneObject[]): Box[] {
  const size = pageSize(page.canvas!);
  const frames = new Map([...framedAmong(page, elements)].map(([frame, photo]) => [photo, frame]));
  return elements
    .filter(({ type, qtvElementType }) => layerKind(type, qtvElementType ?? '') === 'image')
    .map((photo) => boxOf(frames.get(photo) ?? photo))
    .filter((photo) => {
      const { width, height } = largestBeside([photo], size);
      return width * height > size.width * size.height * LEAST_ROOM;
    });
}

function setWidth(text: Textbox, width: number): void {
  text.set({ width });
  text.initDimensions();
}

/** Puts a text in the middle of a part of the page, its lines as long as they may be there, and below other texts. */
function putInto(text: SceneObject & Textbox, part: Box, texts: readonly Box[]): void {
  setWidth(text, Math.min(text.width, part.width * LINE_SHARE));
  text.setXY(new Point(part.left + part.width / 2, part.top + part.height / 2), 'center', 'center');
  text.setCoords();
  text.set({ top: text.top + freeTop(boxOf(text), texts, part.top + part.height) - boxOf(text).top });
  text.setCoords();
}

/** Moves the new text that is chosen to where it covers no other, and no photo either if there is room beside those. */
export function findPlace(page: OpenPage): void {
  const { canvas } = page;
  const text = page.activeObject() as (SceneObject & Textbox) | null;
  if (!canvas || text?.type !== 'textbox') return;
  page.change(text, () => {
    const others = page.pageElements().filter((element) => element !== text && element.visible);
    const texts = others.filter((one) => isText(one) || isTable(one)).map(boxOf);
    const photos = photosAmong(page, others);
    const isFree = (taken: readonly Box[]): boolean => !taken.some((other) => isAcross(boxOf(text), other));
    const size = pageSize(canvas);
    // It was put in the middle before it got its size, which on a low page leaves it above the edge.
    if (boxOf(text).top < 0) {
      text.setXY(new Point(text.getCenterPoint().x, size.height / 2), 'center', 'center');
      text.setCoords();
    }
    const { left, top, width } = text;
    const goBelow = (): void => {
      text.set({ top: top + freeTop(boxOf(text), texts, size.height) - boxOf(text).top });
      text.setCoords();
    };
    goBelow();
    if (!isFree(photos)) {
      putInto(text, largestBeside(photos, size), texts);
      if (!isFree([...photos, ...texts])) {
        setWidth(text, width);
        text.set({ left, top });
        text.setCoords();
        goBelow();
      }
    }
  });
}
