import type { SceneObject } from '@vantelle/canvas-engine';
import type { FabricText } from '@vantelle/canvas-engine/scene';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { colourTakers } from '../colour-takers.ts';
import { fillOf } from '../element-fill.ts';
import { layerKind } from '../selection-model.ts';
import { framedAmong } from './pairs.ts';

export type SameBy = 'fill' | 'opacity' | 'text' | 'image' | 'shape';

/** Choosing elements by code: no step of undo, and no change of the design. */
export interface Choosing {
  /** The elements that a person can choose, bottom first. */
  selectable(): SceneObject[];
  selectLayer(id: string): void;
  /** Chooses several; locked ones are left out unless one is named alone. */
  selectLayers(ids: readonly string[]): void;
  /** For an element without an id: by its place in the stack. */
  selectAt(index: number): void;
  selectAll(): void;
  /** 1 chooses the layer below the chosen one, −1 the one above; round at either end. A photo's frame is no stop of its own. */
  selectNext(step: 1 | -1): void;
  /** Chooses what is like the chosen element, or all elements of a kind; answers how many. */
  selectSame(by: SameBy): number;
  clearSelection(): void;
  /** Ends typing and lets go of the choice. */
  deselect(): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Choosing {}
}

/** What makes an element the same as the chosen one; null when there is nothing to look for. */
function sameness(source: SceneObject | undefined, by: SameBy): ((element: SceneObject) => boolean) | null {
  const colour = fillOf(source);
  const percent = ({ opacity }: SceneObject): number => Math.round(opacity * 100);
  if (by === 'fill') return colour ? (element) => fillOf(element) === colour : null;
  if (by === 'opacity') return source ? (element) => percent(element) === percent(source) : null;
  return (element) => layerKind(element.type, element.qtvElementType ?? '') === by;
}

const operations: Choosing & ThisType<CanvasBridge> = {
  selectable() {
    return this.pageElements().filter(({ visible, locked, selectable }) => visible && !locked && selectable);
  },
  selectLayer(id) {
    const element = this.find(id);
    if (element) this.chooseElements([element]);
  },
  selectLayers(ids) {
    const wanted = new Set(ids);
    const named = this.pageElements().filter(({ id }) => id && wanted.has(id));
    this.chooseElements(named.length > 1 ? named.filter(({ locked }) => !locked) : named);
  },
  selectAt(index) {
    const element = this.pageElements()[index];
    if (element) this.chooseElements([element]);
  },
  selectAll() {
    const all = this.selectable();
    if (all.length) this.chooseElements(all);
  },
  selectNext(step) {
    const all = this.selectable();
    const photos = new Map([...framedAmong(this, all)].filter(([frame]) => !this.isText(frame)));
    const topFirst = all.filter((element) => !photos.has(element)).toReversed();
    if (!topFirst.length) return;
    const chosen = this.activeObject()!;
    const at = topFirst.indexOf(photos.get(chosen) ?? chosen);
    const next = at < 0 ? (step > 0 ? 0 : -1) : (at + step) % topFirst.length;
    this.chooseElements([topFirst.at(next)!]);
  },
  selectSame(by) {
    const same = sameness(this.eachTarget()[0], by);
    const found = same ? this.selectable().filter((element) => element.id && same(element)) : [];
    if (found.length) this.chooseElements(found);
    return found.length;
  },
  clearSelection() {
    this.chooseElements([]);
  },
  deselect() {
    this.chooseElements([]);
  },
};

export const choosing: BridgeGroup = {
  install: (bridge) => Object.assign(bridge, operations),
  merge: (bridge, model, members) => {
    const colours = new Set(colourTakers(bridge, members).map(fillOf));
    const opacities = new Set(members.map(({ opacity }) => opacity));
    const texts = members.filter(bridge.isText) as FabricText[];
    const sizes = new Set(texts.map(({ fontSize }) => Math.round(fontSize)));
    const [colour] = colours;
    const differing = { fill: colours, opacity: opacities, fontSize: sizes };
    Object.assign(model, {
      count: members.length,
      fill: colours.size === 1 ? colour : null,
      fillKind: colours.size === 1 && !colour ? 'none' : 'color',
      opacity: members[0]!.opacity,
      fontSize: sizes.values().next().value ?? null,
      textCount: texts.length,
      mixed: Object.entries(differing).flatMap(([field, values]) => (values.size > 1 ? field : [])),
    });
  },
};
