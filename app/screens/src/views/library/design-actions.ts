import { inject, Injectable, signal } from '@angular/core';
import { ipcMessage, refused, type LibraryRow } from '@vantelle/host-bridge';
import { RECIPE_SHEET } from '../recipes/index.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { DesignRenames } from '../../services/open-work/design-renames.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { exportNotice } from './export-notice.ts';
import { LibraryList } from './library-list.ts';
import { LibraryNav } from './library-nav.ts';
import { ChosenScope } from './chosen-scope.ts';
import { LibrarySelection } from './library-selection.ts';
import { counted } from './library-words.ts';

/** What can be done with the designs that the library screen lists. Each action tells its outcome in one sentence. */
@Injectable()
export class DesignActions {
  readonly #host = inject(PLATFORM_BRIDGE);
  readonly #window = inject(WindowState);
  readonly #news = inject(DesignRenames);
  readonly #scope = inject(ChosenScope);
  readonly #nav = inject(LibraryNav);
  readonly #list = inject(LibraryList);
  readonly #selection = inject(LibrarySelection);
  readonly #dialogs = inject(Dialogs);

  readonly canExport = Boolean(this.#host.exportDesign);
  readonly canRename = Boolean(this.#host.renameDesign);
  readonly canDuplicate = Boolean(this.#host.duplicateDesign);
  readonly canDelete = Boolean(this.#host.deleteDesign);
  readonly canDeleteMany = Boolean(this.#host.deleteDesigns);

  /** The design whose name is being edited on its card. */
  readonly renaming = signal<string | null>(null);
  /** The design whose pages are shown. */
  readonly pagesOf = signal<LibraryRow | null>(null);

  /** Reads everything on the screen again. */
  async refresh(): Promise<void> {
    await Promise.all([this.#list.refresh(), this.#list.loadTags(), this.#nav.reload().catch(() => {})]);
  }

  /** Asks for a recipe, whose designs go where it says, else into the collection showing; gives the one to open, if any. */
  async makeFromRecipe(): Promise<string | undefined> {
    const made = await this.#dialogs.open(RECIPE_SHEET);
    if (!made) return undefined;
    if (!made.collection) await this.#scope.file(made.designIds);
    await this.refresh();
    return made.open;
  }

  async exportDesign({ id, name }: LibraryRow): Promise<void> {
    try {
      const report = await this.#host.exportDesign?.(id);
      if (refused(report)) this.#window.say(report.error.message, 'error');
      else if (report) this.#window.say(exportNotice(name, report));
    } catch (failure) {
      this.#window.say(`Export failed: ${ipcMessage(failure)}`, 'error');
    }
  }

  /** Ends the editing of a name; true when the design took the new one. */
  async commitRename({ id, name }: LibraryRow, typed: string): Promise<boolean> {
    // Enter, Escape and leaving the field may all come: the first one ends the edit.
    if (this.renaming() !== id) return false;
    this.renaming.set(null);
    const next = typed.trim();
    if (!this.#host.renameDesign || !next || next === name) return false;
    try {
      if (!(await this.#host.renameDesign(id, next))) throw new Error('the library refused the name');
    } catch (failure) {
      this.#window.say(`Could not rename “${name}”: ${ipcMessage(failure)}`, 'error');
      return false;
    }
    this.#news.renamed(id, next);
    this.#window.say(`Renamed to “${next}”`);
    await this.refresh();
    return true;
  }

  async duplicate({ id, name }: LibraryRow): Promise<void> {
    try {
      const copy = await this.#host.duplicateDesign?.(id);
      if (!copy) return;
      if (refused(copy)) return this.#window.say(copy.error.message, 'error');
      const collection = await this.#scope.file([copy.id]);
      const where = collection ? ` into “${collection}”` : '';
      this.#window.say(`Duplicated “${name}”${where} — images and fonts are shared, not copied`);
      await this.refresh();
    } catch (failure) {
      this.#window.say(`Could not duplicate “${name}”: ${ipcMessage(failure)}`, 'error');
    }
  }

  /** The host asks first; true when the design is gone. */
  async remove({ id, name }: LibraryRow): Promise<boolean> {
    try {
      const answer = await this.#host.deleteDesign?.(id);
      if (!answer?.removed) return false;
      await this.#removed([id], `Deleted “${name}”`);
      return true;
    } catch (failure) {
      this.#window.say(`Could not delete “${name}”: ${ipcMessage(failure)}`, 'error');
      return false;
    }
  }

  async deleteSelected(): Promise<void> {
    const ids = [...this.#selection.selected()];
    if (!ids.length) return;
    try {
      const answer = await this.#host.deleteDesigns?.(ids);
      if (answer?.removed) await this.#removed(ids, `Deleted ${counted(answer.removed, 'design')}`);
    } catch (failure) {
      this.#window.say(`Could not delete the designs: ${ipcMessage(failure)}`, 'error');
      await this.refresh(); // some of them may have gone
    }
  }

  async #removed(ids: readonly string[], notice: string): Promise<void> {
    this.#selection.drop(ids);
    this.#window.say(notice);
    this.#news.gone(ids);
    await this.refresh();
  }
}
