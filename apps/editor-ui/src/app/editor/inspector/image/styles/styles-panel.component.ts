import { Component, computed, inject } from '@angular/core';
import { PICTURE_STYLES, STYLE_GROUPS, type StyleId } from '@vantelle/canvas-engine/styles/looks.table';
import { CanvasBridge } from '../../../../state/bridge/canvas-bridge.ts';
import type { PictureLook } from '../../../../state/bridge/groups/picture-styles.ts';
import { stylePainters } from '../../../../state/bridge/style-painters.ts';
import { EditorPrefs } from '../../../../state/editor-prefs.ts';
import { Slider } from '../../../../ui/slider.component.ts';
import { EffectsFold } from '../../shared/effects/effects-fold.component.ts';
import type { EffectPart } from '../../shared/effects/effects-panel.component.ts';
import type { PaintLook } from '../looks/look-previews.ts';
import { PictureLooks } from '../looks/picture-looks.component.ts';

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
  imports: [EffectsFold, PictureLooks, Slider],
  template: `
    <pellu-picture-looks
      name="Styles"
      [groups]="groups"
      [worn]="worn()?.id ?? null"
      [paint]="paint"
      (tried)="bridge.previewLook(wear($event, false))"
      (chosen)="bridge.choose(wear($event))"
    />
    @if (worn(); as worn) {
      <pellu-slider
        cls="style-strength"
        label="Strength"
        unit="%"
        [max]="1"
        [step]="0.01"
        [scale]="100"
        [value]="worn.strength"
        (live)="strengthen(worn, $event, false)"
        (commit)="strengthen(worn, $event, true)"
      />
    }
    @if (prefs.visible('effects')) {
      <pellu-effects-fold holds="glow" [only]="layers" />
    }
  `,
  styleUrl: '../../shared/panel.css',
})
export class StylesPanel {
  protected readonly bridge = inject(CanvasBridge);
  protected readonly prefs = inject(EditorPrefs);
  protected readonly groups = GROUPS;
  protected readonly layers: readonly EffectPart[] = ['glow'];
  protected readonly paint = paint;
  protected readonly worn = computed(() => this.bridge.selection()?.look);

  /** Another style shows as strongly as the one before. */
  protected wear(id: string | null, commit = true): () => void {
    const strength = this.worn()?.strength || 1;
    return () => this.bridge.setStyleLook(id, strength, commit);
  }

  protected strengthen({ id, painted }: PictureLook, strength: number, commit: boolean): void {
    if (painted) this.bridge.setPaintedStrength(strength, commit);
    else this.bridge.setStyleLook(id, strength, commit);
  }
}
