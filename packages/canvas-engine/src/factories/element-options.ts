import type { ElementRecord } from '../element-record.ts';

/** What a new element is made from. Sizes are those of the source, in its own pixels; places are in page units. */
export interface ElementOptions {
  left?: number;
  top?: number;
  /** Puts the element in the middle of the page. */
  isCenter?: boolean;
  scaleX?: number;
  scaleY?: number;
  text?: string;
  fontFamily?: string;
  /** The picture's, video's or drawing's file. */
  src?: string;
  width?: number;
  height?: number;
  qtvMineType?: string;
  qtvName?: string;
  qtvColors?: string[];
  /** A small preview. */
  review_src?: string;
  qtvElementId?: string;
  qtvElementType2?: string;
  /** An animated picture's frames side by side, and the milliseconds that each shows. */
  spriteSrc?: string;
  frameTime?: number;
  canRemoveBg?: boolean;
  group?: Pick<ElementRecord, 'left' | 'top' | 'width' | 'height' | 'objects'>;
}
