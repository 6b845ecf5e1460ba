import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, effect, inject, input, output, signal } from '@angular/core';
import { FindBar } from '../../../controls/find-bar.component.ts';
import { FoldedSections } from '../../../controls/folded-sections.ts';
import { Icon } from '../../../controls/icon.component.ts';
import { LevelBack } from '../../../controls/level-back.component.ts';
import { Section } from '../../../controls/section.component.ts';
import type { StudioGroup, StudioItem } from '../../../shared/studio/items/studio-item.ts';
import { VideoItems } from '../state/video-items.ts';
import { clock } from '../../../shared/studio/time-text.ts';
import { findItems } from '../../../shared/studio/items/find-items.ts';
import { HeardItem } from './heard-item.ts';

/** So many sounds tell what a group is like. */
const FIRST = 3;

/** Groups under one heading; without a name they are listed whole. */
export interface SoundPart {
  name: string;
  groups: readonly StudioGroup[];
}

/** Music and sound effects that the application makes: to listen to, and to add. */
@Component({
  selector: 'pellu-sound-groups',
  imports: [FindBar, Icon, LevelBack, NgTemplateOutlet, Section],
  providers: [HeardItem],
  template: `
    <pellu-find-bar [hasOptions]="false">
      <input
        #field
        type="search"
        spellcheck="false"
        placeholder="Search music and sounds"
        aria-label="Search music and sounds"
        [value]="query()"
        (input)="query.set(field.value)"
      />
    </pellu-find-bar>
    @if (!isSearched() && opened(); as group) {
      <pellu-level-back
        backTo="all sounds"
        [name]="group.name"
        [count]="group.items.length"
        (back)="opened.set(null)"
      />
      <ng-container [ngTemplateOutlet]="rows" [ngTemplateOutletContext]="{ $implicit: group.items }" />
    } @else if (isSearched() || !parts()[0]!.name) {
      @for (group of found(); track group.id) {
        <pellu-section
          [key]="keyOf(group.id)"
          [title]="group.name"
          [count]="group.items.length"
          [forceOpen]="isSearched()"
          [attr.data-group]="group.id"
        >
          <ng-container [ngTemplateOutlet]="rows" [ngTemplateOutletContext]="{ $implicit: group.items }" />
        </pellu-section>
      } @empty {
        <p class="muted">Nothing called that.</p>
      }
    } @else {
      @for (part of parts(); track part.name) {
        <pellu-section [key]="keyOf(part.name)" [title]="part.name" [attr.data-part]="part.name">
          @for (group of part.groups; track group.id) {
            <div class="group" [attr.data-group]="group.id">
              <header>
                <h4>
                  <button type="button" class="title" (click)="opened.set(group)">{{ group.name }}</button>
                </h4>
                <button
                  type="button"
                  class="all"
                  [attr.aria-label]="'Show all ' + group.name"
                  (click)="opened.set(group)"
                >
                  Show all
                </button>
              </header>
              <ng-container
                [ngTemplateOutlet]="rows"
                [ngTemplateOutletContext]="{ $implicit: firstOf(group) }"
              />
            </div>
          }
        </pellu-section>
      }
    }
    <ng-template #rows let-items>
      <div>
        @for (item of asItems(items); track item.id) {
          <div class="sound">
            <button
              type="button"
              class="icon-button small"
              [attr.aria-label]="'Listen to ' + item.name"
              (click)="heard.toggle(item)"
            >
              <pellu-icon [name]="heard.id() === item.id ? 'pause' : 'play'" [size]="12" />
            </button>
            <button
              type="button"
              class="name"
              draggable="true"
              [attr.data-item]="item.id"
              (click)="pick.emit(item)"
              (dragstart)="items.dragging.set(item)"
              (dragend)="items.dragging.set(null)"
            >
              {{ item.name }} <span class="muted">{{ lengthOf(item) }}</span>
            </button>
          </div>
        }
      </div>
    </ng-template>
  `,
  styleUrl: '../../../controls/tile-groups.css',
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }
    .sound {
      display: flex;
      gap: var(--space-1);
      align-items: center;
    }
    .name {
      display: flex;
      flex: 1;
      align-items: center;
      justify-content: space-between;
      height: var(--control);
      padding: 0 var(--space-2);
      border-radius: var(--radius-small);
    }
    .name:hover {
      background: var(--hover);
    }
  `,
})
export class SoundGroups {
  readonly parts = input.required<readonly SoundPart[]>();
  readonly pick = output<StudioItem>();
  protected readonly items = inject(VideoItems);
  protected readonly heard = inject(HeardItem);
  protected readonly query = signal('');
  protected readonly isSearched = computed(() => this.query().trim() !== '');
  protected readonly found = computed(() =>
    findItems(
      this.parts().flatMap(({ groups }) => groups),
      this.query(),
    ),
  );
  /** The group that is shown alone. */
  protected readonly opened = signal<StudioGroup | null>(null);
  protected readonly asItems = (items: readonly StudioItem[]): readonly StudioItem[] => items;
  protected readonly firstOf = ({ items }: StudioGroup): readonly StudioItem[] => items.slice(0, FIRST);
  protected readonly keyOf = (id: string): string => `video-sounds-${id}`;
  readonly #sections = inject(FoldedSections);
  readonly #shown = computed((): readonly StudioItem[] => {
    if (this.isSearched()) return this.found().flatMap(({ items }) => items);
    const opened = this.opened();
    if (opened) return opened.items;
    const isOpen = (id: string): boolean => !this.#sections.isFolded(this.keyOf(id));
    return this.parts().flatMap(({ name, groups }) =>
      name
        ? groups.filter(() => isOpen(name)).flatMap(this.firstOf)
        : groups.filter(({ id }) => isOpen(id)).flatMap(({ items }) => items),
    );
  });

  constructor() {
    // A sound falls silent when the button goes that would end it.
    effect(() => {
      const heard = this.heard.id();
      if (heard && !this.#shown().some(({ id }) => id === heard)) this.heard.stop();
    });
  }

  /** Effects last less than a second. */
  protected readonly lengthOf = ({ seconds }: StudioItem): string =>
    seconds < 10 ? `${seconds} s` : clock(seconds);
}
