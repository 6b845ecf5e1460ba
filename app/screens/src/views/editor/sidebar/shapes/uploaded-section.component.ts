import { Component, computed, inject, output, signal, viewChild } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { DrawingTile, type Piece } from '../../../../shared/drawings/index.ts';
import { AssetActions, type AssetChange } from '../../../../shared/files/index.ts';
import { addedNote } from '../../page/incoming/added-note.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { ShapeLibrary } from './shape-library.ts';
import { UploadedShapes } from './uploaded-shapes.ts';

/** The person's own SVG drawings, and the way to bring in more. */
@Component({
  selector: 'pellu-uploaded-shapes',
  imports: [AssetActions, Icon, DrawingTile],
  template: `
    <header>
      <h4>Uploaded</h4>
      <button type="button" class="all" [disabled]="busy()" (click)="upload()">
        {{ busy() ? 'Uploading…' : 'Upload shapes' }}
      </button>
    </header>
    <div class="full">
      @for (entry of entries(); track entry.key) {
        <div class="one">
          <pellu-drawing-tile [entry]="entry" (pick)="pick.emit($event)" (replace)="replace.emit($event)" />
          <button
            type="button"
            class="more"
            aria-haspopup="menu"
            [attr.aria-label]="'More for ' + entry.name"
            (click)="openMenu(entry.key, $event)"
          >
            <pellu-icon name="more" [size]="14" />
          </button>
          <p [title]="entry.name">{{ entry.name }}</p>
          @if (unused().has(entry.key)) {
            <p class="unused">Not used</p>
          }
        </div>
      } @empty {
        <p class="muted">SVG drawings that you upload become shapes: you can colour and stretch them.</p>
      }
    </div>
    @if (error()) {
      <p class="trouble" role="alert">{{ error() }}</p>
    }
    @if (note()) {
      <p class="muted" role="status">{{ note() }}</p>
    }
    @if (onlyImages().length) {
      <button type="button" class="button small" (click)="addAsImages()">
        {{ onlyImages().length > 1 ? 'Add them as pictures' : 'Add it as a picture' }}
      </button>
    }
    <pellu-asset-actions
      kind="shape"
      [favourites]="false"
      [info]="true"
      (changed)="afterChange($event)"
      (failed)="error.set($event)"
    />
  `,
  styleUrl: '../../../../controls/lists/tile-groups.css',
  styles: `
    .full {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(58px, 1fr));
      gap: var(--space-2);
    }
    p {
      grid-column: 1 / -1;
      margin: 0;
    }
    .full + p {
      margin-top: var(--space-2);
    }
    .one {
      position: relative;
      min-width: 0;
    }
    .one p {
      overflow: hidden;
      color: var(--muted);
      font-size: var(--type-small);
      line-height: 16px;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    .one .unused {
      color: var(--warning-ink);
    }
    .more {
      position: absolute;
      top: 2px;
      left: 2px;
      display: grid;
      place-items: center;
      width: 24px;
      height: 24px;
      color: #555555;
    }
    .one:not(:hover, :focus-within) .more {
      opacity: 0;
    }
  `,
})
export class UploadedSection {
  readonly #shapes = inject(UploadedShapes);
  readonly #library = inject(ShapeLibrary);
  private readonly menu = viewChild.required(AssetActions);
  readonly pick = output<Piece>();
  readonly replace = output<Piece>();
  protected readonly busy = signal(false);
  protected readonly error = signal('');
  protected readonly note = signal('');
  /** Chosen files that can't become shapes, but pictures on the page. */
  protected readonly onlyImages = signal<readonly string[]>([]);
  protected readonly entries = computed(() =>
    this.#shapes.all().flatMap(({ hash }) => this.#library.find(`upload:${hash}`) ?? []),
  );

  /** The keys of drawings that no design uses. */
  protected readonly unused = computed(
    () =>
      new Set(this.#shapes.all().flatMap(({ hash, designs }) => (designs.length ? [] : `upload:${hash}`))),
  );

  protected openMenu(key: string, event: Event): void {
    const shape = this.#shapes.find(key.slice('upload:'.length));
    if (shape) this.menu().openFor(shape, event);
  }

  protected async upload(): Promise<void> {
    this.busy.set(true);
    this.error.set('');
    this.onlyImages.set([]);
    try {
      const added = await this.#shapes.upload();
      if (added) {
        this.onlyImages.set(added.refused.flatMap(({ asImage }) => asImage ?? []));
        this.note.set(addedNote(added, 'a shape', 'shapes'));
        this.menu().tagNew(added.files.map(({ url }) => url));
      }
    } catch (failure) {
      this.error.set(`Could not add that file: ${ipcMessage(failure)}`);
    } finally {
      this.busy.set(false);
    }
  }

  protected async addAsImages(): Promise<void> {
    const files = this.onlyImages();
    this.onlyImages.set([]);
    this.note.set('');
    try {
      const added = await this.#shapes.addAsImages(files);
      if (added) this.note.set(addedNote(added, 'a picture', 'pictures'));
    } catch (failure) {
      this.error.set(`Could not add that file: ${ipcMessage(failure)}`);
    }
  }

  protected async afterChange({ note, reload }: AssetChange): Promise<void> {
    this.error.set('');
    this.note.set(note);
    if (reload) await this.#shapes.read().catch((failure: unknown) => this.error.set(ipcMessage(failure)));
  }
}
