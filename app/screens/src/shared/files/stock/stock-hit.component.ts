import { Component, computed, input, signal } from '@angular/core';
import type { StockHit } from '@vantelle/host-bridge';
import { STOCK_DRAG_TYPE } from '../../../services/media/drag-kinds.ts';
import { clipLength, hitLabel, rowsOf } from './stock-words.ts';

/** A picture or clip of the stock-photo service. A clip plays while it is pointed at. It can be dragged onto the page. */
@Component({
  selector: 'button[pelluStockHit]',
  template: `
    <img alt="" loading="lazy" decoding="async" draggable="false" [src]="hit().thumb" />
    @if (plays()) {
      <video autoplay loop [muted]="true" [src]="hit().preview"></video>
    }
    @if (hit().duration; as seconds) {
      <span>{{ length(seconds) }}</span>
    }
  `,
  host: {
    type: 'button',
    draggable: 'true',
    '[title]': 'label()',
    '[attr.aria-label]': 'label()',
    '[attr.data-stock-hit]': 'hit().id',
    '[attr.data-stock-hit-kind]': 'hit().kind',
    '[class.adding]': 'adding()',
    '[style.grid-row-end]': '"span " + rows()',
    '(pointerenter)': 'pointed.set(true)',
    '(pointerleave)': 'pointed.set(false)',
    '(focus)': 'pointed.set(true)',
    '(blur)': 'pointed.set(false)',
    '(dragstart)': 'drag($event)',
  },
  styles: `
    :host {
      position: relative;
      overflow: hidden;
      margin-bottom: var(--space-2);
      border-radius: 8px;
      background: var(--well);
    }
    :host(:enabled:hover)::after,
    :host(:focus-visible)::after {
      position: absolute;
      inset: 0;
      border-radius: inherit;
      box-shadow: inset 0 0 0 2px var(--accent);
      content: '';
    }
    :host(.adding) img {
      opacity: 0.4;
    }
    /* The ring turns in the middle of the picture, which stays. */
    :host([aria-busy='true']) {
      display: grid;
      place-items: center;
    }
    :host([aria-busy='true'])::before {
      position: relative;
      z-index: 1;
      margin: 0;
      color: var(--ink);
    }
    :host([aria-busy='true']) > img:first-child {
      display: block;
    }
    img,
    video {
      position: absolute;
      width: 100%;
      height: 100%;
      inset: 0;
      object-fit: cover;
    }
    span {
      position: absolute;
      right: 6px;
      bottom: 6px;
      padding: 0 6px;
      border-radius: var(--radius-round);
      background: #000000a6;
      color: #ffffff;
      font-size: var(--type-small);
    }
  `,
})
export class StockHitTile {
  readonly hit = input.required<StockHit>({ alias: 'pelluStockHit' });
  readonly adding = input(false);
  protected readonly pointed = signal(false);
  protected readonly plays = computed(
    () => this.pointed() && this.hit().kind === 'video' && this.hit().preview,
  );
  protected readonly label = computed(() => hitLabel(this.hit()));
  protected readonly rows = computed(() => rowsOf(this.hit()));
  protected readonly length = clipLength;

  /** The board fetches what is dropped on it. */
  protected drag({ dataTransfer }: DragEvent): void {
    dataTransfer!.effectAllowed = 'copy';
    dataTransfer!.setData(STOCK_DRAG_TYPE, JSON.stringify(this.hit()));
  }
}
