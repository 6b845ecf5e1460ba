/*
 * Carries a listing out to an assistant and back: a prompt is built and copied, the pasted reply
 * is read by the host, and its fields are merged into the draft. The order is `setReply`, `check`,
 * `use`, `undo`: `check` sets the reading that `use` needs, and `use` stores the pair of drafts
 * that `canUndo` and `undo` work from. Reply, reading and that pair live in `AiReply`, so they
 * don't depend on this component's life.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { copyText } from '../../../controls/words-and-numbers/copy-text.ts';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { BuyerQuestions } from '../buyer-questions.ts';
import { Listing } from '../listing.ts';
import { AiReply } from './ai-reply.ts';
import { filledDraft, isUntouched, takenBack } from './filled-draft.ts';
import { namedCategory } from './found-categories.ts';
import { ListingCategory } from './listing-category.ts';

/** Lets the seller's own AI assistant write the listing: a prompt goes out by the clipboard, its reply comes back. */
@Component({
  selector: 'pellu-ai-panel',
  templateUrl: './ai-panel.component.html',
  styleUrl: './ai-panel.component.css',
})
export class AiPanel {
  protected readonly listing = inject(Listing);
  readonly #questions = inject(BuyerQuestions);
  readonly #category = inject(ListingCategory);
  readonly #kept = inject(AiReply);
  readonly #used = this.#kept.used;
  protected readonly isOpen = this.#kept.isOpen;
  protected readonly prompt = signal('');
  /**
   * Looked up once, at creation: false both without `etsy` and without `aiPicture`.
   */
  protected readonly hasPicture = inject(PLATFORM_BRIDGE).etsy?.aiPicture !== undefined;
  /** What was copied last: a clipboard holds one thing. */
  protected readonly copied = signal<'picture' | 'prompt' | ''>('');
  protected readonly reply = this.#kept.text;
  protected readonly reading = this.#kept.reading;
  protected readonly canUndo = computed(() => {
    const used = this.#used();
    const draft = this.listing.draft();
    // `isUntouched` compares by identity, so attributes written by the category itself after `use`
    // would look like the seller's edit. Where `hasWritten` holds, the stored ones stand in for
    // them; an empty array is truthy and does so, too.
    const attributes = this.#category.hasWritten(draft.attributes) && used?.after.attributes;
    return used !== null && isUntouched(attributes ? { ...draft, attributes } : draft, used.after);
  });
  /** The category that the reply means, among those that Etsy has. */
  readonly #named = computed(() => {
    const reading = this.reading();
    return reading?.ok ? namedCategory(this.#category.all(), reading.fields.category) : undefined;
  });
  protected readonly rows = computed(() => {
    const reading = this.reading();
    if (!reading?.ok) return [];
    const { title, description, tags, materials, options, altTexts, category, attributes, facts } =
      reading.fields;
    const { product, theme, occasion, recipient, format, keywords } = facts;
    const offered = options.map(({ name, values }) => `${name}: ${values.join(', ')}`).join('\n');
    const photos = altTexts.length ? counted(altTexts.length, 'photo') : '';
    const answers = attributes.map(({ name, values }) => `${name}: ${values.join(', ')}`).join('\n');
    // A matched category shows Etsy's path, an unmatched one the reply's words with a hint.
    // Without either the text is empty and the row falls away.
    const place = this.#named()?.path ?? (category && `${category} (choose it yourself)`);
    // Title, description and tags say "(none)" and so survive the filter; other rows vanish when
    // empty.
    return [
      {
        name: 'About it',
        text: [product, theme, occasion, recipient, format, ...keywords].filter(Boolean).join(', '),
      },
      { name: 'Title', text: title || '(none)' },
      { name: 'Description', text: description || '(none)' },
      { name: 'Tags', text: tags.join(', ') || '(none)' },
      { name: 'Materials', text: materials.join(', ') },
      { name: 'Category', text: place },
      { name: 'Attributes', text: answers },
      { name: 'Item options', text: offered },
      { name: 'Photo alt text', text: photos },
    ].filter(({ text }) => text);
  });

  /**
   * The host gets the listing's id and not its draft, so the draft is saved first. An empty string
   * means that saving failed or no prompt came.
   */
  async #makePrompt(): Promise<string> {
    if (!(await this.listing.persist())) return '';
    const texts = [...this.#questions.texts()];
    const attributes = (this.#category.offered()?.properties ?? []).map(({ name, multi, values }) => {
      return { name, multi, values: values.map((value) => value.name) };
    });
    const asked = this.listing.ask((etsy, id) => etsy.aiPrompt(id, texts, { attributes }));
    return (await asked)?.prompt ?? '';
  }

  /** An assistant that sees the design writes better than one that only reads of it. */
  protected copyPicture(): Promise<void> {
    return this.listing.run('picture', async () => {
      const done = await this.listing.ask((etsy, id) => etsy.aiPicture(id));
      if (!done) return;
      // A failed copy also clears the mark of an earlier one.
      this.copied.set(done.copied ? 'picture' : '');
      if (!done.copied) this.listing.message.set('Could not copy the picture.');
    });
  }

  protected async copyPrompt(): Promise<void> {
    const prompt = await this.#makePrompt();
    if (!prompt) return;
    const isCopied = await copyText(prompt);
    this.copied.set(isCopied ? 'prompt' : '');
    if (isCopied) return;
    // The prompt is put on the page only when the clipboard refuses it.
    this.prompt.set(prompt);
    this.listing.message.set('Could not copy. Select the prompt below and copy it yourself.');
  }

  protected async togglePrompt(): Promise<void> {
    // A second press hides the prompt without building a new one.
    this.prompt.set(this.prompt() ? '' : await this.#makePrompt());
  }

  /** What was read belongs to the reply that it was read from. */
  protected setReply(reply: string): void {
    this.reply.set(reply);
    this.reading.set(null);
  }

  protected async check(): Promise<void> {
    const reply = this.reply();
    const { productType } = this.listing.draft();
    const reading = await this.listing.ask((etsy) => etsy.aiRead(reply, productType));
    // The host answers later: if the seller has changed the reply meanwhile, the reading belongs
    // to the old text and is dropped.
    if (reading && reply === this.reply()) this.reading.set(reading);
  }

  protected use(): void {
    const reading = this.reading();
    if (!reading?.ok) return;
    const before = this.listing.draft();
    // Both this and `reading` have to be taken before `setReply` below clears the reading that
    // they come from.
    const category = this.#named();
    this.listing.patch(filledDraft(before, reading.fields));
    if (category) this.#category.choose(category);
    // `after` is read once the fields and the category are in, otherwise the category's own change
    // would count as an edit and block undoing.
    this.#used.set({ before, after: this.listing.draft() });
    this.#category.want(reading.fields.attributes);
    this.setReply('');
    this.isOpen.set(false);
    this.listing.message.set('Filled in. Read it through, then set the price.');
  }

  protected undo(): void {
    const used = this.#used();
    // Wishes are dropped first, so that none is left to be filled into the restored draft.
    this.#category.want([]);
    // Starts from the current draft: a price set after `use` stays.
    if (used) this.listing.patch(takenBack(this.listing.draft(), used.before));
    this.#used.set(null);
    this.listing.message.set('');
  }
}
