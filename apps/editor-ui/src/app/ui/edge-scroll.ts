import { afterNextRender, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

const CHEVRONS = { prev: 'M15 5l-7 7 7 7', next: 'M9 5l7 7-7 7' };
const SVG = 'http://www.w3.org/2000/svg';

const drawArrow = (edge: 'prev' | 'next'): HTMLButtonElement => {
  const arrow = document.createElement('button');
  const drawing = document.createElementNS(SVG, 'svg');
  const chevron = document.createElementNS(SVG, 'path');
  chevron.setAttribute('d', CHEVRONS[edge]);
  drawing.setAttribute('viewBox', '0 0 24 24');
  drawing.append(chevron);
  arrow.append(drawing);
  arrow.type = 'button';
  arrow.tabIndex = -1;
  arrow.ariaHidden = 'true';
  arrow.title = edge === 'prev' ? 'Earlier' : 'Later';
  arrow.className = `edge-arrow ${edge}`;
  arrow.dataset['edge'] = edge;
  arrow.hidden = true;
  return arrow;
};

/**
 * A strip that scrolls sideways without a scroll bar: its ends fade while there is more to see, and arrows lie over
 * them (none with `pelluEdgeScroll="fade"`). Keyboard and wheel scroll it as ever, so the arrows are for the pointer.
 */
@Directive({ selector: '[pelluEdgeScroll]', host: { class: 'edge-scroll' } })
export class EdgeScroll {
  readonly pelluEdgeScroll = input('');
  private readonly strip = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private arrows: HTMLButtonElement[] = [];

  constructor() {
    const gone = inject(DestroyRef);
    afterNextRender(() => {
      if (this.pelluEdgeScroll() !== 'fade') this.addArrows();
      const measure = (): void => this.measure();
      const sizes = new ResizeObserver(measure);
      const children = new MutationObserver(measure);
      sizes.observe(this.strip);
      children.observe(this.strip, { childList: true });
      this.strip.addEventListener('scroll', measure, { passive: true });
      const first = requestAnimationFrame(measure);
      gone.onDestroy(() => {
        cancelAnimationFrame(first);
        sizes.disconnect();
        children.disconnect();
        for (const arrow of this.arrows) arrow.remove();
      });
    });
  }

  private addArrows(): void {
    const parent = this.strip.parentElement;
    if (parent && getComputedStyle(parent).position === 'static') parent.style.position = 'relative';
    this.arrows = [drawArrow('prev'), drawArrow('next')];
    this.strip.after(...this.arrows);
    this.arrows.forEach((arrow, index) =>
      arrow.addEventListener('click', (event) => {
        event.preventDefault();
        event.stopPropagation();
        this.scroll(index === 0 ? -1 : 1);
      }),
    );
  }

  private scroll(direction: 1 | -1): void {
    const calm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    const left = direction * Math.max(120, 0.8 * this.strip.clientWidth);
    this.strip.scrollBy({ left, behavior: calm ? 'instant' : 'smooth' });
  }

  private measure(): void {
    const { strip } = this;
    const hidden = strip.scrollWidth - strip.clientWidth;
    const more = [hidden > 2 && strip.scrollLeft > 2, hidden > 2 && strip.scrollLeft < hidden - 2];
    strip.toggleAttribute('data-more-start', more[0]);
    strip.toggleAttribute('data-more-end', more[1]);
    this.arrows.forEach((arrow, index) => {
      arrow.hidden = !more[index];
      arrow.style.top = `${strip.offsetTop + strip.offsetHeight / 2 - 16}px`;
      arrow.style.left = `${strip.offsetLeft + (index === 0 ? 4 : strip.offsetWidth - 36)}px`;
    });
  }
}
