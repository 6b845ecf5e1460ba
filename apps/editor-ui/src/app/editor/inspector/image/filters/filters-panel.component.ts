import { Component, computed, inject } from '@angular/core';
import { photoFilterById, previewPhotoFilter } from '@vantelle/canvas-engine/filters/photo-filters';
import { FILTER_THEMES } from '@vantelle/canvas-engine/filters/photo-filters.table';
import { CanvasBridge } from '../../../../state/bridge/canvas-bridge.ts';
import { EditorPrefs } from '../../../../state/editor-prefs.ts';
import { Slider } from '../../../../ui/slider.component.ts';
import { FocusPanel } from '../../focus-panel.ts';
import type { PaintLook } from '../looks/look-previews.ts';
import { PictureLooks } from '../looks/picture-looks.component.ts';

const GROUPS = FILTER_THEMES.map(({ id, name, presets }) => ({ id, name, looks: presets }));

const paint: PaintLook = (pixels, id) => {
  previewPhotoFilter(pixels, photoFilterById(id)!);
  return pixels;
};

/** Moods for a whole photo. */
@Component({
  selector: 'pellu-filters',
  imports: [PictureLooks, Slider],
  template: `
    <pellu-picture-looks
      name="Filter themes"
      [groups]="groups"
      [worn]="worn()?.id ?? null"
      [paint]="paint"
      (tried)="bridge.previewLook(wear($event, false))"
      (chosen)="bridge.choose(wear($event))"
    />
    @if (worn(); as worn) {
      <pellu-slider
        cls="filter-strength"
        label="Strength"
        unit="%"
        [max]="1"
        [step]="0.01"
        [scale]="100"
        [value]="worn.strength"
        (live)="bridge.setFilterPreset(worn.id, $event, false)"
        (commit)="bridge.setFilterPreset(worn.id, $event)"
      />
    }
    @if (prefs.visible('adjust')) {
      <button type="button" class="button" (click)="focus.open('image', 'adjust')">
        Fine-tune in Adjust ›
      </button>
    }
  `,
  styleUrl: '../../shared/panel.css',
})
export class FiltersPanel {
  protected readonly bridge = inject(CanvasBridge);
  protected readonly focus = inject(FocusPanel);
  protected readonly prefs = inject(EditorPrefs);
  protected readonly groups = GROUPS;
  protected readonly paint = paint;
  protected readonly worn = computed(() => this.bridge.selection()?.filter);

  /** Another filter shows as strongly as the one before. */
  protected wear(id: string | null, commit = true): () => void {
    const strength = this.worn()?.strength || 1;
    return () => this.bridge.setFilterPreset(id, strength, commit);
  }
}
