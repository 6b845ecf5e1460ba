import { DestroyRef, inject, InjectionToken, type Type } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { Board, type Drag } from './board.ts';

/** Something that lies on the board above the page, such as guides, handles or a floating bar. */
export interface BoardThing {
  name: string;
  /** It scrolls with the page, or stands still over the board. */
  on: 'page' | 'board';
  load(): Promise<Type<unknown>>;
}

/** The place of the thing that is being made, among all of them. */
export const PLACE_ON_BOARD = new InjectionToken<number>('place on the board');

/** Lets the thing that is being made take presses before the canvas hears of them. */
export function takePresses(take: (event: PointerEvent) => Drag | null | undefined): void {
  inject(DestroyRef).onDestroy(inject(Board).presses.add(take, inject(PLACE_ON_BOARD)));
}

/** The same for double clicks on an element that isn't typed into by them. */
export function takeDoubleClicks(take: (element: SceneObject) => true | null | undefined): void {
  inject(DestroyRef).onDestroy(inject(Board).doubleClicks.add(take, inject(PLACE_ON_BOARD)));
}
