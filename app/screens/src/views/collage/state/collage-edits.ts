import { inject, Injectable } from '@angular/core';
import {
  applyLayout,
  applySettings,
  applyStyle,
  duplicateItems,
  isHidden,
  isLocked,
  isTile,
  isTiled,
  itemOf,
  mergeFrames,
  moveItems,
  removeItems,
  reorder,
  splitFrame,
  tilesOf,
  ungroupItems,
  type CollageBackground,
  type CollageProject,
  type CollageStyle,
  type DressedLayout,
  type SplitInto,
  type StackTo,
  type TextItem,
} from '@vantelle/design-format/collage/index';
import type { Ending } from '../../../services/open-work/ending.ts';
import type { Change } from '../../../shared/studio/project-steps.ts';
import { fittedText } from '../../../shared/studio/text-fit.ts';
import { goneWords, shortName } from '../../../shared/studio/undo-words.ts';
import { nameOf } from '../layers/item-words.ts';
import { aligned } from './aligned.ts';
import { CollageStudio, type CollageChange } from './collage-studio.ts';
import type { NamedSettings, FrameShapeLook, ItemPatch, PatchFor, Side, TextPatch } from './collage-types.ts';
import { patchItem, patchItems } from './item-patch.ts';
import { shuffled } from './shuffled.ts';

const LOCKED = 'Locked items stay. Unlock them in Layers to delete them.';
/** Presses of the arrows that follow each other so soon are one step. */
const HELD_MS = 1000;
const NO_MERGE = 'Choose frames that lie side by side and fill a rectangle.';

/**
 * What stage, inspector and keys change about the page that shows; each change is one step. While it is live
 * it is only shown, until `work.settle` or `work.discard`, or until the same change is made for good.
 */
@Injectable({ providedIn: 'root' })
export class CollageEdits {
  readonly #studio = inject(CollageStudio);
  /** What is being tried, and how the collage looks with it. */
  #tried: { what: string; project: CollageProject | null } | null = null;
  /** What the last press of an arrow moved, how that left the collage, and when. */
  #nudged: { ids: string; project: CollageProject | null; at: number } | null = null;

  patch(id: string, patch: ItemPatch, how?: Ending): boolean {
    return this.patchMany([id], () => patch, how);
  }

  patchMany(ids: readonly string[], patchFor: PatchFor, how?: Ending): boolean {
    const first = this.#studio.project()?.items.find(({ id }) => ids.includes(id));
    const fields = Object.keys((first && patchFor(first)) ?? {});
    const what = [...ids, ...fields].join(' ');
    return this.#make(what, (project) => patchItems(project, ids, patchFor), how);
  }

  /** Every frame of the page takes these. */
  setSettings({ name, ...settings }: NamedSettings, how?: Ending): boolean {
    const change = (project: CollageProject): CollageProject => {
      const next = Object.keys(settings).length ? applySettings(project, settings) : project;
      return name === undefined || name === next.name ? next : { ...next, name };
    };
    return this.#make(Object.keys(settings).join(' '), change, how);
  }

  setStyle(style: CollageStyle): boolean {
    return this.#studio.apply((project) => applyStyle(project, style));
  }

  setLayout(layout: DressedLayout): boolean {
    const { newId, inside } = this.#studio;
    return this.layOut((project) => applyLayout(project, layout, newId, { inside }));
  }

  /** Lays the page out anew, with the words that are just being typed. */
  layOut(change: CollageChange): boolean {
    this.#studio.work.finish();
    return this.#studio.apply(change);
  }

  setBackground(background: CollageBackground, how?: Ending): boolean {
    return this.#make('background', (project) => ({ ...project, background }), how);
  }

  /** Moves the chosen items, but for those that stand in the grid. A key that is held makes one step. */
  nudge(dx: number, dy: number): boolean {
    const { work, apply } = this.#own();
    const free = this.#studio.selected().filter((item) => !isTiled(item));
    const ids = free.map(({ id }) => id);
    const change = (project: CollageProject): CollageProject => moveItems(project, ids, dx, dy);
    const before = work.present();
    const last = this.#nudged;
    const now = performance.now();
    const isHeld = last?.project === before && last?.ids === ids.join(' ') && now - last.at < HELD_MS;
    if (isHeld) work.amend(change);
    else apply(change);
    const isDone = work.present() !== before;
    if (isDone) this.#nudged = { ids: ids.join(' '), project: work.present(), at: now };
    return isDone;
  }

  /** Chooses everything that can be changed; a mosaic stands for its parts. */
  selectAll(): void {
    const project = this.#studio.project();
    const open = project?.items.filter(
      (item) => !isTile(item) && !isHidden(project, item) && !isLocked(project, item),
    );
    this.#studio.select(open?.map(({ id }) => id) ?? []);
  }

  /** Copies the chosen items, and chooses the copies. */
  duplicate(): boolean {
    const { selection, newId, apply } = this.#own();
    let made: readonly string[] = [];
    const isDone = apply((project) => {
      const copied = duplicateItems(project, selection, newId);
      made = copied.ids;
      return copied.project;
    });
    if (isDone) this.#studio.select(made);
    return isDone;
  }

  remove(ids = this.#studio.selection()): boolean {
    const before = this.#studio.project();
    const items = ids.flatMap((id) => (before && itemOf(before, id)) ?? []);
    const open = items.filter((item) => !isLocked(before!, item));
    const isDone = this.#studio.apply((project) =>
      removeItems(
        project,
        open.map(({ id }) => id),
      ),
    );
    if (open.length < items.length) this.#studio.note.set(LOCKED);
    else if (isDone) {
      const name = open.length > 1 ? `${open.length} items` : `“${shortName(nameOf(before!, open[0]!))}”`;
      this.#studio.note.set(goneWords(name));
    }
    return isDone;
  }

  /** Aligns the chosen items with each other; a single one with the page. */
  align(side: Side): boolean {
    const { selection, apply } = this.#own();
    return apply((project) => aligned(project, selection, side));
  }

  arrange(to: StackTo): boolean {
    const { selection, apply } = this.#own();
    return apply((project) => reorder(project, selection, to));
  }

  group(): boolean {
    const { selection, newId, apply } = this.#own();
    const groupId = newId();
    return selection.length > 1 && apply((project) => patchItems(project, selection, () => ({ groupId })));
  }

  ungroup(): boolean {
    const { selection, apply } = this.#own();
    return apply((project) => ungroupItems(project, selection));
  }

  split(id: string, into: SplitInto): boolean {
    const { newId, apply } = this.#own();
    return apply((project) => splitFrame(project, id, into, newId));
  }

  /** Makes one frame of the chosen ones. */
  merge(): boolean {
    const { selection, apply } = this.#own();
    return apply((project) => mergeFrames(project, selection), NO_MERGE);
  }

  reshape(ids: readonly string[], { shape, path, evenOdd, shapeName }: FrameShapeLook): boolean {
    const look = path ? { shape, path, evenOdd, shapeName } : { shape };
    const none = { path: undefined, evenOdd: undefined, shapeName: undefined };
    return this.patchMany(ids, ({ kind }) => (kind === 'frame' ? { ...none, ...look } : null));
  }

  /** Takes the photo out of a frame; the collage keeps it. */
  clearPhoto(id: string): boolean {
    return this.patch(id, { image: undefined });
  }

  /** Changes a text that isn't locked; its box stays as tall as its words. */
  setText(id: string, patch: TextPatch, how?: Ending): boolean {
    const heightOf = (text: TextItem): number | null => this.#studio.engine()?.textHeight(text) ?? null;
    const change = (project: CollageProject): CollageProject => {
      const text = itemOf(project, id);
      if (text?.kind !== 'text' || isLocked(project, text)) return project;
      return patchItem(project, id, fittedText(text, patch, heightOf));
    };
    return this.#make([id, ...Object.keys(patch)].join(' '), change, how);
  }

  /** Lays the parts of a random mosaic anew, or deals the photos of a grid anew. */
  shuffle(id: string): boolean {
    return this.#studio.apply((project) => shuffled(project, id));
  }

  /** Whether every part of a mosaic has a photo. */
  mosaicFull(id: string): boolean {
    const project = this.#studio.project();
    return project !== null && tilesOf(project, id).every(({ image }) => image);
  }

  /**
   * Shows a change or makes it a step. It takes the place of one that is tried only where both change the same thing, so
   * that words which are being typed stay when a colour is chosen for them.
   */
  #make(what: string, change: Change<CollageProject>, how?: Ending): boolean {
    const { work, apply } = this.#own();
    if (work.isTrying()) {
      if (this.#tried?.what === what && this.#tried.project === work.project()) work.discard();
      else work.settle();
    }
    if (!how?.live) return apply(change);
    work.preview(change);
    this.#tried = { what, project: work.project() };
    return work.isTrying();
  }

  #own() {
    const { selection, newId, work } = this.#studio;
    return { selection: selection(), newId, work, apply: this.#studio.apply.bind(this.#studio) };
  }
}
