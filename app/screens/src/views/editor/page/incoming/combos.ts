import { inject, Injectable } from '@angular/core';
import type { Combo } from '@vantelle/artwork';
import { pageSize, type SceneObject } from '@vantelle/canvas-engine';
import { StaticCanvas } from '@vantelle/canvas-engine/scene';
import { fitTemplate } from '@vantelle/design-format';
import { OpenPage } from '../open-page.ts';
import { comboParts } from './combo-parts.ts';
import { placeNew, takeAddPoint } from '../new-elements.ts';
import { groupOf } from './template-drawing.ts';

const SIDE = 160;

/** Of the tile's side and of the page. */
const ROOM = 0.86;
const SHARE = 0.5;

async function draw(page: OpenPage, combo: Combo): Promise<string> {
  const sheet = new StaticCanvas(undefined, { width: SIDE, height: SIDE, enableRetinaScaling: false });
  try {
    const place = fitTemplate(combo.size, { width: SIDE, height: SIDE }, ROOM);
    sheet.add(...(await comboParts(combo, place, page)));
    sheet.renderAll();
    return sheet.toDataURL({ format: 'png', multiplier: 1 });
  } finally {
    await sheet.dispose();
  }
}

/** Texts and shapes that come as one group. */
@Injectable({ providedIn: 'root' })
export class Combos {
  readonly #page = inject(OpenPage);
  readonly #pictures = new Map<string, Promise<string>>();
  /** The picture that was asked for last. */
  #last: Promise<unknown> = Promise.resolve();

  /** False when nothing was added: there is no page, or another one has come meanwhile. */
  async addCombo(combo: Combo): Promise<boolean> {
    if (!this.#page.shownPage) return false;
    this.#page.settle();
    const at = takeAddPoint(this.#page);
    const make = async (): Promise<SceneObject[]> => {
      const place = fitTemplate(combo.size, pageSize(this.#page.canvas!), SHARE);
      return comboParts(combo, place, this.#page);
    };
    const isAdded = await this.#page.whenHere(make(), (parts) => {
      placeNew(this.#page, groupOf(parts, combo.name), at);
      return true;
    });
    return isAdded ?? false;
  }

  /** A PNG data address. Each combo is drawn once, one after the other. */
  comboPicture(combo: Combo): Promise<string> {
    const drawn =
      this.#pictures.get(combo.id) ?? this.#last.catch(() => undefined).then(() => draw(this.#page, combo));
    this.#pictures.set(combo.id, drawn);
    this.#last = drawn;
    return drawn;
  }
}
