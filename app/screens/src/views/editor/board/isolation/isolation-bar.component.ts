import { Component, inject } from '@angular/core';
import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { IText } from '@vantelle/canvas-engine/scene';
import { OpenPage } from '../../page/open-page.ts';
import { OpenGroups } from '../../page/groups/open-groups.ts';
import { clipPair } from '../../page/groups/masks.ts';
import { Words } from '../../page/texts/words.ts';
import { Board } from '../board.ts';
import { takeDoubleClicks } from '../board-thing.ts';

/**
 * Says which group is open, and closes it; not while a tool is in hand, which Escape puts down first. A double click on a
 * group opens it and chooses the member there; one beside it closes it again.
 */
@Component({
  selector: 'pellu-isolation-bar',
  template: `
    @if (!board.cursor() && page.isolation(); as open) {
      <div
        class="toolbar floating"
        role="toolbar"
        aria-label="Open group"
        [attr.data-kind]="open.kind"
        (pointerdown)="$event.stopPropagation()"
        (mousedown)="$event.stopPropagation()"
        (dblclick)="$event.stopPropagation()"
      >
        <button type="button" class="button primary" (click)="openGroups.exitIsolation()">Done</button>
        <strong>{{ open.path.join(' › ') }}</strong>
        @if (open.kind === 'clip') {
          <button type="button" class="button quiet" (click)="openGroups.isoChoose('image')">Picture</button>
          <button type="button" class="button quiet" (click)="openGroups.isoChoose('mask')">Shape</button>
        }
        <span>Double-click outside or press Esc to finish</span>
      </div>
    }
  `,
  styles: `
    .toolbar {
      position: absolute;
      z-index: 2;
      bottom: var(--space-2);
      left: 50%;
      gap: var(--space-2);
      max-width: calc(100% - 2 * var(--space-3));
      translate: -50%;
      white-space: nowrap;
    }
    :is(strong, span) {
      overflow: hidden;
      text-overflow: ellipsis;
    }
    /* The name stays when there is little room. */
    span {
      flex-shrink: 99;
      color: var(--muted);
    }
  `,
})
export class IsolationBar {
  protected readonly board = inject(Board);
  protected readonly page = inject(OpenPage);
  protected readonly openGroups = inject(OpenGroups);
  readonly #words = inject(Words);

  constructor() {
    takeDoubleClicks((element) => {
      const pair = clipPair(this.page, element);
      if (pair && isText(pair.mask)) return this.#typeOver(element) || null;
      // A photo in a frame is cropped by a double click.
      return (pair?.image !== element && this.openGroups.enterIsolation(element)) || null;
    });
    this.page.onAttach((canvas) => {
      // Who has typed the words of a photo goes on with the next element, as after any other words.
      canvas.on('mouse:up', ({ isClick, target, scenePoint }) => {
        if (!isClick || target || this.page.isolation()?.kind !== 'clip') return;
        this.openGroups.exitIsolation();
        const { target: next } = canvas.searchPossibleTargets(canvas._objects, scenePoint);
        this.page.choose(next ? [next as SceneObject] : []);
      });
      canvas.on('mouse:dblclick', (click) => {
        const { target, scenePoint } = click;
        if (!target) return void this.openGroups.exitIsolation();
        // The group that this double click has opened lies on the page no more; its members do.
        if (canvas.getObjects().includes(target) || !this.page.isolation()) return;
        const { target: member } = canvas.searchPossibleTargets(canvas._objects, scenePoint);
        if (!member) return;
        this.page.choose([member]);
        // Words in a group are typed into at once, with the same word chosen, as words beside it are.
        const pair = clipPair(this.page, member as SceneObject);
        if (pair && isText(pair.mask)) return void this.#typeOver(pair.mask);
        this.#words.startTyping(scenePoint);
        if (member instanceof IText) member.doubleClickHandler(click);
      });
    });
  }

  /** Words that hold a photo are typed like others; the bar leads to the photo. `element`: either of the two. */
  #typeOver(element: SceneObject): boolean {
    if (!this.openGroups.enterIsolation(element) && this.page.isolation()?.kind !== 'clip') return false;
    this.openGroups.isoChoose('mask');
    this.#words.startTyping();
    return true;
  }
}
