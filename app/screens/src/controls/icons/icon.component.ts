import { afterNextRender, Component, computed, DestroyRef, ElementRef, inject, input } from '@angular/core';
import { nameIconButton } from './icon-button-name.ts';
import { ICONS, type IconName } from './icons.ts';

/** A line icon in the text colour. */
@Component({
  selector: 'pellu-icon',
  template: `
    <svg viewBox="0 0 24 24" [attr.width]="size()" [attr.height]="size()" aria-hidden="true">
      <path [attr.d]="drawing()" />
    </svg>
  `,
  host: { '[attr.name]': 'name()' },
})
export class Icon {
  readonly name = input.required<IconName>();
  readonly size = input(16);
  protected readonly drawing = computed(() => ICONS[this.name()]);

  constructor() {
    const { nativeElement } = inject<ElementRef<Element>>(ElementRef);
    const gone = inject(DestroyRef);
    // Before a dialog shows: its first button gets the focus, and the tooltip takes the title.
    afterNextRender({ earlyRead: () => gone.onDestroy(nameIconButton(nativeElement)) });
  }
}
