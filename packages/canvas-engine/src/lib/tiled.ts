import type { SceneObject, Tile, TiledObject } from '../contracts.ts';
import type { StaticCanvas, TSVGReviver } from '../scene.ts';

/** A listener that a tiled object has on its canvas, so that it can be taken off again. */
export interface CanvasListener {
  canvas: StaticCanvas;
  event: string;
  handler: (event: { target?: SceneObject }) => void;
}

/** An object that repeats itself over the page. */
export interface Tiled extends SceneObject, TiledObject {
  /** The object itself in the place (0, 0), and its tiles. Missing while the object is being made. */
  _objects?: Tile[];
  /** Where the page would take more than this many tiles, a few are drawn over and over. */
  readonly mostTiles: number;
  isRepeated?: boolean;
  isImagePatternSelected?: boolean;
  __qtvCanvasListeners?: CanvasListener[];
  /** A plain object with this look. */
  makeTile(look: Record<string, unknown>): SceneObject;
  /** The tiles without the object itself. */
  tiles(): SceneObject[];
  completeTiles(): void;
  /** The object without its tiles. */
  ownSvg(reviver?: TSVGReviver): string;
}

/** Whether an object repeats itself over the page. */
export const isTiled = (object?: SceneObject | null): object is Tiled =>
  object?.type === 'imagePattern' || object?.type === 'textboxPattern';

/** Whether an object is one of several that are selected together. */
export const isInSelection = (object: SceneObject): boolean => object.group?.type === 'activeSelection';

/** Whether an object is drawn in the coordinates of a group that it belongs to. */
export const isInGroup = (object: SceneObject): boolean => !!object.group && !isInSelection(object);
