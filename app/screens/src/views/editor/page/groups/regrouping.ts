import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { blendThrough } from '@vantelle/canvas-engine/groups/blending';
import { elementsIn } from '@vantelle/canvas-engine/commands/copies';
import type { Group } from '@vantelle/canvas-engine/scene';
import { OpenPage } from '../open-page.ts';
import { OpenGroups } from './open-groups.ts';
import { elementOfRow, isLayerGroup } from '../elements/layer-rows.ts';
import { keepLooksOf } from './group-looks.ts';
import { withWords } from '../elements/table-cells.ts';
import { masksAmong } from '../elements/shown-through.ts';
import { withPairs } from './paired-pictures.ts';

/** Types of the pattern-filled classes, which can't be grouped. */
export const PATTERN_TYPES: ReadonlySet<string> = new Set(['imagePattern', 'textboxPattern']);

/** A place in the layer list: right above or below another layer, or on top of a group's members. */
export interface LayerPlace {
  id: string;
  side: 'above' | 'below' | 'into';
}

interface Move {
  /** Bottom first. */
  moved: SceneObject[];
  target: SceneObject;
  /** The group that takes them in; null for the page. */
  into: GroupElement | null;
}

type GroupElement = Group & SceneObject;

const parentOf = ({ parent }: SceneObject): GroupElement | null =>
  (parent as GroupElement | undefined) ?? null;

/** The groups around an element, the innermost first. */
function groupsAround(element: SceneObject): GroupElement[] {
  const parent = parentOf(element);
  return parent ? [parent, ...groupsAround(parent)] : [];
}

const onPage = (element: SceneObject): SceneObject => groupsAround(element).at(-1) ?? element;

const siblingsOf = (page: OpenPage, parent: GroupElement | null): SceneObject[] =>
  (parent ?? page.canvas!).getObjects() as SceneObject[];

/** These elements with what never parts from them, such as a picture's mask or the words of a table. */
function withPartners(page: OpenPage, elements: readonly SceneObject[]): SceneObject[] {
  const parent = parentOf(elements[0]!);
  if (!parent) return withPairs(page, elements);
  const siblings = siblingsOf(page, parent);
  const whole = withWords(elements, siblings);
  const masks = masksAmong(siblings);
  const isTied = (one: SceneObject, other: SceneObject): boolean =>
    one === other || masks.get(one) === other || masks.get(other) === one;
  return siblings.filter((member) => whole.some((element) => isTied(element, member)));
}

function readMove(page: OpenPage, ids: readonly string[], place: LayerPlace): Move | null {
  const elements = page.pageElements();
  const target = elementOfRow(elements, place.id);
  const [first, ...more] = ids.flatMap((id) => elementOfRow(elements, id) ?? []);
  if (!target || !first) return null;
  const moved = withPartners(page, [first, ...more]);
  const into = place.side === 'into' ? target : parentOf(target);
  if (into && !isLayerGroup(into)) return null;
  const around = [target, ...groupsAround(target)];
  if (moved.some((element) => around.includes(element as GroupElement))) return null;
  if (into !== parentOf(first)) {
    const groups = [...(into ? [into, ...groupsAround(into)] : []), ...groupsAround(first)];
    if (groups.some(({ locked }) => locked)) return null;
    if (into && moved.flatMap(elementsIn).some(({ type }) => PATTERN_TYPES.has(type))) return null;
  }
  return { moved, target, into };
}

/** Lays elements in their new place among their siblings. Nothing comes between a picture and its mask. */
function arrange(page: OpenPage, { moved, target }: Move, side: LayerPlace['side']): void {
  const parent = parentOf(moved[0]!);
  const others = siblingsOf(page, parent).filter((element) => !moved.includes(element));
  const places = side === 'into' ? [] : withPartners(page, [target]).map((one) => others.indexOf(one));
  const at = { above: Math.max(...places) + 1, below: Math.min(...places), into: others.length }[side];
  for (const [index, element] of others.toSpliced(at, 0, ...moved).entries())
    (parent ?? page.canvas!).moveObjectTo(element, index);
}

/** Takes elements from where they are; what the groups that they leave did to their looks stays. */
function changeParent(page: OpenPage, moved: readonly SceneObject[], into: GroupElement | null): void {
  const from = parentOf(moved[0]!);
  const kept = into ? [into, ...groupsAround(into)] : [];
  const around = groupsAround(moved[0]!);
  for (const group of around) if (!kept.includes(group)) keepLooksOf(group, moved);
  for (const group of kept) if (!around.includes(group)) blendThrough(group, moved);
  (from ?? page.canvas!).remove(...moved);
  (into ?? page.canvas!).add(...moved);
}

function removeEmpty(page: OpenPage, group: GroupElement | null): void {
  if (!group || group.getObjects().length) return;
  const around = parentOf(group);
  (around ?? page.canvas!).remove(group);
  removeEmpty(page, around);
}

/** Layers that are taken to another place in the list, also into groups and out of them. */
@Injectable({ providedIn: 'root' })
export class Regrouping {
  readonly #page = inject(OpenPage);
  readonly #openGroups = inject(OpenGroups);

  /** Whether these layers can be taken there. A locked group keeps its members. */
  canMoveLayers(ids: readonly string[], place: LayerPlace): boolean {
    return readMove(this.#page, ids, place) !== null;
  }

  /** Takes layers to a place in the list, in one step. On the page they stay where they are. */
  moveLayers(ids: readonly string[], place: LayerPlace): void {
    const move = readMove(this.#page, ids, place);
    if (!move) return;
    this.#page.changeLayers(() => {
      const { moved, target } = move;
      const chosen = this.#page.chosen();
      this.#page.choose([]);
      // What is open stays so only while everything happens in it.
      if (![...moved, target].every((element) => this.#openGroups.isIsoMember(onPage(element))))
        this.#openGroups.exitAllIsolation();
      const from = parentOf(moved[0]!);
      const into = place.side === 'into' ? move.into : parentOf(target);
      if (into !== from) changeParent(this.#page, moved, into);
      arrange(this.#page, move, place.side);
      removeEmpty(this.#page, from);
      for (const element of [...moved, ...groupsAround(moved[0]!), ...(from ? [from] : [])])
        element.setCoords();
      this.#page.ownIds();
      this.#page.canvas!.afterOrder();
      const kept = new Set(chosen.map(onPage));
      this.#page.choose(this.#page.pageElements().filter((element) => kept.has(element)));
    });
  }
}
