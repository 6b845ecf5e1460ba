/*
 * Shows a swatch for each named colour of the theme, then headings, text, a link and keys in their
 * usual styles.
 */
import { Component } from '@angular/core';

@Component({
  selector: 'pellu-tokens-section',
  template: `
    <div class="swatches">
      @for (colour of colours; track colour) {
        <div>
          <i [style.background]="'var(--' + colour + ')'"></i>
          <span>{{ colour }}</span>
        </div>
      }
    </div>
    <h1>Summer market, stall 14</h1>
    <h2>Six invitations to print</h2>
    <h3>Folded card, 5 × 7 in</h3>
    <p>Plain words in panels and dialogs. <a href="#gallery">A way to more</a></p>
    <p class="muted">What helps but isn't needed, such as 1,920 × 1,080 px.</p>
    <p class="heading">A small heading in a panel</p>
    <p><kbd>Ctrl</kbd> <kbd>Shift</kbd> <kbd>E</kbd></p>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
    .swatches {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(92px, 1fr));
      gap: var(--space-2);
      margin-bottom: var(--space-3);
      font-size: var(--type-small);
    }
    i {
      display: block;
      height: 32px;
      border: 1px solid var(--line);
      border-radius: var(--radius);
    }
  `,
})
export class TokensSection {
  /**
   * Names of CSS variables without the dashes: 'accent-ink' is painted as `var(--accent-ink)`, so
   * each swatch takes the colour of the theme around it. Put exactly one space between names, as a
   * second would add an empty one, and repeat none, as they are track keys.
   */
  protected readonly colours =
    'stage panel raised well hover pressed line edge ink muted faint accent accent-ink accent-tint danger danger-ink danger-tint warning-ink warning-tint'.split(
      ' ',
    );
}
