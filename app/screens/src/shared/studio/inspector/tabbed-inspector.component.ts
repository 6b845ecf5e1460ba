import { Component, computed, effect, ElementRef, inject, input, output, viewChildren } from '@angular/core';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { LazyScreen } from '../../../controls/timing/lazy-screen.component.ts';
import { ChosenSections, type TabbedSection } from './tabbed-sections.ts';

const STEPS: Readonly<Record<string, (at: number, count: number) => number>> = {
  ArrowDown: (at, count) => (at + 1) % count,
  ArrowRight: (at, count) => (at + 1) % count,
  ArrowUp: (at, count) => (at - 1 + count) % count,
  ArrowLeft: (at, count) => (at - 1 + count) % count,
  Home: () => 0,
  End: (_at, count) => count - 1,
};

/**
 * What can be changed about the thing that is chosen: one section at a time, with a rail of all of them at the window's
 * edge. `<pellu-tabbed-inspector name="video" heading="Text" [sections]="sections()" />`
 */
@Component({
  selector: 'pellu-tabbed-inspector',
  imports: [Icon, LazyScreen],
  templateUrl: './tabbed-inspector.component.html',
  styleUrl: './tabbed-inspector.component.css',
})
export class TabbedInspector {
  /** Names the inspector: each remembers its own section. */
  readonly name = input.required<string>();
  /** What is chosen, in a word or two. */
  readonly heading = input.required<string>();
  readonly sections = input.required<readonly TabbedSection[]>();
  /** Only the rail shows; choosing a section asks for the rest. */
  readonly folded = input(false);
  readonly unfolded = output();

  readonly #chosen = inject(ChosenSections);
  protected readonly buttons = viewChildren<string, ElementRef<HTMLElement>>('tab', { read: ElementRef });
  protected readonly active = computed(() => {
    const wanted = this.#chosen.of(this.name());
    return this.sections().find(({ key }) => key === wanted) ?? this.sections()[0];
  });

  constructor() {
    effect(() => {
      const at = this.sections().indexOf(this.active()!);
      this.buttons()[at]?.nativeElement.scrollIntoView({ block: 'nearest' });
    });
  }

  protected choose({ key }: TabbedSection): void {
    this.#chosen.choose(this.name(), key);
    if (this.folded()) this.unfolded.emit();
  }

  protected readonly isChanged = ({ isChanged, summary }: TabbedSection): boolean =>
    isChanged ?? Boolean(summary);

  protected tipOf({ title, summary }: TabbedSection): string {
    return summary ? `${title} — ${summary}` : title;
  }

  protected step(event: KeyboardEvent, at: number): void {
    const to = STEPS[event.key]?.(at, this.sections().length);
    if (to === undefined) return;
    event.preventDefault();
    this.choose(this.sections()[to]!);
    this.buttons()[to]!.nativeElement.focus();
  }
}
