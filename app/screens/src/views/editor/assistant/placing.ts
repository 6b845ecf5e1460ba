import { numberIn } from '../../../services/tool-calls/arguments.ts';
import type { OpenPage } from '../page/open-page.ts';
import { Styling } from '../page/looks/styling.ts';
import { Placing } from '../page/arranging/placing.ts';
import type { PageCall } from './page-call.ts';

interface Corner {
  left?: number;
  top?: number;
}

/** Moves the element that is being worked on, until the box round it begins there. */
export function moveTo(page: OpenPage, { left, top }: Corner): void {
  const element = page.activeObject()!;
  element.setCoords();
  const box = element.getBoundingRect();
  page.use(Styling).apply({
    left: element.left + (left ?? box.left) - box.left,
    top: element.top + (top ?? box.top) - box.top,
  });
}

/** Reads where a new element goes and how wide it becomes; the answer puts it there, or leaves it in the middle. */
export function placeIn({ args, page }: PageCall): () => void {
  const [left, top, width] = ['left', 'top', 'width'].map((name) => numberIn(args, name));
  return () => {
    const element = page.activeObject()!;
    const centre = element.getCenterPoint();
    if (width) page.use(Placing).setSize({ width }, true);
    element.setXY(centre, 'center', 'center');
    moveTo(page, { left, top });
  };
}
