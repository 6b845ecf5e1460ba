import { DestroyRef, inject, signal, type Signal } from '@angular/core';
import { pageSize, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import { Point, util } from '@vantelle/canvas-engine/scene';
import { OpenPage } from '../../page/open-page.ts';
import { curveEnds } from '../../page/drawings/curve-shape.ts';
import { Board, type Place } from '../board.ts';
import type { StageBox, View } from './bar-place.ts';

/** The height that the toolbar takes at the top of the board. */
export const TOOLBAR = 58;

/** Where an element lies on what the stage scrolls, and which part of that is in sight; null without a board. */
export function onStage(board: Board, element: SceneObject): { box: StageBox; view: View } | null {
  const stage = board.stage();
  if (!stage?.clientWidth) return null;
  const { left, top, width, height } = element.getBoundingRect();
  // The handles of a curve reach over its box, and nothing may cover them.
  const places = [{ x: left, y: top }, { x: left + width, y: top + height }, ...curveEnds(element)];
  const xs = places.map(({ x }) => x);
  const ys = places.map(({ y }) => y);
  const start = board.toStage({ x: Math.min(...xs), y: Math.min(...ys) });
  const end = board.toStage({ x: Math.max(...xs), y: Math.max(...ys) });
  return {
    box: { ...start, width: end.x - start.x, height: end.y - start.y },
    view: {
      x: stage.scrollLeft,
      y: stage.scrollTop,
      width: stage.clientWidth,
      height: stage.clientHeight,
      top: TOOLBAR,
    },
  };
}

/** The room that the knob takes that turns an element, and each other handle, with the air round it. */
const KNOB = 32;
const HANDLE = 20;

/** Where the handles of the chosen element lie on what the stage scrolls. */
export function handlesOnStage(board: Board, element: SceneObject): StageBox[] {
  const toPage = util.invertTransform(board.scene!.viewportTransform);
  return Object.entries(element.oCoords)
    .filter(([key]) => element.isControlVisible(key))
    .map(([key, { x, y }]) => {
      const at = board.toStage(new Point(x, y).transform(toPage));
      const size = key === 'mtr' ? KNOB : HANDLE;
      return { x: at.x - size / 2, y: at.y - size / 2, width: size, height: size };
    });
}

/** The boxes of all elements that a bar beside `box` could hide. What lies all round the box is its ground. */
export function othersOnStage(page: OpenPage, board: Board, box: StageBox): StageBox[] {
  const corner = board.toStage({ x: 0, y: 0 });
  const zoom = board.scene!.getZoom();
  const view = [corner.x, corner.y, zoom, box.x, box.y, box.width, box.height].join(' ');
  return page.answers.askInFrame('others on stage', view, () => findOthers(page, box, corner, zoom));
}

function findOthers(page: OpenPage, box: StageBox, corner: Place, zoom: number): StageBox[] {
  const chosen = page.chosen();
  const isGround = ({ x, y, width, height }: StageBox): boolean =>
    x <= box.x && y <= box.y && x + width >= box.x + box.width && y + height >= box.y + box.height;
  return page
    .pageElements()
    .filter((element) => element.visible && !chosen.includes(element))
    .map((element) => {
      const { left, top, width, height } = element.getBoundingRect();
      const x = corner.x + left * zoom;
      const y = corner.y + top * zoom;
      return { x, y, width: width * zoom, height: height * zoom };
    })
    .filter((other) => !isGround(other));
}

/**
 * Runs a component's own look at the page after each drawing of the board and each press, as long as the component
 * lives.
 */
export function followPage(look: (canvas: SceneCanvas) => void): void {
  const page = inject(OpenPage);
  let isGone = false;
  inject(DestroyRef).onDestroy(() => (isGone = true));
  page.onAttach((canvas) => {
    const lookNow = (): void => {
      if (!isGone) look(canvas);
    };
    canvas.on('after:render', lookNow);
    // A press that moved nothing ends without a drawing, and is over only after those who hear of its end.
    canvas.on('mouse:up', () => queueMicrotask(lookNow));
  });
}

/** Where the page lies on what the stage scrolls, wherever it goes. */
export function pageOnStage(): Signal<StageBox & { zoom: number }> {
  const board = inject(Board);
  const place = signal(
    { x: 0, y: 0, width: 0, height: 0, zoom: 1 },
    { equal: (one, other) => JSON.stringify(one) === JSON.stringify(other) },
  );
  followPage((canvas) => {
    const start = board.toStage({ x: 0, y: 0 });
    const size = pageSize(canvas);
    const zoom = canvas.getZoom();
    place.set({ ...start, width: size.width * zoom, height: size.height * zoom, zoom });
  });
  return place.asReadonly();
}
