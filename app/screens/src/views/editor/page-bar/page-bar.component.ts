import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { pixelsShown } from '@vantelle/design-format';
import { DesignPages, DesignTabs, PageFit, type PageChoice } from '../open-designs/index.ts';
import { OpenPage } from '../page/open-page.ts';
import { GuideLines } from '../page/sheet/guides.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { ArrowKeys } from '../../../controls/keys-and-pointer/arrow-keys.ts';
import { closeWhenClickedAway } from '../../../controls/floating/click-away.ts';
import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { EscapeCloses } from '../../../controls/floating/escape-stack.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { Rulers } from '../board/index.ts';
import { PAGE_SHEET } from '../dialogs/page-sheet.ts';

const ZOOM_STEP = 1.25;

/** The pages of the open design, and the zoom at which the board shows them. */
@Component({
  selector: 'pellu-page-bar',
  imports: [ArrowKeys, EscapeCloses, Icon, ModelValue],
  templateUrl: './page-bar.component.html',
  styleUrl: './page-bar.component.css',
})
export class PageBar {
  protected readonly store = inject(DesignStore);
  protected readonly tabs = inject(DesignTabs);
  protected readonly pages = inject(DesignPages);
  protected readonly pageFit = inject(PageFit);
  protected readonly page = inject(OpenPage);
  protected readonly guideLines = inject(GuideLines);
  protected readonly rulers = inject(Rulers);
  protected readonly dialogs = inject(Dialogs);
  protected readonly pageSheet = PAGE_SHEET;
  protected readonly pageMenu = signal(false);
  protected readonly isFirst = computed(() => this.store.pageIndex() === 0);
  protected readonly isLast = computed(() => this.store.pageIndex() >= this.store.pageCount() - 1);
  protected readonly percent = computed(() => {
    const design = this.store.document();
    return `${Math.round((this.store.zoom() * 100) / pixelsShown(design ?? {}))}%`;
  });

  readonly #injector = inject(Injector);
  private readonly bin = viewChild.required<ElementRef<HTMLElement>>('bin');
  private readonly menu = viewChild<ElementRef<HTMLElement>>('menu');

  constructor() {
    closeWhenClickedAway(this.pageMenu, () => this.pageMenu.set(false));
  }

  protected go(step: number): void {
    this.tabs.turnPage(step);
  }

  protected toggleMenu({ detail }: MouseEvent): void {
    this.pageMenu.update((open) => !open);
    const isPointer = detail > 0;
    if (isPointer || !this.pageMenu()) return;
    const first = (): HTMLElement | null | undefined =>
      this.menu()?.nativeElement.querySelector<HTMLElement>('button:enabled');
    afterNextRender(() => first()?.focus(), { injector: this.#injector });
  }

  /** The keyboard goes on from the button. */
  protected closeMenu(): void {
    const holdsFocus = this.menu()?.nativeElement.contains(document.activeElement);
    this.pageMenu.set(false);
    if (holdsFocus) this.bin().nativeElement.focus();
  }

  protected delete(choice: PageChoice): void {
    this.closeMenu();
    void this.pages.deletePages(choice);
  }

  protected zoom(steps: number): void {
    this.store.setZoom(this.store.zoom() * ZOOM_STEP ** steps);
  }
}
