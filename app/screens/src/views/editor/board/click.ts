import type { SceneObject } from '@vantelle/canvas-engine';
import type { CanvasEvents } from '@vantelle/canvas-engine/scene';
import { PageClipboard } from '../page/incoming/clipboard.ts';
import type { OpenPage } from '../page/open-page.ts';

/** With several elements chosen, a plain click chooses what lies under the pointer. Dragging moves them all, and Shift takes one out. */
export function chooseClicked(page: OpenPage, { e, isClick, transform }: CanvasEvents['mouse:up']): void {
  if (!isClick || e.shiftKey || transform?.corner || page.chosen().length < 2) return;
  const { currentTarget } = page.canvas!.findTarget(e);
  page.choose(currentTarget ? [currentTarget as SceneObject] : []);
}

/** With Alt, a copy goes where the pointer drags something. */
export function copyDragged(page: OpenPage, { e }: CanvasEvents['mouse:up:before']): void {
  if (e.altKey && page.canvas!._currentTransform?.action === 'drag')
    void page.use(PageClipboard).copyDragged();
}
