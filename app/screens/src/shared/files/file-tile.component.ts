import { Component, computed, input, output } from '@angular/core';
import { PICTURE_DRAG_TYPE } from '../../services/media/drag-kinds.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import type { ShelfFile } from './file-filters.ts';
import { labelOf, withoutExtension } from './file-words.ts';

/** A stored file as a square with its picture inside. A click, or a double click, uses it; it can be dragged onto the page. */
@Component({
  selector: 'li[pelluFileTile]',
  imports: [Icon],
  template: `
    <button
      type="button"
      class="main"
      draggable="true"
      [title]="label()"
      [attr.aria-label]="label()"
      [attr.data-hash]="file().hash"
      [attr.data-name]="file().name"
      [attr.data-source]="source()"
      [disabled]="busy()"
      (click)="use.emit()"
      (dragstart)="drag($event)"
    >
      <ng-content />
    </button>
    <ng-content select="[tileMark]" />
    @if (canReplace()) {
      <button
        type="button"
        class="over replace"
        [attr.aria-label]="'Replace the selected picture with ' + label()"
        (click)="replace.emit()"
      >
        Replace
      </button>
    }
    <button
      type="button"
      class="over more"
      aria-haspopup="menu"
      [class.open]="menuOpen()"
      [attr.aria-label]="'More for ' + label()"
      (click)="more.emit($event)"
    >
      <pellu-icon name="more" />
    </button>
  `,
  styleUrl: './file-tile.component.css',
  host: { '(contextmenu)': 'more.emit($event)' },
})
export class FileTile {
  readonly file = input.required<ShelfFile>({ alias: 'pelluFileTile' });
  /** The file is being put on the page. */
  readonly busy = input(false);
  readonly canReplace = input(false);
  readonly menuOpen = input(false);
  readonly use = output();
  readonly replace = output();
  /** Its menu is asked for. */
  readonly more = output<Event>();
  protected readonly label = computed(() => labelOf(this.file()));
  protected readonly source = computed(() => {
    const file = this.file();
    return 'source' in file ? file.source : 'upload';
  });

  /** The board places what is dropped on it, or puts it into a frame. */
  protected drag({ dataTransfer }: DragEvent): void {
    const { hash, ext } = this.file();
    const name = withoutExtension(this.label(), ext);
    dataTransfer!.effectAllowed = 'copy';
    dataTransfer!.setData(PICTURE_DRAG_TYPE, JSON.stringify({ hash, name, ext }));
  }
}
