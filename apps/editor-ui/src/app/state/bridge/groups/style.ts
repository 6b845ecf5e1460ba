import { FormatText, type QtvStyles, type SceneObject } from '@vantelle/canvas-engine';
import type { IText } from '@vantelle/canvas-engine/scene';
import type { BridgeGroup } from '../bridge-groups.ts';
import { withTiles } from './placing.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { colourTakers } from '../colour-takers.ts';
import { colouredByStroke, fillOf, groupMembers } from '../element-fill.ts';
import { colourPlainly } from '../plain-colour.ts';
import { sayInstead } from './following.ts';

/** What the inspector changes of an element. An absent value changes nothing. */
export interface StylePatch {
  text?: string;
  fill?: string;
  angle?: number;
  opacity?: number;
  fontSize?: number;
  left?: number;
  top?: number;
  [property: string]: unknown;
}

/** Changes of looks that mean the same for every kind of element. `commit` is false while a slider is being dragged. */
export interface Styling {
  /** Changes what is chosen: its place and turn as a whole, everything else on each element. `fill` makes each one plain colour. */
  apply(patch: StylePatch, commit?: boolean): void;
  /** Changes each chosen element by itself; a font size goes to texts only, a colour to those that `colourTakers` names. */
  applyEach(patch: Pick<StylePatch, 'fill' | 'opacity' | 'fontSize'>, commit?: boolean): void;
  /** Paints an element in the way that suits its kind; what it wears over that stays. */
  setFillOn(element: SceneObject, colour: string): void;
  fillOf(element: SceneObject | null | undefined): string | null;
  /** Merges fields into the element's looks; one that is undefined goes. */
  writeQtv(element: SceneObject, fields: Partial<QtvStyles>): QtvStyles;
  setBlendMode(mode: GlobalCompositeOperation, commit?: boolean): void;
  /** How the element is drawn over the others in exports only; null removes it. */
  setDownloadBlendMode(mode: GlobalCompositeOperation | null, commit?: boolean): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Styling {}
}

/** Properties that several chosen elements have together. On a selection any other would be lost with it. */
const TOGETHER = new Set(['left', 'top', 'angle', 'scaleX', 'scaleY', 'skewX', 'skewY', 'flipX', 'flipY']);

function setProperty(bridge: CanvasBridge, element: SceneObject, key: string, value: unknown): void {
  if (key === 'fill') colourPlainly(bridge, element, value as string);
  else if (key === 'text') sayInstead(element, String(value));
  else if (key === 'angle') element.rotate(Number(value));
  else element.set({ [key]: value });
}

const present = (patch: StylePatch): [string, unknown][] =>
  Object.entries(patch).filter(([, value]) => value !== undefined);

const operations: Styling & ThisType<CanvasBridge> = {
  apply(patch, commit = true) {
    const active = this.activeObject();
    if (!active) return;
    withTiles(active, () => {
      for (const [key, value] of present(patch))
        for (const element of TOGETHER.has(key) ? [active] : this.eachTarget())
          setProperty(this, element, key, value);
    });
    this.afterStyleMany(this.eachTarget(), commit);
    if (patch.text !== undefined) this.refreshLayers();
  },
  applyEach(patch, commit = true) {
    const takers = new Set(patch.fill === undefined ? [] : colourTakers(this, this.eachTarget()));
    const touched = this.eachTarget().filter((element) => {
      const mine = present(patch).filter(([key]) => {
        if (key === 'fontSize') return this.isText(element);
        return key !== 'fill' || takers.has(element);
      });
      for (const [key, value] of mine) setProperty(this, element, key, value);
      return mine.length > 0;
    });
    if (touched.length) this.afterStyleMany(touched, commit);
  },
  setFillOn(element, colour) {
    const text = element as IText;
    if (this.isText(element) && (text.isEditing || Object.keys(text.styles ?? {}).length)) {
      FormatText.setStyle(text, 'fill', colour);
      return;
    }
    const members = groupMembers(element).filter(({ fill }) => fill && fill !== 'none');
    for (const member of members) this.setFillOn(member, colour);
    if (colouredByStroke(element)) element.set({ stroke: colour });
    else if (!groupMembers(element).length) element.set({ fill: colour });
    element.set({ dirty: true });
  },
  fillOf,
  writeQtv(element, fields) {
    const merged = Object.entries({ ...element.qtvStyles, ...fields }).filter(
      ([, value]) => value !== undefined,
    );
    element.qtvStyles = Object.fromEntries(merged);
    return element.qtvStyles;
  },
  setBlendMode(mode, commit = true) {
    this.apply({ globalCompositeOperation: mode }, commit);
  },
  setDownloadBlendMode(mode, commit = true) {
    for (const element of this.eachTarget()) element.globalCompositeOperationInDownload = mode ?? undefined;
    if (this.eachTarget().length) this.afterStyleMany(this.eachTarget(), commit);
  },
};

export const styling: BridgeGroup = { install: (bridge) => Object.assign(bridge, operations) };
