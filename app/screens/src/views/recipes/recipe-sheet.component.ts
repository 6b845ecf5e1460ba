import { Component, computed, inject, signal } from '@angular/core';
import {
  refused,
  type CheckedRecipe,
  type MadeRecipe,
  type PlatformBridge,
  type Refusal,
} from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { preference, type Preference } from '../../services/preferences/preferences.ts';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import { thisDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { FocusHere } from '../../controls/keys-and-pointer/focus-here.ts';
import { Sheet } from '../../controls/floating/sheet.component.ts';
import { Copying } from './copying.ts';
import { RecipeHelp } from './recipe-help.component.ts';
import { RecipeDraft } from './recipe-draft.ts';
import { askToMend, designFacts, FIELDS_NOTE, fieldWords, issueWords, leftOutWords } from './recipe-words.ts';

/** What came of a recipe, and the design that the person wants to see. */
interface FromRecipe extends MadeRecipe {
  open?: string;
}

/** The help shows until somebody puts it away or has made a design. */
const HELP: Preference<boolean> = { name: 'recipeHelp', read: (stored) => stored !== false };

/** Characters that are sent at a time: the window gets on with other things in between. */
const PART = 50_000;

type Recipes = NonNullable<PlatformBridge['recipes']>;

const NOT_ANSWERED: Refusal = {
  error: { code: 'UNKNOWN', message: 'Vantelle couldn’t read the recipe. Try again.' },
};

/** Takes a recipe, shows what it makes, and makes it. */
@Component({
  selector: 'pellu-recipe-sheet',
  imports: [FocusHere, RecipeHelp, Sheet],
  providers: [Copying],
  templateUrl: './recipe-sheet.component.html',
  styleUrl: './recipe-sheet.component.css',
})
export class RecipeSheet {
  readonly dialog = thisDialog<void, FromRecipe>();

  protected readonly text = inject(RecipeDraft).text;
  /** What the host is doing. */
  protected readonly busy = signal<'checking' | 'making' | null>(null);
  protected readonly failure = signal<string | null>(null);
  protected readonly checked = signal<CheckedRecipe | null>(null);
  protected readonly made = signal<MadeRecipe | null>(null);
  protected readonly isReviewing = signal(false);
  protected readonly helping = preference(HELP);
  protected readonly copying = inject(Copying);

  protected readonly summary = computed(() => (this.isReviewing() ? this.checked()?.summary : null));
  protected readonly errors = computed(() => (this.checked()?.summary ? [] : (this.checked()?.issues ?? [])));
  /** Whether the assistant can mend what is wrong; a person mends what they copied wrongly. */
  protected readonly isForAssistant = computed(() =>
    this.errors().every(({ code }) => !['IS_PROMPT', 'SEVERAL_RECIPES'].includes(code)),
  );
  protected readonly hasFields = computed(() =>
    this.summary()?.designs.some(({ fields }) => fields.length > 0),
  );
  protected readonly title = computed(() => {
    if (this.made()) return 'Done';
    const summary = this.summary();
    return summary ? `Review: ${summary.title}` : 'Create from an AI recipe';
  });
  protected readonly counted = counted;
  protected readonly designFacts = designFacts;
  protected readonly fieldWords = fieldWords;
  protected readonly fieldsNote = FIELDS_NOTE;
  protected readonly issueWords = issueWords;
  protected readonly leftOutWords = leftOutWords;
  private readonly recipes = inject(PLATFORM_BRIDGE).recipes;

  /** Designs that come to be after "Cancel" would surprise. */
  protected close(open?: string): void {
    if (this.busy() === 'making') return;
    const made = this.made();
    this.dialog.close(made ? { ...made, open } : undefined);
  }

  /** What was wrong with another recipe says nothing about this one. */
  protected write(text: string): void {
    this.text.set(text);
    this.checked.set(null);
  }

  protected tryExample(text: string): void {
    this.write(text);
    void this.check();
  }

  protected async check(): Promise<void> {
    const text = this.text();
    const checked = await this.ask('checking', async (recipes) => {
      for (let at = 0; at < text.length; at += PART) await recipes.add?.(text.slice(at, at + PART), at === 0);
      return recipes.check?.();
    });
    // Whoever has gone on writing meanwhile means the new text.
    if (!checked || text !== this.text()) return;
    this.checked.set(checked);
    this.isReviewing.set(checked.summary !== null);
  }

  protected async make(): Promise<void> {
    const made = await this.ask('making', async (recipes) => recipes.import?.());
    if (!made) return;
    this.made.set(made);
    this.text.set('');
    this.helping.set(false);
  }

  protected copyErrors(): void {
    void this.copying.copy(askToMend(this.errors()), 'errors');
  }

  /** What the host answers; undefined when it refuses, which shows. */
  private async ask<Answer extends object>(
    busy: 'checking' | 'making',
    operation: (recipes: Recipes) => Promise<Answer | Refusal | undefined>,
  ): Promise<Answer | undefined> {
    if (!this.recipes || this.busy()) return undefined;
    this.busy.set(busy);
    this.failure.set(null);
    const answer = await operation(this.recipes).catch((): Refusal => NOT_ANSWERED);
    this.busy.set(null);
    if (!refused(answer)) return answer;
    this.failure.set(answer.error.message);
    return undefined;
  }
}
