import { Component, computed, DestroyRef, inject, input, signal, type OnInit } from '@angular/core';
import { ipcMessage, type LibraryRow } from '@vantelle/host-bridge';
import { DOCUMENT_KINDS, type ResolvedDocument, type StudioKind } from '@vantelle/design-format';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { DAY } from '../../controls/words-and-numbers/dates.ts';
import { EdgeScroll } from '../../controls/lists/edge-scroll.ts';
import { clamp } from '../../controls/words-and-numbers/rounding.ts';
import { showNewCovers } from './new-covers.ts';

/** A studio's work, as far as a recent design needs it. */
interface OpensDesigns {
  /** `restored`: the document holds changes that were never saved. */
  open(document: ResolvedDocument, restored: boolean): unknown;
}

const SHOWN = 24;
const FACE_HEIGHT = 150;

/** As wide as the design's shape asks, within reason. */
export const faceWidth = ({ width, height }: Pick<LibraryRow, 'width' | 'height'>): number =>
  Math.round(clamp(FACE_HEIGHT * (width && height ? width / height : 1), 84, 248));

/** When the design was made, such as "Mar 5, 2025"; empty when that isn't known. */
export const madeOn = ({ createdAt, importedAt }: Pick<LibraryRow, 'createdAt' | 'importedAt'>): string => {
  const time = new Date(createdAt || importedAt || NaN);
  return Number.isNaN(time.getTime()) ? '' : DAY.format(time);
};

/** The videos or collages made last, on their studio's start screen. A press opens one there. */
@Component({
  selector: 'pellu-recent-designs',
  imports: [EdgeScroll],
  template: `
    @if (designs().length) {
      <section [attr.aria-label]="heading()" [attr.data-recent]="kind()">
        <h2>{{ heading() }}</h2>
        <div>
          <div class="strip" pelluEdgeScroll>
            @for (design of designs(); track design.id) {
              <button
                type="button"
                [title]="'Open ' + design.name"
                [attr.data-id]="design.id"
                [disabled]="busy()"
                [style.width.px]="faceWidth(design)"
                (click)="open(design)"
              >
                <span class="face">
                  @if (design.cover) {
                    <img alt="" loading="lazy" draggable="false" [src]="design.cover" />
                  } @else {
                    {{ words().name }}
                  }
                </span>
                <bdi class="name">{{ design.name }}</bdi>
                @if (madeOn(design); as date) {
                  <span class="date">{{ date }}</span>
                }
              </button>
            }
          </div>
        </div>
        @if (trouble()) {
          <p class="note danger" role="alert">{{ trouble() }}</p>
        }
      </section>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }
    h2 {
      font-size: var(--type-large);
    }
    .strip {
      display: flex;
      gap: var(--space-3);
      /* Room for the ring round what has the focus. */
      margin: 0 -3px;
      padding: 3px;
    }
    button {
      display: grid;
      flex: none;
      grid-template-columns: minmax(0, 1fr);
      gap: 2px;
      align-content: start;
      border-radius: var(--radius);
    }
    .face {
      display: grid;
      place-items: center;
      height: 150px;
      margin-bottom: var(--space-1);
      overflow: hidden;
      border-radius: var(--radius);
      background: var(--well);
      /* Over the picture, which may leave some of the face free. */
      outline: 1px solid var(--line);
      outline-offset: -1px;
      color: var(--muted);
      transition: box-shadow var(--quick) var(--ease);
    }
    button:enabled:hover .face {
      outline-color: var(--edge);
      box-shadow: var(--shadow);
    }
    button:disabled img {
      opacity: 0.5;
    }
    img {
      width: 100%;
      height: 150px;
      object-fit: contain;
    }
    .name {
      overflow: hidden;
      font-weight: 500;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    .date {
      color: var(--muted);
      font-size: var(--type-small);
    }
  `,
})
export class RecentDesigns implements OnInit {
  readonly kind = input.required<StudioKind>();
  readonly work = input.required<OpensDesigns>();

  protected readonly designs = signal<readonly LibraryRow[]>([]);
  protected readonly busy = signal(false);
  protected readonly trouble = signal('');
  protected readonly words = computed(() => DOCUMENT_KINDS[this.kind()]);
  protected readonly heading = computed(() => `Your recent ${this.words().plural}`);
  protected readonly faceWidth = faceWidth;
  protected readonly madeOn = madeOn;
  private readonly host = inject(PLATFORM_BRIDGE);
  private readonly destroyed = inject(DestroyRef);

  constructor() {
    showNewCovers(this.designs);
  }

  ngOnInit(): void {
    const list = (): void => {
      const listed = this.host.listDesigns?.('', { limit: SHOWN, madeWith: this.kind() });
      // Without a list the start screen simply has no such strip.
      listed?.then((designs) => this.designs.set(designs)).catch(() => {});
    };
    const off = this.host.onDesignsChanged?.(list);
    if (off) this.destroyed.onDestroy(off);
    list();
  }

  protected async open({ id, name }: LibraryRow): Promise<void> {
    if (this.busy()) return;
    this.busy.set(true);
    this.trouble.set('');
    try {
      const restored = await this.host.offerRecovery?.(id).catch(() => null);
      const document = restored ?? (await this.host.loadDesign!(id));
      await this.work().open(document, !!restored);
    } catch (failure) {
      this.trouble.set(`Could not open “${name}”: ${ipcMessage(failure)}`);
    } finally {
      this.busy.set(false);
    }
  }
}
