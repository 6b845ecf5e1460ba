/** A point of a mockup's photo, in its pixels from the top left corner. */
export interface PhotoPoint {
  x: number;
  y: number;
}

/** A box on a print area, in fractions of the area's width and height. */
export interface AreaBox {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** A flat print area, seen from any side. */
export interface FlatSurface {
  kind: 'quad';
  /** Top left, top right, bottom right, bottom left. */
  corners: [PhotoPoint, PhotoPoint, PhotoPoint, PhotoPoint];
}

/** A band round an upright cylinder; every length is in photo pixels. */
export interface RoundSurface {
  kind: 'cylinder';
  /** Where its axis stands. */
  cx: number;
  /** The heights at which the two rims meet the outline. */
  top: number;
  bottom: number;
  /** Half the width at the top rim. */
  radius: number;
  /** Half the width at the bottom rim, when it narrows. */
  radiusBottom?: number;
  /** How far the top rim bows down at the front. */
  ry: number;
  /** How far the bottom rim does, when that differs. */
  ryBottom?: number;
  /** The angle that the print area spans round the axis, in radians: less than half a turn. */
  arc: number;
}

/** Where on a photo the print lies. */
export type MockupSurface = FlatSurface | RoundSurface;

/** A part of a photo: a line of this width through the points, or the area that they enclose. */
export interface PhotoShape {
  kind: 'stroke' | 'polygon';
  points: PhotoPoint[];
  width?: number;
}

/** How a print takes the photo. */
export interface PrintLook {
  /** How far the photo's light and shade fall on it: 0 to 1. */
  shade: number;
  /** How much of the photo's shine stays over it: 0 to 1. */
  highlight: number;
  /** How strongly weave or grain shows through the ink. */
  texture: number;
  /** The most photo pixels by which folds bend it. */
  displace: number;
  /** How far the ink sinks in. */
  ink: number;
}

export const MOCKUP_MATERIALS = ['fabric', 'ceramic', 'metal', 'paper', 'cardboard', 'screen'] as const;
export type MockupMaterial = (typeof MOCKUP_MATERIALS)[number];

/** A product of the library: the photo of a blank one, and where and how a design is printed on it. */
export interface LibraryMockup {
  id: string;
  name: string;
  tags: string[];
  /** The catalogue's kinds of product that it shows, the main one first. */
  kinds: string[];
  /** Styles of these kinds. */
  styles?: string[];
  material: MockupMaterial;
  /** The photo's size in pixels. */
  width: number;
  height: number;
  /** File names in the mockup's own folder. */
  photo: string;
  surface: MockupSurface;
  /** The print area's width over its height, as printed. */
  aspect: number;
  /** Designs of nearly the area's shape fill it; otherwise they are held inside. */
  fit?: 'cover';
  /** Where a design that is wider than the area stands in it. */
  align?: 'centre' | 'top';
  look: PrintLook;
  /** On screens: the colour that stands for the picture in the photo. */
  screen?: string;
  /** The product can take another colour wherever the mask is white, but for the shapes to exclude. */
  recolor?: { mask: string; exclude?: PhotoShape[] };
  /** What stands in front of the print. */
  occluders?: PhotoShape[];
  /** Whether the photo was made with AI. */
  ai: boolean;
}

/** A mockup as windows get it, with the addresses of its files. */
export interface ListedMockup extends LibraryMockup {
  url: string;
  /** Null for a product that keeps its colour. */
  maskUrl: string | null;
}

/** The file that lists the library. */
export interface MockupLibrary {
  version: 1;
  mockups: LibraryMockup[];
}

/** Where a design lies in the print area, beside the place that fits it. */
export interface MockupPlace {
  /** Times the fitting size. */
  scale: number;
  /** How far its centre is moved, in fractions of the print area. */
  x: number;
  y: number;
}

/** A page of a design, counted from 1, as it was when a picture was drawn of it; or the whole design, as its film shows it. */
export interface MockupOrigin {
  design: string;
  page?: number;
  film?: true;
  /** Another one once something was changed that shows there, also in another design. */
  mark: string;
}

/** What a picture on a page was made of, when it shows a mockup. */
export interface MockupElementData {
  /** The mockup's id. */
  mockup: string;
  /** The picture of the design; null for the blank product. */
  design: string | null;
  /** The same without the colour of its page, once that was left out. */
  subject?: string;
  /** The design's name. */
  name?: string;
  /** Which design of the library the picture was drawn from; it is drawn again when that changes. */
  from?: MockupOrigin;
  /** Whether the design is the page on which the mockup stands: it is drawn again when that changes. */
  ownPage?: boolean;
  /** The product's colour; white keeps the photo's own. */
  color: string;
  /** Whether the design stands without its background. */
  cutOut: boolean;
  place: MockupPlace;
  /** Whether the photo is held still, so that a drag moves the design. */
  pinned?: boolean;
}
