import {
  afterRenderEffect,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { FabricImage, Path, util } from '@vantelle/canvas-engine/scene';
import { EscapeCloses } from '../../../../controls/floating/escape-stack.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { barPlace, Board, followPage, onStage, takeDoubleClicks, type Place } from '../../board/index.ts';
import { ToolInHand } from '../tool-in-hand.ts';
import { CROP_SHAPES } from './crop-shapes.table.ts';
import { CropTool } from './crop-tool.ts';
import { HANDLES } from './crop-window.ts';

/** Where the whole picture lies on the stage. */
interface StagePlace {
  /** What turns and mirrors it, as CSS has it. */
  transform: string;
  /** Screen pixels for one of the file, across and down. */
  x: number;
  y: number;
  bar: Place;
  /** How wide the bar may be. */
  room: number;
  /** The shape that the picture shows through. */
  frame: { d: string; transform: string } | null;
}

/** How wide the bar is with all of its fields, and with those for the size alone. */
const WIDTHS = { all: 612, size: 480 };

/** The window through which a picture is seen, with the rest of it darkened round it. */
@Component({
  selector: 'pellu-inline-crop',
  imports: [EscapeCloses, ModelValue],
  templateUrl: './inline-crop.component.html',
  styleUrl: './inline-crop.component.css',
})
export class InlineCrop {
  protected readonly tool = inject(CropTool);
  protected readonly shapes = CROP_SHAPES;
  protected readonly widths = WIDTHS;
  protected readonly handles = HANDLES;
  protected readonly corners = HANDLES.filter((name) => name.length === 2);
  readonly #board = inject(Board);
  readonly #tools = inject(ToolInHand);
  protected readonly picture = viewChild<ElementRef<HTMLElement>>('picture');
  protected readonly bar = viewChild<ElementRef<HTMLElement>>('bar');
  protected readonly place = signal<StagePlace | null>(null, {
    equal: (one, other) => JSON.stringify(one) === JSON.stringify(other),
  });

  protected readonly full = computed(() => {
    const { x, y } = this.place()!;
    const { before } = this.tool.cropping()!;
    return { width: before.fullWidth * x, height: before.fullHeight * y };
  });
  protected readonly window = computed(() => {
    const { x, y } = this.place()!;
    const rect = this.tool.rect();
    return { left: rect.x * x, top: rect.y * y, width: rect.width * x, height: rect.height * y };
  });
  /** What shows of the file, in whole pixels. */
  protected readonly size = computed(() => {
    const { width, height } = this.tool.rect();
    return { width: Math.round(width), height: Math.round(height) };
  });

  constructor() {
    takeDoubleClicks((element) => {
      if (!(element instanceof FabricImage) || element.videoSrc || element.qtvMockup) return null;
      void this.#tools.take('crop');
      return true;
    });
    followPage(() => this.#measure());
    effect(() => {
      if (this.tool.cropping() && this.tool.place()) untracked(() => this.#measure());
    });
    // Only a bar that is there tells how wide it is, and it is another one where there is less room.
    afterRenderEffect(() => this.place() && this.bar() && untracked(() => this.#measure()));
    afterRenderEffect(() => {
      const cropping = this.tool.cropping();
      if (cropping) this.picture()?.nativeElement.replaceChildren(cropping.whole);
      else this.place.set(null);
    });
  }

  #halfBar(): number | undefined {
    const width = this.bar()?.nativeElement.offsetWidth;
    return width ? width / 2 : undefined;
  }

  #measure(): void {
    const cropping = this.tool.cropping();
    const seen = cropping && onStage(this.#board, cropping.picture);
    if (!seen) return this.place.set(null);
    const { before, through } = cropping;
    const { across, down, corner } = this.tool.place();
    const zoom = this.#board.scene!.getZoom();
    const x = Math.hypot(across.x, across.y);
    const y = Math.hypot(down.x, down.y);
    const at = this.#board.toStage(corner);
    const turn = [across.x / x, across.y / x, down.x / y, down.y / y, at.x, at.y];
    // The bar keeps to what stands still, so that its slider doesn't slip away from the pointer.
    const still = through
      ? this.tool.rect()
      : { x: 0, y: 0, width: before.fullWidth, height: before.fullHeight };
    const corners = [still.x, still.x + still.width].flatMap((beside) =>
      [still.y, still.y + still.height].map((below) =>
        this.#board.toStage({
          x: corner.x + beside * across.x + below * down.x,
          y: corner.y + beside * across.y + below * down.y,
        }),
      ),
    );
    const left = Math.min(...corners.map((one) => one.x));
    const top = Math.min(...corners.map((one) => one.y));
    const box = {
      x: left,
      y: top,
      width: Math.max(...corners.map((one) => one.x)) - left,
      height: Math.max(...corners.map((one) => one.y)) - top,
    };
    this.place.set({
      transform: `matrix(${turn.join()})`,
      x: x * zoom,
      y: y * zoom,
      room: seen.view.width - 16,
      bar: barPlace(box, seen.view, { side: this.#halfBar() }),
      frame: through && this.#frameOf(cropping.picture),
    });
  }

  #frameOf({ clipPath }: FabricImage): StagePlace['frame'] {
    if (!(clipPath instanceof Path)) return null;
    const [a, b, c, d, x, y] = clipPath.calcTransformMatrix();
    const zoom = this.#board.scene!.getZoom();
    const { pathOffset } = clipPath;
    const at = this.#board.toStage({
      x: x - a * pathOffset.x - c * pathOffset.y,
      y: y - b * pathOffset.x - d * pathOffset.y,
    });
    const turn = [a, b, c, d].map((share) => share * zoom);
    return { d: util.joinPath(clipPath.path), transform: `matrix(${[...turn, at.x, at.y].join()})` };
  }
}
