import { inject, Injectable, type Signal } from '@angular/core';
import type { ArtTab } from '@vantelle/artwork';
import { DrawingCatalogue } from './drawing-catalogue.ts';
import type { Piece } from './piece.ts';

/** Where a list of drawings finds its pieces: in the catalogue, unless a screen that has more provides its own. */
@Injectable({ providedIn: 'root', useFactory: (): Pieces => inject(DrawingCatalogue) })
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
