import { Component, computed, inject } from '@angular/core';
import { PICTURE_STYLES, STYLE_GROUPS, type StyleId } from '@vantelle/canvas-engine/styles/looks.table';
import { CanvasBridge } from '../../../../state/bridge/canvas-bridge.ts';
import { stylePainters } from '../../../../state/bridge/style-painters.ts';
import { EditorPrefs } from '../../../../state/editor-prefs.ts';
import { EffectsFold } from '../../shared/effects/effects-fold.component.ts';
import type { EffectPart } from '../../shared/effects/effects-panel.component.ts';
import type { PaintLook } from '../looks/look-previews.ts';
import { PictureLooks, type WearLook } from '../looks/picture-looks.component.ts';

const GROUPS = STYLE_GROUPS.map((group) => ({
  ...group,
  looks: PICTURE_STYLES.filter((style) => style.group === group.id),
}));

const paint: PaintLook = async (pixels, id) => {
  const painted = await stylePainters.paint(pixels, id as StyleId, pixels);
  return painted && new ImageData(painted.data as Uint8ClampedArray<ArrayBuffer>, painted.width);
};

/** A photo as a comic, a drawing, a print or a piece of metal. */
@Component({
  selector: 'pellu-styles',
  imports: [EffectsFold, PictureLooks],
  template: `
    <pellu-picture-looks name="Styles" [groups]="groups" [worn]="worn()" [paint]="paint" [wear]="wear" />
    @if (prefs.visible('effects')) {
      <pellu-effects-fold holds="glow" [only]="layers" />
    }
  `,
  styleUrl: '../../shared/panel.css',
})
export class StylesPanel {
  readonly #bridge = inject(CanvasBridge);
  protected readonly prefs = inject(EditorPrefs);
  protected readonly groups = GROUPS;
  protected readonly layers: readonly EffectPart[] = ['glow'];
  protected readonly paint = paint;
  protected readonly worn = computed(() => this.#bridge.selection()?.look);

  /** What a model has painted only gets another strength here. */
  protected readonly wear: WearLook = (id, strength, commit) => {
    const worn = this.worn();
    if (worn?.painted && worn.id === id) this.#bridge.setPaintedStrength(strength, commit);
    else this.#bridge.setStyleLook(id, strength, commit);
  };
}
