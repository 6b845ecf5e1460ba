import {
  afterNextRender,
  booleanAttribute,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
} from '@angular/core';

const BAND = { top: 4, bottom: 8 };

/**
 * Keeps a search bar or header in view while its panel scrolls, right under the sticky strip that the selector
 * names. Wider by a band above and below, without moving the layout, so that rows vanish beneath it. Whoever types in
 * it sees what was found from its beginning.
 */
@Directive({
  selector: '[pelluStickUnder]',
  host: { '[class.stick-under]': '!pelluStickOff()', '(input)': 'showFirst()' },
})
export class StickUnder {
  readonly pelluStickUnder = input('');
  /** Not stuck: for a list inside another scrolling panel. */
  readonly pelluStickOff = input(false, { transform: booleanAttribute });
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    const gone = inject(DestroyRef);
    afterNextRender(() => {
      if (this.pelluStickOff()) return;
      const marginTop = this.addBand();
      const strip = this.findStrip();
      this.element.style.top = `${-BAND.top}px`;
      if (!strip) return;
      const sizes = new ResizeObserver(() => this.place(strip, marginTop));
      sizes.observe(strip);
      this.place(strip, marginTop);
      gone.onDestroy(() => sizes.disconnect());
    });
  }

  /** Scrolls back to where the bar stands by itself. */
  protected showFirst(): void {
    const { element } = this;
    let panel = element.parentElement;
    while (panel && !panel.scrollTop) panel = panel.parentElement;
    if (!panel) return;
    const top = (): number => element.getBoundingClientRect().top;
    const stuck = top();
    element.style.position = 'static';
    const hidden = stuck - top();
    element.style.position = '';
    if (hidden > 0) panel.scrollTop -= hidden;
  }

  private addBand(): number {
    const { style } = this.element;
    const now = getComputedStyle(this.element);
    const marginTop = parseFloat(now.marginTop) - BAND.top;
    style.paddingTop = `${parseFloat(now.paddingTop) + BAND.top}px`;
    style.paddingBottom = `${parseFloat(now.paddingBottom) + BAND.bottom}px`;
    style.marginBottom = `${parseFloat(now.marginBottom) - BAND.bottom}px`;
    style.marginTop = `${marginTop}px`;
    return marginTop;
  }

  private findStrip(): HTMLElement | null {
    const selector = this.pelluStickUnder();
    if (!selector) return null;
    for (let around = this.element.parentElement; around; around = around.parentElement) {
      const strip = around.querySelector<HTMLElement>(selector);
      if (strip && !strip.contains(this.element)) return strip;
    }
    return null;
  }

  private place(strip: HTMLElement, marginTop: number): void {
    const height = strip.offsetHeight;
    const top = height ? (parseFloat(getComputedStyle(strip).top) || 0) + height + marginTop : -BAND.top;
    this.element.style.top = `${top}px`;
  }
}
