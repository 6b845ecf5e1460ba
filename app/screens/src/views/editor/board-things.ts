import { shareHost } from '../../services/host/share-host.ts';
import type { BoardThing } from './board/index.ts';

/** What is done at an element itself, but not on a page behind a link. */
const BARS: readonly BoardThing[] = [
  {
    name: 'actions',
    on: 'page',
    load: async () => (await import('./board/floating-bars/actions-bar.component.ts')).ActionsBar,
  },
  {
    name: 'locked',
    on: 'page',
    load: async () => (await import('./board/floating-bars/locked-bar.component.ts')).LockedBar,
  },
];

/**
 * What lies on the board, from the top down; what lies higher takes a press first. A new thing is a folder and a row
 * here. While something is dragged, anything that lies over the page slows it down: show nothing that isn't needed.
 */
export const BOARD_THINGS: readonly BoardThing[] = [
  {
    name: 'toolbar',
    on: 'board',
    load: async () => (await import('./toolbars/toolbar.component.ts')).Toolbar,
  },
  ...(shareHost ? [] : BARS),
  {
    name: 'mockup',
    on: 'page',
    load: async () => (await import('./mockups/mockup-marks.component.ts')).MockupMarks,
  },
  {
    name: 'isolation',
    on: 'board',
    load: async () => (await import('./board/isolation/isolation-bar.component.ts')).IsolationBar,
  },
  {
    name: 'crop',
    on: 'page',
    load: async () => (await import('./tools/crop/inline-crop.component.ts')).InlineCrop,
  },
  {
    name: 'symmetry',
    on: 'page',
    load: async () => (await import('./tools/draw/symmetry-lines.component.ts')).SymmetryLines,
  },
  {
    name: 'curve',
    on: 'page',
    load: async () => (await import('./tools/pen/placed-curve.component.ts')).PlacedCurve,
  },
  {
    name: 'ring',
    on: 'page',
    load: async () => (await import('./tools/draw/large-ring.component.ts')).LargeRing,
  },
  {
    name: 'handles',
    on: 'page',
    load: async () => (await import('./board/handles/shape-handles.component.ts')).ShapeHandles,
  },
  {
    name: 'lost-pictures',
    on: 'page',
    load: async () => (await import('./board/lost-pictures.component.ts')).LostPictures,
  },
  {
    name: 'guides',
    on: 'board',
    load: async () => (await import('./board/guides/rulers.component.ts')).RulersComponent,
  },
  {
    name: 'eyedropper',
    on: 'board',
    load: async () => (await import('./tools/eyedropper/eyedropper-note.component.ts')).EyedropperNote,
  },
];
