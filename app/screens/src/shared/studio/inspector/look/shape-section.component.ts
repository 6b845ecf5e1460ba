import { Component, computed, inject } from '@angular/core';
import type { Outline } from '@vantelle/design-format/video/index';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { ColourLine } from '../colour-line.component.ts';
import { ItemEditing } from '../item-editing.ts';
import { DashList } from './dash-list.component.ts';

const NEW_LINE: Outline = { color: '#ffffff', width: 12 };

/** The ink of a shape, and its corners. */
@Component({
  selector: 'pellu-shape-section',
  imports: [ColourLine, DashList, Slider],
  templateUrl: './shape-section.component.html',
  styleUrl: '../section.css',
})
export class ShapeSection {
  protected readonly editing = inject(ItemEditing);
  protected readonly item = this.editing.shape;
  protected readonly line = computed(() => this.item()?.stroke ?? NEW_LINE);
  /** A corner can't be rounder than half the shorter side. */
  protected readonly mostRound = computed(() => {
    const { width = 0, height = 0 } = this.item() ?? {};
    return Math.round(Math.min(width, height) / 2);
  });
}
