/*
 * Shows the ways to a first design: a new design and a recipe are passed on to the parent as
 * events without a value, while offers and imports come from shared services.
 */
import { Component, inject, output } from '@angular/core';
import { Icon } from '../../controls/icons/icon.component.ts';
import { LibraryImports } from './library-imports.ts';
import { Offered } from './offered.ts';

/** What an empty library shows: the ways to a first design. */
@Component({
  selector: 'pellu-welcome',
  imports: [Icon],
  templateUrl: './welcome.component.html',
  styleUrl: './welcome.component.css',
})
export class Welcome {
  readonly newDesign = output();
  readonly fromRecipe = output();

  protected readonly offered = inject(Offered);
  protected readonly imports = inject(LibraryImports);
}
