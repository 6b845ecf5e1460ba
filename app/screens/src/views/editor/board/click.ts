import type { SceneObject } from '@vantelle/canvas-engine';
import type { CanvasEvents, TPointerEvent } from '@vantelle/canvas-engine/scene';
import { canBeMasked } from '../page/groups/masks.ts';
import { PageClipboard } from '../page/incoming/clipboard.ts';
import type { OpenPage } from '../page/open-page.ts';

/** With several elements chosen, a plain click chooses what lies under the pointer. Dragging moves them all, and Shift takes one out. */
export function chooseClicked(page: OpenPage, { e, isClick, transform }: CanvasEvents['mouse:up']): void {
  if (!isClick || e.shiftKey || transform?.corner || page.chosen().length < 2) return;
  const { currentTarget } = page.canvas!.findTarget(e);
  page.choose(currentTarget ? [currentTarget as SceneObject] : []);
}

/** Whether a picture is dragged over a mockup, which would print it. */
function isOverMockup(page: OpenPage, picture: SceneObject, event: TPointerEvent): boolean {
  const point = page.canvas!.getScenePoint(event);
  const mockups = page.pageElements().filter(({ qtvMockup, visible }) => qtvMockup && visible);
  return canBeMasked(picture) && !picture.qtvMockup && mockups.some((mockup) => mockup.containsPoint(point));
}

/** With Alt, a copy goes where the pointer drags something. Over a mockup, Alt only has a picture moved and not printed. */
export function copyDragged(page: OpenPage, { e }: CanvasEvents['mouse:up:before']): void {
  const drag = page.canvas!._currentTransform;
  if (!e.altKey || drag?.action !== 'drag' || isOverMockup(page, drag.target as SceneObject, e)) return;
  void page.use(PageClipboard).copyDragged();
}
