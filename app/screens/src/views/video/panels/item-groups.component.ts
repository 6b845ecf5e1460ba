import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { ArrowKeys } from '../../../controls/keys-and-pointer/arrow-keys.ts';
import { FindBar } from '../../../controls/lists/find-bar.component.ts';
import { LevelBack } from '../../../controls/panels/level-back.component.ts';
import { Section } from '../../../controls/panels/section.component.ts';
import { ItemPicture } from '../../../shared/studio/items/item-picture.component.ts';
import type { StudioGroup, StudioItem } from '../../../shared/studio/items/studio-item.ts';
import { VideoItems } from '../state/video-items.ts';
import { findItems } from '../../../shared/studio/items/find-items.ts';

/** Things to put into a video, group by group: a click adds one at the playhead, or it is dragged to its place. */
@Component({
  selector: 'pellu-video-groups',
  imports: [ArrowKeys, FindBar, ItemPicture, LevelBack, NgTemplateOutlet, Section],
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
    @if (accordion()) {
      @for (group of found(); track group.id) {
        <pellu-section
          [key]="'video-' + label() + '-' + group.id"
          [title]="group.name"
          [count]="group.items.length"
          [forceOpen]="isSearched()"
          [attr.data-group]="group.id"
        >
          <ng-container [ngTemplateOutlet]="tiles" [ngTemplateOutletContext]="{ $implicit: group.items }" />
        </pellu-section>
      }
    } @else if (isSearched()) {
      <ng-container [ngTemplateOutlet]="tiles" [ngTemplateOutletContext]="{ $implicit: matching() }" />
    } @else if (opened(); as group) {
      <pellu-level-back
        [backTo]="'all ' + label()"
        [name]="group.name"
        [count]="group.items.length"
        (back)="opened.set(null)"
      />
      <ng-container [ngTemplateOutlet]="tiles" [ngTemplateOutletContext]="{ $implicit: group.items }" />
    } @else {
      @for (group of groups(); track group.id) {
        <div [attr.data-group]="group.id">
          <header>
            <h4>
              <button type="button" class="title" (click)="opened.set(group)">{{ group.name }}</button>
            </h4>
            <span class="muted">{{ group.items.length }}</span>
          </header>
          <ng-container [ngTemplateOutlet]="tiles" [ngTemplateOutletContext]="{ $implicit: group.items }" />
        </div>
      }
    }
    @if (!found().length) {
      <p class="muted">Nothing called that.</p>
    }
    <ng-template #tiles let-items>
      <div class="tiles" pelluArrowKeys data-own-arrows="grid">
        @for (item of asItems(items); track item.id) {
          <button
            type="button"
            draggable="true"
            [title]="item.name"
            [attr.data-item]="item.id"
            (click)="pick.emit(item)"
            (dragstart)="this.items.dragging.set(item)"
            (dragend)="this.items.dragging.set(null)"
          >
            <pellu-item-picture [item]="item" />
            <span>{{ item.name }}</span>
          </button>
        }
      </div>
    </ng-template>
  `,
  styleUrl: '../../../controls/lists/tile-groups.css',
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
  /** Whether the groups fold. Otherwise each is listed whole, and its name opens it alone. */
  readonly accordion = input(true);
  readonly pick = output<StudioItem>();
  protected readonly items = inject(VideoItems);
  protected readonly query = signal('');
  protected readonly isSearched = computed(() => this.query().trim() !== '');
  protected readonly found = computed(() => findItems(this.groups(), this.query()));
  protected readonly matching = computed(() => this.found().flatMap(({ items }) => items));
  /** The group that is shown alone. */
  protected readonly opened = signal<StudioGroup | null>(null);
  protected readonly asItems = (items: readonly StudioItem[]): readonly StudioItem[] => items;
}
