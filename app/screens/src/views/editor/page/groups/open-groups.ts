import { inject, Injectable } from '@angular/core';
import {
  closeGroup,
  isGroup,
  openGroup,
  stepBack,
  withGroupsClosed,
  type OpenGroup,
  type SceneCanvas,
  type SceneObject,
} from '@vantelle/canvas-engine';
import { hook, type Group } from '@vantelle/canvas-engine/scene';
import type { PagePart } from '../page-part.ts';
import { Choice } from '../choice.ts';
import { OpenPage, type Isolation } from '../open-page.ts';
import { clipPair, type ClipPair } from './masks.ts';
import { outlinePair } from './pair-outlines.ts';

interface Level {
  kind: Isolation['kind'];
  id: string;
  name: string;
  members: SceneObject[];
  /** Null for a pair. */
  open: OpenGroup | null;
}

const canBeOpened = (element: SceneObject): element is Group =>
  isGroup(element) &&
  element.qtvElementType !== 'shape' &&
  !element.locked &&
  element.getObjects().length > 0;

/** The levels that are open on the board. */
class Levels {
  readonly #page: OpenPage;
  #stack: readonly Level[] = [];
  /** Elements come and go because a level is opened or closed. */
  #isBusy = false;
  /** What has left the page last, and where it was among the members of what is open. */
  #gone: { id?: string; places: readonly { members: SceneObject[]; at: number }[] } = { places: [] };
  #refresh = (): void => {};

  constructor(page: OpenPage) {
    this.#page = page;
  }

  get innermost(): Level | undefined {
    return this.#stack.at(-1);
  }
  get open(): readonly Pick<Level, 'kind' | 'id'>[] {
    return this.#stack;
  }

  join(canvas: SceneCanvas): void {
    this.forget();
    this.#refresh = stepBack(canvas, () => this.innermost?.members ?? null);
    outlinePair(canvas, () => {
      const [mask, picture] = this.innermost?.open === null ? this.innermost.members : [];
      return mask && picture ? [mask, picture] : null;
    });
    hook(canvas, 'toObject', (own, ...given) => {
      const open = this.#stack.flatMap((level) => level.open ?? []);
      return withGroupsClosed(canvas, open, () => own.apply(canvas, given));
    });
    canvas.on('object:added', ({ target }) => this.#added(canvas, target as SceneObject));
    canvas.on('object:removed', ({ target }) => this.#removed(target as SceneObject));
  }

  /** Another page stands on the board, or this one is loaded again. */
  forget(): void {
    this.#set([]);
  }

  enter(element: SceneObject): boolean {
    const { innermost } = this;
    if (innermost && !innermost.members.includes(element)) return false;
    if (canBeOpened(element)) return this.#enterGroup(element);
    const pair = clipPair(this.#page, element);
    const canOpen = !innermost || (innermost.kind === 'group' && isWithin(innermost, pair));
    if (!pair || !canOpen) return false;
    const members = [pair.mask, pair.image];
    const id = pair.image.id ?? '';
    this.#set([...this.#stack, { kind: 'clip', id, name: 'Clipping mask', members, open: null }]);
    this.#end(element);
    return true;
  }

  exit(): boolean {
    const level = this.innermost;
    const { canvas } = this.#page;
    if (!level || !canvas) return false;
    this.#page.choose([]);
    const closed = level.open
      ? this.#quietly(() => closeGroup(canvas, level.open!))
      : level.members.find((member) => member.type === 'image' && canvas.getObjects().includes(member));
    this.#set(this.#stack.slice(0, -1));
    this.#end(closed ?? null);
    return true;
  }

  #enterGroup(group: Group & SceneObject): boolean {
    const canvas = this.#page.canvas!;
    this.#page.choose([]);
    const open = this.#quietly(() => openGroup(canvas, group));
    this.#page.ownIds();
    const id = group.id ?? '';
    const name = group.qtvName || 'Group';
    this.#set([...this.#stack, { kind: 'group', id, name, members: open.members, open }]);
    this.#end(null);
    return true;
  }

  #quietly<Result>(work: () => Result): Result {
    this.#isBusy = true;
    try {
      return work();
    } finally {
      this.#isBusy = false;
    }
  }

  #set(stack: readonly Level[]): void {
    this.#stack = stack;
    const last = stack.at(-1);
    this.#page.isolation.set(last ? { kind: last.kind, path: stack.map(({ name }) => name) } : null);
    this.#refresh();
  }

  #end(chosen: SceneObject | null): void {
    this.#page.choose(chosen ? [chosen] : []);
    this.#page.refreshLayers();
  }

  /** What comes onto the page while a group is open belongs to it, and lies on top of its members. */
  #added(canvas: SceneCanvas, element: SceneObject): void {
    if (this.#isBusy || this.#isBack(element)) return;
    const level = this.innermost;
    const isOther = element.excludeFromExport || level?.members.includes(element);
    if (!level?.open || !this.#page.shownPage || isOther) return;
    // It isn't the person who works in the group that adds this.
    if (this.#page.use(Choice).aside) return this.#refresh();
    const stack = canvas.getObjects();
    const top = stack.findLastIndex((one) => level.members.includes(one));
    level.members.push(element);
    const at = stack.indexOf(element);
    if (top >= 0 && at !== top + 1) canvas.moveObjectTo(element, at < top ? top : top + 1);
    this.#refresh();
  }

  #removed(element: SceneObject): void {
    if (this.#isBusy) return;
    const places = this.#stack.flatMap(({ members }) => {
      const at = members.indexOf(element);
      return at < 0 ? [] : { members, at };
    });
    for (const { members, at } of places) members.splice(at, 1);
    this.#gone = { id: element.id, places };
    const level = this.innermost;
    if (!level || level.open) return;
    queueMicrotask(() => this.innermost === level && level.members.length < 2 && this.exit());
  }

  /** A text that is bent leaves the page, and comes back as another element with its id: that takes its place. */
  #isBack(element: SceneObject): boolean {
    const { id, places } = this.#gone;
    this.#gone = { places: [] };
    if (!places.length || !id || id !== element.id) return false;
    for (const { members, at } of places) members.splice(at, 0, element);
    this.#refresh();
    return true;
  }
}

const isWithin = ({ members }: Level, pair: ClipPair | null): boolean =>
  !!pair && members.includes(pair.image) && members.includes(pair.mask);

/**
 * Groups, and pictures with their masks, that are open: their parts can be worked on, and the rest of the page steps
 * back. The stored page never shows it, and opening and closing are no steps.
 */
@Injectable({ providedIn: 'root' })
export class OpenGroups implements PagePart {
  readonly #page = inject(OpenPage);
  readonly #levels = new Levels(this.#page);

  attached(canvas: SceneCanvas): void {
    this.#levels.join(canvas);
  }

  shown(): void {
    this.#levels.forget();
  }

  /** Opens a group, or the pair that the element is part of; false for anything else. */
  enterIsolation(element: SceneObject | null): boolean {
    return !!element && !!this.#page.shownPage && this.#levels.enter(element);
  }

  /** Closes the innermost level; false when none is open. */
  exitIsolation(): boolean {
    return this.#levels.exit();
  }

  exitAllIsolation(): void {
    while (this.#levels.exit());
  }

  /** Chooses one of an open pair. */
  isoChoose(which: 'mask' | 'image'): void {
    const { kind, members = [] } = this.#levels.innermost ?? {};
    if (kind === 'clip') this.#page.choose([members[which === 'mask' ? 0 : 1]!]);
  }

  /** Whether an element can be worked on while something is open. */
  isIsoMember(element: SceneObject): boolean {
    return this.#levels.innermost?.members.includes(element) ?? true;
  }

  /** Closes what is open when one of these lies outside of it. */
  leaveFor(ids: readonly string[]): void {
    const elements = ids.flatMap((id) => this.#page.find(id) ?? []);
    if (elements.some((element) => !this.isIsoMember(element))) this.exitAllIsolation();
  }

  escape(): boolean {
    return this.exitIsolation();
  }

  /** Undo loads the page with its groups closed, and opens again those that are still there. */
  beforeRestore(): () => void {
    const open = [...this.#levels.open];
    this.#levels.forget();
    return () => {
      open.every(({ kind, id }) => {
        const element = this.#page.pageElements().find((one) => one.id === id);
        return element && canBeOpened(element) === (kind === 'group') && this.#levels.enter(element);
      });
    };
  }
}
