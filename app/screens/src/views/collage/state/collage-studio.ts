import {
  computed,
  effect,
  inject,
  Injectable,
  linkedSignal,
  signal,
  type WritableSignal,
} from '@angular/core';
import { freshId } from '@vantelle/design-format/documents/fresh-id';
import {
  clamp,
  COLLAGE_SIZES,
  goToPage,
  isFrame,
  pageNow,
  pageProjects,
  pagesOf,
  readCollage,
  unitOf,
  type CollageItem,
  type CollageProject,
  type InsideTest,
  type MosaicItem,
} from '@vantelle/design-format/collage/index';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import type { Change } from '../../../shared/studio/project-steps.ts';
import { alsoChosen, stillThere, withGroups } from './choosing.ts';
import { CollageEngines, type WindowCollageEngine } from './collage-engines.ts';
import { CollageWork } from './collage-work.ts';
import { divided } from './mosaic-division.ts';
import { withOwnWords } from './own-words.ts';
import { withoutOldTextures } from './textures.ts';

const ZOOMS = { least: 0.25, most: 8 };

export type CollageChange = Change<CollageProject>;

/** The collage that is open, and what all its screens share. What can be done with it are services beside this one. */
@Injectable({ providedIn: 'root' })
export class CollageStudio {
  readonly #engines = inject(CollageEngines);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly work = new CollageWork(
    {
      kind: 'collage',
      read: ({ id, name, collage }) => ({ ...readCollage(collage ?? {}), id, name }),
      atPage: (project, index) => goToPage(project, pagesOf(project)[index]?.id ?? ''),
    },
    (next, before) => this.#follow(next, before),
  );

  /** The collage as the screens show it, with what is being tried. */
  readonly project = this.work.project;
  readonly designId = this.work.designId;
  /** Another page may have items of the same ids: nothing chosen or under way goes along to it. */
  readonly #place = computed(() => {
    const project = this.project();
    return project ? `${this.designId()} ${pageNow(project)}` : '';
  });
  /** The ids of the chosen items. */
  readonly selection = linkedSignal<{ place: string; project: CollageProject | null }, readonly string[]>({
    source: () => ({ place: this.#place(), project: this.project() }),
    computation: ({ place, project }, previous) =>
      previous?.source.place === place ? stillThere(project, previous.value) : [],
  });
  /** The chosen items of the page that shows, from the back to the front. */
  readonly selected = computed((): readonly CollageItem[] =>
    (this.project()?.items ?? []).filter(({ id }) => this.selection().includes(id)),
  );
  readonly only = computed(() => (this.selected().length === 1 ? this.selected()[0]! : null));
  /** The frame whose photo is being moved within it. */
  readonly editing = this.#underWay((item) => isFrame(item) && item.image !== undefined);
  /** The text that is being written on the stage. */
  readonly typing = this.#underWay((item) => item.kind === 'text');
  /** The text that has just been added: it wants words at once. */
  readonly newText = signal<string | null>(null, { equal: () => false });
  /** The stage: 1 shows the whole page. */
  readonly zoom = signal(1);
  /** The one line of words under the open panel. */
  readonly note = signal('');
  /** A new collage is being made. */
  readonly opening = signal(false);
  /** Every page with the collage as it shows that page. */
  readonly pages = computed(() => {
    const project = this.project();
    return project ? pageProjects(project) : [];
  });
  readonly pageId = computed(() => {
    const project = this.project();
    return project && pageNow(project);
  });
  /** How many collage pixels a size of one is, where sizes are given for a short side of 1080. */
  readonly unit = computed(() => {
    const project = this.project();
    return project ? unitOf(project) : 1;
  });
  readonly #engine = signal<WindowCollageEngine | null>(null);
  /** Draws and measures the open collage. */
  readonly engine = this.#engine.asReadonly();
  readonly newId = (): string => freshId('item');
  /** Says which cells lie in the shape or the words of a mosaic. */
  readonly inside = (mosaic: MosaicItem): InsideTest => this.#engine()?.inside(mosaic) ?? (() => true);

  constructor() {
    effect((onCleanup) => {
      if (this.designId() === null) return;
      const engine = this.#engines.create();
      this.#engine.set(engine);
      const off = this.#platform.onFilesChanged?.(() => engine.lookAgain());
      onCleanup(() => {
        off?.();
        this.#putAway(engine);
      });
    });
  }

  /** The collage's size, as the head shows it. */
  facts(): string {
    const project = this.project();
    if (!project) return '';
    const named = COLLAGE_SIZES[project.size];
    // Of a print people know the paper, not the pixels.
    return named?.use === 'print' ? named.label.split(' · ')[0]! : `${project.width} × ${project.height} px`;
  }

  /** Shows the stage so many times as large as now. */
  zoomBy(factor: number): void {
    this.zoom.update((zoom) => clamp(zoom * factor, ZOOMS.least, ZOOMS.most));
  }

  /** Makes a change one step. When it changes nothing, the note says why: nothing for empty words. */
  apply(change: CollageChange, refused = ''): boolean {
    const isDone = this.work.apply(change);
    this.note.set(isDone ? '' : refused);
    return isDone;
  }

  /** Chooses these items with their groups, or with `add` these as well; what is chosen already leaves the choice then. */
  select(ids: readonly string[], add = false): void {
    // What is being typed goes to the item that it was typed for.
    this.work.finish();
    const items = this.project()?.items ?? [];
    const whole = withGroups(items, ids);
    this.selection.set(add ? alsoChosen(items, this.selection(), whole) : whole);
    if (!this.selection().includes(this.typing()!)) this.typing.set(null);
  }

  /** What every change brings with it. */
  #follow(next: CollageProject, before: CollageProject): CollageProject {
    const kept = withoutOldTextures(withOwnWords(next, before), before);
    return this.#engine() ? divided(kept, before, this) : kept;
  }

  /** The item that something is under way on. It ends with the page, and when undo takes away what it is about. */
  #underWay(isThere: (item: CollageItem) => boolean): WritableSignal<string | null> {
    return linkedSignal<{ place: string; project: CollageProject | null }, string | null>({
      source: () => ({ place: this.#place(), project: this.project() }),
      computation: ({ place, project }, previous) => {
        const id = previous?.source.place === place ? previous.value : null;
        return project?.items.some((item) => item.id === id && isThere(item)) ? id : null;
      },
    });
  }

  #putAway(engine: WindowCollageEngine): void {
    for (const state of [this.editing, this.typing, this.newText]) state.set(null);
    this.selection.set([]);
    this.note.set('');
    engine.dispose();
    this.#engine.set(null);
  }
}
