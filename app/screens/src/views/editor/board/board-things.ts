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

/**
 * What lies on the board, from the top down; what lies higher takes a press first. A new thing is a folder and a row
 * here. While something is dragged, anything that lies over the page slows it down: show nothing that isn't needed.
 */
export const BOARD_THINGS: readonly BoardThing[] = [
  {
    name: 'toolbar',
    on: 'board',
    load: async () => (await import('../toolbars/toolbar.component.ts')).Toolbar,
  },
  {
    name: 'actions',
    on: 'page',
    load: async () => (await import('./floating-bars/actions-bar.component.ts')).ActionsBar,
  },
  {
    name: 'locked',
    on: 'page',
    load: async () => (await import('./floating-bars/locked-bar.component.ts')).LockedBar,
  },
  {
    name: 'mockup',
    on: 'page',
    load: async () => (await import('../mockups/mockup-marks.component.ts')).MockupMarks,
  },
  {
    name: 'isolation',
    on: 'board',
    load: async () => (await import('./isolation/isolation-bar.component.ts')).IsolationBar,
  },
  {
    name: 'crop',
    on: 'page',
    load: async () => (await import('../tools/crop/inline-crop.component.ts')).InlineCrop,
  },
  {
    name: 'symmetry',
    on: 'page',
    load: async () => (await import('../tools/draw/symmetry-lines.component.ts')).SymmetryLines,
  },
  {
    name: 'curve',
    on: 'page',
    load: async () => (await import('../tools/pen/placed-curve.component.ts')).PlacedCurve,
  },
  {
    name: 'ring',
    on: 'page',
    load: async () => (await import('../tools/draw/large-ring.component.ts')).LargeRing,
  },
  {
    name: 'handles',
    on: 'page',
    load: async () => (await import('./handles/shape-handles.component.ts')).ShapeHandles,
  },
  {
    name: 'guides',
    on: 'board',
    load: async () => (await import('./guides/rulers.component.ts')).RulersComponent,
  },
  {
    name: 'eyedropper',
    on: 'board',
    load: async () => (await import('../tools/eyedropper/eyedropper-note.component.ts')).EyedropperNote,
  },
];

/** The place of the thing that is being made, in `BOARD_THINGS`. */
export const PLACE_ON_BOARD = new InjectionToken<number>('place on the board');

/** Lets the thing that is being made take presses before the canvas hears of them. */
export function takePresses(take: (event: PointerEvent) => Drag | null | undefined): void {
  inject(DestroyRef).onDestroy(inject(Board).presses.add(take, inject(PLACE_ON_BOARD)));
}

/** The same for double clicks on an element that isn't typed into by them. */
export function takeDoubleClicks(take: (element: SceneObject) => true | null | undefined): void {
  inject(DestroyRef).onDestroy(inject(Board).doubleClicks.add(take, inject(PLACE_ON_BOARD)));
}
