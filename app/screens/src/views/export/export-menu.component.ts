import { NgComponentOutlet } from '@angular/common';
import {
  afterNextRender,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  output,
  viewChild,
} from '@angular/core';
import { shareHost } from '../../services/host/share-host.ts';
import { preference } from '../../services/preferences/preferences.ts';
import { DesignStore } from '../../services/open-work/design-store.ts';
import { closeWhenClickedAway } from '../../controls/floating/click-away.ts';
import { EscapeCloses } from '../../controls/floating/escape-stack.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { adviceAt } from './advice.table.ts';
import { unitOf } from './export-advice.ts';
import { ExportChoices, PICTURE_WIDTHS, type ExportSubject } from './export-choices.ts';
import { ExportDone } from './export-done.component.ts';
import { formatsOn } from './export-formats.ts';
import { ExportRun } from './export-run.ts';
import type { ExportRequest, ExportSize, PreviewPdf } from './export-request.ts';
import { previewOf } from './formats/pdf.ts';
import { FormatList } from './format-list.component.ts';
import { LivePreview } from './live-preview.ts';
import { SheetPreview } from './sheet-preview.component.ts';

/** The header's button that exports the open design, with its menu of formats and their options. */
@Component({
  selector: 'pellu-export-menu',
  imports: [EscapeCloses, ExportDone, FormatList, Icon, NgComponentOutlet, SheetPreview],
  templateUrl: './export-menu.component.html',
  styleUrl: './export-menu.component.css',
})
export class ExportMenu {
  readonly size = input.required<ExportSize | null>();
  /** The design package. */
  readonly pelluAvailable = input(false);
  /** A browser page makes PDFs from pictures. */
  readonly browserRasterPdf = input(false);
  /** An export is running. */
  readonly busy = input(false);
  readonly label = input('Export');
  /** The formats that the host writes, where it doesn't write all of them. */
  readonly only = input<() => readonly string[]>();
  /** What the host can't write of this design, in a sentence. */
  readonly lacks = input<() => string>();
  /** The design has unsaved changes. */
  readonly dirty = input(false);
  readonly previewPdf = input<PreviewPdf | null>(null);
  /** What is on the pages. Asked only while the menu is open: a large one takes a moment to read. */
  readonly pages = input<ExportSubject['pages']>(() => []);
  readonly export = output<ExportRequest>();

  readonly #document = inject(DesignStore).document;
  readonly #design = computed(() => this.#document()?.id);
  readonly #injector = inject(Injector);
  private readonly button = viewChild.required<ElementRef<HTMLElement>>('button');
  private readonly box = viewChild<ElementRef<HTMLElement>>('box');

  protected readonly open = inject(ExportRun).isAsked;
  protected readonly groups = computed(() => formatsOn(this));
  protected readonly choices = new ExportChoices({
    design: this.#design,
    size: computed(() => this.size()!),
    unit: computed(() => unitOf(this.#document())),
    formats: computed(() => this.groups().flatMap(({ types }) => types)),
    browserRasterPdf: this.browserRasterPdf,
    pictureWidths: preference(PICTURE_WIDTHS),
    pages: () => this.pages()(),
  });
  protected readonly showPreview = computed(
    () => this.choices.format() === 'pdf' && !this.browserRasterPdf() && this.previewPdf() !== null,
  );
  protected readonly pagesNote = computed(() => adviceAt('pages', this.choices)[0]?.sentence ?? '');
  protected readonly warnings = computed(() => adviceAt('button', this.choices));
  /** What a page of another size is told from this one by. */
  readonly #sheet = computed(() => {
    const { width, height, inches } = this.size() ?? {};
    return [this.#design(), width, height, inches?.width, inches?.height].join();
  });
  protected readonly live = new LivePreview(this.#sheet, () => {
    // Another document is another sheet, whatever the options say.
    if (!this.open() || !this.#document() || !this.size()) return null;
    const draw = this.previewPdf();
    return draw && this.showPreview() ? { draw, options: previewOf(this.choices) } : null;
  });

  protected readonly whereto = computed(() => {
    if (this.browserRasterPdf()) return 'It goes where your browser keeps downloads.';
    return this.dirty() ? 'Your changes are saved first.' : 'You choose where the file goes.';
  });

  constructor() {
    closeWhenClickedAway(this.open, () => this.open.set(false));
    const chosen = (): HTMLElement | null | undefined =>
      this.box()?.nativeElement.querySelector<HTMLElement>('[aria-checked=true]');
    effect(() => {
      if (!this.open()) return;
      shareHost?.makeReady();
      afterNextRender(() => chosen()?.focus({ preventScroll: true }), { injector: this.#injector });
    });
  }

  /** The keyboard goes on from the button. */
  protected close(): void {
    this.open.set(false);
    this.button().nativeElement.focus({ preventScroll: true });
  }

  protected go(): void {
    if (this.choices.pagesProblem()) return;
    this.open.set(false);
    this.export.emit(this.choices.request());
  }
}
