/*
 * Lists the files a sell pack will hold, by name, before anything is written. The design's title
 * gives the beginning of the names and its size decides between files for print and files for
 * screens. Both are read through signals, so the list follows a new title or size.
 */
import { Component, computed, inject, input } from '@angular/core';
import { fullDpi } from '@vantelle/design-format';
import { fileNameOf } from '@vantelle/design-format/files/file-names';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { SellOnEtsy } from '../../etsy/sell-on-etsy.component.ts';
import type { ExportChoices } from '../export-choices.ts';

/**
 * The resolution is part of the picture's name: at 300 the ending is `-300dpi.png`.
 */
const ofPrints = (dpi: number) => [
  { ending: '-print.pdf', what: 'for a print shop: bleed on every side, trim marks outside it' },
  { ending: '-home.pdf', what: 'for a buyer’s own printer: no bleed, no marks' },
  { ending: `-${dpi}dpi.png`, what: 'the full-resolution picture' },
];
/**
 * For a design without a size in inches, where bleed, trim marks and a resolution would have
 * nothing to go by.
 */
const OF_SCREENS = [
  { ending: '-home.pdf', what: 'the design as a PDF' },
  { ending: '-full.png', what: 'the picture at its own pixels' },
];
const PREVIEW = { ending: '-preview.jpg', what: 'about 2000 px, for listing photos' };
/**
 * These carry whole names, not endings, as they are called the same whatever the design's title
 * is.
 */
const TEXTS = [
  { name: 'listing.txt', what: 'a draft title, description and 13 tags' },
  { name: 'README.txt', what: 'for you: what each file is for, and what to do before you sell' },
];

/** What the sell pack holds. */
@Component({
  selector: 'pellu-pack-section',
  imports: [SellOnEtsy],
  template: `
    <p>A folder holding everything needed to sell this design.</p>
    <ul>
      @for (file of files(); track file.name) {
        <li><strong>{{ file.name }}</strong> — {{ file.what }}</li>
      }
    </ul>
    <p class="muted">
      The listing is written from this design's size and the files beside it. It has not seen the artwork, so
      it is a starting point and says so.
    </p>
    <p class="muted">
      You choose a folder; the pack goes in one named after the design. Nothing is written until every file is
      ready.
    </p>
    <pellu-sell-on-etsy />
  `,
  styles: `
    :host,
    ul {
      display: grid;
      gap: var(--space-2);
    }
    ul {
      margin: 0;
      padding: 0;
      list-style: none;
    }
    li {
      overflow-wrap: anywhere;
    }
  `,
})
export class PackSection {
  readonly choices = input.required<ExportChoices>();

  readonly #store = inject(DesignStore);
  /** The name that its files begin with. */
  readonly #name = computed(() => fileNameOf(this.#store.title()));
  /**
   * The template tracks the rows by name, so the names must differ. `-home.pdf` stands in both
   * lists, which works because only one of them is ever used.
   */
  protected readonly files = computed(() => {
    const { inches, width, height } = this.choices().subject.size();
    // Without inches this stays empty and no resolution is worked out. The unit is set after the
    // spread, so it holds even if the size brought one along.
    const dpi = inches && fullDpi({ width, height, print: { ...inches, unit: 'in' } });
    // With a resolution there are three files for print, otherwise two for screens. The preview
    // and the two texts come on top, which makes six rows or five.
    const named = [...(dpi ? ofPrints(dpi) : OF_SCREENS), PREVIEW];
    return [...named.map(({ ending, what }) => ({ name: this.#name() + ending, what })), ...TEXTS];
  });
}
