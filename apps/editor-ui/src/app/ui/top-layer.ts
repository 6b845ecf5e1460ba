import { afterNextRender, Directive, ElementRef, inject } from '@angular/core';

/**
 * Shows its element in the page's top layer while it exists: no panel's transform, clipping or stacking reaches it.
 * The element is placed in window coordinates (`position: fixed`); what was shown last lies on top.
 */
@Directive({ selector: '[pelluTopLayer]', host: { popover: 'manual' } })
export class TopLayer {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    afterNextRender({ write: () => this.raise() });
  }

  /** Puts the element above everything else in the top layer. */
  raise(): void {
    if (this.element.matches(':popover-open')) this.element.hidePopover();
    this.element.showPopover();
  }
}
