import {
  afterNextRender,
  afterRenderEffect,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
} from '@angular/core';

/** Shows the whole name as a tooltip, but only while the name is cut short on screen. */
@Directive({ selector: '[pelluFullName]' })
export class FullNameTip {
  readonly pelluFullName = input.required<string>();
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    const gone = inject(DestroyRef);
    afterRenderEffect(() => {
      this.pelluFullName();
      requestAnimationFrame(() => this.check());
    });
    afterNextRender(() => {
      const sizes = new ResizeObserver(() => this.check());
      sizes.observe(this.host);
      if (this.text() !== this.host) sizes.observe(this.text());
      gone.onDestroy(() => sizes.disconnect());
    });
  }

  private text(): HTMLElement {
    return this.host.querySelector('[data-full-name-of]') ?? this.host.querySelector('span') ?? this.host;
  }

  private check(): void {
    const name = this.pelluFullName().trim();
    const text = this.text();
    if (!name || text.scrollWidth <= text.clientWidth + 1) this.host.removeAttribute('title');
    else if (this.host.title !== name) this.host.title = name;
  }
}
