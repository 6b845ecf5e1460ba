import { Component, computed, inject, signal } from '@angular/core';
import { ShortcutService } from '../../../../services/shortcuts/shortcut.service.ts';
import { OpenPage } from '../../page/open-page.ts';
import { Placing } from '../../page/arranging/placing.ts';
import { Stacking } from '../../page/groups/stacking.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { ChosenColourPop } from '../../inspector/shared/colour/chosen-colour-pop.component.ts';
import { ShapeColour } from '../../inspector/shape/colour/shape-colour.ts';
import { FlipButton } from '../image/flip-button.component.ts';
import { PanelButton } from '../shared/panel-button.component.ts';
import { ShapeMore } from './shape-more.component.ts';

/** What people change first about a shape. */
@Component({
  selector: 'pellu-shape-toolbar',
  imports: [ChosenColourPop, FlipButton, Icon, PanelButton, ShapeMore],
  template: `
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
    @for (panel of panels; track panel.key) {
      <pellu-panel-button subject="shape" [panel]="panel.key" [title]="panel.title" [pictured]="true" />
    }
    <i class="rule"></i>
    <pellu-flip-button />
    <button
      type="button"
      class="icon-button"
      data-tb="rotate"
      title="Turn by a quarter"
      (click)="placing.rotateBy(90)"
    >
      <pellu-icon name="rotate" />
    </button>
    <pellu-panel-button
      subject="shape"
      panel="animation"
      word="Animate"
      title="Animate: how it moves in the video"
      [pictured]="true"
    />
    @if (isGroup()) {
      <button
        type="button"
        class="word"
        data-tb="ungroup"
        [title]="ungroupTitle()"
        (click)="stacking.ungroup()"
      >
        <pellu-icon name="ungroup" />
        <span class="name">Ungroup</span>
      </button>
    }
    <i class="rule"></i>
    <pellu-shape-more />
  `,
  styleUrl: '../shared/bar.css',
})
export class ShapeToolbar {
  readonly #keys = inject(ShortcutService);
  protected readonly page = inject(OpenPage);
  protected readonly placing = inject(Placing);
  protected readonly stacking = inject(Stacking);
  protected readonly colour = inject(ShapeColour);
  protected readonly colours = signal(false);
  protected readonly panels = [
    { key: 'styles', title: 'Styles: fill, outline and shadow in one press' },
    { key: 'border', title: 'Border: its line, thickness and colour' },
    { key: 'shadow', title: 'Shadow' },
    { key: 'line', title: 'Line: its thickness and dashes' },
    { key: 'table', title: 'Table: its rows, columns and lines' },
  ];
  protected readonly isGroup = computed(() => this.page.selection()?.qtvType === 'group');
  protected readonly ungroupTitle = computed(
    () => `Ungroup: each part on its own again (${this.#keys.keysFor('ungroup')})`,
  );
}
