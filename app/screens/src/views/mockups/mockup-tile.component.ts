/*
 * Joins one mockup to the shared studio. Whether it is chosen or a favourite is computed from the
 * studio by id, so tiles of the same mockup in different rows agree without telling each other.
 * Editing and downloading are outputs, left to the component around the tile.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';
import { Icon } from '../../controls/icons/icon.component.ts';
import { MockupPicture } from './mockup-picture.component.ts';
import { MockupStudio } from './mockup-studio.ts';

/** A product with the chosen design on it, to choose, to edit and to save. */
@Component({
  selector: 'pellu-mockup-tile',
  imports: [Icon, MockupPicture],
  templateUrl: './mockup-tile.component.html',
  styleUrl: './mockup-tile.component.css',
  host: { '[class.chosen]': 'chosen()' },
})
export class MockupTile {
  readonly mockup = input.required<ListedMockup>();
  readonly edit = output<ListedMockup>();
  readonly download = output<ListedMockup>();
  protected readonly studio = inject(MockupStudio);
  /**
   * Also sets the class on the host element, so the look follows the studio's selection.
   */
  protected readonly chosen = computed(() => this.studio.selected().includes(this.mockup().id));
  protected readonly favourite = computed(() => this.studio.isFavourite(this.mockup().id));
}
