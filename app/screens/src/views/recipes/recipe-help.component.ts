import { Component, inject, output, signal } from '@angular/core';
import { RECIPE_EXAMPLES } from '@vantelle/recipes/examples';
import { RECIPE_PROMPT } from '@vantelle/recipes/prompt';
import { Icon } from '../../controls/icons/icon.component.ts';
import { Copying } from './copying.ts';

/** How one gets a recipe from an assistant, and recipes to try. */
@Component({
  selector: 'pellu-recipe-help',
  imports: [Icon],
  templateUrl: './recipe-help.component.html',
  styleUrl: './recipe-help.component.css',
})
export class RecipeHelp {
  /** The text of an example to try. */
  readonly tried = output<string>();

  protected readonly copying = inject(Copying);
  protected readonly prompt = RECIPE_PROMPT;
  protected readonly examples = RECIPE_EXAMPLES;
  protected readonly showsPrompt = signal(false);
}
