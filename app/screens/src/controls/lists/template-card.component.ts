import {
  Component,
  InjectionToken,
  computed,
  inject,
  input,
  output,
  signal,
  type Signal,
} from '@angular/core';
import { Icon } from '../icons/icon.component.ts';
import { withoutPage, type Look } from './without-page.ts';

/** What a card shows of a template. */
export interface TemplateCard {
  id: string;
  name: string;
  /** The address of its picture. */
  thumbnail: string;
  /** "mine" for the person's own. */
  group: string;
  /** The card plays the template in a preview; others add it. */
  plays?: boolean;
  note?: string;
  /** A link to a short video of it being made. */
  tutorial?: string;
  /** Such as "9:16"; a square without. */
  aspectRatio?: string;
}

/** What the cards of a screen need of their template library. */
export interface TemplateLibrary {
  /** The templates whose picture would not load since the window opened. */
  readonly broken: Signal<ReadonlySet<string>>;
  /** The template that is being put on the page. */
  readonly adding: Signal<string | null>;
  markBroken(id: string): void;
  /** The kind of a drag that takes a card along; without one the cards can't be dragged. */
  readonly dragKind?: string;
  /** Only where people keep templates of their own. It reports its failures itself. */
  readonly mine?: {
    has(card: TemplateCard): boolean;
    toggle(card: TemplateCard): unknown;
    rename(card: TemplateCard): unknown;
    remove(card: TemplateCard): unknown;
  };
}

/** Each screen with template cards provides its library under this key. */
export const TEMPLATE_LIBRARY = new InjectionToken<TemplateLibrary>('TEMPLATE_LIBRARY');

/** The card of a template: a button, with smaller ones over it that act alone. What a press does is the screen's business. */
@Component({
  selector: 'pellu-template-card',
  imports: [Icon],
  templateUrl: './template-card.component.html',
  styleUrl: './template-card.component.css',
  host: {
    '[attr.data-template]': 'card().id',
    '[class.busy]': 'busy()',
    '[style.aspect-ratio]': 'shape()',
  },
})
export class TemplateCardView {
  readonly card = input.required<TemplateCard>();
  /** Off where the arrow keys lead to the card. Its smaller buttons come after it. */
  readonly tabStop = input(true);
  readonly pick = output<TemplateCard>();

  protected readonly library = inject(TEMPLATE_LIBRARY);
  protected readonly tabIndex = computed(() => (this.tabStop() ? 0 : -1));
  protected readonly look = signal<Look | null>(null);
  /** The delete control asks "Delete?". */
  protected readonly sure = signal(false);
  protected readonly busy = computed(() => this.library.adding() === this.card().id);
  protected readonly shape = computed(() => (this.card().aspectRatio ?? '1:1').replace(':', ' / '));

  /** The picture that takes the thumbnail's place loads too, and is not examined again. A moment of a video has no page. */
  protected async sense(event: Event): Promise<void> {
    if (!this.look() && !this.card().plays)
      this.look.set(await withoutPage(event.target as HTMLImageElement));
  }

  protected lift({ dataTransfer }: DragEvent): void {
    const { id, name, group } = this.card();
    if (this.library.dragKind)
      dataTransfer?.setData(this.library.dragKind, JSON.stringify({ id, name, group }));
  }

  protected watch(link: string): void {
    if (/^https?:/i.test(link)) window.open(link, '_blank', 'noopener');
  }

  protected askDelete(): void {
    if (this.sure()) this.library.mine?.remove(this.card());
    this.sure.update((sure) => !sure);
  }
}
