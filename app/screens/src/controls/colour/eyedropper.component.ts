import { Component, DestroyRef, inject, input, output, signal } from '@angular/core';
import { PAGE_COLOURS } from './page-colours.ts';
import { isPanelAt, pixelAt } from './pixel-at.ts';

interface Loupe {
  x: number;
  y: number;
  hex: string | null;
}

/**
 * Covers the window while a colour is taken from it: a chip beside the pointer shows the colour beneath it,
 * a press picks it. Any button but the main one only ends it.
 */
@Component({
  selector: 'pellu-eyedropper',
  template: `
    <div
      class="sampler"
      (pointermove)="sampleMove($event)"
      (pointerdown)="samplePick($event)"
      (mousedown)="$event.preventDefault()"
      (contextmenu)="$event.preventDefault()"
    ></div>
    @if (loupe(); as loupe) {
      <div
        class="loupe"
        [class.none]="!loupe.hex"
        [style.left.px]="loupe.x + 14"
        [style.top.px]="loupe.y + 14"
        [style.--colour]="loupe.hex"
      >
        <span>{{ loupe.hex ?? 'No colour' }}</span>
      </div>
    }
  `,
  styles: `
    .sampler {
      position: fixed;
      inset: 0;
      cursor: crosshair;
      pointer-events: auto;
      touch-action: none;
    }
    .loupe {
      position: fixed;
      display: grid;
      align-items: end;
      width: 68px;
      height: 64px;
      overflow: hidden;
      border: 1px solid var(--line);
      border-radius: var(--radius-large);
      background: var(--colour, transparent);
      box-shadow: var(--shadow);
      pointer-events: none;
    }
    .loupe span {
      background: var(--raised);
      color: var(--ink);
      font: 500 var(--type-small) / 20px var(--font);
      font-variant-numeric: tabular-nums;
      text-align: center;
    }
  `,
})
export class Eyedropper {
  /** What the eyedropper was taken from; a press on it closes everything again. */
  readonly anchor = input.required<Element>();
  /** Nobody asked for it: panels have no colour then, and a press on one closes everything. */
  readonly unasked = input(false);
  readonly pick = output<string>();
  readonly done = output();
  readonly close = output();

  protected readonly loupe = signal<Loupe | null>(null);
  private readonly page = inject(PAGE_COLOURS, { optional: true });
  private readonly destroyRef = inject(DestroyRef);
  private reading = false;
  private next: { x: number; y: number } | null = null;

  protected sampleMove({ clientX: x, clientY: y }: PointerEvent): void {
    this.loupe.update((loupe) => ({ x, y, hex: loupe?.hex ?? null }));
    this.next = { x, y };
    if (!this.reading) void this.readUnder();
  }

  protected async samplePick(event: PointerEvent): Promise<void> {
    event.preventDefault();
    const { button, clientX: x, clientY: y } = event;
    if (document.elementsFromPoint(x, y).includes(this.anchor())) return this.close.emit();
    if (button === 0) {
      const hex = await this.pixelAt(x, y);
      if (this.destroyRef.destroyed) return;
      if (hex) this.pick.emit(hex);
      else if (this.unasked()) return this.close.emit();
    }
    this.done.emit();
  }

  /** One read at a time, always of the newest place: the pointer moves faster than reads end. */
  private async readUnder(): Promise<void> {
    this.reading = true;
    while (this.next) {
      const { x, y } = this.next;
      this.next = null;
      const hex = await this.pixelAt(x, y);
      this.loupe.update((loupe) => loupe && { ...loupe, hex });
    }
    this.reading = false;
  }

  private async pixelAt(x: number, y: number): Promise<string | null> {
    if (this.unasked() && isPanelAt(x, y)) return null;
    return pixelAt(x, y, this.page?.surfaces());
  }
}
