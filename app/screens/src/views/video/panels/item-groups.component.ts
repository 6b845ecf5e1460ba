import { Component, computed, inject, input, output, signal } from '@angular/core';
import { ArrowKeys } from '../../../controls/arrow-keys.ts';
import { FindBar } from '../../../controls/find-bar.component.ts';
import { Section } from '../../../controls/section.component.ts';
import { ItemPicture } from '../../../shared/studio/items/item-picture.component.ts';
import type { StudioGroup, StudioItem } from '../../../shared/studio/items/studio-item.ts';
import { VideoItems } from '../state/video-items.ts';
import { findItems } from '../../../shared/studio/items/find-items.ts';

/** Things to put into a video, group by group: a click adds one at the playhead, or it is dragged to its place. */
@Component({
  selector: 'pellu-video-groups',
  imports: [ArrowKeys, FindBar, ItemPicture, Section],
  template: `
    <pellu-find-bar [hasOptions]="false">
      <input
        #field
        type="search"
        spellcheck="false"
        [placeholder]="'Search ' + label()"
        [attr.aria-label]="'Search ' + label()"
        [attr.data-find]="label()"
        [value]="query()"
        (input)="query.set(field.value)"
      />
    </pellu-find-bar>
    @for (group of found(); track group.id) {
      <pellu-section
        [key]="'video-' + label() + '-' + group.id"
        [title]="group.name"
        [count]="group.items.length"
        [forceOpen]="!!query().trim()"
        [attr.data-group]="group.id"
      >
        <div class="tiles" pelluArrowKeys data-own-arrows="grid">
          @for (item of group.items; track item.id) {
            <button
              type="button"
              draggable="true"
              [title]="item.name"
              [attr.data-item]="item.id"
              (click)="pick.emit(item)"
              (dragstart)="items.dragging.set(item)"
              (dragend)="items.dragging.set(null)"
            >
              <pellu-item-picture [item]="item" />
              <span>{{ item.name }}</span>
            </button>
          }
        </div>
      </pellu-section>
    } @empty {
      <p class="muted">Nothing called that.</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
      align-content: start;
    }
    .tiles {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(104px, 1fr));
      gap: 10px var(--space-2);
    }
    .tiles > button {
      display: grid;
      gap: 4px;
      min-width: 0;
      color: var(--muted);
      font-size: var(--type-small);
      text-align: left;
    }
    .tiles > button:hover {
      color: var(--ink);
    }
    .tiles span {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class ItemGroups {
  readonly groups = input.required<readonly StudioGroup[]>();
  /** What is listed, in plural: "texts". */
  readonly label = input.required<string>();
  readonly pick = output<StudioItem>();
  protected readonly items = inject(VideoItems);
  protected readonly query = signal('');
  protected readonly found = computed(() => findItems(this.groups(), this.query()));
}
