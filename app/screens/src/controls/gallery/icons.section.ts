/*
 * Shows the wordmark, then each icon of `ICONS` above its name, so a drawing added there appears
 * here without further work.
 */
import { Component } from '@angular/core';
import { Icon } from '../icons/icon.component.ts';
import { ICONS, type IconName } from '../icons/icons.ts';
import { Wordmark } from '../icons/wordmark.component.ts';

@Component({
  selector: 'pellu-icons-section',
  imports: [Icon, Wordmark],
  template: `
    <pellu-wordmark [height]="34" />
    @for (name of names; track name) {
      <figure>
        <pellu-icon [name]="name" [size]="20" />
        <figcaption>{{ name }}</figcaption>
      </figure>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(84px, 1fr));
      gap: var(--space-4) var(--space-2);
    }
    pellu-wordmark {
      grid-column: 1 / -1;
      color: var(--ink);
    }
    figure {
      display: grid;
      justify-items: center;
      gap: var(--space-1);
      color: var(--ink);
      font-size: var(--type-small);
    }
    figcaption {
      color: var(--muted);
    }
  `,
})
export class IconsSection {
  /**
   * `Object.keys` is typed as plain strings, and the icon's `name` input accepts only `IconName`,
   * hence the cast. The order is that of the entries in `ICONS`.
   */
  protected readonly names = Object.keys(ICONS) as IconName[];
}
