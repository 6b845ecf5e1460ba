import { Component, effect, inject, signal } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Locks } from '../../page/arranging/locks.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { Board, type Place } from '../board.ts';
import { lockedUnder } from '../right-click.ts';
import { barPlace, type StageBox } from './bar-place.ts';
import { followPage, onStage, othersOnStage } from './on-stage.ts';

interface LockedPlace {
  boxes: readonly StageBox[];
  bar: Place;
}

const isSame = (one: LockedPlace | null, other: LockedPlace | null): boolean =>
  JSON.stringify(one) === JSON.stringify(other);

/** The box round all of these. */
function boxRound(boxes: readonly StageBox[]): StageBox {
  const x = Math.min(...boxes.map((box) => box.x));
  const y = Math.min(...boxes.map((box) => box.y));
  const right = Math.max(...boxes.map((box) => box.x + box.width));
  const foot = Math.max(...boxes.map((box) => box.y + box.height));
  return { x, y, width: right - x, height: foot - y };
}

/** Shows what has just been locked, tells why a press on a locked element does nothing, and unlocks it. */
@Component({
  selector: 'pellu-locked-bar',
  imports: [Icon],
  template: `
    @if (at(); as place) {
      @for (box of place.boxes; track $index) {
        <div
          class="outline"
          [style.left.px]="box.x"
          [style.top.px]="box.y"
          [style.width.px]="box.width"
          [style.height.px]="box.height"
        ></div>
      }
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
        <button type="button" class="button quiet" (click)="locks.unlockPointedOut()">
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
  readonly #page = inject(OpenPage);
  protected readonly locks = inject(Locks);
  readonly #board = inject(Board);
  protected readonly at = signal<LockedPlace | null>(null, { equal: isSame });

  constructor() {
    this.#page.onAttach((canvas) =>
      canvas.on('mouse:down', ({ e, target }) => {
        const isMain = !(e instanceof MouseEvent) || e.button === 0;
        const found = !target && isMain ? lockedUnder(this.#page, e as MouseEvent) : undefined;
        this.locks.pointedOut = found ? [found] : [];
        this.#look();
      }),
    );
    effect(() => {
      if (!this.#page.selection()) return;
      this.locks.pointedOut = [];
      this.at.set(null);
    });
    followPage(() => this.#look());
  }

  #look(): void {
    const asked = this.locks.pointedOut;
    if (!asked.length) return this.at.set(null);
    const page = this.#page.pageElements();
    this.locks.pointedOut = page.filter((element) => element.locked && asked.includes(element));
    const found = this.locks.pointedOut.flatMap((element) => onStage(this.#board, element) ?? []);
    if (!found.length) return this.at.set(null);
    const boxes = found.map(({ box }) => box);
    const { view } = found[0]!;
    const round = boxRound(boxes);
    const others = othersOnStage(this.#page, this.#board, round);
    this.at.set({ boxes, bar: barPlace(round, view, { others }) });
  }
}
