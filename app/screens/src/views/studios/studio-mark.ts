import { Directive, effect, ElementRef, inject, input } from '@angular/core';
import type { StudioKind } from '@vantelle/design-format';

/** `[pelluStudioMark]="[kind, 'saved']"` names a control for whoever drives the studio from outside: `data-video-saved`. */
@Directive({ selector: '[pelluStudioMark]' })
export class StudioMark {
  readonly pelluStudioMark = input.required<readonly [kind: StudioKind, name: string]>();

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    effect(() => nativeElement.setAttribute(`data-${this.pelluStudioMark().join('-')}`, ''));
  }
}
