import { computed, inject, Injectable, signal } from '@angular/core';
import {
  ipcMessage,
  type CollisionChoice,
  type ImportOptions,
  type ImportProgress,
  type ImportResult,
} from '@vantelle/host-bridge';
import { RECIPE_SHEET, RecipeDraft } from '../recipes/index.ts';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { LazyEditor } from '../../services/window/lazy-editor.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { DesignRenames } from '../../services/open-work/design-renames.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import {
  importNotice,
  leftAsTheyWere,
  sortImports,
  type ImportIssue,
  type ImportQuestion,
} from './import-notice.ts';
import { ChosenScope } from './chosen-scope.ts';

const IMPORTED = /\.(?:pellu|json)$/i;

/** The imports into the library. They go on, and keep their questions, whatever the window shows meanwhile. */
@Injectable({ providedIn: 'root' })
export class LibraryImports {
  readonly #host = inject(PLATFORM_BRIDGE);
  readonly #window = inject(WindowState);
  readonly #news = inject(DesignRenames);
  readonly #scope = inject(ChosenScope);
  readonly #dialogs = inject(AppDialogs);
  readonly #sheets = inject(Dialogs);
  readonly #recipe = inject(RecipeDraft);
  readonly #editor = inject(LazyEditor);
  readonly #running = signal(0);
  readonly #progress = signal<ImportProgress | null>(null);
  readonly #drawingCovers = signal(false);
  readonly #issues = signal<readonly ImportIssue[]>([]);
  readonly #asking = signal<readonly ImportQuestion[]>([]);
  readonly #finished = signal(0);
  /** The designs that hold the person's own work since they were imported. */
  readonly #changed = new Set<string>();

  readonly offered = Boolean(this.#host.importDesigns);
  readonly importing = computed(() => this.#running() > 0);
  readonly progress = this.#progress.asReadonly();
  /** Every file is read, and the new designs' covers are being drawn. */
  readonly drawingCovers = this.#drawingCovers.asReadonly();
  readonly issues = this.#issues.asReadonly();
  /** The designs that are in the library already, each waiting for the person's answer. */
  readonly asking = this.#asking.asReadonly();
  /** Counts the imports that have ended. */
  readonly finished = this.#finished.asReadonly();

  constructor() {
    this.#host.onImportProgress?.((progress) => {
      this.#progress.set(progress);
      this.#drawingCovers.set(!progress && this.importing());
    });
    this.#news.onNews((news) => {
      if (news.kind === 'saved' || news.kind === 'renamed') this.#changed.add(news.id);
    });
  }

  /** Imports the packages and web-shop exports among dropped files. */
  async takeFiles(files: readonly File[]): Promise<void> {
    const packages = files.filter(({ name }) => IMPORTED.test(name));
    if (!packages.length)
      return this.#window.say('Only .pellu packages and quorrin exports (.quorrin.json) can be imported.');
    const { pathForFile } = this.#host;
    const found = await Promise.all(packages.map(async (file) => pathForFile?.(file)));
    const paths = found.filter((path) => typeof path === 'string');
    if (paths.length) return this.runImport(paths);
    this.#window.say(
      'Could not read the dropped files where they are. Copy them into a folder first.',
      'error',
    );
  }

  /** Without paths the host asks for files. `retried`: the issue that this import is another try of. */
  async runImport(paths: string[] = [], options: ImportOptions = {}, retried?: ImportIssue): Promise<void> {
    if (!this.#host.importDesigns) return;
    // The designs belong where they were dropped, even when another part of the library shows by now.
    const into = this.#scope.collection();
    this.#running.update((running) => running + 1);
    try {
      const results = await this.#host.importDesigns(paths, options);
      if (results) await this.#settle(results, into, retried);
    } catch (failure) {
      this.#window.say(`Import failed: ${ipcMessage(failure)}`, 'error');
    } finally {
      this.#running.update((running) => running - 1);
      if (!this.importing()) {
        this.#progress.set(null);
        this.#drawingCovers.set(false);
      }
    }
  }

  /** Answers a question, or with it all that wait. Each design that would lose the person's changes is asked about by itself. */
  async decide(question: ImportQuestion, answer: CollisionChoice, all = false): Promise<void> {
    const loses = ({ collision }: ImportQuestion): boolean =>
      answer === 'replace' && collision.changedAt !== undefined;
    const answered = this.#asking().filter((one) => one === question || (all && !loses(one)));
    if (!answered.length) return;
    this.#asking.update((questions) => questions.filter((one) => !answered.includes(one)));
    if (answer === 'cancel') return this.#window.say(leftAsTheyWere(answered));
    const paths = answered.map(({ path }) => path);
    const decisions = Object.fromEntries(paths.map((path) => [path, answer]));
    // The person may have worked on a design before they came to its question.
    const versions = Object.fromEntries(answered.map(({ path, collision }) => [path, collision.version]));
    return this.runImport(paths, { decisions, versions });
  }

  /** Imports an issue's file again; a design that was stored incomplete gives way to the new one. */
  async retry(issue: ImportIssue): Promise<void> {
    if (issue.ok && this.#changed.has(issue.id) && !(await this.#mayReplace(issue))) return;
    return this.runImport([issue.path], issue.ok ? { replaceId: issue.id } : {}, issue);
  }

  dismiss(issue: ImportIssue): void {
    this.#issues.update((issues) => issues.filter((other) => other !== issue));
  }

  #mayReplace({ name }: ImportIssue & { ok: true }): Promise<boolean> {
    return this.#dialogs.confirm({
      title: 'Import again',
      message: `You have changed “${name}” since it was imported`,
      detail: 'Importing it again replaces it, and your changes are lost.',
      ok: 'Replace it',
      danger: true,
    });
  }

  async #settle(
    results: readonly ImportResult[],
    into: { id: string; name: string } | null,
    retried?: ImportIssue,
  ): Promise<void> {
    const imports = sortImports(results);
    const paths = new Set(results.map(({ path }) => path));
    const isOpen = (earlier: ImportIssue | ImportQuestion): boolean =>
      earlier !== retried && !paths.has(earlier.path);
    this.#issues.update((issues) => [...issues.filter(isOpen), ...imports.issues]);
    this.#asking.update((questions) => [...questions.filter(isOpen), ...imports.questions]);
    for (const { id, replaced } of imports.stored) if (replaced) this.#news.replaced(id);
    const ids = imports.stored.map(({ id }) => id);
    for (const id of ids) this.#changed.delete(id);
    const [recipe] = results.flatMap((result) => ('recipe' in result ? result.recipe : []));
    if (!recipe || results.length > 1)
      this.#window.say(importNotice(imports, await this.#scope.file(ids, into)));
    this.#finished.update((finished) => finished + 1);
    if (recipe) void this.#makeRecipe(recipe, into);
  }

  /** Shows a recipe that was in a file, as if it had been pasted. */
  async #makeRecipe(text: string, into: { id: string; name: string } | null): Promise<void> {
    this.#recipe.text.set(text);
    const made = await this.#sheets.open(RECIPE_SHEET);
    if (!made) return;
    if (!made.collection) await this.#scope.file(made.designIds, into);
    this.#finished.update((finished) => finished + 1);
    if (made.open) await this.#editor.openDesign(made.open);
  }
}
