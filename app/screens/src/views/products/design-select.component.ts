import { Component, computed, inject, input, output } from '@angular/core';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { FullNameTip } from '../../controls/floating/tooltips/full-name-tip.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { DesignRows } from './design-rows.ts';

const CHOOSER = async () => (await import('../mockups/index.ts')).DESIGN_CHOOSER();

/** A field that holds a design of the library; a press lets the person choose another one, or none. */
@Component({
  selector: 'pellu-design-select',
  imports: [FullNameTip, Icon],
  template: `
    <button type="button" class="button large" [pelluFullName]="design()?.name ?? empty()" (click)="choose()">
      @if (design()?.cover; as cover) {
        <img alt="" draggable="false" [src]="cover" />
      }
      <span dir="auto" [class.muted]="!design()">{{ design()?.name ?? empty() }}</span>
      <pellu-icon name="caret" [size]="14" />
    </button>
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
      max-width: 320px;
    }
    button {
      justify-content: start;
      width: 100%;
      padding: 0 var(--space-3) 0 var(--space-2);
      font-weight: 400;
    }
    img {
      max-width: 40px;
      height: 26px;
      border-radius: 2px;
      box-shadow: 0 0 0 1px var(--line);
    }
    span {
      overflow: hidden;
      flex: 1;
      text-overflow: ellipsis;
    }
  `,
})
export class DesignSelect {
  /** The chosen design's id; empty for none. */
  readonly value = input.required<string>();
  /** What stands for no design. */
  readonly empty = input('Choose a design…');
  readonly canBeNone = input(true);
  /** Only what an Etsy listing can be made of. */
  readonly forListing = input(false);
  /** Another design's id; empty for none. */
  readonly chosen = output<string>();
  readonly #dialogs = inject(Dialogs);
  readonly #designs = inject(DesignRows);
  protected readonly design = computed(() => this.#designs.of(this.value()));

  protected async choose(): Promise<void> {
    const designs = this.forListing() ? this.#designs.listable : this.#designs.rows;
    const none = this.value() && this.canBeNone() ? 'No design' : undefined;
    const answer = await this.#dialogs.open(CHOOSER, { designs, none });
    if (answer && 'design' in answer) this.chosen.emit(answer.design);
  }
}
