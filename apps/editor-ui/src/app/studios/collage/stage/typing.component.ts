/*
 * Lays a textarea over the text whose id the studio's typing signal holds, with its looks scaled
 * from collage to screen pixels. Input goes to CollageEdits as live changes; Escape or losing the
 * focus settles the work and clears the signal, which takes the field away. Pointer presses and
 * double clicks stop at the field, so its ancestors do not react to them.
 */
import { Component, computed, inject } from '@angular/core';
import { itemOf, type TextItem } from '@vantelle/design-format/collage/index';
import { FocusHere } from '../../../ui/focus-here.ts';
import { Placed } from '../../stage/placed.ts';
import { CollageEdits } from '../state/collage-edits.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { StageView } from './stage-view.ts';

/** The looks of a text whose letters are so many times as large as in the collage. */
function inkOf(text: TextItem, family: string, scale: number): Readonly<Record<string, string>> {
  const { size, stroke, background } = text;
  // Scale is screen pixels per collage pixel: at 0.5, a size of 48 becomes 24px.
  const px = (length: number): string => `${length * scale}px`;
  // Quotes, backslashes and line breaks are cut from the family, as they would break the quoted
  // CSS string. Letter spacing is in thousandths of the size: 50 at size 48 is 2.4 collage pixels.
  // The background's padding is a spread shadow because that takes no room and leaves the words in
  // place.
  return {
    'font-family': `"${family.replace(/["\\\n]/g, '')}", sans-serif`,
    'font-size': px(size),
    'font-weight': String(text.weight),
    'font-style': text.italic ? 'italic' : 'normal',
    'line-height': String(text.lineHeight),
    'letter-spacing': px((text.letterSpacing / 1000) * size),
    'text-align': text.align,
    'text-decoration-line': text.underline ? 'underline' : 'none',
    color: text.color,
    opacity: String(text.opacity),
    ...(stroke && { '-webkit-text-stroke': `${px(stroke.width)} ${stroke.color}` }),
    ...(background && {
      'background-color': background.color,
      'box-shadow': `0 0 0 ${px(background.padding)} ${background.color}`,
    }),
  };
}

/** The words of a text, written where they stand. */
@Component({
  selector: 'pellu-stage-typing',
  imports: [FocusHere, Placed],
  template: `
    @if (text(); as text) {
      <div class="place" [pelluPlaced]="text" [within]="view.size()">
        <textarea
          #field
          pelluFocusHere
          data-typing
          rows="1"
          aria-label="Words"
          spellcheck="false"
          [value]="text.text"
          [style]="ink()"
          (input)="type(text.id, field.value)"
          (blur)="leave(field)"
          (keydown.escape)="$event.preventDefault(); $event.stopPropagation(); end()"
          (pointerdown)="$event.stopPropagation()"
          (dblclick)="$event.stopPropagation()"
        ></textarea>
      </div>
    }
  `,
  styles: `
    .place {
      display: flex;
      flex-direction: column;
      justify-content: center;
      outline: 2px solid #0a7564;
      box-shadow: 0 0 0 3px #ffffffb3;
      cursor: text;
    }
    textarea {
      flex: none;
      width: 100%;
      height: auto;
      min-height: 0;
      padding: 0;
      border: 0;
      border-radius: 0;
      outline: none;
      background: none;
      overflow: hidden;
      resize: none;
      overflow-wrap: normal;
      paint-order: stroke;
      field-sizing: content;
    }
  `,
})
export class StageTyping {
  /**
   * StageView is not provided in root, so an injector above this component has to supply it.
   */
  protected readonly view = inject(StageView);
  readonly #studio = inject(CollageStudio);
  readonly #edits = inject(CollageEdits);

  /**
   * Gives null when the id names no item or one that is not a text, and the field then disappears.
   */
  protected readonly text = computed(() => {
    const [project, id] = [this.#studio.project(), this.#studio.typing()];
    const item = project && id !== null ? itemOf(project, id) : undefined;
    return item?.kind === 'text' ? item : null;
  });
  /**
   * Read only inside the template's check for a text, which is why text() can be asserted here.
   * The engine's version is called for its dependency alone, and perPx is inverted because it
   * counts collage pixels per screen pixel.
   */
  protected readonly ink = computed(() => {
    const [text, engine] = [this.text()!, this.#studio.engine()];
    engine?.version();
    return inkOf(text, engine?.host.family(text.font) ?? '', 1 / this.view.perPx());
  });

  /** One step from the first word to the last. */
  protected type(id: string, text: string): void {
    this.#edits.setText(id, { text }, true);
  }

  /** The field is also left for a moment when its words are asked for. */
  protected leave(field: HTMLElement): void {
    // The check waits for a microtask, so a field that was blurred and focused again in one go is
    // active by then and typing goes on.
    queueMicrotask(() => document.activeElement !== field && this.end());
  }

  protected end(): void {
    // Clearing the signal removes the field, which can blur it and lead here again; the second
    // call must not settle once more.
    if (this.#studio.typing() === null) return;
    this.#studio.work.settle();
    this.#studio.typing.set(null);
  }
}
