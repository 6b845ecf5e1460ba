import type { SceneObject } from '@vantelle/canvas-engine';
import type { TMat2D } from '@vantelle/canvas-engine/scene';
import type { OpenPage } from '../../page/open-page.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { Place } from '../board.ts';

/** A part of the chosen element that is dragged by itself. Its place is in page pixels. */
export interface Handle extends Place {
  /** Names it among the element's handles. */
  id: string;
  hint: string;
  look?: 'anchor' | 'handle';
  /** Takes hold of it: what this answers follows the pointer on the page, and makes one step of it at the end. */
  grab(): (to: Place, how: Ending) => void;
  double?(): void;
}

/** Path data, and how it lies on the page. */
export interface Guide {
  d: string;
  matrix: TMat2D;
  /** It runs through letters, so it only shows while it is bent or about to be. */
  isOnLetters?: boolean;
}

export interface HandleSet {
  handles: readonly Handle[];
  /** Lines in page pixels that belong to the handles. */
  lines?: readonly (readonly [Place, Place])[];
  /** The line that is bent. */
  guide?: Guide;
}

/** The handles that an element has; null for one without. */
export type FindHandles = (page: OpenPage, element: SceneObject, zoom: number) => HandleSet | null;
