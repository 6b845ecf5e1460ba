/*
 * Draws the collage on a canvas and turns the wheel into zoom, of a photo or of the whole page. An
 * effect reads the signals that the drawing depends on and asks the frame loop for a drawing;
 * #draw takes their latest values to the engine. The page's size comes from StageView, which
 * measures the area when a ResizeObserver reports it, so a resized window ends in a new drawing,
 * too. The component provides the stage's services itself, so they share their state within one
 * stage.
 */
import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import type { Size } from '@vantelle/design-format';
import { itemBox, itemOf, type PlacedBox } from '@vantelle/design-format/collage/index';
import { FrameLoop } from '../../../shared/studio/stage/frame-loop.ts';
import { Placed } from '../../../shared/studio/stage/placed.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { ChosenFrames } from './chosen-frames.component.ts';
import { ItemBar } from './item-bar.component.ts';
import { MissingPhotos } from './missing-photos.component.ts';
import { PhotoZoom, wheelFactor } from './photo-zoom.ts';
import { PhotoPrompts } from './prompts.component.ts';
import { StageDrops } from './stage-drops.ts';
import { StageLines } from './stage-lines.component.ts';
import { StageMarks } from './stage-marks.ts';
import { StageMoves } from './stage-moves.ts';
import { StagePresses } from './stage-presses.ts';
import { StageShaping } from './stage-shaping.ts';
import { givesKeysBack } from '../../../controls/keys-and-pointer/kept-focus.ts';
import { StageTyping } from './typing.component.ts';
import { StageView } from './stage-view.ts';
import { CollageZoom } from './zoom-bar.component.ts';

const MOST_DENSITY = 2;
/** The longest side of the drawing, in pixels of the canvas: beyond that it is stretched. */
const MOST_SIDE = 4096;
const ZOOM_STEP = 1.1;

/** The size of a canvas that shows a page sharply. */
function sharpSize({ width, height }: Size): Size {
  // At a ratio of 2 a page of 3000 × 1500 is held to 4096 / 3000, about 1.37, and gets a canvas of
  // 4096 × 2048. One density for both sides keeps its shape.
  const density = Math.min(devicePixelRatio || 1, MOST_DENSITY, MOST_SIDE / Math.max(width, height));
  return { width: Math.round(width * density), height: Math.round(height * density) };
}

/** The page that shows, with all that changes it by hand. */
@Component({
  selector: 'pellu-collage-stage',
  imports: [ChosenFrames, CollageZoom, ItemBar, MissingPhotos, PhotoPrompts, Placed, StageLines, StageTyping],
  providers: [PhotoZoom, StageDrops, StageMarks, StageMoves, StagePresses, StageShaping, StageView],
  templateUrl: './stage.component.html',
  styleUrl: './stage.component.css',
})
export class CollageStage {
  protected readonly studio = inject(CollageStudio);
  protected readonly view = inject(StageView);
  protected readonly marks = inject(StageMarks);
  protected readonly presses = inject(StagePresses);
  protected readonly drops = inject(StageDrops);
  readonly #photoZoom = inject(PhotoZoom);
  protected readonly area = viewChild.required<ElementRef<HTMLElement>>('area');
  protected readonly canvas = viewChild<ElementRef<HTMLCanvasElement>>('canvas');
  readonly #frames = new FrameLoop(() => this.#draw());

  /** The item under the pointer, unless it is chosen. */
  protected readonly hovered = computed(() => {
    const id = this.marks.hovered();
    return id === null || this.studio.selection().includes(id) ? null : this.#boxOf(id);
  });
  /** The keyboard has come to the page, which shows it only then: nearly every click gives it the focus. */
  protected readonly isReached = signal(false);
  protected readonly givesKeysBack = givesKeysBack;
  protected readonly edited = computed(() => this.#boxOf(this.studio.editing()));
  protected readonly isClear = computed(() => this.studio.project()?.background.kind === 'none');

  constructor() {
    this.#watchArea();
    // The reads here are what brings a new drawing, so a signal that #draw comes to depend on has
    // to be read here as well.
    effect(() => {
      // Whatever changes the drawing.
      for (const read of [this.studio.project, this.view.box, this.canvas, this.studio.editing]) read();
      for (const read of [this.studio.typing, this.studio.engine]) read();
      // Only the tracking counts: a new version asks for a drawing although the engine is still
      // the same object.
      this.studio.engine()?.version();
      this.#frames.request();
    });
  }

  /**
   * The photo being edited has the first go at the wheel. Without one, a plain turn is left to the
   * browser, which scrolls the area; with Ctrl or Meta the default is stopped, or the browser
   * would zoom its whole window.
   */
  protected wheel(wheel: WheelEvent): void {
    const editing = this.studio.editing();
    const isPhoto = editing !== null && this.#photoZoom.turn(wheel, editing);
    if (!isPhoto && !wheel.ctrlKey && !wheel.metaKey) return;
    wheel.preventDefault();
    if (!isPhoto) this.view.zoomBy(wheelFactor(wheel, ZOOM_STEP), wheel);
  }

  #boxOf(id: string | null): PlacedBox | null {
    const project = this.studio.project();
    const item = project && id !== null ? itemOf(project, id) : undefined;
    return project && item ? itemBox(project, item) : null;
  }

  #draw(): void {
    const project = this.studio.project();
    const engine = this.studio.engine();
    const canvas = this.canvas()?.nativeElement;
    const box = this.view.box();
    // Giving up is enough: the effect reads each of these, so the one that was lacking asks for a
    // drawing when it comes.
    if (!project || !engine || !canvas || !box.width || !box.height) return;
    const { width, height } = sharpSize(box);
    // Giving a canvas its size clears it.
    if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
    const editing = this.studio.editing();
    const typing = this.studio.typing();
    // A text that is being typed is left out of the drawing. Spreading `false` adds nothing, so
    // otherwise there is no `skip` at all.
    engine.draw(canvas, project, { editing, ...(typing !== null && { skip: new Set([typing]) }) });
  }

  #watchArea(): void {
    const sizes = new ResizeObserver(() => this.view.measure());
    afterNextRender(() => {
      const area = this.area().nativeElement;
      // The view needs the area before the observer starts, since measure() does nothing without
      // one. Observing reports the size once by itself, which makes the first measurement.
      this.view.area.set(area);
      sizes.observe(area);
    });
    inject(DestroyRef).onDestroy(() => {
      sizes.disconnect();
      this.#frames.stop();
    });
  }
}
