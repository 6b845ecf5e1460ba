import { inject, Injectable } from '@angular/core';
import { svgText, type SceneObject } from '@vantelle/canvas-engine';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import { ipcMessage } from '@vantelle/host-bridge';
import { hex } from '../../../../controls/colour/colour.ts';
import type { PagePart } from '../page-part.ts';
import { activePicture, loadPicture } from '../pictures/pictures.ts';
import { OpenPage, stillThere } from '../open-page.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { namedFiles } from '../../../../services/open-work/named-files.ts';
import {
  isShape,
  isSvgImage,
  pagePalette,
  partsOf,
  shapeColours,
  svgFileColors,
  swapSvgColour,
  type SvgColours,
} from '../paint/element-colours.ts';
import { colouredByStroke } from '../paint/element-fill.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

type Paint = [part: SceneObject, property: 'fill' | 'stroke'];

function paintsOf(shape: SceneObject, old: string): Paint[] {
  const properties = ['fill', 'stroke'] as const;
  return partsOf(shape).flatMap((part) =>
    properties.filter((property) => hex(part[property]) === old).map((property): Paint => [part, property]),
  );
}

/** The colours of SVG shapes and pictures, and of the page. */
@Injectable({ providedIn: 'root' })
export class Recolouring implements PagePart {
  readonly #page = inject(OpenPage);
  readonly #platform = inject(PLATFORM_BRIDGE);
  /** What is recoloured while a colour is being dragged: other paints that it passes keep theirs. */
  #dragged?: { chosen: SceneObject; old: string; paints: Paint[] };

  /** The texts of SVG files by their addresses, as far as they were read. */
  readonly svgTexts: Map<string, string> = new Map();

  readSvgColors(element: SceneObject): SvgColours | null {
    if (isShape(element)) return shapeColours(element);
    if (!isSvgImage(element)) return null;
    const svg = this.svgTexts.get((element as FabricImage).getSrc());
    const stored = (element.qtvColors ?? []).map((colour) => hex(colour) ?? colour);
    return { kind: 'image', colors: svg === undefined ? stored : svgFileColors(svg) };
  }

  /** Reads the chosen SVG picture's file, and answers its colours. */
  async loadSvgImage(): Promise<string[] | null> {
    const picture = activePicture(this.#page);
    if (!picture || !isSvgImage(picture)) return null;
    const address = picture.getSrc();
    if (!this.svgTexts.has(address)) {
      const svg = await svgText(address);
      if (svg === undefined) return null;
      this.svgTexts.set(address, svg);
      if (this.#page.activeObject() === picture) this.#page.readChoice();
    }
    return svgFileColors(this.svgTexts.get(address)!);
  }

  /** The chosen SVG picture's text with one colour in place of another; null when it hasn't been read. */
  recolouredSvg(from: string, to: string): string | null {
    const svg = this.svgTexts.get(activePicture(this.#page)?.getSrc() ?? '');
    const old = hex(from);
    const next = hex(to);
    return svg !== undefined && old && next ? swapSvgColour(svg, old, next) : null;
  }

  /**
   * Puts one colour in place of another in the chosen SVG picture, which gets a file of its own for that; rejects with a
   * sentence when it can't be done. Whatever is chosen meanwhile stays as it is.
   */
  async recolourPicture(from: string, to: string): Promise<void> {
    const picture = activePicture(this.#page);
    const svg = this.recolouredSvg(from, to);
    const design = this.#page.store.document()?.id;
    const { addAssetBytes } = this.#platform;
    if (!picture || svg === null || !design || !addAssetBytes)
      throw new Error('This picture could not be recoloured.');
    const bytes = new TextEncoder().encode(svg);
    const stored = this.#nameOf(picture)
      .then((name) => addAssetBytes(design, bytes, 'svg', name, { purpose: 'recolour' }))
      .catch((failure) => {
        throw new Error(`Could not recolour: ${ipcMessage(failure)}`, { cause: failure });
      });
    await this.#page.whenHere(stored, ({ url }) =>
      this.useRecolouredSvg(url, svg, stillThere(this.#page, picture)),
    );
  }

  /** What the library calls a picture. */
  async #nameOf(picture: FabricImage): Promise<string> {
    const [hash = ''] = namedFiles({ src: picture.getSrc() });
    const labels = await this.#platform.assetNames?.([hash]);
    return labels?.[hash]?.name ?? '';
  }

  /** Shows a recoloured file, stored at this address, in place of the picture's own. */
  async useRecolouredSvg(url: string, svg: string, asked?: FabricImage | null): Promise<void> {
    const picture = asked === undefined ? activePicture(this.#page) : asked;
    if (!picture) return;
    this.svgTexts.set(url, svg);
    await this.#page.whenHere(loadPicture(url), (file) => {
      const there = stillThere(this.#page, picture);
      if (!file || !there) return;
      this.#page.change(there, () => {
        const { width, height } = there;
        there.setElement(file.getElement(), { width, height });
        const qtvColors = svgFileColors(svg).map((colour) => colour.toUpperCase());
        there.set({ qtvMineType: 'image/svg+xml', qtvColors, dirty: true });
      });
    });
  }

  /**
   * Puts one colour in place of another in the chosen shapes. While a colour is being dragged, `from` stays the one that
   * it began with.
   */
  setShapeColor(from: string, to: string, how?: Ending): void {
    const chosen = this.#page.activeObject();
    const shapes = this.#page.chosen().filter(isShape);
    const old = hex(from);
    if (!chosen || !shapes.length || !old) return;
    this.#page.change(chosen, how, () => {
      const running = this.#dragged;
      const isSame = running?.chosen === chosen && running.old === old;
      const paints = isSame ? running.paints : shapes.flatMap((shape) => paintsOf(shape, old));
      for (const [part, property] of paints) part.set({ [property]: to, dirty: true });
      this.#dragged = how?.live ? { chosen, old, paints } : undefined;
      for (const shape of shapes) shape.set({ dirty: true });
    });
  }

  /** The page's colours, the most frequent first. */
  palette(limit = 16): string[] {
    return this.#page.canvas
      ? pagePalette(this.#page.pageElements(), this.#page.canvas.backgroundColor, limit)
      : [];
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { svg: colouredByStroke(element) ? null : this.readSvgColors(element) };
  }

  merge(model: SelectionModel, members: readonly SceneObject[]): void {
    if (!members.every((member) => isShape(member) && !colouredByStroke(member))) return;
    const colors = new Set(members.flatMap((member) => shapeColours(member).colors));
    model.svg = { kind: 'group', colors: [...colors] };
  }
}
