import { Component, computed, input } from '@angular/core';
import { fullDpi } from '@vantelle/design-format';
import { SellOnEtsy } from '../../etsy/sell-on-etsy.component.ts';
import type { ExportChoices } from '../export-choices.ts';

const ofPrints = (dpi: number) => [
  { ending: '-print.pdf', what: 'for a print shop, with bleed and trim marks' },
  { ending: '-home.pdf', what: 'for a buyer’s own printer' },
  { ending: `-${dpi}dpi.png`, what: 'the full-resolution picture' },
];
const OF_SCREENS = [
  { ending: '-home.pdf', what: 'the design as a PDF' },
  { ending: '-full.png', what: 'the picture at its own pixels' },
];
const ALWAYS = [
  { ending: '-preview.jpg', what: 'for listing photos' },
  { ending: 'listing.txt', what: 'a draft title, description and tags' },
  { ending: 'README.txt', what: 'what each file is for' },
];

/** What the sell pack holds. */
@Component({
  selector: 'pellu-pack-section',
  imports: [SellOnEtsy],
  template: `
    <p>A folder with all that selling this design takes:</p>
    <ul>
      @for (file of files(); track file.ending) {
        <li><strong>{{ file.ending }}</strong> {{ file.what }}</li>
      }
    </ul>
    <p class="muted">
      The listing is written from the size and the files. It hasn’t seen the artwork: put its subject in.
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
  `,
})
export class PackSection {
  readonly choices = input.required<ExportChoices>();

  protected readonly files = computed(() => {
    const { inches, width, height } = this.choices().subject.size();
    const dpi = inches && fullDpi({ width, height, print: { ...inches, unit: 'in' } });
    return [...(dpi ? ofPrints(dpi) : OF_SCREENS), ...ALWAYS];
  });
}
