import { afterNextRender, DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';

const NEAR = '200px 0px';

/** Tells once, when its element first comes near the visible area: time to draw what a long list holds there. */
@Directive({ selector: '[pelluInView]' })
export class InView {
  readonly pelluInView = output();

  constructor() {
    const { nativeElement } = inject<ElementRef<Element>>(ElementRef);
    const gone = inject(DestroyRef);
    afterNextRender(() => {
      const watch = new IntersectionObserver(
        (entries) => {
          if (!entries.some((entry) => entry.isIntersecting)) return;
          watch.disconnect();
          this.pelluInView.emit();
        },
        // The first margin reaches beyond the window, the second beyond a scrolling panel.
        { rootMargin: NEAR, scrollMargin: NEAR },
      );
      watch.observe(nativeElement);
      gone.onDestroy(() => watch.disconnect());
    });
  }
}
