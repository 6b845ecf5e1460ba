/** Which parts of a picture belong to its subject. */
export interface RemovedBackground {
  /** A square picture's pixels row by row: 0 is background, 255 subject. */
  mask: Uint8Array;
  size: number;
  ms: number;
}

export interface PaintedPicture {
  /** Red, green and blue of each pixel. */
  rgb: Uint8Array;
  ms: number;
}

/** A model that can be added to the application. */
export interface ModelPack {
  id: string;
  name: string;
  what: string;
  licence: string;
  /** The size of its download. */
  bytes: number;
  installed: boolean;
  installing: boolean;
}

type Refused = { error: string };

export type ModelChannels = {
  /** Whether this copy of the application has the background remover, and the side of the square that it takes. */
  'image:background-model': () => { installed: boolean; size: number };
  /** Takes red, green and blue of each pixel of that square. */
  'image:remove-background': (rgb: Uint8Array) => RemovedBackground | Refused;
  'image:paint': (
    rgb: Uint8Array,
    width: number,
    height: number,
    styleId: string,
  ) => PaintedPicture | Refused;
  'models:list': () => ModelPack[];
  'models:install': (id: string) => { ok: true } | Refused;
  'models:remove': (id: string) => { ok: true } | Refused;
};

export const modelOperations = {
  backgroundModel: 'image:background-model',
  removeBackground: 'image:remove-background',
  paint: 'image:paint',
  modelPacks: 'models:list',
  installModelPack: 'models:install',
  removeModelPack: 'models:remove',
} as const;
