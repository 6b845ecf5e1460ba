import { Component, computed, inject } from '@angular/core';
import { photoFilterById, previewPhotoFilter } from '@vantelle/canvas-engine/filters/photo-filters';
import { FILTER_THEMES } from '@vantelle/canvas-engine/filters/photo-filters.table';
import { OpenPage } from '../../../page/open-page.ts';
import { PhotoFilters } from '../../../page/pictures/photo-filters.ts';
import { EditorPrefs } from '../../../../../services/preferences/editor-prefs.ts';
import { FocusPanel } from '../../focus-panel.ts';
import type { PaintLook } from '../looks/look-previews.ts';
import { PictureLooks, type WearLook } from '../looks/picture-looks.component.ts';

const GROUPS = FILTER_THEMES.map(({ id, name, presets }) => ({ id, name, looks: presets }));

const paint: PaintLook = (pixels, id) => {
  previewPhotoFilter(pixels, photoFilterById(id)!);
  return pixels;
};

/** Moods for a whole photo. */
@Component({
  selector: 'pellu-filters',
  imports: [PictureLooks],
  template: `
    <pellu-picture-looks
      name="Filter themes"
      [groups]="groups"
      [worn]="worn()"
      [paint]="paint"
      [wear]="wear"
    />
    @if (prefs.visible('adjust')) {
      <button type="button" class="button" (click)="focus.open('image', 'adjust')">
        Fine-tune in Adjust ›
      </button>
    }
  `,
  styleUrl: '../../shared/panel.css',
})
export class FiltersPanel {
  readonly #page = inject(OpenPage);
  readonly #photoFilters = inject(PhotoFilters);
  protected readonly focus = inject(FocusPanel);
  protected readonly prefs = inject(EditorPrefs);
  protected readonly groups = GROUPS;
  protected readonly paint = paint;
  protected readonly worn = computed(() => this.#page.selection()?.filter);
  protected readonly wear: WearLook = (id, strength, how) =>
    this.#photoFilters.setFilterPreset(id, strength, how);
}
