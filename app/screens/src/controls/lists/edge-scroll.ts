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

interface Look {
  /** Whether there is more to see at the start, and at the end. */
  more: [boolean, boolean];
  top: number;
  lefts: [number, number];
}

/** The strips of the window. They get their sizes together: one after the other, each would have the page laid out anew. */
const strips = new Map<Element, EdgeScroll>();
const sizes = new ResizeObserver((changes) => {
  const looks = changes.flatMap(({ target }) => {
    const strip = strips.get(target);
    return strip ? [{ strip, look: strip.read() }] : [];
  });
  for (const { strip, look } of looks) strip.show(look);
});

/**
 * A strip that scrolls sideways without a scroll bar: an end fades while there is more to see there, and arrows lie
 * over it (none with `pelluEdgeScroll="fade"`; with `"cards"` they turn by whole ones). Keyboard and wheel scroll it as
 * ever, so the arrows are for the pointer.
 */
@Directive({
  selector: '[pelluEdgeScroll]',
  host: { class: 'edge-scroll', '(focusin)': 'reveal($event)' },
})
export class EdgeScroll {
  readonly pelluEdgeScroll = input('');
  private readonly strip = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private arrows: HTMLButtonElement[] = [];

  constructor() {
    const gone = inject(DestroyRef);
    const listen = (): void => {
      const measure = (): void => this.show(this.read());
      const children = new MutationObserver(measure);
      strips.set(this.strip, this);
      sizes.observe(this.strip);
      children.observe(this.strip, { childList: true });
      this.strip.addEventListener('scroll', measure, { passive: true });
      const first = requestAnimationFrame(measure);
      gone.onDestroy(() => {
        cancelAnimationFrame(first);
        strips.delete(this.strip);
        sizes.unobserve(this.strip);
        children.disconnect();
        for (const arrow of this.arrows) arrow.remove();
      });
    };
    afterNextRender({
      earlyRead: () => {
        const parent = this.strip.parentElement;
        return parent && getComputedStyle(parent).position === 'static' ? parent : null;
      },
      write: (unplaced) => {
        if (this.pelluEdgeScroll() !== 'fade') this.addArrows(unplaced);
        listen();
      },
    });
  }

  private addArrows(unplaced: HTMLElement | null): void {
    if (unplaced) unplaced.style.position = 'relative';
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

  /** A browser leaves what the keyboard gets to where it is as soon as a small part of it shows. */
  protected reveal({ target }: FocusEvent): void {
    const part = target as Element;
    if (part.matches(':focus-visible')) part.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  private scroll(direction: 1 | -1): void {
    const calm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    const { clientWidth } = this.strip;
    const length = this.pelluEdgeScroll() === 'cards' ? this.wholeCards() : Math.max(120, 0.8 * clientWidth);
    this.strip.scrollBy({ left: direction * length, behavior: calm ? 'instant' : 'smooth' });
  }

  /** The length of as many cards as are in view; all are as wide as the first. */
  private wholeCards(): number {
    const step =
      this.strip.firstElementChild!.clientWidth + (parseFloat(getComputedStyle(this.strip).columnGap) || 0);
    return step * Math.max(1, Math.floor((this.strip.clientWidth + 1) / step));
  }

  read(): Look {
    const { scrollWidth, clientWidth, scrollLeft, offsetTop, offsetHeight, offsetLeft, offsetWidth } =
      this.strip;
    const hidden = scrollWidth - clientWidth;
    return {
      more: [hidden > 2 && scrollLeft > 2, hidden > 2 && scrollLeft < hidden - 2],
      top: offsetTop + offsetHeight / 2 - 16,
      lefts: [offsetLeft + 4, offsetLeft + offsetWidth - 36],
    };
  }

  show({ more, top, lefts }: Look): void {
    this.strip.toggleAttribute('data-more-start', more[0]);
    this.strip.toggleAttribute('data-more-end', more[1]);
    this.arrows.forEach((arrow, index) => {
      if (arrow.hidden === more[index]) arrow.hidden = !more[index];
      arrow.style.top = `${top}px`;
      arrow.style.left = `${lefts[index]}px`;
    });
  }
}
