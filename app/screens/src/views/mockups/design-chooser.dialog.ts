import { Component, computed, inject, resource, signal, type Signal } from '@angular/core';
import { canBe } from '@vantelle/design-format';
import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import { smallCopy, type LibraryRow } from '@vantelle/host-bridge';
import { allDesigns } from '../../services/host/all-designs.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { ArrowKeys } from '../../controls/keys-and-pointer/arrow-keys.ts';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import { thisDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { FindBar } from '../../controls/lists/find-bar.component.ts';
import { FocusHere } from '../../controls/keys-and-pointer/focus-here.ts';
import { Sheet } from '../../controls/floating/sheet.component.ts';

/** What a person has chosen to show on products. */
export type ChosenDesign =
  | { design: string }
  | { picture: { url: string; name: string; hash: string } }
  | { file: File };

/** What the person may choose; anything, when left out. */
interface Choices {
  /** These designs, and no pictures. */
  designs: Signal<readonly LibraryRow[]>;
  /** The words for no design, which answers an empty id; none has to be chosen when left out. */
  none?: string | undefined;
}

/** So many show at once; a search finds the others. */
const MOST = 200;

/** Asks for a design of the library, a picture of the library or a file of the computer. */
@Component({
  selector: 'pellu-mockup-design-chooser',
  imports: [ArrowKeys, FindBar, FocusHere, Sheet],
  templateUrl: './design-chooser.dialog.html',
  styleUrl: './design-chooser.dialog.css',
})
export class DesignChooser {
  /** Given a heading, or what may be chosen. */
  readonly dialog = thisDialog<string | Choices | undefined, ChosenDesign>();
  readonly #platform = inject(PLATFORM_BRIDGE);
  protected readonly small = smallCopy;
  protected readonly counted = counted;
  readonly #given = this.dialog.given;
  protected readonly heading = typeof this.#given === 'string' ? this.#given : 'Choose a design';
  protected readonly choices = typeof this.#given === 'object' ? this.#given : undefined;
  protected readonly tab = signal<'designs' | 'pictures'>(this.choices ? 'designs' : 'pictures');
  protected readonly query = signal('');
  protected readonly designs = resource({
    params: () => (this.choices ? undefined : {}),
    loader: async () => {
      const all = await allDesigns(this.#platform);
      return all.filter(({ madeWith }) => canBe(madeWith ?? 'design', 'pictures'));
    },
  });
  protected readonly pictures = resource({
    params: () => (this.tab() === 'pictures' ? {} : undefined),
    loader: async () => (await this.#platform.listPictures?.()) ?? [],
  });
  protected readonly designsShown = computed(() => {
    const all = this.choices?.designs() ?? (this.designs.hasValue() ? this.designs.value() : []);
    return this.#found(all).slice(0, MOST);
  });
  protected readonly picturesShown = computed(() =>
    this.#found(this.pictures.hasValue() ? this.pictures.value() : []),
  );

  #found<Row extends { name: string | null }>(all: readonly Row[]): readonly Row[] {
    const words = typedWords(this.query());
    return words.length ? bestFirst(all, ({ name }) => fit(words, (name ?? '').toLowerCase())) : all;
  }

  /** The best that was found: the keyboard goes there from the search, and Enter takes it. */
  protected first(tiles: HTMLElement): HTMLElement | null {
    return tiles.querySelector('button');
  }

  protected picked({ files }: HTMLInputElement): void {
    const file = files?.[0];
    if (file) this.dialog.close({ file });
  }
}
