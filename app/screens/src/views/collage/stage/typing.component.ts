import { Component, computed, inject } from '@angular/core';
import { itemOf, type TextItem } from '@vantelle/design-format/collage/index';
import { FocusHere } from '../../../controls/keys-and-pointer/focus-here.ts';
import { Placed } from '../../../shared/studio/stage/placed.ts';
import { CollageEdits } from '../state/collage-edits.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { StageView } from './stage-view.ts';

/** How far the browser's letters stand over those of the drawing, which has them in the middle of their lines. */
function riseOf({ size, weight, italic }: TextItem, family: string): number {
  const pen = new OffscreenCanvas(1, 1).getContext('2d')!;
  pen.font = `${italic ? 'italic ' : ''}${weight} ${size}px ${family}`;
  const { fontBoundingBoxAscent: above, fontBoundingBoxDescent: below } = pen.measureText('x');
  return (0.7 * size - above + below) / 2;
}

/** The looks of a text whose letters are so many times as large as in the collage. */
function inkOf(text: TextItem, name: string, scale: number): Readonly<Record<string, string>> {
  const { size, stroke, background } = text;
  const family = `"${name.replace(/["\\\n]/g, '')}", sans-serif`;
  const px = (length: number): string => `${length * scale}px`;
  return {
    'font-family': family,
    'font-size': px(size),
    'font-weight': String(text.weight),
    'font-style': text.italic ? 'italic' : 'normal',
    'line-height': String(text.lineHeight),
    'letter-spacing': px((text.letterSpacing / 1000) * size),
    'text-align': text.align,
    'text-decoration-line': text.underline ? 'underline' : 'none',
    translate: `0 ${px(riseOf(text, family))}`,
    color: text.color,
    opacity: String(text.opacity),
    ...(stroke && { '-webkit-text-stroke': `${px(stroke.width)} ${stroke.color}` }),
    ...(background && { 'background-color': background.color }),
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
          data-settled
          rows="1"
          aria-label="Words"
          spellcheck="false"
          [value]="text.text"
          [style]="ink()"
          (input)="type(text.id, field.value)"
          (blur)="leave(field, $event.relatedTarget)"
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
    /* Letters may reach beyond their lines: the field is larger than its words by half a letter. */
    textarea {
      flex: none;
      width: calc(100% + 1em);
      height: auto;
      min-height: 0;
      margin: -0.5em;
      padding: 0.5em;
      border: 0;
      border-radius: 0;
      outline: none;
      background: none content-box;
      overflow: hidden;
      resize: none;
      overflow-wrap: normal;
      paint-order: stroke;
      field-sizing: content;
    }
  `,
})
export class StageTyping {
  protected readonly view = inject(StageView);
  readonly #studio = inject(CollageStudio);
  readonly #edits = inject(CollageEdits);

  protected readonly text = computed(() => {
    const project = this.#studio.project();
    const id = this.#studio.typing();
    const item = project && id !== null ? itemOf(project, id) : undefined;
    return item?.kind === 'text' ? item : null;
  });
  protected readonly ink = computed(() => {
    const text = this.text()!;
    const engine = this.#studio.engine();
    engine?.version();
    return inkOf(text, engine?.host.family(text.font) ?? '', 1 / this.view.perPx());
  });

  /** One step from the first word to the last. */
  protected type(id: string, text: string): void {
    this.#edits.setText(id, { text }, { live: true });
  }

  /** Controls give the keyboard back. The field is also left for a moment when its words are asked for. */
  protected leave(field: HTMLElement, next: EventTarget | null): void {
    if (next instanceof Element && !next.closest('[data-board]')) return;
    queueMicrotask(() => document.activeElement !== field && this.end());
  }

  protected end(): void {
    if (this.#studio.typing() === null) return;
    this.#studio.work.settle();
    this.#studio.typing.set(null);
  }
}
