import type { SceneObject } from '@vantelle/canvas-engine';
import type { PenId } from '@vantelle/design-format/ink/pens.table';
import type { ShapeKind } from '@vantelle/design-format/ink/shape-recognition';
import type { Mirror } from '@vantelle/design-format/ink/symmetry';
import type { Texture } from '@vantelle/design-format/ink/texture';
import { isRecord } from '@vantelle/design-format';

/** What a drawn stroke is stored with, in its looks. */
export interface Drawing {
  pen: PenId;
  /** Counts the strokes of a page in the order in which they were drawn. */
  n: number;
  mirror?: Mirror;
  texture?: Texture;
  /** It is a filled outline that followed the pen's pressure. */
  pressure?: true;
  /** What it was tidied to. */
  shape?: ShapeKind;
  /** A part of it was rubbed out. */
  erased?: true;
}

/** The record of an element that was drawn by hand; null for any other. */
export function drawingOf(element: SceneObject | null | undefined): Drawing | null {
  const drawing = (element?.qtvStyles as { drawing?: Drawing } | undefined)?.drawing;
  return isRecord(drawing) ? drawing : null;
}

const numberOf = (element: SceneObject): number => Number(drawingOf(element)?.n) || 0;

/** The drawings among the elements, in the order in which they were drawn. */
export const inDrawnOrder = (elements: readonly SceneObject[]): SceneObject[] =>
  elements.filter(drawingOf).toSorted((one, other) => numberOf(one) - numberOf(other));

/** The number for the next stroke on a page of these elements. */
export const nextN = (elements: readonly SceneObject[]): number =>
  elements.reduce((most, element) => Math.max(most, numberOf(element)), 0) + 1;
