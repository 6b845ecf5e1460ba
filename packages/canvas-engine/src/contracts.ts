/** What the engine adds to the scene library's classes, and what its own parts ask of each other. */
import type { StoredProperties } from './element-record.ts';
import type { EngineEvents } from './events.ts';
import type { PageBox } from './page/page-margin.ts';
import type { QtvStyles } from './looks-record.ts';
import type { ActiveSelection, Canvas, FabricObject, Shadow, TMat2D, TPointerEvent } from './scene.ts';

/** An object on a page, with its stored keys and the engine's operations. */
export type SceneObject = FabricObject;
/** A canvas that a person can work on. */
export type SceneCanvas = Canvas;

export interface ObjectOperations extends StoredProperties {
  lock(): void;
  unlock(): void;
  customerLock(): void;
  customerUnlock(): void;
  hide(): void;
  show(): void;
  /** The place in the stack, 0 at the back. */
  getZIndex(): number;
  /** The texts that repeat this one. */
  qtvGetObjectsFlowObject(): SceneObject[];
  /** Brings the texts that repeat this one up to date; false when there is none. */
  qtvUpdateFlowObject(): boolean;
  /** Fills or outlines the object with a gradient; a tiled text hands it to its tiles too. */
  setGradient(property: 'fill' | 'stroke', options: GradientOptions): void;
  /** Makes the fill anew from the gradient in the looks record. */
  qtvUpdateGradient(): void;
  /** Brings the cut-out made from this mask in step with it. */
  qtvUpdateClipPath(): void;

  /** Notes how the tiles lie to `target`, before it is moved, scaled or turned. Does nothing without tiles. */
  imagePatternBeforeUpdateMinions(target?: SceneObject): void;
  /** Lets the tiles follow `target` after the change. */
  imagePatternUpdateMinions(target?: SceneObject): void;
  /** The conversions answer a new object that is on no canvas yet. */
  toImagePattern(): Promise<SceneObject | undefined>;
  toImage(): Promise<SceneObject | undefined>;
  toTextboxPattern(): Promise<SceneObject | undefined>;
  toTextboxFromPattern(): Promise<SceneObject | undefined>;

  /** Puts a curved text, a text box or a text on a path in this text's place on the page. */
  toCurvedText(
    canvas: SceneCanvas,
    option: { radius: number; spacing: number },
    isSetActive?: boolean,
  ): Promise<SceneObject>;
  toTextbox(canvas: SceneCanvas, isSetActive?: boolean): Promise<SceneObject>;
  toTextPath(canvas: SceneCanvas, option: TextPathOption, isSetActive?: boolean): Promise<SceneObject>;
  getPathString(canvas: SceneCanvas, option: TextPathOption): string;
  setPathOfText(canvas: SceneCanvas, option: TextPathOption): void;
  setAngle(angle: number): this;

  /** How wide a text box is meant to be; `ownWidthOf` reads it of any element. */
  qtvOwnWidth?: number;
}

/** A gradient in an object's own box, measured from its top left corner. */
export interface GradientOptions {
  type?: 'linear' | 'radial';
  x1: number;
  y1: number;
  x2: number;
  y2: number;
  r1?: number;
  r2?: number;
  gradientUnits?: 'pixels' | 'percentage';
  gradientTransform?: TMat2D;
  /** Colours by their place from 0 to 1. */
  colorStops: Record<string, string>;
}

/** The curve that a text is set on. */
export interface TextPathOption {
  type: 'circle' | 'wave' | 'custom';
  pathAlign?: string;
  /** Per cent of the page's width. */
  pathRadius?: number;
  widthOfTextPath: number;
  pathWidthRadius?: number;
  heightOfTextPath: number;
  pathHeightRadius?: number;
  /** Start, middle and end point: six numbers. */
  pathAnchors?: number[];
}

export interface PictureOperations {
  isVideo(): boolean;
  /** Shows another file; `callback` gets the picture when it has loaded. Rejects when it can't be had. */
  replaceSrc(
    img: { src: string; width: number; height: number },
    callback?: (picture: SceneObject) => void,
  ): Promise<void>;
}

/** Where things go on a page, in a selection or behind a page. */
export type Alignment =
  | 'horizontal_center'
  | 'vertical_center'
  | 'center_both'
  | 'top'
  | 'bottom'
  | 'left'
  | 'right';

export interface PageSized {
  /** The page's size in page units; the canvas element is larger or smaller by zoom and margin. */
  qtv_canvas_width?: number;
  qtv_canvas_height?: number;
  /** How far the SVG that is being written reaches past the page's edges, in page units. */
  svgBleed?: number;
}

export interface CanvasOperations {
  setLoading(loading: boolean): void;
  qtvDataChanged(): void;
  afterOrder(): void;
  /** The lowest object with this id. */
  getItem(id: string): SceneObject | null;
  getIndexById(id: string): number | null;
  /** The object that the mask with this id cuts out. */
  getClipPathOfItem(id: string): SceneObject | null;
  /** Every mask's id with the object that it cuts out. */
  getObjectsClipPathMapById(): Record<string, SceneObject>;
  selectObject(id: string): void;
  selectObjects(ids: readonly string[]): void;
  deleteActiveObjects(): void;
  deleteObjectByObject(object: SceneObject): void;
  deleteObject(id: string): void;
  /** Cuts `object` out along a copy of `objectShape`; done when the copy is in place. */
  qtvClipPath(object: SceneObject, objectShape: SceneObject): Promise<void>;
  qtvUnClipPath(object: SceneObject, objectShape: SceneObject, shouldRenderAll?: boolean): void;
  getColorEyeDropper(event: { e: TPointerEvent }): string | undefined;
  shuffleElements(): void;
  setAlignObjectsActive(alignTo: string, type: Alignment): void;
  setAlignBackground(type: Alignment): void;
  deleteBackground(type: string): void;
  quorrinAddGrid(
    rows: number,
    col: number,
    paddingX?: number | null,
    paddingY?: number | null,
    patternY?: number | null,
  ): Promise<void>;
  quorrinCreateSymmetry(width?: number | string | null, height?: number | string | null): Promise<void>;
}

declare module 'fabric' {
  interface FabricObject extends ObjectOperations {}
  interface FabricObjectProps extends StoredProperties {}
  interface FabricImage extends PictureOperations {}
  interface StaticCanvas extends PageSized {}
  interface Canvas extends CanvasOperations {}
  interface CanvasEvents extends EngineEvents {}
}

/** A change of the scene library's classes for the whole window; calling it again changes nothing. */
export interface ClassHook {
  hook(): void;
}

/** The part of the facade that listeners and menus use. */
export interface Engine {
  readonly config: EngineConfig;
  readonly contextMenu: EngineMenu;
  readonly events: EngineKeyboard;
  getSceneCanvas(): SceneCanvas;
}

export interface EngineConfig {
  /** Only false keeps the engine's own right-click menu away. */
  enableContextMenu?: boolean;
  /** Screen pixels around the page, inside the canvas element. */
  pageMargin?: number;
  /**
   * The part of a page of this size on the screen that the canvas element has to hold, measured from the page's corner.
   * Without an answer it holds the whole page with its margin: at a high zoom more than a browser can draw.
   */
  shownPart?(page: { width: number; height: number }): PageBox | undefined;
}

/** The edit commands that keys and the right-click menu share. */
export interface EngineMenu {
  register(canvas: SceneCanvas): void;
  copy(canvas: SceneCanvas): Promise<void>;
  cut(canvas: SceneCanvas): Promise<void>;
  delete(canvas: SceneCanvas): Promise<void>;
  duplicate(canvas: SceneCanvas): Promise<void>;
  paste(canvas: SceneCanvas): Promise<void>;
}

export interface EngineKeyboard {
  register(engine: Engine): void;
  remove(): void;
}

/** One place of a tiled object's grid. The place (0, 0) holds the object itself. */
export interface Tile {
  rowIndex: number;
  colIndex: number;
  object: SceneObject;
}

/** What a tiled picture and a tiled text offer: type "imagePattern" or "textboxPattern". */
export interface TiledObject {
  imagePatternHorizontalSpacing: number;
  imagePatternVerticalSpacing: number;
  imagePatternHorizontalOffset: number;
  imagePatternVerticalOffset: number;
  /** The box whose size is the grid's cell. */
  imagePatternRect?: SceneObject | null;
  /** Lays all tiles out anew, on the geometry of `target` or its own. */
  reCreateObjects(target?: SceneObject): void;
  /** Places the tiles again after spacing or offsets changed. */
  setCoordsObjects(target?: SceneObject): void;
  beforeUpdateMinions(target?: SceneObject): void;
  updateMinions(target?: SceneObject): void;
}

/** Properties that an object holds while it is drawn once more, below itself. */
export interface StylePass {
  qtvStyles?: QtvStyles;
  shadow?: Shadow | null;
  fill?: string;
  stroke?: string;
  strokeWidth?: number;
  paintFirst?: 'fill' | 'stroke';
  fontWeight?: 'normal';
  originX?: 'center';
  originY?: 'center';
  left?: number;
  top?: number;
}

/** The gradient over a picture and the outline around it. */
export interface PictureEffects {
  gradient?: {
    style: string;
    start: string;
    middle: string;
    end: string;
    angle: number;
    opacity: number;
    /** All colours by their place from 0 to 1, where the record lists them; they go before the three. */
    stops?: Record<string, string>;
  };
  stroke?: { width: number; color: string };
}

declare global {
  interface Window {
    /** The canvas that was drawn last, and its engine. */
    quorrinCanvas?: SceneCanvas;
    quorrinEngine?: Engine;
    /** Font families that the page can draw. */
    fontsLoaded?: Record<string, unknown>;
    /** A colour is being picked: the selection stays as it is. */
    eyeDropper?: boolean;
    /** Every mask's id with the cut-out made from it. */
    clipPaths?: Record<string, SceneObject>;
    /** What was copied last. */
    qtvCopyObject?: SceneObject | ActiveSelection;
  }
}
