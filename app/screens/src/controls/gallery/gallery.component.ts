/*
 * Draws the list of sections once for each theme in the chosen view, under a toolbar with links to
 * the sections and a choice of themes. One list feeds both the links and the outlets that create
 * the components. With "Both", each section exists twice, side by side, and the state inside one
 * copy is separate from the other's.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { FEATURE_SECTIONS, SECTIONS } from './sections.ts';

/** Every shared control in all its states, in both themes: the editor's page at `#gallery`, for developers. */
@Component({
  selector: 'pellu-gallery',
  imports: [NgComponentOutlet],
  template: `
    <header class="toolbar">
      <h3>Gallery</h3>
      <nav>
        @for (section of sections; track section.name) {
          <a [href]="'#' + section.name" (click)="goTo($event, section.name)">{{ section.name }}</a>
        }
      </nav>
      <div class="segmented">
        @for (choice of choices; track choice.name) {
          <button [class.on]="choice === shown()" (click)="shown.set(choice)">{{ choice.name }}</button>
        }
      </div>
    </header>
    <div class="themes">
      @for (theme of shown().themes; track theme) {
        <main [attr.data-theme]="theme">
          @for (section of sections; track section.name) {
            <section [attr.data-section]="section.name">
              <h2>{{ section.name }}</h2>
              <ng-container [ngComponentOutlet]="section.component" />
            </section>
          }
        </main>
      }
    </div>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      height: 100%;
    }
    header {
      gap: var(--space-4);
      padding: 0 var(--space-5);
    }
    nav {
      display: flex;
      flex: 1;
      gap: var(--space-3);
    }
    nav a {
      color: var(--muted);
      text-decoration: none;
    }
    .themes {
      display: flex;
      flex: 1;
      overflow: auto;
    }
    main {
      flex: 1;
      min-width: 0;
      height: max-content;
      padding: var(--space-5);
      background: var(--panel);
      color: var(--ink);
    }
    section {
      padding: var(--space-5) 0;
    }
    h2 {
      margin-bottom: var(--space-4);
    }
  `,
})
export class Gallery {
  /**
   * The shared sections come first, then those of the features, an empty list by default. Names
   * must differ: they are the track keys and what `goTo` searches for.
   */
  protected readonly sections = [...SECTIONS, ...inject(FEATURE_SECTIONS)];
  protected readonly choices = [
    { name: 'Both', themes: ['light', 'dark'] },
    { name: 'Light', themes: ['light'] },
    { name: 'Dark', themes: ['dark'] },
  ];
  /**
   * Must be an object out of `choices`, not a copy, because the template marks the active button
   * with `===`.
   */
  protected readonly shown = signal(this.choices[0]!);

  protected goTo(event: Event, name: string): void {
    // Otherwise the link would put the section's name in the address in place of `#gallery`.
    event.preventDefault();
    // Finds the first match, so with both themes shown it is the light copy. The quotes allow
    // names with spaces, such as "Gradient fill"; a name with a double quote in it would break the
    // selector.
    document.querySelector(`[data-section="${name}"]`)?.scrollIntoView();
  }
}
