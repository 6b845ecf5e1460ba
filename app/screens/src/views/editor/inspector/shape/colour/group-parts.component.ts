/*
 * Lists the colours of a group as fields and sends each change to the page. The list is a copy
 * that holds every colour as a pair: from is the colour at the last step, now is the one in the
 * field. set changes the copy first, then asks GroupColours to turn from into now. A new selection
 * or history step replaces the copy with fresh readings.
 */
import { Component, computed, inject, linkedSignal, untracked } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { GroupColours } from '../../../page/looks/group-colours.ts';
import { EditorPrefs } from '../../../../../services/preferences/editor-prefs.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { ShapeColour } from './shape-colour.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** The colours of a group: of all its elements together, and one line for each of them. */
@Component({
  selector: 'pellu-group-parts',
  imports: [ColorField],
  template: `
    <h4 class="heading">Colours in this group</h4>
    <div>
      @for (part of parts(); track part.index) {
        <div class="line" [attr.data-part]="part.index">
          <span class="name" [title]="part.name">{{ part.name }}</span>
          @for (colour of part.colours; track $index) {
            <pellu-color-field
              [compact]="true"
              [showPalette]="false"
              [value]="colour.now"
              (preview)="set(part.index, $index, $event, { live: true })"
              (commit)="set(part.index, $index, $event)"
            />
          }
        </div>
      }
    </div>
    <p class="hint">
      Each colour changes only that part. Double-click the group to edit its parts one by one.
    </p>
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    :host {
      gap: var(--space-2);
      padding: 0;
    }
    .line {
      flex-wrap: wrap;
      justify-content: end;
      gap: 6px;
    }
    .name {
      flex: 1 0 35%;
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class GroupParts {
  readonly #page = inject(OpenPage);
  readonly #groupColours = inject(GroupColours);
  readonly #prefs = inject(EditorPrefs);
  readonly #colour = inject(ShapeColour);

  /** As they were at the last step, with the colour that is being chosen: the fields stand still meanwhile. */
  protected readonly parts = linkedSignal({
    source: computed(() => `${this.#page.selection()?.id} ${this.#page.historyStep()}`),
    // Both readings are untracked, so the source string alone rebuilds the list. The first line
    // has the index null, which set passes on in place of a part's number.
    computation: () =>
      [
        { index: null, name: 'All parts', colors: untracked(this.#colour.all) },
        ...(untracked(this.#page.selection)?.parts ?? []),
      ].map(({ index, name, colors }) => ({
        index,
        name,
        colours: colors.map((from) => ({ from, now: from })),
      })),
  });

  protected set(index: number | null, at: number, now: string, how?: Ending): void {
    const part = this.parts().find((one) => one.index === index)!;
    // Stays the same through a whole drag: going from red over green to blue sends red and green,
    // then red and blue.
    const { from } = part.colours[at]!;
    // Makes a new array; the one in the signal is not altered, so the update below gives the
    // template fresh objects to compare.
    const colours = part.colours.with(at, { from, now });
    this.parts.update((parts) => parts.map((one) => (one === part ? { ...one, colours } : one)));
    this.#groupColours.setGroupPartColor(index, from, now, how);
    // Live changes are kept out, or the shades passed during a drag would fill the recent colours.
    if (!how?.live) this.#prefs.markRecent('colour', now);
  }
}
