import { Component } from '@angular/core';
import { Icon } from '../icon.component.ts';
import { ICONS } from '../icons.ts';

@Component({
  selector: 'pellu-icons-section',
  imports: [Icon],
  template: `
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
  protected readonly names = Object.keys(ICONS);
}
