import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ChipRow } from './chip-row.ts';
import { EdgeScroll } from './edge-scroll.ts';

@Component({
  selector: 'pellu-strips',
  imports: [ChipRow, EdgeScroll],
  template: `
    <section>
      <div pelluEdgeScroll class="strip"><p></p></div>
    </section>
    <section>
      <div pelluEdgeScroll="fade" class="strip"><p></p></div>
    </section>
    <section>
      <div pelluChipRow class="strip"><p></p></div>
    </section>
    <section>
      <div pelluEdgeScroll="cards" class="strip cards">
        @for (card of [1, 2, 3, 4, 5, 6, 7, 8]; track card) {
          <p></p>
        }
      </div>
    </section>
  `,
  styles: `
    .strip {
      width: 400px;
      overflow-x: auto;
    }
    p {
      width: 1000px;
      height: 40px;
    }
    .cards {
      display: flex;
      gap: 10px;
    }
    .cards p {
      flex: none;
      width: 120px;
    }
  `,
})
class Strips {}

const show = async (): Promise<HTMLElement[]> => {
  const fixture = TestBed.createComponent(Strips);
  await fixture.whenStable();
  return [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('.strip')];
};

const ends = (strip: HTMLElement): string =>
  ['data-more-start', 'data-more-end'].filter((name) => strip.hasAttribute(name)).join(' ');

test('fades and arrows show where there is more, and an arrow scrolls most of the width', async () => {
  const [strip, faded] = await show();
  const arrows = [...strip!.parentElement!.querySelectorAll<HTMLElement>('.edge-arrow')];
  const shown = (): string[] =>
    arrows.filter((arrow) => !arrow.hidden).map((arrow) => arrow.dataset['edge']!);
  await vi.waitFor(() => expect([ends(strip!), shown()]).toEqual(['data-more-end', ['next']]));
  expect([ends(faded!), faded!.parentElement!.querySelector('.edge-arrow')]).toEqual(['data-more-end', null]);

  await userEvent.click(arrows[1]!);
  await vi.waitFor(() => expect(strip!.scrollLeft).toBe(320));
  expect([ends(strip!), shown()]).toEqual(['data-more-start data-more-end', ['prev', 'next']]);

  strip!.querySelector('p')!.style.width = '402px';
  strip!.append(document.createComment(''));
  await vi.waitFor(() => expect([ends(strip!), shown()]).toEqual(['', []]));
});

test('the arrows of a row of cards turn by whole cards', async () => {
  const strip = (await show())[3]!;
  const next = strip.parentElement!.querySelector<HTMLElement>('.next')!;
  await vi.waitFor(() => expect(next.hidden).toBe(false));
  await userEvent.click(next);
  await vi.waitFor(() => expect(strip.scrollLeft).toBe(390));
});

test('what the keyboard gets to shows whole', async () => {
  const strip = (await show())[1]!;
  const first = strip.firstElementChild as HTMLElement;
  first.tabIndex = 0;
  Object.assign(first.style, { flex: 'none', width: '250px' });
  const last = first.cloneNode() as HTMLElement;
  strip.style.display = 'flex';
  strip.append(last);
  first.focus();
  await userEvent.tab();
  expect(document.activeElement).toBe(last);
  expect(last.getBoundingClientRect().right).toBeLessThanOrEqual(strip.getBoundingClientRect().right);
});

test('the wheel scrolls a row of chips sideways, unless all of it shows', async () => {
  const row = (await show())[2]!;
  const wheel = (deltaX: number, deltaY: number): [left: number, taken: boolean] => {
    const turn = new WheelEvent('wheel', { deltaX, deltaY, bubbles: true, cancelable: true });
    row.dispatchEvent(turn);
    return [row.scrollLeft, turn.defaultPrevented];
  };
  expect(wheel(0, 50)).toEqual([50, true]);
  expect(wheel(-30, 10)).toEqual([20, true]);
  row.querySelector('p')!.style.width = '100px';
  expect(wheel(0, 50)).toEqual([0, false]);
});
