import { computed, inject, signal } from '@angular/core';
import {
  amend,
  commit,
  DOCUMENT_KINDS,
  startHistory,
  stepBack,
  stepForward,
  type ProjectHistory,
  type ResolvedDocument,
  type Size,
  type StudioKind,
} from '@vantelle/design-format';
import { ipcMessage } from '@vantelle/host-bridge';
import { DocumentGone, LibraryDocuments, OpenWork } from '../open-designs/index.ts';
import { OpenWorks, WindowState } from '../shell/index.ts';
import { PLATFORM_BRIDGE } from '../state/platform.ts';

/** What a studio edits. Its records never change: an edit answers new ones, or the same one when it refuses. */
export interface StudioProject {
  name: string;
}

export interface StudioFormat<Project> {
  kind: StudioKind;
  /** Reads the project of a document; throws a whole sentence when it has none. */
  read(document: ResolvedDocument): Project;
  /** Runs before an open document is put away, for its cover say; a failure holds nothing up. */
  closing?(): Promise<unknown>;
}

/** How long a change may lie without a recovery copy. */
const COPY_MS = 400;

const troubleOf = (failure: unknown): string =>
  failure instanceof DocumentGone ? 'it is no longer in the library' : ipcMessage(failure);

/** The document that is open in a studio: its project with undo and redo, saved by itself, and asked about before it is lost. */
export class StudioWork<Project extends StudioProject = StudioProject> {
  readonly #format: StudioFormat<Project>;
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #library = inject(LibraryDocuments);
  readonly #state = inject(WindowState);
  readonly #opened = signal<ResolvedDocument | null>(null);
  readonly #history = signal<ProjectHistory<Project> | null>(null);
  readonly #draft = signal<Project | null>(null);
  readonly #unsaved = signal(false);
  /** The document as it is now: what is saved, and what a recovery copy holds. */
  readonly #document = computed(() => this.#stored(this.#opened()!, this.#history()!.present));

  readonly designId = computed(() => this.#opened()?.id ?? null);
  /** The project as the screens show it: with what is being tried, else as the last step left it. Null while none is open. */
  readonly project = computed(() => this.#draft() ?? this.#history()?.present ?? null);
  readonly canUndo = computed(() => Boolean(this.#history()?.past.length));
  readonly canRedo = computed(() => Boolean(this.#history()?.future.length));
  readonly saving: OpenWork;

  /** Made where services are injected. */
  constructor(format: StudioFormat<Project>) {
    this.#format = format;
    this.saving = new OpenWork(
      {
        id: this.designId,
        name: () => this.project()?.name ?? '',
        unsaved: this.#unsaved,
        version: () => this.#history()?.present,
        document: this.#document,
        copyEvery: COPY_MS,
        savesItself: () => true,
      },
      { failed: (failure) => this.#state.say(`Could not save: ${troubleOf(failure)}`, 'error') },
    );
    this.#join(inject(OpenWorks));
  }

  #join(works: OpenWorks): void {
    works.add({
      view: DOCUMENT_KINDS[this.#format.kind].studio,
      openName: () => this.project()?.name ?? null,
      isUnsaved: () => this.#unsaved() || this.saving.saving(),
      save: () => this.saving.save(),
      undo: () => this.undo(),
      redo: () => this.redo(),
      keepCopy: () => this.saving.keepCopy(),
      close: () => this.close(),
    });
  }

  /** Opens a document in the place of the open one, unless the person keeps that. */
  async open(document: ResolvedDocument, restored = false): Promise<void> {
    if (!(await this.close())) return;
    this.#history.set(startHistory(this.#format.read(document)));
    this.#opened.set(document);
    this.#unsaved.set(restored);
  }

  /** Makes a new document of a project in the library, and opens it. */
  async create(project: Project, { width, height }: Size): Promise<void> {
    const made = await this.#platform.createDesign!({
      name: project.name,
      width,
      height,
      unit: 'px',
      dpi: 72,
    });
    const blank = await this.#platform.loadDesign!(made.id);
    const document = this.#stored(blank, { ...project, id: made.id });
    await this.#library.store(document);
    await this.open(document);
  }

  /** Puts the document away, saved; false when the person keeps it open. */
  async close(): Promise<boolean> {
    if (this.designId() === null) return true;
    if (!(await this.saving.mayClose())) return false;
    await this.#format.closing?.().catch(() => {});
    this.#opened.set(null);
    this.#history.set(null);
    this.#draft.set(null);
    return true;
  }

  /** Makes an edit one step; false when it has changed nothing. */
  apply(next: Project): boolean {
    this.#draft.set(null);
    return this.#step((history) => (next === history.present ? history : commit(history, next)));
  }

  /** Shows an edit at once, without a step: a drag, a slider that moves. */
  preview(next: Project): void {
    if (this.#history()) this.#draft.set(next);
  }

  /** Makes one step of what is shown. */
  settle(): void {
    const draft = this.#draft();
    if (draft) this.apply(draft);
  }

  discard(): void {
    this.#draft.set(null);
  }

  /** Changes the project without a step of its own. */
  amend(next: Project): void {
    this.#step((history) => amend(history, next));
  }

  undo(): void {
    this.#draft.set(null);
    this.#step(stepBack);
  }

  redo(): void {
    this.#draft.set(null);
    this.#step(stepForward);
  }

  #step(take: (history: ProjectHistory<Project>) => ProjectHistory<Project>): boolean {
    const before = this.#history();
    const after = before && take(before);
    if (after === before) return false;
    this.#history.set(after);
    this.#unsaved.set(true);
    return true;
  }

  #stored(document: ResolvedDocument, project: Project): ResolvedDocument {
    return { ...document, name: project.name, [DOCUMENT_KINDS[this.#format.kind].project]: project };
  }
}
