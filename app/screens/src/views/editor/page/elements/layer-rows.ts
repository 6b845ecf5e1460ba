/*
 * Turns a page's elements, stored bottom first, into layer rows with the top first, and finds the
 * element behind a row's id. Masks and owners are worked out once for the whole page, then looked
 * up for each row. Group members are flattened into their group's row, and their ids are built by
 * the same helper that the search uses, so both must count members from the top.
 */
import type { Option } from './selection-parts.ts';
import type { SceneObject } from '@vantelle/canvas-engine';
import type { Group } from '@vantelle/canvas-engine/scene';
import { labelFor, nameFor } from './element-names.ts';
import type { LayerMember, LayerRow } from './selection-model.ts';
import { masksAmong } from './shown-through.ts';
import { isTable, wordsIn } from './table-cells.ts';

const idOf = (element: SceneObject): string => element.id ?? '';

/**
 * The type alone isn't enough: a group with another qtvElementType shows no members and isn't
 * searched.
 */
export const isLayerGroup = (element: SceneObject): element is Group & SceneObject =>
  element.type === 'group' && element.qtvElementType === 'group';

const membersOf = (group: SceneObject): SceneObject[] =>
  isLayerGroup(group) ? (group.getObjects() as SceneObject[]) : [];

/**
 * A member without an id is named by its place from the top, so the top one in group g is "g:0".
 * Reordering the group changes such ids.
 */
const memberId = (group: SceneObject, member: SceneObject, index: number): string =>
  member.id ?? `${idOf(group)}:${index}`;

/** A group's members, top first, each followed by its own. */
const memberRows = (group: SceneObject, depth = 1): LayerMember[] =>
  membersOf(group)
    .toReversed()
    .flatMap((member, index) => [
      {
        id: memberId(group, member, index),
        label: labelFor(member),
        type: member.type,
        qtvType: member.qtvElementType ?? '',
        visible: member.visible,
        depth,
      },
      ...memberRows(member, depth + 1),
    ]);

/** The element of a row, on the page or in one of its groups. */
export function elementOfRow(elements: readonly SceneObject[], id: string): SceneObject | null {
  // Elements on the page win over group members with the same id; within a group, direct members
  // win over deeper ones.
  const onPage = elements.find((element) => element.id === id);
  if (onPage) return onPage;
  for (const group of elements) {
    const members = membersOf(group).toReversed();
    const found =
      members.find((member, index) => memberId(group, member, index) === id) ?? elementOfRow(members, id);
    if (found) return found;
  }
  return null;
}

/** The elements that people see as part of another: frames of their photos, words of their tables. */
function ownersOf(
  elements: readonly SceneObject[],
  bases: ReadonlyMap<SceneObject, SceneObject>,
): Map<SceneObject, string> {
  // The map holds one owner per element, so a later entry replaces an earlier one: of two photos
  // in one frame, the last owns it.
  const owners = new Map<SceneObject, string>();
  for (const [photo, frame] of bases) owners.set(frame, idOf(photo));
  for (const table of elements.filter(isTable))
    for (const { text } of wordsIn(table, elements)) owners.set(text, idOf(table));
  return owners;
}

/** The page's layers, top of the stack first. */
export function layerRows(elements: readonly SceneObject[], chosen: ReadonlySet<SceneObject>): LayerRow[] {
  const bases = masksAmong(elements);
  // The masks map leads from the clipped element to its mask; this set answers the opposite
  // question, whether an element clips another.
  const clipBases = new Set(bases.values());
  const owners = ownersOf(elements, bases);
  const option = (element: SceneObject): Option => ({ id: idOf(element), name: labelFor(element) });
  return elements
    .map((element, index): LayerRow => {
      const base = bases.get(element);
      // The index is taken before the reversal and so stays the stack position: of three elements,
      // the first row has index 2. An element without an id never shows as selected.
      return {
        id: idOf(element),
        label: labelFor(element),
        name: nameFor(element),
        type: element.type,
        qtvType: element.qtvElementType ?? '',
        locked: element.locked === true,
        visible: element.visible,
        index,
        selected: Boolean(element.id) && chosen.has(element),
        video: Boolean(element.videoSrc),
        members: memberRows(element),
        clippedTo: base ? option(base) : null,
        clipBase: clipBases.has(element),
        partOf: owners.get(element) ?? null,
      };
    })
    .toReversed();
}
