import { Component, effect, inject, signal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { CanvasBridge } from '../../../state/bridge/canvas-bridge.ts';
import { Icon } from '../../../ui/icon.component.ts';
import { Board, type Place } from '../board.ts';
import { lockedUnder } from '../right-click.ts';
import { barPlace, type StageBox } from './bar-place.ts';
import { followPage, onStage } from './on-stage.ts';

interface LockedPlace {
  box: StageBox;
  bar: Place;
}

const isSame = (one: LockedPlace | null, other: LockedPlace | null): boolean =>
  JSON.stringify(one) === JSON.stringify(other);

/** Tells why a press on a locked element does nothing, and unlocks it. */
@Component({
  selector: 'pellu-locked-bar',
  imports: [Icon],
  template: `
    @if (at(); as place) {
      <div
        class="outline"
        [style.left.px]="place.box.x"
        [style.top.px]="place.box.y"
        [style.width.px]="place.box.width"
        [style.height.px]="place.box.height"
      ></div>
      <div
        class="toolbar floating"
        role="status"
        [style.left.px]="place.bar.x"
        [style.top.px]="place.bar.y"
        (pointerdown)="$event.stopPropagation()"
        (mousedown)="$event.stopPropagation()"
        (contextmenu)="$event.preventDefault(); $event.stopPropagation()"
      >
        <pellu-icon name="lock" [size]="14" />
        <span>Locked</span>
        <button type="button" class="button quiet" (click)="unlock()">
          <pellu-icon name="unlock" />
          Unlock
        </button>
      </div>
    }
  `,
  styles: `
    .outline {
      position: absolute;
      outline: 1px solid var(--accent);
      pointer-events: none;
    }
    .toolbar {
      position: absolute;
      gap: 6px;
      min-height: 36px;
      padding-left: var(--space-3);
      translate: -50%;
    }
  `,
})
export class LockedBar {
  readonly #bridge = inject(CanvasBridge);
  readonly #board = inject(Board);
  #picked: SceneObject | null = null;
  protected readonly at = signal<LockedPlace | null>(null, { equal: isSame });

  constructor() {
    this.#bridge.onAttach((canvas) =>
      canvas.on('mouse:down', ({ e, target }) => {
        const isMain = !(e instanceof MouseEvent) || e.button === 0;
        this.#picked = !target && isMain ? (lockedUnder(this.#bridge, e as MouseEvent) ?? null) : null;
        this.#look();
      }),
    );
    effect(() => {
      if (!this.#bridge.selection()) return;
      this.#picked = null;
      this.at.set(null);
    });
    followPage(() => this.#look());
  }

  protected unlock(): void {
    if (this.#picked) this.#bridge.unlockObject(this.#picked);
  }

  #look(): void {
    const picked = this.#picked;
    const isThere = picked?.locked && this.#bridge.pageElements().includes(picked);
    if (!isThere) this.#picked = null;
    const found = isThere ? onStage(this.#board, picked) : null;
    this.at.set(found && { box: found.box, bar: barPlace(found.box, found.view, 0) });
  }
}
