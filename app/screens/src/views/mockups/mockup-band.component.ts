/*
 * Draws the given mockups as small pictures and places each so that the middle of its print lies
 * at a fixed point of the band. An effect draws them anew when the mockups, the design or the
 * colour change, and the old pictures stay until all the new ones are there. The colours at the
 * pictures' edges make the ground behind them.
 */
import { Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';
import { MockupDrawer } from './mockup-drawer.ts';
import { edgeColour, fit, loadPicture } from './pictures.ts';
import { printBox } from './print-box.ts';

/** The band's height, and the room in it for a print, in pixels. */
const HEIGHT = 208;
const PRINT = { width: 260, height: 168 };

interface Drawn {
  mockup: ListedMockup;
  url: string;
  ground: string;
}

/** How large a picture is, so that its whole print is in sight, and how far the print's middle lies from its corner. */
function placeOf({ mockup }: Drawn): { width: number; top: number; middle: number } {
  const box = printBox(mockup);
  const aspect = mockup.width / mockup.height;
  // The print box is in shares of the picture. With a box 0.4 wide and 0.5 high in a square
  // picture, the height allows 168 / 0.5 = 336 and the width 260 / 0.4 = 650, so 336 is taken.
  const fitting = Math.min(PRINT.height / box.height, PRINT.width / box.width / aspect);
  const height = Math.max(HEIGHT, fitting);
  // Brings the print's middle to the band's. At a height of 336 and a middle of 0.55 this is 104 -
  // 184.8 = -80.8; the limits of -128 and 0 below keep the picture from leaving a gap at the top
  // or bottom.
  const top = HEIGHT / 2 - (box.top + box.height / 2) * height;
  const width = height * aspect;
  return {
    width,
    top: Math.min(0, Math.max(HEIGHT - height, top)),
    middle: (box.left + box.width / 2) * width,
  };
}

/** Two products that wear the design, on one soft ground. What stands between them is the owner's. */
@Component({
  selector: 'pellu-mockup-band',
  template: `
    @for (one of shown(); track $index) {
      <img
        alt=""
        draggable="false"
        [src]="one.url"
        [style.width.px]="one.width"
        [style.top.px]="one.top"
        [style.--middle.px]="one.middle"
      />
    }
    <ng-content />
  `,
  styles: `
    :host {
      position: relative;
      display: grid;
      place-items: center;
      overflow: hidden;
      height: 208px;
      border-radius: var(--radius-large);
      background: light-dark(#d8cdc0, #3a342d);
    }
    /* Each in the middle of its side, and lost in the ground towards the other. */
    img {
      position: absolute;
      left: calc(25% - 83px - var(--middle));
      mask-image: linear-gradient(90deg, transparent, #000 22%, #000 78%, transparent);
    }
    img + img {
      left: calc(75% + 83px - var(--middle));
    }
  `,
  host: { '[style.background]': 'ground()' },
})
export class MockupBand {
  readonly mockups = input.required<readonly ListedMockup[]>();
  readonly #drawer = inject(MockupDrawer);
  readonly #drawn = signal<readonly Drawn[]>([]);
  protected readonly shown = computed(() => this.#drawn().map((one) => ({ ...one, ...placeOf(one) })));
  protected readonly ground = computed(() => {
    // A single mockup gives its colour to both sides.
    const [first, second = first] = this.#drawn();
    return first ? `linear-gradient(90deg, ${first.ground} 25%, ${second!.ground} 75%)` : null;
  });

  constructor() {
    effect(() => {
      const mockups = this.mockups();
      const version = this.#drawer.version();
      // Drawing reads signals of its own, which must not start this effect again; the two read
      // above are enough.
      untracked(() => Promise.all(mockups.map((mockup) => this.#draw(mockup)))).then(
        (drawn) => {
          // Something else may be to be seen by now.
          if (version === this.#drawer.version() && mockups === this.mockups())
            this.#drawn.set(drawn.filter(({ url }) => url));
        },
        () => {},
      );
    });
  }

  /**
   * Urgent, so it goes before tiles that wait. An empty address means that the design or colour
   * changed meanwhile: there is nothing to load, and the effect leaves it out.
   */
  async #draw(mockup: ListedMockup): Promise<Drawn> {
    const url = await this.#drawer.tile(mockup, true);
    if (!url) return { mockup, url, ground: '' };
    const picture = await loadPicture(url);
    const size = { width: picture.naturalWidth, height: picture.naturalHeight };
    return { mockup, url, ground: edgeColour(fit(picture, size, 64)) };
  }
}
