import { Component, computed, input, output, viewChild } from '@angular/core';
import { FindBar } from '../../controls/lists/find-bar.component.ts';
import { lasting } from '../../controls/timing/lasting.ts';
import { StickUnder } from '../../controls/panels/stick-under.ts';
import { AssetActions } from './asset-actions/asset-actions.component.ts';
import type { AssetEntry } from './asset-actions/asset-entry.ts';
import type { ShelfFile } from './file-filters.ts';
import type { FileShelf } from './file-shelf.ts';
import { ShelfNews } from './shelf-news.component.ts';

/** The frame round a list of stored files: its search above, its news below, and the menu of its files. */
@Component({
  selector: 'pellu-file-shelf',
  imports: [AssetActions, FindBar, ShelfNews, StickUnder],
  templateUrl: './file-shelf.component.html',
  styleUrl: './file-shelf.component.css',
})
export class FileShelfFrame {
  readonly shelf = input.required<FileShelf<ShelfFile>>();
  /** What the empty search field says. */
  readonly search = input.required<string>();
  /** What else there is to tell below the list. */
  readonly errors = input<readonly (string | null)[]>([]);
  readonly notes = input<readonly (string | null)[]>([]);
  readonly info = input(false);
  readonly replaceLabel = input<string | null>(null);
  readonly replace = output<AssetEntry>();
  protected readonly waits = lasting(computed(() => this.shelf().loading()));
  readonly menu = viewChild.required(AssetActions);
  /** The hash of the file whose menu is open. */
  readonly menuFor = computed(() => (this.menu().open() ? this.menu().asset()?.hash : undefined));
}
