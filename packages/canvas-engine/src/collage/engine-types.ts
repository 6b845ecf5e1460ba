import type {
  Cell,
  CollageProject,
  MosaicItem,
  PlacedBox,
  TextItem,
} from '@vantelle/design-format/collage/index';
import type { HostPicture } from '../video/host.ts';
import type { VideoSources } from '../video/engine-types.ts';

/** What drawing a collage asks for; it answers at once, from what has been loaded. */
export interface CollageDrawHost {
  /** The font family to draw a font key with. */
  family(font: string): string;
  /** A photo of the collage, by the id of its medium. */
  picture(media: string): HostPicture | null | undefined;
}

export interface CollageDrawOptions {
  /** Leaves the background out. */
  transparent?: boolean;
  /** The ids of items that aren't drawn. */
  skip?: ReadonlySet<string>;
  /** The frame whose photo is being moved: the whole photo shows through beside it. */
  editing?: string | null;
  /** The part of the page that fills the canvas; absent for all of it. */
  area?: Pick<PlacedBox, 'x' | 'y' | 'width' | 'height'>;
}

/** Collages need of the application what videos need, but no sounds. */
export type CollageSources = Pick<VideoSources, 'fonts' | 'mediaUrls' | 'registerFonts'> & {
  /** Hears that photos or fonts have come, or failed, that a drawing went without. */
  arrived?(): void;
};

/** Draws one collage: small copies of its photos on the stage, the originals for files. */
export interface CollageEngine {
  readonly host: CollageDrawHost;
  /** The ids of media whose files are gone or can't be read. */
  readonly missing: ReadonlySet<string>;
  /** Looks for what is missing once more: the library has got files. */
  lookAgain(): void;
  /** Draws the page that shows over the whole canvas, with what is there; the rest is loaded, and `arrived` tells. */
  draw(canvas: HTMLCanvasElement, project: CollageProject, options?: CollageDrawOptions): void;
  /** Waits for all that the page needs and draws it anew, `scale` canvas pixels to a collage pixel. */
  render(
    project: CollageProject,
    scale: number,
    options?: CollageDrawOptions,
  ): Promise<HTMLCanvasElement | OffscreenCanvas>;
  /** The address of a photo; nothing while it isn't known. */
  urlOf(media: string): string | undefined;
  /** Says which cells lie in the shape or the words of a mosaic. */
  inside(mosaic: MosaicItem): (cell: Cell) => boolean;
  /** The height that a text's words take at its width; null while that can't be measured. */
  textHeight(text: TextItem): number | null;
  /** Settles once the faces of these font keys have come or failed. */
  fontsReady(keys: readonly string[]): Promise<void>;
  /** Lets go of everything. */
  dispose(): void;
}
