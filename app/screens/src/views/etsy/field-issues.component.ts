import {
  afterNextRender,
  afterRenderEffect,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
} from '@angular/core';
import { Checklist } from './checklist.ts';

const TYPED_OR_CHOSEN = 'input:not([type=checkbox], [type=radio]), select, .drop-down, textarea';
let made = 0;

/** What Etsy would say of the fields before it, which are described by it. */
@Component({
  selector: 'pellu-field-issues',
  template: `
    @for (issue of issues(); track $index) {
      <small [class.muted]="issue.blocks === null">{{ issue.message }}</small>
    }
  `,
  styles: `
    :host {
      display: grid;
      color: var(--warning-ink);
    }

    :host:empty {
      display: none;
    }
  `,
})
export class FieldIssues {
  readonly fields = input.required<readonly string[]>();
  readonly #checklist = inject(Checklist);
  protected readonly issues = computed(() => this.#checklist.of(this.fields()));
  readonly #host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    this.#host.id = `etsy-issues-${++made}`;
    const leave = (): void => this.#checklist.leave(this.fields());
    // New words move what stands below them, and never from under a press.
    const leaveAfterPress = (): void => {
      if (!document.documentElement.matches(':active')) leave();
      else window.addEventListener('pointerup', () => setTimeout(leave), { once: true });
    };
    const isAbout = (place: EventTarget | null): boolean =>
      this.#parts().some((part) => part.contains(place as Node | null));
    afterNextRender(() =>
      this.#host.parentElement?.addEventListener('focusout', ({ target, relatedTarget }) => {
        if (isAbout(target) && !isAbout(relatedTarget)) leaveAfterPress();
      }),
    );
    inject(DestroyRef).onDestroy(leave);
    afterRenderEffect(() => {
      const about = this.issues().length ? this.#host.id : null;
      for (const field of this.#described()) {
        if (about) field.setAttribute('aria-describedby', about);
        else field.removeAttribute('aria-describedby');
      }
    });
  }

  #described(): Element[] {
    return this.#parts().flatMap((part) => [...part.querySelectorAll(TYPED_OR_CHOSEN)]);
  }

  /** All that stands between the last words about fields and these. */
  #parts(): Element[] {
    const parts: Element[] = [];
    let part = this.#host.previousElementSibling;
    for (; part && part.tagName !== this.#host.tagName; part = part.previousElementSibling) parts.push(part);
    return parts;
  }
}
