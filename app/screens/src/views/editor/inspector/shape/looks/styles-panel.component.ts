/*
 * Offers whole styles as tiles painted in the selected shape's own colour, and marks the one the
 * shape wears. Pointing at a tile or pressing it wraps the change in a function for LookPreviews,
 * which tries it live or keeps it. The tiles are worked out again when the selection or the active
 * object changes.
 */
import { Component, computed, inject } from '@angular/core';
import { isPicture } from '@vantelle/canvas-engine/looks/picture-effects';
import { OpenPage } from '../../../page/open-page.ts';
import { ShapeLooks } from '../../../page/shapes/shape-looks.ts';
import { LookPreviews } from '../../../page/looks/look-preview.ts';
import { ownColour } from '../../../page/shapes/shape-look-parts.ts';
import { LookTiles } from './look-tiles.component.ts';
import { styleTiles } from './look-paint.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** Fill, outline and shadow of a shape in one press. */
@Component({
  selector: 'pellu-shape-styles',
  imports: [LookTiles],
  template: `
    <pellu-look-tiles
      [looks]="looks()"
      [worn]="shapeLooks.shapeStyleOn()"
      (preview)="lookPreviews.preview(wear($event, { live: true }))"
      (commit)="lookPreviews.commit(wear($event))"
    />
    <p class="hint">
      A style is the shape's fill, outline and shadow together, in its own colour: Colour, Border and Shadow
      take it further.
    </p>
  `,
  styleUrl: '../../shared/panel.css',
})
export class ShapeStyles {
  protected readonly page = inject(OpenPage);
  protected readonly shapeLooks = inject(ShapeLooks);
  protected readonly lookPreviews = inject(LookPreviews);
  protected readonly looks = computed(() => {
    // The outline of a shape made of parts follows what can be seen of it: without a fill there would be none.
    const isMadeOfParts = isPicture(this.page.activeObject());
    return styleTiles(ownColour(this.page.selection())).filter(
      ({ id }) => id !== 'outline' || !isMadeOfParts,
    );
  });

  /**
   * Hands back a function instead of applying the style at once, so that LookPreviews decides when
   * it runs. A preview passes live: true, a press leaves how out.
   */
  protected wear(id: string, how?: Ending): () => Promise<void> {
    return () => this.shapeLooks.applyShapeStyle(id, how);
  }
}
