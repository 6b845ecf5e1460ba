import type {
  CollageItem,
  CollageSettings,
  FrameItem,
  MosaicItem,
  ShapeItem,
  TextItem,
} from '@vantelle/design-format/collage/index';
import type { Ticks, VideoClip } from '@vantelle/design-format/video/index';

/** Collage pixels. */
export interface Point {
  x: number;
  y: number;
}

type Fields<Item> = { [Field in Exclude<keyof Item, 'id' | 'kind'>]?: Item[Field] | undefined };

/** New values for some fields of an item; an undefined one takes the field away. */
export type ItemPatch = Fields<FrameItem> | Fields<MosaicItem> | Fields<TextItem> | Fields<ShapeItem>;
export type TextPatch = Fields<TextItem>;
export type PatchFor = (item: CollageItem) => ItemPatch | null;

/** What all frames of a page take from it, and the collage's name. */
export interface NamedSettings extends CollageSettings {
  name?: string;
}

/** The shape that a frame gets. */
export type FrameShapeLook = Pick<FrameItem, 'shape' | 'path' | 'evenOdd' | 'shapeName'>;

export type Side = 'left' | 'right' | 'centre' | 'top' | 'bottom' | 'middle';

/** Words, a shape or a sticker of a panel, as the video studio's catalogues have them. */
export interface PanelItem {
  id: string;
  name: string;
  make(page: { width: number; height: number }, id: string, start: Ticks): VideoClip;
}
