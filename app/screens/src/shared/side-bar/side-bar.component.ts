import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  model,
  output,
  signal,
  type Type,
} from '@angular/core';
import { preference } from '../../services/preferences/preferences.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import type { IconName } from '../../controls/icons/icons.ts';
import { LazyScreen } from '../../controls/timing/lazy-screen.component.ts';
import { LevelBack } from '../../controls/panels/level-back.component.ts';
import { KeepsPlace } from './keeps-place.ts';
import { PanelHead } from '../../controls/panels/panel-head.ts';
import { clamp } from '../../controls/words-and-numbers/rounding.ts';
import { SIDE_BAR_WIDTH, WIDTH_LIMITS } from './side-bar-width.ts';

const KEY_STEP = 16;

/** A panel of a side bar, and its button in the rail. */
export interface SidePanel {
  tab: string;
  icon: IconName;
  label: string;
  /** Stands at the foot of the rail. */
  atFoot?: boolean;
  /** Brings its own frame, without a head and a width of the side bar's. */
  bare?: boolean;
  load(): Promise<Type<unknown>>;
}

/** Something that takes the place of the open panel for a while, with a head of its own. */
export interface SideGuest {
  label: string;
  load(): Promise<Type<unknown>>;
}

/** A rail with a button for each panel, and the panel that is open beside it. */
@Component({
  selector: 'pellu-side-bar',
  imports: [Icon, KeepsPlace, LazyScreen, LevelBack],
  providers: [PanelHead],
  templateUrl: './side-bar.component.html',
  styleUrl: './side-bar.component.css',
})
export class SideBar {
  readonly panels = input.required<readonly SidePanel[]>();
  /** What the panels are for, in a few words. */
  readonly name = input.required<string>();
  /** The tab of the open panel. */
  readonly open = model<string | null>(null);
  readonly guest = input<SideGuest | null>(null);
  /** The person wants a panel in place of the guest. */
  readonly guestLeft = output();
  readonly #width = preference(SIDE_BAR_WIDTH);
  readonly #dragging = signal<number | null>(null);
  protected readonly head = inject(PanelHead);
  protected readonly limits = WIDTH_LIMITS;
  /** How far each panel was scrolled. */
  protected readonly places = new Map<string, number>();

  protected readonly rail = computed(() =>
    [this.panels().filter(({ atFoot }) => !atFoot), this.panels().filter(({ atFoot }) => atFoot)].filter(
      (group) => group.length > 0,
    ),
  );
  /** A tab that isn't among the panels shows nothing until it is chosen anew. */
  protected readonly panel = computed(() =>
    this.guest() ? undefined : this.panels().find(({ tab }) => tab === this.open()),
  );
  protected readonly width = computed(() => this.#dragging() ?? this.#width());

  constructor() {
    this.#watchLevels();
  }

  /** The button of the open panel closes it, unless a guest covered it. */
  protected choose({ tab }: SidePanel): void {
    const isCovered = this.guest() !== null;
    this.open.update((open) => (open === tab && !isCovered ? null : tab));
    if (isCovered) this.guestLeft.emit();
  }

  /** Whether a level shows depends on the page, which no signal tells of. */
  #watchLevels(): void {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let isTold = false;
    const look = new MutationObserver(() => {
      if (isTold) return;
      isTold = true;
      queueMicrotask(() => {
        isTold = false;
        this.head.seen.update((seen) => seen + 1);
      });
    });
    afterNextRender(() =>
      look.observe(host, {
        childList: true,
        subtree: true,
        attributes: true,
        attributeFilter: ['hidden', 'class', 'style'],
      }),
    );
    inject(DestroyRef).onDestroy(() => look.disconnect());
  }

  protected startDrag(press: PointerEvent): void {
    press.preventDefault();
    const divider = press.currentTarget as HTMLElement;
    const left = divider.getBoundingClientRect().right - this.width();
    divider.setPointerCapture(press.pointerId);
    const over = new AbortController();
    const listen = (
      type: 'pointermove' | 'pointerup' | 'pointercancel',
      hear: (event: PointerEvent) => void,
    ) => divider.addEventListener(type, hear, { signal: over.signal });
    const end = (): void => {
      over.abort();
      const width = this.#dragging();
      this.#dragging.set(null);
      if (width !== null) this.#width.set(width);
    };
    listen('pointermove', ({ clientX }) => this.#dragging.set(this.#within(clientX - left)));
    listen('pointerup', end);
    listen('pointercancel', end);
  }

  protected nudge(event: KeyboardEvent): void {
    const step = { ArrowLeft: -KEY_STEP, ArrowRight: KEY_STEP }[event.key];
    if (!step) return;
    event.preventDefault();
    this.#width.set(this.#within(this.width() + step));
  }

  #within(width: number): number {
    return clamp(width, this.limits.least, this.limits.most);
  }
}
