import { Component, inject, signal } from '@angular/core';
import { ChosenColourPop } from '../../inspector/shared/colour/chosen-colour-pop.component.ts';
import { TextColour } from '../../inspector/text/colour/text-colour.ts';
import { LetterButtons } from './letter-buttons.component.ts';
import { PanelButton } from '../shared/panel-button.component.ts';
import { ParagraphButtons } from './paragraph-buttons.component.ts';
import { FontButton } from './text-font.component.ts';
import { TextMore } from './text-more.component.ts';

/** What people change first about a text. */
@Component({
  selector: 'pellu-text-toolbar',
  imports: [ChosenColourPop, LetterButtons, PanelButton, ParagraphButtons, FontButton, TextMore],
  template: `
    <pellu-text-font />
    <i class="rule"></i>
    <pellu-letter-buttons />
    <i class="rule"></i>
    <button
      #chip
      type="button"
      class="word"
      data-tb="colour"
      [title]="'Colour: ' + colour.words()"
      [class.on]="colours()"
      [attr.aria-expanded]="colours()"
      (click)="colours.set(!colours())"
    >
      <span class="swatch round" [style.--colour]="colour.paint()"></span>
      <span class="name">Colour</span>
    </button>
    @if (colours()) {
      <pellu-chosen-colour-pop [colour]="colour" [anchor]="chip" (closed)="colours.set(false)" />
    }
    <pellu-paragraph-buttons />
    <i class="rule"></i>
    <pellu-panel-button
      subject="text"
      panel="effects"
      title="Effects: shadow, outline, neon, curve…"
      oneOnly="Select one text for effects"
    />
    <pellu-panel-button
      class="beside"
      subject="text"
      panel="animation"
      word="Animate"
      title="Animate: how it moves in the video"
      oneOnly="Select one text to animate it"
    />
    <i class="rule"></i>
    <pellu-text-more />
  `,
  styleUrl: '../shared/bar.css',
})
export class TextToolbar {
  protected readonly colour = inject(TextColour);
  protected readonly colours = signal(false);
}
