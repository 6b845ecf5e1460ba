import { svgText, type SceneObject } from '@vantelle/canvas-engine';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import { ipcMessage } from '@vantelle/host-bridge';
import { hex } from '../../../ui/colour.ts';
import type { BridgeGroup } from '../bridge-groups.ts';
import { activePicture, loadPicture, stillThere } from './pictures.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import {
  isShape,
  isSvgImage,
  pagePalette,
  partsOf,
  shapeColours,
  svgFileColors,
  swapSvgColour,
  type SvgColours,
} from '../element-colours.ts';
import { colouredByStroke } from '../element-fill.ts';

/** The colours of SVG shapes and pictures, and of the page. */
export interface Recolouring {
  /** The texts of SVG files by their addresses, as far as they were read. */
  readonly svgTexts: Map<string, string>;
  readSvgColors(element: SceneObject): SvgColours | null;
  /** Reads the chosen SVG picture's file, and answers its colours. */
  loadSvgImage(): Promise<string[] | null>;
  /** The chosen SVG picture's text with one colour in place of another; null when it hasn't been read. */
  recolouredSvg(from: string, to: string): string | null;
  /** Shows a recoloured file, stored at this address, in place of the picture's own. */
  useRecolouredSvg(url: string, svg: string, picture?: FabricImage | null): Promise<void>;
  /**
   * Puts one colour in place of another in the chosen SVG picture, which gets a file of its own for that; rejects with a
   * sentence when it can't be done. Whatever is chosen meanwhile stays as it is.
   */
  recolourPicture(from: string, to: string): Promise<void>;
  /**
   * Puts one colour in place of another in the chosen shape. While a colour is being dragged, `from` stays the one that
   * it began with.
   */
  setShapeColor(from: string, to: string, commit?: boolean): void;
  /** The page's colours, the most frequent first. */
  palette(limit?: number): string[];
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Recolouring {}
}

declare module '../selection-model.ts' {
  interface SelectionModel {
    svg?: SvgColours | null;
  }
}

type Paint = [part: SceneObject, property: 'fill' | 'stroke'];

/** The paints that each board recolours while a colour is being dragged: others that it passes keep theirs. */
const dragged = new WeakMap<CanvasBridge, { shape: SceneObject; old: string; paints: Paint[] }>();

function paintsOf(bridge: CanvasBridge, shape: SceneObject, old: string): Paint[] {
  const running = dragged.get(bridge);
  if (running?.shape === shape && running.old === old) return running.paints;
  const properties = ['fill', 'stroke'] as const;
  return partsOf(shape).flatMap((part) =>
    properties.filter((property) => hex(part[property]) === old).map((property): Paint => [part, property]),
  );
}

const operations: Omit<Recolouring, 'svgTexts'> & ThisType<CanvasBridge> = {
  readSvgColors(element) {
    if (isShape(element)) return shapeColours(element);
    if (!isSvgImage(element)) return null;
    const svg = this.svgTexts.get((element as FabricImage).getSrc());
    const stored = (element.qtvColors ?? []).map((colour) => hex(colour) ?? colour);
    return { kind: 'image', colors: svg === undefined ? stored : svgFileColors(svg) };
  },
  async loadSvgImage() {
    const picture = activePicture(this);
    if (!picture || !isSvgImage(picture)) return null;
    const address = picture.getSrc();
    if (!this.svgTexts.has(address)) {
      const svg = await svgText(address);
      if (svg === undefined) return null;
      this.svgTexts.set(address, svg);
      if (this.activeObject() === picture) this.readChoice();
    }
    return svgFileColors(this.svgTexts.get(address)!);
  },
  recolouredSvg(from, to) {
    const svg = this.svgTexts.get(activePicture(this)?.getSrc() ?? '');
    const [old, next] = [hex(from), hex(to)];
    return svg !== undefined && old && next ? swapSvgColour(svg, old, next) : null;
  },
  async recolourPicture(from, to) {
    const picture = activePicture(this);
    const svg = this.recolouredSvg(from, to);
    const design = this.store.document()?.id;
    const { addAssetBytes } = this.platform;
    if (!picture || svg === null || !design || !addAssetBytes)
      throw new Error('This image could not be recoloured.');
    const bytes = new TextEncoder().encode(svg);
    const stored = addAssetBytes(design, bytes, 'svg', '', { purpose: 'recolour' }).catch((failure) => {
      throw new Error(`Could not recolour: ${ipcMessage(failure)}`, { cause: failure });
    });
    await this.whenHere(stored, ({ url }) => this.useRecolouredSvg(url, svg, stillThere(this, picture)));
  },
  async useRecolouredSvg(url, svg, asked) {
    const picture = asked === undefined ? activePicture(this) : asked;
    if (!picture) return;
    this.svgTexts.set(url, svg);
    await this.whenHere(loadPicture(url), (file) => {
      const there = stillThere(this, picture);
      if (!file || !there) return;
      const { width, height } = there;
      there.setElement(file.getElement(), { width, height });
      const qtvColors = svgFileColors(svg).map((colour) => colour.toUpperCase());
      there.set({ qtvMineType: 'image/svg+xml', qtvColors, dirty: true });
      this.afterStyle(there);
    });
  },
  setShapeColor(from, to, commit = true) {
    const shape = this.activeObject();
    const old = hex(from);
    if (!shape || !isShape(shape) || !old) return;
    const paints = paintsOf(this, shape, old);
    for (const [part, property] of paints) part.set({ [property]: to, dirty: true });
    if (commit) dragged.delete(this);
    else dragged.set(this, { shape, old, paints });
    shape.set({ dirty: true });
    this.afterStyle(shape, commit);
  },
  palette(limit = 16) {
    return this.canvas ? pagePalette(this.pageElements(), this.canvas.backgroundColor, limit) : [];
  },
};

export const recolouring: BridgeGroup = {
  install: (bridge) => Object.assign(bridge, operations, { svgTexts: new Map() }),
  read: (bridge, element) => ({ svg: colouredByStroke(element) ? null : bridge.readSvgColors(element) }),
};
