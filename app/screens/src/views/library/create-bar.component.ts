import { Component, inject, output } from '@angular/core';
import { DOCUMENT_KINDS, type StudioKind } from '@vantelle/design-format';
import { Icon } from '../../controls/icons/icon.component.ts';
import { LibraryImports } from './library-imports.ts';
import { Offered } from './offered.ts';

/** The ways to a new design, at the top of the library. */
@Component({
  selector: 'pellu-create-bar',
  imports: [Icon],
  template: `
    @if (offered.canCreate) {
      <button type="button" class="create first" (click)="newDesign.emit()">
        <pellu-icon name="plus" [size]="18" />
        <span><strong>New design</strong><small>Poster, card, flyer</small></span>
      </button>
      @for (studio of offered.studios; track studio.kind) {
        <button type="button" (click)="openStudio.emit(studio.kind)">
          <pellu-icon [name]="studio.icon" [size]="18" />
          <span>
            <strong>New {{ kinds[studio.kind].name.toLowerCase() }}</strong>
            <small>{{ studio.hint }}</small>
          </span>
        </button>
      }
    }
    @if (offered.canImport) {
      <button type="button" class="import" [disabled]="imports.importing()" (click)="imports.runImport()">
        <pellu-icon name="folder" [size]="18" />
        <span>
          <strong>{{ imports.importing() ? 'Importing…' : 'Import' }}</strong>
          <small>Open an existing file</small>
        </span>
      </button>
    }
    @if (offered.canReadRecipes) {
      <button type="button" class="recipe" (click)="fromRecipe.emit()">
        <pellu-icon name="wand" [size]="18" />
        <span><strong>From AI Recipe</strong><small>Start from a recipe</small></span>
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
    }
    button {
      display: flex;
      gap: var(--space-3);
      align-items: center;
      min-width: 168px;
      height: 48px;
      padding: 0 var(--space-4) 0 var(--space-3);
      border: 1px solid var(--line);
      border-radius: var(--radius-large);
      background: var(--raised);
      transition: border-color var(--quick) var(--ease);
    }
    button:enabled:hover {
      border-color: var(--edge);
    }
    pellu-icon {
      color: var(--accent-ink);
    }
    .first {
      border-color: transparent;
      background: var(--accent);
      color: var(--on-accent);
    }
    .first:enabled:hover {
      border-color: transparent;
      background: var(--accent-hover);
    }
    .first pellu-icon {
      color: inherit;
    }
    span {
      display: grid;
      line-height: 1.3;
    }
    strong {
      font-weight: 600;
    }
    small {
      color: var(--muted);
      font-size: var(--type-small);
    }
    .first small {
      color: inherit;
      opacity: 0.85;
    }
    button:disabled :is(pellu-icon, small) {
      color: inherit;
    }
    /* All of them in one row. */
    @media (max-width: 1180px) {
      button {
        min-width: 0;
      }
      small {
        display: none;
      }
    }
  `,
  host: { class: 'bar' },
})
export class CreateBar {
  readonly newDesign = output();
  readonly openStudio = output<StudioKind>();
  readonly fromRecipe = output();

  protected readonly kinds = DOCUMENT_KINDS;
  protected readonly offered = inject(Offered);
  protected readonly imports = inject(LibraryImports);
}
