import { Component, computed, inject } from '@angular/core';
import { isPicture } from '@vantelle/canvas-engine/looks/picture-effects';
import { dashesOf, type BorderLook } from '../../../page/paint/border-dashes.ts';
import { BorderPanel } from '../../image/border/border-panel.component.ts';
import { BorderLine } from '../../shared/border/border-line.component.ts';
import { EffectsFold } from '../../shared/effects/effects-fold.component.ts';
import { ShapeColour } from '../colour/shape-colour.ts';
import { DashPicture } from './dash-picture.component.ts';
import { BorderLooks } from '../../../page/effects/border-looks.ts';

const LOOKS: readonly { id: BorderLook; name: string; title: string; width: number }[] = [
  { id: 'solid', name: 'Solid', title: 'One line all round', width: 3 },
  { id: 'dashed', name: 'Dashed', title: 'Short dashes', width: 3 },
  { id: 'dotted', name: 'Dotted', title: 'Round dots', width: 3 },
  { id: 'decorative', name: 'Beads', title: 'Large dots, close together', width: 5 },
];

/** Borders for a shape: those of pictures, which can also be dashed or dotted here. */
@Component({
  selector: 'pellu-shape-border',
  imports: [BorderLine, DashPicture, EffectsFold],
  templateUrl: './shape-border.component.html',
  styleUrls: ['../../shared/panel.css', '../shape-tiles.css'],
})
export class ShapeBorder extends BorderPanel {
  protected readonly borderLooks = inject(BorderLooks);
  protected readonly fill = inject(ShapeColour);
  /** The outline of a shape made of parts is drawn round what can be seen of it, and never dashed. */
  protected readonly looks = computed(() => {
    const chosen = this.page.selection();
    return chosen?.borderLook && !this.page.chosen().some(isPicture) ? LOOKS : [];
  });

  protected readonly dashes = ({ id, width }: (typeof LOOKS)[number]) => dashesOf(id, width);
}
