import { computed, inject, Injectable } from '@angular/core';
import { DrawingCatalogue, type Art, type Pieces } from '../../../../shared/drawings/index.ts';
import { finder } from '../../../../shared/files/index.ts';
import type { PagePoint } from '../../page/new-elements.ts';
import { Combos } from '../../page/incoming/combos.ts';
import { OpenPage } from '../../page/open-page.ts';
import { NewElements } from '../../page/new-elements.ts';
import { SvgShapes } from '../../page/shapes/svg-shapes.ts';
import { isDrawing } from '../../page/shapes/svg-shapes.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { bestFirst } from '@vantelle/design-format/words/best-first';
import { MyElements } from './my-elements.ts';
import { CATALOGUES, type ShapePiece } from './shape-catalogues.ts';
import { UploadedShapes } from './uploaded-shapes.ts';

/** A piece with the key by which it is found. */
export interface ShapeEntry extends ShapePiece {
  key: string;
}

/** Finds drawings by their keys and puts them on the page. The art itself is loaded when it is first needed. */
@Injectable({ providedIn: 'root' })
export class ShapeLibrary implements Pieces {
  readonly #page = inject(OpenPage);
  readonly #newElements = inject(NewElements);
  readonly #svgShapes = inject(SvgShapes);
  readonly #combos = inject(Combos);
  readonly #prefs = inject(EditorPrefs);
  readonly #mine = inject(MyElements);
  readonly #uploads = inject(UploadedShapes);
  readonly #catalogue = inject(DrawingCatalogue);
  readonly #findUpload = computed(() => finder(this.#uploads.all()));
  readonly art = this.#catalogue.art;
  readonly tabs = computed(() => this.art()?.artTabs() ?? []);

  /** The catalogues; everyone who finds or adds waits for them. */
  ready(): Promise<Art> {
    return this.#catalogue.ready();
  }

  /** Null for a key that names nothing any more. */
  find(key: string): ShapeEntry | null {
    const art = this.art();
    const [, kind = '', id = ''] = /^(?:([a-z]+):)?(.*)$/s.exec(key)!;
    if (!art || !Object.hasOwn(CATALOGUES, kind)) return null;
    const piece = CATALOGUES[kind]!(id, {
      art,
      page: this.#page,
      combos: this.#combos,
      mine: this.#mine,
      uploads: this.#uploads,
    });
    return piece ? { ...piece, key } : null;
  }

  /**
   * Puts a drawing on the page, at a place of its own or in the middle; false for an unknown key, and when another page
   * has come before the drawings were loaded.
   */
  async add(key: string, at: PagePoint | null = null): Promise<boolean> {
    return (await this.#page.whenHere(this.ready(), () => this.#put(key, at))) ?? false;
  }

  async #put(key: string, at: PagePoint | null): Promise<boolean> {
    const entry = this.find(key);
    if (!entry) return false;
    this.#newElements.nextAddAt = at;
    try {
      if ((await entry.add()) === false) return false;
    } finally {
      this.#newElements.nextAddAt = null;
    }
    this.#prefs.markRecent('shape', key);
    return true;
  }

  /** Whether one drawing is chosen, which another can replace. */
  readonly canReplace = computed(() => {
    const chosen = this.#page.selection();
    return chosen?.count === 1 && isDrawing(this.#page.activeObject()) && !chosen.locked;
  });

  /** Puts a drawing in place of the chosen shape; false when that can't be done. */
  async replace({ key, name, drawing }: ShapeEntry): Promise<boolean> {
    if (!drawing || !this.canReplace()) return false;
    const isPut = await this.#page.whenHere(Promise.resolve(drawing()), (url) =>
      this.#svgShapes.replaceShapeWith(url, name),
    );
    if (isPut) this.#prefs.markRecent('shape', key);
    return isPut ?? false;
  }

  search(typed: string): readonly string[] {
    const art = this.art();
    if (!art) return [];
    return [
      ...art.fitting(this.#mine.cards(), art.searchWords(typed)).map(({ id }) => `mine:${id}`),
      ...bestFirst(this.#uploads.all(), this.#findUpload()(typed)).map(({ hash }) => `upload:${hash}`),
      ...art.searchPieces(this.tabs(), typed),
    ];
  }
}
