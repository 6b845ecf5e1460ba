/*
 * Shows the surfaces that controls sit on: toolbars, a stage, cards, a section and notes, with
 * filter chips and a badge between them. Almost all of it is fixed markup whose buttons have no
 * handlers. The one piece of state here is the chosen filter, which the chips read and write
 * through a two-way binding.
 */
import { Component, signal } from '@angular/core';
import { FilterChips } from '../lists/filter-chips.component.ts';
import { Icon } from '../icons/icon.component.ts';
import { Section } from '../panels/section.component.ts';

/**
 * The name serves as the id too: 'Cards' becomes `{ id: 'Cards', name: 'Cards' }`, so names must
 * differ. The list is made once for the module, and copies of the section share it.
 */
const FILTERS = ['All', 'Cards', 'Stickers'].map((name) => ({ id: name, name }));

/**
 * The pressed look of Bold and of the chosen card is the class `on`, written into the markup, so
 * clicking doesn't move it. The `i` elements stand where a card's picture would be, as blocks 90px
 * high with a gradient. Card buttons are 140px wide, and the empty card takes what is left of the
 * row.
 */
@Component({
  selector: 'pellu-surfaces-section',
  imports: [FilterChips, Icon, Section],
  template: `
    <div class="toolbar">
      <button class="icon-button" title="Undo"><pellu-icon name="undo" /></button>
      <button class="icon-button" title="Redo"><pellu-icon name="redo" /></button>
      <span class="rule"></span>
      <button class="icon-button on" title="Bold"><pellu-icon name="bold" /></button>
      <button class="icon-button" title="Italic"><pellu-icon name="italic" /></button>
      <span class="rule"></span>
      <button class="button quiet">Arrange</button>
    </div>
    <div class="stage">
      <div class="toolbar floating">
        <button class="icon-button" title="Lock"><pellu-icon name="lock" /></button>
        <button class="icon-button" title="Duplicate"><pellu-icon name="duplicate" /></button>
        <button class="icon-button" title="Delete"><pellu-icon name="bin" /></button>
      </div>
    </div>
    <div class="row">
      <button class="card"><i></i>Birthday card</button>
      <button class="card on"><i></i>Chosen</button>
      <div class="card empty">
        <pellu-icon name="image" [size]="24" />
        <h3>No pictures yet</h3>
        <p>Drop some here, or choose them from your computer.</p>
        <button class="button">Add pictures</button>
      </div>
    </div>
    <div class="row">
      <pellu-filter-chips label="Show" [choices]="filters" [(chosen)]="filter" />
      <span class="badge">12</span>
    </div>
    <pellu-section key="gallery" title="A section" summary="What is set in it" help="It folds away.">
      <button class="button">A control</button>
    </pellu-section>
    <p class="note">The design is 5 × 7 in with 0.125 in bleed.</p>
    <p class="note warning">Two pictures are too small to print sharply.</p>
    <p class="note danger">Could not save: the disk is full. Free some space and save again.</p>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }
    .stage {
      padding: var(--space-5);
      background: var(--stage);
      text-align: center;
    }
    .row {
      display: flex;
      align-items: center;
      gap: var(--space-3);
    }
    button.card {
      width: 140px;
      padding: var(--space-2);
    }
    i {
      display: block;
      height: 90px;
      margin-bottom: var(--space-2);
      border-radius: var(--radius-small);
      background: linear-gradient(135deg, #f7971e, #ffd200);
    }
    .empty {
      flex: 1;
    }
  `,
})
export class SurfacesSection {
  protected readonly filters = FILTERS;
  /**
   * Starts at 'All', as the very object that `filters` holds and not a copy. It has to be a
   * writable signal, since `[(chosen)]` sets it.
   */
  protected readonly filter = signal(FILTERS[0]!);
}
