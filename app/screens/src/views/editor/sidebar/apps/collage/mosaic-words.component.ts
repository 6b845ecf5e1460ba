import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { wordsProportion } from '@vantelle/canvas-engine/collage/mosaic-outline';
import type { MosaicOutline } from '@vantelle/design-format/collage/mosaic';
import { DesignUse } from '../../../../../shared/files/index.ts';
import { LibraryFonts } from '../../../../../shared/fonts/index.ts';
import { OpenPage } from '../../../page/open-page.ts';
import { FontRegistry } from '../../../../../services/media/font-registry.ts';
import { counted } from '../../../../../controls/words-and-numbers/counted.ts';
import { CollageActions } from './collage-actions.ts';

const STARTERS = ['LOVE', 'FAMILY', 'HAPPY', 'HOME', 'BABY', 'BFF', '18', '50'];
/** The first of these that the library has: photos need thick letters. */
const THICK = ['Bowlby One', 'Titan One', 'Anton', 'Archivo Black', 'Poppins ExtraBold', 'Inter Bold'];

const tidy = (words: string): string =>
  words
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean)
    .join('\n');

const outlineOf = (text: string, font: string) =>
  ({ kind: 'text', text, font, weight: 400 }) satisfies MosaicOutline;

/** Words that can be filled with photos. */
@Component({
  selector: 'pellu-mosaic-words',
  template: `
    <textarea
      #field
      rows="2"
      aria-label="Words to fill with photos"
      placeholder="A name, a number, a few words"
      [value]="words()"
      (input)="words.set(field.value)"
    ></textarea>
    <div class="chips" role="group" aria-label="Words to begin with">
      @for (word of starters; track word) {
        <button
          type="button"
          class="chip"
          [attr.data-mosaic-word]="word"
          [attr.aria-pressed]="word === words()"
          (click)="words.set(word)"
        >
          {{ word }}
        </button>
      }
    </div>
    @if (fonts().length) {
      <select #choice aria-label="Font of the words" (change)="pick(choice.value)">
        @for (row of fonts(); track row.family) {
          <option [value]="row.family" [selected]="row.family === font()">{{ row.name }}</option>
        }
      </select>
    }
    @if (photos(); as count) {
      <p class="hint" data-words-count>Room for {{ counted(count, 'photo') }}</p>
    }
    <button type="button" class="button btn-block" data-use-words [disabled]="!tidied()" (click)="use()">
      {{ collage.current()?.mosaic ? 'Use these words' : 'Add to the page' }}
    </button>
  `,
  styleUrl: './collage.css',
})
export class MosaicWords {
  readonly #page = inject(OpenPage);
  readonly #registry = inject(FontRegistry);
  protected readonly collage = inject(CollageActions);
  readonly #library = inject(LibraryFonts);
  readonly #use = inject(DesignUse);
  protected readonly fonts = computed(() => this.#library.rows(this.#use.now().fonts));
  protected readonly starters = STARTERS;
  protected readonly counted = counted;
  protected readonly words = signal(STARTERS[0]!);
  protected readonly tidied = computed(() => tidy(this.words()));
  readonly #picked = signal<string | null>(null);
  protected readonly font = computed(() => {
    const rows = this.fonts();
    const thick = THICK.flatMap((name) => rows.find((row) => row.name === name) ?? []);
    return this.#picked() ?? thick[0]?.family ?? rows[0]?.family ?? '';
  });
  /** How many photos the words would hold, as soon as their font is there. */
  protected readonly photos = computed(() => {
    const text = this.tidied();
    const font = this.font();
    this.#registry.version();
    if (!text || !this.#registry.isLoaded(font)) return null;
    const outline = outlineOf(text, font);
    return this.collage.photosIn(outline, wordsProportion(outline));
  });
  readonly #chosen = computed(() => {
    const outline = this.collage.current()?.mosaic?.outline;
    return outline?.kind === 'text' ? outline : null;
  });

  constructor() {
    void this.#library.refresh();
    effect(() => void this.#registry.usable(this.font()));
    effect(() => {
      const chosen = this.#chosen();
      if (!chosen) return;
      untracked(() => {
        this.words.set(chosen.text);
        this.#picked.set(chosen.font);
      });
    });
  }

  protected use(): Promise<void> {
    return this.#fill(this.tidied());
  }

  /** Words on the page take the font at once. */
  protected async pick(family: string): Promise<void> {
    this.#picked.set(family);
    const chosen = this.#chosen();
    if (chosen) await this.#fill(chosen.text);
  }

  /** Fills nothing when another page or collage is chosen before the font comes. */
  async #fill(text: string): Promise<void> {
    const font = this.font();
    const set = this.collage.current()?.set;
    await this.#page.whenHere(this.#registry.usable(font), () => {
      if (set !== this.collage.current()?.set) return;
      const outline = outlineOf(text, font);
      this.collage.fill(outline, wordsProportion(outline));
    });
  }
}
