/*
 * Changes the shape, the corners and the border of the chosen frame, or turns the frame into a
 * mosaic. Several computeds read `frame()!`, so this section may only be drawn while a frame is
 * chosen. Shapes go through CollageEdits, borders through CollageEditing, and a mosaic is made by
 * CollageItems.
 */
import { Component, computed, inject, signal } from '@angular/core';
import {
  choicePath,
  FRAME_CHOICES,
  mosaicOutline,
  THEME_CHOICES,
  type FrameBorder,
  type FrameChoice,
  type FrameItem,
} from '@vantelle/design-format/collage/index';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { ColourLine } from '../../../../shared/studio/inspector/colour-line.component.ts';
import { CollageEdits } from '../../state/collage-edits.ts';
import { CollageItems } from '../../state/collage-items.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { CollageEditing } from '../collage-editing.ts';
import { choiceOf } from '../summaries.ts';

const PLAIN = { id: '', name: 'Shape', choices: FRAME_CHOICES };
/**
 * The shapes for which `hasCorners` is true.
 */
const CORNERS: readonly FrameItem['shape'][] = ['rect', 'rounded', 'square', 'polaroid'];

/** The shape of a frame, and its edge. */
@Component({
  selector: 'pellu-collage-frame',
  imports: [ColourLine, ModelValue, Slider],
  templateUrl: './frame-section.component.html',
  styleUrls: ['../../../../shared/studio/inspector/section.css', './frame-section.component.css'],
})
export class FrameSection {
  protected readonly editing = inject(CollageEditing);
  protected readonly studio = inject(CollageStudio);
  protected readonly edits = inject(CollageEdits);
  readonly #items = inject(CollageItems);
  protected readonly pathOf = choicePath;
  protected readonly frame = this.editing.frame;
  protected readonly chosen = computed(() => choiceOf(this.frame()!));
  /** The themes show when one of their shapes is chosen, and when the person asks for them. */
  protected readonly asked = signal(false);
  protected readonly themes = computed(() =>
    this.asked() || this.frame()?.shape === 'path' ? [PLAIN, ...THEME_CHOICES] : [PLAIN],
  );
  protected readonly hasCorners = computed(() => CORNERS.includes(this.frame()!.shape));
  /**
   * Three states are told apart: undefined follows the collage, null means no border, and an
   * object is the frame's own. A check for a falsy value alone would mix up the first two.
   */
  protected readonly border = computed(() => {
    const { border } = this.frame()!;
    if (border === undefined) return 'collage';
    return border ? 'own' : 'none';
  });
  protected readonly most = computed(() => ({
    radius: Math.round(200 * this.studio.unit()),
    border: this.editing.habits().most.stroke,
  }));

  protected reshape({ look }: FrameChoice): void {
    // A choice whose look names no shape counts as a plain rectangle.
    const { shape = 'rect' } = look;
    this.edits.reshape([this.frame()!.id], { ...look, shape } as FrameItem);
  }

  /** Divides the frame's shape among many photos. */
  protected divide(frame: FrameItem): void {
    // Ends a change that is still going on before the frame is replaced, so that the two don't run
    // into each other.
    this.studio.work.finish();
    const known = [PLAIN, ...THEME_CHOICES].flatMap(({ choices }) => choices);
    // The mosaic takes the name of the chosen shape, or else the name the frame carries, or else
    // 'Shape'.
    const name = known.find(({ id }) => id === this.chosen())?.name ?? frame.shapeName ?? 'Shape';
    void this.#items.toMosaic(frame.id, mosaicOutline({ id: '', name, look: frame }));
  }

  protected setBorder(mode: string): void {
    const { color, width } = this.studio.project()!.border;
    // An own border starts out like the collage's. Where that has a width of 0, it would be
    // invisible, so 8 units are taken: with a unit of 0.5, that is 4.
    const own: FrameBorder = { color, width: width || Math.round(8 * this.studio.unit()) };
    // The keys are the words that `border` gives, so both must change together. A mode that isn't
    // listed gives undefined, the same as 'collage'.
    this.editing.set({ border: { collage: undefined, none: null, own }[mode] });
  }
}
