import { Component, computed, inject } from '@angular/core';
import type { MosaicOutline } from '@vantelle/design-format/collage/index';
import type { Ending } from '../../../../services/open-work/ending.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { FontChoices } from '../../../../shared/studio/font-choices.ts';
import { FontMenu } from '../../../../shared/studio/inspector/text/font-menu.component.ts';
import { CollageEdits } from '../../state/collage-edits.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { CollageEditing } from '../collage-editing.ts';

type Words = Extract<MosaicOutline, { kind: 'text' }>;

const NO_WORDS = 'A shape of words needs some words. Delete it to remove it.';

/** The words that photos fill, and how they are set. */
@Component({
  selector: 'pellu-collage-mosaic-words',
  imports: [FontMenu, ModelValue, Slider],
  template: `
    @if (words(); as words) {
      <textarea
        #field
        rows="2"
        aria-label="Words"
        data-field="mosaic-text"
        [pelluValue]="words.text"
        (change)="write(field.value)"
      ></textarea>
      <pellu-font-menu [font]="words.font" [subject]="editing.mosaic()!.id" (commit)="wear($event)" />
      <pellu-slider
        label="Letter"
        data-field="letterSpacing"
        [min]="-300"
        [max]="1000"
        [step]="5"
        [value]="words.letterSpacing ?? 0"
        (preview)="put({ letterSpacing: $event }, { live: true })"
        (commit)="put({ letterSpacing: $event })"
      />
      <pellu-slider
        label="Line"
        data-field="lineHeight"
        [min]="0.6"
        [max]="3"
        [step]="0.01"
        [decimals]="2"
        [value]="words.lineHeight ?? 1"
        (preview)="put({ lineHeight: $event }, { live: true })"
        (commit)="put({ lineHeight: $event })"
      />
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class WordsSection {
  protected readonly editing = inject(CollageEditing);
  readonly #choices = inject(FontChoices);
  readonly #edits = inject(CollageEdits);
  readonly #studio = inject(CollageStudio);
  protected readonly words = computed(() => {
    const outline = this.editing.mosaic()?.outline;
    return outline?.kind === 'text' ? outline : null;
  });
  #wanted = '';

  protected write(typed: string): void {
    const text = typed.replace(/[^\S\n]+/g, ' ').trim();
    if (text) this.put({ text });
    else this.#studio.note.set(NO_WORDS);
  }

  /** The photos are divided by the letters, so their font comes first. */
  protected async wear(family: string): Promise<void> {
    const id = this.editing.mosaic()!.id;
    this.#wanted = family;
    const look = this.#choices.fontKeyOf(family);
    const isHere = await this.editing.isStillHere(this.editing.fontReady(id, look));
    if (isHere && this.#wanted === family) this.#write(id, look);
  }

  protected put(change: Partial<Words>, how?: Ending): void {
    this.#write(this.editing.mosaic()!.id, change, how);
  }

  #write(id: string, change: Partial<Words>, how?: Ending): void {
    this.#edits.patchMany(
      [id],
      (item) =>
        item.kind === 'mosaic' && item.outline.kind === 'text'
          ? { outline: { ...item.outline, ...change } }
          : null,
      how,
    );
  }
}
