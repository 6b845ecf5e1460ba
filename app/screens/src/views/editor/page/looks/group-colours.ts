import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import type { FabricText } from '@vantelle/canvas-engine/scene';
import { hex } from '../../../../controls/colour/colour.ts';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { labelFor } from '../elements/element-names.ts';
import { groupMembers, takesColour } from '../paint/element-fill.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { GroupPart } from '../elements/selection-parts.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

interface Paint {
  colour: unknown;
  set(colour: string): void;
}

/** Everything that an element and its members are painted with. */
function paintsIn(element: SceneObject): Paint[] {
  const letters = Object.values((element as FabricText).styles ?? {}).flatMap((line) => Object.values(line));
  const own = (property: 'fill' | 'stroke'): Paint => ({
    colour: element[property],
    set: (colour) => element.set({ [property]: colour, dirty: true }),
  });
  const members = groupMembers(element);
  return [
    ...(members.length || !takesColour(element) ? [] : [own('fill')]),
    ...(element.strokeWidth > 0 && !members.length ? [own('stroke')] : []),
    ...letters.map((letter) => ({
      colour: letter.fill,
      set: (fill: string) => {
        letter.fill = fill;
        element.set({ dirty: true });
      },
    })),
    ...members.flatMap(paintsIn),
  ];
}

const isOpenGroup = (element: SceneObject | null): element is SceneObject =>
  element?.type === 'group' && element.qtvElementType !== 'shape';

/** The colours of a group, part by part. */
@Injectable({ providedIn: 'root' })
export class GroupColours implements PagePart {
  readonly #page = inject(OpenPage);
  /** What is recoloured while a colour is being dragged: other paints that it passes keep theirs. */
  #dragged?: { part: SceneObject; old: string; paints: Paint[] };

  /** Null for a group of fewer than two coloured parts, and for anything else. */
  groupParts(element: SceneObject): GroupPart[] | null {
    if (!isOpenGroup(element)) return null;
    const parts = groupMembers(element).map((member, index) => ({
      index,
      name: labelFor(member),
      kind: member.qtvElementType ?? member.type,
      colors: [...new Set(paintsIn(member).flatMap(({ colour }) => hex(colour) ?? []))],
    }));
    const coloured = parts.filter(({ colors }) => colors.length);
    return coloured.length > 1 ? coloured : null;
  }

  /**
   * Puts one colour in place of another in one part, or for null in all of them. While a colour is being dragged, `from` stays
   * the first one.
   */
  setGroupPartColor(index: number | null, from: string, to: string, how?: Ending): void {
    const group = this.#page.activeObject();
    if (!isOpenGroup(group)) return;
    const part = index === null ? group : groupMembers(group)[index];
    const old = hex(from);
    if (!part || !old) return;
    this.#page.change(group, how, () => {
      const running = this.#dragged;
      const isSame = running?.part === part && running.old === old;
      const paints = isSame ? running.paints : paintsIn(part).filter(({ colour }) => hex(colour) === old);
      this.#dragged = how?.live ? { part, old, paints } : undefined;
      for (const paint of paints) paint.set(to);
    });
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { parts: this.groupParts(element) };
  }
}
