import { inject, Injectable, type Signal } from '@angular/core';
import type { ArtTab } from '@vantelle/artwork';
import { DrawingCatalogue } from './drawing-catalogue.ts';

/** Something that people put on what they make, as its tile shows it. */
export interface Piece {
  /** By it the piece is found again, kept as a favourite, and pulled to where it belongs. */
  key: string;
  name: string;
  /** What its tile shows; empty for a piece that has to be drawn first. */
  picture: string;
  /** Much wider than high: its tile is, too, where there is room. */
  wide?: boolean;
  draw?(): Promise<string>;
  /** The address of an SVG drawing that can take the place of a chosen shape. */
  drawing?(): Promise<string> | string;
}

/** Where a list of drawings finds its pieces: in the catalogue, unless a screen that has more provides its own. */
@Injectable({ providedIn: 'root', useFactory: () => inject(DrawingCatalogue) })
export abstract class Pieces {
  /** Empty until they are loaded. */
  abstract readonly tabs: Signal<readonly ArtTab[]>;
  /** Whether a drawing can take the place of what is chosen. */
  abstract readonly canReplace: Signal<boolean>;
  abstract ready(): Promise<unknown>;
  /** Null for a key that names nothing any more. */
  abstract find(key: string): Piece | null;
  /** The keys of everything that fits the words, the best first. */
  abstract search(typed: string): readonly string[];
}
