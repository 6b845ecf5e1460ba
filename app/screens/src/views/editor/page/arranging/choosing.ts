import { inject, Injectable } from '@angular/core';
import { isText, type SceneObject } from '@vantelle/canvas-engine';
import type { FabricText } from '@vantelle/canvas-engine/scene';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import type { SelectionModel } from '../elements/selection-model.ts';
import { colourTakers } from '../looks/colour-takers.ts';
import { fillOf } from '../paint/element-fill.ts';
import { layerKind } from '../elements/selection-model.ts';
import { OpenGroups } from '../groups/open-groups.ts';
import { framedAmong } from '../groups/paired-pictures.ts';

export type SameBy = 'fill' | 'opacity' | 'text' | 'image' | 'shape';

/** What makes an element the same as the chosen one; null when there is nothing to look for. */
function sameness(source: SceneObject | undefined, by: SameBy): ((element: SceneObject) => boolean) | null {
  const colour = fillOf(source);
  const percent = ({ opacity }: SceneObject): number => Math.round(opacity * 100);
  if (by === 'fill') return colour ? (element) => fillOf(element) === colour : null;
  if (by === 'opacity') return source ? (element) => percent(element) === percent(source) : null;
  return (element) => layerKind(element.type, element.qtvElementType ?? '') === by;
}

/** Choosing elements by code: no step of undo, and no change of the design. */
@Injectable({ providedIn: 'root' })
export class Choosing implements PagePart {
  readonly #page = inject(OpenPage);
  readonly #openGroups = inject(OpenGroups);

  /** The elements that a person can choose, bottom first. */
  selectable(): SceneObject[] {
    return this.#page
      .pageElements()
      .filter(({ visible, locked, selectable }) => visible && !locked && selectable)
      .filter((element) => this.#openGroups.isIsoMember(element));
  }

  selectLayer(id: string): void {
    this.#openGroups.leaveFor([id]);
    const element = this.#page.find(id);
    if (element) this.#page.choose([element]);
  }

  /** Chooses several; locked ones are left out unless one is named alone. */
  selectLayers(ids: readonly string[]): void {
    this.#openGroups.leaveFor(ids);
    const wanted = new Set(ids);
    const named = this.#page.pageElements().filter(({ id }) => id && wanted.has(id));
    this.#page.choose(named.length > 1 ? named.filter(({ locked }) => !locked) : named);
  }

  /** For an element without an id: by its place in the stack. */
  selectAt(index: number): void {
    const element = this.#page.pageElements()[index];
    if (element) this.#page.choose([element]);
  }

  selectAll(): void {
    const all = this.selectable();
    if (all.length) this.#page.choose(all);
  }

  /** The element below the chosen one for 1, above it for −1, if there is any. A photo's frame is no stop of its own. */
  next(step: 1 | -1): SceneObject | undefined {
    const all = this.selectable();
    const photos = new Map([...framedAmong(this.#page, all)].filter(([frame]) => !isText(frame)));
    const topFirst = all.filter((element) => !photos.has(element)).toReversed();
    const chosen = this.#page.activeObject()!;
    const at = topFirst.indexOf(photos.get(chosen) ?? chosen);
    return at < 0 ? topFirst.at(step > 0 ? 0 : -1) : topFirst[at + step];
  }

  selectNext(step: 1 | -1): void {
    const next = this.next(step);
    if (next) this.#page.choose([next]);
  }

  /** Chooses what is like the chosen element, or all elements of a kind; answers how many. */
  selectSame(by: SameBy): number {
    const same = sameness(this.#page.chosen()[0], by);
    const found = same ? this.selectable().filter((element) => element.id && same(element)) : [];
    if (found.length) this.#page.choose(found);
    return found.length;
  }

  clearSelection(): void {
    this.#page.choose([]);
  }

  /** Ends typing and lets go of the choice. */
  deselect(): void {
    this.#page.choose([]);
  }

  merge(model: SelectionModel, members: readonly SceneObject[]): void {
    const colours = new Set(colourTakers(this.#page, members).map(fillOf));
    const opacities = new Set(members.map(({ opacity }) => opacity));
    const texts = members.filter(isText) as FabricText[];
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
  }
}
