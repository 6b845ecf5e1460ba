import { booleanAttribute, Component, computed, inject, input, output, signal } from '@angular/core';
import { DesignTabs } from '../../open-designs/index.ts';
import { shareHost } from '../../../../services/host/share-host.ts';
import { OpenPage } from '../../page/open-page.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { ArrowKeys } from '../../../../controls/keys-and-pointer/arrow-keys.ts';
import { counted } from '../../../../controls/words-and-numbers/counted.ts';
import { arrow } from '../../../../controls/keys-and-pointer/gestures.ts';
import { PageThumbnails } from './page-thumbnails.ts';

/**
 * A picture of every page of the open design; a click on one leads there. Arrow keys go from page to page. Dragging one, or
 * an arrow key with Alt, gives the page another place.
 */
@Component({
  selector: 'pellu-pages',
  imports: [ArrowKeys],
  providers: [PageThumbnails],
  templateUrl: './pages-panel.component.html',
  styleUrl: './pages-panel.component.css',
})
export class PagesPanel {
  /** Several pictures side by side. */
  readonly wide = input(false, { transform: booleanAttribute });
  /** The page that was clicked is on its way. */
  readonly went = output();

  protected readonly store = inject(DesignStore);
  protected readonly pictures = inject(PageThumbnails).shown;
  protected readonly counted = counted;
  protected readonly pages = computed(() => this.store.document()?.pages ?? []);
  protected readonly ratio = computed(() => {
    const { width = 3, height = 4 } = this.store.document() ?? {};
    return `${width} / ${height}`;
  });
  /** Whoever fills in a shared design leaves its pages in order. */
  protected readonly canMove = !shareHost;
  /** The page that is being dragged, and the one whose place it would take. */
  protected readonly dragged = signal<number | null>(null);
  readonly #target = signal<number | null>(null);
  readonly #tabs = inject(DesignTabs);
  readonly #page = inject(OpenPage);

  protected go(index: number): void {
    this.#tabs.goToPage(index);
    this.went.emit();
  }

  protected sideOf(index: number): 'before' | 'after' | null {
    const from = this.dragged();
    if (from === null || from === index || this.#target() !== index) return null;
    return from > index ? 'before' : 'after';
  }

  protected over(event: DragEvent, index: number): void {
    if (this.dragged() === null) return;
    event.preventDefault();
    this.#target.set(index);
  }

  protected drop(event: DragEvent, index: number): void {
    const from = this.dragged();
    if (from === null) return;
    event.preventDefault();
    this.dragged.set(null);
    this.#page.changeDesign((store) => store.movePage(from, index));
  }

  protected key(event: KeyboardEvent, index: number): void {
    const to = event.altKey && arrow(event);
    if (!to || !this.canMove) return;
    event.preventDefault();
    event.stopPropagation();
    const next = index + (to.x - to.y);
    const button = (event.currentTarget as Element).parentElement!.children[next];
    if (!(button instanceof HTMLElement)) return;
    this.#page.changeDesign((store) => store.movePage(index, next));
    button.focus();
  }
}
